/*
 * Starts farming runs from the map, from the camp or by bare requests, and checks how they are
 * played back, booked, ended or refused. A run that yields chests stops at the loot game, which
 * the test has to play before PlayToTheResult can reach the done button. That helper leaves the
 * button untapped, so the test can look at the result first. SeeksIn brings up the stage's popup
 * through the item search, which also works from the camp. Faults on the line are set up before
 * the farm button is tapped, because the tap sends the request.
 */
using System.Text.Json.Nodes;
using static ORV.Models.FarmingModel;
using static ORV.Tests.Element;

namespace ORV.Tests.Quests;

/// <summary>Auto-farming from the map's popup to its last card.</summary>
public sealed class FarmingTests
{
    private const int Jungle = 9;
    private const int Highlands = 16;

    private static readonly Element Farm = Widget("StageInfoPopup", "button_farm");
    private static readonly Element Done = Widget("Farming", "done_btn");

    [Fact]
    public void ARunIsPlayedBackAndBookedAlikeOnBothSides()
    {
        using var rig = new Rig().Start();
        rig.Player.PicksStage(Jungle);
        rig.Taps(Farm);
        HashSet<string> progress = [];
        // The condition also serves as a probe: whenever it is asked, it adds the progress texts
        // then on screen. The set drops repeats, so a run of 5 events must have shown 6 different
        // texts.
        rig.PlayUntil(() =>
        {
            progress.UnionWith(rig.World.Scenes.FindComponents<FarmingView>().Select(view => view.ProgressText.Value));
            return rig.Get<UiService>().IsVisible(ScreenType.LootMinigame);
        });
        Assert.Equal(rig.Models.Get<FarmingModel>().Events.Count + 1, progress.Count);
        rig.Taps(Widget("LootMinigame", "box"));
        rig.Taps(Widget("LootMinigame", "done_btn"));
        PlayToTheResult(rig);

        rig.Sees(Widget("Farming", "progress", "label").Saying("Back safe"));
        var cards = rig.World.Scenes.FindComponents<FarmingEventItem>();
        // There has to be at least one card more than there are events; the upper end merely keeps
        // the count within bounds.
        Assert.InRange(cards.Count, rig.Models.Get<FarmingModel>().Events.Count + 1, 100);
        rig.Taps(Done);
        rig.Settle().Sees(OnTheMap.StagePopup);
        rig.AssertAgreesWithServer();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADeathEndsTheRunWithoutChestsAndThePlayerGetsUpAgain(bool inCamp)
    {
        // A meal would heal her by itself. The burn is over with this stage.
        var burn = new JsonObject { ["definition"] = "buff_injury_Burn", ["duration"] = 1 };
        using var rig = new Rig().ChangesAccount(state => state["buffs"] = new JsonArray(burn)).Start();
        var me = rig.Models.Get<CharacterModel>();
        // The popup is reached through the search in the camp and by picking the stage on the map
        // otherwise; from there both cases run alike.
        if (inCamp)
            SeeksIn(Highlands, rig.EntersCamp());
        else
            rig.Player.PicksStage(Highlands);
        // Set on the game's own model just before the start, so that the run ends in death.
        me.Health = 5;
        rig.Taps(Farm);
        PlayToTheResult(rig);

        rig.Sees(Widget("Farming", "progress", "label").Saying("ended early"));
        rig.Taps(Done);
        rig.Settle();
        // The line writes down every request, so a missing path proves that no chest was asked
        // for.
        Assert.DoesNotContain("/encounter/lootReward", rig.Line.Paths);
        Assert.Equal(me.AttributeCurrent.MaxHitpoints, me.Health);
        rig.AssertAgreesWithServer();
    }

    /// <summary>
    /// Talks to the server by requests alone, without any screens. Each Kill and LogIn loads the
    /// character anew, so the health checked is what the login brings and not what the old game
    /// remembered.
    /// </summary>
    [Fact]
    public void WhoeverRecoversInAStageAfterARunIsStillWellAtTheNextStart()
    {
        using var rig = new Rig().ChangesAccount(state => state["buffs"] = new JsonArray()).LogIn();
        var stage = new Proto.Identifier { id = Jungle };
        rig.Send(RequestMapping.mapStage(stage));
        rig.Send(RequestMapping.mapFarm(new() { id = Jungle, health = 200 }));
        rig.Send(RequestMapping.mapComplete(new() { id = Jungle }));
        // The run reported 200 health, so after it she may have that much at most, and must be
        // alive.
        Assert.InRange(rig.Kill().LogIn().Models.Get<CharacterModel>().Health, 1, 200);

        // The same stage is now started in the ordinary way and completed, after which the next
        // login must show full health.
        rig.Send(RequestMapping.mapStage(stage));
        rig.Send(RequestMapping.mapStart(new() { id = Jungle }));
        rig.Send(RequestMapping.mapComplete(new() { id = Jungle }));

        var me = rig.Kill().LogIn().Models.Get<CharacterModel>();
        Assert.Equal(me.AttributeCurrent.MaxHitpoints, me.Health);
    }

    [Fact]
    public void APetThatTheLastChestCompletesIsAnnouncedWithTheResult()
    {
        using var rig = new Rig().Start();
        rig.Player.PicksStage(Jungle);
        rig.Taps(Farm);
        // The loot is swapped only once the loot game is on screen and before its box is tapped,
        // so the box gives the three shards that complete the pet. The swap touches the game's
        // model, not what the server has booked.
        rig.Sees(Widget("LootMinigame"));
        var charms = rig.Get<BalancingService>().GetItemDefinition("item_CONSUMABLE_ShardTurtle");
        rig.Models.Get<FarmingModel>().CurrentStage!.StageLoot!.StageLoot[0] = [new() { ItemDefinition = charms, Count = 3 }];

        rig.Taps(Widget("LootMinigame", "box"));
        rig.Taps(Widget("LootMinigame", "done_btn"));
        PlayToTheResult(rig);

        // The pet's popup has to be confirmed first, and the result's done button must still work
        // after it.
        rig.Taps(Widget("UnlockPet", "confirm_btn"));
        rig.Taps(Done);
    }

    [Fact]
    public void ThreeStarsAreEnoughWhereverTheStoryStands()
    {
        using var rig = new Rig().ChangesAccount(state => state["story_progress"] = 1500).Start();

        rig.Player.PicksStage(Highlands);
        rig.Taps(Farm);

        rig.Sees(Widget("Farming", "FarmingCard_Clone_"));
    }

    /// <summary>
    /// The three fates differ in who says no. A plain refusal is made up on the line, the one with
    /// the character comes from the server itself, which is handed an empty body, and a cut line
    /// gives no answer at all.
    /// </summary>
    [Theory]
    [InlineData("refused")]
    [InlineData("refused with the character")]
    [InlineData("cut off")]
    public void ARunThatFailsGivesTheWaterBackAndLeavesAUsableMap(string fate)
    {
        using var rig = new Rig().Start();
        var me = rig.Models.Get<CharacterModel>();
        int water = me.Water;
        rig.Player.PicksStage(Jungle);
        rig.Sees(Farm);
        if (fate == "refused with the character")
            rig.Line.Replace("/map/farm", request => rig.Line.Forward(request with { Body = [] }));
        else
            rig.Line.Refuse("/map/farm", "tavrin/drink/not_enough_water");
        // A cut line does not ask for an answer, so the refusal set up above is not used up. It
        // still waits for the first request to that path once the line is whole again.
        rig.Line.IsCut = fate == "cut off";
        var seen = new List<int>();
        // Notes the water at each publication of the character, so that a passing wrong value is
        // caught as well as a wrong final one.
        rig.Get<ORVMessageBroker>().Sub<CharacterModel>(character => seen.Add(character.Water));

        rig.Taps(Farm);
        if (rig.Line.IsCut)
            rig.PlayUntil(() => rig.Get<UiService>().IsVisible(ScreenType.Connect));
        rig.Line.IsCut = false;
        rig.PlayUntil(() => rig.Models.Get<FarmingModel>().CurrentState == FarmingState.Idle);
        rig.Settle();

        Assert.NotEmpty(rig.TakeErrors());
        // The highest value seen must equal the starting water: giving it back twice would show
        // here even if it were corrected later. Max throws on an empty list, so the character must
        // have been published at least once.
        Assert.Equal((water, water), (me.Water, seen.Max()));
        while (rig.Player.Look(OnTheMap.CloseError) is not null)
            rig.Taps(OnTheMap.CloseError);
        // The refusal was meant for one request, so this second run goes through and shows that
        // the map still works.
        rig.Player.PicksStage(Jungle);
        rig.Taps(Farm);
        rig.Sees(Widget("Farming", "FarmingCard_Clone_"));
    }

    [Fact]
    public void ARunWhoseAnswerIsLostIsPaidAndPlayedOnce()
    {
        using var rig = new Rig().Start();
        int water = rig.Models.Get<CharacterModel>().Water;
        rig.Player.PicksStage(Jungle);
        // The server books the run, but the game sees a broken connection. Only that one request
        // is affected, so a repeat gets its answer.
        rig.Line.LoseAnswer("/map/farm");

        rig.Taps(Farm);

        rig.Sees(Widget("Farming", "FarmingCard_Clone_"));
        // Read once the run is on screen, because the region is that of the current run. With 50
        // water and a price of 5, exactly 45 must be left; 40 would mean that the repeat was paid
        // too.
        int price = rig.Models.Get<FarmingModel>().CurrentRegionDefinition!.WaterCosts;
        Assert.Equal(water - price, rig.Models.Get<CharacterModel>().Water);
    }

    [Fact]
    public void TheCampWaitsForWhoeverHasAStagePlayedFromThere()
    {
        using var rig = new Rig().Start().EntersCamp();
        SeeksIn(Jungle, rig);
        rig.Taps(Farm);
        rig.Taps(Widget("LootMinigame", "box"));
        rig.Taps(Widget("LootMinigame", "done_btn"));
        PlayToTheResult(rig);
        rig.Taps(Done);
        // Closing the popup must lead back to a camp that still responds, which the steps below
        // try by using something there and walking out.
        rig.Taps(Widget("StageInfoPopup", "button_close"));

        rig.Player.Uses("poi_stone");
        rig.Player.LeavesByExit();
        rig.Sees(OnTheMap.Water);
        rig.AssertAgreesWithServer();
    }

    [Fact]
    public void EveryKindOfCardHasAPictureAndATooltip()
    {
        using var rig = new Rig().LogIn();
        rig.Run(Samples.Sample.Find("Farming.Failed")!.Open(rig.Container));

        foreach (var card in rig.World.Scenes.FindComponents<FarmingEventItem>())
        {
            Assert.True(card.ItemSlot.GameObject.ActiveSelf || card.Icons[0].GameObject.ActiveSelf, card.Headline.Value);
            // The click is invoked directly, so a card need not be within reach of a tap.
            card.TooltipButton.OnClick.Invoke();
            rig.Settle();
            var tooltip = rig.Get<UiService>().GetLoadedUiLayout(ScreenType.Tooltip)!;
            // Fails on a text key that was never translated, which would show as "!Base." and
            // more, and on a placeholder left unfilled, such as {0}.
            Assert.All(tooltip.GetComponentsInChildren<Text>(), text => Assert.DoesNotMatch(@"!Base\.|\{\d\}", text.Value));
        }
    }

    /// <summary>
    /// Proposes the stage as a search would, then waits for the farm button, so callers can tap it
    /// right away.
    /// </summary>
    private static void SeeksIn(int stage, Rig rig)
    {
        rig.Get<ItemSearchTrip>().Propose(new() { Type = "stage", Definition = $"{stage}" });
        rig.Sees(Farm);
    }

    /// <summary>Sells what does not fit, and takes note of blueprints.</summary>
    private static void PlayToTheResult(Rig rig)
    {
        Element[] popups = [Widget("InventoryWarningPopup", "trade_all_btn"), Widget("UnlockBlueprint", "confirm_btn")];
        // One popup at most is tapped each time the condition is asked, and those that follow get
        // their turn later. Left open, they would keep the done button out of reach.
        rig.PlayUntil(() =>
        {
            if (Array.Find(popups, button => rig.Player.Look(button) is not null) is { } waiting)
                rig.Taps(waiting);
            return rig.Player.Look(Done) is not null;
        });
    }
}
