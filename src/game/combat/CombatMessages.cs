using ORV.Combat;

namespace ORV.Messaging;

/// <summary>A combat action is about to run.</summary>
public sealed record CombatActionStarted(CombatAction Action);

/// <summary>A combat action has ended.</summary>
public sealed record CombatActionCompleted(CombatAction Action);

/// <summary>A fighter's entrance has ended.</summary>
public sealed record CombatParticipantFinishedEntering(ParticipantBehaviour Participant);

/// <summary>Asks for a fighter of an enemy definition to join one side.</summary>
public sealed record CombatManagerSpawn(string Definition, CombatFaction Faction);

/// <summary>Asks for a line to be shown over a fighter.</summary>
public sealed record CombatManagerParticipantSpeak(Transform Target, string Value);
