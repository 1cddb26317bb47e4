namespace ORV.Flow;

/// <summary>Darerir shows the way to her stall.</summary>
public sealed class Trigger_Tutorial_Trader : Lesson
{
    public Texture TraderGirlImage = null!;

    protected override async FlowRun Teach()
    {
        Flow_HideAllScreensAndPopups.In();
        var traderButton = await Need("TraderButton", timeOut: 2);
        PointAt(await Need("HudShop", timeOut: 2), restrict: true);

        // In her usual corner she would stand in front of the shop.
        var invitation = Say("SpeechDarerir.TTTrader001_ClickTheShop", TraderGirlImage, inputDelay: 1, closeOnMouseDown: true,
            characterAt: new(0.86f, 0.22f), bubbleAt: new(0.54f, 0.13f), mirror: true);
        Flow_HideAllScreensAndPopups.In();
        await invitation;

        await Message("ShopButtonClick");
        HidePointer();
        PointAt(traderButton, restrict: true);
        await Watch(ScreenType.Trader).Opened;
        HidePointer();
        ExitTriggerTutorial();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_Trader"/>.</summary>
public sealed class Trigger_Tutorial_Trader_Component : FlowHost<Trigger_Tutorial_Trader>;
