namespace ORV.Workshop;

/// <summary>
/// Adds what an asset that is shown alone lacks to be seen: a canvas for widgets, a camera and a sun for the rest.
/// </summary>
internal static class Backdrop
{
    private const float FieldOfView = 17;

    public static void SetUp(World world)
    {
        var widgets = world.Scenes.Roots().Where(root => root.Transform is RectTransform);
        foreach (var root in widgets.Where(root => !root.GetComponent<Canvas>().Exists()))
        {
            var canvas = GameObject.Create<RectTransform>("Canvas").AddComponent<Canvas>();
            root.Transform.SetParent(canvas.Transform, keepWorldPlacement: false);
        }

        if (world.Rendering.Cameras.Count == 0)
            AddCamera([.. world.Scenes.FindComponents<Renderer>().Select(BoundsAtRest)]);
        if (world.Scenes.FindComponents<Light>().Count == 0)
            new GameObject("Sun").AddComponent<Light>().Transform.EulerAngles = new Vector3(52, 210, 0);
    }

    /// <summary>A skinned renderer's own bounds leave room for every pose.</summary>
    public static Bounds BoundsAtRest(Renderer renderer) =>
        renderer is SkinnedRenderer part ? part.ShownMesh.Bounds.Transformed(part.Transform.LocalToWorld) : renderer.Bounds;

    /// <summary>Looks at the front of everything, from near enough to fill the picture.</summary>
    private static void AddCamera(Bounds[] shown)
    {
        var bounds = shown.DefaultIfEmpty(new Bounds(Vector3.Zero, Vector3.One)).Aggregate((all, next) => all.Including(next));
        var camera = new GameObject("Camera") { Tag = Camera.MainTag }.AddComponent(new Camera { FieldOfView = FieldOfView });
        float distance = bounds.Extents.Length() / MathF.Sin(FieldOfView / 2 * Maths.DegreesToRadians);
        camera.Transform.EulerAngles = new Vector3(25, 160, 0);
        camera.Transform.Position = bounds.Center - camera.Transform.Forward * distance;
    }
}
