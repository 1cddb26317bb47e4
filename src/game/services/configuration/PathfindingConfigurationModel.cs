namespace ORV.Models;

/// <summary>What makes one path better than another.</summary>
public sealed class PathfindingConfigurationModel
{
    /// <summary>The extra cost of a cell that plants cover.</summary>
    public float ResistanceToWalkThroughPlants { get; set; }
}
