namespace SceneEngine;

/// <summary>One rule that all assets must keep. Checks are found by their class; nobody registers them.</summary>
public interface IAssetCheck
{
    IEnumerable<AssetProblem> Check(AssetSurvey assets);
}
