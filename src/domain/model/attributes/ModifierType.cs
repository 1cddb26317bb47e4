namespace ORV.Models.Embedded;

/// <summary>The twelve attributes: eight amounts that are neutral at 0, then four factors that are neutral at 1.</summary>
public enum ModifierType
{
    Attack,
    AttackSpeed,
    Defense,
    MaxHitPoints,
    Toughness,
    InventorySize,
    Crit,
    Dodge,
    StarvationRate,
    ExperienceRate,
    WalkingSpeed,
    Perception,
}
