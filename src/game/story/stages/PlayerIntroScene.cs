/*
 * Plays a remembered scene in which the player wakes, walks through a run of volumes and is talked
 * into pulling a lever. Wire looks up the door, its blocker and five lamps by name, then ties two
 * runs to the start and four handlers to volumes. WakeUp takes the HUD away and gets her on her
 * feet; after that her steps decide what plays. Two fields link the runs: MadScientist, the
 * speaker of PellSays, is looked up afresh by Reproach, and _isPulled, set by FallSilentAtThePull,
 * ends the coaxing.
 */
using ORV.Game.Pathfinding;
using static ORV.Flow.NameKind;

namespace ORV.Flow;

/// <summary>The Red Lever: the night before the wreck, remembered. Dr Pell forbids the lever until she begs for it.</summary>
/// <remarks>Her sentences are their own text keys, slips of the pen included; the texts behind them are spelt right.</remarks>
public sealed class PlayerIntroScene : FlowScript
{
    private const int Patience = 2;
    private const float Silence = 5;
    private const float SecondsOfSleep = 0.6f;
    /// <summary>
    /// WakeUp subtracts this from 2 to fill up the rest of a pause, so it must not exceed 2.
    /// </summary>
    private const float SecondsToGetUp = 1.6f;
    private const float InputDelay = 1.5f;
    private const float SecondsToRead = 5;
    private const float SecondsOfSilence = 1.5f;

    public GameObject MadScientistPosition1 = null!;
    public GameObject TriggerScientist1 = null!;
    public GameObject TriggerScientist2 = null!;
    public GameObject Trigger_PONR = null!;
    public GameObject MadScientistPosition2 = null!;
    public GameObject? MadScientist;
    public GameObject Trigger_Hallway = null!;

    private readonly Flow_WaitForReferenceFromService _scientistWait = new();
    private readonly Flow_ShowTooltip _reproach = new();
    private readonly FlowTimer _hallwayClock = new();
    private GameObject? _doorBlocker;
    private GameObject? _door;
    private GameObject?[] _lights = [];
    /// <summary>
    /// Turns true at the first Finale.Clicked message and is not reset here; Muse and
    /// TalkHerselfIntoIt read it after their silences.
    /// </summary>
    private bool _isPulled;

    protected override void Wire()
    {
        _doorBlocker = Named("Collider_PONR");
        _door = Named("Door_PONR");
        // The order counts: Warn lights entries 0 to 2, LightHallway entries 3 and 4.
        _lights =
        [
            Named("StageLight01"), Named("StageLight02"), Named("StageLight03"), Named("StageLight04"), Named("StageLight05"),
        ];

        WhenStarted(WakeUp);
        WhenStarted(FallSilentAtThePull);
        WhenPlayerEnters(TriggerScientist1, Reproach);
        WhenPlayerEnters(TriggerScientist2, Warn);
        WhenPlayerEnters(Trigger_PONR, ShutDoor);
        WhenPlayerEnters(Trigger_Hallway, LightHallway);
    }

    private async FlowRun WakeUp()
    {
        var map = await Need("HudMap", Patience);
        var backpack = await Need("HudBackpack", Patience);
        var profile = await Need("HudProfile", Patience);
        var gems = await Need("HudPremium", Patience);
        var water = await Need("HudWater", Patience);
        var buffs = await Need("HudBuffBar", Patience);
        var experience = await Need("HudXPBar", Patience);
        var lootNotes = await Need("LootNotes", Patience);
        TurnOff([_doorBlocker, .. _lights]);
        Withhold(
            gems, map, backpack, profile, buffs, experience, water, lootNotes,
            Flow_RetrieveReferenceFromService.In("HudCompanion"));

        var player = await Need("PlayerCharacter", Patience);

        // The stage gives her legs as it comes into view. Whoever clicks at once sees her get up first, and then go.
        while (player.Acting<PathfindingAgent>() is { IsEnabled: false })
            await NextFrame();
        // The loop above lets the stage switch the agent on first; switched off before that, it
        // would come on again while she sleeps.
        Switch<PathfindingAgent>(player, on: false);
        await Delay(SecondsOfSleep);
        Flow_SetPlayerBoolAnimationState.In(player, "Sleeping", false);
        Flow_SetPlayerTriggerAnimationState.In(player, "WakeUp");
        await Delay(SecondsToGetUp);
        Switch<PathfindingAgent>(player, on: true);
        // 2 - 1.6 leaves 0.4 seconds, so hunger and fog change 2 seconds after the WakeUp trigger,
        // when she can already walk.
        await Delay(2 - SecondsToGetUp);
        Flow_SetHunger.In(enabled: false, setHunger: 0);
        (Fog.IsEnabled, Fog.Mode, Fog.Color, Fog.Start, Fog.End) = (true, FogMode.Linear, Color.Black, 1, 32.5f);
        // Linear fog is solid black from 32.5 metres on, so the cut at 60 does not show.
        SetFarClip(60);
    }

    private async FlowRun LightHallway()
    {
        Light(_lights[3]);
        await Delay(1, _hallwayClock);
        Light(_lights[4]);
    }

    private async FlowRun ShutDoor()
    {
        TurnOn(_doorBlocker);
        SetBool(_door, "PONRtriggered", true);
    }

    private async FlowRun Warn()
    {
        StopPlayer();
        ControlsOff();
        _ = PellSays("Now whatever you do - do not use that red level over there!");
        ControlsOn();
        Start(TalkHerselfIntoIt);
        Light(_lights[0]);
        await Delay(1);
        Light(_lights[1]);
        await Delay(1);
        Light(_lights[2]);
    }

    private async FlowRun TalkHerselfIntoIt()
    {
        // Fourteen musings follow, each after 5 seconds of silence, so the last shout comes at
        // least 75 seconds after the volume is gone.
        await Destroyed(TriggerScientist2);
        await Muse("You are doing very good! Juuust remember not to touch that red level in that console right over there.");
        await Muse("Yes, exactly that level. It is very importent that you do not touch it!");
        await Muse("Boy, you are REALLY good at this. \nI am so glad you did not touch that machine with it's red lever yet.");
        await Muse("Who would have thought that you are that good at it...");
        await Muse("I didn't ...");
        await Muse("...");
        await Muse("...");
        await Muse("hmmm...");
        await Muse("That level looks kinda interesting though...");
        await Muse("Now I do wonder what happens if you actually pull it.");
        await Muse("I mean, I know the theory but nothing beat some field research right?");
        await Muse("Ok, pull it. Pull the lever!");
        await Muse("You won! Pull the lever !! ");
        await Muse("PLEASE PULL IT!!!");
        await Delay(Silence);
        // Asked again because the pull may fall into this last silence; then neither the shout nor
        // the walk to the second position follows.
        if (_isPulled)
            return;

        _ = PellSays("WAAAAAAAAAHHHH PULL IT !!");
        Flow_Agent_SetTargetPosition.In(MadScientist, PositionOf(MadScientistPosition2));
    }

    private async FlowRun Reproach()
    {
        MadScientist = null;
        MadScientist = await Find("MadScientist", timeOut: 1, _scientistWait);
        // Leaves before the controls are taken, since only the end of this method gives them back.
        // The volume stays too, so the next entry searches again.
        if (!MadScientist.Exists())
            return;

        StopPlayer();
        ControlsOff();
        await Bubble(
            "Why didn't you listen to me?!", Child(MadScientist, "Voice"),
            InputDelay, SecondsToRead, _reproach);
        await Delay(SecondsOfSilence);
        ControlsOn();
        Flow_Agent_SetTargetPosition.In(MadScientist, PositionOf(MadScientistPosition1));
        Destroy(TriggerScientist1);
    }

    /// <summary>A spotlight clanks, but only as it comes on.</summary>
    private static void Light(GameObject? spotlight)
    {
        // Must come before TurnOn, after which the lamp would no longer count as dark.
        if (spotlight is { ActiveInHierarchy: false })
            Sound(spotlight);
        TurnOn(spotlight);
    }

    private async FlowRun Muse([Names(TextKey)] string sentence)
    {
        await Delay(Silence);
        // Checked after the silence, so a pull during it still suppresses the line. After a pull
        // in the fourth silence, musings 4 to 14 stay unsaid, though the run still waits out their
        // silences.
        if (!_isPulled)
            await PellSays(sentence);
    }

    private async FlowRun FallSilentAtThePull()
    {
        await Message(Finale.Clicked);
        _isPulled = true;
    }

    /// <summary>
    /// Hands the bubble back unawaited: Muse waits for it to close, while Warn and the last shout
    /// go on at once.
    /// </summary>
    private FlowOutput PellSays([Names(TextKey)] string sentence) =>
        Bubble(sentence, MadScientist, InputDelay, SecondsToRead);
}

/// <summary>Carries <see cref="PlayerIntroScene"/>.</summary>
public sealed class PlayerIntroScene_Component : FlowHost<PlayerIntroScene>;
