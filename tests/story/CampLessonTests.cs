/*
 * Plays the lessons of the camp, and the map's lesson that sends the player there, and checks the
 * steps, the tracked events and the record they leave. Account changes and edits of the server's
 * answers are made before the rig starts, so that the game comes up with them. Learns or
 * Player.Obeys then follows the pointer, while AnswerWhatIsOpen clears the windows that come
 * between. Other tests break a lesson off, by leaving, by a restart or by a sabotaged wait, and
 * check that it comes again or lets go of the player.
 */
using System.Text.Json.Nodes;
using static ORV.Tests.Element;

namespace ORV.Tests.Story;

/// <summary>The lessons that lead through the camp, and the one that leads there.</summary>
public sealed class CampLessonTests : LessonTest
{
    private const int Camp = 1;

    /// <summary>
    /// Needed beside the service's IsRunning, as a lesson can have stopped while a window or the
    /// dialog still stands.
    /// </summary>
    private bool IsNothingOpen => !Ui.IsAnyScreenOrPopupOpen() && !Ui.IsVisible(ScreenType.CharacterDialog);

    [Fact]
    public void CharmsForAFirstPetLeadToItsSummoningAndOnToTheChests()
    {
        ComesHomeWithCharms(keys: 4);

        Learns(
            [
                "ground", "pets_btn", "charms enough", "equip_btn", "Click its picture", "learns in fights", "counts its", "rank",
                "close_btn", "Charms come in chests", "ground", "Mystery_btn", "first chest", "background_image",
                "open_keys_btn",
            ],
            AnswerWhatIsOpen);

        // Fewer steps are tracked than are taken: seven numbers for the fifteen steps above. Only
        // the first two characters are compared, so the text after the number is free to change.
        Assert.Equal(["08", "09", "10", "11", "12", "13", "14"], Rig.TrackedSteps().Select(step => step[..2]));
        Assert.Equal("pet_piglet", Character.EquippedPet?.Type);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhoeverHasNoKeysHasHadTheLessonWithoutTheChests()
    {
        ComesHomeWithCharms(keys: 0);
        // The lesson has to be seen running first. Otherwise the condition of the next line would
        // hold at once and nothing would be played.
        Rig.PlayUntil(() => Rig.Get<TutorialService>().IsRunning);
        Rig.Player.Obeys(until: () => !Rig.Get<TutorialService>().IsRunning, AnswerWhatIsOpen);
        Rig.Settle();

        Assert.Equal("pet_piglet", Character.EquippedPet?.Type);
        Assert.Equal(["CampPetTutorial"], Rig.FinishedLessons());
        Assert.False(Ui.IsVisible(ScreenType.TutorialClickHint));
    }

    /// <summary>While a popup covers the button that takes it along, the page can be closed.</summary>
    [Fact]
    public void WhoeverLeavesHerFirstPetBehindIsToldNothingOfItUntilTheNextVisit()
    {
        ComesHomeWithCharms(keys: 0);
        Rig.PlayUntil(() => Rig.Get<TutorialService>().IsRunning);
        Rig.Player.Obeys(until: () => Ui.IsVisible(ScreenType.SummonPet), AnswerWhatIsOpen);
        Rig.Taps(Widget("SummonPet", "confirm_btn"));
        // Hides the page through the service, as no pointer leads to its close button at this
        // moment. The pet has been summoned by then but not taken along.
        Ui.Hide(ScreenType.PetOverview);

        Rig.PlayUntil(() => !Rig.Get<TutorialService>().IsRunning);
        Rig.SeesNo(Widget("CharacterDialog"));
        Rig.Player.LeavesCamp();
        Rig.EntersStage(Camp);
        // The pet is hers by now and she has no keys, so the list lacks both "charms enough" and
        // the steps about the chests.
        Learns(["ground", "pets_btn", "equip_btn", "Click its picture", "learns in fights", "counts its", "rank", "close_btn"],
            AnswerWhatIsOpen);
    }

    [Fact]
    public void ThePageOfHerPetStaysOpenWhileHeExplainsIt()
    {
        ComesHomeWithCharms(keys: 0);
        Rig.PlayUntil(() => Rig.Get<TutorialService>().IsRunning);
        Rig.Player.Obeys(until: () => Character.EquippedPet is not null, AnswerWhatIsOpen);
        // The page must be seen closed once after the pet is equipped. Without this wait the next
        // Obeys could end on the old page instead of the one the lesson opens to explain.
        Rig.PlayUntil(() => !Ui.IsVisible(ScreenType.PetOverview));
        Rig.Player.Obeys(until: () => Ui.IsVisible(ScreenType.PetOverview), AnswerWhatIsOpen);
        Rig.Step(60);
        Rig.World.Input.PressKey(Key.Escape);
        Rig.Step(60);

        Assert.True(Ui.IsVisible(ScreenType.PetOverview));
    }

    /// <summary>The parrot spoke over them, and his words went with their card.</summary>
    [Fact]
    public void WhoeverComesBackForTheChestsReadsTheNewsFirst()
    {
        ComesHomeWithCharms(keys: 4);
        Rig.PlayUntil(() => Rig.Get<TutorialService>().IsRunning);
        Rig.Player.Obeys(until: () => Character.EquippedPet is not null, AnswerWhatIsOpen);
        // A new session with the pet already equipped has only the chests left to teach, which is
        // why the list below begins with "Charms come in chests".
        Rig.Settle().Kill().Start().EntersStage(Camp);
        Rig.PlayUntil(() => Rig.Get<TutorialService>().IsRunning);

        // Two seconds give the dialog the chance to come up over the news, so its absence means
        // something.
        Rig.Rest(TimeSpan.FromSeconds(2));
        Assert.Equal((true, false), (Ui.IsVisible(ScreenType.NewsFeedPopup), Ui.IsVisible(ScreenType.CharacterDialog)));

        Learns(["Charms come in chests", "ground", "Mystery_btn", "first chest", "background_image", "open_keys_btn"],
            AnswerWhatIsOpen);
    }

    [Fact]
    public void TheMapShowsTheFirstGateAndSendsThePlayerHomeWhateverTheErrandsDemand()
    {
        AsksForTooMuch();
        Lacks("IslandmapErrandTutorial").Start();

        Learns(["Click the gate", "click the red cross", "close"]);

        Assert.Equal(["01", "02", "03", "04", "05"], Rig.TrackedSteps().Select(step => step[..2]));
        // The player is still led on after the lesson. Exactly one more step, "map", must end in a
        // stage, and that stage must be the camp.
        Assert.Equal(["map"], Rig.Player.Obeys(until: () => Rig.Get<StateMachine>().CurrentState is SceneStates.LevelState));
        Assert.Equal(Camp, Rig.WaitsForStage().Get<StageService>().GetCurrentStage()!.Id);
    }

    /// <summary>The map used to stop at the gate with her, and nothing on it could be clicked.</summary>
    [Fact]
    public void WhoeverHasSetOutBeforeTheMapsLessonBeginsArrivesAndHasItLater()
    {
        Rig.KeepsThePeace().Start().Player.PicksStage(19);
        Rig.Taps(OnTheMap.StartStage);
        // Taking the lesson off the done list only now puts its trigger between the click on the
        // start button and the arrival.
        Rig.Models.Get<TriggerTutorialsModel>().DoneTriggerTutorials.Remove("IslandmapErrandTutorial");
        Rig.Get<TutorialService>().TriggerIslandmapErrandTutorial();

        Rig.WaitsForStage();

        Assert.False(Rig.Get<TutorialService>().IsRunning);
        Assert.Empty(Rig.FinishedLessons());
    }

    /// <summary>Its data comes late. The map used to leave the gate for it, and nothing in view could be clicked.</summary>
    [Theory]
    [InlineData(19)]
    [InlineData(Camp)]
    public void AStageThatWasClickedBeforeTheMapsLessonDoesNotOpenInTheMiddleOfIt(int stage)
    {
        // With the line held, the answer for the picked stage cannot come in. It is let through
        // only once the dialog is up, so the data arrives in the middle of the lesson.
        Rig.KeepsThePeace().Start().Line.IsHeld = true;
        Rig.Player.PicksStage(stage);
        Rig.Models.Get<TriggerTutorialsModel>().DoneTriggerTutorials.Remove("IslandmapErrandTutorial");
        Rig.Get<TutorialService>().TriggerIslandmapErrandTutorial();
        Rig.PlayUntil(() => Ui.IsVisible(ScreenType.CharacterDialog));

        Rig.Line.IsHeld = false;
        Rig.TakesLesson();

        Assert.Equal(["IslandmapErrandTutorial"], Rig.Settle().FinishedLessons());
    }

    [Fact]
    public void TheCampLeadsToTheErrandsWhateverTheyDemand()
    {
        AsksForTooMuch();
        Lacks("CampErrandTutorial").Start().EntersStage(Camp);

        Learns(["with a list", "ground", "friend_errands_btn", "Deliver the goods"]);

        // The numbers go on from the map's lesson, which ends with 05. They overlap those of the
        // pet's lesson, 08 to 14, so a number alone does not tell which lesson it belongs to.
        Assert.Equal(["06", "07", "08", "09", "10", "11"], Rig.TrackedSteps().Select(step => step[..2]));
        Assert.True(Ui.IsVisible(ScreenType.FriendErrands));
    }

    [Fact]
    public void ALessonThatIsLeftInTheMiddleIsNotOnRecordAndComesAgain()
    {
        Lacks("CampErrandTutorial").Start().EntersStage(Camp);
        Rig.PlayUntil(() => Rig.Get<TutorialService>().IsRunning);
        // This lesson tracks 06 to 11, so stopping at 07 leaves it well before its end.
        Rig.Player.Obeys(until: () => Rig.TrackedSteps().Exists(step => step.StartsWith("07")), AnswerWhatIsOpen);

        Rig.Player.LeavesCamp();
        Rig.Settle();
        Assert.Equal((false, false), (Rig.Get<TutorialService>().IsRunning, Ui.IsVisible(ScreenType.TutorialClickHint)));
        Assert.Empty(Rig.FinishedLessons());

        Rig.EntersStage(Camp);
        Learns(["with a list", "ground", "friend_errands_btn", "Deliver the goods"]);
    }

    /// <summary>One more wait fails at each try, and the lesson is given again, until it has none left.</summary>
    [Theory]
    [InlineData("CampPetTutorial")]
    [InlineData("CampErrandTutorial")]
    [InlineData("TraderTutorial")]
    [InlineData("IslandmapErrandTutorial")]
    public void WhicheverWaitOfALessonFailsThePlayerIsFree(string lesson)
    {
        Rig.ChangesAccount(state => state["mystery_keys"] = 120).KeepsThePeace().Start();
        // The camp's lessons are told by their names and need the camp; the other two are played
        // on the map.
        if (lesson.StartsWith("Camp"))
            Rig.EntersStage(Camp);
        using var saboteur = new Saboteur();
        do
        {
            var service = Rig.Get<TutorialService>();
            Rig.Models.Get<TriggerTutorialsModel>().DoneTriggerTutorials.Remove(lesson);
            // The trigger is found by name, so each name in the test data needs a public method to
            // match: "TraderTutorial" calls TriggerTraderTutorial. A name without one fails here
            // with a null reference.
            typeof(TutorialService).GetMethod($"Trigger{lesson}")!.Invoke(service, []);
            try
            {
                Rig.Player.Obeys(until: () => !service.IsRunning && IsNothingOpen, () => Rig.Copes());
            }
            catch (PlayFault fault)
            {
                // Names the wait that was struck last, without which the fault would not tell
                // which round of the loop had failed.
                throw new PlayFault($"Held after {saboteur.LastStrike}: {fault.Message}", fault);
            }

            // Controls that are not registered count as free; only a registered object that is
            // switched off fails.
            Assert.True(Rig.Get<FlowService>().GetReference("PlayerControls")?.ActiveSelf ?? true, saboteur.LastStrike);
        }
        while (saboteur.StrikesAgain());
    }

    [Fact]
    public void TheFirstBuildingIsPutOnRecordWithoutAWord()
    {
        Lacks("JobBuildingTutorial").Start().EntersStage(Camp);
        Rig.Player.WalksTo("building_t1_expeditioncamp", AnswerWhatIsOpen);
        Rig.Taps(Widget("BuildingHud", "build_btn"));
        Rig.Taps(Widget("BuildPopup", "build_btn"));
        Rig.Settle();

        Assert.Equal(["JobBuildingTutorial"], Rig.FinishedLessons());
        Assert.False(Ui.IsLoaded(ScreenType.CharacterDialog));
    }

    /// <summary>
    /// Raises the first demand of every errand to 999 in each answer to the list request, not just
    /// the first, so that fetching the list again makes no errand easier. A slot without an offer
    /// would throw here.
    /// </summary>
    private void AsksForTooMuch() => Rig.Line.Edit(
        "/errandtrader/list",
        answer => answer.message_errand_trader!.errand_slots.ForEach(slot => slot.offer!.first_demand!.count = 999),
        times: int.MaxValue);

    private void ComesHomeWithCharms(int keys)
    {
        Rig.ChangesAccount(state =>
        {
            (state["pets"], state["mystery_keys"]) = (new JsonArray(), keys);
            // Goes together with the emptied list of pets, or the account would name an equipped
            // pet that she does not own.
            state.Remove("equipped_pet");
            // Single insists on exactly one purse of this type and throws if the account has none
            // or two.
            state["currencies"]!.AsArray().Single(purse => (string?)purse!["type"] == "shards_piglet")!["amount"] = 10;
        });
        Lacks("CampPetTutorial").Start().EntersStage(Camp);
    }

    /// <summary>
    /// Deals with one window per call, the first that is open in this order, and does nothing if
    /// none is. Callers hand it over as what to do when no step is pointed at, so a second window
    /// is left to the next call.
    /// </summary>
    private void AnswerWhatIsOpen()
    {
        if (Ui.IsVisible(ScreenType.NewsFeedPopup))
            Rig.Taps(Widget("NewsFeedPopup", "close_btn"));
        else if (Ui.IsVisible(ScreenType.PetTutorial))
            Rig.Taps(Widget("PetTutorial", "ok_btn"));
        else if (Ui.IsVisible(ScreenType.SummonPet))
            Rig.Taps(Widget("SummonPet", "confirm_btn"));
        else if (Ui.IsVisible(ScreenType.UnlockPet))
            Rig.Taps(Widget("UnlockPet", "confirm_btn"));
        else if (Rig.Player.Look(InTheShop.ChestDone) is not null)
            Rig.Taps(InTheShop.ChestDone);
    }
}
