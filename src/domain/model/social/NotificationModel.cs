namespace ORV.Models;

/// <summary>The local notifications that have been scheduled.</summary>
public sealed class NotificationModel : IModel
{
    public List<NotificationDetails> NotificationsSent { get; set; } = [];

    /// <summary>Whose they are.</summary>
    public int PlayerId { get; set; }

    /// <summary>One of them, and when it fires.</summary>
    public sealed class NotificationDetails
    {
        public string Id { get; set; } = "";
        public long Timestamp { get; set; }
        public string TitleKey { get; set; } = "";
        public string TextKey { get; set; } = "";
    }
}
