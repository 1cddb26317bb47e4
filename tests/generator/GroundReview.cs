using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using Cell = (int X, int Y);

namespace ORV.Tests.Generator;

/// <summary>What a walker sees of a stage's ground, measured where it is drawn: at a vertex for each metre.</summary>
internal sealed class GroundReview
{
    /// <summary>Metres above the water that the highest wave reaches.</summary>
    private const float Wash = 0.144f;

    /// <summary>Metres above the water at which any ground stands out from the ways.</summary>
    private const float Bank = 1.2f;

    /// <summary>Metres that the ground rises from a way within half a metre, where nobody takes it for one.</summary>
    private const float Wall = 0.9f;

    /// <summary>Metres from a way within which its player looks for where to go.</summary>
    private const float Near = 2;

    /// <summary>Metres from a way within which one sees the ground.</summary>
    private const float InSight = 12;

    /// <summary>Square metres of water below which one sees little more than foam.</summary>
    private const int SmallestPond = 9;

    private readonly StageGround _ground;
    private readonly float[,] _heights;
    private readonly float[,] _toWay;
    private readonly bool[,] _isFootOfWall;
    private readonly bool[,] _isNearWall;

    public GroundReview(StageGround ground, StageGeneratorSetting setting)
    {
        _ground = ground;
        var map = ground.HeightMap;
        float[,] toWay = ArrayMaskTool.MeasureDistances(
            HeightMapModule.CreateCollisionMask(ground.Plan.Tiles, setting.HeightMapModuleConfiguration), to: false);
        int side = (map.heightMapResolution + 1) / 2;
        (_heights, _toWay) = (new float[side, side], new float[side, side]);
        (_isFootOfWall, _isNearWall) = (new bool[side, side], new bool[side, side]);
        foreach (var (x, y) in _heights.Positions())
        {
            _heights[x, y] = map.GetHeight(2 * x, 2 * y) * map.scaleY - map.GetActualWaterHeight();
            _toWay[x, y] = toWay[2 * x, 2 * y] * map.scaleXZ;
            _isFootOfWall[x, y] = IsWallWithin(1, (2 * x, 2 * y));
            _isNearWall[x, y] = IsWallWithin(3, (2 * x, 2 * y));
        }

        bool IsWallWithin(int vertices, Cell way) => toWay[way.X, way.Y] == 0 && ArrayMaskTool.Around(way, vertices).Any(near =>
            toWay.Contains(near.X, near.Y) && toWay[near.X, near.Y] > 0
            && (map.GetHeight(near.X, near.Y) - map.GetHeight(way.X, way.Y)) * map.scaleY > Wall);
    }

    public IEnumerable<string> Complaints()
    {
        if (_heights.Positions().Count(IsWayThatLooksClosed) is > 0 and var shut)
            yield return $"{shut} m² of way look closed";
        if (_heights.Positions().Count(IsClosedAndLooksOpen) is > 0 and var open)
            yield return $"{open} m² of blocked ground look open";
        if (_heights.Positions().Count(IsFaceThatLooksLikeAShore) is > 0 and var faces)
            yield return $"{faces} m of bank fall into the water under the ground of the ways";
        // What is painted is softened, so that some corners stay bare.
        var feet = _heights.Positions().Where(cell => _isFootOfWall[cell.X, cell.Y]).ToList();
        if (feet.Count(cell => !IsOnLedge(cell)) is var bare && bare > feet.Count / 2)
            yield return $"{bare} of {feet.Count} m of wall look like a way up";
        if (CountDryFoam() is > 0 and var patches)
            yield return $"{patches} white patches lie where there is no water";
    }

    private bool IsWayThatLooksClosed(Cell cell) =>
        _toWay[cell.X, cell.Y] == 0 && (_heights[cell.X, cell.Y] < Wash || IsOnLedge(cell) && !_isNearWall[cell.X, cell.Y]);

    private bool IsClosedAndLooksOpen(Cell cell) => _toWay[cell.X, cell.Y] is > 0.9f and < Near
        && _heights[cell.X, cell.Y] is > Wash and < Bank && !IsOnLedge(cell);

    /// <summary>Between such a vertex and that of the bank, the face is drawn.</summary>
    private bool IsFaceThatLooksLikeAShore(Cell cell) =>
        _toWay[cell.X, cell.Y] is > 0.9f and < InSight && _heights[cell.X, cell.Y] < Wash && !IsOnLedge(cell)
        && ArrayMaskTool.Around(cell, 1).Any(near => _heights.Contains(near.X, near.Y) && _toWay[near.X, near.Y] > 0
            && _heights[near.X, near.Y] > Bank);

    /// <summary>Layers 2 to 4 are drawn a step above the others.</summary>
    private bool IsOnLedge(Cell cell)
    {
        float[,,] weights = _ground.Splatmap.GetSplattingWeights();
        var (x, y) = (Math.Min(2 * cell.X, weights.GetLength(0) - 1), Math.Min(2 * cell.Y, weights.GetLength(1) - 1));
        return weights[x, y, 2] + weights[x, y, 3] + weights[x, y, 4] > 0.5f;
    }

    /// <summary>Low ground in sight that touches less than a real pond.</summary>
    private int CountDryFoam()
    {
        bool[,] isSeen = new bool[_heights.GetLength(0), _heights.GetLength(1)];
        int patches = 0;
        foreach (var start in _heights.Positions().Where(cell => IsWashed(cell) && !isSeen[cell.X, cell.Y]))
        {
            var (water, isInSight) = (0, false);
            var pending = new Stack<Cell>([start]);
            while (pending.TryPop(out var cell))
            {
                if (!_heights.Contains(cell.X, cell.Y) || !IsWashed(cell) || isSeen[cell.X, cell.Y])
                    continue;
                isSeen[cell.X, cell.Y] = true;
                water += _heights[cell.X, cell.Y] < -0.3f ? 1 : 0;
                isInSight |= _toWay[cell.X, cell.Y] <= InSight;
                foreach (var (dx, dy) in ArrayMaskTool.Positions(3, 3))
                    pending.Push((cell.X + dx - 1, cell.Y + dy - 1));
            }
            patches += isInSight && water < SmallestPond ? 1 : 0;
        }
        return patches;
    }

    private bool IsWashed(Cell cell) => _heights[cell.X, cell.Y] < Wash;
}
