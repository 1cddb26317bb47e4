using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.Common.Views.IslandMap;

/// <summary>Writes a name on the map in the player's language; it fades before it would mingle with the HUD at the top.</summary>
public class MapLabel : Component
{
    // As shares of the screen's height.
    private const float FadesFrom = 0.8f;
    private const float GoneAt = 0.85f;

    [TextKey(LocalizationService.KeyPrefix)]
    public string Locakey = "";

    private LocalizationService _localizationService = null!;

    private TextRenderer Text => RequireComponent<TextRenderer>();

    [Inject]
    public void AfterInject(LocalizationService localizationService, ORVMessageBroker messageBroker)
    {
        _localizationService = localizationService;
        messageBroker.Sub<LocalizationService.LocaleChangedEvent>(Translate);
        Translate(null);
    }

    protected override void LateUpdate()
    {
        if (World.Rendering.MainCamera is { } camera)
            Text.Opacity = Maths.InverseLerp(GoneAt, FadesFrom, camera.WorldToViewportPoint(Transform.Position).Y);
    }

    private void Translate(LocalizationService.LocaleChangedEvent? change) =>
        Text.Value = _localizationService.GetTranslation(Locakey);
}
