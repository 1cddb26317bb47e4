/*
 * Holds one set of attributes: eight whole-number amounts that are neutral at 0 and four float
 * factors that are neutral at 1. Add, Diff and the Apply that takes another Modifier each hand
 * Combine two functions, one for amounts and one for factors, while the Apply that takes a
 * QualityModifier turns its fractions into rounded amounts. Comparisons and the lists of used
 * attributes go through Get, which maps a ModifierType to its property. The setters are public, so
 * a set can change after it is built, but none of the operations write to their operands.
 */
using MemoryPack;
using static ORV.Tools.MathUtils;

namespace ORV.Models.Embedded;

/// <summary>A set of the twelve attributes, neutral when new; every operation gives a new set.</summary>
[MemoryPackable]
public sealed partial class Modifier
{
    /// <summary>
    /// Relative to the larger of the two values, not absolute: 1000 and 1001 count as equal, 100
    /// and 101 do not.
    /// </summary>
    public const float FloatingComparisonPrecision = 0.001f;

    /// <summary>
    /// Enum.GetValues sorts by numeric value, which gives the lists below their order.
    /// </summary>
    private static readonly ModifierType[] AllTypes = Enum.GetValues<ModifierType>();

    /// <summary>
    /// With two constructors, MemoryPack has to be told which one to use.
    /// </summary>
    [MemoryPackConstructor]
    public Modifier()
    {
    }

    /// <summary>
    /// The factors come in another order here than in the properties and the enum. All four are
    /// floats, so swapped arguments would still compile.
    /// </summary>
    public Modifier(
        int attack, int attackSpeed, int defense, int maxHitpoints, int toughness, int inventorySize, int crit, int dodge,
        float walkingSpeed, float perception, float starvationRate, float experienceRate)
    {
        Attack = attack;
        AttackSpeed = attackSpeed;
        Defense = defense;
        MaxHitpoints = maxHitpoints;
        Toughness = toughness;
        InventorySize = inventorySize;
        Crit = crit;
        Dodge = dodge;
        WalkingSpeed = walkingSpeed;
        Perception = perception;
        StarvationRate = starvationRate;
        ExperienceRate = experienceRate;
    }

    public int Attack { get; set; }
    public int AttackSpeed { get; set; }
    public int Defense { get; set; }
    public int MaxHitpoints { get; set; }
    public int Toughness { get; set; }
    public int InventorySize { get; set; }
    public int Crit { get; set; }
    public int Dodge { get; set; }
    /// <summary>
    /// Factors start at 1 because Apply multiplies them; a 0 would wipe out the other side.
    /// </summary>
    public float StarvationRate { get; set; } = 1;
    public float ExperienceRate { get; set; } = 1;
    public float WalkingSpeed { get; set; } = 1;
    public float Perception { get; set; } = 1;

    /// <summary>
    /// Amounts widen to float. A type without an arm yields 0, which IsUsed takes for a neutral
    /// amount, so a new attribute needs its arm here to show up in the lists.
    /// </summary>
    public float Get(ModifierType type) => type switch
    {
        ModifierType.Attack => Attack,
        ModifierType.AttackSpeed => AttackSpeed,
        ModifierType.Defense => Defense,
        ModifierType.MaxHitPoints => MaxHitpoints,
        ModifierType.Toughness => Toughness,
        ModifierType.InventorySize => InventorySize,
        ModifierType.Crit => Crit,
        ModifierType.Dodge => Dodge,
        ModifierType.StarvationRate => StarvationRate,
        ModifierType.ExperienceRate => ExperienceRate,
        ModifierType.WalkingSpeed => WalkingSpeed,
        ModifierType.Perception => Perception,
        _ => 0,
    };

    /// <summary>Sums two contributions. Factors add around 1: 1.1 and 1.2 give 1.3.</summary>
    public Modifier Add(Modifier other) => Combine(other, (a, b) => a + b, (a, b) => a + b - 1);

    /// <summary>Takes a contribution out again: the inverse of <see cref="Add"/>.</summary>
    public Modifier Diff(Modifier other) => Combine(other, (a, b) => a - b, (a, b) => a - b + 1);

    /// <summary>Base attributes under a sum of contributions. Factors multiply, and nothing falls below 0.</summary>
    public Modifier Apply(Modifier other) => Combine(other, (a, b) => Math.Max(0, a + b), (a, b) => Math.Max(0, a * b));

    /// <summary>Scales a level's attributes by a quality. Inventory size and the factors are the quality's own.</summary>
    public Modifier Apply(QualityModifier quality) => new()
    {
        Attack = RoundToIntLikeJava(quality.Attack * Attack),
        AttackSpeed = RoundToIntLikeJava(quality.AttackSpeed * AttackSpeed),
        Defense = RoundToIntLikeJava(quality.Defense * Defense),
        MaxHitpoints = RoundToIntLikeJava(quality.MaxHitpoints * MaxHitpoints),
        Toughness = RoundToIntLikeJava(quality.Toughness * Toughness),
        Crit = RoundToIntLikeJava(quality.Crit * Crit),
        Dodge = RoundToIntLikeJava(quality.Dodge * Dodge),
        InventorySize = RoundToIntLikeJava(quality.InventorySize),
        StarvationRate = quality.StarvationRate,
        ExperienceRate = quality.ExperienceRate,
        WalkingSpeed = quality.WalkingSpeed,
        Perception = quality.Perception,
    };

    /// <summary>
    /// A shallow copy is enough, since the properties are all plain numbers.
    /// </summary>
    public Modifier Clone() => (Modifier)MemberwiseClone();

    public bool IsDifferent(ModifierType type, Modifier other) => !AreRelativelyEqual(Get(type), other.Get(type));

    /// <summary>The attributes that are not neutral, in the order of <see cref="ModifierType"/>.</summary>
    public List<ModifierType> GetUsedModifierTypes() => [.. AllTypes.Where(IsUsed)];

    /// <summary>
    /// Filters the full list instead of joining two, so an attribute used by both sets appears once
    /// and enum order is kept.
    /// </summary>
    public static List<ModifierType> GetCombinedUsedModifierTypes(Modifier a, Modifier b) =>
        [.. AllTypes.Where(type => a.IsUsed(type) || b.IsUsed(type))];

    /// <summary>
    /// Against 0 a non-zero amount is off by a ratio of 1 and so counts as used; a factor of 1.0005
    /// is within tolerance of 1 and does not.
    /// </summary>
    private bool IsUsed(ModifierType type) => !AreRelativelyEqual(Get(type), type.IsFactorPercentage() ? 1 : 0);

    /// <summary>
    /// The exact test comes first because two zeros would otherwise divide 0 by 0, and the
    /// resulting NaN would make them unequal.
    /// </summary>
    private static bool AreRelativelyEqual(float a, float b) =>
        a == b || Math.Abs((b - a) / Math.Max(Math.Abs(a), Math.Abs(b))) <= FloatingComparisonPrecision;

    /// <summary>
    /// An attribute left out here would silently return to neutral in the results of Add, Diff and
    /// Apply.
    /// </summary>
    private Modifier Combine(Modifier other, Func<int, int, int> amounts, Func<float, float, float> factors) => new()
    {
        Attack = amounts(Attack, other.Attack),
        AttackSpeed = amounts(AttackSpeed, other.AttackSpeed),
        Defense = amounts(Defense, other.Defense),
        MaxHitpoints = amounts(MaxHitpoints, other.MaxHitpoints),
        Toughness = amounts(Toughness, other.Toughness),
        InventorySize = amounts(InventorySize, other.InventorySize),
        Crit = amounts(Crit, other.Crit),
        Dodge = amounts(Dodge, other.Dodge),
        StarvationRate = factors(StarvationRate, other.StarvationRate),
        ExperienceRate = factors(ExperienceRate, other.ExperienceRate),
        WalkingSpeed = factors(WalkingSpeed, other.WalkingSpeed),
        Perception = factors(Perception, other.Perception),
    };
}
