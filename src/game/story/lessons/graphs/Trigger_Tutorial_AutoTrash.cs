namespace ORV.Flow;

/// <summary>The first full backpack: where more slots are sold, and that one need not buy them.</summary>
public sealed class Trigger_Tutorial_AutoTrash : ParrotLesson
{
    protected override async FlowRun Teach()
    {
        var backpackButton = NeedNamed("backpack_button");
        PointAt(backpackButton, restrict: true, ring: true, rotation: 270);

        // On his usual side he would speak over the button.
        await Say("SpeechDidarura.TTAutotrash001_BackpackFull", DidaruraImage, inputDelay: 1, closeOnMouseDown: true,
            characterAt: new(0.88f, 0.22f), bubbleAt: new(0.76f, 0.68f), mirror: true);
        await Watch(ScreenType.Inventory).Opened;
        AllowAllClicks();

        var buyButton = await Need("InventorySlotBuyButton", timeOut: 1);
        PointAt(buyButton, restrict: true, ring: true);
        await Say("SpeechDidarura.TTAutotrash002_ExpandWithDiamonds", DidaruraImage,
            characterAt: new(0.2f, 0.2f), bubbleAt: new(0.2f, 0.6f));

        // One watch to the end: the click that closes the dialog may close the offer with it.
        var offer = Watch(ScreenType.Confirmation);
        await offer.Opened;
        HidePointer();
        await Say("SpeechDidarura.TTAutotrash003_MakeSpace", DidaruraImage);
        PointAt(await Need("ConfirmationCloseButton", timeOut: 1), restrict: true, ring: true);
        await offer.Closed;
        HidePointer();
        ExitTriggerTutorial();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_AutoTrash"/>.</summary>
public sealed class Trigger_Tutorial_AutoTrash_Component : FlowHost<Trigger_Tutorial_AutoTrash>;
