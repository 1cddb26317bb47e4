/*
 * Shows one action's icon with a tooltip on tap; DisplayCombatAction fills the slot, and SetRarity
 * may then frame it.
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

    public void DisplayCombatAction(CombatActionDefinition action, string? actorType = null)
    {
        // Without a link the sprite becomes null, so no earlier icon lingers.
        ActionImage.Sprite = _links.Get<CombatActionResourceLink>(action.Type, fallback: actorType)?.ActiveIcon;
        // Drops earlier listeners, so a refilled slot explains only its present action. Callers
        // adding their own must do so afterwards.
        ActionButton.OnClick.RemoveAllListeners();
        ActionButton.OnClick.AddListener(() => _tooltipHelper.ShowCombatActionTooltip(Transform.Position, action));
    }

    public void SetRarity(ItemRarityColorsResourceLink colorScheme, ItemRarity rarity)
    {
        Outline.Color = colorScheme.GetColor(rarity);
        Outline.GameObject.SetActive(rarity != ItemRarity.Common);
    }
}
