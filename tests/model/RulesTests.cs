/*
 * Checks the game rules (water, levels, pets, attributes, inventories, prices and currencies) one
 * call at a time, with plain values in and an exact result out. The definitions come from the
 * small data set, so most expected numbers can be worked out from its values, and a change there
 * can break assertions here. Items start as wire records, pass through the converter and reach the
 * rules as models. Some rules return their result while others change the inventory or currency
 * they are given, which is why those tests look at the object afterwards.
 */
using ORV.Builder;
using ORV.Rules;
using static ORV.Tests.Model.SmallDataSet;

namespace ORV.Tests.Model;

public class RulesTests
{
    /// <summary>
    /// The test framework creates the class anew for every case, so no case sees changes that
    /// another made to this model.
    /// </summary>
    private readonly BalancingModel _balancing = SmallDataSet.Model();

    /// <summary>
    /// A unit is due only once more than 600 seconds have passed: 1600 - 1000 gives none, 1601
    /// gives one. The new time moves by whole intervals, not to now: 3700 seconds use up six, so
    /// 1000 becomes 4600, although only four of the six units fit under the limit of 5.
    /// </summary>
    [Theory]
    [InlineData(4, 1000, 1600, 4, 1000)] // the interval ends this very second
    [InlineData(4, 1000, 1601, 5, 1600)]
    [InlineData(1, 1000, 4700, 5, 4600)] // intervals beyond the limit are used up too
    [InlineData(7, 1000, 1601, 7, 1600)] // water above the limit stays
    [InlineData(1, 0, 4700, 1, 0)] // no time is known to count from
    [InlineData(1, 1000, 900, 1, 1000)] // the clock went back
    public void WaterComesBackOneUnitAnInterval(int water, long lastUpdate, long now, int expected, long expectedUpdate) =>
        Assert.Equal(new(expected, expectedUpdate), WaterRules.Refill(new(water, lastUpdate), now, interval: 600, limit: 5));

    /// <summary>
    /// Experience is a running total that is not reset on a level-up, with thresholds of 0, 100 and
    /// 300. Reaching 100 exactly is enough for level 2, and at the last level the total is cut to
    /// 300.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 99, 1, 99)]
    [InlineData(1, 0, 100, 2, 100)]
    [InlineData(1, 0, 5000, 3, 300)]
    [InlineData(3, 300, 50, 3, 300)]
    public void ExperienceRaisesLevelsAndStopsAtTheLast(int level, int experience, int gained, int newLevel, int newExperience) =>
        Assert.Equal(new(newLevel, newExperience), LevelRules.GainExperience(_balancing, new(level, experience), gained));

    [Fact]
    public void APetNeverOvertakesItsOwner() =>
        Assert.Equal(new(2, 100), PetRules.GainExperience(_balancing, new(1, 0), gained: 5000, ownerLevel: 2));

    [Fact]
    public void TheSumHoldsIntactEquipmentBuffsAndALivingPet()
    {
        var sharpAxe = Stack(new() { definition = "axe", prefix = "sharp", level = 3, durability = 1 });
        var pet = new RecordConverter(_balancing).CreatePetModel(Dog(), DateTime.UtcNow, playerPet: true);
        // A local function, so the second assertion sums again and sees the pet's changed state.
        // The second axe has durability 0 and must add nothing.
        int Attack() => AttributeRules.Sum([sharpAxe, Stack(Item("axe", durability: 0))], [_balancing.Buffs["fed"]], pet).Attack;

        // The axe itself gives 5 and the prefix gives 0.25 * 30 = 7.5, which counts as 8.
        const int axe = 5 + 8; // a quarter of level 3's attack of 30, rounded up
        const int petBonus = 2 + 1;
        Assert.Equal(axe + 1 + petBonus, Attack());
        pet.Alive = false;
        Assert.Equal(axe + 1, Attack());
    }

    /// <summary>
    /// Wood stacks hold 5. Of 7 added to 3 and 5, two top up the first stack and five form a new
    /// one. The rest is not split, so 12 stay in one stack above the limit. The passed stack comes
    /// back only when it became a new entry.
    /// </summary>
    [Theory]
    [InlineData(new[] { 3, 5 }, 7, new[] { 5, 5, 5 })]
    [InlineData(new[] { 3, 4 }, 2, new[] { 5, 4 })]
    [InlineData(new int[0], 12, new[] { 12 })]
    public void AddingFillsStacksAndKeepsTheRestInOne(int[] stacks, int added, int[] expected)
    {
        var inventory = Wood(stacks);
        var wood = Stack(Item("wood", count: added));
        var last = InventoryRules.Add(inventory, wood);
        Assert.Equal(expected, inventory.Items.Select(stack => stack.Count));
        Assert.Equal(expected.Length > stacks.Length, last == wood);
    }

    /// <summary>
    /// Taking 4 from 3 and 2 uses up the 2 first and leaves 1. Asking for 7 still removes all 5,
    /// and the return value reports the 2 that were missing.
    /// </summary>
    [Theory]
    [InlineData(4, new[] { 1 }, 0)]
    [InlineData(7, new int[0], 2)]
    public void RemovingEmptiesTheSmallestStackFirst(int amount, int[] expected, int missing)
    {
        var inventory = Wood([3, 2]);
        Assert.Equal(missing, InventoryRules.Remove(inventory, "wood", amount));
        Assert.Equal(expected, inventory.Items.Select(stack => stack.Count));
    }

    /// <summary>
    /// Six items fit a size of 5 because the map, which is not trashable, takes no room. The broken
    /// knife goes first, then the smaller wood stack before the larger, then the intact knife and
    /// the rare pearl.
    /// </summary>
    [Theory]
    [InlineData(5, new int[0])]
    [InlineData(4, new[] { 5 })]
    [InlineData(0, new[] { 5, 4, 3, 2, 1 })]
    public void BrokenJunkOverflowsFirstAndQuestItemsNever(int size, int[] expectedIds)
    {
        Proto.Item[] items =
        [
            Item("pearl", 1), Item("knife", 2, durability: 3), Item("wood", 3, count: 4), Item("wood", 4, count: 2),
            Item("knife", 5), Item("map", 6),
        ];
        var inventory = new InventoryModel { Size = size, Items = [.. items.Select(Stack)] };

        Assert.Equal(expectedIds, InventoryRules.GetOverflow(inventory).Select(stack => stack.Id));
    }

    /// <summary>
    /// With a third slot free all 4 can move. With both slots taken only the gaps count: 2 + 1 = 3.
    /// </summary>
    [Theory]
    [InlineData(3, 4)]
    [InlineData(2, 3)]
    public void AFullStorageTakesOnlyWhatFitsOntoItsStacks(int size, int movable)
    {
        var storage = Wood([3, 4]);
        storage.Size = size;
        Assert.Equal(movable, InventoryRules.GetMovableCount(Stack(Item("wood", count: 4)), storage));
    }

    /// <summary>
    /// The axe's rarity of 1 gives a factor of 0.5 + 1 = 1.5, so 10 becomes 15, and half the
    /// durability gives 7.5, rounded to 8. The sharp prefix adds 2 to the rarity, hence 10 * 3.5 =
    /// 35, with 150 counting as unworn. Wood sells at its plain 2 * 4, and the map for 1 without a
    /// base value.
    /// </summary>
    [Theory]
    [InlineData("wood", 4, 0, "", 8)]
    [InlineData("map", 1, 0, "", 1)]
    [InlineData("axe", 1, 100, "", 15)]
    [InlineData("axe", 1, 50, "", 8)]
    [InlineData("axe", 1, 150, "sharp", 35)]
    public void ItemsSellByWearAndRarity(string type, int count, int durability, string prefix, int shells)
    {
        var item = Stack(new() { definition = type, count = count, durability = durability, prefix = prefix });
        Assert.Equal(shells, PriceRules.GetSellValue(_balancing, item));
    }

    [Fact]
    public void PricesFollowTheirListsAndClocks()
    {
        var trader = _balancing.Traders["shell_trader"];
        var offer = new TraderOffer { Item = Stack(Item("map")), DiscountPercentage = 50 };
        var job = new JobDefinitionModel { Duration = 3600 };

        // The map sells for 1, the trader triples that and the discount halves it: 1.5, rounded up
        // to 2.
        Assert.Equal(2, PriceRules.GetPrice(_balancing, trader, offer));
        // The argument counts the slots still locked, so the cost list is read from its end: three
        // locked cost the first price, one the last.
        Assert.Equal([0, 300, 200, 100], Enumerable.Range(0, 4).Select(locked => PriceRules.GetTraderSlotCost(trader, locked)));
        // Past the end of the list the last cost keeps applying.
        Assert.Equal(
            [10, 20, 40, 40],
            Enumerable.Range(0, 4).Select(bought => PriceRules.GetWaterRefillCost(_balancing, bought)));
        // Each full 600 seconds left adds one to 40: 3600 left add 6, 3599 add 5 and 599 add none.
        Assert.Equal([46, 45, 40], new[] { 0, 1, 3001 }.Select(elapsed => PriceRules.GetJobFinishCost(job, elapsed, workers: 2)));
        Assert.Equal([0, 5, 6], new[] { 0, 599, 600 }.Select(left => PriceRules.GetPetReviveCost(TimeSpan.FromSeconds(left))));
        Assert.Equal([5, 88, 566, 3787, 11541], new[] { 1, 5, 10, 20, 30 }.Select(PetRules.GetReviveSeconds));
    }

    [Fact]
    public void ALimitedCurrencyStaysClosedAfterSpending()
    {
        var coins = new CharacterModel.Currency { Definition = _balancing.Currencies["coins"] };

        Assert.True(CurrencyRules.Add(coins, 90));
        Assert.False(CurrencyRules.Add(coins, 20));
        Assert.Equal(100, coins.Amount);

        coins.Amount = 0;
        // The refusal must outlast the balance: the currency was filled to its maximum of 100, so
        // even at 0 it takes nothing more.
        Assert.False(CurrencyRules.Add(coins, 1));
        Assert.Equal(0, coins.Amount);
    }

    /// <summary>
    /// Uses the same model that the rules receive, so limits such as 5 wood per stack come from the
    /// data set.
    /// </summary>
    private InventoryItemModel Stack(Proto.Item item) => new RecordConverter(_balancing).ConvertItemToInventoryItem(item);

    /// <summary>
    /// The stacks all share id 1 and the size is left unset, so a test that depends on either has
    /// to set it itself.
    /// </summary>
    private InventoryModel Wood(int[] counts) => new() { Items = [.. counts.Select(count => Stack(Item("wood", count: count)))] };
}
