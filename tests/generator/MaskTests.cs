/*
 * Tests the grid helpers of ArrayMaskTool on small hand-made grids, from storage order and turning
 * to smoothing, noise, bleeding and arithmetic. A grid's first index is x and its second is y,
 * with y counting upwards. Expected results are either written out or worked out again by a plain
 * loop, and are compared without tolerance. The noise test seeds the shared random stream, so it
 * measures the draws against a separate stream with the same seed.
 */
using ORV.StageGenerator;
using static ORV.StageGenerator.ArrayMaskTool;
using static ORV.Tests.Generator.Plans;

namespace ORV.Tests.Generator;

public sealed class MaskTests
{
    [Fact]
    public void GridsAreStoredRowByRowWithTheLayerFastest()
    {
        // Three wide and two high: the row y = 0 reads a, c, e, so cell (x, y) lands at x + 3 * y.
        char[,] grid = { { 'a', 'b' }, { 'c', 'd' }, { 'e', 'f' } };
        int[,,] layers = { { { 1, 2 }, { 5, 6 } }, { { 3, 4 }, { 7, 8 } } };

        Assert.Equal("acebdf", new string(ConvertToOneDimensionalArray(grid)));
        // Seven characters at width 3 make two full rows; the seventh, g, is dropped.
        Assert.Equal(grid, ConvertToTwoDimensionalArray("acebdfg".ToCharArray(), 3));
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8], ConvertToOneDimensionalArray(layers));
        Assert.Equal(layers, ConvertToThreeDimensionalArray([1, 2, 3, 4, 5, 6, 7, 8], 2, 2));
    }

    [Theory]
    [InlineData(0, "acebdf")]
    [InlineData(1, "badcfe")]
    [InlineData(2, "fdbeca")]
    [InlineData(5, "badcfe")]
    public void TurnsGoCounterClockwise(int turns, string rows)
    {
        // One turn makes the grid two wide, with rows ba, dc, fe. Five turns give the same, since
        // four come back to the start.
        char[,] grid = { { 'a', 'b' }, { 'c', 'd' }, { 'e', 'f' } };

        Assert.Equal(rows, new string(ConvertToOneDimensionalArray(RotateCounterClockWise(grid, turns))));
        Assert.Equal("ecafdb", new string(ConvertToOneDimensionalArray(FlipHorizontal(grid))));
    }

    [Theory]
    [InlineData(19, 13, 3, 1, false, false)]
    [InlineData(19, 13, 5, 3, true, false)]
    [InlineData(19, 33, 5, 2, true, true)]
    [InlineData(1, 2, 5, 2, false, false)]
    public void SmoothingGivesTheWeightedMeanToTheLastBit(int width, int height, int size, int rounds, bool masked, bool exclude)
    {
        float[,] kernel = size == 3 ? SMOOTH_MATRIX_3x3 : SMOOTH_MATRIX_5x5;
        float[,] heights = Rough(width, height);
        float[,] mask = Grid(width, height, (x, y) => masked && (x * 7 + y * y) % 3 == 0 ? 0f : 1f);
        float[,] expected = heights;
        // Grid fills a new array before expected is assigned, so Mean reads the finished previous
        // round throughout. Masked-out cells take their starting height again.
        for (int round = 0; round < rounds; round++)
            expected = Grid(width, height, (x, y) => mask[x, y] == 1 ? Mean(x, y) : heights[x, y]);

        Assert.Equal(expected, masked ? Smooth(heights, kernel, rounds, mask, 1, exclude) : Smooth(heights, kernel, rounds));
        // Smoothing must leave its input unwritten, yet with zero rounds it hands back that very
        // array, not a copy.
        Assert.Equal(Rough(width, height), heights);
        Assert.Same(heights, Smooth(heights, kernel, 0));

        float Mean(int x, int y)
        {
            float sum = 0, weights = 0;
            foreach (var (kx, ky) in kernel.Positions())
            {
                var (sx, sy) = (x - size / 2 + kx, y - size / 2 + ky);
                // Neighbours off the grid add neither value nor weight. In a corner a 3x3 kernel
                // therefore divides by the weights of four cells, not nine.
                if (heights.Contains(sx, sy) && (!exclude || mask[sx, sy] == 1))
                    (sum, weights) = (sum + kernel[kx, ky] * expected[sx, sy], weights + kernel[kx, ky]);
            }
            return sum / weights;
        }
    }

    [Fact]
    public void NoiseTakesItsPlaceFromTwoDraws()
    {
        var twin = new RandomStream(5);
        RandomStream.Shared.Seed(5);

        float[,] noise = GeneratePerlinNoise(4, 6, 0.3f, 2);

        // The first draw shifts x and the second y, so the order of the two calls matters.
        var (x, y) = (twin.NextValue() * 1337, twin.NextValue() * 1337);
        Assert.Equal(Noise.Perlin(x + 3 * 0.3f, y + 5 * 0.3f) * 2, noise[3, 5]);
        Assert.Equal(twin.State, RandomStream.Shared.State);
    }

    [Fact]
    public void BleedingFillsASquareAsFarAsGridAndMaskAllow()
    {
        bool[,] corner = Grid(3, 3, (x, y) => x + y == 0);

        // The source cell (0, 0) comes out false, because the mask there is not the allowed value.
        Assert.Equal(
            Grid(3, 3, (x, y) => x < 2 && y < 2 && x + y > 0), Bleed(corner, 1, true, corner, positiveMaskValue: false));
        // Only cells equal to 2 spread; the 7 is not carried over and becomes 0.
        Assert.Equal(new float[,] { { 0, 2, 2, 2 } }, Bleed(new float[,] { { 7, 0, 2, 0 } }, 1, 2));
    }

    [Fact]
    public void ArithmeticWorksCellByCell()
    {
        float[,] a = { { 1, 4 } }, b = { { 3, 2 } };

        Assert.Equal(new float[,] { { 4, 6 } }, AddMasks(a, b));
        Assert.Equal(new float[,] { { -2, 2 } }, SubtractMasks(a, b));
        Assert.Equal(new float[,] { { 3, 8 } }, MultiplyMasks(a, b));
        // A factor of 7 gives b itself, so the factor is capped at 1.
        Assert.Equal(b, LerpMasks(a, b, 7));
        // The first block averages 0, 1, 10 and 11 to 5.5. The fifth column and third row fill no
        // block and are left out.
        Assert.Equal(new float[,] { { 5.5f }, { 7.5f } }, ScaleDownAndAverage(Grid(5, 3, (x, y) => x + 10f * y), 2));
        Assert.Throws<ArgumentException>(() => AddMask(a, new float[2, 1]));
        // Writes into b itself, 1 from the limit upwards and 0 below, so it must come after the
        // checks that read b.
        SlicePlane(b, 3);
        Assert.Equal(new float[,] { { 1, 0 } }, b);
    }
}
