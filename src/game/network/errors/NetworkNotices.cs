/*
 * Turns network trouble into popups, mostly by translating a headline key and a message key and
 * showing both as a client error. A flag remembers whether the last translated popup was about
 * saving, so that neither a server-down notice nor a second saving notice replaces it while the
 * error screen is open.
 */
namespace ORV.Networking;

/// <summary>The popups with which the network layer tells the player of trouble.</summary>
public sealed class NetworkNotices(UiService ui, LocalizationService texts, ModelCache modelCache)
{
    /// <summary>
    /// Stays true after the popup is closed, so it counts only together with a check that the error
    /// screen is visible.
    /// </summary>
    private bool _isAboutSaving;

    public void ShowWhenDebugging(string headline, string message)
    {
        if (modelCache.Get<GameConfigurationModel>().DebugEnabled)
            ui.ShowClientErrorMessage(headline, message);
    }

    public void ShowUnreadableAnswer() => ShowTranslated("Connect.UnreadableHeadline", "Connect.UnreadableMessage");

    /// <summary>A popup that names the real cause stays.</summary>
    public void ShowServerDown()
    {
        if (!_isAboutSaving || !ui.IsVisible(ScreenType.Error))
            ShowTranslated("InvalidCredentials.ServerDown", "InvalidCredentials.ServerDownError");
    }

    public void ShowLoginOutOfReach() => ShowTranslated("InvalidCredentials.ServerDown", "Rescue.LoginBusy");

    public void ShowMaterialsMissing() => ShowTranslated("Refused.MaterialsHeadline", "Refused.MaterialsMessage");

    public void ShowAlreadyConnected() =>
        ShowTranslated("Refused.AlreadyConnectedHeadline", "Refused.AlreadyConnectedMessage");

    /// <summary>While it is open, what cannot be saved may be tried again.</summary>
    public void ShowCannotSave(SaveFault fault)
    {
        if (_isAboutSaving && ui.IsVisible(ScreenType.Error))
            return;

        ShowTranslated("CannotSave.Headline", $"CannotSave.{fault}");
        // Must come after ShowTranslated, which clears the flag; set before, it would be lost and
        // ShowServerDown could replace this popup.
        _isAboutSaving = true;
    }

    public void ShowUnlessVisible(ScreenType screen, object? viewData = null)
    {
        if (!ui.IsVisible(screen))
            ui.Show(screen, viewData);
    }

    private void ShowTranslated(string headlineKey, string messageKey)
    {
        _isAboutSaving = false;
        ui.ShowClientErrorMessage(texts.GetTranslation(headlineKey), texts.GetTranslation(messageKey));
    }
}
