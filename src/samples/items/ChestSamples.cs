/*
 * Shows chests closed and opened, with loot made up by Stack. The opened states first wait for the
 * closed view, then invoke the click of a chest's button and give the opening time to play.
 */
namespace ORV.Samples;

/// <summary>The chests at a stage's end.</summary>
public sealed class LootMinigameSample() : ItemSample(ScreenType.LootMinigame)
{
    /// <summary>
    /// The outer list holds one inner list for each chest, so there are three chests with one stack
    /// apiece.
    /// </summary>
    public IEnumerator<Wait> Closed() => ShowOverMap(() => new LootMinigameView.LootMiniGameWindowData(
        new StageLootModel
        {
            Load = 1,
            StageLoot = [[Stack("HANDS_StingLance", prefix: "keen")], [Stack("MATERIAL_Rope", 4)], [Stack("FOOD_Cake", 2)]],
        },
        ActionButton: null));

    public IEnumerator<Wait> FirstOpened()
    {
        yield return Wait.For(Closed());

        // The server knows nothing of these chests, and would refuse.
        CutOffServer();
        // Index 1 is the second chest. The server must be cut off before this click.
        View<LootMinigameView>().LootChests[1].ClosedButton.OnClick.Invoke();
        yield return Wait.Seconds(1.5f);
    }
}

/// <summary>A chest that was found on the way.</summary>
public sealed class RewardChestSample() : ItemSample(ScreenType.RewardChest)
{
    public IEnumerator<Wait> Closed() => ShowOverMap(() => new RewardChest.Find("poi_suitcase", [Stack("HANDS_Club")]));

    public IEnumerator<Wait> Opened() =>
        Open(() => [Stack("MATERIAL_SpiderSilk", 4), Stack("FOOD_Banana", 2), Stack("CONSUMABLE_BlueprintBambooBow")]);

    /// <summary>
    /// With nothing worn, the club is the one thing to put on. It is carried as well, so the loot
    /// and the backpack share one item.
    /// </summary>
    public IEnumerator<Wait> ToEquip() => Open(() =>
    {
        Character.Equipment.Clear();
        return [Carry(Stack("HANDS_Club"))];
    });

    private IEnumerator<Wait> Open(Func<List<InventoryItemModel>> loot)
    {
        // A function that returns a list also passes as one that returns an object, so the loot
        // itself becomes the data of the view.
        yield return Wait.For(ShowOverMap(loot));
        View<RewardChest>().ChestButton.OnClick.Invoke();
        yield return Wait.Seconds(0.5f);
    }
}
