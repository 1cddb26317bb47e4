/*
 * Lets the player gain knowledge at this place. The model arrives through the EncounterDefinition
 * setter, which passes it to ApplyModel, and Trigger hands it to the KnowledgepointService that
 * was injected into the location.
 */
using ORV.StageGenerator;

namespace ORV.ActionButton.Implementation;

/// <summary>The place of a stage where knowledge is gained.</summary>
public sealed class UseKnowledgepointActionButtonLocation
    : ActionButtonLocation<UseKnowledgepointActionButtonLocation.UseKnowledgepointActionButtonBehaviour>,
    IEncounterDefinitionReceiver<KnowledgePointModel>
{
    [Inject] private readonly KnowledgepointService _knowledgepointService = null!;

    KnowledgePointModel? IEncounterDefinitionReceiver<KnowledgePointModel>.EncounterDefinition
    {
        // The behaviour holds the only reference used here, so getter and Trigger see the same
        // model.
        get => ActionButtonBehaviour.PoiModel as KnowledgePointModel;
        set => ApplyModel(value);
    }

    public sealed class UseKnowledgepointActionButtonBehaviour : ActionButtonBehaviour
    {
        public override void Trigger() => GetLocation<UseKnowledgepointActionButtonLocation>()
            ._knowledgepointService.UseKnowledgePoint(PoiModel as KnowledgePointModel);
    }
}
