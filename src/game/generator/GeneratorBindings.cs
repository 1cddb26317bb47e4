using ORV.StageGenerator.Modules.Lighting;

namespace ORV.StageGenerator;

/// <summary>The services that build a stage.</summary>
internal static class GeneratorBindings
{
    public static void Install(Container container)
    {
        container.Bind<LightingModule>();
        container.Bind<AmbientMapBaker>();
    }
}
