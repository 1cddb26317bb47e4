/*
 * Fills a chest card from the source's definition key: the provider supplies the chest with its
 * cost and multiplier, the resource link of the chest's family supplies name and artwork, and
 * using the card opens the detail screen for that same chest.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views.ItemSearch;

/// <summary>A mystery chest that may hold the sought thing.</summary>
public sealed class SearchItemEntryChest : BaseSearchItemEntry
{
    public Text Headline = null!;
    public Image CostIcon = null!;
    public Text CostAmount = null!;
    public Image Background = null!;

    [Inject] private readonly ItemSearchChestProvider _provider = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    public override void Init(ItemSearchSourceDefinition source, ItemSearchItemData itemData)
    {
        var chest = _provider.GetMysteryChest(source.Definition)
            ?? throw new KeyNotFoundException($"The chest {source.Definition} is not on offer.");
        var link = _links.Get<MysteryChestShopEntryResourceLink>(chest.Family);
        string name = _localizationService.GetTranslation(link?.ChestLocaKey ?? "");
        // A multiplier of 3 puts "3x " before the name; with 1 the name stands alone.
        Headline.Value = chest.Multiplier > 1 ? $"{chest.Multiplier}x {name}" : name;
        // A family without a background of its own shows its closed chest instead.
        Background.Sprite = link?.Background ?? link?.ChestClosed;

        var icons = _links.GetAttributeResourceLink();
        CostIcon.Sprite = chest.IsPremiumChest() ? icons?.GemsIcon : icons?.KeysIcon;
        CostAmount.Value = $"{chest.GetCost()}";
        LeadTo(() => UiService.Show(ScreenType.MysteryChestDetail, chest));
    }
}
