namespace ORV.StageGenerator.Modules.Splatmap;

/// <summary>What the terrain is painted with: weights [x, z, layer], the layers' pictures, and a tint for each vertex.</summary>
public sealed class SplatmapData(float[,,] weights, TerrainTextureAtlas atlas, Color[,]? vertexColors)
{
    private TerrainTextureAtlas _textureAtlas = atlas;

    public float[,,] GetSplattingWeights() => weights;

    public Color[,]? GetVertexColors() => vertexColors;

    public TerrainTextureAtlas GetTextureAtlas() => _textureAtlas;

    public void SetTextureAtlas(TerrainTextureAtlas textureAtlas) => _textureAtlas = textureAtlas;

    public int GetResolution() => weights.GetLength(0);

    /// <summary>The picture that shows at a place, given in shares of the whole ground: that of the strongest layer.</summary>
    public Texture? GetPictureAt(float x01, float z01)
    {
        var (x, z) = (CellOf(x01), CellOf(z01));
        int strongest = 0;
        for (int layer = 1; layer < weights.GetLength(2); layer++)
        {
            if (weights[x, z, layer] > weights[x, z, strongest])
                strongest = layer;
        }
        return _textureAtlas.GetLayer(strongest);
    }

    private int CellOf(float share) => Maths.Clamp((int)(share * GetResolution()), 0, GetResolution() - 1);
}

/// <summary>The picture of each ground layer.</summary>
[Inline]
public sealed class TerrainTextureAtlas
{
    public Texture? GroundTexture;
    public Texture? Material1Texture;
    public Texture? Material2Texture;
    public Texture? Material3Texture;
    public Texture? Material4Texture;

    /// <summary>From layer 0.</summary>
    public Texture?[] Layers => [GroundTexture, Material1Texture, Material2Texture, Material3Texture, Material4Texture];

    /// <summary>One of them, without a new list: every footstep asks.</summary>
    public Texture? GetLayer(int layer) => layer switch
    {
        0 => GroundTexture,
        1 => Material1Texture,
        2 => Material2Texture,
        3 => Material3Texture,
        _ => Material4Texture,
    };
}
