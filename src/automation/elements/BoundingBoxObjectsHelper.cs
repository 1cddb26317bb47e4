/*
 * Finds the screen rectangle around an object of the world. GetGameObjectMinMaxRectCoordinates
 * chooses what to measure, and the choices all end in GetMinMaxCoordinatesFromVertices, which
 * projects the points through the camera and keeps the extremes. Colliders and sprites give the
 * eight corners of their bounds, a mesh its own vertices. Nothing is kept between calls.
 */
namespace UIAutomation.Engine3d;

/// <summary>Measures where the objects of the world are on the screen.</summary>
public static class BoundingBoxObjectsHelper
{
    /// <summary>Around its collider, else its mesh, else its sprite; without any of them it is a point.</summary>
    public static BoundingRectangle GetGameObjectMinMaxRectCoordinates(GameObject go, Camera? camera)
    {
        if (GetCollider(go) is { } collider)
            return GetColliderMinMaxRectCoordinates(collider, camera);
        // A mesh without vertices is passed over here, or it would end as a zero rectangle before
        // the sprite or the position got a turn.
        if (GetMesh(go) is { Vertices.Length: > 0 } mesh)
            return GetMeshMinMaxRectCoordinates(mesh, go, camera);
        return GetSpriteRenderer(go) is { } sprite
            ? GetSpriteMinMaxRectCoordinates(sprite, camera)
            : GetMinMaxCoordinatesFromVertices([go.Transform.Position], camera);
    }

    /// <summary>
    /// Disabled colliders do not count. Of several, the simplest shape wins, and among equals the
    /// first one found.
    /// </summary>
    public static Collider? GetCollider(GameObject go) => go.GetComponents<Collider>()
        .Where(collider => collider.IsEnabled)
        .MinBy(collider => collider switch { BoxCollider => 0, SphereCollider => 1, CapsuleCollider => 2, _ => 3 })
        .OrNull();

    public static Mesh? GetMesh(GameObject go) => go.GetComponent<MeshRenderer>().OrNull()?.ShownMesh;

    public static SpriteRenderer? GetSpriteRenderer(GameObject go) => go.GetComponent<SpriteRenderer>().OrNull();

    public static Vector3[] GetMeshVertices(Mesh mesh) => mesh.Vertices;

    /// <summary>
    /// The inverted bits of the number choose a side on each axis: corner 0 gives (1, 1, 1), which
    /// is Min + Size, corner 5 gives (0, 1, 0), and corner 7 gives Min.
    /// </summary>
    public static Vector3[] GetBoundsVertices(Bounds bounds) =>
    [
        .. Enumerable.Range(0, 8)
            .Select(corner => bounds.Min + bounds.Size * new Vector3(~corner >> 2 & 1, ~corner >> 1 & 1, ~corner & 1)),
    ];

    public static Vector3[] GetColliderVertices(Collider collider) => GetBoundsVertices(collider.Bounds);

    public static BoundingRectangle GetColliderMinMaxRectCoordinates(Collider collider, Camera? camera) =>
        GetMinMaxCoordinatesFromVertices(GetColliderVertices(collider), camera);

    public static BoundingRectangle GetSpriteMinMaxRectCoordinates(SpriteRenderer spriteRenderer, Camera? camera) =>
        GetMinMaxCoordinatesFromVertices(GetBoundsVertices(spriteRenderer.Bounds), camera);

    /// <summary>
    /// Mesh vertices are relative to the object, so they go through its transform first; bounds are
    /// used as they are.
    /// </summary>
    public static BoundingRectangle GetMeshMinMaxRectCoordinates(Mesh mesh, GameObject go, Camera? camera) =>
        GetMinMaxCoordinatesFromVertices(GetMeshVertices(mesh).Select(go.Transform.TransformPoint), camera);

    public static BoundingRectangle GetMinMaxCoordinatesFromVertices(IEnumerable<Vector3> vertices, Camera? camera)
    {
        var points = vertices.Select(vertex => AutomationHelper.ConvertWorldToScreenCoordinates(vertex, camera)).ToList();
        // Aggregate has no seed below and would throw on an empty list.
        if (points.Count == 0)
            return BoundingRectangle.Zero;

        // Each axis is compared on its own: (10, 50) and (30, 20) give the edges 10, 20, 30 and
        // 50.
        var (min, max) = (points.Aggregate(Vector3.Min), points.Aggregate(Vector3.Max));
        return new BoundingRectangle(min.X, min.Y, max.X, max.Y);
    }
}
