using ORV.Combat;
using ORV.Common;
using ORV.Game.Pathfinding;
using ORV.Infrastructure.State;
using ORV.SceneStates;

namespace ORV.Controller;

/// <summary>Keeps a pet at its owner's heels while the stage is being walked.</summary>
public class PetMovementController : Component
{
    private const float TeleportToPlayerDistance = 10;
    private const float SpeedTolerance = 0.01f;

    /// <summary>Whoever is farther than this from what they have worked at last has walked on.</summary>
    private const float WorkDistance = 2;
    private const float ClearanceThreshold = 0.4f;

    /// <summary>No thing is higher.</summary>
    private const float Overhead = 5;

    private static readonly LayerMask ThingsLayer = LayerMask.Of("CustomInteractionPoint");

    /// <summary>Seconds from one order to follow to the next.</summary>
    public float PositionUpdateTime = 0.25f;

    /// <summary>Nearer to its spot than this, the pet stays where it is.</summary>
    public float MovementStartThreshold = 1;

    /// <summary>Has a <see cref="DestroyAfterTime"/>.</summary>
    public GameObject? LevelUpParticlePrefab;

    private StateMachine? _stateMachine;
    private ORVMessageBroker? _messageBroker;
    private PathfindingAgent? _pathFindingAgent;
    private Animator? _animator;
    private GameObject? _levelUpParticle;
    private Transform? _playerTransform;
    private PetModel? _model;
    private bool _movementEnabled;
    private float _lastPositionUpdateTime;
    private float _currentMovementSpeed;
    private int _lastPetLevel;

    [Transient]
    public bool IsFollowingPlayer { get; set; }

    [Inject]
    public void AfterInject(StateMachine stateMachine, InstantiationService instantiationService, ORVMessageBroker messageBroker)
    {
        (_stateMachine, _messageBroker) = (stateMachine, messageBroker);
        _pathFindingAgent = GetComponent<PathfindingAgent>();
        _animator = GetComponent<Animator>();
        stateMachine.OnGameStateVisibleEvent += UpdatePetBehaviourBasedOnGameGameState;
        if (!LevelUpParticlePrefab.Exists())
            return;

        _levelUpParticle = instantiationService.InstantiatePrefab(LevelUpParticlePrefab, activate: false);
        _levelUpParticle.Transform.SetParent(Transform, keepWorldPlacement: false);
        _levelUpParticle.RequireComponent<DestroyAfterTime>().SetOverrideDestroyAction(HideLevelUpParticle);
    }

    public void Initialize(PetModel pet, Transform player, bool subPetForHappyAnimation)
    {
        (_model, _playerTransform, _lastPetLevel) = (pet, player, pet.Level);
        IsFollowingPlayer = true;
        Transform.Rotation = player.Rotation;
        if (subPetForHappyAnimation)
            _messageBroker?.Sub<PetPlayHappy>(PlayHappyAnimation);
        UpdatePetBehaviourBasedOnGameGameState(_stateMachine?.CurrentState);
    }

    public PetModel? GetPet() => _model;

    /// <summary>A pet that fights stays where the battle has put it.</summary>
    public void UpdatePetBehaviourBasedOnGameGameState(GameState? state)
    {
        _movementEnabled = state is LevelState;
        if (state is not CombatGameState || !GetComponent<ParticipantBehaviour>().Exists())
            TeleportToPlayer(tryAlternative: _movementEnabled);
        if (_movementEnabled)
            return;

        _pathFindingAgent?.StopMovement();
        SetAnimatorSpeed(0);
    }

    public void TeleportToPlayer(bool tryAlternative) => Transform.Position = GetPositionNearPlayer(tryAlternative);

    /// <summary>
    /// A step to the south; as the alternative, where that is blocked or in a chest, a step to the north. Beside one who lies
    /// there, it is a step to their right or left.
    /// </summary>
    public Vector3 GetPositionNearPlayer(bool tryAlternative)
    {
        if (!_playerTransform.Exists())
            return Transform.Position;

        bool isLying = _playerTransform.GetComponent<CoopPartnerController>() is { IsFollowingPlayer: false };
        var step = isLying ? _playerTransform.Right : Vector3.Back;
        var (spot, alternative) = (_playerTransform.Position + step, _playerTransform.Position - step);
        bool isTaken = tryAlternative
            && (IsBlocked(spot) || (IsInThing(spot) && !IsBlocked(alternative) && !IsInThing(alternative)));
        return isTaken ? alternative : spot;
    }

    /// <summary>Only those cheer who have no part in the fight.</summary>
    public void PlayHappyAnimation(PetPlayHappy message = default)
    {
        if (_model?.CanParticipateInCombat() != true)
            _animator?.SetTrigger("Happy");
    }

    public void HideLevelUpParticle() => _levelUpParticle?.SetActive(false);

    protected override void FixedUpdate()
    {
        if (_model is null || !_pathFindingAgent.Exists() || !_playerTransform.Exists() || !_movementEnabled)
            return;

        if (_model.Level != _lastPetLevel)
        {
            _lastPetLevel = _model.Level;
            _levelUpParticle?.SetActive(true);
        }

        if (Vector3.Distance(Transform.Position, _playerTransform.Position) > TeleportToPlayerDistance)
            TeleportToPlayer(tryAlternative: true);

        _lastPositionUpdateTime += TimeManager.DeltaTime;
        if (IsFollowingPlayer && _lastPositionUpdateTime > PositionUpdateTime)
            UpdatePlayerFollowing(_pathFindingAgent);
        if (MathF.Abs(_pathFindingAgent.CurrentMovementSpeed - _currentMovementSpeed) > SpeedTolerance)
            SetAnimatorSpeed(_pathFindingAgent.CurrentMovementSpeed);
    }

    protected override void Destroyed() =>
        _stateMachine?.OnGameStateVisibleEvent -= UpdatePetBehaviourBasedOnGameGameState;

    private void UpdatePlayerFollowing(PathfindingAgent agent)
    {
        _lastPositionUpdateTime = 0;
        var clear = FindSpotClearOfWork(agent);
        var spot = clear ?? GetPositionNearPlayer(tryAlternative: true);
        if (Vector3.Distance(Transform.Position, spot) > (clear is null ? MovementStartThreshold : ClearanceThreshold))
            agent.GotoPosition(spot.X, spot.Z);
    }

    /// <summary>Behind its owner, or else to the north, the pet neither stands in what their hands are at nor hides it.</summary>
    private Vector3? FindSpotClearOfWork(PathfindingAgent agent)
    {
        if (_playerTransform?.GetComponent<Handiwork>()?.Place is not { } place)
            return null;

        var aside = (_playerTransform.Position - place.Position) with { Y = 0 };
        if (aside.Length() > WorkDistance)
            return null;

        var behind = _playerTransform.Position + aside.Normalized;
        return agent.IsCollision(behind.X, behind.Z) ? _playerTransform.Position + Vector3.Forward : behind;
    }

    private bool IsBlocked(Vector3 spot) => _pathFindingAgent.Exists() && _pathFindingAgent.IsCollision(spot.X, spot.Z);

    /// <summary>People may come nearer to a thing than it is wide, so that their hands reach it.</summary>
    private bool IsInThing(Vector3 spot) =>
        World.Physics.Raycast(new Ray(spot + Vector3.Up * Overhead, Vector3.Down), out _, layers: ThingsLayer);

    private void SetAnimatorSpeed(float speed)
    {
        _currentMovementSpeed = speed;
        _animator?.SetFloat("Speed", speed);
    }
}
