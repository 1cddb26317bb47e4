/*
 * Shows a question with up to four buttons and runs the action that belongs to the one pressed.
 * OnScreenShow turns the data into visible buttons through Offer, which binds each to the same
 * sequence: CloseView hides the popup and runs the general CloseAction, then the button's own
 * action follows. Hiding also ends the hold on time that showing may have begun.
 */
using static ORV.Views.UiDataPopupConfirmation;

namespace ORV.Views;

/// <summary>Asks yes or no. It closes before any action runs, so that an action may open it again.</summary>
public sealed class UIViewPopupConfirmation : BaseDataView<UiDataPopupConfirmation>
{
    private const int InFrontOfDialogs = 100;

    public CurrencyHudView HudGem = null!;
    public Text HeadlineText = null!;
    public Text MessageText = null!;
    public Button CloseButton = null!;
    public Button CancelButton = null!;
    public Button OkButton = null!;
    public Button PremiumButton = null!;
    public Text PremiumAmountText = null!;

    public void CloseView()
    {
        // Fetched before hiding, so that the action of this question runs even if ViewData changes
        // on the way.
        var closeAction = ViewData?.CloseAction;
        UiService.Hide(ScreenType.Confirmation);
        closeAction?.Invoke();
    }

    public override void OnScreenHide()
    {
        World.Clock.EndFactor(TimeFactors.Question);
        HudGem.HideView();
    }

    protected override void OnScreenShow(UiDataPopupConfirmation? viewData)
    {
        // Null data becomes an empty question with both answers, a close button and no cost.
        var data = viewData ?? new UiDataPopupConfirmation();
        bool offersYes = data.DisplayedButtons != ButtonTypes.Negative;
        bool costsGems = data.PremiumCost > 0;

        if (data.HoldsTime)
            World.Clock.SetFactor(TimeFactors.Question, 0);
        // Set in both cases, so that an order raised by an earlier question does not linger.
        RequireComponent<Canvas>().Order = data.HoldsTime ? InFrontOfDialogs : 0;
        HeadlineText.Value = data.Headline;
        MessageText.Value = data.Message;
        PremiumAmountText.Value = $"{data.PremiumCost}";
        // OK and premium stand for the same yes and never show together: a cost of 5 shows the
        // premium button with "5", a cost of 0 the plain one.
        Offer(OkButton, offersYes && !costsGems, data.PositiveButtonText, data.OkAction);
        Offer(PremiumButton, offersYes && costsGems, data.PositiveButtonText, data.OkAction);
        Offer(CancelButton, data.DisplayedButtons != ButtonTypes.Positive, data.NegativeButtonText, data.CancelAction);
        Offer(CloseButton, data.ShowCloseButton, label: "", action: null);
        // Cancel serves as the way out only when there is no close button to do so.
        CancelButton.IsWayOut = !data.ShowCloseButton;
        HudGem.GameObject.SetActive(offersYes && costsGems && data.ShowPremiumHud);
        HudGem.ShowView();
    }

    /// <summary>
    /// Hidden buttons are labelled and bound too, so none keeps the text of an earlier question. A
    /// button without a text child just gets no label.
    /// </summary>
    private void Offer(Button button, bool isOffered, string label, Action? action)
    {
        button.GameObject.SetActive(isOffered);
        button.GetComponentInChildren<Text>(includeInactive: true)?.Value = label;
        Subscribe<UiService>().BindButton(button, () =>
        {
            CloseView();
            action?.Invoke();
        });
    }
}
