using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.Vegetation;
using static ORV.StageGenerator.Modules.SetPieces.SetPiece;
using Pixel = (int X, int Y);

namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>Sets up a piece wherever the player would otherwise walk for long without a thing to look at.</summary>
internal sealed class Staging(
    InstantiationService instantiation, PlacementGrid grid, Footpath path, Transform root, SetPieceCollection pieces)
{
    /// <summary>Pixels from a lonely place to the piece that is set up for it.</summary>
    private const int Reach = 4;

    /// <summary>Metres between a piece's edge and the middle of whatever else there is.</summary>
    private const float Clearance = 4;

    /// <summary>Metres of way around what stands amid it, so that it closes none.</summary>
    private const float RoomToPass = 1.5f;

    /// <summary>Metres from the end of the way to what stands beside it: behind the lip, and in the picture.</summary>
    private const float Nearest = 0.8f;
    private const float Farthest = 2.4f;

    /// <summary>Metres of height between a piece's parts.</summary>
    private const float Steepest = 0.8f;

    /// <summary>Metres from a part's middle to its feet, none of which may float.</summary>
    private const float Foot = 0.4f;

    private readonly float[,] _toWay = ArrayMaskTool.MeasureDistances(grid.Blocked, to: false);
    private readonly Dictionary<SetPiece, int> _uses = pieces.Pieces.ToDictionary(piece => piece, _ => 0);

    private readonly List<Pixel> _things = [];

    /// <summary>Draws the order of the ways' pixels and of the pieces, and no more.</summary>
    public void SetUp(IEnumerable<Vector3> placed)
    {
        _things.AddRange(placed.Select(grid.WorldToCollisionPixel));
        var ways = grid.Blocked.Positions().Where(pixel => !grid.Blocked[pixel.X, pixel.Y]).ToList();
        var order = pieces.Pieces.ToList();
        VegetationArea.Shuffle(ways);
        VegetationArea.Shuffle(order);

        List<Pixel> barren = [];
        foreach (var pixel in ways)
        {
            bool isLonely = !_things.Exists(thing => IsWithin(pieces.Spacing, thing, pixel));
            if (isLonely && !barren.Exists(other => IsWithin(Reach, other, pixel)) && !TryToFill(pixel, order))
                barren.Add(pixel);
        }
    }

    /// <summary>The least seen come first, so that none comes twice before all have come that fit.</summary>
    private bool TryToFill(Pixel pixel, List<SetPiece> order)
    {
        foreach (var piece in order.OrderBy(piece => _uses[piece]))
        {
            if (FindRoom(piece, pixel) is not { } place)
                continue;
            Place(piece, place);
            _things.Add(place);
            _uses[piece]++;
            return true;
        }
        return false;
    }

    private static bool IsWithin(float distance, Pixel a, Pixel b) =>
        (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y) < distance * distance;

    private Pixel? FindRoom(SetPiece piece, Pixel near)
    {
        int reach = piece.Place == Standing.BesideWay ? Reach + (int)(piece.Radius + Farthest) : Reach;
        return ArrayMaskTool.Positions(2 * reach + 1, 2 * reach + 1)
            .Select(step => (X: near.X + step.X - reach, Y: near.Y + step.Y - reach))
            .Where(pixel => _toWay.Contains(pixel.X, pixel.Y) && HasRoom(piece, pixel) && IsClear(piece, pixel))
            .Select(pixel => (Pixel?)pixel)
            .FirstOrDefault();
    }

    private bool HasRoom(SetPiece piece, Pixel pixel) => piece.Place switch
    {
        Standing.AmidWay => grid.Room[pixel.X, pixel.Y] > piece.Radius + RoomToPass
            && !path.IsNear(grid.PlaceOf(pixel), piece.Radius),
        Standing.Underfoot => grid.Room[pixel.X, pixel.Y] > piece.Radius,
        _ => _toWay[pixel.X, pixel.Y] - piece.Radius is > Nearest and < Farthest && IsBehindWay(piece, pixel),
    };

    /// <summary>Seen from the camera, which looks north-east: nothing may grow between the two.</summary>
    private bool IsBehindWay(SetPiece piece, Pixel pixel)
    {
        int step = (int)((piece.Radius + Farthest) * 0.8f);
        return !grid.Tiles.IsCollision(pixel.X - step, pixel.Y - step);
    }

    private bool IsClear(SetPiece piece, Pixel pixel) =>
        !_things.Exists(thing => IsWithin(Clearance + piece.Radius, thing, pixel)) && IsLevelAndDry(piece, pixel);

    private bool IsLevelAndDry(SetPiece piece, Pixel pixel)
    {
        int radius = Math.Max(1, (int)piece.Radius);
        var heights = ArrayMaskTool.Positions(3, 3)
            .Select(step => grid.MiddleOf((pixel.X + (step.X - 1) * radius, pixel.Y + (step.Y - 1) * radius)).Y).ToList();
        return heights.Min() > 0 && heights.Max() - heights.Min() < Steepest;
    }

    private void Place(SetPiece template, Pixel pixel)
    {
        var piece = instantiation.InstantiatePrefab(template.GameObject, grid.MiddleOf(pixel))!.Transform;
        piece.SetParent(root);
        foreach (var part in piece.Children)
            part.Position = part.Position with { Y = part.LocalPosition.Y + LowestUnder(part.Position) };
    }

    private float LowestUnder(Vector3 place) => ArrayMaskTool.Positions(3, 3)
        .Min(step => grid.HeightAt(place + new Vector3(step.X - 1, 0, step.Y - 1) * Foot));
}
