namespace ORV.Flow;

/// <summary>
/// Holds the first battle twice: to show the rings and the first action once it is ready, and then the last action.
/// </summary>
/// <remarks>Nothing strikes before all is explained and the newcomer has made the next move.</remarks>
public sealed class Tutorial_Battle : FlowScript
{
    private static readonly Vector2 AboveTheFight = new(0.8f, 0.8f);
    private static readonly Vector2 UnderBubble = new(0.87f, 0.26f);

    public Texture DidaruraIdeaTexture = null!;

    private readonly FlowTimer _nextLookAtMoves = new();

    protected override void Wire() => WhenStageLoaded(Teach);

    private async FlowRun Teach()
    {
        Track("Battle stage loaded");
        Flow_HoldEnemies.In(this, setHeld: true);
        Withhold(Named("btn_pause"));
        await Delay(0.2f);
        var buttons = await Need("BattleHudButtons", timeOut: 2);
        var first = Children(buttons).FirstOrDefault();
        var readySign = NeedChild(first, "active_image");
        while (!readySign.ActiveSelf)
            await Delay(0.1f);

        // The click that he asks for last ends his speech, and strikes.
        await Explain("SpeechDidarura.BattleStep003_Rings");
        await Explain("SpeechDidarura.BattleStep001_DefeatCrabN", first);
        Track("Didarura talked to the player");
        Resume();
        Track("Combat begins");
        await Delay(3);

        // The crab may be beaten by now.
        if (!buttons.ActiveInHierarchy || Children(buttons) is not [.., var last])
            return;

        await Explain("SpeechDidarura.BattleStep002_StrongerAttacks", last);
        Resume();
        var battle = Flow_PauseCombat.FindBattle(this);
        while (battle is { PendingActions: false, CombatModel.CurrentAction: null })
            await NextFrame(_nextLookAtMoves);
        Flow_HoldEnemies.In(this, setHeld: false);
    }

    private FlowOutput Explain([Names(NameKind.TextKey)] string words, GameObject? action = null)
    {
        Flow_PauseCombat.In(this, setPaused: true);
        if (action.Exists())
            PointAt(action, ring: true, hideMask: true);
        return Say(words, DidaruraIdeaTexture, inputDelay: 0.3f, characterAt: UnderBubble, bubbleAt: AboveTheFight, mirror: true);
    }

    private void Resume()
    {
        HidePointer();
        Flow_PauseCombat.In(this, setPaused: false);
    }
}

/// <summary>Carries <see cref="Tutorial_Battle"/>.</summary>
public sealed class Tutorial_Battle_Component : FlowHost<Tutorial_Battle>;
