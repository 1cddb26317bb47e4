/*
 * Puts a pet on the party's side, with its health kept in the PetModel and its actions chosen by
 * rank. It enters with an empty set of buffs.
 */
namespace ORV.Combat;

/// <summary>The player's pet in a battle.</summary>
public sealed class PetCombatParticipant : CombatParticipant
{
    private readonly PetModel _petModel;

    public PetCombatParticipant(PetModel petModel, ParticipantBehaviour participantBehaviour, RandomService randomService)
        : base(participantBehaviour, randomService)
    {
        _petModel = petModel;
        participantBehaviour.ActiveBuffs = [];
        SetCombatActions();
    }

    public string Type => _petModel.Definition.Type;

    public override int Health
    {
        get => _petModel.Health;
        set => _petModel.Health = CapHealth(value);
    }

    public override CombatFaction Faction => CombatFaction.Party;

    public override IBuffableEntity Model => _petModel;

    public void SetCombatActions()
    {
        // A pet that cannot take part keeps the list it has: empty after construction, the former
        // one on a later call.
        if (_petModel.CanParticipateInCombat())
            PossibleActions = _petModel.Definition.GetCombatActions(_petModel.Rank);
    }
}
