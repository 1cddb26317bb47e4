/*
 * Shows one offer as a map button, refreshes its countdown every second and opens the matching
 * screen on a click. Initialize must run first, since it stores the offer and starts both the
 * timer and the click handling. The end of the offer, whether by time or reported by a popup,
 * reaches the button's owner through the callback given there.
 */
using ORV.Extensions;
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>One offer on the island map, with its countdown.</summary>
public sealed class SpecialOfferButton : Component
{
    private static readonly TimeSpan TwoHours = TimeSpan.FromHours(2);

    public Button Button = null!;
    public Text TimerText = null!;
    public Image ButtonIcon = null!;
    public ExpiringOfferNotificationComponent ExpirationNotification = null!;

    [Inject] private readonly UpdateManager _updateManager = null!;
    [Inject] private readonly PaymentOfferService _paymentOfferService = null!;
    [Inject] private readonly UiService _uiService = null!;

    private ScreenType _screen;
    private Action<SpecialOfferButton>? _offerExpiredCallback;
    private BasePaymentOffer? _offer;
    /// <summary>
    /// Keeps the notification to one appearance per button, as the two-hour condition stays true on
    /// every later tick.
    /// </summary>
    private bool _notificationHasBeenShownAlready;

    public BasePaymentOffer? Offer => _offer;

    public void Initialize(Sprite? buttonIcon, ScreenType screen, BasePaymentOffer offer, Action<SpecialOfferButton> expired)
    {
        (_offer, _screen, _offerExpiredCallback) = (offer, screen, expired);
        GameObject.Name = offer.Type;
        ButtonIcon.Sprite = buttonIcon;
        TimerText.Value = _paymentOfferService.GetRemainingTime(offer.Product).ToShortestFormattedTimeString();
        _updateManager.Subscribe(UpdateTimer, TriggerType.OncePerSecondRealTime);
        Button.OnClick.AddListener(OnButtonPress);
    }

    public bool IsOfferAvailable() => _offer is not null;

    private void UpdateTimer(float seconds)
    {
        var remaining = _paymentOfferService.GetRemainingTime(_offer!.Product);
        TimerText.Value = remaining.ToShortestFormattedTimeString();
        // Zero is tested first, since it is also below two hours. With exactly 2:00:00 left
        // nothing pops up; at 1:59:59 the notification appears, and at zero the owner is told
        // instead.
        if (remaining == TimeSpan.Zero)
        {
            OfferExpired();
        }
        else if (remaining < TwoHours && !_notificationHasBeenShownAlready)
        {
            _notificationHasBeenShownAlready = true;
            ExpirationNotification.Enable();
        }
    }

    /// <summary>
    /// Popups for subscriptions and bundles also receive OfferExpired, so that they can report
    /// back; other offers are passed to their screen as they are.
    /// </summary>
    private void OnButtonPress() => _uiService.Show(_screen, _offer switch
    {
        PaymentSubscription subscription =>
            new PremiumSubscriptionPopupView.PremiumSubscriptionPopupData(subscription, OfferExpired),
        PaymentBundle bundle => new PremiumBundlePopupData(bundle, OfferExpired),
        _ => _offer,
    });

    /// <summary>A popup may report a purchase when the buttons have been rebuilt already.</summary>
    private void OfferExpired()
    {
        if (this.Exists() && GameObject.ActiveSelf)
            _offerExpiredCallback?.Invoke(this);
    }
}
