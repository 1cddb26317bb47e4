namespace ORV.Objectives.Events;

/// <summary>News of the objective at a place in the current stage's list.</summary>
public abstract record ObjectiveBaseEvent(int ObjectiveIndex) : IEvent;

/// <summary>An objective is being judged from now on.</summary>
public sealed record ObjectiveStartedEvent(int ObjectiveIndex) : ObjectiveBaseEvent(ObjectiveIndex);

/// <summary>A counting objective has moved.</summary>
public sealed record ObjectiveProgressChangedEvent(int ObjectiveIndex, int CurrentProgress, int MaxProgress)
    : ObjectiveBaseEvent(ObjectiveIndex);

/// <summary>An objective is achieved.</summary>
public sealed record ObjectiveCompleteEvent(int ObjectiveIndex) : ObjectiveBaseEvent(ObjectiveIndex);

/// <summary>An objective is lost.</summary>
public sealed record ObjectiveFailedEvent(int ObjectiveIndex) : ObjectiveBaseEvent(ObjectiveIndex);

/// <summary>A script declares its objective done.</summary>
public sealed record ManualObjectiveCompleteEvent(int ObjectiveIndex) : ObjectiveBaseEvent(ObjectiveIndex);

/// <summary>A banner has gone; the status is that of the banner, which need not be the objective's any more.</summary>
public sealed record ObjectiveCompleteAnimationFinished(int ObjectiveIndex, StageObjective.ObjectiveStatus Status)
    : ObjectiveBaseEvent(ObjectiveIndex);
