namespace ORV.Flow;

/// <summary>Holds the first battle twice: to show the first action as soon as it is ready, and then the last and the rings.</summary>
public sealed class Tutorial_Battle : FlowScript
{
    private static readonly Vector2 AboveTheFight = new(0.8f, 0.8f);
    private static readonly Vector2 UnderBubble = new(0.87f, 0.26f);

    public Texture DidaruraIdeaTexture = null!;

    protected override void Wire() => WhenStageLoaded(Teach);

    private async FlowRun Teach()
    {
        Track("Battle stage loaded");
        Withhold(Named("btn_pause"));
        await Delay(0.2f);
        var buttons = await Need("BattleHudButtons", timeOut: 2);
        var first = Children(buttons).FirstOrDefault();
        var readySign = NeedChild(first, "active_image");
        while (!readySign.ActiveSelf)
            await Delay(0.1f);

        await Explain(first, ["SpeechDidarura.BattleStep001_DefeatCrabN"]);
        Track("Didarura talked to the player");
        Resume();
        Track("Combat begins");
        await Delay(3);

        // The crab may be beaten by now.
        if (!buttons.ActiveInHierarchy || Children(buttons) is not [.., var last])
            return;

        await Explain(last, ["SpeechDidarura.BattleStep002_StrongerAttacks", "SpeechDidarura.BattleStep003_Rings"]);
        Resume();
    }

    private FlowOutput Explain(GameObject? action, [Names(NameKind.TextKey)] string[] lines)
    {
        Flow_PauseCombat.In(this, setPaused: true);
        PointAt(action, ring: true, hideMask: true);
        return Say(lines, DidaruraIdeaTexture, inputDelay: 0.3f, characterAt: UnderBubble, bubbleAt: AboveTheFight, mirror: true);
    }

    private void Resume()
    {
        HidePointer();
        Flow_PauseCombat.In(this, setPaused: false);
    }
}

/// <summary>Carries <see cref="Tutorial_Battle"/>.</summary>
public sealed class Tutorial_Battle_Component : FlowHost<Tutorial_Battle>;
