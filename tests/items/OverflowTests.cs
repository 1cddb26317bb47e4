/*
 * Covers the popup that appears when the backpack holds more than it has room for. The constructor
 * overfills the backpack by two and opens the popup with a callback that counts its calls. Each
 * test then gets rid of the surplus in another way, or fails to, and checks the count: the
 * callback is due once when all fits, and not before.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Items;

public sealed class OverflowTests : ItemTest
{
    /// <summary>
    /// xUnit creates a new instance for each test, so the count starts at zero every time.
    /// </summary>
    private int _callbacks;

    public OverflowTests()
    {
        // With 20 places and 15 stacks this asks for 7 clubs, which makes 22 stacks. It must come
        // before the popup, which is about the surplus.
        Gets("HANDS_Club", Backpack.Size - Backpack.Items.Count + 2);
        Show(ScreenType.InventoryWarningPopup, new InventoryWarningPopupView.InventoryWarningData(() => _callbacks++));
    }

    [Fact]
    public void SellingAllPaysWhatWasPromised()
    {
        // The promised price is read from the button before the tap, since the popup is gone
        // afterwards.
        int expected = Shells + Rig.Sees(Widget("InventoryWarningPopup", "trade_all_btn", "price")).Amount;

        Taps("InventoryWarningPopup", "trade_all_btn");
        Rig.Step(5);

        Assert.Equal((expected, Backpack.Size, 1), (Shells, Backpack.Items.Count, _callbacks));
    }

    [Fact]
    public void NothingIsSoldWhileTheServerIsOutOfReach()
    {
        int shells = Shells;
        Rig.Line.IsCut = true;
        // A request has to fail before the client knows that the line is dead. Only then does the
        // tap meet a client that counts itself offline.
        Rig.Broker.Pub(RequestMapping.questList());
        Rig.PlayUntil(() => !Rig.Get<IConnectionStatusService>().IsOnlineAndHasServerConnection());

        Taps("InventoryWarningPopup", "trade_all_btn");
        Rig.Sees(Widget("Connect"));
        Assert.Equal((shells, 0), (Shells, _callbacks));

        Rig.Line.IsCut = false;
        Taps("InventoryWarningPopup", "trade_all_btn");
        Assert.Equal((Backpack.Size, 1), (Backpack.Items.Count, _callbacks));
    }

    [Theory]
    [InlineData("premium_btn")]
    [InlineData("video_btn")]
    public void WhatIsSentAwayLeavesOnBothSidesThoughTheBackpackCameAnew(string button)
    {
        // Fetches the backpack after the popup was opened, so the popup still refers to the
        // earlier stacks.
        Rig.Send(RequestMapping.inventoryList());

        Taps("InventoryWarningPopup", button);
        WaitForClosing(ScreenType.InventoryWarningPopup);

        Assert.Equal((Backpack.Size, 1), (Backpack.Items.Count, _callbacks));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void ThePopupComesBackFromTheBackpackUntilAllFits()
    {
        SellOneByHand();
        Rig.Sees(Widget("InventoryWarningPopup", Tile));
        // Numbers start at 0, so this says that there is no second tile: one of the two surplus
        // stacks is left.
        Rig.SeesNo(Widget("InventoryWarningPopup", Tile).Number(1));
        Assert.Equal(0, _callbacks);

        SellOneByHand();
        Rig.Step(5);

        Assert.Equal(1, _callbacks);
        Assert.False(Ui.IsAnyScreenOrPopupOpen());
    }

    [Fact]
    public void AScreenOverTheBackpackDoesNotBringThePopupBack()
    {
        Taps("InventoryWarningPopup", "backpack_button");
        Rig.Sees(Widget("Inventory"));

        // Here the backpack is covered and not closed. Closing it, as SellOneByHand does, is what
        // brings the popup back.
        Show(ScreenType.Trader);

        Assert.False(Rig.Shows(ScreenType.InventoryWarningPopup));
    }

    /// <summary>
    /// Needs the popup on the screen and leaves through the close button of the backpack, so it can
    /// be repeated as long as there is a surplus.
    /// </summary>
    private void SellOneByHand()
    {
        Taps("InventoryWarningPopup", "backpack_button");
        Taps("Inventory", "tab_materials");
        Taps("Inventory", Tile);
        Taps("ItemDetailPopup", "sell_btn");
        Taps("Inventory", "close_btn");
    }
}
