/*
 * Pairs a stance's icon with an optional effect; both getters return the one sprite that SetIcon
 * replaces.
 */
using ORV.ResourceLinking.Interfaces;

namespace ORV.ResourceLinking;

/// <summary>How a combat stance looks.</summary>
public class StanceResourceLink : Asset, IIconContainer
{
    public string Type = "";
    public Sprite? Icon;
    public GameObject? Fx;

    public Sprite? GetIcon() => Icon;

    public void SetIcon(Sprite? icon) => Icon = icon;

    public Sprite? GetCategoryIcon() => Icon;
}
