/*
 * Adds, scales, blends, thresholds, smooths and measures grids of floats. The methods that change
 * a grid work on the flat span that Cells gives, and PairUp checks the shapes first where two
 * grids meet. The copying variants pass the matching in-place method to OnCopy. Smoothing is left
 * to Smoother and noise to NoiseGrid, while MeasureDistances sweeps the grid twice with Spread.
 */
using System.Numerics.Tensors;

namespace ORV.StageGenerator;

// Arithmetic on grids of numbers. A name in the singular changes its first grid, one in the plural makes a new one.
public static partial class ArrayMaskTool
{
    /// <summary>
    /// The weights need not add up to 1, since Smoother divides by the sum of those that counted:
    /// 16 inside a grid, but 4 + 2 + 2 + 1 = 9 in its corner.
    /// </summary>
    public static readonly float[,] SMOOTH_MATRIX_3x3 = { { 1, 2, 1 }, { 2, 4, 2 }, { 1, 2, 1 } };

    /// <summary>
    /// The weight is 5 in the middle and drops by 1 with each step along or across, down to 1 in
    /// the corners.
    /// </summary>
    public static readonly float[,] SMOOTH_MATRIX_5x5 =
    {
        { 1, 2, 3, 2, 1 }, { 2, 3, 4, 3, 2 }, { 3, 4, 5, 4, 3 }, { 2, 3, 4, 3, 2 }, { 1, 2, 3, 2, 1 },
    };

    public static void AddMask(float[,] target, float valueToAdd) =>
        TensorPrimitives.Add(target.Cells(), valueToAdd, target.Cells());

    public static void AddMask(float[,] target, float[,] maskToAdd)
    {
        var cells = PairUp(target, maskToAdd, out var others);
        TensorPrimitives.Add(cells, others, cells);
    }

    public static void SubtractMask(float[,] target, float valueToSubtract) => AddMask(target, -valueToSubtract);

    public static void SubtractMask(float[,] target, float[,] maskToSubtract)
    {
        var cells = PairUp(target, maskToSubtract, out var others);
        TensorPrimitives.Subtract(cells, others, cells);
    }

    public static void MultiplyMask(float[,] target, float scale) =>
        TensorPrimitives.Multiply(target.Cells(), scale, target.Cells());

    public static void MultiplyMask(float[,] target, float[,] maskToMultiply)
    {
        var cells = PairUp(target, maskToMultiply, out var others);
        TensorPrimitives.Multiply(cells, others, cells);
    }

    public static void LerpMask(float[,] target, float[,] lerpTarget, float factor)
    {
        var cells = PairUp(target, lerpTarget, out var others);
        for (int i = 0; i < cells.Length; i++)
            cells[i] = Maths.Lerp(cells[i], others[i], factor);
    }

    public static float[,] AddMasks(float[,] mask1, float[,] mask2) => OnCopy(mask1, copy => AddMask(copy, mask2));

    public static float[,] SubtractMasks(float[,] mask1, float[,] mask2) => OnCopy(mask1, copy => SubtractMask(copy, mask2));

    public static float[,] MultiplyMasks(float[,] mask1, float[,] mask2) => OnCopy(mask1, copy => MultiplyMask(copy, mask2));

    public static float[,] LerpMasks(float[,] mask1, float[,] mask2, float factor) =>
        OnCopy(mask1, copy => LerpMask(copy, mask2, factor));

    /// <summary>
    /// Does not look for the maximum itself: with a maxValue of 50, a height of 25 becomes 0.5 and
    /// one of 100 becomes 2. maxValue must not be 0, or the factor is infinite and cells of 0 turn
    /// into NaN.
    /// </summary>
    public static void Normalize(float[,] heights, float maxValue) => MultiplyMask(heights, 1 / maxValue);

    public static void Clamp(float[,] target, float minValue, float maxValue)
    {
        foreach (ref float cell in target.Cells())
            cell = Maths.Clamp(cell, minValue, maxValue);
    }

    /// <summary>1 for what reaches the height, 0 for what lies below.</summary>
    public static void SlicePlane(float[,] mask, float sliceHeight)
    {
        foreach (ref float cell in mask.Cells())
            cell = sliceHeight <= cell ? 1 : 0;
    }

    /// <summary>A smoothed copy; without rounds, the grid itself.</summary>
    public static float[,] Smooth(float[,] heights, float[,] smoothWeight, int smoothRounds) =>
        smoothRounds <= 0 ? heights : OnCopy(heights, copy => Smoother.Smooth(copy, smoothWeight, smoothRounds));

    /// <summary>Smooths only the cells whose mask has the value, and if others are excluded, only among themselves.</summary>
    public static float[,] Smooth(
        float[,] heights, float[,] smoothWeight, int smoothRounds, float[,] mask, float positiveMaskValue,
        bool excludeOtherMaskValue)
    {
        // The caller gets its own grid back here, not a copy, so changing the result then changes
        // the input too.
        if (smoothRounds <= 0)
            return heights;

        // The mask needs the size of the heights, because Smoother cuts its flat cells into lines
        // of the same length.
        bool[,] chosen = new bool[mask.GetLength(0), mask.GetLength(1)];
        // The comparison is exact, which suits masks of set values such as the 0 and 1 from
        // SlicePlane.
        foreach (var (x, y) in mask.Positions())
            chosen[x, y] = mask[x, y] == positiveMaskValue;
        // Cells not chosen keep their height either way; the last argument only decides whether
        // they still weigh in the mean of chosen neighbours.
        return OnCopy(heights, copy => Smoother.Smooth(copy, smoothWeight, smoothRounds, chosen, true, excludeOtherMaskValue));
    }

    /// <summary>Noise from 0 to <paramref name="scale"/> with the frequency <paramref name="resolution"/>. Draws twice.</summary>
    public static float[,] GeneratePerlinNoise(int width, int height, float resolution, float scale)
    {
        float[,] mask = new float[width, height];
        // The draws advance the shared random stream, so moving this call changes what later draws
        // from it return.
        NoiseGrid.Draw(resolution, scale).Fill(mask);
        return mask;
    }

    /// <summary>The mean of each block; rows and columns that fill no block are left out.</summary>
    public static float[,] ScaleDownAndAverage(float[,] reference, int scaleDownBy)
    {
        // Whole-number division drops the remainder: a grid of 10 by 7 scaled down by 3 gives 3 by
        // 2, without the last column and the last row.
        float[,] result = new float[reference.GetLength(0) / scaleDownBy, reference.GetLength(1) / scaleDownBy];
        foreach (var (x, y) in result.Positions())
            result[x, y] = GetAverageHeight(reference, x * scaleDownBy, y * scaleDownBy, scaleDownBy);
        return result;
    }

    /// <summary>How far each cell is from the nearest of a kind.</summary>
    /// <remarks>Steps along and across the grid count 1, diagonal ones a little less than their length.</remarks>
    public static float[,] MeasureDistances(bool[,] mask, bool to)
    {
        var (width, length) = (mask.GetLength(0), mask.GetLength(1));
        // MaxValue means not reached yet. Adding a step to it is lost in rounding, so it cannot
        // overflow, and it stays everywhere if no cell is of the kind.
        float[,] distances = CreateMask(width, length, float.MaxValue);
        var cells = distances.Cells();
        var kinds = mask.Cells();
        for (int i = 0; i < cells.Length; i++)
        {
            if (kinds[i] == to)
                cells[i] = 0;
        }

        // Each line builds on the finished one to its west, so the order matters and the lines
        // cannot run in parallel. From a 0 at [0, 0], cell [1, 1] gets 1.4 and cell [2, 1] gets
        // 2.4. The first line has none before it and passes an empty span.
        for (int x = 0; x < width; x++)
            Spread(cells.Slice(x * length, length), x == 0 ? default : cells.Slice((x - 1) * length, length));
        // The way back carries distances west from cells further east; it only ever lowers what
        // the first sweep left.
        for (int x = width - 1; x >= 0; x--)
            Spread(cells.Slice(x * length, length), x == width - 1 ? default : cells.Slice((x + 1) * length, length));
        return distances;
    }

    /// <summary>Shortens a line's distances by way of the line before it, then along the line itself.</summary>
    private static void Spread(Span<float> line, ReadOnlySpan<float> before)
    {
        const float Diagonal = 1.4f;
        for (int i = 0; i < before.Length; i++)
        {
            // Beyond the ends of the line there is no diagonal neighbour, and MaxValue lets the
            // other one win.
            float slanted = MathF.Min(
                i > 0 ? before[i - 1] : float.MaxValue,
                i + 1 < before.Length ? before[i + 1] : float.MaxValue);
            line[i] = MathF.Min(line[i], MathF.Min(before[i] + 1, slanted + Diagonal));
        }
        // Both directions are needed: a lone 0 in the middle of five cells first gives 1, 2 to its
        // right, then 1, 2 to its left.
        for (int i = 1; i < line.Length; i++)
            line[i] = MathF.Min(line[i], line[i - 1] + 1);
        for (int i = line.Length - 2; i >= 0; i--)
            line[i] = MathF.Min(line[i], line[i + 1] + 1);
    }

    /// <summary>
    /// x and y are the block's lowest indices, and the whole block must lie inside the grid, or the
    /// indexer throws.
    /// </summary>
    public static float GetAverageHeight(float[,] heights, int x, int y, int resolution)
    {
        float sum = 0;
        for (int j = 0; j < resolution; j++)
        {
            for (int i = 0; i < resolution; i++)
                sum += heights[x + i, y + j];
        }
        return sum / (resolution * resolution);
    }

    /// <summary>
    /// Since only the copy is written, the same grid may be given as both operands.
    /// </summary>
    private static float[,] OnCopy(float[,] mask, Action<float[,]> change)
    {
        float[,] copy = Copy(mask);
        change(copy);
        return copy;
    }

    /// <summary>
    /// The returned span is the target's own memory, so writing to it changes the grid.
    /// </summary>
    private static Span<float> PairUp(float[,] target, float[,] other, out Span<float> others)
    {
        // Spans know no shape: grids of 2 by 6 and 3 by 4 both have 12 cells and would be paired
        // wrongly without an error.
        if (target.GetLength(0) != other.GetLength(0) || target.GetLength(1) != other.GetLength(1))
            throw new ArgumentException("The two masks differ in size.", nameof(other));
        others = other.Cells();
        return target.Cells();
    }
}
