/*
 * Fills one row with a subscription's name, gems and remaining days. Init sets all three, and
 * UpdateDaysLeft can be called alone to refresh the days.
 */
using static ORV.Models.SubscriptionModel;

namespace ORV.Views;

/// <summary>The row of a subscription that pays today.</summary>
public sealed class ActiveSubscriptionComponent : Component
{
    public Text SubscriptionName = null!;
    public Text DaysLeft = null!;
    public Text Diamonds = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;

    /// <summary>A subscription's type is also the key of its name.</summary>
    public void Init(PremiumSubscription subscription)
    {
        SubscriptionName.Value = _localizationService.GetTranslation(subscription.Definition);
        Diamonds.Value = $"{subscription.Premium}";
        UpdateDaysLeft(subscription);
    }

    /// <summary>
    /// Counts calendar days by server time, not spans of 24 hours. At 23:00, an expiration at 01:00
    /// on the day after tomorrow gives 2, though only 26 hours are left; one later today gives 0.
    /// </summary>
    public void UpdateDaysLeft(PremiumSubscription subscription) =>
        DaysLeft.Value = _localizationService.GetCountedStringFormatted(
            "CollectPremiumFromSubscriptionPopup.days_left",
            (subscription.Expiration.Date - _timeManager.GetCurrentServerTime().Date).Days);
}
