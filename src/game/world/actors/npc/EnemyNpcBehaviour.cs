using ORV.Combat;
using ORV.Game.NPC.Behaviours;
using ORV.StageGenerator;

namespace ORV.Game.NPC;

/// <summary>
/// An enemy in a stage: it strolls around its home, spots the player, and asks for the battle when they are near.
/// </summary>
public abstract class EnemyNpcBehaviour
    : NpcBehaviour<EnemyNpcBehaviour.NpcBehaviourState>, IEncounterDefinitionReceiver<MonsterModel>
{
    private const float RealSecondsBetweenBattleRequests = 0.5f;
    private const float SecondsBetweenMovementCommands = 0.25f;
    private const float HomeDistance = 0.1f;

    /// <summary>Metres from a neighbour's middle to where its tail ends.</summary>
    private const float Elbow = 1.7f;

    /// <summary>The fixed part of the pause between two strolls, in seconds.</summary>
    public float MinIdleCooldown = 1;

    /// <summary>The most that chance adds to that pause.</summary>
    public float MaxIdleCooldown = 5;
    public float IdleRadius = 3;

    /// <summary>Seconds from spotting the player to acting.</summary>
    public float AgressiveDelay = 3;
    public float CombatRange = 2;
    public float CombatSightModifier = 1.8f;
    public float SpottedSightModifier = 1.1f;

    /// <summary>Whether it walks home after losing the player, or makes its home where it is.</summary>
    public bool IsRetreating;
    public float IdleWalkingSpeed = 1.5f;

    /// <summary>The speed of its definition takes the place of this one.</summary>
    public float ChaseWalkingSpeed = 4;

    /// <summary>The enemy that it is fought as if the server has assigned none.</summary>
    public string FallbackDefinitionName = "";

    [Inject] private readonly ORVMessageBroker? _messageBroker = null;

    /// <summary>Those in its sight.</summary>
    private readonly HashSet<EnemyNpcBehaviour> _neighbours = [];
    private Vector3 _homePosition;
    private float _idleTime;
    private float _playerSpotTime;
    private float _combatTriggerTime;
    private float _lastMovementCommand;
    private bool _isPlayerInSight;

    public enum NpcBehaviourState { Idle, PlayerSpotted, Engaged, Retreat }

    [Transient]
    public virtual MonsterModel? EncounterDefinition { get; set; }

    /// <summary>The player, while seen.</summary>
    protected Transform? Target { get => field.OrNull(); private set; }

    private bool IsFighter => GetComponent<ParticipantBehaviour>().Exists();

    /// <summary>Makes its home where it stands, and strolls no farther than that from there.</summary>
    public void SettleHere(float? radius = null) => (_homePosition, IdleRadius) = (Transform.Position, radius ?? IdleRadius);

    protected abstract void UpdateEngagedState(Transform target);

    protected override NpcBehaviourState GetInitialState()
    {
        _messageBroker?.Sub<LevelStateContentActive>(OnLevelStateContentActive);
        _homePosition = Transform.Position;
        Transform.Rotation = Quaternion.Euler(0, RandomStream.Shared.Range(0f, 360f), 0);
        return NpcBehaviourState.Idle;
    }

    protected override void UpdateState(NpcBehaviourState state)
    {
        var target = Target;
        if (target.Exists() && DistanceTo(target.Position) <= CombatRange && CombatService.IsPlayerAlive() && CombatReady)
            StartBattle();
        else if (state == NpcBehaviourState.Idle)
            Wander();
        else if (state == NpcBehaviourState.PlayerSpotted)
            Watch();
        else if (state == NpcBehaviourState.Engaged && target.Exists())
            UpdateEngagedState(target);
        else if (state == NpcBehaviourState.Retreat && (!IsWalking || DistanceTo(_homePosition) < HomeDistance))
            SettleAtHome();
    }

    protected override void TriggerEntered(Collider other)
    {
        base.TriggerEntered(other);
        if (other.GetComponent<EnemyNpcBehaviour>() is { } neighbour)
            _neighbours.Add(neighbour);
    }

    protected override void TriggerExited(Collider other)
    {
        base.TriggerExited(other);
        if (other.GetComponent<EnemyNpcBehaviour>() is { } neighbour)
            _neighbours.Remove(neighbour);
    }

    protected override void OnPlayerInRange(GameObject player)
    {
        Target = player.Transform;
        _isPlayerInSight = true;
        if (CombatReady && IsFighter)
            CombatService.AddParticipant(this);
        if (State is NpcBehaviourState.Idle or NpcBehaviourState.Retreat)
            StartSpotting();
    }

    protected override void OnPlayerLeftRange()
    {
        _isPlayerInSight = false;
        if (IsFighter)
            CombatService.RemoveParticipant(this);
        NpcAnimator?.PerformOutOfRangeSpotting();
    }

    /// <summary>Looks for a way only a few times a second, however often it is asked.</summary>
    protected void HeadFor(Vector3 position)
    {
        if (TimeManager.Time <= _lastMovementCommand + SecondsBetweenMovementCommands)
            return;

        _lastMovementCommand = TimeManager.Time;
        GotoPosition(position);
    }

    protected void ForgetPlayer()
    {
        if (State == NpcBehaviourState.Engaged && IsRetreating)
        {
            GotoPosition(_homePosition);
            State = NpcBehaviourState.Retreat;
        }
        else if (State != NpcBehaviourState.Retreat)
        {
            if (State == NpcBehaviourState.Engaged)
                _homePosition = Transform.Position;
            State = NpcBehaviourState.Idle;
        }

        Target = null;
        ResetSightDistance();
    }

    private float DistanceTo(Vector3 position) => Vector3.Distance(Transform.Position, position);

    private void OnLevelStateContentActive(LevelStateContentActive signal) => StopInstant();

    private void StartBattle()
    {
        if (_combatTriggerTime >= World.Clock.RealTime - RealSecondsBetweenBattleRequests)
            return;

        _combatTriggerTime = World.Clock.RealTime;
        var companions = World.Scenes.FindComponents<EnemyNpcBehaviour>().FindAll(IsCompanion);
        companions.ForEach(CombatService.AddParticipant);
        CombatService.PrepareAndShowBattleStartView();

        // The battle may have been refused, and those who don't see her must not wait for the next.
        companions.FindAll(other => !other._isPlayerInSight).ForEach(CombatService.RemoveParticipant);
    }

    /// <summary>One group is one battle, however far its members have strolled or were placed from each other.</summary>
    private bool IsCompanion(EnemyNpcBehaviour other) =>
        other is { IsEnabled: true, CombatReady: true, EncounterDefinition.Group: { } group } && group == EncounterDefinition?.Group;

    private void Wander()
    {
        if (IsWalking && IsAnyoneAhead())
            StopInstant();
        if (_idleTime >= TimeManager.Time)
            return;

        SetWalkingSpeed(IdleWalkingSpeed);
        var bearing = Quaternion.Euler(0, RandomStream.Shared.NextValue() * 360, 0);
        var step = bearing.Rotate(Vector3.Right * IdleRadius);
        if (IsWayFree(_homePosition + step))
            GotoPosition(_homePosition + step);
        else if (IsWayFree(_homePosition - step))
            GotoPosition(_homePosition - step);
        _idleTime = TimeManager.Time + MinIdleCooldown + RandomStream.Shared.NextValue() * MaxIdleCooldown;
    }

    /// <summary>Two who set out too far apart to see each other may have chosen the same spot.</summary>
    private bool IsAnyoneAhead()
    {
        foreach (var neighbour in _neighbours)
        {
            var gap = neighbour.Transform.Position - Transform.Position;
            if (neighbour.IsActiveAndEnabled && gap.Length() < Elbow && Vector3.Dot(gap, Transform.Forward) > 0)
                return true;
        }

        return false;
    }

    private bool IsWayFree(Vector3 goal) => !_neighbours.Any(neighbour => neighbour.IsActiveAndEnabled
        && (neighbour.IsWalking || IsBrushedOnTheWay(neighbour.Transform.Position.XZ, goal.XZ)));

    /// <summary>Whoever stands too close already may still walk away.</summary>
    private bool IsBrushedOnTheWay(Vector2 neighbour, Vector2 goal)
    {
        float gap = Maths.DistanceToLine(neighbour, Transform.Position.XZ, goal);
        return gap < Elbow && gap < Vector2.Distance(neighbour, Transform.Position.XZ);
    }

    private void StartSpotting()
    {
        _playerSpotTime = TimeManager.Time;
        SetSightDistance(SightDistance * SpottedSightModifier);
        StopInstant();
        ChaseWalkingSpeed = EncounterDefinition?.Definition.WalkingSpeed ?? ChaseWalkingSpeed;
        SetWalkingSpeed(ChaseWalkingSpeed);
        NpcAnimator?.PerformInRangeSpotting();
        State = NpcBehaviourState.PlayerSpotted;
    }

    private void Watch()
    {
        if (Target is { } target)
        {
            LookAt(target.Position);
            NpcAnimator?.PerformInRangeSpotting();
        }
        if (TimeManager.Time - _playerSpotTime <= AgressiveDelay)
            return;

        SetSightDistance(SightDistance * CombatSightModifier);
        State = NpcBehaviourState.Engaged;
        NpcAnimator?.PerformInRangeSpotting();
    }

    private void SettleAtHome()
    {
        State = NpcBehaviourState.Idle;
        SetWalkingSpeed(IdleWalkingSpeed);
    }
}
