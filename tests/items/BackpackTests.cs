/*
 * Tests the backpack and the item card as a player uses them: sorting, comparing, wearing,
 * selling, eating, repairing and crafting. Most tests stock the backpack, open a screen, tap
 * widgets by name, and then read either the widgets or the player's data. Where a tap sends a
 * request, several tests end by comparing the client's state with the server's. The last tests
 * look at single rows, tiles and sections of the card.
 */
using ORV.Models.Embedded;
using static ORV.Tests.Element;

namespace ORV.Tests.Items;

public sealed class BackpackTests : ItemTest
{
    /// <summary>
    /// Searches the list anew at each access, because switching tabs changes which tiles there are.
    /// Keep no result across a tap.
    /// </summary>
    private List<InventoryItemSlot> Tiles =>
        Rig.ViewOf<InventoryView>(ScreenType.Inventory).InventorySlotList.GetComponentsInChildren<InventoryItemSlot>();

    [Theory]
    [InlineData(true, 2, "x 2")]
    [InlineData(false, 60, "1m")]
    public void AMealTellsHowManyStagesOrHowLongItLasts(bool persistent, int duration, string told)
    {
        var buff = Rig.Get<BalancingService>().GetBuffDefinition(Kind("FOOD_Cake").Buff)!;
        (buff.Persistent, buff.Duration) = (persistent, duration);

        Gets("FOOD_Cake");
        LookAt(Carried("FOOD_Cake"));

        Assert.Equal(told, Details.BuffDetailBuffCountText.Value);
    }

    [Fact]
    public void TheGridIsSortedForTheEyeOnlyAndMarksWhatIsNewOnce()
    {
        Backpack.Items.Clear();
        Backpack.Items.AddRange([Stack("MATERIAL_Stone", 2), Stack("MATERIAL_Stone", 7), Stack("HANDS_ObsidianBlade")]);
        // The new stack is the one of 2, which the sorted grid shows third. That tells the
        // marker's tile apart from the stack's place in the backpack.
        Backpack.Items[0].IsNew = true;

        Show(ScreenType.Inventory);
        Assert.Equal(Backpack.Size, Tiles.Count);
        // The blade comes before the stones, and the larger stack of stones before the smaller.
        Assert.Equal(["1", "7", "2"], Tiles.Take(3).Select(tile => tile.StackText.Value));
        // Sorting must leave the backpack's own order alone, as other code and the server work on
        // that list.
        Assert.Equal([2, 7, 1], Backpack.Items.Select(stack => stack.Count));
        Assert.Same(Tiles[2], Assert.Single(Tiles, tile => tile.NewMarker.ActiveSelf));

        Taps("Inventory", "tab_consumables");
        Assert.Contains("Nothing to eat", Reads("Inventory", "no_items"));
        Taps("Inventory", "tab_materials");
        // Leaving the first view used up the marker. A tab shows only its own stacks, here two
        // tiles, without the empty ones of the full grid.
        Assert.Equal([false, false], Tiles.Select(tile => tile.NewMarker.ActiveSelf));
    }

    [Fact]
    public void AWeaponIsComparedAndSwappedThoughTheServerSendsTheBackpackAnewMeanwhile()
    {
        Show(ScreenType.Inventory);
        Taps("Inventory", "tab_equipment");
        Taps("Inventory", Tile);
        var attack = Details.GetComponentsInChildren<ModifierAttributeSlot>()
            .Single(row => row.ModifierType == ModifierType.Attack);
        Assert.True(attack.StatNegativeArrow.ActiveSelf);
        // The arrow marks a loss and the text gives its size, so the figure is subtracted from the
        // present attack.
        int expected = Me.AttributeCurrent.Attack - int.Parse(attack.DifferenceText!.Value);

        // The answer brings the backpack anew while the card is open, so the card's item may no
        // longer be the object in the list.
        Rig.Send(RequestMapping.inventoryList());
        Taps("ItemDetailPopup", "main_btn");
        // Invokes the buttons directly, past the pointer, while the card is closing. Neither a
        // second swap nor a sale of the item just put on may follow.
        Details.MainButton.OnClick.Invoke();
        Details.SellItemButton.OnClick.Invoke();
        WaitForClosing(ScreenType.ItemDetailPopup);

        // The bow that was worn has taken the spear's place in the backpack.
        Assert.Equal((expected, 0, 1), (Me.AttributeCurrent.Attack, Amount("HANDS_StoneSpear"), Amount("HANDS_BambooBow")));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhatAKnifeAndItsQualityBothTeachIsShownOnce()
    {
        var knife = Stack("HANDS_SteelKnife");
        // This quality teaches an action that the knife's own definition has already, so the
        // expected count below is that of the definition alone.
        knife.SuffixQualityDefinition = Rig.Models.Get<BalancingModel>().ItemQualities["quality_ancients"];
        Backpack.Items.Add(knife);

        LookAt(knife);

        var shown = Details.CombatActionComponent.GetComponentsInChildren<CombatActionComponentSlot>();
        Assert.Equal(knife.ItemDefinition.CombatActions.Count, shown.Count);
    }

    [Fact]
    public void BesideACardAClickOnAnotherItemOpensThatOneAndAnyOtherClickClosesIt()
    {
        Backpack.Items.Clear();
        Backpack.Items.AddRange([Stack("MATERIAL_Stone", 2), Stack("HANDS_ObsidianBlade")]);
        Show(ScreenType.Inventory);
        // Taps plain screen points instead of named widgets, so that the click meets whatever lies
        // there, as a real one would.
        Rig.Taps(Tiles[0].ScreenCenter.XY);
        string first = Details.HeadlineText.Value;

        Rig.Taps(Tiles[1].ScreenCenter.XY);
        Assert.NotEqual(first, Details.HeadlineText.Value);
        Assert.Equal([false, true], Tiles.Take(2).Select(tile => tile.Selection.ActiveSelf));

        // The third tile is empty, since only two stacks are in the backpack: a click there opens
        // nothing new and only closes the card.
        Rig.Taps(Tiles[2].ScreenCenter.XY);
        WaitForClosing(ScreenType.ItemDetailPopup);
    }

    [Fact]
    public void AHandThatPutsThingsOnSellsNothingOnceTheListHasSortedItselfAnew()
    {
        Backpack.Items.Clear();
        Backpack.Items.AddRange([Stack("MATERIAL_Obsidian", 11), Stack("HANDS_StoneSpear")]);
        LookAt(Backpack.Items[1]);
        // Remembers the point on the screen, not the button, because the next card may have
        // another button in that place.
        var putOn = Rig.Sees(Widget("ItemDetailPopup", "main_btn")).Centre;

        LookAt(Backpack.Items[0]);
        Rig.Taps(putOn);

        // The full 11 pieces show that the tap, aimed where the spear's card had its button for
        // putting on, did not sell the stack.
        Assert.Equal(11, Amount("MATERIAL_Obsidian"));
    }

    [Fact]
    public void WhatIsPreciousIsSoldOnlyAfterAQuestion()
    {
        Gets("HANDS_ObsidianBlade");
        LookAt(Carried("HANDS_ObsidianBlade"));
        // The price has to be read while the card is open; it is gone after the sale.
        int expected = Shells + Rig.Sees(Widget("ItemDetailPopup", "worth", "value")).Amount;

        Taps("ItemDetailPopup", "sell_btn");
        Taps("Confirmation", "cancel_btn");
        // Cancelling must leave both the item and the card, as the next tap uses the same card
        // again.
        Assert.Equal(1, Amount("HANDS_ObsidianBlade"));
        Taps("ItemDetailPopup", "sell_btn");
        Taps("Confirmation", "ok_btn");
        WaitForClosing(ScreenType.ItemDetailPopup);

        Assert.Equal((0, expected), (Amount("HANDS_ObsidianBlade"), Shells));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhoIsStillHurtEatsOnAndReadsWhatIsLeft()
    {
        (Me.Health, int bananas) = (1, Amount("FOOD_Banana"));
        // With health at 1 a single banana does not heal fully, so the card has a reason to stay
        // open for the next one.
        LookAt(Carried("FOOD_Banana"));
        int worth = Rig.Sees(Widget("ItemDetailPopup", "worth", "value")).Amount;

        Taps("ItemDetailPopup", "main_btn");

        Assert.Equal(bananas - 1, Amount("FOOD_Banana"));
        // The card shows the worth of the whole stack. If 4 bananas are worth 20, the 3 that are
        // left have to read 15.
        Assert.Equal(worth * (bananas - 1) / bananas, Rig.Sees(Widget("ItemDetailPopup", "worth", "value")).Amount);
    }

    [Fact]
    public void TheFirstSaleBringsTheCounterOfShells()
    {
        // A player who has never owned a currency sees no counter at all, which is the state this
        // test needs before the sale.
        Me.Currencies.Clear();
        Me.MysteryKeys = 0;
        Show(ScreenType.Inventory);
        Rig.SeesNo(Widget("Inventory", "shells"));

        Taps("Inventory", "tab_materials");
        Taps("Inventory", Tile);
        int worth = Rig.Sees(Widget("ItemDetailPopup", "worth", "value")).Amount;
        Taps("ItemDetailPopup", "sell_btn");
        WaitForClosing(ScreenType.ItemDetailPopup);
        Rig.Rest(TimeSpan.FromSeconds(5));

        // The balance began at nothing, so after the pause the counter has to show exactly the
        // price of this one sale.
        Assert.Equal($"{worth}", Reads("Inventory", "shells", "amount"));
    }

    [Fact]
    public void AnotherSlotCostsGemsAndWithoutThemNothingChanges()
    {
        var (size, gems, cost) = (Backpack.Size, Me.Premium, Rig.Get<CurrencyService>().GetNextItemSlotCost());
        Show(ScreenType.Inventory);
        Taps("Inventory", "inventory_buy_slots");
        Taps("Confirmation", "premium_btn");
        Assert.Equal((size + 1, gems - cost), (Tiles.Count, Me.Premium));

        // Gives just the price of the first slot. The next one costs more, so this purchase has to
        // fail without a request, and the single path below proves it.
        Me.Premium = cost;
        Taps("Inventory", "inventory_buy_slots");
        Taps("Confirmation", "premium_btn");

        Assert.Equal((size + 1, cost), (Backpack.Size, Me.Premium));
        Assert.Single(Rig.Line.Paths, "/inventory/buySlot");
    }

    [Fact]
    public void AStackThatFindsNoRoomInTheStorageSaysSo()
    {
        Show(ScreenType.Inventory);
        Rig.ViewOf<InventoryView>(ScreenType.Inventory).InventorySlotList.TransferItems = true;
        // A store of size 0 has no room for any stack.
        Rig.Models.Get<CampInventoryModel>().Size = 0;
        Taps("Inventory", "tab_equipment");

        Taps("Inventory", Tile);

        Assert.Contains("storehouse is full", Reads("Tooltip"));
        // The client has to notice the lack of room by itself and not ask the server.
        Assert.DoesNotContain("/camp/store", Rig.Line.Paths);
    }

    /// <summary>
    /// The spear starts at 9 points and there are two kits. A small kit or a video adds 15, making
    /// 24. The large repair goes up to 35, and with gems the 26 points gained are paid at the base
    /// price each.
    /// </summary>
    [Theory]
    [InlineData("small_kit", "use_btn", 24, 0, 1)]
    [InlineData("large_kit", "premium_btn", 35, 26, 2)]
    [InlineData("free", "video_btn", 24, 0, 2)]
    public void EachWayToRepairTakesItsOwnPrice(string way, string button, int durability, int pointsForGems, int kitsLeft)
    {
        int expectedGems = Me.Premium - pointsForGems * Rig.Models.Get<BalancingModel>().CostRepairBase;
        LookAt(Carried("HANDS_StoneSpear"));
        Taps("ItemDetailPopup", "repair_btn");

        Taps("RepairItemPopup", way, button);

        Assert.Equal(durability, Rig.Sees(Widget("ItemDetailPopup", "wear", "current")).Amount);
        Assert.Equal((expectedGems, kitsLeft), (Me.Premium, Amount("REPAIR_PatchKit")));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void GearThatIsMendedWhileWornShowsItBesideTheFigure()
    {
        // The spear has to be worn before the screen opens, so that the slot beside the figure
        // shows it and its bar can be measured.
        Rig.Get<CharacterService>().EquipItem(Carried("HANDS_StoneSpear"), Backpack, withSound: false);
        Show(ScreenType.Inventory);
        var tile = Rig.ViewOf<InventoryView>(ScreenType.Inventory).HandEquipSlot.ItemWithRarityBorder;
        float before = tile.DurabilityBar.Fill.FillAmount;

        Taps("Inventory", "slot_hands");
        Taps("ItemDetailPopup", "repair_btn");
        Taps("RepairItemPopup", "small_kit", "use_btn");

        // The bar's length is proportional to durability, which rises from 9 to 24, so the ratio
        // holds whatever the maximum is.
        Assert.Equal(24 / 9f, tile.DurabilityBar.Fill.FillAmount / before, tolerance: 0.01);
    }

    [Fact]
    public void ASkippedVideoRepairsNothingAndMayBeTriedAgain()
    {
        Show(ScreenType.RepairItemPopup, Carried("HANDS_StoneSpear"));
        Taps("RepairItemPopup", "video_btn");
        Taps("VideoPlayer(Clone)", "skip_btn");
        Rig.Rest(TimeSpan.FromSeconds(10));

        // The points are still 9 and none of the three videos is used up, though the player has
        // been opened and left.
        Assert.Equal((9, "3 / 3"), (Carried("HANDS_StoneSpear").Durability, Reads("RepairItemPopup", "video_btn", "counter")));
        Assert.True(Rig.Sees(Widget("RepairItemPopup", "video_btn")).IsEnabled);
    }

    [Fact]
    public void WhatCannotBeDoneTellsWhy()
    {
        Me.EquippedPet = null;
        LookAt(Carried("PET_FOOD_Nibbles"));
        Assert.Contains("Take a pet along", AsksWhy("ItemDetailPopup", "main_btn"));
        // Closes the old message, so that the next check cannot read it by mistake.
        Ui.Hide(ScreenType.Tooltip);

        Backpack.Items.Clear();
        Show(ScreenType.ItemDetailPopup, RecipeOf("recipe_Workbench_Rope"));
        Assert.Contains("short of materials", AsksWhy("ItemDetailPopup", "main_btn"));
        Ui.Hide(ScreenType.Tooltip);

        Show(ScreenType.ItemDetailPopup, RecipeOf("recipe_Campfire_Cake"));
        // A missing skill is told on the card itself, so no button has to be asked.
        Assert.Contains("First learn the skill", Reads("ItemDetailPopup", "missing"));
    }

    [Fact]
    public void ARefusedCraftKeepsTheIngredientsAndDoesNotTakeTheNextLootForItsResult()
    {
        // Registers a handler for this group of errors, so that the refusal below is dealt with
        // here.
        Rig.Get<NetworkErrorHandler>().AddHandler("crafting", _ => true);
        Rig.Line.Refuse("/crafting/craft", "crafting/refused");
        Show(ScreenType.ItemDetailPopup, RecipeOf("recipe_Workbench_Rope"));
        Taps("ItemDetailPopup", "main_btn");
        Rig.Settle().TakeErrors();

        // This rope is loot and not the answer to the refused craft. A card still waiting for its
        // result would take it for that and close.
        Inventory.GrantLoot([Stack("MATERIAL_Rope")], Backpack, default);

        Assert.True(Rig.Shows(ScreenType.ItemDetailPopup));
        Assert.Equal(7, Amount("MATERIAL_Liana"));
    }

    [Fact]
    public void CraftingTradesTheIngredientsForTheResult()
    {
        Show(ScreenType.ItemDetailPopup, RecipeOf("recipe_Workbench_Rope"));

        Taps("ItemDetailPopup", "main_btn");
        WaitForClosing(ScreenType.ItemDetailPopup);

        // One craft uses three of the 7 lianas.
        Assert.Equal((4, 4), (Amount("MATERIAL_Liana"), Amount("MATERIAL_Rope")));
        Rig.AssertAgreesWithServer();
    }

    /// <summary>Boots take two pieces of leather and two of resin, and each leather takes resin itself.</summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void AMaterialIsSignedAsMadeAlongOnlyIfTheOthersLeaveEnoughForIt(int resin, bool isEnough)
    {
        // Empties the camp's store as well, so that only the two stacks below are at hand.
        Rig.Models.Get<CampInventoryModel>().Items.Clear();
        Backpack.Items.Clear();
        Backpack.Items.AddRange([Stack("MATERIAL_Hide", 4), Stack("MATERIAL_Resin", resin)]);

        Show(ScreenType.ItemDetailPopup, RecipeOf("recipe_Workbench_LeatherBoots"));

        var materials = Details.ItemAmountComponentPool.GetComponentsInChildren<ItemAmountSlot>();
        // The boots take 2 resin, which leaves 1 of 3 or 2 of 4, and the two pieces of leather
        // need 2. Resin, second in the row, is never made along.
        Assert.Equal([isEnough, false], materials.Select(material => material.MadeAlongSign.ActiveSelf));
        Assert.Equal(isEnough, Rig.Sees(Widget("ItemDetailPopup", "main_btn")).IsEnabled);
    }

    [Fact]
    public void AClosedBackpackForgetsThePictureOfThePetThatCameAlong()
    {
        Show(ScreenType.Inventory);
        var pet = Rig.ViewOf<InventoryView>(ScreenType.Inventory).PetImage;
        // The picture is not there at once. Without this wait the last check would also pass for a
        // picture that had never been made.
        Rig.PlayUntil(() => pet.Texture.Exists());

        Taps("Inventory", "close_btn");
        WaitForClosing(ScreenType.Inventory);

        Assert.False(pet.Texture.Exists());
    }

    /// <summary>
    /// Walking speed is a factor, so 0.9 reads as 10 % less, while crit is already in per cent.
    /// Zero has neither sign nor unit.
    /// </summary>
    [Theory]
    [InlineData(ModifierType.Defense, -3, "- 3")]
    [InlineData(ModifierType.Crit, 10, "+ 10 %")]
    [InlineData(ModifierType.WalkingSpeed, 0.9f, "- 10 %")]
    [InlineData(ModifierType.Toughness, 0, "0")]
    public void AnAttributeIsWrittenWithItsSignAndUnit(ModifierType type, float value, string expected)
    {
        LookAt(Me.Equipment[0]);
        var row = Details.GetComponentInChildren<ModifierAttributeSlot>()!;

        row.Initialize(type, null, value, value, showDifference: true, Details.ModifierComponent.ColorScheme);

        // The arrow for a loss must agree with the written sign.
        Assert.Equal((expected, expected[0] == '-'), (row.AttributeValue.Value, row.StatNegativeArrow.ActiveSelf));
    }

    [Fact]
    public void ATileThatWasSoldTurnsOverToThePartThatWasSold()
    {
        LookAt(Me.Equipment[0]);
        var (tile, purse) = (Details.ItemSlot, Stack("CONSUMABLE_ShardGecko", 5));
        (purse.AutoSell, purse.AutoConsumedCount) = (true, 2);
        tile.Init(purse, new());
        string? atTheTurn = null;
        // Notes the text at the middle of the turn. It stays null if the action never runs, which
        // fails the test as well.
        tile.AutoSellMidTransitionAction = () => atTheTurn = tile.StackText.Value;
        Assert.Equal("5", tile.StackText.Value);

        tile.PlayAutoSellAnimation();
        Rig.Step(40);

        // Of the 5 pieces 2 were consumed, so the back of the tile shows the 3 that were sold.
        Assert.Equal("3", atTheTurn);
    }

    [Fact]
    public void TheDetailsKeepNothingOfTheItemBefore()
    {
        string[] kinds =
        [
            "FOOD_Cake", "FOOD_Banana", "MATERIAL_Stone", "MATERIAL_StoneAxe", "MATERIAL_RustyKey", "REPAIR_PatchKit",
            "PET_FOOD_Nibbles", "HEAD_Bandana",
        ];
        var unknown = Rig.Models.Get<CraftingModel>().Recipes.Values.First(recipe => !recipe.IsUnlocked());
        ItemDetailPopupInfo[] infos =
        [
            new(Me.Equipment[0], showButtons: true), RecipeOf("recipe_Workbench_Rope"), new(unknown),
            .. kinds.Select(kind => new ItemDetailPopupInfo(Kind(kind))),
        ];

        // ToList matters here: SectionsOf opens and closes the card, and all forward visits must
        // be over before the backward ones start.
        var forwards = infos.Select(SectionsOf).ToList();
        // Visits the items from last to first, then turns the results round again to compare item
        // by item. A section left over from the previous item would differ, as each one now has
        // another predecessor.
        var backwards = infos.Reverse().Select(SectionsOf).Reverse().ToList();

        Assert.Equal(forwards, backwards);
        // Guards the comparison: if the cards all looked alike, it would prove nothing.
        Assert.Equal(infos.Length, forwards.Distinct().Count());
    }

    private string SectionsOf(ItemDetailPopupInfo info)
    {
        Show(ScreenType.ItemDetailPopup, info);
        Transform[] parts =
            [.. Details.DescriptionText.Transform.Parent!.Children, .. Details.ButtonsContainer.Transform.Children];
        // Reads what is visible before closing, as a closed card has no active parts.
        string seen = string.Join(' ', parts.Select(part => part.GameObject).Where(part => part.ActiveInHierarchy));
        Details.Close();
        WaitForClosing(ScreenType.ItemDetailPopup);
        return seen;
    }

    private ItemDetailPopupInfo RecipeOf(string type) => new(Rig.Get<ItemSearchCraftingProvider>().GetCraftingRecipe(type));
}
