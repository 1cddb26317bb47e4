/*
 * Plays the closing scenes of stages 37 and 33 in a simulated game and checks that the click on
 * the exit already counts as the victory. Each test owns one Rig and disposes of it at the end.
 * BeginsScene enters the stage, goes to the exit and uses it; two tests take these steps
 * themselves because they change the backpack on the way. With the scene running, a test kills,
 * pauses or sabotages the game, or lets PlaysScene time the spoken lines up to the result screen.
 */
using ORV.StoryStage;

namespace ORV.Tests.Tales;

/// <summary>What the two great scenes of the story have in common: the click that begins one has won its stage.</summary>
public sealed class FinaleTests
{
    private const int TheRedLever = 37;
    private const int TheCrater = 33;

    /// <summary>Faster ones would be double-clicks.</summary>
    private const int FramesBetweenClicks = 30;

    /// <summary>
    /// The second number is the story progress expected after the restart. The range check includes
    /// both ends, so 5500 accepts 5500 to 5503.
    /// </summary>
    [Theory]
    [InlineData(TheRedLever, 5500)]
    [InlineData(TheCrater, 6000)]
    public void WhoeverClosesTheGameDuringTheSceneHasWon(int stage, int progress)
    {
        using var rig = new Rig();
        BeginsScene(rig, stage);

        // What follows is read after a restart, so the victory must have outlived the process in
        // which the scene was playing.
        rig.Kill().Start();

        // Only the first 20 characters of the teaser are compared. A translation shorter than that
        // would make the range throw.
        rig.Sees(Element.Widget("Teaser").Saying(rig.Get<LocalizationService>().GetTranslation($"Teaser.Story{progress}")[..20]));
        Assert.True(rig.Models.Get<JourneyModel>().IsStageVisited(stage));
        Assert.InRange(rig.Models.Get<CharacterModel>().StoryProgress, progress, progress + 3);
        rig.AssertAgreesWithServer();
    }

    /// <summary>German takes longest to read.</summary>
    [Theory]
    [InlineData(TheRedLever, false)]
    [InlineData(TheRedLever, true)]
    [InlineData(TheCrater, false)]
    [InlineData(TheCrater, true)]
    public void EachLineStandsUntilItIsReadOrClickedAway(int stage, bool clicks)
    {
        using var rig = new Rig(new RigSettings { Language = "German" });
        BeginsScene(rig, stage);

        var lines = PlaysScene(rig, clicks);

        // The dictionary is keyed by text, so this counts different lines. A line spoken twice
        // would appear once, with its times added up.
        Assert.Equal(3, lines.Count);
        Assert.All(lines, line =>
        {
            float read = PassingRemark.GetSecondsToRead(line.Key);
            Assert.True(clicks ? line.Value is > 1 and < 2.1f : line.Value >= read, $"'{line.Key}' stood for {line.Value} s.");
        });
    }

    [Theory]
    [InlineData(TheRedLever)]
    [InlineData(TheCrater)]
    public void TooFullABackpackIsSettledBeforeTheScene(int stage)
    {
        using var rig = new Rig();
        var she = Wanderer.In(rig, stage);
        rig.Cheat("item_add", ("itemDefinition", "item_HANDS_Club"), ("amount", 40));
        GoesToExit(rig, stage);
        // This first use may only open the warning: she keeps her controls and no completion has
        // gone to the server yet.
        she.Uses(InAStage.Exit);

        rig.Sees(Element.Widget("InventoryWarningPopup"));
        Assert.True(she.HasControls);
        Assert.DoesNotContain("/map/complete", rig.Line.Paths);
        rig.Taps(Element.Widget("InventoryWarningPopup", "trade_all_btn"));

        // Nobody uses the exit a second time. Trading the surplus away must start the scene by
        // itself, and the completion must be sent exactly once.
        rig.PlayUntil(() => !she.HasControls);
        rig.Sees(InAStage.Result);
        Assert.Single(rig.Line.Paths, "/map/complete");
        rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhoeverMinimisesTheWindowMissesNothing()
    {
        using var rig = new Rig();
        BeginsScene(rig, TheCrater);

        // Coming back leaves the pause widget open, so the scene reaches its result only after the
        // resume button is tapped.
        rig.World.Application.SetPaused(true);
        rig.World.Application.SetPaused(false);

        rig.Taps(Element.Widget("Pause", "resume_btn"));
        rig.Sees(InAStage.Result);
    }

    /// <summary>The last chest stands a second's run from the beacon, and what it gives takes longer to land.</summary>
    [Fact]
    public void NoNewPetIsAnnouncedOverTheScene()
    {
        using var rig = new Rig();
        var she = Wanderer.In(rig, TheCrater);
        GoesToExit(rig, TheCrater);
        she.WalksTo(InAStage.Exit);

        // The pattern accepts an item with exactly one currency reward, a single turtle shard.
        // Granting three of them makes a pet unlock pending.
        var charm = rig.Models.Get<BalancingModel>().Items.Values.First(item =>
            item.CurrencyRewards is [{ Currency.Type: "shards_turtle", Amount: 1 }]);
        rig.Get<InventoryService>().GrantLoot(
            [new() { ItemDefinition = charm, Count = 3 }],
            rig.Models.Get<InventoryModel>(),
            InventoryService.LootFeedbackType.ShowLootFeedback);
        she.Uses(InAStage.Exit);

        // The check sits inside the condition, so it runs again and again until the result shows,
        // not just once at the end.
        rig.PlayUntil(() =>
        {
            Assert.False(rig.Shows(ScreenType.UnlockPet));
            return rig.Shows(ScreenType.StoryResult);
        });
        // Without a pending unlock, the missing announcement would prove nothing.
        Assert.True(rig.Get<PetService>().IsPetUnlockPending());
    }

    /// <summary>Nobody could leave a stage that is finished.</summary>
    [Fact]
    public void ASceneThatCannotGoOnStillLeadsToTheResult()
    {
        using var rig = new Rig();
        BeginsScene(rig, TheCrater);

        // Created after the scene has begun, so that it disturbs the scene and not the way there.
        // Being declared after the rig, it is disposed before it.
        using var saboteur = new Saboteur();
        rig.PlayUntil(() =>
        {
            saboteur.StrikesAgain();
            return rig.Shows(ScreenType.StoryResult);
        });
    }

    private static void BeginsScene(Rig rig, int stage)
    {
        var she = Wanderer.In(rig, stage);
        GoesToExit(rig, stage);
        she.Uses(InAStage.Exit);
        // Lost controls are the sign that the scene has taken the click; without this check a
        // caller could go on testing a scene that never began.
        Assert.False(she.HasControls);
    }

    /// <summary>Nothing on the way to the beacon matters here.</summary>
    private static void GoesToExit(Rig rig, int stage)
    {
        // In stage 33 she is set down at a trigger instead of walking. For any other stage this
        // method does nothing.
        if (stage == TheCrater)
            rig.Castaway().Transform.Position = GameObject.Find("TriggerDialog2")!.Transform.Position;
    }

    /// <summary>Up to the result; gives the seconds for which each line stood.</summary>
    private static Dictionary<string, float> PlaysScene(Rig rig, bool clicks)
    {
        var ui = rig.Get<UiService>();
        Dictionary<string, float> lines = [];
        rig.PlayUntil(() =>
        {
            // Each check with an open tooltip adds one frame to the text on show, starting from
            // zero for a new text: 45 checks give 45 times FrameSeconds. The sum is right only if
            // the condition runs once a frame.
            if (ui.IsVisible(ScreenType.Tooltip))
            {
                string words = ui.GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)!.Desctiption.Value;
                lines[words] = lines.GetValueOrDefault(words) + TestGame.FrameSeconds;
            }

            // The clock's own frame number decides, not the age of the line, so the first click
            // can fall early or late in a line's time.
            if (clicks && rig.World.Clock.Frame % FramesBetweenClicks == 0)
                rig.World.Input.Tap(rig.World.ScreenSize / 2);
            return rig.Shows(ScreenType.StoryResult);
        });
        return lines;
    }
}
