namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>Lights the lamp on its object while the stage is dark.</summary>
public sealed class NightLamp : Component
{
    [Inject] private readonly ModelCache _modelCache = null!;

    protected override void Update() => RequireComponent<Light>().IsEnabled = _modelCache.Get<ActiveStageModel>().IsDark;
}
