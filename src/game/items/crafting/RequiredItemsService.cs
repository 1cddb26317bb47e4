/*
 * Connects IngredientRules with the player's state. The rules do the counting; this class hands
 * them the balancing data and two callbacks, GetStock for what is owned and IsRecipeCraftable for
 * what could be made on the way. Nothing is stored, so an answer holds only until stock, buildings
 * or recipes change, and CraftingService asks again when it removes ingredients.
 */
using ORV.Rules;
using static ORV.Models.BalancingModel;
using Material = ORV.Models.BalancingModel.RecipeDefinition.Material;

namespace ORV.Services;

/// <summary>Holds lists of materials against backpack and storage together; what the player can craft counts as there.</summary>
public class RequiredItemsService
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;

    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    /// <summary>
    /// An empty list needs nothing and is available without asking the rules. Otherwise an amount
    /// of one is enough.
    /// </summary>
    public virtual bool AreIngredientsAvailable(List<Material> materials) =>
        materials.Count == 0 || CalculateMaximumCraftableAmount(materials, atLeastOnce: true) > 0;

    /// <summary>
    /// A recipe that is locked or has no built station gives 0 however full the stock is. The
    /// overload for a plain list has no recipe to check and goes by the materials alone.
    /// </summary>
    public int CalculateMaximumCraftableAmount(RecipeDefinition recipe) =>
        IsRecipeCraftable(recipe) ? CalculateMaximumCraftableAmount(recipe.Ingredients, atLeastOnce: false) : 0;

    public int CalculateMaximumCraftableAmount(List<Material> materials, bool atLeastOnce) =>
        IngredientRules.GetMaximumAmount(Balancing, materials, GetStock, IsRecipeCraftable, atLeastOnce);

    /// <summary>The recipe is known and its station is built.</summary>
    public bool IsRecipeCraftable(RecipeDefinition recipe) =>
        _modelCache.Get<CampModel>().BuildingLevels.Any(built => built.Key.Type == recipe.CraftingStation && built.Value > 0)
        && _modelCache.Get<CraftingModel>().Recipes.GetValueOrDefault(recipe.Type)?.IsUnlocked() == true;

    /// <inheritdoc cref="IngredientRules.GetRequired"/>
    public Dictionary<string, int> CalculateRequiredIngredients(IEnumerable<Material> materials) =>
        IngredientRules.GetRequired(Balancing, materials, GetStock, IsRecipeCraftable);

    /// <inheritdoc cref="IngredientRules.GetRequired"/>
    public Dictionary<string, int> CalculateRequiredIngredients(IEnumerable<InventoryItemModel> items) =>
        CalculateRequiredIngredients(
            items.Select(item => new Material { ItemDefinition = item.ItemDefinition, Count = item.Count }));

    public List<ItemDefinition> CalculateMissingIngredients(RecipeDefinition recipe) => GetMissing(recipe.Ingredients);

    /// <summary>
    /// The level is used on Levels as it stands, so the caller must pass one that the building has.
    /// </summary>
    public List<ItemDefinition> CalculateMissingIngredients(BuildingDefinition building, int level) =>
        GetMissing(building.Levels[level].Materials);

    private List<ItemDefinition> GetMissing(List<Material> materials) =>
        IngredientRules.GetMissing(Balancing, materials, GetStock, IsRecipeCraftable);

    /// <summary>
    /// Every calculation here gets its stock through this method, so a change to what counts as
    /// owned affects availability, amounts and missing items alike.
    /// </summary>
    private int GetStock(string itemType) => _inventoryService.GetInventoryItemAmount(itemType);
}
