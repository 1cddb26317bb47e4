namespace ORV.Signals;

/// <summary>The player has closed the inventory.</summary>
public readonly record struct InventoryClosed;

/// <summary>The player has confirmed a newly unlocked blueprint.</summary>
public readonly record struct UnlockBlueprintPopupClosed;

/// <summary>The free daily water has become available, or has been taken.</summary>
public readonly record struct FreeDailyWaterChangedMessage;
