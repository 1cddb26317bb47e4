using System.Text;
using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d;

/// <summary>The commands without a suffix: points of the screen, elements of either kind, pictures and metrics.</summary>
public sealed partial class InteractionActionsBase : ElementCommands
{
    /// <summary>Those that were asked for last; a script samples them at each of its steps.</summary>
    private string[]? _metrics;

    protected override StepTexts Steps { get; } = new(
        Touch: "TouchObject\n Object: {0}\nScreen X: {1}, Y: {2}",
        LongPress: "LongPressObject\n Object: {0}\nScreen X: {1}, Y: {2}",
        DragAndDrop: "DragAndDrop\n Start Pos: {0}, End Pos: {1}",
        Scroll: "ScrollByOffset\n StartPoint X: {0}\n deltaX :{1}; deltaY: {2}");

    private InteractionActionsUiCache Ui => RequireComponent<InteractionActionsUiCache>();

    private DataFolder Files => RequireComponent<DataFolder>();

    public override byte[]? Execute(OperationDetails command)
    {
        if (command.Event == "GetBase64ScreenshotData")
            return GetScreenshotBytes();
        return Answer(command.Event!, command.Locator, command.Payload) is { } text ? Wire.Frame(text) : null;
    }

    /// <summary>The world is asked first. It also finds widgets by name, but cannot tell where they are.</summary>
    public override IInteractiveObject? GetObject(Locator locator) =>
        RequireComponent<InteractionActionsGameCache>().GetObject(locator) switch
        {
            null => Ui.GetObject(locator),
            SceneElement found when AutomationHelper.IsWidget(found.Go) => Ui.GetObject(locator),
            var found => found,
        };

    private string? Answer(string word, Locator locator, string? payload) => word switch
    {
        "Status" => Wire.Touched,
        "Path" => TouchFromTopLeft(Wire.ReadPair(payload)),
        "MoveTo" => TouchOffset(Wire.ReadPair(payload)),
        "Scroll" => ActOnElement("ScrollObject", locator, payload),
        "GetText" => Ui.GetElementText(locator),
        "SetText" => Ui.SendKeys(locator, payload),
        "TakeScreenshot" => Done(() => Files.TakeScreenShotAndSave()),
        "GetMemory" => GetMemory(Wire.ReadList(payload)),
        "GetCustomData" => GetCustomData(Wire.ReadList(payload)),
        _ => ActOnElement(word, locator, payload),
    };

    private string TouchFromTopLeft((string X, string Y) point) =>
        Touch(new Vector2(Wire.ReadInt(point.X), World.ScreenSize.Y - Wire.ReadInt(point.Y)));

    private string TouchOffset((string X, string Y) offset)
    {
        var centre = Vector2.Truncate(ScreenCentre);
        return Touch(centre + new Vector2(Wire.ReadInt(offset.X, (int)centre.X), Wire.ReadInt(offset.Y, (int)centre.Y)));
    }

    private string Touch(Vector2 point)
    {
        LogStep($"Touch\n Screen deltaX: {point.X}, deltaY: {point.Y}");
        return Reply(Fingers.TouchElementByCoordinates(point), Wire.Touched);
    }

    private string GetMemory(string[] metrics)
    {
        string values = RequireComponent<PerformanceMetricsProvider>().GetPerfMetricsList(metrics);
        if (metrics.Length > 0)
            _metrics = metrics;
        return values;
    }

    /// <summary>Whatever the command's name says, the picture travels as it is.</summary>
    private byte[] GetScreenshotBytes()
    {
        LogStep("Start generating screenshot byte array", FilterGroup.PerformanceFilter);
        if (Files.Read(DataFolder.DefaultScreenshot) is not { } picture)
            return Wire.Frame("");

        LogStep("Stop generating screenshot byte array", FilterGroup.PerformanceFilter);
        return [.. picture, .. Encoding.UTF8.GetBytes(Wire.EndOfPicture)];
    }

    private static string Done(Action action)
    {
        action();
        return Wire.Ok;
    }
}
