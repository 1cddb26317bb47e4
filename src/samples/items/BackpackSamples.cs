/*
 * Shows the backpack and the popups about its items in states made up on the spot. Each state
 * hands ShowOverMap a lambda that changes the backpack or the equipment once the map is there, and
 * whose result, if it has one, becomes the data of the view. States that need a click or another
 * tab first wait for a simpler state and then act on the open view.
 */
namespace ORV.Samples;

/// <summary>The backpack.</summary>
public sealed class InventorySample() : ItemSample(ScreenType.Inventory)
{
    public IEnumerator<Wait> Veteran() => ShowOverMap(() =>
    {
        // Carry returns the stack that it has put into the backpack, so the flag is set on the
        // carried one.
        Carry(Stack("HANDS_ObsidianBlade", prefix: "masterful", suffix: "ancients")).IsNew = true;
        Carry(Stack("HEAD_WolfHood", prefix: "stout", wear: 0.9f));
        Carry(Stack("HANDS_Club", wear: 1));
    });

    public IEnumerator<Wait> Empty() => ShowOverMap(() =>
    {
        Backpack.Items.Clear();
        Character.Equipment.Clear();
        Character.EquippedPet = null;
    });

    public IEnumerator<Wait> EmptyTab()
    {
        yield return Wait.For(Empty());
        View<InventoryItemListWithTabs>().SetSelectedTab(InventoryItemListWithTabs.SelectedTab.Equippables);
    }

    public IEnumerator<Wait> Overflowing() => ShowOverMap(() =>
    {
        // Stack puts "item_" in front again, so it is cut off here: "item_FOOD_Cake" goes in as
        // "FOOD_Cake". Each kind that is not consumed at once gets one full stack.
        foreach (var kind in Balancing.Items.Values.Where(kind => !kind.AutoConsume))
            Carry(Stack(kind.Type["item_".Length..], kind.MaxStackSize));
    });

    public IEnumerator<Wait> Comparing()
    {
        yield return Wait.For(Veteran());
        // Clicks the first button found in the list's pool, so Veteran must have filled the list
        // by then.
        View<InventoryItemListWithTabs>().ObjectPool.GetComponentInChildren<Button>()!.OnClick.Invoke();
    }
}

/// <summary>An item as its owner, a customer, a crafter and an onlooker see it.</summary>
public sealed class ItemDetailPopupSample() : ItemSample(ScreenType.ItemDetailPopup)
{
    public IEnumerator<Wait> Worn() => ShowOverMap(() => new ItemDetailPopupInfo(Character.Equipment[2], showButtons: true));

    public IEnumerator<Wait> Broken() => Own(() => Stack("LEGS_EmberGreaves", prefix: "masterful", suffix: "tide", wear: 1));

    public IEnumerator<Wait> Meal() => Own(() => Stack("FOOD_JungleStew", 3));

    public IEnumerator<Wait> Fruit() => Own(() => Stack("FOOD_Banana", 6));

    public IEnumerator<Wait> Tool() => Own(() => Stack("MATERIAL_Saw"));

    public IEnumerator<Wait> QuestItem() => Own(() => Stack("MATERIAL_RustyKey"));

    public IEnumerator<Wait> Definition() => ShowOverMap(() => new ItemDetailPopupInfo(Stack("HANDS_StoneSpear").ItemDefinition));

    public IEnumerator<Wait> Recipe() => Craft("recipe_Workbench_BambooBow");

    /// <summary>There is no rope, but all to make one of.</summary>
    public IEnumerator<Wait> MadeAlong() => Craft("recipe_Workbench_Pickaxe", () =>
    {
        Backpack.Items.RemoveAll(stack => stack.ItemDefinition.Type == "item_MATERIAL_Rope");
        Carry(Stack("MATERIAL_Liana", 3));
        Carry(Stack("MATERIAL_Tusk", 2));
    });

    public IEnumerator<Wait> Blueprint() => Craft("recipe_Workbench_Backpack");

    public IEnumerator<Wait> SkillMissing() => Craft("recipe_Campfire_Cake");

    /// <summary>
    /// Takes a function and not a finished stack, so that the stack is made only after the map has
    /// been entered, when prepare runs. The popup then gets the very item that lies in the
    /// backpack.
    /// </summary>
    private IEnumerator<Wait> Own(Func<InventoryItemModel> make) =>
        ShowOverMap(() => new ItemDetailPopupInfo(Carry(make()), showButtons: true));

    private IEnumerator<Wait> Craft(string recipe, Action? prepare = null) => ShowOverMap(() =>
    {
        // Runs before the recipe is looked up, so the provider is asked when the backpack has its
        // new contents already.
        prepare?.Invoke();
        return new ItemDetailPopupInfo(Get<ItemSearchCraftingProvider>().GetCraftingRecipe(recipe));
    });
}

/// <summary>The ways to repair, and the video that one of them asks for.</summary>
public sealed class RepairItemPopupSample() : ItemSample(ScreenType.RepairItemPopup)
{
    /// <summary>
    /// The lambda returns the carried item, so ShowOverMap takes its Func overload and the popup
    /// receives that item as its data.
    /// </summary>
    public IEnumerator<Wait> ForGems() => ShowOverMap(() => Carry(Stack("HANDS_Machete", prefix: "keen", wear: 0.6f)));

    public IEnumerator<Wait> WithLargeKit() => ShowOverMap(() =>
    {
        Backpack.Items.Clear();
        Carry(Stack("REPAIR_Toolbox", 3));
        return Carry(Stack("HANDS_Club", wear: 1));
    });

    /// <summary>It repairs when it is over, so it needs an item that the server knows.</summary>
    public IEnumerator<Wait> Video()
    {
        // Find gives the first damaged item that the player brought along, or null if there is
        // none. One from Stack would carry an id that was made up here.
        yield return Wait.For(ShowOverMap(() => Backpack.Items.Find(item => item.IsDamaged())));
        View<VideoAdComponent>().ShowAd();
    }
}

/// <summary>A backpack that is too full.</summary>
public sealed class InventoryWarningPopupSample() : ItemSample(ScreenType.InventoryWarningPopup)
{
    public IEnumerator<Wait> Few() => OverflowBy(3);

    public IEnumerator<Wait> Many() => OverflowBy(14);

    private IEnumerator<Wait> OverflowBy(int stacks) => ShowOverMap(() =>
    {
        // Shrinks the backpack instead of filling it: with 20 stacks that take space and an
        // overflow of 3, the size becomes 17. The count has to exceed the overflow for the size to
        // stay above zero.
        Backpack.Size = Get<InventoryService>().GetSpaceTakingItemCount(Backpack) - stacks;
    });
}
