namespace ORV.Flow;

/// <summary>The first injury that the player brings back to the map.</summary>
public sealed class Trigger_Tutorial_CureInjury : ParrotLesson
{
    protected override async FlowRun Teach()
    {
        PointAt(NeedChild(await Need("IslandMapHudBuffs"), "hud_buff_negative_btn(Clone)"), rotation: 270);
        await Say("SpeechDidarura.TTCureInjury001_LookHurt", DidaruraImage);
        await Watch(ScreenType.Buffs).Opened;
        HidePointer();
        await Say("SpeechDidarura.TTCureInjury002_StageHasHazards", DidaruraImage);
        ExitTriggerTutorial();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_CureInjury"/>.</summary>
public sealed class Trigger_Tutorial_CureInjury_Component : FlowHost<Trigger_Tutorial_CureInjury>;
