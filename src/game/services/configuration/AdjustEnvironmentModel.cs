using ORV.Helper;

namespace ORV.Models;

/// <summary>How the game is known to the attribution service.</summary>
public sealed class AdjustEnvironmentModel
{
    public AdjustEnvironment Environment { get; set; }
    public string AppToken { get; set; } = "";
    public SerializableDictionary<AdjustEventType, string> EventTokens { get; set; } = [];
}

/// <summary>Whether attribution events count.</summary>
public enum AdjustEnvironment { Sandbox, Production }

/// <summary>The moments that are reported to the attribution service.</summary>
public enum AdjustEventType { GuestSuccess, GuestLoginSuccess, Purchase, Tutorial }
