using ORV.StageGenerator;

namespace ORV.StoryStage;

/// <summary>Lays copies of a piece end to end along a line of points, over the ground: a fence, rails, a cable.</summary>
public class PropRow : Component
{
    /// <summary>It lies along x, with its origin in the middle.</summary>
    public GameObject Piece = null!;

    /// <summary>Pieces are stretched a little, so that a whole number of them fills each leg.</summary>
    public float PieceLength = 2;

    /// <summary>In the object's own x and z.</summary>
    public List<Vector2> Points = [];

    [Inject] private readonly InstantiationService _instantiationService = null!;

    /// <summary>Lays a piece from one place to another, along its x.</summary>
    public static void Span(Transform piece, float length, Vector3 from, Vector3 to, Vector3? up = null)
    {
        piece.Position = (from + to) / 2;
        piece.Rotation = Quaternion.LookRotation(to - from, up ?? Vector3.Up) * Quaternion.Euler(0, -90, 0);
        piece.LocalScale *= new Vector3(Vector3.Distance(from, to) / length, 1, 1);
    }

    /// <param name="ground">Without one, the row lies level with its object.</param>
    public void Lay(ICustomTerrain? ground)
    {
        foreach (var (from, to) in Points.Zip(Points.Skip(1)))
        {
            int count = Math.Max(1, Maths.RoundToInt(Vector2.Distance(from, to) / PieceLength));
            for (int i = 0; i < count; i++)
                LayPiece(OnGround(Vector2.Lerp(from, to, (float)i / count)), OnGround(Vector2.Lerp(from, to, (i + 1f) / count)));
        }

        Vector3 OnGround(Vector2 point)
        {
            var place = Transform.TransformPoint(new Vector3(point.X, 0, point.Y));
            return place with { Y = ground?.GetWorldYForWorldCoordinates(place.X, place.Z) ?? place.Y };
        }
    }

    private void LayPiece(Vector3 from, Vector3 to)
    {
        var piece = _instantiationService.InstantiatePrefab(Piece).Transform;
        Span(piece, PieceLength, from, to);
        piece.SetParent(Transform);
    }
}
