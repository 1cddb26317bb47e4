using ORV.Combat;
using ORV.Common.Controller;
using ORV.Controller;
using ORV.Game.NPC;
using ORV.Game.Pathfinding;

namespace ORV.Services;

/// <summary>
/// The stage's side of a battle: gathers the enemies in range, and switches figures off for the arena and on again.
/// </summary>
public class CombatPreparationService
{
    private const float SmallestSight = 0.1f;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly StateMachine _stateMachine = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly RandomService _randomService = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly StageService _stageService = null!;

    private readonly List<EnemyNpcBehaviour> _enemyParticipantsInRange = [];
    private readonly Dictionary<int, Vector3> _enemyStagePositions = [];
    private GameState? _islandMapState;
    private Action? _battleEndedCallback;
    private float _cachedSphereRadius;
    private bool _combatStarted;

    private CombatModel Combat => _modelCache.Get<CombatModel>();

    /// <summary>The enemy has the player in range, and will fight in a battle that begins now.</summary>
    public virtual void AddParticipant(EnemyNpcBehaviour enemy)
    {
        if (enemy.GetComponent<ParticipantBehaviour>() is not { IsDead: true } && !_enemyParticipantsInRange.Contains(enemy))
            _enemyParticipantsInRange.Add(enemy);
    }

    public virtual void RemoveParticipant(EnemyNpcBehaviour enemy) => _enemyParticipantsInRange.Remove(enemy);

    public virtual bool IsPlayerAlive() => _modelCache.Get<CharacterModel>().IsAlive;

    /// <summary>Only the first enemy to ask begins a battle. Without anyone who can fight there is none.</summary>
    public virtual void PrepareAndShowBattleStartView()
    {
        if (_combatStarted || IsHeldUp())
            return;

        var enemies = _enemyParticipantsInRange.Select(CreateParticipant).OfType<MonsterCombatParticipant>().ToList();
        if (enemies.Count == 0)
            return;

        _combatStarted = true;
        _lookupService.GetPlayer()?.GetComponent<PathfindingAgent>()?.StopMovement();
        var model = new CombatModel
        {
            StageRun = _modelCache.Get<StageModel>(),
            PlayerHealthAtBattleStart = _modelCache.Get<CharacterModel>().Health,
            Participants = [.. enemies],
            AliveEnemies = enemies,
        };
        _modelCache.Set(model);
        _messageBroker.Pub(model);
        _uiService.Show(ScreenType.BattleStart);
    }

    public void SetPlayerStageComponentsEnabled(bool enabled)
    {
        var player = _lookupService.GetPlayer();
        Switch<CharacterInputController>(player, enabled);
        if (!enabled)
            player?.GetComponent<PathfindingAgent>()?.StopMovement();

        Switch<PathfindingAgent>(player, enabled);
        Switch<CapsuleCollider>(player, enabled);
        Switch<HungerController>(player, enabled);
    }

    public void SetCoopStageComponentsEnabled(bool enabled)
    {
        Switch<PathfindingAgent>(_lookupService.GetCoop(), enabled);
        Switch<CoopPartnerController>(_lookupService.GetCoop(), enabled);
    }

    public void SetPetStageComponentsEnabled(bool enabled)
    {
        Switch<PathfindingAgent>(_lookupService.GetPet(), enabled);
        Switch<PetMovementController>(_lookupService.GetPet(), enabled);
    }

    /// <summary>An enemy that is off sees nothing; one that comes back sees as far as the last one that could.</summary>
    public void SetEnemyStageComponentsEnabled(GameObject enemy, bool enabled)
    {
        Switch<PathfindingAgent>(enemy, enabled);
        if (!enabled)
            enemy.GetComponent<PathfindingAgent>()?.StopMovement();

        Switch<EnemyNpcBehaviour>(enemy, enabled);
        if (enemy.GetComponent<SphereCollider>() is not { } sight)
            return;

        if (sight.Radius > SmallestSight)
            _cachedSphereRadius = sight.Radius;

        sight.Radius = enabled ? _cachedSphereRadius : 0;
    }

    /// <summary>The fallen, and those who never got a place, are back where the battle found them.</summary>
    public void TeleportEnemiesToStartingStagePositions()
    {
        foreach (var figure in Combat.FallenEnemies.Concat(Combat.AliveEnemies).Select(enemy => enemy.ParticipantBehaviour))
        {
            if (figure.Exists() && _enemyStagePositions.TryGetValue(figure.GameObject.InstanceId, out var position))
                figure.Transform.LocalPosition = position;
        }

        _enemyStagePositions.Clear();
    }

    /// <summary>Notes what <see cref="CleanUpAfterBattle"/> is to do; the state is where a lost battle leads.</summary>
    public void EndBattle(Action? battleEndedCallback, GameState? islandMapState)
    {
        (_battleEndedCallback, _islandMapState) = (battleEndedCallback, islandMapState);
        _combatStarted = false;
    }

    /// <summary>Called by whichever screen closes the battle.</summary>
    public void CleanUpAfterBattle(bool hasWon)
    {
        foreach (var fallen in Combat.FallenEnemies)
            fallen.ParticipantBehaviour.OrNull()?.GameObject.SetActive(false);

        _battleEndedCallback?.Invoke();
        CleanupCombatPrep();
        if (!Combat.BattleEnded)
            return;

        ResetSpeed();
        if (hasWon)
        {
            _stateMachine.LoadPrevious();
            return;
        }

        _petService.FullHealEquippedPet();
        if ((_islandMapState ?? _stateMachine.Fallback) is { } islandMap)
            _stateMachine.LoadState(islandMap, clearStack: true);
    }

    /// <summary>Gives up battle and stage. What does not fit into the backpack has to be settled first.</summary>
    public void Flee(Action? then = null)
    {
        _stageService.WhenBackpackFits(() =>
        {
            _lookupService.GetCombatManager()?.GetComponent<CombatManager>()?.ResultHandler.CancelCombat();
            CleanUpAfterBattle(false);
            then?.Invoke();
        });
    }

    public void CleanupCombatPrep()
    {
        _battleEndedCallback = null;
        _combatStarted = false;
        _enemyParticipantsInRange.Clear();
    }

    public void ResetSpeed() => _timeManager.SetSpeed(Combat.Speed = 1);

    /// <summary>
    /// The battle would hide a find for good, and flash up before somebody who is leaving the stage. Enemies ask again soon.
    /// </summary>
    private bool IsHeldUp() => Array.Exists(
        [ScreenType.RewardChest, ScreenType.LootMinigame, ScreenType.LoadingTransition],
        screen => _uiService.IsLoading(screen) || _uiService.IsVisible(screen));

    private static void Switch<T>(GameObject? figure, bool enabled)
        where T : Component => figure.OrNull()?.GetComponent<T>()?.IsEnabled = enabled;

    private MonsterCombatParticipant? CreateParticipant(EnemyNpcBehaviour enemy, int index)
    {
        if (enemy.OrNull()?.GetComponentInChildren<ParticipantBehaviour>() is not { } figure
            || (enemy.EncounterDefinition ?? CreateFallback(enemy, index)) is not { } monster)
        {
            return null;
        }

        _enemyStagePositions[figure.GameObject.InstanceId] = figure.Transform.LocalPosition;
        var participant = new MonsterCombatParticipant(monster, figure, _randomService, CombatFaction.Enemies, spawned: false);
        figure.Participant = participant;
        figure.LeaveStage();
        return participant;
    }

    /// <summary>For an enemy that a designer has put into the stage, and of which the server knows nothing.</summary>
    private MonsterModel? CreateFallback(EnemyNpcBehaviour enemy, int id)
    {
        if (string.IsNullOrEmpty(enemy.FallbackDefinitionName))
        {
            LoggingService.LogError($"Skipping enemy entry - No enemy definition and no fallback defined for: {enemy.Name}");
            return null;
        }

        var definition = _balancingService.GetEnemyDefinition(enemy.FallbackDefinitionName);
        return enemy.EncounterDefinition = new(id, new(definition), definition, loot: [], new EnemyGroupModel(), isLeader: false);
    }
}
