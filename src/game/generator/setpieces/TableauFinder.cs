using ORV.StageGenerator.Modules.GameDesign;
using Pixel = (int X, int Y);

namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>Finds where along the paths the pieces of a tableau have room around a free middle. It draws nothing.</summary>
internal sealed class TableauFinder
{
    /// <summary>Metres from the middle of a tableau to the path, and what each metre more costs.</summary>
    private const float NearPath = 2.5f;
    private const float CostOfDetour = 1.2f;

    /// <summary>Metres from its middle to what it must not crowd.</summary>
    private const float FromOthers = 14;
    private const float FromWonder = 6;
    private const float FromFinds = 4.5f;

    /// <summary>Metres of way around its middle, where one stands to look at it.</summary>
    private const float RoomToStand = 1.6f;

    /// <summary>Metres by which a piece may stand beside its place, and what leaving one out costs in squares of that.</summary>
    private const int Farthest = 2;
    private const float CostOfLoss = 12;
    private const int MostLost = 2;

    /// <summary>
    /// Metres from a piece's edge to the tableau's middle, another's edge, the middle of a path, and whatever the server sent.
    /// </summary>
    private const float FromMiddle = 0.6f;
    private const float FromPiece = 0.2f;
    private const float FromPath = 1.1f;
    private const float FromThing = 3.2f;

    /// <summary>Metres of way that levelled ground takes around what lies flat.</summary>
    private const float RoomToLevel = 1.2f;

    /// <summary>Pixels of open ground between a piece and the camera.</summary>
    private const int Sight = 3;

    /// <summary>Metres of height under one piece.</summary>
    private const float Steepest = 0.5f;

    /// <summary>The cheapest sites that are tried for whether they close a way.</summary>
    private const int MostTries = 30;

    /// <summary>The grid of middles that are looked at, in pixels.</summary>
    private const int Stride = 2;

    /// <summary>The nearest first.</summary>
    private static readonly Pixel[] Shifts =
    [
        .. ArrayMaskTool.Around((0, 0), Farthest).OrderBy(step => Distance(step, (0, 0))),
    ];

    private readonly PlacementGrid _grid;
    private readonly LineLaying _lines;
    private readonly WonderSite? _wonder;
    private readonly List<Pixel> _middles = [];
    private readonly float[,] _heights;
    private readonly float[,] _toPath;
    private readonly float[,] _toThing;

    /// <summary>What has been found out for pieces of one size, since every site asks for the same places again.</summary>
    private readonly Dictionary<(SetPiece.Standing Place, float Radius), bool?[,]> _footings = [];

    public TableauFinder(PlacementGrid grid, Footpath path, LineLaying lines, WonderSite? wonder, IEnumerable<Pixel> things)
    {
        (_grid, _lines, _wonder) = (grid, lines, wonder);
        _heights = new float[grid.Blocked.GetLength(0), grid.Blocked.GetLength(1)];
        foreach (var pixel in _heights.Positions())
            _heights[pixel.X, pixel.Y] = grid.MiddleOf(pixel).Y;
        _toPath = MeasureDistances(path.Ways.SelectMany(way => way).Select(grid.PixelAt));
        _toThing = MeasureDistances(things);
    }

    /// <summary>The middle of the best site, and for each piece where it stands, or nothing if it has to stay away.</summary>
    public (Pixel Middle, bool IsMirrored, List<Pixel?> Spots)? Find(Tableau tableau)
    {
        var pieces = tableau.Pieces;
        var sites =
            from cell in ArrayMaskTool.Positions(_heights.GetLength(0) / Stride, _heights.GetLength(1) / Stride)
            let middle = (X: cell.X * Stride, Y: cell.Y * Stride)
            where IsMiddle(middle)
            from isMirrored in (bool[])[false, true]
            let site = Arrange(pieces, middle, isMirrored)
            where site.Cost < float.MaxValue
            orderby site.Cost + MathF.Max(0, _toPath[middle.X, middle.Y] - NearPath) * CostOfDetour
            select (Middle: middle, IsMirrored: isMirrored, site.Spots);
        foreach (var site in sites.Take(MostTries))
        {
            if (!_lines.Passages.TryToClose(
                pieces.Zip(site.Spots).Where(one => one.Second is not null).Select(one => (one.First, one.Second!.Value))))
            {
                continue;
            }
            _middles.Add(site.Middle);
            return site;
        }
        return null;
    }

    private static float Distance(Pixel a, Pixel b) => Vector2.Distance(new Vector2(a.X, a.Y), new Vector2(b.X, b.Y));

    /// <summary>From each pixel to the nearest of these, as the crow flies.</summary>
    private float[,] MeasureDistances(IEnumerable<Pixel> places)
    {
        bool[,] marked = new bool[_heights.GetLength(0), _heights.GetLength(1)];
        foreach (var (x, y) in places.Where(place => marked.Contains(place.X, place.Y)))
            marked[x, y] = true;
        return ArrayMaskTool.MeasureDistances(marked, to: true);
    }

    private bool IsMiddle(Pixel pixel) => _grid.Room[pixel.X, pixel.Y] >= RoomToStand
        && _toThing[pixel.X, pixel.Y] > FromFinds && _heights[pixel.X, pixel.Y] > 0
        && _wonder?.Covers(pixel, FromWonder) != true && !_middles.Exists(other => Distance(other, pixel) < FromOthers);

    private (float Cost, List<Pixel?> Spots) Arrange(IReadOnlyList<SetPiece> pieces, Pixel middle, bool isMirrored)
    {
        float cost = 0;
        List<Pixel?> spots = [];
        foreach (var piece in pieces)
        {
            var (right, away) = (piece.Transform.LocalPosition.X, piece.Transform.LocalPosition.Z);
            if (isMirrored)
                (right, away) = (away, right);
            var wanted = (X: middle.X + Maths.RoundToInt(right), Y: middle.Y + Maths.RoundToInt(away));
            var spot = FindSpot(piece, wanted);
            spots.Add(spot);
            cost += spot is { } found ? Distance(found, wanted) * Distance(found, wanted) : CostOfLoss;
            if (spots[0] is null || spots.Count(one => one is null) > MostLost)
                return (float.MaxValue, spots);
        }
        return (IsAroundMiddle() ? cost : float.MaxValue, spots);

        // Beside a wall all that finds footing may lie on one side, as a heap.
        bool IsAroundMiddle()
        {
            var sides = spots.OfType<Pixel>().Select(spot => (X: spot.X - middle.X, Y: spot.Y - middle.Y)).ToList();
            return sides.Exists(one => sides.Exists(other => one.X * other.X + one.Y * other.Y < 0));
        }

        Pixel? FindSpot(SetPiece piece, Pixel wanted)
        {
            bool?[,] known = KnownFootings(piece);
            foreach (var shift in Shifts)
            {
                var pixel = (X: wanted.X + shift.X, Y: wanted.Y + shift.Y);
                if (known.Contains(pixel.X, pixel.Y) && (known[pixel.X, pixel.Y] ??= HasFooting(piece, pixel))
                    && IsClear(piece.Radius, pixel))
                {
                    return pixel;
                }
            }
            return null;
        }

        bool IsClear(float radius, Pixel pixel)
        {
            bool isClear = Distance(pixel, middle) > radius + FromMiddle;
            for (int i = 0; isClear && i < spots.Count; i++)
                isClear = spots[i] is not { } other || Distance(other, pixel) > radius + pieces[i].Radius + FromPiece;
            return isClear;
        }
    }

    private bool?[,] KnownFootings(SetPiece piece)
    {
        if (!_footings.TryGetValue((piece.Place, piece.Radius), out bool?[,]? known))
            _footings[(piece.Place, piece.Radius)] = known = new bool?[_heights.GetLength(0), _heights.GetLength(1)];
        return known;
    }

    /// <summary>The lines come last, since they have many legs.</summary>
    private bool HasFooting(SetPiece piece, Pixel pixel) => _toThing[pixel.X, pixel.Y] >= piece.Radius + FromThing
        && (piece.Place == SetPiece.Standing.Underfoot
            ? _grid.Room[pixel.X, pixel.Y] > piece.Radius + RoomToLevel && _heights[pixel.X, pixel.Y] > 0
            : IsLevelAndInSight(piece, pixel))
        && !_lines.IsNear(_grid.PlaceOf(pixel), piece.Radius);

    private bool IsLevelAndInSight(SetPiece piece, Pixel pixel)
    {
        int reach = Math.Max(1, (int)piece.Radius);
        var (lowest, highest) = (float.MaxValue, float.MinValue);
        for (int x = pixel.X - reach; x <= pixel.X + reach; x++)
        {
            for (int y = pixel.Y - reach; y <= pixel.Y + reach; y++)
            {
                if (!_heights.Contains(x, y))
                    return false;
                (lowest, highest) = (MathF.Min(lowest, _heights[x, y]), MathF.Max(highest, _heights[x, y]));
            }
        }
        return lowest > 0 && highest - lowest < Steepest && _toPath[pixel.X, pixel.Y] > piece.Radius + FromPath
            && IsInSight(pixel);
    }

    /// <summary>From the camera, which looks north-east: whatever grows at the edge of a way would hide it.</summary>
    private bool IsInSight(Pixel pixel) =>
        Enumerable.Range(0, Sight).All(step => !_grid.Tiles.IsCollision(pixel.X - step, pixel.Y - step));
}
