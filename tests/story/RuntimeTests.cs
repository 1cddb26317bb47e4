/*
 * Checks how the flow runtime schedules strands, the async runs of a script, and what it undoes
 * when one ends badly. Nested scripts write words to their Trace; the tests send them messages
 * through the broker, step frames or let time pass, and compare the words and their order. Scripts
 * that take controls, clicks, cameras or objects are made to fail, and the test then looks whether
 * all is back as before. Warnings are gathered from the log by a handler that lives as long as the
 * test, errors are taken from the rig. Steps without a given length last a sixtieth of a second.
 */
using ORV.Flow;

namespace ORV.Tests.Story;

/// <summary>The order in which beats run, and what becomes of them when their host sleeps, fails or goes.</summary>
public sealed class RuntimeTests : IDisposable
{
    private readonly Rig _rig = new Rig().LogIn();
    /// <summary>
    /// Filled by Note in the order of logging; tests search it for the text that a mishap should
    /// leave.
    /// </summary>
    private readonly List<string> _warnings = [];

    /// <summary>
    /// The handler hangs on a static event, so Dispose must take it off, or the log would keep this
    /// instance alive and go on filling its list.
    /// </summary>
    public RuntimeTests() => Log.Written += Note;

    private UiService Ui => _rig.Get<UiService>();

    private GameObject Controls => _rig.Get<FlowService>().GetReference("PlayerControls")!;

    public void Dispose()
    {
        Log.Written -= Note;
        _rig.Dispose();
    }

    [Fact]
    public void StrandsRunToTheirFirstWaitAndGoOnInTheOrderOfArming()
    {
        // Host returns after one step, by which time both listeners have been armed and Play has
        // run to its end: an armed strand runs at once to its first wait, before the line after
        // Start.
        var script = Stagehand.Host<TwoListeners>(_rig).ExposedVariables;
        Assert.Equal("click? hide? started", script.Story);

        _rig.Broker.TellScripts("hide");
        _rig.Broker.TellScripts("click");
        _rig.Broker.TellScripts("click");
        // Sending a message resumes nobody on the spot, so the trace still has its three words. In
        // the next frames "click!" comes first although "hide" was sent first, since the click
        // listener was armed first. The second click has no one left to take it.
        Assert.Equal(3, script.Trace.Count);
        _rig.Step(3);

        Assert.Equal("click? hide? started click! hide!", script.Story);
    }

    [Fact]
    public void RunningANodeAgainDropsOnlyTheRunThatWaitsOnIt()
    {
        var script = Stagehand.Host<ArmedThrice>(_rig).ExposedVariables;
        // "first" and "third" wait on the same node, so arming the third drops the first. "own"
        // has no shared node and survives.
        _rig.Broker.TellScripts("lever");
        _rig.Step();

        Assert.Equal("own third", script.Story);
    }

    [Fact]
    public void WhatHasComeInTimeIsTakenHoweverLongTheMachineHasSlept()
    {
        var script = Stagehand.Host<Drowsy>(_rig).ExposedVariables;

        // The message arrives before the jump, and the script's limit is 1 s. After eight hours
        // the limit has long passed too, but what came in time must win.
        _rig.Broker.TellScripts("knock");
        _rig.Jump(TimeSpan.FromHours(8));
        _rig.Step(2);

        Assert.Equal("knock", script.Story);
    }

    [Fact]
    public void WaitsRestWhileTheHostIsOffAndAMessageKeepsUntilItIsOnAgain()
    {
        var host = Stagehand.Host<Sleeper>(_rig);
        // The script waits for a message and for a delay of 60 frames. About 30 pass here, the 120
        // while the host is off do not count, and 25 more bring it to some 55: the kept knock is
        // out, "second" is not. Ten more frames carry it past 60.
        _rig.Step(30);
        host.GameObject.SetActive(false);
        _rig.Broker.TellScripts("knock");
        _rig.Step(120);
        Assert.Equal("enabled", host.ExposedVariables.Story);

        host.GameObject.SetActive(true);
        _rig.Step(25);
        // "enabled" stands twice because switching the host on again raises that event anew,
        // before the kept message is taken.
        Assert.Equal("enabled enabled knock", host.ExposedVariables.Story);
        _rig.Step(10);
        Assert.Equal("enabled enabled knock second", host.ExposedVariables.Story);
    }

    [Fact]
    public void ALoopAroundAnOpenScreenTurnsOnceInAFrame()
    {
        Ui.Show(ScreenType.WaterPopup);
        _rig.Settle();
        var script = Stagehand.Host<Watcher>(_rig).ExposedVariables;
        _rig.Step(4);

        // One step inside Host and four here make five turns. A loop that did not yield would
        // hang, and one that waited for a new opening would stop at one.
        Assert.Equal(5, script.Trace.Count);
    }

    [Fact]
    public void ALoopThatNeverWaitsLongIsPutOffToTheNextFrame()
    {
        // Host steps one frame, so merely returning from this call shows that the endless loop has
        // been interrupted.
        Stagehand.Host<Spinner>(_rig);

        Assert.Contains(_warnings, line => line.Contains("Spinner turns in a circle"));
    }

    /// <summary>
    /// The first value names the mishap that Jailer runs into, the second a piece of the warning
    /// expected for it. Null means that no warning is looked for; "throw" and "foreign" must leave
    /// one error instead.
    /// </summary>
    [Theory]
    [InlineData("time-out", "waited 2 s for the key 'nobody'")]
    [InlineData("child", "no child 'nothing'")]
    [InlineData("dialog", "has gone without being closed")]
    [InlineData("throw", null)]
    [InlineData("foreign", null)]
    [InlineData("destroyed", null)]
    public void AStrandThatCannotGoOnGivesBackControlsClicksAndCamera(string mishap, string? logged)
    {
        // The controls must be visible first, or there would be nothing to take away and give
        // back.
        Ui.Show(ScreenType.PlayerControls);
        _rig.Settle();
        var host = Stagehand.Host<Jailer>(_rig);
        _rig.Settle();
        var mask = Ui.GetLoadedBaseView<TutorialScreenMaskView>(ScreenType.TutorialScreenMask)!.MaskedGraphicRaycaster;
        Assert.True(mask.HasRestriction());
        Assert.False(Controls.ActiveSelf);
        Assert.Equal("shot", _rig.World.Rendering.MainCamera!.Name);

        // The name of the object sent along carries the mishap into the script, which hands it to
        // Stumble.
        _rig.Broker.TellScripts("go", new GameObject(mishap));
        _rig.Step(5);
        // For "dialog" this is the mishap itself: the screen vanishes without the player having
        // closed it.
        Ui.Hide(ScreenType.CharacterDialog);
        Ui.Hide(ScreenType.Tooltip);
        if (mishap == "destroyed")
            host.GameObject.Destroy();
        // Long enough for the time-out of 2 s to run out and for the clean-up to follow.
        _rig.Rest(TimeSpan.FromSeconds(3.1));

        Assert.True(Controls.ActiveSelf);
        Assert.False(mask.HasRestriction());
        Assert.False(Ui.IsVisible(ScreenType.TutorialClickHint));
        Assert.Equal("home", _rig.World.Rendering.MainCamera!.Name);
        // "went on" stands after the await of Stumble, so an empty trace shows that the failure
        // also ended the strand that was waiting for it.
        Assert.Empty(host.ExposedVariables.Trace);
        Assert.Equal(mishap is "throw" or "foreign" ? 1 : 0, _rig.TakeErrors().Count(line => line.Contains("Jailer.Stumble")));
        if (logged is not null)
            Assert.Single(_warnings, line => line.StartsWith("Jailer.Stumble") && line.Contains(logged));
    }

    [Fact]
    public void EachStrandGivesBackItsOwnAndWhatTheLivingLeaveBehindFollows()
    {
        Ui.Show(ScreenType.PlayerControls);
        _rig.Settle();
        var (map, wall) = (new GameObject("map"), new GameObject("wall"));
        Stagehand.Host<Accomplices>(_rig);
        // Both strands have taken the controls, Fail has withheld the map, and Play has put up the
        // wall.
        Assert.Equal((false, false, true), (Controls.ActiveSelf, map.ActiveSelf, wall.ActiveSelf));

        _rig.Rest(TimeSpan.FromSeconds(2.1));
        // Fail gave up after 1 s and returned the map. The controls stay off because Play still
        // holds them: a strand's end releases its own claim and not that of another.
        Assert.Equal((false, true, true), (Controls.ActiveSelf, map.ActiveSelf, wall.ActiveSelf));

        _rig.Broker.TellScripts("go");
        _rig.Step(3);
        // With Play over too, the last claim on the controls is gone and the wall it put up is
        // taken down.
        Assert.Equal((true, true, false), (Controls.ActiveSelf, map.ActiveSelf, wall.ActiveSelf));
    }

    [Fact]
    public void WordsThatABattleHasCutShortCountAsHeard()
    {
        var host = Stagehand.Host<Jailer>(_rig);
        _rig.Settle();
        _rig.Broker.TellScripts("go", new GameObject("bubble"));
        _rig.Settle();
        Assert.Empty(host.ExposedVariables.Trace);

        // Hiding the bubble from outside must end the wait like a bubble that was read, so the
        // script goes on; compare "dialog" above, where it ends.
        Ui.Hide(ScreenType.Tooltip);
        _rig.Step(2);
        Assert.Equal("went on", host.ExposedVariables.Story);
    }

    [Fact]
    public void ALineWaitsUntilTheOneBeforeCouldBeReadButNotInAScene()
    {
        Ui.Show(ScreenType.PlayerControls);
        Stagehand.Host<Chatterbox>(_rig);

        // The times add up. After 1 s the first line still stands although the second was asked
        // for at once; after 2 s the second has replaced it. Once the script takes the controls
        // for a scene, a new line shows within 0.2 s.
        Assert.Equal("Oops. The foreman.", WordsAfter(seconds: 1));
        Assert.Equal("A radio! Maybe I can call for help.", WordsAfter(seconds: 1));

        _rig.Broker.TellScripts("scene");
        Assert.Equal("Oops. The foreman.", WordsAfter(seconds: 0.2f));

        string WordsAfter(float seconds)
        {
            _rig.Rest(TimeSpan.FromSeconds(seconds));
            return _rig.ViewOf<TooltipView>(ScreenType.Tooltip).Desctiption.Value;
        }
    }

    [Fact]
    public void AGraphThatWaitsAllocatesNothingAndLeavesNoSubscriptionBehind()
    {
        // Counted before the script exists, as the mark to which the count must return once the
        // host is destroyed.
        int subscriptions = _rig.Broker.GetSubscriptionCount();
        // The rig may allocate by itself, so the script is measured against this idle amount and
        // not against zero.
        long idle = Allocated();
        var host = Stagehand.Host<Patient>(_rig);

        Assert.Equal(idle, Allocated());

        host.GameObject.Destroy();
        _rig.Step();
        Assert.Equal(subscriptions, _rig.Broker.GetSubscriptionCount());

        long Allocated()
        {
            // Ten frames first let one-time allocations pass, then a hundred are measured. They
            // last 0 s, so no time-out comes nearer. The counter is that of the current thread, so
            // the game must be stepped on it.
            _rig.Step(10, seconds: 0);
            long before = GC.GetAllocatedBytesForCurrentThread();
            _rig.Step(100, seconds: 0);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    [Fact]
    public void AVolumeHearsOnlyThePlayerOnceForEachEntryAndNothingWhileTheHostIsOff()
    {
        // The gate must exist before the script is hosted, since Wire looks it up by name.
        new GameObject("gate").AddComponent(new BoxCollider { IsTrigger = true });
        var host = Stagehand.Host<Gatekeeper>(_rig);
        Visit("Player");
        Visit("Untagged");
        host.IsEnabled = false;
        Visit("Player");
        host.IsEnabled = true;
        Visit("Player");

        // Of four visits the second has the wrong tag and the third comes while the host is off,
        // which leaves two.
        Assert.Equal("Player Player", host.ExposedVariables.Story);

        void Visit(string tag)
        {
            var visitor = new GameObject(tag) { Tag = tag };
            // Two colliders on one visitor enter the volume together and must count as one entry.
            visitor.AddComponent<SphereCollider>();
            visitor.AddComponent<CapsuleCollider>();
            _rig.Step(3);
            // The visitor is removed and a frame is stepped, so that the volume is empty before
            // the next one comes.
            visitor.Destroy();
            _rig.Step();
        }
    }

    [Fact]
    public void TheParrotFliesStraightLandsExactlyAndThenTurnsToItsListener()
    {
        var parrot = _rig.World.Resources.Require<GameObject>("templates/figures/story/guide_parrot").Instantiate()
            .RequireComponent<TutorialDidarura>();
        var animator = parrot.RequireComponent<Animator>();
        Flow_Didarura_SetLookAt.In(parrot.GameObject, new GameObject("listener"));
        // The mark lies 10 away from the origin, along (0.8, 0.6, 0). After 60 frames, one second,
        // the parrot must be as far out as its speed says, looking level along x although it also
        // climbs.
        Flow_Didarura_SetTargetPosition.In(parrot.GameObject, new Vector3(8, 6, 0));
        _rig.Step(60);
        Assert.Equal(parrot.Speed, parrot.Transform.Position.Length(), 0.1f);
        Assert.Equal(1, parrot.Transform.Forward.X, 0.01f);
        Assert.Equal("Fly", animator.GetCurrentState()!.Name);

        // Talking is asked for in mid-flight, but shows once it has landed. The listener stands at
        // the origin, behind the parrot, hence the turn from 1 to -1.
        Flow_Didarura_SetTalking.In(parrot.GameObject, true);
        _rig.Step(180);

        Assert.Equal(new Vector3(8, 6, 0), parrot.Transform.Position);
        Assert.Equal(-1, parrot.Transform.Forward.X, 0.01f);
        Assert.Equal("Talk", animator.GetCurrentState()!.Name);
    }

    [Fact]
    public void AMoveEndsOnItsMarkAndARampJustShortOfIt()
    {
        var script = Stagehand.Host<Mover>(_rig).ExposedVariables;
        // With frames of 0.25 s and speed 3 the move covers 0.75 a frame: 0.75, 1.5, then 2
        // exactly instead of 2.25. The ramp falls by 16 in 1 s, thus by 4 a frame: 33, 29, 25, 21.
        // The end value 17 is not passed on.
        _rig.Step(12, seconds: 0.25f);

        Assert.Equal("<2, 0, 0> 33 29 25 21", script.Story);
    }

    private void Note(LogEntry entry)
    {
        if (entry.Type == LogType.Warning)
            _warnings.Add(entry.Message);
    }

    private sealed class TwoListeners : Stagehand
    {
        protected override async FlowRun Play()
        {
            Start(() => Hear("click"));
            Start(() => Hear("hide"));
            Trace.Add("started");
        }

        private async FlowRun Hear(string name)
        {
            Trace.Add($"{name}?");
            await Message(name);
            Trace.Add($"{name}!");
        }
    }

    private sealed class ArmedThrice : Stagehand
    {
        /// <summary>
        /// Kept in a field so that two strands can wait on the very same node.
        /// </summary>
        private readonly Flow_MessageBrokerListener _lever = new();

        protected override async FlowRun Play()
        {
            Start(() => Hear("first", _lever));
            Start(() => Hear("own", null));
            Start(() => Hear("third", _lever));
        }

        private async FlowRun Hear(string who, Flow_MessageBrokerListener? node)
        {
            await Message("lever", node: node);
            Trace.Add(who);
        }
    }

    private sealed class Sleeper : Stagehand
    {
        protected override void Wire()
        {
            // Without the base call Play would not be started, as this override adds to the
            // wiring.
            base.Wire();
            OnGraphEnabled(async () => Trace.Add("enabled"));
        }

        protected override async FlowRun Play()
        {
            // The delay runs from here, beside the wait for the message, and is awaited after it.
            var second = Delay(1);
            await Message("knock");
            Trace.Add("knock");
            await second;
            Trace.Add("second");
        }
    }

    private sealed class Watcher : Stagehand
    {
        /// <summary>
        /// One node for all turns: each turn arms it again instead of making another.
        /// </summary>
        private readonly Flow_ListenToUIOpenClose _watch = new();

        protected override async FlowRun Play()
        {
            while (true)
            {
                await Watch(ScreenType.WaterPopup, _watch).Opened;
                Trace.Add("open");
            }
        }
    }

    private sealed class Spinner : Stagehand
    {
        protected override async FlowRun Play()
        {
            while (true)
                await Delay(0);
        }
    }

    private sealed class Chatterbox : Stagehand
    {
        protected override async FlowRun Play()
        {
            // Neither line is awaited, so both are asked for in the same frame and the order is
            // left to the runtime.
            _ = Bubble("SpeechPlayerCharacter.RadioTower006_Oops", Owner);
            _ = Bubble("SpeechPlayerCharacter.RadioTower003_MaybeHelp", Owner);
            await Message("scene");
            ControlsOff();
            _ = Bubble("SpeechPlayerCharacter.RadioTower006_Oops", Owner);
        }
    }

    private sealed class Jailer : Stagehand
    {
        protected override async FlowRun Play()
        {
            // Takes three things in turn: the camera, the controls and the clicks outside one
            // button. None is given back in this script, so whatever returns was returned by the
            // runtime.
            var home = new GameObject("home") { Tag = Camera.MainTag }.AddComponent<Camera>();
            SwitchCamera(home.GameObject, new GameObject("shot").AddComponent(new Camera { IsEnabled = false }).GameObject);
            ControlsOff();
            PointAt(RectTransform.Create("button").GameObject, restrict: true);
            await Stumble((await Message("go"))!.Name);
            Trace.Add("went on");
        }

        private async FlowRun Stumble(string mishap)
        {
            const string Line = "SpeechDidarura.TTCoop001_FriendHelps";
            // This call is not awaited and must end the strand itself. If it returned, the last
            // case of the switch would throw and log an error that the test does not expect.
            if (mishap == "child")
                NeedChild(Owner, "nothing");
            // A task that is never completed and does not belong to the flow. Awaiting it must be
            // reported as an error and not wait for ever.
            if (mishap == "foreign")
                await new TaskCompletionSource().Task;
            await (mishap switch
            {
                "time-out" => Need("nobody", timeOut: 2),
                "dialog" => Say(Line, World.Resources.Require<Texture>("pictures/ui/portrait_parrot_idea")),
                "bubble" => Bubble(Line, Owner),
                "destroyed" => Delay(1),
                _ => throw new InvalidOperationException("Oops."),
            });
        }
    }

    private sealed class Accomplices : Stagehand
    {
        protected override async FlowRun Play()
        {
            // Fail runs to its own wait before the next line, so its claims are in place before
            // those of Play.
            Start(Fail);
            PutUp(Named("wall"));
            ControlsOff();
            await Message("go");
        }

        private async FlowRun Fail()
        {
            ControlsOff();
            Withhold(Named("map"));
            await Need("nobody", timeOut: 1);
        }
    }

    private sealed class Patient : Stagehand
    {
        protected override async FlowRun Play()
        {
            // One wait of several kinds, left open side by side, with limits far beyond the test.
            _ = Need("nobody", timeOut: 1000);
            _ = Message("never", timeOut: 1000);
            _ = Watch(ScreenType.Inventory);
            _ = StateVisible(Flow_ListenToGameStateChange.GameStateChangeType.Any);
            await Delay(1000);
        }
    }

    private sealed class Drowsy : Stagehand
    {
        protected override async FlowRun Play()
        {
            await Message("knock", timeOut: 1);
            Trace.Add("knock");
        }
    }

    private sealed class Gatekeeper : Stagehand
    {
        protected override async FlowRun Play()
        {
        }

        /// <summary>
        /// The base version is not called, so the empty Play is not started and the volume alone
        /// writes to the trace.
        /// </summary>
        protected override void Wire() => WhenPlayerEnters(Named("gate"), async visitor => Trace.Add(visitor.Name));
    }

    private sealed class Mover : Stagehand
    {
        protected override async FlowRun Play()
        {
            await MoveAtSpeed(Owner, new Vector3(2, 0, 0), 3);
            Trace.Add($"{Owner.Transform.Position}");
            await Ramp(33, 17, 1, value => Trace.Add($"{value}"));
        }
    }
}
