namespace SceneEngine;

/// <summary>A named thing in a scene: a transform, and components that give it looks and behaviour.</summary>
public sealed partial class GameObject : EngineObject
{
    public const string Untagged = "Untagged";

    private readonly List<Component> _components = [];
    private Scene? _ownScene;

    /// <summary>Creates an empty object in the active scene.</summary>
    public GameObject(string name = "Object") : this(name, new Transform()) => MoveToScene(World.Scenes.Active);

    /// <summary>Creates an object outside all scenes, where nothing runs: a template, or a tree still being built.</summary>
    internal GameObject(string name, Transform transform)
    {
        Name = name;
        World = World.Current;
        Transform = transform;
        Attach(transform);
    }

    public World World { get; }

    public Transform Transform { get; }

    /// <summary>In the order in which they were added; the transform comes first.</summary>
    public IReadOnlyList<Component> Components => _components;

    public string Tag { get; set; } = Untagged;

    /// <summary>From 0 to 31; see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get;
        set
        {
            field = value;
            World.Physics.LayerChanged();
        }
    }

    /// <summary>A promise that it never moves.</summary>
    public bool IsStatic { get; set; }

    public bool ActiveSelf { get; private set; } = true;

    /// <summary>Whether it and all its ancestors are switched on, and it stands in a scene.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>The scene of its root; none for a template.</summary>
    public Scene? Scene => Transform.Root.GameObject._ownScene;

    public bool IsTemplate => Scene is null && !IsDestroyed;

    /// <summary>Creates an object with a special kind of transform in the active scene.</summary>
    public static GameObject Create<TTransform>(string name) where TTransform : Transform, new()
    {
        var created = new GameObject(name, new TTransform());
        created.MoveToScene(created.World.Scenes.Active);
        return created;
    }

    /// <summary>Runs the enable or disable callbacks at once, parents before children.</summary>
    public void SetActive(bool active)
    {
        if (ActiveSelf != active)
        {
            ActiveSelf = active;
            Transform.ActiveSelfChanged();
        }
        RefreshActivity();
    }

    public void SetLayerRecursively(int layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children)
            child.GameObject.SetLayerRecursively(layer);
    }

    public T AddComponent<T>() where T : Component, new() => AddComponent(new T());

    public Component AddComponent(Type type) => AddComponent(Component.Create(type));

    /// <summary>Adds a component whose fields are set already, so that its first callbacks see them.</summary>
    public T AddComponent<T>(T component) where T : Component
    {
        ObjectDisposedException.ThrowIf(IsDestroyed, this);
        if (component is Transform || component.IsAttached)
            throw new InvalidOperationException($"A {component.GetType().Name} cannot be added to {this}.");

        Attach(component);
        component.FollowActivity();
        return component;
    }

    /// <summary>Makes it the last root of <paramref name="scene"/>, where it is in the world.</summary>
    public void MoveToScene(Scene scene)
    {
        if (Transform.Parent is not null)
            Transform.SetParent(null);
        SetOwnScene(scene);
        RefreshActivity();
    }

    /// <summary>Takes it out of the loaded scenes, so that no unloading destroys it.</summary>
    public void MakePersistent() => MoveToScene(World.Scenes.Persistent);

    /// <summary>
    /// Copies the whole tree with its local placement, below <paramref name="parent"/> or into the active scene.
    /// </summary>
    public GameObject Instantiate(Transform? parent = null) => Place(TreeCopier.Copy(this), parent);

    /// <summary>Copies the whole tree to a place in the world.</summary>
    public GameObject Instantiate(Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        var copy = TreeCopier.Copy(this);
        copy.Transform.LocalPosition = parent?.InverseTransformPoint(position) ?? position;
        copy.Transform.LocalRotation = parent is null ? rotation : Quaternion.Inverse(parent.Rotation) * rotation;
        return Place(copy, parent);
    }

    public override string ToString() => $"'{Transform.Path}'";

    internal void Detach(Component component) => _components.Remove(component);

    internal void Replace(Component old, Component replacement)
    {
        replacement.AttachTo(this);
        _components[_components.IndexOf(old)] = replacement;
    }

    /// <summary>Lists it among the roots of a scene, or of none.</summary>
    internal void SetOwnScene(Scene? scene)
    {
        _ownScene?.RootList.Remove(this);
        _ownScene = scene;
        scene?.RootList.Add(this);
    }

    /// <summary>Settles the flags of the whole tree first, so that every callback sees the final state.</summary>
    internal void RefreshActivity()
    {
        bool mayRun = Transform.Parent?.GameObject.ActiveInHierarchy ?? _ownScene is not null;
        if (ActiveInHierarchy == (mayRun && ActiveSelf))
            return;

        using var affected = ScratchList<Component>.Rent();
        SpreadActivity(mayRun, affected.Items);
        foreach (var component in affected.Items)
            component.FollowActivity();
    }

    private protected override void TearDown()
    {
        SetActive(false);
        using var components = ScratchList<Component>.Rent(_components);
        foreach (var component in components.Items)
        {
            if (component != Transform)
                component.DestroyNow();
        }

        using var children = ScratchList<Transform>.Rent(Transform.Children);
        foreach (var child in children.Items)
        {
            if (child.Parent == Transform)
                child.GameObject.DestroyNow();
        }

        Transform.LeaveHierarchy();
        Transform.DestroyNow();
    }

    private void SpreadActivity(bool mayRun, List<Component> affected)
    {
        bool active = mayRun && ActiveSelf;
        if (ActiveInHierarchy == active)
            return;

        ActiveInHierarchy = active;
        affected.AddRange(_components);
        foreach (var child in Transform.Children)
            child.GameObject.SpreadActivity(active, affected);
    }

    private void Attach(Component component)
    {
        component.AttachTo(this);
        _components.Add(component);
    }

    private GameObject Place(GameObject copy, Transform? parent)
    {
        copy.Name = Name + "(Clone)";
        if (parent is null)
            copy.MoveToScene(World.Scenes.Active);
        else
            copy.Transform.SetParent(parent, keepWorldPlacement: false);
        return copy;
    }
}
