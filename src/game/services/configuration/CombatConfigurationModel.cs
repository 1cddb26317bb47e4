namespace ORV.Models;

/// <summary>The pacing of battles. Durations are seconds; a tick modifier scales how fast initiative bars fill.</summary>
public sealed class CombatConfigurationModel : IVersionedModel
{
    public bool TickInitiativeDuringAction { get; set; }
    public float TickModifierDuringAction { get; set; }
    public float TickModifier1Enemy { get; set; }
    public float TickModifier2Enemies { get; set; }
    public float TickModifier3Enemies { get; set; }
    public bool PlayerActionCutsceneCameraMovement { get; set; }

    /// <summary>How near to its place a fighter must come to have arrived.</summary>
    public float BattleLocationDistance { get; set; }

    /// <summary>How fast fighters walk in and out.</summary>
    public float Speed { get; set; }
    public float DustSpawnCooldown { get; set; }
    public float AnimateTextDuration { get; set; }
    public float AnimateTextPauseDuration { get; set; }
    public float AnimateTextDistance { get; set; }
    public int QuicktimeDuration { get; set; }
    public int Version { get; set; }
}
