using ORV.Mapping;

namespace ORV.Combat;

/// <summary>Changes the arena's music if a great enemy is among those who fight.</summary>
public sealed class BossMusic : Component
{
    public AudioClip Music = null!;

    [Inject] private readonly ModelCache _modelCache = null!;

    protected override void Started()
    {
        var fighters = _modelCache.Get<CombatModel>().Participants;
        if (fighters.OfType<MonsterCombatParticipant>().Any(enemy => ObjectiveService.IsBossOrUnique(enemy.Type)))
            RequireComponent<Soundscape>().Music = Music;
    }
}
