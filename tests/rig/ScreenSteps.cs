namespace ORV.Tests;

/// <summary>What the tests of screens do with a game.</summary>
public static class ScreenSteps
{
    /// <summary>Shows a screen and gives its view once it is there.</summary>
    public static T Open<T>(this TestGame game, ScreenType screen, object? viewData = null)
        where T : Component
    {
        game.Get<UiService>().Show(screen, viewData);
        game.StepUntil(() => game.Shows(screen));
        return game.ViewOf<T>(screen);
    }

    public static bool Shows(this TestGame game, ScreenType screen) => game.Get<UiService>().IsVisible(screen);

    public static T ViewOf<T>(this TestGame game, ScreenType screen)
        where T : Component => game.Get<UiService>().GetLoadedBaseView<T>(screen)!;

    /// <summary>With a real finger, so that whatever lies over the widget gets the tap instead.</summary>
    public static void Click(this TestGame game, Component widget)
    {
        game.Step();
        game.World.Input.Tap(((RectTransform)widget.Transform).ScreenRect.Center);
        game.Step(2);
    }
}
