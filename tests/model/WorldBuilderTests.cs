/*
 * Sends wire records as the server would and checks the world models that come out of them:
 * island, stage, farming run, feature flags and the stored game-design data. The constructor first
 * sends an island of two stages, which the stage tests build on by sending details for stage 2.
 * Tests about restarts read the saved data back through the configuration service instead of
 * asking for the model in memory. Logged errors are part of the expected result and are collected
 * with TakeErrors.
 */
using static ORV.Objectives.StageObjective;
using static ORV.Proto.FarmingEvent;
using static ORV.Tests.Model.SmallDataSet;

namespace ORV.Tests.Model;

public sealed class WorldBuilderTests : BuilderTests
{
    /// <summary>
    /// Runs before each test. Stage 1 names a currency that the data set lacks, while stage 2 names
    /// a known one.
    /// </summary>
    public WorldBuilderTests() => Send(new Proto.Island
    {
        stages =
        {
            new() { id = 1, region = "shore", type = Proto.StageDefinition.Type.CAMP, currency = "unheard_of" },
            new() { id = 2, region = "shore", connections = { 1 }, currency = "coins" },
        },
    });

    [Fact]
    public void ANewDataSetGoesIntoTheSameModelAndIsThereAfterARestart()
    {
        // Fetched before the new data arrives, so that the later comparison shows the same object
        // being refilled. Code that holds on to the model therefore sees the new version.
        var held = Get<BalancingModel>();
        // Sent ahead of the new profile, because the search entries must survive that update and
        // still be in the cache.
        Send(new Proto.SearchList { search_entries = { new() { type = "item", definition = "wood" } } });

        Send(With(Profile(), profile => profile.version = 4));

        Assert.Same(held, Get<BalancingModel>());
        // Reads the stored copy, as a restart would, and not the model in memory.
        var cached = (BalancingModel)Resolve<ConfigurationService>().LoadBinary(typeof(BalancingModel))!;
        Assert.Equal((7, 4, Get<NetworkConfigurationModel>().GameHost), (cached.Id, cached.Version, cached.Server));
        Assert.Equal(["wood"], cached.ItemSearchs.Keys);
    }

    [Fact]
    public void DesignToolsFindTheBuildingsInTheCache()
    {
        string directory = Resolve<EngineApplicationWrapper>().PersistentDataPath();

        Assert.Equal(["bench", "building_t2_rain_barrel"], new BuildingDefinitionsReader(directory).GetBuildingStringArray());
        // A missing directory gives an empty result and one logged error, not an exception.
        Assert.Empty(new BuildingDefinitionsReader(Path.Combine(directory, "elsewhere")).GetBuildingDefinitions());
        Assert.Contains("Failed to get building", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void NewsAreThereAfterARestart()
    {
        var files = Resolve<ConfigurationService>();
        var entry = new NewsFeedUpdateModel("dog", DateTime.Now, NewsFeedUpdateModel.NewsFeedUpdateType.PetUpgradable);

        files.SaveJson(new NewsFeedModel { UpgradablePets = [entry] });

        // Loading creates a new object, so the entries are compared by their contents and not by
        // reference.
        Assert.Equivalent(entry, ((NewsFeedModel)files.LoadJson(typeof(NewsFeedModel))!).UpgradablePets.Single());
    }

    [Fact]
    public void TheIslandIsThereAfterARestart()
    {
        var saved = Resolve<ConfigurationService>().LoadFromXml<IslandModel>();

        // The camp is the starting stage, and its unknown currency leaves it with none.
        Assert.Equal((1, false), (saved.StartingStageDefinition.StageId, saved.StartingStageDefinition.HasCurrency));
        Assert.Equivalent(Get<IslandModel>().AllStages, saved.AllStages, strict: true);
    }

    [Fact]
    public void AStageBecomesTheCurrentOneWithoutTheObjectivesThatCannotBeJudged()
    {
        Send(new Proto.Stage
        {
            id = 2,
            pois = { new() { definition = "bush", loot = { new() { items = { Item("wood") } }, new() } } },
            objectives =
            {
                new() { type = Proto.Objective.Type.KILL_ALL },
                new() { type = Proto.Objective.Type.MAKE_IT_NAKED },
                new() { type = Proto.Objective.Type.FINISH_WITH_PET },
            },
        });

        var stage = Get<StageModel>();
        // The record fills the stage object that the island already holds, so its id must be one
        // of the island's stages.
        Assert.Same(stage, Get<IslandModel>().GetStageModel(2));
        // The second loot entry has no items, yet it is kept with a count of 0.
        Assert.Equal([1, 0], stage.PointsOfInterest[0].Loot.Select(loot => loot.Count));
        // The unsupported objective is dropped and the index counts only those that remain: the
        // pet objective was sent third but gets index 1.
        Assert.Equal([(0, ObjectiveType.KillAll), (1, ObjectiveType.PetFinish)], stage.Objectives.Select(o => (o.Index, o.Type)));
        Assert.Contains("Objective type not yet implemented: MakeItNaked", Assert.Single(TakeErrors()));
    }

    /// <summary>
    /// The name wins over the flag, so the boar leads although the crab is flagged. A name that is
    /// not in the group falls back to the flagged crab, and with neither there is no leader.
    /// </summary>
    [Theory]
    [InlineData("boar", true, 2)]
    [InlineData("wolf", true, 1)]
    [InlineData("", false, null)]
    public void AGroupIsLedByTheNamedEnemyOrElseTheFlaggedOne(string named, bool isCrabFlagged, int? leaderId)
    {
        Proto.Enemy crab = new() { id = 1, definition = "crab", leader = isCrabFlagged };
        Send(new Proto.Stage
        {
            id = 2,
            enemies = { new() { leader = named, enemies = { crab, new() { id = 2, definition = "boar" } } } },
        });

        Assert.Equal(leaderId, Get<StageModel>().EnemyGroups[0].Leader?.Id);
    }

    /// <summary>
    /// While the trader's status is 0 the partner gets id -1 and 100,000 health in place of the 33
    /// and 80 that were sent.
    /// </summary>
    [Theory]
    [InlineData(0, -1, 100_000)]
    [InlineData(1, 33, 80)]
    public void ThePartnerIsImmortalUntilTheTraderIsUnlocked(int traderStatus, int id, int health)
    {
        Player.UnlockedFeatures["trader"] = traderStatus;
        // The flag and the trader's status are set before the stage is sent, because the partner
        // is checked right after that.
        Send(new Proto.FeatureFlagProfile { flags = { new() { name = "coop_action", enabled = true } } });
        Proto.CoopPartner wire = new()
        {
            id = 33,
            role_definition = "fighter",
            modifier = Attributes(hitPoints: 80),
            equipment = { Item("axe") },
        };

        Send(new Proto.Stage { id = 2, partner = wire });

        var partner = Get<StageModel>().CoopPartnerModel!;
        Assert.Equal((id, health), (partner.Id, partner.Health));
        // The role's action comes first, followed by the one that the axe brings along.
        Assert.Equal(["Default", "wind_up"], partner.CombatActions.Select(action => action.Type));
    }

    [Theory]
    [InlineData(Trigger.DIED, "FoodBuff Injury Died ItemLooted")]
    [InlineData(Trigger.LEVELUP_PET, "FoodBuff Injury LevelUpPet ItemLooted MiniGame")]
    public void AFarmingRunShowsBuffsFirstAndEndsInChestsForASurvivor(Trigger first, string expected)
    {
        var run = new Proto.FarmingComplete();
        // The food buff and the injury are sent after the first trigger but must be shown before
        // it, while the loot stays behind it. The closing mini game is never sent: it is added for
        // a run without a death.
        foreach (var trigger in new[] { first, Trigger.FOOD_BUFF, Trigger.ITEM_LOOTED, Trigger.INJURY })
            run.events.Add(new() { trigger = trigger });

        Send(run);

        Assert.Equal(expected, string.Join(' ', Get<FarmingModel>().Events.Select(happening => happening.Trigger)));
        // The run carries nothing but events, so 100 is the value used when no hunger is given.
        Assert.Equal(100, Get<FarmingModel>().EndHungerValue);
    }

    /// <summary>
    /// A facebook flag that is sent as off is switched on where it stands, even when it occurs
    /// twice. If none is sent, one is added at the end. Other flags keep their value and order, and
    /// for the twice-sent flag a the last value, off, counts.
    /// </summary>
    [Theory]
    [InlineData("a+ a-", "a+ a- facebook+")]
    [InlineData("facebook- a+ facebook- a-", "facebook+ a+ facebook+ a-")]
    public void TheSocialNetworkStaysOnWhateverTheServerSays(string sent, string kept)
    {
        var profile = new Proto.FeatureFlagProfile();
        foreach (string flag in sent.Split(' '))
            profile.flags.Add(new() { name = flag[..^1], enabled = flag.EndsWith('+') });
        Send(profile);

        var flags = Get<FeatureFlagModel>();
        Assert.Equal(kept, string.Join(' ', flags.FeatureFlags.Select(flag => flag.Name + (flag.Enabled ? '+' : '-'))));
        Assert.Equal((true, false), (flags.IsEnabled("facebook"), flags.IsEnabled("a")));
    }
}
