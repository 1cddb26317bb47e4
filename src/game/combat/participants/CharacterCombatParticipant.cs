/*
 * Lets a character fight without copying its health: it is read from and written to the
 * character's model, so wounds outlast this participant, while initiative lives in the base class.
 * The constructor stores the model first, because the actions, the health and the attributes are
 * looked up through it.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>The player or the co-op partner in a battle.</summary>
public sealed class CharacterCombatParticipant : CombatParticipant
{
    public const float InitiativePerceptionMultiplier = 5;

    /// <summary>
    /// CombatService wants more than the cost: at 35 initiative the punch is refused, at 36 it is
    /// queued and leaves 1.
    /// </summary>
    private const int BareHandCost = 35;

    private readonly BaseCharacterModel _model;

    public CharacterCombatParticipant(
        BaseCharacterModel model, ParticipantBehaviour participantBehaviour, RandomService randomService)
        : base(participantBehaviour, randomService)
    {
        _model = model;
        SetCombatActions(participantBehaviour);
        participantBehaviour.ActiveBuffs = model.CombatBuffs;
        // The base setter caps this at 100: a Perception of 8 starts at 40, while one of 25 comes
        // to 125 and starts at 100.
        Initiative = model.AttributeCurrent.Perception * InitiativePerceptionMultiplier;
    }

    public override int Health
    {
        get => _model.Health;
        set => _model.Health = CapHealth(value);
    }

    public override CombatFaction Faction => CombatFaction.Party;

    public override IBuffableEntity Model => _model;

    /// <summary>A player with empty hands can still punch.</summary>
    public static List<CombatActionDefinition> FindActions(BaseCharacterModel model, bool isPlayer)
    {
        var actions = model.CombatActions;
        bool isUnarmed = model is CharacterModel
            ? !model.Equipment.Exists(item => item.ItemDefinition.Category == ItemDefinition.ItemCategory.Hands)
            : actions.Count > 0;
        if (isUnarmed && isPlayer)
            actions.Add(CreateDefaultAction(BareHandCost));
        return actions;
    }

    public void SetCombatActions(ParticipantBehaviour participantBehaviour) =>
        PossibleActions = FindActions(_model, participantBehaviour.IsPlayer);
}
