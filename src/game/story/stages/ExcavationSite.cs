/*
 * Runs the dig as a chain of three objectives: the tents start ExploreArea, the landslide swaps it
 * for LookForClues, and the hound completes that; BlowExplosives starts at the explosives and ends
 * with the detonator. Wire hooks up the volumes, some of which speak on entry while others wait
 * for a click as well. ArmDetonator also finds the player and keeps it in _player, over whom
 * Remark hangs its bubbles.
 */
using static ORV.Flow.NameKind;

namespace ORV.Flow;

/// <summary>Ironclaw's Cove: through the company's first dig to a landslide, and round to the dynamite that clears it.</summary>
public sealed class ExcavationSite : FlowScript
{
    private const string ExploreArea = "ExcavationSite001_ExploreArea";
    private const string LookForClues = "ExcavationSite002_LookForClues";
    private const string BlowExplosives = "ExcavationSite003_BlowExplosives";

    public GameObject Explodables = null!;
    public GameObject Explosion = null!;
    public GameObject TriggerStones = null!;
    public GameObject TriggerTracks = null!;
    public GameObject TriggerTents = null!;
    public GameObject TriggerStageLoot = null!;
    public GameObject TriggerExplosives = null!;
    public GameObject TriggerSlide = null!;
    public GameObject TriggerMothercrab = null!;
    public GameObject? TriggerDog;
    public GameObject DetonatorParticle = null!;

    private readonly Flow_MessageBrokerListener _dogClick = new();
    private readonly FlowTimer _dogVolumeLife = new();
    private GameObject? _player;

    protected override void Wire()
    {
        // A volume assigned in the scene wins; the name is looked up only when the field is null.
        TriggerDog ??= Named("TriggerDog");

        WhenStageLoaded(ArmDetonator);
        WhenPlayerEnters(TriggerTents, async () =>
        {
            Comment(TriggerTents, "SpeechPlayerCharacter.ExcavationSite007_Digging");
            Flow_StartObjective.In(ExploreArea);
        });
        ClueAt(TriggerStones, "TriggerStones", "SpeechPlayerCharacter.ExcavationSite005_Stones");
        ClueAt(TriggerTracks, "TriggerTracks", "SpeechPlayerCharacter.ExcavationSite006_Tracks");
        WhenPlayerEnters(TriggerSlide, ReachLandslide);
        WhenPlayerEnters(TriggerStageLoot, async () =>
            Comment(TriggerStageLoot, "SpeechPlayerCharacter.ExcavationSite008_ShouldFollow"));
        WhenPlayerEnters(TriggerDog, ReachHound);
        WhenPlayerEnters(TriggerMothercrab, async () =>
            Comment(TriggerMothercrab, "SpeechPlayerCharacter.ExcavationSite011_Mothercrab"));
        WhenPlayerEnters(TriggerExplosives, async () =>
        {
            Comment(TriggerExplosives, "SpeechPlayerCharacter.ExcavationSite010_Blow");
            Flow_StartObjective.In(BlowExplosives);
        });
    }

    private async FlowRun ArmDetonator()
    {
        _player = await Find("PlayerCharacter", timeOut: 5);
        // Without a player after the 5 seconds the flow stops here, so the click on the box is not
        // awaited and _player stays unset for the remarks.
        if (!_player.Exists())
            return;

        TurnOff(Explosion);
        await Message("TNTBoxClick");
        TurnOn(Explosion, DetonatorParticle);
        _ = Bubble("SpeechPlayerCharacter.ExcavationSite012_Yipee", _player, inputDelay: 0);
        Flow_CompleteObjective.In(BlowExplosives);
        // What is blown up stays for half a second of the blast and then vanishes behind it.
        await Delay(0.5f);
        TurnOff(Explodables);
    }

    private async FlowRun ReachLandslide()
    {
        // Runs on its own, so the click may come long after this method has finished and the
        // volume is gone.
        Start(InspectLandslide);
        Flow_CompleteObjective.In(ExploreArea);
        Flow_StartObjective.In(LookForClues);
        Destroy(TriggerSlide);
    }

    private async FlowRun InspectLandslide()
    {
        await Message("TriggerLandSlide");
        Remark("SpeechPlayerCharacter.ExcavationSite009_Landslide");
    }

    private async FlowRun ReachHound()
    {
        Start(InspectHound);
        // Keeps the volume for 0.2 seconds after the listening has begun; the wait for the click
        // then outlives it.
        await Delay(0.2f, _dogVolumeLife);
        Destroy(TriggerDog);
    }

    private async FlowRun InspectHound()
    {
        await Message("TriggerDog", node: _dogClick);
        Remark("SpeechPlayerCharacter.ExcavationSite004_Dog");
        // Only the hound completes this objective; the clues wired by ClueAt just bring a remark.
        Flow_CompleteObjective.In(LookForClues);
    }

    /// <summary>The click counts only once the player has been in the volume.</summary>
    private void ClueAt(GameObject volume, [Names(NameKind.Message)] string click, [Names(TextKey)] string text)
    {
        // Made once per clue and shared by each entry, since the volume stays until the click and
        // the player may walk in several times before it.
        var listener = new Flow_MessageBrokerListener();
        WhenPlayerEnters(volume, async () =>
        {
            await Message(click, node: listener);
            Comment(volume, text);
        });
    }

    /// <summary>
    /// Destroying the volume keeps the remark from being triggered there again. The bubble hangs
    /// over the player, not the volume, so it can go at once.
    /// </summary>
    private void Comment(GameObject volume, [Names(TextKey)] string text)
    {
        Remark(text);
        Destroy(volume);
    }

    /// <summary>
    /// Callers go on at once, as the bubble is not awaited.
    /// </summary>
    private void Remark([Names(TextKey)] string text) => _ = Bubble(text, _player, inputDelay: 1.5f, autoClose: 4);
}

/// <summary>Carries <see cref="ExcavationSite"/>.</summary>
public sealed class ExcavationSite_Component : FlowHost<ExcavationSite>;
