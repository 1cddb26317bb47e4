using System.Globalization;

namespace UIAutomation.Engine3d;

/// <summary>What the distances of scrolls and pinches are counted in.</summary>
public enum ScrollUnits
{
    Pixels,

    /// <summary>Hundredths of the screen's width or height.</summary>
    ScreenPoints,
}

/// <summary>The agent's settings, some of which the automation server can change.</summary>
public static class GameSettings
{
    public const int InitSocketListenerPort = 6789;
    public const int TcpSocketListenerPort = 3939;
    public const string CustomFeaturesNamespace = "UIAutomation.Engine3d.ext";

    /// <summary>Every active object counts as displayed.</summary>
    public static bool ShowAllGameObjects { get; set; }

    /// <summary>The attributes of an element are the public members of its components.</summary>
    public static bool ShowPropertiesFromInspector { get; set; }

    /// <summary>The names of widgets that hide nothing of the world, each between two semicolons.</summary>
    public static string RaycastTargetsToIgnoreOnIsDisplayed { get; set; } = "";

    /// <summary>By how many percent fingers move faster than usual; at -100 they would never arrive.</summary>
    public static int ScrollSpeedScaleFactor
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfLessThanOrEqual(value, -100, nameof(ScrollSpeedScaleFactor));
            field = value;
        }
    }

    public static bool ReportEngineLogs { get; set; }

    public static ScrollUnits ScrollUnitType { get; set; }

    public static void InitSettings()
    {
        ScrollUnitType = ScrollUnits.Pixels;
        ScrollSpeedScaleFactor = 0;
        RaycastTargetsToIgnoreOnIsDisplayed = "";
    }

    /// <summary>An unknown key changes nothing; a value that does not suit its key throws.</summary>
    internal static void Set(string key, string value)
    {
        switch (key)
        {
            case "GameSettings.ScrollPixelsPerFrame" or "GameSettings.ScrollSpeedScaleFactor":
                ScrollSpeedScaleFactor = int.Parse(value, CultureInfo.InvariantCulture);
                break;
            case "GameSettings.RaycastTargetsToIgnoreOnIsDisplayed":
                RaycastTargetsToIgnoreOnIsDisplayed = $";{value};";
                break;
            case "GameSettings.Pace":
                World.Current.Application.Pace = int.Parse(value, CultureInfo.InvariantCulture);
                break;
            case "GameSettings.ReportEngineLogs":
                ReportEngineLogs = bool.Parse(value);
                break;
            case "GameSettings.ScrollUnitType":
                ScrollUnitType = value == "VIEWPORT_POINTS" ? ScrollUnits.ScreenPoints : ScrollUnits.Pixels;
                break;
        }
    }
}
