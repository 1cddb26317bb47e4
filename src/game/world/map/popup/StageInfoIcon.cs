using ORV.Helpers;

namespace ORV.Views;

/// <summary>An enemy or an item in a stage's popup, which tells its name when it is tapped.</summary>
public sealed class StageInfoIcon : Component
{
    public Image Frame = null!;
    public Image Icon = null!;
    public Button Button = null!;

    [Inject] private readonly ItemHelper _itemHelper = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public void Show(BalancingModel.ItemDefinition item)
    {
        Frame.Sprite = _itemHelper.GetCorrectRaritySpriteFromResourceLink(item.Rarity);
        Show(
            _links.Get<ItemIconsResourceLink>(item.Type)?.GetIcon(),
            position => _tooltipHelper.ShowItemTooltip(position, item));
    }

    /// <param name="showTooltip">Gets the place on the screen to point at.</param>
    public void Show(Sprite? icon, Action<Vector3> showTooltip)
    {
        Icon.Sprite = icon;
        Button.OnClick.SetListener(() => showTooltip(Transform.Position));
    }
}
