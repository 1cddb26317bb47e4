/*
 * Lists the subscriptions that can be claimed, with their total, and pays them out together. The
 * claim button leads to ClaimAll, whose amount flies to the gem display and is added to the
 * currency; the popup hides when the animation reports that it is done.
 */
namespace ORV.Views;

/// <summary>Pays out the day's gems of all subscriptions at one click.</summary>
public sealed class CollectPremiumFromSubscriptionView : BaseView
{
    public ObjectPool ActiveSubscriptionContainer = null!;
    public Button ClaimButton = null!;
    public Text SummaryPremium = null!;
    public CurrencyHudView PremiumCurrencyHud = null!;
    public ItemResourceLink PremiumResourceLink = null!;

    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly SubscriptionService _subscriptionService = null!;

    public override void OnScreenShow()
    {
        // It comes back with nothing left when it was covered while the gems flew.
        if (!_subscriptionService.HasClaimable())
        {
            OnAnimationDone();
            return;
        }

        Subscribe<UiService>().BindButton(ClaimButton, ClaimSubscriptions);
        // ClaimSubscriptions switches the button off, so it has to be switched on again for the
        // next showing.
        ClaimButton.Interactable = true;
        DisplayClaimableSubscriptions();
        PremiumCurrencyHud.ShowView();
    }

    public override void OnScreenHide() => PremiumCurrencyHud.HideView();

    private void DisplayClaimableSubscriptions()
    {
        // Fetched once, so that the rows and the sum below them agree: rows of 50 and 30 gems show
        // 80.
        var claimable = _subscriptionService.GetClaimable();
        ActiveSubscriptionContainer.Show(
            claimable, (ActiveSubscriptionComponent row, SubscriptionModel.PremiumSubscription it) => row.Init(it));
        SummaryPremium.Value = $"{claimable.Sum(subscription => subscription.Premium)}";
    }

    private void ClaimSubscriptions()
    {
        // Comes before the claim, so that further clicks while the gems fly do not claim again.
        ClaimButton.Interactable = false;
        MovePremiumToHud(_subscriptionService.ClaimAll());
    }

    private void MovePremiumToHud(int amount)
    {
        var gem = _balancingService.GetItemDefinition(PremiumResourceLink.Type);
        // A single item worth the whole amount: 80 gems are one heap with Premium 80 and Count 1,
        // not 80 items. The definition is a new one, so the gem's own stays unchanged.
        var heap = new BalancingModel.ItemDefinition { Type = gem.Type, AutoConsume = gem.AutoConsume, Premium = amount };
        _lootFeedbackService.SpawnLootFeedback(new InventoryItemModel { ItemDefinition = heap, Count = 1 }, OnAnimationDone);
        // Added at once, without waiting for the animation, whose callback only hides the popup.
        _currencyService.AddPremium(amount);
    }

    private void OnAnimationDone() => UiService.Hide(ScreenType.CollectPremiumFromSubscriptionPopup);
}
