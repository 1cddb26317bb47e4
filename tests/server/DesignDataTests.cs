/*
 * Holds the sample game data against DesignChecker and against rules that the tests work out
 * themselves. The untouched data must yield no problem; after that, each entry in a table of
 * faults spoils a new DesignFiles and expects a problem containing the entry's key. The other
 * tests read the finished GameDesign.Sample for unlocks, coin income, the order of rewards and
 * translated texts. Small lookups fetch the record a fault changes, and AssertNone prints complete
 * lists when a check fails.
 */
using System.Xml.Linq;

namespace ORV.Server.Tests;

/// <summary>The sample data keeps its rules, and the checker notices when it does not.</summary>
public class DesignDataTests
{
    /// <summary>
    /// Each key is both the name of a test case and the fragment searched for in the checker's
    /// messages; its action makes the change that should provoke that message. For example,
    /// RemoveAt(6) takes out the seventh level, and the complaint must then say "needs 7 among the
    /// levels". Keys have to be unique: a repeated one would replace the earlier action without an
    /// error, and that fault would no longer be tested.
    /// </summary>
    private static readonly Dictionary<string, Action<DesignFiles>> Faults = new()
    {
        ["JANUARY occurs more than once"] = files => files.Profile.daily_logins.Add(files.Profile.daily_logins[0]),
        ["names 'buff_gone'"] = files => Item(files, "item_MATERIAL_Branch").buff = "buff_gone",
        ["which is not among the buildings"] = files => files.Profile.recipes[0].crafting_station = "",
        ["needs 7 among the levels"] = files => files.Profile.levels.RemoveAt(6),
        ["every number of stars"] = files => files.Profile.journey_point_multiplier.RemoveAt(0),
        ["item_MATERIAL_Branch lacks a rate"] = files => Item(files, "item_MATERIAL_Branch").modifier!.walking_speed = 0,
        ["Default costs more initiative"] = files => files.Profile.combat_actions[0].initiative = 100,
        ["BattleCry brings less"] =
            files => files.Profile.buffs.Find(buff => buff.type == "buff_combat_Fury")!.modifier!.attack_speed = 0,
        ["actions for its patterns"] = files => files.Profile.enemies[0].rage_pattern = "Quake",
        ["both gems and materials"] = files => files.Profile.buildings[0].levels[0].premium = 5,
        ["no list of times"] = files => files.Profile.freeDailyWaterTimes = "",
        ["item_MATERIAL_SteelIngot is needed"] = files => files.LootTables.ForEach(table => table.Drops.RemoveAll(IsCoal)),
        ["Stage 3 promises"] = files => Stage(files, 3).possible_loot.Add("item_MATERIAL_Obsidian"),
        ["No pet has the perk EXTRA_SHELLS"] = files => files.Profile.pets.ForEach(pet => pet.chances.Clear()),
        ["no castaway for bed 31"] = files => files.Castaways.RemoveAt(0),
        ["stages 3 and 4 overlap"] = files => Stage(files, 4).x = Stage(files, 3).x + 50,
        ["paths 1-30 and 2-163 cross"] = files => Stage(files, 2).connections.Add(163),
        ["Stage 7 cannot be reached"] = files => Stage(files, 7).stars_required = 22,
        ["USE_SPECIFIC_POI of stage 3"] = files => Content(files, 3).Pois.Clear(),
        ["KILL_SPECIFIC_ENEMY of stage 16"] = files => Content(files, 16).EnemyGroups[1].Add("enemy_wolf"),
        ["BEACH and JUNGLE only"] = files => Stage(files, 22).biome = Biome.DESERT,
        ["FishingRod needs a tier"] = files => Item(files, "item_MATERIAL_FishingRod").tier = 0,
        ["gives enemy_wolf_unique no turn"] = files => Content(files, 31).EnemyGroups[0].Add("enemy_wolf_unique"),
        ["Stage 7 offers 4 stars"] = files => Content(files, 7).Objectives.Add(new() { type = Objective.Type.KILL_ALL }),
        ["Stage 21 needs one group"] = files => Content(files, 21).EnemyGroups.RemoveAt(0),
        ["Stage 20 can be reached before stage 36"] = files => Stage(files, 18).connections.Add(20),
        ["Stage 3 can be reached before stage 30"] = files => Stage(files, 1).connections.Add(3),
        ["first step on the map"] = files => Stage(files, 30).stars_required = 1,
        ["branches for the first quest"] = files => Content(files, 30).Pois.Remove("poi_branch"),
        ["three casts"] = files => files.Profile.pois.Find(poi => poi.type == "poi_smallfishingspot")!.load = 2,
        ["Club can come before item_FOOD_Banana"] = files => Drops(files, "poi_suitcase")[0] = new("item_HANDS_Club", 1, 1, 1),
        ["Banana can come before item_FOOD_GrilledFish"] = files => Item(files, "item_FOOD_GrilledFish").rarity = 1,
        ["The exit alone gives 450 of the"] = files => files.Profile.regions[2].exp = 450,
        ["no place for shards_otter"] = files => files.LootTables.ForEach(table => table.Drops.RemoveAll(IsOtterCharm)),
        ["Stage 26 is for level 21, but"] = files => files.Profile.regions[^2].exp = 0,
        ["chest_driftwood costs more than"] = files => files.Profile.mystery_chests[0].mystery_keys = 9,
        ["chest_captain may hold 6 item_CONSUMABLE_ShardOtter"] =
            files => files.Profile.mystery_chests[2].showcase_possible_loot!.items.RemoveAt(3),
        ["one blow of enemy_ashWolf"] = files => Enemy(files, "enemy_ashWolf").stats!.crit_chance = 3,
        ["one blow of enemy_cinderLizard"] =
            files => files.Profile.combat_actions.Find(action => action.type == "FireBreath")!.effects[0].value = "300",
        ["charms for the first pet"] = files => files.Profile.pet_rank_upgrade_cost = "11,20,40,80",
    };

    /// <summary>
    /// Only the keys go to the test runner, because a string can be displayed and serialized as a
    /// test case while a delegate cannot. The test looks the action up again by its key.
    /// </summary>
    public static TheoryData<string> Complaints => [.. Faults.Keys];

    /// <summary>
    /// The fault cases depend on this one: if the untouched data already drew complaints, a match
    /// there would not prove that the fault had caused it.
    /// </summary>
    [Fact]
    public void TheSampleDataHasNoProblem() => AssertNone(DesignChecker.FindProblems(new DesignFiles()));

    /// <summary>
    /// A single change may break several rules, so further problems beside the expected one are
    /// accepted.
    /// </summary>
    [Theory]
    [MemberData(nameof(Complaints))]
    public void TheCheckerNamesAFault(string complaint)
    {
        // A fault edits lists and records in place, so each case builds its own DesignFiles; a
        // shared one would carry the fault into the next case.
        var files = new DesignFiles();

        Faults[complaint](files);

        // The comparison is case-sensitive and literal, so rewording a message in the checker
        // means changing the key here as well.
        Assert.Contains(DesignChecker.FindProblems(files), problem => problem.Contains(complaint));
    }

    /// <summary>
    /// Gathers what a new account starts with and what skills and items unlock, then looks for
    /// recipes and buildings that none of these name. It does not ask whether the skill or item
    /// itself can be obtained.
    /// </summary>
    [Fact]
    public void EveryRecipeAndBuildingCanBeUnlockedByANewPlayer()
    {
        var profile = GameDesign.Sample.Profile;
        var fresh = GameDesign.Sample.CreateState(SampleAccount.Fresh);
        // The collection expression is filled once, so both checks below search the same finished
        // list.
        IEnumerable<string?> unlockable =
        [
            .. fresh.Recipes.Select(recipe => recipe.definition),
            .. fresh.Buildings.Keys,
            .. profile.skills.SelectMany(skill => skill.unlock_recipes.Concat(skill.unlock_buildings)),
            .. profile.items.SelectMany(item => item.unlock_recipes.Concat(item.unlock_buildings)),
        ];

        // Except leaves just the types without a source, and a failing Assert.Empty shows them.
        Assert.Empty(profile.recipes.Select(recipe => recipe.type).Except(unlockable));
        Assert.Empty(profile.buildings.Select(building => building.type).Except(unlockable));
    }

    /// <summary>Each gate with the last of the diary's quests that is surely done when the way to it opens.</summary>
    [Theory]
    [InlineData("feedPet", 164)]
    [InlineData("beatBristleback", 164, 21)]
    [InlineData("enterTemple", 164, 21, 27)]
    [InlineData("beatDuneQueen", 164, 21, 27, 32)]
    public void TheDiarysQuestsPayForAVisitToEachGateThatIsOpen(string lastDone, params int[] gates)
    {
        var design = GameDesign.Sample;
        // The quests of all questlines in one list, in the order of the data, so that a position
        // in it stands for progress through the diary.
        var quests = design.Profile.questlines.SelectMany(line => line.quests).ToList();

        // Adds up the coins from the first quest up to and including lastDone: found at index 4,
        // it makes five quests count. An unknown locaId gives index -1, hence no quests and a sum
        // of 0.
        int earned = quests.Take(quests.FindIndex(quest => quest.locaId == lastDone) + 1).SelectMany(quest => quest.reward)
            .Where(reward => reward.item == "item_CONSUMABLE_CoopCoin").Sum(reward => reward.count);

        // The gates are stage ids, and each costs what its stage's region asks. The costs are
        // added because every gate listed must be affordable once from the same income; two gates
        // in one region would count twice. The upper bound of int.MaxValue turns the range into
        // "at least".
        Assert.InRange(earned, gates.Sum(gate => design.Balancing.Regions[design.Stages[gate].region!].WaterCosts), int.MaxValue);
    }

    /// <summary>A pet is announced when the last of a reward has landed, and only if that was a charm.</summary>
    [Fact]
    public void CharmsComeLastInTheDiarysRewards() => Assert.All(
        GameDesign.Sample.Profile.questlines.SelectMany(line => line.quests.Select(quest => quest.reward).Append(line.reward)),
        reward => Assert.True(!reward.Exists(IsCharm) || IsCharm(reward[^1])));

    [Theory]
    [InlineData("en_US")]
    [InlineData("nl_NL")]
    [InlineData("de_DE")]
    public void EverythingInTheDataHasItsTexts(string locale)
    {
        // The language files are read from the folder of the test binaries, so they have to be
        // copied there by the build; a missing one makes the test fail with an exception.
        var language = XElement.Load(Path.Combine(AppContext.BaseDirectory, "Localization", $"Base.{locale}.xml"));
        // An entry with an empty text is left out and therefore counts as missing.
        var written = language.Elements().Where(text => text.Value.Length > 0).Select(text => (string?)text.Attribute("key"));

        // The comparison runs one way: keys that the data needs must be written, while surplus
        // keys in the language file go unnoticed.
        AssertNone(GetTextKeys(GameDesign.Sample).Except(written));
    }

    /// <summary>Assertions about strings and lists cut off what they find.</summary>
    private static void AssertNone(IEnumerable<string?> problems)
    {
        // Joined with line breaks and passed as the assertion's message, the problems appear in
        // full.
        string all = string.Join('\n', problems);
        Assert.True(all == "", all);
    }

    /// <summary>
    /// Lists the text keys that the design calls for. A new kind of data needs its own line in the
    /// returned list, or its missing texts will not be reported.
    /// </summary>
    private static IEnumerable<string> GetTextKeys(GameDesign design)
    {
        var data = design.Balancing;
        var steps = design.Profile.questlines.SelectMany(line => line.quests).Select(step => step.locaId);
        // A stage whose loca_id is just a number needs no name: "12" is skipped, whereas "Cave"
        // would require StageInfoPopup.Cave.
        var stageNames = design.Stages.Values.Select(stage => stage.loca_id).Where(name => !int.TryParse(name, out _));
        // Numbers are not filtered out here, so a story stage with the loca_id "12" still needs
        // StageInfoPopup.Before_12 and StageInfoPopup.After_12. Stages for co-op only are exempt.
        var storyNames = design.Stages.Values
            .Where(stage => stage is { type: StageDefinition.Type.STORY, coop_only: false }).Select(stage => stage.loca_id);
        return
        [
            .. Keys(data.Items.Keys, "Items.Type_{0}", "Items.Description_{0}"),
            .. Keys(data.Items.Values.Where(item => item.SubType == "tool").Select(tool => tool.Type), "Items.Note_{0}"),
            .. Keys(data.ItemQualities.Keys, "ItemQualities.{0}"),
            .. Keys(data.Recipes.Keys, "Recipes.Type_{0}"),
            .. Keys(data.Enemies.Keys, "Enemy.{0}"),
            .. Keys(data.Hazards.Keys, "Hazards.{0}"),
            .. Keys(data.Buffs.Keys, "Buffs.{0}"),
            .. Keys(data.Stances.Keys, "Stances.{0}"),
            .. Keys(data.CombatActions.Keys, "CombatAction.{0}", "CombatAction.Short{0}", "CombatAction.Description{0}"),
            .. Keys(data.Skills.Keys, "Skills.Name_{0}", "Skills.Description_{0}"),
            .. Keys(data.Buildings.Keys, "Buildings.Type_{0}", "Buildings.Description_{0}"),
            .. Keys(data.PetDefinitions.Keys, "Pets.Name_{0}", "Pets.Description_{0}"),
            .. Keys(data.Perks.Values.Select(perk => $"{perk.Perk}"), "Perks.Type_{0}", "Perks.Desc_{0}"),
            .. Keys(data.JobDefinitions.Keys, "Jobs.{0}_name"),
            .. Keys(data.Pois.Keys, "Objectives.use_{0}"),
            .. Keys(data.Quests.Keys, "Quests.{0}", "Quests.Description_{0}"),
            .. Keys(steps, "QuestlineDiary.Title_{0}", "QuestlineDiary.Description_{0}"),
            .. Keys(data.Regions.Keys.Concat(stageNames), "StageInfoPopup.{0}"),
            .. Keys(storyNames, "StageInfoPopup.Before_{0}", "StageInfoPopup.After_{0}"),
        ];
    }

    /// <summary>
    /// Combines every type with every pattern, type by type: two types and two patterns give four
    /// keys.
    /// </summary>
    private static IEnumerable<string> Keys(IEnumerable<string?> types, params string[] patterns) =>
        types.SelectMany(_ => patterns, (type, pattern) => string.Format(pattern, type));

    /// <summary>
    /// Single throws when no stage or more than one has the id, so a fault aimed at a stage that
    /// has left the data fails instead of changing nothing.
    /// </summary>
    private static StageDefinition Stage(DesignFiles files, int id) => files.Stages.Single(stage => stage.id == id);

    /// <summary>
    /// Contents are a list apart from the stages, matched by the same id. Faults in groups,
    /// objectives and points of interest go here; those in position, connections and stars go to
    /// Stage.
    /// </summary>
    private static StageContent Content(DesignFiles files, int id) => files.StageContents.Single(content => content.Id == id);

    private static EnemyDefinition Enemy(DesignFiles files, string type) =>
        files.Profile.enemies.Single(enemy => enemy.type == type);

    private static ItemDefinition Item(DesignFiles files, string type) => files.Profile.items.Single(item => item.type == type);

    /// <summary>
    /// Returns the table's own list, not a copy, so that a fault can replace a drop in it.
    /// </summary>
    private static List<Drop> Drops(DesignFiles files, string source) =>
        files.LootTables.Single(table => table.Source == source).Drops;

    /// <summary>
    /// Matches by prefix and so covers the charms of all pets, unlike IsOtterCharm, which wants one
    /// exact item. The reward must have an item; null would throw.
    /// </summary>
    private static bool IsCharm(Ingredient reward) => reward.item!.StartsWith("item_CONSUMABLE_Shard");

    private static bool IsOtterCharm(Drop drop) => drop.Item == "item_CONSUMABLE_ShardOtter";

    /// <summary>
    /// Used to take coal out of every loot table; the complaint expected then is about the steel
    /// ingot, not about coal.
    /// </summary>
    private static bool IsCoal(Drop drop) => drop.Item == "item_MATERIAL_Coal";
}
