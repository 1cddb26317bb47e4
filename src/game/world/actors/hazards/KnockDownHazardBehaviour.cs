using ORV.Combat;
using ORV.Controller;
using ORV.Game.Pathfinding;

namespace ORV.Hazards.Base;

/// <summary>A hazard whose hit throws the player to the ground, where they take no orders for a while.</summary>
public abstract class KnockDownHazardBehaviour : BaseHazardBehaviour
{
    private const float SecondsToFall = 0.2f;
    private const float SecondsOnTheGround = 3;

    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;

    protected void KnockDownPlayer() => DamagePlayer(CharacterAnimationStates.WakeUp, CharacterAnimationStates.HazardDodge);

    protected override void OnPlayerDamage(int hitAnimation)
    {
        base.OnPlayerDamage(hitAnimation);
        _coroutineProvider.StartCoroutine(StopMovement(PlayerGameObject!));
    }

    /// <summary>A battle that has begun meanwhile keeps the input off, and gives it back itself.</summary>
    private IEnumerator<Wait> StopMovement(GameObject player)
    {
        yield return Wait.Seconds(SecondsToFall);
        if (!player.Exists())
            yield break;

        var input = player.GetComponent<CharacterInputController>();
        player.GetComponent<PathfindingAgent>()?.StopMovement();
        input?.IsEnabled = false;
        yield return Wait.Seconds(SecondsOnTheGround);
        yield return Wait.Until(() => !input.Exists() || !ModelCache.Get<CombatModel>().InProgress);
        input.OrNull()?.IsEnabled = true;
    }
}
