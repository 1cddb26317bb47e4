namespace ORV.Views;

/// <summary>Tells, when the HUD appears, that more offers run than have a button.</summary>
public sealed class MultipleOffersAvailableNotificationComponent : OfferNotification
{
    private const int OffersWithAButton = 2;

    [Inject] private readonly PaymentOfferService _paymentOfferService = null!;

    protected override void Started()
    {
        if (_paymentOfferService.GetCurrentOfferCount() > OffersWithAButton)
            Enable();
        else
            Disable();
    }
}
