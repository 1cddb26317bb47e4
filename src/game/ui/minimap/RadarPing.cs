using ORV.Combat;

namespace ORV.Views;

/// <summary>Warns of the enemy on its object when the player comes close.</summary>
public sealed class RadarPing : ProximityMarker
{
    public float TriggerDistance = 10;

    /// <summary>Farther than the trigger, so that a player who walks along the edge is not pinged again and again.</summary>
    public float TriggerResetDistance = 14;

    [Transient]
    public bool Triggered { get; private set; }

    /// <summary>Pings now, however far the player is, unless it has pinged already.</summary>
    public void Activate()
    {
        if (Triggered || !EffectTemplate.Exists() || !GetComponent<ParticipantBehaviour>().Exists())
            return;

        Triggered = true;
        ShowEffect();
    }

    protected override void Disabled() => Rearm();

    protected override void OnPlayerMoved(float distance)
    {
        if (!IsActiveAndEnabled)
            return;

        if (GetComponent<ParticipantBehaviour>() is { IsDead: true })
            IsEnabled = false;
        else if (distance < TriggerDistance)
            Activate();
        else if (distance > TriggerResetDistance)
            Rearm();
    }

    private void Rearm()
    {
        Triggered = false;
        RemoveEffect();
    }
}
