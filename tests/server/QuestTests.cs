/*
 * Tests quest progress and farming through a server's request paths and reads the answers. The
 * asynchronous tests each start their own server, shape the account with items, cheats or
 * completed stages, and then look at quest progress or at the triggers that farming runs reported.
 * The achievement test needs no server and compares figures within the sample data. Farm is the
 * shared way into a run: it moves the clock, asks for the stage, farms it and hands back the
 * triggers in the order of the events.
 */
using System.Text.Json.Nodes;
using static ORV.Proto.FarmingEvent.Trigger;

namespace ORV.Server.Tests;

/// <summary>What counts for a quest, and what a farming run tells of.</summary>
public sealed class QuestTests
{
    private const string Ruins = "questline_ruins";

    [Fact]
    public async Task OnlyAStepThatDoesNotWaitForItsTurnCountsWhatWasDoneBefore()
    {
        await using var server = await TestServer.Start();
        // Items and levels are given before the first claim, so a step that counted earlier deeds
        // would open above 0.
        await server.Give("item_MATERIAL_RuneShard", 3);
        await server.Give("item_MATERIAL_Sunstone", 9);
        await server.Cheat("level_up", ("amount", "4"));
        List<int> progressAtStart = [];

        for (int step = 0; step < 3; step++)
        {
            // A claim short of its goal is refused, so the cheat has to come before the claim in
            // each round.
            await server.Cheat("qlcmc");
            progressAtStart.Add(ProgressOf(await server.Ask("/quest/claimQuestlineQuest", Ruins)));
        }

        progressAtStart.Add(ProgressOf(await server.Ask("/quest/claimQuestline", Ruins)));
        // The first three numbers follow the claims of single steps. The last follows the claim of
        // the whole line, and there 3 is already counted.
        Assert.Equal([0, 0, 0, 3], progressAtStart);

        static int ProgressOf(GodMessage answer) => answer.message_questline_update!.questline!.current_quest_progress;
    }

    [Fact]
    public void NoAchievementAsksForMoreThanTheIslandHas()
    {
        var data = GameDesign.Sample.Balancing;
        Dictionary<QuestType, int> most = new()
        {
            [QuestType.ACHIEVEMENT_LEARN_SKILLS] = data.Skills.Count,
            [QuestType.ACHIEVEMENT_UNLOCK_RECIPES] = data.Recipes.Count,
            [QuestType.ACHIEVEMENT_COLLECT_PETS] = data.PetDefinitions.Count,
            [QuestType.ACHIEVEMENT_REACH_LEVEL] = data.MaxLevel,
            [QuestType.DAILY_COMPLETE_QUESTS] = data.Quests.Values.Count(quest => quest.Daily) - 1,
        };

        // Looks at the last level's goal alone, with both ends of the range allowed. The daily
        // limit is one below the count, so six daily quests would allow a goal of 5 at most.
        Assert.All(most, limit => Assert.InRange(data.Quests[$"{limit.Key}"].Levels[^1].goal, 1, limit.Value));
    }

    [Fact]
    public async Task LeavingAFriendAsleepCountsAndWakingThemDoesNot()
    {
        const int WithPartner = 10;
        await using var server = await TestServer.Start();
        foreach (bool wakes in (bool[])[false, true])
        {
            await server.Enter(WithPartner);
            if (wakes)
                await server.Ask("/encounter/coopDiscovered");
            await server.Ask("/map/complete", new StageComplete { id = WithPartner });
        }

        var quests = (await server.Ask("/quest/list")).message_quests!.quests;
        // Two visits were completed and just the first went without coopDiscovered, so 2 here
        // would mean that waking the friend counted as well.
        Assert.Equal(1, quests.Single(quest => quest.definition == QuestType.HIDDEN_IGNORE_COOP).progress);
    }

    [Fact]
    public async Task TheLongestStageIsFarmedWithoutAMealAndWithoutStarving()
    {
        const int Altars = 18;
        await using var server = await TestServer.Start();
        await server.Enter(Altars);
        await server.Ask("/map/complete", new StageComplete { id = Altars, objectives_completed = 3 });
        List<(bool IsFed, bool HasStarved)> runs = [];
        for (int run = 0; run < 3; run++)
        {
            var events = await Farm(server, Altars, health: 999);
            runs.Add((events.Contains(FOOD_BUFF), events.Contains(STARVED)));
        }

        // One unfed run among the three is enough, as a fed one tells nothing about going without
        // a meal. Starving is ruled out for all three.
        Assert.Contains((false, false), runs);
        Assert.DoesNotContain(runs, run => run.HasStarved);
    }

    [Fact]
    public async Task ARunTellsOfThePetsBlowsLevelsPerksAndFall()
    {
        const int Wolves = 19;
        await using var server = await TestServer.Start();
        await server.Enter(Wolves);
        await server.Ask("/map/complete", new StageComplete { id = Wolves, objectives_completed = 3 });
        HashSet<FarmingEvent.Trigger> told = [];

        // With nothing in hand or on, the fights cost enough for a young pet to fall.
        var gear = (await server.Character()).equipment;
        foreach (var item in gear)
            await server.Ask("/inventory/unequip", item.id);
        await MakeYoung("monkey");
        await server.Ask("/pet/equip", "pet_monkey");
        for (int run = 0; run < 5; run++)
            told.UnionWith(await Farm(server, Wolves, health: 999));
        // Puts the list read before the unequipping to use again, since the character's equipment
        // would no longer name these items.
        foreach (var item in gear)
            await server.Ask("/inventory/use", item.id);
        await Take("toucan");
        await server.Cheat("pet_rank_up", ("type", "pet_toucan"));
        for (int run = 0; run < 40; run++)
            told.UnionWith(await Farm(server, stage: 9, health: 999));

        // Except leaves the triggers that no run reported, so nothing may remain. The runs are
        // pooled because a single one need not show all four.
        Assert.Empty(new[] { ENEMY_GROUP_PET, LEVELUP_PET, PERK, DIED_PET }.Except(told));

        async Task MakeYoung(string name)
        {
            var account = JsonNode.Parse(await File.ReadAllTextAsync(server.AccountFile))!;
            var pet = account["state"]!["pets"]!.AsArray().Single(pet => $"{pet!["type"]}" == $"pet_{name}")!;
            (pet["level"], pet["experience"]) = (1, 0);
            await File.WriteAllTextAsync(server.AccountFile, account.ToJsonString());
            // With the second file gone, the restart can find only the edited account, not an
            // older copy beside it.
            File.Delete(server.AccountFile + ".spare");
            await server.Restart();
            await server.LogIn();
        }

        async Task Take(string pet)
        {
            await server.Cheat("currency_add", ("type", $"shards_{pet}"), ("amount", "100"));
            await server.Ask("/pet/summon", $"pet_{pet}");
            await server.Ask("/pet/equip", $"pet_{pet}");
        }
    }

    private static async Task<List<FarmingEvent.Trigger>> Farm(TestServer server, int stage, int health)
    {
        // Lets water come back between runs. It returns at about 2 in eleven minutes, so two hours
        // give far more than the 5 that stage 18 costs.
        server.Pass(TimeSpan.FromHours(2));
        await server.Ask("/map/stage", stage);
        var answer = await server.Ask("/map/farm", new StageStart { id = stage, health = health });
        return answer.message_farming_complete!.events.ConvertAll(happening => happening.trigger);
    }
}
