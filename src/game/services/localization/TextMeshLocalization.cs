/*
 * Translates its key when the component starts and again on each LocaleChangedEvent, and writes
 * the result to whichever TextRenderer and Text its object carries. Injection supplies the service
 * and the subscription; until it has run, UpdateText leaves the text as it is.
 */
using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.Tools;

/// <summary>Keeps the text on its own object, in the world or on a screen, translated into the current language.</summary>
public sealed class TextMeshLocalization : Component
{
    [TextKey(LocalizationService.KeyPrefix)]
    public string Locakey = "";

    private LocalizationService? _localizationService;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker, LocalizationService localizationService)
    {
        _localizationService = localizationService;
        messageBroker.Sub<LocalizationService.LocaleChangedEvent>(OnLocaleChanged);
    }

    /// <summary>
    /// Call this after setting Locakey from code, since a new key alone does not change what is
    /// shown.
    /// </summary>
    public void UpdateText()
    {
        if (string.IsNullOrEmpty(Locakey) || _localizationService is null)
            return;

        string translation = _localizationService.GetTranslation(Locakey);
        GetComponent<TextRenderer>()?.Value = translation;
        GetComponent<Text>()?.Value = translation;
    }

    protected override void Started() => UpdateText();

    private void OnLocaleChanged(LocalizationService.LocaleChangedEvent change) => UpdateText();
}
