/*
 * Exercises the item rules through a logged-in player: loot, removal across inventories, selling,
 * repair, rerolls, crafting amounts, chests on offer and item names. Most tests change the shared
 * models of the rig directly or through a service, then compare the outcome with values read
 * beforehand. The two crafting tests build a balancing model of their own, so that only the
 * recipes written there count. Where a refusal is expected, the logged error is taken from the rig
 * and its text checked.
 */
using ORV.Helpers;
using ORV.Objectives.Events;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Tests.Items;

public sealed class ItemServiceTests : ItemTest
{
    [Fact]
    public void LootGoesOnTellingWhatWasFoundHoweverItIsStacked()
    {
        // Starts from an empty backpack, so that the stacks at the end come from this grant alone.
        Backpack.Items.Clear();
        int full = Kind("MATERIAL_Stone").MaxStackSize;
        var heard = Rig.Record<ItemLootEvent>();

        // The small stack comes first on purpose. The backpack fills one stack to the limit and
        // keeps 2 in another, while the events still report 2 and then a full stack, as granted.
        Inventory.GrantLoot([Stack("MATERIAL_Stone", 2), Stack("MATERIAL_Stone", full)], Backpack, default);

        Assert.Equal([full, 2], Backpack.Items.Select(stack => stack.Count));
        Assert.Equal([2, full], heard.Select(loot => loot.Item.Count));
    }

    [Fact]
    public void RemovingAcrossInventoriesTakesAllOrNothing()
    {
        var storage = Rig.Models.Get<CampInventoryModel>();
        storage.Items.Add(Stack("MATERIAL_Rope", 4));

        // The backpack holds 3 and the storage 4, so 8 is refused with 7 available. Had the
        // refusal taken anything, the removal of 5 could not leave 2: it empties the backpack of
        // its 3 and takes the other 2 from the storage.
        Inventory.RemoveItemFromInventories(Kind("MATERIAL_Rope"), 8, Backpack, storage);
        Assert.Contains("Needed: 8, available: 7", Assert.Single(Rig.TakeErrors()));
        Inventory.RemoveItemFromInventories(Kind("MATERIAL_Rope"), 5, Backpack, storage);

        Assert.Equal((0, 2), (Amount("MATERIAL_Rope"), Inventory.GetAmount(Kind("MATERIAL_Rope"), storage)));
    }

    [Fact]
    public void AStackThatTheServerHasSentAnewIsSoldOnceOnly()
    {
        // Taken before the list is fetched, so this object belongs to the earlier state of the
        // backpack. The sale must find the present stack through it.
        var stale = Carried("MATERIAL_Hide");
        Rig.Send(RequestMapping.inventoryList());
        var trader = Rig.Get<TraderService>();
        // Worked out before selling, because Shells reads the current balance each time. The
        // second sale must log an error and add nothing to this sum.
        int expected = Shells + trader.CalculateItemSellValue(stale);

        trader.SellItem(stale, autoSell: false);
        trader.SellItem(stale, autoSell: false);

        Assert.Contains("Missing item", Assert.Single(Rig.TakeErrors()));
        Assert.Equal((0, expected), (Amount("MATERIAL_Hide"), Shells));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void MendingBrokenEquipmentGivesItsAttributesBack()
    {
        var bow = Me.Equipment[0];
        // Read while the bow still works. The same value at the end shows that its modifier came
        // back once, neither missing nor doubled.
        int attack = Me.AttributeCurrent.Attack;
        // The argument is a difference, not a target: a durability of 40 would give -39 and leave
        // 1. The modifier is then removed and the durability set to 0 by hand, which puts the bow
        // in the broken state without an update being published.
        Rig.Get<CharacterService>().AdjustDurabilityAndHandleModifiers(bow, 1 - bow.Durability);
        Rig.Get<AttributeService>().RemoveModifier(Me, bow, publishUpdate: false);
        bow.Durability = 0;

        // The refused kit is tried first, so the durability of 15 and the restored attack can only
        // come from the patch kit.
        Assert.False(Inventory.RepairItemWithRepairKit(bow, Kind("REPAIR_Toolbox"), Backpack));
        Assert.True(Inventory.RepairItemWithRepairKit(bow, Kind("REPAIR_PatchKit"), Backpack));

        Assert.Equal((attack, 15, 1), (Me.AttributeCurrent.Attack, bow.Durability, Amount("REPAIR_PatchKit")));
    }

    [Theory]
    [InlineData("quality_keen", "", false)]
    [InlineData("quality_keen", "quality_tide", true)]
    [InlineData("quality_masterful", "", true)]
    public void AnotherTryAsksFirstWhenItCouldLoseARareItem(string prefix, string suffix, bool asks)
    {
        // A key that the table lacks yields null, so a misspelled quality would show up as an item
        // without it and not as an error.
        var qualities = Rig.Models.Get<BalancingModel>().ItemQualities;
        var club = new InventoryItemModel
        {
            ItemDefinition = Kind("HANDS_Club"),
            PrefixQualityDefinition = qualities.GetValueOrDefault(prefix),
            SuffixQualityDefinition = qualities.GetValueOrDefault(suffix),
        };

        Assert.Equal(asks, Inventory.IsRerollConfirmationRequired(club));
    }

    /// <summary>
    /// One craft needs 1 rope and 2 lianas, and a rope can be made of 2 lianas. With 1 rope and 6
    /// lianas the first craft leaves 4 lianas, just enough for a second that makes its own rope;
    /// without the recipe it stays at 1. With no rope and 5 lianas, one craft uses 4, or none is
    /// possible and the rope is missing.
    /// </summary>
    [Theory]
    [InlineData(true, 1, 6, 2, false)]
    [InlineData(false, 1, 6, 1, false)]
    [InlineData(true, 0, 5, 1, false)]
    [InlineData(false, 0, 5, 0, true)]
    public void APartThatCanBeCraftedCountsThroughItsRecipe(bool isKnown, int ropes, int lianas, int crafts, bool lacksRope)
    {
        var (rope, liana) = (Kind("MATERIAL_Rope"), Kind("MATERIAL_Liana"));
        var balancing = new BalancingModel();
        balancing.Recipes["rope"] = new() { Result = [Some(rope, 1)], Ingredients = [Some(liana, 2)] };
        List<RecipeDefinition.Material> materials = [Some(rope, 1), Some(liana, 2)];

        Assert.Equal(crafts, IngredientRules.GetMaximumAmount(balancing, materials, Stock, _ => isKnown, atLeastOnce: false));
        Assert.Equal(lacksRope ? [rope] : [], IngredientRules.GetMissing(balancing, materials, Stock, _ => isKnown));

        // Any type other than rope gets the count of lianas, so a third material in this test
        // would need a branch of its own.
        int Stock(string type) => type == rope.Type ? ropes : lianas;
    }

    [Fact]
    public void RecipesThatNeedEachOtherLeadNowhere()
    {
        // Each recipe asks for the product of the other and the stock is empty. The search has to
        // notice the circle, or it would never end. What is reported missing is the rope that was
        // asked for, not the liana further down.
        var (rope, liana) = (Kind("MATERIAL_Rope"), Kind("MATERIAL_Liana"));
        var balancing = new BalancingModel();
        balancing.Recipes["rope"] = new() { Result = [Some(rope, 1)], Ingredients = [Some(liana, 1)] };
        balancing.Recipes["liana"] = new() { Result = [Some(liana, 1)], Ingredients = [Some(rope, 1)] };

        Assert.Equal(0, IngredientRules.GetMaximumAmount(balancing, [Some(rope, 1)], _ => 0, _ => true, atLeastOnce: true));
        Assert.Equal([rope], IngredientRules.GetMissing(balancing, [Some(rope, 1)], _ => 0, _ => true));
    }

    [Fact]
    public void TheChestsOnOfferFollowTheStoryAndAreAnnouncedOnlyThen()
    {
        var families = Rig.Models.Get<BalancingModel>().MysteryChestFamilies;
        // Leaves only the two families below, so that the announced list can be compared as a
        // whole.
        families.Clear();
        families["gems"] = new() { Chests = [new() { Type = "gems", RequiredPremium = 9 }] };
        families["keys"] = new() { Chests = [Keys("first", 0), Keys("second", 5), Keys("third", 10)] };
        var announced = Rig.Record<ActiveMysteryChestModel>();

        (Me.StoryProgress, Me.MysteryKeys) = (7, 7);
        // Published twice with the same values: the second time nothing on offer changes, so a
        // single announcement is expected. At progress 7 the chest for 5 is the furthest one
        // reached, as the next needs 10. The 7 keys pay for two chests at 3 each, with one key
        // left over.
        Rig.Broker.Pub(Me);
        Rig.Broker.Pub(Me);

        Assert.Equal(["second", "gems"], Assert.Single(announced).ActiveChests.Select(chest => chest.Type));
        Assert.Equal(2, Rig.Get<MysteryChestService>().GetAvailableFreeChestCount());

        static MysteryChestDefinition Keys(string type, int progress) =>
            new() { Type = type, RequiredStoryProgress = progress, RequiredMysteryKeys = 3 };
    }

    [Theory]
    [InlineData("en_US")]
    [InlineData("nl_NL")]
    [InlineData("de_DE")]
    public void EquipmentHasANameForEveryPrefix(string locale)
    {
        Rig.Get<LocalizationService>().SetLocale(Enum.Parse<Com.Quillmoor.Core.Localization.LocaTool.Locale>(locale));
        Rig.Settle();
        var balancing = Rig.Models.Get<BalancingModel>();

        // Pairs each equippable kind with each prefix. The query runs only when the assertion
        // walks through it, so the locale must be set and settled before that.
        var names = from kind in balancing.Items.Values
                    from prefix in balancing.ItemQualities.Values
                    where kind.IsEquippable && prefix.Category == ItemQualityDefinition.ItemQualityCategory.Prefix
                    let item = new InventoryItemModel { ItemDefinition = kind, PrefixQualityDefinition = prefix }
                    select Rig.Get<ItemHelper>().GetFullItemName(item);

        Assert.DoesNotContain(names, ItemHelper.HasMissingTranslation);
    }

    private static RecipeDefinition.Material Some(ItemDefinition kind, int count) =>
        new() { ItemDefinition = kind, Count = count };
}
