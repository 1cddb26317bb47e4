/*
 * Moves running buffs on by the seconds that have passed. For each entity in the active map,
 * UpdateBuffs first lets CountDown shorten and expire the timed buffs, then lets UpdateHotValues
 * change the health with those that remain, and the player's hunger comes last. Nothing moves
 * until the model is initialized. Expiring changes the very lists being walked, which is why the
 * outer loops go by index.
 */
using ORV.Models;
using ORV.Objectives.Events;

namespace ORV.Services;

public partial class BuffService
{
    private void UpdateBuffs(float seconds)
    {
        if (!_model.IsInitialized)
            return;

        var map = _model.ActiveBuffEntityMap;
        for (int i = 0; i < map.Count; i++)
        {
            var (entity, buffs) = map.GetAt(i);
            CountDown(entity, buffs, seconds);
            if (buffs.Count > 0)
            {
                UpdateHotValues(entity, buffs, seconds);
                continue;
            }

            // Stepping back makes the loop visit the entity that slides into the freed place;
            // otherwise it would miss a tick.
            map.RemoveAt(i--);
            _messageBroker.Pub(_model);
        }

        if (_model.IsHungerActive)
            UpdateHunger(seconds);
    }

    /// <summary>Walks from the end: buffs leave the list meanwhile, and a follow-up that joins it is not counted yet.</summary>
    private void CountDown(IBuffableEntity entity, List<BuffModel> buffs, float seconds)
    {
        if (!_model.NonPersistentBuffsRunning)
            return;

        // One expiry may remove several buffs, so the index is held to the new count: at i = 4
        // with 2 buffs left, the next index is 1.
        for (int i = buffs.Count - 1; i >= 0; i = Math.Min(i, buffs.Count) - 1)
        {
            if (buffs[i] is not CombatBuffModel buff)
                continue;

            buff.RemainingMiliseconds -= seconds * 1000.0;
            if (buff.RemainingMiliseconds <= 0)
                Expire(entity, buff);
        }
    }

    /// <summary>Moves the health by each buff that heals or hurts over time, down to 0: starving can kill.</summary>
    private void UpdateHotValues(IBuffableEntity entity, List<BuffModel> buffs, float seconds)
    {
        int before = entity.Health;
        bool isStarving = false;
        foreach (var buff in buffs)
        {
            bool isSuffering = buff.BuffDef.Type == CharacterModel.HungerData.SufferingBuffType;
            if (buff.BuffDef.HotValue == 0 || (isSuffering && !_model.IsHungerActive))
                continue;
            if (_uiService.IsAnyScreenOrPopupOpen() || (buff is CombatBuffModel && !_model.NonPersistentBuffsRunning))
                break;

            int health = entity.Health + GetHotStep(buff.BuffDef, seconds);
            entity.Health = Math.Clamp(health, 0, entity.AttributeCurrent.MaxHitpoints);
            isStarving |= isSuffering;
        }

        // Only the net change counts: a gain of 2 and a loss of 2 in the same tick announce
        // nothing.
        if (entity.Health != before)
            AnnounceHealth(entity, isLower: entity.Health < before, isStarving);
    }

    /// <summary>At least one point, however slow the buff.</summary>
    private static int GetHotStep(BalancingModel.BuffDefinition buff, float seconds)
    {
        // A HotValue of -100 over 10 seconds gives -2 for a tick of 0.2 seconds, and 30 over 60
        // seconds gives 0.1, raised to 1. The caller skips a HotValue of 0, which would otherwise
        // heal 1 point; a Duration of 0 counts as 1.
        float share = seconds * buff.HotValue / Math.Max(1, buff.Duration);
        return (share < 0 ? -1 : 1) * (int)MathF.Round(Math.Max(1, Math.Abs(share)));
    }

    private void AnnounceHealth(IBuffableEntity entity, bool isLower, bool isStarving)
    {
        if (entity is not CharacterModel player)
        {
            _messageBroker.Pub(entity);
            return;
        }

        // The tutorial needs both a death and a suffering debuff that took part in this tick, so
        // dying from another debuff alone does not trigger it.
        if (isStarving && !player.IsAlive)
            _tutorialService.TriggerStarvingTutorial();
        _messageBroker.Pub(player);
        if (isLower)
            _messageBroker.Pub(new PlayerReceivedDamageEvent());
    }
}
