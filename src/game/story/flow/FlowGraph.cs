using ORV.Game.NPC;

namespace ORV.Flow;

/// <summary>The life of a script: the events on which its beats start, and the strands that run from there.</summary>
/// <remarks>Scripts derive from <see cref="FlowScript"/>, which adds the verbs. See docs/scripts.md.</remarks>
[Inline]
public abstract class FlowGraph
{
    private FlowHost? _host;

    // What Wire has hung on the host's callbacks.
    private Action? _started;
    private Action? _enabled;
    private Action? _disabled;
    private Action? _destroyed;

    /// <summary>From then on a strand that ends may be the last that needed a hold, so each frame looks for such holds.</summary>
    private bool _hasDeadEnds;

    protected FlowGraph() => Waits = new FlowWaits(this);

    /// <summary>The game's services.</summary>
    protected internal FlowService Game => field ??= FlowService.Get();

    /// <summary>The object that carries the graph.</summary>
    protected internal GameObject Owner => _host!.GameObject;

    protected internal World World => _host!.World;

    internal FlowWaits Waits { get; }

    internal FlowHolds Holds { get; } = new();

    internal bool IsAwake => _host is { IsActiveAndEnabled: true };

    internal void Begin(FlowHost host)
    {
        _host = host;
        Wire();

        // The host was switched on before its first frame, when nothing hung on that yet.
        Wake();
    }

    internal void Wake() => _enabled?.Invoke();

    internal void Step()
    {
        var started = _started;
        _started = null;
        started?.Invoke();
        Waits.Poll();
        if (_hasDeadEnds)
            Holds.GiveBackWhatNobodyNeeds();
    }

    internal void Sleep() => _disabled?.Invoke();

    internal void End()
    {
        _destroyed?.Invoke();
        Waits.StopAll();
        Holds.GiveBackAll();
    }

    /// <summary>A strand cannot go on. Others may still run, and keep what they hold for as long as they do.</summary>
    protected internal virtual void AfterDeadEnd()
    {
        _hasDeadEnds = true;
        Holds.GiveBackWhatNobodyNeeds();
    }

    /// <summary>Once, before the host's first frame: looks objects up by name, and says which beat starts on what.</summary>
    protected abstract void Wire();

    /// <summary>
    /// Lets a beat run beside the caller, who goes on as soon as that beat waits. Each goes on without the other.
    /// </summary>
    protected void Start(Func<FlowRun> beat) => new FlowStrand(this).Run(beat, static beat => beat());

    /// <summary>In the host's first frame.</summary>
    protected void WhenStarted(Func<FlowRun> beat) => _started += () => Start(beat);

    /// <summary>Needs a <see cref="Flow_StageLoadedEvent"/> beside the host.</summary>
    protected void WhenStageLoaded(Func<FlowRun> beat)
    {
        var source = Owner.RequireComponent<Flow_StageLoadedEvent>();
        Action<Flow_StageLoadedEvent.StageLoadedArgs> handler = _ => Start(beat);
        WhileAwake(() => source.StageLoadedEvent += handler, () => source.StageLoadedEvent -= handler);
    }

    /// <summary>Needs a <see cref="Flow_IslandMapLoadedEvent"/> beside the host.</summary>
    protected void WhenIslandMapLoaded(Func<FlowRun> beat)
    {
        var source = Owner.RequireComponent<Flow_IslandMapLoadedEvent>();
        Action<Flow_IslandMapLoadedEvent.IslandMapLoadedArgs> handler = _ => Start(beat);
        WhileAwake(() => source.IslandMapLoadedEvent += handler, () => source.IslandMapLoadedEvent -= handler);
    }

    /// <summary>Before the first frame, and again whenever the host is switched on, as after each battle.</summary>
    protected void OnGraphEnabled(Func<FlowRun> beat) => _enabled += () => Start(beat);

    protected void OnGraphDestroyed(Action cleanUp) => _destroyed += () => LoggingService.LogFailureOf(cleanUp);

    /// <summary>At every entry, until the volume is destroyed or switched off. The beat gets the player's object.</summary>
    protected void WhenPlayerEnters(GameObject? volume, Func<GameObject, FlowRun> beat) =>
        OnEntry(volume, visitor =>
        {
            if (IsPlayer(visitor))
                Start(() => beat(visitor));
        });

    /// <inheritdoc cref="WhenPlayerEnters(GameObject, Func{GameObject, FlowRun})"/>
    protected void WhenPlayerEnters(GameObject? volume, Func<FlowRun> beat) => WhenPlayerEnters(volume, _ => beat());

    protected void WhenAnythingEnters(GameObject? volume, Func<GameObject, FlowRun> beat) =>
        OnEntry(volume, visitor => Start(() => beat(visitor)));

    protected internal static bool IsPlayer(GameObject visitor) => visitor.Tag == PlayerTag.Name;

    private void OnEntry(GameObject? volume, Action<GameObject> handler)
    {
        if (!volume.Exists())
            return;

        var source = volume.GetComponent<FlowTriggerVolume>() ?? volume.AddComponent<FlowTriggerVolume>();
        WhileAwake(() => source.OnEnterTrigger += handler, () => source.OnEnterTrigger -= handler);
    }

    private void WhileAwake(Action hook, Action unhook)
    {
        _enabled += hook;
        _disabled += unhook;
    }
}
