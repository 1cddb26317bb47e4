/*
 * Rebuilds a row of rewards from a list of items and counts. Items that stand for experience,
 * gems, keys or water are added up and shown as one number per kind; the others get a tile each.
 * Tiles are created during the loop and the sums after it.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>A row of rewards: a tile for each item, then the sums of gems, experience, keys and water.</summary>
public sealed class RewardCollectionComponent : Component
{
    public InventoryItemSlot ItemTemplate = null!;
    public IconWithNumber SumTemplate = null!;
    public GameObject RewardsContainer = null!;
    public Vector3 RewardItemSize = new(0.4f);

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly CharacterService _characterService = null!;

    public void UpdateRewards(List<LootItemDefinition> rewards)
    {
        // The row is built anew on each call, so without this the rewards of the last call would
        // stay beside the new ones.
        _instantiationService.DestroyAllChildren(RewardsContainer);
        var look = new InventoryItemSlot.ScreenData
        {
            Scale = RewardItemSize,
            PlayAnimation = false,
            ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip,
        };
        int experience = 0, premium = 0, keys = 0, water = 0;
        // The first branch that fits takes the item, so an item with both experience and gems
        // counts for its experience alone. Pet food skips the first branch and ends as a tile,
        // unless it also holds gems, keys or water. Example: a count of 3 with a modified
        // experience of 10 adds 30, while a count of 5 with 20 water adds 20.
        foreach (var (item, count) in rewards)
        {
            // A pet's food holds experience as well, but for the pet.
            if (item.Experience > 0 && item.Category != ItemDefinition.ItemCategory.PetFood)
                experience += count * _characterService.GetModifiedExperience(item);
            else if (item.Premium > 0)
                premium += count * item.Premium;
            else if (item.MysteryKeys > 0)
                keys += count * item.MysteryKeys;
            else if (item.Water > 0)
                water += item.Water; // Its count is that of the icons that fly.
            else
                Add(ItemTemplate).Init(item, look, count);
        }

        // Without the linked icons the sums are still shown, with a null icon.
        var icons = _links.GetAttributeResourceLink();
        AddSum(icons?.GemsIcon, premium);
        AddSum(icons?.ExpIcon, experience);
        AddSum(icons?.KeysIcon, keys);
        AddSum(icons?.WaterIcon, water);
    }

    private void AddSum(Sprite? icon, int sum)
    {
        // A kind that did not occur has a sum of 0 and gets no place in the row.
        if (sum > 0)
            Add(SumTemplate).Initialize(icon, $"{sum}");
    }

    private T Add<T>(T template)
        where T : Component =>
        _instantiationService.InstantiatePrefabAsChild(template.GameObject, RewardsContainer).RequireComponent<T>();
}
