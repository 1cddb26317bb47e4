using ORV.Messaging;
using ORV.Models;
using ORV.Msgs.Ui;
using ORV.Networking;
using ORV.Objectives.Events;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The rules of the player's character: experience and levels, perks, using items and the wear of equipment.</summary>
public class CharacterService
{
    private ModelCache _modelCache = null!;
    private ORVMessageBroker _messageBroker = null!;
    private AttributeService _attributeService = null!;
    private BuffService _buffService = null!;
    private PetService _petService = null!;
    private InventoryService _inventoryService = null!;
    private ItemService _itemService = null!;
    private TraderService _traderService = null!;
    private TutorialService _tutorialService = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();
    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    [Inject]
    public void AfterInject(
        ModelCache modelCache,
        ORVMessageBroker messageBroker,
        AttributeService attributeService,
        BuffService buffService,
        PetService petService,
        InventoryService inventoryService,
        ItemService itemService,
        TraderService traderService,
        TutorialService tutorialService)
    {
        _modelCache = modelCache;
        _messageBroker = messageBroker;
        _attributeService = attributeService;
        _buffService = buffService;
        _petService = petService;
        _inventoryService = inventoryService;
        _itemService = itemService;
        _traderService = traderService;
        _tutorialService = tutorialService;
    }

    public int GetPlayerId() => _modelCache.Get<PlayerCredentialsModel>().PlayerId;

    public virtual bool HasCompletedTutorial() => Character.StoryProgress >= Balancing.StoryPointsAfterTutorialComplete;

    public int GetModifiedExperience(int experience) => LevelRules.GetModifiedExperience(experience, Character.AttributeCurrent);

    public int GetNextLevelRequiredExp(CharacterModel character) =>
        LevelRules.GetNextLevelRequiredExp(Balancing, character.Level);

    public virtual int GainExp(ItemDefinition item) => GainExp(GetModifiedExperience(item.Experience));

    public virtual int GainExp(RegionDefinitionModel region) => GainExp(GetModifiedExperience(region.Experience));

    /// <summary>The pet and the ranking gain too, also at the last level.</summary>
    /// <returns>What the character was credited: 0 at the last level.</returns>
    public int GainExp(int experience)
    {
        var character = Character;
        if (character.EquippedPet is { Alive: true } pet)
            _petService.GainExp(pet.Type, experience);

        bool canGain = character.Level < Balancing.MaxLevel;
        if (canGain)
        {
            var reached = LevelRules.GainExperience(Balancing, new(character.Level, character.CurrentExperience), experience);
            character.CurrentExperience = reached.Experience;
            while (character.Level < reached.Level)
                OnLevelUp(character);
            _messageBroker.Pub(new ExpGainedMessage(experience));
        }

        GainRankingPoints(experience);
        return canGain ? experience : 0;
    }

    public void GainRankingPoints(int points)
    {
        points = TryApplyPerk(PerkType.ExtraRankingPoints, points);
        Character.RankingPoints += points;
        _messageBroker.Pub(new RankingPointsGainedMessage(points));
        _messageBroker.Pub(Character);
    }

    /// <summary>Does not publish.</summary>
    public void RestoreHealth() => Character.Health = Character.AttributeCurrent.MaxHitpoints;

    public void ResetDeathStatus() => Character.DeathTriggered = false;

    public InventoryItemModel? GetEquippedItemOfCategory(ItemDefinition.ItemCategory category) =>
        Character.Equipment.Find(item => item.ItemDefinition.Category == category);

    /// <summary>
    /// Uses one unit. An item that uses itself up on being found is sold instead when its use comes to nothing.
    /// </summary>
    public virtual void UseItem(InventoryItemModel item, InventoryModel inventory)
    {
        if (item.AutoSell)
            return;

        bool wasted = _itemService.UseItem(Character, item);
        if (!item.ItemDefinition.AutoConsume)
        {
            _inventoryService.RemoveOneFromStack(item, inventory);
            _messageBroker.Pub(RequestMapping.inventoryUse(new Proto.Identifier { id = item.Id }));
        }
        else if (wasted)
        {
            _traderService.SellItem(item, autoSell: true);
        }
        else
        {
            item.AutoConsumedCount++;
        }
    }

    /// <summary>An equipped item stops granting its modifier when it breaks, and grants it again once it is mended.</summary>
    public void AdjustDurabilityAndHandleModifiers(InventoryItemModel item, int change)
    {
        if (change == 0)
            return;

        bool wasIntact = item.Durability >= 1;
        item.Durability = Math.Max(0, Math.Min(item.Durability + change, item.GetMaxDurability()));
        if (wasIntact && item.Durability < 1)
        {
            _attributeService.RemoveModifier(Character, item, publishUpdate: true);
            _tutorialService.TriggerBreakingGearTutorial();
        }
        else if (!wasIntact && item.Durability >= 1)
        {
            _attributeService.ApplyModifier(Character, item, publishUpdate: true);
        }

        _messageBroker.Pub(item);
    }

    public CharacterModel.Perk? GetPerk(PerkType type) => Character.Perks.GetValueOrDefault(type);

    public bool IsPerkActive(PerkType type) => GetPerk(type)?.HasChance() == true;

    /// <summary>Uses up one roll of the perk, and announces it when it fires.</summary>
    public bool TryTriggerPerk(PerkType type)
    {
        if (GetPerk(type)?.IsTriggered() != true)
            return false;

        _messageBroker.Pub(new PerkTriggeredEvent(type));
        return true;
    }

    public int ApplyPerk(PerkType type, int value) => GetPerk(type) is { } perk ? (int)perk.Apply(value) : value;

    public int TryApplyPerk(PerkType type, int value) => TryTriggerPerk(type) ? ApplyPerk(type, value) : value;

    private void OnLevelUp(CharacterModel character)
    {
        character.AttributeBase = Balancing.GetLevel(character.Level + 1).AttributeBase;
        character.Level++;
        AttributeRules.SetModifier(character, character.AttributeModifier);
        character.Health = character.AttributeCurrent.MaxHitpoints;
        character.Water += Balancing.WaterLevelUpReward;
        _buffService.ResetHunger(character);
        _buffService.RemoveTemporaryBuffs(character, BuffCategory.Debuff);
        _attributeService.UpdatePlayerAndInventoryModel(character, publishUpdate: true);
        _messageBroker.Pub(new LevelupFeedbackEvent());
    }
}
