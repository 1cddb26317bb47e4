/*
 * Leaves stages by the exit, by giving up, by cheat and by falling, and checks what remains:
 * stars, water, level, health, the requests sent and the state in which the game lands. Some tests
 * tap as a player would, others call the stage service directly to act in the middle of a fade.
 * That fade, the LoadingTransition screen, is where repeated exits, lost connections and late
 * falls are tried. Fall brings the castaway down for the tests about the GameOver card.
 */
using ORV.SceneStates;
using static ORV.Objectives.StageObjective;
using static ORV.Tests.Element;
using static ORV.Tests.InAStage;

namespace ORV.Tests.Stages;

/// <summary>The ways out of a stage: the exit, giving up, and a fall.</summary>
public sealed class EndingTests : StageTest
{
    [Fact]
    public void GivingUpKeepsTheFindsBringsNoStarsAndTheNextVisitIsANewOne()
    {
        Rig.EntersStage(11);
        // Read before she leaves, since Stage is looked up again after the second entry and then
        // has the seed of the new visit.
        int seed = Stage.Seed;
        Player.Uses("poi_herbPatch");

        Player.GivesUpStage();

        Assert.Null(Rig.Models.Get<JourneyModel>().GetStageById(11));
        Assert.Single(Rig.Line.Paths, "/map/cancel");
        Rig.EntersStage(11);
        Assert.NotEqual(seed, Stage.Seed);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void TheExitAsksOnlyWhoeverHasLeftSomethingUndone()
    {
        Rig.EntersStage(PalmShore);

        // The lore is still to be found, so the exit asks. Cancelling must leave the stage
        // running, hence the check that no completion was sent.
        Player.Uses(Exit);
        Rig.Sees(Widget("Confirmation", "message").Saying("Find the lore"));
        Rig.Taps(Widget("Confirmation", "cancel_btn"));
        Assert.DoesNotContain("/map/complete", Rig.Line.Paths);

        // With the knowledge point empty and each goal met there is nothing left to ask about, and
        // the same exit leads straight to the result.
        Stage.KnowledgePoint!.Load = 0;
        Stage.Objectives.ForEach(goal => goal.Status = ObjectiveStatus.Successful);
        Player.Uses(Exit);
        Rig.Sees(Result.Saying("Stage complete!"));
    }

    [Fact]
    public void TestersFinishTheStageUnasked()
    {
        Rig.EntersStage(PalmShore);
        Rig.Get<CheatService>().AddCheatModuleToCharacter();

        Rig.Castaway().RequireComponent<CheatModule>().CompleteTheStageInstant();

        Rig.Sees(Result);
        Assert.Contains("/map/complete", Rig.Line.Paths);
    }

    /// <summary>Everybody tires of the way back through a place that has nothing left.</summary>
    [Fact]
    public void WhoHasWonAllStarsTakesThemAlongFromTheMap()
    {
        Rig.EntersStage(11);
        // The same two conditions that silence the exit turn the give-up button into "Finish
        // stage". Leaving this way keeps all 3 stars, whereas giving up an unfinished stage
        // records none.
        Stage.KnowledgePoint!.Load = 0;
        Stage.Objectives.ForEach(goal => goal.Status = ObjectiveStatus.Successful);

        Player.Taps(MapButton);
        Player.Taps(GiveUp.Saying("Finish stage"));
        Player.Taps(BackToMap);
        Player.Sees(OnTheMap.Water);

        Assert.Equal(3, Rig.Models.Get<JourneyModel>().GetStageById(11)!.Stars);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void TheExitIsTakenOnceHoweverOftenItIsAskedForOrCallsBack()
    {
        Rig.EntersStage(PalmShore);

        Stages.ExitStage();
        Stages.ExitStage();
        Rig.PlayUntil(() => Rig.Shows(ScreenType.LoadingTransition));
        // Kept from the first exit and called only after the stage has been entered again. A late
        // callback must neither complete nor close the new visit, so one completion is sent and a
        // current stage remains.
        var callBack = Rig.ViewOf<LoadingTransitionView>(ScreenType.LoadingTransition).TransitionDoneCallback!;
        Rig.Taps(BackToMap);
        Rig.EntersStage(PalmShore);
        callBack();
        Rig.Settle();

        Assert.Single(Rig.Line.Paths, "/map/complete");
        Assert.NotNull(Stages.GetCurrentStage());
    }

    [Fact]
    public void WithoutAConnectionTheStageGoesOnAndCanBeLeftLater()
    {
        Rig.EntersStage(PalmShore);
        Rig.Line.IsCut = true;
        // The client notices the cut only when it tries to send, so a harmless request is
        // published and the test waits until the game counts as offline. Otherwise the exit might
        // begin as if it were still connected.
        Rig.Broker.Pub(RequestMapping.questList());
        Rig.PlayUntil(() => !Rig.Get<IConnectionStatusService>().IsOnlineAndHasServerConnection());

        Stages.ExitStage();
        Rig.Rest(TimeSpan.FromSeconds(2));

        Assert.NotNull(Stages.GetCurrentStage());
        Assert.False(Rig.Shows(ScreenType.LoadingTransition));
        Rig.Line.IsCut = false;
        // Waits for the connection screen to go before playing on, and finishing must then work
        // although an exit was already tried in vain.
        Rig.SeesNo(Widget("Connect"));
        Player.FinishesStage();
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void AConnectionThatComesBackWhileTheScreenFadesLeavesTheExitUsable()
    {
        Rig.EntersStage(PalmShore);

        Stages.ExitStage();
        // The connection screen interrupts an exit that is under way. The stage must survive it,
        // and whatever keeps an exit from being taken twice must let the next attempt through.
        Rig.Get<UiService>().Show(ScreenType.Connect);
        Rig.SeesNo(Widget("Connect"));
        Assert.NotNull(Stages.GetCurrentStage());

        Player.FinishesStage();
    }

    [Fact]
    public void ABackpackThatIsTooFullIsSettledBeforeTheResult()
    {
        Rig.Cheat("item_add", ("itemDefinition", "item_HANDS_Club"), ("amount", 2));
        Rig.EntersStage(PalmShore);
        // Two clubs are carried in and twelve more arrive during the stage. The completion is held
        // back until the surplus has been traded, so the warning has to come before the request.
        Rig.Cheat("item_add", ("itemDefinition", "item_HANDS_Club"), ("amount", 12));

        Player.LeavesByExit();
        Rig.Sees(Widget("InventoryWarningPopup"));
        Assert.DoesNotContain("/map/complete", Rig.Line.Paths);
        Rig.Taps(Widget("InventoryWarningPopup", "trade_all_btn"));

        Rig.Sees(Result);
        Rig.AssertAgreesWithServer();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    public void TheMapCelebratesTheNewLevelOfAResultThatWasReadInSoManySeconds(int seconds)
    {
        Rig.EntersStage(PalmShore);
        int level = Character.Level;
        // Leaves her one point short of the next level: if 100 are required and she has 40, it
        // adds 59. Whatever experience the stage brings then lifts her by a level.
        Rig.Cheat("experience_add",
            ("amount", Rig.Get<CharacterService>().GetNextLevelRequiredExp(Character) - Character.CurrentExperience - 1));

        Player.LeavesByExit();
        Rig.Sees(Result);
        Rig.Rest(TimeSpan.FromSeconds(seconds));
        // The level must not be celebrated over the result, however long that is read. It appears
        // on the map, and after being tapped away it must not return within four seconds.
        Assert.False(Rig.Shows(ScreenType.LevelUp));

        Rig.Taps(BackToMap);
        Rig.Taps(NewLevel);
        Rig.Sees(OnTheMap.Water);
        Rig.Rest(TimeSpan.FromSeconds(4));
        Assert.False(Rig.Shows(ScreenType.LevelUp));
        Assert.Equal(level + 1, Character.Level);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void EachGettingUpCostsMoreAndEndingTheJourneyLeadsToTheMap()
    {
        // Taken before entering, because entry costs water too. The sum at the end is 3 for entry,
        // 3 for the first revival and 6 for the second, 12 in all.
        int water = Character.Water;
        Rig.EntersStage(PalmShore);

        foreach (int price in (int[])[3, 6])
        {
            Fall();
            Assert.Equal(price, Rig.Sees(Revive).Amount);
            Rig.Taps(Revive);
            Assert.Equal(Character.AttributeCurrent.MaxHitpoints, Character.Health);
        }

        Player.Uses("poi_palm");
        var pet = Character.EquippedPet!;
        // Nearly dead before the last fall, so that full health afterwards can only come from
        // ending the journey.
        pet.Health = 1;
        Fall();
        Rig.Taps(EndJourney);

        Assert.Equal(water - 3 - 3 - 6, Rig.Sees(OnTheMap.Water).Amount);
        Assert.Equal(pet.AttributeCurrent.MaxHitpoints, pet.Health);
        Rig.EntersStage(PalmShore);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WithoutWaterSheStaysDownAndThereIsAlwaysAWayOn()
    {
        Rig.EntersStage(PalmShore);
        // Set after entry, which has to be paid for. Tapping Revive now leads to the water offer,
        // and closing that must bring back the card. As the stage cannot be cancelled, the card
        // has no button for ending the journey.
        Character.Water = 0;
        Stage.Definition.IsCancelable = false;
        Fall();
        Rig.Taps(Revive);
        Rig.Taps(OnTheMap.CloseWater);
        Rig.Sees(Revive);
        Rig.SeesNo(EndJourney);

        // With revival switched off as well, the card must offer the end of the journey although
        // IsCancelable is still false, or she would be stuck. Hiding and showing the card makes it
        // read the changed definition.
        Stage.Definition.ReviveEnabled = false;
        Rig.Get<UiService>().Hide(ScreenType.GameOver);
        Rig.Get<UiService>().Show(ScreenType.GameOver);
        Rig.SeesNo(Revive);
        Rig.Taps(EndJourney);
        Rig.Sees(OnTheMap.Water);
    }

    /// <summary>The card of a fall comes over the ground to which she was just being sent.</summary>
    [Fact]
    public void AClickOnTheWayASecondAfterAFallIsNoAnswer()
    {
        Rig.EntersStage(PalmShore);
        var ground = Rig.World.ScreenSize * new Vector2(0.55f, 0.33f);
        Rig.Clicks(ground);
        Character.Health = 0;
        Rig.Broker.Pub(Character);
        Rig.Step(60);

        // Hits the same spot again, now covered by the card. If it counted as an answer, GameOver
        // would no longer be showing.
        Rig.Clicks(ground);

        Assert.True(Rig.Shows(ScreenType.GameOver));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverFallsWhileTheScreenFadesLivesToSeeTheNextStage(bool byExit)
    {
        Rig.EntersStage(PalmShore);
        // Clears the stage buffs and rebuilds their info, so that the health of 1 at the end does
        // not depend on them.
        Character.StageBuffs.Clear();
        Rig.Get<BuffService>().InitBuffInfo(Character);

        (byExit ? (Action)Stages.ExitStage : Stages.CancelStage)();
        Rig.PlayUntil(() => Rig.Shows(ScreenType.LoadingTransition));
        // She falls when the way out is already being taken, so no GameOver card is answered here.
        // Without a correction she would enter the next stage with 0 health.
        Character.Health = 0;
        Rig.Broker.Pub(Character);
        // Only the exit leads to a result that has to be tapped away. Cancelling returns to the
        // map by itself.
        if (byExit)
            Rig.Taps(BackToMap);

        Rig.EntersStage(PalmShore);
        Assert.Equal(1, Character.Health);
    }

    /// <summary>
    /// Without a refusal the exit ends in the camp. If either the request for the camp's stage or
    /// the one for its start is refused, she must land on the map with no current stage.
    /// </summary>
    [Theory]
    [InlineData(null, typeof(LevelState))]
    [InlineData("/map/stage", typeof(IslandMapState))]
    [InlineData("/map/start", typeof(IslandMapState))]
    public void AStageThatLeadsToTheCampFallsBackOnTheMap(string? refused, Type state)
    {
        Rig.EntersStage(PalmShore);
        var link = Rig.Get<ResourceLinkingService>().GetStageResourceLink(PalmShore)!;
        (link.GoToCampOnFinish, link.StoryStageProgress) = (true, 9000);
        if (refused is not null)
            Rig.Line.Refuse(refused, "island/stage/not_existing");

        Stages.ExitStage();
        Rig.PlayUntil(() => Rig.Get<StateMachine>().IsInTransition);
        Rig.Settle();

        Assert.IsType(state, Rig.Get<StateMachine>().CurrentState);
        Assert.Equal(refused is null ? IslandMapService.CampStageId : null, Stages.GetCurrentStage()?.Id);
        Assert.InRange(Character.StoryProgress, 9000, 9003);
        // Passes on an empty list, so the row without a refusal may log nothing, while any
        // unrelated error fails the test.
        Assert.All(Rig.TakeErrors(), error => Assert.Contains("not_existing", error));
    }

    [Fact]
    public void AStrangerWhoHasHelpedCanBeAskedToBeAFriend()
    {
        Rig.EntersStage(10);
        Rig.Get<CoopPartnerService>().PickupCoopPartner();
        // Emptied after the partner has joined, so that he counts as a stranger and the result
        // offers to add him.
        Rig.Models.Get<FriendListModel>().Friends.Clear();
        Stages.ExitStage();

        Rig.Sees(Result.Saying(Stage.CoopPartnerModel!.CharacterName));
        Rig.Taps(Widget("Result", "add_friend"));
        Rig.Taps(BackToMap);
        Rig.Settle();

        var request = Assert.Single(Rig.Line.Requests, request => request.Path == "/friend/request");
        Assert.Equal(Stage.CoopPartnerModel.Id, request.Read<Proto.Identifier>().id);
    }

    /// <summary>
    /// Setting the health tells nobody, so the character is published for the game to react. It
    /// returns once the card is visible, and callers may tap it at once.
    /// </summary>
    private void Fall()
    {
        Character.Health = 0;
        Rig.Broker.Pub(Character);
        Rig.Sees(Widget("GameOver"));
    }
}
