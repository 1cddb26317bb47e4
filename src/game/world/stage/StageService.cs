using ORV.Models;

namespace ORV.Services;

/// <summary>Knows the stage that is being played. Stages cannot be entered yet, so there never is one.</summary>
public class StageService
{
    public virtual StageModel? GetCurrentStage() => null;

    public virtual StageModel? GetPreviousStage() => null;

    public StageDefinitionModel? GetCurrentStageDefinition() => GetCurrentStage()?.Definition;

    public bool IsCampStage(StageDefinitionModel? definition) => definition?.Type == Proto.StageDefinition.Type.CAMP;
}
