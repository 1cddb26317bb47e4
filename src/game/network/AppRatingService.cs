namespace ORV.Services;

/// <summary>Asks a happy player to rate the game. Nothing makes a prompt pending yet.</summary>
public class AppRatingService
{
    public void TryOpenAppRating()
    {
    }
}
