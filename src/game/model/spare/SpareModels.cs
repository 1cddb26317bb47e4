using ORV.Helper;

namespace ORV.Models;

// Models that belong to the game's vocabulary although nothing fills or reads them yet.

/// <summary>A configuration of single features.</summary>
public sealed class ConfigurationModel : IModel
{
    public string? Locale { get; set; }

    /// <summary>A new, empty one for every kind.</summary>
    public POIConfiguration GetPOIConfiguration<T>() => new();

    /// <summary>The configuration of a kind of point of interest.</summary>
    public sealed class POIConfiguration
    {
        public string? Name { get; set; }
    }

    /// <summary>The configuration of a mini game.</summary>
    public sealed class MiniGameConfiguration
    {
        public string? Name { get; set; }
    }
}

/// <summary>Texts by their keys.</summary>
public sealed class LocalizationModel : IModel
{
    public SerializableDictionary<string, string> Strings { get; set; } = [];
}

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
