/*
 * Plays single flow nodes and small scripts inside stage 19, which the rig has entered before a
 * test begins. A script is a nested class that adds words to its Trace as its waits end; the test
 * hosts it, causes an event, steps some frames and compares Story, the trace joined by spaces.
 * Host itself steps one frame, so a script has already run to its first wait when the test goes
 * on. Other tests call a node's In directly and look at the service or object it acts on.
 */
using ORV.Flow;
using ORV.Objectives;
using ORV.StoryStage;
using static ORV.Flow.Flow_ListenToGameStateChange;

namespace ORV.Tests.Story;

/// <summary>The nodes that no lesson uses, in a real stage.</summary>
public sealed class NodeTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so no test sees the stage of another. The buffs
    /// are cleared before Start, so that the hunger test begins without any.
    /// </summary>
    private readonly Rig _rig = new Rig().KeepsThePeace().EditsRecord(player => player.buffs.Clear()).Start().EntersStage(19);

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void AStagesScriptStartsOnceAndHearsOfABattleWhileItIsOffWithItsLockHolding()
    {
        var loader = _rig.World.Scenes.FindComponents<AbstractStageLoader>().Single();
        // The preparation runs before the host component is added. The holder therefore already
        // hangs under the loader and carries its stage-loaded event when the script is wired, and
        // it is switched off and on together with the loader.
        var host = Stagehand.Host<BattleWatcher>(_rig, holder =>
        {
            holder.Transform.SetParent(loader.Transform);
            holder.AddComponent(new Flow_StageLoadedEvent { StageLoader = loader });
            _rig.Get<InstantiationService>().ResolveComponentDependencies(holder);
        });
        _rig.IsAmbushedBy("enemy_crab").WinsBattle();
        var place = _rig.Castaway().Transform.Position;
        // A click on open ground would make her walk. After the battle the controls taken by the
        // script must still be off, so 30 frames later she stands where she stood.
        _rig.Clicks(_rig.World.ScreenSize * 0.6f);
        _rig.Step(30);

        // A second start after the battle would add another "loaded", so the whole text also
        // proves that Play ran once.
        Assert.Equal("loaded combat:off level:on", host.ExposedVariables.Story);
        Assert.Equal(place, _rig.Castaway().Transform.Position);
    }

    [Fact]
    public void TakingTheControlsFromUnderAHeldFingerEndsTheWalk()
    {
        // The finger is pressed and not released, so she is still walking when the script takes
        // the controls. The place is noted 30 frames after that, and 60 more frames must not
        // change it.
        _rig.World.Input.Press(0, _rig.World.ScreenSize * 0.6f);
        _rig.Step(30);
        Stagehand.Host<Warden>(_rig);
        _rig.Step(30);
        var place = _rig.Castaway().Transform.Position;
        _rig.Step(60);

        Assert.Equal(place, _rig.Castaway().Transform.Position);
    }

    [Fact]
    public void AScreenThatClosesInTheFrameInWhichItIsWatchedCountsAsClosed()
    {
        _rig.Open<BaseView>(ScreenType.Buffs);
        var script = Stagehand.Host<Onlooker>(_rig).ExposedVariables;
        _rig.Step(4);

        Assert.Equal("closed", script.Story);
    }

    /// <summary>Or the lesson goes on without whoever stays.</summary>
    [Fact]
    public void APopupUnderTheQuestionOfTheWindowsCrossHasNotClosed()
    {
        _rig.Get<UiService>().Show(ScreenType.WaterPopup);
        _rig.Settle();
        var script = Stagehand.Host<Waiter>(_rig).ExposedVariables;
        _rig.Step(4);

        // Closing the window puts a confirmation over the popup. Cancelling it uncovers the popup
        // again, and the script must have noticed no closing in between; its word comes when the
        // popup's own button is tapped.
        _rig.World.Application.CloseWindow();
        _rig.Taps(Element.Widget("Confirmation", "cancel_btn"));
        _rig.Step(4);
        Assert.Equal("", script.Story);

        _rig.Taps(Element.Widget("WaterPopup", "close_btn"));
        _rig.Step(4);
        Assert.Equal("closed", script.Story);
    }

    [Fact]
    public void AnAreaLaidAroundThePlayerIsEnteredAtOnceAndGoesWhenSheLeaves()
    {
        // She already stands inside the area when it is laid, so no movement of hers can trigger
        // the entry.
        var script = Stagehand.Host<Welcomer>(_rig).ExposedVariables;
        _rig.Step(3);
        Assert.Equal("entered", script.Story);

        _rig.Player.WalksTo(InAStage.Exit);

        // The object that carries the area must be gone once she has left, or visits would pile up
        // such objects.
        Assert.Null(GameObject.Find("colliderObserver"));
    }

    [Fact]
    public void OfTwoObjectivesWithOneKeyTheFirstIsCompletedAndAnUnknownKeyIsAnError()
    {
        // Both objectives are started under one key, and TakeLast(2) picks just these two from the
        // stage's list in the order of starting.
        Flow_StartObjective.In("twin");
        Flow_StartObjective.In("twin");
        Flow_CompleteObjective.In("twin");
        Flow_CompleteObjective.In("stranger");

        Assert.Equal(
            [StageObjective.ObjectiveStatus.Successful, StageObjective.ObjectiveStatus.Available],
            _rig.Get<ObjectiveService>().GetAllObjectives().TakeLast(2).Select(objective => objective.Status));
        Assert.Contains("Cannot find manual objective with key stranger", Assert.Single(_rig.TakeErrors()));
    }

    [Fact]
    public void FullHungerHurtsLessEndsThatAndANegativeValueLeavesItAlone()
    {
        var character = _rig.Models.Get<CharacterModel>();
        var buffs = _rig.Get<BuffService>();

        // Hunger at its maximum brings the suffering buff, and 5 takes it away. The last call
        // passes -1 with enabled false: the value stays 5, also through the 120 frames that
        // follow.
        Flow_SetHunger.In(enabled: true, character.Hunger.Max);
        Assert.NotNull(buffs.FindSufferingBuff(character));
        Flow_SetHunger.In(enabled: true, 5);
        Assert.Null(buffs.FindSufferingBuff(character));
        Flow_SetHunger.In(enabled: false, -1);
        _rig.Step(120);

        Assert.Equal(5, character.Hunger.Current);
    }

    [Fact]
    public void AGraphThatEndsInMidSceneLeavesTheStagesCameraAsItWas()
    {
        var camera = _rig.World.Rendering.MainCamera!;
        // Read before the script runs, because it sets the distance twice, to 30 and then to 60.
        // Giving back must return to this value and not to the 30 in between.
        float farClip = camera.FarClip;
        var host = Stagehand.Host<Director>(_rig);
        // A frame is a sixtieth of a second, so 70 frames outlast the fade of one second and the
        // cloth is fully opaque.
        _rig.Step(70);
        Assert.Equal(60, camera.FarClip);
        Assert.Equal(1, GameObject.Find("CameraFade/cloth")!.RequireComponent<Image>().Color.A);

        // The script has no line that undoes its changes; destroying the host must do it, within
        // one step.
        host.GameObject.Destroy();
        _rig.Step();

        Assert.Equal(farClip, camera.FarClip);
        Assert.Null(GameObject.Find("CameraFade/cloth"));
    }

    private sealed class BattleWatcher : Stagehand
    {
        /// <summary>
        /// The base version is not called, so Play starts when the stage has loaded and not when
        /// the graph starts.
        /// </summary>
        protected override void Wire() => WhenStageLoaded(Play);

        protected override async FlowRun Play()
        {
            Trace.Add("loaded");
            ControlsOff();
            await StateVisible(GameStateChangeType.Combat);
            // The host hangs under the stage loader and is off during a battle, yet the wait for
            // the state still ends.
            Trace.Add(Owner.ActiveInHierarchy ? "combat:on" : "combat:off");
            await StateVisible(GameStateChangeType.Any);
            Trace.Add(Owner.ActiveInHierarchy ? "level:on" : "level:off");
        }
    }

    private sealed class Warden : Stagehand
    {
        protected override async FlowRun Play()
        {
            ControlsOff();
            StopPlayer();
        }
    }

    private sealed class Welcomer : Stagehand
    {
        protected override async FlowRun Play()
        {
            await PlayerNear(PositionOf(await Need("PlayerCharacter")), 2);
            Trace.Add("entered");
        }
    }

    private sealed class Onlooker : Stagehand
    {
        protected override async FlowRun Play()
        {
            await NextFrame();
            // The watch is set up before the screen is hidden in the same frame. Closed is awaited
            // afterwards and must still report that closing.
            var watch = Watch(ScreenType.Buffs);
            Game.UiService.Hide(ScreenType.Buffs);
            await watch.Closed;
            Trace.Add("closed");
        }
    }

    private sealed class Waiter : Stagehand
    {
        protected override async FlowRun Play()
        {
            await Watch(ScreenType.WaterPopup).Closed;
            Trace.Add("closed");
        }
    }

    private sealed class Director : Stagehand
    {
        protected override async FlowRun Play()
        {
            // Two changes in a row show whether the second one overwrites the remembered first
            // value.
            SetFarClip(30);
            SetFarClip(60);
            await Fade(Color.Black, 0, 1, 1);
        }
    }
}
