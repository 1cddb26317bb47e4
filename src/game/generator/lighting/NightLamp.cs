namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>Lights the lamp on its object while the stage is dark.</summary>
public sealed class NightLamp : Component
{
    /// <summary>None in the workshop, where a figure stands alone.</summary>
    private ModelCache? _modelCache;

    [Inject]
    public void AfterInject(ModelCache modelCache) => _modelCache = modelCache;

    protected override void Update() =>
        RequireComponent<Light>().IsEnabled = _modelCache?.Get<ActiveStageModel>().IsDark is true;
}
