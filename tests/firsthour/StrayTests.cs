/*
 * Covers the stage with the lizard and the piglet, and the way from there to the pen in the camp.
 * A test skips to the stage, plays towards a tracked step or another condition, and may then step
 * in by hand with a detour, a look at the map or a killed session. The tracked steps are the
 * common measure of whether the lesson picks up again.
 */
using static ORV.Tests.FirstHour.Newcomer;
using static ORV.Tests.FirstHourVerbs;

namespace ORV.Tests.FirstHour;

public sealed class StrayTests
{
    /// <summary>
    /// Order matters, as the tests address steps by index: Steps[4] is step 05, the start of the
    /// fight, and Steps[5] is step 06, the click on the pet.
    /// </summary>
    internal static readonly string[] Steps =
    [
        "01 - Player started Pet tutorial stage", "02 - Player sees pet and enemy in distance", "03 - Starting pet cutscene",
        "04 - Cutscene ended", "05 - Player engaged enemy", "06 - Player clicked pet", "07 - Player is free to exit",
    ];

    [Fact]
    public void TheLizardIsBeatenThePigletIsWonAndASecondVisitEndsWithoutIt()
    {
        using var rig = Create().SkipsTo(Stray).Start();

        rig.PlaysTowards(Stray, until: () => rig.HasFinished(Stray));
        Assert.Equal(Steps, rig.TrackedSteps());
        Assert.Contains(rig.Get<PetService>().GetAllPetDefinitions(), rig.Get<PetService>().CanUnlock);

        // Empties the tracked steps and the paths, so that what follows speaks of the second visit
        // only.
        rig.Settle().Line.Forget();
        rig.PlaysTowards(Stray, until: () => rig.TrackedSteps().Contains(Steps[1]));
        Assert.DoesNotContain(rig.Get<GameObjectLookupService>().GetPOIs(), place => place.Name == "poi_firstPet");
        rig.PlaysTowards(Stray, until: () => rig.Line.Paths.Contains("/map/complete"));
        // Steps 01 to 05 only: without the piglet there is nothing to click, so 06 and 07 stay
        // away although the stage completes.
        Assert.Equal(Steps[..5], rig.TrackedSteps());
    }

    [Fact]
    public void WhoeverRunsStraightIntoTheLizardIsToldOfThePigletAfterTheBattle()
    {
        using var rig = Create().SkipsTo(Stray).Start();
        rig.PlaysTowards(Stray, until: () => rig.TrackedSteps().Contains(Steps[4]));

        rig.WinsBattle().Rest(TimeSpan.FromSeconds(1));

        Assert.StartsWith("Safe now.", rig.ViewOf<TooltipView>(ScreenType.Tooltip).Desctiption.Value);
    }

    /// <summary>The piglet opens the way out, and nothing else tells so.</summary>
    [Fact]
    public void AFirstLookAtTheMapLeavesTheHandOnThePiglet()
    {
        using var rig = Create().SkipsTo(Stray).Start();
        rig.PlaysTowards(Stray, until: () => rig.TrackedSteps().Contains(Steps[4]));
        rig.WinsBattle().PlayUntil(() => rig.Shows(ScreenType.TutorialClickHint));

        rig.Taps(InAStage.MapButton);
        rig.Taps(Element.Widget("MiniMapPopup", "close_btn"));

        rig.PlaysTowards(Stray, until: () => rig.TrackedSteps().Contains(Steps[5]));
    }

    /// <summary>It lay on half of the paw, which is what has to be clicked.</summary>
    [Fact]
    public void TheHandLeavesThePigletsButtonInSight()
    {
        using var rig = Create().SkipsTo(Stray).Start();
        rig.PlaysTowards(Stray, until: () => rig.TrackedSteps().Contains(Steps[4]));
        rig.WinsBattle();
        RectTransform? button = null;
        // The condition also fills the variable: it looks for an action button that is active in
        // the hierarchy and ends the play once there is one.
        rig.PlaysTowards(Stray, until: () => (button = rig.World.Scenes.FindComponents<UiSubviewActionbutton>()
            .Find(one => one.GameObject.ActiveInHierarchy)?.Transform as RectTransform) is not null);
        rig.Step(30);

        var finger = rig.ViewOf<TutorialClickHintView>(ScreenType.TutorialClickHint).PointerClickHint.Position.XY;
        // Measured in button heights from the button's centre: if it is 100 high, the finger must
        // be 50 to 80 away, near enough to point at it but off its middle.
        Assert.InRange(Vector2.Distance(finger, button!.ScreenRect.Center) / button.ScreenRect.Size.Y, 0.5f, 0.8f);
    }

    [Fact]
    public void WhoeverComesByAgainIsSorryForThePigletUntilItIsWon()
    {
        using var rig = Create().SkipsTo(Stray).Start();
        rig.PlaysTowards(Stray, until: () => rig.TrackedSteps().Contains(Steps[1]));
        rig.Player.WalksTo("poi_branch");
        rig.Player.WalksTo("SeenFromAfar");
        // Step 02 is tracked again when she passes a second time, as the piglet is not won yet.
        Assert.Equal([Steps[0], Steps[1], Steps[1]], rig.TrackedSteps());
        rig.PlaysTowards(Stray, until: () => rig.TrackedSteps().Contains(Steps[^1]));

        rig.Player.WalksTo("poi_branch");
        rig.Player.WalksTo("EnemyPOIPlacer");

        // Expands to 01, 02, 02 and then 03 to 07, eight entries in all, so the last walk past has
        // added nothing.
        Assert.Equal([Steps[0], Steps[1], .. Steps[1..]], rig.TrackedSteps());
    }

    [Fact]
    public void TheWayToThePenIsShownAgainAfterALookAtTheMapAndAnotherVisit()
    {
        using var rig = Create().SkipsTo(Stray).Start();
        rig.PlaysTowards(Stray, until: () => rig.HasFinished(Stray));
        rig.PlaysTowards(Camp, until: () => rig.TrackedSteps()[^1].StartsWith("08"));
        while (rig.Copes())
            rig.Step(20);

        rig.Taps(InAStage.MapButton);
        rig.Taps(Element.Widget("MiniMapPopup", "close_btn"));
        rig.Player.LeavesByExit();
        rig.PlayUntil(rig.IsOnTheMap);

        rig.PlaysTowards(Camp, until: () => rig.Models.Get<CharacterModel>().EquippedPet is not null);
        // One for each visit to the camp: the lesson begins again from its first step after she
        // has left.
        Assert.Equal(2, rig.TrackedSteps().Count(step => step.StartsWith("08")));
    }

    [Fact]
    public void WhoeverQuitsWithThePigletSummonedIsLedOnFromThere()
    {
        using var rig = Create().SkipsTo(Stray).Start();
        rig.PlaysTowards(Stray, until: () => rig.HasFinished(Stray));
        rig.PlaysTowards(Camp, until: () => rig.Get<PetService>().IsAnyPetSummoned());
        // The session is killed twice, here with the pet summoned and later with it equipped, so
        // the lesson has to resume from both states.
        rig.Settle().Kill().Start();

        rig.PlaysTowards(Camp, until: () => rig.Models.Get<CharacterModel>().EquippedPet is not null);
        rig.Settle().Kill().Start();

        rig.PlaysTowards(Camp, until: () => rig.FinishedLessons().Contains("CampPetTutorial"));
    }

    [Fact]
    public void WithoutTheLizardPenAndExitStandOpen()
    {
        using var rig = Create(assets: SceneWithout("Tutorial_PetStage", "PetTutorialLizard")).SkipsTo(Stray).Start();
        rig.PlaysTowards(Stray, until: () => rig.TrackedSteps().Count > 0);
        rig.Rest(TimeSpan.FromSeconds(4));

        rig.WaitsForStage().Player.Uses("poi_firstPet");
        rig.PlaysTowards(Stray, until: () => rig.HasFinished(Stray));

        // With no lizard in the scene the steps of the fight and the cutscene do not come, so the
        // start is the only one tracked, while the stage can still be finished.
        Assert.Equal(Steps[..1], rig.TrackedSteps());
    }
}
