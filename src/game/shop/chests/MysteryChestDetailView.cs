/*
 * Presents a chest with its possible loot and sells the opening for keys or premium currency. A
 * pay button first runs the payment and hands its result to OpenIf, which swaps this popup for the
 * opening one only if the payment succeeded. The request to the server is sent by that next popup,
 * which also gives the price back on a refusal.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Shows what a chest may hold, and takes the price of an opening.</summary>
public sealed class MysteryChestDetailView : BaseDataView<MysteryChestDefinition>
{
    public Text Headline = null!;
    public Image ChestImage = null!;
    public GameObject StackCount = null!;
    public Text StackCountText = null!;
    public GuaranteeBadge Guarantee = null!;
    public ClickableDisabledButton KeyButton = null!;
    public Text KeyCostText = null!;
    public Button PremiumButton = null!;
    public Text PremiumCostText = null!;
    public Button BackButton = null!;
    public ObjectPool Previews = null!;
    public CurrencyHudView PremiumCurrencyHud = null!;
    public CurrencyHudView KeyCurrencyHud = null!;
    public Color InsufficientFundsColor;

    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public override void OnScreenHide()
    {
        PremiumCurrencyHud.HideView();
        KeyCurrencyHud.HideView();
    }

    protected override void OnScreenShow(MysteryChestDefinition? viewData)
    {
        // This popup can't be shown without a chest; the family's resource link below is needed
        // just as much.
        var chest = viewData!;
        var link = _links.Get<MysteryChestShopEntryResourceLink>(chest.Family)!;
        ChestImage.Sprite = link.ChestClosed;
        Headline.Value = Translate(link.ChestLocaKey);
        StackCount.SetActive(chest.Multiplier > 1);
        StackCountText.Value = $"{chest.Multiplier}";
        Guarantee.Show(chest);
        SetupButtons(chest);
        Previews.Show(chest.PossibleLoot, (MysteryChestItemPreview preview, InventoryItemModel item) => preview.Init(item));
        PremiumCurrencyHud.ShowView();
        KeyCurrencyHud.ShowView();
    }

    private void SetupButtons(MysteryChestDefinition chest)
    {
        Subscribe<UiService>()
            .BindButton(BackButton, Close)
            .BindButton(PremiumButton, () => OpenIf(_currencyService.PayWithPremium(chest.RequiredPremium), chest))
            .BindButton(KeyButton, () => OpenIf(_currencyService.PayWithMysteryKeys(chest.RequiredMysteryKeys), chest));
        PremiumButton.GameObject.SetActive(chest.IsPremiumChest());
        PremiumCostText.Value = $"{chest.RequiredPremium}";
        KeyButton.GameObject.SetActive(!chest.IsPremiumChest());
        // With too few keys the button stays in sight but is disabled, and the tooltip gives the
        // reason. The colour of the cost below reads this same flag, so it has to be set first.
        // The premium button gets no such check here: a payment that fails simply ends in OpenIf.
        KeyButton.Interactable = _currencyService.HasSufficientMysteryKeys(chest.RequiredMysteryKeys);
        _tooltipHelper.SetDisabledTooltip(KeyButton, "MysteryChests.NotEnoughKeys");
        KeyCostText.Value = $"{chest.RequiredMysteryKeys}";
        KeyCostText.Color = KeyButton.Interactable ? Color.White : InsufficientFundsColor;
    }

    private void OpenIf(bool isPaid, MysteryChestDefinition chest)
    {
        if (!isPaid)
            return;

        // A loaded opening popup may still hold an unfinished chest. EndShow grants its remaining
        // items and sets its phase back to Paid; without that, showing it with the new chest would
        // resume the old reveal instead of sending a request for the chest just paid for.
        if (UiService.IsLoaded(ScreenType.MysteryChestOpen))
            UiService.GetLoadedBaseView<MysteryChestOpenView>(ScreenType.MysteryChestOpen)!.EndShow();
        Close();
        UiService.Show(ScreenType.MysteryChestOpen, chest);
    }

    private void Close() => UiService.Hide(ScreenType.MysteryChestDetail);
}
