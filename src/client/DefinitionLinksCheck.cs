using ORV.Infrastructure.ResourceLinking;
using ORV.Server;

namespace ORV.Client;

/// <summary>Each definition of the server's data has a link of its own; else players see the default picture.</summary>
internal sealed class DefinitionLinksCheck : IAssetCheck
{
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
        from configuration in assets.Assets<ResourceLinkingConfiguration>()
        from map in configuration.MappedTypes
        where map.DefinitionType.Length > 0
        from key in GameDesign.Sample.Keys[map.DefinitionType]
        let link = $"{map.Folder}/{key}"
        where !assets.Resources.Exists(link)
        select new AssetProblem(
            new SourceLocation($"{link}.xml"),
            $"There is no such link, so the default one stands in for '{key}', which is among the {map.DefinitionType}.");
}
