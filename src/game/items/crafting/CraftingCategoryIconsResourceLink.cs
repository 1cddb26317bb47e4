/*
 * Gives the crafting screens an icon and a colour for each category, read from fields that the
 * asset holds.
 */
using static ORV.Models.BalancingModel;

namespace ORV.ResourceLinking;

/// <summary>The icons on the tabs of the crafting screens.</summary>
public class CraftingCategoryIconsResourceLink : Asset
{
    public Sprite? AllIcon;
    public Sprite? WeaponsIcon;
    public Sprite? EquipmentIcon;
    public Sprite? MaterialsIcon;
    public Sprite? FoodIcon;
    public Color WeaponsColorModifier;

    /// <summary>
    /// Null comes back for a category without an arm and for an icon that was never assigned, so
    /// callers have to cope with both.
    /// </summary>
    public Sprite? GetIcon(CraftingCategory category) => category switch
    {
        CraftingCategory.All => AllIcon,
        CraftingCategory.Weapons => WeaponsIcon,
        CraftingCategory.Equipment => EquipmentIcon,
        CraftingCategory.Materials => MaterialsIcon,
        CraftingCategory.Food => FoodIcon,
        _ => null,
    };

    /// <summary>
    /// Weapons alone has a colour of its own; Food, for one, gets white.
    /// </summary>
    public Color GetColor(CraftingCategory category) =>
        category == CraftingCategory.Weapons ? WeaponsColorModifier : Color.White;
}
