using System.Runtime.InteropServices;

namespace SceneEngine;

/// <summary>One part of a mesh with its look; <paramref name="Picture"/> stands in for the material's main texture.</summary>
internal readonly record struct Surface(
    Mesh Mesh, int Part, Material Material, Texture? Picture = null, Matrix4x4[]? Joints = null);

/// <summary>Where one copy of a surface stands, its tint, and four values for shaders that ask for them.</summary>
internal readonly record struct Instance(Matrix4x4 ToWorld, Color Tint, Vector4 Custom = default);

/// <summary>
/// A run of instances that can be drawn with one call. Mirrored ones have their triangles the other way round.
/// <paramref name="Lamps"/> are those of the list that reach it, a bit for each.
/// </summary>
internal record struct Batch(Surface Surface, Shader Shader, int Lamps, bool IsMirrored, int First, int Count);

/// <summary>
/// What one picture shows, culled, in drawing order and gathered into batches. It is filled anew for every picture.
/// </summary>
internal sealed class RenderList(Rendering rendering)
{
    private readonly List<Batch> _added = [];
    private readonly List<Instance> _addedInstances = [];
    private readonly List<Order> _orders = [];
    private readonly List<Batch> _batches = [];
    private readonly List<Instance> _instances = [];
    private Shader? _lit;
    private Shader? _replacement;
    private string _tag = "";
    private bool _onlyCasters;
    private Frustum _picture;
    private Frustum _shadowMap;
    private ShadowView _shadows;
    private Bounds? _shown;
    private float _lowest;
    private int _reachingLamps;
    private int _sortingOrder;
    private float _distance;

    public ReadOnlySpan<Batch> Batches => CollectionsMarshal.AsSpan(_batches);

    public ReadOnlySpan<Instance> Instances => CollectionsMarshal.AsSpan(_instances);

    /// <summary>The camera's rotation, for what turns its face to it.</summary>
    public Quaternion Facing { get; private set; }

    /// <summary>
    /// The box around the renderers that were drawn; none if there were none. A figure has room for all its poses there, but
    /// stands on something: it gets no lower than at rest.
    /// </summary>
    public Bounds? Bounds => _shown is { } all ? SceneEngine.Bounds.FromMinMax(all.Min with { Y = _lowest }, all.Max) : null;

    /// <summary>Each thing is drawn with those that reach it: without a graphics card, every one costs.</summary>
    public Lamps Lamps { get; private set; }

    public void FillWithViewOf(Camera camera)
    {
        Lamps = Lamps.Near(camera);
        _replacement = camera.ReplacementShader;
        _tag = _replacement.Exists() ? camera.ReplacementTag : "";
        _onlyCasters = false;
        AddRenderers(camera);
        if (camera.Clear == CameraClear.Sky && rendering.Sky.Exists() && !_replacement.Exists())
            AddSky(camera, rendering.Sky);
        Gather();
    }

    /// <summary>Takes only what casts its shadow into the camera's picture.</summary>
    public void FillWithShadowCasters(Camera camera, in ShadowView shadows, Shader casterShader)
    {
        _replacement = casterShader;
        _tag = "";
        _onlyCasters = true;
        Lamps = default;
        (_shadows, _shadowMap) = (shadows, new Frustum(shadows.Projection));
        AddRenderers(camera);
        Gather();
    }

    public void Add(in Surface surface, in Instance instance)
    {
        var own = surface.Material.Shader ?? _lit;
        if (!own.Exists() || (_onlyCasters && !own.CastsShadows) || (_tag.Length > 0 && !own.HasTag(_tag)))
            return;

        var shader = _replacement ?? own;
        bool isMirrored = instance.ToWorld.GetDeterminant() < 0;
        int queue = surface.Material.RenderQueue >= 0 ? surface.Material.RenderQueue : own.RenderQueue;

        // Opaque things may come in any order, so like is put next to like; blended ones must come from far to near.
        _orders.Add(shader.Blending == Blending.Opaque
            ? new Order(
                queue, _sortingOrder, 0, shader.InstanceId, _reachingLamps, surface.Joints is not null,
                surface.Material.InstanceId, surface.Mesh.InstanceId, isMirrored, _added.Count)
            : new Order(queue, _sortingOrder, -_distance, 0, 0, false, 0, 0, false, _added.Count));
        _added.Add(new Batch(surface, shader, _reachingLamps, isMirrored, 0, 1));
        _addedInstances.Add(instance);
    }

    /// <summary>Lets go of everything, so that a list at rest keeps no asset alive.</summary>
    public void Clear()
    {
        _added.Clear();
        _addedInstances.Clear();
        _orders.Clear();
        _batches.Clear();
        _instances.Clear();
        (_shown, _lowest) = (null, float.PositiveInfinity);
    }

    private void AddRenderers(Camera camera)
    {
        Clear();
        _picture = new Frustum(camera.ViewProjection);
        _lit = rendering.GetPlainMaterial(Shader.LitPath).Shader;
        Facing = camera.Transform.Rotation;
        var (eye, forward) = (camera.Transform.Position, camera.Transform.Forward);
        for (int i = 0; i < rendering.Renderers.Slots.Length; i++)
        {
            var (renderer, restingBox) = rendering.Renderers.Slots[i];
            if (renderer is null || (restingBox is { } box && !IsInView(box)))
                continue;
            if (!camera.CullingMask.Contains(renderer.GameObject.Layer) || (_onlyCasters && !renderer.CastsShadows))
                continue;
            if (camera.Subject.Exists() && !renderer.Transform.IsChildOf(camera.Subject))
                continue;
            try
            {
                AddIfInView(renderer, eye, forward);
            }
            catch (Exception exception)
            {
                renderer.DisableAfter(exception);
            }
        }
    }

    /// <summary>Whether it, or the shadow that it casts, may be in the picture.</summary>
    private bool IsInView(in Bounds box)
    {
        if (!_onlyCasters)
            return _picture.MayShow(box);

        float drop = MathF.Max(box.Max.Y - _shadows.Bottom, 0);
        return _shadowMap.MayShow(box) && _picture.MayShow(box, _shadows.Ray * drop)
            && (rendering.FindLowestGround is null || _picture.MayShow(box, _shadows.Ray * FindDrop(box, drop)));
    }

    /// <summary>How many metres further down the whole shadow of a box lies in the ground.</summary>
    private float FindDrop(in Bounds box, float most)
    {
        const float Step = 0.5f;
        for (float drop = Step; drop < most; drop += Step)
        {
            var corner = (box.Min + _shadows.Ray * drop).XZ;
            if (box.Max.Y - drop < rendering.FindLowestGround!(new Rect(corner, box.Size.XZ)))
                return drop;
        }
        return most;
    }

    private void AddIfInView(Renderer renderer, Vector3 eye, Vector3 forward)
    {
        var box = renderer.Bounds;
        if (renderer.IsAtRest)
            rendering.Renderers.Slots[renderer.Slot].RestingBox = box;
        if (!IsInView(box))
            return;

        _sortingOrder = renderer.SortingOrder;
        _distance = Vector3.Dot(box.Center - eye, forward);
        _reachingLamps = Lamps.Reaching(box);
        _shown = _shown is { } all ? all.Including(box) : box;
        var atRest = renderer is SkinnedRenderer figure
            ? figure.ShownMesh.Bounds.Transformed(figure.Transform.LocalToWorld)
            : box;
        _lowest = MathF.Min(_lowest, atRest.Min.Y);
        renderer.Draw(this);
    }

    private void AddSky(Camera camera, Material sky)
    {
        (_sortingOrder, _reachingLamps) = (0, 0);
        var toWorld = Matrix4x4.CreateScale(camera.FarClip * 2) * Matrix4x4.CreateTranslation(camera.Transform.Position);
        Add(new Surface(rendering.GetPrimitive(Primitive.Sphere), 0, sky), new Instance(toWorld, Color.White));
    }

    private void Gather()
    {
        _orders.Sort();
        foreach (var order in _orders)
        {
            var next = _added[order.Index];
            if (_batches.Count > 0 && Batches[^1] is var last && last.Surface == next.Surface
                && last.Lamps == next.Lamps && last.IsMirrored == next.IsMirrored)
            {
                CollectionsMarshal.AsSpan(_batches)[^1].Count++;
            }
            else
            {
                _batches.Add(next with { First = _instances.Count });
            }
            _instances.Add(_addedInstances[order.Index]);
        }
    }

    private readonly record struct Order(
        int Queue, int Sorting, float Nearness, int Shader, int Lamps, bool IsSkinned, int Material, int Mesh,
        bool IsMirrored, int Index)
        : IComparable<Order>
    {
        public int CompareTo(Order other) =>
            (Queue, Sorting, Nearness, Shader, Lamps, IsSkinned, Material, Mesh, IsMirrored, Index).CompareTo((
                other.Queue, other.Sorting, other.Nearness, other.Shader, other.Lamps, other.IsSkinned, other.Material,
                other.Mesh, other.IsMirrored, other.Index));
    }
}
