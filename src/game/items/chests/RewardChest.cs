/*
 * Presents a list of items behind a closed chest. OnScreenShow binds the buttons, picks the
 * pictures and resets the row; Open then adds one slot for each item, and Take equips, starts the
 * loot feedback and hides the screen. SetState alone decides which chest and which take button are
 * visible, and it goes by the first item of the list.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>Shows loot that has been granted already as a chest, which the player opens and empties.</summary>
public sealed class RewardChest : BaseDataView<List<InventoryItemModel>>
{
    private const float ItemScale = 1.2f;

    public GameObject HorizontalRewardList = null!;
    public GameObject OpenedChest = null!;
    public GameObject ClosedChest = null!;
    public GameObject ItemTemplate = null!;
    public Button ChestButton = null!;
    public Button TakeItemButton = null!;
    public Button TakeAndEquipItemButton = null!;
    public Button OpenedChestButton = null!;
    public Text Headline = null!;
    public Image ClosedPicture = null!;
    public Image OpenPicture = null!;

    /// <summary>Shown where the place of the find has no pictures of its own.</summary>
    public Sprite PlainClosed = null!;

    /// <inheritdoc cref="PlainClosed"/>
    public Sprite PlainOpen = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;

    /// <summary>
    /// Missing view data reads as an empty list, so the check for empty loot in OnScreenShow covers
    /// null as well.
    /// </summary>
    private List<InventoryItemModel> Loot => ViewData ?? [];

    protected override void OnScreenShow(List<InventoryItemModel>? viewData)
    {
        // Three of the four buttons lead to Take, which calls AutoEquipItem whichever of them was
        // tapped. The two take buttons differ in when SetState shows them, not in what they do.
        Subscribe<UiService>()
            .BindButton(ChestButton, Open)
            .BindButton(TakeItemButton, Take)
            .BindButton(TakeAndEquipItemButton, Take)
            .BindButton(OpenedChestButton, Take);
        I10n("RewardChest").Translate(Headline, "Headline").Translate(TakeItemButton, "CloseButton");
        // Only a Find knows its place; a plain list gives null here. Each picture then falls back
        // by itself, so a place that has a closed picture but no open one is shown with its own
        // and PlainOpen.
        var place = Loot is Find find ? _links.Get<PoiResourceLink>(find.Place) : null;
        ClosedPicture.Sprite = place?.ClosedPicture ?? PlainClosed;
        OpenPicture.Sprite = place?.OpenPicture ?? PlainOpen;
        World.Rendering.Prepare(OpenPicture.Sprite.Texture);
        // Open only adds slots, so those of an earlier showing would otherwise stand beside the
        // new ones.
        _instantiationService.DestroyAllChildren(HorizontalRewardList);
        SetState(isOpened: false);
        if (Loot.Count == 0)
            UiService.Hide(ScreenType.RewardChest);
    }

    private void SetState(bool isOpened)
    {
        // The order of the conditions matters: OnScreenShow calls this with false before it has
        // checked for empty loot, and Loot[0] would throw on an empty list.
        bool canEquip = isOpened && _characterService.CanAutoEquip(Loot[0]);
        ClosedChest.SetActive(!isOpened);
        OpenedChest.SetActive(isOpened);
        TakeAndEquipItemButton.GameObject.SetActive(canEquip);
        TakeItemButton.GameObject.SetActive(isOpened && !canEquip);
    }

    private void Open()
    {
        var look = new InventoryItemSlot.ScreenData
        {
            PlayAnimation = false,
            ShowItemName = true,
            ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip,
            Scale = new Vector3(ItemScale),
        };
        // The slots are made when the chest opens, not when the screen appears. All of them share
        // one look, and the marker for new items is taken off each after Init.
        foreach (var item in Loot)
        {
            var slot = _instantiationService.InstantiatePrefabAsChild(ItemTemplate, HorizontalRewardList)
                .RequireComponent<InventoryItemSlot>();
            slot.Init(item, look);
            slot.SetNewMarker(false);
        }

        SetState(isOpened: true);
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.OpenChest);

        // A new list: the old one may be the very loot that is shown here.
        ModelCache.Get<StageModel>().LastRecievedLootInventoryItems = [];
    }

    private void Take()
    {
        // Only the first item is offered for equipping, the same one that SetState asked about,
        // while the feedback gets the whole list.
        _characterService.AutoEquipItem(Loot[0]);
        _lootFeedbackService.SpawnLootFeedback(Loot);
        UiService.Hide(ScreenType.RewardChest);
    }

    /// <summary>Loot, and the type of the place in which it lay.</summary>
    public sealed class Find(string place, List<InventoryItemModel> loot) : List<InventoryItemModel>(loot)
    {
        public string Place => place;
    }
}
