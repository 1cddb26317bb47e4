/*
 * Draws the stacks of one inventory, chosen by CharacterInventory, as tiles from a pool. ShowView
 * starts the listening and draws once; from then on a published model or a tap on a tab ends in
 * SetSelectedTab, which sorts the stacks, brings the number of tiles into line and fills them. The
 * tile at a position in _slotCache belongs to the stack at the same position in the sorted list,
 * and FindSlot relies on that. A tap on a tile asks for a move or opens the detail popup,
 * depending on the two flags. HideView ends the listening.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel.ItemDefinition;
using static ORV.Views.InventoryItemSlot;

namespace ORV.Views;

/// <summary>The stacks of the backpack or of the camp's storage in a grid, with a tab for each kind.</summary>
public sealed class InventoryItemListWithTabs : Listener
{
    private static readonly Vector3 FilledScale = new(1.05f, 1.05f, 1);

    public Button ListAllItemsTab = null!;
    public Button ListConsumablesTab = null!;
    public Button ListEquippablesTab = null!;
    public Button ListMaterialsTab = null!;
    public Button? UnlockSlotsButton;
    public ObjectPool ObjectPool = null!;
    public ScrollArea Scroller = null!;
    public Sprite ActiveTabImage = null!;
    public Sprite DefaultTabImage = null!;
    public Text InventorySize = null!;
    public Color SizeColor;
    public Color OverflowColor;
    public Text NoItems = null!;

    /// <summary>Shows the backpack; otherwise the storage, where a tap takes a stack out.</summary>
    public bool CharacterInventory;

    /// <summary>In the backpack, a tap puts a stack into the storage.</summary>
    public bool TransferItems;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    private readonly List<InventoryItemSlot> _slotCache = [];
    /// <summary>
    /// Remembered so that a change of the inventory redraws the tab that is open.
    /// </summary>
    private SelectedTab _selectedTab;

    /// <summary>In the order of the tabs' fields.</summary>
    public enum SelectedTab { Complete, Consumables, Equippables, Materials }

    /// <summary>
    /// A position in this array is cast to SelectedTab, so both orders must stay alike: position 2
    /// is Equippables.
    /// </summary>
    private Button[] Tabs => [ListAllItemsTab, ListConsumablesTab, ListEquippablesTab, ListMaterialsTab];

    private InventoryModel Backpack => _modelCache.Get<InventoryModel>();

    private CampInventoryModel Storage => _modelCache.Get<CampInventoryModel>();

    private IInventoryModel Inventory => CharacterInventory ? Backpack : Storage;

    private ItemBackground Background => CharacterInventory ? ItemBackground.Square : ItemBackground.CampSlot;

    public void ShowView()
    {
        // Ends earlier listening first, or a second call without HideView between would handle
        // each tap twice.
        HideView();
        foreach (var (index, tab) in Tabs.Index())
            Listen(tab.OnClick, () => OpenTab((SelectedTab)index));
        if (UnlockSlotsButton.Exists())
            Listen(UnlockSlotsButton.OnClick, UnlockAdditionalInventorySlots);
        Listen<UiElementClosedEvent>(OnUiElementClosed);
        // The two inventories are published under their own types, so the list hears only of the
        // one it shows.
        if (CharacterInventory)
            Listen<InventoryModel>(OnInventoryModelChanged);
        else
            Listen<CampInventoryModel>(OnInventoryModelChanged);

        // Has to be set before the first draw, which shows whatever tab is remembered.
        _selectedTab = SelectedTab.Complete;
        OnInventoryModelChanged(Inventory);
        Scroller.VerticalPosition = 1;
    }

    public void HideView() => StopListening();

    public void OnInventoryModelChanged(IInventoryModel inventory)
    {
        // Counts what takes up space, which may differ from the number of stacks. The colour
        // changes only beyond the limit: 30 / 30 is still normal, 31 / 30 is not.
        int count = _inventoryService.GetSpaceTakingItemCount(inventory);
        InventorySize.Value = $"{count} / {inventory.Size}";
        InventorySize.Color = count > inventory.Size ? OverflowColor : SizeColor;
        SetSelectedTab(_selectedTab);
    }

    public void SetSelectedTab(SelectedTab tab)
    {
        _selectedTab = tab;
        foreach (var (index, button) in Tabs.Index())
        {
            button.RequireComponent<Image>().Sprite = index == (int)tab ? ActiveTabImage : DefaultTabImage;
            button.GetComponentInChildren<Text>(includeInactive: true)?.GameObject.SetActive(index == (int)tab);
        }

        // The order of these steps matters: tiles must exist before they are filled, and the hint
        // for an empty tab looks at how many tiles there are.
        var stacks = GetSortedStacks(tab);
        // Free places are shown on the Complete tab only. With a size of 30, 13 stacks and a
        // space-taking count of 12, it gets 13 + 18 = 31 tiles.
        BuildInventorySlots(stacks.Count + (tab == SelectedTab.Complete ? CountFreeSlots() : 0));
        AddItemsToView(stacks);
        SetupNoItemsText(tab);
    }

    /// <summary>The tile of the first stack of that kind, unless the open tab has none.</summary>
    public InventoryItemSlot? FindSlot(Predicate<InventoryItemModel> isWanted) =>
        _slotCache.ElementAtOrDefault(GetSortedStacks(_selectedTab).FindIndex(isWanted));

    /// <summary>Rings the tile whose card is open, if it is one of these.</summary>
    public void Select(InventoryItemSlot? selected) => _slotCache.ForEach(slot => slot.Selection.SetActive(slot == selected));

    public void UnlockAdditionalInventorySlots()
    {
        // Asked once, so that the message and the price on the popup agree.
        int cost = _currencyService.GetNextItemSlotCost();
        _uiService.Show(ScreenType.Confirmation, new UiDataPopupConfirmation
        {
            Headline = _localizationService.GetTranslation("InventoryPopupScreen.BuySlotHeadline"),
            Message = _localizationService.GetFormattedString("SpeechDidarura.BuySlotMessage", cost),
            PositiveButtonText = _localizationService.GetTranslation("InventoryPopupScreen.BuySlotOk"),
            NegativeButtonText = _localizationService.GetTranslation("InventoryPopupScreen.BuySlotCancel"),
            PremiumCost = cost,
            OkAction = _currencyService.TryUnlockAdditionalSlot,
        });
    }

    /// <summary>
    /// Scrolls back after a tap on a tab; a redraw through SetSelectedTab alone leaves the player's
    /// place in the list as it is.
    /// </summary>
    private void OpenTab(SelectedTab tab)
    {
        SetSelectedTab(tab);
        Scroller.VerticalPosition = 1;
    }

    /// <summary>
    /// An overfull inventory has no free places: 30 - 32 becomes 0, not -2, which would cost two
    /// stacks their tiles.
    /// </summary>
    private int CountFreeSlots() => Math.Max(0, Inventory.Size - _inventoryService.GetSpaceTakingItemCount(Inventory));

    /// <summary>A copy is sorted: the order of the inventory's own list decides where loot goes, here as on the server.</summary>
    private List<InventoryItemModel> GetSortedStacks(SelectedTab tab)
    {
        var stacks = GetStacks(tab);
        stacks.Sort();
        return stacks;
    }

    /// <summary>
    /// Each case returns a new list, which GetSortedStacks needs because it sorts in place.
    /// Complete falls to the last case and is therefore copied.
    /// </summary>
    private List<InventoryItemModel> GetStacks(SelectedTab tab) => tab switch
    {
        SelectedTab.Consumables => _inventoryService.GetItemsByCategory(Inventory, ItemCategory.Consumable, ItemCategory.Food),
        SelectedTab.Equippables => Inventory.Items.FindAll(stack => stack.ItemDefinition.IsEquippable),
        SelectedTab.Materials => _inventoryService.GetItemsByCategory(Inventory, ItemCategory.Material),
        _ => [.. Inventory.Items],
    };

    /// <summary>Tiles come and go at the end only, so they stay in the order of the grid.</summary>
    private void BuildInventorySlots(int count)
    {
        while (_slotCache.Count < count)
            _slotCache.Add(ObjectPool.AcquirePooled().RequireComponent<InventoryItemSlot>());
        // Runs backwards, so that removing an entry does not shift those still to go: from 23
        // tiles to 20, it releases 22, 21 and 20.
        for (int last = _slotCache.Count - 1; last >= count; last--)
        {
            ObjectPool.ReleasePooled(_slotCache[last].GameObject);
            _slotCache.RemoveAt(last);
        }
    }

    private void AddItemsToView(List<InventoryItemModel> stacks)
    {
        var look = new ScreenData { BackgroundType = Background, PlayAnimation = false, Scale = FilledScale };
        // Zip stops at the shorter side, so tiles beyond the last stack are left to the second
        // loop.
        foreach (var (stack, slot) in stacks.Zip(_slotCache))
        {
            slot.Init(stack, look);
            // Tiles are reused for other stacks, so the action is set anew at each draw with the
            // stack of this pass.
            slot.SetClickAction(() => OnStackClicked(slot, stack));
            // Cleared only after Init has received the stack with its flag as it was; the next
            // redraw finds it no longer new.
            stack.IsNew = false;
        }

        // These tiles may have shown a stack before, so its tap action and its larger scale are
        // taken back.
        foreach (var slot in _slotCache.Skip(stacks.Count))
        {
            slot.InitEmpty(Background);
            slot.SetClickAction(null);
            slot.Transform.LocalScale = Vector3.One;
        }
    }

    private void SetupNoItemsText(SelectedTab tab)
    {
        // Outside the Complete tab no free places are added, so no tiles means no stacks.
        NoItems.GameObject.SetActive(tab != SelectedTab.Complete && _slotCache.Count == 0);
        // The name of the enum member is part of the translation key, as in
        // Inventory.FilterHintNoItems_Materials; renaming a member changes the key.
        if (NoItems.GameObject.ActiveSelf)
            NoItems.Value = _localizationService.GetTranslation($"Inventory.FilterHintNoItems_{tab}");
    }

    private void OnStackClicked(InventoryItemSlot slot, InventoryItemModel stack)
    {
        // The storage comes first, so TransferItems counts in the backpack only. There, a stack
        // that is not trashable opens its details even while transferring.
        if (!CharacterInventory)
            ShowMove(slot, TryWithdraw(stack), "Inventory.BackpackFull");
        else if (TransferItems && stack.ItemDefinition.IsTrashable)
            ShowMove(slot, _inventoryService.StoreInCampInventory(stack, Backpack, Storage), "Inventory.StorageFull");
        else
            ShowDetails(slot, stack);
    }

    private bool TryWithdraw(InventoryItemModel stack)
    {
        // DrawFromCampInventory reports nothing back, so room in the backpack is checked here;
        // StoreInCampInventory makes that check itself.
        if (_inventoryService.GetMovableItemCount(stack, Backpack) == 0)
            return false;

        _inventoryService.DrawFromCampInventory(stack, Storage, Backpack);
        return true;
    }

    /// <summary>A stack that is on its way stays grey until the server's answer fills the grid anew.</summary>
    private void ShowMove(InventoryItemSlot slot, bool isUnderWay, string refusalKey)
    {
        if (isUnderWay)
            slot.ToggleUsable(false);
        else
            _tooltipHelper.ShowSimpleTextTooltip(slot.ScreenCenter, "", _localizationService.GetTranslation(refusalKey));
    }

    private void ShowDetails(InventoryItemSlot slot, InventoryItemModel stack)
    {
        // Set before the popup is shown, so that the model already names the stack when the popup
        // opens.
        _modelCache.Get<InventoryPopupModel>().SelectedItem = stack;
        _uiService.Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(stack, showButtons: true));
        Select(slot);
    }

    private void OnUiElementClosed(UiElementClosedEvent closed)
    {
        // Reacts to the popup's closing whoever opened it; with null, no tile matches and every
        // ring goes out.
        if (closed.ScreenType == ScreenType.ItemDetailPopup)
            Select(null);
    }
}
