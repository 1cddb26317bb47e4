/*
 * Shows one combat action as an icon with a tooltip on its button, and separately an outline in a
 * rarity colour.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>The icon of a combat action, which explains itself when tapped.</summary>
public sealed class CombatActionComponentSlot : Component
{
    public Image ActionImage = null!;
    public Button ActionButton = null!;
    public Image Outline = null!;

    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public void DisplayCombatAction(CombatActionDefinition action)
    {
        // Without a resource link the sprite becomes null. The outline is left as it was;
        // SetRarity alone changes it.
        ActionImage.Sprite = _links.Get<CombatActionResourceLink>(action.Type)?.ActiveIcon;
        ActionButton.OnClick.SetListener(() => _tooltipHelper.ShowCombatActionTooltip(this.ScreenCenter, action));
    }

    public void SetRarity(ItemRarityColorsResourceLink colors, ItemRarity rarity)
    {
        Outline.Color = colors.GetColor(rarity);
        // Common items get no outline, so the object is switched off for them.
        Outline.GameObject.SetActive(rarity != ItemRarity.Common);
    }
}
