namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>Sky, light, fog and weather of a stage. Stage lighting is not built yet.</summary>
public class LightingModuleConfiguration : Asset;
