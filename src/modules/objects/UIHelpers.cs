namespace CoreModules.CoreEngineHelpers.Engine;

/// <summary>Rectangles on the screen from a centre and a size that are given in fractions of the window.</summary>
public static class UIHelpers
{
    public const int NormalizeValue = 100;

    /// <summary>The screen counts in whole hundreds of pixels: 1920 is taken as 1900.</summary>
    public static Rect CalcGUIRect(float x, float y, float w, float h) =>
        CalcGUIRect(x, y, w, h, Vector2.Truncate(World.Current.ScreenSize / NormalizeValue) * NormalizeValue);

    public static Rect CalcGUIRect(float x, float y, float w, float h, Vector2 customWindowSize)
    {
        var size = new Vector2(w, h) * customWindowSize;
        var corner = new Vector2(x, y) * customWindowSize - size / 2;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }
}
