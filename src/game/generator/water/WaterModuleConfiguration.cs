namespace ORV.StageGenerator.Modules.Water;

/// <summary>The water of a kind of stage.</summary>
public sealed class WaterModuleConfiguration : Asset, ICheckedSetting
{
    /// <summary>The metres of depth at which the last trace of the shore is gone.</summary>
    public float MaxDepth;

    /// <summary>For a landscape whose water has colours of its own.</summary>
    public Material? Material;

    /// <summary>Metres up to which waves run on the land; 0 for water that makes none.</summary>
    public float Wash = 0.07f;

    public void Check(SettingCheck check) => check.Positive(MaxDepth);
}
