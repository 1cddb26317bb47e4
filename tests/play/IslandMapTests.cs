/*
 * Plays on the island map with a veteran's saved game: popups, zooming and dragging, and buying
 * water. Each test hands its steps to Playthrough, which starts the game, runs them and quits. The
 * purchase test does so twice on the same data folder, so its second sitting sees only what was
 * saved.
 */
using static ORV.Tests.OnTheMap;

namespace ORV.Tests.Play;

public sealed class IslandMapTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so no test sees what another has changed in the
    /// game.
    /// </summary>
    private readonly Playthrough _veteran = new();

    public void Dispose() => _veteran.Dispose();

    [Fact]
    public void PopupsOpenAndCloseAgain() => _veteran.Play(player =>
    {
        player.Taps(NewStage);
        Assert.NotEmpty(player.Sees(StageReward).Text);
        player.Taps(CloseStage);
        player.SeesNo(StagePopup);

        player.Taps(Water);
        player.Sees(WaterPopup.Saying("Next drop in"));
        player.Taps(CloseWater);
        player.SeesNo(WaterPopup);

        player.Taps(Water);
        player.Sees(WaterPopup);
        // This tap lands away from the popup's close button and must close it too.
        player.Taps(new Vector2(20, 20));
        player.SeesNo(WaterPopup);
    });

    [Fact]
    public void TheMapZoomsWithTwoFingersAndFollowsOne() => _veteran.Play(player =>
    {
        // The distance between two things fixed to the map serves as the measure of its zoom.
        float atFirst = Spacing();
        player.Pinches(-200);
        Assert.InRange(Spacing(), atFirst * 0.5f, atFirst * 0.95f);
        player.Pinches(200);
        player.SeesNo(Camp);

        var before = player.Sees(Figure).Centre;
        player.Drags(right: -100, up: -50);
        // A drag by (-100, -50) keeps X at twice Y: if the figure ends at (-160, -80), then -160 -
        // 2 * -80 is 0, however far the map has coasted.
        var way = player.Sees(Figure).Centre - before;

        // The map coasts on after the finger has gone, so only the direction is exact.
        Assert.True(way.X <= -100 && Math.Abs(way.X - 2 * way.Y) < 10, $"The figure has gone {way}.");
        player.SeesNo(StagePopup);

        float Spacing() => Vector2.Distance(player.Sees(Camp).Centre, player.Sees(Figure).Centre);
    });

    [Fact]
    public void BoughtWaterIsStillThereAtTheNextStart()
    {
        // Declared outside the first sitting so that the second can compare with them.
        int gemsLeft = 0, water = 0;
        _veteran.Play(player =>
        {
            int gems = player.Sees(Gems).Amount;
            player.Taps(Water);
            gemsLeft = gems - player.Sees(RefillPrice).Amount;
            water = player.Sees(WaterInBarrel).Amount + player.Sees(RefillAmount).Amount;
            player.Taps(Refill);
            player.Sees(Gems.Saying($"{gemsLeft}"));
            player.Sees(Water.Saying($"{water}"));
        });
        _veteran.Play(player =>
        {
            Assert.Equal(gemsLeft, player.Sees(Gems).Amount);
            Assert.Equal(water, player.Sees(Water).Amount);
        });
    }
}
