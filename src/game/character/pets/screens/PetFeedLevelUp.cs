namespace ORV.Signals;

/// <summary>The experience bar of a pet that is being fed has passed a level.</summary>
public readonly record struct PetFeedLevelUp : IModel;
