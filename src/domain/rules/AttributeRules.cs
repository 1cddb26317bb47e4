using ORV.Models.Embedded;
using static ORV.Models.BalancingModel;

namespace ORV.Rules;

/// <summary>What equipment, buffs, skills and a pet add to a character's attributes.</summary>
public static class AttributeRules
{
    /// <summary>What the item grants while it is worn: its kind's modifier, plus its qualities scaled by its level.</summary>
    public static Modifier GetItemModifier(InventoryItemModel item)
    {
        var quality = new QualityModifier();
        if (item.PrefixQualityDefinition is { } prefix)
            quality = quality.Add(prefix.QualityModifier);
        if (item.SuffixQualityDefinition is { } suffix)
            quality = quality.Add(suffix.QualityModifier);

        return item.Level is null || quality.IsEmpty()
            ? item.ItemDefinition.Modifier
            : item.ItemDefinition.Modifier.Add(item.Level.AttributeBase.Apply(quality));
    }

    /// <summary>The sum of all contributions. Equipment without durability left and a dead pet give nothing.</summary>
    public static Modifier Sum(
        IEnumerable<InventoryItemModel> equipment,
        IEnumerable<BuffDefinition> buffs,
        PetModel? pet = null,
        IEnumerable<SkillDefinition>? skills = null)
    {
        var sum = equipment.Where(item => item.Durability >= 1).Select(GetItemModifier)
            .Concat(buffs.Select(buff => buff.Modifier))
            .Concat(skills?.Select(skill => skill.Modifier) ?? [])
            .Aggregate(new Modifier(), (total, modifier) => total.Add(modifier));
        return pet is { Alive: true } ? sum.Add(PetRules.GetOwnerBonus(pet.Definition, pet.Rank, pet.Level)) : sum;
    }

    /// <summary>Gives the entity a new sum of contributions, and the current attributes that follow from it.</summary>
    public static void SetModifier(IBuffableEntity entity, Modifier sum)
    {
        entity.AttributeModifier = sum;
        entity.AttributeCurrent = entity.AttributeBase.Apply(sum);
    }

    public static int GetInventorySize(Modifier currentAttributes, int slotsBought) =>
        currentAttributes.InventorySize + slotsBought;
}
