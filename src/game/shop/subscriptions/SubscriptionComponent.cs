/*
 * Draws a subscription as a shop card with two faces: for sale, with price and discount, or owned,
 * with the time that is left. Init sets the card up for sale, and SetActiveSubscription turns it
 * to the owned face if the player has a running subscription. From then on UpdateTimer runs once
 * per second and drives the changes: an expired subscription puts the card back on sale, and a
 * timed offer that is over destroys it.
 */
using ORV.Extensions;
using ORV.Tools;
using static ORV.Models.PaymentProductListModel;
using static ORV.Models.SubscriptionModel;

namespace ORV.Views;

/// <summary>The card of a subscription: its price, or for how long the player still has it.</summary>
public sealed class SubscriptionComponent : BaseShopComponent, IPaymentShopEntry
{
    public Image BorderImage = null!;
    public Sprite PermanentBorderSprite = null!;
    public Sprite LimitedBorderSprite = null!;
    public Text Duration = null!;
    public Text DailyReward = null!;
    public Text Price = null!;
    public GameObject DiscountPanel = null!;
    public Text DiscountText = null!;
    public GameObject ActivePanel = null!;
    public Text ActiveTimer = null!;
    public GameObject LimitedPanel = null!;
    public Text LimitedTimer = null!;

    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly SubscriptionService _subscriptionService = null!;

    private PaymentSubscription _offer = null!;
    private ProductWrapper _product = null!;
    private PremiumSubscription? _active;

    public void Init(ProductWrapper paymentProduct, PaymentProductListModel paymentProductListModel)
    {
        // First throws if no subscription in the model has the id of this store product, so
        // callers must filter the products beforehand.
        Init(paymentProductListModel.Subscriptions.First(offer => offer.Product.Code == paymentProduct.Id), paymentProduct);
        SetActiveSubscription(_subscriptionService.FindActive(_offer.Type));
        // Fills the timer at once, which would otherwise stay blank or stale until the first tick.
        UpdateTimer(0);
    }

    /// <summary>
    /// Also serves as the reset after expiry, which is why it clears the active subscription. The
    /// fields come first because ShowAsOwned reads the offer.
    /// </summary>
    public void Init(PaymentSubscription offer, ProductWrapper product)
    {
        (_offer, _product, _active) = (offer, product, null);
        Listen(TriggerType.OncePerSecondRealTime, UpdateTimer);
        Sell(offer.Type, OnConfirm);
        ShowAsOwned(false);
        BorderImage.Sprite = offer.IsPermanent() ? PermanentBorderSprite : LimitedBorderSprite;
        // TotalDays keeps fractions: 129600 seconds are shown as 1.5 days.
        Duration.Value =
            LocalizationService.GetFormattedString("PaymentShop.Days", TimeSpan.FromSeconds(offer.Duration).TotalDays);
        DailyReward.Value = $"{offer.Product.Amount}";
        Price.Value = product.LocalizedPrice;
        DiscountText.Value = LocalizationService.GetFormattedString("PaymentShop.SaveDiscount", offer.Discount);
    }

    public void SetActiveSubscription(PremiumSubscription? active)
    {
        _active = active;
        ShowAsOwned(active is not null);
    }

    public void OnConfirm() => PaymentWrapper.PurchaseProduct(_offer.Product.Code, "");

    private void ShowAsOwned(bool isOwned)
    {
        ActivePanel.SetActive(isOwned);
        PurchaseButton.GameObject.SetActive(!isOwned);
        DiscountPanel.SetActive(!isOwned && _offer.Discount > 0);
        LimitedPanel.SetActive(!isOwned && _offer.IsTimedOffer());
    }

    private void UpdateTimer(float seconds)
    {
        if (_active is not null)
            UpdateActiveExpireTime(_active);
        // Asks again instead of using an else: the call above may just have reset the card, and
        // then the offer's own timer is filled in the same tick.
        if (_active is null && _offer.IsTimedOffer())
            UpdateLimitedExpireTime();
    }

    private void UpdateActiveExpireTime(PremiumSubscription active)
    {
        var remaining = TimeUtils.GetPositiveTimeSpan(_timeManager.GetCurrentServerTime(), active.Expiration);
        ActiveTimer.Value = LocalizationService.GetShortestPossibleTimeString(remaining);
        // Exactly zero means expired.
        if (remaining == TimeSpan.Zero)
            Init(_offer, _product);
    }

    private void UpdateLimitedExpireTime()
    {
        LimitedTimer.Value = PaymentOfferService.GetRemainingTime(_offer.Product).ToShortestFormattedTimeString();
        if (PaymentOfferService.IsOver(_offer))
            GameObject.Destroy();
    }
}
