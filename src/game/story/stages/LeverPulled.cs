namespace ORV.Flow;

/// <summary>The pull of the red lever: the beacon on its mountain flares up and dies, and a ship sails without it.</summary>
public sealed class LeverPulled : Finale
{
    private const string Remember = "RedLever001_Remember";
    private const float SecondsToWakeUp = 1;

    /// <summary>A warning and, right after it, her praise: each stands for five seconds if nobody clicks it away.</summary>
    private const float SecondsOfFirstWords = 10.5f;
    private const float SecondsOfLight = 1;
    private const float SecondsOfTheHand = 1.5f;
    private const float SecondsOfTheLever = 0.4f;
    private const float SecondsOfGlory = 1.5f;
    private const float SecondsOfEmber = 2;
    private const float SecondsOfDarkness = 1.2f;
    private const float SecondsOfShame = 2.2f;
    private const float SecondsAlone = 1.8f;
    private const float SecondsAtSea = 4;
    private const float SecondsOfTheWreck = 3;
    private const float LongestReproach = 8;
    private const float Dusk = 0.55f;
    private const float Gloom = 0.15f;

    private static readonly Color Night = new(0.01f, 0.02f, 0.07f);
    private static readonly Color Flash = new(0.85f, 0.9f, 1);

    /// <summary>The lever and the window behind it.</summary>
    public GameObject Dais = null!;
    public GameObject Window = null!;
    public GameObject Spotlights = null!;
    public GameObject Scientist = null!;

    /// <summary>The shots after the first, in their order.</summary>
    public GameObject Hand = null!;
    public GameObject Shame = null!;
    public GameObject Anger = null!;
    public GameObject Alone = null!;
    public GameObject Reef = null!;

    /// <summary>Where the castaway's hand meets the lever, where they back away to, and where they are left.</summary>
    public GameObject Grip = null!;
    public GameObject Retreat = null!;
    public GameObject Foreground = null!;

    /// <summary>Where the castaway's words hang: before the pull, and after it.</summary>
    public GameObject Thought = null!;
    public GameObject PlayersWords = null!;

    /// <summary>Where the castaway stands aboard.</summary>
    public GameObject Rail = null!;

    /// <summary>Where Dr Pell waits unseen, and then stands.</summary>
    public GameObject Wings = null!;
    public GameObject Witness = null!;

    /// <summary>What a night without a beacon is lit by.</summary>
    public GameObject Moonlight = null!;

    /// <summary>The volume of her first warning.</summary>
    public GameObject Warning = null!;

    /// <summary>The volume of her reproach, which takes it away once she has said it.</summary>
    public GameObject Reproach = null!;

    private bool _isRemembered;

    protected override void Wire()
    {
        base.Wire();
        WhenStageLoaded(KnowTheBench);
        WhenPlayerEnters(Warning, MeetDrPell);
    }

    /// <summary>She stands where the objectives' banners hang, which therefore wait until she first falls silent.</summary>
    private async FlowRun MeetDrPell()
    {
        var banners = Game.GetReference("Banners");
        Withhold(banners);
        await Delay(SecondsOfFirstWords);
        if (Exit.ActiveSelf)
            GiveBack(banners);
        MeetObjectives();
    }

    protected override void MeetObjectives()
    {
        if (!_isRemembered)
            Flow_CompleteObjective.In(Remember);
        _isRemembered = true;
    }

    /// <summary>Tells that all of this is remembered.</summary>
    private async FlowRun KnowTheBench()
    {
        Flow_StartObjective.In(Remember);
        await Delay(SecondsToWakeUp);
        await Speak("SpeechPlayerCharacter.RedLever000_Bench", Player);
    }

    protected override async FlowRun Play()
    {
        Flow_Agent_SetTargetPosition.In(Scientist, PositionOf(Wings));
        Put(Scientist, Wings);
        await Pull();
        await LoseTheLight();
        await HearTheReproach();
        await SeeTheWreck();
        Flow_SetPlayerBoolAnimationState.In(Player, "Sorry", false);
    }

    private async FlowRun Pull()
    {
        await Delay(SecondsOfLight);
        await Speak("SpeechPlayerCharacter.RedLever001_Brighter", Thought);

        CutTo(Hand);
        Put(Player, Grip);
        Flow_SetPlayerTriggerAnimationState.In(Player, "Haul");
        SetTrigger(Dais, "Farewell");
        await Delay(SecondsOfTheHand);
        Sound(Grip);
        await Delay(SecondsOfTheLever);
    }

    private async FlowRun LoseTheLight()
    {
        CutTo(Shot);
        Put(Player, Mark);
        TurnOff(Spotlights);
        Flow_SetPlayerBoolAnimationState.In(Player, "Sorry", true);
        SetBool(Scientist, "Aghast", true);
        await Delay(SecondsOfGlory);
        _ = Fade(Night, 0, Dusk, seconds: 0.2f);
        await Delay(SecondsOfEmber);
        await Fade(Night, Dusk, 1, seconds: 0.4f);
        await Delay(SecondsOfDarkness);

        // Eyes grow used to the dark.
        CutTo(Shame);
        TurnOn(Moonlight);
        Put(Player, Retreat);
        _ = Fade(Night, 1, Gloom, seconds: 0.8f);
        await Delay(SecondsOfShame);
    }

    private async FlowRun HearTheReproach()
    {
        CutTo(Anger);
        Put(Player, Foreground);
        Put(Scientist, Witness);
        TurnOn(Reproach);
        for (float waited = 0; Reproach.Exists() && waited < LongestReproach; waited += 0.1f)
            await Delay(0.1f);
        StopPlayer();
        Put(Player, Foreground);
        ControlsOff();

        CutTo(Alone);
        Flow_Agent_SetLookAt.In(Scientist, Window);
        await Delay(SecondsAlone);
        await Speak("SpeechPlayerCharacter.RedLever002_InTheDark", PlayersWords);
        await Fade(Night, Gloom, 1, seconds: 0.6f);
    }

    /// <summary>What came of it.</summary>
    private async FlowRun SeeTheWreck()
    {
        Fog.End = ClearAir;
        CutTo(Reef);
        _ = Fade(Night, 1, 0, seconds: 0.6f);

        // The deck sways under the castaway, whom the blow throws overboard: the flash hides how.
        await Ramp(0, 1, SecondsAtSea, _ => Put(Player, Rail));
        await Fade(Flash, 0, 1, seconds: 0.1f);
        Put(Player, Mark);
        _ = Fade(Flash, 1, 0, seconds: 0.5f);
        await Delay(SecondsOfTheWreck);
        await LeaveUnder(Color.Black, fromOpacity: 0, seconds: 1);
    }
}

/// <summary>Carries <see cref="LeverPulled"/>.</summary>
public sealed class LeverPulled_Component : FlowHost<LeverPulled>;
