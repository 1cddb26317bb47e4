using ORV.Combat;

namespace ORV.Models;

/// <summary>The state of the running battle.</summary>
public sealed class CombatModel : IModel
{
    /// <summary>The visit to a stage during which the battle began.</summary>
    public StageModel? StageRun { get; set; }
    public CombatParticipant? SelectedTarget { get; set; }
    public CombatParticipant? PlayerParticipant { get; set; }
    public CombatParticipant? CoopParticipant { get; set; }
    public CombatParticipant? PetParticipant { get; set; }
    public List<CombatParticipant> Participants { get; set; } = [];
    public List<MonsterCombatParticipant> FallenEnemies { get; set; } = [];
    public List<MonsterCombatParticipant> AliveEnemies { get; set; } = [];

    /// <summary>Actions that are queued and not yet carried out.</summary>
    public List<CombatAction> Pending { get; set; } = [];

    /// <summary>What has come of each action so far.</summary>
    public Queue<CombatActionResult> Log { get; set; } = [];
    public CombatActionResult? CurrentAction { get; set; }
    public CombatActionResourceLink? CurrentResLink { get; set; }
    public BalancingModel.CombatActionDefinition? SelectedCoopAction { get; set; }
    public bool InProgress { get; set; }

    /// <summary>The rules have changed health already, and the player has not yet seen why.</summary>
    public bool IsBlowUnderWay { get; set; }
    public bool EnemyPendingAction { get; set; }
    public bool BattleEnded { get; set; }
    public bool Victory { get; set; }
    public bool RewardProvided { get; set; }

    /// <summary>The camera is still flying in.</summary>
    public bool IsEntering { get; set; }
    public float EnemyPartyInitiative { get; set; }

    /// <summary>How many fighters are still walking in.</summary>
    public int ParticipantsEntering { get; set; }
    public int Speed { get; set; } = 1;
    public int DamageDealt { get; set; }
    public int PlayerHealthAtBattleStart { get; set; }

    /// <summary>Seconds that the battle has lasted.</summary>
    public float DoomTimer { get; set; }
    public float DoomTimerDamageModifier { get; set; } = 1;
}
