/*
 * Checks the popup that sells water on the island map: price, refusal, countdown and the ways to
 * close it. Each test enters a map game of its own and opens the popup by clicking the water
 * counter. Purchases go to the local server, and the recorded request paths show what was sent.
 */
using ORV.Tests.Map;

namespace ORV.Tests.Screens;

/// <summary>Buying water on the island map, from the local server.</summary>
public sealed class WaterPopupTests : IDisposable
{
    private const string Refill = "/character/buyRefillWater";

    private readonly MapGame _map = new MapGame().Enter();

    private Rig Game => _map.Game;

    private CurrencyHudView Counter => _map.Find<IslandMapHudView>().WaterHud;

    public void Dispose() => _map.Dispose();

    [Fact]
    public void EachRefillCostsWhatItSaysAndTheServerKeepsIt()
    {
        var (water, gems) = (_map.Character.Water, _map.Character.Premium);
        for (int refill = 0; refill < 2; refill++)
        {
            var popup = Open();
            // The price is read from the popup each time, so the second refill may cost something
            // else than the first.
            gems -= int.Parse(popup.PremiumCostText.Value);
            water += Game.Models.Get<BalancingModel>().PremiumWaterRefill;
            Game.Click(popup.PremiumButton);
            _map.Settle();
            Assert.False(_map.Ui.IsVisible(ScreenType.WaterPopup));
        }

        Assert.Equal([Refill, Refill], _map.Line.Paths);
        (_map.Character.Water, _map.Character.Premium) = (0, 0);
        Game.Broker.Pub(RequestMapping.characterLoad());
        _map.Settle();
        // Gives the counter time to count up to the loaded amount.
        Game.Step(80);
        Assert.Equal((water, gems), (Counter.GetShownValue(), _map.Character.Premium));
    }

    [Fact]
    public void WithTooFewGemsItStaysOpenAndSendsNothing()
    {
        // One gem is too few for the price, so a second popup appears and has to be closed before
        // the first can be judged.
        _map.Character.Premium = 1;

        Game.Click(Open().PremiumButton);
        Game.Taps(Element.Widget("NotEnoughPremiumPopup", "close_btn"));
        _map.Settle();

        Assert.True(_map.Ui.IsVisible(ScreenType.WaterPopup));
        Assert.Equal(1, _map.Character.Premium);
        Assert.Empty(_map.Line.Paths);
    }

    /// <summary>Large windows have their cross right over the counter.</summary>
    [Theory]
    [InlineData(40, false)]
    [InlineData(100, true)]
    public void OneClickTooManyOnACrossOffersNoWater(int framesAfter, bool offers)
    {
        // The place is kept as coordinates, because the second tap must land there after the cross
        // has gone.
        var cross = Game.Open<InventoryView>(ScreenType.Inventory).CloseButton.RectTransform.ScreenRect.Center;
        _map.Input.Hover(cross);
        Game.Step(60);

        _map.Input.Tap(cross);
        Game.Step(framesAfter);
        _map.Input.Tap(cross);
        Game.Step(10);

        Assert.Equal((false, offers), (Game.Shows(ScreenType.Inventory), Game.Shows(ScreenType.WaterPopup)));
    }

    [Fact]
    public void ItCountsDownOnlyBelowTheLimit()
    {
        var currencies = Game.Get<CurrencyService>();
        var popup = Open();
        // Moves the last refill into the past, so that time has visibly run off the countdown.
        _map.Character.WaterLastUpdate -= 100;
        Game.Step();
        Assert.InRange(popup.WaterSlider.Value - currencies.GetRemainingWaterRefillTime(), 0, 5);
        // 125 seconds read as 02:05. The format has no hours, so a full hour would read as 00:00.
        Assert.Equal($@"{TimeSpan.FromSeconds(popup.WaterSlider.Value):mm\:ss}", popup.TimerText.Value);
        Assert.Equal((true, false), (popup.CountdownGroup.ActiveSelf, popup.LimitReachedGroup.ActiveSelf));

        // Adding a whole limit reaches it whatever the amount held before.
        currencies.AddWater(currencies.GetWaterLimit());
        Game.Step();
        Assert.Equal((false, true), (popup.CountdownGroup.ActiveSelf, popup.LimitReachedGroup.ActiveSelf));
        Assert.Equal(1, popup.WaterSlider.NormalizedValue);
    }

    [Fact]
    public void OnlyTheCrossAndATapBesideItCloseIt()
    {
        Game.Click(Open().WaterLabel);
        Assert.True(_map.Ui.IsVisible(ScreenType.WaterPopup));

        Game.Click(_map.Find<WaterPopupView>().CloseButton);
        Assert.False(_map.Ui.IsVisible(ScreenType.WaterPopup));

        Open();
        // A point outside the popup, in contrast to the label inside it, which leaves it open.
        _map.Input.Tap(new Vector2(300, 540));
        Game.Step(2);
        Assert.False(_map.Ui.IsVisible(ScreenType.WaterPopup));
    }

    /// <summary>
    /// Finds the view anew each time, once the click is settled and twenty more frames have passed.
    /// </summary>
    private WaterPopupView Open()
    {
        Game.Click(Counter);
        _map.Settle();
        Game.Step(20);
        return _map.Find<WaterPopupView>();
    }
}
