/*
 * Applies the effects of one used item to the character, the currencies, the camp and the recipes.
 * UseItem is the entry point: it walks through the effects in a fixed order, and the private
 * Consume methods each skip their part when the definition carries nothing for it. Most of them
 * publish a feedback event after the change. The item's attribute modifier and the ItemUsedEvent
 * come last, so subscribers to that event run when the other effects are in place.
 */
using ORV.Objectives.Events;
using ORV.Rules;
using static ORV.Models.BalancingModel;
using static ORV.Objectives.Events.AudioVisualFeedbackBaseEvent;

namespace ORV.Services;

/// <summary>Applies what one unit of an item does. It changes no inventory.</summary>
public class ItemService
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly CraftingService _craftingService = null!;

    /// <summary>
    /// Looked up in the cache at each access, not held in a field.
    /// </summary>
    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    /// <returns>Whether the use was wasted: a recipe was known already, or nothing of a purse fitted.</returns>
    public virtual bool UseItem(CharacterModel character, InventoryItemModel item)
    {
        var definition = item.ItemDefinition;
        ConsumeBuffs(definition, character);
        if (definition.MysteryKeys > 0)
            _currencyService.AddMysteryKeys(definition.MysteryKeys);
        ConsumeExperience(definition);
        ConsumeHealth(definition, character);
        ConsumePremium(definition);
        ConsumeKnowledge(definition, character);
        foreach (string building in definition.UnlockBuildings)
            _campService.UnlockBuilding(Balancing.GetBuilding(building));
        // An item without recipes yields true here, so it does not count as wasted.
        bool wereRecipesNew = ConsumeRecipes(definition);
        // The empty list is tested first, so an item without currencies counts as fitting and the
        // currency service is not called.
        bool didPurseFit = definition.CurrencyRewards.Count == 0 || _currencyService.AddCurrencies(definition.CurrencyRewards);

        _attributeService.ApplyModifier(character, item, publishUpdate: true);
        _messageBroker.Pub(new ItemUsedEvent(item));
        return !wereRecipesNew || !didPurseFit;
    }

    private void ConsumeBuffs(ItemDefinition item, CharacterModel character)
    {
        // A buff takes precedence: food that names one gets that buff and skips the hunger reset
        // and the eating feedback below.
        if (item.Buff.Length > 0)
        {
            var buff = Balancing.GetBuff(item.Buff);
            _buffService.AddOrReplaceBuff(character, buff);
        }
        else if (item.Category == ItemDefinition.ItemCategory.Food)
        {
            _buffService.ResetHunger(character);
            _messageBroker.Pub(new EatFeedbackEvent());
        }
    }

    private void ConsumeExperience(ItemDefinition item)
    {
        if (item.Experience <= 0)
            return;

        _characterService.GainExp(item);
        _messageBroker.Pub(new ItemReceiveFeedbackEvent(ItemFeedbackType.Xp));
    }

    private void ConsumeHealth(ItemDefinition item, CharacterModel character)
    {
        if (item.Heal <= 0)
            return;

        // The perk may change the amount before it is added. The sum is then held between 0 and
        // the current maximum: at 90 of 100 hitpoints, an amount of 25 gives 115, which is cut to
        // 100.
        int amount = _characterService.TryApplyPerk(PerkType.ExtraFoodHeal, item.Heal);
        character.Health = Math.Clamp(character.Health + amount, 0, character.AttributeCurrent.MaxHitpoints);
        _messageBroker.Pub(character);
        _messageBroker.Pub(new HealFeedbackEvent());
    }

    private void ConsumePremium(ItemDefinition item)
    {
        if (item.Premium <= 0)
            return;

        _currencyService.AddPremium(item.Premium);
        _messageBroker.Pub(new ItemReceiveFeedbackEvent(ItemFeedbackType.Premium));
    }

    private void ConsumeKnowledge(ItemDefinition item, CharacterModel character)
    {
        if (!item.Knowledge.HasValue())
            return;

        character.Knowledge.Add(item.Knowledge);
        _messageBroker.Pub(character);
        _messageBroker.Pub(new ItemReceiveFeedbackEvent(ItemFeedbackType.Knowledge));
    }

    private bool ConsumeRecipes(ItemDefinition item)
    {
        bool wereAllLocked = true;
        foreach (string recipe in item.UnlockRecipes)
        {
            // The &= operator evaluates its right side even when the flag is already false, so
            // recipes after a known one are still unlocked. With three recipes of which the second
            // is known, the other two are learned and the result is false.
            wereAllLocked &= _craftingService.UnlockRecipe(Balancing.GetRecipe(recipe));
            _messageBroker.Pub(new ItemReceiveFeedbackEvent(ItemFeedbackType.Blueprint));
        }

        return wereAllLocked;
    }
}
