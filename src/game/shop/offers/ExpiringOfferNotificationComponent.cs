namespace ORV.Views;

/// <summary>Tells that an offer ends soon; its button switches it on.</summary>
public sealed class ExpiringOfferNotificationComponent : OfferNotification;
