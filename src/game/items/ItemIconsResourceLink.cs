/*
 * Holds one sprite that serves as both icon and category icon, so setting it changes both.
 */
using ORV.ResourceLinking.Interfaces;

namespace ORV.ResourceLinking;

/// <summary>The icon of an item.</summary>
public class ItemIconsResourceLink : Asset, IIconContainer
{
    public Sprite? Icon;

    public Sprite? GetIcon() => Icon;

    public void SetIcon(Sprite? icon) => Icon = icon;

    public Sprite? GetCategoryIcon() => Icon;
}
