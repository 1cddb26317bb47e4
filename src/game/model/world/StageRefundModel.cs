namespace ORV.Models;

/// <summary>The coins that the player has back for a challenge in which the game was closed; without any there is no news.</summary>
public sealed class StageRefundModel : IModel
{
    public int StageId { get; set; }
    public int Coins { get; set; }
}
