namespace ORV.Game.NPC;

/// <summary>An enemy that stands its ground once it has seen the player, and never takes its eyes off them again.</summary>
public class StrollingNpcBehaviour : EnemyNpcBehaviour
{
    protected override void UpdateEngagedState(Transform target) => LookAt(target.Position);
}
