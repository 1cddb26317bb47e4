/*
 * Runs a single fuse from the player's entry to one explosion. OnPlayerEnter sets the deadline,
 * UpdateAnimation then drives BurnFuse until that time is reached, and Explode knocks down a
 * player who is still in range. The states only move forward from Inactive through Charging to
 * Exploded, and Init is what puts them back.
 */
using ORV.Hazards.Base;

namespace ORV.Game.NPC;

/// <summary>Lights its fuse when the player comes near, ticks ever faster, and goes off once.</summary>
public sealed class BombBehaviour : KnockDownHazardBehaviour
{
    private const float FirstTickInterval = 0.5f;
    private const float BlinkIntensity = 3.5f;
    private const float BlinkFadePerSecond = 15;
    private const int SparksPerTick = 2;

    public SphereCollider ColliderComponent = null!;
    public Renderer MeshRend = null!;
    public GameObject? Flare;
    public ParticleEffect? BlinkParticle;
    public Light? BlinkLight;
    public AudioClip? TickingSFX;
    public AudioClip? ExplosionSFX;
    public GameObject? AOETrigger;
    public float TriggerAnimationLength = 2;

    [Designer] private float _endAnimationSpeed = 4;
    [Designer] private float _blastRadius = 3;

    private State _state;
    private float _triggerTime;
    private float _currentAnimationSpeed;
    private float _nextTickTime;
    private float _triggerAnimationEndTime;

    private enum State { Inactive, Charging, Exploded }

    protected override void Init()
    {
        (_state, _currentAnimationSpeed) = (State.Inactive, 1);
        InitParticles();
        ShowFuse(false);
        AOETrigger?.SetActive(false);
    }

    /// <summary>
    /// Left empty so that the base update doesn't run; the bomb does its timing in UpdateAnimation.
    /// </summary>
    protected override void UpdateBehaviour(float distance)
    {
    }

    protected override void OnPlayerEnter(Collider player)
    {
        // Stepping out and in again neither restarts the fuse nor puts it out.
        if (_state != State.Inactive)
            return;

        _state = State.Charging;
        ResetParticles();
        (_triggerTime, _nextTickTime) = (TimeManager.Time + AttackCooldown, TimeManager.Time);
        ColliderComponent.Radius = _blastRadius;
        ShowFuse(true);
    }

    protected override void UpdateAnimation(float timePassed)
    {
        if (_state == State.Charging)
            BurnFuse(timePassed);
        else if (_state == State.Exploded && TimeManager.Time >= _triggerAnimationEndTime)
            AOETrigger?.SetActive(false);
    }

    private void BurnFuse(float timePassed)
    {
        _currentAnimationSpeed = Maths.MoveTowards(_currentAnimationSpeed, _endAnimationSpeed, Clock.FixedDeltaTime);
        // From 3.5 the light needs about 0.23 seconds to go dark at 15 per second. At speed 4 the
        // ticks come sooner than that, so it only falls to about 1.6 between them.
        BlinkLight?.Intensity = MathF.Max(0, BlinkLight.Intensity - BlinkFadePerSecond * timePassed);
        if (TimeManager.Time >= _nextTickTime)
        {
            // The pause shrinks as the speed grows: 0.5 seconds at speed 1, 0.25 at speed 2 and
            // 0.125 at speed 4.
            _nextTickTime = TimeManager.Time + FirstTickInterval / _currentAnimationSpeed;
            AudioService.PlaySfx(TickingSFX);
            BlinkParticle?.Emit(SparksPerTick);
            BlinkLight?.Intensity = BlinkIntensity;
        }

        UpdateParticles(ChargeUntil(_triggerTime));
        if (TimeManager.Time >= _triggerTime)
            Explode();
    }

    private void Explode()
    {
        _state = State.Exploded;
        ShowFuse(false);
        ColliderComponent.Destroy();
        AudioService.PlaySfx(ExplosionSFX);
        AOETrigger?.SetActive(true);
        // Only the renderer is turned off, because this component must keep running to switch
        // AOETrigger off once _triggerAnimationEndTime has come.
        MeshRend.IsEnabled = false;
        _triggerAnimationEndTime = TimeManager.Time + TriggerAnimationLength;
        if (PlayerInRange)
            KnockDownPlayer();
    }

    private void ShowFuse(bool isBurning)
    {
        Flare?.SetActive(isBurning);
        AOEWarning?.SetActive(isBurning);
        BlinkLight?.IsEnabled = isBurning;
    }
}
