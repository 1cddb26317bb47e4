using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>What can be asked of the player's character, and done with it. Each of its jobs has a class of its own.</summary>
public class CharacterService
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly PlayerExperience _experience = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly ItemUse _itemUse = null!;
    [Inject] private readonly PlayerEquipment _equipment = null!;
    [Inject] private readonly PlayerLife _life = null!;
    [Inject] private readonly PlayerPerks _perks = null!;
    [Inject] private readonly FreeUses _freeUses = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    public int GetPlayerId() => _modelCache.Get<PlayerCredentialsModel>().PlayerId;

    public virtual bool HasCompletedTutorial() =>
        Character.StoryProgress >= _modelCache.Get<BalancingModel>().StoryPointsAfterTutorialComplete;

    public int GetKnowledgeAmount(string knowledgeType) =>
        Character.Knowledge.GetAmount(Enum.Parse<Proto.KnowledgeType>(knowledgeType));

    public int GetModifiedExperience(int experience) => _experience.Modify(experience);

    public int GetModifiedExperience(ItemDefinition item) => GetModifiedExperience(item.Experience);

    public int GetModifiedExperience(RegionDefinitionModel region) => GetModifiedExperience(region.Experience);

    public int GetModifiedExperience(PoiDefinition poi) => GetModifiedExperience(poi.Experience);

    public int GetModifiedExperience(EnemyDefinition enemy) => GetModifiedExperience(enemy.Experience);

    public int GetNextLevelRequiredExp(CharacterModel character) => _experience.GetNextLevelRequiredExp(character);

    public virtual int GainExp(ItemDefinition item) => GainExp(GetModifiedExperience(item));

    public virtual int GainExp(RegionDefinitionModel region) => GainExp(GetModifiedExperience(region));

    public virtual int GainExp(PoiDefinition poi) => GainExp(GetModifiedExperience(poi));

    public virtual int GainExp(EnemyDefinition enemy) => GainExp(GetModifiedExperience(enemy));

    /// <summary>The pet and the ranking gain too, also at the last level.</summary>
    /// <returns>What the character was credited: 0 at the last level.</returns>
    public int GainExp(int experience) => _experience.Gain(experience);

    public virtual void OnLevelUp(CharacterModel character) => _experience.LevelUp(character);

    public virtual void SetLevel(int level, CharacterModel character) => _experience.SetLevel(level, character);

    public void GainRankingPoints(int points) => _experience.GainRankingPoints(points);

    /// <summary>Outside battles.</summary>
    public virtual void ReceiveDamage(int damage) => _life.ReceiveDamage(damage);

    /// <summary>Ends a death that the player has accepted. It counts as handled until the next stage begins.</summary>
    public virtual void Die() => _life.Die();

    /// <summary>Gets the character up where it fell; paying for it is the caller's business.</summary>
    public virtual void Revive(bool inCombat) => _life.Revive();

    public void RemoveTemporaryDebuffs() => _buffService.RemoveTemporaryBuffs(Character, BuffCategory.Debuff);

    /// <summary>Does not publish.</summary>
    public void RestoreHealth() => _life.RestoreHealth();

    public void ResetDeathStatus() => _life.ResetDeathStatus();

    public InventoryItemModel? GetEquippedItemOfCategory(ItemDefinition.ItemCategory category) => _equipment.Find(category);

    public virtual bool IsItemEquipped(InventoryItemModel item) => _equipment.Has(item);

    public bool CanAutoEquip(InventoryItemModel? item) => _equipment.HasRoomFor(item);

    /// <summary>Puts a reward on at once when nothing of its kind is worn.</summary>
    public void AutoEquipItem(InventoryItemModel? item)
    {
        if (CanAutoEquip(item))
            EquipItem(item!, _modelCache.Get<InventoryModel>(), withSound: false);
    }

    /// <summary>What was worn in its place goes into the same inventory.</summary>
    public virtual void EquipItem(InventoryItemModel item, InventoryModel inventory, bool withSound) =>
        _equipment.Equip(item, inventory, withSound);

    public virtual void UnequipItem(InventoryItemModel item, InventoryModel inventory, bool withSound) =>
        _equipment.Unequip(item, inventory, withSound);

    /// <summary>An equipped item stops granting its modifier when it breaks, and grants it again once it is mended.</summary>
    public void AdjustDurabilityAndHandleModifiers(InventoryItemModel item, int change) =>
        _equipment.AdjustDurability(item, change);

    /// <summary>
    /// Uses one unit. An item that uses itself up on being found is sold instead when its use comes to nothing.
    /// </summary>
    public virtual void UseItem(InventoryItemModel item, InventoryModel inventory) => _itemUse.Use(item, inventory);

    public CharacterModel.Perk? GetPerk(PerkType type) => _perks.Find(type);

    public bool IsPerkActive(PerkType type) => GetPerk(type)?.HasChance() == true;

    /// <summary>Uses up one roll of the perk, and announces it when it fires.</summary>
    public bool TryTriggerPerk(PerkType type) => _perks.TryTrigger(type);

    public int ApplyPerk(PerkType type, int value) => _perks.Apply(type, value);

    public int TryApplyPerk(PerkType type, int value) => _perks.TryApply(type, value);

    /// <summary>The record of a kind of free use, made when first asked for; none for a kind that the data set lacks.</summary>
    public CharacterModel.Freemium? GetFreemium(string type) => _freeUses.Find(type);

    public int GetFreemiumUsagesLeft(string type) => _freeUses.CountLeft(type);

    public void IncreaseFreemiumUsedCount(string type) => _freeUses.Count(type);
}
