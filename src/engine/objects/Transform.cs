using System.Runtime.InteropServices;

namespace SceneEngine;

/// <summary>Where an object stands: its place in the tree, and its position, rotation and scale.</summary>
public class Transform : Component
{
    private readonly List<Transform> _children = [];
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _localToWorld;
    private bool _isStale = true;
    private int _version;

    /// <summary>Raised at the first change of its placement in the world since that was last read.</summary>
    internal event Action? Moved;

    public Transform? Parent { get; private set; }

    public Transform Root => Parent?.Root ?? this;

    /// <summary>A live view. Whoever changes the tree while walking it takes a copy first.</summary>
    public ReadOnlySpan<Transform> Children => CollectionsMarshal.AsSpan(_children);

    public int ChildCount => _children.Count;

    /// <summary>The names from the root down to here, with slashes between them.</summary>
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    public int SiblingIndex => Parent?._children.IndexOf(this) ?? GameObject.Scene?.RootList.IndexOf(GameObject) ?? 0;

    [Designer]
    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set => Change(ref _localPosition, value);
    }

    [Designer]
    public Quaternion LocalRotation
    {
        get => _localRotation;
        set => Change(ref _localRotation, value);
    }

    [Designer]
    public Vector3 LocalScale
    {
        get => _localScale;
        set => Change(ref _localScale, value);
    }

    public Vector3 LocalEulerAngles
    {
        get => LocalRotation.EulerAngles;
        set => LocalRotation = Quaternion.Euler(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent?.InverseTransformPoint(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => Parent is null ? LocalRotation : Parent.Rotation * LocalRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    public Vector3 EulerAngles
    {
        get => Rotation.EulerAngles;
        set => Rotation = Quaternion.Euler(value);
    }

    /// <summary>
    /// The scales of all ancestors multiplied; exact unless a turned object stands below an unevenly scaled one.
    /// </summary>
    public Vector3 WorldScale => Parent is null ? LocalScale : Parent.WorldScale * LocalScale;

    public Vector3 Right => Rotation.Rotate(Vector3.UnitX);

    public Vector3 Up => Rotation.Rotate(Vector3.UnitY);

    public Vector3 Forward
    {
        get => Rotation.Rotate(Vector3.UnitZ);
        set => Rotation = Quaternion.LookRotation(value);
    }

    public ref readonly Matrix4x4 LocalToWorld
    {
        get
        {
            if (_isStale)
                Recompute();
            return ref _localToWorld;
        }
    }

    /// <summary>All zeros while a scale is zero.</summary>
    public Matrix4x4 WorldToLocal => Matrix4x4.Invert(LocalToWorld, out var inverse) ? inverse : default;

    /// <summary>
    /// Changes whenever the placement in the world has changed, so that others can keep what they derive from it.
    /// </summary>
    public int Version
    {
        get
        {
            if (_isStale)
                Recompute();
            return _version;
        }
    }

    public Transform GetChild(int index) => _children[index];

    /// <summary>The first direct child of that name, active or not; a path ("Panel/Title") goes down step by step.</summary>
    public Transform? Find(string nameOrPath)
    {
        var child = _children.Find(child => child.Name == nameOrPath);
        return child is null && nameOrPath.Split('/', 2) is [var first, var rest] ? Find(first)?.Find(rest) : child;
    }

    /// <summary>The first descendant of that name, active or not: direct children first, then depth first.</summary>
    public Transform? FindDescendant(string name) =>
        Find(name) ?? _children.Select(child => child.FindDescendant(name)).FirstOrDefault(found => found is not null);

    /// <summary>True for itself as well.</summary>
    public bool IsChildOf(Transform ancestor) => this == ancestor || (Parent?.IsChildOf(ancestor) ?? false);

    /// <summary>
    /// Becomes the last child of <paramref name="parent"/>; with none, the last root of the scene that it is in.
    /// </summary>
    public void SetParent(Transform? parent, bool keepWorldPlacement = true)
    {
        if (parent == Parent)
            return;
        if (parent is not null && (parent.IsDestroyed || parent.IsChildOf(this)))
            throw new InvalidOperationException($"{GameObject} cannot become a child of {parent.GameObject}.");

        var (position, rotation, scale) = keepWorldPlacement ? (Position, Rotation, WorldScale) : default;
        var scene = GameObject.Scene;
        LeaveHierarchy();
        Parent = parent;
        parent?._children.Add(this);
        GameObject.SetOwnScene(parent is null ? scene : null);
        MarkStale();
        ParentChanged();
        parent?.ChildrenChanged();

        if (keepWorldPlacement)
        {
            Position = position;
            Rotation = rotation;
            LocalScale = parent is null ? scale : Divide(scale, parent.WorldScale);
        }
        GameObject.RefreshActivity();
    }

    /// <summary>An index beyond the ends means the first or the last place.</summary>
    public void SetSiblingIndex(int index)
    {
        if (Parent is not null)
        {
            Move(Parent._children, this, index);
            Parent.ChildrenChanged();
        }
        else if (GameObject.Scene is { } scene)
        {
            Move(scene.RootList, GameObject, index);
        }
    }

    public void SetAsFirstSibling() => SetSiblingIndex(0);

    public void SetAsLastSibling() => SetSiblingIndex(int.MaxValue);

    /// <summary>Moves along its own axes.</summary>
    public void Translate(Vector3 offset) => Position += TransformDirection(offset);

    /// <summary>Turns about its own axes, by Euler angles.</summary>
    public void Rotate(Vector3 angles) => LocalRotation = Quaternion.Normalize(LocalRotation * Quaternion.Euler(angles));

    public void LookAt(Vector3 point)
    {
        if ((point - Position).Normalized != Vector3.Zero)
            Forward = point - Position;
    }

    public Vector3 TransformPoint(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector3 InverseTransformPoint(Vector3 world) => Vector3.Transform(world, WorldToLocal);

    /// <summary>Turns and scales, but does not move.</summary>
    public Vector3 InverseTransformVector(Vector3 world) => Vector3.TransformNormal(world, WorldToLocal);

    /// <summary>Only turns.</summary>
    public Vector3 TransformDirection(Vector3 local) => Rotation.Rotate(local);

    public Vector3 InverseTransformDirection(Vector3 world) => Quaternion.Inverse(Rotation).Rotate(world);

    protected virtual void ParentChanged()
    {
    }

    /// <summary>A child came, went or changed places.</summary>
    protected virtual void ChildrenChanged()
    {
    }

    internal virtual void ActiveSelfChanged()
    {
    }

    internal void LeaveHierarchy()
    {
        var old = Parent;
        Parent = null;

        // Whoever empties a long list of children does so from its end.
        old?._children.RemoveAt(old._children.LastIndexOf(this));
        old?.ChildrenChanged();
        GameObject.SetOwnScene(null);
    }

    /// <summary>A stale transform has only stale descendants, so the walk can stop at one.</summary>
    private protected void MarkStale()
    {
        if (_isStale)
            return;

        _isStale = true;
        Moved?.Invoke();
        foreach (var child in _children)
            child.MarkStale();
    }

    private protected override void TearDown()
    {
        GameObject.DestroyNow();
        StopAllRoutines();
    }

    private void Change<T>(ref T stored, T value) where T : IEquatable<T>
    {
        if (stored.Equals(value))
            return;
        stored = value;
        MarkStale();
    }

    private void Recompute()
    {
        var local = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
        local.Translation = LocalPosition;
        _localToWorld = Parent is null ? local : local * Parent.LocalToWorld;
        _isStale = false;
        _version++;
    }

    private static void Move<T>(List<T> siblings, T item, int index)
    {
        siblings.Remove(item);
        siblings.Insert(Maths.Clamp(index, 0, siblings.Count), item);
    }

    private static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.X == 0 ? a.X : a.X / b.X, b.Y == 0 ? a.Y : a.Y / b.Y, b.Z == 0 ? a.Z : a.Z / b.Z);
}
