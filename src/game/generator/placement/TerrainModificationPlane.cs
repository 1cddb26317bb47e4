/*
 * Levels the ground under a rotated rectangle to its object's height and paints one texture layer
 * there. Both jobs work alike: they put back the saved patch, project the rectangle onto the grid,
 * cut out the block of cells around it, save a copy, change the cells and write the block back.
 * Levelling has to come first, because a flattening plane computes its ground material anew from
 * the height map. The two saved patches are the state that lasts between calls.
 */
using ORV.StageGenerator.Modules.TerrainMaterial;

namespace ORV.StageGenerator;

/// <summary>A rectangle, as large as its object's scale, under which the ground is levelled or painted.</summary>
/// <remarks>Each application first undoes the one before, so the plane may move in between.</remarks>
public class TerrainModificationPlane : Component
{
    public bool flatten;

    /// <summary>Whether what lies lower stays as it is.</summary>
    public bool onlyLowers;

    /// <summary>Metres added to each of its sizes for the border that blends into the ground around.</summary>
    public float smoothBorder = 1;

    public int smoothRounds = 1;

    /// <summary>Below 0 it paints nothing.</summary>
    public int applyTextureLayer = -1;

    private (int X, int Z, float[,] Heights)? _unmodifiedHeightMapPatch;
    private (int X, int Z, float[,,] Weights)? _unmodifiedSplatmapPatch;

    /// <summary>The edges are inside.</summary>
    public static bool IsInRect(Vector2 corner, Vector2 axis1, Vector2 axis2, Vector2 point)
    {
        return Spans(axis1) && Spans(axis2);

        // The dot product measures how far along a side the point lies, which needs right angles
        // between the sides. For a side (4, 0) and a point 3 along it, 12 lies within 0 to 16.
        bool Spans(Vector2 axis) => Vector2.Dot(point - corner, axis) is >= 0 and var along && along <= axis.LengthSquared();
    }

    /// <summary>
    /// ApplySplatmapLayer does not ask this itself: with a negative layer no weight is raised, and
    /// PaintCell merely scales each cell to a sum of 1.
    /// </summary>
    public bool IsChangingTerrainMaterial() => applyTextureLayer >= 0;

    public void Reposition(SceneHeightMap terrain)
    {
        if (flatten)
            FlattenHeightMap(terrain);
    }

    public void FlattenHeightMap(SceneHeightMap terrain)
    {
        var map = terrain.GetHeightMap();
        // Has to happen before the heights are read, or ground levelled last time would be saved
        // as unmodified wherever the two blocks overlap.
        if (_unmodifiedHeightMapPatch is { } saved)
            map.SetHeights(saved.X, saved.Z, saved.Heights);

        float perMetre = map.heightMapResolution / map.Size.X;
        // Half of the border lies on each side: scale 10 and border 1 give 11, half a metre more
        // per side.
        var (inner, outer) = (Outline(terrain, 0), Outline(terrain, smoothBorder));
        var (x, z, width, length) = outer.Block(perMetre, smoothRounds, map.heightMapResolution);
        float[,] heights = map.GetHeights(x, z, width, length);
        _unmodifiedHeightMapPatch = (x, z, ArrayMaskTool.Copy(heights));

        // World heights count from the water, stored ones from the bottom of the field.
        float level = (Transform.Position.Y + map.GetActualWaterHeight()) / map.scaleY;
        bool[,] border = new bool[width, length];
        foreach (var (i, j) in heights.Positions())
        {
            if (inner.Contains(x + i, z + j, perMetre))
                heights[i, j] = onlyLowers ? MathF.Min(heights[i, j], level) : level;
            else
                border[i, j] = outer.Contains(x + i, z + j, perMetre);
        }
        if (smoothBorder > 0 && smoothRounds > 0 && heights.Length > 0)
            Smoother.Smooth(heights, ArrayMaskTool.SMOOTH_MATRIX_3x3, smoothRounds, border, chosen: true, excludeOthers: false);
        // Smoothing may have raised low ground in the border, so each height is capped by its
        // saved one.
        foreach (var (i, j) in onlyLowers ? heights.Positions() : [])
            heights[i, j] = MathF.Min(heights[i, j], _unmodifiedHeightMapPatch.Value.Heights[i, j]);
        map.SetHeights(x, z, heights);
    }

    public void ApplySplatmapLayer(
        SceneHeightMap terrain, TerrainMaterialData material, TerrainMaterialModuleConfiguration configuration)
    {
        if (_unmodifiedSplatmapPatch is { } saved)
            material.OverwriteMaterial(saved.X, saved.Z, saved.Weights);

        int cells = material.GetResolution();
        float perMetre = cells / terrain.GetHeightMap().Size.X;
        var outline = Outline(terrain, 0);
        var (x, z, width, length) = outline.Block(perMetre, 0, cells);
        if (width == 0 || length == 0)
            return;

        float[,,] weights = flatten
            ? TerrainMaterialModule.CalculateGroundMaterial(x, z, width, length, cells, configuration, terrain.GetHeightMap())
            : material.GetMaterialWeights(x, z, width, length);
        _unmodifiedSplatmapPatch = (x, z, (float[,,])weights.Clone());
        int layers = weights.GetLength(2);
        foreach (var (i, j) in ArrayMaskTool.Positions(width, length))
        {
            // The layer index runs fastest: with length 5 and 4 layers, cell (2, 3) starts at (2 *
            // 5 + 3) * 4 = 52.
            if (outline.Contains(x + i, z + j, perMetre))
                PaintCell(weights.Cells().Slice((i * length + j) * layers, layers));
        }
        material.OverwriteMaterial(x, z, weights);
    }

    protected override void Started() => (_unmodifiedHeightMapPatch, _unmodifiedSplatmapPatch) = (null, null);

    private void PaintCell(Span<float> weights)
    {
        // Weights 0.2 and 0.8, the first one chosen, become 0.95 and 0.2, and after division by
        // their sum about 0.83 and 0.17.
        float sum = 0;
        for (int layer = 0; layer < weights.Length; layer++)
            sum += weights[layer] = layer == applyTextureLayer ? MathF.Max(0.95f, 2 * weights[layer]) : 0.25f * weights[layer];
        foreach (ref float weight in weights)
            weight = sum > 0 ? weight / sum : 0;
    }

    private Rectangle Outline(SceneHeightMap terrain, float widening)
    {
        var half = (Transform.LocalScale + new Vector3(widening)) / 2;
        return new Rectangle([Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1)]);

        Vector2 Corner(int x, int z) => terrain.Transform.InverseTransformVector(
            Transform.Position + Transform.Rotation.Rotate(half * new Vector3(x, 0, z))).XZ;
    }

    /// <summary>Four corners in metres, one after the other.</summary>
    private readonly record struct Rectangle(Vector2[] Corners)
    {
        /// <summary>
        /// Corners 1 and 3 are the neighbours of corner 0, so Outline has to keep their order
        /// around the rectangle.
        /// </summary>
        public bool Contains(int x, int z, float perMetre) => IsInRect(
            Corners[0] * perMetre, (Corners[1] - Corners[0]) * perMetre, (Corners[3] - Corners[0]) * perMetre, new Vector2(x, z));

        /// <summary>The cells of a grid that hold it with a margin in metres, as far as the grid reaches.</summary>
        public (int X, int Z, int Width, int Length) Block(float perMetre, int margin, int resolution)
        {
            var min = Corners.Aggregate(Vector2.Min) - new Vector2(margin);
            var max = Corners.Aggregate(Vector2.Max) + new Vector2(margin);
            var (x, z) = (Cell(min.X), Cell(min.Y));
            // The far ends are exclusive and rounded up to whole metres: at 2 cells a metre, 1.3
            // to 3.2 gives cells 2 to 7. Wholly beyond the grid, both ends clamp to the same edge
            // and the size is 0.
            return (x, z, Cell(MathF.Ceiling(max.X)) - x, Cell(MathF.Ceiling(max.Y)) - z);

            int Cell(float metres) => Maths.Clamp((int)(metres * perMetre), 0, resolution);
        }
    }
}
