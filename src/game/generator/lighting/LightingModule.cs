using ORV.StoryStage;

namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>The last step of generating: leaves the stage's lighting where its loader will look for it.</summary>
public sealed class LightingModule
{
    [Inject] private readonly InstantiationService _instantiationService = null!;

    public void Generate(GameObject poiRoot, LightingModuleConfiguration? configuration) =>
        _instantiationService.ResolveObjectDependencies(
            poiRoot.AddComponent(new LightSettingsPublisher { Configuration = configuration }));
}
