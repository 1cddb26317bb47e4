namespace ORV.Services;

/// <summary>Tells the server of the milestones of a session.</summary>
public class TrackingService
{
    public void TrackReadyToPlayOnce() => Unbuilt.Reached("Tracking");
}
