namespace ORV.Models;

/// <summary>Every pet that the player owns.</summary>
public sealed class PetStableModel : IModel
{
    public List<PetModel> Pets { get; set; } = [];
}
