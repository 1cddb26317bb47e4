namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>A piece of the height field from which one mesh is built; it shares its rim with its neighbours.</summary>
public sealed record HeightMapPatch(
    float[,] Heights,
    float ScaleXz,
    float ScaleY,
    HeightMapPatch.TriangulationStrategy Triangulation,
    int SplatMapResolutionWidth,
    int SplatMapResolutionHeight)
{
    /// <summary>Along which diagonal the mesh cuts its quads.</summary>
    public enum TriangulationStrategy
    {
        Default,
        Optimized,
        Wow,
    }

    /// <summary>Quads along x.</summary>
    public int Width => Heights.GetLength(0) - 1;

    /// <summary>Quads along z.</summary>
    public int Length => Heights.GetLength(1) - 1;
}
