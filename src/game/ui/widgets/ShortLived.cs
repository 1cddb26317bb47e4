namespace ORV.Views;

/// <summary>Lets a note stay for a moment, then fades it out and destroys it.</summary>
public sealed class ShortLived : Component
{
    private const float FadeSeconds = 0.3f;

    public CanvasGroup Group = null!;

    /// <summary>In real seconds.</summary>
    public float Seconds = 2.5f;

    protected override void Started() => StartRoutine(Live());

    private IEnumerator<Wait> Live()
    {
        yield return Wait.RealSeconds(Seconds);
        yield return Wait.For(new Tween(FadeSeconds) { UseRealTime = true }.Play(1, 0, alpha => Group.Alpha = alpha));
        GameObject.Destroy();
    }
}
