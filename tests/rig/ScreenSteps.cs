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

    /// <summary>The frames that keep a click from being the second half of a double-click.</summary>
    public static int PauseBefore(this World world, Vector2 click)
    {
        Button? ButtonAt(Vector2 point) => world.Widgets.HitTest(point).OrNull()?.GetComponentInParent<Button>();

        return world.Events.GetPointer(Input.MouseFinger)?.PressPosition is { } last
            && (Vector2.Distance(last, click) < world.Events.DragThreshold
                || (ButtonAt(click) is { } button && button == ButtonAt(last))) ? 20 : 0;
    }

    public static bool Shows(this TestGame game, ScreenType screen) => game.Get<UiService>().IsVisible(screen);

    public static T ViewOf<T>(this TestGame game, ScreenType screen)
        where T : Component => game.Get<UiService>().GetLoadedBaseView<T>(screen)!;

    /// <summary>
    /// With a real finger, so that whatever lies over the widget gets the tap instead. No two are a double-click.
    /// </summary>
    public static void Click(this TestGame game, Component widget)
    {
        game.Step(1 + game.World.PauseBefore(((RectTransform)widget.Transform).ScreenRect.Center));
        game.World.Input.Tap(((RectTransform)widget.Transform).ScreenRect.Center);
        game.Step(2);
    }
}
