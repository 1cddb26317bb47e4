/*
 * Binds four buttons: one asks SupportService for a support session, the others open a legal page
 * in the player's language. OpenLegalPage builds the link from the network configuration and falls
 * back to an error message if it cannot be opened.
 */
using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.Views;

/// <summary>Leads to the support page and the legal pages, all of which belong to whoever runs the server.</summary>
public sealed class SupportSettingsPage : BaseView
{
    public Button SupportButton = null!;
    public Button TermsAndConditionsButton = null!;
    public Button DataPrivacyButton = null!;
    public Button LegalNoticeButton = null!;

    [Inject] private readonly SupportService _supportService = null!;
    [Inject] private readonly ExternalLinks _links = null!;

    public override void OnScreenShow() => Subscribe<UiService>()
        .BindButton(SupportButton, _supportService.RequestSupportSession)
        .BindButton(TermsAndConditionsButton, () => OpenLegalPage("agb"))
        .BindButton(LegalNoticeButton, () => OpenLegalPage("imprint"))
        .BindButton(DataPrivacyButton, () => OpenLegalPage("privacy"));

    private void OpenLegalPage(string page)
    {
        var network = ModelCache.Get<NetworkConfigurationModel>();
        // LegalUrl wins, and MasterUrl serves only when it is null. The trailing slash is cut
        // because the next line adds its own.
        string? site = (network.LegalUrl ?? network.MasterUrl)?.TrimEnd('/');
        string link = $"{site}/tavrin/{LocalizationService.GetLocale().ToMarketId()}/{page}";
        if (_links.Open(link))
            return;

        // The message carries the full link, so the player can still see where it leads.
        string advice = LocalizationService.GetFormattedString("Settings.LinkError", link);
        UiService.ShowClientErrorMessage(Translate("Settings.Support"), advice);
    }
}
