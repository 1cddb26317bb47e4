using ORV.Objectives.Events;

namespace ORV.Services;

/// <summary>Moves health by the buffs that heal or hurt over time, down to 0: starving can kill.</summary>
internal sealed class HealthOverTime
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly TutorialService _tutorialService = null!;
    [Inject] private readonly UiService _uiService = null!;

    /// <summary>The dead are neither healed nor hurt, and nobody is while no time passes.</summary>
    public void UpdateHotValues(IBuffableEntity entity, List<BuffModel> buffs, BuffService.ActiveBuffModel clocks, float seconds)
    {
        if (seconds <= 0)
            return;

        int before = entity.Health;
        bool isStarving = false;
        foreach (var buff in buffs)
        {
            bool isSuffering = buff.BuffDef.Type == CharacterModel.HungerData.SufferingBuffType;
            if (buff.BuffDef.HotValue == 0 || (isSuffering && !clocks.IsHungerActive))
                continue;
            bool isHeld = _uiService.IsAnyScreenOrPopupOpen() || (buff is CombatBuffModel && !clocks.NonPersistentBuffsRunning);
            if (isHeld || entity.Health < 1)
                break;

            int health = entity.Health + GetStep(buff.BuffDef, seconds);
            entity.Health = Math.Clamp(health, 0, entity.AttributeCurrent.MaxHitpoints);
            isStarving |= isSuffering;
        }

        if (entity.Health != before)
            Announce(entity, isLower: entity.Health < before, isStarving);
    }

    /// <summary>At least one point, however slow the buff.</summary>
    private static int GetStep(BalancingModel.BuffDefinition buff, float seconds)
    {
        float share = seconds * buff.HotValue / Math.Max(1, buff.Duration);
        return (share < 0 ? -1 : 1) * (int)MathF.Round(Math.Max(1, Math.Abs(share)));
    }

    private void Announce(IBuffableEntity entity, bool isLower, bool isStarving)
    {
        if (entity is not CharacterModel player)
        {
            _messageBroker.Pub(entity);
            return;
        }

        if (isStarving && !player.IsAlive)
            _tutorialService.TriggerStarvingTutorial();
        _messageBroker.Pub(player);
        if (isLower)
            _messageBroker.Pub(new PlayerReceivedDamageEvent());
    }
}
