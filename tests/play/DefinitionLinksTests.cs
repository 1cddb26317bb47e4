/*
 * Opens a world on an asset folder that holds only the link configuration and a single link file,
 * and checks that the asset survey reports a link that is absent but not the one that is present.
 */
using ORV.Client;
using SceneEngine;

namespace ORV.Tests.Play;

public sealed class DefinitionLinksTests
{
    [Fact]
    public void TheAssetCheckNamesADefinitionWithoutALink()
    {
        const string Configuration = "ResourceLinks/Configuration.xml";
        const string Link = "ResourceLinks/ItemIconsResourceLink/item_MATERIAL_";
        var assets = Directory.CreateTempSubdirectory("castaway-links-");
        // Makes both folders needed below in one call, since the configuration lies in the parent
        // of the link's folder.
        Directory.CreateDirectory(Path.Combine(assets.FullName, Path.GetDirectoryName(Link)!));
        File.Copy(Path.Combine(WorldSettings.FindAssetRoot(), Configuration), Path.Combine(assets.FullName, Configuration));
        File.WriteAllText(Path.Combine(assets.FullName, $"{Link}Branch.xml"), "<ItemIconsResourceLink />");

        GameWorld.LoadDeveloperTools();
        using (var world = new World(new WorldSettings { AssetRoot = assets.FullName }))
        {
            var named = AssetSurvey.FindProblems(world).ConvertAll(problem => problem.Where.File);
            Assert.Contains($"{Link}Stone.xml", named);
            Assert.DoesNotContain($"{Link}Branch.xml", named);
        }
        assets.Delete(recursive: true);
    }
}
