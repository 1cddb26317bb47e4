namespace ORV.Views;

/// <summary>Tells that the gems do not suffice, and shows the way to the shop.</summary>
public sealed class NotEnoughPremiumPopup : BaseView
{
    public Button GotoShopButton = null!;
    public Button CloseButton = null!;

    public override void OnScreenShow() =>
        Subscribe<UiService>().BindButton(GotoShopButton, GoToShop).BindButton(CloseButton, Close);

    private void Close() => UiService.Hide(ScreenType.NotEnoughPremiumPopup);

    private void GoToShop()
    {
        Close();
        UiService.Show(ScreenType.PaymentShop, PaymentShopView.ShopTab.Premium);
    }
}
