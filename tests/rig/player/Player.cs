namespace ORV.Tests;

/// <summary>
/// Somebody who plays the game with eyes and fingers. Each step waits until it makes sense, so no test ever sleeps.
/// A story that is told to a player runs on the <see cref="Rig"/> and in a window alike.
/// </summary>
public abstract class Player
{
    /// <summary>Waits until the element is on the screen and all has come to rest.</summary>
    public Sight Sees(Element element) => Step($"see {element}", () => WaitFor(element, toTouch: false));

    public void SeesNo(Element element) => Step($"see no {element}", () =>
        WaitWhile(() => Unrest() ?? (Look(element) is { } sight ? $"It is still there: {sight}." : null)));

    /// <summary>Waits until the element stands still, is enabled and has nothing in front of it.</summary>
    public void Taps(Element element) => Step($"tap {element}", () => Touch(element, WaitFor(element, toTouch: true)));

    /// <summary>Taps a point, in pixels from the bottom left, whatever is there.</summary>
    public void Taps(Vector2 point) => Step($"tap at {point}", () =>
    {
        WaitWhile(Unrest);
        Touch(point);
    });

    /// <summary>How the element looks right now; none if it is not displayed.</summary>
    public abstract Sight? Look(Element element);

    protected abstract IEnumerable<string> OpenScreens();

    /// <summary>What the game is busy with; none when it is at rest.</summary>
    protected abstract string? BusyWith();

    /// <summary>The path of the widget that a finger would meet there.</summary>
    protected abstract string WidgetAt(Vector2 point);

    protected abstract void Touch(Vector2 point);

    protected virtual void Touch(Element element, Sight sight) => Touch(sight.Centre);

    /// <summary>The obstacle that remains when patience is over becomes the test's message.</summary>
    protected abstract void WaitWhile(Func<string?> findObstacle);

    protected abstract T Step<T>(string what, Func<T> act);

    protected void Step(string what, Action act) => Step(what, () =>
    {
        act();
        return true;
    });

    protected string? Unrest() => BusyWith() is { } what ? $"The game is still {what}." : null;

    /// <summary>An element stands still when two looks in a row find it in the same place.</summary>
    private Sight WaitFor(Element element, bool toTouch)
    {
        Sight? before = null, now = null;
        WaitWhile(() =>
        {
            string? unrest = Unrest();
            (before, now) = (now, unrest is null ? Look(element) : null);
            return unrest ?? now switch
            {
                null => $"It is not displayed. Open are: {string.Join(", ", OpenScreens())}.",
                _ when now.Centre != before?.Centre => $"It does not stand still: {now}.",
                _ => toTouch ? Hindrance(element, now) : null,
            };
        });
        return now!;
    }

    /// <summary>An object of the world that is displayed has no widget in front of it.</summary>
    private string? Hindrance(Element element, Sight sight)
    {
        if (!sight.IsEnabled)
            return $"It is disabled: {sight}.";
        if (!element.IsWidget)
            return null;

        string met = WidgetAt(sight.Centre);
        return met.Split('/').Contains(sight.Name) ? null : $"A finger on it meets '{met}' instead: {sight}.";
    }
}
