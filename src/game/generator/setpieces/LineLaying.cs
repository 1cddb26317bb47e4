using ORV.Game.Pathfinding;
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StoryStage;

namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>
/// Finds out where the stage's lines run, so that nothing else is set up there, and lays them once the ground is finished. It
/// draws nothing.
/// </summary>
public sealed class LineLaying
{
    /// <summary>Metres from a line's edge to what blocks, and to the middle of what the server has sent.</summary>
    private const float Margin = 0.4f;
    private const float Clearance = 1.2f;

    /// <summary>Metres from what is solid to what the server has sent, which may be used from any side.</summary>
    private const float RoomToUse = 3.5f;

    /// <summary>Metres around what the server has sent where the ground stays as it is: a cell of it as it is drawn.</summary>
    private const float Footing = 1.5f;

    /// <summary>Metres around what is solid that nobody can walk, and from it to the path's edge.</summary>
    private const float Reach = 1.1f;
    private const float BesidePath = 0.3f;

    /// <summary>Metres above the water, and by which a metre may rise.</summary>
    private const float Dry = 0.15f;
    private const float Steepest = 0.45f;

    /// <summary>Of the angle between two pieces: 40 degrees.</summary>
    private const float CosineOfKink = 0.77f;

    /// <summary>
    /// Metres by which ground may show through what lies flat, and by which that is lifted at most. More, and it stays away.
    /// </summary>
    private const float Buried = 0.04f;
    private const float HighestLift = 0.16f;

    /// <summary>Fewer pieces in a row look forgotten, not broken.</summary>
    private const int ShortestRun = 3;

    /// <summary>Pieces that may be left away so that the outermost one finds room.</summary>
    private const int LongestCut = 4;

    private readonly PlacementGrid _grid;
    private readonly Footpath _path;
    private readonly WonderSite? _wonder;
    private readonly List<Vector2> _placed;
    private readonly List<(LaidLine Line, List<Leg> Legs)> _laid = [];

    /// <param name="lines">The first leads from the wonder to the exit, and each further one to a find.</param>
    internal LineLaying(
        PlacementGrid grid, Footpath path, WonderSite? wonder, IEnumerable<LaidLine> lines, IEnumerable<Vector3> placed)
    {
        (_grid, _path, _wonder, _placed) = (grid, path, wonder, [.. placed.Select(place => place.XZ)]);
        Passages = new Passages(grid.Blocked, grid.PixelAt(path.Ways[0][0]));
        foreach (var (line, way) in lines.Zip(path.Ways))
        {
            int start = way.FindLastIndex(point => wonder?.Covers(grid.PixelAt(point)) == true) + 1;
            var course = ParallelCourse.Find(way[start..], line.Aside, line.PieceLength, place => HasRoom(line, place));
            _laid.Add((line, ChoosePieces(line, FindLegs(line, course))));
        }
    }

    /// <summary>What the lines have left open.</summary>
    internal Passages Passages { get; }

    /// <summary>Whether a line runs so close to a place.</summary>
    public bool IsNear(Vector2 place, float margin) =>
        _laid.Exists(laid => laid.Legs.Exists(leg => leg.DistanceTo(place) < laid.Line.Width / 2 + margin));

    internal void Lay(InstantiationService instantiation, Transform root, HeightMap.HeightMap map)
    {
        LevelGround(map);
        foreach (var (line, legs) in _laid)
        {
            var row = new GameObject(line.Name).Transform;
            row.SetParent(root);
            foreach (var leg in legs)
            {
                var (up, lift) = line.FollowsSlope ? FindBed(line, leg) : (Vector3.Up, 0);
                if (lift > HighestLift)
                    continue;
                var piece = instantiation.InstantiatePrefab(leg.Piece).Transform;
                PropRow.Span(piece, line.PieceLength, _grid.OnGround(leg.From), _grid.OnGround(leg.To), up);
                piece.Position += Vector3.Up * lift;
                piece.SetParent(row);

                // Torches have not asked for their room yet, and the rocks that grow later have to know of them.
                if (!Passages.TryToClose(piece.GetComponentsInChildren<PathfindingCollider>().SelectMany(_grid.PixelsUnder)))
                    piece.GameObject.DestroyNow();
            }
        }
    }

    /// <summary>Figures stand on the ground, and would wade through planks that span a dip.</summary>
    private void LevelGround(HeightMap.HeightMap map)
    {
        Dictionary<(int X, int Z), (float Metres, float Height)> bed = [];
        foreach (var (line, legs) in _laid.Where(laid => laid.Line.LevelsGround))
        {
            float edge = line.Width / 2 + Clearance;
            int reach = Maths.CeilToInt((line.PieceLength / 2 + edge) / map.scaleXZ);
            foreach (var leg in legs)
            {
                var (from, to, middle) = (_grid.OnGround(leg.From).Y, _grid.OnGround(leg.To).Y, leg.Middle / map.scaleXZ);
                foreach (var vertex in ArrayMaskTool.Around(((int)middle.X, (int)middle.Y), reach))
                {
                    var place = new Vector2(vertex.X, vertex.Y) * map.scaleXZ;
                    float metres = leg.DistanceTo(place);
                    if (metres < edge && !(bed.TryGetValue(vertex, out var known) && known.Metres <= metres))
                        bed[vertex] = (metres, Maths.Lerp(from, to, leg.ShareAt(place)));
                }
            }
        }
        foreach (var ((x, z), (_, height)) in bed)
        {
            if (!_placed.Exists(thing => Vector2.Distance(thing, new Vector2(x, z) * map.scaleXZ) < Footing))
                map.Heights[x, z] = (height + map.GetActualWaterHeight()) / map.scaleY;
        }
    }

    /// <summary>Slopes run across a line, too: half of a level slab would lie under the ground.</summary>
    private (Vector3 Up, float Lift) FindBed(LaidLine line, Leg leg)
    {
        var way = Vector2.Normalize(leg.To - leg.From);
        var aside = new Vector2(-way.Y, way.X) * (line.Width * 0.3f);
        var (from, along) = (_grid.OnGround(leg.From), _grid.OnGround(leg.To) - _grid.OnGround(leg.From));
        var across = leg.Places.Aggregate(
            Vector3.Zero, (sum, place) => sum + _grid.OnGround(place + aside) - _grid.OnGround(place - aside));
        var up = Vector3.Normalize(Vector3.Cross(along, across));
        up *= MathF.Sign(up.Y);
        float highest = leg.Places.SelectMany(place => (Vector2[])[place - aside, place, place + aside])
            .Max(place => Vector3.Dot(_grid.OnGround(place) - from, up));
        return (up, MathF.Max(0, highest - Buried));
    }

    private bool HasRoom(LaidLine line, Vector2 place) => RoomAt(place) > line.Width / 2 + Margin
        && _wonder?.Covers(_grid.PixelAt(place), line.Width / 2 + Clearance) != true
        && !_placed.Exists(other => Vector2.Distance(place, other) < line.Width / 2 + Clearance + Margin)
        && !IsNear(place, line.Width) && !(line.Fallen.Exists() && _path.IsNear(place, BesidePath + Margin));

    private List<Leg> FindLegs(LaidLine line, List<Vector2> course)
    {
        List<Leg> legs = [], run = [];
        foreach (var (number, leg) in course.Zip(course.Skip(1), (from, to) => new Leg(line.Piece, from, to)).Index())
        {
            bool isMissing = number % (line.Laid + line.Missing) >= line.Laid;
            bool isFree = IsFree(line, leg) && (!isMissing || line.Fallen.Exists());
            if (!isFree || run.Count > 0 && leg.IsKinkAfter(run[^1]))
                EndRun();
            if (isFree)
                run.Add(line.Fallen is { } fallen && (isMissing || !CanBeSolid(leg)) ? leg with { Piece = fallen } : leg);
        }
        EndRun();
        return legs;

        void EndRun()
        {
            if (run.Count >= Math.Min(line.Laid, ShortestRun))
                legs.AddRange(run);
            run.Clear();
        }
    }

    private bool IsFree(LaidLine line, Leg leg) => !IsNear(leg.Middle, line.Width)
        && _wonder?.Covers(_grid.PixelAt(leg.Middle), line.Width / 2 + Clearance) != true
        && !_placed.Exists(place => leg.DistanceTo(place) < line.Width / 2 + Clearance)
        && MathF.Abs(_grid.OnGround(leg.To).Y - _grid.OnGround(leg.From).Y) < Steepest * line.PieceLength
        && leg.Places.All(place => RoomAt(place) > (line.Width + Margin) / 2 && _grid.OnGround(place).Y > Dry);

    private List<Leg> ChoosePieces(LaidLine line, List<Leg> legs)
    {
        int cut = Math.Min(legs.Count, LongestCut);
        if (line.Beginning is { } beginning && legs.FindIndex(0, cut, CanBeSolid) is >= 0 and var first)
        {
            legs = legs[first..];
            legs[0] = new Leg(beginning, legs[0].To, legs[0].From);
        }
        cut = Math.Min(legs.Count, LongestCut);
        if (line.End is { } end && legs.FindLastIndex(legs.Count - 1, cut, CanBeSolid) is > 0 and var last)
        {
            legs = legs[..(last + 1)];
            legs[last] = legs[last] with { Piece = end };
        }
        for (int i = line.HaltSpacing / 2; i < legs.Count - line.HaltSpacing / 2 && line.Halts.Count > 0; i += line.HaltSpacing)
        {
            if (CanBeSolid(legs[i]))
                legs[i] = legs[i] with { Piece = line.Halts[i / line.HaltSpacing % line.Halts.Count] };
        }
        return legs;
    }

    /// <summary>Whether one can walk around it. If so, nothing else may close what is left.</summary>
    private bool CanBeSolid(Leg leg)
    {
        var middle = _grid.PixelAt(leg.Middle);
        int reach = Maths.CeilToInt(Vector2.Distance(leg.From, leg.To) / 2 + Reach);
        bool isFree = !_path.IsNear(leg.Middle, BesidePath) && !_placed.Exists(place => leg.DistanceTo(place) < RoomToUse);
        return isFree && Passages.TryToClose(
            ArrayMaskTool.Around(middle, reach).Where(pixel => leg.DistanceTo(_grid.CellOf(pixel).XZ) < Reach));
    }

    private float RoomAt(Vector2 place)
    {
        var (x, y) = _grid.PixelAt(place);
        return _grid.Room.Contains(x, y) ? _grid.Room[x, y] : 0;
    }

    /// <summary>Where one piece lies.</summary>
    private readonly record struct Leg(GameObject Piece, Vector2 From, Vector2 To)
    {
        public Vector2 Middle => (From + To) / 2;

        public Vector2[] Places => [From, Middle, To];

        public float DistanceTo(Vector2 place) => Vector2.Distance(place, From + (To - From) * ShareAt(place));

        /// <summary>Of the way to its end, at the point that is nearest to the place.</summary>
        public float ShareAt(Vector2 place) =>
            Maths.Clamp01(Vector2.Dot(place - From, To - From) / (To - From).LengthSquared());

        public bool IsKinkAfter(Leg last) =>
            Vector2.Dot(To - From, last.To - last.From) < CosineOfKink * (To - From).Length() * (last.To - last.From).Length();
    }
}
