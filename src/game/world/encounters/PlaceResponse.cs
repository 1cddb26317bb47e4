using ORV.Controller;
using ORV.Game.Pathfinding;

namespace ORV.Views;

/// <summary>What is seen and heard when a place is used: the player turns to it and sets to work, it shakes, chips fly.</summary>
public sealed class PlaceResponse : Component
{
    private const float Seconds = 0.5f;
    private const float Squash = 0.18f;
    private const float Bounces = 2;
    private const float TurnSpeed = 18;

    /// <summary>A trigger of the player's animator.</summary>
    public string Gesture = "Use";
    public AudioClip? Sound;
    public ParticleEffect? Chips;

    [Inject] private readonly GameObjectLookupService _lookupService = null!;
    [Inject] private readonly AudioService _audioService = null!;

    private Transform? _shaken;
    private Vector3 _restingScale;
    private Routine? _motion;

    /// <param name="look">What stands at the place after this use; none if it has been carried off.</param>
    public void Respond(GameObject? look)
    {
        _audioService.PlaySfx(Sound);
        Chips?.Play();

        var player = _lookupService.GetPlayer();
        var legs = player?.GetComponent<PathfindingAgent>();
        legs?.StopMovement();
        player?.GetComponent<CharacterCustomizationController>()?.SetTrigger(Animator.IdOf(Gesture));

        if (look?.Transform != _shaken)
            (_shaken, _restingScale) = (look?.Transform, look?.Transform.LocalScale ?? default);
        _motion?.Stop();
        _motion = StartRoutine(new Tween(Seconds).Play(progress =>
        {
            Shake(progress);
            if (legs.Exists() && !legs.HasTarget())
                TurnHere(legs.Transform);
        }));
    }

    private void Shake(float progress)
    {
        float squash = Squash * (1 - progress) * MathF.Sin(progress * Bounces * MathF.Tau);
        _shaken.OrNull()?.LocalScale = _restingScale * new Vector3(1 + squash, 1 - squash, 1 + squash);
    }

    private void TurnHere(Transform figure)
    {
        var ahead = ((Transform.Position - figure.Position) with { Y = 0 }).Normalized;
        if (ahead != Vector3.Zero)
            figure.Rotation = Maths.Slerp(figure.Rotation, Quaternion.LookRotation(ahead), World.Clock.DeltaTime * TurnSpeed);
    }
}
