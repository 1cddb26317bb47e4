namespace ORV.Models;

/// <summary>What the camp adds to the limits of the player's currencies.</summary>
public sealed class CurrencyModel : IModel
{
    public int BuildingWaterLimitIncrease { get; set; }
}
