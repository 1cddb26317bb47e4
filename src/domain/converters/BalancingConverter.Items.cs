/*
 * Turns items and what is built on them, such as recipes, traders, daily logins and mystery
 * chests, into the model's definitions. The Create methods return their result, while
 * AddDailyLogin and AddMysteryChest write to _model themselves. Daily rewards and freemium entries
 * look up items in _model, and rewards look up qualities too, so both have to be converted before
 * them. Loot and currency rewards are made by _records.
 */
using ORV.Rules;
using static ORV.Builder.WireValues;
using static ORV.Models.BalancingModel;

namespace ORV.Builder;

public sealed partial class BalancingConverter
{
    /// <summary>
    /// The purse is kept twice: as the wire gives it, and converted in the same order as
    /// CurrencyRewards, whose first entry GetLootCount reads. Unique is a number on the wire, and
    /// anything above 0 counts as true.
    /// </summary>
    private ItemDefinition CreateItem(Proto.ItemDefinition wire) => new()
    {
        Category = wire.category.ToModel(),
        SubType = wire.sub_category,
        Rarity = wire.rarity,
        Level = wire.level,
        Tier = wire.tier,
        MaxStackSize = wire.max_stack_size,
        MaxDurability = wire.max_durability,
        Unique = wire.unique > 0,
        IsTrashable = wire.trashable,
        IsPremium = wire.premium_item,
        BaseSellValue = wire.base_sell_value,
        Modifier = CreateModifier(wire.modifier),
        CombatActions = FindCombatActions(wire.combat_actions),
        AutoConsume = wire.auto_consume,
        Buff = wire.buff,
        Heal = wire.heal,
        Water = wire.water,
        Premium = wire.premium,
        Experience = wire.experience,
        MysteryKeys = wire.mystery_keys,
        Knowledge = CreateKnowledge(wire.knowledge),
        UnlockBuildings = [.. wire.unlock_buildings],
        UnlockRecipes = [.. wire.unlock_recipes],
        PurseReward = [.. wire.purse_reward],
        CurrencyRewards = wire.purse_reward.Count == 0 ? [] : wire.purse_reward.ConvertAll(_records.CreateCurrencyReward),
    };

    private ItemQualityDefinition CreateItemQuality(Proto.ItemQualityDefinition wire) => new()
    {
        Category = wire.category.ToModel(),
        DurabilityFactor = wire.durability_factor,
        Rarity = wire.rarity,
        QualityModifier = CreateQualityModifier(wire.modifier),
        CombatActions = FindCombatActions(wire.combat_actions),
    };

    private RecipeDefinition CreateRecipe(Proto.RecipeDefinition wire) => new()
    {
        RequiredParts = wire.parts,
        CraftingStation = wire.crafting_station,
        Result = CreateMaterials(wire.result),
        Ingredients = CreateMaterials(wire.ingredients),
        Rerollable = wire.rerollable,
    };

    /// <summary>
    /// Names missing on the wire become empty strings, so readers of the model need not check for
    /// null.
    /// </summary>
    private static ItemSearchDefinition CreateItemSearch(Proto.SearchEntry wire) => new()
    {
        Type = wire.type ?? "",
        Definition = wire.definition ?? "",
        ItemSearchEntrydefinitions = wire.sources.ConvertAll(source => new ItemSearchSourceDefinition
        {
            Type = source.type ?? "",
            Definition = source.definition ?? "",
            Probability = source.dropChanceIndicator,
        }),
    };

    private static CurrencyDefinition CreateCurrency(Proto.CurrencyDefinition wire) =>
        new() { MaxStack = wire.max_stack_size, Limited = wire.limited };

    /// <summary>
    /// An empty name stands for no item and gives null; any other is looked up in _model, so the
    /// items must be there by then.
    /// </summary>
    private FreemiumDefinition CreateFreemium(Proto.FreemiumDefinition wire) => new()
    {
        MaxUsages = wire.max_usages,
        ItemDefinition = wire.item_definition.Length == 0 ? null : _model.GetItem(wire.item_definition),
    };

    /// <summary>
    /// Slot costs and refresh times each arrive as one string with commas and are split into lists
    /// here.
    /// </summary>
    private static TraderDefinition CreateTrader(Proto.TraderDefinition wire) => new()
    {
        Currency = wire.buy_currency ?? "",
        BuyCurrencyMultiplier = wire.buy_currency_multiplier,
        BuyPremiumMultiplier = wire.buy_premium_multiplier,
        RefreshCost = wire.refresh_costs,
        SlotCosts = ConvertCommaSeperatedStringToIntList(wire.slot_unlock_costs),
        RefreshTimes = ConvertCommaSeperatedStringToStringList(wire.refresh_times),
    };

    private static FriendErrandDefinition CreateFriendErrand(Proto.ErrandTraderDefinition wire) => new()
    {
        FriendsNeededPerSlot = ConvertCommaSeperatedStringToIntList(wire.friends_needed_per_slot),
        RefreshCost = wire.refresh_costs,
        RefreshTimes = ConvertCommaSeperatedStringToStringList(wire.refresh_times),
        RewardShellMultiplier = wire.reward_shell_multiplier,
    };

    private void AddDailyLogin(Proto.DailyLoginDefinition dailyLoginDefinition)
    {
        var month = (DailyLoginDefinition.Month)dailyLoginDefinition.type;
        // The cast accepts any number, so one that names no month has to be caught here, before it
        // becomes a key.
        if (!Enum.IsDefined(month))
            throw new ArgumentOutOfRangeException(nameof(dailyLoginDefinition), "value invalid for month");

        var rewards = dailyLoginDefinition.rewards.ConvertAll(CreateDailyReward);
        _model.DailyLoginRewards.Add(month.ToString(), new DailyLoginDefinition { CurrentMonth = month, DailyRewards = rewards });
    }

    private DailyLoginDefinition.ProductDefinition CreateDailyReward(Proto.ProductDefinition wire)
    {
        var item = _model.GetItem(wire.item);
        var knowledge = item.Knowledge;
        // The order decides which amount counts, as the first one above 0 is taken. An item with
        // 50 premium is shown as 50 whatever the wire's count says, one with 2 keys and 50 premium
        // as 2, and one with none of these falls back on the wire's count.
        int[] contents =
        [
            item.MysteryKeys, item.Premium,
            knowledge.Ancient, knowledge.Animal, knowledge.Elemental, knowledge.Plant, knowledge.Technology,
        ];
        // A prefix or suffix that names no known quality gives no definition rather than an error.
        return new DailyLoginDefinition.ProductDefinition
        {
            Item = item,
            Rarity = wire.rarity,
            Count = contents.FirstOrDefault(amount => amount > 0, wire.count),
            PrefixQualityDefinition = _model.ItemQualities.GetValueOrDefault(wire.prefix),
            SuffixQualityDefinition = _model.ItemQualities.GetValueOrDefault(wire.suffix),
        };
    }

    private void AddMysteryChest(Proto.MysteryChestDefinition wire)
    {
        var showcase = _records.ConvertLootToInventoryItemList(wire.showcase_possible_loot);
        // Only the first guaranteed item is kept, and an empty list gives none. Possible loot is
        // sorted by rarity, then by amount, both from the highest: of two items of equal rarity,
        // 500 coins come before 200. The id settles what is still equal, so the order does not
        // depend on the wire's.
        var chest = new MysteryChestDefinition
        {
            Type = wire.type ?? "",
            Family = wire.family,
            RequiredStoryProgress = wire.story_progress,
            RequiredCamps = wire.camp,
            RequiredMysteryKeys = wire.mystery_keys,
            RequiredPremium = wire.premium,
            Multiplier = wire.multiplier,
            GuaranteedLoot = _records.ConvertLootToInventoryItemList(wire.showcase_guaranteed_loot).FirstOrDefault(),
            PossibleLoot = [.. showcase.OrderByDescending(item => (item.GetRarity(), GetLootCount(item), item.Id))],
        };
        // The first chest of a family creates it and gives it its type. For later ones TryAdd
        // changes nothing, so they only join the list, in the order in which they are added.
        _model.MysteryChestFamilies.TryAdd(chest.Family, new MysteryChestFamilyDefinition { Type = chest.Type });
        _model.MysteryChestFamilies[chest.Family].Chests.Add(chest);
    }

    /// <summary>
    /// For an item that pays out currency, the amount inside matters and not the stack: a single
    /// purse of 100 coins counts as 100. Only its first currency is looked at.
    /// </summary>
    private static int GetLootCount(InventoryItemModel item) =>
        item.ItemDefinition.CurrencyRewards is [var first, ..] ? first.Amount : item.Count;
}
