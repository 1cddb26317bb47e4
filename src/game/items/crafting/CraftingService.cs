using ORV.Messaging;
using ORV.Models;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The player's recipe book, which fills blueprint part by blueprint part.</summary>
public class CraftingService
{
    private ORVMessageBroker _messageBroker = null!;
    private ModelCache _modelCache = null!;
    private TutorialService _tutorialService = null!;

    private CraftingModel Book => _modelCache.Get<CraftingModel>();

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker, ModelCache modelCache, TutorialService tutorialService)
    {
        _messageBroker = messageBroker;
        _modelCache = modelCache;
        _tutorialService = tutorialService;
    }

    public CraftingRecipeModel? GetRecipe(RecipeDefinition definition) => Book.Recipes.GetValueOrDefault(definition.Type);

    public bool IsUnlocked(RecipeDefinition definition) => GetRecipe(definition)?.IsUnlocked() == true;

    /// <summary>Unlocked, and the player has not been told yet.</summary>
    public bool IsNewlyUnlocked(RecipeDefinition definition) =>
        GetRecipe(definition) is { WasCompleted: false } && IsUnlocked(definition);

    public void SetCompleted(RecipeDefinition definition) => GetRecipe(definition)?.WasCompleted = true;

    /// <summary>Adds one blueprint part.</summary>
    /// <returns>Whether the recipe was still locked, and so had a use for the part.</returns>
    public virtual bool UnlockRecipe(RecipeDefinition definition)
    {
        var recipe = GetRecipe(definition) ?? AddRecipe(definition);
        bool wasLocked = !recipe.IsUnlocked();
        recipe.CollectedParts = Math.Min(recipe.CollectedParts + 1, definition.RequiredParts);

        if (definition.RequiredParts > 1)
            _tutorialService.TriggerFindBlueprintsTutorial();
        if (wasLocked && recipe.IsUnlocked())
            _messageBroker.Pub(new RecipeUnlockedMessage(definition));
        _messageBroker.Pub(Book);
        return wasLocked;
    }

    private CraftingRecipeModel AddRecipe(RecipeDefinition definition)
    {
        var station = _modelCache.Get<BalancingModel>().GetBuilding(definition.CraftingStation);
        return Book.Recipes[definition.Type] = new CraftingRecipeModel(definition) { Building = station };
    }
}
