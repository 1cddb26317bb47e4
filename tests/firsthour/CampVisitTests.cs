/*
 * Plays the camp lesson of the first hour and compares the tracked steps with the list in Steps. A
 * typical test skips to the camp, lets PlaysTowards play on until a condition holds, disturbs the
 * lesson there (a restart, a refusal, a cut line, a lost item) and then plays on to
 * HasFinished(Camp). The condition is evaluated again and again during play, so several tests also
 * make their checks inside it. StepsInCamp narrows the tracked steps down to this lesson, and
 * AssertAgreesWithServer compares the game with the server at the end of some tests.
 */
using System.Text.Json.Nodes;
using ORV.Msgs.ActionButtons;
using static ORV.Tests.FirstHour.Newcomer;
using static ORV.Tests.FirstHourVerbs;

namespace ORV.Tests.FirstHour;

public sealed class CampVisitTests
{
    /// <summary>
    /// The order counts, since tests compare the list as a sequence, and a full visit tracks the
    /// item detail popup twice. Steps[..1] is the entry alone, which is what a visit that is called
    /// off leaves behind.
    /// </summary>
    internal static readonly string[] Steps =
    [
        "Tutorial Camp: Entering Camp", "Tutorial Camp - Didarura Introduction finished", "Tutorial Camp - Branches collected",
        "Tutorial Camp - Liana collected", "Tutorial Camp - Workbench Building hud open",
        "Tutorial Camp - Workbench crafting view open", "Tutorial Camp - Workbench item detail popup open",
        "Tutorial Camp - Workbench item detail popup open", "Tutorial Camp - Fishing rod crafted",
        "Tutorial Camp - Closed workbench crafting view", "Tutorial Camp - Player caught a fish",
        "Tutorial Camp - Stone collected", "Tutorial Camp - Fireplace built", "Tutorial Camp - Stocking Fish crafted",
        "Tutorial Camp - Reached Exit",
    ];

    [Fact]
    public void TheParrotLeadsFromTheBranchesToTheExitAndLeavesThePlayerFed()
    {
        using var rig = Create().SkipsTo(Camp).Start();
        // Sorted and free of duplicates: however often a value is seen, the set ends as the
        // distinct levels in rising order.
        SortedSet<float> hunger = [];

        rig.PlaysTowards(Camp, until: () =>
        {
            hunger.Add(rig.Models.Get<CharacterModel>().Hunger.Current);
            // Checked at each call: the building button must not be in sight while cooking can be
            // clicked.
            Assert.False(rig.Player.Look(InTheCamp.Build) is not null && rig.Player.Look(InTheCamp.Cook) is { IsEnabled: true });
            return rig.HasFinished(Camp);
        });

        // Each work makes her a little hungrier, until the meal is welcome.
        Assert.Equal([0, 10, 20, 30, 40, 50, 60], hunger);
        Assert.Equal(Steps, StepsInCamp(rig));
        Assert.Equal(1000, rig.Progress());
        Assert.True(rig.Models.Get<CharacterModel>().Hunger.HasFoodBuff);
        rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhoeverQuitsWithTheFireBuiltGoesOnToCooking()
    {
        const string Built = "Tutorial Camp - Fireplace built";
        using var rig = Create().SkipsTo(Camp).Start();
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps().Contains(Built));
        rig.Settle().Quit().Line.Forget();

        rig.Start().PlaysTowards(Camp, until: () => rig.HasFinished(Camp));

        // The fire already stands after the restart, so its step must be absent and the other 14
        // of the 15 must be there in order.
        Assert.Equal(Steps.Where(step => step != Built), StepsInCamp(rig));
    }

    /// <summary>The new recipes come first, in the workbench's list, and push the rod out of the first pair.</summary>
    [Fact]
    public void WhoeverLearnsToWeaveAndQuitsStillFindsTheRod()
    {
        // Level, experience and plant knowledge are raised first, so that the learning below is
        // accepted; Assert.True makes sure that it was.
        using var rig = Create().SkipsTo(Camp).ChangesAccount(state =>
        {
            (state["level"], state["experience"]) = (2, 100);
            state["knowledge"]!["plant"] = 2;
        });
        rig.LogIn();
        Assert.True(rig.Send(RequestMapping.characterLearn(new() { type = "skill_t1_weaving" })));
        rig.Kill().Line.Forget();

        rig.Start().PlaysTowards(Camp, until: () => rig.HasFinished(Camp));

        Assert.Equal(Steps, StepsInCamp(rig));
    }

    [Fact]
    public void WithoutAFishThePlayerIsLedOutOfTheRecipeAndOn()
    {
        using var rig = Create().SkipsTo(Camp).Start();
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps().Contains("Tutorial Camp - Stone collected"));
        // Takes the fish out of the game's own model without a request to the server; no agreement
        // with the server is checked afterwards.
        rig.Models.Get<InventoryModel>().Items.RemoveAll(item => item.ItemDefinition.Type == "item_MATERIAL_RawFish");

        rig.PlaysTowards(Camp, until: () => rig.HasFinished(Camp));

        // One step names the Stocking Fish, so 14 remain, the exit among them.
        Assert.Equal(Steps.Where(step => !step.Contains("Stocking Fish")), StepsInCamp(rig));
    }

    /// <summary>The game shows at once what she does. A grey button used to be all that could be clicked afterwards.</summary>
    [Theory]
    [InlineData("Tutorial Camp: Entering Camp", "/encounter/usePoi", "stage/poi/empty")]
    [InlineData("Tutorial Camp: Entering Camp", "/encounter/usePoi", "404")]
    [InlineData("Tutorial Camp - Branches collected", "/encounter/usePoi", "stage/poi/empty")]
    [InlineData("Tutorial Camp - Player caught a fish", "/encounter/usePoi", "stage/poi/empty")]
    [InlineData("Tutorial Camp - Stone collected", "/camp/upgrade", "inventory/remove/not_present")]
    public void WhatTheServerRefusesIsDoneAnew(string after, string path, string refusal)
    {
        using var rig = Create().SkipsTo(Camp).Start();
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps().Contains(after));
        List<string> errors = [];
        // A refusal that reads as a number becomes a bare HTTP answer, so "404" arrives as status
        // 404. Other texts, such as "stage/poi/empty", go to Refuse as they are.
        if (int.TryParse(refusal, out int status))
            rig.Line.Replace(path, _ => new HttpResponse(status, refusal, null));
        else
            rig.Line.Refuse(path, refusal);
        // The assignment inside the condition keeps the errors of the call that ended the wait,
        // for the check further down.
        rig.PlaysTowards(Camp, until: () => (errors = rig.TakeErrors()).Count > 0);

        rig.PlaysTowards(Camp, until: () => rig.HasFinished(Camp));

        Assert.Contains(refusal, Assert.Single(errors));
        // Although one piece of work had to be done twice, no step may be missing or tracked a
        // second time.
        Assert.Equal(Steps, StepsInCamp(rig));
        rig.AssertAgreesWithServer();
    }

    /// <summary>The parrot waits for the answer, and her hands are tied meanwhile.</summary>
    [Fact]
    public void WhoeverLosesTheLineIsToldWhatTheLessonWaitsFor()
    {
        using var rig = Create().SkipsTo(Camp).Start();
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps().Contains("Tutorial Camp: Entering Camp"));

        rig.Line.IsCut = true;
        rig.PlaysTowards(Camp, until: () => rig.Shows(ScreenType.Connect));

        // Nothing is restarted here: the same session has to play on once the line is back.
        rig.Line.IsCut = false;
        rig.PlaysTowards(Camp, until: () => rig.HasFinished(Camp));
        rig.AssertAgreesWithServer();
    }

    /// <summary>As when she arrives at the pool and casts by herself, and the player clicks, too.</summary>
    [Fact]
    public void TwoCastsInOneFrameCountAsTwo()
    {
        using var rig = Create().SkipsTo(Camp).Start();
        bool isRepeated = false;
        rig.Broker.Sub<ButtonPressed<UiDataActionbutton>>(press =>
        {
            if (isRepeated || press.Data.Behaviour.Location?.Name != "poi_smallfishingspot")
                return;

            // Set before Pub, because the repeated press comes back to this handler and would
            // otherwise be repeated without end.
            isRepeated = true;
            rig.Broker.Pub(press);
        });

        rig.PlaysTowards(Camp, until: () => rig.HasFinished(Camp));

        // Without this the test would also pass if no press ever matched the fishing spot and
        // nothing was repeated.
        Assert.True(isRepeated);
        Assert.Equal(Steps, StepsInCamp(rig));
    }

    [Fact]
    public void TheYardIsShutUntilTheFishAreCaughtAndTheParrotSaysWhy()
    {
        using var rig = Create().SkipsTo(Camp).Start();
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps().Contains("Tutorial Camp - Didarura Introduction finished"));

        rig.Player.WalksTo("Trigger1");

        rig.Sees(Element.Widget("CharacterDialog").Saying("Sightseeing"));
        // The wall has to block pathfinding at its own position, not just stand in the scene.
        Assert.True(rig.Get<PathfindingService>().IsCollision(GameObject.Find("BlockingWall")!.Transform.Position.XZ));
        rig.SeesNo(InAStage.MapButton);
    }

    [Fact]
    public void OnceTheRodIsMadeTheBenchIsHersAndBuildingSitesTellWhatTheyNeed()
    {
        using var rig = Create().SkipsTo(Camp).Start();
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps().Contains("Tutorial Camp - Fishing rod crafted"));
        rig.Taps(Element.Widget("WorkbenchCraftingView", "overview_btn"));
        rig.Sees(Element.Widget("RecipeOverview"));

        // Play goes on from the overview just opened, so this also shows that straying from the
        // lesson does not halt it.
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps().Contains("Tutorial Camp - Stone collected"));
        rig.Player.WalksTo("building_t1_shelter");
        rig.Taps(Element.Widget("BuildingHud", "info_btn"));
        rig.Sees(Element.Widget("BuildPopup"));
    }

    /// <summary>It used to be taken away while the parrot spoke of it.</summary>
    [Fact]
    public void TheParrotSpeaksOfTheStonesButtonWhenItIsThere()
    {
        using var rig = Create().SkipsTo(Camp).Start();

        rig.PlaysTowards(Camp, until: () => rig.Player.Look(Element.Widget("CharacterDialog").Saying("Stones.")) is not null);

        // Exactly one action button may be active while the parrot says this; none fails as well
        // as two.
        Assert.Single(rig.World.Scenes.FindComponents<UiSubviewActionbutton>(), button => button.IsActiveAndEnabled);
    }

    [Fact]
    public void ANewLevelCanBeAnsweredWhileTheMaskIsUp()
    {
        using var rig = Create().SkipsTo(Camp).Start();
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps().Contains("Tutorial Camp - Workbench Building hud open"));

        // Opens the screen directly, with no experience gained, while the lesson waits for the tap
        // on Craft.
        rig.Get<UiService>().Show(ScreenType.LevelUp);
        rig.Taps(InAStage.NewLevel);

        rig.Taps(InTheCamp.Craft);
        // The wait is a PlayUntil, not a PlaysTowards, so the tap above has to be what opens the
        // crafting view.
        rig.PlayUntil(() => rig.TrackedSteps().Contains("Tutorial Camp - Workbench crafting view open"));
    }

    [Theory]
    [InlineData(78)]
    [InlineData(76)]
    public void ANewLevelIsNotTalkedOver(int experience)
    {
        using var rig = Create().SkipsTo(Camp).ChangesAccount(state => state["experience"] = experience).Start();
        bool isCelebrated = false;

        rig.PlaysTowards(Camp, until: () =>
        {
            // Lingers five seconds over a dialog, so that a level-up shown on top of the parrot's
            // words is caught by the assertion below.
            if (rig.Shows(ScreenType.CharacterDialog))
                rig.Rest(TimeSpan.FromSeconds(5));
            // Once true it stays true, so a screen that has been closed again still counts.
            isCelebrated |= rig.Shows(ScreenType.LevelUp);
            Assert.False(rig.Shows(ScreenType.LevelUp) && rig.Shows(ScreenType.CharacterDialog));
            return rig.TrackedSteps().Contains("Tutorial Camp - Workbench Building hud open");
        });

        // Proves that a level was gained at all; otherwise the ban on both screens at once would
        // hold for nothing.
        Assert.True(isCelebrated);
    }

    /// <summary>Whoever fights all that crawls on the first beach arrives with it.</summary>
    [Fact]
    public void ANewLevelFromTheFirstBeachIsReadBeforeTheGreeting()
    {
        // The opening is played here instead of skipped, with the experience set beforehand, so
        // that the new level is gained before the camp's greeting.
        using var rig = Create().LogIn().Kill().ChangesAccount(state => state["experience"] = 30).PlaysOpening();
        bool isCelebrated = false;

        rig.PlaysTowards(Camp, until: () =>
        {
            // Noted before the early return, because the level-up has to be seen while no dialog
            // is up yet.
            isCelebrated |= rig.Shows(ScreenType.LevelUp);
            if (!rig.Shows(ScreenType.CharacterDialog))
                return false;

            rig.Rest(TimeSpan.FromSeconds(5));
            Assert.False(rig.Shows(ScreenType.LevelUp));
            return true;
        });

        Assert.True(isCelebrated);
    }

    /// <summary>He used to send her off while she read, and to stand on what the skill costs.</summary>
    [Fact]
    public void TheParrotHoldsHisTongueWhileTheSkillOfTheNewLevelIsLookedAt()
    {
        using var rig = Create().SkipsTo(Camp).ChangesAccount(state => state["experience"] = 65).Start();
        var words = Element.Widget("CharacterDialog");
        rig.PlaysTowards(Camp, until: () => rig.Shows(ScreenType.LevelUp));

        rig.Taps(Element.Widget("LevelUp", "btn_learn"));
        rig.Sees(Element.Widget("SkillsPopup"));
        rig.Step(300);
        rig.SeesNo(words);

        rig.Taps(Element.Widget("SkillsPopup", "close_btn"));
        // The withheld words must come once the popup is closed; otherwise the silence could just
        // as well be a lesson that has stalled.
        rig.Sees(words.Saying("Raw is for gulls"));
    }

    [Fact]
    public void NothingCanBeSoldOrBoughtFromTheBackpackBeforeSheIsOnTheMapAgain()
    {
        using var rig = Create().SkipsTo(Camp).Start();

        rig.PlaysTowards(Camp, until: () => rig.Shows(ScreenType.Inventory) && rig.Shows(ScreenType.ItemDetailPopup));

        // The main button shows that the popup is up and filled, so the sell button is missing for
        // a reason of its own.
        rig.Sees(Element.Widget("ItemDetailPopup", "main_btn"));
        rig.SeesNo(Element.Widget("ItemDetailPopup", "sell_btn"));
        rig.SeesNo(Element.Widget("Inventory", "inventory_buy_slots"));

        rig.Settle().Quit().Start();
        // Needs a backpack that is not empty after the restart. The popup opened for this item
        // must now offer the sale.
        var item = rig.Models.Get<InventoryModel>().Items[0];
        var details = rig.Open<ItemDetailPopup>(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(item, showButtons: true));
        Assert.True(details.SellItemButton.GameObject.ActiveInHierarchy);
    }

    [Fact]
    public void WithoutItsStonesTheVisitIsCalledOffAndTheWayOutIsOpen()
    {
        // The scene comes without the stones that the lesson needs. The visit must still count as
        // finished, with nothing tracked beyond the entry.
        using var rig = Create(assets: SceneWithout("Camp", "TutorialPOIStone")).SkipsTo(Camp).Start();

        rig.PlaysTowards(Camp, until: () => rig.HasFinished(Camp));

        Assert.Equal(Steps[..1], StepsInCamp(rig));
    }

    [Fact]
    public void WhoeverCannotFishFindsTheWayOutOpen()
    {
        // With an empty list of skills she cannot fish, and the visit ends like the one without
        // stones.
        using var rig = Create().SkipsTo(Camp)
            .ChangesAccount(state => state["skills"] = new JsonArray()).Start();

        rig.PlaysTowards(Camp, until: () => rig.HasFinished(Camp));

        Assert.Equal(Steps[..1], StepsInCamp(rig));
    }

    /// <summary>
    /// The prefix stops before the punctuation, because the entry is written with a colon and the
    /// other steps with a dash. Order and repeats are kept.
    /// </summary>
    private static IEnumerable<string> StepsInCamp(Rig rig) => rig.TrackedSteps().Where(step => step.StartsWith("Tutorial Camp"));
}
