namespace UIAutomation.Engine3d;

/// <summary>Turns the distances of commands into pixels, and pixels into frames.</summary>
internal static class ScrollHelper
{
    private const float FramesToScrollMaxLength = 600;

    private static Vector2 Screen => World.Current.ScreenSize;

    public static Vector2 ConvertUnitsToPixels(Vector2 units) =>
        GameSettings.ScrollUnitType == ScrollUnits.Pixels ? units : Screen / 100 * units;

    public static int ExpectedNumberOfFrames(float distance)
    {
        float speed = (GameSettings.ScrollSpeedScaleFactor + 100f) / 100;
        return (int)(FramesToScrollMaxLength / speed * distance / MathF.Max(Screen.X, Screen.Y));
    }
}
