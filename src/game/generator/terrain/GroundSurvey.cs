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
    private readonly float[] _riseEast;
    private readonly float[] _riseNorth;

    /// <param name="resolution">Cells along a side of the whole terrain.</param>
    public GroundSurvey(HeightMap map, int resolution, int firstZ, int length)
    {
        (_map, _resolution, _firstZ, _length) = (map, resolution, firstZ, length);
        _slopeCells = [.. Enumerable.Range(firstZ, length).Select(SlopeCell)];
        _riseEast = new float[length + Vector<float>.Count];
        _riseNorth = new float[length + Vector<float>.Count];
        Steepness = new float[length + Vector<float>.Count];
        Heights = new float[length + Vector<float>.Count];
    }

    /// <summary>Metres above the water, from south to north; padded so that whole vectors can be read.</summary>
    public float[] Heights { get; }

    /// <summary>Degrees, laid out like the heights.</summary>
    public float[] Steepness { get; }

    public void Measure(int x)
    {
        MeasureHeights(x);
        MeasureRises(SlopeCell(x));
        float side = _map.scaleXZ;
        var up = new Vector<float>(side * side);
        for (int z = 0; z < _length; z += Vector<float>.Count)
        {
            var (east, north) = (new Vector<float>(_riseEast, z) * side, new Vector<float>(_riseNorth, z) * side);
            Slopes.Degrees(up / Vector.SquareRoot(east * east + up * up + north * north)).CopyTo(Steepness, z);
        }
    }

    private void MeasureHeights(int x)
    {
        float water = _map.GetActualWaterHeight();
        int last = _map.heightMapResolution - 1;
        if (_resolution == last && x >= 0 && x <= last && _firstZ >= 0 && _firstZ + _length <= last)
        {
            var line = Line(x).Slice(_firstZ, _length);
            for (int z = 0; z < line.Length; z++)
                Heights[z] = line[z] * _map.scaleY - water;
            return;
        }

        float step = (float)last / _resolution;
        for (int z = 0; z < _length; z++)
            Heights[z] = _map.GetInterpolatedHeight(step * x, step * (_firstZ + z)) - water;
    }

    /// <summary>Over the same triangle as <see cref="HeightMap.GetNormal"/>.</summary>
    private void MeasureRises(int x)
    {
        var west = Line(x);
        var east = Line(x + 1);
        float scale = _map.scaleY;
        for (int i = 0; i < _slopeCells.Length; i++)
        {
            int z = _slopeCells[i];
            var (southWest, northWest, northEast, southEast) =
                (west[z] * scale, west[z + 1] * scale, east[z + 1] * scale, east[z] * scale);
            bool isFlipped = MathF.Abs(southWest - northEast) > MathF.Abs(northWest - southEast);
            _riseEast[i] = isFlipped ? southEast - southWest : northEast - northWest;
            _riseNorth[i] = northWest - southWest;
        }
    }

    private int SlopeCell(int cell) => _map.CellOf(_map.SteepnessVertex((float)cell / _resolution));

    private Span<float> Line(int x) => _map.Heights.Cells().Slice(x * _map.heightMapResolution, _map.heightMapResolution);
}
