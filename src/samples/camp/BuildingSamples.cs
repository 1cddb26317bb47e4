/*
 * Puts the camp into chosen states and opens the screens for buildings, storage and news on them.
 * The building HUD samples go through StandAt, which walks the player up to a plot; the others
 * hand a callback to ShowOverMap or ShowInCamp. The callbacks change the shared models, mostly
 * through SetLevel, and may return the data for the view. A level of null means locked, which is
 * not the same as level 0.
 */
using static ORV.Models.NewsFeedUpdateModel;

namespace ORV.Samples;

/// <summary>The buttons at each kind of building, and behind them the camp from its first day to its last.</summary>
public sealed class BuildingHudSample() : CampSample(ScreenType.BuildingHud)
{
    public IEnumerator<Wait> Workbench() => StandAt("building_t1_workbench");

    /// <summary>
    /// The name of an object in the scene, as StandAt looks for it, and not a building type like
    /// its neighbours.
    /// </summary>
    public IEnumerator<Wait> Stall() => StandAt("PaymentBuilding");

    public IEnumerator<Wait> Locked() => StandAt("building_t1_shelter", () => SetAll(_ => null));

    public IEnumerator<Wait> Site() => StandAt("building_t1_campfire", () => SetAll(_ => 0));

    public IEnumerator<Wait> Built() => StandAt("building_t1_field");

    public IEnumerator<Wait> Complete() => StandAt("building_t1_shelter", () => SetAll(building => building.MaxLevel));

    /// <summary>
    /// Takes only tier 1, because SetLevel puts "building_t1_" before the kind it is given. The
    /// function is asked once per building, so a level can depend on the building, as MaxLevel
    /// does.
    /// </summary>
    private void SetAll(Func<BalancingModel.BuildingDefinition, int?> level)
    {
        foreach (var building in Balancing.Buildings.Values.Where(building => building.Tier == 1))
            SetLevel(building.Building!, level(building));
    }
}

/// <summary>Each way in which a next level is had, and a building that has none.</summary>
public sealed class BuildPopupSample() : CampSample(ScreenType.BuildPopup)
{
    public IEnumerator<Wait> Affordable() => ShowOverMap(() =>
    {
        Carry(Stack("MATERIAL_Stone"));
        return SetLevel("campfire", 0);
    });

    public IEnumerator<Wait> Short() => ShowOverMap(() => SetLevel("storage", 2));

    /// <summary>Planks and rope are made on the way.</summary>
    public IEnumerator<Wait> PartsToMake() => ShowOverMap(() =>
    {
        // Both inventories are emptied before anything is carried, so that no finished parts are
        // left over and the new branches and lianas are not cleared away with the rest.
        Models.Get<CampInventoryModel>().Items.Clear();
        Models.Get<InventoryModel>().Items.Clear();
        Carry(Stack("MATERIAL_Branch", 20));
        Carry(Stack("MATERIAL_Liana", 20));
        return SetLevel("storage", 0);
    });

    public IEnumerator<Wait> Jobs() => ShowOverMap(() => Building("field"));

    public IEnumerator<Wait> Locked() => ShowOverMap(() => SetLevel("cage", null));

    public IEnumerator<Wait> Complete() => ShowOverMap(() => SetLevel("shelter", 3));

    public IEnumerator<Wait> Offer() => ShowOverMap(() =>
    {
        // Taken once, so that the offer starts now and ends exactly five hours later. It goes to
        // the front of the list and names the same building that is returned below.
        var now = Get<TimeManager>().GetCurrentServerTime();
        Models.Get<PaymentProductListModel>().BuildingOffers.Insert(0, new()
        {
            Building = Building("premiumshelter").Type,
            Discount = 20,
            Product = new() { StartDate = now, EndDate = now.AddHours(5) },
        });
        return Building("premiumshelter");
    });
}

/// <summary>The backpack beside a stocked storehouse, and beside an empty one.</summary>
public sealed class StorageSample() : CampSample(ScreenType.Storage)
{
    public IEnumerator<Wait> Stocked() => ShowOverMap(() => null);

    /// <summary>
    /// Only the camp's inventory is emptied; the backpack keeps what it holds.
    /// </summary>
    public IEnumerator<Wait> Empty() => ShowOverMap(() => Models.Get<CampInventoryModel>().Items.Clear());
}

/// <summary>One piece of news, and more of them than fit.</summary>
public sealed class NewsFeedPopupSample() : CampSample(ScreenType.NewsFeedPopup)
{
    public IEnumerator<Wait> One() => ShowInCamp(() =>
    {
        // A fresh model drops the news that came with the game, so a single piece remains. Tell
        // must come after this, or its entry would be lost with the old model.
        Models.Set(new NewsFeedModel());
        Tell(Feed.CompletedJobs, "job_hunt", NewsFeedUpdateType.JobComplete);
        return null;
    });

    public IEnumerator<Wait> Many() => ShowInCamp(() =>
    {
        // The model is kept here, so these five entries join any news already in it.
        Tell(Feed.UnlockablePets, "pet_gecko", NewsFeedUpdateType.PetUnlockable);
        Tell(Feed.UpgradablePets, "pet_piglet", NewsFeedUpdateType.PetUpgradable);
        Tell(Feed.UnlockedRecipes, "recipe_Workbench_LeatherTrousers", NewsFeedUpdateType.RecipeUnlocked);
        Tell(Feed.AvailableUpgrades, "building_t1_watersupply", NewsFeedUpdateType.BuildingUpgradeAvailable);
        Tell(Feed.UnlockedBuildings, "building_t1_expeditioncamp", NewsFeedUpdateType.BuildingUnlocked);
        return null;
    });

    /// <summary>
    /// Looked up at each use and not stored, so it follows the model when One replaces it.
    /// </summary>
    private NewsFeedModel Feed => Models.Get<NewsFeedModel>();

    private void Tell(List<NewsFeedUpdateModel> list, string about, NewsFeedUpdateType type) =>
        list.Add(new NewsFeedUpdateModel(about, Get<TimeManager>().GetCurrentServerTime(), type));
}
