/*
 * Stages two escapes of the scientist and then the player's way out by a computer. Wire finds
 * doors, lamps and volumes by name and ties handlers to the volumes; Arrive and WatchTelevision
 * gather the cast. FirstEscape and SecondEscape share one shape: they take controls, camera and
 * HUD, send her from marker to marker by the clock, shut a door behind her and give everything
 * back. UseComputer opens the last door and leaves KeepExitOpen running, which sets the exit right
 * after battles.
 */
using ORV.StoryStage;
using static ORV.Flow.Flow_ListenToGameStateChange;
using static ORV.Flow.NameKind;

namespace ORV.Flow;

/// <summary>Silent Temple, inside: Dr Pell bolts twice from the ghost, and a computer opens the door that she has shut.</summary>
public sealed class TiltonBunker : FlowScript
{
    public const string Explore = "TiltonBunker001_Explore";

    private const string FollowScientist = "TiltonBunker002_FollowScientist";
    private const string FindExit = "TiltonBunker003_FindExit";
    private const float ReadingTime = 1.5f;

    public GameObject TriggerScientist1 = null!;
    public GameObject ScientistPosition1 = null!;
    public GameObject ScientistPosition2 = null!;
    public GameObject ScientistPosition3 = null!;
    public GameObject ScientistPosition4 = null!;
    public GameObject ScientistPosition5 = null!;
    public GameObject ScientistPosition6 = null!;
    public GameObject ScientistClosedDoor = null!;
    public GameObject TriggerScientist2 = null!;
    public GameObject ScientistPosition7 = null!;
    public GameObject bunker_walllight_green_science = null!;
    public GameObject ScientistPosition8 = null!;
    public GameObject ScientistPosition9 = null!;
    public GameObject ScientistPosition10 = null!;
    public GameObject bunker_walllight_green_end = null!;
    public GameObject bunker_walllight_red_end = null!;
    public GameObject ScientistClosedDoorEnd = null!;
    public GameObject bunker_walllight_red_science = null!;
    public GameObject TriggerTV = null!;
    public GameObject TriggerTilton = null!;
    public GameObject TriggerAnotherHuman = null!;
    public GameObject TriggerComputerOpens = null!;
    public GameObject TriggerCrazyDude = null!;
    public GameObject ScientistCamera = null!;
    /// <summary>
    /// Filled by GatherCast and read at each RunTo, Face and bubble, so a renewed reference takes
    /// effect at the next step.
    /// </summary>
    public GameObject? Scientist;
    public GameObject DoorCam = null!;
    public GameObject? Computer;
    public GameObject LastDoor = null!;

    private readonly Flow_ShowTooltip _televisionRemark = new();
    private readonly Flow_MessageBrokerListener _plaqueClick = new();
    private readonly Flow_MessageBrokerListener _computerClick = new();
    private readonly Flow_ListenToGameStateChange _returnFromBattle = new();
    private readonly FlowTimer _firstEscapeClock = new();
    private GameObject? _hud;
    private GameObject? _endDoor;
    private GameObject? _kitchenLamp;
    private GameObject? _behindSmallDoor;
    private GameObject? _smallDoorBehind;
    private GameObject? _smallDoorAhead;
    private GameObject? _computerRoom;
    private GameObject? _redComputerLamp;
    private GameObject? _greenComputerLamp;

    protected override void Wire()
    {
        // Looked up first, since WhenPlayerEnters below is handed _behindSmallDoor and
        // _computerRoom as they are at that moment.
        _endDoor = InBunker("scientist_closed_door_end");
        _kitchenLamp = InBunker("BunkerWallLight2 (15)");
        _behindSmallDoor = InBunker("TriggerCloseDoor");
        _smallDoorBehind = InBunker("bunker_small_door_end");
        _smallDoorAhead = InBunker("bunker_small_door");
        _computerRoom = InBunker("TriggerEnterComputerRoom");
        _redComputerLamp = InBunker("bunker_walllight_red_computer");
        _greenComputerLamp = InBunker("bunker_walllight_green_computer");

        WhenStageLoaded(Arrive);
        WhenPlayerEnters(TriggerScientist1, FirstEscape);
        // Runs for the player's entry as well, beside FirstEscape, and leaves the lamps and the
        // far door in the state on which both escapes build.
        WhenAnythingEnters(TriggerScientist1, ClearHerWay);
        WhenPlayerEnters(TriggerScientist2, SecondEscape);
        WhenPlayerEnters(TriggerTV, WatchTelevision);
        WhenPlayerEnters(TriggerTilton, ReadPlaque);
        RemarkOnceIn(TriggerAnotherHuman, "SpeechPlayerCharacter.Bunker004_CrazyAlive");
        RemarkOnceIn(TriggerComputerOpens, "SpeechPlayerCharacter.Bunker005_Computer");
        RemarkOnceIn(TriggerCrazyDude, "SpeechPlayerCharacter.Bunker006_BestChance");
        WhenPlayerEnters(_behindSmallDoor, SwapSmallDoors);
        WhenPlayerEnters(_computerRoom, UseComputer);
    }

    private async FlowRun Arrive()
    {
        await GatherCast();
        _hud = await Need("Hud", timeOut: 1);
    }

    private async FlowRun GatherCast()
    {
        // Camera and player are only waited for; their results are dropped. The limits add up: 10,
        // 5 and 5 make 20 for all three.
        await Need("Camera", timeOut: 10);
        await Need("PlayerCharacter", timeOut: 5);

        // She stays known meanwhile: her escape may begin in this very frame.
        Scientist = await Need("MadScientist", timeOut: 5);
    }

    private async FlowRun WatchTelevision(GameObject player)
    {
        Flow_CompleteObjective.In(Explore);
        await Remark("SpeechPlayerCharacter.Bunker002_TV", player, _televisionRemark);
        Destroy(TriggerTV);
        await GatherCast();
        // Emptied before the search, so that no earlier computer is met while it runs.
        Computer = null;
        Computer = await Need("Computer", timeOut: 5);
    }

    private async FlowRun FirstEscape()
    {
        StopPlayer();
        ControlsOff();
        Withhold(_hud);

        // Until the volume is gone, a second entry starts the scene anew instead of running beside it.
        await Delay(0.3f, _firstEscapeClock);
        CutTo(ScientistCamera);
        _ = Bubble("SpeechMadScientist.TiltonBunker001_WHAAH", Scientist, ReadingTime);
        await Delay(1, _firstEscapeClock);
        Destroy(TriggerScientist1);
        await Delay(1);
        // The legs go by the clock, not by arrival: the next order comes whether or not she has
        // reached the marker. Markers moved further apart need longer delays here.
        RunTo(ScientistPosition1);
        await Delay(1);
        RunOn(ScientistPosition1, ScientistPosition2);
        await Delay(1);
        RunOn(ScientistPosition2, ScientistPosition3);
        await Delay(1);
        RunOn(ScientistPosition3, ScientistPosition4);
        await Delay(2);
        Face(ScientistPosition4);
        // Toggle is told no target state, so it relies on ClearHerWay having lit the green lamp
        // and put out the red one.
        Toggle(bunker_walllight_green_science, bunker_walllight_red_science);
        Close(ScientistClosedDoor);
        await Delay(2);
        // Takes 11 seconds (2 + 2 + 5 + 2) and plays on after the shot has ended; awaited, it
        // would keep the controls from the player for that long.
        Start(RunToTheFarDoor);
        await Delay(1);
        EndBubble();
        CutBackFrom(ScientistCamera);
        GiveBack(_hud);
        // Comes 10.3 seconds into the scene, the sum of the delays above, unless a second entry
        // has started it anew.
        ControlsOn();
        Flow_StartObjective.In(FollowScientist);
    }

    private async FlowRun RunToTheFarDoor()
    {
        RunTo(ScientistPosition5);
        await Delay(2);
        RunOn(ScientistPosition5, ScientistPosition6);
        await Delay(2);
        Face(ScientistPosition6);
        await Delay(5);
        RunTo(ScientistPosition7);
        await Delay(2);
        Face(ScientistPosition7);
    }

    private async FlowRun ClearHerWay(GameObject visitor)
    {
        TurnOn(bunker_walllight_green_science);
        TurnOff(_kitchenLamp, bunker_walllight_red_science, bunker_walllight_red_end);
        Open(ScientistClosedDoorEnd);
    }

    private async FlowRun ReadPlaque(GameObject player)
    {
        await Message("TriggerTilton", node: _plaqueClick);
        await Remark("SpeechPlayerCharacter.Bunker003_Tilton", player);
        Destroy(TriggerTilton);
    }

    private async FlowRun SwapSmallDoors()
    {
        // The way back shuts as the way ahead opens, and the volume then goes, so that this
        // happens once.
        Close(_smallDoorBehind);
        Open(_smallDoorAhead);
        Destroy(_behindSmallDoor);
    }

    private async FlowRun SecondEscape()
    {
        // ClearHerWay has put out the red end lamp; with the green one lit here, Toggle further
        // down swaps the two.
        TurnOn(bunker_walllight_green_end);
        StopPlayer();
        ControlsOff();
        CutTo(ScientistCamera);
        _ = Bubble("SpeechMadScientist.TiltonBunker002_StillHere", Scientist, ReadingTime);
        Withhold(_hud);
        // The scene moves on only when this volume is destroyed, and controls, camera and HUD are
        // held until then. Another 5.9 seconds pass before the controls return.
        await Destroyed(TriggerScientist2);
        await Delay(1);
        RunTo(ScientistPosition8);
        await Delay(1);
        RunOn(ScientistPosition8, ScientistPosition9);
        await Delay(1.9f);
        RunOn(ScientistPosition9, ScientistPosition10);
        Start(Vanish);
        await Delay(1);
        Toggle(bunker_walllight_red_end, bunker_walllight_green_end);
        Close(ScientistClosedDoorEnd);
        await Delay(1);
        EndBubble();
        CutBackFrom(ScientistCamera);
        ControlsOn();
        Flow_CompleteObjective.In(FollowScientist);
        GiveBack(_hud);
        await Delay(2);
        Flow_StartObjective.In(FindExit);
        // The run stays here for as long as she takes to leave; the last objective is completed by
        // this message, not by a volume.
        await Message("ExitBunker");
        Flow_CompleteObjective.In(FindExit);
    }

    private async FlowRun Vanish()
    {
        // Started with the last leg, this matches the two delays of 1 that SecondEscape still has
        // to run, so she vanishes about when the shot ends.
        await Delay(2);
        Face(ScientistPosition10);
        TurnOff(Scientist);
    }

    private async FlowRun UseComputer()
    {
        await Message("ComputerUsed", node: _computerClick);
        StopPlayer();
        // Enemies stand still for the 2 seconds of the shot. What HaltEnemies returns must be
        // kept, as LetGo needs it to release them.
        var pursuers = HaltEnemies();
        CutTo(DoorCam);
        Withhold(_hud);
        // With its volume off, the remark about the computer can no longer be set off.
        TurnOff(TriggerComputerOpens, bunker_walllight_red_end);
        TurnOn(_redComputerLamp, _greenComputerLamp, bunker_walllight_green_end);
        Open(LastDoor);
        await Delay(2);
        CutBackFrom(DoorCam);
        LetGo(pursuers);
        Destroy(_computerRoom);
        Start(KeepExitOpen);
        GiveBack(_hud);
    }

    private async FlowRun KeepExitOpen()
    {
        while (true)
        {
            // Awaited at the head of the loop, so that continue leads to the next return from
            // battle and not to a busy loop.
            await StateVisible(GameStateChangeType.Level, _returnFromBattle);

            // The battle may have been fought outside; the door then opens by itself when the player is back.
            if (_endDoor.OrNull() is not { ActiveInHierarchy: true })
                continue;

            Open(_endDoor);
            TurnOff(bunker_walllight_red_end);
            TurnOn(bunker_walllight_green_end);
        }
    }

    private void RemarkOnceIn(GameObject volume, [Names(TextKey)] string text)
    {
        // Made once per volume, outside the handler, so repeated entries share one node. The
        // volume is destroyed only when the remark has ended.
        var bubble = new Flow_ShowTooltip();
        WhenPlayerEnters(volume, async player =>
        {
            await Remark(text, player, bubble);
            Destroy(volume);
        });
    }

    private FlowOutput Remark([Names(TextKey)] string text, GameObject player, Flow_ShowTooltip? node = null) =>
        Bubble(text, player, ReadingTime, autoClose: 3, node);

    /// <summary>Finds the lamps that begin dark, too.</summary>
    private GameObject? InBunker([Names(ObjectName)] string name) =>
        Child(Owner.Transform.Parent?.GameObject, name, anyDepth: true);

    private void CutTo(GameObject shot)
    {
        // The shot must be on before the switch to it. CutBackFrom keeps the reverse order, so
        // that the camera in use is not the one turned off.
        TurnOn(shot);
        SwitchCamera(StageCamera, shot);
    }

    private void CutBackFrom(GameObject shot)
    {
        SwitchCamera(shot, StageCamera);
        TurnOff(shot);
    }

    /// <summary>
    /// The position is read once, at the call: a marker that moves later does not draw her along.
    /// </summary>
    private void RunTo(GameObject marker) => Flow_Agent_SetTargetPosition.In(Scientist, PositionOf(marker));

    private void Face(GameObject marker) => Flow_Agent_SetLookAt.In(Scientist, marker);

    private void RunOn(GameObject reached, GameObject next)
    {
        Face(reached);
        RunTo(next);
    }

    /// <summary>
    /// An object without an AnimatedDoor to act on is passed over silently.
    /// </summary>
    private static void Open(GameObject? door) => door.Acting<AnimatedDoor>()?.OpenDoor();

    private static void Close(GameObject? door) => door.Acting<AnimatedDoor>()?.CloseDoor();
}

/// <summary>Carries <see cref="TiltonBunker"/>.</summary>
public sealed class TiltonBunker_Component : FlowHost<TiltonBunker>;
