using System.Net;

namespace ORV.Networking;

/// <summary>What the session remembers across an in-app restart, and forgets when the program ends.</summary>
internal sealed class RunMemory
{
    public static RunMemory Current => World.Current.Lasting<RunMemory>();

    /// <summary>Kept by host.</summary>
    public CookieContainer Cookies { get; } = new();

    public bool SkipAuth { get; set; }

    public bool IsAttributionStarted { get; set; }

    public bool IsPaymentStarted { get; set; }

    public bool DidTrackReadyToPlay { get; set; }
}
