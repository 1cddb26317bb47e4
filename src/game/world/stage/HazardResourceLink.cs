using ORV.StageGenerator;

namespace ORV.ResourceLinking;

/// <summary>How a hazard looks in a stage and in lists.</summary>
public class HazardResourceLink : Asset
{
    public string Type = "";
    public PointOfInterest? SpawnedPrefab;
    public Sprite? Icon;
    public HazardCategory Category;

    /// <summary>How much room a hazard takes.</summary>
    public enum HazardCategory
    {
        Small,
        Medium,
        Large,
    }
}
