using Com.Quillmoor.Core.Localization.LocaTool;
using ORV.Messaging;
using ORV.Services;

namespace ORV.Common.Views.IslandMap;

/// <summary>Writes a name on the map in the player's language.</summary>
public class MapLabel : Component
{
    [TextKey(LocalizationService.KeyPrefix)]
    public string Locakey = "";

    private LocalizationService _localizationService = null!;
    private ORVMessageBroker? _messageBroker;

    [Inject]
    public void AfterInject(LocalizationService localizationService, ORVMessageBroker messageBroker)
    {
        _localizationService = localizationService;
        _messageBroker = messageBroker;
        messageBroker.Sub<LocalizationService.LocaleChangedEvent>(Translate);
        Translate(null);
    }

    protected override void Destroyed() => _messageBroker?.Unsubscribe<LocalizationService.LocaleChangedEvent>(Translate);

    private void Translate(LocalizationService.LocaleChangedEvent? change) =>
        GameObject.RequireComponent<TextRenderer>().Value = _localizationService.GetTranslation(Locakey);
}
