namespace ORV.Services;

/// <summary>Knows whether the device is online and the game server answers, and whether the player waits for it.</summary>
public interface IConnectionStatusService
{
    void StartCheck();

    /// <summary>Forgets the ping in progress.</summary>
    void StopPing();

    void UpdateConnectionStatus(bool isConnected);

    bool HasInternetConnection();

    void UpdateServerReachableStatus(bool isReachable);

    bool IsOnlineAndHasServerConnection();

    bool IsServerReachable();

    /// <summary>Shows the spinner, if this is a request that the player has to wait for.</summary>
    void EnableBackendRequirementIfNeeded(RequestMapping.Api api);

    /// <summary>Shows the spinner until an answer has come, or at once what to do without a server.</summary>
    void RequireBackend();

    void DisableBackendRequirement();
}
