using ORV.Rules;
using static ORV.Models.BalancingModel;
using static ORV.Models.CharacterModel;

namespace ORV.Services;

/// <summary>Fills the player's hunger, holds it while a meal lasts, and lets the player suffer when it is full.</summary>
internal sealed class PlayerHunger
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly BuffService _buffService = null!;

    /// <summary>Gives the character a fresh hunger record that carries over how hungry it is.</summary>
    public void InitHunger(CharacterModel character)
    {
        var food = BuffService.FindFoodBuff(character)?.BuffDef;
        var hunger = new HungerData
        {
            Current = character.Hunger.Current,
            HasFoodBuff = food is not null,
            CurrentFoodBuff = food,
        };
        hunger.IsSuffering = hunger.Current > hunger.Max && _buffService.FindSufferingBuff(character) is not null;
        hunger.Suffering.HotValue = CalculateSufferingHotValue(character);
        character.Hunger = hunger;
        if (!hunger.IsSuffering)
            StopSuffering(character);
    }

    public void UpdateHunger(CharacterModel character, float seconds)
    {
        var hunger = character.Hunger;
        if (hunger.HasFoodBuff || hunger.IsSuffering)
            return;

        hunger.Current += seconds * hunger.Max
            / HungerRules.GetSecondsToStarvation(_balancingService.GetModel(), character.AttributeCurrent);
        if (hunger.Current >= hunger.Max)
            StartSuffering(character);
        else
            _messageBroker.Pub(hunger);
    }

    public void ResetHunger(CharacterModel character)
    {
        character.Hunger.Current = 0;
        StopSuffering(character);
        _messageBroker.Pub(character.Hunger);
    }

    public void SetHunger(CharacterModel character, float hunger)
    {
        character.Hunger.Current = hunger;
        if (hunger >= character.Hunger.Max)
            StartSuffering(character);
        else
            StopSuffering(character);
        _messageBroker.Pub(character.Hunger);
    }

    public void StopSuffering(CharacterModel character)
    {
        character.Hunger.IsSuffering = false;
        if (character.Hunger.HasFoodBuff)
            character.Hunger.Current = 0;
        if (_buffService.FindSufferingBuff(character) is { } suffering)
            _buffService.RemoveBuff(character, suffering, publishUpdate: true);
    }

    public void SetFoodStatus(CharacterModel character, BuffDefinition? food)
    {
        character.Hunger.HasFoodBuff = food is not null;
        character.Hunger.CurrentFoodBuff = food;
        _messageBroker.Pub(character.Hunger);
    }

    public void RemoveFoodStatus(CharacterModel character) => SetFoodStatus(character, null);

    /// <summary>The debuff drains a full health bar, and starts over for as long as the character does not eat.</summary>
    public void StartSuffering(CharacterModel character)
    {
        character.Hunger.IsSuffering = true;
        var suffering = new BuffDefinition
        {
            Type = HungerData.SufferingBuffType,
            Category = BuffCategory.Debuff,
            Duration = (int)_balancingService.GetModel().SufferRate,
            HotValue = CalculateSufferingHotValue(character),
        };
        _buffService.AddOrReplaceBuff(character, suffering);
    }

    private static int CalculateSufferingHotValue(CharacterModel character) => -character.AttributeCurrent.MaxHitpoints;
}
