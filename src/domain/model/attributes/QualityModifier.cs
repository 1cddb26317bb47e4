/*
 * Holds attributes as floats, with eight amounts neutral at 0 and four factors neutral at 1. Add
 * and Multiply combine sets without rounding; whole numbers arise only at the end, in ToModifier
 * or when Modifier.Apply scales a level's attributes by the set.
 */
using MemoryPack;
using static ORV.Tools.MathUtils;

namespace ORV.Models.Embedded;

/// <summary>The twelve attributes as fractions, for item qualities and pet ranks; every operation gives a new set.</summary>
[MemoryPackable]
public sealed partial class QualityModifier
{
    public float Attack { get; set; }
    public float AttackSpeed { get; set; }
    public float Defense { get; set; }
    public float MaxHitpoints { get; set; }
    public float Toughness { get; set; }
    public float Crit { get; set; }
    public float Dodge { get; set; }
    public float StarvationRate { get; set; } = 1;
    public float ExperienceRate { get; set; } = 1;
    public float WalkingSpeed { get; set; } = 1;
    public float Perception { get; set; } = 1;
    public float InventorySize { get; set; }

    /// <summary>
    /// Factors add their distance from 1, so 1.1 and 1.2 give 1.3, and adding a new set changes
    /// nothing.
    /// </summary>
    public QualityModifier Add(QualityModifier other) => new()
    {
        Attack = Attack + other.Attack,
        AttackSpeed = AttackSpeed + other.AttackSpeed,
        Defense = Defense + other.Defense,
        MaxHitpoints = MaxHitpoints + other.MaxHitpoints,
        Toughness = Toughness + other.Toughness,
        Crit = Crit + other.Crit,
        Dodge = Dodge + other.Dodge,
        InventorySize = InventorySize + other.InventorySize,
        StarvationRate = StarvationRate + other.StarvationRate - 1,
        ExperienceRate = ExperienceRate + other.ExperienceRate - 1,
        WalkingSpeed = WalkingSpeed + other.WalkingSpeed - 1,
        Perception = Perception + other.Perception - 1,
    };

    /// <summary>Multiplies the eight amounts; the four factors stay as they are.</summary>
    public QualityModifier Multiply(int factor)
    {
        // Working on a copy leaves this set untouched and carries the four factors over.
        var result = (QualityModifier)MemberwiseClone();
        result.Attack *= factor;
        result.AttackSpeed *= factor;
        result.Defense *= factor;
        result.MaxHitpoints *= factor;
        result.Toughness *= factor;
        result.Crit *= factor;
        result.Dodge *= factor;
        result.InventorySize *= factor;
        return result;
    }

    /// <summary>
    /// The arguments are positional and follow the constructor of Modifier, where walking speed and
    /// perception come before the two rates.
    /// </summary>
    public Modifier ToModifier() => new(
        RoundToIntLikeJava(Attack),
        RoundToIntLikeJava(AttackSpeed),
        RoundToIntLikeJava(Defense),
        RoundToIntLikeJava(MaxHitpoints),
        RoundToIntLikeJava(Toughness),
        RoundToIntLikeJava(InventorySize),
        RoundToIntLikeJava(Crit),
        RoundToIntLikeJava(Dodge),
        WalkingSpeed,
        Perception,
        StarvationRate,
        ExperienceRate);

    /// <summary>
    /// Compares exactly, without the tolerance of Modifier: a factor of 1.0005 makes this set
    /// non-empty, though Modifier would count it as unused.
    /// </summary>
    public bool IsEmpty() =>
        (Attack, AttackSpeed, Defense, MaxHitpoints, Toughness, Crit, Dodge, InventorySize) == (0, 0, 0, 0, 0, 0, 0, 0)
        && (StarvationRate, ExperienceRate, WalkingSpeed, Perception) == (1, 1, 1, 1);
}
