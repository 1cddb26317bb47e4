namespace SceneEngine;

/// <summary>The present values of an animator's parameters, and the order in which its triggers were set.</summary>
internal sealed class AnimatorValues
{
    /// <summary>The rank of a transition that needs no trigger: after all that do.</summary>
    public const int WithoutTrigger = int.MaxValue - 1;

    /// <summary>The rank of a transition whose conditions do not hold.</summary>
    public const int Closed = int.MaxValue;

    private readonly Dictionary<int, float> _values = [];
    private readonly HashSet<int> _triggers = [];
    private readonly List<int> _setTriggers = [];

    public float this[int id]
    {
        get => _values.GetValueOrDefault(id);
        set
        {
            _values[id] = value;
            if (value == 0)
                _setTriggers.Remove(id);
            else if (_triggers.Contains(id) && !_setTriggers.Contains(id))
                _setTriggers.Add(id);
        }
    }

    public bool Has(int id) => _values.ContainsKey(id);

    public void Reset(IReadOnlyList<AnimatorParameter> parameters)
    {
        _values.Clear();
        _triggers.Clear();
        _setTriggers.Clear();
        foreach (var parameter in parameters)
        {
            _values[parameter.Id] = 0;
            if (parameter.Kind == AnimatorParameterKind.Trigger)
                _triggers.Add(parameter.Id);
        }
    }

    /// <summary>Of several open transitions the one with the lowest rank is taken: the one whose trigger was set first.</summary>
    public int RankOf(AnimatorTransition transition)
    {
        int rank = WithoutTrigger;
        foreach (var condition in transition.When)
        {
            if (!condition.Holds(this[condition.ParameterId]))
                return Closed;
            if (_setTriggers.IndexOf(condition.ParameterId) is >= 0 and var place)
                rank = Math.Min(rank, place);
        }
        return rank;
    }

    public void ConsumeTriggersOf(AnimatorTransition transition)
    {
        foreach (var condition in transition.When)
        {
            if (_triggers.Contains(condition.ParameterId))
                this[condition.ParameterId] = 0;
        }
    }
}
