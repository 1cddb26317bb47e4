/*
 * Turns the words and locators of agent commands into gestures, queries and text replies for the
 * processors that derive from it. Execute takes the locator type, value and payload from the
 * shared OperationDetails instance and hands them to Answer, where null means that the command
 * belongs to another processor. A gesture looks up its element through the derived GetObject,
 * works out its screen points, logs the step and passes the points to InteractionActionsBase,
 * which starts it. The returned bool tells that the gesture has begun, not that it has ended, and
 * Reply turns it into text.
 */
using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d;

/// <summary>The lines that a processor writes to the step log, as formats.</summary>
public sealed record StepTexts(string Touch, string LongPress, string DragAndDrop, string Scroll)
{
    /// <summary>
    /// Null, the default, makes Ask skip the step log for this question.
    /// </summary>
    public string? IsDisplayed { get; init; }

    public string? IsEnabled { get; init; }
}

/// <summary>The commands that work alike on every kind of element; a processor says how its elements are found.</summary>
public abstract class ElementCommands : Component, IInteractionActions
{
    protected static OperationDetails Command => OperationDetails.Instance;

    protected Vector2 ScreenCentre => World.ScreenSize / 2;

    protected abstract StepTexts Steps { get; }

    private InteractionActionsBase Launcher => RequireComponent<InteractionActionsBase>();

    /// <summary>
    /// A command that fails still counts as handled: Wire.Error is a non-null reply, so this
    /// returns true. False is kept for words that Answer does not know, and then the result is ""
    /// and the array null.
    /// </summary>
    public virtual bool Execute(string eventType, out string result, out byte[]? resultArray)
    {
        string? reply = Answer(eventType, Command.GetLocatorType(), Command.GetLocatorValue(), Command.GetLocatorPayload());
        (result, resultArray) = (reply ?? "", null);
        return reply is not null;
    }

    /// <summary>The first element that the locator names.</summary>
    public abstract IInteractiveObject? GetObject(string? locatorType, string? locatorValue);

    public string GetAttribute(string? locatorType, string? locatorValue, string? attributeName) =>
        GetObject(locatorType, locatorValue) is { } element ? GetAttribute(element, attributeName ?? "") : "";

    /// <summary>Like all gestures, it says whether it has begun.</summary>
    public bool TouchObject(string? locatorType, string? locatorValue) => Press(locatorType, locatorValue, 0, Steps.Touch);

    public bool LongPressObject(string? locatorType, string? locatorValue, string? seconds) =>
        Press(locatorType, locatorValue, Wire.ReadFloat(seconds), Steps.LongPress);

    /// <summary>
    /// Both locators share one type and come as a pair in the locator value. Both centres are found
    /// before anything is logged or started, so if either is missing there is no half-done drag.
    /// </summary>
    public bool DragAndDrop(string? locatorType, string? pairOfValues)
    {
        var (first, second) = Wire.ReadPair(pairOfValues);
        if (CentreOf(locatorType, first) is not { } from || CentreOf(locatorType, second) is not { } to)
            return false;

        LogStep(StringUtils.Format(Steps.DragAndDrop, from, to));
        return Launcher.DragElement(from, to);
    }

    /// <summary>
    /// The size is tested before the search, so 0.5 or -0.5 fails without looking for the element.
    /// The sign is passed on, since Pinch closes the fingers for a negative distance: -3 closes, 3
    /// spreads.
    /// </summary>
    public bool PinchElement(string? locatorType, string? locatorValue, string? distance) =>
        MathF.Abs(Wire.ReadFloat(distance)) >= 1
        && StartOf(locatorType, locatorValue) is { } centre && Launcher.Pinch(centre, Wire.ReadFloat(distance));

    /// <summary>
    /// The payload holds whole scroll units, across and then up, which are converted to pixels
    /// before they are added to the start. A negative second number therefore drags downwards.
    /// </summary>
    public bool ScrollTouchScreenByOffset(string? locatorType, string? locatorValue, string? pairOfOffsets)
    {
        if (StartOf(locatorType, locatorValue) is not { } start)
            return false;

        var (across, up) = Wire.ReadPair(pairOfOffsets);
        var offset = ScrollHelper.ConvertUnitsToPixels(new Vector2(Wire.ReadInt(across), Wire.ReadInt(up)));
        LogStep(StringUtils.Format(Steps.Scroll, start, offset.X, offset.Y));
        return Launcher.DragElement(start, start + offset);
    }

    protected static string Reply(bool hasWorked, string success) => hasWorked ? success : Wire.Error;

    /// <summary>The reply to a command, named without its suffix; none if it is not one of this processor's.</summary>
    protected virtual string? Answer(string word, string? type, string? value, string? payload) => word switch
    {
        "GetCSS" => GetAttribute(type, value, payload),
        "TouchElement" => Reply(TouchObject(type, value), Wire.Touched),
        "LongPressElement" => Reply(LongPressObject(type, value, payload), Wire.Touched),
        "DragAndDrop" => Reply(DragAndDrop(type, value), Wire.Ok),
        "Pinch" => Reply(PinchElement(type, value, payload), Wire.Ok),
        "ScrollObject" => Reply(ScrollTouchScreenByOffset(type, value, payload), Wire.Ok),
        "IsDisplayed" => Ask(type, value, static element => element.IsDisplayed(), Steps.IsDisplayed),
        "IsEnabled" => Ask(type, value, static element => element.IsEnabled(), Steps.IsEnabled),
        _ => null,
    };

    /// <summary>
    /// Position names are worked out here from the centre on the screen; a name that no case
    /// matches, "" included, is left to the element itself.
    /// </summary>
    protected virtual string GetAttribute(IInteractiveObject element, string name) => name switch
    {
        "ID" => element.GetId(),
        "Name" => element.GetName(),
        "X" => Wire.Whole(element.GetScreenCoordinatesForCenterPosition().X),
        "Y" => Wire.Whole(element.GetScreenCoordinatesForCenterPosition().Y),
        _ => element.GetAttribute(name),
    };

    private bool Press(string? type, string? value, float seconds, string step)
    {
        if (GetObject(type, value) is not { } element)
            return false;

        // Fractions are cut off before logging, so the step log shows the very pixel that is
        // pressed: 100.7 is logged and touched as 100.
        var point = Vector2.Truncate(element.GetScreenCoordinatesForCenterPosition());
        LogStep(StringUtils.Format(step, value, point.X, point.Y));
        // Null for an element without a scene object; the touch then goes by its point alone.
        var target = (element as IReturningGameObjectType)?.GetGo();
        return Launcher.TouchElementByCoordinates((int)point.X, (int)point.Y, target, seconds);
    }

    /// <summary>Where a gesture begins: on the element, or in the middle of the screen if the locator is empty.</summary>
    private Vector2? StartOf(string? type, string? value) => value == "" ? ScreenCentre : CentreOf(type, value);

    private Vector2? CentreOf(string? type, string? value) => GetObject(type, value)?.GetScreenCoordinatesForCenterPosition();

    /// <summary>
    /// An element that is not found answers "False", just like one for which the question fails.
    /// The step is logged before the search, so it appears in both cases.
    /// </summary>
    private string Ask(string? type, string? value, Func<IInteractiveObject, bool> question, string? step)
    {
        if (step is not null)
            LogStep(StringUtils.Format(step, value));
        return (GetObject(type, value) is { } element && question(element)).ToString();
    }
}
