using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Builder;

/// <summary>Turns the records that many payloads share into models that point into one data set; an unknown key throws.</summary>
public readonly struct RecordConverter(BalancingModel balancing)
{
    public InventoryItemModel ConvertItemToInventoryItem(Proto.Item? item) => new()
    {
        ItemDefinition = balancing.GetItem(item?.definition),
        Id = item!.id,
        Level = GetItemLevel(item.level),
        Count = item.count,
        Durability = item.durability,
        PrefixQualityDefinition = item.prefix.Length == 0 ? null : balancing.GetItemQuality(item.prefix),
        SuffixQualityDefinition = item.suffix.Length == 0 ? null : balancing.GetItemQuality(item.suffix),
    };

    public List<InventoryItemModel> ConvertItems(List<Proto.Item>? items) => items?.ConvertAll(ConvertItemToInventoryItem) ?? [];

    public List<InventoryItemModel> ConvertLootToInventoryItemList(Proto.Loot? loot) => ConvertItems(loot?.items);

    public List<List<InventoryItemModel>> ConvertLootListToInventoryItemList(List<Proto.Loot> loot) =>
        loot.ConvertAll(ConvertLootToInventoryItemList);

    /// <summary>Gives an inventory the content of the wire's, or throws and leaves it as it is.</summary>
    public void Fill(IInventoryModel inventory, Proto.Inventory wire)
    {
        inventory.Items.ReplaceWith(ConvertItems(wire.items));
        inventory.Size = wire.size;
        inventory.SlotsBought = wire.slots_bought;
    }

    /// <summary>Level 0 means that the item has none, and gets an empty definition.</summary>
    public LevelDefinition GetItemLevel(int level) => level == 0 ? new LevelDefinition() : balancing.GetLevel(level);

    public ItemDefinition.CurrencyReward CreateCurrencyReward(Proto.Currency currency) =>
        new() { Currency = balancing.GetCurrency(currency.type), Amount = currency.amount };

    public CharacterModel.Currency CreateCurrency(Proto.Currency currency) =>
        new() { Definition = balancing.GetCurrency(currency.type), Amount = currency.amount, Collected = currency.collected };

    public CharacterModel.Perk CreatePerk(Proto.Perk perk) =>
        new() { Definition = balancing.GetPerk(perk.definition), Chance = perk.chance, TriggerQueue = [.. perk.trigger_queue] };

    /// <summary>A pet at full health, alive unless its revival lies after <paramref name="now"/>.</summary>
    public PetModel CreatePetModel(Proto.Pet pet, DateTime now, bool playerPet)
    {
        var definition = balancing.GetPet(pet.type);
        var model = new PetModel(playerPet)
        {
            Definition = definition,
            Type = definition.Type,
            Id = pet.id,
            Name = pet.name ?? "",
            Level = pet.level,
            Rank = pet.rank,
            Experience = pet.experience,
            ReviveTimestamp = DateTime.UnixEpoch.AddSeconds(pet.dead_until),
            AttributeBase = PetRules.GetAttributes(balancing, definition, pet.level, pet.rank),
        };
        model.AttributeCurrent = model.AttributeBase.Apply(model.AttributeModifier);
        model.Health = model.AttributeCurrent.MaxHitpoints;
        model.Alive = model.ReviveTimestamp <= now;
        return model;
    }
}
