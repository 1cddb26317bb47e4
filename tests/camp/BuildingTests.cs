/*
 * Plays the camp's buildings through a simulated game: the player walks to plots and taps the HUD
 * and popups, and levels, stocks and gems are then compared with values read beforehand. Most
 * tests start the rig and enter the camp; those that only need one popup log in and show it
 * directly. State is read through the helpers inherited from CampTest. Tests that pay or move
 * goods mostly end by checking that client and server agree, while those that edit models by hand
 * leave that check out.
 */
using ORV.CampBuildings;
using ORV.Controller;
using ORV.Msgs.Ui;
using ORV.Rules;
using static ORV.Tests.Element;

namespace ORV.Tests;

public sealed class BuildingTests : CampTest
{
    /// <summary>
    /// Requires the HUD layout to be loaded already, so a building must have been entered first.
    /// Names come in hierarchy order, so comparing this list also pins the order of the buttons.
    /// </summary>
    private List<string> HudButtons => Rig.Get<UiService>().GetLoadedUiLayout(ScreenType.BuildingHud)!
        .GetComponentsInChildren<Button>().ConvertAll(button => button.Name);

    [Fact]
    public void EveryBuildingCanBeWalkedToAndOffersWhatItsLevelAllows()
    {
        Rig.Start().EntersCamp();
        (string Plot, string Buttons)[] tour =
        [
            ("building_t1_campfire", "cooking_button"), ("building_t1_cage", "upgrade_btn pets_btn"),
            ("building_t1_shelter", "upgrade_btn"), ("building_t1_field", "upgrade_btn open_btn"),
            ("building_t1_expeditioncamp", "build_btn"), ("building_t1_premiumshelter", "build_btn"),
            ("building_t1_storage", "upgrade_btn open_btn"), ("building_t1_premiumstorage", "build_btn"),
            ("InboxBuilding", "inbox_btn"), ("PaymentBuilding", "shop_btn Mystery_btn trader_btn"),
            ("building_t1_premiumwatersupply", "build_btn"), ("building_t1_watersupply", "upgrade_btn"),
            ("building_t1_workbench", "crafting_button"),
        ];
        foreach (var (plot, buttons) in tour)
        {
            Rig.Player.WalksTo(plot);
            // The HUD is read only once things have settled, or it could still show the buttons of
            // the previous stop.
            Rig.Settle();
            // The plot name stands on both sides so that a failure says which stop of the tour
            // went wrong.
            Assert.Equal($"{plot}: {buttons}", $"{plot}: {string.Join(' ', HudButtons)}");
        }

        // The tour ends at the workbench with its HUD showing, so leaving from there proves that
        // the exit closes it.
        Rig.Player.LeavesByExit();
        Rig.Sees(OnTheMap.Water);
        Assert.False(IsOpen(ScreenType.BuildingHud));
    }

    [Fact]
    public void WhoStandsHalfAMetreFromABuildingsFrontIsLedThere()
    {
        Rig.Start().EntersCamp();
        GoTo("campfire");
        Rig.Settle();
        // The offset is about 0.63 units long, the root of 0.56² + 0.28². No assertion follows:
        // the second walk is itself the check, and the test fails only if WalksTo does.
        Rig.Castaway().Transform.Position += new Vector3(0.56f, 0, -0.28f);
        GoTo("campfire");
    }

    [Theory]
    [InlineData(typeof(DarerirController))]
    [InlineData(typeof(FriendBuildingController))]
    public void AClickOnWhoeverStandsAtABuildingLeadsToItsFront(Type person)
    {
        Rig.Start().EntersCamp();
        // Compares the exact type, so a subclass would not match, and Single demands exactly one
        // such villager in the scene.
        var villager = Rig.World.Scenes.FindComponents<Villager>().Single(villager => villager.GetType() == person).Transform;
        var front = villager.Parent!.Find("front")!.Position;

        // A unit vector pointing from the building's front to the villager. It serves twice: to
        // place the castaway and to find the far shoulder.
        var aside = Vector3.Normalize(villager.Position - front);
        // Two units from the front on the side away from the villager, so the front lies between
        // them and walking straight to the villager would overshoot it.
        Rig.Castaway().Transform.Position = front - aside * 2;
        Rig.Rest(TimeSpan.FromSeconds(3));

        // The shoulder that is turned away from the building.
        var shoulder = villager.Position + Vector3.Up + aside * 0.25f;
        // The click goes to the shoulder's place on the screen, which depends on the camera. The
        // rest before it gives the camera time to follow the castaway who was just moved.
        Rig.Clicks(Rig.World.Rendering.MainCamera!.WorldToScreenPoint(shoulder).XY);
        Rig.Rest(TimeSpan.FromSeconds(3));

        Assert.InRange(Vector3.Distance(Rig.Castaway().Transform.Position, front), 0, 0.5f);
    }

    [Fact]
    public void LeavingOneOfTwoOverlappingBuildingsShowsTheOtherAndALockedPenStillLeadsToThePets()
    {
        Rig.Start().EntersCamp();
        // Without a level entry the cage counts as locked. That is why info_btn is expected below,
        // where the tour finds upgrade_btn.
        Model<CampModel>().BuildingLevels.Remove(Building("cage"));
        var broker = Rig.Get<ORVMessageBroker>();
        // The messages are published directly instead of walking, which puts the player in both
        // buildings at once. The one entered last owns the HUD.
        broker.Pub(new PlayerEnterUpgradableBuilding(Building("cage")));
        broker.Pub(new PlayerEnterPopupBuilding(ScreenType.Inbox, "InboxView.Headline"));
        Assert.Equal(["inbox_btn"], HudButtons);

        // Leaving the later building must fall back to the cage, which has not been left yet; the
        // HUD closes only after the second exit.
        broker.Pub(new PlayerExitPopupBuilding(ScreenType.Inbox));
        Assert.Equal(["info_btn", "pets_btn"], HudButtons);

        broker.Pub(new PlayerExitUpgradableBuilding(Building("cage")));
        Assert.False(IsOpen(ScreenType.BuildingHud));
    }

    [Fact]
    public void BuildingTakesFromBackpackAndStoreAndChangesTheCamp()
    {
        Rig.Start().EntersCamp();
        // Stock adds up backpack and store, so the difference is exact whichever of the two the
        // parts are taken from.
        var (planks, cloth) = (Stock("MATERIAL_Plank"), Stock("MATERIAL_Cloth"));
        GoTo("expeditioncamp");
        Rig.Taps(InTheCamp.Build);
        Rig.Taps(InTheCamp.PayToBuild);
        Rig.Sees(InTheCamp.Open);

        Assert.Equal((planks - 4, cloth - 6), (Stock("MATERIAL_Plank"), Stock("MATERIAL_Cloth")));
        var plot = GameObject.Find("building_t1_expeditioncamp")!.RequireComponent<UpgradableCampBuilding>();
        // Must be checked before time is played on: the building site stands first, and the
        // finished model replaces it later.
        Assert.EndsWith("site", Model());
        Rig.PlayUntil(() => Model().EndsWith("expeditioncamp_1"));
        Rig.AssertAgreesWithServer();

        // Looks the model up anew at each call, so that PlayUntil notices when the site is swapped
        // for the building.
        string Model() => plot.BuildingContainer.GetComponentInChildren<ModelRenderer>()!.Model!.Name;
    }

    [Fact]
    public void UpgradesAndGemsRaiseTheLimits()
    {
        Rig.Start();
        Give("MATERIAL_Bamboo", 12);
        Give("MATERIAL_Resin", 4);
        Rig.EntersCamp();
        // Read before the upgrade, since the test checks the growth of the limit and not its
        // absolute value.
        int water = Rig.Get<CurrencyService>().GetWaterLimit();
        GoTo("watersupply");
        Rig.Taps(InTheCamp.Upgrade);
        Rig.Taps(InTheCamp.PayToUpgrade);
        Assert.Equal(water + 5, Rig.Get<CurrencyService>().GetWaterLimit());

        // The definition of level 1, the one about to be bought: Premium is its price in gems and
        // Function the room it adds to the store.
        var hold = Building("premiumstorage").Levels[1];
        var (gems, room) = (Character.Premium, Model<CampInventoryModel>().Size);
        GoTo("premiumstorage");
        Rig.Taps(InTheCamp.Build);
        Rig.Taps(InTheCamp.PayWithGems);
        Assert.Equal((gems - hold.Premium, room + hold.Function), (Character.Premium, Model<CampInventoryModel>().Size));
        Rig.AssertAgreesWithServer();
    }

    [Theory]
    [InlineData("expeditioncamp", "building/upgrade/not_unlocked")]
    [InlineData("premiumstorage", "building/upgrade/insufficient_resources")]
    public void ARefusedUpgradeTakesNothing(string kind, string code)
    {
        Rig.Start().EntersCamp();
        // Gathers all that a payment or an upgrade could touch, so that one comparison shows that
        // nothing moved.
        var before = (Character.Premium, Stock("MATERIAL_Plank"), Model<CampInventoryModel>().Size, Level(kind));
        Rig.Line.Refuse("/camp/upgrade", code);
        GoTo(kind);
        Rig.Taps(InTheCamp.Build);
        // The two rows cover both ways to pay: expeditioncamp with materials, premiumstorage with
        // gems.
        Rig.Taps(Building(kind).IsPremiumBuilding() ? InTheCamp.PayWithGems : InTheCamp.PayToBuild);
        Rig.Settle();
        Rig.TakeErrors();

        Assert.Equal(before, (Character.Premium, Stock("MATERIAL_Plank"), Model<CampInventoryModel>().Size, Level(kind)));
        Rig.Sees(InTheCamp.Build);
        // Gives a change of model that was wrongly begun the time to show itself before the models
        // are compared.
        Rig.Step(300);
        var plot = Rig.World.Scenes.FindComponents<UpgradableCampBuilding>()
            .Single(one => one.BuildingType == Building(kind).Type);
        // BuildingLevels is indexed by level, so the model on the plot must be the very one that
        // belongs to the unchanged level.
        Assert.Same(ModelOf(plot.BuildingLevels[Level(kind)]), ModelOf(plot.BuildingContainer.GameObject));

        static Model? ModelOf(GameObject building) =>
            building.GetComponentInChildren<ModelRenderer>(includeInactive: true)?.Model;
    }

    [Fact]
    public void TheSecondCampHasItsOwnBuildingsAndNewsAndAddsToTheSameStore()
    {
        Rig.Start();
        // Skill and materials have to be there before the stage is entered, because the news popup
        // that opens on arrival is what the test clicks.
        Rig.Get<SkillService>().LearnSkill("skill_t2_fishing");
        Give("MATERIAL_Plank", 2);
        Give("MATERIAL_Resin", 4);
        var (water, room) = (Character.Water, Model<CampInventoryModel>().Size);

        // A click on the news leads to what it is about.
        Rig.Taps(Rig.EntersStage(39).Sees(Widget("NewsFeedPopup", "title").Saying("Unlocked: Supply Shed")).Centre);
        Rig.Taps(InTheCamp.Build);
        Rig.Taps(InTheCamp.PayToBuild);
        Rig.Player.LeavesByExit();
        Rig.Sees(OnTheMap.Water);

        Assert.Equal((water, room + 10), (Character.Water, Model<CampInventoryModel>().Size));
        // GetTierBuilding turns a first-camp definition into its counterpart in another camp. It
        // gives null where there is none, as for the cage.
        Assert.Equal(1, Camp.GetBuildingLevel(Camp.GetTierBuilding(Building("storage"), 2)!));
        Assert.Null(Camp.GetTierBuilding(Building("cage"), 2));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void ALostAnswerIsPaidOnce()
    {
        Rig.Start().EntersCamp();
        Rig.Line.LoseAnswer("/camp/upgrade");
        GoTo("premiumshelter");
        Rig.Taps(InTheCamp.Build);
        Rig.Taps(InTheCamp.PayWithGems);
        // Leaves time for the request whose answer was lost to be sent again.
        Rig.Rest(TimeSpan.FromSeconds(20));
        Rig.TakeErrors();

        // Paying twice would show as a higher level or fewer gems than these.
        Assert.Equal((1, 220), (Level("premiumshelter"), Character.Premium));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void AnOfferThatEndsWhileItsPopupIsOpenGivesWayToTheFullPrice()
    {
        Rig.LogIn();
        var now = Rig.Now.UtcDateTime;
        // Inserted at the front so that it comes before any other offer for the same building. It
        // ends one simulated minute from now.
        Model<PaymentProductListModel>().BuildingOffers.Insert(0, new()
        {
            Building = "building_t1_premiumshelter",
            Discount = 20,
            Product =
                new() { StartDate = now, EndDate = now.AddMinutes(1) },
        });
        Rig.Get<UiService>().Show(ScreenType.BuildPopup, Building("premiumshelter"));
        // 20% off the full price of 30 leaves 24.
        Rig.Sees(Widget("BuildPopup", "premium_btn", "price").Saying("24"));
        Rig.Sees(Widget("BuildPopup", "discount").Saying("20%"));

        // Two minutes take the clock past the offer's end while the popup stays open, so the popup
        // has to refresh itself.
        Rig.Jump(TimeSpan.FromMinutes(2));
        Rig.Sees(Widget("BuildPopup", "premium_btn", "price").Saying("30"));
        Rig.SeesNo(Widget("BuildPopup", "discount"));
    }

    [Fact]
    public void WhatMissingPartsAreMadeOfIsSaidBeforeItIsUsedUp()
    {
        Rig.LogIn();
        foreach (string raw in (string[])["Branch", "Liana"])
            Rig.Cheat("item_add", ("itemDefinition", $"item_MATERIAL_{raw}"), ("amount", 10));
        // Finished parts must go from both places, as either would count as stock. Then only the
        // ten branches and ten lianas are left to make them from.
        foreach (var stock in (List<InventoryItemModel>[])[Model<InventoryModel>().Items, Model<CampInventoryModel>().Items])
            stock.RemoveAll(item => item.ItemDefinition.Type is "item_MATERIAL_Plank" or "item_MATERIAL_Rope");
        // Level 0 makes the popup show the cost of the first level.
        Model<CampModel>().BuildingLevels[Building("storage")] = 0;

        Rig.Get<UiService>().Show(ScreenType.BuildPopup, Building("storage"));

        Rig.Sees(Widget("BuildPopup", "parts", "caption").Saying("9 × Branch, 6 × Liana"));
    }

    [Fact]
    public void StacksMoveBetweenBackpackAndStore()
    {
        Rig.Start().EntersCamp();
        GoTo("storage");
        Rig.Taps(InTheCamp.Open);
        int stored = Model<CampInventoryModel>().Items.Count;
        Rig.Taps(Widget("Storage", "store", "InventoryItemWithRarityBorder(Clone)"));
        Rig.Settle();
        // Counts stacks, not single items: one tap moves a whole stack, and the tap on the other
        // side brings the number back.
        Assert.Equal(stored - 1, Model<CampInventoryModel>().Items.Count);

        Rig.Taps(Widget("Storage", "backpack", "InventoryItemWithRarityBorder(Clone)"));
        Rig.Settle();
        Assert.Equal(stored, Model<CampInventoryModel>().Items.Count);
        Rig.AssertAgreesWithServer();
    }

    /// <summary>
    /// 15 at 50% is 7.5 and becomes 8; 99 at 10% is 89.1 and becomes 89. The row with price 1 is
    /// the telling one: 0.5 must become 1, where rounding halves to even would give 0.
    /// </summary>
    [Theory]
    [InlineData(15, 50, 8)]
    [InlineData(99, 10, 89)]
    [InlineData(100, 33, 67)]
    [InlineData(1, 50, 1)]
    [InlineData(100, 100, 0)]
    public void DiscountsRoundHalvesUp(int price, int percent, int expected) =>
        Assert.Equal(expected, CampRules.GetDiscountedPrice(price, percent));
}
