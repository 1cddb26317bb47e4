namespace ORV.Objectives.Notifications;

/// <summary>The news that waits for a banner, oldest first; what is out of date makes way.</summary>
public sealed class NotificationSet
{
    private readonly List<NotificationData> _cache = [];

    public NotificationData? GetFirst() => _cache.FirstOrDefault();

    public bool HasPending(int objectiveIndex) => _cache.Exists(data => data.ObjectiveIndex == objectiveIndex);

    public NotificationData? GetRelated(NotificationData data) =>
        _cache.Find(other => other.ObjectiveIndex == data.ObjectiveIndex);

    public void Add(NotificationData data)
    {
        if (GetRelated(data) is { } related)
        {
            if (!data.AddsTo(related))
                return;
            if (!data.IsProgress || related.IsProgress)
                Remove(related);
        }

        _cache.Add(data);
    }

    public void Remove(NotificationData data) => _cache.Remove(data);

    /// <summary>Drops progress that this one has overtaken.</summary>
    public void RemoveRelated(NotificationData data)
    {
        if (data.IsProgress && GetRelated(data) is { IsProgress: true } related && data.AddsTo(related))
            Remove(related);
    }

    public void Clear() => _cache.Clear();
}
