/*
 * Spends the stock of the camps on gear, buildings and supplies, walking the castaway to the right
 * plot for each. Settles works through the home camp and SettlesAbroad through the other, from an
 * entrance to the point where nothing more can be made; Leaves then brings her back to the map.
 * The Picks methods choose from live data, Makes and Builds carry the choice out, and Needs turns
 * a failure into a PlayFault. All movement goes through Steps, which makes one click at most per
 * call.
 */
using Com.Quillmoor.Core.StateMachine;
using ORV.Models;
using ORV.SceneStates;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.Views;
using UIAutomation.Engine3d.ext;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace Bench.Campaign;

/// <summary>At home in the camps: makes tools, gear, food and remedies, and builds what the stock allows.</summary>
internal sealed class Settler(Hands hands, Tamer tamer)
{
    private const double ShareToCarry = 0.5;
    /// <summary>
    /// Stands in for the level when she has no intact piece of a kind. A first piece of level 1
    /// thus gains 5 and comes before a step from level 3 to 7, which gains 4.
    /// </summary>
    private const int LevelOfNothing = -4;
    private const int HomeTier = 1;
    private const int TierAbroad = 2;

    /// <summary>How much of each kind she likes to have.</summary>
    private static readonly (ItemCategory Kind, int Amount)[] Stocks =
        [(ItemCategory.Food, 12), (ItemCategory.Consumable, 4), (ItemCategory.Repair, 4), (ItemCategory.PetFood, 3)];

    private static readonly string[] Tools =
        ["item_MATERIAL_FishingRod", "item_MATERIAL_StoneAxe", "item_MATERIAL_Pickaxe", "item_MATERIAL_Saw"];

    private static readonly string[] FoodTabs = ["tab_snacks", "tab_meals", "tab_treats", "tab_feasts"];

    private Rig Rig => hands.Rig;

    private BalancingModel Data => Rig.Models.Get<BalancingModel>();

    private CharacterModel Me => Rig.Models.Get<CharacterModel>();

    private InventoryModel Backpack => Rig.Models.Get<InventoryModel>();

    private CraftingService Crafting => Rig.Get<CraftingService>();

    private CampService Camp => Rig.Get<CampService>();

    /// <summary>
    /// Asks what Settles acts on, so a caller can spare the trip when there is nothing to do.
    /// </summary>
    public bool HasPlans => PicksRecipe(Gear().Concat(Supplies())) is not null || PicksBuilding(HomeTier) is not null
        || HasRoomToStore || tamer.HasPlans;

    /// <summary>The other camp is for building alone.</summary>
    public bool HasPlansAbroad => PicksBuilding(TierAbroad) is not null;

    /// <summary>From the home camp's entrance, until nothing is left to do.</summary>
    public void Settles()
    {
        // The choice is made afresh after each piece, since making one uses up material. Gear
        // comes before buildings and buildings before supplies, so supplies get only what the
        // others cannot use.
        while (true)
        {
            if (PicksRecipe(Gear()) is { } piece)
                Needs(Makes(piece), piece.Type);
            else if (PicksBuilding(HomeTier) is { } building)
                Needs(Builds(building), building.Type);
            else if (PicksRecipe(Supplies()) is { } supply)
                Needs(Makes(supply), supply.Type);
            else
                break;
        }

        tamer.Tames();
        Stores();
    }

    public void SettlesAbroad()
    {
        while (PicksBuilding(TierAbroad) is { } building)
            Needs(Builds(building), building.Type);
    }

    /// <summary>Something that she could build or make if she had it.</summary>
    public bool Lacks(ItemDefinition item) =>
        Data.Buildings.Values.Any(building => !building.IsPremiumBuilding() && Camp.IsUnlocked(building)
            && Camp.GetMissingResources(building).Contains(item))
        || Gear().Concat(Supplies())
            .Any(recipe => Crafting.IsUnlocked(recipe) && Crafting.GetMissingResources(recipe).Contains(item));

    public bool IsBetter(ItemDefinition item) => GainOf(item) > 0;

    private void Needs(bool isDone, string what)
    {
        // The argument has already done the work when this is reached. Throwing also keeps the
        // loops from picking the same failed thing for ever.
        if (!isDone)
            throw new PlayFault($"The camp should yield {what}, and does not. {hands.Describe()}");
    }

    /// <summary>Makes room in the backpack: what does not fit at the end of a stage would be sold.</summary>
    private void Stores()
    {
        if (!HasRoomToStore)
            return;

        Walks("building_t1_storage");
        // Clicks the largest surplus stack again and again, until less than half the backpack is
        // filled or the store has no free place.
        hands.Gets(
            () => !HasRoomToStore,
            hands.At(InTheCamp.Open), hands.At(() => PicksSurplus() is { } surplus ? hands.TileOf(surplus.Id) : null));
    }

    private bool HasRoomToStore => PicksSurplus() is not null
        && Rig.Models.Get<CampInventoryModel>() is var store && store.Items.Count < store.Size;

    /// <summary>
    /// Counts stacks, not pieces: with 20 places, nine stacks leave no surplus and ten do. The
    /// largest stack of plain material goes first.
    /// </summary>
    private InventoryItemModel? PicksSurplus() => Backpack.Items.Count < ShareToCarry * Backpack.Size
        ? null
        : Backpack.Items
            .Where(item => item.ItemDefinition is { Category: ItemCategory.Material, IsTrashable: true, IsStackable: true })
            .MaxBy(item => item.Count);

    /// <summary>Delivers what friends have asked for, and is paid in shells and co-op coins.</summary>
    public void RunsErrands()
    {
        Walks("FriendErrandsBuilding");
        // Opens the errands once and then delivers as long as the button can be clicked.
        hands.Exhausts(hands.At("FriendErrands", "deliver_btn"), hands.At("BuildingHud", "friend_errands_btn"));
    }

    private int Stock(string type) => Rig.Get<InventoryService>().GetInventoryItemAmount(type);

    /// <summary>
    /// Takes the first wish that is known and can be made now, so the order of the wishes is their
    /// priority. The lists are lazy, and those after the match are not worked out.
    /// </summary>
    private RecipeDefinition? PicksRecipe(IEnumerable<RecipeDefinition> wishes) => wishes.FirstOrDefault(recipe =>
        Crafting.GetRecipe(recipe) is { } known && Crafting.CanCraft(known));

    /// <summary>What the diary asks for, the tools that are missing, and better clothes and weapons, the best first.</summary>
    private IEnumerable<RecipeDefinition> Gear()
    {
        var recipes = Data.Recipes.Values;
        // Applies only if the diary's current task is to craft something of a named type.
        if (FindQuest() is { QuestType: ORV.Proto.QuestType.ACHIEVEMENT_CRAFT_ITEMS, Condition.type: { } asked })
        {
            foreach (var task in recipes.Where(recipe => ResultOf(recipe).Type == asked))
                yield return task;
        }

        foreach (var recipe in recipes.Where(recipe => Tools.Contains(ResultOf(recipe).Type)))
        {
            // A broken tool counts as missing, so a new one is wished for.
            if (Rig.Get<InventoryService>().GetAmount(ResultOf(recipe).Type, Backpack, hasToBeIntact: true) == 0)
                yield return recipe;
        }

        int Gain(RecipeDefinition recipe) => GainOf(ResultOf(recipe));
        foreach (var recipe in recipes.Where(recipe => ResultOf(recipe).IsEquippable && Gain(recipe) > 0).OrderByDescending(Gain))
            yield return recipe;
    }

    /// <summary>Of each kind that runs short, the best first.</summary>
    private IEnumerable<RecipeDefinition> Supplies() =>
        from stock in Stocks
        let kind = Data.Recipes.Values.Where(recipe => ResultOf(recipe).Category == stock.Kind).ToList()
        where kind.Sum(recipe => Stock(ResultOf(recipe).Type)) < stock.Amount
        from recipe in kind.OrderByDescending(recipe => ResultOf(recipe).Level)
        select recipe;

    /// <summary>
    /// Only the first result of a recipe is looked at, here and in Makes.
    /// </summary>
    private static ItemDefinition ResultOf(RecipeDefinition recipe) => recipe.Result[0].ItemDefinition;

    /// <summary>By how many levels the piece is ahead of all that she has of its kind.</summary>
    private int GainOf(ItemDefinition piece) => piece.Level - Me.Equipment.Concat(Backpack.Items)
        .Where(item => item.ItemDefinition.Category == piece.Category && !item.IsBroken())
        .Select(item => item.ItemDefinition.Level).DefaultIfEmpty(LevelOfNothing).Max();

    /// <summary>What the diary asks for, unless it is done.</summary>
    private QuestlineQuestModel? FindQuest() => Rig.Models.Get<QuestsModel>().QuestLines.Values
        .Select(line => (line, quest: line.Definition.Quests.ElementAtOrDefault(line.CurrentQuest)))
        .Where(step => step.quest is not null && step.line.CurrentQuestProgress < step.quest.Goal)
        .Select(step => step.quest).FirstOrDefault();

    /// <summary>New ones come before higher levels of old ones.</summary>
    private BuildingDefinition? PicksBuilding(int tier) => Data.Buildings.Values
        .Where(building => building.Tier == tier && !building.IsPremiumBuilding() && Camp.IsUnlocked(building)
            && Camp.GetNextBuildingLevel(building) is not null && Camp.IsMaterialAvailable(building))
        .MinBy(Camp.GetBuildingLevel);

    /// <summary>
    /// Walks to the campfire or the workbench, opens the tab that holds the recipe and clicks
    /// through the crafting. The stock must rise above its earlier amount and the result screens
    /// must be gone, or the next walk would start behind an open screen.
    /// </summary>
    private bool Makes(RecipeDefinition recipe)
    {
        var item = recipe.Result[0].ItemDefinition;
        bool isFood = recipe.GetCraftingCategory() == CraftingCategory.Food;
        Walks(isFood ? "building_t1_campfire" : "building_t1_workbench");
        int before = Stock(item.Type);
        string tab = recipe.GetCraftingCategory() switch
        {
            CraftingCategory.Food => FoodTabs[Math.Clamp(item.Tier - 1, 0, 3)],
            CraftingCategory.Weapons => "tab_weapons",
            CraftingCategory.Equipment => "tab_equipment",
            _ => "tab_materials",
        };
        return hands.Gets(
            () => Stock(item.Type) > before && !Rig.Shows(ScreenType.CraftResult) && !Rig.Shows(ScreenType.CraftSlotmachine),
            isFood ? hands.At(InTheCamp.Cook) : hands.At(InTheCamp.Craft),
            hands.At(isFood ? "CampfireCraftingView" : "WorkbenchCraftingView", tab),
            hands.At(() => FindSlot(recipe)),
            hands.At(InTheCamp.StartCrafting), hands.At(InTheCamp.StopReel), hands.At(InTheCamp.TakeResult));
    }

    /// <summary>The list only holds the slots that are in view, so it is scrolled on until the recipe comes by.</summary>
    private CraftingRecipeSlot? FindSlot(RecipeDefinition recipe)
    {
        var slots = Rig.World.Scenes.FindComponents<CraftingRecipeSlot>();
        var found = slots.Find(slot => slot.Name == recipe.Type);
        // Returns null this time and looks again at the next glance. The turn of the wheel is
        // noted in Hands, which keeps Gets from calling Copes when no step is in reach.
        if (found is null && slots is [var any, ..])
            hands.Scrolls(any, -2);
        return found;
    }

    /// <summary>
    /// The plot bears the building's type as its name. Success is read from the level, so a first
    /// building and an upgrade take the same path, and whichever button is in reach is clicked.
    /// </summary>
    private bool Builds(BuildingDefinition building)
    {
        Walks(building.Type);
        int before = Camp.GetBuildingLevel(building);
        return hands.Gets(
            () => Camp.GetBuildingLevel(building) > before,
            hands.At(InTheCamp.Build), hands.At(InTheCamp.Upgrade),
            hands.At(InTheCamp.PayToBuild), hands.At(InTheCamp.PayToUpgrade));
    }

    /// <summary>
    /// Waits for the transition to end as well, since the map's state alone does not mean that the
    /// change is complete.
    /// </summary>
    public void Leaves() => hands.Plays(
        () => Rig.Get<StateMachine>() is { CurrentState: IslandMapState, IsInTransition: false }, () => HeadsOut());

    public void HeadsOut() => Steps(InAStage.Exit);

    private void Walks(string plot)
    {
        bool isThere = false;
        // Steps is called once per move until it reports arrival, within 400 glances; after that
        // the plot counts as out of reach.
        if (!hands.Plays(() => isThere, () => isThere = Steps(plot), mostGlances: 400))
        {
            throw new PlayFault($"There is no way to {plot} in the camp from {Rig.Castaway().Transform.Position}: "
                + hands.Describe());
        }

        Rig.Step(20);
    }

    /// <returns>Whether the goal is reached.</returns>
    private bool Steps(string goal)
    {
        // While the game is busy, or something open had to be dealt with, no step is taken and the
        // goal counts as not reached.
        if (Rig.BusyWith is not null || Rig.Copes())
            return false;

        string[] advice = new StageGuide(Rig.Container).FindWayTo(goal).Split(' ');
        // Advice of three words carries the pixel to click in the last two; the first word alone
        // tells whether she has arrived.
        if (advice is [_, var x, var y])
            Rig.Clicks(new Vector2(float.Parse(x), float.Parse(y)));
        return advice[0] == StageGuide.Arrived;
    }
}
