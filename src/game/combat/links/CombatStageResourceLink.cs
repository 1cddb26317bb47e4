namespace ORV.ResourceLinking;

/// <summary>The arena in which the battles of a stage are fought.</summary>
public class CombatStageResourceLink : Asset
{
    public string Type = "";
    public string SceneName = "";
    public bool UseStageLighting;
}
