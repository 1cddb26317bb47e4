/*
 * Spoils answers of the server on their way to the game with `Line.Edit`, then checks that the
 * game keeps what it had, does not ask endlessly and can still start. `Faults` holds the edits by
 * name, and the theory runs through the names. `FetchesAfterAnnouncing` serves the tests that
 * count requests: it announces new data repeatedly and returns how often the game went to fetch
 * it.
 */
namespace ORV.Tests.Accounts;

/// <summary>An island or a data set that cannot be used is neither kept nor fetched for ever.</summary>
public sealed class RefusedDataTests : IDisposable
{
    /// <summary>
    /// Each entry names the request whose answer is spoilt and the edit that changes this answer in
    /// place. A new entry becomes a test case by itself, since `FaultNames` lists the keys.
    /// </summary>
    private static readonly Dictionary<string, (string Path, Action<Proto.GodMessage> Spoil)> Faults = new()
    {
        ["unknown neighbour"] = ("/map/island", answer => answer.message_island!.stages[0].connections.Add(999)),
        ["no such version"] = ("/map/island", answer => answer.message_island!.stages.ForEach(it => it.client_version = "next")),
        ["no camp"] = ("/map/island", answer => answer.message_island!.stages.RemoveAll(stage => stage.id == 1)),
        ["unknown region"] = ("/map/island", answer => answer.message_island!.stages.ForEach(it => it.region = "nowhere")),
        ["missing levels"] = ("/balancing/load", answer => answer.message_balancing!.levels.Clear()),
        ["no time of day"] = ("/balancing/load", answer => answer.message_balancing!.freeDailyWaterTimes = "soon"),
        ["missing currency"] = ("/balancing/load", answer => answer.message_balancing!.currencies.RemoveAt(0)),
        ["missing pets"] = ("/balancing/load", answer => answer.message_balancing!.pets.Clear()),
        ["missing traders"] = ("/balancing/load", answer => answer.message_balancing!.traders.Clear()),
        ["no time for new wares"] = ("/balancing/load", answer => answer.message_balancing!.traders[0].refresh_times = ""),
        ["missing region"] = ("/balancing/load", answer => answer.message_balancing!.regions.RemoveAt(0)),
        ["missing quests"] = ("/balancing/load", answer => answer.message_balancing!.quests.Clear()),
    };

    private readonly Rig _rig = new();

    public static TheoryData<string> FaultNames => [.. Faults.Keys];

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void AnIslandWithoutStagesLeavesTheOldOneAndItsVersion()
    {
        var island = _rig.LogIn().Models.Get<IslandModel>();
        // Copies the two numbers now, to compare them with what is loaded after the restart.
        var before = (island.Version, island.AllStages.Count);
        // The answer claims a higher version but has no stages, so accepting its version alone
        // would already be wrong.
        _rig.Line.Edit("/map/island", answer =>
        {
            answer.island_version[0]++;
            answer.message_island!.stages.Clear();
        });

        Assert.Equal(1, FetchesAfterAnnouncing("/map/island", answer => answer.island_version[0]++));

        // Killed rather than quit, so the comparison is with what had been saved by then.
        island = _rig.Kill().LogIn().Models.Get<IslandModel>();
        Assert.Equal(before, (island.Version, island.AllStages.Count));
    }

    [Fact]
    public void ADataSetThatCannotBeConvertedIsFetchedOnceForEachVersion()
    {
        // Far more often than the two rounds below should fetch, so the data stays unusable
        // throughout.
        _rig.LogIn().Line.Edit("/balancing/load", answer => answer.message_balancing!.items.Clear(), times: 99);

        // Five announcements of `7-1` cause one fetch. `7-2` is another version and is worth one
        // more try, counted from zero again.
        Assert.Equal(1, FetchesAfterAnnouncing("/balancing/load", answer => answer.balancing_profile = "7-1"));
        Assert.Equal(1, FetchesAfterAnnouncing("/balancing/load", answer => answer.balancing_profile = "7-2"));
    }

    [Theory]
    [MemberData(nameof(FaultNames))]
    public void AfterOneBadAnswerTheNextStartReachesTheMap(string fault)
    {
        _rig.Line.Edit(Faults[fault].Path, Faults[fault].Spoil);
        // Opens the start scene instead of using `Start`, because this first start need not reach
        // the map.
        _rig.World.Scenes.Load(SystemService.SceneAppStart);
        _rig.Rest(TimeSpan.FromSeconds(30));
        _rig.TakeErrors();

        // Whatever the first start has saved must not stand in the way of this one.
        _rig.Kill().Start();

        _rig.Sees(OnTheMap.Figure);
        _rig.Sees(OnTheMap.Camp);
        // Opening a stage shows that the data can be used and not only drawn.
        _rig.Player.PicksStage(17);
        _rig.Sees(OnTheMap.StagePopup);
    }

    [Fact]
    public void AStageThatTheSavedDataDoesNotExplainOpensAtTheSecondClick()
    {
        // A data set without enemies does not stop the start; the gap shows only when a stage
        // needs one.
        _rig.Line.Edit("/balancing/load", answer => answer.message_balancing!.enemies.Clear());
        _rig.Start().Player.PicksStage(17);
        _rig.Settle();
        Assert.Contains("The Enemy was not found", _rig.TakeErrors()[0]);

        // The same click again: after the first failure the game must have obtained what was
        // missing.
        _rig.Player.PicksStage(17);

        _rig.Sees(OnTheMap.StagePopup);
    }

    [Fact]
    public void ADataSetThatStaysBadIsNamedAndTheGameStartsOnceItIsSound()
    {
        // Bad often enough that the automatic tries run out and the player sees the message.
        _rig.Line.Edit("/balancing/load", answer => answer.message_balancing!.levels.Clear(), times: 5);
        _rig.World.Scenes.Load(SystemService.SceneAppStart);
        _rig.Rest(TimeSpan.FromSeconds(20));
        _rig.Sees(OnTheMap.Error.Saying("could not be read"));

        // Closing the message leads to another try, which may meet a spoilt answer again. The
        // assertion ends the loop after five rounds instead of letting it run for ever.
        for (int tries = 0; _rig.Get<StateMachine>().CurrentState is null; tries++)
        {
            Assert.True(tries < 5, "The game has not started.");
            _rig.Taps(OnTheMap.CloseError);
            _rig.Rest(TimeSpan.FromSeconds(10));
        }

        _rig.Sees(OnTheMap.Figure);
        _rig.TakeErrors();
    }

    private int FetchesAfterAnnouncing(string path, Action<Proto.GodMessage> announce)
    {
        const int Answers = 5;
        _rig.Line.Forget();
        // As many answers are edited as loads are sent below, so each load announces the new
        // version.
        _rig.Line.Edit("/character/load", announce, Answers);
        for (int i = 0; i < Answers; i++)
        {
            _rig.Send(RequestMapping.characterLoad());
            // Lets a fetch come to its end before the next announcement, so that a repeated one
            // would be counted.
            _rig.Settle();
        }

        // The refusal must have been logged, or a count of one could also mean that the data was
        // accepted.
        Assert.NotEmpty(_rig.TakeErrors());
        return _rig.Line.Paths.Count(sent => sent == path);
    }
}
