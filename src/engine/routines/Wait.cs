namespace SceneEngine;

/// <summary>What a routine waits for before its next step.</summary>
public readonly struct Wait
{
    private Wait(WaitKind kind, object? subject = null, float duration = 0) =>
        (Kind, Subject, Duration) = (kind, subject, duration);

    public static Wait NextFrame => default;

    /// <summary>After drawing. Asked for from there, it is the end of the next frame.</summary>
    public static Wait EndOfFrame => new(WaitKind.EndOfFrame);

    /// <summary>
    /// For long work, between two pieces of it: lets the picture through if this frame has had its share. Where nobody
    /// watches, the work goes on at once.
    /// </summary>
    public static Wait Breath => World.Current.IsFrameSpent ? NextFrame : new Wait(WaitKind.End, Operation.Over);

    /// <summary>
    /// For a long calculation that touches nothing of the world: another thread runs it while the frames go on, with random
    /// numbers of its own. If it fails, so does the routine. Where nobody watches, it runs at once.
    /// </summary>
    /// <param name="meanwhile">What the routine does until it needs the result.</param>
    public static Wait ForCalculation(Action calculate, IEnumerator<Wait>? meanwhile = null) =>
        For(Calculate(calculate, meanwhile));

    internal WaitKind Kind { get; }

    internal object? Subject { get; }

    internal float Duration { get; }

    /// <summary>Engine seconds, and at least one frame.</summary>
    public static Wait Seconds(float seconds) => new(WaitKind.Seconds, duration: seconds);

    /// <summary>Real seconds, and at least one frame.</summary>
    public static Wait RealSeconds(float seconds) => new(WaitKind.RealSeconds, duration: seconds);

    /// <summary>Asks at once, and then once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new(WaitKind.Condition, condition);

    /// <summary>Runs another routine inside this one; no frame is lost on the way in or out.</summary>
    public static Wait For(IEnumerator<Wait> nested) => new(WaitKind.Nested, nested);

    /// <summary>
    /// A routine that runs on its own. If it fails, the waiting one fails too; if it is stopped, that one goes on.
    /// </summary>
    public static Wait For(Routine routine) => new(WaitKind.Success, routine);

    /// <summary>The waiting routine goes on however the operation ends, and can ask it.</summary>
    public static Wait For(Operation operation) => new(WaitKind.End, operation);

    /// <summary>The waiting routine goes on even if this one fails: the way to catch the failure of a routine.</summary>
    public static Wait UntilOver(Routine routine) => new(WaitKind.End, routine);

    private static IEnumerator<Wait> Calculate(Action calculate, IEnumerator<Wait>? meanwhile)
    {
        Task? calculation = null;
        if (World.Current.Rendering.HasWindow)
            calculation = Task.Run(() => RandomStream.RunApart(calculate));
        else
            calculate();
        if (meanwhile is not null)
            yield return For(meanwhile);
        yield return Until(() => calculation?.IsCompleted != false);
        calculation?.GetAwaiter().GetResult();
    }
}

internal enum WaitKind
{
    NextFrame,
    EndOfFrame,
    Seconds,
    RealSeconds,
    Condition,
    Nested,
    Success,
    End,
}
