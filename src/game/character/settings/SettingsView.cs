/*
 * Hosts the game, support and account pages under tabs and shows the version with a server letter.
 * Opening it starts the three pages together and gives each tab an action; after that, changing
 * tabs only toggles which page object is active. Closing it saves the settings model, takes the
 * tab actions away and hides the pages.
 */
namespace ORV.Views;

/// <summary>The settings: three pages under three tabs, and the game's version.</summary>
public sealed class SettingsView : BaseView
{
    public Text VersionText = null!;
    public Button CloseButton = null!;
    public Button BackButton = null!;
    public TabHighlightComponent TabController = null!;
    public HighlightTab GameSettingsTab = null!;
    public HighlightTab SupportSettingsTab = null!;
    public HighlightTab AccountSettingsTab = null!;
    public GameSettingsPage GameSettings = null!;
    public SupportSettingsPage SupportSettings = null!;
    public AccountSettingsPage AccountSettings = null!;

    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly EngineApplicationWrapper _application = null!;

    public enum SelectedTab { GameSettings, SupportSettings, AccountSettings }

    /// <summary>
    /// The one table that ties name, tab and page together. Opening, closing and selecting all loop
    /// over it, so a new page needs a row here as well as a value in SelectedTab.
    /// </summary>
    private (SelectedTab Name, HighlightTab Tab, BaseView Page)[] Pages =>
    [
        (SelectedTab.GameSettings, GameSettingsTab, GameSettings),
        (SelectedTab.SupportSettings, SupportSettingsTab, SupportSettings),
        (SelectedTab.AccountSettings, AccountSettingsTab, AccountSettings),
    ];

    /// <summary>Tells at a glance whether the game talks to a test server or to one on this machine.</summary>
    public static string GetServerLetter(string masterUrl) =>
        masterUrl.Contains("xx", StringComparison.OrdinalIgnoreCase) ? "X"
        : masterUrl.Contains("yy", StringComparison.OrdinalIgnoreCase) ? "Y"
        : Uri.TryCreate(masterUrl, UriKind.Absolute, out var master) && master.IsLoopback ? "L"
        : "";

    public override void OnScreenShow()
    {
        Subscribe<UiService>().BindButton(BackButton, BackToProfile).BindButton(CloseButton, ui => ui.Hide(ScreenType.Settings));
        foreach (var (name, tab, page) in Pages)
        {
            // Pages are started here and not when their tab is chosen, so a page behind another
            // tab is already bound and filled.
            page.OnScreenShow();
            tab.SetAction(() => SetSelectedTab(name));
        }

        string masterUrl = ModelCache.Get<NetworkConfigurationModel>().MasterUrl ?? "";
        // The letter is appended directly: version 1.4 on a loopback host reads 1.4L. The two text
        // checks come before the loopback check, so they win if both apply.
        VersionText.Value = _application.AppVersion + GetServerLetter(masterUrl);
        // Must follow the loop, because the tab has its action only from then on.
        TabController.SelectTab(GameSettingsTab);
    }

    public override void OnScreenHide()
    {
        // Saves the shared settings model once more on closing, whichever page was used.
        _configurationService.SaveXml(ModelCache.Get<SettingsConfigurationModel>());
        foreach (var (_, tab, page) in Pages)
        {
            tab.RemoveAction();
            page.HideScreen();
        }
    }

    public void SetSelectedTab(SelectedTab selected)
    {
        // Only the objects are switched on or off; OnScreenShow and HideScreen are not called on a
        // tab change.
        foreach (var (name, _, page) in Pages)
            page.GameObject.SetActive(name == selected);
    }

    private void BackToProfile()
    {
        UiService.Hide(ScreenType.Settings);
        UiService.Show(ScreenType.Profile);
    }
}
