/*
 * Tests the chests of the loot game and the reward chest. A StageLootModel lists the prizes and
 * how many chests may be opened free; more cost gems. Some tests show the window on its own with
 * the server's answers replaced, while others enter a real stage first. They check prizes, gems,
 * the message sent at the end, and that windows close and leave the game running.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Items;

public sealed class ChestTests : ItemTest
{
    [Fact]
    public void TheFirstChestIsFreeAndEachTapRevealsTheNextPrize()
    {
        var thanks = Line.Envelope(new() { server_time = Rig.Now.ToUnixTimeSeconds() });
        Rig.Line.Replace("/encounter/lootReward", _ => thanks, times: 3);
        var finished = Rig.Record<MiniGameFinishedMessage>();
        List<int> costs = [20, 40];
        Rig.Models.Get<BalancingModel>().CostAdditionalLoot = costs;
        var loot = new StageLootModel { Load = 1 };
        loot.StageLoot = [[Stack("FOOD_Cake")], [Stack("MATERIAL_Coal")], [Stack("MATERIAL_Clay")]];
        // The first purchase costs 20 and the next 40, and 59 gems are one short of both. After
        // the first, 39 remain.
        Me.Premium = costs[0] + costs[1] - 1;
        Me.UnlockedFeatures.Clear();
        var data = new LootMinigameView.LootMiniGameWindowData(loot, null);
        Show(ScreenType.LootMinigame, data);
        Assert.False(Rig.ViewOf<LootMinigameView>(ScreenType.LootMinigame).CloseButton.Interactable);

        // Does not tap the first box, yet the cake, first in the loot, has to come out: prizes
        // follow the order of opening and not the place of the box.
        Rig.Taps(Widget("LootMinigame", "box").Number(2));
        Rig.Taps(Widget("LootMinigame", "box").Number(2));
        Taps("LootMinigame", "premium_btn");
        // Covers the chests with another window and takes it away again; the prize shown beneath
        // has to be the same afterwards.
        Show(ScreenType.Confirmation);
        Ui.Hide(ScreenType.Confirmation);
        Assert.Contains("Coal", Reads("LootMinigame", "prize"));
        // Only 39 gems are left for a price of 40, so this tap brings the popup that is hidden
        // next, and no third prize.
        Taps("LootMinigame", "premium_btn");
        Ui.Hide(ScreenType.NotEnoughPremiumPopup);
        Rig.World.Input.PressKey(Key.Escape);
        WaitForClosing(ScreenType.LootMinigame);

        // 39 gems left means that one price was paid in all, in spite of the repeated tap on a
        // box.
        Assert.Equal((0, costs[1] - 1, 0), (loot.Load, Me.Premium, Amount("MATERIAL_Clay")));
        Assert.Equal(["item_FOOD_Cake", "item_MATERIAL_Coal"], Assert.Single(finished).UnlockedRewards.Keys);
    }

    [Fact]
    public void NoChestIsSoldBeforeItsPriceShows()
    {
        Rig.Line.Replace(
            "/encounter/lootReward", _ => Line.Envelope(new() { server_time = Rig.Now.ToUnixTimeSeconds() }), times: 2);
        var loot = new StageLootModel
        {
            Load = 1,
            StageLoot = [[Stack("FOOD_Cake")], [Stack("MATERIAL_Coal")], [Stack("MATERIAL_Clay")]],
        };
        Show(ScreenType.LootMinigame, new LootMinigameView.LootMiniGameWindowData(loot, null));
        var chests = Rig.ViewOf<LootMinigameView>(ScreenType.LootMinigame).LootChests;
        int gems = Me.Premium;

        // This one is free and uses up the single load, so the next chest has to be paid for.
        Rig.Clicks(chests[1].ClosedButton);
        Rig.Step(20);
        Rig.Clicks(chests[0].ClosedButton);
        // After 20 steps the price does not show yet, so the click may neither open the chest nor
        // take gems.
        Assert.Equal((false, gems), (chests[0].IsOpened(), Me.Premium));
        Rig.Step(60);
        Rig.Clicks(chests[0].ClosedButton);

        // After 60 more steps the same click opens the chest and is paid for.
        Assert.Equal((true, true), (chests[0].IsOpened(), Me.Premium < gems));
    }

    [Fact]
    public void APetThatAChestCompletesIsAnnouncedThoughAnotherHeldNoCharms()
    {
        Rig.Kill().Start().KeepsThePeace().EntersStage(3);
        Rig.Line.Replace(
            "/encounter/lootReward", _ => Line.Envelope(new() { server_time = Rig.Now.ToUnixTimeSeconds() }), times: 2);
        var loot = new StageLootModel
        {
            Load = 1,
            StageLoot = [[Stack("CONSUMABLE_ShardTurtle", 3)], [Stack("CONSUMABLE_Shells")], [Stack("MATERIAL_Clay")]],
        };

        Show(ScreenType.LootMinigame, new LootMinigameView.LootMiniGameWindowData(loot, null));
        Taps("LootMinigame", "box");
        Taps("LootMinigame", "premium_btn");
        Taps("LootMinigame", "done_btn");

        // Serves as the assertion: the tap fails if the announcement has not appeared.
        Taps("UnlockPet", "confirm_btn");
    }

    [Fact]
    public void AStagesTreasureOverfillsTheBackpackAndWhatIsSoldAtTheExitIsSoldOnTheServerToo()
    {
        // Brings one club more than the backpack has room for, so the treasure's prizes go on top
        // of an overfull one.
        Gets("HANDS_Club", Backpack.Size - Backpack.Items.Count + 1);
        Rig.Kill().Start().KeepsThePeace().EntersStage(3);

        Rig.Player.Uses(InAStage.Treasure);
        Taps("LootMinigame", "box");
        Taps("LootMinigame", "premium_btn");
        Taps("LootMinigame", "done_btn");
        Rig.Player.LeavesByExit();
        Taps("InventoryWarningPopup", "trade_all_btn");
        Rig.Taps(InAStage.BackToMap);
        Rig.Sees(OnTheMap.Water);

        // Selling at the exit has to bring the backpack within its size on the client, and the
        // comparison after it shows that the server sold the same.
        Assert.False(Inventory.IsInventoryExceedingSize(Backpack));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void ChestsWithoutLootCloseAndLeaveTheGameRunning()
    {
        var finished = Rig.Record<MiniGameFinishedMessage>();

        // These windows have nothing to show and close by themselves, so the test lets the game
        // settle and expects no open screen.
        Ui.Show(ScreenType.LootMinigame, new LootMinigameView.LootMiniGameWindowData(new StageLootModel(), null));
        Rig.Settle();
        Ui.Show(ScreenType.RewardChest, new List<InventoryItemModel>());
        Rig.Settle();

        Assert.Contains("was not valid", Assert.Single(Rig.TakeErrors()));
        // The message still goes out once, with no rewards, so whoever waits for the end of the
        // game is not left waiting.
        Assert.Empty(Assert.Single(finished).UnlockedRewards);
        Assert.False(Ui.IsAnyScreenOrPopupOpen() || TimeManager.IsPaused);
    }

    [Fact]
    public void WhatIsFoundInAChestIsPutOnWhereNothingIsWorn()
    {
        var bow = Me.Equipment[0];
        // Empties the hand first, because the chest puts an item on only where nothing is worn.
        Rig.Get<CharacterService>().UnequipItem(bow, Backpack, withSound: false);
        Show(ScreenType.RewardChest, new List<InventoryItemModel> { Carried("HANDS_StoneSpear") });

        Taps("RewardChest", "closed_chest");
        Taps("RewardChest", "take_and_equip_btn");

        Assert.Contains(Me.Equipment, worn => worn.ItemDefinition == Kind("HANDS_StoneSpear"));
        Rig.AssertAgreesWithServer();
    }
}
