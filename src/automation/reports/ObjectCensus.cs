/*
 * Walks from the scene roots and the loaded assets through what they hold, and keeps each object
 * once. The walk runs when the result of Those is first needed, and later calls filter the same
 * set, so counts and sizes from one instance agree. BytesOf needs no walk: it estimates a single
 * object from its type and content.
 */
using System.Runtime.InteropServices;

namespace UIAutomation.Engine3d;

/// <summary>Counts what the scenes and the loaded assets hold, and estimates how large it is.</summary>
internal sealed class ObjectCensus(World world)
{
    private const int BytesOfAnyObject = 256;
    private const int BytesPerSecondOfSound = 44_100 * sizeof(short);

    private HashSet<EngineObject> All => field ??= Gather();

    public static long BytesOf(EngineObject found) => BytesOfAnyObject + BytesOfContent(found);

    public IEnumerable<T> Those<T>() where T : EngineObject => All.OfType<T>();

    private HashSet<EngineObject> Gather()
    {
        var found = new HashSet<EngineObject>();
        var waiting = new Stack<EngineObject?>([.. world.Scenes.Roots(), .. world.Resources.Loaded]);
        while (waiting.TryPop(out var next))
        {
            // Null and destroyed objects are skipped. Add returns false for an object already met,
            // which counts shared assets once and ends cycles.
            if (!next.Exists() || !found.Add(next))
                continue;

            foreach (var held in HeldBy(next))
                waiting.Push(held);
        }
        return found;
    }

    /// <summary>
    /// The specific renderers stand before Renderer, whose arm would otherwise take them and miss
    /// their mesh or sprite.
    /// </summary>
    private static IEnumerable<EngineObject?> HeldBy(EngineObject holder) => holder switch
    {
        GameObject go => go.Components,
        Transform place => place.Children.ToArray().Select(child => child.GameObject),
        Model model => [model.Mesh, .. model.Materials, .. model.Clips.Values],
        MeshRenderer renderer => [renderer.ShownMesh, .. renderer.Materials],
        SpriteRenderer renderer => [renderer.Sprite, .. renderer.Materials],
        Renderer renderer => renderer.Materials,
        MeshCollider collider => [collider.Mesh],
        Camera camera => [camera.Target],
        Image image => [image.Sprite],
        RawImage image => [image.Texture],
        Sprite sprite => [sprite.Texture],
        _ => [],
    };

    /// <summary>
    /// A texture of 1024 by 512 counts 4 bytes a pixel, 2,097,152 in all. The cast to long comes
    /// before the product, which could overflow an int.
    /// </summary>
    private static long BytesOfContent(EngineObject found) => found switch
    {
        Texture texture => (long)texture.Width * texture.Height * sizeof(int),
        Mesh mesh => Length(mesh.Vertices) + Length(mesh.Normals) + Length(mesh.Uvs) + Length(mesh.Colors) + Length(mesh.Weights)
            + Enumerable.Range(0, mesh.PartCount).Sum(part => Length(mesh.GetTriangles(part))),
        AudioClip clip => (long)(clip.Length * BytesPerSecondOfSound),
        _ => 0,
    };

    /// <summary>
    /// A null array gives an empty span and counts 0.
    /// </summary>
    private static long Length<T>(T[] items) where T : struct => MemoryMarshal.AsBytes(items.AsSpan()).Length;
}
