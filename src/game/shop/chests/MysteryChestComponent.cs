/*
 * Fills the card of one chest and passes a click on to the callback that Init was given. Init has
 * to run first, because it stores the _chest that UpdateFunds and UpdateNotification read; after
 * that both can be called again to refresh the card.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>The card of one chest.</summary>
public sealed class MysteryChestComponent : Component
{
    public Text Title = null!;
    public Text StackSize = null!;
    public Image Background = null!;
    public GameObject KeyCostIcon = null!;
    public GameObject PremiumCostIcon = null!;
    public Text CostText = null!;
    public Button Button = null!;
    public HudNotification Notification = null!;
    public GuaranteeBadge Guarantee = null!;
    public Color SufficientFundsColor;
    public Color InsufficientFundsColor;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly MysteryChestService _mysteryChestService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;

    private MysteryChestDefinition _chest = null!;

    public void Init(MysteryChestDefinition chest, Action<MysteryChestDefinition> callback)
    {
        _chest = chest;
        Button.OnClick.SetListener(() => callback(chest));

        var link = _links.Get<MysteryChestShopEntryResourceLink>(chest.Family)!;
        // A link without a background of its own falls back to the picture of the closed chest.
        Background.Sprite = link.Background ?? link.ChestClosed;
        Title.Value = _localizationService.GetTranslation(link.ChestLocaKey);
        StackSize.GameObject.SetActive(chest.Multiplier > 1);
        StackSize.Value = _localizationService.GetFormattedString("MysteryChests.MultiplierFormat", chest.Multiplier);
        PremiumCostIcon.SetActive(chest.IsPremiumChest());
        KeyCostIcon.SetActive(!chest.IsPremiumChest());
        CostText.Value = $"{chest.GetCost()}";
        Guarantee.Show(chest);
        UpdateFunds();
    }

    public void UpdateFunds()
    {
        var character = _modelCache.Get<CharacterModel>();
        // Compares in the chest's own currency. Exactly enough counts as sufficient: at a cost of
        // 5, funds of 5 pass and 4 do not.
        int funds = _chest.IsPremiumChest() ? character.Premium : character.MysteryKeys;
        CostText.Color = funds < _chest.GetCost() ? InsufficientFundsColor : SufficientFundsColor;
        UpdateNotification();
    }

    /// <summary>
    /// The service divides the player's keys by the price of the first active free chest, rounding
    /// down: 7 keys at 3 each show 2. Other chests get the amount 0.
    /// </summary>
    public void UpdateNotification() =>
        Notification.SetAmount(_chest.IsFreeChest() ? _mysteryChestService.GetAvailableFreeChestCount() : 0);
}
