/*
 * Builds a chain of objectives from the StoryStageObjective components among its children and puts
 * it in place of the stage's own list. Startup waits until injection and enabling have both
 * happened, then opens every clock and the first other objective. From then on each
 * ObjectiveCompleteEvent moves the chain along through TryOpen, and ObjectiveService initialises
 * and starts the handlers again.
 */
using ORV.Builder;
using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives;

/// <summary>
/// Gives a hand-made stage the objectives below this object, and opens them one after the other. A clock runs from the start, so
/// it is told from the start.
/// </summary>
public class StoryStageObjectiveLoader : Component
{
    /// <summary>
    /// A link's position here equals its objective's Index and its place in stage.Objectives, so
    /// events can look it up directly.
    /// </summary>
    private readonly List<(StageObjective Objective, StoryStageObjective Source)> _chain = [];
    private ModelCache _modelCache = null!;
    private ORVMessageBroker _messageBroker = null!;
    private ObjectiveService _objectiveService = null!;
    private UpdateManager _updateManager = null!;
    private bool _afterInjectDone;
    private bool _onEnableDone;
    private bool _isStarted;

    [Inject]
    public void AfterInject(
        ModelCache modelCache, ORVMessageBroker messageBroker, ObjectiveService objectiveService, UpdateManager updateManager)
    {
        _modelCache = modelCache;
        _messageBroker = messageBroker;
        _objectiveService = objectiveService;
        _updateManager = updateManager;
        _afterInjectDone = true;
        Startup();
    }

    protected override void Enabled()
    {
        _onEnableDone = true;
        Startup();
    }

    /// <summary>Runs once: every battle switches the stage off and on again, and must not undo the progress.</summary>
    private void Startup()
    {
        if (_isStarted || !_afterInjectDone || !_onEnableDone)
            return;

        _isStarted = true;
        _messageBroker.Sub<ObjectiveCompleteEvent>(ObjectiveComplete);
        var stage = _modelCache.Get<StageModel>();
        foreach (var source in GetComponentsInChildren<StoryStageObjective>())
        {
            source.SetHighlightActive(false);
            // An objective whose creation throws is never added, so the next one takes its index
            // and the numbering keeps no gap.
            LoggingService.LogFailureOf(() => _chain.Add((CreateObjective(source.Objective, stage), source)));
        }

        _chain.Where(link => IsClock(link.Objective)).ToList().ForEach(Open);
        TryOpen(0);
        // The old objectives must be disposed before the list is replaced, or the new handlers
        // would be disposed instead.
        stage.Objectives.ForEach(replaced => replaced.Dispose());
        stage.Objectives = _chain.ConvertAll(link => link.Objective);
        _messageBroker.Pub(stage);
    }

    private StageObjective CreateObjective(StoryStageObjective.Design design, StageModel stage)
    {
        var objective = new StageObjective
        {
            Type = design.Type,
            Count = design.Count,
            TargetDefinitionType = design.TargetDefinitionType,
            Index = _chain.Count,
            Handler = StageModelBuilder.GetObjectiveHandler(design.Type, stage, _messageBroker, _modelCache, _updateManager),
        };
        objective.Handler.Init(objective);
        return objective;
    }

    private void ObjectiveComplete(ObjectiveCompleteEvent done)
    {
        // Scripts can add objectives behind the chain: with three links, news of index 3 belongs
        // to one of those and is ignored.
        if (done.ObjectiveIndex < 0 || done.ObjectiveIndex >= _chain.Count)
            return;

        _chain[done.ObjectiveIndex].Source.SetHighlightActive(false);
        if (!TryOpen(done.ObjectiveIndex + 1))
            return;

        // Both calls walk the stage's whole list, so a handler can get Init and Start more than
        // once.
        _objectiveService.InitializeAvailableObjectives();
        _objectiveService.StartObjectives();
    }

    /// <summary>Opens the next objective from this one on that the player has not decided ahead of its turn.</summary>
    private bool TryOpen(int index)
    {
        // In a chain of kill, Run, learn, finishing the kill calls TryOpen(1), which passes over
        // the clock and opens index 2.
        while (index < _chain.Count && (IsDecided(_chain[index].Objective) || IsClock(_chain[index].Objective)))
            index++;
        // A link that is already open stops the search, so a repeated completion opens nothing
        // further.
        if (index >= _chain.Count || _chain[index].Objective.Status != ObjectiveStatus.Unavailable)
            return false;

        Open(_chain[index]);
        return true;
    }

    private static void Open((StageObjective Objective, StoryStageObjective Source) link)
    {
        // ObjectiveService initialises only objectives that are both enabled and available, so the
        // two are set together.
        link.Objective.Enabled = true;
        link.Objective.Status = ObjectiveStatus.Available;
        link.Source.SetHighlightActive(true);
    }

    private static bool IsDecided(StageObjective objective) =>
        objective.Status is ObjectiveStatus.Successful or ObjectiveStatus.Failed;

    private static bool IsClock(StageObjective objective) => objective.Type == ObjectiveType.Run;
}
