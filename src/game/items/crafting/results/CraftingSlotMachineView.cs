/*
 * Runs the reel between a craft or reroll and the result screen. OnScreenShow prepares the reel,
 * OnScreenActive starts a timer, and either the timer or a click leads to SlowDown. From there the
 * reel stops at the item's rarity and calls OnSlotMachineFinish, which passes the unchanged
 * session on to the result screen.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>Spins the reel that reveals how well an item has turned out; the server has decided that already.</summary>
public sealed class CraftingSlotMachineView : BaseDataView<CraftingModel.ViewSession>
{
    public Text HeadlineText = null!;
    public SlotMachine SlotMachineContainer = null!;
    public GameObject SlotMachineWrapper = null!;

    /// <summary>Seconds after which the reel stops without being asked to.</summary>
    public float RerollAnimationTime = 10;
    public Button StopButton = null!;
    public Button SlotButton = null!;

    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly AudioService _audioService = null!;

    public override void OnScreenActive() => StartRoutine(StartSlowDownDelayed());

    public void OnStopClicked()
    {
        // Cancels the pending timer, which would otherwise call SlowDown a second time.
        StopAllRoutines();
        SlowDown();
    }

    protected override void OnScreenShow(CraftingModel.ViewSession? viewData)
    {
        ArgumentNullException.ThrowIfNull(viewData);
        HeadlineText.Value = Translate("CraftingSlotMachineView.Headline");
        // SlowDown switches both buttons off, so each showing has to switch them on again.
        StopButton.Interactable = SlotButton.Interactable = true;
        Subscribe<UiService>().BindButton(StopButton, OnStopClicked).BindButton(SlotButton, OnStopClicked);
        // A recipe that can't be rerolled gets no reel; SlowDown reads this state to skip the wait
        // for it.
        SlotMachineWrapper.SetActive(viewData.Recipe.Definition.Rerollable);
        SlotMachineContainer.Init(_inventoryService.GetSpriteForItemDefinition(viewData.Recipe.GetDisplayItem()));
    }

    private IEnumerator<Wait> StartSlowDownDelayed()
    {
        yield return Wait.Seconds(RerollAnimationTime);
        SlowDown();
    }

    private void SlowDown()
    {
        // Switched off before the reel is locked, so that further clicks can't restart the
        // braking.
        StopButton.Interactable = SlotButton.Interactable = false;
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.Construct);
        // LockAt calls back only when the reel has come to rest, or at once if it has no slot for
        // the rarity. With the reel hidden or no item in the session, the result follows directly.
        if (SlotMachineWrapper.ActiveSelf && ViewData?.Item is { } item)
            SlotMachineContainer.LockAt(item.GetRarity(), OnSlotMachineFinish);
        else
            OnSlotMachineFinish();
    }

    private void OnSlotMachineFinish()
    {
        UiService.Hide(ScreenType.CraftSlotmachine);
        UiService.Show(ScreenType.CraftResult, ViewData);
    }
}
