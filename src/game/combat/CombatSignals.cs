namespace ORV.Signals;

/// <summary>The dodge button has appeared.</summary>
public readonly record struct QuicktimeDodgeStartEvent;

/// <summary>The player has pressed the dodge button in time.</summary>
public readonly record struct QuicktimeDodgeEvent;

/// <summary>The button for a critical hit has appeared.</summary>
public readonly record struct QuicktimeCritStartEvent;

/// <summary>The player has pressed the button for a critical hit in time.</summary>
public readonly record struct QuicktimeCritEvent;

/// <summary>Asks the fighters to face each other.</summary>
public readonly record struct GiveAngryLooksEvent;

/// <summary>Asks the enemies to choose their next actions.</summary>
public readonly record struct UpdateAi;

/// <summary>Asks whether one side has won.</summary>
public readonly record struct CheckForBattleEnd;

/// <summary>Asks for the running combat action to end.</summary>
public readonly record struct EndCurrentAction;

/// <summary>The selected target may have fallen.</summary>
public readonly record struct UpdateSelection;

/// <summary>Asks the battle camera to return to its place.</summary>
public readonly record struct ResetCamera;

/// <summary>Asks for fallen fighters to leave the battle.</summary>
public readonly record struct UpdateDeadParticipants;

/// <summary>Asks for all enemies of the battle to fall.</summary>
public readonly record struct KillEnemiesInCombat;

/// <summary>The countdown after a revival has begun.</summary>
public readonly record struct ReviveCooldownStarted;

/// <summary>Asks the battle camera to shake.</summary>
public readonly record struct CombatManagerCameraShake;

/// <summary>Asks the pet to cheer.</summary>
public readonly record struct PetPlayHappy;
