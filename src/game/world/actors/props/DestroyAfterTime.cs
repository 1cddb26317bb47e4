namespace ORV.Common;

/// <summary>Removes its object some time after it was switched on, or does what its owner has asked for instead.</summary>
public sealed class DestroyAfterTime : Component
{
    public float DestroyTime = 1;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    private Action? _destroyAction;

    public void SetOverrideDestroyAction(Action? action) => _destroyAction = action;

    /// <summary>Counts from now, for whoever has changed <see cref="DestroyTime"/>.</summary>
    public void Restart()
    {
        StopAllRoutines();
        if (IsActiveAndEnabled)
            StartRoutine(CountDown());
    }

    protected override void Enabled() => Restart();

    private IEnumerator<Wait> CountDown()
    {
        yield return Wait.Seconds(DestroyTime);
        if (_destroyAction is not null)
            _destroyAction();
        else
            _instantiationService.DestroyInstance(GameObject);
    }
}
