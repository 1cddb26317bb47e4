using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>The player or the co-op partner in a battle.</summary>
public sealed class CharacterCombatParticipant : CombatParticipant
{
    public const float InitiativePerceptionMultiplier = 5;

    private const int BareHandCost = 35;

    private readonly BaseCharacterModel _model;

    public CharacterCombatParticipant(
        BaseCharacterModel model, ParticipantBehaviour participantBehaviour, RandomService randomService)
        : base(participantBehaviour, randomService)
    {
        _model = model;
        PossibleActions = model.CombatActions;
        SetCombatActions(participantBehaviour);
        participantBehaviour.ActiveBuffs = model.CombatBuffs;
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
    public void SetCombatActions(ParticipantBehaviour participantBehaviour)
    {
        bool isUnarmed = _model is CharacterModel
            ? !_model.Equipment.Exists(item => item.ItemDefinition.Category == ItemDefinition.ItemCategory.Hands)
            : PossibleActions.Count > 0;
        if (isUnarmed && participantBehaviour.IsPlayer)
            PossibleActions.Add(CreateDefaultAction(BareHandCost));
    }
}
