namespace ORV.ResourceLinking;

/// <summary>One recipe for generated stages: the settings of each step, the arena and the ambient sound.</summary>
public class StageGeneratorSetting : Asset
{
    public string Type = "";
    public CombatStageResourceLink? CombatStage;
    public AudioClip? AmbientAudioClip;
}
