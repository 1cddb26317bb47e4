/*
 * Leads the player through three objectives: find a way in, get past the boss, find the exit. Wire
 * looks up the cabin volume, the radio and the open door by name and ties each volume to a
 * handler. In the cabin, EnterCabin starts separate runs that listen for clicks on radio, bed and
 * shelf; the radio click starts both the conversation and OpenDoor, which ends the last objective.
 * _player, found by Arrive and again by NoticeRadio, is the speaker of her bubbles.
 */
using static ORV.Flow.Flow_ListenToGameStateChange;
using static ORV.Flow.NameKind;

namespace ORV.Flow;

/// <summary>Radio Hill: round the rusted gate and past Gustav to the cabin, where the radio answers.</summary>
public sealed class RadioTower : FlowScript
{
    private const string FindWayIn = "RadioTower001_FindWayIn";
    private const string FightBoss = "RadioTower002_FightBoss";
    private const string FindWayToExit = "RadioTower003_FindWayToExit";
    private const float ClickSeconds = 0.3f;
    private const float Breath = 0.1f;

    public GameObject TriggerGate = null!;
    public GameObject TriggerCompleteObjective1 = null!;
    public GameObject TriggerObjective2 = null!;
    public GameObject TriggerCompleteObjective2 = null!;
    public GameObject radio_tower_door = null!;
    public GameObject DoorCollider = null!;
    public GameObject TriggerDrone = null!;
    public GameObject TriggerGenerator = null!;
    public GameObject TriggerBoss = null!;
    public GameObject TriggerTracks = null!;
    public GameObject TriggerCloseToTower = null!;

    private readonly Flow_WaitForReferenceFromService _playerWait = new();
    private readonly Flow_MessageBrokerListener _radioClick = new();
    private readonly Flow_MessageBrokerListener _doorClick = new();
    private readonly Flow_MessageBrokerListener _bedClick = new();
    private readonly Flow_MessageBrokerListener _shelfClick = new();
    private GameObject? _player;
    private GameObject? _cabin;
    private GameObject? _radio;
    private GameObject? _openDoor;
    private bool _hasNoticedRadio;

    protected override void Wire()
    {
        _cabin = Named("TriggerRadio");
        _radio = Named("RadioDialog");
        _openDoor = Named("radio_tower_door_open");

        WhenStageLoaded(Arrive);
        RemarkAt(TriggerTracks, "SpeechPlayerCharacter.RadioTower007_MoreTracks", seconds: 3);
        RemarkAt(TriggerGenerator, "SpeechPlayerCharacter.RadioTower004_Generator", seconds: 4);
        RemarkAt(TriggerDrone, "SpeechPlayerCharacter.RadioTower005_Robots", seconds: 3);
        RemarkAt(TriggerCloseToTower, "SpeechPlayerCharacter.RadioTower008_GettingClose", seconds: 3);
        WhenPlayerEnters(TriggerGate, TryGate);
        WhenPlayerEnters(TriggerCompleteObjective1, async () => Flow_CompleteObjective.In(FindWayIn));
        WhenPlayerEnters(TriggerObjective2, EnterYard);
        WhenPlayerEnters(TriggerBoss, MeetForeman);
        WhenPlayerEnters(TriggerCompleteObjective2, async () => Flow_CompleteObjective.In(FightBoss));
        WhenPlayerEnters(_cabin, EnterCabin);
    }

    private async FlowRun Arrive()
    {
        _player = await Find("PlayerCharacter", timeOut: 5);
        if (_player.Exists())
            TurnOff(_openDoor);
    }

    private async FlowRun TryGate()
    {
        // Not awaited, so the objective starts while she speaks. With the volume destroyed below,
        // the remark does not come again.
        _ = Bubble("SpeechPlayerCharacter.RadioTower001_RustedShut", _player, inputDelay: 1.5f);
        Flow_StartObjective.In(FindWayIn);
        Destroy(TriggerGate);
    }

    private async FlowRun EnterYard()
    {
        Flow_StartObjective.In(FightBoss);
        Destroy(TriggerObjective2);
    }

    /// <summary>He attacks amid her words, which would come back once he is beaten.</summary>
    private async FlowRun MeetForeman()
    {
        Destroy(TriggerBoss);
        // A node of its own, so that after the fight it can tell whether these very words are
        // still open.
        var words = new Flow_ShowTooltip();
        _ = Bubble("SpeechPlayerCharacter.RadioTower006_Oops", _player, inputDelay: 2, autoClose: 2, words);
        await StateVisible(GameStateChangeType.Level);
        // EndBubble names no bubble, so it is called only while these words are known to be open.
        if (!words.IsWaiting)
            return;

        words.Stop();
        EndBubble();
    }

    private async FlowRun EnterCabin()
    {
        // The volume lasts until NoticeRadio destroys it, so this method can run several times.
        // The flag keeps her remark from coming again once it has begun, and IsWaiting does the
        // same for the radio's listener.
        if (!_hasNoticedRadio)
            Start(NoticeRadio);

        // Listening anew would lose a click of this very frame, and the radio is the only way on.
        if (!_radioClick.IsWaiting)
            Start(CallOnRadio);
        Start(() => Inspect("TriggerNarrativeBed", "SpeechPlayerCharacter.RadioTower010_Bed", _bedClick));
        Start(() => Inspect("TriggerNarrativeShelf", "SpeechPlayerCharacter.RadioTower009_Junk", _shelfClick));
    }

    private async FlowRun NoticeRadio()
    {
        _player = await Find("PlayerCharacter", timeOut: 2, _playerWait);
        // Without a player the flag stays false, so the next entry tries again.
        if (!_player.Exists())
            return;

        // She may go in and out while her words still stand there.
        _hasNoticedRadio = true;
        await Bubble("SpeechPlayerCharacter.RadioTower003_MaybeHelp", _player, inputDelay: 2);
        await Delay(Breath);
        Destroy(_cabin);
    }

    private async FlowRun CallOnRadio()
    {
        await Message("RadioTowerBoxClick", node: _radioClick);
        // Started apart from the talk, so she can leave in the middle of it. The door listens only
        // from here on; a click on it before the radio's goes unanswered.
        Start(OpenDoor);
        Flow_StartObjective.In(FindWayToExit);
        await Delay(1);
        await RadioSays("SpeechMadScientist.RadioTower004a_Hello");
        await Answer("SpeechPlayerCharacter.RadioTower003a_AnotherPerson");
        await RadioSays("SpeechMadScientist.RadioTower004b_MaybeThis");
        await RadioSays("SpeechMadScientist.RadioTower004_FoundRadio");
        await Answer("SpeechPlayerCharacter.RadioTower003a_WhoAreYou");
        await RadioSays("SpeechMadScientist.RadioTower005_ShowBigger", inputDelay: 0);
    }

    private async FlowRun RadioSays([Names(TextKey)] string words, float inputDelay = 2)
    {
        Sound(_radio);
        // Awaited, so the lines follow one another. StayForClick is only started and runs on into
        // the next line: that one opens at once, while the controls return after 0.3 seconds.
        await Bubble(words, _radio, inputDelay);
        Start(StayForClick);
    }

    private async FlowRun Answer([Names(TextKey)] string words)
    {
        Flow_SetPlayerBoolAnimationState.In(_player, "IsTalking", true);
        // The talking flag must stay up until the bubble closes, hence the await between the two
        // settings.
        await Bubble(words, _player, inputDelay: 3);
        Flow_SetPlayerBoolAnimationState.In(_player, "IsTalking", false);
        Start(StayForClick);
    }

    /// <summary>The click that leads on would also send her away from the radio.</summary>
    private async FlowRun StayForClick()
    {
        // Ends a walk already begun, while the controls, off for 0.3 seconds, keep a new one from
        // starting.
        StopPlayer();
        ControlsOff();
        await Delay(ClickSeconds);
        ControlsOn();
    }

    private async FlowRun OpenDoor()
    {
        await Message("RadioTowerDoorInsideClick", node: _doorClick);
        Play(radio_tower_door, "radiotowerdoorinsideOpen");
        // The objective is met when the collider is gone, not at the click, so it waits until the
        // way out is clear.
        await Destroyed(DoorCollider);
        Flow_CompleteObjective.In(FindWayToExit);
    }

    private async FlowRun Inspect(
        [Names(NameKind.Message)] string click, [Names(TextKey)] string remark, Flow_MessageBrokerListener listener)
    {
        // Each run answers one click; entering the cabin again starts another run with the same
        // listener.
        await Message(click, node: listener);
        await Bubble(remark, _player, inputDelay: 2);
    }

    /// <summary>Once: a battle may begin amid her words.</summary>
    private void RemarkAt(GameObject volume, [Names(TextKey)] string text, float seconds) =>
        WhenPlayerEnters(volume, async () =>
        {
            Destroy(volume);
            // The one number is both input delay and closing time: the generator's remark gets 4
            // for each.
            await Bubble(text, _player, inputDelay: seconds, autoClose: seconds);
        });
}

/// <summary>Carries <see cref="RadioTower"/>.</summary>
public sealed class RadioTower_Component : FlowHost<RadioTower>;
