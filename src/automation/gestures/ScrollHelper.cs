namespace UIAutomation.Engine3d;

/// <summary>Turns the distances of commands into pixels, and pixels into frames.</summary>
public static class ScrollHelper
{
    public const float FramesToScrollMaxLength = 600;

    private static Vector2 Screen => World.Current.ScreenSize;

    /// <param name="screenParameter">The screen's width for a distance across, its height for one up.</param>
    public static float ConvertUnitsToPixels(float units, float screenParameter) =>
        GameSettings.ScrollUnitType == ScrollUnits.Pixels ? units : screenParameter / 100 * units;

    public static Vector2 ConvertUnitsToPixels(Vector2 units) =>
        new(ConvertUnitsToPixels(units.X, Screen.X), ConvertUnitsToPixels(units.Y, Screen.Y));

    public static float ExpectedNumberOfFrames(float distance)
    {
        float speed = (GameSettings.ScrollSpeedScaleFactor + 100f) / 100;
        return FramesToScrollMaxLength / speed * distance / MathF.Max(Screen.X, Screen.Y);
    }
}
