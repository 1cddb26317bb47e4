/*
 * Carries the type, headline key, levels and button visibility of a building's HUD as plain
 * values. Nothing here ties them together: Level is not checked against MaxLevel, and a new model
 * has every flag off, so whoever fills it must switch on each part to be shown.
 */
namespace ORV.Models;

/// <summary>What the HUD of a building shows.</summary>
public sealed class BuildingHudModel : IModel
{
    public string? BuildingType { get; set; }
    public string? HudHeadlineKey { get; set; }
    public int MaxLevel { get; set; }
    public int Level { get; set; }
    public bool InfoButtonVisible { get; set; }
    public bool UpgradeButtonVisible { get; set; }
    public bool BuildButtonVisible { get; set; }
    public bool OpenButtonVisible { get; set; }
    public bool LevelSectionVisible { get; set; }
    public bool OpenInboxVisible { get; set; }
    public bool OpenShopVisible { get; set; }
    public bool OpenDiaryVisible { get; set; }
    public bool OpenFriendErrandsVisible { get; set; }
    public bool IsUsingBalancing { get; set; }
    public bool OpenMysteryChestVisible { get; set; }
    public bool OpenTraderVisible { get; set; }
    public bool OpenPetsVisible { get; set; }
}
