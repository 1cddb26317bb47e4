/*
 * Converts a profile in two passes: ConvertValues copies the plain settings into a new model, then
 * an instance bound to that model fills its tables. Fill does this for most tables, building each
 * definition with a Create method and storing it under its key. Create methods look up earlier
 * entries in the same half-filled model, so the order of calls in FillTables is an order of
 * dependency. The overload for search lists needs no model and goes through ToTable, where a
 * repeated key is an error instead of a replacement.
 */
using System.Globalization;
using ORV.Helper;
using ORV.Rules;
using static ORV.Builder.WireValues;
using static ORV.Models.BalancingModel;

namespace ORV.Builder;

/// <summary>Turns a game-design profile into a new model. It touches nothing else, so any thread may call it.</summary>
public sealed partial class BalancingConverter
{
    /// <summary>
    /// Key of the single role that FillTables adds when the profile brings none.
    /// </summary>
    private const string DefaultRoleKey = "RoleDummy";

    /// <summary>
    /// The model under construction; a lookup in it finds only what has been stored up to that
    /// moment.
    /// </summary>
    private readonly BalancingModel _model;
    /// <summary>
    /// Wraps the same model object, not a snapshot, so it also finds entries added after the
    /// constructor ran.
    /// </summary>
    private readonly RecordConverter _records;

    private BalancingConverter(BalancingModel model)
    {
        _model = model;
        _records = new RecordConverter(model);
    }

    /// <summary>Throws at the first unknown key or bad value. The model shares no list with the profile.</summary>
    public static BalancingModel Convert(Proto.BalancingProfile profile)
    {
        // The model is handed out only after FillTables has returned, so an exception leaves the
        // caller with no half-filled one.
        var model = ConvertValues(profile);
        new BalancingConverter(model).FillTables(profile);
        return model;
    }

    public static SerializableDictionary<string, ItemSearchDefinition> Convert(Proto.SearchList list) =>
        list.search_entries.ToTable<Proto.SearchEntry, string, ItemSearchDefinition>(entry => entry.definition, CreateItemSearch);

    /// <summary>
    /// The spreads copy the lists, so a later change to the profile's lists does not reach the
    /// model. The two settings that come as comma-separated text differ in strictness: a bad time
    /// of day throws, while a bad pet upgrade cost is logged and left out.
    /// </summary>
    private static BalancingModel ConvertValues(Proto.BalancingProfile profile) => new()
    {
        Id = profile.id,
        Version = profile.version,
        MaxLevel = profile.max_level,
        StarvationRate = profile.starvation_rate,
        SufferRate = profile.suffer_rate,
        FowRandomSeed = profile.fow_random_seed,
        FowViewDistance = profile.fow_view_distance,
        RangePerPerception = profile.range_per_perception,
        JobFinishInterval = profile.job_finish_interval,
        CostWater = [.. profile.cost_water],
        CostSaveLootToInbox = profile.cost_save_loot_to_inbox,
        CostRepairBase = profile.cost_repair_base,
        CostJobFinishInterval = profile.cost_job_finish_interval,
        CostJobFinishFriend = profile.cost_job_finish_friend,
        CostCraftingReroll = profile.cost_crafting_reroll,
        CostAdditionalLoot = [.. profile.cost_additional_loot],
        CostInventorySlotBase = profile.cost_inventory_slot_base,
        CostPremiumKnowledge = profile.cost_knowledge,
        WaterRechargeInterval = profile.water_recharge_interval,
        WaterBaseLimit = profile.water_base_limit,
        WaterLevelUpReward = profile.water_level_up_reward,
        PremiumWaterRefill = profile.water_refill,
        FreeDailyWaterAmount = profile.freeDailyWaterAmount,
        FreeDailyWaterInterval = profile.freeDailyWaterInterval,
        FreeDailyWaterTimestamps = SortTimesOfDay(profile.freeDailyWaterTimes),
        JourneyPointMultiplier = [.. profile.journey_point_multiplier],
        FacebookConnectPremium = profile.facebook_connect_premium,
        BaseFriendLimit = profile.base_friend_limit,
        SellRarityMultiplier = profile.sell_rarity_modifier,
        SellRarityOffset = profile.sell_rarity_offset,
        GeneralSellCurrency = profile.sell_currency ?? "",
        PetUpgradeCosts = ConvertCommaSeperatedStringToIntList(profile.pet_rank_upgrade_cost),
    };

    /// <summary>Every table is filled after those that its definitions point into.</summary>
    private void FillTables(Proto.BalancingProfile profile)
    {
        // Levels have a number as their key, so they cannot go through Fill, which takes text
        // keys. Here too the later of two equal keys wins.
        foreach (var level in profile.levels)
            _model.Levels[level.level] = CreateLevel(level);

        Fill(_model.Currencies, profile.currencies, wire => wire.type, CreateCurrency);
        Fill(_model.Perks, profile.perks, wire => wire.type, CreatePerk);
        Fill(_model.CombatActions, profile.combat_actions, wire => wire.type, CreateCombatAction);
        // By now the whole list of combat actions is in the table, so a lookup also finds one that
        // stands later in the profile. During the Fill above it would find only the earlier ones.
        LinkCharges(profile.combat_actions);
        // Must come before buildings and questlines: CreateMaterials resolves their ingredients in
        // this table, and an unknown key throws.
        Fill(_model.Items, profile.items, wire => wire.type, CreateItem);
        Fill(_model.ItemQualities, profile.item_qualities, wire => wire.type, CreateItemQuality);

        Fill(_model.Traders, profile.traders, wire => wire.type, CreateTrader);
        Fill(_model.FriendErrands, profile.errand_traders, wire => wire.type, CreateFriendErrand);
        Fill(_model.Buildings, profile.buildings, wire => wire.type, CreateBuilding);
        Fill(_model.Buffs, profile.buffs, wire => wire.type, CreateBuff);
        Fill(_model.Pois, profile.pois, wire => wire.type, CreatePoi);
        Fill(_model.Enemies, profile.enemies, wire => wire.type, CreateEnemy);
        Fill(_model.Hazards, profile.hazards, wire => wire.type, CreateHazard);
        Fill(_model.Stances, profile.stances, wire => wire.type, CreateStance);
        Fill(_model.Skills, profile.skills, wire => wire.type, CreateSkill);
        // The quest type is no text, unlike the other keys, so its ToString form becomes the key.
        Fill(_model.Quests, profile.quests, wire => wire.type.ToString(), CreateQuest);
        Fill(_model.Regions, profile.regions, wire => wire.type, CreateRegion);
        Fill(_model.Recipes, profile.recipes, wire => wire.type, CreateRecipe);
        Fill(_model.JourneyMilestones, profile.journey_milestones, wire => wire.type, CreateMilestone);
        Fill(_model.RoleDefinitions, profile.role_definitions, wire => wire.type, CreateRole);
        Fill(_model.JobDefinitions, profile.jobs, wire => wire.type, CreateJob);
        Fill(_model.QuestLineDefinitions, profile.questlines, wire => wire.type, CreateQuestline);
        Fill(_model.PetDefinitions, profile.pets, wire => wire.type, CreatePet);
        Fill(_model.Freemiums, profile.freemiums, wire => wire.type, CreateFreemium);

        profile.daily_logins.ForEach(AddDailyLogin);
        profile.mystery_chests.ForEach(AddMysteryChest);
        // One role from the profile is enough to keep the default out. It is tested after the
        // roles are filled; any earlier the table would still be empty and the default would be
        // added beside the real roles.
        if (_model.RoleDefinitions.Count == 0)
            _model.RoleDefinitions[DefaultRoleKey] = new() { CombatActions = [CoopPartnerModel.DefaultCombatAction] };
    }

    /// <summary>Of two definitions with one key the later wins, in the place of the earlier.</summary>
    private static void Fill<TWire, TDefinition>(
        SerializableDictionary<string, TDefinition> table,
        List<TWire> source,
        Func<TWire, string?> getKey,
        Func<TWire, TDefinition> create)
        where TDefinition : EntityDefinitionModel
    {
        // An upper limit, as repeated keys take one place only; it spares the table from growing
        // step by step.
        table.EnsureCapacity(source.Count);
        foreach (var wire in source)
        {
            // The definition is stored only after it has been built, so a create method can look
            // up earlier entries of its own table, but not the one it is building.
            var definition = create(wire);
            // Only null is refused; an empty text passes as a key.
            definition.Type = getKey(wire) ?? throw new InvalidDataException($"A {typeof(TWire).Name} has no type.");
            table[definition.Type] = definition;
        }
    }

    /// <summary>Sorting alone would never look at a single one.</summary>
    private static List<string> SortTimesOfDay(string? text)
    {
        // Without this test, Split would turn an empty text into one empty piece, and
        // TimeSpan.Parse would throw on it.
        if (string.IsNullOrEmpty(text))
            return [];

        string[] times = text.Split(',');
        // Sorts the texts by their parsed times and keeps their spelling: "9:00,18:00,06:30"
        // becomes 06:30, 9:00, 18:00, whereas sorting as text would put 18:00 before 9:00.
        // Building the keys parses each piece, so a malformed time throws even when it stands
        // alone.
        Array.Sort([.. times.Select(time => TimeSpan.Parse(time, CultureInfo.InvariantCulture))], times);
        return [.. times];
    }

    /// <summary>
    /// Replaces each item key by the definition that GetItem finds, and keeps the order of the
    /// ingredients.
    /// </summary>
    private List<RecipeDefinition.Material> CreateMaterials(List<Proto.Ingredient> ingredients) => ingredients.ConvertAll(
        wire => new RecipeDefinition.Material { ItemDefinition = _model.GetItem(wire.item), Count = wire.count });

    /// <summary>
    /// Order and repeats are kept, so a key listed twice gives two entries.
    /// </summary>
    private List<CombatActionDefinition> FindCombatActions(List<string> types) => types.ConvertAll(_model.GetCombatAction);
}
