/*
 * Joins the recipes of the balancing data with the player's own entries in CraftingModel, both
 * keyed by recipe type. Craft and the two rerolls talk to the server but change the inventory at
 * different times: Craft removes ingredients after success, a reroll removes its item before it
 * sends. UnlockRecipe counts parts and announces the change, and SetCompleted later ends the state
 * that IsNewlyUnlocked reports. Questions of stock are passed on to RequiredItemsService.
 */
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The player's recipe book, which fills blueprint part by blueprint part, and crafting from it.</summary>
public class CraftingService
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly TutorialService _tutorialService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly RequiredItemsService _requiredItemsService = null!;

    /// <summary>
    /// Looked up on each access instead of being held in a field, so the code works on whatever
    /// model the cache has at that moment.
    /// </summary>
    private CraftingModel Book => _modelCache.Get<CraftingModel>();

    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    /// <summary>The item comes as loot with the server's answer; only then do the ingredients go.</summary>
    /// <returns>False when the recipe cannot be crafted; then neither callback runs.</returns>
    public virtual bool Craft(CraftingRecipeModel recipe, Action? onSuccess, Action? onFailure)
    {
        if (!CanCraft(recipe))
        {
            LoggingService.LogError($"Can't craft recipe '{recipe.Definition.Type}'");
            return false;
        }

        // True only says that the request was handed over. Whether the craft worked is known once
        // OnCrafted or onFailure runs.
        _networkManager.SendMessage(RequestMapping.craftingCraft(new() { type = recipe.Definition.Type }), OnCrafted, onFailure);
        return true;

        void OnCrafted()
        {
            // The perk is tried after the server has agreed, so a failed request does not use it.
            // If it triggers, the ingredients stay. Removal comes before the message, so that its
            // listeners already find the reduced stock.
            if (!_characterService.TryTriggerPerk(PerkType.FreeCraft))
                RemoveIngredients(recipe.Definition);
            _messageBroker.Pub(new RecipeCraftedMessage(recipe.Definition));
            onSuccess?.Invoke();
        }
    }

    /// <summary>The caller has shown a video.</summary>
    public virtual void FreemiumReroll(
        CraftingRecipeModel recipe, InventoryItemModel item, Action? onSuccess, Action? onFailure) =>
        Reroll(RequestMapping.craftingRerollFree(new() { type = recipe.Definition.Type }), item, onSuccess, onFailure);

    /// <summary>The caller has paid.</summary>
    public virtual void PremiumReroll(
        CraftingRecipeModel recipe, InventoryItemModel item, Action? onSuccess, Action? onFailure) =>
        Reroll(RequestMapping.craftingReroll(new() { type = recipe.Definition.Type }), item, onSuccess, onFailure);

    /// <summary>
    /// Both checks are needed: a recipe without ingredients passes the second one at once, and only
    /// the first holds it back while it is locked or its station is missing.
    /// </summary>
    public virtual bool CanCraft(CraftingRecipeModel recipe) =>
        _requiredItemsService.IsRecipeCraftable(recipe.Definition)
        && _requiredItemsService.AreIngredientsAvailable(recipe.Definition.Ingredients);

    public virtual int GetCraftableItemCount(CraftingRecipeModel recipe) =>
        _requiredItemsService.CalculateMaximumCraftableAmount(recipe.Definition);

    public virtual List<ItemDefinition> GetMissingResources(RecipeDefinition definition) =>
        _requiredItemsService.CalculateMissingIngredients(definition);

    /// <summary>
    /// Covers every recipe in the balancing data, including those of which the player has no part
    /// yet.
    /// </summary>
    public Dictionary<CraftingCategory, List<RecipeDefinition>> GetRecipeDefinitionsByCategories(
        params CraftingCategory[] categories) => Group(Balancing.Recipes.Values, recipe => recipe, categories);

    /// <summary>
    /// Covers the entries in the book. UnlockRecipe creates one with the first part, so recipes
    /// that are still locked can be among them; check IsUnlocked where that matters.
    /// </summary>
    public Dictionary<CraftingCategory, List<CraftingRecipeModel>> GetKnownRecipesByCategories(
        params CraftingCategory[] categories) => Group(Book.Recipes.Values, recipe => recipe.Definition, categories);

    public CraftingRecipeModel? GetRecipe(RecipeDefinition definition) => Book.Recipes.GetValueOrDefault(definition.Type);

    public CraftingRecipeModel? GetRecipe(string type) => GetRecipe(Balancing.GetRecipe(type));

    /// <summary>
    /// A recipe without an entry gives null, which does not equal true, and so counts as locked.
    /// </summary>
    public bool IsUnlocked(RecipeDefinition definition) => GetRecipe(definition)?.IsUnlocked() == true;

    public bool IsUnlocked(CraftingRecipeModel recipe) => IsUnlocked(recipe.Definition);

    public bool IsUnlocked(string type) => IsUnlocked(Balancing.GetRecipe(type));

    /// <inheritdoc cref="IsNewlyUnlocked(RecipeDefinition)"/>
    public bool IsNewlyUnlocked(CraftingRecipeModel recipe) => IsNewlyUnlocked(recipe.Definition);

    /// <summary>Unlocked, and the player has not been told yet.</summary>
    public bool IsNewlyUnlocked(RecipeDefinition definition) =>
        GetRecipe(definition) is { WasCompleted: false } && IsUnlocked(definition);

    /// <summary>
    /// Does nothing for a recipe without an entry. The book is not published, so views that listen
    /// for it hear nothing of the change.
    /// </summary>
    public void SetCompleted(RecipeDefinition definition) => GetRecipe(definition)?.WasCompleted = true;

    /// <summary>Adds one blueprint part.</summary>
    /// <returns>Whether the recipe was still locked, and so had a use for the part.</returns>
    public virtual bool UnlockRecipe(RecipeDefinition definition)
    {
        var recipe = GetRecipe(definition) ?? AddRecipe(definition);
        // Has to be read before the count rises, or the part that completes the recipe would look
        // like a surplus one.
        bool wasLocked = !recipe.IsUnlocked();
        // The cap keeps surplus parts from counting: with 3 parts required, 2 becomes 3, and
        // another part leaves it at 3.
        recipe.CollectedParts = Math.Min(recipe.CollectedParts + 1, definition.RequiredParts);

        // A recipe that needs a single part does not start the tutorial about finding blueprints.
        if (definition.RequiredParts > 1)
            _tutorialService.TriggerFindBlueprintsTutorial();
        // True only for the call that crosses from locked to unlocked, so a surplus part does not
        // announce the recipe again.
        if (wasLocked && recipe.IsUnlocked())
            _messageBroker.Pub(new RecipeUnlockedMessage(definition));
        _messageBroker.Pub(Book);
        return wasLocked;
    }

    private void RemoveIngredients(RecipeDefinition recipe)
    {
        IInventoryModel[] inventories = [_modelCache.Get<InventoryModel>(), _modelCache.Get<CampInventoryModel>()];
        // The amounts are worked out in full before the first removal, so the shrinking stock
        // cannot shift them halfway. They may differ from the recipe's own list, as craftable
        // ingredients count as available. Both inventories are passed because the stock was
        // counted over both.
        foreach (var (type, amount) in _requiredItemsService.CalculateRequiredIngredients(recipe.Ingredients))
            _inventoryService.RemoveItemFromInventories(Balancing.GetItem(type), amount, inventories);
    }

    private void Reroll(NetworkRequest request, InventoryItemModel item, Action? onSuccess, Action? onFailure)
    {
        // Taken out without waiting for the answer, unlike the ingredients in Craft. A failure is
        // not undone by hand but by asking for the inventory and the character again.
        _inventoryService.RemoveItemFromInventory(item, _modelCache.Get<InventoryModel>(), withSound: false);
        _networkManager.SendMessage(request, onSuccess, () =>
        {
            // The item and its price are gone here already; the server's word brings them back.
            _messageBroker.Pub(RequestMapping.inventoryList());
            _messageBroker.Pub(RequestMapping.characterLoad());
            onFailure?.Invoke();
        });
    }

    /// <summary>"All" collects the recipes of the other categories that were asked for; empty ones are left out.</summary>
    private static Dictionary<CraftingCategory, List<T>> Group<T>(
        IEnumerable<T> recipes, Func<T, RecipeDefinition> definitionOf, CraftingCategory[] categories)
    {
        // With Weapons, Food and All asked for, two weapon recipes and no food recipe, the result
        // has Weapons and All with two entries each and no key for Food. Callers must therefore
        // expect a missing key.
        var included = recipes.Where(recipe => categories.Contains(CategoryOf(recipe))).ToList();
        var groups = included.GroupBy(CategoryOf).ToDictionary(group => group.Key, group => group.ToList());
        if (included.Count > 0 && categories.Contains(CraftingCategory.All))
            groups[CraftingCategory.All] = included;
        return groups;

        CraftingCategory CategoryOf(T recipe) => definitionOf(recipe).GetCraftingCategory();
    }

    private CraftingRecipeModel AddRecipe(RecipeDefinition definition)
    {
        // Writes into the book without publishing it; UnlockRecipe does that once the part has
        // been counted.
        var station = Balancing.GetBuilding(definition.CraftingStation);
        return Book.Recipes[definition.Type] = new CraftingRecipeModel(definition) { Building = station };
    }
}
