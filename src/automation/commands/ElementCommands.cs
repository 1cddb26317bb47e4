using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d;

/// <summary>The lines that a processor writes to the step log, as formats.</summary>
public sealed record StepTexts(string Touch, string LongPress, string DragAndDrop, string Scroll)
{
    public string? IsDisplayed { get; init; }

    public string? IsEnabled { get; init; }
}

/// <summary>The commands that work alike on every kind of element; a processor says how its elements are found.</summary>
public abstract class ElementCommands : Component, IInteractionActions
{
    protected CustomInputModule Fingers => RequireComponent<CustomInputModule>();

    protected Vector2 ScreenCentre => World.ScreenSize / 2;

    protected abstract StepTexts Steps { get; }

    public abstract byte[]? Execute(OperationDetails command);

    /// <summary>The first element that the locator names.</summary>
    public abstract IInteractiveObject? GetObject(Locator locator);

    /// <summary>The reply to a command, named without its suffix; none if it is not one of these.</summary>
    protected string? ActOnElement(string word, Locator locator, string? payload) => word switch
    {
        "GetCSS" => GetObject(locator) is { } element ? GetAttribute(element, payload ?? "") : "",
        "TouchElement" => Press(locator, 0, Steps.Touch),
        "LongPressElement" => Press(locator, Wire.ReadFloat(payload), Steps.LongPress),
        "DragAndDrop" => DragAndDrop(locator),
        "Pinch" => Pinch(locator, Wire.ReadFloat(payload)),
        "ScrollObject" => Scroll(locator, payload),
        "IsDisplayed" => Ask(locator, static element => element.IsDisplayed(), Steps.IsDisplayed),
        "IsEnabled" => Ask(locator, static element => element.IsEnabled(), Steps.IsEnabled),
        _ => null,
    };

    protected virtual string GetAttribute(IInteractiveObject element, string name) => name switch
    {
        "ID" => element.Id,
        "Name" => element.Name,
        "X" => Wire.Whole(element.Centre.X),
        "Y" => Wire.Whole(element.Centre.Y),
        _ => element.GetAttribute(name),
    };

    protected static string Reply(bool hasWorked, string success) => hasWorked ? success : Wire.Error;

    private string Press(Locator locator, float seconds, string step)
    {
        if (GetObject(locator) is not { } element)
            return Wire.Error;

        var point = Vector2.Truncate(element.Centre);
        LogStep(string.Format(step, locator.Value, point.X, point.Y));
        return Reply(Fingers.TouchElementByCoordinates(point, seconds), Wire.Touched);
    }

    private string DragAndDrop(Locator both)
    {
        var (first, second) = Wire.ReadPair(both.Value);
        if (GetObject(both with { Value = first }) is not { } from || GetObject(both with { Value = second }) is not { } to)
            return Wire.Error;

        LogStep(string.Format(Steps.DragAndDrop, from.Centre, to.Centre));
        return Reply(Fingers.DragElement(from.Centre, to.Centre), Wire.Ok);
    }

    private string Pinch(Locator locator, float distance) =>
        Reply(MathF.Abs(distance) >= 1 && StartOf(locator) is { } centre && Fingers.Pinch(centre, distance), Wire.Ok);

    private string Scroll(Locator locator, string? payload)
    {
        if (StartOf(locator) is not { } start)
            return Wire.Error;

        var (across, up) = Wire.ReadPair(payload);
        var offset = ScrollHelper.ConvertUnitsToPixels(new Vector2(Wire.ReadInt(across), Wire.ReadInt(up)));
        LogStep(string.Format(Steps.Scroll, start, offset.X, offset.Y));
        return Reply(Fingers.DragElement(start, start + offset), Wire.Ok);
    }

    /// <summary>Where a gesture begins: on the element, or in the middle of the screen if the locator is empty.</summary>
    private Vector2? StartOf(Locator locator) => locator.Value == "" ? ScreenCentre : GetObject(locator)?.Centre;

    private string Ask(Locator locator, Func<IInteractiveObject, bool> question, string? step)
    {
        if (step is not null)
            LogStep(string.Format(step, locator.Value));
        return (GetObject(locator) is { } element && question(element)).ToString();
    }
}
