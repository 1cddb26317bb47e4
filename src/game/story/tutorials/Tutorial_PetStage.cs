using ORV.ActionButton.Implementation;
using static ORV.Flow.Flow_ListenToGameStateChange;

namespace ORV.Flow;

/// <summary>The Stray: a lizard has a piglet cornered, turns on the player, and leaves the way to the pen free.</summary>
public sealed class Tutorial_PetStage : FlowScript
{
    /// <summary>In metres a second, at which no foot slides.</summary>
    private const float PaceOfAPiglet = 2.58f;

    private static readonly Vector3 AtItsButton = new(0, 1.3f, 0);

    /// <summary>Seconds of the cut-scene.</summary>
    public float CameraDurationForAnimation = 5;

    /// <summary>The second of the cut-scene in which the real lizard takes the actor's place.</summary>
    public float SwitchEnemyMoment = 4;

    public GameObject? Cutscene1_Camera;
    public GameObject? Speech1_Trigger;
    public GameObject? Cutscene1_Trigger;
    public GameObject? BlockingVolume_Pet;
    public GameObject? BlockingVolume_Exit;
    public GameObject? Fake_Enemy;

    private GameObject? _camera, _lizardsPlace, _lizard, _piglet, _player;

    protected override void Wire()
    {
        _lizardsPlace = Named("EnemyPOIPlacer");
        WhenStageLoaded(Arrive);
        WhenPlayerEnters(Speech1_Trigger, HearFromAfar);
        WhenPlayerEnters(Cutscene1_Trigger, PlayCutScene);
    }

    private async FlowRun Arrive()
    {
        Track("01 - Player started Pet tutorial stage");
        PutUp(BlockingVolume_Pet, BlockingVolume_Exit);
        await Need("PlayerCharacter", timeOut: 2);
        _camera = await Need("Camera", timeOut: 2);
        await Need("HudMap", timeOut: 2);
        Start(LookForLizard);
        Start(LookForPiglet);
    }

    /// <summary>The real one waits unseen until the actor has played its part.</summary>
    private async FlowRun LookForLizard()
    {
        if (await Find("PetTutorialLizard", timeOut: 2) is { } lizard)
        {
            Withhold(lizard);
            return;
        }

        TurnOff(Speech1_Trigger, Cutscene1_Trigger);
        TakeDown(BlockingVolume_Pet, BlockingVolume_Exit);
        Destroy(Fake_Enemy);
        Log.Info("lizard not found, skipping tutorial!");
    }

    /// <summary>One that was won at an earlier visit has left its pen.</summary>
    private async FlowRun LookForPiglet()
    {
        var piglet = await Find("TutorialFirstPetPoi", timeOut: 2);
        if (piglet?.GetComponent<UnlockFirstPetActionButtonLocation>()?.ActionButtonBehaviour.HasUsagesLeft() == true)
        {
            _piglet = piglet;
            return;
        }

        Destroy(piglet);
        TakeDown(BlockingVolume_Exit);
        Log.Info("Pet not found, opening exit");
    }

    /// <summary>Each time, for as long as there is something to be sorry for. The pen is not in the picture yet.</summary>
    private async FlowRun HearFromAfar(GameObject player)
    {
        if (_piglet.Exists())
            Sound(Named("Corner"));
        SpeakOfPiglet("SpeechPlayerCharacter.PetStage001", player);
        Track("02 - Player sees pet and enemy in distance");
    }

    private async FlowRun PlayCutScene()
    {
        GameObject?[] hud = [Game.GetReference("Hud"), Game.GetReference("Banners")];
        StopPlayer();
        ControlsOff();
        Withhold(hud);
        Track("03 - Starting pet cutscene");
        await NextFrame();
        TurnOn(Cutscene1_Camera);
        SwitchCamera(_camera, Cutscene1_Camera);
        Start(Threaten);
        Start(SwapLizard);
        await Delay(CameraDurationForAnimation);

        await Destroyed(Cutscene1_Trigger);
        SwitchCamera(Cutscene1_Camera, _camera);
        GiveBack(hud);
        ControlsOn();
        TurnOff(Cutscene1_Camera);
        Track("04 - Cutscene ended");
        await Delay(1);
        _player = await Need("PlayerCharacter", timeOut: 2);

        // Whoever has run right into the lizard is back from the battle by now.
        if (_lizard.Exists())
            SpeakOfPiglet("SpeechPlayerCharacter.PetStage002", _player);
    }

    private async FlowRun Threaten()
    {
        SetTrigger(Fake_Enemy, "Threaten");
        SetTrigger(Child(Fake_Enemy, "Actor"), "Threaten");
        Sound(Fake_Enemy);
        await Delay(1);
        if (!_piglet.Exists())
            return;

        var corner = Named("Corner");
        Sound(corner);
        await Move(_piglet, PositionOf(corner), seconds: 0.7f);
    }

    private async FlowRun SwapLizard()
    {
        await Delay(SwitchEnemyMoment);
        Destroy(Fake_Enemy);
        await NextFrame();
        var lizard = await Need("PetTutorialLizard", timeOut: 2);
        Place(lizard, PositionOf(_lizardsPlace));
        GiveBack(lizard);
        _lizard = Child(lizard, "Fighter");

        await StateVisible(GameStateChangeType.Combat);
        Track("05 - Player engaged enemy");
        await StateVisible(GameStateChangeType.Level);
        TurnOff(Speech1_Trigger);
        TakeDown(BlockingVolume_Pet);
        if (_piglet.Exists())
            await WinPiglet();
    }

    /// <summary>The hand stays when the bubble has gone: nothing else tells what opens the way out.</summary>
    private async FlowRun WinPiglet()
    {
        // What the fight has cut short is over with it.
        EndBubble();
        SpeakOfPiglet("SpeechPlayerCharacter.PetStage003", _player);
        PointAtWorld(_piglet, rotation: 90, offset: AtItsButton);
        await Message("TutorialFirstPetClick");
        HidePointer();
        Start(GoHome);
        Track("06 - Player clicked pet");
        await Delay(2);
        TakeDown(BlockingVolume_Exit);
        Track("07 - Player is free to exit");
    }

    /// <summary>It runs ahead to the camp, where it is to be called.</summary>
    private async FlowRun GoHome()
    {
        await Watch(ScreenType.UnlockPet).Closed;
        _ = LookAt(_player, _piglet, seconds: 3);
        Flow_SetPlayerTriggerAnimationState.In(_player, "Wave");
        SetTrigger(_piglet.OrNull()?.GetComponentInChildren<Animator>()?.GameObject, "GoHome");
        foreach (var stop in new[] { BlockingVolume_Pet, BlockingVolume_Exit, Named("poi_stageexit") }.OfType<GameObject>())
        {
            Face(_piglet, stop);
            await MoveAtSpeed(_piglet, PositionOf(stop), PaceOfAPiglet);
        }

        TurnOff(_piglet);
    }

    private void SpeakOfPiglet([Names(NameKind.TextKey)] string words, GameObject? player)
    {
        if (_piglet.Exists())
            _ = Bubble(words, player, inputDelay: 1, autoClose: 3);
    }
}

/// <summary>Carries <see cref="Tutorial_PetStage"/>.</summary>
public sealed class Tutorial_PetStage_Component : FlowHost<Tutorial_PetStage>;
