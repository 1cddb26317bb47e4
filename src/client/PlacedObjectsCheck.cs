/*
 * Compares the names that sample stages need with those of the points of interest placed in their
 * scenes. Check pairs a link with a stage by the word Stage and the id, and passes over links
 * whose scenes hold no publisher. NamesWantedBy gives the names needed and NamesBelow those found;
 * too few found makes one problem for that name, placed at the first publisher.
 */
using ORV.ResourceLinking;
using ORV.Server;
using ORV.StageGenerator;
using ORV.StoryStage;

namespace ORV.Client;

/// <summary>
/// All that the server puts into a hand-made stage has an object of its name there; else it is silently missing.
/// </summary>
internal sealed class PlacedObjectsCheck : IAssetCheck
{
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
        from link in assets.Assets<StageResourceLink>()
        let publishers = link.Scenes.SelectMany(scene => assets.Scenes.GetValueOrDefault(scene) ?? [])
            .SelectMany(root => root.GetComponentsInChildren<PoiDefinitionPublisher>()).ToList()
        where publishers.Count > 0
        let placed = publishers.SelectMany(publisher => NamesBelow(publisher, assets.Resources)).ToList()
        from stage in GameDesign.Sample.Stages.Values
        where link.Name == $"Stage{stage.id}"
        from wanted in NamesWantedBy(stage).CountBy(name => name)
        where placed.Count(name => name.Equals(wanted.Key, StringComparison.OrdinalIgnoreCase)) < wanted.Value
        select new AssetProblem(publishers[0].Source, $"Stage {stage.id} needs {wanted.Value} of '{wanted.Key}' here.");

    /// <summary>
    /// A name comes once for each object needed, so a point of interest with the value 3 comes
    /// three times and Check asks for three.
    /// </summary>
    private static IEnumerable<string> NamesWantedBy(Proto.StageDefinition stage)
    {
        var content = GameDesign.Sample.StageContents[stage.id];
        return
        [
            .. content.Pois.SelectMany(poi => Enumerable.Repeat(poi.Key, poi.Value)),
            .. content.Hazards.Keys,
            .. content.EnemyGroups.SelectMany(group => group),
            .. stage.type == Proto.StageDefinition.Type.CAMP
                ? (string[])[]
                : [PoiDefinitionPublisher.KnowledgePointName + stage.knowledge, PoiDefinitionPublisher.StoryStageLootName],
        ];
    }

    /// <summary>
    /// A marker that names a link stands for that link's prefab, else for its own object; nulls
    /// drop out at OfType, and objects placed directly are added.
    /// </summary>
    private static IEnumerable<string> NamesBelow(Component publisher, Resources resources) =>
        publisher.GetComponentsInChildren<StoryStagePoiPosition>()
            .Select(marker => marker.PoiResourceLinkName.Length == 0
                ? marker.PointOfInterest
                : resources.Load<PoiResourceLink>($"ResourceLinks/PoiResourceLink/{marker.PoiResourceLinkName}")?.SpawnedPrefab)
            .OfType<PointOfInterest>()
            .Concat(publisher.GetComponentsInChildren<PointOfInterest>())
            .Select(placed => placed.Name);
}
