namespace ORV.Services;

/// <summary>Tells the server once in a run that the player can play. The server takes no custom messages or events.</summary>
public class TrackingService(ORVMessageBroker broker) : ITrackingService, IInitializable
{
    private const string FirstTutorialStep = "Player woke up";

    /// <summary>Survives an in-app restart.</summary>
    public static bool DidTrackReadyToPlay => RunMemory.Current.DidTrackReadyToPlay;

    public void Initialize() => broker.Sub<NetworkRequest>(OnNetworkRequest);

    public void TrackReadyToPlayOnce()
    {
        if (DidTrackReadyToPlay)
            return;

        RunMemory.Current.DidTrackReadyToPlay = true;
        broker.Pub(RequestMapping.trackingReadyToPlay());
    }

    public void SendCustomMessage(string message)
    {
    }

    public void SendCustomEvent(string eventId, string eventKey, string eventData)
    {
    }

    private void OnNetworkRequest(NetworkRequest request)
    {
        if (request is
            { destination: RequestMapping.Api.TrackingTutorialStep, body: Proto.EntityIdentifier { type: FirstTutorialStep } })
        {
            TrackReadyToPlayOnce();
        }
    }
}
