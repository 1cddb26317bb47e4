/*
 * Checks the island map at two levels: the graph that StageGraphFinder computes from the player's
 * journey, and the markers, clouds, figure and tooltips that are drawn once the map is entered.
 * Each test has its own MapGame, which is not entered in advance, because many tests first change
 * the journey, the character or the stage definitions. What changes after entering reaches the map
 * through services or a message on the broker.
 */
using System.Text.Json;
using ORV.Common.Views.IslandMap;
using ORV.SceneStates;
using static ORV.Models.NewsFeedUpdateModel;
using static ORV.Views.IslandMapStageMarker;

namespace ORV.Tests.Map;

/// <summary>What the map shows of the player's journey.</summary>
public sealed class IslandMapTests : IDisposable
{
    private readonly MapGame _map = new();

    private Rig Game => _map.Game;

    public void Dispose() => _map.Dispose();

    [Fact]
    public void TheVeteranArrivesOnTheirStageAndNothingGreetsThem()
    {
        // Two seconds' worth of frames give a greeting time to open before its absence is
        // asserted.
        _map.Enter().Game.Step(120);

        var figure = GameObject.Find("PlayerCharacter(Clone)")!.Transform.Position;
        // The place is given in pixels of a picture 2048 high, with y counted from the top, and
        // 256 pixels to a unit: (980, 788) / 256 is about (3.83, 3.08). Dividing the figure's
        // position by MapScale brings it to the same units.
        Assert.Equal(new Vector2(980, 2048 - 1260) / 256, figure.XZ / _map.Dragger.MapScale);
        Assert.Equal(figure.XZ, _map.Dragger.Camera.Transform.Position.XZ);
        Assert.False(_map.Ui.IsAnyScreenOrPopupOpen());
    }

    [Fact]
    public void TheMapOpensWithHerInSightInAVeryWideWindow()
    {
        // The size is set before entering, since the test is about where the camera stands when
        // the map opens.
        Game.World.ScreenSize = new Vector2(3840, 1080);
        _map.Journey.CurrentStageId = 3;

        _map.Enter();

        var figure = GameObject.Find("PlayerCharacter(Clone)")!.Transform.Position;
        Assert.InRange(_map.Dragger.Camera.WorldToViewportPoint(figure).Y, 0.1f, 0.9f);
    }

    [Fact]
    public void TheDaysGiftWaitsUntilAChosenStageHasBeenFetchedAndItsPopupIsClosed()
    {
        // A last claim at zero makes the daily gift due.
        _map.Character.LastDailyRewardClaim = 0;
        var states = Game.Get<StateMachine>();
        states.LoadState(Game.Get<IslandMapState>());
        Game.PlayUntil(() => !states.IsInTransition);

        // While the answer is held back the stage is chosen but its popup cannot open yet. The 120
        // frames are the gap in which the gift could wrongly push in.
        _map.Line.IsHeld = true;
        _map.View.ClickedOnStage(_map.Stage(19));
        Game.Step(120);
        _map.Line.IsHeld = false;
        _map.Settle();
        Assert.Equal(ScreenType.StageInfoPopup, _map.Ui.GetActivePopupType());

        _map.Ui.Hide(ScreenType.StageInfoPopup);
        // Closing the popup is what frees the way: a few frames later the gift's screen, the
        // Questlog, is the active one.
        Game.Step(10);
        Assert.Equal(ScreenType.Questlog, _map.Ui.GetActiveScreenType());
    }

    [Fact]
    public void TheMapShowsWhereThePlayerHasBeenAndOneStepBeyond()
    {
        var graph = Game.Get<StageGraphFinder>().Find();

        Assert.Equal([1, 3, 4, 5, 6, 7, 8, 9, 10, 12, 13, 14, 16, 17, 30, 36, 163], Ids(graph.VisitedStages));
        Assert.Equal([11, 18, 19, 21, 34, 38, 39, 164], Ids(graph.UnexploredStages));
        // Seventeen visited stages are joined by sixteen paths. Stage 11 is listed once among the
        // unexplored ones although two paths lead to it.
        Assert.Equal(16, graph.VisitedPaths.Count);
        Assert.Equal(2, graph.UnexploredPaths.Count(path => path.Target.StageId == 11));
        Assert.Equal(20, graph.Teaser?.StageId);
    }

    [Fact]
    public void StagesThatAreSwitchedOffTooNewOrUnknownAreLeftOut()
    {
        // Stage 18 is switched off, 19 and 16 ask for a newer client, and 17 gains one real
        // neighbour, 20, and one that does not exist, 999.
        _map.Stage(18).FeatureFlag = "no_such_flag";
        _map.Stage(19).ClientVersion = _map.Stage(16).ClientVersion = "99.0.0";
        _map.Stage(17).ConnectedNodes.AddRange([20, 999]);

        var graph = Game.Get<StageGraphFinder>().Find();

        // Compared with the untouched graph, 18 and 19 are gone and 20 has come in. Stage 16 stays
        // because it was visited. The teaser is empty now that 20, which it pointed to before, is
        // itself in reach.
        Assert.Equal([11, 20, 21, 34, 38, 39, 164], Ids(graph.UnexploredStages));
        Assert.Contains(_map.Stage(16), graph.VisitedStages);
        Assert.Null(graph.Teaser);
        Assert.Contains("a connection without a stage", Assert.Single(Game.TakeErrors()));
    }

    [Fact]
    public void UntilTheCampsStoryIsToldThereIsOnlyTheCamp()
    {
        _map.Character.StoryProgress = 999;
        _map.Journey.CurrentStageId = IslandMapService.TutorialStageId;

        // Both lists are joined before the comparison, so a stage in either of them besides the
        // camp would fail, and so would the camp appearing twice.
        var graph = Game.Get<StageGraphFinder>().Find();

        Assert.Equal([1], Ids([.. graph.VisitedStages, .. graph.UnexploredStages]));
        Assert.Empty(graph.VisitedPaths.Concat(graph.UnexploredPaths));
    }

    [Fact]
    public void MarkersShowStarsLocksAndWhatIsNew()
    {
        _map.Enter();

        Assert.Equal(
            [State.Camp, State.StagePlayed, State.StageNew, State.StageUnlockable],
            new[] { 1, 5, 19, 34 }.Select(id => Marker(id).GetState()));
        // Stage 5 has two of its three stars, compared by sprite.
        Assert.Equal([true, true, false], Marker(5).Stars.Select(star => star.Sprite == Marker(5).StarGoldSprite));
        Assert.Equal([19], new[] { 5, 19, 34 }.Where(id => Marker(id).Badge!.BadgeIcon.ActiveInHierarchy));
        Assert.Equal("<color=#ff0000>35</color> / 36", Marker(34).TextRequiredStars.Value);
        // The bar is scaled to the share of stars earned, 35 of 36 or about 0.97. The float
        // literal keeps the division from giving 0.
        Assert.Equal(35f / 36, Marker(34).ProgressBar.FillRoot.Transform.LocalScale.X);
    }

    [Fact]
    public void AMoveKeepsTheMarkersAndAVisitDrawsThemAnew()
    {
        _map.Enter();
        var before = Marker(19);

        // A mere move must leave the marker object itself in place, hence the check for the same
        // instance, with the figure now standing on it.
        Game.Get<JourneyService>().SetCurrentStage(19);
        Assert.Same(before, Marker(19));
        Assert.Equal(before.Transform.Position.XZ, GameObject.Find("PlayerCharacter(Clone)")!.Transform.Position.XZ);

        // The one star earned here lifts the total from 35 to the 36 that stage 34 requires, so 34
        // turns from unlockable to new. Markers are looked up again because a visit may replace
        // them.
        Game.Get<JourneyService>().SetStageVisited(19, stars: 1);
        Assert.Equal(State.StagePlayed, Marker(19).GetState());
        Assert.Equal(State.StageNew, Marker(34).GetState());
    }

    [Theory]
    [InlineData(NewsFeedUpdateType.BuildingUnlocked, false, true)]
    [InlineData(NewsFeedUpdateType.BuildingUnlocked, true, false)]
    [InlineData(NewsFeedUpdateType.SkillUnlocked, false, false)]
    public void TheCampsBadgeTellsOfUnseenNewsFromTheCamp(NewsFeedUpdateType type, bool isSeen, bool isShown)
    {
        _map.Enter();
        var feed = Game.Models.Get<NewsFeedModel>();
        // Available upgrades are removed so that they cannot light the badge in place of the entry
        // added below.
        feed.AvailableUpgrades.Clear();
        var list = type == NewsFeedUpdateType.SkillUnlocked ? feed.UnlockedSkills : feed.UnlockedBuildings;
        list.Add(new NewsFeedUpdateModel("building_t1_expeditioncamp", DateTime.UnixEpoch, type) { IsHidden = isSeen });

        // Changing the lists alone tells nobody; publishing the feed is what brings the change to
        // the badge.
        Game.Broker.Pub(feed);

        Assert.Equal(isShown, Marker(1).Badge!.BadgeIcon.ActiveInHierarchy);
    }

    [Fact]
    public void ALockedStageAndTheTeaserExplainThemselvesWithoutTheServer()
    {
        _map.Enter().Tap(_map.View.GetStageMarker(34)!);
        Assert.True(_map.Shows("IslandMap.LockedTooltip"));

        _map.Ui.Hide(ScreenType.Tooltip);
        _map.Tap(GameObject.Find("StoryTeaser(Clone)")!);
        Assert.True(_map.Shows("IslandMap.XStageTooltip"));
        Assert.EndsWith("Old Highlands – The Balanced Rock", _map.Find<TooltipView>().Desctiption.Value);
        // Neither tap may have sent a request: both explanations come from what the client already
        // holds.
        Assert.Empty(_map.Line.Paths);
    }

    [Fact]
    public void CloudsThatTheLastStageHasLiftedFadeAndTheOthersStay()
    {
        _map.Character.StoryProgessBeforeStage = 2000;
        _map.Enter().Game.Step(240);

        // Inactive clouds must be included, because those lifted before the last stage are
        // switched off and would otherwise be missing.
        var clouds = Game.World.Scenes.FindComponents<CloudGenerator>(includeInactive: true)
            .ToLookup(cloud => cloud.RequiredStoryProgress);
        // Clouds at 2000 were lifted before the stage and are off, those at 3000 have faded to
        // nothing but are still active, and those at 4000 are untouched. Distinct leaves one entry
        // only if the whole group agrees, and a group without clouds fails too.
        Assert.Equal([false], clouds[2000].Select(cloud => cloud.GameObject.ActiveSelf).Distinct());
        Assert.Equal([(true, 0f)], clouds[3000].Select(cloud => (cloud.GameObject.ActiveSelf, cloud.Opacity)).Distinct());
        Assert.Equal([(true, 1f)], clouds[4000].Select(cloud => (cloud.GameObject.ActiveSelf, cloud.Opacity)).Distinct());
    }

    [Fact]
    public void TheStageLinksAgreeWithTheServersData()
    {
        string file = Path.Combine(WorldSettings.FindAssetRoot(), "../src/server/data/island/stage_contents.json");
        using var contents = JsonDocument.Parse(File.ReadAllText(file));
        // A stage without a story_progress in the server's file counts as -1, and its link must
        // say the same.
        var story = contents.RootElement.EnumerateArray().ToDictionary(
            stage => stage.GetProperty("id").GetInt32(),
            stage => stage.TryGetProperty("story_progress", out var progress) ? progress.GetInt32() : -1);

        Assert.All(Game.Models.Get<IslandModel>().AllStages, stage =>
        {
            var link = Game.Get<ResourceLinkingService>().GetStageResourceLink(stage.StageId)!;
            // The id stands on both sides so that a failure names the stage.
            Assert.Equal((stage.StageId, story[stage.StageId]), (stage.StageId, link.StoryStageProgress));
            Assert.Equal(stage.CoopOnly, link.StageMarker == ResourceLinking.StageMarkersResourceLink.StageMarkerType.Coop);
            // This works both ways: a stage that needs stars must have a tooltip, and one that
            // needs none must not.
            Assert.Equal(stage.StarsRequired > 0, link.LockedTooltip.Length > 0);
        });
    }

    /// <summary>
    /// Sorting makes the comparisons independent of the order in which the graph was walked.
    /// </summary>
    private static IEnumerable<int> Ids(List<StageDefinitionModel> stages) => stages.Select(stage => stage.StageId).Order();

    private IslandMapStageMarker Marker(int stageId) =>
        _map.View.GetStageMarker(stageId)!.RequireComponent<IslandMapStageMarker>();
}
