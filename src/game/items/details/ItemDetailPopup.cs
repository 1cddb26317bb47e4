/*
 * Puts one item on screen. OnScreenShow first hides the optional sections and buttons, then fills
 * slot, headline and description, and last injects the builder from the view data and hands the
 * popup over to it. The builder calls back into the Set methods, Offer and Hear; most Set methods
 * pass on to three sections, which read the item through PopupInfo and write to the public widgets
 * here. The reset at the start keeps one item's sections out of the next showing. Closing after
 * equipping or selling waits for an animation, during which offered buttons do nothing.
 */
using ORV.Combat;
using ORV.Helpers;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Shows one item. Every section and button starts hidden; the builder of the view data brings in its own.</summary>
public sealed class ItemDetailPopup : BaseDataView<ItemDetailPopupInfo>
{
    private const string DeleteTrigger = "delete";
    private const string EquipTrigger = "equip";
    /// <summary>
    /// State names are compared as ids in CloseDetailPopup, so their spelling, the lower-case p
    /// below included, has to match the animator's states, or the popup stays open after the
    /// animation.
    /// </summary>
    private const string DeleteState = "ItemDetailPopupDeleteItem";
    private const string EquipState = "ItemDetailpopupEquipItem";

    public GameObject DurabilityContainer = null!;
    public Text DurabilityCurrentText = null!;
    public Text DurabilityMaxText = null!;
    public DurabilityBar DurabilityBar = null!;
    /// <summary>
    /// Not part of the durability section: the popup hides it with the other buttons, and it
    /// appears only when offered.
    /// </summary>
    public ClickableDisabledButton ItemRepairButton = null!;
    public ItemRarityColorsResourceLink DurabilityColorScheme = null!;
    public Color CriticalDurabilityColor;

    public GameObject ShellsContainer = null!;
    public Text ShellValueText = null!;
    public Button SellItemButton = null!;

    public GameObject BuffDetailContainer = null!;
    public Image BuffDetailBuffIcon = null!;
    public Text BuffDetailBuffNameText = null!;
    public Text BuffDetailBuffCountText = null!;
    public GameObject MealInfoContainer = null!;
    public GameObject HungerInfoContainer = null!;

    /// <summary>
    /// Two different counts: the total is what the player has of a stackable item, while the item
    /// amount is filled from a recipe's definition.
    /// </summary>
    public GameObject TotalAmountContainer = null!;
    public Text TotalAmountText = null!;
    public GameObject ItemAmountContainer = null!;
    public ItemAmountComponentPool ItemAmountComponentPool = null!;
    public GameObject RequiredMaterialsContainer = null!;
    public RequiredMaterialsComponent RequiredMaterialsComponent = null!;

    public Text HeadlineText = null!;
    public Text RarityText = null!;
    public Text DescriptionText = null!;
    public InventoryItemSlot ItemSlot = null!;
    public Image GlowRarityHighlight = null!;
    public ItemRarityColorsResourceLink RarityColorScheme = null!;
    public Image Header = null!;

    /// <summary>From common to legendary.</summary>
    public List<Sprite> HeaderSprites = [];
    public ScrollArea Sections = null!;

    public GameObject ButtonsContainer = null!;
    public ClickableDisabledButton MainButton = null!;
    public Text MainButtonText = null!;
    public Button CloseButton = null!;
    public Button BackgroundButton = null!;
    public ClickableDisabledButton CurrencyButton = null!;
    public Text CurrencyButtonValueText = null!;
    public Button PremiumButton = null!;
    public Text PremiumButtonValueText = null!;

    public GameObject BlueprintsFoundContainer = null!;
    public Slider BlueprintsFoundSlider = null!;
    public ItemSearchButton BlueprintsFoundButton = null!;
    public Text BlueprintFoundAmounText = null!;

    public GameObject MaterialsInfoContainer = null!;
    public Text MaterialsInfoText = null!;
    public ModifierComponent ModifierComponent = null!;
    public GameObject CombatActionInfoContainer = null!;
    public CombatActionComponent CombatActionComponent = null!;
    public GameObject HealInfoContainer = null!;
    public Text HealInfoText = null!;
    public GameObject RepairInfoContainer = null!;
    public Text RepairInfoText = null!;
    public GameObject PetFoodInfoContainer = null!;
    public Text PetFoodInfoText = null!;
    public GameObject ToolInfoContainer = null!;
    public Text ToolInfoText = null!;
    public GameObject EquipmentInfoContainer = null!;
    public Text EquipmentInfoText = null!;
    public GameObject QuestItemInfoContainer = null!;
    public GameObject RequirementMissingInfoContainer = null!;
    public Text RequirementMissingInfoText = null!;

    [Animates(DeleteTrigger, EquipTrigger, DeleteState, EquipState)] public Animator Animator = null!;
    public AnimationClipCallbackHelper AnimationHelper = null!;

    private readonly StackSection _stack;
    private readonly PurposeSection _purpose;
    private readonly RecipeSection _recipe;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ItemHelper _itemHelper = null!;

    /// <summary>Its last animation is playing, and no button counts any more.</summary>
    private bool _isLeaving;

    /// <summary>
    /// The sections only keep the reference here. They read PopupInfo when asked to show something,
    /// because it throws until there is view data.
    /// </summary>
    public ItemDetailPopup() => (_stack, _purpose, _recipe) = (new(this), new(this), new(this));

    public ItemDetailPopupInfo PopupInfo =>
        ViewData ?? throw new InvalidOperationException("The item detail popup was opened without an item.");

    /// <summary>
    /// Both injection and clearing go through this list. A section left out of it would have null
    /// services and keep its elements visible from one showing to the next.
    /// </summary>
    private DetailSection[] Parts => [_stack, _purpose, _recipe];

    private InventoryItemModel? Item => PopupInfo.Item;

    private ItemDefinition Definition => PopupInfo.ItemDefinition;

    /// <summary>
    /// The sections are made with new, so their own injected fields stay null until they are
    /// resolved here.
    /// </summary>
    [Inject]
    public void AfterInject() => Array.ForEach(Parts, _instantiationService.ResolveObjectDependencies);

    /// <summary>
    /// Without this, an animation state that ends after hiding could still call Close.
    /// </summary>
    public override void OnScreenHide() => AnimationHelper.AnimationStateEndedCallback = null;

    public void Close() => UiService.Hide(ScreenType.ItemDetailPopup);

    public void CloseAfterEquipping() => CloseAfter(EquipTrigger);

    public void CloseAfterSelling() => CloseAfter(DeleteTrigger);

    /// <summary>Shows a button, which runs the action until the popup hides.</summary>
    public void Offer(Button button, Action? action, bool isInteractable = true)
    {
        button.GameObject.SetActive(true);
        button.Interactable = isInteractable;
        // Only a direct child of the container brings it into view; a button placed elsewhere in
        // the popup leaves the row hidden.
        if (button.Transform.Parent == ButtonsContainer.Transform)
            ButtonsContainer.SetActive(true);
        Subscribe<UiService>().BindButton(button, () =>
        {
            // Tested at the click, not at binding, so a second press during the closing animation
            // cannot sell or equip again.
            if (!_isLeaving)
                action?.Invoke();
        });
    }

    public void SetMainButton(string captionKey, Action? action, bool isInteractable = true)
    {
        I10n("InventoryPopupScreen").Translate(MainButtonText, captionKey);
        Offer(MainButton, action, isInteractable);
    }

    /// <summary>Lets a builder hear a message until the popup hides.</summary>
    public void Hear<TMessage>(Action<TMessage> callback) => Listen(callback);

    /// <summary>After a use that leaves the popup open.</summary>
    public void ShowWhatIsLeft()
    {
        // A recipe's use changes the materials at hand, a stack's use changes its worth. The calls
        // after this need no such choice: the total returns early without a stack, the item amount
        // without a recipe.
        if (PopupInfo.Recipe is not null)
            SetRequiredMaterials(itemSearchEnabled: true);
        else
            SetShellValue();
        ShowItem();
        SetTotalAmount();
        SetItemAmountComponent();
    }

    /// <summary>All that is told of a stack which is owned or on offer.</summary>
    public void SetStackSections()
    {
        SetDurability();
        SetShellValue();
        SetModifiers();
        SetItemInfo();
        SetTotalAmount();
        SetBuffs();
        SetRarityGlow();
    }

    public void SetDurability() => _stack.ShowDurability();

    public void SetShellValue() => _stack.ShowSellValue();

    public void SetTotalAmount() => _stack.ShowTotalAmount();

    public void SetModifiers() => _purpose.ShowModifiers();

    public void SetBuffs() => _purpose.ShowBuff();

    public void SetItemInfo() => _purpose.ShowInfo();

    public void SetRequiredMaterials(bool itemSearchEnabled) => _recipe.ShowMaterials(itemSearchEnabled);

    public void SetRecipeProgress() => _recipe.ShowProgress();

    public void SetItemAmountComponent() => _recipe.ShowStock();

    public void SetMissingSkillText(SkillDefinition skill) =>
        _recipe.ShowMissing("InventoryPopupScreen.YouNeedSkill", $"Skills.Name_{skill.SkillId}");

    /// <summary>
    /// Without a recipe the key ends after the underscore, but ShowMissing then returns before
    /// translating it.
    /// </summary>
    public void SetMissingBuildingText() =>
        _recipe.ShowMissing("InventoryPopupScreen.YouNeedBuilding", $"Buildings.Type_{PopupInfo.Recipe?.Building.Type}");

    public void SetRarityGlow()
    {
        var rarity = PopupInfo.Rarity;
        GlowRarityHighlight.Color = RarityColorScheme.GetColor(rarity);
        // The rarity's number is the index, so the sprites must follow the order of the enum; a
        // list too short for the rarity throws.
        Header.Sprite = HeaderSprites[(int)rarity];
        RarityText.Value = _itemHelper.GetRarityTranslation(rarity);
        // The outlines take their colour from the durability scheme, the glow above from the
        // rarity scheme, so changing one asset does not recolour both.
        HeadlineText.OutlineColor = RarityText.OutlineColor = DurabilityColorScheme.GetColor(rarity);
    }

    protected override void OnScreenShow(ItemDetailPopupInfo? viewData)
    {
        // The same popup can be shown again after a closing animation; left true, the flag would
        // mute the offered buttons.
        _isLeaving = false;
        ResetAllModularViewElements();
        SetGeneralViewElements();
        // The view data creates its builder with new, so a builder's injected fields are null
        // until this line. It has to stay before BuildView.
        _instantiationService.ResolveObjectDependencies(PopupInfo.Builder);
        PopupInfo.Builder.BuildView(this);
        // Starts the sections at a fixed scroll position instead of where the previous item was
        // left.
        Sections.VerticalPosition = 1;
    }

    private void ResetAllModularViewElements()
    {
        Array.ForEach(Parts, part => part.Clear());
        ButtonsContainer.SetActive(false);
        // The array mixes plain buttons with ClickableDisabledButton. Only the latter have a
        // disabled counterpart, whose listener is removed so that a tooltip from an earlier
        // showing does not answer for this item.
        foreach (var button in new[] { ItemRepairButton, SellItemButton, MainButton, CurrencyButton, PremiumButton })
        {
            button.GameObject.SetActive(false);
            (button as ClickableDisabledButton)?.DisabledButton?.OnClick.SetListener(null);
        }
    }

    private void SetGeneralViewElements()
    {
        // Bound directly and not through Offer, so these two still close the popup while its last
        // animation plays.
        Subscribe<UiService>().BindButton(CloseButton, Close).BindButton(BackgroundButton, Close);
        ShowItem();
        HeadlineText.Value = Item is null ? _itemHelper.GetItemName(Definition) : _itemHelper.GetFullItemName(Item);
        DescriptionText.Value = LocalizationService.GetTranslationInQuotes($"Items.Description_{Definition.Type}");
    }

    /// <summary>
    /// Also called by ShowWhatIsLeft, to draw the slot anew after a use. Without a stack the slot
    /// is filled from the definition with a count of 0.
    /// </summary>
    private void ShowItem()
    {
        var look = new InventoryItemSlot.ScreenData { PlayAnimation = false };
        if (Item is null)
            ItemSlot.Init(Definition, look, count: 0);
        else
            ItemSlot.Init(Item, look);
    }

    private void CloseAfter(string trigger)
    {
        // The flag and the callback are set before the trigger, so that neither a click nor the
        // end of the state can slip in ahead of them.
        _isLeaving = true;
        AnimationHelper.AnimationStateEndedCallback = CloseDetailPopup;
        Animator.SetTrigger(trigger);
    }

    /// <summary>
    /// Called for whichever state ends, so others have to be ignored; only the end of the delete or
    /// equip state closes the popup.
    /// </summary>
    private void CloseDetailPopup(int endedState)
    {
        if (endedState == Animator.IdOf(DeleteState) || endedState == Animator.IdOf(EquipState))
            Close();
    }
}
