namespace ORV.StageGenerator.Modules.Splatmap;

/// <summary>Cuts from the paint of the whole ground what one patch needs.</summary>
public static class SplatmapPieces
{
    /// <summary>Row by row from the south; empty if the ground has no tints.</summary>
    public static Color[] GetVertexColors(this SplatmapData splat, int x, int z, int side) =>
        splat.GetVertexColors() is { } tints ? [.. ArrayMaskTool.Positions(side, side).Select(p => tints[x + p.X, z + p.Y])] : [];

    /// <summary>Layer 1 lies in alpha, layers 2 to 4 in red, green and blue; the plain ground is what they leave.</summary>
    public static Texture GenerateSplatMapTexture(this SplatmapData splat, int x, int z, int width, int height)
    {
        float[,,] weights = splat.GetSplattingWeights();
        var texture = new Texture(width, height);
        var pixels = texture.Pixels;
        for (int j = Math.Max(0, -z); j < Math.Min(height, weights.GetLength(1) - z); j++)
        {
            for (int i = Math.Max(0, -x); i < Math.Min(width, weights.GetLength(0) - x); i++)
                pixels[j * width + i] = ConvertSplatPrototypesToColor(weights, x + i, z + j);
        }
        texture.Apply();
        return texture;
    }

    private static Color32 ConvertSplatPrototypesToColor(float[,,] weights, int x, int z)
    {
        return new Color32(Share(2), Share(3), Share(4), Share(1));

        byte Share(int layer) => layer < weights.GetLength(2) ? (byte)(Maths.Clamp01(weights[x, z, layer]) * 255) : (byte)0;
    }
}
