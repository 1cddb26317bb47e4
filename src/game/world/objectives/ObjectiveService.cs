using ORV.Objectives;
using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Services;

/// <summary>Starts, decides, counts and names the objectives of the current stage.</summary>
public class ObjectiveService
{
    private const string BossEnemySuffix = "_boss";
    private const string UniqueEnemySuffix = "_unique";

    private LocalizationService _localizationService = null!;
    private StageService _stageService = null!;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker, LocalizationService localizationService, StageService stageService)
    {
        _localizationService = localizationService;
        _stageService = stageService;
        messageBroker.Sub<StageStartedEvent>(_ => InitializeAvailableObjectives());
        messageBroker.Sub<ObjectiveCompleteEvent>(
            done => ObjectiveCompleteWithStatus(done.ObjectiveIndex, ObjectiveStatus.Successful));
        messageBroker.Sub<ObjectiveFailedEvent>(lost => ObjectiveCompleteWithStatus(lost.ObjectiveIndex, ObjectiveStatus.Failed));
    }

    /// <summary>The current stage's own list, to which scripts add theirs.</summary>
    public List<StageObjective> GetAllObjectives() => _stageService.GetCurrentStage()?.Objectives ?? [];

    public List<StageObjective> FindObjectives(ObjectiveStatus status) =>
        GetAllObjectives().FindAll(objective => objective.Status == status);

    public void InitializeAvailableObjectives() => GetAllObjectives().ForEach(InitializeAdditionalObjective);

    public void InitializeAdditionalObjective(StageObjective objective)
    {
        if (objective is { Enabled: true, Status: ObjectiveStatus.Available })
            objective.Handler.Init(objective);
    }

    public void StartObjectives()
    {
        foreach (var objective in GetAllObjectives().ToArray())
            objective.Handler.Start();
    }

    /// <summary>Decides an objective during play; from then on it counts nothing.</summary>
    public void ObjectiveCompleteWithStatus(int index, ObjectiveStatus status)
    {
        if (GetAllObjectives().ElementAtOrDefault(index) is not { } objective)
            return;

        objective.Status = status;
        objective.Handler.CompleteStage();
    }

    /// <summary>Decides what is still open and gives the stars. The opening stage has none.</summary>
    public virtual int CompleteStage()
    {
        if (_stageService.GetCurrentStage() is not { Id: not IslandMapService.TutorialStageId } stage)
            return 0;

        foreach (var objective in stage.Objectives)
        {
            bool isMet = objective.Handler.CompleteStage() || objective.Status == ObjectiveStatus.Successful;
            objective.Status = isMet ? ObjectiveStatus.Successful : ObjectiveStatus.Failed;
        }

        return FindObjectives(ObjectiveStatus.Successful).Count;
    }

    /// <summary>
    /// Whether nothing is left but the way out: every star is won, and no boss stands before it. A script may not have told of
    /// all that there is to win.
    /// </summary>
    public bool IsOnlyExitLeft() => _stageService.GetCurrentStage() is { } stage
        && stage.Objectives.Count >= FarmingService.RequiredStarsForAutoFarm
        && stage.Objectives.TrueForAll(objective =>
            objective is { Status: ObjectiveStatus.Successful } or { Status: ObjectiveStatus.Available, Handler.IsMet: true })
        && !stage.EnemyGroups.SelectMany(group => group.Enemies).Except(stage.DefeatedEnemies)
            .Any(enemy => IsBossOrUnique(enemy.Definition.Type));

    /// <summary>What the player can still do in this stage: goals that are open, and lore that nobody has found.</summary>
    public List<string> NameOpenGoals(PoiService places)
    {
        if (_stageService.GetCurrentStage() is not { Id: not IslandMapService.TutorialStageId } stage)
            return [];

        var goals = stage.Objectives.FindAll(objective =>
            objective is { Status: ObjectiveStatus.Available, Handler.IsMet: false });
        var titles = goals.ConvertAll(goal => GetObjectiveTitle(goal) + places.NameMissingFor(goal));
        if (stage.HasLoreLeft && !goals.Exists(objective => objective.Type == ObjectiveType.GainKnowledge))
            titles.Add(_localizationService.GetTranslation($"Objectives.Title_{ObjectiveType.GainKnowledge}"));
        return titles;
    }

    public string GetObjectiveTitle(StageObjective objective) => objective.Handler.GetTitle(objective, _localizationService);

    /// <summary>Whether there is only one enemy of that type.</summary>
    public static bool IsBossOrUnique(string enemy) =>
        enemy.EndsWith(BossEnemySuffix, StringComparison.Ordinal) || enemy.EndsWith(UniqueEnemySuffix, StringComparison.Ordinal);
}
