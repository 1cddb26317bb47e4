/*
 * Plays through the trader's screen: buying, unlocking a place, paying for new offers and the
 * change of offers at the hour. The clock starts ten minutes before a full hour, which brings the
 * next change within reach of a short wait. Several tests count the requests on the line, because
 * asking too often would not show on the screen.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Items;

/// <summary>For a player who lives far from the server's time zone.</summary>
public sealed class TraderTests() : ItemTest(new RigSettings { Now = new(2030, 3, 12, 11, 50, 0, TimeSpan.FromHours(5)) })
{
    private TraderView View => Rig.ViewOf<TraderView>(ScreenType.Trader);

    // Looked up at each use, so it also follows a model that was replaced by an answer of the
    // server.
    private TraderModel Trader => Rig.Get<TraderService>().GetTraderModel(TraderService.TraderTypeShells);

    // Counts from the start of the rig, not from the opening of the screen.
    private int ListsAskedFor => Rig.Line.Paths.Count(path => path == "/trader/list");

    private static Element Card(int index) => Widget("Trader", "TraderSlot(Clone)").Number(index);

    [Fact]
    public void AnOfferIsBoughtOnceAndALockedPlaceOpensForGems()
    {
        Rig.Cheat("currency_add", ("amount", 9000));
        Rig.Cheat("premium_add", ("amount", 9000));
        Show(ScreenType.Trader);
        // Read before the tap that spends the gems; the first entry of the costs is the price of
        // the first place to be unlocked.
        int expectedGems = Me.Premium - Trader.TraderDefinition.SlotCosts[0];

        // The same card is tapped three times: locked it asks for confirmation, open it shows the
        // offer, and sold it must open nothing.
        Rig.Taps(Card(5));
        Taps("Confirmation", "premium_btn");
        Assert.Equal(expectedGems, Me.Premium);
        Rig.Taps(Card(5));
        // The offer may be priced in gems or in shells, so the button depends on it.
        Taps("ItemDetailPopup", Trader.TraderSlots[5].Offer!.IsPremiumOffer ? "premium_btn" : "currency_btn");
        Rig.Taps(Card(5));

        Assert.Contains("Sold", Rig.Sees(Card(5)).Text);
        Assert.False(Rig.Shows(ScreenType.ItemDetailPopup));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void AnOfferThatIsTooDearSaysSo()
    {
        Rig.Get<CurrencyService>().PayWithCurrency("shells", Shells);
        Show(ScreenType.Trader);

        // Looks for an offer in shells, as an empty purse says nothing about one in gems.
        Rig.Taps(Card(Trader.TraderSlots.FindIndex(slot => !slot.Offer!.IsPremiumOffer)));

        Assert.Contains("enough shells", AsksWhy("ItemDetailPopup", "currency_btn"));
    }

    [Fact]
    public void AtTheHourTheOffersAreAskedForOnceAndAnOldOneCannotBeBought()
    {
        Show(ScreenType.Trader);
        Assert.InRange(Rig.Get<TraderService>().GetTimeSpanUntilNextRefresh(Trader).TotalMinutes, 9, 10);
        Rig.Taps(Card(0));

        // Between 9 and 10 minutes remained, so after 545 seconds at most 55 seconds are left, and
        // paying for new offers is already barred. The next 120 seconds carry the clock past the
        // hour.
        Rig.Rest(TimeSpan.FromSeconds(545), frameSeconds: 1);
        Assert.False(View.RefreshButton.Interactable);
        Rig.Rest(TimeSpan.FromSeconds(120), frameSeconds: 1);

        // One list from before and one for the hour. The popup of the old offer, opened above, has
        // to be gone by then.
        Assert.Equal(2, ListsAskedFor);
        Assert.True(View.RefreshButton.Interactable);
        Assert.False(Rig.Shows(ScreenType.ItemDetailPopup));
    }

    [Fact]
    public void OffersThatArriveOutdatedAreNotAskedForInAFrenzy()
    {
        // Each answer claims a refresh time long past, so the client always finds its offers
        // outdated. Within 20 seconds it may ask again a few times, but not in every frame.
        Rig.Line.Edit("/trader/list", answer => answer.message_trader!.next_refresh_time = 1, times: int.MaxValue);
        Show(ScreenType.Trader);

        Rig.Rest(TimeSpan.FromSeconds(20));

        Assert.InRange(ListsAskedFor, 3, 5);
    }

    [Fact]
    public void TheTableIsClearedUntilThePaidOffersArrive()
    {
        Show(ScreenType.Trader);
        // Holding the line keeps the paid refresh unanswered, so that the state in between can be
        // looked at.
        Rig.Line.IsHeld = true;

        Taps("Trader", "refresh_btn");
        Rig.SeesNo(Card(0));
        Assert.False(View.RefreshButton.Interactable);
        // Exactly one of the two signs of waiting is shown, never both and never neither.
        Assert.NotEqual(Rig.Shows(ScreenType.Spinner), View.WaitingNote.ActiveInHierarchy);
        Rig.Line.IsHeld = false;

        Rig.Sees(Card(5));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhoeverLikesNoOfferPaysForOthersAgainASecondLater()
    {
        Show(ScreenType.Trader);
        for (int clicks = 0; clicks < 2; clicks++)
        {
            Rig.Clicks(View.RefreshButton);
            Rig.Step(60);
        }

        Assert.Equal(2, Rig.Line.Paths.Count(path => path == "/trader/refresh"));
    }

    [Fact]
    public void TheBadgeOnTheMapLightsAtThePlayersOwnHourUntilTheNewOffersAreSeen()
    {
        var service = Rig.Get<TraderService>();
        // Sets the point from which a refresh counts as new, so the badge starts dark.
        service.InitializeTraderRefreshTime(TraderService.TraderTypeShells);
        Assert.False(service.DidShellTraderRefresh());

        Rig.Jump(TimeSpan.FromHours(7));
        Assert.True(service.DidShellTraderRefresh());
        Show(ScreenType.Trader);

        // Hours is the whole-hour part: a little after 18:50 on the player's clock, the next
        // refresh is between two and three hours away.
        Assert.Equal(2, service.GetTimeSpanUntilNextShellTraderRefresh().Hours);
    }
}
