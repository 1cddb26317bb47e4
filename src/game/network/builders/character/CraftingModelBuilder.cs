/*
 * Replaces the cached recipes by those of the character's record, each joined with its definition
 * and the building it is crafted in.
 */
using ORV.Rules;

namespace ORV.Builder;

/// <summary>Takes the player's recipes from the character's record.</summary>
public sealed class CraftingModelBuilder : BaseModelBuilder<CraftingModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.Tavrin>(UpdateRecipes);

    private CraftingModel UpdateRecipes(Proto.Tavrin wire)
    {
        var crafting = GetOrInit<CraftingModel>();
        // The table is finished before it is assigned, so a recipe that cannot be read leaves the
        // old ones in place.
        crafting.Recipes = wire.recipes.ToTable(recipe => recipe.definition, ReadRecipe);
        return crafting;
    }

    private CraftingRecipeModel ReadRecipe(Proto.Recipe wire)
    {
        var definition = Balancing.GetRecipe(wire.definition);
        // WasCompleted and Completed start out equal, so reading a recipe does not look like
        // completing it.
        return new CraftingRecipeModel(definition)
        {
            Building = Balancing.GetBuilding(definition.CraftingStation),
            CollectedParts = wire.collected_parts,
            WasCompleted = wire.completed,
            Completed = wire.completed,
        };
    }
}
