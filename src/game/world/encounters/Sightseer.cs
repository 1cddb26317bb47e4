using ORV.Extensions;
using ORV.Game.Pathfinding;
using ORV.StageGenerator.Modules.SetPieces;

namespace ORV.Controller;

/// <summary>
/// Finds where to stand for a set piece that was clicked, beside it or before it as the camera sees it, and turns the player to
/// it there. Otherwise they would walk behind it, to the ground under the cursor, and be hidden.
/// </summary>
public sealed class Sightseer : Component
{
    private const float TurnSpeed = 12;

    /// <summary>In metres. An open chest hides all but her head, and has no window to click through.</summary>
    private const float HeadHeight = 1.4f;

    /// <summary>The cosine of the angle at which somebody looks at a thing.</summary>
    private const float Facing = 0.999f;

    /// <summary>How near to the chosen spot the way must lead, in metres.</summary>
    private const float Tolerance = 0.3f;

    /// <summary>Metres from the piece's edge. Some stand behind a bank.</summary>
    private static readonly float[] Distances = [0.4f, 0.9f, 1.5f];

    /// <summary>
    /// Degrees around the piece from the camera's side to hers, the best view first: face and thing are seen side by side.
    /// </summary>
    private static readonly float[] Views = [75, -75, 50, -50, 25, -25, 0];

    [Inject] private readonly PathfindingService _ground = null!;

    private PathfindingAgent _legs = null!;
    private SetPiece? _piece;
    private Vector2 _spot;

    /// <summary>
    /// The set piece that the ray meets. One that hides the player has a window in it, through which a click goes on to the
    /// ground, and a wonder is walked through.
    /// </summary>
    public SetPiece? FindPiece(Ray ray)
    {
        var toPlayer = Transform.Position + Vector3.Up * HeadHeight - ray.Origin;
        return SetPiece.All
            .Where(piece => !piece.GetComponent<Wonder>().Exists() && piece.IsMet(ray)
                && !piece.IsMet(new Ray(ray.Origin, toPlayer.Normalized), within: toPlayer.Length()))
            .MinBy(piece => Vector3.DistanceSquared(piece.Transform.Position, ray.Origin));
    }

    /// <summary>None if the ray meets no set piece, or one that cannot be reached.</summary>
    public Vector3? FindSpot(Ray ray)
    {
        _piece = FindPiece(ray);
        if (!_piece.Exists() || World.Rendering.MainCamera is not { } camera)
            return null;

        // The camera comes along, so the slant at which it sees the piece now does not count.
        var (middle, towardsCamera) = (_piece.Transform.Position.XZ, Vector2.Normalize(-camera.Transform.Forward.XZ));
        float herSide = MathF.CopySign(1, Vector2.Cross(towardsCamera, Transform.Position.XZ - middle));
        foreach (float distance in Distances)
        {
            foreach (float view in Views)
            {
                var side = Vector2.Transform(towardsCamera, Matrix3x2.CreateRotation(herSide * view * Maths.DegreesToRadians));
                _spot = middle + side * (_piece.Radius + distance);
                if (CanReach(_spot))
                    return new Vector3(_spot.X, _ground.GetTerrainHeight(_spot.X, _spot.Y), _spot.Y);
            }
        }

        _piece = null;
        return null;
    }

    protected override void Started() => _legs = RequireComponent<PathfindingAgent>();

    protected override void Update()
    {
        if (TimeManager.IsPaused || !_piece.Exists())
            return;

        if (_legs.Destination != _spot || _legs.WasStopped)
            _piece = null;
        else if (!_legs.HasTarget())
            TurnTo(_piece);
    }

    private void TurnTo(SetPiece piece)
    {
        var ahead = ((piece.Transform.Position - Transform.Position) with { Y = 0 }).Normalized;
        Transform.TurnTowards(piece.Transform.Position, World.Clock.DeltaTime * TurnSpeed);
        if (Vector3.Dot(Transform.Forward, ahead) > Facing)
            _piece = null;
    }

    private bool CanReach(Vector2 spot) =>
        !_ground.IsCollision(spot) && _ground.CanReach(Transform.Position.XZ, spot, Tolerance);
}
