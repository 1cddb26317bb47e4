using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Notifications;

/// <summary>One piece of news about an objective. Its start and its progress both count as available.</summary>
public sealed record NotificationData(int ObjectiveIndex, ObjectiveStatus ObjectiveStatus, string Message)
{
    public int CurrentProgress { get; init; }

    /// <summary>0 where nothing is counted.</summary>
    public int MaxProgress { get; init; }

    public bool IsProgress => ObjectiveStatus == ObjectiveStatus.Available;

    /// <summary>A decision always has something new to say; progress only if it has gone further.</summary>
    public bool AddsTo(NotificationData earlier) => !IsProgress || CurrentProgress > earlier.CurrentProgress;

    public override string ToString() => $"{ObjectiveIndex:00} - {ObjectiveStatus}: {CurrentProgress}";
}
