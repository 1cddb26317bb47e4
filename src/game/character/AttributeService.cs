using ORV.Models.Embedded;
using ORV.Msgs.Ui;
using ORV.Rules;

namespace ORV.Services;

/// <summary>Puts modifiers on characters and pets and takes them off, keeping all that depends on attributes in step.</summary>
public class AttributeService
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    // What the player's sum holds for the pet. Exactly this comes off again, however the pet has changed since.
    private Modifier? _petBonus;

    private CharacterModel Player => _modelCache.Get<CharacterModel>();

    /// <summary>Only the player is ever published here; whoever changes another entity publishes it.</summary>
    public virtual void ApplyModifier(IBuffableEntity entity, Modifier modifier, bool publishUpdate)
    {
        Modify(entity, entity.AttributeModifier.Add(modifier));
        if (entity is not CharacterModel player)
            return;

        _messageBroker.Pub(new CharacterModifierAddedEvent(modifier));
        UpdatePlayerAndInventoryModel(player, publishUpdate);
    }

    /// <inheritdoc cref="ApplyModifier(IBuffableEntity, Modifier, bool)"/>
    public virtual void RemoveModifier(IBuffableEntity entity, Modifier modifier, bool publishUpdate)
    {
        Modify(entity, entity.AttributeModifier.Diff(modifier));
        if (entity is not CharacterModel player)
            return;

        _messageBroker.Pub(new CharacterModifierRemovedEvent(modifier));
        UpdatePlayerAndInventoryModel(player, publishUpdate);
    }

    public virtual void ApplyModifier(IBuffableEntity entity, InventoryItemModel item, bool publishUpdate) =>
        ApplyModifier(entity, GetItemModifier(item), publishUpdate);

    public virtual void RemoveModifier(IBuffableEntity entity, InventoryItemModel item, bool publishUpdate) =>
        RemoveModifier(entity, GetItemModifier(item), publishUpdate);

    public Modifier GetItemModifier(InventoryItemModel item) => item.CachedModifier ??= AttributeRules.GetItemModifier(item);

    public Modifier GetPetRankModifier(PetDefinitionModel definition, int rank, int level) =>
        PetRules.GetOwnerBonus(definition, rank, level);

    public int GetPetRankIndex(PetDefinitionModel definition, int rank) => PetRules.GetRankIndex(definition, rank);

    /// <summary>Gives the player the pet's bonus in place of the one before. Who was in full health still is.</summary>
    public void ApplyPetModifer(PetModel pet)
    {
        // In one step, so that the health is not capped at a maximum that lacks both.
        var bonus = GetPetRankModifier(pet.Definition, pet.Rank, pet.Level);
        var change = _petBonus is null ? bonus : bonus.Diff(_petBonus);
        _petBonus = bonus;
        if (Player.Health >= Player.AttributeCurrent.MaxHitpoints)
            Player.Health += Math.Max(0, change.MaxHitpoints);
        ApplyModifier(Player, change, publishUpdate: true);
    }

    /// <returns>Whether there was one.</returns>
    public bool RemovePetModifer()
    {
        if (_petBonus is not { } bonus)
            return false;

        _petBonus = null;
        RemoveModifier(Player, bonus, publishUpdate: true);
        return true;
    }

    /// <summary>Notes that a sum of modifiers from the server holds the bonus of this pet, if it lives.</summary>
    public void AdoptPetModifier(PetModel? pet) =>
        _petBonus = pet is { Alive: true } ? GetPetRankModifier(pet.Definition, pet.Rank, pet.Level) : null;

    /// <summary>Sums the player's modifiers anew from equipment, buffs, skills and pet.</summary>
    public void RecalculateCharacterModifiers()
    {
        var player = Player;
        var buffs = player.StageBuffs.Values.Concat<BuffModel>(player.CombatBuffs.Values).Select(buff => buff.BuffDef);
        var skills = _modelCache.Get<BalancingModel>().GetSkills(player.SkillIds);
        player.AttributeModifier = AttributeRules.Sum(player.Equipment, buffs, skills: skills);
        _petBonus = null;
        if (player.EquippedPet is { Alive: true } pet)
            ApplyPetModifer(pet);
        else
            ApplyModifier(player, new Modifier(), publishUpdate: true);
    }

    /// <summary>Fits the backpack's size and the health to the attributes; health is only ever lowered.</summary>
    public void UpdatePlayerAndInventoryModel(CharacterModel player, bool publishUpdate)
    {
        var inventory = _modelCache.Get<InventoryModel>();
        inventory.Size = AttributeRules.GetInventorySize(player.AttributeCurrent, inventory.SlotsBought);
        player.Health = Math.Min(player.Health, player.AttributeCurrent.MaxHitpoints);
        if (!publishUpdate)
            return;

        _messageBroker.Pub(inventory);
        _messageBroker.Pub(player);
    }

    /// <summary>Health above a maximum that has sunk would swallow the next blow.</summary>
    private static void Modify(IBuffableEntity entity, Modifier sum)
    {
        AttributeRules.SetModifier(entity, sum);
        entity.Health = Math.Min(entity.Health, entity.AttributeCurrent.MaxHitpoints);
    }
}
