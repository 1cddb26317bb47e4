namespace ORV.Views;

/// <summary>The bundle that a popup sells, and who wants to know when it has been bought in the store.</summary>
public sealed record PremiumBundlePopupData(PaymentProductListModel.PaymentBundle Bundle, Action? OnBundlePurchased = null);
