/*
 * Turns a list of strings into one text reply by switching on the first item, with the work done
 * by other components on the agent's object. Commands that only act reply Wire.Ok through Done. A
 * name not listed here is offered to PlayersEye, then to the extension's provider, and gives an
 * empty string if neither has an answer.
 */
using UIAutomation.Engine3d.ext;
using UIAutomation.Engine3d.Reports;
using UIAutomation.TestModule;

namespace UIAutomation.Engine3d;

/// <summary>The sub-commands of "GetCustomData": the first item of the list names one, the others are its arguments.</summary>
internal sealed class CustomDataCommands(Component agent)
{
    private TestRunner Runner => agent.RequireComponent<TestRunner>();

    private DataFolder Files => agent.RequireComponent<DataFolder>();

    /// <param name="metrics">What a script that is started samples at each of its steps.</param>
    public string Answer(string[] items, string[]? metrics)
    {
        // Items are checked only when a command asks for them, so ["getproperty"] throws over item
        // 1, while ["getdebuginfo"] needs no more than its name. An empty list throws over item 0.
        string Item(int index) => index < items.Length
            ? items[index]
            : throw new FormatException($"The list [{string.Join(',', items)}] lacks item {index}.");

        // A screenshot that can't be found, or lies outside the data folder, gives an empty string
        // rather than an error. Deleting a folder removes the files directly in it; the folder and
        // its subfolders stay.
        return Item(0) switch
        {
            "RunEngineScript" => Done(() => Runner.StartPrimaryTest(EngineTestScript.Find(Item(1)), metrics)),
            "GetEngineScriptStatus" => Runner.GetStatus(),
            "GetEngineScriptResults" => agent.RequireComponent<EngineLogsReport>().ToXml(),
            "getproperty" => Item(1) == "persistent_path" ? Files.Root : "",
            "setproperty" => Done(() => GameSettings.Set(Item(1), Item(2))),
            "getfilenamesfromfolder" => StringUtils.ConvertStringArrayToString(Files.List(Item(1)), ','),
            "getscreenshot" => Convert.ToBase64String(Files.Read(Item(1)) ?? []),
            "takescreenshot" => Done(() => Files.TakeScreenShotAndSave(Item(1), Item(2))),
            "deletefolderinDataPath" => Done(() => Array.ForEach(Files.List(Item(1)), File.Delete)),
            "getdebuginfo" => GetDebugInfo(),
            "get_device_info" => GetDeviceInfo(Item(1)),
            "set_fake_point" => SetFakePoint(Item(1), Item(2), items),
            _ => PlayersEye.Answer(items) ?? AskExtension(items),
        };
    }

    private static string GetDebugInfo() => AutomationLogger.LoggerEnabled
        ? string.Concat(AutomationLogger.GetLogs().Select(entry => $"{entry.LogString}\n"))
        : "";

    private string GetDeviceInfo(string key) => key switch
    {
        "screen_width" => Wire.Whole(agent.World.ScreenSize.X),
        "screen_height" => Wire.Whole(agent.World.ScreenSize.Y),
        "drag_threshold" => Wire.Whole(agent.World.Events.DragThreshold),
        _ => "",
    };

    private string SetFakePoint(string x, string y, string[] items)
    {
        agent.RequireComponent<InteractionActionsUiCache>()
            .SetFakePointObjectPosition(FakePoint.DefaultId, Wire.ReadFloat(x), Wire.ReadFloat(y));
        // The extension gets the whole list too, and its answer is the reply, so this is empty
        // rather than Wire.Ok when there is no provider.
        return AskExtension(items);
    }

    private static string AskExtension(string[] items) =>
        CustomFeaturesHelper.Instance.GetCustomDataProvider()?.GetCustomData(items) ?? "";

    private static string Done(Action action)
    {
        // An exception passes through, so Ok means that the action returned. Work it only started
        // may still be under way: a screenshot is written at the end of the frame.
        action();
        return Wire.Ok;
    }
}
