/*
 * Carries a monster through one battle, with health, rage and buffs held here and attributes read
 * and written through to the MonsterModel. It returns itself as Model, so the base class takes
 * attack, defence and the health cap from AttributeCurrent below. Changes of health drive the rage
 * count.
 */
using ORV.Helper;
using ORV.Models.Embedded;

namespace ORV.Combat;

/// <summary>An enemy in a battle. It keeps its own health and buffs, so that it is whole again in the next one.</summary>
public sealed class MonsterCombatParticipant : CombatParticipant, IBuffableEntity
{
    private const int DefaultActionCost = 20;

    private int _health;
    private int _rageCount;

    public MonsterCombatParticipant(
        MonsterModel monsterModel,
        ParticipantBehaviour participantBehaviour,
        RandomService randomService,
        CombatFaction faction,
        bool spawned)
        : base(participantBehaviour, randomService)
    {
        IsSpawned = spawned;
        MonsterModel = monsterModel;
        Faction = faction;
        // Set past the property, so that the starting health does not count as a healing.
        _health = monsterModel.Definition.HitPoints;
        SetCombatActions();
    }

    public MonsterModel MonsterModel { get; }

    public string Type => MonsterModel.Definition.Type;

    /// <summary>The pattern of actions that the group's AI followed last for it.</summary>
    public string? CurrentPattern { get; set; }

    public int NextPatternIndex { get; set; }

    /// <summary>Each wound makes it angrier, each healing calmer.</summary>
    public override int Health
    {
        get => _health;
        set
        {
            // Only the direction counts, not the amount: 50 to 40 adds 1, 40 to 45 takes 1 away.
            // This must come before the new health is stored, and it sees the value uncapped, so
            // healing at full health still calms.
            _rageCount += _health.CompareTo(value);
            _health = CapHealth(value);
        }
    }

    /// <summary>
    /// A RageCount of 0 means no rage at all. With 3, wounds must outnumber healings by three, and
    /// a later healing can end the rage.
    /// </summary>
    public bool IsInRage => MonsterModel.Definition.RageCount != 0 && _rageCount >= MonsterModel.Definition.RageCount;

    public override CombatFaction Faction { get; }

    public override int InjuryChance => MonsterModel.Definition.InjuryChance;

    public override string? Injury => MonsterModel.Definition.InjuryBuff;

    public override IBuffableEntity Model => this;

    public SerializableDictionary<string, CombatBuffModel> CombatBuffs { get; set; } = [];

    public SerializableDictionary<string, StageBuffModel> StageBuffs { get; set; } = [];

    public Modifier AttributeModifier
    {
        get => MonsterModel.AttributeModel.AttributeModifier;
        set => MonsterModel.AttributeModel.AttributeModifier = value;
    }

    public Modifier AttributeBase
    {
        get => MonsterModel.AttributeModel.AttributeBase;
        set => MonsterModel.AttributeModel.AttributeBase = value;
    }

    public Modifier AttributeCurrent
    {
        get => MonsterModel.AttributeModel.AttributeCurrent;
        set => MonsterModel.AttributeModel.AttributeCurrent = value;
    }

    public void SetCombatActions()
    {
        var definition = MonsterModel.Definition;
        PossibleActions =
            definition.CombatActions.Count > 0 ? definition.CombatActions : [CreateDefaultAction(DefaultActionCost)];
        // Copied, because CombatService removes a state action when it fires and the definition
        // must keep it for the next battle.
        PossibleStateActions = new(definition.CombatStateActions);
    }
}
