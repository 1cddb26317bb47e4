/*
 * Carries out stage cheats on the player object, either for the console, which calls the public
 * methods, or for keys that Update reads each frame. Both ways share the chosen number of stars
 * and the position in the list of points of interest. Keys work only while the input flag is set;
 * the server-cheat screen clears it on opening and sets it on closing.
 */
using ORV.Objectives;

namespace ORV.Services;

/// <summary>The cheats of a stage and their keys. It sits on the player from the first stage action of the console on.</summary>
public sealed class CheatModule : Component
{
    private const string TimeFactor = "cheat";
    private const float FastTime = 4;

    private CheatService _cheats = null!;
    private GameObjectLookupService _lookup = null!;
    private ModelCache _modelCache = null!;
    private StageService _stageService = null!;
    /// <summary>
    /// An index into the list of points of interest, not the id of one.
    /// </summary>
    private int _activePoiId;
    private int _stars = 2;
    /// <summary>
    /// Starts as the debug setting and then serves as the on-off switch for the keys; console calls
    /// ignore it.
    /// </summary>
    private bool _isDebugBuild;

    /// <summary>
    /// Queried anew at each access, so objects that have gone in the meantime are left out.
    /// </summary>
    private List<GameObject> Pois => _lookup.GetPOIs().FindAll(poi => poi.Exists());

    [Inject]
    public void AfterInject(
        CheatService cheats, GameObjectLookupService lookup, ModelCache modelCache, StageService stageService, ORVMessageBroker broker)
    {
        _cheats = cheats;
        _lookup = lookup;
        _modelCache = modelCache;
        _stageService = stageService;
        _isDebugBuild = modelCache.Get<GameConfigurationModel>().DebugEnabled;
        broker.Sub<ServerCheatOpen>(OnServerCheatOpen);
        broker.Sub<ServerCheatClose>(OnServerCheatClose);
    }

    /// <summary>The stars that <see cref="CompleteTheStageInstant"/> awards.</summary>
    public void SetStars(int stars) => _stars = stars;

    public void SetInput(bool isOn) => _isDebugBuild = isOn;

    public void JumpToNextPOI()
    {
        var pois = Pois;
        if (pois.Count == 0)
            return;

        // The list can shrink between two jumps, so the index is wrapped before use as well: at
        // index 4 with 3 points left, the player goes to point 1 and the next index is 2.
        Transform.Position = pois[_activePoiId % pois.Count].Transform.Position;
        _activePoiId = (_activePoiId + 1) % pois.Count;
    }

    /// <summary>Not in a battle, which could not be won any more.</summary>
    public void DisableAllEnemiesAndHazards()
    {
        if (_lookup.GetCombatManager().Exists())
            return;

        // A point without a minimap icon yields null, matches neither type and stays active.
        foreach (var danger in Pois.Where(poi => poi.GetComponent<MinimapIcon>()?.PoiType is PoiType.Enemy or PoiType.Hazard))
            danger.SetActive(false);
    }

    /// <summary>Without the question that the exit asks whoever could still do something there.</summary>
    public void CompleteTheStageInstant()
    {
        DisableAllEnemiesAndHazards();
        var objectives = _modelCache.Get<StageModel>().Objectives;
        // With 2 stars and three objectives the first two succeed; with more stars than
        // objectives, no status changes.
        if (objectives.Count >= _stars)
            objectives[.._stars].ForEach(objective => objective.Status = StageObjective.ObjectiveStatus.Successful);

        // If no exit is found, the objectives stay marked but the stage is not left.
        var exit = Pois.Find(poi => poi.Name.Contains("Exit", StringComparison.OrdinalIgnoreCase));
        if (!exit.Exists())
            return;

        Transform.Position = exit.Transform.Position;
        _stageService.ExitStage();
    }

    public void TryToUseAllPoisAndKnowledge()
    {
        _cheats.CollectItems();
        _cheats.CollectKnowledgePoint();
    }

    /// <summary>
    /// A factor below 4 becomes 4, and anything else goes back to 1.
    /// </summary>
    public void ToggleTimeScale() =>
        World.Clock.SetFactor(TimeFactor, World.Clock.GetFactor(TimeFactor) < FastTime ? FastTime : 1);

    protected override void Update()
    {
        var keystrokes = World.Input.Keystrokes;
        // The flag is tested before each key, so an action that switches the input off also stops
        // the remaining keys of that frame.
        for (int i = 0; _isDebugBuild && i < keystrokes.Count; i++)
            ActionOf(keystrokes[i])?.Invoke();
    }

    /// <summary>
    /// The factor belongs to the world's clock and would otherwise outlast this component.
    /// </summary>
    protected override void Destroyed() => World.Clock.EndFactor(TimeFactor);

    /// <summary>
    /// Letters count in either case, and '2' - '0' gives 2 stars. Tab is recognised by its key
    /// rather than its character, hence the place in the default branch.
    /// </summary>
    private Action? ActionOf(Keystroke stroke) => char.ToUpperInvariant(stroke.Character) switch
    {
        >= '0' and <= '3' => () => SetStars(stroke.Character - '0'),
        'D' => DisableAllEnemiesAndHazards,
        'E' => CompleteTheStageInstant,
        'A' => TryToUseAllPoisAndKnowledge,
        'T' => ToggleTimeScale,
        _ => stroke.Key == Key.Tab ? JumpToNextPOI : null,
    };

    /// <summary>
    /// Letters typed into the fields of that screen would otherwise trigger cheats.
    /// </summary>
    private void OnServerCheatOpen(ServerCheatOpen signal) => SetInput(false);

    private void OnServerCheatClose(ServerCheatClose signal) => SetInput(true);
}
