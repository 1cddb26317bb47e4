using ORV.Helper;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Builder;

/// <summary>Everything in a player's record that names game-design data, looked up.</summary>
/// <remarks>Three builders share the record. Each reads all of it here first, so that all take it or none does.</remarks>
internal sealed class CharacterRecord
{
    public CharacterRecord(Proto.Tavrin wire, BalancingModel balancing)
    {
        var records = new RecordConverter(balancing);
        Level = balancing.GetLevel(wire.level);
        UnlockedFeatures = wire.unlockedFeatures.ToTable(feature => feature.feature_id, feature => feature.status);
        Buffs = wire.buffs.ConvertAll(
            buff => new StageBuffModel { BuffDef = balancing.GetBuff(buff.definition), RemainingStages = buff.duration });
        Equipment = records.ConvertItems(wire.equipment);
        Currencies = wire.currencies.ConvertAll(records.CreateCurrency);
        Freemiums = wire.freemiums.ConvertAll(freemium => new CharacterModel.Freemium
        {
            Definition = balancing.Freemiums.GetValueOrDefault(freemium.type ?? ""),
            Usages = freemium.usages,
        });
        Perks = ReadPerks(wire.perks, records);
        Pet = wire.pet is null ? null : records.CreatePetModel(wire.pet, DateTime.MinValue, playerPet: true);
        Journey = wire.journey ?? new Proto.Journey();
        Recipes = wire.recipes.ToTable(recipe => recipe.definition, recipe => ReadRecipe(recipe, balancing));
    }

    public LevelDefinition Level { get; }
    public SerializableDictionary<string, int> UnlockedFeatures { get; }
    public List<StageBuffModel> Buffs { get; }
    public List<InventoryItemModel> Equipment { get; }
    public List<CharacterModel.Currency> Currencies { get; }
    public List<CharacterModel.Freemium> Freemiums { get; }
    public SerializableDictionary<PerkType, CharacterModel.Perk> Perks { get; }
    public Proto.Journey Journey { get; }

    /// <summary>The values for the stable's pet of this type; whether it is alive is for the clock to say.</summary>
    public PetModel? Pet { get; }
    public SerializableDictionary<string, CraftingRecipeModel> Recipes { get; }

    public static SerializableDictionary<PerkType, CharacterModel.Perk> ReadPerks(
        List<Proto.Perk> perks, RecordConverter records) =>
        perks.Select(records.CreatePerk).ToTable(perk => perk.Definition.Perk, perk => perk);

    private static CraftingRecipeModel ReadRecipe(Proto.Recipe wire, BalancingModel balancing)
    {
        var definition = balancing.GetRecipe(wire.definition);
        return new CraftingRecipeModel(definition)
        {
            Building = balancing.GetBuilding(definition.CraftingStation),
            CollectedParts = wire.collected_parts,
            WasCompleted = wire.completed,
            Completed = wire.completed,
        };
    }
}
