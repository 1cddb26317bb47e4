using ORV.Game.Pathfinding;

namespace ORV.Game.NPC.Behaviours;

/// <summary>A creature of a stage that notices the player in its sight sphere and acts by a state of its kind.</summary>
public abstract class NpcBehaviour<T> : Component
    where T : struct, Enum
{
    public float SightDistance;

    /// <summary>Whether it may start and join battles.</summary>
    public bool CombatReady = true;
    public bool UseSightCollider = true;

    private bool _alive = true;
    private SphereCollider? _sightCollider;
    private PathfindingAgent? _pathfinder;

    [Transient]
    public T State { get; set; }

    /// <summary>A battle halts all who do.</summary>
    protected bool IsWalking => _pathfinder?.HasTarget() == true;

    /// <summary>There is one from the start callback on.</summary>
    protected INpcAnimator? NpcAnimator { get; private set; }

    protected CombatPreparationService CombatService { get; private set; } = null!;

    [Inject]
    public void AfterInject(CombatPreparationService combatService) => CombatService = combatService;

    public void SetSightDistance(float sightDistance)
    {
        if (UseSightCollider)
            _sightCollider?.Radius = sightDistance;
    }

    public void ResetSightDistance() => SetSightDistance(SightDistance);

    public void GotoPosition(Vector3 position) => _pathfinder?.GotoPosition(position.X, position.Z);

    public void StopInstant() => _pathfinder?.StopMovement();

    public void SetWalkingSpeed(float speed) => _pathfinder?.MovementSpeed = speed;

    public void LookAt(Vector3 position) => Transform.LookAt(position);

    public void Kill()
    {
        if (!_alive)
            return;

        _alive = false;
        NpcAnimator?.Die();
    }

    protected abstract T GetInitialState();

    protected abstract void UpdateState(T state);

    protected abstract void OnPlayerInRange(GameObject player);

    protected abstract void OnPlayerLeftRange();

    protected override void Started()
    {
        State = GetInitialState();
        if (UseSightCollider)
        {
            _sightCollider = GetComponents<SphereCollider>().Find(sphere => sphere.IsTrigger)
                ?? throw new InvalidOperationException($"No SightCollider found in NPC {Name}");
        }

        NpcAnimator = GetComponent<INpcAnimator>() ?? GameObject.AddComponent<EmptyAnimator>();
        _pathfinder = GetComponent<PathfindingAgent>();
        ResetSightDistance();
    }

    /// <summary>An animator starts afresh when it is switched on, and the dead must not rise after a battle.</summary>
    protected override void Enabled()
    {
        if (!_alive)
            NpcAnimator?.Die();
    }

    protected override void Update()
    {
        if (!_alive)
            return;

        UpdateState(State);
        if (_pathfinder.Exists())
            NpcAnimator?.PerformWalk(_pathfinder.CurrentMovementSpeed);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (_alive && other.IsPlayer())
            OnPlayerInRange(other.GameObject);
    }

    protected override void TriggerExited(Collider other)
    {
        if (_alive && other.IsPlayer())
            OnPlayerLeftRange();
    }
}
