namespace ORV.Flow;

/// <summary>The end of the story: four stones, one fire, a word from each who had a hand in it, and a sail.</summary>
public sealed class BeaconLit : Finale
{
    private const float SecondsToOpen = 0.5f;
    private const float SecondsOfTheThird = 1.9f;
    private const float SecondsOfPeril = 2.6f;
    private const float SecondsOfTheFourth = 1.7f;
    private const float SecondsOfStillness = 0.4f;
    private const float SecondsOfWonder = 1.4f;
    private const float SecondsToCatch = 2.1f;
    private const float SecondsOfFire = 2.6f;
    private const float SecondsOfRescue = 4.2f;
    private const float SecondsToStopSmiling = 0.4f;
    private const float SecondsToTakeItIn = 1.7f;
    private const float SecondsOfSilence = 0.8f;
    private const float SecondsOfTheSail = 4.4f;
    private const float MetresOfAwe = 2.8f;
    private const float SecondsBetweenLooks = 0.2f;
    private const float Dusk = 0.45f;
    private const float Stonelight = 0.25f;

    private static readonly Color Violet = new(0.09f, 0.05f, 0.2f);
    private static readonly Color Morning = new(1, 0.95f, 0.8f);

    public GameObject Dark = null!;
    public GameObject Lit = null!;

    /// <summary>Two stand in their sockets already, and the castaway sets the third as they are switched on.</summary>
    public GameObject Stones = null!;
    public GameObject Fourth = null!;

    /// <summary>What happens between the last stone and <see cref="Lit"/>.</summary>
    public GameObject Kindling = null!;
    public GameObject Scientist = null!;

    /// <summary>The shots after the first, in their order.</summary>
    public GameObject Hands = null!;
    public GameObject Wonder = null!;
    public GameObject Fire = null!;
    public GameObject Confession = null!;
    public GameObject Answer = null!;
    public GameObject Everybody = null!;
    public GameObject Sail = null!;

    /// <summary>What the fire is for, before it burns and when it does: the same view of the sea.</summary>
    public GameObject Peril = null!;
    public GameObject Rescue = null!;

    /// <summary>Where the castaway sets the stone, and where the two then talk.</summary>
    public GameObject Socket = null!;
    public GameObject PlayersPlace = null!;
    public GameObject ScientistsPlace = null!;

    /// <summary>Where words hang.</summary>
    public GameObject PlayersWords = null!;
    public GameObject ScientistsWords = null!;
    public GameObject ParrotsWords = null!;

    /// <summary>Where the three look out to sea: in the air, since rocks stand before it.</summary>
    public GameObject PlayersView = null!;
    public GameObject ScientistsView = null!;

    private bool IsAtTheBeacon => Vector3.Distance(PositionOf(Player), PositionOf(Exit)) < MetresOfAwe;

    protected override void Wire()
    {
        base.Wire();
        WhenStarted(MakeWay);
    }

    protected override async FlowRun Play()
    {
        Flow_SetHunger.In(enabled: false, setHunger: 0);
        await SetStones();
        await Kindle();
        await ShowSea(Rescue, SecondsOfRescue);
        await Confess();
        await WatchTheSail();
    }

    private async FlowRun SetStones()
    {
        _ = Fade(Violet, 1, Dusk, SecondsToOpen);
        Flow_SetPlayerBoolAnimationState.In(Player, "Attentive", true);
        SetBool(Scientist, "Attentive", true);
        Face(Scientist, Dark);
        TurnOn(Stones);
        Flow_SetPlayerTriggerAnimationState.In(Player, "Lay");
        await Delay(SecondsOfTheThird);
        await ShowSea(Peril, SecondsOfPeril);

        CutTo(Hands);
        Put(Player, Socket);
        TurnOn(Fourth);
        Flow_SetPlayerTriggerAnimationState.In(Player, "Lay");
        await Delay(SecondsOfTheFourth);
    }

    private async FlowRun Kindle()
    {
        CutTo(Wonder);
        await Delay(SecondsOfStillness);
        _ = Fade(Violet, Dusk, Stonelight, seconds: 0.7f);
        await Delay(SecondsOfWonder);

        CutTo(Fire);
        Face(Player, Dark);
        TurnOn(Kindling);
        await Delay(SecondsToCatch);
        _ = Fade(Violet, Stonelight, 0, SecondsOfFire);
        await Delay(SecondsOfFire);
    }

    private async FlowRun Confess()
    {
        Put(Player, PlayersPlace);
        Put(Scientist, ScientistsPlace);
        TurnOff(Dark, Stones, Fourth, Kindling);
        TurnOnAlone(Lit);
        CutTo(Confession);
        SetBool(Scientist, "Attentive", false);
        SetBool(Scientist, "Sorry", true);
        await Delay(SecondsOfSilence);
        await Speak("SpeechMadScientist.Beacon001_MyLever", ScientistsWords);
        Flow_SetPlayerBoolAnimationState.In(Player, "Attentive", false);
        Flow_SetPlayerBoolAnimationState.In(Player, "Sorry", true);
        await Delay(SecondsToStopSmiling);
        CutTo(Answer);
        await Delay(SecondsToTakeItIn);
        Flow_SetPlayerBoolAnimationState.In(Player, "Sorry", false);
        SetBool(Scientist, "Sorry", false);
        await Speak("SpeechPlayerCharacter.Beacon002_Signed", PlayersWords);
        await Delay(SecondsOfSilence);
        CutTo(Everybody);
        Face(Player, ParrotsWords);
        Face(Scientist, ParrotsWords);
        await Speak("SpeechDidarura.Beacon003_AllHere", ParrotsWords);
        await Delay(SecondsOfSilence);
    }

    private async FlowRun WatchTheSail()
    {
        Fog.End = ClearAir;
        Put(Player, PlayersView);
        Put(Scientist, ScientistsView);
        CutTo(Sail);
        await Delay(SecondsOfTheSail);
        await LeaveUnder(Morning, fromOpacity: 0, seconds: 1);
    }

    private async FlowRun ShowSea(GameObject shot, float seconds)
    {
        float haze = Fog.End;
        Fog.End = ClearAir;
        CutTo(shot);
        await Delay(seconds);
        Fog.End = haze;
    }

    /// <summary>Gems, timers and goals have no say beside the beacon: whoever comes up to it sees it without them.</summary>
    private async FlowRun MakeWay()
    {
        while (true)
        {
            while (!IsAtTheBeacon)
                await Delay(SecondsBetweenLooks);
            GameObject?[] hud = [Game.GetReference("Hud"), Game.GetReference("Banners")];
            Withhold(hud);
            while (IsAtTheBeacon || !Exit.ActiveSelf)
                await Delay(SecondsBetweenLooks);
            GiveBack(hud);
        }
    }
}

/// <summary>Carries <see cref="BeaconLit"/>.</summary>
public sealed class BeaconLit_Component : FlowHost<BeaconLit>;
