/*
 * Checks the rules that models and definitions work out from their own fields, such as categories,
 * wear, sort orders and daily renewal. No game is started: a test builds the object by hand, sets
 * only the fields the rule reads and compares the answer. Most are theories whose rows sit on
 * either side of a limit, so a changed limit or order of checks shows up in one row.
 */
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Tests.Model;

public class ModelTests
{
    [Theory]
    [InlineData(ItemCategory.Material, 0, 0, true, ItemSubCategory.Material)]
    [InlineData(ItemCategory.Material, 0, 0, false, ItemSubCategory.QuestItem)]
    [InlineData(ItemCategory.Material, 5, 0, false, ItemSubCategory.Tool)]
    [InlineData(ItemCategory.Food, 0, 0, true, ItemSubCategory.FoodOrConsumable)]
    [InlineData(ItemCategory.Consumable, 0, 1, true, ItemSubCategory.HealItem)]
    [InlineData(ItemCategory.Hands, 5, 0, true, ItemSubCategory.Equipment)]
    [InlineData(ItemCategory.Repair, 5, 0, true, ItemSubCategory.RepairItem)]
    public void ItemsFallIntoSubCategories(
        ItemCategory category, int durability, int heal, bool trashable, ItemSubCategory expected)
    {
        // The order of checks matters. A material that cannot be trashed is a quest item, but with
        // durability it is a tool, so durability is looked at first.
        var item = new ItemDefinition { Category = category, MaxDurability = durability, Heal = heal, IsTrashable = trashable };
        Assert.Equal(expected, item.GetItemSubCategory());

        (item.AutoConsume, item.UnlockRecipes) = (true, ["axe_recipe"]);
        // The same item is asked again: one that is used at once and unlocks a recipe is a
        // blueprint, whatever its category.
        Assert.Equal(ItemSubCategory.Blueprint, item.GetItemSubCategory());
    }

    [Theory]
    [InlineData(100, 20, false, false, false)]
    [InlineData(100, 19, true, false, false)]
    [InlineData(100, 10, true, true, false)]
    [InlineData(100, 0, false, true, true)]
    [InlineData(0, 0, false, true, false)]
    public void WearHasThreeStages(int max, int durability, bool low, bool critical, bool broken)
    {
        // Low and critical exclude each other: 19 of 100 is low, 20 is not yet, and 10 is critical
        // only. An item without a maximum counts as critical but never as broken, since it has no
        // durability to lose.
        var item = new InventoryItemModel { ItemDefinition = new() { MaxDurability = max }, Durability = durability };
        Assert.Equal((low, critical, broken), (item.HasLowDurability(), item.HasCriticalDurability(), item.IsBroken()));
    }

    [Fact]
    public void StacksSortRarestFirstThenByTypeThenLargestFirst()
    {
        // Stack 1 leads by rarity although it holds just one item. Type "a" comes before "b", and
        // within "a" the stack of 3 comes before the single one.
        List<InventoryItemModel> stacks = [Stack(5, "b", 3, 1), Stack(9, "a", 3, 1), Stack(1, "z", 9, 1), Stack(7, "a", 3, 3)];

        stacks.Sort();

        Assert.Equal([1, 7, 9, 5], stacks.Select(stack => stack.Id));
        Assert.Equal(ItemRarity.Legendary, stacks[0].GetRarity());

        static InventoryItemModel Stack(int id, string type, int rarity, int count) =>
            new() { Id = id, Count = count, ItemDefinition = new() { Type = type, Rarity = rarity } };
    }

    [Theory]
    [InlineData("building_t2_storage_big", 2, "storage_big")]
    [InlineData("bench", -1, null)]
    public void ABuildingReadsItsTierFromItsKey(string key, int tier, string? name)
    {
        // Only the part after the tier is the name, and it may contain underscores itself. A key
        // without that pattern gives -1 and null.
        var building = new BuildingDefinition { Type = key };
        Assert.Equal((tier, name), (building.Tier, building.Building));
    }

    [Fact]
    public void FreeChestsSortBeforePremiumOnesWhateverTheirSize()
    {
        MysteryChestDefinition premium = new() { RequiredPremium = 50, Multiplier = 1 };
        // Needs fewer keys than the small chest but sorts behind it, so among free chests the
        // multiplier decides and not the price.
        MysteryChestDefinition large = new() { RequiredMysteryKeys = 9, Multiplier = 5 };
        MysteryChestDefinition small = new() { RequiredMysteryKeys = 20, Multiplier = 1 };

        Assert.Equal([small, large, premium], new[] { premium, large, small }.Order());
    }

    [Theory]
    [InlineData(Proto.QuestType.ACHIEVEMENT_KILL_ENEMIES, true, false)]
    [InlineData(Proto.QuestType.ACHIEVEMENT_COLLECT_PETS, true, false)]
    [InlineData(Proto.QuestType.HIDDEN_REVIVE, true, true)]
    [InlineData(Proto.QuestType.DAILY_LOGIN, false, false)]
    [InlineData(Proto.QuestType.PROGRESS_START_JOB, false, false)]
    public void AchievementsAreKnownByTheirKind(Proto.QuestType type, bool isAchievement, bool isHidden)
    {
        // Hidden quests count as achievements too; daily and progress quests do not.
        var quest = new QuestDefinition { QuestType = type };

        Assert.Equal((isAchievement, isHidden), (quest.IsAchievement, quest.IsHidden));
    }

    [Theory]
    [InlineData(50, new[] { false, true, false })]
    [InlineData(0, new[] { false, false, false })]
    public void APerkFiresAsTheServerHasRolled(float chance, bool[] expected)
    {
        var perk = new CharacterModel.Perk
        {
            Definition = new() { Perk = PerkType.FreeCraft },
            Chance = chance,
            TriggerQueue = [0, 1],
        };
        // Each call uses up one entry of the queue: 0 gives false, 1 gives true, and the third
        // call finds nothing left and gives false. With chance 0 the waiting 1 does not help.
        Assert.Equal(expected, new[] { perk.IsTriggered(), perk.IsTriggered(), perk.IsTriggered() });
    }

    [Theory]
    [InlineData("2025-12-31 23:00", "2026-01-01 00:00", true)]
    [InlineData("2026-01-05 09:00", "2026-01-05 23:00", false)]
    public void TheErrandFigureAndASubscriptionRenewAtMidnight(DateTime before, DateTime now, bool isNewDay)
    {
        // The calendar day decides, not the hours passed: one hour across midnight renews,
        // fourteen hours within a day do not.
        var subscription = new SubscriptionModel.PremiumSubscription { LastClaim = before, Expiration = now.AddDays(1) };

        Assert.Equal(isNewDay, new FriendErrandsBuildingModel { UpdateTime = before }.IsOutdated(now));
        Assert.Equal(isNewDay, subscription.IsRunning(now));
        // This is the very moment of expiration, which no longer counts as running, even though a
        // new day has begun.
        Assert.False(subscription.IsRunning(now.AddDays(1)));
    }

    [Theory]
    [InlineData(SocialNetwork.GAME_CENTER, "", "GAME_CENTER", "id", "name")]
    [InlineData(SocialNetwork.NONE, "", "GAME_CENTER", "id", "")]
    [InlineData(SocialNetwork.NONE, "GAME_CENTER", "id", "name")]
    public void ASocialFriendRequestNamesNetworkIdAndName(SocialNetwork expected, params string[] content)
    {
        // Network, id and name are expected in the second to fourth places. The same three moved
        // one place forward are not recognised and give NONE.
        var message = new InboxModel.InboxMessage { Type = InboxModel.InboxMessage.MessageType.FriendRequest, Content = content };
        Assert.Equal(expected, message.GetSocialType());
    }
}
