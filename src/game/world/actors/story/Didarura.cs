/*
 * Moves the bird by hand in fixed steps, without a rigid body. Each step looks for ground, then
 * lands or applies gravity, perhaps starts a hop, and only then moves and turns. Hops go along its
 * current forward direction, so the steady turn towards _target bends its path.
 */
using ORV.Combat;
using ORV.Extensions;

namespace ORV.Game.NPC;

/// <summary>The parrot: it hops ahead at random and keeps turning to where it began, so it circles that spot.</summary>
public sealed class Didarura : Component
{
    private const float Gravity = 9.81f;
    private const float RayHeight = 0.5f;
    /// <summary>
    /// The ray starts 0.5 above the feet, so ground counts down to 0.05 below them.
    /// </summary>
    private const float RayLength = 0.55f;
    private const float TurnSpeed = 2;
    private static readonly LayerMask Ground = LayerMask.Of("Terrain");

    /// <summary>Metres a second that a hop gives it, upwards and forwards.</summary>
    public float force = 2;

    private Animator? _animator;
    private Vector3 _target;
    private Vector3 _velocity;
    private float _cooldown;

    protected override void Started()
    {
        _animator = GetComponent<Animator>();
        _cooldown = TimeManager.Time + 1;
        _target = Transform.Position + Vector3.Up;
    }

    protected override void FixedUpdate()
    {
        var down = new Ray(Transform.Position + Vector3.Up * RayHeight, -Transform.Up);
        bool grounded = World.Physics.Raycast(down, out var ground, RayLength, Ground);
        // Without the check for rising, a new hop could be cancelled at once: at 2 metres a second
        // and a step of 0.02 seconds it is only 0.04 up, still within the ray's reach.
        if (grounded && _velocity.Y <= 0)
            (Transform.Position, _velocity) = (ground.Point, Vector3.Zero);
        else
            _velocity.Y -= Gravity * Clock.FixedDeltaTime;

        if (grounded && TimeManager.Time > _cooldown)
            Hop();
        Transform.Position += _velocity * Clock.FixedDeltaTime;
        _animator?.SetFloat(CharacterAnimationStates.SpeedFloat, _velocity.Length());

        Transform.TurnTowards(_target, TurnSpeed * Clock.FixedDeltaTime);
    }

    private void Hop()
    {
        var random = RandomStream.Shared;
        // Counts from take-off, so time in the air is part of the wait.
        _cooldown = TimeManager.Time + random.Range(0.5f, 2f);
        _velocity += Transform.Up * force * random.Range(0.9f, 1.1f);
        _velocity += Transform.Forward * force * random.Range(0.9f, 1.1f);
    }
}
