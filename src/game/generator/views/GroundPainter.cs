namespace ORV.StageGenerator;

/// <summary>The colour of finished ground seen from straight above, with sun and water, worked out without a window.</summary>
internal sealed class GroundPainter(StageGround ground)
{
    /// <summary>The metres that a ground picture covers.</summary>
    private const float PictureSide = 8;

    /// <summary>The metres of water under which the ground no longer shows.</summary>
    private const float ClearDepth = 1.6f;

    private static readonly Vector3 ToSun = Vector3.Normalize(new Vector3(-0.5f, 1, 0.4f));
    private static readonly Color Shallows = Color.Parse("#7FE0D0");
    private static readonly Color Deep = Color.Parse("#1E9BB0");

    private readonly Texture?[] _pictures = ground.Splatmap.GetTextureAtlas().Layers;

    /// <summary>At a place given in shares of the terrain's side.</summary>
    public Color ColorAt(float x01, float z01)
    {
        var map = ground.HeightMap;
        var (x, z) = (x01 * (map.heightMapResolution - 1), z01 * (map.heightMapResolution - 1));
        float light = 0.35f + 0.65f * MathF.Max(0, Vector3.Dot(map.GetNormal(x, z), ToSun)) / ToSun.Y;
        var color = Blend(x, z) * ground.Splatmap.GetVertexColors()![(int)x, (int)z] * light;

        float depth = (map.GetActualWaterHeight() - map.GetInterpolatedHeight(x, z)) / ClearDepth;
        return (depth > 0 ? Color.Lerp(color, Color.Lerp(Shallows, Deep, depth), 0.55f + depth) : color) with { A = 1 };
    }

    private Color Blend(float x, float z)
    {
        float[,,] weights = ground.Splatmap.GetSplattingWeights();
        var (u, v) = (x * ground.HeightMap.scaleXZ / PictureSide % 1, z * ground.HeightMap.scaleXZ / PictureSide % 1);
        var color = Color.Clear;
        for (int layer = 0; layer < weights.GetLength(2); layer++)
        {
            if (weights[(int)x, (int)z, layer] is > 0 and var weight)
                color += Sample(_pictures[layer]!) * weight;
        }
        return color;

        Color Sample(Texture picture) => picture.GetPixel((int)(u * picture.Width), (int)(v * picture.Height));
    }
}
