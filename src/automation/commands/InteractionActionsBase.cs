using System.Text;
using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d;

/// <summary>The commands without a suffix: points of the screen, elements of either kind, pictures and metrics.</summary>
public sealed class InteractionActionsBase : ElementCommands
{
    private const float ClosedPinchReach = 10;

    /// <summary>Those that were asked for last; a script samples them at each of its steps.</summary>
    private string[]? _metrics;

    protected override StepTexts Steps { get; } = new(
        Touch: "TouchObject\n Object: {0}\nScreen X: {1}, Y: {2}",
        LongPress: "LongPressObject\n Object: {0}\nScreen X: {1}, Y: {2}",
        DragAndDrop: "DragAndDrop\n Start Pos: {0}, End Pos: {1}",
        Scroll: "ScrollByOffset\n StartPoint X: {0}\n deltaX :{1}; deltaY: {2}");

    private InteractionActionsUiCache Ui => RequireComponent<InteractionActionsUiCache>();

    private DataFolder Files => RequireComponent<DataFolder>();

    private AutomationHelper Hand => RequireComponent<AutomationHelper>();

    public override bool Execute(string eventType, out string result, out byte[]? resultArray)
    {
        if (eventType != "GetBase64ScreenshotData")
            return base.Execute(eventType, out result, out resultArray);

        (result, resultArray) = ("", GetBase64StringForScreenshot());
        return true;
    }

    /// <summary>The world is asked first. It also finds widgets by name, but cannot tell where they are.</summary>
    public override IInteractiveObject? GetObject(string? locatorType, string? locatorValue)
    {
        var found = RequireComponent<InteractionActionsGameCache>().GetInteractiveGameObject(locatorType, locatorValue);
        bool isOfTheWorld = found is IReturningGameObjectType inScene
            ? !AutomationHelper.IsWidget(inScene.GetGo())
            : found is not null;
        return isOfTheWorld ? found : Ui.GetObject(locatorType, locatorValue);
    }

    /// <summary>A tap, or a long press. No gesture begins while another holds the slot.</summary>
    public bool TouchElementByCoordinates(int x, int y, GameObject? touchTarget = null, float longPressTime = 0) =>
        Launch([new CustomTouch(0) { Position = new Vector2(x, y) }], Hand.Hold(longPressTime), Wire.Touched, touchTarget);

    public bool DragElement(Vector2 startPointerPosition, Vector2 endPointerPosition)
    {
        float distance = Vector2.Distance(startPointerPosition, endPointerPosition);
        return Launch([Stroke(0, startPointerPosition, endPointerPosition, distance)], Hand.ProcessMove(), Wire.Ok);
    }

    /// <summary>Two fingers spread to a distance on either side of the centre, or close from there if it is negative.</summary>
    public bool Pinch(Vector2 centre, float distance)
    {
        var open = ScrollHelper.ConvertUnitsToPixels(new Vector2(MathF.Abs(distance), 0));
        var closed = new Vector2(ClosedPinchReach, 0);
        var (from, to) = distance < 0 ? (open, closed) : (closed, open);
        CustomTouch[] fingers = [Stroke(0, centre - from, centre - to, open.X), Stroke(1, centre + from, centre + to, open.X)];
        return Launch(fingers, Hand.ProcessMove(), Wire.Ok);
    }

    /// <summary>The point counts from the top left.</summary>
    public bool TouchByCoordinatesInPayload(string? payload)
    {
        var (x, y) = Wire.ReadPair(payload);
        return Touch(Wire.ReadInt(x), (int)World.ScreenSize.Y - Wire.ReadInt(y));
    }

    /// <summary>The point counts from the middle of the screen.</summary>
    public bool TouchOffset(string? payload)
    {
        var (across, up) = Wire.ReadPair(payload);
        var (x, y) = ((int)ScreenCentre.X, (int)ScreenCentre.Y);
        return Touch(x + Wire.ReadInt(across, x), y + Wire.ReadInt(up, y));
    }

    /// <inheritdoc cref="DataFolder.TakeScreenShotAndSave"/>
    public void TakeScreenShotAndSave(string folder = "", string screenshotName = "") =>
        Files.TakeScreenShotAndSave(folder, screenshotName);

    /// <summary>Whatever the name says, the picture travels as it is.</summary>
    public byte[]? GetBase64StringForScreenshot(string folder = "", string screenshotName = "")
    {
        LogStep("Start generating screenshot byte array", FilterGroup.PerformanceFilter);
        if (Files.Read(DataFolder.PathOfScreenshot(folder, screenshotName)) is not { } picture)
            return null;

        LogStep("Stop generating screenshot byte array", FilterGroup.PerformanceFilter);
        return [.. picture, .. Encoding.UTF8.GetBytes(Wire.EndOfPicture)];
    }

    public string GetCustomData(string[] settings) => new CustomDataCommands(this).Answer(settings, _metrics);

    /// <summary>As in "FPS=60;MESHES_COUNT=12;".</summary>
    public string GetPerfMetricsList(string[] metricsArr) => string.Concat(
        ReportsHelper.Instance(RequireComponent<PerformanceMetricsProvider>()).GetPerformanceMetrics(metricsArr)
            .Select(metric => $"{metric.Key}={metric.Value};"));

    /// <inheritdoc cref="GetPerfMetricsList"/>
    public string GetPerformanceMetrics(string[] metrics) => GetPerfMetricsList(metrics);

    protected override string? Answer(string word, string? type, string? value, string? payload) => word switch
    {
        "Status" => Wire.Touched,
        "Path" => Reply(TouchByCoordinatesInPayload(payload), Wire.Touched),
        "MoveTo" => Reply(TouchOffset(payload), Wire.Touched),
        "Scroll" => Reply(ScrollTouchScreenByOffset(type, value, payload), Wire.Ok),
        "TakeScreenshot" => TakeScreenshot(),
        "GetMemory" => GetMemory(Wire.ReadList(payload)),
        "GetCustomData" => GetCustomData(Wire.ReadList(payload)),
        _ => Ui.AnswerOnText(word, type, value, payload) ?? base.Answer(word, type, value, payload),
    };

    private static CustomTouch Stroke(int finger, Vector2 from, Vector2 to, float distance) =>
        new(finger) { Position = from, MoveEndposition = to, MovesCount = (int)ScrollHelper.ExpectedNumberOfFrames(distance) };

    private bool Launch(CustomTouch[] touches, IEnumerator<Wait> whileDown, string reply, GameObject? target = null) =>
        CoroutineController.Instance.StartCoroutine(this, Perform(touches, whileDown, target), reply);

    /// <summary>The table changes only once the slot has taken the gesture, so a refused one disturbs nothing.</summary>
    private IEnumerator<Wait> Perform(CustomTouch[] touches, IEnumerator<Wait> whileDown, GameObject? target)
    {
        (CustomInputManager.Instance.Touches, CustomInputManager.Instance.TouchTarget) = (touches, target);
        yield return Wait.For(Hand.ProcessDown());
        yield return Wait.For(whileDown);
        yield return Wait.For(Hand.ProcessUp());
    }

    private bool Touch(int x, int y)
    {
        LogStep($"Touch\n Screen deltaX: {x}, deltaY: {y}");
        return TouchElementByCoordinates(x, y);
    }

    private string TakeScreenshot()
    {
        TakeScreenShotAndSave();
        return Wire.Ok;
    }

    private string GetMemory(string[] metrics)
    {
        string values = GetPerfMetricsList(metrics);
        if (metrics.Length > 0)
            _metrics = metrics;
        return values;
    }
}
