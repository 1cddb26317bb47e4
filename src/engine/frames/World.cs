using System.Collections.Concurrent;
using System.Diagnostics;

namespace SceneEngine;

/// <summary>Everything that runs. It needs no window and no clock: <see cref="Step"/> is one whole frame.</summary>
public sealed class World : IDisposable
{
    /// <summary>What long work may take of a frame below a loading screen, all else that happens in it included.</summary>
    private static readonly TimeSpan CoveredShare = TimeSpan.FromMilliseconds(30);

    /// <summary>The same where the game shows, and its picture takes as long again.</summary>
    private static readonly TimeSpan ShownShare = TimeSpan.FromMilliseconds(10);

    private static World? _current;

    private readonly ConcurrentQueue<Action> _posted = [];
    private readonly Queue<EngineObject> _doomed = [];
    private readonly Dictionary<Type, object> _lasting = [];
    private long _frameBegan;

    /// <summary>A process has one world at a time; dispose of one before making the next.</summary>
    public World(WorldSettings? settings = null)
    {
        if (_current is not null)
            throw new InvalidOperationException("There is a world already.");

        Settings = settings ?? new WorldSettings();
        ScreenSize = Settings.ScreenSize;
        Resources = new Resources(Settings.AssetRoot is { } root ? [root, .. Settings.AssetOverlays] : [], Settings.ParsedFiles);
        Application = new Application(this);
        Routines = new RoutineScheduler(Clock);
        Scenes = new SceneSet(Resources);
        Widgets = new WidgetSystem(this);
        Events = new EventSystem(this);
        Rendering = new Rendering(this);
        _current = this;
    }

    /// <summary>Raised in every frame when the picture is ready to be drawn; the window listens.</summary>
    public event Action? Presenting;

    public static World Current => _current ?? throw new InvalidOperationException("There is no world.");

    /// <summary>Whether there is a <see cref="Current"/> world.</summary>
    public static bool IsRunning => _current is not null;

    /// <summary>The calendar of the running world, else the machine's.</summary>
    public static TimeProvider Calendar => _current?.Settings.Calendar ?? TimeProvider.System;

    public WorldSettings Settings { get; }

    public Application Application { get; }

    public Clock Clock { get; } = new();

    public Resources Resources { get; }

    public SceneSet Scenes { get; }

    public Input Input { get; } = new();

    public EventSystem Events { get; }

    public WidgetSystem Widgets { get; }

    /// <summary>The host for routines that outlive all scenes.</summary>
    public RoutineScheduler Routines { get; }

    public Rendering Rendering { get; }

    public Physics Physics { get; } = new();

    /// <summary>In pixels.</summary>
    public Vector2 ScreenSize { get; set; }

    /// <summary>How many pixels of the window, right of the screen, are left to a developer's tool.</summary>
    public float SideRoom
    {
        get;
        set
        {
            ScreenSize -= new Vector2(value - field, 0);
            field = value;
        }
    }

    internal Vector2 WindowSize => ScreenSize + new Vector2(SideRoom, 0);

    /// <summary>True while nothing loads, fades or glides: the moment to take a picture, or to aim a finger.</summary>
    public bool IsAtRest => !Scenes.IsBusy && !Resources.IsBusy && !Widgets.IsMoving
        && !Scenes.FindComponents<Animator>().Exists(animator => animator.IsFading);

    /// <summary>None unless a developer's tool wants to know where the time goes.</summary>
    public FrameMeter? Meter { get; set; }

    internal bool IsFrameSpent => Rendering.HasWindow
        && Stopwatch.GetElapsedTime(_frameBegan) > (Rendering.IsCovered ? CoveredShare : ShownShare);

    internal FrameCallbacks Callbacks { get; } = new();

    internal List<Voice> Voices { get; } = [];

    internal List<Container> Containers { get; } = [];

    /// <summary>This world's one object of a type: for what must outlive an in-app restart, in place of a static field.</summary>
    public T Lasting<T>() where T : class, new() =>
        (T)(_lasting.GetValueOrDefault(typeof(T)) ?? (_lasting[typeof(T)] = new T()));

    /// <summary>Runs <paramref name="action"/> on the main thread at the start of the next frame. Any thread may call.</summary>
    public void Post(Action action) => _posted.Enqueue(action);

    /// <summary>One frame, <paramref name="realDelta"/> real seconds after the last.</summary>
    public void Step(float realDelta)
    {
        _frameBegan = Stopwatch.GetTimestamp();
        Clock.Advance(realDelta, Settings.LongestFrame);
        Callbacks.BeginFrame();

        Input.TakeSnapshot();
        DeliverPosted();
        Meter?.Lap("answers of the server");
        Guard.Run(static events => events.ProcessInput(), Events, "the pointer events");
        Meter?.Lap("pointer events");

        while (Clock.TakeFixedStep())
        {
            Physics.ReportTriggers();
            ForEachContainer(static container => container.FixedTick());
            Callbacks.RunFixedUpdates();
        }

        Callbacks.RunStarts();
        ForEachContainer(static container => container.Tick());
        Callbacks.RunUpdates();

        Routines.ResumeForFrame();
        Resources.FinishRequests();
        Scenes.FinishRequests();
        Meter?.Lap("scenes and assets that arrive");

        Callbacks.RunAnimators();

        Callbacks.RunStarts();
        Callbacks.RunLateUpdates();

        Widgets.LayOut();
        Meter?.Lap("layout", FramePart.Layout);
        Presenting?.Invoke();
        Meter?.Lap("drawing", FramePart.Drawing);
        Rendering.Moments.EndFrame();

        Routines.ResumeForEndOfFrame();
        DestroyDoomed();
        Resources.ReleaseIfAsked();
    }

    /// <summary>
    /// Destroys every object, with all callbacks, and drops what is under way, so that something else can begin as in a new
    /// world. Assets stay in memory, and so do roots that survive a restart.
    /// </summary>
    public void Clear()
    {
        Routines.StopAll(isSpared: static host => host?.Transform.Root.GetComponent<SurvivesRestart>().Exists() == true);
        Scenes.Clear();
        ForEachContainer(static container => container.Dispose());
        DestroyDoomed();
        _posted.Clear();
        Resources.Clear();
        Rendering.Clear();
        Clock.EndAllFactors();
        (Events.IsEnabled, Events.OnlyFor) = (true, null);
        (Application.LastWork, Application.HoldsWindowOpen, Application.TargetFrameRate) = (null, null, -1);
    }

    /// <summary>Destroys every object, with all callbacks, and makes room for another world.</summary>
    public void Dispose()
    {
        if (_current != this)
            return;

        Routines.StopAll();
        Scenes.DestroyAll();
        ForEachContainer(static container => container.Dispose());
        DestroyDoomed();
        Log.MainThread = null;
        Log.DeliverFromOtherThreads();
        _current = null;
    }

    internal void DestroyAtEndOfFrame(EngineObject doomed) => _doomed.Enqueue(doomed);

    private void DeliverPosted()
    {
        Log.MainThread = Thread.CurrentThread;
        Log.DeliverFromOtherThreads();
        for (int due = _posted.Count; due > 0 && _posted.TryDequeue(out var action); due--)
            Guard.Run(action, action.Target);
    }

    private void ForEachContainer(Action<Container> action)
    {
        using var containers = ScratchList<Container>.Rent(Containers);
        foreach (var container in containers.Items)
            action(container);
    }

    private void DestroyDoomed()
    {
        while (_doomed.TryDequeue(out var doomed))
            doomed.DestroyNow();
    }
}
