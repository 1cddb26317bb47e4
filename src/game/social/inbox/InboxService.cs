namespace ORV.Services;

/// <summary>Counts the player's unread letters.</summary>
public class InboxService(ModelCache modelCache)
{
    public int GetAvailableMessageCount() => modelCache.Get<IndicatorsModel>().NewMessageCount;
}
