/*
 * Explains hunger in two lines while the pointer marks the hungry button on the map. Teach only
 * sets the pointer; Explain runs beside it and ends the lesson.
 */
namespace ORV.Flow;

/// <summary>The first time on the map without a meal inside.</summary>
public sealed class Trigger_Tutorial_FoodBuffOut : ParrotLesson
{
    protected override async FlowRun Teach()
    {
        Start(Explain);
        PointAt(NeedChild(await Need("IslandMapHudBuffs", timeOut: 1), "hud_buff_hungry_btn(Clone)"), ring: true);
    }

    private async FlowRun Explain()
    {
        await Say("SpeechDidarura.TTFoodBuffOut001_FoodBuffOut", DidaruraImage, inputDelay: 1, closeOnMouseDown: true);
        await Say("SpeechDidarura.TTFoodBuffOut002_RememberToEat", DidaruraImage, inputDelay: 1, closeOnMouseDown: true);
        // Teach has long returned by now, so the click limits and the pointer are cleared here,
        // before the exit.
        AllowAllClicks();
        HidePointer();
        ExitTriggerTutorial();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_FoodBuffOut"/>.</summary>
public sealed class Trigger_Tutorial_FoodBuffOut_Component : FlowHost<Trigger_Tutorial_FoodBuffOut>;
