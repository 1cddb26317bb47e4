namespace ORV.Services;

/// <summary>A service that counts installations and what players do after them.</summary>
public interface IAttribution
{
    /// <summary>False if there is none to start.</summary>
    bool TryStart(AdjustEnvironment environment, string appToken);

    void TrackEvent(string eventToken, string parameterKey, string parameterValue);
}

/// <summary>The desktop build reports to nobody.</summary>
public sealed class NoAttribution : IAttribution
{
    public bool TryStart(AdjustEnvironment environment, string appToken) => false;

    public void TrackEvent(string eventToken, string parameterKey, string parameterValue)
    {
    }
}
