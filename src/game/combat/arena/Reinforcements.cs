using ORV.StageGenerator;

namespace ORV.Combat;

/// <summary>Brings fighters in while the battle runs: those who have waited for a place, and those who are called.</summary>
internal sealed class Reinforcements
{
    private const int FullSide = 3;

    /// <summary>The id of an enemy of which the server knows nothing.</summary>
    private const int NoId = -1;

    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly RandomService _randomService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private CombatManager _manager = null!;
    private Dictionary<GameObject, Vector3> _entries = [];

    private CombatParticipantPreparationHelper Placement => _manager.PreparationHelper;

    public void Setup(CombatManager manager)
    {
        _manager = manager;
        GameObject[] entries = [manager.CoopEntrySpawnPoint, manager.PetEntrySpawnPoint, .. manager.EnemyEntrySpawnPoints];
        _entries = entries.ToDictionary(entry => entry, entry => entry.Transform.Position);
    }

    public void SpawnParticipant(CombatManagerSpawn request)
    {
        var monster = CreateMonster(request);
        if (request.Faction == CombatFaction.Enemies)
            FillEmptyEnemySpot(monster);
        else
            FillEmptyPartySpot(monster);
    }

    /// <summary>The first enemy who waits takes the place.</summary>
    public void ReplaceEnemy(CombatParticipant dead)
    {
        // A blow at everybody can fell one who still waits.
        Placement.AllEnemies.Remove(dead);
        if (dead.Faction != CombatFaction.Enemies || !dead.IsCurrentlyParticipating || Placement.AllEnemies.Count == 0)
            return;

        int place = dead.ParticipantBehaviour.PositionIndex;
        LeaveBody(_manager.EnemyEntrySpawnPoints[place], dead.ParticipantBehaviour);
        Placement.SetupEnemy(place);
    }

    /// <param name="ally">Without one, the first who waits for a place.</param>
    public void FillEmptyPartySpot(MonsterCombatParticipant? ally = null)
    {
        var waiting = Placement.PendingPartyParticipants;
        ally ??= waiting.FirstOrDefault();
        if (ally is null)
            return;

        waiting.Remove(ally);
        if (MakeRoom(_manager.CoopEntrySpawnPoint))
            Placement.SetupAlly(ally, _manager.CoopEntrySpawnPoint, _manager.CoopCombatPositionPoint);
        else if (MakeRoom(_manager.PetEntrySpawnPoint))
            Placement.SetupAlly(ally, _manager.PetEntrySpawnPoint, _manager.PetCombatPositionPoint);
        else
            waiting.Add(ally);
    }

    private static bool IsFree(GameObject entry) => entry.Transform.ChildCount == 0;

    /// <returns>False if somebody still stands there.</returns>
    private bool MakeRoom(GameObject entry)
    {
        if (entry.GetComponentInChildren<ParticipantBehaviour>() is { IsDead: true } fallen)
            LeaveBody(entry, fallen);

        return IsFree(entry);
    }

    /// <summary>It stays where it lies, and its holder goes back to fetch the next.</summary>
    private void LeaveBody(GameObject entry, ParticipantBehaviour body)
    {
        body.Transform.SetParent(null);
        body.MarkDeselected();
        entry.Transform.Position = _entries[entry];
    }

    private MonsterCombatParticipant CreateMonster(CombatManagerSpawn request)
    {
        var definition = _balancingService.GetEnemyDefinition(request.Definition);
        var model = new MonsterModel(NoId, new(definition), definition, loot: [], new EnemyGroupModel(), isLeader: false);
        var holder = _links.Get<ParticipantResourceLink>(request.Definition)?.SpawnedPrefab;
        var unit = holder?.GetComponent<UnitSpawner>()?.Unit
            ?? holder?.GetComponentInChildren<ParticipantBehaviour>(includeInactive: true)?.GameObject
            ?? throw new InvalidOperationException($"The link of {request.Definition} has no unit to spawn.");

        // It stays out of sight until it has a place.
        var figure = _instantiationService.InstantiatePrefab(unit, activate: false).RequireComponent<ParticipantBehaviour>();
        figure.Name = request.Definition;
        figure.Transform.SetParent(_manager.Transform, keepWorldPlacement: false);
        return new MonsterCombatParticipant(model, figure, _randomService, request.Faction, spawned: true);
    }

    /// <summary>The fallen count too: once three have had a place, a newcomer waits for the next death.</summary>
    private void FillEmptyEnemySpot(MonsterCombatParticipant monster)
    {
        _manager.CombatModel.AliveEnemies.Add(monster);
        int place = Array.FindIndex(_manager.EnemyEntrySpawnPoints, IsFree);
        if (Placement.ParticipatingEnemies.Count < FullSide && place >= 0)
        {
            Placement.AllEnemies.Insert(0, monster);
            Placement.SetupEnemy(place);
            _messageBroker.Pub(_manager.CombatModel);
            return;
        }

        Placement.AllEnemies.Add(monster);
        if (Placement.ParticipatingEnemies.Count < FullSide)
            LoggingService.LogError("participating dudes counts 3 but there is no empty slot, dafuq");
    }
}
