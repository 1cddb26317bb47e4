namespace SceneEngine;

/// <summary>
/// A value that moves for a while. It is played as a routine, so it is started, stopped and waited for like one,
/// and a routine that nests several is a sequence.
/// </summary>
/// <param name="Duration">Seconds for one leg.</param>
public readonly record struct Tween(float Duration, Ease Ease = Ease.Linear)
{
    /// <summary>For what must move while engine time stands still.</summary>
    public bool UseRealTime { get; init; }

    /// <summary>2 goes there and back, 3 there again, and so on.</summary>
    public int Legs { get; init; } = 1;

    /// <summary>
    /// Calls <paramref name="apply"/> at once and in every frame, with 0 at the start and exactly 1 at the goal.
    /// </summary>
    public IEnumerator<Wait> Play(Action<float> apply)
    {
        var clock = World.Current.Clock;
        double end = Duration * Legs - Clock.Tolerance;
        for (float time = 0; time < end; time += UseRealTime ? clock.RealDeltaTime : clock.DeltaTime)
        {
            apply(Ease.At(Maths.PingPong(time / Duration, 1)));
            yield return Wait.NextFrame;
        }
        apply(Legs % 2);
    }

    public IEnumerator<Wait> Play(float from, float to, Action<float> set) => Play(t => set(float.Lerp(from, to, t)));

    public IEnumerator<Wait> Play(Vector3 from, Vector3 to, Action<Vector3> set) => Play(t => set(Vector3.Lerp(from, to, t)));
}
