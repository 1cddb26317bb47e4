namespace ORV.Combat;

// Battles are not built yet. These are the names that the combat model holds; nothing can make one of them.

/// <summary>A fighter in a battle.</summary>
public abstract class CombatParticipant
{
    public abstract CombatFaction Faction { get; }

    public abstract bool IsAlive { get; }

    public ParticipantBehaviour? ParticipantBehaviour { get; set; }
}

/// <summary>An enemy in a battle.</summary>
public abstract class MonsterCombatParticipant : CombatParticipant;

/// <summary>A move that a fighter has queued.</summary>
public abstract class CombatAction;

/// <summary>What came of a move.</summary>
public abstract class CombatActionResult;
