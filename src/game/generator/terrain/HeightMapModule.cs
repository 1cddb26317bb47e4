/*
 * Builds the height map of an outdoor stage from a mask of blocked vertices and a configuration.
 * Generate runs the stages in a fixed order: noise and curves, deep ocean, smoothing with
 * mountains and erosion, the shift above zero, the levelling of walkable ground, and scaling. Each
 * changes the same field in place, and the spare grid holds a noise layer or a mask in between.
 * Noise comes from a shared random stream set at the start, so adding, dropping or reordering a
 * draw changes what the later ones produce.
 */
using System.Numerics.Tensors;
using ORV.StageGenerator.Modules.CollisionTiles;
using static ORV.StageGenerator.ArrayMaskTool;

namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>The third step of generating: low, even ground where the tiles can be walked, and hills or sea around it.</summary>
/// <remarks>
/// All work is done in the field itself and in one spare grid. It draws twice for each generation step, four times for
/// the mountains and twice for lifted ground, in that order.
/// </remarks>
public sealed class HeightMapModule
{
    /// <summary>How a layer is combined with the heights.</summary>
    public enum HeightMapGenerationStepOperation
    {
        Add,
        Multiply,
        Lerp,
    }

    /// <summary>
    /// Derives the mask from the tiles and leaves the sea to the relief.
    /// </summary>
    public HeightMap Generate(
        RandomState randomState, CollisionTileMap collisionTileMap, HeightMapModuleConfiguration configuration) =>
        Generate(randomState, CreateCollisionMask(collisionTileMap, configuration), configuration);

    /// <param name="blocked">One for each vertex.</param>
    /// <param name="sea">
    /// The vertices that sink to the deep ocean's height, in place of those that the relief would choose.
    /// </param>
    public HeightMap Generate(
        RandomState randomState, bool[,] blocked, HeightMapModuleConfiguration configuration, bool[,]? sea = null)
    {
        // Sets the stream for the whole run; the same state and settings then lead to the same
        // draws.
        RandomStream.Shared.State = randomState;
        var map = new HeightMap
        {
            heightMapResolution = blocked.GetLength(0),
            scaleXZ = configuration.SegmentLength,
            scaleY = configuration.SegmentLength * configuration.MaxHeight,
            triangulation = configuration.Triangulation,
            waterPlaneHeight = configuration.WaterPlaneHeight,
        };

        float[,] spare = new float[map.heightMapResolution, map.heightMapResolution];
        Raise(map.Heights, spare, blocked, configuration);
        // No finite height exceeds float.MaxValue, so every vertex in the sea mask sinks, however
        // high it lies.
        if (sea is not null)
            ApplyDeepOceanHeight(map.Heights, float.MaxValue, configuration.DeepOceanHeightModifier, sea);
        else if (configuration.ApplyDeepOcean)
            ApplyDeepOceanHeight(map.Heights, configuration.DeepOceanDepth, configuration.DeepOceanHeightModifier, blocked);
        // Follows the ocean, so that smoothing and erosion also work on the step that it leaves at
        // its shore.
        Weather(map.Heights, spare, blocked, configuration);
        // Has to wait until erosion is done, which can still dig below 0, and has to precede
        // LevelWays, which needs the shift to find the water.
        map.heightChange = FixNegativeHeights(map.Heights);
        LevelWays(map.Heights, map.heightChange, blocked, configuration);
        // Stays last, because the depths and heights in the configuration are compared with the
        // field before it is scaled.
        Normalize(map.Heights, configuration.MaxHeight);
        return map;
    }

    /// <summary>For each vertex of the field, whether it is blocked. The tiles lie in the middle.</summary>
    public static bool[,] CreateCollisionMask(CollisionTileMap tiles, HeightMapModuleConfiguration configuration)
    {
        int segments = configuration.SegmentsPerCollisionField;
        int patch = configuration.TerrainPatchResolution;
        var (width, length) =
            (tiles.XTiles * CollisionTile.TileWidth * segments, tiles.YTiles * CollisionTile.TileWidth * segments);
        // Rounds the longer side up to whole patches and adds the closing vertex: 100 vertices
        // with patches of 32 give 4 * 32 + 1 = 129, and the tiles then start at (129 - 100) / 2 =
        // 14. The shorter side gets the wider margin.
        int resolution = (Math.Max(width, length) + patch - 1) / patch * patch + 1;
        return CollisionTileMapTools.GenerateCollisionMask(
            tiles, resolution, segments, (resolution - width) / 2, (resolution - length) / 2);
    }

    public static void ApplyHeightMapOperation(
        float[,] heights, float[,] noise, HeightMapGenerationStepOperation operation, float operationAmount)
    {
        // A value outside the enum matches no case and leaves the heights as they are.
        switch (operation)
        {
            case HeightMapGenerationStepOperation.Add:
                AddMask(heights, noise);
                break;
            case HeightMapGenerationStepOperation.Multiply:
                MultiplyMask(heights, noise);
                break;
            case HeightMapGenerationStepOperation.Lerp:
                LerpMask(heights, noise, operationAmount);
                break;
        }
    }

    /// <summary>
    /// Adds the mean of both curves, so curves at 2 and 4 raise a vertex by 3. Positions are shares
    /// of the side and never reach 1: four vertices read the curve at 0, 0.25, 0.5 and 0.75.
    /// </summary>
    public static void ApplyOverallAxisHeights(float[,] heights, Curve xAxisCurve, Curve zAxisCurve)
    {
        var (width, length) = (heights.GetLength(0), heights.GetLength(1));
        // Evaluated once for each z here, rather than again in every line.
        float[] alongZ = [.. Enumerable.Range(0, length).Select(z => zAxisCurve.Evaluate((float)z / length))];
        for (int x = 0; x < width; x++)
        {
            float alongX = xAxisCurve.Evaluate((float)x / width);
            var line = heights.Cells().Slice(x * length, length);
            for (int z = 0; z < line.Length; z++)
                line[z] += (alongX + alongZ[z]) * 0.5f;
        }
    }

    /// <summary>
    /// Sets the height outright instead of blending it, and a vertex exactly at the starting depth
    /// sinks too. Both grids must have the same shape, since one flat index serves them both.
    /// </summary>
    public static void ApplyDeepOceanHeight(
        float[,] heights, float deepOceanStartDepth, float deepOceanHeight, bool[,] collisionMask)
    {
        var cells = heights.Cells();
        var blocked = collisionMask.Cells();
        for (int i = 0; i < cells.Length; i++)
        {
            if (blocked[i] && cells[i] <= deepOceanStartDepth)
                cells[i] = deepOceanHeight;
        }
    }

    /// <summary>Puts two kinds of terraces, broad and narrow, on the high blocked ground.</summary>
    /// <param name="spare">A grid of the field's size that may be overwritten.</param>
    public static void ApplyMountainLayer(
        float[,] heights, float mountainStartHeight, float mountainHeight, bool[,] collisionMask, float[,] spare)
    {
        var cells = heights.Cells();
        var blocked = collisionMask.Cells();
        var area = spare.Cells();
        for (int i = 0; i < cells.Length; i++)
            area[i] = blocked[i] && cells[i] >= mountainStartHeight ? 1 : 0;
        // Softens the hard border between 1 and 0, so that the terraces fade out at the edge of
        // the area instead of ending in a wall.
        Smoother.Smooth(spare, SMOOTH_MATRIX_3x3, rounds: 2);

        // Drawn even if no vertex is high enough, so that the relief does not alter how far the
        // random stream has moved.
        var (coarse, fine) = (NoiseGrid.Draw(1 / 30f, 1), NoiseGrid.Draw(1 / 15f, 1));
        // The inner loop advances i through the flat cells; x only follows along to address the
        // noise.
        for (int i = 0, x = 0, length = heights.GetLength(1); i < cells.Length; x++)
        {
            for (int z = 0; z < length; z++, i++)
            {
                if (area[i] == 0)
                    continue;
                float terrace = area[i] * mountainHeight;
                // Where the area is 0.5 and the mountain height 8, each terrace adds 4: noise of
                // 0.35 and 0.6 adds both, 0.35 and 0.4 only the broad one.
                cells[i] = cells[i] + (coarse[x, z] >= 0.3f ? terrace : 0) + (fine[x, z] >= 0.5f ? terrace : 0);
            }
        }
    }

    /// <summary>
    /// Works on the array it is given and returns that same array; with no cycles it leaves it
    /// untouched.
    /// </summary>
    public static float[,] ApplyErosion(float[,] heights, int cycles, float rainAmount, float solubility, float evaporation)
    {
        if (cycles > 0)
            new Erosion(heights, cycles, rainAmount, solubility, evaporation).Run();
        return heights;
    }

    /// <summary>Raises the field until nothing is below 0, and tells by how much.</summary>
    public static float FixNegativeHeights(float[,] heights)
    {
        // A lowest height of -0.4 gives a shift of 0.4; one of 0.2 gives 0 and the field stays.
        // The field must not be empty, or Min throws.
        float shift = MathF.Max(0, -TensorPrimitives.Min<float>(heights.Cells()));
        if (shift > 0)
            AddMask(heights, shift);
        return shift;
    }

    /// <summary>Lifts low walkable ground; what lay well below gets noise, so that it does not end as a table.</summary>
    public static void ApplyNonCollisionMinimumHeight(
        float[,] heights, float minimumHeight, bool[,] collisionMask, HeightMapModuleConfiguration configuration)
    {
        // Whether noise is drawn depends on the configuration alone, not on whether any ground
        // turns out to be low.
        var noise = configuration.MinimumHeightOperation is { perlinResolution: > 0 } step ? step.DrawNoise() : default;
        var cells = heights.Cells();
        var blocked = collisionMask.Cells();
        for (int i = 0, length = heights.GetLength(1); i < cells.Length; i++)
        {
            // For a minimum of 1, ground at 0.9 or 0.75 is set to exactly 1, while ground at 0.5
            // is set to 1 plus noise.
            if (!blocked[i] && cells[i] < minimumHeight)
                cells[i] = minimumHeight + (minimumHeight - 0.25f > cells[i] ? noise[i / length, i % length] : 0);
        }
    }

    private static void Raise(float[,] heights, float[,] layer, bool[,] blocked, HeightMapModuleConfiguration configuration)
    {
        // Starts from 1 rather than 0, so that a first step that multiplies has something to act
        // on.
        heights.Cells().Fill(1);
        foreach (var step in configuration.GenerationSteps.OfType<HeightMapGenerationStep>())
        {
            step.DrawNoise().Fill(layer);
            ApplyHeightMapOperation(heights, layer, step.operation, step.operationAmount);
        }

        // The noise is used up by now, so its grid serves again for the height that goes to the
        // blocked vertices.
        var cells = layer.Cells();
        var mask = blocked.Cells();
        for (int i = 0; i < cells.Length; i++)
            cells[i] = mask[i] ? configuration.CollisionHeight : 0;
        ApplyHeightMapOperation(heights, layer, configuration.CollisionOperation, configuration.CollisionOperationValue);

        // Added after all the layers, so that no multiplying or blending step distorts the curves.
        ApplyOverallAxisHeights(heights, configuration.XAxisOverallHeight, configuration.ZAxisOverallHeight);
    }

    private static void Weather(float[,] heights, float[,] spare, bool[,] blocked, HeightMapModuleConfiguration configuration)
    {
        // The walkable ground is evened out first and by itself; the blocked ground follows and
        // meets it already smooth.
        Smoother.Smooth(
            heights, SMOOTH_MATRIX_5x5, configuration.SmoothOnlyWalkableRounds, blocked, chosen: false, excludeOthers: true);
        Smoother.Smooth(
            heights, SMOOTH_MATRIX_5x5, configuration.SmoothNotWalkableRounds, blocked, chosen: true, excludeOthers: false);
        if (configuration.GenerateMountains)
        {
            // The field has not been shifted yet, so the water still lies at its configured
            // height.
            float start = configuration.WaterPlaneHeight + configuration.MountainMinimumHeight;
            ApplyMountainLayer(heights, start, configuration.MountainHeight, blocked, spare);
        }
        // With evaporation at 1 no water outlives its cycle, and Dry sets down all the sediment.
        // Each cycle thus moves up to 0.1 of ground from a vertex to a lower neighbour and carries
        // nothing over to the next.
        ApplyErosion(heights, configuration.ErosionRounds, rainAmount: 1, solubility: 0.1f, evaporation: 1);
    }

    private static void LevelWays(float[,] heights, float shift, bool[,] blocked, HeightMapModuleConfiguration configuration)
    {
        if (configuration.ApplyMinimumHeight)
        {
            // The water rose with the field, so the shift counts here. Shift 2, water 1 and a
            // walkable depth of 0.5 make 2.5, which at a segment length of 1 becomes a minimum of
            // 2.6 with the margin below.
            float metres = shift + configuration.WaterPlaneHeight - configuration.MaximumWalkableWaterDepth;
            ApplyNonCollisionMinimumHeight(heights, metres / configuration.SegmentLength + 0.1f, blocked, configuration);
        }
        // Runs whether or not a minimum was applied, and after it, so that the edges of lifted
        // ground are smoothed as well.
        Smoother.Smooth(
            heights, SMOOTH_MATRIX_3x3, configuration.SmoothWalkableRounds, blocked, chosen: false, excludeOthers: false);
    }

    /// <summary>A layer of noise.</summary>
    [Inline]
    public sealed class HeightMapGenerationStep : ICheckedSetting
    {
        /// <summary>The width of its hills, in vertices.</summary>
        public float perlinResolution;

        /// <summary>The noise runs from 0 to this.</summary>
        public float multiplicator;

        public HeightMapGenerationStepOperation operation;
        /// <summary>
        /// Read by Lerp only; Add and Multiply ignore it.
        /// </summary>
        public float operationAmount;

        /// <summary>
        /// Turns a width into a frequency: hills 20 vertices wide advance the noise by 0.05 per
        /// vertex. Every call draws anew from the random stream.
        /// </summary>
        public NoiseGrid DrawNoise() => NoiseGrid.Draw(1 / perlinResolution, multiplicator);

        /// <summary>
        /// DrawNoise divides by this width, so zero must not get through.
        /// </summary>
        public void Check(SettingCheck check) => check.Positive(perlinResolution);
    }
}
