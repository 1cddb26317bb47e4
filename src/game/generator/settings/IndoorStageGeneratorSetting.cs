using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.Indoor;
using ORV.StageGenerator.Modules.Lighting;
using ORV.StageGenerator.Modules.Vegetation;

namespace ORV.StageGenerator;

/// <summary>One recipe for generated stages under a roof, which have a plan but no height field.</summary>
public class IndoorStageGeneratorSetting : StageSetting
{
    public IndoorMeshModuleConfiguration IndoorModuleConfiguration = null!;
    public GameDesignModuleConfiguration GameDesignConfiguration = null!;

    /// <summary>Nothing grows indoors.</summary>
    public VegetationModuleConfiguration? VegetationConfiguration;

    public LightingModuleConfiguration? LightingConfiguration;

    public override void Check(SettingCheck check)
    {
        base.Check(check);
        check.Part(IndoorModuleConfiguration);
        check.Part(GameDesignConfiguration);
    }
}
