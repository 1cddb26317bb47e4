namespace ORV.Game.NPC.Behaviours;

/// <summary>An enemy that charges.</summary>
public class AggressiveNpcBehaviour : EnemyNpcBehaviour
{
    /// <summary>Once it charges, getting out of its sight is no escape.</summary>
    public bool NeverStopCharging;

    protected override void UpdateEngagedState(Transform target) => HeadFor(target.Position);

    protected override void OnPlayerLeftRange()
    {
        if (State == NpcBehaviourState.Engaged && NeverStopCharging)
            return;

        ForgetPlayer();
        base.OnPlayerLeftRange();
    }
}
