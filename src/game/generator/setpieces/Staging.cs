using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Vegetation;
using static ORV.StageGenerator.Modules.SetPieces.SetPiece;
using Pixel = (int X, int Y);

namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>
/// Sets up the stage's tableaux along its paths, a landmark ahead of each other bend, and a piece wherever the player would
/// otherwise walk for long without a thing to look at.
/// </summary>
internal sealed class Staging(
    InstantiationService instantiation,
    PlacementGrid grid,
    Footpath path,
    LineLaying lines,
    Transform root,
    SetPieceCollection pieces,
    List<Tableau> tableaux,
    WonderSite? wonder,
    Action<SpawnLocationNode>? settle)
{
    /// <summary>Pixels from a lonely place to the piece that is set up for it.</summary>
    private const int Reach = 5;

    /// <summary>Metres of walking at which a thing is in the picture, and square metres of way that may show none.</summary>
    private const int Sight = 5;
    private const int LargestBareStretch = 160;

    /// <summary>Metres between a piece's edge and the middle of whatever else there is.</summary>
    private const float Clearance = 4;
    private const float LandmarkClearance = 1.5f;

    /// <summary>Metres of way around what stands amid it, so that it closes none.</summary>
    private const float RoomToPass = 1.5f;

    /// <summary>Metres of way around flat things, which the ground that is levelled for them takes.</summary>
    private const float RoomToLevel = 1.5f;

    /// <summary>Metres from the end of the way to what stands beside it: behind the lip, and in the picture.</summary>
    private const float Nearest = 0.8f;
    private const float Farthest = 2.4f;

    /// <summary>Metres of height between a piece's parts, and between the edges of ground that is levelled for it.</summary>
    private const float Steepest = 0.8f;
    private const float SteepestToLevel = 4.5f;

    /// <summary>
    /// Metres above a way to which the ground beside it is levelled: behind a bank's lip, as a bay in the hills.
    /// </summary>
    private const float Level = 0.8f;

    /// <summary>Metres above a way up to which the ground behind it is in the picture, for what levels none.</summary>
    private const float Highest = 1.2f;

    /// <summary>Metres of height between the ways around such ground: the lower one would end at a wall.</summary>
    private const float SteepestWays = 1.1f;

    /// <summary>Metres from a part's middle to its feet, none of which may float.</summary>
    private const float Foot = 0.4f;

    /// <summary>Metres of height up to which a part lies flat.</summary>
    private const float Flat = 0.3f;

    /// <summary>Metres from the place ahead of a bend within which its landmark stands.</summary>
    private const int LandmarkReach = 9;

    /// <summary>Metres to the side of a bend, and towards the camera, that are still in the picture.</summary>
    private const float Aside = 6;
    private const float Below = 2;

    /// <summary>Metres from the edge of the stage's wonder within which no landmark competes with it.</summary>
    private const float Overshadowed = 9;

    /// <summary>
    /// Metres towards the north-east, on each axis, in which a landmark would hide who walks there from the camera.
    /// </summary>
    private const float Shade = 3;

    private readonly float[,] _toWay = ArrayMaskTool.MeasureDistances(grid.Blocked, to: false);
    private readonly Dictionary<SetPiece, int> _uses = pieces.Pieces.ToDictionary(piece => piece, _ => 0);

    private readonly List<Pixel> _things = [];

    /// <summary>Draws the order of the pieces, and no more.</summary>
    public void SetUp(IEnumerable<Vector3> placed)
    {
        _things.AddRange(placed.Select(grid.WorldToCollisionPixel));
        if (wonder is not null)
            Place(wonder.Wonder.RequireComponent<SetPiece>(), wonder.Middle, grid.CellOf(wonder.Middle));
        SetUpTableaux();
        var order = pieces.Pieces.ToList();
        VegetationArea.Shuffle(order);
        foreach (var (bend, ahead) in path.FindBends())
        {
            var pixel = grid.WorldToCollisionPixel(new Vector3(ahead.X, 0, ahead.Y));
            if (wonder?.Covers(pixel, Overshadowed) != true)
                CrownBend(bend, pixel, order);
        }
        FillLonelyPlaces(order);
    }

    private static int SquaredDistance(Pixel a, Pixel b) => (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y);

    /// <summary>Of a camera that looks north-east at whoever stands at the origin.</summary>
    private static bool IsInPicture(Vector2 place) =>
        MathF.Abs(place.X - place.Y) < Aside * MathF.Sqrt(2) && place.X + place.Y > -Below * MathF.Sqrt(2);

    private void SetUpTableaux()
    {
        if (tableaux.Count == 0)
            return;

        var finder = new TableauFinder(grid, path, lines, wonder, _things);
        foreach (var tableau in tableaux)
        {
            if (finder.Find(tableau) is var (middle, isMirrored, spots))
                SetUp(tableau, middle, isMirrored, spots);
        }
    }

    /// <summary>Only when all have levelled their ground are they set down on it.</summary>
    private void SetUp(Tableau template, Pixel middle, bool isMirrored, List<Pixel?> spots)
    {
        var tableau = instantiation.InstantiatePrefab(template.GameObject, grid.MiddleOf(middle))!.RequireComponent<Tableau>();
        tableau.Transform.SetParent(root);
        foreach (var (piece, spot) in tableau.Pieces.Zip(spots))
        {
            if (spot is not { } pixel)
            {
                piece.GameObject.DestroyNow();
                continue;
            }

            // What stands in the middle stays as it is, or a belt there would run away from its press.
            if (isMirrored && piece.Transform.LocalPosition.X != piece.Transform.LocalPosition.Z)
                Mirror(piece);
            piece.Transform.Position = grid.MiddleOf(pixel);
            if (piece.GetComponent<SpawnLocationNode>() is { } node)
                settle?.Invoke(node);
            _things.Add(pixel);
        }
        foreach (var piece in tableau.Pieces)
            SetDown(piece.Transform);
    }

    /// <summary>What faces the middle does so from the other side, too, as seen by the camera, which looks north-east.</summary>
    private static void Mirror(SetPiece piece)
    {
        foreach (var part in piece.Transform.Children)
        {
            part.LocalPosition = new Vector3(part.LocalPosition.Z, part.LocalPosition.Y, part.LocalPosition.X);
            if (part.GetComponent<ModelRenderer>().Exists())
                part.LocalEulerAngles = new Vector3(0, 90 - part.LocalEulerAngles.Y, 0);
        }
    }

    /// <summary>Where no landmark has room, another piece will do, unless something stands there already.</summary>
    private void CrownBend(Vector2 bend, Pixel ahead, List<SetPiece> order)
    {
        var near = ArrayMaskTool.Around(ahead, LandmarkReach).Where(pixel => IsInPicture(grid.PlaceOf(pixel) - bend))
            .OrderBy(pixel => SquaredDistance(pixel, ahead)).ToList();
        bool isLonely = !_things.Exists(near.Contains);
        var fresh = order.Where(piece => _uses[piece] == 0);
        _ = fresh.Any(piece => piece.IsLandmark && TryToPlace(piece, near))
            || isLonely && fresh.Any(piece => !piece.IsLandmark && TryToPlace(piece, near));
    }

    /// <summary>The loneliest place comes first. That takes the fewest pieces, and leaves calm between them.</summary>
    private void FillLonelyPlaces(List<SetPiece> order)
    {
        var loneliness = new Loneliness(grid.Blocked);
        _things.ForEach(loneliness.Add);
        while (loneliness.FindWorst() is var (place, metres) && metres > pieces.Spacing)
            Fill(place);
        while (loneliness.FindBareStretch(Sight, LargestBareStretch) is { } place)
            Fill(place);

        void Fill(Pixel place)
        {
            if (TryToFill(place, order))
                loneliness.Add(_things[^1]);
            else
                loneliness.GiveUp(place, Reach);
        }
    }

    /// <summary>
    /// The least seen come first, so that none comes twice before all have come that fit; and the widest places, where a piece
    /// is seen from all around.
    /// </summary>
    private bool TryToFill(Pixel pixel, List<SetPiece> order)
    {
        var near = ArrayMaskTool.Around(pixel, Reach).Where(place => _toWay.Contains(place.X, place.Y))
            .OrderByDescending(place => grid.Room[place.X, place.Y]).ToList();
        return order.Where(piece => !piece.IsLandmark || _uses[piece] == 0)
            .OrderBy(piece => piece.IsLandmark).ThenBy(piece => _uses[piece])
            .Any(piece => TryToPlace(piece, piece.Place == Standing.BesideWay
                ? ArrayMaskTool.Around(pixel, Reach + (int)(piece.Radius + Farthest))
                : near));
    }

    private bool TryToPlace(SetPiece piece, IEnumerable<Pixel> places)
    {
        foreach (var pixel in places)
        {
            if (!_toWay.Contains(pixel.X, pixel.Y) || !HasRoom(piece, pixel) || !IsClear(piece, pixel)
                || !HasFooting(piece, pixel) || !lines.Passages.TryToClose([(piece, pixel)]))
            {
                continue;
            }
            Place(piece, pixel, grid.MiddleOf(pixel));
            return true;
        }
        return false;
    }

    private bool HasRoom(SetPiece piece, Pixel pixel) => piece.Place switch
    {
        Standing.AmidWay => grid.Room[pixel.X, pixel.Y] > piece.Radius + RoomToPass
            && !path.IsNear(grid.PlaceOf(pixel), piece.Radius),
        Standing.Underfoot => grid.Room[pixel.X, pixel.Y] > piece.Radius + RoomToLevel,
        _ => _toWay[pixel.X, pixel.Y] - piece.Radius is > Nearest and < Farthest && IsBehindWay(piece, pixel),
    };

    /// <summary>
    /// Seen from the camera, which looks north-east: nothing may grow between the two, unless the piece stands out anyway.
    /// </summary>
    private bool IsBehindWay(SetPiece piece, Pixel pixel)
    {
        int step = (int)((piece.Radius + Farthest) * 0.8f);
        return IsWay(step, step) || piece.IsLandmark && (IsWay(step, 0) || IsWay(0, step));

        bool IsWay(int west, int south) => !grid.Tiles.IsCollision(pixel.X - west, pixel.Y - south);
    }

    /// <summary>Whether nothing else is too near to it.</summary>
    private bool IsClear(SetPiece piece, Pixel pixel)
    {
        float clearance = piece.Radius + (piece.IsLandmark ? LandmarkClearance : Clearance);
        return wonder?.Covers(pixel, clearance) != true
            && !lines.IsNear(grid.PlaceOf(pixel), piece.Radius)
            && !_things.Exists(thing => SquaredDistance(thing, pixel) < clearance * clearance)
            && !(piece.IsLandmark && path.IsNear(grid.PlaceOf(pixel) + new Vector2(Shade), piece.Radius / 3));
    }

    /// <summary>Beside a way, whatever has a node gets a bay of its own, so the bank may slope there.</summary>
    private bool HasFooting(SetPiece piece, Pixel pixel)
    {
        int reach = Math.Max(1, (int)piece.Radius);
        if (piece.Place != Standing.BesideWay)
            return IsDryAndFlat(pixel, reach, Steepest);
        if (HeightsOfWaysNear(pixel, piece) is not [_, ..] ways)
            return false;

        return piece.GetComponent<SpawnLocationNode>().Exists()
            ? ways.Max() - ways.Min() < SteepestWays && IsDryAndFlat(pixel, Maths.CeilToInt(piece.Radius) + 1, SteepestToLevel)
            : grid.MiddleOf(pixel).Y - ways.Max() < Highest && IsDryAndFlat(pixel, reach, Steepest);
    }

    private bool IsDryAndFlat(Pixel pixel, int reach, float steepest)
    {
        var heights = ArrayMaskTool.Around(pixel, reach).Select(place => grid.MiddleOf(place).Y).ToList();
        return heights.Min() > 0 && heights.Max() - heights.Min() < steepest;
    }

    private void Place(SetPiece template, Pixel pixel, Vector3 place)
    {
        var piece = instantiation.InstantiatePrefab(template.GameObject, place)!.Transform;
        piece.SetParent(root);
        if (piece.GetComponent<SpawnLocationNode>() is { } node)
        {
            if (template.Place == Standing.BesideWay)
                piece.Position = piece.Position with { Y = HeightsOfWaysNear(pixel, template).Max() + Level };
            settle?.Invoke(node);
        }
        SetDown(piece);
        _things.Add(pixel);
        _uses[template] = _uses.GetValueOrDefault(template) + 1;
    }

    /// <summary>Down to the lowest of its feet; but flat things lie on the slope, or the ground would close over them.</summary>
    private void SetDown(Transform piece)
    {
        foreach (var part in piece.Children)
        {
            bool isFlat = part.LocalPosition.Y == 0 && part.GetComponent<ModelRenderer>()?.Bounds.Size.Y < Flat;
            float ground = isFlat ? grid.HeightAt(part.Position) : LowestUnder(part.Position);
            part.Position = part.Position with { Y = part.LocalPosition.Y + ground };
            if (isFlat)
                part.Rotation = Slopes.FindLie(part, grid.HeightAt);
        }
    }

    private List<float> HeightsOfWaysNear(Pixel pixel, SetPiece piece)
    {
        int reach = Maths.CeilToInt(piece.Radius + Farthest);
        return
        [
            .. ArrayMaskTool.Around(pixel, reach)
                .Where(place => SquaredDistance(place, pixel) <= reach * reach
                    && _toWay.Contains(place.X, place.Y) && _toWay[place.X, place.Y] == 0)
                .Select(place => grid.MiddleOf(place).Y),
        ];
    }

    private float LowestUnder(Vector3 place) => ArrayMaskTool.Positions(3, 3)
        .Min(step => grid.HeightAt(place + new Vector3(step.X - 1, 0, step.Y - 1) * Foot));
}
