namespace ORV.Msgs.Ui;

/// <summary>The player stands at a building that opens a screen.</summary>
public sealed record PlayerEnterPopupBuilding(ScreenType ScreenType, string HeadlineLocaKey);

/// <summary>The player has left a building that opens a screen.</summary>
public sealed record PlayerExitPopupBuilding(ScreenType ScreenType);

/// <summary>The player stands at a building that can be upgraded.</summary>
public sealed record PlayerEnterUpgradableBuilding(BalancingModel.BuildingDefinition BuildingDefinition);

/// <summary>The player wants to go to a building of this camp.</summary>
public sealed record VisitBuilding(string BuildingType);

/// <summary>The player has left a building that can be upgraded.</summary>
public sealed record PlayerExitUpgradableBuilding(BalancingModel.BuildingDefinition BuildingDefinition);
