/*
 * Plays stage 37, a remembered night that ends when she pulls a lever, which is the stage's exit.
 * WakesUp enters the stage and waits until she is on her feet; tests about sleeping or about
 * hurrying call Wanderer.In directly instead. The tests follow the spoken lines, the scene after
 * the lever, the screens up to the result, and what is absent that night, such as the pet, the map
 * button and the notes on loot. Each xUnit test case works on a fresh _rig.
 */
using ORV.Game.Pathfinding;
using ORV.Objectives.Events;

namespace ORV.Tests.Tales;

public sealed class RedLeverTests : IDisposable
{
    /// <summary>
    /// These sentences are themselves the keys handed to GetTranslation, so they have to match the
    /// game's keys letter for letter.
    /// </summary>
    private const string Warning = "Now whatever you do - do not use that red level over there!";
    private const string Praise =
        "You are doing very good! Juuust remember not to touch that red level in that console right over there.";
    private const string Reproach = "Why didn't you listen to me?!";

    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void TheNightIsPlayedToThreeStars()
    {
        var she = WakesUp();
        // The first light is out at the start; by the time she stands at the lever all five must
        // be found.
        Assert.Null(GameObject.Find("StageLight01"));
        Assert.Null(GameObject.Find("map_btn"));

        she.Uses("poi_flotsam");
        // The flotsam by itself does not open the hallway; the rest of the exploring does.
        Assert.False(she.CanReach("Trigger_Hallway"));
        _rig.Player.ExploresStage(() => _rig.Copes());
        she.WalksTo(InAStage.Exit);
        Assert.All(Enumerable.Range(1, 5), light => Assert.NotNull(GameObject.Find($"StageLight0{light}")));
        Assert.DoesNotContain(Reproach, she.Heard);

        she.Uses(InAStage.Exit);
        Assert.Null(GameObject.Find("map_btn"));
        Assert.Null(GameObject.Find("ObjectiveNotification"));
        // The reproach belongs to the end of the scene: seven seconds after the lever it must not
        // have been spoken.
        she.Waits(7);
        Assert.DoesNotContain(Reproach, she.Heard);
        // The curtain can be judged only while the loading screen is up, as it belongs to that
        // view.
        _rig.PlayUntil(() => _rig.Shows(ScreenType.Loading));
        Assert.Equal(Color.Black, Curtain);
        _rig.Sees(InAStage.Result);
        Assert.Equal([Reproach, "So I went aboard, and we sailed into the dark."], she.Heard.TakeLast(2));
        _rig.EndsChapter(5500);
        Assert.Equal(Color.Black, Curtain);
    }

    [Fact]
    public void WhoeverRunsToTheLeverAtOnceHearsEachLineInItsPlace()
    {
        var she = Wanderer.In(_rig, 37);
        var legs = _rig.Castaway().RequireComponent<PathfindingAgent>();
        var lever = GameObject.Find(InAStage.Exit)!.Transform.Position;

        // Sends her off at once, without the wait of WakesUp, so that she passes the places of
        // several lines in one run.
        legs.GotoPosition(lever.X, lever.Z);
        _rig.PlayUntil(() => !legs.HasTarget());
        she.Uses(InAStage.Exit);
        _rig.Sees(InAStage.Result);

        const string Me = "SpeechPlayerCharacter.RedLever00";
        // Me already contains the word Speech here, because Warning and Reproach are whole keys
        // that do without it.
        she.HasHeard("", Me + "0_Bench", Warning, Me + "1_Brighter", Reproach, Me + "2_InTheDark");
    }

    [Fact]
    public void NoBannerHidesDrPellAsSheWarnsAndPraises()
    {
        var she = WakesUp();
        // Recording starts before she is moved, so that a goal completed by the move itself would
        // be noticed.
        var done = _rig.Record<ObjectiveCompleteEvent>();
        _rig.Castaway().Transform.Position = GameObject.Find("TriggerScientist2")!.Transform.Position;
        // The order matters: the warning has to be heard before the praise. Three seconds into
        // each there must be no banner.
        foreach (string sentence in new[] { Warning, Praise })
        {
            string words = _rig.Get<LocalizationService>().GetTranslation(sentence);
            _rig.PlayUntil(() => she.Heard.Contains(words));
            she.Waits(3);
            Assert.Null(GameObject.Find("ObjectiveNotification"));
        }

        // Completing the goal is held back until both lines have had their time, and only then may
        // it happen.
        Assert.Empty(done);
        _rig.PlayUntil(() => done.Count > 0);
    }

    [Fact]
    public void WhoWaitsIsBeggedToPullTheLever()
    {
        var she = WakesUp();

        // She walks to the bench and then does nothing for 155 seconds, in which the pleas grow to
        // 16 lines in all.
        she.WalksTo("poi_flotsam");
        _rig.Rest(TimeSpan.FromSeconds(155));

        string warning = _rig.Get<LocalizationService>().GetTranslation(Warning);
        Assert.Equal(["I know this bench. I slept here the night we sank.", warning], she.Heard.Take(2));
        Assert.Equal((16, "WAAAAAAAAAHHHH, PULL IT!!"), (she.Heard.Count, she.Heard[^1]));
        // No line may begin with an exclamation mark.
        Assert.DoesNotContain(she.Heard, words => words.StartsWith('!'));
        Assert.True(GameObject.Find("Scientist")!.Transform.Position.X > GameObject.Find("Dais")!.Transform.Position.X);
    }

    [Fact]
    public void UntilTheNextStageNobodySellsAnythingAndThatHasItsHudAndFogAgain()
    {
        // On few days is there anything to sell.
        _rig.Jump(TimeSpan.FromDays(4));
        var she = WakesUp();
        // Kept for comparison with the fog of the next stage.
        var night = _rig.World.Rendering.Fog.Color;
        she.WalksTo(InAStage.Exit);
        she.Uses(InAStage.Exit);
        // The result and then the teaser have to be closed before the map can be judged. Only
        // there does the missing headline mean that nothing is on sale.
        _rig.Taps(InAStage.BackToMap);
        _rig.Taps(Element.Widget("Teaser", "close_btn"));
        Assert.Null(GameObject.Find("offers_headline"));

        _rig.KeepsThePeace().EntersStage(28);

        Assert.NotEqual(night, _rig.World.Rendering.Fog.Color);
        Assert.All(
            ["HudMap", "HudBackpack", "HudProfile", "HudBuffBar", "HudXPBar"],
            key => Assert.True(_rig.Get<FlowService>().GetReference(key)!.ActiveInHierarchy, key));
        _rig.Player.GivesUpStage();
        // After another stage has been entered and given up, the offers must appear again.
        _rig.PlayUntil(() => GameObject.Find("offers_headline") is not null);
    }

    [Fact]
    public void AClickOnAWallLeadsToTheFloorBeforeIt()
    {
        WakesUp();
        var body = _rig.Castaway().Transform;
        // The point four units ahead lies behind the wall. She should move towards it by 0.5 to 3
        // units and stop short.
        var (start, behindTheWall) = (body.Position, body.Position + 4 * Vector3.Forward);

        _rig.Clicks(_rig.World.Rendering.MainCamera!.WorldToScreenPoint(behindTheWall).XY);
        _rig.Step(90);

        Assert.InRange(body.Position.Z - start.Z, 0.5f, 3);
    }

    /// <summary>Dr Pell gives the controls back for a moment.</summary>
    [Fact]
    public void NoClickLeadsHerOutOfTheSceneOfTheLever()
    {
        var she = WakesUp();
        she.WalksTo(InAStage.Exit);
        she.Uses(InAStage.Exit);

        // Clicks at every check that finds the controls active, which covers the moment when they
        // come back during the scene. It ends with the last line of the night.
        _rig.PlayUntil(() =>
        {
            if (_rig.Get<FlowService>().GetReference(FlowService.ControlsKey)!.ActiveSelf)
                _rig.Clicks(_rig.World.ScreenSize / 4);
            return she.Heard[^1] == "So I went aboard, and we sailed into the dark.";
        });

        var (mark, body) = (GameObject.Find("Foreground")!.Transform, _rig.Castaway().Transform);
        // None of the clicks may have moved her: she stands within 0.1 units of the mark on the
        // floor plan.
        Assert.InRange(Vector2.Distance(mark.Position.XZ, body.Position.XZ), 0, 0.1f);
        // The product of two unit vectors is 1 when both point the same way; 0.99 allows about 8
        // degrees. The upper limit leaves room for rounding.
        Assert.InRange(Vector3.Dot(mark.Forward, body.Forward), 0.99f, 1.01f);
    }

    [Fact]
    public void AfterTheWreckEachGoalIsShownWithItsCheckOrCross()
    {
        var she = WakesUp();
        // She heads for the lever without exploring, so at least one goal stays unmet and a cross
        // has to appear.
        she.WalksTo(InAStage.Exit);
        she.Uses(InAStage.Exit);

        _rig.Sees(Element.Widget("Result").Saying("Remember that night"));
        _rig.Step(40, 0.1f);
        Assert.NotNull(GameObject.Find("cross"));
        _rig.Sees(Element.Widget("Result").Saying("Find all the loot"));
    }

    [Fact]
    public void ANewLevelIsCelebratedOnceTheNightHasHadItsLastWord()
    {
        // The state is edited so that she starts with enough experience for this night to lift her
        // to a new level.
        var she = Wanderer.In(_rig, 37, edit: state => (state["level"], state["experience"]) = (22, 51_990));
        she.WalksTo(InAStage.Exit);
        she.Uses(InAStage.Exit);

        // One star only, since she went straight to the lever. The new level may be tapped only
        // after the chapter has ended.
        _rig.EndsChapter(5500, stars: 1);

        _rig.Taps(InAStage.NewLevel);
    }

    [Fact]
    public void HerPetWasNotThereThatNight()
    {
        WakesUp();
        // Publishing the stable again gives the game a reason to bring out the pet, which must
        // still stay away.
        _rig.Get<ORVMessageBroker>().Pub(_rig.Models.Get<PetStableModel>());
        _rig.Step();

        // A pet is equipped and alive, so its absence is owed to this night and not to her having
        // none.
        Assert.True(_rig.Models.Get<CharacterModel>().EquippedPet is { Alive: true });
        Assert.Null(_rig.Get<GameObjectLookupService>().GetPet());
        Assert.Null(GameObject.Find("pet_btn"));
    }

    [Fact]
    public void NothingIsSaidOfWhatTheTraderTakes()
    {
        WakesUp();
        var shells = _rig.Get<BalancingService>().GetItemDefinition("item_CONSUMABLE_Shells")!;

        // Asks for the feedback directly, without going through the inventory, and gives it 30
        // frames to show a note.
        _rig.Get<LootFeedbackService>().SpawnLootFeedback(new InventoryItemModel { ItemDefinition = shells, Count = 2 });
        _rig.Step(30);

        Assert.Empty(_rig.World.Scenes.FindComponents<LootNote>());
    }

    [Fact]
    public void WithoutALineTheLeverWaits()
    {
        var she = WakesUp();
        she.WalksTo(InAStage.Exit);
        _rig.Line.IsCut = true;
        // The cut is noticed only when something is sent, so a request goes out first and the test
        // waits until the game knows it is offline.
        _rig.Broker.Pub(RequestMapping.questList());
        _rig.PlayUntil(() => !_rig.Get<IConnectionStatusService>().IsOnlineAndHasServerConnection());

        _rig.Clicks(LeversButton!);
        _rig.Sees(Element.Widget("Connect"));
        // Keeping her controls shows that the scene did not begin without a connection.
        Assert.True(she.HasControls);
        _rig.Line.IsCut = false;
        _rig.SeesNo(Element.Widget("Connect"));

        // With the line back, the same lever works. Its button must be gone at once, so it cannot
        // be pressed twice.
        she.Uses(InAStage.Exit);
        Assert.Null(LeversButton);
        _rig.Sees(InAStage.Result);
    }

    [Fact]
    public void SheSleepsAtFirstAndIsNotKnockedOverByWaking()
    {
        Wanderer.In(_rig, 37);
        // Picks the animator that runs the graph named person, as she may carry more than one.
        var body = _rig.Castaway().GetComponentsInChildren<Animator>().First(animator => animator.Graph?.Name == "person");
        List<string> poses = [];

        _rig.PlayUntil(() =>
        {
            poses.Add(body.GetCurrentState()!.Name);
            return poses[^1] == "Move";
        });

        // Distinct keeps the order of first appearance, so this checks the sequence as well as the
        // names. A knockdown on waking would add a fourth pose.
        Assert.Equal(["Sleep", "WakeUp", "Move"], poses.Distinct());
    }

    [Fact]
    public void WhoeverClicksWhileSheSleepsSeesHerGetUpAndThenGo()
    {
        Wanderer.In(_rig, 37);
        var body = _rig.Castaway().GetComponentsInChildren<Animator>().First(animator => animator.Graph?.Name == "person");
        var place = _rig.Castaway().Transform;
        var (bench, spot) = (place.Position, place.Position + new Vector3(1.2f, 0, -1.2f));

        _rig.Clicks(_rig.World.Rendering.MainCamera!.WorldToScreenPoint(spot).XY);
        // Stops at the first change of place. She must already be in the state Move by then, or
        // she would slide while still getting up.
        _rig.PlayUntil(() => place.Position != bench);

        Assert.Equal("Move", body.GetCurrentState()!.Name);
        // The click made during her sleep is not lost: she ends up within 0.1 units of the spot.
        _rig.PlayUntil(() => Vector3.Distance(spot, place.Position) < 0.1f);
    }

    /// <summary>What hid the latest switch of the game's state.</summary>
    private Color Curtain => _rig.Get<UiService>().GetLoadedBaseView<LoadingView>(ScreenType.Loading)!.Curtain.Color;

    /// <summary>
    /// Gives the first action button active on screen, or null if there is none; a test uses the
    /// null to see that it has gone.
    /// </summary>
    private UiSubviewActionbutton? LeversButton =>
        _rig.World.Scenes.FindComponents<UiSubviewActionbutton>().Find(button => button.GameObject.ActiveInHierarchy);

    /// <summary>
    /// The three seconds let her get up before a test goes on.
    /// </summary>
    private Wanderer WakesUp()
    {
        var she = Wanderer.In(_rig, 37);
        she.Waits(3);
        return she;
    }
}
