/*
 * Holds the icons for character attributes and currencies, and lets callers find an attribute's
 * icon by its modifier type through GetIcon. The remaining icons have no modifier type in that
 * mapping and are read from their fields.
 */
using ORV.Models.Embedded;

namespace ORV.ResourceLinking;

/// <summary>The icons of attributes and currencies.</summary>
public class AttributeResourceLink : Asset
{
    public string Type = "";
    public Sprite? WalkingSpeedIcon;
    public Sprite? PerceptionIcon;
    public Sprite? AttackIcon;
    public Sprite? DefenseIcon;
    public Sprite? MaxHitPointsIcon;
    public Sprite? ToughnessIcon;
    public Sprite? InventorySizeIcon;
    public Sprite? AttackSpeedIcon;
    public Sprite? StarvationRateIcon;
    public Sprite? ExperienceRateIcon;
    public Sprite? DodgeIcon;
    public Sprite? CritIcon;
    /// <summary>
    /// From here on the icons are out of GetIcon's reach; the one it returns for ExperienceRate is
    /// the field further up.
    /// </summary>
    public Sprite? ExpIcon;
    public Sprite? GemsIcon;
    public Sprite? KeysIcon;
    public Sprite? WaterIcon;
    public Sprite? RankingPointsIcon;
    public Sprite? ShellsIcon;
    public Sprite? CoopCoinsIcon;

    /// <summary>
    /// A mapped type whose sprite is not assigned gives null, while an unmapped type throws. A new
    /// modifier type that is to be shown therefore needs both a field and a case.
    /// </summary>
    public Sprite? GetIcon(ModifierType type) => type switch
    {
        ModifierType.WalkingSpeed => WalkingSpeedIcon,
        ModifierType.Perception => PerceptionIcon,
        ModifierType.Attack => AttackIcon,
        ModifierType.Defense => DefenseIcon,
        ModifierType.MaxHitPoints => MaxHitPointsIcon,
        ModifierType.Toughness => ToughnessIcon,
        ModifierType.InventorySize => InventorySizeIcon,
        ModifierType.AttackSpeed => AttackSpeedIcon,
        ModifierType.StarvationRate => StarvationRateIcon,
        ModifierType.ExperienceRate => ExperienceRateIcon,
        ModifierType.Dodge => DodgeIcon,
        ModifierType.Crit => CritIcon,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };
}
