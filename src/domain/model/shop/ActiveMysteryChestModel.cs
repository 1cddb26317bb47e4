namespace ORV.Models;

/// <summary>The mystery chests that are on offer.</summary>
public sealed class ActiveMysteryChestModel : IModel
{
    public List<BalancingModel.MysteryChestDefinition> ActiveChests { get; set; } = [];

    /// <summary>The story progress that they were chosen for; -1 before the first choice.</summary>
    public int ActiveChestsStoryProgress { get; set; } = -1;
}
