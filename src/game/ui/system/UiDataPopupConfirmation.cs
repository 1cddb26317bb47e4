namespace ORV.Views;

/// <summary>A question to the player and what follows from each answer; all texts are translated already.</summary>
public sealed class UiDataPopupConfirmation : IModel
{
    /// <summary>Which answers are offered.</summary>
    public enum ButtonTypes
    {
        Both,
        Positive,
        Negative,
    }

    public string Headline { get; set; } = "";

    public string Message { get; set; } = "";

    public string PositiveButtonText { get; set; } = "";

    public string NegativeButtonText { get; set; } = "";

    /// <summary>From 1 on, saying yes costs that many gems.</summary>
    public int PremiumCost { get; set; }

    public bool ShowCloseButton { get; set; } = true;

    public bool ShowPremiumHud { get; set; } = true;

    /// <summary>The engine's time stands until there is an answer, and the question lies in front of whoever is speaking.</summary>
    public bool HoldsTime { get; set; }

    public Action? OkAction { get; set; }

    public Action? CancelAction { get; set; }

    /// <summary>Runs after every button, before that button's own action.</summary>
    public Action? CloseAction { get; set; }

    public ButtonTypes DisplayedButtons { get; set; }

    public static UiDataPopupConfirmation GeneralPurchaseConfirmation(
        LocalizationService texts,
        Action? okAction,
        Action? cancelAction,
        string? name = null)
    {
        var data = Create(texts, "PurchaseConfirmation", "PurchaseConfirmation.Buy", okAction, cancelAction);
        data.ShowCloseButton = true;
        data.Message = string.IsNullOrEmpty(name)
            ? texts.GetTranslation("PurchaseConfirmation.GeneralMessage")
            : texts.GetFormattedString("PurchaseConfirmation.Message", name);
        return data;
    }

    public static UiDataPopupConfirmation ItemRerollConfirmationPopupData(
        LocalizationService texts,
        string actionLocaKey,
        Action? okAction,
        Action? cancelAction) => Create(texts, "RerollConfirmation", actionLocaKey, okAction, cancelAction);

    public static UiDataPopupConfirmation ItemSellConfirmationPopupData(
        LocalizationService texts,
        Action? okAction,
        Action? cancelAction) => Create(texts, "SellConfirmation", "SellConfirmation.Sell", okAction, cancelAction);

    /// <summary>Says what is lost. A challenge was paid for in friendship coins.</summary>
    public static UiDataPopupConfirmation LeaveStage(LocalizationService texts, StageDefinitionModel? stage, Action okAction)
    {
        var data = Create(texts, "LeaveConfirmation", "LeaveConfirmation.Leave", okAction, cancelAction: null);
        if (stage is { CoopOnly: true })
            data.Message = texts.GetTranslation("LeaveConfirmation.MessageInChallenge");
        return data;
    }

    /// <summary>There is no map yet to which it could lead.</summary>
    public static UiDataPopupConfirmation LeaveFirstBeach(LocalizationService texts, Action okAction)
    {
        var data = LeaveStage(texts, stage: null, okAction);
        data.Message = texts.GetTranslation("LeaveConfirmation.BeginsAnew");
        return data;
    }

    /// <param name="goals">What can still be done, each a line in the player's words.</param>
    public static UiDataPopupConfirmation LeaveGoals(LocalizationService texts, List<string> goals, Action okAction)
    {
        var data = Create(texts, "LeaveGoals", "LeaveGoals.Leave", okAction, cancelAction: null);
        data.Message = texts.GetFormattedString("LeaveGoals.Message", string.Join('\n', goals));
        return data;
    }

    /// <summary>Good news that asks nothing.</summary>
    public static UiDataPopupConfirmation StageRefund(LocalizationService texts, string stageName, int coins) => new()
    {
        Headline = texts.GetTranslation("StageRefund.Headline"),
        Message = texts.GetFormattedString("StageRefund.Message", stageName, coins),
        PositiveButtonText = texts.GetTranslation("StageRefund.Close"),
        DisplayedButtons = ButtonTypes.Positive,
    };

    private static UiDataPopupConfirmation Create(
        LocalizationService texts,
        string category,
        string positiveKey,
        Action? okAction,
        Action? cancelAction) => new()
        {
            Headline = texts.GetTranslation($"{category}.Headline"),
            Message = texts.GetTranslation($"{category}.Message"),
            PositiveButtonText = texts.GetTranslation(positiveKey),
            NegativeButtonText = texts.GetTranslation($"{category}.Cancel"),
            ShowCloseButton = false,
            OkAction = okAction,
            CancelAction = cancelAction,
        };
}
