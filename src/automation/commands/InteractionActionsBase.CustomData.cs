/*
 * Answers requests that concern the app and the device rather than an element: engine test
 * scripts, settings, files, debug logs and device figures. GetCustomData picks one case by the
 * first item and reads the further items as that case needs them. Whatever it does not know goes
 * to the extension's data provider, and a fake point is first moved here and then reported there
 * as well.
 */
using UIAutomation.Engine3d.ext;
using UIAutomation.Engine3d.Reports;
using UIAutomation.TestModule;

namespace UIAutomation.Engine3d;

// The sub-commands of "GetCustomData": the first item of the list names one, the others are its arguments.
public sealed partial class InteractionActionsBase
{
    private TestRunner Runner => RequireComponent<TestRunner>();

    private string GetCustomData(string[] items)
    {
        // Stops the command with an exception when an argument is missing: ["setproperty",
        // "quality"] lacks item 2. An empty list already fails at item 0.
        string Item(int index) => index < items.Length
            ? items[index]
            : throw new FormatException($"The list [{string.Join(',', items)}] lacks item {index}.");

        // Names are matched with their case. An unknown property and a screenshot that cannot be
        // read both give "" instead of an error.
        return Item(0) switch
        {
            "RunEngineScript" => Done(() => Runner.StartPrimaryTest(EngineTestScript.Find(Item(1)), _metrics)),
            "GetEngineScriptStatus" => Runner.GetStatus(),
            "GetEngineScriptResults" => RequireComponent<EngineLogsReport>().ToXml(),
            "getproperty" => Item(1) == "persistent_path" ? Files.Root : "",
            "setproperty" => Done(() => GameSettings.Set(Item(1), Item(2))),
            "getfilenamesfromfolder" => string.Join(',', Files.List(Item(1))),
            "getscreenshot" => Convert.ToBase64String(Files.Read(Item(1)) ?? []),
            "takescreenshot" => Done(() => Files.TakeScreenShotAndSave(Item(1), Item(2))),
            "deletefolderinDataPath" => Done(() => Array.ForEach(Files.List(Item(1)), File.Delete)),
            "getdebuginfo" => GetDebugInfo(),
            "get_device_info" => GetDeviceInfo(Item(1)),
            "set_fake_point" => SetFakePoint(Item(1), Item(2), items),
            _ => AskExtension(items),
        };
    }

    private static string GetDebugInfo() =>
        AutomationLogger.LoggerEnabled ? string.Concat(AutomationLogger.Logs.Select(entry => $"{entry.LogString}\n")) : "";

    private string GetDeviceInfo(string key) => key switch
    {
        "screen_width" => Wire.Whole(World.ScreenSize.X),
        "screen_height" => Wire.Whole(World.ScreenSize.Y),
        "drag_threshold" => Wire.Whole(World.Events.DragThreshold),
        _ => "",
    };

    private string SetFakePoint(string x, string y, string[] items)
    {
        // The point moves before the extension is asked, so the provider can already rely on the
        // new position; its answer is the reply.
        Ui.SetFakePointObjectPosition(FakePoint.DefaultId, new Vector2(Wire.ReadFloat(x), Wire.ReadFloat(y)));
        return AskExtension(items);
    }

    /// <summary>
    /// Gives "" without a provider or when it returns null, so an unknown sub-command is answered
    /// with an empty text.
    /// </summary>
    private static string AskExtension(string[] items) =>
        CustomFeaturesHelper.Instance.CustomDataProvider?.GetCustomData(items) ?? "";
}
