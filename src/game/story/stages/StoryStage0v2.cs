/*
 * Runs the climb from shore to summit: volumes make the player speak, move three objectives on and
 * log her progress. Fog is the state the runs share. ClearAirIn thins it at certain changes of
 * game state, until ClimbIntoMist starts HangMist, which hangs it anew each frame from _mist and
 * _mistEnd. To change the mist after that, ReachTop sets those two fields and leaves the fog
 * itself alone; then it holds the camera on the mountain for a while.
 */
using ORV.Controller;
using ORV.StoryStage;
using static ORV.Flow.Flow_ListenToGameStateChange;

namespace ORV.Flow;

/// <summary>The Lookout: past geysers and a freight container, up through the mist, to the first sight of Ash Peak.</summary>
public sealed class StoryStage0v2 : FlowScript
{
    private const string ExploreShore = "StoryStage0_001_ExploreIsland";
    private const string FindWayUp = "StoryStage0_002_Geyser";
    private const string ReachTheTop = "StoryStage0_003_Mountain";
    private const float InputDelay = 1.5f;
    /// <summary>
    /// A fog end so far off that little is hidden: with linear fog from 0, something 30 metres away
    /// is veiled by 1 percent.
    /// </summary>
    private const float ClearAir = 3000;
    private const float DegreesASecond = 20;

    /// <summary>Metres from the first sight of the mountain within which the gaze stays on it.</summary>
    private const float LedgeReach = 7;

    /// <summary>Then the ground comes back into sight, and with it the way down.</summary>
    private const float SecondsOfView = 9;

    /// <summary>Metres by which the mist comes nearer and draws back.</summary>
    private const float MistDrift = 0.6f;

    private const float SecondsPerDrift = 11;
    /// <summary>
    /// ClimbIntoMist starts its ramp here, so the mist glides to the volume's own MistEnd instead
    /// of jumping there.
    /// </summary>
    private const float ThinMistEnd = 33;

    public GameObject TriggerGeyser = null!;
    public GameObject TriggerWall = null!;
    public GameObject TriggerTracking01 = null!;
    public GameObject TriggerMountain = null!;
    public GameObject TriggerContainer = null!;
    public GameObject TriggerFirstclimb = null!;
    public GameObject TriggerBoss = null!;
    public GameObject ExamineContainerTrigger = null!;
    public GameObject TriggerTracking02 = null!;
    public GameObject TriggerTracking04 = null!;
    public GameObject TriggerTracking05 = null!;
    public GameObject TriggerTracking06 = null!;
    public GameObject TriggerTracking07 = null!;

    private readonly Flow_MessageBrokerListener _examine = new();
    private readonly FlowTimer _drift = new();
    private readonly FlowTimer _gaze = new();
    /// <summary>
    /// Null until FindPlayer is done. HangMist skips frames without it; handlers that are given the
    /// player do not need it.
    /// </summary>
    private GameObject? _player;
    private GameObject? _peak;
    private Color _mist;
    private float _mistEnd;

    protected override void Wire()
    {
        _peak = Named("AshPeak");
        WhenStageLoaded(FindPlayer);
        WhenStageLoaded(ClearAirAndTrackFights);
        WhenStageLoaded(async () => Flow_StartObjective.In(ExploreShore));
        OnGraphDestroyed(() => Log.Info(">>>reverted far clip plane"));
        WhenPlayerEnters(TriggerGeyser, WarnOfGeyser);
        WhenPlayerEnters(TriggerContainer, NoticeContainer);
        WhenPlayerEnters(ExamineContainerTrigger, ExamineContainer);
        WhenPlayerEnters(TriggerWall, NoticeRoots);
        WhenPlayerEnters(TriggerFirstclimb, ClimbIntoMist);
        WhenPlayerEnters(TriggerBoss, MeetChuck);
        WhenPlayerEnters(TriggerMountain, ReachTop);
        TrackOnce(TriggerTracking01, "Player started walking and passed palm leaf");
        TrackOnce(TriggerTracking02, "Player passed first geyser");
        TrackOnce(TriggerTracking04, "Player is in front of pincer");
        TrackOnce(TriggerTracking05, "Player at fishing spot");
        TrackOnce(TriggerTracking06, "Player between geysers");
        TrackOnce(TriggerTracking07, "Player in front of Chuck");
    }

    private async FlowRun FindPlayer()
    {
        await Need("SeagullJungle", timeOut: 2);
        _player = await Need("PlayerCharacter", timeOut: 2);
    }

    private async FlowRun ClearAirAndTrackFights()
    {
        // Fights are told apart by order alone: the first combat counts as the pincer, the next as
        // Chuck. A fight added before either would shift the names.
        await ClearAirIn(GameStateChangeType.Level);
        await ClearAirIn(GameStateChangeType.Combat);
        Track("Player fights pincer");
        await ClearAirIn(GameStateChangeType.Level);
        await StateVisible(GameStateChangeType.Combat);
        Track("Player fights Chuck the Plant");
    }

    private async FlowRun ClearAirIn(GameStateChangeType state)
    {
        // Sets the fog once, not for good: HangMist, when it runs, hangs its own mist over this.
        await StateVisible(state);
        (Fog.Start, Fog.End) = (0, ClearAir);
    }

    private async FlowRun WarnOfGeyser(GameObject player)
    {
        _ = Bubble("SpeechPlayerCharacter.StoryStage0_001_Geyser", player, InputDelay, autoClose: 3);
        Destroy(TriggerGeyser);
        StopPlayer();
        ControlsOff();
        Track("Player triggered geyser warning");
        await Delay(0.5f);
        ControlsOn();
        Flow_CompleteObjective.In(ExploreShore);
        Flow_StartObjective.In(FindWayUp);
    }

    private async FlowRun NoticeContainer(GameObject player)
    {
        _ = Bubble("SpeechPlayerCharacter.StoryStage0_001b_Container", player, InputDelay, autoClose: 4);
        Destroy(TriggerContainer);
        Track("Player is at container");
    }

    private async FlowRun ExamineContainer()
    {
        // Entering only begins the listening. The volume is destroyed after the message, so it
        // outlasts a visit on which nothing is examined.
        await Message("ExamineContainer", node: _examine);
        _ = Bubble("SpeechPlayerCharacter.StoryStage0_004_ExamineContainer", _player, InputDelay, autoClose: 4);
        Destroy(ExamineContainerTrigger);
        Track("Player examined container");
    }

    private async FlowRun NoticeRoots(GameObject player)
    {
        _ = Bubble("SpeechPlayerCharacter.StoryStage0_002_Climb", player, InputDelay, autoClose: 4);
        Destroy(TriggerWall);
        TurnOff(Named("GodRays"));
        Track("Player passed river and is in front of dead end");
    }

    private async FlowRun ClimbIntoMist()
    {
        var view = TriggerFirstclimb.RequireComponent<Outlook>();
        Destroy(TriggerFirstclimb);
        (_mist, _mistEnd) = (view.Mist, ThinMistEnd);
        // Writes only _mistEnd, step by step; HangMist carries each value into the fog. Neither is
        // awaited, and HangMist never returns, so waiting for it would keep the objectives from
        // changing.
        _ = Ramp(ThinMistEnd, view.MistEnd, 1, end => _mistEnd = end);
        Start(HangMist);
        Flow_CompleteObjective.In(FindWayUp);
        Flow_StartObjective.In(ReachTheTop);
        Track("Player climbed first wall");
    }

    private async FlowRun MeetChuck()
    {
        Destroy(TriggerBoss);
        await StateVisible(GameStateChangeType.Level);
        Fog.IsEnabled = true;
    }

    /// <summary>It hangs behind the player, however near the camera is, and is back after a fight.</summary>
    private async FlowRun HangMist()
    {
        while (true)
        {
            if (StageCamera.Exists() && _player.Exists())
            {
                // One full swing takes 11 seconds: at 2.75 the sine is 1 and the drift 0.6, at 5.5
                // it is 0, at 8.25 it is -0.6.
                float drift = MistDrift * MathF.Sin(World.Clock.Time * MathF.Tau / SecondsPerDrift);
                Outlook.HangMist(Fog, PositionOf(StageCamera), PositionOf(_player), _mist, _mistEnd, drift);
            }

            // Stands outside the condition, so that a frame without camera or player still waits
            // instead of spinning in the loop for ever.
            await NextFrame(_drift);
        }
    }

    private async FlowRun ReachTop(GameObject player)
    {
        _ = Bubble("SpeechPlayerCharacter.StoryStage0_003_AnotherIsland", player, InputDelay, autoClose: 3);
        var view = TriggerMountain.RequireComponent<Outlook>();
        Destroy(TriggerMountain);
        (_mist, _mistEnd) = (view.Mist, view.MistEnd);
        SetFarClip(view.FarClip);
        Flow_CompleteObjective.In(ReachTheTop);
        Track("Player reached mountain top");
        // Without a CameraFollow only the held gaze is left out: mist, far clip and objective are
        // already done, and the banners are not yet withheld.
        if (player.Acting<CameraFollow>() is not { } camera)
            return;

        // Both are taken before TurnGaze moves the camera: the place measures how far she strays,
        // and the pitch is put back at the end.
        var (ledge, pitch) = (PositionOf(player), camera.YTarget);
        view.TurnGaze(camera, DegreesASecond);
        _ = LookAt(player, _peak, SecondsOfView);

        // The star's banner would hang before the beacon.
        var banners = Game.GetReference("Banners");
        Withhold(banners);
        float end = World.Clock.Time + SecondsOfView;
        // Ends at 9 seconds or 7 metres, whichever comes first: walking straight off at 3.5 metres
        // a second, she ends it after 2 seconds. Either way the banners and the old pitch come
        // back.
        while (World.Clock.Time < end && Vector3.Distance(PositionOf(player), ledge) < LedgeReach)
            await NextFrame(_gaze);
        GiveBack(banners);
        camera.YTarget = pitch;
    }
}

/// <summary>Carries <see cref="StoryStage0v2"/>.</summary>
public sealed class StoryStage0v2_Component : FlowHost<StoryStage0v2>;
