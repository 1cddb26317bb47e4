/*
 * Draws an item tile by switching its parts on and off. Each Init overload calls Reset, so that a
 * tile can be used again for another item. The two overloads that take an item then go through
 * SetupView, and the one for a stack adds wear, trader cost and the auto-sell state. A sale is
 * shown in steps: Init with an auto-sold stack, then set AutoSellMidTransitionAction, then call
 * PlayAutoSellAnimation, whose clip event leads to OnAnimationEventTrigger.
 */
using ORV.Combat;
using ORV.Helpers;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>The item tile of every screen: a stack, or a kind of item with a count, in the frame of its rarity.</summary>
public sealed class InventoryItemSlot : Component
{
    private const string ShowWithAnim = "ShowWithAnim";
    private const string ShowWithoutAnim = "ShowWithoutAnim";
    private const string AutoSell = "AutoSell";
    /// <summary>
    /// The id of an event inside a clip, not an animator state like the three above.
    /// </summary>
    private const string AutoSellMidTransition = "AutoSellMidTransition";

    public Text NameText = null!;
    public Image ItemImage = null!;
    public Image BackgroundImage = null!;
    public GameObject StackContainer = null!;
    public Text StackText = null!;
    public GameObject NewMarker = null!;
    public GameObject RecipeUnlockedCheckMark = null!;
    public GameObject DurabilityLow = null!;
    public GameObject DurabilityZero = null!;
    public DurabilityBar DurabilityBar = null!;
    public GameObject Lock = null!;
    public GameObject Selection = null!;
    public GameObject TraderCostContainer = null!;
    public Text TradeCostText = null!;
    public GameObject AutoSellContainer = null!;
    public Text AutoSellValue = null!;
    public Button? Button;
    [Animates(ShowWithAnim, ShowWithoutAnim, AutoSell)] public Animator? Animator;
    public AnimationClipCallbackHelper AnimationClipCallbackHelper = null!;
    public DesaturateShaderGroup DesaturationEffect = null!;

    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly ItemHelper _itemHelper = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly TraderService _traderService = null!;
    [Inject] private readonly PetService _petService = null!;

    /// <summary>
    /// Must be set before SetBackground or SetBackgroundSprite runs, since it selects both the
    /// sprite and the way it is drawn.
    /// </summary>
    private ItemBackground _backgroundType;
    /// <summary>
    /// Kept from the last SetupView, so that Enabled can repeat the right state whenever the tile
    /// is enabled again.
    /// </summary>
    private bool _playAnimation;
    private bool _autoSell;
    /// <summary>
    /// The count to show once the tile has turned over; 0 makes OnAnimationEventTrigger do nothing.
    /// </summary>
    private int _displayedAutoSellCount;

    /// <summary>Which of a rarity's frames is used.</summary>
    public enum ItemBackground { Circle, Square, CampSlot }

    /// <summary>What a tap on the tile does.</summary>
    public enum ClickBehavior { None, OpenTooltip, OpenItemDetailPopup }

    /// <summary>Runs when the tile turns over in <see cref="PlayAutoSellAnimation"/>; set it after filling the tile.</summary>
    public Action? AutoSellMidTransitionAction { get; set; }

    public void Init(InventoryItemModel item, ScreenData screenData)
    {
        // Reset has to come first: it clears the auto-sell state that ShowAsSold sets and hides
        // the wear signs that SetDurability may show.
        Reset();
        if (item.AutoSell)
            ShowAsSold(item);
        SetupView(item.ItemDefinition, screenData, item.GetRarity(), item.Count, item.IsNew);
        if (item.ItemDefinition.HasDurability())
            SetDurability(item);
        SetTraderCost(screenData.ShowTraderCost, item);
    }

    public void Init(ItemDefinition itemDefinition, ScreenData screenData, int count)
    {
        Reset();
        SetupView(itemDefinition, screenData, itemDefinition.GetRarity(), count, isNew: false);
    }

    /// <summary>Shows nothing at all.</summary>
    public void Init(ItemBackground backgroundType)
    {
        _backgroundType = backgroundType;
        Reset();
    }

    /// <summary>Shows an empty cell, which invites no click.</summary>
    public void InitEmpty(ItemBackground backgroundType)
    {
        Init(backgroundType);
        // This has to follow Init, because Reset makes the button interactable again and removes
        // the background.
        Button?.Interactable = false;
        SetBackground(ResourceLinkingService.DefaultKey);
    }

    /// <summary>
    /// Returns the tile to a bare, usable state and drops both auto-sell callbacks, so a callback
    /// set before an Init is lost. The lock, the scale and the click action stay as they were.
    /// </summary>
    public InventoryItemSlot Reset()
    {
        _autoSell = false;
        _displayedAutoSellCount = 0;
        AutoSellMidTransitionAction = null;
        AnimationClipCallbackHelper.AnimationEventTriggerCallback = null;
        ReadOnlySpan<GameObject> parts =
        [
            ItemImage.GameObject, NameText.GameObject, NewMarker, StackContainer, DurabilityLow, DurabilityZero,
            DurabilityBar.GameObject, RecipeUnlockedCheckMark, TraderCostContainer, AutoSellContainer, Selection,
        ];
        foreach (var part in parts)
            part.SetActive(false);
        ToggleUsable(true);
        SetBackgroundSprite(null);
        return this;
    }

    public void SetSprite(Sprite? sprite)
    {
        ItemImage.Sprite = sprite;
        ItemImage.GameObject.SetActive(true);
    }

    public void SetBackgroundSprite(Sprite? sprite)
    {
        BackgroundImage.Sprite = sprite;
        // Without a sprite the image is switched off rather than left blank. Circles are drawn
        // plain; the other frames are sliced.
        BackgroundImage.IsEnabled = sprite.Exists();
        BackgroundImage.Mode = _backgroundType == ItemBackground.Circle ? ImageMode.Plain : ImageMode.Sliced;
    }

    public void SetCount(int count)
    {
        StackText.Value = $"{count}";
        // A single item shows no number; the text is still set, but its container is hidden for 1
        // or less.
        StackContainer.SetActive(count > 1);
    }

    public void SetNewMarker(bool showBadge) => NewMarker.SetActive(showBadge);

    public void ShowItemName(bool show, ItemDefinition? itemDefinition)
    {
        NameText.GameObject.SetActive(show && itemDefinition is not null);
        if (show && itemDefinition is not null)
            NameText.Value = _itemHelper.GetItemName(itemDefinition);
    }

    public void SetDurability(InventoryItemModel item)
    {
        DurabilityLow.SetActive(item.HasLowDurability());
        DurabilityZero.SetActive(item.IsBroken());
        // An item with a maximum of 0 gets no bar, though its fill is still computed.
        DurabilityBar.GameObject.SetActive(item.GetMaxDurability() > 0);
        DurabilityBar.Show(item);
    }

    public void SetTraderCost(bool activate, InventoryItemModel item)
    {
        TraderCostContainer.SetActive(activate);
        // The sell value is worked out only when it will be seen.
        if (activate)
            TradeCostText.Value = $"{_traderService.CalculateItemSellValue(item)}";
    }

    /// <summary>Ticks off what the player has no more use for.</summary>
    public void MarkRecipeUnlocked(ItemDefinition definition) =>
        RecipeUnlockedCheckMark.SetActive(IsBlueprintUnlocked(definition) || IsPetCurrencyLimitReached(definition));

    /// <summary>
    /// One unlocked recipe among those the item unlocks is enough. A recipe type missing from the
    /// crafting model counts as locked.
    /// </summary>
    public bool IsBlueprintUnlocked(ItemDefinition definition) => definition.UnlockRecipes.Exists(
        type => _modelCache.Get<CraftingModel>().Recipes.GetValueOrDefault(type)?.IsUnlocked() == true);

    /// <summary>
    /// The first reward that is a pet currency and is present in the character's currencies decides
    /// the answer; rewards after it are not looked at. Without such a reward the limit counts as
    /// not reached.
    /// </summary>
    public bool IsPetCurrencyLimitReached(ItemDefinition definition)
    {
        foreach (var reward in definition.CurrencyRewards)
        {
            var held = _modelCache.Get<CharacterModel>().Currencies.Find(held => held.Definition.Type == reward.Currency.Type);
            if (held is not null && _petService.IsPetCurrency(reward.Currency.Type))
                return CurrencyRules.IsLimitReached(held);
        }

        return false;
    }

    /// <summary>
    /// The tooltip's position is read at the moment of the tap, so it is right even if the tile has
    /// moved since it was filled.
    /// </summary>
    public void SetClickBehaviour(ClickBehavior clickBehavior, ItemDefinition itemDef) => SetClickAction(clickBehavior switch
    {
        ClickBehavior.None => null,
        ClickBehavior.OpenTooltip => () => _tooltipHelper.ShowItemTooltip(BackgroundImage.ScreenCenter, itemDef),
        ClickBehavior.OpenItemDetailPopup => () => _uiService.Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(itemDef)),
        _ => throw new ArgumentOutOfRangeException(nameof(clickBehavior), clickBehavior, null),
    });

    /// <summary>Makes this all that a tap does.</summary>
    public void SetClickAction(Action? action) => Button?.OnClick.SetListener(action);

    public void SetScale(ScreenData screenData)
    {
        if (screenData.Scale != Vector3.One)
            Transform.LocalScale = screenData.Scale;
    }

    public void PlayAnimation() => Play(_playAnimation ? ShowWithAnim : ShowWithoutAnim);

    public void PlayAutoSellAnimation()
    {
        if (_autoSell)
            Play(AutoSell);
    }

    /// <summary>
    /// Runs at the turn of the auto-sell animation: it takes off the check mark, replaces the
    /// stack's number with the count sold, and only then calls the action, which can thus change
    /// the tile further.
    /// </summary>
    public void OnAnimationEventTrigger(string eventId)
    {
        if (eventId != AutoSellMidTransition || _displayedAutoSellCount <= 0)
            return;

        RecipeUnlockedCheckMark.SetActive(false);
        SetCount(_displayedAutoSellCount);
        AutoSellMidTransitionAction?.Invoke();
    }

    /// <summary>
    /// Shares the desaturation effect with SetupView, and the last call wins: passing true after an
    /// Init also gives a tile its colours back that SetupView had desaturated for not being
    /// trashable.
    /// </summary>
    public void ToggleUsable(bool enableUsability)
    {
        Button?.Interactable = enableUsability;
        DesaturationEffect.SetDesaturationActive(!enableUsability);
    }

    protected override void Enabled() => PlayAnimation();

    private void Play(string state)
    {
        // A missing or uninitialised animator is passed over. A request that SetupView makes too
        // early is therefore dropped, and Enabled makes it again.
        if (Animator is { IsInitialised: true })
            Animator.Play(state);
    }

    private void ShowAsSold(InventoryItemModel item)
    {
        _autoSell = true;
        // Leaves out what was consumed automatically: of 5 items with 2 consumed, 3 show after the
        // turn. Until then the tile shows the number that SetupView set from the whole stack.
        _displayedAutoSellCount = item.Count - item.AutoConsumedCount;
        AutoSellContainer.SetActive(true);
        AutoSellValue.Value = $"+{_traderService.CalculateItemSellValue(item)}";
        AnimationClipCallbackHelper.AnimationEventTriggerCallback = OnAnimationEventTrigger;
    }

    private void SetupView(ItemDefinition definition, ScreenData screenData, ItemRarity rarity, int count, bool isNew)
    {
        // PlayAnimation reads the field, so it has to be set first.
        _playAnimation = screenData.PlayAnimation;
        PlayAnimation();
        _backgroundType = screenData.BackgroundType;
        SetBackground(rarity.ToString());
        // The number shown is what CountContents makes of the count, which need not be the count
        // itself.
        SetCount(definition.CountContents(count));
        SetNewMarker(isNew);
        SetSprite(_inventoryService.GetSpriteForItemDefinition(definition));
        ShowItemName(screenData.ShowItemName, definition);
        MarkRecipeUnlocked(definition);
        SetClickBehaviour(screenData.ClickBehavior, definition);
        // This comes after Reset, whose ToggleUsable call switches the effect off. The tile stays
        // clickable, as only the look changes here.
        DesaturationEffect.SetDesaturationActive(!definition.IsTrashable);
        SetScale(screenData);
    }

    private void SetBackground(string rarityKey)
    {
        // A rarity without a resource link gives no sprite, and the background image is then
        // switched off.
        var link = _links.Get<ItemRarityResourceLink>(rarityKey);
        SetBackgroundSprite(_backgroundType switch
        {
            ItemBackground.Circle => link?.CircleBackgroundSprite,
            ItemBackground.Square => link?.SquaredBackgroundSprite,
            ItemBackground.CampSlot => link?.CampInventoryBackgroundSprite,
            _ => throw new ArgumentOutOfRangeException(nameof(ScreenData.BackgroundType), _backgroundType, null),
        });
    }

    /// <summary>How a screen wants its tiles.</summary>
    public sealed record ScreenData
    {
        /// <summary>
        /// Left unset, this is Circle and ClickBehavior is None, the first values of their enums.
        /// </summary>
        public ItemBackground BackgroundType { get; init; }
        public bool PlayAnimation { get; init; } = true;
        public bool ShowItemName { get; init; }
        public ClickBehavior ClickBehavior { get; init; }

        /// <summary>One leaves the tile at the scale that it has.</summary>
        public Vector3 Scale { get; init; } = Vector3.One;
        public bool ShowTraderCost { get; init; }
        public int TraderCost { get; init; }
    }
}
