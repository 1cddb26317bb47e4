using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>A fighter as the rules see it, wherever its health and attributes are kept.</summary>
public abstract class CombatParticipant
{
    /// <summary>The type of the plain blow that a fighter without any action gets.</summary>
    private const string DefaultAction = "Default";

    protected CombatParticipant(ParticipantBehaviour participantBehaviour, RandomService randomService)
    {
        ParticipantBehaviour = participantBehaviour;
        Ai.SetRandomService(randomService);
    }

    public ParticipantBehaviour ParticipantBehaviour { get; set; }

    /// <summary>Called into the battle by another fighter.</summary>
    public bool IsSpawned { get; set; }

    /// <summary>It has a place in the arena; the others wait for one.</summary>
    public virtual bool IsCurrentlyParticipating { get; set; }

    public virtual CombatStance Stance { get; set; } = new();

    /// <summary>How each of its actions looks, by the action's type.</summary>
    public virtual Dictionary<string, CombatActionResourceLink> ResourceLinks { get; set; } = [];

    public ICombatAi Ai { get; } = new DefaultCombatAi();

    public virtual CombatActionDefinition? NextAction { get; set; }

    /// <summary>The one enemy whose <see cref="NextAction"/> is the group's next move.</summary>
    public bool IsNext { get; set; }

    public List<CombatActionDefinition> PossibleActions { get; set; } = [];

    /// <summary>Each is taken out when it fires.</summary>
    public Dictionary<CombatStateActionType, CombatActionDefinition> PossibleStateActions { get; set; } = [];

    /// <summary>How often each charging action was used since its last release.</summary>
    public OrderedDictionary<CombatActionDefinition, int> ChargedActions { get; set; } = [];

    /// <summary>Capped when it is set: exhaustion lowers what is stored only with the next change.</summary>
    public virtual float Initiative
    {
        get;
        set => field = Maths.Clamp(value, 0, MaxInitiative);
    }

    public float MaxInitiative =>
        Stance.Has(CombatStance.ExhaustedXL) ? 20
        : Stance.Has(CombatStance.ExhaustedL) ? 40
        : Stance.Has(CombatStance.ExhaustedM) ? 60
        : Stance.Has(CombatStance.ExhaustedS) ? 80
        : 100;

    public abstract int Health { get; set; }

    public abstract CombatFaction Faction { get; }

    public abstract IBuffableEntity Model { get; }

    public virtual int InjuryChance => 0;

    /// <summary>The type of the buff with which its blows may injure.</summary>
    public virtual string? Injury => null;

    public virtual int Attack => Model.AttributeCurrent.Attack;

    public virtual int Defence => Model.AttributeCurrent.Defense;

    public virtual int Speed => Model.AttributeCurrent.AttackSpeed;

    public virtual int Toughness => Model.AttributeCurrent.Toughness;

    public virtual int Crit => Model.AttributeCurrent.Crit;

    public virtual int Dodge => Model.AttributeCurrent.Dodge;

    public virtual bool IsAlive => Health > 0;

    public bool IsAliveAndParticipating =>
        IsAlive && IsCurrentlyParticipating && ParticipantBehaviour.Exists() && !ParticipantBehaviour.IsDead;

    public int CapHealth(int value) => Maths.Clamp(value, 0, Model.AttributeCurrent.MaxHitpoints);

    public bool HasStateAction(CombatStateActionType type) => PossibleStateActions.ContainsKey(type);

    /// <summary>Of several with the highest count, the one that began charging first.</summary>
    public CombatActionDefinition? GetHighestChargedAction(out int charges)
    {
        CombatActionDefinition? highest = null;
        charges = 0;
        foreach (var (action, count) in ChargedActions)
        {
            if (count > charges)
                (highest, charges) = (action, count);
        }

        return highest;
    }

    /// <summary>Without an action, its own AI picks one.</summary>
    public virtual void SetNextAction(CombatActionDefinition? action = null) =>
        NextAction = action ?? Ai.GetNextCombatAction(PossibleActions, Model);

    public void DisableAi() => NextAction = null;

    public void EnableAi() => SetNextAction();

    protected static CombatActionDefinition CreateDefaultAction(int cost) =>
        new() { Type = DefaultAction, Initiative = cost, CombatActionTarget = CombatTarget.Enemy };
}
