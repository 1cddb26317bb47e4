using ORV.Messaging;
using ORV.Models;
using ORV.Models.Embedded;
using ORV.Msgs.Ui;
using ORV.Rules;

namespace ORV.Services;

/// <summary>Puts modifiers on characters and pets and takes them off, keeping all that depends on attributes in step.</summary>
public class AttributeService
{
    private ModelCache _modelCache = null!;
    private ORVMessageBroker _messageBroker = null!;

    [Inject]
    public void AfterInject(ModelCache modelCache, ORVMessageBroker messageBroker)
    {
        _modelCache = modelCache;
        _messageBroker = messageBroker;
    }

    /// <summary>Only the player is ever published here; whoever changes another entity publishes it.</summary>
    public virtual void ApplyModifier(IBuffableEntity entity, Modifier modifier, bool publishUpdate)
    {
        AttributeRules.SetModifier(entity, entity.AttributeModifier.Add(modifier));
        if (entity is not CharacterModel player)
            return;

        _messageBroker.Pub(new CharacterModifierAddedEvent(modifier));
        UpdatePlayerAndInventoryModel(player, publishUpdate);
    }

    /// <inheritdoc cref="ApplyModifier(IBuffableEntity, Modifier, bool)"/>
    public virtual void RemoveModifier(IBuffableEntity entity, Modifier modifier, bool publishUpdate)
    {
        AttributeRules.SetModifier(entity, entity.AttributeModifier.Diff(modifier));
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

    public void ApplyPetModifer(PetModel pet) =>
        ApplyModifier(_modelCache.Get<CharacterModel>(), PetRules.GetOwnerBonus(pet.Definition, pet.Rank, pet.Level), true);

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
}
