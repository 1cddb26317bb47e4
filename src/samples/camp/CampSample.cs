/*
 * Gives camp samples their way into the camp and the means to change its buildings and recipes.
 * ShowInCamp and StandAt both wait for EnterCamp before they run the caller's preparation, so it
 * works on a loaded camp. ShowInCamp passes the result on to the view, while StandAt moves the
 * player and waits for the HUD to open by itself.
 */
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Samples;

/// <summary>The sample of a screen that opens in the camp.</summary>
public abstract class CampSample(ScreenType screen) : ItemSample(screen)
{
    private const int CampStageId = 1;

    protected BuildingDefinition Building(string kind) => Balancing.GetBuilding($"building_t1_{kind}");

    /// <summary>
    /// Unlocks the recipe as well as returning it, so some callers use it only for that effect.
    /// </summary>
    protected CraftingRecipeModel Recipe(string kind)
    {
        var definition = Balancing.GetRecipe($"recipe_{kind}");
        Get<CraftingService>().UnlockRecipe(definition);
        return Get<CraftingService>().GetRecipe(definition)!;
    }

    /// <summary>Null locks the building.</summary>
    protected BuildingDefinition SetLevel(string kind, int? level)
    {
        var camp = Models.Get<CampModel>();
        // Removed first, so that null leaves no entry at all, while 0 is written back as a level.
        camp.BuildingLevels.Remove(Building(kind));
        if (level is { } built)
            camp.BuildingLevels[Building(kind)] = built;
        Broker.Pub(camp);
        return Building(kind);
    }

    /// <summary>Arrives as a player does who has read the news.</summary>
    protected IEnumerator<Wait> EnterCamp()
    {
        yield return Wait.For(new StageVisit(CampStageId).Open(Get<Container>()));
        yield return Wait.Until(() => !Ui.HasLoadingElements());
        Ui.Hide(ScreenType.NewsFeedPopup);
    }

    protected IEnumerator<Wait> ShowInCamp(Func<object?> prepare)
    {
        yield return Wait.For(EnterCamp());
        yield return Shown(prepare());
        yield return Wait.Seconds(0.5f);
    }

    protected IEnumerator<Wait> StandAt(string plot, Action? prepare = null)
    {
        yield return Wait.For(EnterCamp());
        prepare?.Invoke();
        // The plot must exist under this exact name and have a child called "front", or this line
        // throws.
        var front = GameObject.Find(plot)!.Transform.Find("front")!;
        Get<GameObjectLookupService>().GetPlayer()!.Transform.Position = front.Position;
        yield return Wait.Until(() => Ui.IsVisible(ScreenType.BuildingHud));
        yield return Wait.Seconds(1.5f);
    }
}
