namespace ORV.Models;

/// <summary>What the castaway has remarked on in the last evening, for when the game is started again.</summary>
public sealed class RemarksModel : IModel
{
    public int PlayerId { get; set; }

    /// <summary>The Unix second of the last one.</summary>
    public long LastAt { get; set; }

    public List<string> Made { get; set; } = [];
}
