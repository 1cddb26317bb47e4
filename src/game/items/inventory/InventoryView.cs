/*
 * Keeps the labels, bars and equipment slots in step with the character, and hosts the backpack's
 * list and the purse. OnScreenShow binds everything, and each published CharacterModel then
 * empties the slots and fills them again. The figure and the pet follow later in a routine that
 * OnScreenActive starts, and OnScreenHide clears them and stops the list and the purse. Changes to
 * modifiers are recorded in sessions: one begins with the screen, and closing the detail popup
 * shows it and begins the next.
 */
using ORV.Helpers;
using ORV.Tools;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Views;

/// <summary>The backpack: the living figure with all that it wears, and the stacks that it carries.</summary>
public sealed class InventoryView : BaseView
{
    public Text CharacterName = null!;
    public Text Level = null!;
    public Text Health = null!;
    public Slider HealthBar = null!;
    public Text Hunger = null!;
    public Slider HungerBar = null!;
    public EquipmentSlot HatEquipSlot = null!;
    public EquipmentSlot HandEquipSlot = null!;
    public EquipmentSlot PantsEquipSlot = null!;
    public EquipmentSlot BackpackEquipSlot = null!;
    public EquipmentSlot ShirtEquipSlot = null!;
    public EquipmentSlot ShoesEquipSlot = null!;
    public Button CloseButton = null!;
    public LivePortrait PlayerImage = null!;
    public Button PlayerCamButton = null!;
    public Transform ItemModifierBlimpLocation = null!;

    /// <summary>Its parent is hidden while no pet comes along.</summary>
    public LivePortrait PetImage = null!;
    public Button PetButton = null!;
    public InventoryItemListWithTabs InventorySlotList = null!;
    public Purse Purse = null!;

    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly PetRenderTextureService _petRenderTextureService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public override void OnScreenShow()
    {
        Subscribe<CharacterModel>()
            .Bind(Level)
            .Bind(CharacterName)
            .BindModelChangeAction(OnCharacterModelChange)
            .BindButton(CloseButton, OnCloseClicked)
            .BindButton(PlayerCamButton, () => PlayerImage.Proxy?.PlayBlockOrDodge())
            .BindButton(PetButton, ShowPets)
            .Finish();
        // The screen may have been hidden while in the background, where the button was switched
        // off.
        CloseButton.GameObject.SetActive(true);
        // Begun before any popup can open from here, so that the first change made there is
        // recorded too.
        MessageBroker.Pub(new StartModifierBlimpSessionEvent());
        Listen<UiElementClosedEvent>(OnUiElementClosedEvent);
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.ScreenOpenPopup);
        // Starts listening of its own, which HideView has to end in OnScreenHide; the same pairing
        // holds for the purse.
        InventorySlotList.ShowView();
        Purse.ShowView();
    }

    public override void OnScreenActive() => StartRoutine(ShowFigures());

    public override void OnScreenMoveToBackground() => CloseButton.GameObject.SetActive(false);

    public override void OnScreenMoveToForeground() => CloseButton.GameObject.SetActive(true);

    public override void OnScreenHide()
    {
        PlayerImage.Clear();
        // The service draws on the target of PetImage, so it cleans up before that picture is
        // cleared.
        _petRenderTextureService.CleanRenderTextureForEquippedPet();
        PetImage.Clear();
        InventorySlotList.HideView();
        Purse.HideView();
    }

    /// <summary>
    /// Null for a category that is not worn on the figure; callers skip it.
    /// </summary>
    public EquipmentSlot? GetSlotForItemCategory(ItemCategory category) => category switch
    {
        ItemCategory.Head => HatEquipSlot,
        ItemCategory.Torso => ShirtEquipSlot,
        ItemCategory.Legs => PantsEquipSlot,
        ItemCategory.Feet => ShoesEquipSlot,
        ItemCategory.Back => BackpackEquipSlot,
        ItemCategory.Hands => HandEquipSlot,
        _ => null,
    };

    /// <summary>
    /// Each takes as long as a picture may when it is shown for the first time, as does the window itself, and the pet is read
    /// beside the frames.
    /// </summary>
    private IEnumerator<Wait> ShowFigures()
    {
        var window = PlayerImage.GetComponentInParent<OpenMotion>();
        // Without an OpenMotion above the picture there is nothing to wait for, and the condition
        // holds at once.
        yield return Wait.Until(() => window?.IsSeen ?? true);
        yield return Wait.NextFrame;
        PlayerImage.ShowPlayer();
        // The loaded resource is not needed here, hence the empty callback; the wait only sees to
        // it that loading is done before the pet is drawn.
        if (_petService.GetEquippedPet() is { } pet)
            yield return Wait.For(_resourceLinkingService.GetAsync<PetResourceLink>(pet.Type, static _ => { }));
        yield return Wait.NextFrame;
        // Called without a pet as well, and handed the parent object, which is to be hidden in
        // that case.
        _petRenderTextureService.RenderEquippedPetOnTexture(PetImage.Target, PetImage.Transform.Parent?.GameObject);
    }

    /// <summary>The pets' screen is where the charms are kept.</summary>
    private void ShowPets()
    {
        // While pets are locked, a tooltip takes the place of the screen, and its text depends on
        // whether the shards already suffice for a pet.
        if (_petService.IsPetFeatureUnlocked())
        {
            UiService.Show(ScreenType.PetOverview);
        }
        else
        {
            _tooltipHelper.ShowSimpleTextTooltip(
                PetButton.ScreenCenter, Translate("Pets.Headline"),
                Translate(_petService.HasEnoughPetShardsToUnlockAnyPet() ? "Pets.CallAtPen" : "Pets.TutorialShards"));
        }
    }

    private void OnCloseClicked()
    {
        // Hidden before the event goes out, so listeners are told after the screen has been asked
        // to go.
        UiService.Hide(ScreenType.Inventory);
        MessageBroker.Pub(new InventoryClosed());
    }

    private void OnCharacterModelChange(CharacterModel character)
    {
        UpdateHungerAndHp(character);
        // Empties the slots first, or an item taken off would stay visible and old tap actions
        // would pile up. The loop follows the enum's order from Head to Hands: categories without
        // a slot are skipped, but a wearable one outside that range would not be reset.
        for (var category = ItemCategory.Head; category <= ItemCategory.Hands; category++)
            GetSlotForItemCategory(category)?.Reset();
        foreach (var item in character.Equipment)
        {
            var slot = GetSlotForItemCategory(item.ItemDefinition.Category)?.SetItem(item);
            // Adds to the listeners instead of replacing them, which works because Reset has just
            // cleared them. Without a slot for the category, nothing is bound.
            slot?.Button.OnClick.AddListener(() => ShowDetails(item));
        }
    }

    private void UpdateHungerAndHp(CharacterModel character)
    {
        int maxHealth = character.AttributeCurrent.MaxHitpoints;
        Health.Value = $"{character.Health} / {maxHealth}";
        // The cast keeps the fraction: 45 of 60 gives 0.75, where whole numbers would give 0. Max
        // keeps a maximum of 0 from dividing by zero.
        HealthBar.Value = (float)character.Health / Math.Max(1, maxHealth);
        // Hunger is turned round: a Current of 0 fills the bar, and one equal to Max empties it.
        HungerBar.Value = 1 - character.Hunger.Current / character.Hunger.Max;
        // Read back from the bar, which therefore has to be set first; 0.7 becomes 70%.
        Hunger.Value = $"{MathUtils.RoundToIntLikeJava(HungerBar.Value * 100)}%";
    }

    private void ShowDetails(InventoryItemModel item)
    {
        ModelCache.Get<InventoryPopupModel>().SelectedItem = item;
        UiService.Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(item, showButtons: true));
        // A worn item has no tile in the grid, so a ring left there would point at the wrong one.
        InventorySlotList.Select(null);
    }

    /// <summary>
    /// What was changed in the detail popup rises over the figure once the popup is out of the way. The pets' screen tells of its
    /// changes itself, and ends the record with that.
    /// </summary>
    private void OnUiElementClosedEvent(UiElementClosedEvent closed)
    {
        // The running session has to end before the next one starts below. After the pets' screen
        // only the start is needed.
        if (closed.ScreenType == ScreenType.ItemDetailPopup)
            MessageBroker.Pub(new EndModifierBlimpSessionAndShowEvent(ItemModifierBlimpLocation.Position));
        if (closed.ScreenType is ScreenType.ItemDetailPopup or ScreenType.PetOverview)
            MessageBroker.Pub(new StartModifierBlimpSessionEvent());
    }
}
