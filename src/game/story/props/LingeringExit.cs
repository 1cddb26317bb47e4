namespace ORV.Flow;

/// <summary>Ends the stage a moment after its button's click, so that a script can answer that, or a prop can move.</summary>
public sealed class LingeringExit : Component
{
    private const string FarewellTrigger = "Farewell";

    public float Seconds = 0.2f;
    [Animates(FarewellTrigger)] public Animator? Prop;

    [Inject] private readonly StageService _stageService = null!;

    private float? _secondsLeft;

    public void Leave()
    {
        _secondsLeft ??= Seconds;
        Prop.OrNull()?.SetTrigger(FarewellTrigger);
    }

    /// <summary>It can be used again: a player with too full a backpack may choose to stay.</summary>
    protected override void Update()
    {
        if (_secondsLeft is null || TimeManager.IsPaused || (_secondsLeft -= World.Clock.DeltaTime) > 0)
            return;

        _secondsLeft = null;
        _stageService.ExitStage();
    }
}
