using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Met by bringing a pet along that is alive at the end.</summary>
[Serves(ObjectiveType.PetFinish)]
public sealed class PetFinishObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    private bool _failed;

    public override bool IsMet => !_failed && Pet is { Alive: true };

    private PetModel? Pet => ModelCache.Get<CharacterModel>().EquippedPet;

    /// <summary>Announces nothing, unless the objective is lost from the start.</summary>
    public override void Start()
    {
        _failed = Pet is null;
        if (_failed)
            ReportFailed();
    }
}
