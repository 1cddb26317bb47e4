namespace ORV.Server;

/// <summary>The encoded answer to a request that has been booked.</summary>
internal sealed record Receipt(string RequestId, byte[] Answer);

/// <summary>One account as its file holds it: the login, the latest answers and the player's state.</summary>
internal sealed class Account
{
    // A client has one request in flight; the others are for copies that are still on their way over a dead connection.
    private const int KeptReceipts = 8;

    // A copy may have been held up for minutes. Nobody waits for its answer, but it must not be booked again.
    private const int KnownRequests = 300;

    private static readonly ProtoSerializer Codec = new();

    public required int Id { get; init; }
    public required string UserName { get; set; }
    public string Email { get; set; } = "";
    public Secret? Password { get; set; }

    /// <summary>The id in the friends network that is linked to the account.</summary>
    public string? SocialId { get; set; }

    /// <summary>The token of that id, which serves as a second password once a login has shown it.</summary>
    public Secret? SocialPassword { get; set; }

    /// <summary>There is one session at a time: a new login ends the one before.</summary>
    public Secret? Session { get; set; }

    /// <summary>The id of the request that made the account, kept until the first login shows that the answer arrived.</summary>
    public Secret? Registration { get; set; }

    public List<Receipt> Receipts { get; } = [];

    /// <summary>The latest bookings and starts, without their answers.</summary>
    public List<string> PastRequests { get; } = [];

    /// <summary>In Unix seconds; 0 in older files.</summary>
    public long LastBookingAt { get; set; }

    public PlayerState State { get; set; } = new();

    /// <summary>Out of the game, and kept for whoever wants to give the player something in its place.</summary>
    public List<Stray> SetAside { get; } = [];

    public Secret[] GetPasswords() => [.. ((Secret?[])[SocialPassword, Password]).OfType<Secret>()];

    public GodMessage? FindAnswer(string? requestId) =>
        Receipts.Find(receipt => receipt.RequestId == requestId) is { } found
            ? Codec.Deserialize<GodMessage>(found.Answer)
            : null;

    public void Remember(string requestId)
    {
        PastRequests.Add(requestId);
        if (PastRequests.Count > KnownRequests)
            PastRequests.RemoveAt(0);
    }

    public void KeepAnswer(string requestId, GodMessage answer)
    {
        Receipts.Add(new Receipt(requestId, Codec.Serialize(answer)));
        if (Receipts.Count > KeptReceipts)
            Receipts.RemoveAt(0);
    }
}
