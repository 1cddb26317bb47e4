namespace ORV.Signals;

/// <summary>A new stage has become the current one.</summary>
public readonly record struct StageStartedEvent;

/// <summary>The current stage has been finished.</summary>
public readonly record struct StageCompletedEvent;

/// <summary>The stage is active, after its load or after a battle.</summary>
public readonly record struct LevelStateContentActive;

/// <summary>A quest line has moved on.</summary>
public readonly record struct QuestlinesChangedEvent;
