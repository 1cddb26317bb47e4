/*
 * Runs the whole generator on the game's own stage settings, which TestGame supplies. Some tests
 * generate many seeds and collect complaints from StageReview and GroundReview; others pin hashes
 * of the result, measure the ways, or spoil a setting and expect a refusal that names it.
 * StagePlan covers the maze and tiles, while StageGround adds heights, materials and splat map.
 * Queries are lazy, and Demand is what runs them.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Maze;
using static ORV.Tests.Generator.Plans;

namespace ORV.Tests.Generator;

public sealed class ShippedStageTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test case and disposes it afterwards, so a test case
    /// has a game of its own.
    /// </summary>
    private readonly TestGame _game = new();

    /// <summary>
    /// Each entry pairs a change to region_1_beach with the message expected after the setting's
    /// name. A message may stop early, since only containment is checked; the last one ends before
    /// the side value. Pictures without a name show up as ''. The last tile is open to the east by
    /// two pixels only, and no other tile has a side to match. The two changes to the maze's
    /// collection are reported under CollisionTileModuleConfiguration, so both configurations hold
    /// the same collection.
    /// </summary>
    public static TheoryData<Action<StageGeneratorSetting>, string> Contradictions => new()
    {
        {
            setting => setting.HeightMapModuleConfiguration.TerrainPatchResolution = 0,
            "HeightMapModuleConfiguration.TerrainPatchResolution is 0, but must be at least 1."
        },
        {
            setting => setting.HeightMapModuleConfiguration.GenerationSteps[1]!.perlinResolution = 0,
            "HeightMapModuleConfiguration.GenerationSteps[1].perlinResolution is 0, but must be above 0."
        },
        {
            setting => setting.MazeModuleConfiguration.GenerationStrategy.MinEndOffsetX = 9,
            "MazeModuleConfiguration.GenerationStrategy.MinEndOffsetX is 9, but must not be above MaxEndOffsetX"
        },
        {
            setting => setting.MazeModuleConfiguration.GenerationStrategy = new MultiPathStrategy(),
            "MazeModuleConfiguration.GenerationStrategy.MinEndOffsetY is 0, but the end may then fall on the start."
        },
        {
            setting => setting.TerrainMaterialModuleConfiguration.TerrainTextures[3].minSteepness = 90,
            "TerrainMaterialModuleConfiguration.TerrainTextures[3].minSteepness is 90, but must be below maxSteepness"
        },
        {
            setting => setting.GameDesignModuleConfiguration.VerticesPerCollisionPixel = 3,
            "GameDesignModuleConfiguration.VerticesPerCollisionPixel is 3, but the height map has 2 segments"
        },
        {
            setting => setting.SplatmapModuleConfiguration.Atlas.Material2Texture = null,
            "SplatmapModuleConfiguration.Atlas is without a picture for layer 2"
        },
        { setting => setting.SplatmapModuleConfiguration = null!, "SplatmapModuleConfiguration is none, but must be set." },
        {
            setting => setting.MazeModuleConfiguration.CollisionTileCollection = Collection(),
            "MazeModuleConfiguration.CollisionTileCollection is '', but the maze is laid with the tiles and rooms of 'wilds'."
        },
        {
            setting => setting.MazeModuleConfiguration.CollisionTileCollection.CollisionPatchTextures.Add(new Texture(20, 16)),
            "CollisionTileModuleConfiguration.CollisionTileCollection.CollisionPatchTextures is '' of 20 × 16 pixels"
        },
        {
            setting => setting.MazeModuleConfiguration.CollisionTileCollection.CollisionTextures.Add(
                Picture(16, 16, (x, y) => x > 7 && y is 6 or 7)),
            "CollisionTileModuleConfiguration.CollisionTileCollection is 'wilds', but it has no tile that fits a wall in the "
                + "west and tile 1 (side value "
        },
    };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EverySeedOfTheSheetsWouldPassALevelDesigner()
    {
        Demand(
            from setting in StageSetting.LoadAll(_game.World.Resources)
            from seed in Enumerable.Range(1, StageSheet.Seeds)
            let review = new StageReview(StagePlan.Generate(Seed(seed), setting))
            from complaint in review.Complaints(setting)
            select $"{setting.Name}, seed {seed}: {complaint}");
    }

    /// <summary>With STAGE_SEEDS=200, for that many seeds of each setting.</summary>
    [Fact]
    public void WhatIsClosedLooksClosedAndFoamLiesOnlyBesideWater()
    {
        // Four seeds keep the ordinary run short. OfType leaves out settings of other kinds, such
        // as those that do not generate ground this way.
        int seeds = int.Parse(Environment.GetEnvironmentVariable("STAGE_SEEDS") ?? "4");
        Demand(
            from setting in StageSetting.LoadAll(_game.World.Resources).OfType<StageGeneratorSetting>()
            from seed in Enumerable.Range(1, seeds)
            let review = new GroundReview(StageGround.Generate(Seed(seed), setting), setting)
            from complaint in review.Complaints()
            select $"{setting.Name}, seed {seed}: {complaint}");
    }

    /// <summary>
    /// Layers 1 and 2 of an atlas must not show the same picture, or the two grounds could not be
    /// told apart.
    /// </summary>
    [Fact]
    public void PatchesOnWaysAreNotPaintedLikeTheBanksBesideThem() => Demand(
        from setting in StageSetting.LoadAll(_game.World.Resources).OfType<StageGeneratorSetting>()
        let atlas = setting.SplatmapModuleConfiguration.Atlas
        where atlas.Material1Texture == atlas.Material2Texture
        select $"{setting.Name}: both are {atlas.Material1Texture!.Name}.");

    [Fact]
    public void EveryRegionHasGroundWhoseWaysAreDryAndGentle()
    {
        // Five regions times two kinds: region 0 with kind 0 is region_1_beach. The region also
        // serves as the seed.
        foreach (var (region, kind) in ArrayMaskTool.Positions(5, 2))
        {
            string name = $"region_{region + 1}_{(kind == 0 ? "beach" : "jungle")}";
            var setting = Setting(name);
            var tiles = StagePlan.Generate(Seed(region), setting).Tiles;
            var map = new HeightMapModule().Generate(Seed(region), tiles, setting.HeightMapModuleConfiguration);
            // Made from the same tiles and settings as the height map, so a vertex here is a
            // vertex there; scaleXZ turns it into a place in the world.
            bool[,] blocked = HeightMapModule.CreateCollisionMask(tiles, setting.HeightMapModuleConfiguration);
            var ways = blocked.Positions().Where(vertex => !blocked[vertex.X, vertex.Y])
                .Select(vertex => new Vector2(vertex.X, vertex.Y) * map.scaleXZ).ToList();

            Assert.Equal((name, 0), (setting.Type, map.heightChange));
            var heights = ways.ConvertAll(place => map.GetWorldYForWorldCoordinates(place.X, place.Y));
            // Min throws on an empty list, so a stage without any free vertex fails here too.
            Assert.True(heights.Min() > -0.4f, $"A way of {name} is deeper than a knee.");
            // Heights of 0 or less count as wet. With 2000 way vertices, at most 99 may be.
            Assert.True(heights.Count(height => height <= 0) < ways.Count / 20, $"More than the rims of {name} are wet.");
            Assert.InRange(ways.Average(place => map.GetSteepnessForWorldCoordinates(place.X, place.Y)), 0, 12);
        }
    }

    /// <summary>The prints were taken by another process. They change only with the tiles, the settings or the rules.</summary>
    [Theory]
    [InlineData("region_1_beach", 1, "04C04926 3579896D 0C332D63 229A5E7C")]
    [InlineData("region_3_beach", -7, "52DF2A48 86684988 5A6E2335 F5624A87")]
    [InlineData("region_4_beach", 2_000_000_000, "7D5E9FCB 466BA9F7 316BA26D 418EA13F")]
    [InlineData("region_5_jungle", 4711, "9CB2D80A B4FC6A19 398346F5 E2E18F18")]
    public void ASeedGivesTheSameNumbersInEveryProcess(string name, int seed, string prints)
    {
        // Another stage is generated first, so that anything it leaves behind, such as the shared
        // stream's state, would show in the prints.
        StagePlan.Generate(Seed(99), Setting(name));

        Assert.Equal(prints, string.Join(' ', Prints(StageGround.Generate(Seed(seed), Setting(name)))));
    }

    [Fact]
    public void ChangingALaterStepLeavesTheEarlierOnesAlone()
    {
        var setting = Setting("region_1_beach");
        // Ordered from the last step back to the first. Changes pile up, but a change only affects
        // its own step and those after it, so the untouched earlier prints can still be compared
        // with the first run.
        Action[] changes =
        [
            () => setting.SplatmapModuleConfiguration.VertexNoiseResolution *= 2,
            () => setting.TerrainMaterialModuleConfiguration.NoiseHeightChange = 0,
            () => setting.HeightMapModuleConfiguration.GenerationSteps.RemoveAt(1),
        ];
        string[] before = Prints(StageGround.Generate(Seed(1), setting));
        foreach (var (index, change) in changes.Index())
        {
            change();
            string[] after = Prints(StageGround.Generate(Seed(1), setting));

            // With four prints, change 0 gives step 3: plan, heights and materials must stay and
            // the splat map must differ. Change 2 gives step 1, where only the plan must stay.
            int step = before.Length - 1 - index;
            Assert.Equal(before[..step], after[..step]);
            Assert.NotEqual(before[step], after[step]);
        }
    }

    [Theory]
    [MemberData(nameof(Contradictions))]
    public void AContradictionIsRefusedByNameBeforeAnythingIsDrawn(Action<StageGeneratorSetting> spoil, string message)
    {
        var setting = Setting("region_1_beach");
        spoil(setting);
        // The refusal has to come before the generator sets the shared stream to Seed(1), or this
        // state would differ.
        var before = RandomStream.Shared.State;

        var refusal = Assert.Throws<InvalidSettingException>(() => StageGround.Generate(Seed(1), setting));

        Assert.Contains($"region_1_beach.{message}", refusal.Message);
        Assert.Equal(before, RandomStream.Shared.State);
    }

    /// <summary>
    /// Copied into an array once, because running the query again would generate the stages again.
    /// The message counts all complaints but shows at most fifty.
    /// </summary>
    private static void Demand(IEnumerable<string> complaints)
    {
        string[] all = [.. complaints];
        Assert.True(all.Length == 0, $"{all.Length} complaints:\n{string.Join('\n', all.Take(50))}");
    }

    private StageGeneratorSetting Setting(string name) => _game.Get<ResourceLinkingService>().Get<StageGeneratorSetting>(name)!;

    /// <summary>One for each step: plan, heights, materials, splat map.</summary>
    private static string[] Prints(StageGround ground)
    {
        var (tiles, side) = (ground.Plan.Tiles, ground.HeightMap.heightMapResolution);
        // Whole numbers and flags become floats so that one Print serves all steps. Adding,
        // dropping or reordering a number here changes the first print of each pinned stage.
        float[] plan =
        [
            tiles.StartTileIndex, tiles.EndTileIndex,
            .. from cell in ArrayMaskTool.Positions(tiles.XTiles, tiles.YTiles)
               let tile = tiles.GetTile(cell.X, cell.Y)
               let value = tiles.GetTileValue(cell.X, cell.Y)
               from number in new[] { tile.tileCollectionIndex, tile.rotationDegree, tile.flipped ? 1 : 0, value }
               select number,
        ];
        // Reads the colours as a plain run of their float channels, without converting them.
        var tints = MemoryMarshal.Cast<Color, float>(ground.Splatmap.GetVertexColors()!.Cells());
        return
        [
            Print(plan),
            Print(ground.HeightMap.GetHeights(0, 0, side, side).Cells()),
            Print(ground.Material.GetMaterialWeights().Cells()),
            Print([.. ground.Splatmap.GetSplattingWeights().Cells(), .. tints]),
        ];

        // Hashes the raw bytes of the floats, so a difference in the last bit shows. The first
        // eight hex digits, four bytes, are kept.
        static string Print(ReadOnlySpan<float> numbers) =>
            Convert.ToHexString(SHA256.HashData(MemoryMarshal.AsBytes(numbers)))[..8];
    }
}
