namespace ORV.StageGenerator;

/// <summary>No shipped generator setting would be refused.</summary>
public sealed class GeneratorSettingsCheck : IAssetCheck
{
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
        assets.Assets<StageSetting>().SelectMany(SettingCheck.FindFaults);
}
