/*
 * Plays the way from a marker into a stage by real clicks on a map that has been entered, with the
 * server line held, cut or made to refuse. OpenPopup fetches the stage and shows its popup, the
 * start button takes the water and moves the figure, and CinematicMode lasts until the start has
 * failed or gone through. Tests of failure note the state before the click and compare it after
 * the messages are closed. Where a test expects errors in the log, it takes them out with
 * TakeErrors.
 */
namespace ORV.Tests.Map;

/// <summary>From the tap on a marker through the popup to a start that does not come about.</summary>
public sealed class StageStartTests : IDisposable
{
    private const int NewStage = 19;
    /// <summary>
    /// The water that NewStage costs; the popup shows the same 5.
    /// </summary>
    private const int Price = 5;

    private readonly MapGame _map = new MapGame().Enter();

    private Rig Game => _map.Game;

    public void Dispose() => _map.Dispose();

    [Fact]
    public void ThePopupTellsWhatTheServerHasPutIntoTheStage()
    {
        var popup = _map.OpenPopup(NewStage);

        var stage = Game.Models.Get<IslandModel>().GetStageModel(NewStage)!;
        Assert.Equal(("Old Highlands – The Balanced Rock", "5"), (popup.StageNameText.Value, popup.WaterCostsText.Value));
        Assert.Equal(
            stage.Objectives.Select(objective => "- " + Game.Get<ObjectiveService>().GetObjectiveTitle(objective)),
            popup.ObjectivesContainer.GetComponentsInChildren<Text>().Select(line => line.Value));
        // One icon per kind of enemy, in order of first appearance, however many of that kind
        // there are.
        Assert.Equal(
            stage.EnemyGroups.SelectMany(group => group.Enemies).Select(enemy => enemy.Definition.Type).Distinct(),
            popup.EnemiesContainer.GetComponentsInChildren<StageInfoIcon>().Select(icon => icon.GameObject.Name));

        // MaxBy takes the first of several equally rare items, so the popup has to put that same
        // one in front.
        var best = stage.Definition.PossibleLoot.Select(Game.Get<BalancingService>().GetItemDefinition)
            .MaxBy(item => item.Rarity)!;
        Game.Click(popup.LootContainer.GetComponentInChildren<StageInfoIcon>()!);
        Assert.True(_map.Shows($"Items.Type_{best.Type}"));
    }

    [Fact]
    public void TheNameOfEveryStageFitsIntoThePopupInEveryLanguage()
    {
        var (popup, texts) = (_map.OpenPopup(NewStage), Game.Get<LocalizationService>());
        foreach (var locale in texts.GetAvailableLocalizations())
        {
            texts.SetLocale(locale);
            // The names are written straight into the one open popup, so its real width and font
            // decide. The name is also the failure message and shows which one is too long.
            Assert.All(Game.Models.Get<IslandModel>().AllStages, stage =>
            {
                popup.StageNameText.Value = Game.Get<IslandMapService>().GetStageNameTranslation(stage);
                Assert.False(popup.StageNameText.Overflows, popup.StageNameText.Value);
            });
        }
    }

    [Fact]
    public void AStageIsFetchedOnceAndItsPopupGivesWayToAFingerOnTheMap()
    {
        Game.Click(_map.OpenPopup(NewStage).CloseButton);
        Assert.False(_map.Ui.IsAnyScreenOrPopupOpen());

        _map.OpenPopup(NewStage);
        // The second opening must be served from memory, so there is still just the one request.
        Assert.Equal(["/map/stage"], _map.Line.Paths);

        var story = _map.OpenPopup(7);
        // A story stage shows its boss part and a general line in place of the list of objectives,
        // and offers no farming.
        Assert.True(story.BossStageContainer.ActiveSelf && story.ExploreObjectivesText.GameObject.ActiveSelf);
        Assert.False(story.ObjectivesContainer.ActiveSelf || story.AutofarmButton.GameObject.ActiveSelf);

        // A tap on open map beside the popup must close it.
        _map.Input.Tap(new Vector2(700, 20));
        Game.Step(2);
        Assert.False(_map.Ui.IsAnyScreenOrPopupOpen());
    }

    /// <summary>
    /// Stage 7 has been visited and 38 has not, so at the end of the story the first tells what
    /// came after and the second what was before.
    /// </summary>
    [Theory]
    [InlineData(7, "After_Cove")]
    [InlineData(38, "Before_AirMail")]
    public void AfterTheEndOnlyAStageThatSheHasSeenTellsWhatBecameOfIt(int stageId, string line)
    {
        _map.Character.StoryProgress = StoryPoints.AtTheEnd;

        _map.OpenPopup(stageId);

        Assert.True(_map.Shows($"StageInfoPopup.{line}"));
    }

    [Fact]
    public void AStageThatArrivesLateOpensOverNothingElse()
    {
        // Holding the line leaves time to open the friend list before the stage arrives. The data
        // must still be kept, but its popup must not cover the other screen.
        _map.Line.IsHeld = true;
        _map.View.ClickedOnStage(_map.Stage(NewStage));
        _map.Ui.Show(ScreenType.Friendslist);
        Game.Step(5);
        _map.Line.IsHeld = false;
        _map.Settle();

        Assert.True(Game.Get<IslandMapService>().IsStageDataLoaded(NewStage));
        Assert.False(_map.Ui.IsVisible(ScreenType.StageInfoPopup));
        Assert.True(_map.Ui.IsVisible(ScreenType.Friendslist));
    }

    /// <summary>
    /// The strongest group has level 9, so the lead is 3 at level 6, 2 at level 7, -2 at level 11
    /// and -3 at level 12: hard from 3 up, easy from -3 down, normal between. Had the group of
    /// level 4 counted, level 6 would not be hard. The last row shows that wounds change nothing.
    /// </summary>
    [Theory]
    [InlineData(6, 1, "threat_hard")]
    [InlineData(7, 1, "threat_normal")]
    [InlineData(11, 1, "threat_normal")]
    [InlineData(12, 1, "threat_easy")]
    [InlineData(12, 0.1f, "threat_easy")]
    public void TheThreatIsTheLeadOfTheStrongestGroupInLevelsWhateverTheWounds(int playerLevel, float health, string threat)
    {
        var stage = _map.FetchStage(NewStage);
        stage.EnemyGroups = [new EnemyGroupModel { Level = 4 }, new EnemyGroupModel { Level = 9 }];
        _map.Character.Level = playerLevel;
        _map.Character.Health = (int)(health * _map.Character.AttributeCurrent.MaxHitpoints);

        var popup = _map.OpenPopup(NewStage);

        GameObject[] signs = [popup.ThreatEasy, popup.ThreatNormal, popup.ThreatHard];
        // Single also demands that no second sign is lit.
        Assert.Equal(threat, signs.Single(sign => sign.ActiveSelf).Name);
    }

    [Fact]
    public void FarmingTakesThreeStarsAndSaysSo()
    {
        Assert.True(_map.OpenPopup(16).AutofarmButton.Interactable);

        // With too few stars the button still takes the click, and answers with the reason instead
        // of farming.
        Game.Click(_map.OpenPopup(10).AutofarmButton);

        Assert.True(_map.Shows("StageInfoPopup.NotAutoFarmable"));
    }

    /// <summary>A popup that comes late may come over the very marker that has called it, under a hand that clicks again.</summary>
    [Theory]
    [InlineData(16, "StageInfoPopup", 60, false)]
    [InlineData(16, "StageInfoPopup", 2, true)]
    [InlineData(164, "CoopChallengeInfoPopup", 60, false)]
    public void AQuickClickOnStartCountsUnlessThePopupHasComeLate(int stageId, string popup, int framesToCome, bool counts)
    {
        // This first opening only serves to find out where the start button will be; the popup is
        // closed again before the trial begins.
        _map.View.ClickedOnStage(_map.Stage(stageId));
        _map.Settle();
        var start = Game.Sees(Element.Widget(popup, "button_start")).Centre;
        Game.Taps(Element.Widget(popup, "button_close"));
        Game.Step(60);
        var before = Purse();

        _map.Input.Hover(start);
        // Stands for the tap on the marker, at the very spot where the button will appear. The
        // popup is called framesToCome frames later: after 2 the next tap counts as meant, after
        // 60 it is ignored.
        _map.Input.Tap(start);
        Game.Step(framesToCome);
        _map.View.ClickedOnStage(_map.Stage(stageId));
        Game.Step(25);
        _map.Input.Tap(start);
        Game.Step(5);
        Assert.Equal(counts, before != Purse());

        // A popup that has stood for a while must accept the tap in any case, so the guard may
        // only last a short time.
        Game.Step(60);
        _map.Input.Tap(start);
        Game.Step(5);
        Assert.NotEqual(before, Purse());

        (int Water, int Coins) Purse() => (_map.Character.Water, Game.Get<CurrencyService>().GetCurrencyValue("coop_coins"));
    }

    [Fact]
    public void TooLittleWaterLeadsToTheWaterPopup()
    {
        var popup = _map.OpenPopup(NewStage);
        // Lowered after the popup is open, so the check has to be made at the click. One short of
        // the price is the nearest failing case.
        _map.Character.Water = Price - 1;

        Game.Click(popup.StartButton);
        _map.Settle();

        Assert.Equal((ScreenType.WaterPopup, Price - 1), (_map.Ui.GetActivePopupType(), _map.Character.Water));
        Assert.False(_map.View.CinematicMode);
    }

    [Theory]
    [InlineData("lost, then refused")]
    [InlineData("refused")]
    [InlineData("garbled")]
    [InlineData("crashed")]
    public void AStartThatFailsLeavesTheMapAsItWas(string fate)
    {
        _map.Line.Refuse("/map/start", "tavrin/drink/not_enough_water");
        // The refusal is set for all four fates; the other three put a bad answer in its place, so
        // the start meets a broken reply as well as a proper no.
        if (fate != "refused")
            _map.Line.Replace("/map/start", _ => BadAnswer(fate));
        var (water, zoom) = (_map.Character.Water, _map.Dragger.CurrentZoom);
        var home = Figure().LocalPosition;

        Game.Click(_map.OpenPopup(NewStage).StartButton);
        Game.Step(20);
        // A click on another marker while the start is under way must not disturb it. By now the
        // water is paid and the figure has left its place, which proves that there is something to
        // undo.
        _map.View.ClickedOnStage(_map.Stage(18));
        Assert.Equal(water - Price, _map.Character.Water);
        Assert.NotEqual(home, Figure().LocalPosition);

        Game.PlayUntil(() => !_map.View.CinematicMode);
        // Checked as soon as the map is free and again after the messages are closed, so neither a
        // late refund nor a double one passes.
        Assert.Equal(water, _map.Character.Water);
        _map.Settle();
        Assert.Contains(true, CloseAllMessages("IslandMap.StartFailedMessage"));
        Assert.Equal((water, zoom, home), (_map.Character.Water, _map.Dragger.CurrentZoom, Figure().LocalPosition));
        Assert.Equal(2, _map.Line.Paths.Count(path => path == "/map/stage"));
        Assert.Equal("Old Highlands – The Night Shift", _map.OpenPopup(18).StageNameText.Value);
        Assert.NotEmpty(Game.TakeErrors());
    }

    [Fact]
    public void AServerThatFallsSilentIsReportedInPlainSightUntilItIsBack()
    {
        var popup = _map.OpenPopup(NewStage);
        _map.Line.IsCut = true;

        Game.Click(popup.StartButton);
        Game.PlayUntil(() => _map.Ui.IsVisible(ScreenType.Connect));
        Game.Step(40);

        // The dark cover must be gone and let clicks through, or the connect popup would stand
        // behind it and could not be used.
        var cover = _map.Find<LoadingTransitionView>().FullScreenOverlay;
        Assert.Equal((0, false), (cover.Alpha, cover.TakesRays));
        // Set before the line comes back, so the repeated start ends in a refusal and the map is
        // freed again.
        _map.Line.Refuse("/map/start", "tavrin/drink/not_enough_water");
        _map.Line.IsCut = false;
        Game.PlayUntil(() => !_map.View.CinematicMode);
        Assert.NotEmpty(Game.TakeErrors());
    }

    /// <summary>The connect popup used to take the fade away for the rest of the visit.</summary>
    [Fact]
    public void TheScreenFadesOnTheWayIntoAStageAlsoAfterAFailureOfTheConnection()
    {
        _map.Line.LoseAnswer("/map/stage");
        Game.Click(_map.OpenPopup(NewStage).StartButton);

        // The wait is itself the check: the cover has to become nearly opaque within 600 frames.
        Game.PlayUntil(() => _map.Find<LoadingTransitionView>().FullScreenOverlay.Alpha > 0.9f, maxFrames: 600);
    }

    [Fact]
    public void TheScreenFadesOnTheWayIntoAStageAlsoIfTheConnectionFailedOnTheWayToTheMap()
    {
        // Hides the transition screen by hand, which puts the map into the state that a connection
        // failure on the way would leave.
        _map.Ui.Hide(ScreenType.LoadingTransition);
        Game.Click(_map.OpenPopup(NewStage).StartButton);

        Game.PlayUntil(() => _map.Ui.IsVisible(ScreenType.LoadingTransition));
        // The screen has to be back before the state machine begins its change, or the change
        // would be seen uncovered.
        Assert.False(Game.Get<StateMachine>().IsInTransition);
    }

    [Fact]
    public void ANewLevelIsCelebratedOnArrivalAlsoAfterAFailureOfTheConnectionOnTheWay()
    {
        Game.Get<LevelUpService>().SetLevelUpTrigger();
        Game.Click(_map.OpenPopup(NewStage).StartButton);
        // Waits for the moment when the stage's Hud is up but the transition has not ended; the
        // connect popup shown then must not swallow the level-up.
        Game.PlayUntil(() => Game.Get<StateMachine>().IsInTransition && _map.Ui.IsVisible(ScreenType.Hud));

        _map.Ui.Show(ScreenType.Connect);

        Game.PlayUntil(() => _map.Ui.IsVisible(ScreenType.LevelUp), maxFrames: 600);
    }

    [Fact]
    public void TheCampStartsWithoutAPopupAndARefusalDoesNotStartItAgain()
    {
        _map.Line.Refuse("/map/start", "island/stage/not_existing");
        _map.Tap(_map.View.GetStageMarker(IslandMapService.CampStageId)!);
        Game.PlayUntil(() => !_map.View.CinematicMode);
        _map.Settle();
        Assert.Contains(true, CloseAllMessages("IslandMap.StartFailedMessage"));
        Assert.NotEmpty(Game.TakeErrors());

        // Gives the map time to start the camp by itself once more; there must still be the one
        // request from the tap.
        Game.Step(300);
        Assert.Single(_map.Line.Paths, "/map/start");
    }

    /// <summary>
    /// Garbled bytes come with status 200, so only reading them can fail, while the crash is told
    /// by its status. Any other fate gives null in place of a response.
    /// </summary>
    private static HttpResponse? BadAnswer(string fate) => fate switch
    {
        "garbled" => new(200, "OK", [0xFF, 0xFF, 0xFF]),
        "crashed" => new(500, "Internal Server Error", []),
        _ => null,
    };

    private static Transform Figure() => GameObject.Find("PlayerCharacter(Clone)")!.Transform;

    /// <summary>For each popup that was open, whether it showed the text.</summary>
    private List<bool> CloseAllMessages(string textKey)
    {
        List<bool> shown = [];
        while (_map.Ui.IsAnyScreenOrPopupOpen())
        {
            // Read before hiding, since the text goes with its popup. The loop runs on because
            // closing one popup may bring up the next.
            shown.Add(_map.Shows(textKey));
            _map.Ui.Hide(_map.Ui.GetActivePopupType());
        }

        Game.Step(40);
        return shown;
    }
}
