/*
 * Lets the player switch sound, music, push notifications, shadows and the frame rate lock, and
 * choose a language. OnScreenShow copies the stored settings into the toggles, binds them and
 * builds the language list. The sound toggles go straight to AudioService, while the other three
 * pass through Change, which edits the shared settings model, saves it and publishes it. Choosing
 * a language sets the locale and builds the list again.
 */
using Com.Quillmoor.Core.Localization.LocaTool;
using ORV.Notification;

namespace ORV.Views;

/// <summary>The switches and the language; each works at once, and is saved at once for the next start.</summary>
public sealed class GameSettingsPage : BaseView
{
    public Toggle SfxToggle = null!;
    public Toggle MusicToggle = null!;
    public Toggle PushNotificationToggle = null!;
    public Toggle ShadowsToggle = null!;
    public Toggle FpsLockToggle = null!;
    public ObjectPool LocalizationSelectorContainer = null!;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly NotificationScheduler _notificationScheduler = null!;

    private SettingsConfigurationModel Settings => ModelCache.Get<SettingsConfigurationModel>();

    public override void OnScreenShow()
    {
        // Four of the stored flags say what is off, so they are negated for the toggles:
        // MusicMuted false means the toggle is on. FpsLockEnabled is stored the positive way round
        // and is copied as it is.
        MusicToggle.IsOn = !Settings.MusicMuted;
        SfxToggle.IsOn = !Settings.SfxMuted;
        PushNotificationToggle.IsOn = !Settings.PushDisabled;
        ShadowsToggle.IsOn = !Settings.ShadowsDisabled;
        FpsLockToggle.IsOn = Settings.FpsLockEnabled;
        // The mute methods expect the opposite of what the toggle shows, hence reverseOutput:
        // music on must arrive as mute false.
        Subscribe<SettingsConfigurationModel>()
            .BindToggle(MusicToggle, _audioService.MuteMusic, reverseOutput: true)
            .BindToggle(SfxToggle, _audioService.MuteSfx, reverseOutput: true)
            .BindToggle(PushNotificationToggle, SetPushEnabled)
            .BindToggle(ShadowsToggle, SetShadowsEnabled)
            .BindToggle(FpsLockToggle, SetFpsLockEnabled);
        LoadAvailableLocalizations();
    }

    private void SetPushEnabled(bool isOn)
    {
        // Switching off also cancels the notifications already scheduled, which the stored flag
        // alone would not remove. Switching on schedules nothing here.
        if (!isOn)
            _notificationScheduler.CancelAllNotifications();
        Change(settings => settings.PushDisabled = !isOn);
        MessageBroker.Pub(RequestMapping.settingsSettings(new() { push_enabled = isOn }));
    }

    /// <summary>
    /// Sets both values in one change, so the record that the player chose is saved and published
    /// together with the choice itself.
    /// </summary>
    private void SetShadowsEnabled(bool isOn) => Change(settings =>
        (settings.ShadowsDisabled, settings.ShadowsChosenBy) = (!isOn, SettingsConfigurationModel.Chooser.Player));

    private void SetFpsLockEnabled(bool isOn) => Change(settings => settings.FpsLockEnabled = isOn);

    /// <summary>The window may be closed while the settings are open.</summary>
    private void Change(Action<SettingsConfigurationModel> change)
    {
        // The change must come first, so that the saved file and the subscribers both get the new
        // values.
        change(Settings);
        _configurationService.SaveXml(Settings);
        MessageBroker.Pub(Settings);
    }

    private void LoadAvailableLocalizations()
    {
        // Looks up a link for each Locale value. OfType drops the locales without one, and
        // DistinctBy keeps the first link per language key, so a language that several locales
        // share is listed once.
        var languages = Enum.GetValues<Locale>()
            .Select(_resourceLinkingService.GetLocalizationResourceLink)
            .OfType<LocalizationResourceLink>()
            .DistinctBy(language => language.LanguageKey)
            .OrderBy(language => language.ListOrder);
        LocalizationSelectorContainer.Show<LocalizationSelector, LocalizationResourceLink>(languages, (entry, language) =>
        {
            entry.Initialize(language.LanguageName, language.Icon);
            entry.SetSelection(language.LanguageKey == LocalizationService.GetLocale());
            entry.Button.OnClick.SetListener(() => SetLocalization(language.LanguageKey));
        });
    }

    private void SetLocalization(Locale locale)
    {
        LocalizationService.SetLocale(locale);
        // The selection mark is worked out from the current locale while the list is filled, so
        // the list is rebuilt after the locale has been set.
        LoadAvailableLocalizations();
    }
}
