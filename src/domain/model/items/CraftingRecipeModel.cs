using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>How far the player is with the blueprint of one recipe.</summary>
public sealed class CraftingRecipeModel(RecipeDefinition definition)
{
    public RecipeDefinition Definition { get; set; } = definition;
    public required BuildingDefinition Building { get; set; }
    public int CollectedParts { get; set; }

    /// <summary>The unlock has been shown to the player.</summary>
    public bool WasCompleted { get; set; }
    public bool Completed { get; set; }

    /// <summary>Latches: once unlocked, a recipe stays so whatever becomes of its parts.</summary>
    public bool IsUnlocked() => Completed |= CollectedParts >= Definition.RequiredParts;

    public ItemDefinition GetDisplayItem() => Definition.Result[0].ItemDefinition;

    public float GetProgress() => (float)CollectedParts / Definition.RequiredParts;
}
