/*
 * Registers the services that stage generation gets by injection, all in one call to Install. Only
 * the stage service is bound under an interface; five of the modules fill the injected fields of
 * StageGeneratorService, so a new field there needs a binding here.
 */
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Lighting;
using ORV.StageGenerator.Modules.Vegetation;
using ORV.StageGenerator.Modules.Water;

namespace ORV.StageGenerator;

/// <summary>The services that build a stage. The steps that only calculate need none.</summary>
internal static class GeneratorBindings
{
    public static void Install(Container container)
    {
        container.Bind<StageGeneratorService>().As<IStageGeneratorService>();
        container.Bind<IndoorMeshModule>();
        container.Bind<GameDesignModule>();
        container.Bind<PrefabRandomizerService>();
        container.Bind<VegetationModule>();
        container.Bind<WaterModule>();
        container.Bind<LightingModule>();
        container.Bind<AmbientMapBaker>();
    }
}
