namespace ORV.StageGenerator;

/// <summary>On a knowledge point: the patterns in which the stage's first hazard is set around it.</summary>
public class HazardNodeSpawner : Component
{
    public List<HazardNodeContainer> RegionHazardNodes = [];
    public GameObject? FallbackNodes;

    /// <summary>Draws once if the region has patterns of its own.</summary>
    public GameObject? ChooseNodes(string region) =>
        RegionHazardNodes.Find(entry => entry.Region == region) is { HazardNodes: { Count: > 0 } nodes }
            ? nodes[RandomStream.Shared.Range(0, nodes.Count)].OrNull() ?? FallbackNodes
            : FallbackNodes;

    /// <summary>The patterns of one region.</summary>
    [Inline]
    public sealed class HazardNodeContainer
    {
        public string Region = "";
        public List<GameObject> HazardNodes = [];
    }
}
