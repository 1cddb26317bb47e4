using ORV.Controller;
using ORV.Helpers;
using ORV.Msgs.Ui;
using ORV.Objectives.Events;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The rules of the player's character: equipment, experience and levels, damage and death, perks, free uses.</summary>
public class CharacterService
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly ItemService _itemService = null!;
    [Inject] private readonly TraderService _traderService = null!;
    [Inject] private readonly TutorialService _tutorialService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly GameObjectLookupService _gameObjectLookupService = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();
    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    [Inject]
    public void AfterInject() => _messageBroker.Sub<CharacterModel>(OnCharacterModelUpdate);

    public int GetPlayerId() => _modelCache.Get<PlayerCredentialsModel>().PlayerId;

    public bool HasCompletedTutorial() => Character.StoryProgress >= Balancing.StoryPointsAfterTutorialComplete;

    public int GetModifiedExperience(int experience) => LevelRules.GetModifiedExperience(experience, Character.AttributeCurrent);

    public int GetModifiedExperience(ItemDefinition item) => GetModifiedExperience(item.Experience);

    public int GetModifiedExperience(RegionDefinitionModel region) => GetModifiedExperience(region.Experience);

    public int GetModifiedExperience(PoiDefinition poi) => GetModifiedExperience(poi.Experience);

    public int GetModifiedExperience(EnemyDefinition enemy) => GetModifiedExperience(enemy.Experience);

    public int GetNextLevelRequiredExp(CharacterModel character) =>
        LevelRules.GetNextLevelRequiredExp(Balancing, character.Level);

    public int GainExp(ItemDefinition item) => GainExp(GetModifiedExperience(item));

    public int GainExp(RegionDefinitionModel region) => GainExp(GetModifiedExperience(region));

    public int GainExp(PoiDefinition poi) => GainExp(GetModifiedExperience(poi));

    public int GainExp(EnemyDefinition enemy) => GainExp(GetModifiedExperience(enemy));

    /// <summary>The pet and the ranking gain too, also at the last level.</summary>
    /// <returns>What the character was credited: 0 at the last level.</returns>
    public int GainExp(int experience)
    {
        var character = Character;
        _petService.RevivePetsThatAreDue();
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

    public void OnLevelUp(CharacterModel character)
    {
        SetLevel(character.Level + 1, character);
        character.Health = character.AttributeCurrent.MaxHitpoints;
        character.Water += Balancing.WaterLevelUpReward;
        Refresh(character);
        _attributeService.UpdatePlayerAndInventoryModel(character, publishUpdate: true);
        _messageBroker.Pub(character.Hunger);
        _messageBroker.Pub(new LevelupFeedbackEvent());
    }

    public void SetLevel(int level, CharacterModel character)
    {
        character.AttributeBase = Balancing.GetLevel(level).AttributeBase;
        character.Level = level;
        AttributeRules.SetModifier(character, character.AttributeModifier);
        _messageBroker.Pub(character);
    }

    public void GainRankingPoints(int points)
    {
        points = TryApplyPerk(PerkType.ExtraRankingPoints, points);
        Character.RankingPoints += points;
        _messageBroker.Pub(new RankingPointsGainedMessage(points));
        _messageBroker.Pub(Character);
    }

    public int GetKnowledgeAmount(string knowledgeType) =>
        Character.Knowledge.GetAmount(Enum.Parse<Proto.KnowledgeType>(knowledgeType));

    /// <summary>Outside battles.</summary>
    public void ReceiveDamage(int damage)
    {
        Character.Health -= damage;
        _messageBroker.Pub(Character);
        _messageBroker.Pub(new PlayerReceivedDamageEvent());
    }

    /// <summary>Ends a death that the player has accepted. It counts as handled until the next stage begins.</summary>
    public void Die()
    {
        Refresh(Character);
        RestoreHealth();
        _attributeService.RecalculateCharacterModifiers();
        _messageBroker.Pub(Character);
        _messageBroker.Pub(RequestMapping.mapDie());
    }

    /// <summary>Gets the character up where it fell; paying for it is the caller's business.</summary>
    public void Revive(bool inCombat)
    {
        RestoreHealth();
        ResetDeathStatus();
        Refresh(Character);
        SetSleeping(false);
        _messageBroker.Pub(Character);
        _messageBroker.Pub(RequestMapping.mapRevive());
    }

    public void RemoveTemporaryDebuffs() => _buffService.RemoveTemporaryBuffs(Character, BuffCategory.Debuff);

    /// <summary>Does not publish.</summary>
    public void RestoreHealth() => Character.Health = Character.AttributeCurrent.MaxHitpoints;

    public void ResetDeathStatus() => Character.DeathTriggered = false;

    public InventoryItemModel? GetEquippedItemOfCategory(ItemDefinition.ItemCategory category) =>
        Character.Equipment.Find(item => item.ItemDefinition.Category == category);

    public bool IsItemEquipped(InventoryItemModel item) => Character.Equipment.Exists(item.IsSameStack);

    public bool CanAutoEquip(InventoryItemModel? item) =>
        item is { ItemDefinition.IsEquippable: true } && GetEquippedItemOfCategory(item.ItemDefinition.Category) is null;

    /// <summary>Puts a reward on at once when nothing of its kind is worn.</summary>
    public void AutoEquipItem(InventoryItemModel? item)
    {
        if (CanAutoEquip(item))
            EquipItem(item!, _modelCache.Get<InventoryModel>(), withSound: false);
    }

    /// <summary>What was worn in its place goes into the same inventory.</summary>
    public void EquipItem(InventoryItemModel item, InventoryModel inventory, bool withSound)
    {
        var category = item.ItemDefinition.Category;
        if (category is ItemDefinition.ItemCategory.Material or ItemDefinition.ItemCategory.Consumable)
            LoggingService.LogError($"Can not equip item of category '{category}'");
        else if (inventory.Items.Find(item.IsSameStack) is { } owned)
            PutOn(owned, inventory, withSound);
        else
            LoggingService.LogError($"Missing item of type '{item.ItemDefinition.Type}' in inventory.");
    }

    public void UnequipItem(InventoryItemModel item, InventoryModel inventory, bool withSound)
    {
        if (Character.Equipment.Find(item.IsSameStack) is not { } worn)
            return;

        _inventoryService.AddItemToInventory(worn, inventory, isNewItem: false);
        if (worn.Durability >= 1)
            _attributeService.RemoveModifier(Character, worn, publishUpdate: true);
        Character.Equipment.Remove(worn);
        if (withSound)
            _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.InventoryUseItem);
        _messageBroker.Pub(Character);
        _messageBroker.Pub(RequestMapping.inventoryUnequip(new Proto.Identifier { id = worn.Id }));
        _messageBroker.Pub(new ItemUnequipEvent(worn));
    }

    /// <summary>
    /// Uses one unit. An item that uses itself up on being found is sold instead when its use comes to nothing.
    /// </summary>
    public void UseItem(InventoryItemModel item, InventoryModel inventory)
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
            _messageBroker.Pub(new ItemBrokeFeedbackEvent());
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

    /// <summary>The record of a kind of free use, made when first asked for; none for a kind that the data set lacks.</summary>
    public CharacterModel.Freemium? GetFreemium(string type)
    {
        var record = Character.Freemiums.Find(freemium => freemium.Definition?.Type == type);
        if (record is null && Balancing.Freemiums.TryGetValue(type, out var definition))
            Character.Freemiums.Add(record = new() { Definition = definition });
        return record;
    }

    public int GetFreemiumUsagesLeft(string type) =>
        GetFreemium(type) is { Definition: { } definition } record ? definition.MaxUsages - record.Usages : 0;

    public void IncreaseFreemiumUsedCount(string type)
    {
        GetFreemium(type)?.Usages += 1;
        _messageBroker.Pub(Character);
    }

    private void PutOn(InventoryItemModel item, InventoryModel inventory, bool withSound)
    {
        if (GetEquippedItemOfCategory(item.ItemDefinition.Category) is { } previous)
            UnequipItem(previous, inventory, withSound: false);
        _inventoryService.RemoveItemFromInventory(item, inventory, withSound: false);
        if (item.Durability >= 1)
            _attributeService.ApplyModifier(Character, item, publishUpdate: true);
        Character.Equipment.Add(item);
        if (withSound)
            _messageBroker.Pub(new ItemEquipFeedbackEvent());
        _messageBroker.Pub(Character);
        _messageBroker.Pub(RequestMapping.inventoryUse(new Proto.Identifier { id = item.Id }));
        _messageBroker.Pub(new ItemEquipEvent(item));
    }

    /// <summary>A fresh start: no hunger, and no passing ailments.</summary>
    private void Refresh(CharacterModel character)
    {
        _buffService.ResetHunger(character);
        _buffService.RemoveTemporaryBuffs(character, BuffCategory.Debuff);
    }

    /// <summary>Notices a death in a stage. In one for two without revival, a battle sees to it itself.</summary>
    private void OnCharacterModelUpdate(CharacterModel character)
    {
        if (character.IsAlive || character.DeathTriggered || !_gameObjectLookupService.GetPlayer().Exists())
            return;

        // Nobody dies of a blow that has not landed; the battle notices when it has.
        if (_modelCache.Get<CombatModel>().IsBlowUnderWay)
            return;

        bool isFarming = _modelCache.Get<FarmingModel>().CurrentState != FarmingModel.FarmingState.Idle;
        if (isFarming || _stageService.GetCurrentStage() is not { } stage)
            return;

        SetSleeping(true);
        if (stage.Definition is { CoopOnly: true, ReviveEnabled: false } && _modelCache.Get<CombatModel>().InProgress)
            return;

        character.DeathTriggered = true;
        _stageService.NoteDeath(stage);
        _uiService.Show(ScreenType.GameOver);
    }

    private void SetSleeping(bool sleeping) =>
        _gameObjectLookupService.GetPlayer()?.GetComponentInChildren<CharacterCustomizationController>(includeInactive: true)
            ?.SetSleepingState(sleeping);
}
