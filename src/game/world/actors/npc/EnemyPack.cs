namespace ORV.Game.NPC;

/// <summary>The enemies below it fight as one: whichever of them begins a battle, all are in it.</summary>
public sealed class EnemyPack : Component
{
    public List<EnemyNpcBehaviour> Members => GetComponentsInChildren<EnemyNpcBehaviour>();
}
