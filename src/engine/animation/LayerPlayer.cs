/*
 * Steps two players through a layer's states: one holds the current state, the other the state
 * being blended in, or nothing outside a transition. Each Advance moves both, then lets a stored
 * request or the best open transition fill the second player, then applies tracks and finally
 * swaps the players once the blend time is over. AddSamples reads the resulting weights, so it
 * belongs after Advance. Behaviours are called from within Advance and may reset the animator, so
 * the state is read anew after such calls.
 */
namespace SceneEngine;

/// <summary>Runs the state machine of one layer: no transition is interrupted, and one steady update lies between two.</summary>
internal sealed class LayerPlayer
{
    private readonly Animator _animator;
    private StatePlayer _current;
    private StatePlayer _coming;
    private (AnimatorState State, float Duration, float Progress)? _requested;
    private float _blendDuration;
    private float _blendTime;
    private bool _hasBegun;
    private bool _owesSteadyUpdate;

    public LayerPlayer(Animator animator, AnimatorLayer layer)
    {
        _animator = animator;
        Layer = layer;
        Weight = layer.Weight;
        _current = new StatePlayer(animator);
        _coming = new StatePlayer(animator);
        _current.Begin(layer.States.FirstOrDefault());
    }

    public AnimatorLayer Layer { get; }

    public float Weight { get; set; }

    public AnimatorState? State => _current.State;

    public float Progress => _current.Progress;

    public bool Loops => _current.Loops;

    public bool IsInTransition => _coming.State is not null;

    /// <summary>
    /// With a duration of 0.2 and 0.05 seconds gone this is 0.25, so the samples get 0.75 and 0.25
    /// of the layer's weight. A duration of 0 gives 1 at once.
    /// </summary>
    private float Mix => !IsInTransition ? 0 : _blendDuration > 0 ? MathF.Min(_blendTime / _blendDuration, 1) : 1;

    /// <summary>Code overrules the graph, and may cut a transition short.</summary>
    public void Request(AnimatorState state, float duration, float progress) => _requested = (state, duration, progress);

    /// <summary>The animator has been reset, perhaps by one of this layer's own reports: nothing more may happen here.</summary>
    public void Abandon()
    {
        _requested = null;
        _current.Begin(null);
        _coming.Begin(null);
    }

    public void Advance(float delta)
    {
        if (!_hasBegun)
        {
            _hasBegun = true;
            Report(State, entered: true);
        }

        _current.Advance(delta);
        _coming.Advance(delta);
        _blendTime += delta;
        ChooseTransition();

        // The order matters: the leaving state is written at the layer's full weight, then the
        // coming one moves those values on by its share.
        _current.ApplyTracks(Weight, isAlone: !IsInTransition && Weight >= 1);
        _coming.ApplyTracks(Weight * Mix, isAlone: false);
        if (IsInTransition && _blendTime >= _blendDuration - Clock.Tolerance)
            FinishTransition();
    }

    public void AddSamples(List<ClipSample> samples, int layer)
    {
        _current.AddSamples(samples, Weight * (1 - Mix), layer, Layer.FromBone);
        _coming.AddSamples(samples, Weight * Mix, layer, Layer.FromBone);
    }

    private void ChooseTransition()
    {
        bool mustStay = _owesSteadyUpdate || IsInTransition;
        _owesSteadyUpdate = false;
        // A request passes over both reasons to stay. In mid-blend it replaces the coming state,
        // which then gets neither Entered nor Left.
        if (_requested is var (state, duration, progress))
        {
            _requested = null;
            BeginTransition(state, duration, progress);
        }
        else if (!mustStay && State is { } current)
        {
            (AnimatorTransition? Transition, int Rank) best = (null, AnimatorValues.Closed);
            FindBest(Layer.FromAnyState, ref best);
            FindBest(current.Transitions, ref best);
            if (best.Transition is not { } chosen)
                return;

            _animator.Values.ConsumeTriggersOf(chosen);
            BeginTransition(Layer.FindState(chosen.TargetId), chosen.Duration, 0);
        }
    }

    private void FindBest(List<AnimatorTransition> transitions, ref (AnimatorTransition? Transition, int Rank) best)
    {
        foreach (var transition in transitions)
        {
            int rank = _animator.Values.RankOf(transition);
            // Without a set trigger, a transition from any state into the current one would
            // restart it again and again; a trigger may restart it.
            bool wouldCircle = transitions == Layer.FromAnyState
                && transition.TargetId == State!.Id && rank == AnimatorValues.WithoutTrigger;
            // The strict comparison shuts out closed transitions and lets the earlier of equals
            // win, those from any state first.
            if (rank < best.Rank && !wouldCircle && transition.NotFrom != State!.Name
                && _current.HasReached(transition.EarliestExit))
            {
                best = (transition, rank);
            }
        }
    }

    private void BeginTransition(AnimatorState? target, float duration, float progress)
    {
        // A null target leaves no transition running.
        _coming.Begin(target, progress);
        _blendDuration = duration;
        _blendTime = 0;
    }

    private void FinishTransition()
    {
        var left = State;
        (_current, _coming) = (_coming, _current);
        _coming.Begin(null);
        _owesSteadyUpdate = true;
        Report(left, entered: false);
        // If a Left call has abandoned this layer, State is null by now and nobody is told of an
        // entry.
        Report(State, entered: true);
    }

    private void Report(AnimatorState? state, bool entered)
    {
        for (int i = 0; i < state?.Behaviours.Count; i++)
        {
            try
            {
                if (entered)
                    state.Behaviours[i].Entered(_animator, state);
                else
                    state.Behaviours[i].Left(_animator, state);
            }
            catch (Exception exception)
            {
                // One failing behaviour keeps neither the others nor the update from going on.
                Log.Exception(exception, _animator);
            }
        }
    }
}
