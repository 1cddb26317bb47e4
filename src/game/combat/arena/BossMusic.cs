using ORV.Mapping;
using static ORV.Models.BalancingModel.EnemyDefinition;

namespace ORV.Combat;

/// <summary>Changes the arena's music if a great enemy is among those who fight.</summary>
public sealed class BossMusic : Component
{
    public AudioClip Music = null!;

    [Inject] private readonly ModelCache _modelCache = null!;

    protected override void Started()
    {
        var enemies = _modelCache.Get<CombatModel>().Participants.OfType<MonsterCombatParticipant>();
        if (enemies.Any(enemy => enemy.MonsterModel.Definition.CombatRole == CombatRoleType.Leader))
            RequireComponent<Soundscape>().Music = Music;
    }
}
