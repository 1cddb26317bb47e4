using ORV.StageGenerator.Modules.Lighting;
using ORV.StoryStage;

namespace ORV.StageGenerator.Modules.Water;

/// <summary>The last step of generating: leaves the stage's lighting where its loader will look for it.</summary>
/// <remarks>Callers know it by the namespace of the water's step, after which it runs.</remarks>
public sealed class LightingModule
{
    [Inject] private readonly InstantiationService _instantiationService = null!;

    public void Generate(GameObject poiRoot, LightingModuleConfiguration? configuration) =>
        _instantiationService.ResolveObjectDependencies(
            poiRoot.AddComponent(new LightSettingsPublisher { Configuration = configuration }));
}
