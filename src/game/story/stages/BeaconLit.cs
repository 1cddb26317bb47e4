using static ORV.Flow.NameKind;

namespace ORV.Flow;

/// <summary>The end of the story: four stones, one fire, and a word from each who had a hand in it.</summary>
public sealed class BeaconLit : Finale
{
    private const float SecondsToSetStones = 2.2f;
    private const float SecondsOfAwe = 1.6f;
    private const float SecondsToRead = 2.7f;
    private const float SecondsOfPeace = 2.4f;

    private static readonly Color Flash = new(1, 0.95f, 0.8f);

    public GameObject Dark = null!;
    public GameObject Lit = null!;

    /// <summary>The four, which drop into their sockets as it is switched on.</summary>
    public GameObject Stones = null!;
    public GameObject Scientist = null!;
    public GameObject Parrot = null!;

    protected override async FlowRun Play()
    {
        Flow_Agent_SetLookAt.In(Scientist, Dark);
        await Delay(1);
        TurnOn(Stones);
        await Delay(SecondsToSetStones);

        TurnOff(Dark, Stones);
        TurnOn(Lit);
        _ = Fade(Flash, 0.8f, 0, seconds: 0.6f);
        await Delay(SecondsOfAwe);
        Flow_Agent_SetLookAt.In(Scientist, Player);
        _ = TurnPlayerTo(Scientist);
        await Speak("SpeechMadScientist.Beacon001_YourHand", Scientist);
        await Speak("SpeechPlayerCharacter.Beacon002_Signed", Player);
        await Speak("SpeechDidarura.Beacon003_AllHere", Parrot);
        Flow_Agent_SetLookAt.In(Scientist, Lit);
        _ = TurnPlayerTo(Lit);
        await Delay(SecondsOfPeace);
        await LeaveUnder(Flash, fromOpacity: 0, seconds: 1.2f);
    }

    private FlowOutput Speak([Names(TextKey)] string words, GameObject? speaker) =>
        Bubble(words, speaker, inputDelay: 1, autoClose: SecondsToRead);
}

/// <summary>Carries <see cref="BeaconLit"/>.</summary>
public sealed class BeaconLit_Component : FlowHost<BeaconLit>;
