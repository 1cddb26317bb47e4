namespace ORV.Builder;

/// <summary>Takes the player's recipes from the character's record.</summary>
public sealed class CraftingModelBuilder : BaseModelBuilder<CraftingModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.Tavrin>(UpdateRecipes);

    private CraftingModel UpdateRecipes(Proto.Tavrin wire)
    {
        var crafting = GetOrInit<CraftingModel>();
        crafting.Recipes = new CharacterRecord(wire, Balancing).Recipes;
        return crafting;
    }
}
