/*
 * Describes the settings screen as a base page with the parts that its tabs share, and one derived
 * page for each tab. The tabs inherit the close button, so Close.With works with each of them, and
 * each replaces the shared headline with an element of its own as the sign that it is displayed.
 * Navigate uses the tab buttons and the page types to get there, and ModifyUi and StartWithTask
 * touch the switches and flags of the game tab.
 */
namespace UIAutomation.TestModule;

/// <summary>The settings, whatever tab is open.</summary>
public class SettingsScreenPage(EngineDriver driver) : BaseScreenPopupPage(driver)
{
    public static readonly By Title = By.Id("UI::headline");
    public static readonly By GameSettingsTab = By.Id("UI::gamesettings_tab_");
    public static readonly By HelpSupportTab = By.Id("UI::supportsettings_tab");
    public static readonly By AccountSettingsTab = By.Id("UI::accountsettings_tab");
    public static readonly By CloseButton = By.Id("UI::close_btn");

    public static UiTextQuestion GetTitle() => new(Title);

    public override By GetMandatoryDisplayElement() => Title;

    public override By GetCloseButton() => CloseButton;
}

/// <summary>The tab of sound, picture and language.</summary>
public sealed class GameSettingsScreenPage(EngineDriver driver) : SettingsScreenPage(driver)
{
    public static readonly By SfxToggle = By.Id("UI::toggle_sfx");
    public static readonly By MusicToggle = By.Id("UI::toggle_music");
    /// <summary>
    /// The push, shadows and FPS switches share the base id UI::toggle_push and are told apart by
    /// the suffix: none, _index1 and _index2.
    /// </summary>
    public static readonly By PushNotificationToggle = By.Id("UI::toggle_push");
    public static readonly By ShadowsToggle = By.Id("UI::toggle_push_index1");
    public static readonly By FpsToggle = By.Id("UI::toggle_push_index2");
    /// <summary>
    /// The five checkmarks share one base id and are numbered in the order of the switches above:
    /// Sfx has no suffix, music has _index1 and FPS has _index4.
    /// </summary>
    public static readonly By SfxCheckmark = By.Id("UI::checkmark");
    public static readonly By MusicCheckmark = By.Id("UI::checkmark_index1");
    public static readonly By PushNotificationCheckmark = By.Id("UI::checkmark_index2");
    public static readonly By ShadowsCheckmark = By.Id("UI::checkmark_index3");
    public static readonly By FpsCheckmark = By.Id("UI::checkmark_index4");
    public static readonly By NetherlandsButton = By.Id("UI::flag_Clone_");
    public static readonly By EnglishButton = By.Id("UI::flag_Clone__index1");

    /// <summary>
    /// Any value other than Netherlands gives the English flag, so a new language needs its own
    /// case here, or a story that asks for it picks English without an error.
    /// </summary>
    internal static By FlagOf(Language language) => language == Language.Netherlands ? NetherlandsButton : EnglishButton;

    public override By GetMandatoryDisplayElement() => EnglishButton;
}

/// <summary>The tab of the account.</summary>
public sealed class AccountSettingsScreenPage(EngineDriver driver) : SettingsScreenPage(driver)
{
    public static readonly By LoginPlayerNameInputField = By.Id("UI::input_username");
    public static readonly By LoginTokenInputField = By.Id("UI::input_password");
    public static readonly By SwitchAccountButton = By.Id("UI::switchaccount_btn");
    public static readonly By FacebookButton = By.Id("UI::facebook");
    public static readonly By GooglePlayButton = By.Id("UI::google");
    public static readonly By ShowAllAccountsButton = By.Id("UI::show_all_accounts_btn");

    public override By GetMandatoryDisplayElement() => SwitchAccountButton;
}

/// <summary>The tab of help and small print.</summary>
public sealed class SupportSettingsScreenPage(EngineDriver driver) : SettingsScreenPage(driver)
{
    public static readonly By SupportButton = By.Id("UI::support");
    public static readonly By FaqButton = By.Id("UI::faq");
    public static readonly By TermsAndConditionButton = By.Id("UI::terms");
    public static readonly By DataPrivacyButton = By.Id("UI::privacy");
    public static readonly By LegalNoticeButton = By.Id("UI::legalnotice");

    public override By GetMandatoryDisplayElement() => SupportButton;
}
