/*
 * Ties a buff type to its sprites and effect object; BuffSubview fetches it by that type to draw
 * the icon, which may be null.
 */
using ORV.ResourceLinking.Interfaces;

namespace ORV.ResourceLinking;

/// <summary>How a buff looks.</summary>
public class BuffResourceLink : Asset, IIconContainer
{
    public string Type = "";
    public Sprite? Icon;
    public Sprite? CategoryIcon;
    public GameObject? Fx;

    public Sprite? GetIcon() => Icon;

    public void SetIcon(Sprite? icon) => Icon = icon;

    public Sprite? GetCategoryIcon() => CategoryIcon;
}
