namespace ORV.Models;

/// <summary>The subscriptions that the player has bought.</summary>
public sealed class SubscriptionModel : IModel
{
    public List<PremiumSubscription> ActiveSubscriptions { get; set; } = [];

    /// <summary>Premium currency to claim once a day.</summary>
    public sealed class PremiumSubscription
    {
        public int Id { get; set; }
        public string Definition { get; set; } = "";
        public DateTime LastClaim { get; set; }
        public DateTime Expiration { get; set; }
        public int Premium { get; set; }

        /// <summary>Whether today's reward can still be claimed.</summary>
        public bool IsRunning(DateTime now) => now < Expiration && LastClaim.Date < now.Date;
    }
}
