namespace ORV.Networking;

/// <summary>Tells a player whose account cannot be reached why that is, and lets them try again or start anew.</summary>
public sealed class LoginRescue
{
    [Inject] private readonly UiService _ui = null!;
    [Inject] private readonly LocalizationService _texts = null!;

    public void OfferForLostLogin(Action tryAgain, Action startAnew) =>
        Offer(_texts.GetTranslation("Rescue.LoginLost"), tryAgain, startAnew);

    public void OfferFor(AccountRejected rejection, Action tryAgain, Action startAnew) => Offer(rejection.Code switch
    {
        AccountRejected.Unreadable => _texts.GetTranslation("Rescue.AccountUnreadable"),
        AccountRejected.WrongPassword => _texts.GetTranslation("Rescue.WrongPassword"),
        _ => _texts.GetTranslation("Rescue.AccountUnknown"),
    }, tryAgain, startAnew);

    private void Offer(string reason, Action tryAgain, Action startAnew) =>
        _ui.Show(ScreenType.Confirmation, new UiDataPopupConfirmation
        {
            Headline = _texts.GetTranslation("Rescue.Headline"),
            Message = $"{reason} {_texts.GetTranslation("Rescue.Choice")}",
            PositiveButtonText = _texts.GetTranslation("Rescue.TryAgain"),
            NegativeButtonText = _texts.GetTranslation("Rescue.NewStart"),
            ShowCloseButton = false,
            OkAction = tryAgain,
            CancelAction = startAnew,
        });
}
