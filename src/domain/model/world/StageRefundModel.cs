namespace ORV.Models;

/// <summary>A challenge in which the game was closed, so that the player has its coins back and is to be told.</summary>
public sealed class StageRefundModel : IModel
{
    public int? StageId { get; set; }
}
