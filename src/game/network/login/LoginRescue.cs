/*
 * Turns each way in which a login can be lost into one confirmation popup with two ways on. The
 * public methods differ in the question and in the label of the first button; all of them end in
 * Ask, which shows the popup. Nothing is logged in or remembered here: the caller hands over both
 * actions, and the button that the player presses decides which of them runs.
 */
namespace ORV.Networking;

/// <summary>Tells a player whose account cannot be reached why that is, and lets them try again or start anew.</summary>
public sealed class LoginRescue
{
    [Inject] private readonly UiService _ui = null!;
    [Inject] private readonly LocalizationService _texts = null!;

    public void OfferForLostLogin(Action tryAgain, Action startAnew) =>
        Offer(_texts.GetTranslation("Rescue.LoginLost"), tryAgain, startAnew);

    /// <summary>
    /// Any code but the two named ones falls through to the text for an unknown account, so no
    /// rejection goes without a question.
    /// </summary>
    public void OfferFor(AccountRejected rejection, Action tryAgain, Action startAnew) => Offer(rejection.Code switch
    {
        AccountRejected.Unreadable => _texts.GetTranslation("Rescue.AccountUnreadable"),
        AccountRejected.WrongPassword => _texts.GetTranslation("Rescue.WrongPassword"),
        _ => _texts.GetTranslation("Rescue.AccountUnknown"),
    }, tryAgain, startAnew);

    /// <summary>For a computer that has an account, but no trace of its login.</summary>
    public void OfferToGoOn(string name, Action goOn, Action startAnew) =>
        Ask(_texts.GetFormattedString("Rescue.Resident", name), _texts.GetTranslation("Rescue.GoOn"), goOn, startAnew);

    private void Offer(string reason, Action tryAgain, Action startAnew) => Ask(
        $"{reason} {_texts.GetTranslation("Rescue.Choice")}", _texts.GetTranslation("Rescue.TryAgain"), tryAgain, startAnew);

    private void Ask(string question, string yes, Action goOn, Action startAnew) =>
        _ui.Show(ScreenType.Confirmation, new UiDataPopupConfirmation
        {
            Headline = _texts.GetTranslation("Rescue.Headline"),
            Message = question,
            PositiveButtonText = yes,
            NegativeButtonText = _texts.GetTranslation("Rescue.NewStart"),
            ShowCloseButton = false,
            OkAction = goOn,
            CancelAction = startAnew,
        });
}
