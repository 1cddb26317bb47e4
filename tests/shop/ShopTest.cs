/*
 * Gives shop tests a fresh rig with a known balance and the steps they share. OpensShop logs in
 * and shows a tab, Buys taps through a purchase, and AssertBothSidesHold lets everything finish
 * before it compares client and server.
 */
using Payment;
using static ORV.Views.PaymentShopView;

namespace ORV.Tests.Shop;

/// <summary>A veteran with 250 gems, at nine in the morning of a chosen day of the offers' cycle.</summary>
public abstract class ShopTest : IDisposable
{
    protected const int Purse = 250;
    protected const int Handful = 5;

    /// <summary>
    /// 1570 whole fortnights, or 21980 days, after the epoch, so day 0 starts a cycle.
    /// </summary>
    private static readonly DateTimeOffset CycleStart = DateTimeOffset.UnixEpoch.AddDays(14 * 1570).AddHours(9);

    protected Rig Rig { get; } = new(new RigSettings { Now = CycleStart });

    /// <summary>
    /// Looked up at each access, so a test that restarts the game gets the current service.
    /// </summary>
    protected UiService Ui => Rig.Get<UiService>();

    protected int Gems => Rig.Models.Get<CharacterModel>().Premium;

    protected Store.PracticeStore Store => Rig.Get<PaymentModule>().Store;

    public void Dispose() => Rig.Dispose();

    protected void OpensShop(ShopTab tab = ShopTab.Premium, int day = 0)
    {
        Rig.Jump(TimeSpan.FromDays(day));
        Rig.LogIn();
        Ui.Show(ScreenType.PaymentShop, tab);
        Rig.Rest(TimeSpan.FromSeconds(1.5));
    }

    protected void Buys(string card)
    {
        Rig.Taps(InTheShop.Card(card));
        Rig.Taps(InTheShop.Buy);
    }

    /// <summary>
    /// Waits for the popup to appear first; waiting just for its absence would succeed before it
    /// had come.
    /// </summary>
    protected void WatchesGemsArrive()
    {
        Rig.PlayUntil(() => Ui.IsVisible(ScreenType.PremiumPurchaseComplete));
        Rig.PlayUntil(() => !Ui.IsVisible(ScreenType.PremiumPurchaseComplete));
    }

    protected void AssertBothSidesHold(int gems)
    {
        Rig.Settle().Rest(TimeSpan.FromSeconds(1));
        Assert.DoesNotContain(Rig.World.Scenes.FindComponents<PaymentSpinner>(), spinner => spinner.GameObject.ActiveInHierarchy);
        Assert.False(Ui.IsVisible(ScreenType.Spinner));
        Assert.Equal(gems, Gems);
        Rig.AssertAgreesWithServer();
    }

    protected List<string> Mail()
    {
        Rig.Send(RequestMapping.inboxList(new() { id = 0 }));
        var letters = Rig.Get<InboxService>().GetMessagesOfType(InboxModel.InboxMessage.MessageType.Purchase);
        // Keeps the part after the last underscore: two of item_FOOD_Banana become "2 Banana".
        return [.. letters.SelectMany(letter => letter.Items)
            .Select(item => $"{item.Count} {item.ItemDefinition.Type.Split('_')[^1]}")];
    }
}
