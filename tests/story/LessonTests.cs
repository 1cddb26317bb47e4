/*
 * Sets up what triggers each lesson of the map and the stages, follows the pointer to the end and
 * checks what is left on the screen and on record. Lacks must come before Learns, because it
 * stores the name that Learns expects to find as the only finished lesson. Edits of the player's
 * record and of the server's answers are in place before the stage they concern is entered. The
 * tests that disturb a lesson, by closing its window, triggering another or restarting the app,
 * mostly read FinishedLessons themselves to tell a lesson that counts as done from one that must
 * come again.
 */
using ORV.Game.Installers;
using ORV.Game.NPC;
using ORV.Samples;
using static ORV.Tests.Element;

namespace ORV.Tests.Story;

/// <summary>The lessons of the map and the stages, each from what sets it off, by clicking where it points.</summary>
public sealed class LessonTests : LessonTest
{
    private const int Stage = 19;
    private const int Camp = 1;

    [Fact]
    public void ComingToTheMapWithoutAMealExplainsTheBadge()
    {
        Rig.EditsRecord(player => player.buffs.Clear());
        Lacks("FoodBuffEmptyTutorial").Start();

        Learns(["worn off", "eat a cooked meal"]);

        Assert.False(Ui.IsVisible(ScreenType.TutorialScreenMask));
    }

    [Fact]
    public void ComingToTheMapHurtLeadsToTheRemedies()
    {
        Rig.EditsRecord(player => player.buffs.Add(new() { definition = "buff_injury_Cut", duration = 2 }));
        Lacks("CureInjuryTutorial").Start();

        Learns(["click the badge", "hud_buff_negative_btn", "remedy"]);

        Assert.True(Ui.IsVisible(ScreenType.Buffs));
    }

    [Fact]
    public void TheTraderLeadsToHerStall()
    {
        Lacks("TraderTutorial").Start();

        Learns(["Click the shop", "trader_btn"]);

        Rig.Taps(Widget("Trader", "close_btn"));
    }

    [Fact]
    public void TheTraderIsReachedThoughTheShopBarWasUnfoldedBeforeHerLesson()
    {
        Lacks("TraderTutorial").Start();
        // The bar is unfolded before the lesson gets to it, and the same two steps as with a
        // folded bar are expected.
        Ui.GetLoadedBaseView<IslandMapHudView>(ScreenType.IslandMapHud)!.ShopBar.Toggle();

        Learns(["Click the shop", "trader_btn"]);

        Rig.Taps(Widget("Trader", "close_btn"));
    }

    /// <summary>The clouds of a new chapter fade for seconds, in which a quick hand has chosen the next stage.</summary>
    [Fact]
    public void WhoeverIsOnHerWayIntoAStageIsTaughtAtTheNextVisit()
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage);
        // The game is already running here, so the lesson is also taken out of the loaded model by
        // hand. Lacks is still needed for the name that Learns checks.
        Lacks("TraderTutorial").Models.Get<TriggerTutorialsModel>().DoneTriggerTutorials.Remove("TraderTutorial");
        Character.StoryProgessBeforeStage = 2500;
        Rig.Player.GivesUpStage();

        Rig.EntersStage(Stage);
        // The lesson must neither run inside the stage nor be lost by it: it is played in full
        // after she has left again.
        Assert.False(Rig.Get<TutorialService>().IsRunning);
        Rig.Player.GivesUpStage();

        Learns(["Click the shop", "trader_btn"]);
    }

    [Fact]
    public void TheMinimapIsExplainedOnceAndWhereItListsObjectives()
    {
        Lacks("MinimapTutorial").Start().EntersStage(Camp).Taps(Widget("NewsFeedPopup", "close_btn"));
        Rig.Taps(InAStage.MapButton);
        // Opening the map in the camp must not start the lesson, nor use it up, since it is
        // expected in the stage afterwards.
        Assert.False(Rig.Get<TutorialService>().IsRunning);
        Rig.Taps(InAStage.GiveUp);

        Rig.EntersStage(Stage).Taps(InAStage.MapButton);

        Learns(["from above", "objectives"]);

        Rig.Taps(Widget("MiniMapPopup", "close_btn"));
        Rig.Player.GivesUpStage();
        Assert.Single(Rig.FinishedLessons());
        Assert.False(Rig.Get<TutorialService>().IsRunning);
    }

    [Fact]
    public void AClickThatEndsAHintOfTheMinimapDoesNotAskWhetherToLeave()
    {
        Lacks("MinimapTutorial").Start().EntersStage(Stage);
        Rig.Taps(InAStage.MapButton);
        Rig.PlayUntil(() => Ui.IsVisible(ScreenType.CharacterDialog));
        // The centre of the button is kept as a bare screen point, so that the taps land there
        // even while the dialog is open over the map.
        var leave = Ui.GetLoadedBaseView<MiniMapPopupView>(ScreenType.MiniMapPopup)!.QuitStageButton.ScreenCenter.XY;
        // Two taps, one for each hint of this lesson: "from above" and "objectives".
        for (int hint = 0; hint < 2; hint++)
        {
            Rig.Rest(TimeSpan.FromSeconds(2));
            Rig.Taps(leave);
        }

        Assert.Equal(["MinimapTutorial"], Rig.Settle().FinishedLessons());
        // The same button, tapped once the lesson is over, does ask whether to leave. This shows
        // that the earlier taps were really aimed at it.
        Rig.Taps(InAStage.GiveUp);
        Rig.Sees(InAStage.GiveUpForGood);
    }

    /// <summary>The parrot used to explain a map that was no longer there, and never again.</summary>
    [Fact]
    public void WhoeverClosesTheMinimapBeforeItsLessonHasComeIsTaughtAtTheNextLook()
    {
        Lacks("MinimapTutorial").Start().EntersStage(Stage).Clicks(Rig.Sees(InAStage.MapButton).Centre);
        Rig.PlayUntil(() => Ui.IsVisible(ScreenType.MiniMapPopup));
        // Closed as soon as it is seen, before the dialog has come. The rest of a second then
        // gives a late dialog time to show itself.
        Ui.Hide(ScreenType.MiniMapPopup);
        Rig.Settle().Rest(TimeSpan.FromSeconds(1));
        Assert.Equal((false, false), (Rig.Get<TutorialService>().IsRunning, Ui.IsVisible(ScreenType.CharacterDialog)));

        Rig.Taps(InAStage.MapButton);

        Learns(["from above", "objectives"]);
    }

    [Fact]
    public void AFullBackpackAtTheExitShowsWhereSlotsAreSoldAndBuysNone()
    {
        Lacks("AutoTrashTutorial").Start().EntersStage(Stage);
        Rig.Cheat("item_add", ("itemDefinition", "item_HANDS_Club"), ("amount", 20));
        // Read after the clubs have been added and before the lesson points at the shop for slots,
        // so a slot bought on the way would show as a difference.
        int size = Rig.Models.Get<InventoryModel>().Size;
        Rig.Player.LeavesByExit();

        Learns(["Click the backpack", "Gems buy", "the cross", "close_btn"]);

        Assert.Equal(size, Rig.Models.Get<InventoryModel>().Size);
        Rig.Taps(Widget("Inventory", "close_btn"));
        Rig.Sees(Widget("InventoryWarningPopup"));
    }

    [Fact]
    public void StarvingIsExplainedOverTheDefeatWhichCanThenBeAnswered()
    {
        Rig.EditsRecord(player => player.buffs.Clear());
        // Hunger counts upwards, so setting it to its maximum makes her starve, and with only 3
        // health left the defeat is near.
        Lacks("StarvingTutorial").Start().EntersStage(Stage);
        (Character.Hunger.Current, Character.Health) = (Character.Hunger.Max, 3);

        Learns(["hungry", "cooked meal"]);

        // The defeat can be answered only if the lesson has let go of the screen, so this tap is a
        // check as well.
        Rig.Taps(InAStage.EndJourney);
    }

    [Fact]
    public void GearThatBreaksInABattleIsExplained()
    {
        Lacks("BreakingGearTutorial").Line.Edit("/map/stage", answer => answer.message_stage!.hazards.Clear());
        // The break is written into the answer to a kill, so it does not depend on how worn the
        // gear is or how long the fight lasts.
        Rig.Line.Edit("/encounter/killEnemy", answer => answer.message_item_change!.item!.durability = 0);
        Rig.Start().EntersStage(Stage);
        var enemy = Rig.World.Scenes.FindComponents<EnemyNpcBehaviour>()[0];
        // Puts the enemy one unit away from her, so that the battle need not wait for the two to
        // meet.
        enemy.Transform.Position = Rig.Castaway().Transform.Position + Vector3.UnitX;
        Rig.EntersBattle().Combat().AliveEnemies.ForEach(enemy => enemy.Health = 1);
        Rig.Fights();

        Learns(["wears it down", "broken", "Patch Kit"]);

        Rig.LeavesVictory();
    }

    [Fact]
    public void ThePartOfABlueprintIsExplained()
    {
        Lacks("FindBlueprintsTutorial").Line.Edit("/map/stage", answer =>
        {
            answer.message_stage!.enemies.Clear();
            answer.message_stage.hazards.Clear();
            // Turns all loot of the stage into a single blueprint part, so it does not matter what
            // the bush chosen below would have held.
            foreach (var loot in answer.message_stage!.pois.SelectMany(place => place.loot))
                loot.items.ForEach(item => (item.definition, item.count) = ("item_CONSUMABLE_BlueprintStingLance", 1));
        });
        Rig.Start().EntersStage(Stage);
        Rig.Player.Uses(Rig.Player.Places().First(place => place.StartsWith("poi_berryBush")));

        Learns(["blueprint", "all parts"]);
    }

    [Fact]
    public void TheFirstBattleWithAFriendWaitsForTheParrot()
    {
        Lacks("CoopCombatTutorial").Start().EntersStage(Stage);
        Ambush.BringPartner(Rig.Container, "FirstAid", "Thrust");
        // Recording starts before the battle does. The empty list further down then proves that no
        // action was begun before the parrot spoke.
        var actions = Rig.Record<CombatActionStarted>();
        Rig.Settle().IsAmbushedBy("enemy_crab").Taps(InABattle.Start);
        Rig.PlayUntil(() => Ui.IsVisible(ScreenType.CharacterDialog));
        Assert.Empty(actions);

        Learns(["Your friend waits"]);

        Rig.WinsBattle();
    }

    [Fact]
    public void AStageForTwoIsExplainedOnArrival()
    {
        Lacks("CoopStageTutorial").Start().EntersStage(Stage);
        // The flag is set on the loaded definition when she is already inside, and the lesson is
        // looked for only after the ambush has been won.
        Rig.Models.Get<StageModel>().Definition.CoopOnly = true;
        Rig.IsAmbushedBy("enemy_crab").WinsBattle();

        Learns(["only for two"]);

        Assert.Equal(["Player started coop challenge tutorial", "Player finished coop challenge tutorial"], Rig.TrackedSteps());
    }

    [Theory]
    [InlineData("InboxTutorial", 1)]
    [InlineData("BlueprintsTutorial", 2)]
    public void TheLessonsThatNothingStartsPlayWhenTheirSceneIsLoaded(string scene, int lines)
    {
        // No trigger is called: loading the scene alone must bring up the dialog. Obeys returns
        // the steps it took, so their count is the number of lines spoken.
        Rig.Start().World.Scenes.Load(scene);
        Rig.PlayUntil(() => Ui.IsVisible(ScreenType.CharacterDialog));

        Assert.Equal(lines, Rig.Player.Obeys(until: () => !Ui.IsVisible(ScreenType.CharacterDialog)).Count);
    }

    [Fact]
    public void ALessonThatAnotherPushesAsideCountsAsDoneAndLetsGoOfThePlayer()
    {
        // Only Lacks stores a name for Learns, and Learns accepts a single finished lesson. With
        // two missing, this test takes the lesson and reads the record itself.
        Lacks("TraderTutorial").HasNotHad("StarvingTutorial").Start();
        Rig.PlayUntil(() => Ui.IsVisible(ScreenType.CharacterDialog));

        Rig.Get<TutorialService>().TriggerStarvingTutorial();
        Rig.Settle();
        Assert.False(Ui.IsVisible(ScreenType.TutorialScreenMask));
        // The two steps are those of the starving lesson, as nothing of the trader's may be left
        // to follow.
        Assert.Equal(2, Rig.TakesLesson().Count);

        Assert.Equal(["TraderTutorial", "StarvingTutorial"], Rig.Settle().FinishedLessons());
    }

    [Fact]
    public void ALessonWhoseWordsHaveVanishedComesAgain()
    {
        Lacks("MinimapTutorial").Start().EntersStage(Stage);
        Rig.Taps(InAStage.MapButton);
        Rig.PlayUntil(() => Ui.IsVisible(ScreenType.CharacterDialog));
        // Takes the dialog away under the running lesson. Unlike a lesson pushed aside by another,
        // this one must stop without being put on record, so that the next look at the map starts
        // it again.
        Ui.HideAll(except: ScreenType.Hud);

        Rig.PlayUntil(() => !Rig.Get<TutorialService>().IsRunning);
        Assert.Empty(Rig.FinishedLessons());
        Rig.Taps(InAStage.MapButton);

        Rig.TakesLesson();
        Assert.Equal(["MinimapTutorial"], Rig.Settle().FinishedLessons());
    }

    [Fact]
    public void ARestartOfTheAppStartsNoLessonOnTheWayDown()
    {
        Rig.World.Scenes.Load(BasicInstaller.SceneName);
        Rig.PlayUntil(() => Rig.BusyWith != Rig.Starting && Rig.IsOnTheMap());

        // By now only the lessons are left of all that greets her here, and they wait until nothing is open.
        Rig.Step(26);
        // The open screen holds the waiting lessons back. When the restart clears it away, they
        // could find nothing open and begin, which is what must not happen.
        Ui.Show(ScreenType.Buffs);
        Rig.Settle();

        Rig.Get<SystemService>().RestartApp();
        Rig.PlayUntil(() => Rig.BusyWith == Rig.Starting);
        Rig.Settle();

        Assert.Empty(Rig.FinishedLessons());
        Assert.False(Rig.Get<TutorialService>().IsRunning);
    }

    [Fact]
    public void TheServerRemembersALessonEvenOneStoppedBeforeItsSceneHadCome()
    {
        Rig.Start();
        var tutorials = Rig.Get<TutorialService>();
        // Points the minimap's lesson at another scene. The record below holds "InboxTutorial", so
        // what is remembered is the name of the scene and not that of the trigger.
        tutorials.GetTriggerTutorials()!.MinimapTutorialScene = "InboxTutorial";

        tutorials.TriggerMinimapTutorial();
        tutorials.StopTriggerTutorial();
        // Stopping twice must do no harm: the record still holds the lesson once.
        tutorials.StopTriggerTutorial();
        Rig.Settle();

        Assert.Null(Rig.World.Scenes.Find("InboxTutorial"));
        Assert.False(Ui.IsVisible(ScreenType.CharacterDialog));
        Assert.Equal(["InboxTutorial"], Rig.FinishedLessons());
        // Asks again in a new session after logging in, so the answer cannot come from the memory
        // of the old one.
        Assert.True(Rig.Kill().LogIn().Get<TutorialService>().IsActiveOrCompleted("InboxTutorial"));
    }
}
