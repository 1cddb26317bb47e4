using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.Models;

/// <summary>The switches of a build.</summary>
public sealed record GameConfigurationModel : IVersionedModel
{
    public int Version { get; set; }
    public bool OverrideLocalBalancing { get; set; }
    public bool OverrideLocalIsland { get; set; }

    /// <summary>Shows popups for errors of the client, and offers cheats.</summary>
    public bool DebugEnabled { get; set; }

    /// <summary>
    /// Pays in the staging environment, and allows the buttons that skip the tutorial and switch the camera off.
    /// </summary>
    public bool IsDevelopmentBuild { get; set; }
    public bool ShowDisableCamButton { get; set; }
    public bool ShowFPS { get; set; }
    public string? ServerType { get; set; }
    public string? PaymentMarket { get; set; }
    public Locale FallbackLocale { get; set; }
    public bool AlwaysShowAccountSelection { get; set; }
}
