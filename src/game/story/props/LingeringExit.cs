using ORV.ActionButton.Implementation;

namespace ORV.Flow;

/// <summary>
/// Ends the stage a moment after its button's click, so that a script can answer that. A scene needs a <see cref="Finale"/>.
/// </summary>
public sealed class LingeringExit : Component
{
    private const float SecondsToDarken = 1;

    public float Seconds = 0.2f;

    [Inject] private readonly StageService _stageService = null!;

    private float? _secondsLeft;

    public void Leave()
    {
        if (_secondsLeft is not null)
            return;

        _secondsLeft = Seconds;
        ShowButton(false);
    }

    protected override void Update()
    {
        if (_secondsLeft is null || TimeManager.IsPaused || (_secondsLeft -= World.Clock.DeltaTime) > 0)
            return;

        _secondsLeft = null;
        _stageService.ExitStage();
        StartRoutine(OfferAgain());
    }

    /// <summary>A player with too full a backpack may choose to stay, and a lost connection lets nobody go.</summary>
    private IEnumerator<Wait> OfferAgain()
    {
        yield return Wait.Seconds(SecondsToDarken);
        ShowButton(true);
    }

    /// <summary>Switching the volume on again is what tells the place that the player stands there.</summary>
    private void ShowButton(bool show) =>
        RequireComponent<GenericActionButtonLocation>().IsEnabled = RequireComponent<SphereCollider>().IsEnabled = show;
}
