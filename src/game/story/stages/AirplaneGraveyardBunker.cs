/*
 * Runs the indoor stage: Wire ties one flow to each volume, and two more start when the stage has
 * loaded. Most flows stand alone, but some share scene objects: CallToGhost and MeetScientist both
 * fill Scientist, DeliverPlane and CrushPlane both switch ExplosionPlane, and SwitchSecurityOff
 * opens the inner airlock door that CycleAirlock closes again. The objective OpenExit runs from
 * Arrive to the end of MeetScientist. GiveStonesFree depends on no volume, only on the record of
 * defeated enemies.
 */
using static ORV.Flow.Flow_ListenToGameStateChange;

namespace ORV.Flow;

/// <summary>Queen's Nest, inside: a scrapworks that never stopped, Dr Pell on its gantry, and the airlock to the nest.</summary>
public sealed class AirplaneGraveyardBunker : FlowScript
{
    private const string OpenExit = "AirplaneGraceyard003_OpenExit";
    private const string Queen = "enemy_scorpion_boss";
    private const int Shots = 3;

    public GameObject TriggerRobotChatter = null!;
    public GameObject TriggerDeliveryRobot = null!;
    public GameObject DeliverRobot = null!;
    public GameObject CrushRobot = null!;
    public GameObject Wing = null!;
    public GameObject TriggerCrushRobot = null!;
    public GameObject AirplanePieces = null!;
    public GameObject ScientistPosition1 = null!;
    public GameObject TriggerBigDoor = null!;
    public GameObject ScientistPosition2 = null!;
    public GameObject TriggerAirlock = null!;
    public GameObject AirlockColliderOut = null!;
    public GameObject TriggerDrone = null!;
    public GameObject DroneExplosion = null!;
    public GameObject Drone = null!;
    public GameObject AirlockColliderIn = null!;
    public GameObject BunkerAirlockDoorIn = null!;
    /// <summary>
    /// Looked up anew by each flow that needs it, and destroyed at the end of MeetScientist, so
    /// don't count on a value left by an earlier flow.
    /// </summary>
    public GameObject? Scientist;
    public GameObject ExplosionPlane = null!;
    public GameObject TriggerObjective3 = null!;
    public GameObject BunkerAirlockDoorOut = null!;
    public GameObject TakeStones = null!;

    /// <summary>
    /// The same node serves each run of CallToGhost, whose volume stays in place until its bubble
    /// is done.
    /// </summary>
    private readonly Flow_WaitForReferenceFromService _caller = new();
    private readonly Flow_ShowTooltip _call = new();
    private readonly FlowTimer _nextLookAtQueen = new();
    private GameObject? _plane;

    protected override void Wire()
    {
        _plane = Named("SpitFire_Crashed_8_NL");

        WhenStageLoaded(async () => TurnOff(DroneExplosion, ExplosionPlane));
        WhenStageLoaded(GiveStonesFree);
        WhenPlayerEnters(TriggerObjective3, Arrive);
        WhenPlayerEnters(TriggerRobotChatter, CallToGhost);
        WhenPlayerEnters(TriggerDeliveryRobot, DeliverPlane);
        WhenPlayerEnters(TriggerCrushRobot, CrushPlane);
        WhenPlayerEnters(TriggerDrone, ShootWing);
        WhenPlayerEnters(TriggerBigDoor, SwitchSecurityOff);
        WhenPlayerEnters(TriggerAirlock, CycleAirlock);
    }

    private async FlowRun Arrive()
    {
        Destroy(TriggerObjective3);
        // This objective was started by AirplaneGraveyard, outside.
        Flow_CompleteObjective.In(AirplaneGraveyard.EnterFacility);
        Flow_StartObjective.In(OpenExit);
    }

    /// <summary>What the castaway came for can be taken as soon as nobody sits on it any more.</summary>
    private async FlowRun GiveStonesFree()
    {
        // Looks once a second, so the stones appear up to about a second after the defeat is
        // recorded. An empty list keeps the loop waiting; a queen already on the list ends it
        // without any delay.
        while (!Game.ModelCache.Get<StageModel>().DefeatedEnemies.Exists(enemy => enemy.Definition.Type == Queen))
            await Delay(1, _nextLookAtQueen);
        // Nothing in this class switches TakeStones off, so it has to start inactive in the scene
        // for the wait above to hold it back.
        TurnOn(TakeStones);
        await Message("GreatStonesClick");
        var player = await Need("PlayerCharacter", timeOut: 2);
        _ = Bubble("SpeechPlayerCharacter.Airplane003_Stones", player, inputDelay: 1.5f, autoClose: 4);
    }

    private async FlowRun CallToGhost(GameObject player)
    {
        // Cleared first, so that the field holds no earlier scientist while the lookup runs or if
        // it does not finish.
        Scientist = null;
        Scientist = await Need("MadScientist", timeOut: 1, _caller);
        Flow_Agent_SetLookAt.In(Scientist, player);
        await Bubble("SpeechMadScientist.Airplane001_PressButton", Scientist, inputDelay: 1.5f, autoClose: 3, _call);
        Destroy(TriggerRobotChatter);
    }

    private async FlowRun DeliverPlane()
    {
        Destroy(TriggerDeliveryRobot);
        SetTrigger(DeliverRobot, "RobotForward");
        TurnOff(ExplosionPlane);
    }

    private async FlowRun CrushPlane()
    {
        await Destroyed(TriggerCrushRobot);
        SetTrigger(CrushRobot, "Combat_MeleeAttack");
        // Times the hit: the whole plane stays visible for 0.7 seconds of the attack, then gives
        // way to the pieces and the explosion in one go. A change to the attack animation needs a
        // new value here.
        await Delay(0.7f);
        TurnOff(_plane);
        SetTrigger(AirplanePieces, "Punch");
        TurnOn(ExplosionPlane);
    }

    private async FlowRun ShootWing()
    {
        await Destroyed(TriggerDrone);
        // With Shots at 3 this runs for shots 1 and 2, each taking a second; the third is fired
        // below, about two seconds after the first, because it alone breaks the wing.
        for (int shot = 1; shot < Shots; shot++)
        {
            Fire();
            await Delay(0.5f);
            SetTrigger(Drone, "Combat_Idle");
            TurnOff(DroneExplosion);
            await Delay(0.5f);
        }

        Fire();
        SetTrigger(Wing, "Destroyed");
        SetTrigger(Drone, "Combat_Idle");
        await Delay(0.5f);
        TurnOff(DroneExplosion);
    }

    /// <summary>
    /// The caller has to switch DroneExplosion off before the next shot, since turning on what is
    /// already on would show no new blast.
    /// </summary>
    private void Fire()
    {
        SetTrigger(Drone, "Combat_RangedAttack");
        TurnOn(DroneExplosion);
    }

    private async FlowRun SwitchSecurityOff()
    {
        await Destroyed(TriggerBigDoor);
        await Message("SecurityOffClick");
        // Started, not awaited: the inner door opens a second later while the scene with the
        // scientist is still playing.
        Start(MeetScientist);
        await Delay(1);
        SetBool(BunkerAirlockDoorIn, "DoorClosed", false);
    }

    private async FlowRun MeetScientist()
    {
        Scientist = null;
        Scientist = await Need("MadScientist", timeOut: 1);
        // The player has no controls from here until the bubble has ended. Any early exit added in
        // between must call ControlsOn first.
        StopPlayer();
        ControlsOff();
        Flow_Agent_SetTargetPosition.In(Scientist, PositionOf(ScientistPosition1));
        await Delay(1);
        await Bubble("SpeechMadScientist.Airplane002_Security", Scientist, inputDelay: 1.5f, autoClose: 5);
        ControlsOn();
        await Delay(2);
        Flow_Agent_SetTargetPosition.In(Scientist, PositionOf(ScientistPosition2));
        await Delay(2);
        Destroy(Scientist);
        Flow_CompleteObjective.In(OpenExit);
    }

    private async FlowRun CycleAirlock()
    {
        await Destroyed(TriggerAirlock);
        await Message("AirLock");
        // The inner barrier goes up before its door begins to close, and the outer one falls only
        // half a second after its door begins to open, so neither doorway can be walked through
        // while its door is still shut or shutting.
        PutUp(AirlockColliderIn);
        SetBool(BunkerAirlockDoorIn, "DoorClosed", true);
        SetBool(BunkerAirlockDoorOut, "DoorClosed", false);
        await Delay(0.5f);
        TurnOff(AirlockColliderOut);

        // The order counts: combat must show first, and only the level that shows after it goes on
        // to the last step. The outer door is then told to open once more, so that it stands open
        // even if the change of state has reset it.
        await StateVisible(GameStateChangeType.Combat);
        Log.Info("combat loaded");
        await StateVisible(GameStateChangeType.Level);
        Log.Info("level loaded");
        SetBool(BunkerAirlockDoorOut, "DoorClosed", false);
    }
}

/// <summary>Carries <see cref="AirplaneGraveyardBunker"/>.</summary>
public sealed class AirplaneGraveyardBunker_Component : FlowHost<AirplaneGraveyardBunker>;
