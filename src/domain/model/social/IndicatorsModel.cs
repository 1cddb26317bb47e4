namespace ORV.Models;

/// <summary>The numbers on the badges of camp, inbox and friends.</summary>
public sealed class IndicatorsModel : IModel
{
    public int FinishedJobsCount { get; set; }
    public int NewMessageCount { get; set; }
    public int NewFriendRequestCount { get; set; }
}
