using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.Models;

/// <summary>The player's settings; two are equal when the player has chosen the same, whatever their versions.</summary>
public sealed class SettingsConfigurationModel : IModel, IVersionedModel
{
    public enum Chooser { Nobody, FrameRateCheck, Player }

    public string? QualitySettings { get; set; }
    public bool PushDisabled { get; set; }
    public float SfxVolume { get; set; }
    public bool SfxMuted { get; set; }
    public float MusicVolume { get; set; }
    public bool MusicMuted { get; set; }
    public bool ShadowsDisabled { get; set; }
    public Chooser ShadowsChosenBy { get; set; }
    public bool FpsLockEnabled { get; set; }
    public Locale SelectedLocale { get; set; }

    /// <summary>How many heavy blows were answered in time, as long as arrows show with what.</summary>
    public int HeavyBlowsAnswered { get; set; }
    public int Version { get; set; }

    /// <summary>What the player has chosen stays. Files from before the check do not say who has switched shadows off.</summary>
    public bool AreShadowsThePlayersChoice =>
        ShadowsChosenBy == Chooser.Player || (ShadowsDisabled && ShadowsChosenBy == Chooser.Nobody);

    private (string?, bool, float, bool, float, bool, bool, bool, Locale) Choices => (
        QualitySettings, PushDisabled, SfxVolume, SfxMuted, MusicVolume, MusicMuted, ShadowsDisabled, FpsLockEnabled,
        SelectedLocale);

    public override bool Equals(object? obj) => obj is SettingsConfigurationModel other && Choices.Equals(other.Choices);

    public override int GetHashCode() => Choices.GetHashCode();
}
