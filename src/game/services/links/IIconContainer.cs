namespace ORV.ResourceLinking.Interfaces;

/// <summary>A resource link that can be shown as an icon.</summary>
public interface IIconContainer
{
    Sprite? GetIcon();

    void SetIcon(Sprite? icon);

    Sprite? GetCategoryIcon();
}
