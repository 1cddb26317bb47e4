using ORV.Messaging;
using ORV.Services;

namespace ORV.Objectives.Handlers;

/// <summary>The rule of one objective: what it listens to, and what it answers at the end of the stage.</summary>
public abstract class ObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache) : IDisposable
{
    protected ORVMessageBroker MessageBroker { get; } = messageBroker;
    protected ModelCache ModelCache { get; } = modelCache;

    public abstract void Init(StageObjective objective);

    public abstract void Start();

    /// <summary>Whether the objective is met now that the stage is over.</summary>
    public abstract bool CompleteStage();

    public abstract void Dispose();
}
