using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.Lighting;

namespace ORV.StageGenerator;

/// <summary>One recipe for generated stages under a roof, which have a plan but no height field.</summary>
public class IndoorStageGeneratorSetting : StageSetting
{
    public GameDesignModuleConfiguration GameDesignConfiguration = null!;
    public LightingModuleConfiguration? LightingConfiguration;

    public override void Check(SettingCheck check)
    {
        base.Check(check);
        check.Part(GameDesignConfiguration);
    }
}
