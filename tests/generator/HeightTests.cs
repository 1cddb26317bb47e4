/*
 * Checks the height map and the module that generates it, mostly by working out the same result in
 * a plainer way. Small hand-filled maps cover reading heights and slopes in world coordinates, and
 * a test game covers things and rays that meet the ground. The generation test repeats the
 * module's recipe step by step on whole grids, drawing noise from the same seed in the same order.
 * Erode is the plain counterpart of ApplyErosion and also serves as a step of that recipe.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Water;
using ORV.StoryStage;
using static ORV.StageGenerator.ArrayMaskTool;
using static ORV.StageGenerator.Modules.HeightMap.HeightMapModule;
using static ORV.StageGenerator.Modules.HeightMap.HeightMapModule.HeightMapGenerationStepOperation;
using static ORV.Tests.Generator.Plans;

namespace ORV.Tests.Generator;

public sealed class HeightTests
{
    /// <summary>
    /// World (1, 1) is grid (0.5, 0.5) at a scale of 2, where the height is 5.5. Times scaleY that
    /// is 11, and less 3, the water plane plus heightChange, it is 8. Points outside are clamped to
    /// the edge, so (99, 99) reads the corner (2, 2).
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0.5f * 2 + 0.5f * 20 - 3)]
    [InlineData(-9, 2, 20 - 3)]
    [InlineData(99, 99, 2 * 2 + 2 * 20 - 3)]
    public void WorldHeightsAreBlendedClampedAndMeasuredFromTheWater(float x, float z, float expected)
    {
        var map = new HeightMap { heightMapResolution = 3, scaleXZ = 2, scaleY = 2, waterPlaneHeight = 1, heightChange = 2 };
        map.SetHeights(0, 0, Grid(3, 3, (i, j) => i + 10f * j));

        Assert.Equal(expected, map.GetWorldYForWorldCoordinates(x, z));
    }

    /// <summary>
    /// Both scales are 0.5 and cancel out, so the angle is the arctangent of the rise: 0.1 gives
    /// 5.7106 degrees. A falling slope counts as positive.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.1f, 5.7106f)]
    [InlineData(1, 45)]
    [InlineData(-20, 87.1376f)]
    public void SteepnessIsTheSlopeInDegrees(float rise, float degrees)
    {
        var map = new HeightMap { heightMapResolution = 5, scaleXZ = 0.5f, scaleY = 0.5f };
        map.SetHeights(0, 0, Grid(5, 5, (x, _) => x * rise));

        Assert.Equal(degrees, map.GetSteepness(1, 1), 0.002f);
        // The slope is the same everywhere, so a point beyond the edge must give it too.
        Assert.Equal(degrees, map.GetSteepnessForWorldCoordinates(-3, 0.7f), 0.002f);
    }

    /// <summary>In a window the ground comes some frames after the things.</summary>
    [Fact]
    public void APondThatIsSetDownLateStaysAPondWithItsRipplesBelowTheGround()
    {
        using var game = new TestGame();
        var models = (Pond: Load("poi_smallfishingspot"), Shoal: Load("shoal_small"));
        var group = new GameObject().AddComponent<SetDown>();
        var spot = new GameObject().AddComponent<ModelRenderer>();
        spot.Model = models.Pond;
        spot.GameObject.AddComponent<LookInWater>().Model = models.Shoal;
        spot.Transform.SetParent(group.Transform);
        var ripple = new GameObject().AddComponent<WaterPoiHeightAdjuster>();
        ripple.Transform.SetParent(spot.Transform);
        // This frame runs while there is no ground yet, so the components must cope with that and
        // still come right afterwards.
        game.World.Step(TestGame.FrameSeconds);

        var ground = new HeightMap { heightMapResolution = 3, scaleXZ = 2, scaleY = 1 };
        ground.SetHeights(0, 0, Grid(3, 3, (_, _) => 1f));
        group.On(ground);

        Assert.Same(models.Pond, spot.Model);
        // The spot stands on the ground at 1, while the ripple, though its child, must keep a
        // world height equal to its own WaterDepth.
        Assert.Equal((1, ripple.WaterDepth), (spot.Transform.Position.Y, ripple.Transform.Position.Y));

        Model Load(string name) => game.World.Resources.Load<Model>($"models/places/{name}")!;
    }

    /// <summary>
    /// The terrain block is centred at height 2 and its top is at 2.5. The block of the other layer
    /// hangs above it and would be hit first if layers were ignored.
    /// </summary>
    [Fact]
    public void ARayFindsOnlyTheTerrainLayerAndZeroOverAHole()
    {
        using var game = new TestGame();
        foreach (var (layer, height) in new[] { ("Terrain", 2), ("Units", 9) })
        {
            var block = new GameObject { Layer = Layers.IndexOf(layer) };
            block.Transform.Position = new Vector3(5, height, 5);
            block.AddComponent<BoxCollider>();
        }

        Assert.Equal(2.5f, HeightMap.RaycastTerrainLayer(5, 5), 0.001f);
        Assert.Equal(0, HeightMap.RaycastTerrainLayer(8, 5));
    }

    /// <summary>
    /// Three by two tiles of 16 cells cover 48 x 32 segments, which are fitted into a square of
    /// whole patches of 32 plus one closing vertex: 64 + 1 = 65. The margins are (64 - 48) / 2 = 8
    /// and (64 - 32) / 2 = 16. With two segments per cell the width of 96 fills three patches
    /// exactly, so nothing is left over on the left.
    /// </summary>
    [Theory]
    [InlineData(1, 65, 8, 16)]
    [InlineData(2, 97, 0, 16)]
    public void TheTilesLieInTheMiddleOfAFieldOfWholePatches(int segments, int resolution, int left, int bottom)
    {
        var configuration = new HeightMapModuleConfiguration { MaxHeight = 4, SegmentsPerCollisionField = segments };

        var map = new HeightMapModule().Generate(Seed(1), Tiles(Picture(16, 16, (_, _) => true)), configuration);

        Assert.Equal((resolution, 2f, 0f), (map.heightMapResolution, map.scaleY, map.heightChange));
        Assert.Equal(
            Grid(resolution, resolution, (x, z) =>
                x >= left && x < left + 48 * segments && z >= bottom && z < bottom + 32 * segments ? 0.25f : 0.5f),
            map.GetHeights(0, 0, resolution, resolution));
    }

    /// <summary>The module works in place and skips noise that changes nothing; this is the same recipe on whole grids.</summary>
    [Fact]
    public void AllStepsTogetherGiveWhatPlainGridArithmeticGives()
    {
        // The empty entry among the steps must be passed over without drawing any noise.
        var configuration = new HeightMapModuleConfiguration
        {
            MaxHeight = 20,
            WaterPlaneHeight = 1,
            SegmentsPerCollisionField = 1,
            CollisionHeight = 4,
            GenerationSteps =
            [
                new() { perlinResolution = 9, multiplicator = 6 },
                null,
                new() { perlinResolution = 5, multiplicator = 2, operation = Multiply },
                new() { perlinResolution = 7, multiplicator = 3, operation = Lerp, operationAmount = 0.3f },
            ],
            XAxisOverallHeight = Curve.Parse("0 -4, 1 3"),
            ZAxisOverallHeight = Curve.Linear,
            ApplyDeepOcean = true,
            DeepOceanDepth = 6,
            DeepOceanHeightModifier = -1,
            SmoothOnlyWalkableRounds = 1,
            SmoothNotWalkableRounds = 2,
            SmoothWalkableRounds = 2,
            ErosionRounds = 2,
            ApplyMinimumHeight = true,
            MinimumHeightOperation = new() { perlinResolution = 4, multiplicator = 0.5f },
        };
        var tiles = Tiles(Tile("NESW"));
        var map = new HeightMapModule().Generate(Seed(7), tiles, configuration);

        // From here each call of Waves draws from the shared stream, so the calls must stay in the
        // module's order: the three steps, the coarse and fine noise, then the minimum height.
        RandomStream.Shared.State = Seed(7);
        // The mask is 1 on blocked ground and 0 where one can walk; 8 and 16 are the margins of
        // the tiles in a field of 65.
        float[,] mask = CollisionTileMapTools.GenerateCollisionMask(tiles, 65, 1, 8, 16, 1f, 0f);
        float[,] h = MultiplyMasks(AddMasks(CreateMask(65, 65, 1f), Waves(9, 6)), Waves(5, 2));
        h = LerpMasks(h, Waves(7, 3), 0.3f);
        // Blocked ground is raised by 4, and the two axis curves are averaged. At x = 0 and z = 0
        // that average is (-4 + 0) / 2 = -2.
        h = Each((x, z) => h[x, z] + mask[x, z] * 4 + (configuration.XAxisOverallHeight.Evaluate(x / 65f) + z / 65f) * 0.5f);
        // Blocked ground up to 6 is set to -1, not lowered by 1. Ways keep their height however
        // low they are.
        h = Each((x, z) => mask[x, z] != 0 && h[x, z] <= 6 ? -1 : h[x, z]);
        // The inner call comes first: one round for the ways, then two for blocked ground, which
        // already see the smoothed ways.
        h = Smooth(Smooth(h, SMOOTH_MATRIX_5x5, 1, mask, 0, true), SMOOTH_MATRIX_5x5, 2, mask, 1, false);
        // Smoothing the area itself lets the lift of the next step fade out at its rim instead of
        // ending in a cliff.
        float[,] area = Smooth(Each((x, z) => h[x, z] >= 7 ? mask[x, z] : 0), SMOOTH_MATRIX_3x3, 2);
        var (coarse, fine) = (Waves(30, 1), Waves(15, 1));
        h = Each((x, z) => h[x, z] + (coarse[x, z] >= 0.3f ? area[x, z] * 3 : 0) + (fine[x, z] >= 0.5f ? area[x, z] * 3 : 0));
        // With an evaporation of 1 no water outlasts a cycle, so all sediment settles again before
        // the next one.
        Erode(h, 2, 1, 0.1f, 1);
        // The shift brings the lowest point to 0, and the least height for ways depends on it: a
        // shift of 1 gives 2 / 0.5 + 0.1 = 4.1.
        float shift = -h.Cells().ToArray().Min(), least = (shift + 1) / 0.5f + 0.1f;
        AddMask(h, shift);
        float[,] lift = Waves(4, 0.5f);
        // Ways that are too low are raised to the least height, and only those more than 0.25
        // below it get noise on top. With 4.1 as the least, 4 becomes exactly 4.1, but 3 becomes
        // 4.1 plus the noise.
        h = Each((x, z) => mask[x, z] == 0 && h[x, z] < least ? least + (least - 0.25f > h[x, z] ? lift[x, z] : 0) : h[x, z]);
        h = Smooth(h, SMOOTH_MATRIX_3x3, 2, mask, 0, false);
        // Normalizing has to come last, because the thresholds above are in heights that are not
        // yet scaled.
        Normalize(h, 20);

        // Without a real shift the comparison of heightChange would prove little.
        Assert.True(shift > 0);
        Assert.Equal(shift, map.heightChange);
        Assert.Equal(h, map.GetHeights(0, 0, 65, 65));

        static float[,] Waves(float period, float height) => GeneratePerlinNoise(65, 65, 1 / period, height);
        // The whole grid is filled before the result is assigned, so a lambda that reads h sees
        // only the old heights.
        static float[,] Each(Func<int, int, float> valueAt) => Grid(65, 65, valueAt);
    }

    /// <summary>
    /// The results must be equal to the last bit, so both versions have to do their float
    /// arithmetic in the same order.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 9)]
    [InlineData(4, 0.6f, 23)]
    [InlineData(9, 0.95f, 5)]
    public void ErosionGivesWhatOneCycleAfterTheOtherGives(int cycles, float evaporation, int length)
    {
        float[,] expected = Rough(12, length);
        Erode(expected, cycles, 0.7f, 0.2f, evaporation);

        Assert.Equal(expected, ApplyErosion(Rough(12, length), cycles, 0.7f, 0.2f, evaporation));
    }

    /// <summary>
    /// Works in place on the heights. Each cycle rains and dissolves ground everywhere, lets each
    /// cell flow once, and then evaporates water and drops sediment.
    /// </summary>
    private static void Erode(float[,] height, int cycles, float rain, float solubility, float evaporation)
    {
        float[,] water = new float[height.GetLength(0), height.GetLength(1)];
        float[,] sediment = Copy(water);
        for (int cycle = 0; cycle < cycles; cycle++)
        {
            AddMask(water, rain);
            SubtractMask(height, solubility);
            AddMask(sediment, solubility);
            // Flow moves water and sediment at once, so later cells see what earlier ones passed
            // on. The heights stay fixed until this pass is over.
            foreach (var (x, z) in height.Positions())
                Flow(x, z);
            foreach (var (x, z) in height.Positions())
            {
                water[x, z] -= water[x, z] * evaporation;
                // Water carries at most its own amount of sediment. If 0.035 of water is left with
                // 0.2 of sediment, 0.165 goes back to the ground.
                float excess = MathF.Max(0, sediment[x, z] - water[x, z]);
                (sediment[x, z], height[x, z]) = (sediment[x, z] - excess, height[x, z] + excess);
            }
        }

        void Flow(int x, int z)
        {
            (int X, int Z)[] around = [(x, z), (x - 1, z), (x + 1, z), (x, z - 1), (x, z + 1)];
            // The lowest ground decides, whatever water stands on it. The cell itself comes first
            // and wins ties, so nothing flows on level ground.
            var (nx, nz) = around.Where(cell => height.Contains(cell.X, cell.Z)).MinBy(cell => height[cell.X, cell.Z]);
            if ((nx, nz) == (x, z))
                return;
            // All water leaves if the ground here is at least as high as the neighbour's surface
            // would be with that water added. Otherwise half the difference moves and levels both
            // surfaces: ground 2 with water 1 beside ground 1.5 with water 0.5 passes on 0.5, and
            // both stand at 2.5.
            bool all = height[x, z] >= height[nx, nz] + water[nx, nz] + water[x, z];
            float dw = all ? water[x, z] : (height[x, z] + water[x, z] - (height[nx, nz] + water[nx, nz])) / 2;
            // Sediment moves in the same proportion as the water that carries it.
            float ds = all ? sediment[x, z] : sediment[x, z] * dw / water[x, z];
            (water[x, z], water[nx, nz]) = (water[x, z] - dw, water[nx, nz] + dw);
            (sediment[x, z], sediment[nx, nz]) = (sediment[x, z] - ds, sediment[nx, nz] + ds);
        }
    }

    /// <summary>
    /// Fills a map of 3 x 2 tiles with one picture, so that the mask depends only on that picture
    /// and on where the tiles lie.
    /// </summary>
    private static CollisionTileMap Tiles(Texture picture)
    {
        var tiles = new CollisionTileMap(3, 2);
        foreach (var (x, y) in Positions(3, 2))
            tiles.SetTile(x, y, new CollisionTile(picture, 1));
        return tiles;
    }
}
