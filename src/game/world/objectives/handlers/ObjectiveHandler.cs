using ORV.Objectives.Events;

namespace ORV.Objectives.Handlers;

/// <summary>The rule of one objective: what it listens to, and what it answers at the end of the stage.</summary>
/// <remarks>A handler only reports; the objective service sets the status.</remarks>
public abstract class ObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache) : IDisposable
{
    private readonly Subscriptions _subscriptions = new();

    protected ORVMessageBroker MessageBroker { get; } = messageBroker;

    protected ModelCache ModelCache { get; } = modelCache;

    protected int ObjectiveIndex { get; private set; }

    protected abstract bool IsMet { get; }

    /// <summary>Takes the target. Story stages call it again and again, so it keeps what has been counted.</summary>
    public virtual void Init(StageObjective objective) => ObjectiveIndex = objective.Index;

    /// <summary>What the player reads.</summary>
    public virtual string GetTitle(StageObjective objective, LocalizationService texts) =>
        texts.GetTranslation(TitleKeyOf(objective));

    public virtual void Start()
    {
        Subscribe();
        MessageBroker.Pub(new ObjectiveStartedEvent(ObjectiveIndex));
    }

    /// <summary>Stops listening, and tells whether the objective is met.</summary>
    public virtual bool CompleteStage()
    {
        Dispose();
        return IsMet;
    }

    public virtual void Dispose() => _subscriptions.End();

    protected static string TitleKeyOf(StageObjective objective) => $"Objectives.Title_{objective.Type}";

    protected virtual void Subscribe()
    {
    }

    /// <summary>
    /// Subscribes until the handler is disposed. Pass a method, so that a second start adds no second listener.
    /// </summary>
    protected void Listen<T>(Action<T> method) => _subscriptions.Add(MessageBroker.Listen(owner: null, method));

    protected void ReportProgress(int current, int maximum) =>
        MessageBroker.Pub(new ObjectiveProgressChangedEvent(ObjectiveIndex, current, maximum));

    protected void ReportComplete() => MessageBroker.Pub(new ObjectiveCompleteEvent(ObjectiveIndex));

    protected void ReportFailed() => MessageBroker.Pub(new ObjectiveFailedEvent(ObjectiveIndex));

    /// <summary>Reports progress below the target and completion at it.</summary>
    protected void ReportCount(int count, int target)
    {
        if (count < target)
            ReportProgress(count, target);
        else
            ReportComplete();
    }
}
