namespace SceneEngine;

/// <summary>Plays a graph as a pure timeline: it needs nothing drawn, and reports and calls from within the frame.</summary>
public sealed class Animator : Component
{
    private readonly List<LayerPlayer> _layers = [];
    private readonly Dictionary<Track, Action<float, float>?> _boundTracks = [];
    private readonly Dictionary<ClipEvent, WiredCall[]> _receivers = [];
    private AnimatorGraph? _playing;

    /// <summary>Another graph starts from its beginning.</summary>
    public AnimatorGraph? Graph { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>For what must move while engine time stands still.</summary>
    public bool UseRealTime { get; set; }

    /// <summary>The clips that states may name; whoever owns a skeleton supplies them.</summary>
    public IReadOnlyDictionary<string, AnimationClip>? Clips { get; set; }

    /// <summary>True while its object is active, already in the enable callbacks. What is set at other times is lost.</summary>
    public bool IsInitialised => GameObject.ActiveInHierarchy && Graph.Exists();

    public IReadOnlyList<AnimatorParameter> Parameters => Graph?.Parameters ?? [];

    public int LayerCount => Layers.Count;

    /// <summary>Whether its clock runs, and it is in a transition or in a state whose tracks have an end still to come.</summary>
    public bool IsFading => IsActiveAndEnabled && (UseRealTime || World.Clock.TimeScale > 0) && Layers.Exists(static layer =>
        layer.IsInTransition || layer is { State.Tracks.Count: > 0, Loops: false, Progress: < 1 });

    internal AnimatorValues Values { get; } = new();

    private List<LayerPlayer> Layers
    {
        get
        {
            FollowGraph();
            return _layers;
        }
    }

    /// <summary>One id for a name, whether it means a parameter or a state; the same in every run.</summary>
    public static int IdOf(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    public bool HasParameter(int id)
    {
        FollowGraph();
        return Values.Has(id);
    }

    public float GetFloat(int id) => HasParameter(id) ? Values[id] : 0;

    public int GetInteger(int id) => (int)GetFloat(id);

    public bool GetBool(int id) => GetFloat(id) != 0;

    /// <summary>A parameter that the graph does not have is ignored: one caller drives creatures of many kinds.</summary>
    public void SetFloat(int id, float value)
    {
        if (IsInitialised && HasParameter(id))
            Values[id] = value;
    }

    public void SetInteger(int id, int value) => SetFloat(id, value);

    public void SetBool(int id, bool value) => SetFloat(id, value ? 1 : 0);

    /// <summary>It stays set until a transition consumes it or it is reset.</summary>
    public void SetTrigger(int id) => SetFloat(id, 1);

    public void ResetTrigger(int id) => SetFloat(id, 0);

    public void SetFloat(string name, float value) => SetFloat(IdOf(name), value);

    public void SetInteger(string name, int value) => SetInteger(IdOf(name), value);

    public void SetBool(string name, bool value) => SetBool(IdOf(name), value);

    public void SetTrigger(string name) => SetTrigger(IdOf(name));

    public void ResetTrigger(string name) => ResetTrigger(IdOf(name));

    public string GetLayerName(int layer) => Layers[layer].Layer.Name;

    /// <summary>0 for a layer that the graph does not have.</summary>
    public float GetLayerWeight(int layer) => layer < LayerCount ? Layers[layer].Weight : 0;

    public void SetLayerWeight(int layer, float weight)
    {
        if (layer < LayerCount)
            Layers[layer].Weight = weight;
    }

    /// <summary>During a transition, the state that is being left.</summary>
    public AnimatorState? GetCurrentState(int layer = 0) => layer < LayerCount ? Layers[layer].State : null;

    /// <summary>How much of the current state has been played; 1 is once through, and it counts on from there.</summary>
    public float GetNormalizedTime(int layer = 0) => layer < LayerCount ? Layers[layer].Progress : 0;

    public bool IsInTransition(int layer = 0) => layer < LayerCount && Layers[layer].IsInTransition;

    /// <summary>Jumps to a state at the next update. Layer -1 means the first that has it.</summary>
    public void Play(int stateId, int layer = -1, float normalizedTime = 0) => CrossFade(stateId, 0, layer, normalizedTime);

    public void Play(string state) => Play(IdOf(state));

    /// <summary>Blends into a state from the next update on.</summary>
    public void CrossFade(int stateId, float duration, int layer = -1, float normalizedTime = 0)
    {
        if (!IsInitialised)
            return;

        for (int i = 0; i < LayerCount; i++)
        {
            if ((layer < 0 || layer == i) && Layers[i].Layer.FindState(stateId) is { } state)
            {
                Layers[i].Request(state, duration, normalizedTime);
                return;
            }
        }
        Log.Warning($"{this} has no state with the id {stateId}.");
    }

    /// <summary>Fills the list with the clips that make up the present pose, lowest layer first.</summary>
    public void GetPose(List<ClipSample> samples)
    {
        samples.Clear();
        for (int i = 0; i < LayerCount; i++)
            Layers[i].AddSamples(samples, i);
    }

    internal override void Animate()
    {
        float delta = (UseRealTime ? World.Clock.RealDeltaTime : World.Clock.DeltaTime) * Speed;

        // A report may switch the object off, which empties the list.
        FollowGraph();
        for (int i = 0; i < _layers.Count; i++)
            _layers[i].Advance(delta);
    }

    internal void Apply(Track track, float time, float weight)
    {
        if (!_boundTracks.TryGetValue(track, out var move))
        {
            // Noted before it is bound, so that a track without a target complains only once.
            _boundTracks[track] = null;
            _boundTracks[track] = move = track.Bind(GameObject);
        }
        move?.Invoke(track.Keys.Evaluate(time), weight);
    }

    /// <summary>The receivers are looked up once; only while there is none is the search repeated.</summary>
    internal void Announce(ClipEvent clipEvent)
    {
        if (_receivers.GetValueOrDefault(clipEvent) is not { Length: > 0 } receivers)
            _receivers[clipEvent] = receivers = [.. clipEvent.Receivers(GameObject)];
        foreach (var receiver in receivers)
            receiver.Invoke();
    }

    private protected override void Deactivated() => Rewind(null);

    private void FollowGraph()
    {
        if (!ReferenceEquals(_playing, Graph))
            Rewind(Graph);
    }

    private void Rewind(AnimatorGraph? graph)
    {
        _playing = graph;
        _layers.ForEach(static layer => layer.Abandon());
        _layers.Clear();
        _layers.AddRange((graph?.AllLayers ?? []).Select(layer => new LayerPlayer(this, layer)));
        Values.Reset(graph?.Parameters ?? []);
        foreach (string name in graph?.InitiallyTrue ?? [])
            Values[IdOf(name)] = 1;
    }
}
