using System.Runtime.CompilerServices;

namespace ORV.StageGenerator;

/// <summary>Replaces the cells of a grid by the weighted mean of their surroundings, without a second grid.</summary>
/// <remarks>
/// It walks east and remembers the old values of the few lines under the kernel. Beside each value stands a 1 if it counts
/// and a 0 if not, so that rims and masks need no branch. Every cell adds its terms in the same order, whatever the width
/// of the processor's vectors: the result is the same on every machine.
/// </remarks>
public sealed class Smoother
{
    private readonly float[,] _kernel;
    private readonly int _width;
    private readonly int _depth;
    private readonly int _lineLength;
    private readonly int _margin;
    private readonly int _stride;
    private readonly float[] _values;
    private readonly float[] _counts;
    private readonly float[] _means;
    private readonly (int Offset, float Weight)[] _taps;

    private bool[,]? _mask;
    private bool _chosen;
    private bool _excludeOthers;

    private Smoother(Array grid, float[,] kernel)
    {
        (_kernel, _width, _depth) = (kernel, grid.GetLength(0), grid.Rank == 3 ? grid.GetLength(2) : 1);
        _lineLength = grid.GetLength(1) * _depth;
        _margin = kernel.GetLength(1) / 2 * _depth;
        _stride = _lineLength + 2 * _margin + Vector<float>.Count;
        _values = new float[KernelWidth * _stride];
        _counts = new float[KernelWidth * _stride];
        _means = new float[_stride];
        _taps = new (int, float)[kernel.Length];
    }

    private int KernelWidth => _kernel.GetLength(0);

    public static void Smooth(float[,] grid, float[,] kernel, int rounds) => new Smoother(grid, kernel).Run(grid.Cells(), rounds);

    /// <summary>
    /// Changes only the cells whose mask is <paramref name="chosen"/>; the others may be left out of the mean too.
    /// </summary>
    public static void Smooth(float[,] grid, float[,] kernel, int rounds, bool[,] mask, bool chosen, bool excludeOthers) =>
        new Smoother(grid, kernel) { _mask = mask, _chosen = chosen, _excludeOthers = excludeOthers }.Run(grid.Cells(), rounds);

    /// <summary>Smooths each layer by itself, once.</summary>
    public static void Smooth(float[,,] layers, float[,] kernel) => new Smoother(layers, kernel).Run(layers.Cells(), rounds: 1);

    private void Run(Span<float> cells, int rounds)
    {
        int behind = KernelWidth / 2;
        int ahead = KernelWidth - 1 - behind;
        for (int round = 0; round < rounds; round++)
        {
            for (int x = -behind; x < ahead; x++)
                Remember(cells, x);
            for (int x = 0; x < _width; x++)
            {
                Remember(cells, x + ahead);
                AimTaps(x - behind);
                Average();
                Write(cells.Slice(x * _lineLength, _lineLength), x);
            }
        }
    }

    private void Remember(Span<float> cells, int x)
    {
        var values = _values.AsSpan(SlotOf(x) + _margin, _lineLength);
        var counts = _counts.AsSpan(SlotOf(x) + _margin, _lineLength);
        if (x < 0 || x >= _width)
        {
            values.Clear();
            counts.Clear();
            return;
        }

        cells.Slice(x * _lineLength, _lineLength).CopyTo(values);
        counts.Fill(1);
        if (!_excludeOthers)
            return;

        var mask = MaskLine(x);
        for (int y = 0; y < mask.Length; y++)
        {
            if (mask[y] != _chosen)
                values[y] = counts[y] = 0;
        }
    }

    private void AimTaps(int firstX)
    {
        for (int tap = 0, ky = 0; ky < _kernel.GetLength(1); ky++)
        {
            for (int kx = 0; kx < KernelWidth; kx++)
                _taps[tap++] = (SlotOf(firstX + kx) + ky * _depth, _kernel[kx, ky]);
        }
    }

    /// <summary>Vectors cannot be compiled ahead; in the runtime's first, hasty form the load would wait for them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Average()
    {
        for (int y = 0; y < _lineLength; y += Vector<float>.Count)
        {
            var (sum, weights) = (Vector<float>.Zero, Vector<float>.Zero);
            foreach (var (offset, weight) in _taps)
            {
                sum += new Vector<float>(_values, offset + y) * weight;
                weights += new Vector<float>(_counts, offset + y) * weight;
            }
            (sum / weights).CopyTo(_means, y);
        }
    }

    private void Write(Span<float> line, int x)
    {
        if (_mask is null)
        {
            _means.AsSpan(0, _lineLength).CopyTo(line);
            return;
        }

        var mask = MaskLine(x);
        for (int y = 0; y < mask.Length; y++)
        {
            if (mask[y] == _chosen)
                line[y] = _means[y];
        }
    }

    private Span<bool> MaskLine(int x) => _mask!.Cells().Slice(x * _lineLength, _lineLength);

    private int SlotOf(int x) => (x + KernelWidth) % KernelWidth * _stride;
}
