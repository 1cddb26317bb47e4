using ORV.Helper;
using ORV.Models.Embedded;

namespace ORV.Models;

/// <summary>The state that characters, pets and enemies have in common: no buffs and neutral attributes when new.</summary>
public abstract class BuffableEntity : IBuffableEntity
{
    public SerializableDictionary<string, CombatBuffModel> CombatBuffs { get; set; } = [];
    public SerializableDictionary<string, StageBuffModel> StageBuffs { get; set; } = [];
    public Modifier AttributeModifier { get; set; } = new();
    public Modifier AttributeBase { get; set; } = new();
    public Modifier AttributeCurrent { get; set; } = new();
    public virtual int Health { get; set; }
    public int Level { get; set; }
}
