/*
 * Fills two reusable buffers with the heights and slopes of one line of cells, so that a caller
 * can go over a terrain x by x. The constructor fixes the stretch of z and finds once which cell
 * of the height map gives each slope. Measure then overwrites both buffers for its x, so a caller
 * must be done with one line before it asks for the next. Heights are worked out in bulk where
 * cells and vertices coincide and interpolated one by one elsewhere.
 */
using System.Numerics.Tensors;

namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>
/// Height and slope of a whole line of cells at once: what the height map answers for each, but many times faster.
/// </summary>
internal sealed class GroundSurvey
{
    private readonly HeightMap _map;
    private readonly int _resolution;
    private readonly int _firstZ;
    private readonly int _length;
    private readonly int[] _slopeCells;
    private readonly float[] _west;
    private readonly float[] _east;
    private readonly float[] _slopes;

    /// <param name="resolution">Cells along a side of the whole terrain.</param>
    public GroundSurvey(HeightMap map, int resolution, int firstZ, int length)
    {
        (_map, _resolution, _firstZ, _length) = (map, resolution, firstZ, length);
        _slopeCells = [.. Enumerable.Range(firstZ, length).Select(SlopeCell)];
        // A vector read at z + 1 can run past the last vertex by up to one element less than a
        // vector holds, and this room takes it up.
        int vertices = map.heightMapResolution + Vector<float>.Count;
        (_west, _east, _slopes) = (new float[vertices], new float[vertices], new float[vertices]);
        Steepness = new float[length + Vector<float>.Count];
        Heights = new float[length + Vector<float>.Count];
    }

    /// <summary>
    /// Metres above the water without the land's lift, from south to north; padded so that whole vectors can be read.
    /// </summary>
    public float[] Heights { get; }

    /// <summary>Degrees, laid out like the heights.</summary>
    public float[] Steepness { get; }

    public void Measure(int x)
    {
        MeasureHeights(x);
        MeasureSlopes(SlopeCell(x));
        for (int z = 0; z < _slopeCells.Length; z++)
            Steepness[z] = _slopes[_slopeCells[z]];
    }

    private void MeasureHeights(int x)
    {
        float water = _map.GetActualWaterHeight();
        int last = _map.heightMapResolution - 1;
        // With one cell to each step between vertices the interpolation would land on the vertices
        // themselves, so a plain slice of the line gives the same heights.
        if (_resolution == last && x >= 0 && x <= last && _firstZ >= 0 && _firstZ + _length <= last)
        {
            TensorPrimitives.Multiply(Line(x).Slice(_firstZ, _length), _map.scaleY, Heights);
            TensorPrimitives.Subtract(Heights, water, Heights);
            if (_map.Lift is { } lift)
            {
                var lifted = lift.Cells().Slice(x * _map.heightMapResolution + _firstZ, _length);
                TensorPrimitives.Subtract(Heights.AsSpan(0, _length), lifted, Heights);
            }
            return;
        }

        // Vertices per cell: 257 vertices under 512 cells give 0.5, so cell 3 reads halfway
        // between vertices 1 and 2.
        float step = (float)last / _resolution;
        for (int z = 0; z < _length; z++)
            Heights[z] = _map.GetInterpolatedHeight(step * x, step * (_firstZ + z)) - water;
    }

    /// <summary>Over the same triangle as <see cref="HeightMap.GetNormal"/>.</summary>
    private void MeasureSlopes(int x)
    {
        // CellOf stops at the last vertex but one, so the line at x + 1 exists.
        TensorPrimitives.Multiply(Line(x), _map.scaleY, _west);
        TensorPrimitives.Multiply(Line(x + 1), _map.scaleY, _east);
        float side = _map.scaleXZ;
        var up = new Vector<float>(side * side);
        // The slope cells never decrease with z, so the first and last bound all that Measure will
        // look up.
        for (int z = _slopeCells.FirstOrDefault(), last = _slopeCells.LastOrDefault(); z <= last; z += Vector<float>.Count)
        {
            var (southWest, northWest) = (new Vector<float>(_west, z), new Vector<float>(_west, z + 1));
            var (southEast, northEast) = (new Vector<float>(_east, z), new Vector<float>(_east, z + 1));
            var isFlipped = Vector.GreaterThan(Vector.Abs(southWest - northEast), Vector.Abs(northWest - southEast));
            // East, up and north are the parts of the cross product in CalculateSurfaceNormal,
            // whose signs vanish in the squares. On side 1, a rise of 1 to the east alone gives 1
            // / sqrt(2), which is 45 degrees.
            var east = Vector.ConditionalSelect(isFlipped, southEast - southWest, northEast - northWest) * side;
            var north = (northWest - southWest) * side;
            Slopes.Degrees(up / Vector.SquareRoot(east * east + up * up + north * north)).CopyTo(_slopes, z);
        }
    }

    /// <summary>
    /// With 257 vertices and 256 cells, cell 128 gives 128.5 and so 128, while cells 254 and 255
    /// are both held at 0.99 and share 254.
    /// </summary>
    private int SlopeCell(int cell) => _map.CellOf(_map.SteepnessVertex((float)cell / _resolution));

    private Span<float> Line(int x) => _map.Heights.Cells().Slice(x * _map.heightMapResolution, _map.heightMapResolution);
}
