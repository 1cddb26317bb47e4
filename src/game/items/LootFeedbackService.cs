namespace ORV.Services;

/// <summary>Lets loot fly to its counters. It is not built yet, so there are no icons to release.</summary>
public class LootFeedbackService
{
    public void ReleasePool()
    {
    }
}
