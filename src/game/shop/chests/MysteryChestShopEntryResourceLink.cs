using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.ResourceLinking;

/// <summary>How a family of mystery chests looks in the shop.</summary>
public class MysteryChestShopEntryResourceLink : Asset
{
    public Sprite? ChestClosed;
    public Sprite? ChestOpened;
    public Sprite? Background;

    [TextKey(LocalizationService.KeyPrefix)]
    public string ChestLocaKey = "";
}
