namespace ORV.Views;

/// <summary>Tells, when the HUD appears, that more offers run than have a button.</summary>
public sealed class MultipleOffersAvailableNotificationComponent : OfferNotification
{
    [Inject] private readonly PaymentOfferService _paymentOfferService = null!;

    protected override void Started()
    {
        if (_paymentOfferService.GetCurrentOfferCount() > SpecialOffersHudComponent.MaxNumberOfOffersToDisplay)
            Enable();
        else
            Disable();
    }
}
