namespace SceneEngine;

/// <summary>A stretch of an animator's timeline: what is played, what is called on the way, and where it may lead.</summary>
[Inline]
public sealed class AnimatorState
{
    public string Name { get; init; } = "";

    public int Id => field != 0 ? field : field = Animator.IdOf(Name);

    /// <summary>The name of a clip among the animator's <see cref="Animator.Clips"/>.</summary>
    public string? Clip { get; init; }

    /// <summary>Clips that are mixed by the parameter <see cref="BlendBy"/>, in place of a single one; in rising order.</summary>
    public List<BlendPoint> Blend { get; init; } = [];

    public string? BlendBy { get; init; }

    /// <summary>
    /// <see cref="BlendBy"/> is metres a second: each clip plays alone at its own <see cref="AnimationClip.Speed"/>, and the
    /// state runs at the pace at which no foot slides.
    /// </summary>
    public bool IsGait { get; init; }

    /// <summary>Values of components that follow curves while it plays.</summary>
    public List<Track> Tracks { get; init; } = [];

    /// <summary>In seconds; without it, that of its clip or of its longest track.</summary>
    public float? Length { get; init; }

    /// <summary>Without it, the state repeats if its clip is made to.</summary>
    public bool? Loop { get; init; }

    public float Speed { get; init; } = 1;

    public List<ClipEvent> Events { get; init; } = [];

    public List<StateBehaviour> Behaviours { get; init; } = [];

    public List<AnimatorTransition> Transitions { get; init; } = [];

    internal int BlendById => field != 0 ? field : field = Animator.IdOf(BlendBy ?? "");
}

/// <summary>The clip that plays alone when the blending parameter has this value.</summary>
[Inline]
public sealed class BlendPoint
{
    public float At { get; init; }

    public string Clip { get; init; } = "";
}

/// <summary>A call, at some point of a state, of a public method of the components on the animator's object.</summary>
[Inline]
public sealed class ClipEvent
{
    public ClipMoment At { get; init; }

    public string Call { get; init; } = "";

    public string? Argument { get; init; }

    internal IEnumerable<WiredCall> Receivers(GameObject owner) =>
        from component in owner.Components
        from method in component.GetType().GetMethods()
        where method.Name == Call && method.GetParameters().Length == (Argument is null ? 0 : 1)
        let argument = Argument is null ? null : TextValues.Parse(Argument, method.GetParameters()[0].ParameterType)
        select new WiredCall(component, method, argument);
}

/// <summary>
/// Hears of a state's comings and goings. All animators with the graph share it, so it keeps nothing of its own.
/// </summary>
[Inline]
public abstract class StateBehaviour
{
    /// <summary>The transition into the state has finished.</summary>
    public virtual void Entered(Animator animator, AnimatorState state)
    {
    }

    /// <summary>The transition out of the state has finished; comes before the next state's <see cref="Entered"/>.</summary>
    public virtual void Left(Animator animator, AnimatorState state)
    {
    }
}

/// <summary>A motion of known length. What it moves is the business of whoever supplies it.</summary>
public abstract class AnimationClip : Asset
{
    internal const float UsualHit = 0.5f;

    /// <summary>In seconds.</summary>
    public float Length { get; init; }

    /// <summary>Whether its end runs into its beginning.</summary>
    public bool Loops { get; init; }

    /// <summary>The share of it at which a blow lands or a missile leaves.</summary>
    public float Hit { get; init; } = UsualHit;

    /// <summary>Metres a second at which its feet do not slide.</summary>
    public float Speed { get; init; }
}

/// <summary>
/// One ingredient of a pose: a clip at a time in seconds. The weights of one layer add up to that layer's weight.
/// With <paramref name="FromBone"/> it moves only that bone and what hangs on it.
/// </summary>
public readonly record struct ClipSample(AnimationClip Clip, float Time, float Weight, int Layer, string? FromBone = null);
