namespace SceneEngine;

/// <summary>Marks a root that an in-app restart leaves standing.</summary>
public sealed class SurvivesRestart : Component;
