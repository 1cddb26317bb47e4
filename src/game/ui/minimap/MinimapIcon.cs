using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.Views;

/// <summary>What an icon of the minimap stands for; those of enemies lie under all others.</summary>
public enum PoiType { Poi, Hazard, Enemy, Other }

/// <summary>Puts its object on the minimap.</summary>
public sealed class MinimapIcon : Component
{
    /// <summary>A button with a raw image on or below it, like those in <c>templates/minimap</c>.</summary>
    public GameObject IconTemplate = null!;

    /// <summary>None keeps the template's picture.</summary>
    public Texture? IconTexture;
    public PoiType PoiType = PoiType.Other;
    public bool ShowTooltip;

    [TextKey(LocalizationService.KeyPrefix)]
    public string TranslationString = "";

    private GameObjectLookupService? _lookupService;
    private InstantiationService? _instantiationService;

    [Transient]
    public GameObject? IconInstance { get; set; }

    [Inject]
    public void AfterInject(GameObjectLookupService lookupService, InstantiationService instantiationService)
    {
        _lookupService = lookupService;
        _instantiationService = instantiationService;
        lookupService.AddPOI(GameObject);
    }

    protected override void Destroyed()
    {
        _lookupService?.RemovePOI(GameObject);
        _instantiationService?.DestroyInstance(IconInstance);
    }
}
