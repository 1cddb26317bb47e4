namespace ORV.Views;

/// <summary>A recipe's item: a silhouette until a part of its blueprint is found, and grey until that is whole.</summary>
public sealed class RecipeOverviewSlot : Component
{
    public Image ItemImage = null!;
    public Color UnknownColor;
    public Button SlotButton = null!;

    private CraftingRecipeModel? _recipe;

    public void Init(Sprite? sprite, CraftingRecipeModel? recipe)
    {
        _recipe = recipe;
        ItemImage.Sprite = sprite;
        ItemImage.Color = recipe is null ? UnknownColor : Color.White;
        ItemImage.Greyscale = recipe?.IsUnlocked() == false ? 1 : 0;
    }

    public CraftingRecipeModel? GetRecipe() => _recipe;
}
