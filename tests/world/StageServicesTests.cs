/*
 * Tests the services around a stage: the gate in IslandMapService, which checks version and stars
 * and sends the start, and JourneyService, which keeps stars, points and milestones. The real
 * services run against a server line whose answers the tests set. Two doubles are bound before the
 * game is built: one notes which state would be loaded instead of loading it, the other lets a
 * test choose the app's version. Start tests set the answer first, then enter, then settle, and
 * only then look at what was sent.
 */
using ORV.SceneStates;
using static ORV.Models.BalancingModel;
using Assets = Com.Quillmoor.Core.AssetProviderService.AssetProviderService;

namespace ORV.Tests.Map;

/// <summary>Who may enter a stage, what an accepted start sets off, and what the journey keeps of it.</summary>
public sealed class StageServicesTests : IDisposable
{
    private readonly MapGame _map = new(container =>
    {
        container.Bind<StateMachine>().To<RecordingStates>();
        container.Bind<EngineApplicationWrapper>().To<AnyVersion>();
    });

    private Rig Game => _map.Game;

    private IslandMapService Gate => Game.Get<IslandMapService>();

    private JourneyService Journey => Game.Get<JourneyService>();

    public void Dispose() => _map.Dispose();

    [Fact]
    public void VersionsCompareAsOrderedNumbers()
    {
        (string App, string? Stage, bool IsUnlocked)[] cases =
        [
            ("1.0.0", null, true), ("1.0.0", "", true), ("1.5.0-rc", "1.5.0", true), ("2.0.0", "1.5.0", true),
            ("1.10.0", "1.9.3", true), ("1.5.0", "1.5", true), ("1.5", "1.5.0", false), ("1.4.9", "1.5.0", false),
            ("1.9.9", "2.0.0", false),
        ];
        Assert.All(cases, version =>
        {
            ((AnyVersion)Game.Get<EngineApplicationWrapper>()).Version = version.App;
            Assert.Equal(version.IsUnlocked, Gate.IsUnlocked(version.Stage));
        });
    }

    /// <summary>
    /// The sample player holds 35 stars: 35 still opens and 36 does not. A negative demand keeps
    /// the stage shut whatever the player has.
    /// </summary>
    [Fact]
    public void StarsOpenAStageUnlessItAsksForFewerThanNone() => Assert.Equal(
        [0, 35],
        new[] { -1, 0, 35, 36 }.Where(stars => Gate.HasPlayerEnoughStarsForStage(new() { StarsRequired = stars })));

    /// <summary>
    /// An empty id gives the region alone, a number follows it directly, and a word is translated
    /// and set after a dash.
    /// </summary>
    [Fact]
    public void AStageIsNamedAfterItsRegion() => Assert.Equal(
        ["Palm Shore", "Palm Shore 7", "Palm Shore – The Stray"],
        new[] { "", "7", "Piglet" }.Select(id => Gate.GetStageNameTranslation(new() { Region = "region_1", LocaId = id })));

    [Theory]
    [InlineData(19, 1)]
    [InlineData(IslandMapService.CampStageId, 0)]
    public void AnAcceptedStartMakesTheStageCurrentAndLoadsTheLevel(int stageId, int startEvents)
    {
        var stage = _map.FetchStage(stageId);
        var other = _map.FetchStage(18);
        var started = Game.Record<StageStartedEvent>();
        int refusals = 0;
        // Set beforehand so that the accepted start can be seen to clear it.
        _map.Character.DeathTriggered = true;
        AcceptNextStart();

        Gate.TryEnterStage(stage, stage.Definition, () => refusals++);
        // Comes while the first start is still unanswered, so it must be refused through its
        // callback; the single refusal belongs to this call.
        Gate.TryEnterStage(other, other.Definition, () => refusals++);
        _map.Settle();

        Assert.Equal((stageId, 0), (SentStart().id, SentStart().coop_partner_id));
        Assert.Equal(1, refusals);
        Assert.Same(stage, Game.Get<StageService>().GetCurrentStage());
        Assert.Same(stage, Game.Models.Get<StageModel>());
        // The camp becomes the current stage like any other, but raises no StageStartedEvent.
        Assert.Equal((stageId, startEvents, false), (_map.Journey.CurrentStageId, started.Count, _map.Character.DeathTriggered));
        Assert.IsType<LevelState>(Assert.Single(((RecordingStates)Game.Get<StateMachine>()).Loaded));
    }

    [Fact]
    public void AChallengeNamesItsPartnerWhoThenRestsByTheServersClock()
    {
        var stage = _map.FetchStage(21);
        var friend = new FriendListModel.Friend { TavrinId = 9002 };
        stage.CoopPartnerModel = friend.ToCoopPartner();
        Game.Models.Get<FriendListModel>().Friends = [friend];
        var clock = Game.Get<TimeManager>();
        // Puts the server's clock nine days behind the real one before the start. The partner's
        // LastJobUse is later compared with that clock as it then stands, to within a minute.
        clock.UpdateServerTime(DateTimeOffset.UtcNow.AddDays(-9).ToUnixTimeSeconds());
        AcceptNextStart();

        Gate.TryEnterStage(stage, stage.Definition);
        _map.Settle();

        Assert.Equal(friend.TavrinId, SentStart().coop_partner_id);
        Assert.Equal(clock.GetCurrentServerTime(), friend.LastJobUse, TimeSpan.FromMinutes(1));
    }

    [Fact]
    public void TheJourneyKeepsTheBestStarsAndCountsPointsByWaterAndStars()
    {
        Game.Models.Get<BalancingModel>().JourneyPointMultiplier = [1, 1.5f];
        int points = Journey.GetJourneyPoints();

        Journey.SetStageVisited(19, stars: 3);
        // A worse result afterwards must not lower the three stars.
        Journey.SetStageVisited(19, stars: 1);
        Journey.GainJourneyPoints(19, objectivesCompleted: 1);
        Journey.GainJourneyPoints(999, objectivesCompleted: 1);

        Assert.Equal(3, _map.Journey.GetStarsForStage(19));
        // Stage 19 costs 5 water, and one completed objective picks the factor 1.5: 7.5 is cut to
        // 7. The unknown stage 999 adds nothing and logs the one error. LastJourneyPoints keeps
        // the total from before the gain.
        Assert.Equal((points, points + 7), (_map.Journey.LastJourneyPoints, Journey.GetJourneyPoints()));
        Assert.Single(Game.TakeErrors());
    }

    [Fact]
    public void MilestonesAlwaysLeaveANextOne()
    {
        var milestones = Game.Models.Get<BalancingModel>().JourneyMilestones;
        milestones.Clear();
        // Added out of order, so the service has to sort by cost.
        foreach (int cost in new[] { 250, 10, 1000, 100, 500 })
            milestones[$"{cost}"] = new JourneyMilestoneDefinitionModel { JourneyPointCost = cost };

        // Usually the milestone behind and the two ahead. At 5 there is none behind, so two
        // remain; at 5000 there is none ahead, and the last three are given.
        Assert.Equal([10, 100], CostsAround(5));
        Assert.Equal([10, 100, 250], CostsAround(50));
        Assert.Equal([250, 500, 1000], CostsAround(5000));
        // Landing exactly on 100 counts as reaching it. From 600 to 5000 only 1000 is passed, the
        // dearest of all, and that does not count.
        Assert.True(Journey.NewMileStoneUnlocked(50, 100));
        Assert.False(Journey.NewMileStoneUnlocked(600, 5000));

        IEnumerable<int> CostsAround(int points) =>
            Journey.CalculateSurroundingMilestones(points).Select(m => m.JourneyPointCost);
    }

    /// <summary>
    /// The answer is made when the request arrives, so its server_time is the game's time at that
    /// moment.
    /// </summary>
    private void AcceptNextStart() => _map.Line.Replace(
        "/map/start", _ => Line.Envelope(new Proto.GodMessage { server_time = _map.Game.Now.ToUnixTimeSeconds() }));

    /// <summary>
    /// Single throws unless exactly one start was sent, which also proves that a refused attempt
    /// never reached the server.
    /// </summary>
    private Proto.StageStart SentStart() => _map.Line.Requests.Single(sent => sent.Path == "/map/start").Read<Proto.StageStart>();

    private sealed class RecordingStates(ICoroutineProvider routines, Assets assets) : StateMachine(routines, assets)
    {
        public List<GameState> Loaded { get; } = [];

        /// <summary>
        /// Does not call the base, so no scene changes and the map stays there to be examined.
        /// </summary>
        public override void LoadState(GameState state, bool currentStateToStackAndPauseIt = false, bool clearStack = false) =>
            Loaded.Add(state);
    }

    private sealed class AnyVersion : EngineApplicationWrapper
    {
        public string? Version { get; set; }

        /// <summary>
        /// Without a chosen version the real one applies, so tests that do not care about versions
        /// need no setup.
        /// </summary>
        public override string AppVersion => Version ?? base.AppVersion;
    }
}
