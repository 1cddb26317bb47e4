using ORV.Helpers;

namespace ORV.Views;

/// <summary>A gift's picture: bare if it is used up at once, otherwise in the frame of its rarity.</summary>
public sealed class DailyRewardPicture : Component
{
    public Image AutoConsumedImage = null!;
    public Image ItemImage = null!;
    public Image RarityBackground = null!;

    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly ItemHelper _itemHelper = null!;

    public void UpdateSprites(BalancingModel.ItemDefinition item)
    {
        AutoConsumedImage.Sprite = ItemImage.Sprite = _links.Get<ItemIconsResourceLink>(item.Type)?.GetIcon();
        RarityBackground.Sprite = _itemHelper.GetCorrectRaritySpriteFromResourceLink(item.Rarity);
        AutoConsumedImage.GameObject.SetActive(item.AutoConsume);
        RarityBackground.GameObject.SetActive(!item.AutoConsume);
    }
}
