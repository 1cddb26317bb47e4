using ORV.Helper;
using ORV.Models.Embedded;

namespace ORV.Models;

/// <summary>Whatever has attributes and can carry buffs: a character, a pet, an enemy.</summary>
public interface IBuffableEntity : IModel
{
    int Health { get; set; }
    SerializableDictionary<string, CombatBuffModel> CombatBuffs { get; set; }
    SerializableDictionary<string, StageBuffModel> StageBuffs { get; set; }

    /// <summary>The sum of all contributions: equipment, buffs, the pet.</summary>
    Modifier AttributeModifier { get; set; }
    Modifier AttributeBase { get; set; }

    /// <summary>What counts in play. Every writer keeps it at the base with the modifier applied.</summary>
    Modifier AttributeCurrent { get; set; }
}
