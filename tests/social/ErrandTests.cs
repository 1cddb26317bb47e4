/*
 * Tests the errand board, where goods are delivered for rewards, errands are renewed for gems or
 * by time, and a friend stands at the board. OpenWithGoods starts the game, supplies what the
 * first offer demands and opens the window. The tests then hold, refuse or edit server answers and
 * compare coins, goods and gems with the values read before.
 */
using ORV.Controller;
using static ORV.Tests.Element;

namespace ORV.Tests;

public sealed class ErrandTests : SocialTest
{
    private FriendErrandsService Errands => Rig.Get<FriendErrandsService>();

    /// <summary>
    /// Read from the screen at each use, so it follows the rows as they change.
    /// </summary>
    private List<FriendErrandEntry> Rows => Shown<FriendErrandEntry>(ScreenType.FriendErrands);

    [Fact]
    public void ADeliveryTakesTheGoodsAndPaysOnceHoweverOftenItIsTapped()
    {
        var offer = OpenWithGoods();
        var (coins, held) = (Coins, Held(offer.Demands[0]));
        // While the line is held no answer arrives, so both clicks fall before the first delivery
        // is confirmed and the coins must not move yet.
        Rig.Line.IsHeld = true;
        Rig.Clicks(Rows[0].ActionButton);
        Rig.Clicks(Rows[0].ActionButton);
        Assert.Equal(coins, Coins);

        Rig.Line.IsHeld = false;
        Rig.Sees(Widget("errands", "done"));
        // One reward and one set of goods, in spite of two clicks.
        Assert.Equal((coins + offer.CurrencyRewards[1].Amount, held - offer.Demands[0].Count), (Coins, Held(offer.Demands[0])));
        // The delivery was made from the first row, yet the one locked row now stands last.
        Assert.Equal([false, false, false, true], Rows.Select(row => row.LockedOverlay.ActiveSelf));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void ARefusedDeliveryChangesNothing()
    {
        var offer = OpenWithGoods();
        var before = (Coins, Held(offer.Demands[0]));
        Rig.Line.Refuse("/errandtrader/buy", "trader/buy/offer_expired");
        Rig.Taps(Widget("deliver_btn").Number(0));
        Rig.Settle().TakeErrors();
        Assert.Equal(before, (Coins, Held(offer.Demands[0])));
        // Being fulfillable still shows that the goods stayed and the slot was not used up.
        Assert.True(Errands.IsFriendErrandFulfillable(0));
    }

    [Fact]
    public void ARefusedChangeCostsNothingAndLeavesTheOldErrandsOnTheBoard()
    {
        OpenWithGoods();
        int gems = Character.Premium;
        Rig.Line.Refuse("/errandtrader/refresh", "trader/buy/offer_expired");
        Rig.Taps(Widget("FriendErrands", "refresh_btn"));
        Rig.Settle().TakeErrors();

        Assert.True(Rig.Sees(Widget("deliver_btn").Number(0)).IsEnabled);
        Assert.Equal(gems, Character.Premium);
    }

    [Fact]
    public void TheLastMinuteCannotBeBoughtAndThenNewErrandsComeForFree()
    {
        OpenWithGoods();
        int gems = Character.Premium;
        // This paid refresh sets a new deadline and is the one cost allowed in the final sum.
        Rig.Taps(Widget("FriendErrands", "refresh_btn"));
        // Lands 30 seconds before the deadline. After the 1.5 seconds below, 28.5 remain, so the
        // 35 seconds of rest pass it with 6.5 to spare.
        Rig.Settle().Jump(Errands.GetRefreshTime() - TimeSpan.FromSeconds(30));
        Rest(1.5f);
        Assert.False(Rig.Sees(Widget("FriendErrands", "refresh_btn")).IsEnabled);

        Rig.Line.Forget();
        Rest(35);
        // One list request and no refresh request: the new errands came by time, not by purchase.
        Assert.Equal(["/errandtrader/list"], Rig.Line.Paths.Where(path => path.StartsWith("/errandtrader")));
        Assert.Equal((gems - Errands.GetRefreshCost(), true), (Character.Premium, Errands.GetRefreshTime().TotalHours > 1));
    }

    [Fact]
    public void ErrandsThatArriveOutdatedAreNotAskedForInAFrenzy()
    {
        OpenWithGoods();
        // Applies to every later list answer, so the board is outdated again each time it is
        // filled.
        Rig.Line.Edit("/errandtrader/list", answer => answer.message_errand_trader!.next_refresh = 1, times: int.MaxValue);
        Rig.Settle().Jump(Errands.GetRefreshTime());
        Rig.Line.Forget();
        Rest(20);

        // In 20 seconds, 3 to 5 requests mean one about every 4 to 7 seconds: it keeps asking, but
        // not in each frame.
        Assert.InRange(Rig.Line.Paths.Count(path => path == "/errandtrader/list"), 3, 5);
    }

    [Fact]
    public void TheFriendAtTheBoardStaysForADayAcrossRestartsAndEverybodyGetsATurn()
    {
        Rig.LogIn();
        int first = Errands.GetCoopPartnerForCampBuilding()!.Id;
        Rig.Quit().LogIn();
        Assert.Equal(first, Rig.Models.Get<FriendErrandsBuildingModel>().CurrentCoopPartner?.Id);

        SortedSet<int> seen = [];
        // One jump per day over 40 days, long enough for each friend to turn up; the set drops
        // repeats.
        for (int day = 0; day < 40; day++)
        {
            Rig.Jump(TimeSpan.FromDays(1));
            seen.Add(Errands.GetCoopPartnerForCampBuilding()!.Id);
        }
        Assert.Equal(FriendIds, seen);

        // Another account on this device may have no friends at all.
        Rig.Models.Get<FriendListModel>().Friends.Clear();
        Assert.Null(Errands.GetCoopPartnerForCampBuilding());

        // Whoever stands in looks like the picture on the screen.
        var wardrobe = Rig.Get<ResourceLinkingService>().Get<PlayerCharacterResourceLink>("Darerir")!;
        // Built by hand with just the wardrobe it needs, to compare its looks with the clerk's
        // portrait.
        var standIn = new FriendBuildingController { DarerirResourceLink = wardrobe }.GetDarerirCharacterModel();
        Assert.Equal(Friends.GetPortrait(standIn.Id, standIn.Equipment)!.Name, Errands.GetClerkPortrait()!.Name);
    }

    private int Held(InventoryItemModel item) => Rig.Get<InventoryService>().GetInventoryItemAmount(item.ItemDefinition.Type);

    private FriendErrandOffer OpenWithGoods()
    {
        Rig.Start();
        var offer = Errands.GetFriendErrandSlots()[0].Offer!;
        // Exactly the demanded amounts are added, on top of what the player already holds.
        foreach (var demand in offer.Demands)
            Rig.Cheat("item_add", ("itemDefinition", demand.ItemDefinition.Type), ("amount", demand.Count));
        Rig.Get<UiService>().Show(ScreenType.FriendErrands);
        Rig.Sees(Widget("deliver_btn"));

        // No click has called this window, so it hears none at first.
        Rig.Step(30);
        return offer;
    }
}
