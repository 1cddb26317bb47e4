/*
 * Turns grids of numbers, colours or flags into textures that can be saved as PNG. Each
 * GenerateDebugTexture only supplies the colour for a value, and Paint sets the pixels, cell [x,
 * y] becoming pixel (x, y).
 */
namespace ORV.StageGenerator;

// Grids as pictures, for a developer who wants to see one.
public static partial class ArrayMaskTool
{
    /// <summary>
    /// The value goes unscaled into all three channels, so heights beyond 1 need Normalize first.
    /// </summary>
    public static Texture GenerateDebugTexture(float[,] mask) => Paint(mask, value => new Color(value, value, value));

    public static Texture GenerateDebugTexture(Color[,] mask) => Paint(mask, color => color);

    public static Texture GenerateDebugTexture(bool[,] mask) => Paint(mask, isSet => isSet ? Color.Black : Color.White);

    /// <summary>Writes it beside the game's data folder.</summary>
    public static void SaveDebugTexture(Texture debugTexture, string name) => File.WriteAllBytes(
        Path.GetFullPath($"{World.Current.Application.DataDirectory}/../{name}.png"), debugTexture.EncodePng());

    private static Texture Paint<T>(T[,] mask, Func<T, Color> colorOf)
    {
        var texture = new Texture(mask.GetLength(0), mask.GetLength(1));
        foreach (var (x, y) in mask.Positions())
            texture.SetPixel(x, y, colorOf(mask[x, y]));
        texture.Apply();
        return texture;
    }
}
