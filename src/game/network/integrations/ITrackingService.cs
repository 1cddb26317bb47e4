namespace ORV.Services;

/// <summary>Tells the server of the milestones of a session.</summary>
public interface ITrackingService
{
    void SendCustomMessage(string message);

    void SendCustomEvent(string eventId, string eventKey, string eventData);

    void TrackReadyToPlayOnce();
}
