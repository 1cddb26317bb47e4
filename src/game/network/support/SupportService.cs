/*
 * Sends the support request, opens the link that the broker delivers as a separate message, and
 * shows the same error whether the request, the session or the browser fails.
 */
namespace ORV.Services;

/// <summary>Asks the server for the player's support page and opens it.</summary>
public class SupportService(
    NetworkManager networkManager,
    ExternalLinks links,
    ORVMessageBroker broker,
    UiService ui,
    LocalizationService texts) : IInitializable
{
    private bool _hasSessionArrived;

    public void Initialize() => broker.Sub<Proto.SupportSession>(OnSupportSessionReceived);

    public void RequestSupportSession()
    {
        _hasSessionArrived = false;
        networkManager.SendMessage(RequestMapping.settingsSupport(), OnAnswered, ShowError);
    }

    private void OnSupportSessionReceived(Proto.SupportSession session)
    {
        _hasSessionArrived = true;
        if (!links.Open(session.link))
            ShowError();
    }

    private void OnAnswered()
    {
        // The session message has to be handled before this callback runs, or the player sees an
        // error although the page opens.
        if (!_hasSessionArrived)
            ShowError();
    }

    private void ShowError() =>
        ui.ShowClientErrorMessage(texts.GetTranslation("Settings.Support"), texts.GetTranslation("Settings.SupportErrorMessage"));
}
