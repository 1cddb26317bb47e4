using ORV.StageGenerator.Modules.Water;

namespace ORV.StoryStage;

/// <summary>What the loaders of hand-made stages share: all stands in the scene, and waits for the server's models.</summary>
public abstract class StoryStageLoader : AbstractStageLoader
{
    private bool _mapLoaded;

    protected Transform PoiParent => (GetComponentInChildren<PoiDefinitionPublisher>() ?? (Component)this).Transform;

    public override bool IsLoaded() => _mapLoaded;

    /// <summary>The walking grid knows only the ground; the ways are in the plan, whose colliders keep to them.</summary>
    public override SceneSurvey Survey() =>
        GetComponentInChildren<PlanGrid>()?.Survey(GetStageBounds().XZ, SurveyedGround) ?? base.Survey();

    public override void Deactivate() => PathfindingService.OnStageExit();

    public void SpawnPointsOfInterest()
    {
        GetComponentsInChildren<StoryStagePoiPosition>().ForEach(marker => marker.PreparePoi());
        GetComponentInChildren<PoiDefinitionPublisher>()?.ApplyStageDefinitions(CurrentStage);
    }

    public void InitWaterPlanes() => GetComponentsInChildren<WaterPlaneInitializer>().ForEach(water => water.Generate());

    /// <summary>Builds only the first time.</summary>
    protected IEnumerator<Wait> Build(IEnumerator<Wait> buildGround)
    {
        Report("Approaching stage", 0.1f);
        if (_mapLoaded)
            yield break;
        yield return Wait.For(buildGround);
        Report("Peeking potential enemies", 0.1f);
        SpawnPointsOfInterest();
        yield return Wait.Breath;
        InitWaterPlanes();
        _mapLoaded = true;
    }
}
