/*
 * Runs the story of one stage as a set of independent flows. Wire looks up the scene objects and
 * ties four volumes to their handlers; once the stage has loaded, Arrive starts the flows that
 * wait for clicks and for the generator. Three objectives each begin in one handler and end in
 * another: tracks to arch, barbecue to statue, generator yard to the volume behind the gate. The
 * remarks share _player, which KeepWarehouseLocked fills in.
 */
using static ORV.Flow.NameKind;

namespace ORV.Flow;

/// <summary>The Wallow: along the rails into the company's empty town, and out by the gate that its generator opens.</summary>
public sealed class TiltonVillage : FlowScript
{
    private const string FollowTracks = "TiltonVillage001_FollowTracks";
    private const string SearchVillage = "TiltonVillage002_SearchVillage";
    private const string PowerGenerator = "TiltonVillage003_PowerGenerator";
    private const float Breath = 0.1f;

    private readonly Flow_ShowTooltip _chickenRemark = new();
    private readonly Flow_ShowTooltip _statueRemark = new();
    private readonly Flow_ShowTooltip _generatorRemark = new();
    /// <summary>
    /// Null until KeepWarehouseLocked has found the player; remarks read it when they begin, not
    /// when their flow starts.
    /// </summary>
    private GameObject? _player;
    private GameObject? _generatorYard;
    private GameObject? _warehouseEntrance;
    private GameObject? _statue;
    private GameObject? _barbecue;
    private GameObject? _behindGate;
    private GameObject? _puddles;
    private GameObject? _gate;
    private GameObject? _gateBlocker;

    protected override void Wire()
    {
        // The lookups come first because the registrations below pass on what these fields hold at
        // that moment.
        _generatorYard = Named("TriggerDialog2");
        _warehouseEntrance = Named("SubStageEntrance (2)");
        _statue = Named("TriggerCerb");
        _barbecue = Named("BBQTrigger");
        _behindGate = Named("GateOpen");
        _puddles = Named("puddleMover");
        _gate = Named("Fence_Gate");
        _gateBlocker = Named("Gate_Collider");

        WhenStageLoaded(Arrive);
        WhenPlayerEnters(_barbecue, MeetChicken);
        WhenPlayerEnters(_statue, MeetStatue);
        WhenPlayerEnters(_generatorYard, SeeGenerator);
        WhenPlayerEnters(_behindGate, PassGate);
    }

    private async FlowRun Arrive()
    {
        // Started and not awaited: this flow loops without end once the player is found, and would
        // hold up all that follows.
        Start(KeepWarehouseLocked);
        Start(() => Inspect("TriggerDeadBoar", "SpeechPlayerCharacter.TiltonVillage008_WhiDidThis", inputDelay: 0));
        Start(() => Inspect("TriggerShield", "SpeechPlayerCharacter.TiltonVillage010_SignRadio", inputDelay: 0.5f));
        Start(() => Inspect("TriggerTrainStation", "SpeechPlayerCharacter.TiltonVillage005_Houses", inputDelay: 0));
        Start(InspectTracks);
        Start(InspectArch);
        Place(_puddles, Vector3.Zero);
        Start(OpenGate);
    }

    private async FlowRun KeepWarehouseLocked()
    {
        // Without a player by the time limit the flow ends here, so the entrance stays on and
        // clicks on the warehouse go unanswered.
        _player = await Find("PlayerCharacter", timeOut: 30);
        if (!_player.Exists())
            return;

        TurnOff(_warehouseEntrance);
        while (true)
        {
            await Message("WarehouseGateClick");
            await Bubble("SpeechPlayerCharacter.TiltonVillage003_LockedInside", _player, inputDelay: 1, autoClose: 1);
            await Delay(0.3f);
        }
    }

    /// <summary>
    /// Waits for one click and returns after the remark, so each object speaks once and a caller
    /// can put its objective after the words.
    /// </summary>
    private async FlowRun Inspect([Names(NameKind.Message)] string click, [Names(TextKey)] string remark, float inputDelay)
    {
        await Message(click);
        await Bubble(remark, _player, inputDelay);
    }

    private async FlowRun InspectTracks()
    {
        await Inspect("TriggerTrainTracks", "SpeechPlayerCharacter.TiltonVillage004_TrainTracks", inputDelay: 0.5f);
        Flow_StartObjective.In(FollowTracks);
    }

    private async FlowRun InspectArch()
    {
        await Inspect("TriggerTilton", "SpeechPlayerCharacter.TiltonVillage001_AVillage", inputDelay: 0.5f);

        // Where the first remark still stands, one click ends both, and the objective only begins with that.
        await NextFrame();
        Flow_CompleteObjective.In(FollowTracks);
    }

    private async FlowRun MeetChicken()
    {
        await Remark("SpeechPlayerCharacter.TiltonVillage007_Chicken", _chickenRemark);
        await Delay(Breath);

        // Who steps in again during that breath hears the remark twice, and must not get the objective twice.
        if (!_barbecue.Exists())
            return;

        Destroy(_barbecue);
        Flow_StartObjective.In(SearchVillage);
    }

    private async FlowRun MeetStatue()
    {
        await Remark("SpeechPlayerCharacter.TiltonVillage009_JustLikeStatue", _statueRemark);
        await Delay(Breath);
        Destroy(_statue);
        Flow_CompleteObjective.In(SearchVillage);
    }

    private async FlowRun SeeGenerator()
    {
        await Remark("SpeechPlayerCharacter.TiltonVillage002_GeneratorHooked", _generatorRemark);
        // A run whose remark ends after another run has destroyed the volume stops here, before it
        // could start the objective again.
        if (!_generatorYard.Exists())
            return;

        Flow_StartObjective.In(PowerGenerator);
        await Delay(Breath);
        Destroy(_generatorYard);
    }

    private async FlowRun PassGate()
    {
        Destroy(_behindGate);
        Flow_CompleteObjective.In(PowerGenerator);
    }

    /// <summary>
    /// Waits from arrival on the message alone, not on the objective, so the gate also opens for a
    /// player who never set off the remark in the yard.
    /// </summary>
    private async FlowRun OpenGate()
    {
        await Message("GeneratorActivated");
        SetTrigger(_gate, "Open");
        TurnOff(_gateBlocker);
    }

    private FlowOutput Remark([Names(TextKey)] string text, Flow_ShowTooltip node) =>
        Bubble(text, _player, inputDelay: 1, autoClose: 2, node);
}

/// <summary>Carries <see cref="TiltonVillage"/>.</summary>
public sealed class TiltonVillage_Component : FlowHost<TiltonVillage>;
