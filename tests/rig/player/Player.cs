using UIAutomation.Engine3d;
using UIAutomation.Engine3d.ext;

namespace ORV.Tests;

/// <summary>
/// Somebody who plays the game with eyes and fingers. Each step waits until it makes sense, so no test ever sleeps.
/// A story that is told to a player runs on the <see cref="Rig"/> and in a window alike.
/// </summary>
public abstract class Player
{
    private const int MostDrags = 20;
    private const int MostTapsOnOneWay = 400;
    private const int MostGlancesAtAScript = 900;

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

    /// <summary>The same without waiting for calm, which a battle never has.</summary>
    public void TapsAtOnce(Vector2 point) => Step($"tap at {point}", () => Touch(point));

    /// <summary>Taps whenever the element shows, without waiting for calm, until the other is there.</summary>
    public void KeepsTapping(Element element, Element until) => Step($"tap {element} until {until} shows", () => WaitWhile(() =>
    {
        if (Look(until) is not null)
            return null;
        if (Look(element) is { } sight)
            Touch(sight.Centre);
        return "It has not shown.";
    }));

    /// <summary>Drags the island map to a stage and taps its marker.</summary>
    /// <param name="whenHeldUp">Closes what has come up over the map by itself, if there is anything.</param>
    public void PicksStage(int stageId, Action? whenHeldUp = null)
    {
        Sees(OnTheMap.Water);
        for (int drags = 0; drags < MostDrags; drags++)
        {
            string[] marker = AskGuide("marker_of", $"{stageId}").Split(' ');
            var point = new Vector2(Wire.ReadFloat(marker[1]), Wire.ReadFloat(marker[2]));
            if (marker[0] == StageGuide.OutOfView)
            {
                whenHeldUp?.Invoke();
                Drags((int)point.X, (int)point.Y);
                continue;
            }

            LetWalk();
            Taps(point);
            return;
        }
        throw new PlayFault($"The map cannot be dragged to stage {stageId}. Open are: {string.Join(", ", OpenScreens())}.");
    }

    /// <summary>From the middle of the screen by so many pixels.</summary>
    public void Drags(int right, int up) => Step($"drag by {right}, {up}", () =>
    {
        WaitWhile(Unrest);
        Drag(right, up);
    });

    /// <summary>The places of the stage that have uses left, nearest first, as goals for <see cref="WalksTo"/>.</summary>
    public string[] Places() => AskGuide("places").Split(';', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Taps the ground along the way, until the goal's button shows or, if it has none, the goal is at hand.</summary>
    /// <param name="goal">The name of an object, which means the nearest, or one of <see cref="Places"/>.</param>
    /// <param name="whenHeldUp">Deals with a battle or a popup on the way. Without it, the walk ends there.</param>
    /// <param name="opens">Something that the goal opens, which ends the walk as well.</param>
    /// <returns>Where the button is, if one has been reached.</returns>
    public Vector2? WalksTo(string goal, Action? whenHeldUp = null, Element? opens = null) =>
        Step<Vector2?>($"walk to {goal}", () =>
        {
            var (wasPlace, isClicked) = (IsPlace(goal), false);
            for (int taps = 0; taps < MostTapsOnOneWay; taps++)
            {
                switch (AskGuide("way_to", goal).Split(' '))
                {
                    case [StageGuide.AtButton, var x, var y]:
                        return new Vector2(Wire.ReadFloat(x), Wire.ReadFloat(y));
                    case [StageGuide.OnTheWay or StageGuide.NoWay or StageGuide.Gone, ..] when wasPlace && !IsPlace(goal):
                    case [StageGuide.Arrived]:
                    case [StageGuide.HeldUp] when whenHeldUp is null || Shows(opens):
                    case [StageGuide.HeldUp] when isClicked && Look(InABattle.Start) is null:
                        return null;
                    case [StageGuide.HeldUp]:
                        // What the click opened was a battle, which is no answer of the goal's.
                        isClicked = false;
                        whenHeldUp();
                        break;
                    case [StageGuide.OnTheWay or StageGuide.AtThing, var x, var y] way:
                        isClicked = way[0] == StageGuide.AtThing;
                        Touch(new Vector2(Wire.ReadFloat(x), Wire.ReadFloat(y)));
                        break;
                }
                LetWalk();
            }
            throw new PlayFault($"{MostTapsOnOneWay} taps have not led to {goal}. The last advice: {AskGuide("way_to", goal)}. "
                + $"Open are: {string.Join(", ", OpenScreens())}.");
        });

    /// <summary>Walks to a place and presses its button once.</summary>
    /// <param name="opens">What the place opens, if that keeps the player from walking on.</param>
    public void Uses(string place, Action? whenHeldUp = null, Element? opens = null) => Step($"use {place}", () =>
    {
        // The button moves with the camera, so it is pressed only once the walk has run out.
        Vector2? before, button = null;
        do
        {
            before = button;
            button = WalksTo(place, whenHeldUp, opens);
            if (button is not null && button != before)
                LetWalk();

            // A tap on the way may have landed on the place itself, which the player then uses.
            if (Shows(opens) || !IsPlace(place))
                return;
            if (button is null)
                throw new PlayFault($"Something has held up the walk to {place}.");
        }
        while (button != before);
        Touch(button.Value);
    });

    /// <summary>Does what a script asks: reads dialogs and bubbles, clicks where the pointer is, and walks there.</summary>
    /// <param name="whenLeftAlone">Called whenever nothing is asked: deals with a battle or a popup, if there is one.</param>
    /// <param name="watch">Hears each new line of the result just before its first click.</param>
    /// <returns>What was read and clicked, in order: a dialog's words, a widget's name, "ground", "place" or "map".</returns>
    public List<string> Obeys(Func<bool> until, Action? whenLeftAlone = null, Action<string>? watch = null)
    {
        List<string> done = [];
        string before = "";
        for (int glances = 0; !until(); glances++)
        {
            if (glances == MostGlancesAtAScript)
            {
                throw new PlayFault(
                    $"Stuck at '{before}' after: {string.Join(" / ", done)}. Open are: {string.Join(", ", OpenScreens())}.");
            }

            // Only what two glances find in the same place is clicked, except for the ground, which moves with the walk.
            string asked = AskGuide("asked_for");
            if (asked.Split(' ', 4) is [ScriptGuide.Click, var x, var y, var what]
                && (asked == before || what == ScriptGuide.Ground))
            {
                if (done.LastOrDefault() != what)
                {
                    done.Add(what);
                    watch?.Invoke(what);
                }

                Step($"obey at {what}", () => Touch(new Vector2(Wire.ReadFloat(x), Wire.ReadFloat(y))));
            }
            else if (asked == ScriptGuide.Nothing)
            {
                whenLeftAlone?.Invoke();
            }

            before = asked;
            LetWalk();
        }
        return done;
    }

    /// <summary>How the element looks right now; none if it is not displayed.</summary>
    public Sight? Look(Element element) => LookFor(element).FirstOrDefault();

    /// <summary>The same for several at one glance, without those that are not displayed.</summary>
    public abstract IEnumerable<Sight> LookFor(params IEnumerable<Element> elements);

    /// <summary>One that has uses left.</summary>
    private bool IsPlace(string name) => Places().Any(it => it == name || it.StartsWith($"{name}#"));

    protected abstract IEnumerable<string> OpenScreens();

    /// <summary>What the game is busy with; none when it is at rest.</summary>
    protected abstract string? BusyWith();

    /// <summary>The path of the widget that a finger would meet there.</summary>
    protected abstract string WidgetAt(Vector2 point);

    protected abstract string AskGuide(params string[] question);

    /// <summary>Lets the time of a few steps pass.</summary>
    protected abstract void LetWalk();

    protected abstract void Touch(Vector2 point);

    protected abstract void Drag(int right, int up);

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

    private bool Shows(Element? element) => element is not null && Look(element) is not null;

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
