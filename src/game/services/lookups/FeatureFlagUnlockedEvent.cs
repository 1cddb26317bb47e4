namespace ORV.Signals;

/// <summary>The player has just unlocked a feature.</summary>
public sealed record FeatureFlagUnlockedEvent(string FeatureFlag);
