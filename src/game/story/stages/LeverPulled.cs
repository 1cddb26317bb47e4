namespace ORV.Flow;

/// <summary>The pull of the red lever: the last stone flares up and dies, and the dark stands for a while before anybody speaks.</summary>
public sealed class LeverPulled : Finale
{
    private const string Listen = "RedLever001_Listen";
    private const float SecondsOfGlory = 2.1f;
    private const float SecondsOfDarkness = 4.6f;
    private const float SecondsAtTheWindow = 1.4f;
    private const float Dark = 0.6f;
    private const float Gloom = 0.36f;
    private const float LongestReproach = 8;

    /// <summary>The lever and the window behind it.</summary>
    public GameObject Dais = null!;
    public GameObject Spotlight = null!;
    public GameObject Scientist = null!;

    /// <summary>Where she sees it happen.</summary>
    public GameObject Witness = null!;

    /// <summary>The volume of her first warning.</summary>
    public GameObject Warning = null!;

    /// <summary>The volume of her reproach, which takes it away once she has said it.</summary>
    public GameObject Reproach = null!;

    protected override void Wire()
    {
        base.Wire();
        WhenStageLoaded(async () => Flow_StartObjective.In(Listen));
        WhenPlayerEnters(Warning, async () => Flow_CompleteObjective.In(Listen));
    }

    protected override async FlowRun Play()
    {
        Flow_Agent_SetTargetPosition.In(Scientist, PositionOf(Witness));
        await Delay(1);
        SetTrigger(Dais, "Farewell");
        TurnOff(Spotlight);
        await Delay(SecondsOfGlory);
        _ = Fade(Color.Black, 0, Dark, seconds: 0.3f);
        await Delay(SecondsOfDarkness);

        // Eyes grow used to the dark.
        _ = Fade(Color.Black, Dark, Gloom, seconds: 1);
        Flow_Agent_SetLookAt.In(Scientist, Player);
        await TurnPlayerTo(Scientist);
        TurnOn(Reproach);
        for (float waited = 0; Reproach.Exists() && waited < LongestReproach; waited += 0.1f)
            await Delay(0.1f);
        ControlsOff();
        Flow_Agent_SetLookAt.In(Scientist, null);
        await Delay(SecondsAtTheWindow);
        await LeaveUnder(Color.Black, Gloom, seconds: 1.4f);
    }
}

/// <summary>Carries <see cref="LeverPulled"/>.</summary>
public sealed class LeverPulled_Component : FlowHost<LeverPulled>;
