namespace UIAutomation.Engine3d;

/// <summary>Measures where the objects of the world are on the screen.</summary>
internal static class BoundingBoxObjectsHelper
{
    /// <summary>The middle of its sprite, else of its collider, else its own position.</summary>
    public static Vector2 GetCentre(GameObject go, Camera? camera) =>
        ToScreen((SpriteBounds(go) ?? ColliderBounds(go))?.Center ?? go.Transform.Position, camera);

    /// <summary>Around its collider, else its mesh, else its sprite; without any of them it is a point.</summary>
    public static BoundingRectangle GetRectangle(GameObject go, Camera? camera)
    {
        var outline = Corners(ColliderBounds(go)) ?? Vertices(go) ?? Corners(SpriteBounds(go)) ?? [go.Transform.Position];
        return BoundingRectangle.Enclosing([.. outline.Select(point => ToScreen(point, camera))]);
    }

    private static Vector2 ToScreen(Vector3 point, Camera? camera) =>
        camera.Exists() ? camera.WorldToViewportPoint(point).AsVector2() * camera.World.ScreenSize : point.AsVector2();

    private static Bounds? SpriteBounds(GameObject go) => go.GetComponent<SpriteRenderer>().OrNull()?.Bounds;

    private static Bounds? ColliderBounds(GameObject go) => go.GetComponents<Collider>()
        .Where(collider => collider.IsEnabled)
        .MinBy(collider => collider switch { BoxCollider => 0, SphereCollider => 1, CapsuleCollider => 2, _ => 3 })
        .OrNull()?.Bounds;

    private static IEnumerable<Vector3>? Vertices(GameObject go) =>
        go.GetComponent<MeshRenderer>() is { ShownMesh.Vertices: [_, ..] vertices }
            ? vertices.Select(go.Transform.TransformPoint)
            : null;

    private static IEnumerable<Vector3>? Corners(Bounds? bounds) => bounds is { } box
        ? Enumerable.Range(0, 8).Select(corner => box.Min + box.Size * new Vector3(corner & 1, corner >> 1 & 1, corner >> 2))
        : null;
}
