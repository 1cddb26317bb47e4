/*
 * Fills one recycled card, so Init has to set or hide whatever an earlier recipe may have left
 * behind. An empty slot stops after the containers are switched. A locked recipe shows its
 * blueprint progress under an overlay, and an unlocked one shows either how often it can be
 * crafted or the icons of what is missing. A click is passed to the action that the caller
 * supplies.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>
/// The card of a recipe: how often it can be made, what is missing for it, or how much of its blueprint is found.
/// </summary>
public sealed class CraftingRecipeSlot : Component
{
    public GameObject ContentContainer = null!;
    public GameObject EmptyContainer = null!;
    public GameObject Overlay = null!;
    public Image Image = null!;
    public Text Text = null!;
    public Slider ProgressBar = null!;
    public Text ProgressBarText = null!;
    public Button SlotButton = null!;
    public Image ImageThatLooksLikeAButtonButIsNot = null!;
    public Text CraftButtonText = null!;
    public Sprite CraftableSprite = null!;
    public Sprite NotCraftableSprite = null!;
    public GameObject IsNewBadge = null!;
    public GameObject ItemStack = null!;
    public Text ItemStackText = null!;
    public GameObject MissingResourcesContainer = null!;
    public List<Image> MissingResourceIcons = [];

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;

    public void Init(CraftingRecipeModel? recipe, Action<CraftingRecipeModel> slotAction)
    {
        // BaseCraftingView.BringIntoView finds the card by this name, so it has to stay equal to
        // the recipe's type.
        GameObject.Name = recipe?.Definition.Type ?? "[No Recipe]";
        EmptyContainer.SetActive(recipe is null);
        ContentContainer.SetActive(recipe is not null);
        // Cleared before the early return, so that a card reused as an empty slot doesn't still
        // open its former recipe.
        SlotButton.OnClick.SetListener(null);
        if (recipe is null)
            return;

        SlotButton.OnClick.AddListener(() => slotAction(recipe));
        bool isMeal = recipe.Definition.GetCraftingCategory() == CraftingCategory.Food;
        CraftButtonText.Value =
            _localizationService.GetTranslation(isMeal ? "InventoryPopupScreen.Cook" : "CraftingScreen.Craft");
        Text.Value = _localizationService.GetTranslation($"Recipes.Type_{recipe.Definition.Type}");
        Image.Sprite = _inventoryService.GetSpriteForItemDefinition(recipe.GetDisplayItem());
        IsNewBadge.SetActive(_modelCache.Get<NewsFeedModel>().IsRecipeNew(recipe.Definition.Type));
        SetProgress(recipe);

        // A count of 0 hides the stack and gives the button its grey sprite; from 1 upwards both
        // show that the item can be made.
        int count = _craftingService.GetCraftableItemCount(recipe);
        ItemStack.SetActive(count > 0);
        ItemStackText.Value = $"{count}";
        ImageThatLooksLikeAButtonButIsNot.Sprite = count > 0 ? CraftableSprite : NotCraftableSprite;
        // Hidden by default, since a reused card may still show it. SetMissingResources has to run
        // after SetProgress, because it may hide the button that SetProgress has just shown.
        MissingResourcesContainer.SetActive(false);
        if (count < 1 && recipe.IsUnlocked())
            SetMissingResources(recipe);
    }

    /// <summary>
    /// The overlay with the bar and the button exclude each other. The bar's values are set only
    /// while it is visible.
    /// </summary>
    private void SetProgress(CraftingRecipeModel recipe)
    {
        bool isUnlocked = recipe.IsUnlocked();
        Overlay.SetActive(!isUnlocked);
        ProgressBar.GameObject.SetActive(!isUnlocked);
        ImageThatLooksLikeAButtonButIsNot.GameObject.SetActive(isUnlocked);
        if (isUnlocked)
            return;

        ProgressBar.Value = recipe.GetProgress();
        // A recipe with 3 of 5 parts reads "3 / 5".
        ProgressBarText.Value = $"{recipe.CollectedParts} / {recipe.Definition.RequiredParts}";
    }

    /// <summary>When only the station is missing, the grey button stays.</summary>
    private void SetMissingResources(CraftingRecipeModel recipe)
    {
        // The list decides what takes the button's place: with entries the icons replace it,
        // without any it stays.
        var missing = _craftingService.GetMissingResources(recipe.Definition);
        MissingResourcesContainer.SetActive(missing.Count > 0);
        ImageThatLooksLikeAButtonButIsNot.GameObject.SetActive(missing.Count == 0);
        // Goes through the icons and not the resources, so leftover icons are hidden. With 3 icons
        // and 2 missing resources the third goes off; resources beyond the number of icons aren't
        // shown.
        foreach (var (index, icon) in MissingResourceIcons.Index())
        {
            icon.GameObject.SetActive(index < missing.Count);
            if (index < missing.Count)
                icon.Sprite = _inventoryService.GetSpriteForItemDefinition(missing[index]);
        }
    }
}
