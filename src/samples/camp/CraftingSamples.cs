using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Samples;

/// <summary>Recipes that can be made, that lack something and that are half found; and none at all.</summary>
public sealed class WorkbenchCraftingViewSample() : CampSample(ScreenType.WorkbenchCraftingView)
{
    public IEnumerator<Wait> Full() => ShowOverMap(() => Models.Get<NewsFeedModel>().UnlockedRecipes.Add(
        new(Recipe("Workbench_Machete").Definition.Type, default, NewsFeedUpdateModel.NewsFeedUpdateType.RecipeUnlocked)));

    public IEnumerator<Wait> HalfFound() => ShowOverMap(() =>
    {
        Models.Get<CraftingModel>().Recipes.Clear();
        Recipe("Workbench_Rope");
        Recipe("Workbench_Nails");
        Recipe("Workbench_ObsidianBlade");
    });

    public IEnumerator<Wait> Empty() => ShowOverMap(() => Models.Get<CraftingModel>().Recipes.Clear());
}

/// <summary>The simplest dishes.</summary>
public sealed class CampfireCraftingViewSample() : CampSample(ScreenType.CampfireCraftingView)
{
    public IEnumerator<Wait> Snacks() => ShowOverMap(() => null);
}

/// <summary>Found recipes among the silhouettes of the rest.</summary>
public sealed class RecipeOverviewSample() : CampSample(ScreenType.RecipeOverview)
{
    public IEnumerator<Wait> Clothes() =>
        ShowOverMap(() => new[] { CraftingCategory.Equipment, CraftingCategory.Weapons, CraftingCategory.Materials });

    public IEnumerator<Wait> Food() => ShowOverMap(() => new[] { CraftingCategory.Food });
}

/// <summary>The reel while it spins, and at the moment when it has stopped.</summary>
public sealed class CraftSlotmachineSample() : CampSample(ScreenType.CraftSlotmachine)
{
    public IEnumerator<Wait> Spinning() => ShowOverMap(() =>
        new CraftingModel.ViewSession(Stack("HANDS_Machete", prefix: "masterful"), Recipe("Workbench_Machete")));

    public IEnumerator<Wait> Stopped()
    {
        yield return Wait.For(Spinning());
        var view = View<CraftingSlotMachineView>();
        view.OnStopClicked();
        yield return Wait.Until(() => view.SlotMachineContainer.EffectsContainer.ActiveSelf);
    }
}

/// <summary>A weapon that could be rolled again, and things that are what they are.</summary>
public sealed class CraftResultSample() : CampSample(ScreenType.CraftResult)
{
    public IEnumerator<Wait> Weapon() => ShowOverMap(() => new CraftingModel.ViewSession(
        Stack("HANDS_Machete", prefix: "masterful", suffix: "gale"), Recipe("Workbench_Machete")));

    public IEnumerator<Wait> Material() =>
        ShowOverMap(() => new CraftingModel.ViewSession(Stack("MATERIAL_Rope"), Recipe("Workbench_Rope")));

    public IEnumerator<Wait> Meal() =>
        ShowOverMap(() => new CraftingModel.ViewSession(Stack("FOOD_Cake"), Recipe("Campfire_Cake")));
}

/// <summary>The blueprint after it has turned into its item.</summary>
public sealed class UnlockBlueprintSample() : CampSample(ScreenType.UnlockBlueprint)
{
    public IEnumerator<Wait> Revealed()
    {
        yield return Wait.For(ShowOverMap(() =>
            new UnlockBlueprintPopupView.PopupData(Balancing.GetRecipe("recipe_Workbench_ObsidianBlade"))));
        yield return Wait.Seconds(1.2f);
    }
}
