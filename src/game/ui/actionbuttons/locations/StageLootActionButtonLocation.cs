/*
 * Connects the chests to the stage's loot. The model arrives through the EncounterDefinition
 * setter, which passes it to ApplyModel, and Trigger hands the whole location, not only the model,
 * to PoiService.UseStageLoot.
 */
using ORV.StageGenerator;

namespace ORV.ActionButton.Implementation;

/// <summary>The chests at the end of a stage.</summary>
public sealed class StageLootActionButtonLocation
    : ActionButtonLocation<StageLootActionButtonLocation.StageLootActionButtonBehaviour>,
    IEncounterDefinitionReceiver<StageLootModel>
{
    /// <summary>
    /// Null as long as the behaviour has no model, or one of another type.
    /// </summary>
    public StageLootModel? StageLootModel => ActionButtonBehaviour.PoiModel as StageLootModel;

    StageLootModel? IEncounterDefinitionReceiver<StageLootModel>.EncounterDefinition
    {
        get => StageLootModel;
        set => ApplyModel(value);
    }

    public UiDataActionbutton? GetData() => Data;

    public sealed class StageLootActionButtonBehaviour : ActionButtonBehaviour
    {
        public override void Trigger() => PoiService.UseStageLoot(GetLocation<StageLootActionButtonLocation>());
    }
}
