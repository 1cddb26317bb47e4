/*
 * Runs the outdoor stage as small flows that wait on volumes and click messages. Wire looks up two
 * scene objects by name and hooks up the handlers; once the stage has loaded, Arrive starts three
 * flows side by side, two remarks and the rotor blade, each idle until its own message comes. Two
 * volumes move the objectives on from ExploreArea to EnterFacility, and TipWing leads from the
 * wing to the opened door.
 */
using static ORV.Flow.NameKind;

namespace ORV.Flow;

/// <summary>Queen's Nest, outside: past the wrecks, a rotor blade and a tipping wing to the hangar's generator.</summary>
public sealed class AirplaneGraveyard : FlowScript
{
    /// <summary>
    /// Public because AirplaneGraveyardBunker completes this objective, which HeadForHangar starts.
    /// </summary>
    public const string EnterFacility = "AirplaneGraveyard002_EnterFacility";

    private const string ExploreArea = "AirplaneGraveyard001_ExploreArea";

    public GameObject AirplaneSeesawTrigger = null!;
    public GameObject AirplaneRipple = null!;
    public GameObject PlaneSeesaw = null!;
    public GameObject helicopter_blade = null!;
    public GameObject TriggerObjective1 = null!;
    public GameObject TriggerObjective2 = null!;

    private GameObject? _door;
    private GameObject? _underBlade;

    protected override void Wire()
    {
        _door = Named("graveyard_door");
        _underBlade = Named("BlockingVolume");

        WhenStageLoaded(Arrive);
        WhenPlayerEnters(AirplaneSeesawTrigger, TipWing);
        WhenPlayerEnters(TriggerObjective1, SeeWrecks);
        WhenPlayerEnters(TriggerObjective2, HeadForHangar);
    }

    private async FlowRun Arrive()
    {
        TurnOff(AirplaneRipple);
        Start(() => RemarkOn("TriggerSpitfire", "SpeechPlayerCharacter.Airplane001_Plane"));
        Start(() => RemarkOn("TriggerGraveyardBuilding", "SpeechPlayerCharacter.Airplane002_Building"));
        Start(SwingBlade);
    }

    private async FlowRun SeeWrecks()
    {
        Destroy(TriggerObjective1);
        Flow_StartObjective.In(ExploreArea);
    }

    private async FlowRun HeadForHangar()
    {
        Destroy(TriggerObjective2);
        Flow_StartObjective.In(EnterFacility);
        Flow_CompleteObjective.In(ExploreArea);
    }

    private async FlowRun RemarkOn([Names(NameKind.Message)] string click, [Names(TextKey)] string text)
    {
        await Message(click);
        var player = await Need("PlayerCharacter", timeOut: 2);
        // Not awaited, so this flow ends while the bubble is still up.
        _ = Bubble(text, player, inputDelay: 1.5f, autoClose: 3);
    }

    private async FlowRun SwingBlade()
    {
        await Message("TriggerHeliBlade");
        SetTrigger(helicopter_blade, "Moved");
        Log.Info("trying to move heli blade");
        // The blocking volume outlasts the trigger by half a second, which gives the blade time to
        // move before the way under it opens.
        await Delay(0.5f);
        TurnOff(_underBlade);
    }

    private async FlowRun TipWing()
    {
        Destroy(AirplaneSeesawTrigger);
        Play(PlaneSeesaw, "airplane_seesaw");
        SetTrigger(PlaneSeesaw, "Planetrigger");
        await Delay(1);
        TurnOn(AirplaneRipple);
        // The click is awaited only after the wing has tipped, so this flow cannot open the door
        // before that.
        await Message("GeneratorClick");
        SetTrigger(_door, "DoorOpen");
    }
}

/// <summary>Carries <see cref="AirplaneGraveyard"/>.</summary>
public sealed class AirplaneGraveyard_Component : FlowHost<AirplaneGraveyard>;
