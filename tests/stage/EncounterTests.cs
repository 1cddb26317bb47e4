/*
 * Tests PoiService against a logged-in rig: when a place may be used, what its use costs in items,
 * buffs and requests, and whether the client still agrees with the server afterwards. Refusals are
 * read from recorded PoiEventNotUsable events, so recording has to begin before the call under
 * test. Some tests build a bare PointOfInterestModel, while those that need real places or enemies
 * call Enter, which maps, pays for and starts a stage. xUnit creates the class anew for each test,
 * so no rig is shared between them.
 */
using ORV.ActionButton;
using static ORV.ActionButton.PoiUnusableReason;

namespace ORV.Tests.Stages;

/// <summary>What places ask for and what they give.</summary>
public sealed class EncounterTests : IDisposable
{
    private const string Axe = "item_MATERIAL_StoneAxe";
    private const string Key = "item_MATERIAL_RustyKey";

    private readonly Rig _rig = new Rig().LogIn();

    private PoiService Places => _rig.Get<PoiService>();

    private InventoryModel Backpack => _rig.Models.Get<InventoryModel>();

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// A null durability means that the item is not carried, 0 that it is worn out. A null reason
    /// means that the place can be used.
    /// </summary>
    [Theory]
    [InlineData(Axe, 5, false, null)]
    [InlineData(Axe, 0, true, NeedToCraftOrRepair)]
    [InlineData(Axe, 0, false, NeedToRepair)]
    [InlineData(Axe, null, true, NeedToCraft)]
    [InlineData(Axe, null, false, NeedCraftingRecipe)]
    [InlineData(Key, null, false, QuestItemMissing)]
    public void APlaceSaysWhatIsWrongWithTheItemThatItNeeds(
        string item, int? durability, bool knowsRecipe, PoiUnusableReason? reason)
    {
        var told = _rig.Record<PoiEventNotUsable>();
        // Only rows with a null durability remove the item. The next line then finds no stack, and
        // the null-conditional assignment leaves its right side unevaluated, so durability!.Value
        // does not throw.
        Backpack.Items.RemoveAll(stack => stack.ItemDefinition.Type == item && durability is null);
        Backpack.Items.Find(stack => stack.ItemDefinition.Type == item)?.Durability = durability!.Value;
        foreach (var recipe in _rig.Models.Get<CraftingModel>().Recipes.Values)
            (recipe.Completed, recipe.CollectedParts) = (knowsRecipe, 0);

        bool canUse = Places.CanUsePoi(new() { Load = 1, Definition = new() { RequiredItems = [item] } });

        // SingleOrDefault gives null when nothing was published, which is what a usable place must
        // do, and throws if one refusal is told twice.
        Assert.Equal((reason is null, reason), (canUse, told.SingleOrDefault()?.Reason));
    }

    [Fact]
    public void APlaceThatIsUsedUpOrNeedsASkillIsRefusedWithoutAWord()
    {
        var told = _rig.Record<PoiEventNotUsable>();
        var unlearnt = new PointOfInterestModel { Load = 1, Definition = new() { RequiredSkill = "skill_t2_fishing" } };

        Assert.False(Places.CanUsePoi(new() { Load = 0, Definition = new() }));
        // UsePoi makes its own check and throws. The Load of 1 afterwards shows that no use was
        // taken off first.
        Assert.Throws<InvalidOperationException>(() => Places.UsePoi(unlearnt, showChestReward: false));
        Assert.Equal((0, 1), (told.Count, unlearnt.Load));
    }

    [Fact]
    public void WhileTheLineHangsARodCatchesNoMoreFishThanItHasUsesLeft()
    {
        var stage = Enter(5);
        var fishing = stage.PointsOfInterest.Find(place => place.Definition.Type == "poi_smallfishingspot")!;
        var bananas = stage.PointsOfInterest.Find(place => place.Definition.Type == "poi_bananaTree")!;
        // The rod has 2 uses: bananas take none, the first catch leaves 1 and the second 0. The
        // count has to be right while the line is held, without waiting for answers.
        Backpack.Items.Find(item => item.ItemDefinition.Type == "item_MATERIAL_FishingRod")!.Durability = 2;
        _rig.Line.IsHeld = true;

        // Fruit wears down no rod.
        Places.UsePoi(bananas, showChestReward: false);
        Places.UsePoi(fishing, showChestReward: false);
        Assert.True(Places.CanUsePoi(fishing));
        Places.UsePoi(fishing, showChestReward: false);

        Assert.False(Places.CanUsePoi(fishing));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1000, true)]
    public void AThornyPlaceCutsWhoeverIsNotToughEnough(int chance, bool isCut)
    {
        var cut = _rig.Get<BalancingService>().GetBuffDefinition("buff_injury_Cut")!;
        var place = Enter(3).PointsOfInterest[0];
        (place.Definition.InjuryBuff, place.Definition.InjuryChance) = (cut.Type, chance);

        Places.UsePoi(place, showChestReward: false);

        Assert.Equal(isCut, _rig.Get<BuffService>().IsBuffActive(_rig.Models.Get<CharacterModel>(), cut));
    }

    [Fact]
    public void AKeyIsUsedUpAndBeatenEnemiesPayOnBothSidesAlike()
    {
        // Two keys, so that the 1 left over tells one key used from a whole stack removed.
        _rig.Cheat("item_add", ("itemDefinition", Key), ("amount", 2));
        var stage = Enter(18);
        var battle = new CombatModel();
        var enemy = stage.EnemyGroups[0].Enemies[0];

        Places.UsePoi(stage.PointsOfInterest.Single(place => place.Definition.ConsumeItem), showChestReward: false);
        Assert.Equal(1, _rig.Get<InventoryService>().GetAmount(Key, Backpack));
        Places.KillEnemy(enemy, battle);
        // The second kill, with an id of -1, must send nothing: two calls, but a single killEnemy
        // request.
        enemy.Id = -1;
        Places.KillEnemy(enemy, battle);
        _rig.Settle();

        Assert.True(battle.RewardProvided);
        Assert.Single(_rig.Line.Paths, "/encounter/killEnemy");
        _rig.AssertAgreesWithServer();
    }

    /// <summary>
    /// Maps the stage first, because its model is read from IslandModel right after, then pays the
    /// region's water and starts it. A refused start fails here, not in a later assertion.
    /// </summary>
    private StageModel Enter(int id)
    {
        _rig.Open<SpriteLayerView>(ScreenType.SpriteLayer);
        _rig.Send(RequestMapping.mapStage(new() { id = id }));
        var stage = _rig.Models.Get<IslandModel>().GetStageModel(id)!;
        _rig.Get<CurrencyService>().PayWithWater(
            _rig.Get<BalancingService>().GetRegionDefinition(stage.Definition.Region).WaterCosts);
        Assert.True(_rig.Send(RequestMapping.mapStart(new() { id = id, now = new() })));
        return stage;
    }
}
