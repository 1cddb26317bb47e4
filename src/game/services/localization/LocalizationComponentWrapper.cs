using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.Tools;

/// <summary>A localisation component that translates its entries again when the player changes the language.</summary>
public sealed class LocalizationComponentWrapper : LocalizationComponent
{
    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker) =>
        messageBroker.Sub<LocalizationService.LocaleChangedEvent>(OnLocaleChanged);

    private void OnLocaleChanged(LocalizationService.LocaleChangedEvent change) => OnLocalizationUpdate();
}
