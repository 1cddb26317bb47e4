/*
 * Tests the loading bar and the transition cover with the world's clock factor at zero, set by the
 * constructor before each test. Whatever still moves when frames are stepped thus does not depend
 * on game time.
 */
using static ORV.Services.SystemService;

namespace ORV.Tests.Screens;

/// <summary>What covers the switch between two game states, during which the engine's time stands still.</summary>
public sealed class LoadingTests : IDisposable
{
    private readonly TestGame _game = new TestGame().LoadConfiguration();

    public LoadingTests() => _game.World.Clock.SetFactor("test", 0);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ProgressAddsUpToAFullBarAndStartsAnewWithEachShowing()
    {
        var view = _game.Open<LoadingView>(ScreenType.Loading);
        _game.Broker.Pub(new LoadingProgressMessage("Rowing", 0.7f));
        _game.Broker.Pub(new LoadingProgressMessage("Landing", 0.7f));
        // Two steps of 0.7 would make 1.4, but the bar stops at 1; the text is that of the newest
        // message.
        Assert.Equal((1, "Landing"), (view.ProgresSlider.Value, view.ProgressText.Value));

        _game.Open<LoadingView>(ScreenType.Loading);
        _game.Broker.Pub(new LoadingProgressMessage("Rowing", 0.25f));

        Assert.Equal(0.25f, view.ProgresSlider.Value);
    }

    [Fact]
    public void EachFadeReportsItsEndOnceAndOnlyTheCoverKeepsFingersAway()
    {
        List<string> ends = [];
        // Opened without a callback first, because Note needs the view in order to read its
        // opacity.
        var view = _game.Open<LoadingTransitionView>(ScreenType.LoadingTransition);
        void Note() => ends.Add($"opacity {view.FullScreenOverlay.Alpha:0}");

        _game.Open<LoadingTransitionView>(ScreenType.LoadingTransition, new LoadingTransitionView.ScreenData(Note));
        _game.Step(60);
        Assert.NotNull(_game.World.Widgets.HitTest(Vector2.One));

        _game.Open<LoadingTransitionView>(ScreenType.LoadingTransition);
        _game.Step(60);
        view.FadeOut(Note);
        _game.Step(60);

        // The second opening passes no callback, so a Note kept from the first would show up here
        // as a third entry.
        Assert.Equal(["opacity 1", "opacity 0"], ends);
        Assert.Null(_game.World.Widgets.HitTest(Vector2.One));
    }
}
