using ORV.StageGenerator;

namespace ORV.ResourceLinking;

/// <summary>What holds the stage loot of a region.</summary>
public class StageLootResourceLink : Asset
{
    public string Type = "";
    public PointOfInterest? SpawnedPrefab;
}
