/*
 * Fills one tile with the picture, the translated name and the tooltip of a building;
 * SkillUnlockView creates the tile and calls Init right after.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>A building that has just been unlocked.</summary>
public sealed class SkillBuildingUnlock : Component
{
    /// <summary>
    /// The building type is appended to form the key; SkillsPopupView builds its reward names from
    /// the same prefix.
    /// </summary>
    public const string BuildingLocaPrefix = "Buildings.Type_";

    public Text BuildingNameText = null!;
    public Image BuildingImage = null!;
    public Button UnlockButton = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public void Init(BalancingModel.BuildingDefinition building)
    {
        BuildingImage.Sprite = _campService.GetSpriteForCurrentBuildingLevel(building);
        BuildingNameText.Value = _localizationService.GetTranslation(BuildingLocaPrefix + building.Type);
        _tooltipHelper.SetTooltip(UnlockButton, BuildingLocaPrefix + building.Type);
    }
}
