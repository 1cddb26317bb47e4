/*
 * Keeps the player's hunger, which rises with each tick until it is full and then turns into a
 * timed debuff that drains health. The numbers live in the character's Hunger record, while the
 * shared model says whether hunger is active and whether timed buffs run. A food buff holds hunger
 * still, and eating resets it through MakeRoomForFood. InitHunger rebuilds the record from the
 * buffs the character has, so those must be in place before it runs.
 */
using ORV.Models;
using static ORV.Models.BalancingModel;
using static ORV.Models.CharacterModel;

namespace ORV.Services;

public partial class BuffService
{
    public virtual void ActivateHunger(bool reset)
    {
        _model.IsHungerActive = true;
        _messageBroker.Pub(_model);
        if (reset)
            ResetHunger();
    }

    public virtual void DeactivateHunger()
    {
        _model.IsHungerActive = false;
        _messageBroker.Pub(_model);
    }

    public void ResetHunger() => ResetHunger(Player);

    public virtual void ResetHunger(CharacterModel character)
    {
        character.Hunger.Current = 0;
        StopSuffering(character);
        _messageBroker.Pub(character.Hunger);
    }

    public bool HasFoodBuff(CharacterModel character) => FindFoodBuff(character) is not null;

    public CombatBuffModel? FindSufferingBuff(CharacterModel character) =>
        character.CombatBuffs.GetValueOrDefault(HungerData.SufferingBuffType);

    private static StageBuffModel? FindFoodBuff(IBuffableEntity entity) =>
        entity.StageBuffs.Values.FirstOrDefault(buff => buff.BuffDef.IsFoodBuff);

    /// <summary>Gives the character a fresh hunger record that carries over how hungry it is.</summary>
    private void InitHunger(CharacterModel character)
    {
        var food = FindFoodBuff(character)?.BuffDef;
        var hunger = new HungerData
        {
            Current = character.Hunger.Current,
            HasFoodBuff = food is not null,
            CurrentFoodBuff = food,
        };
        // Hunger over the maximum without the debuff counts as not suffering, so that UpdateHunger
        // can start the debuff on a later tick.
        hunger.IsSuffering = hunger.Current > hunger.Max && FindSufferingBuff(character) is not null;
        hunger.Suffering.HotValue = -character.AttributeCurrent.MaxHitpoints;
        character.Hunger = hunger;
        // Comes after the new record is assigned, because StopSuffering writes to
        // character.Hunger; it also takes off a debuff that no longer fits.
        if (!hunger.IsSuffering)
            StopSuffering(character);
    }

    private void UpdateHunger(float seconds)
    {
        var hunger = Player.Hunger;
        if (!_model.NonPersistentBuffsRunning || hunger.HasFoodBuff || hunger.IsSuffering)
            return;

        // An empty bar fills in StarvationRate seconds: with a Max of 100 and a rate of 50, a tick
        // of 0.2 seconds adds 0.4.
        hunger.Current += seconds * (hunger.Max / Balancing.StarvationRate);
        if (hunger.Current >= hunger.Max)
            StartSuffering(Player);
        else
            _messageBroker.Pub(hunger);
    }

    /// <summary>The debuff drains a full health bar, and starts over for as long as the character does not eat.</summary>
    private void StartSuffering(CharacterModel character)
    {
        character.Hunger.IsSuffering = true;
        // With 200 hitpoints and a SufferRate of 40, GetHotStep takes 1 point per tick of 0.2
        // seconds, which empties the bar in 40 seconds.
        var suffering = new BuffDefinition
        {
            Type = HungerData.SufferingBuffType,
            Category = BuffCategory.Debuff,
            Duration = (int)Balancing.SufferRate,
            HotValue = -character.AttributeCurrent.MaxHitpoints,
        };
        AddOrReplaceBuff(character, suffering, publishUpdate: true, null, updateModifier: true);
    }

    /// <summary>
    /// Leaves Hunger.Current as it is: unless ResetHunger empties it too, a full bar starts the
    /// suffering again on the next hunger update.
    /// </summary>
    private void StopSuffering(CharacterModel character)
    {
        character.Hunger.IsSuffering = false;
        if (FindSufferingBuff(character) is { } suffering)
            RemoveBuff(character, suffering, publishUpdate: true);
    }

    /// <summary>
    /// Has to run before the new meal is stored, or FindFoodBuff could pick the new one for
    /// removal. A meal of the same type is thus stored afresh rather than refreshed.
    /// </summary>
    private void MakeRoomForFood(IBuffableEntity entity, bool publishUpdate)
    {
        if (FindFoodBuff(entity) is { } previous)
            RemoveBuff(entity, previous, publishUpdate);
        if (entity is CharacterModel player)
            ResetHunger(player);
    }

    /// <summary>
    /// Null clears the status, which lets UpdateHunger count again.
    /// </summary>
    private void SetFoodStatus(CharacterModel character, BuffDefinition? food)
    {
        character.Hunger.HasFoodBuff = food is not null;
        character.Hunger.CurrentFoodBuff = food;
        _messageBroker.Pub(character.Hunger);
    }
}
