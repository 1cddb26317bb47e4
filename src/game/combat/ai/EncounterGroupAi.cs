/*
 * Keeps one living enemy marked through IsNext and gives it an action. InitCombatAi reads the
 * group's order of roles and marks the first enemy; each UpdateAi then refreshes the list of
 * living enemies and either checks the marked one or looks for a successor. Two positions advance
 * separately: _nextPatternIndex in the group's roles, and NextPatternIndex on each enemy in its
 * own actions. IsNext is set here but not cleared, so a successor is sought only once no listed
 * enemy carries the mark.
 */
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.EnemyDefinition;

namespace ORV.Combat;

/// <summary>Marks one enemy at a time, by the group's order of roles, and gives it the next action of its own pattern.</summary>
public class EncounterGroupAi : IEnemyGroupAi
{
    private readonly ORVMessageBroker _messageBroker;
    private readonly RandomService _randomService;
    private readonly EnemyGroupModel? _groupModel;
    private CombatModel _combatModel;
    private List<MonsterCombatParticipant> _participants = [];
    private CombatRoleType[] _pattern = [];
    private int _nextPatternIndex;

    /// <summary>The first enemy is marked at once.</summary>
    public EncounterGroupAi(
        ORVMessageBroker messageBroker, ModelCache modelCache, RandomService randomService, EnemyGroupModel? groupModel)
    {
        _messageBroker = messageBroker;
        _randomService = randomService;
        _groupModel = groupModel;
        _combatModel = modelCache.Get<CombatModel>();
        messageBroker.Sub<CombatModel>(OnModelChange);
        InitCombatAi();
    }

    public void InitCombatAi()
    {
        if (!RefreshParticipants())
            return;

        _pattern = [.. ReadRoles(_groupModel?.CombatPattern)];
        StartNextAction(GetNextParticipant());
    }

    public void UpdateAi()
    {
        if (!RefreshParticipants())
            return;

        // With a MaxInitiative of 3, a next action costing 3 or more makes the enemy choose again,
        // while one costing 2 stays. Without a next action the comparison with null is false and
        // nothing happens.
        if (_participants.Find(enemy => enemy.IsNext) is { } marked)
        {
            // An exhausted enemy could wait for ever for an action that it cannot pay.
            if (marked.MaxInitiative <= marked.NextAction?.Initiative)
                marked.SetNextAction();
        }
        else if (GetNextParticipant() is { NextAction: null } next)
        {
            // An enemy that already has an action is not marked, though the search for it may have
            // moved the group's position on, so the next update can come to another role.
            StartNextAction(next);
        }
    }

    public void Dispose() => _messageBroker.Unsubscribe<CombatModel>(OnModelChange);

    private static IEnumerable<CombatRoleType> ReadRoles(string? pattern)
    {
        // Case does not matter, and a bad name costs only its own place: "leader,,Leader" yields
        // two leaders and logs the empty name between them.
        foreach (string name in string.IsNullOrEmpty(pattern) ? [] : pattern.Split(','))
        {
            if (Enum.TryParse(name, ignoreCase: true, out CombatRoleType role))
                yield return role;
            else
                LoggingService.LogError($"The group pattern '{pattern}' names '{name}', which is no combat role.");
        }
    }

    private void OnModelChange(CombatModel model) => _combatModel = model;

    /// <summary>
    /// Callers stop on false, because Pick cannot draw from an empty list.
    /// </summary>
    private bool RefreshParticipants()
    {
        _participants = _combatModel.AliveEnemies.FindAll(enemy =>
            enemy is { Faction: CombatFaction.Enemies, IsAliveAndParticipating: true });
        return _participants.Count > 0;
    }

    /// <summary>Roles that nobody has are passed over, but one call never wraps around.</summary>
    private MonsterCombatParticipant GetNextParticipant()
    {
        // The position wraps only here, at the start of a call. With three roles and the position
        // at 2, only the third is tried; if nobody has it, any living enemy may be drawn, and the
        // next call starts again at 0.
        if (_nextPatternIndex >= _pattern.Length)
            _nextPatternIndex = 0;

        List<MonsterCombatParticipant> candidates = [];
        while (candidates.Count == 0 && _nextPatternIndex < _pattern.Length)
        {
            var role = _pattern[_nextPatternIndex++];
            // The group's own leader is found by type. If it is not among the living, the search
            // below still accepts an enemy whose definition has the Leader role.
            if (role == CombatRoleType.Leader
                && _participants.Find(enemy => enemy.Type == _groupModel?.Leader?.Definition.Type) is { } leader)
            {
                return leader;
            }

            candidates = _participants.FindAll(enemy => enemy.MonsterModel.Definition.CombatRole == role);
        }

        return Pick(candidates.Count > 0 ? candidates : _participants);
    }

    private void StartNextAction(MonsterCombatParticipant enemy)
    {
        // A charged action comes first, then the pattern, then chance. The last resort needs at
        // least one possible action.
        enemy.SetNextAction(enemy.GetHighestChargedAction(out _) ?? TakePatternAction(enemy) ?? Pick(enemy.PossibleActions));
        enemy.IsNext = true;
    }

    private CombatActionDefinition? TakePatternAction(MonsterCombatParticipant enemy)
    {
        // An empty rage or group pattern is passed over, and a last survivor uses its own pattern.
        // When the text changes, counting restarts: an enemy at position 2 of the group pattern
        // begins its own at 0 once its companions are gone.
        string pattern = enemy.MonsterModel.Definition switch
        {
            { RagePattern: [_, ..] rage } when enemy.IsInRage => rage,
            { CombatGroupPattern: [_, ..] group } when _participants.Count > 1 => group,
            var definition => definition.CombatPattern,
        };
        if (pattern != enemy.CurrentPattern)
            (enemy.CurrentPattern, enemy.NextPatternIndex) = (pattern, 0);

        if (string.IsNullOrEmpty(pattern))
            return null;

        string[] types = pattern.Split(',');
        if (enemy.NextPatternIndex >= types.Length)
            enemy.NextPatternIndex = 0;

        // The step is used up even if its action is not possible now; null then lets
        // StartNextAction draw at random. Names are compared exactly, blanks included.
        string type = types[enemy.NextPatternIndex++];
        return enemy.PossibleActions.Find(action => action.Type == type);
    }

    private T Pick<T>(List<T> choices) => choices[_randomService.Range(0, choices.Count)];
}
