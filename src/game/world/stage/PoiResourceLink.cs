using ORV.StageGenerator;

namespace ORV.ResourceLinking;

/// <summary>What stands in a stage for a point of interest.</summary>
public class PoiResourceLink : Asset
{
    public string Type = "";
    public PointOfInterest? SpawnedPrefab;

    /// <summary>For a place that is opened: how it looks on the screen that shows its loot.</summary>
    public Sprite? ClosedPicture, OpenPicture;
}
