namespace ORV.Fx;

/// <summary>Gives its renderer a unit square that is draped over the ground, so that no slope cuts into its picture.</summary>
/// <remarks>It measures the ground when it starts, and again when its stage has built it: for things that stay there.</remarks>
public sealed class GroundDecal : Component
{
    private const int Corners = 11;
    private const float Lift = 0.07f;

    /// <summary>Ground that lies farther above or below than this is a cliff, which it does not follow.</summary>
    private const float Reach = 1.5f;

    public void Drape()
    {
        var grid = Enumerable.Range(0, Corners * Corners).ToList();
        Vector3[] uvs = [.. grid.Select(i => new Vector3(i % Corners, i / Corners, 0) / (Corners - 1))];
        RequireComponent<MeshRenderer>().Mesh = new Mesh
        {
            Vertices = Array.ConvertAll(uvs, uv => OnGround(new Vector3(uv.X - 0.5f, 0, uv.Y - 0.5f))),
            Uvs = uvs,
            Triangles =
            [
                .. grid.Where(i => i % Corners < Corners - 1 && i / Corners < Corners - 1)
                    .SelectMany(i => new[] { i, i + Corners, i + 1, i + 1, i + Corners, i + Corners + 1 }),
            ],
        };
    }

    protected override void Started() => Drape();

    private Vector3 OnGround(Vector3 corner)
    {
        var flat = Transform.TransformPoint(corner);
        var down = new Ray(flat + Vector3.Up * Reach, Vector3.Down);
        var ground = World.Physics.Raycast(down, out var hit, 2 * Reach, LayerMask.Of("Terrain")) ? hit.Point : flat;
        return Transform.InverseTransformPoint(ground + Vector3.Up * Lift);
    }
}
