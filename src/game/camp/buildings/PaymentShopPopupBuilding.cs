namespace ORV.CampBuildings;

/// <summary>The stall, which is marked while the player's keys would open a chest.</summary>
public sealed class PaymentShopPopupBuilding : PopupCampBuilding
{
    [Inject] private readonly MysteryChestService _mysteryChestService = null!;

    protected override string HeadlineLocaKey => "PaymentShop.Headline";

    protected override ScreenType OpenScreenType => ScreenType.PaymentShop;

    [Inject]
    public void AfterInject()
    {
        MessageBroker.Listen<CharacterModel>(this, _ => UpdateMark());
        UpdateMark();
    }

    private void UpdateMark() => SetActionPossibleMark(_mysteryChestService.GetAvailableFreeChestCount() > 0);
}
