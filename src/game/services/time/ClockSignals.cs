namespace ORV.Signals;

/// <summary>Asks the game clock to pause.</summary>
public readonly record struct TimeManagerStartPause;

/// <summary>The game clock has been paused, perhaps not for the first time.</summary>
public readonly record struct TimeManagerPaused;

/// <summary>Asks the game clock to run again.</summary>
public readonly record struct TimeManagerStartUnpause;

/// <summary>The game clock runs again.</summary>
public readonly record struct TimeManagerUnpaused;

/// <summary>Asks for the short freeze that gives a hit its weight.</summary>
public readonly record struct TimeManagerHitStop;
