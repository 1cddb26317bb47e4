/*
 * Resolves the definitions that a player's record names, before CharacterModelBuilder writes to
 * the cached character. The constructor does the work and the properties have no setters, so a
 * lookup that throws leaves no half-filled record behind. ReadPerks is static because
 * IndicatorsModelBuilder uses it too, for perks that arrive without a whole record.
 */
using ORV.Helper;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Builder;

/// <summary>Everything about the character in a player's record that names game-design data, looked up.</summary>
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
        // A freemium whose type the data set does not know is kept, with its usages and a null
        // Definition, so readers have to check for that.
        Freemiums = wire.freemiums.ConvertAll(freemium => new CharacterModel.Freemium
        {
            Definition = balancing.Freemiums.GetValueOrDefault(freemium.type ?? ""),
            Usages = freemium.usages,
        });
        Perks = ReadPerks(wire.perks, records);
        // No clock is at hand here, so the lowest date is passed; PetsModelBuilder gives the same
        // call the server's time.
        Pet = wire.pet is null ? null : records.CreatePetModel(wire.pet, DateTime.MinValue, playerPet: true);
    }

    public LevelDefinition Level { get; }
    public SerializableDictionary<string, int> UnlockedFeatures { get; }
    public List<StageBuffModel> Buffs { get; }
    public List<InventoryItemModel> Equipment { get; }
    public List<CharacterModel.Currency> Currencies { get; }
    public List<CharacterModel.Freemium> Freemiums { get; }
    public SerializableDictionary<PerkType, CharacterModel.Perk> Perks { get; }

    /// <summary>The values for the stable's pet of this type; whether it is alive is for the clock to say.</summary>
    public PetModel? Pet { get; }

    /// <summary>
    /// The key is taken from the converted perk's definition, so the conversion has to come before
    /// the table.
    /// </summary>
    public static SerializableDictionary<PerkType, CharacterModel.Perk> ReadPerks(
        List<Proto.Perk> perks, RecordConverter records) =>
        perks.Select(records.CreatePerk).ToTable(perk => perk.Definition.Perk, perk => perk);
}
