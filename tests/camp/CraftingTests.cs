/*
 * Exercises crafting at the workbench and the campfire by tapping through the recipe list, the
 * slot-machine reel and the result popup, then checking items, gems and open screens.
 * OpenWorkbench, CraftTrousers and AskForReroll form a chain: each leaves the screen open that the
 * next one taps. Tests that need just one view log in and show it with data of their own. Several
 * have the server refuse a request or lose its answer to prove that nothing is paid twice or lost.
 */
using static ORV.Models.BalancingModel;
using static ORV.Tests.Element;

namespace ORV.Tests;

public sealed class CraftingTests : CampTest
{
    private const string Workbench = "WorkbenchCraftingView";
    private const string Trousers = "LEGS_LeatherTrousers";

    [Fact]
    public void AMissingIntermediateIsMadeOnTheWayAndARerollReplacesTheResult()
    {
        // No leather in stock is the precondition: the trousers then need leather made from hides
        // on the way, which the falling hide count proves.
        Assert.Equal(0, OpenWorkbench().Stock("MATERIAL_Leather"));
        var (hides, gems) = (Stock("MATERIAL_Hide"), Character.Premium);
        CraftTrousers();
        int first = TrousersId();
        Assert.True(Stock("MATERIAL_Hide") < hides);

        AskForReroll();
        Rig.Taps(InTheCamp.StopReel);
        Rig.Sees(InTheCamp.TakeResult);
        // Escape takes the place of the tap on the result here, and must lead back to the
        // workbench just the same.
        Rig.World.Input.PressKey(Key.Escape);
        Rig.Sees(Widget(Workbench, "close_btn"));
        // A new Id means that the item was exchanged. TrousersId also fails if the old pair is
        // still there beside the new one.
        Assert.NotEqual(first, TrousersId());
        Assert.Equal(gems - Balancing.CostCraftingReroll, Character.Premium);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void OnlyTheFirstOfItsKindIsCelebratedAndTheCardStaysWhileMoreCanBeMade()
    {
        OpenWorkbench();
        // Together with what is in stock, enough for exactly three pieces of leather: the card
        // closes after the third because no more can be made.
        Give("MATERIAL_Hide", 6);
        Rig.Taps(Widget(Workbench, "tab_materials"));
        Rig.Taps(Widget(Workbench, "recipe_Workbench_Leather"));
        Rig.Taps(InTheCamp.StartCrafting);
        Rig.Taps(InTheCamp.TakeResult);
        // The celebration of the first piece closed the card, so it has to be opened again for the
        // next ones.
        Rig.Taps(Widget(Workbench, "recipe_Workbench_Leather"));

        // Starts at 2 because the first piece was made above; made is therefore also the expected
        // stock of leather.
        for (int made = 2; made <= 3; made++)
        {
            Assert.True(IsOpen(ScreenType.ItemDetailPopup));
            Rig.Taps(InTheCamp.StartCrafting);
            Rig.Settle();
            Assert.Equal((made, false), (Stock("MATERIAL_Leather"), IsOpen(ScreenType.CraftResult)));
        }

        Assert.False(IsOpen(ScreenType.ItemDetailPopup));
        Rig.AssertAgreesWithServer();
    }

    /// <summary>Another try for gems used to move there once the day's free ones were gone.</summary>
    [Fact]
    public void WhereverTheReelIsStoppedTheNextClickTakesTheItem()
    {
        OpenWorkbench();
        var free = Rig.Get<CharacterService>().GetFreemium("CRAFTING_REROLL")!;
        // Uses up the day's free rerolls, so that another try would cost gems and a misplaced
        // click would show in the balance.
        free.Usages = free.Definition!.MaxUsages;
        int gems = Character.Premium;
        Rig.Taps(Widget(Workbench, "recipe_Workbench_LeatherTrousers"));
        Rig.Taps(InTheCamp.StartCrafting);
        Rig.Sees(InTheCamp.StopReel);
        var stop = Rig.ViewOf<CraftingSlotMachineView>(ScreenType.CraftSlotmachine).StopButton.RectTransform.ScreenRect;
        // 0.4 of the width to the right of the centre is still inside the button, whose edge lies
        // at 0.5.
        var rightEnd = stop.Center + new Vector2(0.4f * stop.Width, 0);

        Rig.Clicks(rightEnd);
        Rig.Sees(InTheCamp.TakeResult);
        Rig.Step(120);
        // The same spot as before, now with the result on screen. It has to take the item: no
        // popup is left and no gems are spent.
        Rig.Clicks(rightEnd);

        Assert.Equal((ScreenType.None, gems), (Rig.Get<UiService>().GetActivePopupType(), Character.Premium));
    }

    [Fact]
    public void ARefusedRerollGivesItemAndGemsBack()
    {
        OpenWorkbench().CraftTrousers();
        // Taken after the craft and before the reroll, as this is the state that a refusal has to
        // restore.
        var before = (TrousersId(), Character.Premium);
        Rig.Line.Refuse("/crafting/reroll", "tavrin/craft/insufficient_resources");
        AskForReroll();
        Rig.Settle();
        Rig.TakeErrors();
        Assert.Equal(before, (TrousersId(), Character.Premium));
        Rig.Taps(OnTheMap.CloseError);

        // Another pair arriving from elsewhere must not start the reel again or push aside the
        // result that is waiting.
        Give(Trousers, 1);
        Assert.False(IsOpen(ScreenType.CraftSlotmachine));
        Rig.Sees(InTheCamp.TakeResult);
    }

    [Fact]
    public void ACraftAndARerollWhoseAnswersAreLostArePaidOnce()
    {
        OpenWorkbench();
        int gems = Character.Premium;
        // Both losses are set up in advance, so the first answer to each of the two requests goes
        // missing.
        Rig.Line.LoseAnswer("/crafting/craft");
        Rig.Line.LoseAnswer("/crafting/reroll");
        CraftTrousers();
        AskForReroll();
        Rig.Taps(InTheCamp.StopReel);
        Rig.Taps(InTheCamp.TakeResult);
        Rig.TakeErrors();

        // One pair, since the reroll replaces the first, and the price of a single reroll.
        Assert.Equal((1, gems - Balancing.CostCraftingReroll), (Stock(Trousers), Character.Premium));
        Rig.AssertAgreesWithServer();
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void OnlyAVideoThatWasWatchedPaysForAReroll(bool wasWatched, int rerolls)
    {
        OpenWorkbench().CraftTrousers();
        // Calls the view's callback directly in place of showing a video; the argument says
        // whether it was watched to the end.
        Rig.Get<UiService>().GetLoadedBaseView<CraftingResultView>(ScreenType.CraftResult)!.OnVideoAddWatched(wasWatched);
        Rig.Settle();
        // Counts the requests that went out, so the row for an unwatched video proves that the
        // server was not even asked.
        Assert.Equal(rerolls, Rig.Line.Paths.Count(path => path == "/crafting/rerollFree"));
    }

    [Theory]
    [InlineData(ItemRarity.Common)]
    [InlineData(ItemRarity.Rare)]
    [InlineData(ItemRarity.Legendary)]
    public void TheReelStopsWithItsMiddleLineOnTheRarity(ItemRarity rarity)
    {
        Rig.LogIn();
        var recipe = Rig.Get<CraftingService>().GetRecipe("recipe_Workbench_LeatherTrousers")!;
        // Shows the reel without a craft behind it, so that the test alone decides when and where
        // it stops.
        Rig.Get<UiService>().Show(ScreenType.CraftSlotmachine, new CraftingModel.ViewSession(null, recipe));
        Rig.Sees(InTheCamp.StopReel);
        var reel = Rig.World.Scenes.FindComponents<SlotMachine>().Single();

        int finishes = 0;
        reel.LockAt(rarity, () => finishes++);
        Rig.PlayUntil(() => finishes > 0);
        // Locking a reel that has already stopped must not report a second finish; the 200 steps
        // give it the chance to.
        reel.LockAt(rarity, () => finishes++);
        Rig.Step(200);

        Assert.Equal(1, finishes);
        // The slot is found by the number of the rarity, so the reel's children must stand in the
        // order of the ItemRarity enum.
        var slot = (RectTransform)reel.Transform.GetChild((int)rarity);
        Assert.True(slot.ScreenRect.Contains(((RectTransform)reel.Transform).ScreenRect.Center));
    }

    [Fact]
    public void TierSwitchesFilterTheListAndEmptySlotsFillIt()
    {
        OpenWorkbench();
        // Every tier switch but the one for tier 2 is tapped, which leaves only its weapon in the
        // list.
        foreach (int tier in (int[])[1, 3, 4, 5])
            Rig.Taps(Widget(Workbench, $"tier{tier}"));
        Rig.Taps(Widget(Workbench, "tab_weapons"));
        // One recipe and seven fillers: the list is always filled up to eight slots here.
        Assert.Equal(["recipe_Workbench_BambooBow", .. Enumerable.Repeat("[No Recipe]", 7)], ShownRecipes());
    }

    [Fact]
    public void ATabComesWithItsFirstRecipe()
    {
        OpenWorkbench();
        var recipes = Model<CraftingModel>().Recipes;
        // ToList is needed because the next statement removes entries from the same dictionary,
        // which a lazy query would still be reading.
        var weapons = recipes.Where(recipe => recipe.Value.GetDisplayItem().Type.StartsWith("item_HANDS")).ToList();
        weapons.ForEach(weapon => recipes.Remove(weapon.Key));
        Reopen();
        Rig.SeesNo(Widget(Workbench, "tab_weapons"));

        recipes.Add(weapons[0].Key, weapons[0].Value);
        Reopen();
        Rig.Taps(Widget(Workbench, "tab_weapons"));
        Assert.Equal(weapons[0].Key, ShownRecipes()[0]);

        // The tabs are looked at only after closing and opening again, since the recipes were
        // changed behind the view's back.
        void Reopen()
        {
            Rig.Taps(Widget(Workbench, "close_btn"));
            Rig.Taps(InTheCamp.Craft);
            Rig.Sees(Widget(Workbench, "close_btn"));
        }
    }

    [Fact]
    public void ADishWhoseBlueprintBecomesWholeIsCelebratedOnceAndJoinsTheCampfire()
    {
        Rig.Start().EntersCamp();
        Model<CraftingModel>().Recipes.Remove("recipe_Campfire_GrilledFish", out var fish);
        GoTo("campfire");
        Rig.Taps(InTheCamp.Cook);
        // Opening the campfire once without the dish makes sure that a view which has already been
        // built picks it up later.
        Rig.Taps(Widget("CampfireCraftingView", "close_btn"));

        var crafting = Rig.Get<CraftingService>();
        crafting.UnlockRecipe(fish!.Definition);
        int closings = 0;
        Rig.Get<ORVMessageBroker>().Sub<UnlockBlueprintPopupClosed>(_ => closings++);
        Rig.Get<UiService>().Show(ScreenType.UnlockBlueprint, new UnlockBlueprintPopupView.PopupData(fish.Definition));
        Rig.Taps(Widget("UnlockBlueprint", "confirm_btn"));
        // Confirming the popup ends the celebration, yet the badges below still show: the two
        // marks are kept apart.
        Assert.Equal((1, false), (closings, crafting.IsNewlyUnlocked(fish)));

        // These only describe where to look and are resolved when used, so they can be made before
        // the view is open.
        var card = Widget("CampfireCraftingView", fish.Definition.Type);
        var badge = Widget("CampfireCraftingView", fish.Definition.Type, "badge_new");
        var tabBadge = Widget("CampfireCraftingView", "tab_snacks", "badge_new");
        Rig.Taps(InTheCamp.Cook);
        Rig.Sees(badge);
        Rig.Sees(tabBadge);
        Rig.Taps(card);
        Rig.SeesNo(badge);
        Rig.SeesNo(tabBadge);
    }

    [Fact]
    public void TheCampfireIsTheStationOfAllFoodAndOfNothingElse()
    {
        Rig.LogIn();
        // Comparing the two conditions with each other checks both directions: food made elsewhere
        // fails, and so does anything else made at the campfire.
        Assert.All(Balancing.Recipes.Values, recipe => Assert.Equal(
            recipe.GetCraftingCategory() == CraftingCategory.Food, recipe.CraftingStation == "building_t1_campfire"));
    }

    [Fact]
    public void TheOverviewOpensFoundRecipesAndOnlyHintsAtTheRest()
    {
        OpenWorkbench();
        Rig.Taps(Widget(Workbench, "overview_btn"));
        // A found recipe opens its detail popup, which the next tap closes. The other one must
        // give a tooltip and no popup.
        Rig.Taps(Widget("RecipeOverview", "recipe_Workbench_Club"));
        Rig.Taps(Widget("ItemDetailPopup", "close_btn"));
        Rig.Taps(Widget("RecipeOverview", "recipe_Workbench_StingLance"));
        Rig.Sees(Widget("Tooltip"));
        Assert.False(IsOpen(ScreenType.ItemDetailPopup));
    }

    [Fact]
    public void NoRowOfTheOverviewIsEmpty()
    {
        var overview = Rig.LogIn().Open<RecipeOverview>(ScreenType.RecipeOverview, new[] { CraftingCategory.Food });

        var shown = overview.RecipePools.FindAll(pool => pool.GameObject.ActiveInHierarchy);
        // Needed because Assert.All passes on an empty collection.
        Assert.NotEmpty(shown);
        Assert.All(shown, pool => Assert.NotEmpty(pool.GetComponentsInChildren<RecipeOverviewSlot>()));
    }

    /// <summary>
    /// Returns the test itself so that a call can follow on. Waiting for the close button ensures
    /// that the view is there to be tapped.
    /// </summary>
    private CraftingTests OpenWorkbench()
    {
        Rig.Start().EntersCamp();
        GoTo("workbench");
        Rig.Taps(InTheCamp.Craft);
        Rig.Sees(Widget(Workbench, "close_btn"));
        return this;
    }

    /// <summary>
    /// Stops with the result on screen and does not take it, because the reroll button belongs to
    /// that popup.
    /// </summary>
    private void CraftTrousers()
    {
        Rig.Taps(Widget(Workbench, "recipe_Workbench_LeatherTrousers"));
        Rig.Taps(InTheCamp.StartCrafting);
        Rig.Taps(InTheCamp.StopReel);
        Rig.Sees(InTheCamp.TakeResult);
    }

    private void AskForReroll()
    {
        var item = Model<InventoryModel>().Items.Single(IsTrousers);
        Rig.Taps(InTheCamp.Reroll);
        // The confirmation appears only for some items, so the same rule that the game uses
        // decides whether there is one to tap.
        if (Rig.Get<InventoryService>().IsRerollConfirmationRequired(item))
            Rig.Taps(Widget("Confirmation", "premium_btn"));
    }

    /// <summary>
    /// Looks only in the backpack, and throws unless there is exactly one pair.
    /// </summary>
    private int TrousersId() => Model<InventoryModel>().Items.Single(IsTrousers).Id;

    private static bool IsTrousers(InventoryItemModel item) => item.ItemDefinition.Type == $"item_{Trousers}";

    private List<string> ShownRecipes() => Rig.Get<UiService>().GetLoadedUiLayout(ScreenType.WorkbenchCraftingView)!
        .GetComponentsInChildren<CraftingRecipeSlot>().ConvertAll(slot => slot.Name);
}
