namespace ORV.Game.NPC;

/// <summary>An enemy that runs away, and fights only when it is caught.</summary>
public class FleeingNpcBehaviour : EnemyNpcBehaviour
{
    protected override void UpdateEngagedState(Transform target) =>
        HeadFor(Transform.Position + (Transform.Position - target.Position).Normalized);

    protected override void OnPlayerInRange(GameObject player)
    {
        SetWalkingSpeed(ChaseWalkingSpeed);
        base.OnPlayerInRange(player);
    }

    protected override void OnPlayerLeftRange()
    {
        SetWalkingSpeed(IdleWalkingSpeed);
        ForgetPlayer();
        base.OnPlayerLeftRange();
    }
}
