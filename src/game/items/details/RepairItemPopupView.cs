/*
 * Offers the ways to repair one stack and closes once it is done. UpdateView redraws the popup
 * when the inventory model changes, and ShowKit fills one place for each kit. The last place is
 * shared: while the player has none of the last kit, ShowPremiumRepair turns it into the offer for
 * gems. Kit and gem buttons go through Repair, the video through its own callback; both look the
 * stack up again at that moment instead of keeping the one that was drawn.
 */
using ORV.Helpers;
using ORV.Rules;

namespace ORV.Views;

/// <summary>Repairs one item with a kit or for a video, or for gems while the player has none of the last kit.</summary>
public sealed class RepairItemPopupView : BaseDataView<InventoryItemModel>
{
    public InventoryItemSlot ItemSlot = null!;
    public Text Durability = null!;
    public Slider DurabilitySlider = null!;
    public GameObject VideoContainer = null!;
    public VideoAdComponent VideoAdComponent = null!;
    public CurrencyHudView GemCounter = null!;

    // One entry for each kit, in one order.
    public List<Text> GenericRepairKitTexts = [];
    public List<ClickableDisabledButton> GenericRepairKitButtons = [];
    public List<InventoryItemSlot> GenericRepairKitSlots = [];
    public List<ItemResourceLink> RepairKitResourceLinks = [];

    public Button PremiumRepairButton = null!;
    public Text PremiumRepairCostText = null!;
    public Sprite PremiumRepairIcon = null!;
    public Button CloseButton = null!;

    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    /// <summary>
    /// Fetched at each use, so that counts and repairs work on the model now in the cache.
    /// </summary>
    private InventoryModel Backpack => ModelCache.Get<InventoryModel>();

    /// <summary>Looked up each time: an answer of the server may replace the stack while the popup is open.</summary>
    private InventoryItemModel? Item => ViewData is null ? null : _inventoryService.FindOwned(ViewData);

    public override void OnScreenHide()
    {
        VideoAdComponent.HideView();
        GemCounter.HideView();
    }

    protected override void OnScreenShow(InventoryItemModel? viewData)
    {
        GemCounter.ShowView();
        VideoAdComponent.ShowView();
        VideoAdComponent.UpdateView(RepairWithVideoAd);
        // UpdateView is called from nowhere else, so slot, durability and kits are filled only
        // through this binding.
        Subscribe<InventoryModel>()
            .BindButton(CloseButton, Close)
            .BindButton(PremiumRepairButton, () => Repair(item => _inventoryService.RepairItemWithPremium(item, Backpack)))
            .BindModelChangeAction(_ => UpdateView())
            .Finish();
    }

    private void UpdateView()
    {
        // The stack may be gone after a change of the inventory, and then there is nothing left to
        // repair.
        if (Item is not { } item)
        {
            Close();
            return;
        }

        ItemSlot.Init(item, new InventoryItemSlot.ScreenData { PlayAnimation = false });
        DurabilitySlider.MaxValue = item.GetMaxDurability();
        DurabilitySlider.Value = item.Durability;
        Durability.Value = $"{item.Durability} / {item.GetMaxDurability()}";
        VideoContainer.SetActive(item.IsDamaged());

        // Overwritten in each round and not summed: after the loop it holds the count of the last
        // kit alone. Counts of 3, 2 and 0 leave 0 and bring up the gem offer, although other kits
        // are there.
        int owned = 0;
        for (int index = 0; index < GenericRepairKitSlots.Count; index++)
            owned = ShowKit(index, item);
        GenericRepairKitButtons[^1].GameObject.SetActive(owned > 0);
        PremiumRepairButton.GameObject.SetActive(owned == 0);
        // Has to follow the loop, because ShowKit has just written the kit's own sprite and text
        // into the same place.
        if (owned == 0)
            ShowPremiumRepair(item);
    }

    /// <returns>How many the player has of it.</returns>
    private int ShowKit(int index, InventoryItemModel item)
    {
        // The index reaches into four lists, while the loop is bounded by the slots; the other
        // three need at least as many entries.
        var kit = _balancingService.GetItemDefinition(RepairKitResourceLinks[index].Type);
        int owned = _inventoryService.GetAmount(kit, Backpack);
        bool isUsable = owned > 0 && item.IsDamaged();

        var slot = GenericRepairKitSlots[index];
        slot.Init(kit, new() { PlayAnimation = false, ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip }, owned);
        slot.DesaturationEffect.SetDesaturationActive(!isUsable);
        GenericRepairKitTexts[index].Value = $"+{kit.MaxDurability}";

        var button = GenericRepairKitButtons[index];
        button.Interactable = isUsable;
        // Runs with each update, so the listener is set anew rather than added. It keeps the kit
        // but receives the stack from Repair at the click.
        button.OnClick.SetListener(() => Repair(stack => _inventoryService.RepairItemWithRepairKit(stack, kit, Backpack)));
        // Having no kit is named first, even if the item is undamaged too.
        _tooltipHelper.SetDisabledTooltip(button, owned == 0 ? "RepairItemPopupScreen.NoKit" : "InventoryPopupScreen.NotDamaged");
        return owned;
    }

    private void ShowPremiumRepair(InventoryItemModel item)
    {
        // The last kit's slot and text are reused; only the button is a separate one, switched in
        // UpdateView.
        var slot = GenericRepairKitSlots[^1];
        slot.SetSprite(PremiumRepairIcon);
        slot.DesaturationEffect.SetDesaturationActive(!item.IsDamaged());
        _tooltipHelper.SetTooltip(slot.Button, "RepairItemPopupScreen.RepairFull");
        GenericRepairKitTexts[^1].Value = Translate("RepairItemPopupScreen.Full");
        PremiumRepairCostText.Value = $"{PriceRules.GetRepairCost(_balancingService.GetModel(), item)}";
        PremiumRepairButton.Interactable = item.IsDamaged();
    }

    private void RepairWithVideoAd(bool success)
    {
        // Hands the callback over again before the result is looked at, so that a failed video
        // leaves the popup open with the component ready.
        VideoAdComponent.UpdateView(RepairWithVideoAd);
        if (!success)
            return;

        // The stack can have vanished or been repaired while the video ran; then nothing is
        // repaired and the popup just closes.
        if (Item is { } item && item.IsDamaged())
            _inventoryService.RepairItemWithFreemium(item, Backpack);
        Close();
    }

    private void Repair(Func<InventoryItemModel, bool> tryRepair)
    {
        // The conditions run from left to right, so the repair is tried only on an owned, damaged
        // stack. A stack that is gone or whole closes the popup, and a repair that returns false
        // leaves it open.
        if (Item is not { } item || !item.IsDamaged() || tryRepair(item))
            Close();
    }

    private void Close() => UiService.Hide(ScreenType.RepairItemPopup);
}
