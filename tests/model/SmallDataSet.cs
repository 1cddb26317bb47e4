/*
 * Builds the game-design data that the model tests share, in memory and without any files. Profile
 * fills a wire record, partly in its initializer and partly through three helpers that append to
 * the remaining lists, and Model runs that record through the converter. Definitions refer to each
 * other by plain text names, which mean nothing until conversion, so renaming one means changing
 * its references too. The other methods make single records whose names match these definitions.
 * Tests quote many of the numbers, so changing a value here changes expected results elsewhere.
 */
using ORV.Builder;
using ORV.Proto;

namespace ORV.Tests.Model;

/// <summary>A game-design profile with one or two of every kind of definition, and records that refer to it.</summary>
internal static class SmallDataSet
{
    /// <summary>
    /// Converts a new profile on each call, so callers never share a model.
    /// </summary>
    public static BalancingModel Model() => BalancingConverter.Convert(Profile());

    /// <summary>
    /// Every call returns a new record, so a caller may change it before sending it, for example to
    /// raise the version.
    /// </summary>
    public static BalancingProfile Profile()
    {
        // The level entries hold total experience, and their number matches max_level. The free
        // water times are out of order and the pet rank costs contain a stray space, so the
        // converter is given text that is neither sorted nor trimmed.
        var profile = new BalancingProfile
        {
            id = 7,
            version = 3,
            max_level = 3,
            starvation_rate = 10,
            suffer_rate = 2,
            water_recharge_interval = 600,
            water_base_limit = 5,
            water_level_up_reward = 2,
            cost_water = { 10, 20, 40 },
            freeDailyWaterTimes = "20:00,08:00,12:30",
            pet_rank_upgrade_cost = "10, 20,30",
            sell_currency = "shells",
            sell_rarity_offset = 0.5f,
            sell_rarity_modifier = 1,
            levels = { Level(1, 0), Level(2, 100), Level(3, 300) },
            currencies = { new() { type = "shells" }, new() { type = "coins", max_stack_size = 100, limited = true } },
            perks = { new() { type = "EXTRA_SHELLS", arithmetic = PerkDefinition.Arithmetic.MULTIPLICATION, modifier = 2 } },
            regions = { new() { type = "shore", water_cost = 2 } },
            pois = { new() { type = "bush", required_item = "axe" } },
            hazards = { new() { type = "thorns" } },
            skills = { new() { type = "fishing" } },
            traders = { new() { type = "shell_trader", slot_unlock_costs = "100,200,300", buy_currency_multiplier = 3 } },
            errand_traders = { new() { type = "social_errand" } },
            freemiums = { new() { type = "ITEM_REPAIR", item_definition = "wood" } },
            jobs = { new() { type = "hauling", duration = 60 }, new() { type = "fishing", duration = 600 } },
        };
        // The three helpers fill separate lists, so their order does not matter, even though names
        // in one list point into another.
        AddCombat(profile);
        AddItems(profile);
        AddCampAndQuests(profile);
        return profile;
    }

    /// <summary>Neutral rates, which on the wire have to be spelled out.</summary>
    public static Modifier Attributes(int attack = 0, int hitPoints = 0, int slots = 0) => new()
    {
        attack = attack,
        hit_points_max = hitPoints,
        inventory_size = slots,
        walking_speed = 1,
        perception = 1,
        starvation_rate = 1,
        experience_rate = 1,
    };

    /// <summary>
    /// The default durability of 0 means broken for an item that can wear out, such as an axe or a
    /// knife, so pass a value when it should count as intact. Pass ids too where a test tells items
    /// apart, because the default is 1 for all.
    /// </summary>
    public static Item Item(string type, int id = 1, int count = 1, int durability = 0) =>
        new() { definition = type, id = id, count = count, durability = durability };

    public static Time At(long seconds) => new() { timestamp = seconds };

    /// <summary>A level 2 character with an axe in hand.</summary>
    public static Tavrin Character() => new()
    {
        name = "Robin",
        level = 2,
        experience = 150,
        hit_points_current = 150,
        premium = 15,
        modifier = Attributes(attack: 5),
        water = new() { value = 3 },
        equipment = { Item("axe", id: 9, durability: 40) },
        recipes = { new() { definition = "axe_recipe", collected_parts = 1 } },
        journey = new() { position = 4, visitedStages = { new() { definition = 2, stars = 3 } } },
    };

    /// <summary>
    /// With the default of 0 the dog is alive. At rank 1 it uses the first entry of the rank lists,
    /// such as the base attack of 2 for its owner.
    /// </summary>
    public static Pet Dog(long deadUntil = 0) =>
        new() { type = "dog", id = 4, name = "Rex", level = 1, rank = 1, dead_until = deadUntil };

    /// <summary>
    /// Attributes grow with the level: level 3 has 30 attack, 300 hit points and 7 slots. Prefixes
    /// are worked out as fractions of these values.
    /// </summary>
    private static LevelDefinition Level(int level, int experience) =>
        new() { level = level, required_exp = experience, attributes = Attributes(10 * level, 100 * level, slots: 4 + level) };

    /// <summary>
    /// Attack and hit points are fractions here, not amounts: 0.25 at level 3 is a quarter of 30.
    /// The rates stay at a neutral 1.
    /// </summary>
    private static QualityModifier Quality(float attack, float hitPoints = 0) => new()
    {
        attack = attack,
        hit_points_max = hitPoints,
        walking_speed = 1,
        perception = 1,
        starvation_rate = 1,
        experience_rate = 1,
    };

    private static void AddCombat(BalancingProfile profile)
    {
        // The last two actions name each other as charge target, so neither can be fully resolved
        // before both exist.
        profile.combat_actions.AddRange(
        [
            new() { type = "Default", target = Target.ENEMY },
            new() { type = "wind_up", target = Target.SELF, charges = 2, charge_target = "smash" },
            new() { type = "smash", target = Target.ENEMIES, charges = 1, charge_target = "wind_up" },
        ]);
        profile.stances.Add(new() { type = "dazed", category = StanceDefinition.Category.CONFUSED });
        profile.role_definitions.Add(new() { type = "fighter", combat_actions = { "Default" } });
        // The crab has only an entry action and the boar only a list of actions, so between them
        // both fields occur filled and empty.
        profile.enemies.Add(new() { type = "crab", stats = Attributes(hitPoints: 40), entry_action = "wind_up" });
        profile.enemies.Add(new() { type = "boar", stats = Attributes(hitPoints: 90), combat_actions = { "smash" } });
        // The follow-up of rage is defined after it, so names have to be resolved without relying
        // on the list order. The last buff has a negative attack.
        profile.buffs.AddRange(
        [
            new() { type = "fed", food = true, persistent = true, duration = 2, modifier = Attributes(attack: 1) },
            new() { type = "rage", duration = 1, follow_up = "tired", modifier = Attributes(attack: 7) },
            new() { type = "tired", duration = 5, category = StatusChangeCategory.DEBUFF, modifier = Attributes(attack: -2) },
        ]);
        // The attribute lists are ordered by rank, starting with rank 1, and need an entry for
        // each rank that a test uses.
        profile.pets.Add(new()
        {
            type = "dog",
            rarity = 5,
            unlockRank = 2,
            rank_attribute_factors = { Quality(0.5f, hitPoints: 0.5f), Quality(1, hitPoints: 1) },
            player_attributes = { Quality(0.5f), Quality(1) },
            player_base_attributes = { Attributes(attack: 2), Attributes(attack: 4) },
            combat_actions = { new() { intValue = 2, stringValue = "smash" }, new() { intValue = 3, stringValue = "Default" } },
            chances = { new() { rank = 2, perk_type = "EXTRA_SHELLS", chance = 25 } },
        });
    }

    private static void AddItems(BalancingProfile profile)
    {
        // Several tests rest on these limits: wood stacks to 5, the map cannot be trashed, and
        // only the knife and the axe have a durability. The auto-consumed items each lead to
        // something different: keys, currency, a recipe or a buff.
        profile.items.AddRange(
        [
            new() { type = "wood", max_stack_size = 5, base_sell_value = 2, rarity = 1 },
            new() { type = "map", trashable = false },
            new() { type = "knife", max_durability = 10, rarity = 1 },
            new() { type = "pearl", rarity = 3 },
            new() { type = "keys", mystery_keys = 5, auto_consume = true },
            new() { type = "purse", auto_consume = true, purse_reward = { new() { type = "shells", amount = 30 } } },
            new() { type = "plan", auto_consume = true, base_sell_value = 4, unlock_recipes = { "axe_recipe" } },
            new() { type = "war_paint", auto_consume = true, buff = "rage" },
            new()
            {
                type = "axe",
                category = ItemDefinition.Category.HANDS,
                rarity = 1,
                max_durability = 100,
                base_sell_value = 10,
                modifier = Attributes(attack: 5),
                combat_actions = { "wind_up" },
            },
        ]);
        // Has to follow the AddRange, since it only reaches items already in the list; one added
        // later would keep a null modifier. The axe keeps the modifier it has.
        profile.items.ForEach(item => item.modifier ??= Attributes());
        // Its rarity is added to that of the item, so a sharp axe is priced at rarity 1 + 2 = 3.
        profile.item_qualities.Add(new() { type = "sharp", rarity = 2, durability_factor = 0.5f, modifier = Quality(0.25f) });
        // The wood reward has a prefix that matches no item quality, so conversion meets a name it
        // cannot find.
        profile.daily_logins.Add(new()
        {
            type = DailyLoginDefinition.Month.MAY,
            rewards = { new() { item = "keys", count = 1 }, new() { item = "wood", count = 3, prefix = "unknown" } },
        });
        // The 9 wood on show are more than one stack of 5 can hold.
        profile.mystery_chests.Add(new()
        {
            type = "small",
            family = "wooden",
            showcase_possible_loot = new() { items = { Item("wood", count: 9), Item("purse"), Item("pearl") } },
        });
    }

    private static void AddCampAndQuests(BalancingProfile profile)
    {
        // The only level listed is level 2, at index 0, so a level number cannot serve as an index
        // into this list.
        profile.buildings.Add(new()
        {
            type = "building_t2_rain_barrel",
            category = BuildingDefinition.Category.WATER,
            levels = { new() { level = 2, function = 4, ingredients = { new() { item = "wood", count = 8 } } } },
        });
        // Has neither levels nor a category, but the axe recipe needs it as its crafting station.
        // A test lists all building types exactly, so adding another building means extending that
        // list.
        profile.buildings.Add(new() { type = "bench" });
        // Takes two parts, of which the sample character has collected one, so for that character
        // the recipe is still incomplete.
        profile.recipes.Add(new()
        {
            type = "axe_recipe",
            parts = 2,
            crafting_station = "bench",
            result = { new() { item = "axe", count = 1 } },
            ingredients = { new() { item = "wood", count = 3 } },
        });
        profile.quests.Add(new() { type = QuestType.DAILY_LOGIN });
        // Level 2 is listed before level 1, so the goals of 5 and 50 arrive in the wrong order.
        profile.quests.Add(new()
        {
            type = QuestType.ACHIEVEMENT_KILL_ENEMIES,
            levels = { new() { level = 2, goal = 50 }, new() { level = 1, goal = 5 } },
        });
        profile.questlines.Add(new()
        {
            type = "ashore",
            quests = { new() { goal = 2, condition = new() { region = "shore" } } },
        });
        // Depends on the questline above through its prequel name, so the two must be renamed
        // together.
        profile.questlines.Add(new() { type = "inland", prequel = "ashore", quests = { new() { goal = 1 } } });
    }
}
