/*
 * Compares the link assets with the rules that ResourceLinkingService relies on at run time, and
 * yields one problem per breach. The mappings of the configurations come first, then the stage
 * links; the query is lazy, so nothing is loaded until the caller enumerates it.
 */
using ORV.Infrastructure.ResourceLinking;

namespace ORV.ResourceLinking;

/// <summary>Each link lies in the folder of its class, and each stage link has a stage's name and scenes that exist.</summary>
public sealed class ResourceLinkCheck : IAssetCheck
{
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
        assets.Assets<ResourceLinkingConfiguration>()
            .SelectMany(configuration => configuration.MappedTypes.SelectMany(map => CheckFolder(assets, configuration, map)))
            .Concat(assets.Assets<StageResourceLink>().SelectMany(stage => CheckStage(assets, stage)));

    private static IEnumerable<AssetProblem> CheckFolder(AssetSurvey assets, Asset configuration, ResourceLinkMap map)
    {
        // Without a class there is nothing to compare the folder with, so this one problem ends
        // the mapping's check.
        if (map.FindClass() is not { } type)
            return [new AssetProblem(configuration.Source, $"There is no resource link class '{map.LinkType}'.")];

        return assets.Resources.LoadAll<Asset>($"{map.Folder}/")
            .Where(link => !type.IsInstanceOfType(link))
            .Select(link => new AssetProblem(link.Source, $"A {link.GetType().Name} is never found among the {type.Name}s."));
    }

    private static IEnumerable<AssetProblem> CheckStage(AssetSurvey assets, StageResourceLink stage)
    {
        // Uses the run-time parser: "Stage12" passes, "Stage" and "Stage-1" do not.
        if (ResourceLinkingService.ParseStageId(stage.Name) is null)
            yield return new AssetProblem(stage.Source, "A stage link is named \"Stage\" and the stage's id, or \"Default\".");
        foreach (string scene in stage.Scenes.Where(scene => !assets.Scenes.ContainsKey(scene)))
            yield return new AssetProblem(stage.Source, $"There is no scene '{scene}'.");
    }
}
