using System.Collections.Frozen;
using System.Reflection;
using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>The rule of one objective: what it listens to, and what it answers at the end of the stage.</summary>
/// <remarks>A handler only reports; the objective service sets the status.</remarks>
public abstract class ObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache) : IDisposable
{
    private static readonly FrozenDictionary<ObjectiveType, ConstructorInfo> Constructors = (
        from handler in typeof(ObjectiveHandler).Assembly.GetTypes()
        where handler.IsSubclassOf(typeof(ObjectiveHandler))
        from type in handler.GetCustomAttribute<ServesAttribute>()?.Types ?? []
        select (type, handler.GetConstructors()[0])).ToFrozenDictionary(row => row.type, row => row.Item2);

    private readonly Subscriptions _subscriptions = new();

    protected ORVMessageBroker MessageBroker { get; } = messageBroker;

    protected ModelCache ModelCache { get; } = modelCache;

    protected int ObjectiveIndex { get; private set; }

    /// <summary>Whether it would bring a star if the stage ended now.</summary>
    public abstract bool IsMet { get; }

    /// <param name="collaborators">Of these, each handler gets those that its constructor asks for.</param>
    /// <returns>None for a type that no handler serves.</returns>
    public static ObjectiveHandler? Create(ObjectiveType type, params object[] collaborators) =>
        Constructors.GetValueOrDefault(type) is { } constructor
            ? (ObjectiveHandler)constructor.Invoke([.. constructor.GetParameters().Select(parameter =>
                collaborators.First(parameter.ParameterType.IsInstanceOfType))])
            : null;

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
