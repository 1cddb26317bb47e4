/*
 * Compares the design data with the fixed steps of the tutorial, in the wreck, the camp, on the
 * map and at the stage with the first pet. Each of these has its own method, and FindProblems
 * joins their results. They share two tests: CountSure works out what a player gets with the worst
 * of luck, and CheckFirstSlot looks for anything that could push the wanted food out of the first
 * slot. Stages, items and recipes are named by constants, so renaming one in the data shows up
 * here as a problem.
 */
using System.Globalization;

namespace ORV.Server;

/// <summary>Every lesson can be followed to its end, with the worst of luck too.</summary>
internal sealed class TutorialCheck : IDesignCheck
{
    private const int LookoutId = 30;
    private const int StrayId = 163;
    private const int RootGateId = 164;
    private const int DiaryLessonProgress = 1500;
    /// <summary>
    /// Compared with the load of the fishing spot, which must allow at least this many uses.
    /// </summary>
    private const int Casts = 3;
    private const string FishingSpot = "poi_smallfishingspot";
    private const string Stray = "poi_firstPet";

    /// <summary>
    /// Loot tables are keyed by the type of what drops them, so points of interest and enemies can
    /// stand in one list.
    /// </summary>
    private static readonly string[] BeforeTheBanana = ["poi_suitcase", "enemy_crab"];
    private static readonly string[] RecipesInCamp = ["recipe_Workbench_FishingRod", "recipe_Campfire_GrilledFish"];

    public IEnumerable<string> FindProblems(DesignFiles files) =>
        [.. InTheWreck(files), .. InTheCamp(files), .. OnTheMap(files), .. WithTheStray(files)];

    private static IEnumerable<string> InTheWreck(DesignFiles files)
    {
        var wreck = GetContent(files, GameDesign.OpeningStageId);
        if (!wreck.Pois.ContainsKey("poi_suitcase") || !wreck.Pois.ContainsKey("poi_bananaTree") || wreck.EnemyGroups.Count != 3)
            yield return "The opening lesson needs a suitcase, a banana tree and three fights.";

        // If the skill or its requirement is missing, the comparison below is with null, which
        // differs from 1, so that is reported too.
        var fishing = files.Profile.skills.Find(skill => skill.type == "skill_t1_fishing");
        if (GetStage(files, wreck.Id)?.knowledge != KnowledgeType.ANIMAL || fishing?.knowledge_requirement?.animal != 1)
            yield return "The opening stage must give the one point of animal lore that Fishing costs.";

        // Only what can be carried before the banana matters here. A drop is in the way if it is
        // rarer, if it is equally rare and its type sorts first by ordinal comparison, or if it is
        // gear that may come with a quality.
        foreach (string problem in CheckFirstSlot(files, "item_FOOD_Banana", GetDrops(files, BeforeTheBanana)))
            yield return problem;
    }

    private static IEnumerable<string> InTheCamp(DesignFiles files)
    {
        // GetContent gives empty contents for an unknown stage, so a missing camp leads to
        // problems and not to an exception.
        var camp = GetContent(files, GameDesign.CampStageId);
        if (!camp.Pois.ContainsKey(FishingSpot) || GetLoad(files, FishingSpot) < Casts)
            yield return "The camp lesson needs a fishing spot for three casts.";

        // A station opens with the tab that lists them, wherever other recipes push them there.
        var listed = files.Profile.skills.Find(skill => skill.type == "skill_t1_fishing")?.unlock_recipes ?? [];
        var plain = files.Profile.items.Where(item => item.tier == 1).Select(item => item.type);
        foreach (string type in RecipesInCamp)
        {
            // Only the first result of a recipe counts, and a recipe that is found must have one.
            // An unknown recipe fails the pattern and is reported.
            if (!listed.Contains(type) || files.Profile.recipes.Find(it => it.type == type)?.result[0].item is not { } made
                || !plain.Contains(made))
            {
                yield return $"The camp lesson leads to {type}, which Fishing must teach, and which must make an item of tier 1.";
            }
        }

        // The campfire has to be built before anything is grilled, so the cost of its first level
        // joins the ingredients of both recipes.
        var needs = files.Profile.recipes
            .Where(recipe => RecipesInCamp.Contains(recipe.type))
            .SelectMany(recipe => recipe.ingredients)
            .Concat(files.Profile.buildings.Find(it => it.type == "building_t1_campfire")?.levels[0].ingredients ?? []);
        // Two spots with a load of 3, whose only drop is at least 2 of the item, surely yield 2 *
        // 3 * 2 = 12. One other drop in their table lowers the least to 0, as luck may always
        // choose that one.
        foreach (var need in needs.Where(need => CountSure(files, need.item, camp) < need.count))
            yield return $"The camp lesson needs {need.count} of {need.item}, which the camp may not yield.";

        // By the time of the grilled fish, the backpack can hold loot from the opening stage and
        // the camp, so both stages' tables count.
        var carried = files.Stages.Where(stage => stage.id is GameDesign.CampStageId or GameDesign.OpeningStageId)
            .SelectMany(files.GetLootTables).SelectMany(table => table.Drops);
        // Marked as plain, these finds escape the test for gear with qualities; their rarity and
        // type are still compared.
        var firstFind = from find in files.FirstFinds
                        where find.Source == FirstFind.InStage(GameDesign.OpeningStageId)
                        from item in find.Items
                        select new Drop(item.item!, item.count, item.count, 1, IsPlain: true);
        foreach (string problem in CheckFirstSlot(files, "item_FOOD_GrilledFish", carried.Concat(firstFind)))
            yield return problem;
    }

    private static IEnumerable<string> OnTheMap(DesignFiles files)
    {
        var lookout = GetContent(files, LookoutId);
        // The pattern also fails on null, so a missing stage is reported. A feature flag is ruled
        // out because the stage could then be switched off in the middle of the lesson.
        if (GetStage(files, LookoutId) is not { stars_required: 0, feature_flag: "" } first
            || !first.connections.Contains(GameDesign.CampStageId))
        {
            yield return $"The first step on the map leads to stage {LookoutId}, which must be open and next to the camp.";
        }

        if (lookout.StoryProgress != DiaryLessonProgress || lookout.EnemyGroups.Count != 2)
            yield return $"Stage {LookoutId} must hold two fights and give the story progress {DiaryLessonProgress}.";

        // The lesson follows the first quest of the first questline, so the order in the data
        // matters, and both lists need an entry.
        var quest = files.Profile.questlines[0].quests[0];
        // Camp and lookout are added up: 4 sure pieces from one and 6 from the other meet a goal
        // of 10.
        if (CountSure(files, quest.condition?.type, GetContent(files, GameDesign.CampStageId), lookout) < quest.goal)
            yield return $"The diary lesson needs the branches for the first quest from the camp and stage {LookoutId}.";
        if (GetStage(files, RootGateId) is not { coop_only: true })
            yield return $"The co-op lesson points at stage {RootGateId}, which must be a co-op challenge.";
    }

    private static IEnumerable<string> WithTheStray(DesignFiles files)
    {
        var content = GetContent(files, StrayId);
        if (content.Enemies.Count() != 1)
            yield return $"Stage {StrayId} opens the way after the first fight, so it holds one enemy.";

        // The cost is a list of numbers split by commas, of which the first is for the first rank:
        // "10,20,40" gives 10. Text that is no number throws.
        int price = int.Parse(files.Profile.pet_rank_upgrade_cost!.Split(',')[0], CultureInfo.InvariantCulture);
        // Being among the unique points of interest is what makes the gift a single one; CountSure
        // then tests that it is large enough even at its least.
        if (!content.UniquePois.Contains(Stray) || CountSure(files, "item_CONSUMABLE_ShardPiglet", content) < price)
            yield return $"{Stray} in stage {StrayId} must give the {price} charms for the first pet, once.";
    }

    /// <summary>The lessons point at the backpack's first slot: the rarest item's, and among equals the first by type.</summary>
    private static IEnumerable<string> CheckFirstSlot(DesignFiles files, string meant, IEnumerable<Drop> carried) =>
        from wanted in files.Profile.items.Where(item => item.type == meant)
        from drop in carried
        join item in files.Profile.items on drop.Item equals item.type
        where item.rarity > wanted.rarity
            || (item.rarity == wanted.rarity && string.CompareOrdinal(item.type, meant) < 0)
            || (CanHaveQualities(item) && !drop.IsPlain)
        select $"{item.type} can come before {meant} in the backpack.";

    /// <summary>
    /// ShopCheck uses this as well: a category added here also has its worth scaled by rarity
    /// there.
    /// </summary>
    internal static bool CanHaveQualities(ItemDefinition item) => item.category
        is ItemDefinition.Category.HANDS or ItemDefinition.Category.HEAD or ItemDefinition.Category.TORSO
        or ItemDefinition.Category.LEGS or ItemDefinition.Category.FEET or ItemDefinition.Category.BACK;

    /// <summary>The least of the item that the points of interest of these stages yield together.</summary>
    private static int CountSure(DesignFiles files, string? item, params StageContent[] contents) => contents
        .SelectMany(content => content.Pois)
        .Sum(poi => poi.Value * GetLoad(files, poi.Key)
            * GetDrops(files, poi.Key).Select(drop => drop.Item == item ? drop.Min : 0).DefaultIfEmpty().Min());

    /// <summary>
    /// Gives the drops of all named sources in one sequence; a source without a table adds nothing,
    /// which CountSure turns into 0.
    /// </summary>
    private static IEnumerable<Drop> GetDrops(DesignFiles files, params string[] sources) =>
        files.LootTables.Where(table => sources.Contains(table.Source)).SelectMany(table => table.Drops);

    /// <summary>
    /// An unknown type has a load of 0, so CountSure expects nothing from it.
    /// </summary>
    private static int GetLoad(DesignFiles files, string type) => files.Profile.pois.Find(poi => poi.type == type)?.load ?? 0;

    private static StageDefinition? GetStage(DesignFiles files, int id) => files.Stages.Find(stage => stage.id == id);

    private static StageContent GetContent(DesignFiles files, int id) =>
        files.StageContents.Find(content => content.Id == id) ?? new StageContent { Id = id };
}
