namespace SceneEngine;

public enum AnimatorParameterKind
{
    Float,
    Int,
    Bool,
    Trigger,
}

/// <summary>A value that code sets and transitions ask for.</summary>
public readonly record struct AnimatorParameter(string Name, AnimatorParameterKind Kind)
{
    public int Id { get; } = Animator.IdOf(Name);
}

/// <summary>What an animator plays: parameters, the states of the base layer, and further layers above it.</summary>
public sealed class AnimatorGraph : Asset
{
    private AnimatorParameter[]? _parameters;
    private AnimatorLayer[]? _allLayers;

    public string[] Floats { get; init; } = [];

    public string[] Ints { get; init; } = [];

    public string[] Bools { get; init; } = [];

    /// <summary>Those of the bools that are true at the start.</summary>
    public string[] InitiallyTrue { get; init; } = [];

    public string[] Triggers { get; init; } = [];

    /// <inheritdoc cref="AnimatorLayer.States"/>
    public List<AnimatorState> States { get; init; } = [];

    /// <inheritdoc cref="AnimatorLayer.FromAnyState"/>
    public List<AnimatorTransition> FromAnyState { get; init; } = [];

    /// <summary>Layers 1 and up.</summary>
    public List<AnimatorLayer> Layers { get; init; } = [];

    public IReadOnlyList<AnimatorParameter> Parameters => _parameters ??=
    [
        .. Floats.Select(name => new AnimatorParameter(name, AnimatorParameterKind.Float)),
        .. Ints.Select(name => new AnimatorParameter(name, AnimatorParameterKind.Int)),
        .. Bools.Select(name => new AnimatorParameter(name, AnimatorParameterKind.Bool)),
        .. Triggers.Select(name => new AnimatorParameter(name, AnimatorParameterKind.Trigger)),
    ];

    public IReadOnlyList<AnimatorLayer> AllLayers => _allLayers ??=
        [new AnimatorLayer { Name = "Base", States = States, FromAnyState = FromAnyState }, .. Layers];

    public IEnumerable<AnimatorState> AllStates => AllLayers.SelectMany(layer => layer.States);
}

/// <summary>A state machine of its own, laid over the layers below it with a weight.</summary>
[Inline]
public sealed class AnimatorLayer
{
    public string Name { get; init; } = "";

    public float Weight { get; init; } = 1;

    /// <summary>Its clips move only this bone and what hangs on it.</summary>
    public string? FromBone { get; init; }

    /// <summary>The first is where it begins.</summary>
    public List<AnimatorState> States { get; init; } = [];

    /// <summary>Asked before a state's own transitions. Only one with a trigger leads from a state into itself.</summary>
    public List<AnimatorTransition> FromAnyState { get; init; } = [];

    internal AnimatorState? FindState(int id)
    {
        foreach (var state in States)
        {
            if (state.Id == id)
                return state;
        }
        return null;
    }
}
