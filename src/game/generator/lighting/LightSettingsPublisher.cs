using ORV.StageGenerator.Modules.Lighting;

namespace ORV.StoryStage;

/// <summary>Holds the lighting of a stage or an arena. Applying it is not built yet.</summary>
public class LightSettingsPublisher : Component
{
    public LightingModuleConfiguration? Configuration;
    public float FogDistanceScale = 1f;
    public bool UseCombatSkybox;
}
