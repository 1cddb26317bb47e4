namespace SceneEngine;

/// <summary>
/// A piece of looks or behaviour on an object. It overrides the callbacks that it needs, and only those are called.
/// </summary>
public abstract class Component : EngineObject
{
    private GameObject? _gameObject;
    private List<Routine>? _routines;
    private bool _wasCreated;

    protected Component() => Traits = ComponentTraits.Of(GetType());

    public GameObject GameObject => _gameObject ?? throw new InvalidOperationException($"This {GetType().Name} is on no object.");

    public Transform Transform => GameObject.Transform;

    public World World => GameObject.World;

    /// <summary>The name of its object.</summary>
    public sealed override string Name
    {
        get => GameObject.Name;
        set => GameObject.Name = value;
    }

    /// <summary>Its own switch. Off, it gets no frame callbacks; its routines and trigger callbacks go on.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            field = value;
            if (IsAttached)
                FollowActivity();
        }
    } = true;

    /// <summary>True from its <see cref="Enabled"/> callback to its <see cref="Disabled"/> callback.</summary>
    public bool IsActiveAndEnabled { get; private set; }

    internal ComponentTraits Traits { get; }

    internal bool IsAttached => _gameObject is not null;

    internal bool HasStarted { get; private set; }

    /// <summary>The frame lists that hold it at present.</summary>
    internal Callback ListedFor { get; set; }

    private string NameAndSource => Source.File is null ? ToString() : $"{this}, {Source}";

    public T? GetComponent<T>() where T : class => GameObject.GetComponent<T>();

    public T RequireComponent<T>() where T : class => GameObject.RequireComponent<T>();

    public List<T> GetComponents<T>() where T : class => GameObject.GetComponents<T>();

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        GameObject.GetComponentInChildren<T>(includeInactive);

    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class =>
        GameObject.GetComponentsInChildren<T>(includeInactive);

    public T? GetComponentInParent<T>() where T : class => GameObject.GetComponentInParent<T>();

    /// <summary>Runs the first step before it returns. The routine ends when the object is switched off or destroyed.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps)
    {
        var routine = new Routine(World.Routines, steps, this);
        if (!GameObject.ActiveInHierarchy || IsBeingDestroyed)
        {
            Log.Error($"{this} is switched off and cannot start {routine}.");
            routine.Stop();
            return routine;
        }

        (_routines ??= []).Add(routine);
        routine.Start();
        return routine;
    }

    /// <summary>Stops the routine that was started with this very iterator.</summary>
    public void StopRoutine(IEnumerator<Wait> steps) => _routines?.Find(routine => routine.Steps == steps)?.Stop();

    public void StopAllRoutines()
    {
        if (_routines is not { Count: > 0 })
            return;

        using var running = ScratchList<Routine>.Rent(_routines);
        foreach (var routine in running.Items)
            routine.Stop();
    }

    public override string ToString() => IsAttached ? $"{GetType().Name} on {GameObject}" : GetType().Name;

    /// <summary>Once, when its object is active for the first time: fields are assigned, nothing is injected yet.</summary>
    protected virtual void Created() { }

    protected virtual void Enabled() { }

    /// <summary>Once, before its first frame and after injection.</summary>
    protected virtual void Started() { }

    protected virtual void FixedUpdate() { }

    protected virtual void Update() { }

    /// <summary>Every frame, after routines and animators.</summary>
    protected virtual void LateUpdate() { }

    protected virtual void Disabled() { }

    /// <summary>
    /// Once at the end of its life, also if its object was never active: it may have been injected all the same.
    /// </summary>
    protected virtual void Destroyed() { }

    /// <summary>In a fixed step: a collider on its object has come to overlap another, and one of the two is a trigger.</summary>
    protected virtual void TriggerEntered(Collider other) { }

    protected virtual void TriggerStayed(Collider other) { }

    /// <summary>Not called when the overlap ends because either side is switched off or destroyed.</summary>
    protected virtual void TriggerExited(Collider other) { }

    protected virtual void ApplicationPaused(bool paused) { }

    protected virtual void ApplicationFocused(bool focused) { }

    protected virtual void ApplicationQuitting() { }

    /// <summary>The animators' step of the frame.</summary>
    internal virtual void Animate() { }

    /// <summary>Its object was switched off, whether the component itself was enabled or not.</summary>
    private protected virtual void Deactivated() { }

    internal static Component Create(Type type) => (Component)Activator.CreateInstance(type, nonPublic: true)!;

    internal void AttachTo(GameObject gameObject) => _gameObject = gameObject;

    internal void Forget(Routine routine) => _routines?.Remove(routine);

    /// <summary>
    /// Runs the callbacks that its object's state calls for. Callbacks may change that state, so it asks anew each time.
    /// </summary>
    internal void FollowActivity()
    {
        if (!GameObject.ActiveInHierarchy)
        {
            StopAllRoutines();
            Deactivated();
        }
        else if (!_wasCreated && !IsBeingDestroyed)
        {
            _wasCreated = true;
            Call(Callback.Created);
        }

        bool shouldRun = IsEnabled && GameObject.ActiveInHierarchy && !IsBeingDestroyed;
        if (shouldRun == IsActiveAndEnabled)
            return;

        IsActiveAndEnabled = shouldRun;
        if (shouldRun)
            World.Callbacks.Add(this);
        if (this is IDrawingListener)
            World.Rendering.Moments.Follow(this, shouldRun);
        Call(shouldRun ? Callback.Enabled : Callback.Disabled);
    }

    /// <summary>A callback that throws is logged with its owner and ends nothing but itself.</summary>
    internal void Call(Callback callback, bool flag = false, Collider? other = null)
    {
        try
        {
            switch (callback)
            {
                case Callback.Update: Update(); break;
                case Callback.Animate: Animate(); break;
                case Callback.LateUpdate: LateUpdate(); break;
                case Callback.FixedUpdate: FixedUpdate(); break;
                case Callback.Created: Created(); break;
                case Callback.Enabled: Enabled(); break;
                case Callback.Started: HasStarted = true; Started(); break;
                case Callback.Disabled: Disabled(); break;
                case Callback.Destroyed: Destroyed(); break;
                case Callback.TriggerEntered: TriggerEntered(other!); break;
                case Callback.TriggerStayed: TriggerStayed(other!); break;
                case Callback.TriggerExited: TriggerExited(other!); break;
                case Callback.ApplicationPaused: ApplicationPaused(flag); break;
                case Callback.ApplicationFocused: ApplicationFocused(flag); break;
                case Callback.ApplicationQuitting: ApplicationQuitting(); break;
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception, NameAndSource);
        }
    }

    /// <summary>For what throws while it is drawn, and would do so again in every frame.</summary>
    internal void DisableAfter(Exception exception)
    {
        Log.Exception(exception, NameAndSource);
        IsEnabled = false;
    }

    private protected override void TearDown()
    {
        FollowActivity();
        StopAllRoutines();
        if (!GameObject.IsTemplate)
            Call(Callback.Destroyed);
        GameObject.Detach(this);
    }
}

/// <summary>Copies that keep the type of what they copy.</summary>
public static class ComponentExtensions
{
    /// <summary>Copies the component's whole object and returns the copy's component.</summary>
    public static T Instantiate<T>(this T template, Transform? parent = null) where T : Component =>
        (T)template.GameObject.Instantiate(parent).GetComponent(template.GetType())!;
}
