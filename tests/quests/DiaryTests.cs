/*
 * Plays the quest diary through taps on a rig, which joins a game to its own server, and checks
 * what the screens and models show afterwards. Each test builds its own rig, so nothing carries
 * over from one to the next. The diary has to be open before ClaimTheRest is called, since that
 * helper taps inside it. Three claimed quests bring a chapter to its own reward, which the tests
 * then claim with one more tap. Where timing matters, the rig's line holds the claim back so that
 * a test can act while it is pending.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Quests;

/// <summary>The diary, played by clicks.</summary>
public sealed class DiaryTests
{
    /// <summary>
    /// The cheats come before Kill and Start, so the game that opens the diary has loaded their
    /// results from the server. Here the chapter's reward leads on to chapter 4, while the test
    /// below gets no such head start and stays at 3.
    /// </summary>
    [Fact]
    public void AClaimWritesItsEntryAndTheChaptersRewardTurnsThePage()
    {
        using var rig = new Rig().LogIn();
        rig.Cheat("level_up", ("amount", 4));
        rig.Cheat("item_add", ("itemDefinition", "item_MATERIAL_IronOre"), ("amount", 5));
        rig.Kill().Start().Taps(InAStage.NewLevel);
        rig.Taps(InTheDiary.Opener);
        // Without this check, finding the entry after the claim would not prove that the claim
        // wrote it.
        rig.SeesNo(Entry("Oru"));
        Assert.True(rig.Get<FlowService>().GetReference("QuestDiaryClaimButton")!.ActiveInHierarchy);

        rig.Taps(InTheDiary.Claim);
        rig.Sees(Entry("Oru"));
        Assert.False(rig.Sees(InTheDiary.Claim).IsEnabled);
        // One quest was claimed above and two follow here, which makes three, so the next tap on
        // the claim button is for the chapter itself.
        ClaimTheRest(rig, quests: 2);
        rig.Taps(InTheDiary.Claim);

        rig.Sees(InTheDiary.Chapter.Saying("4"));
        Assert.False(rig.Sees(InTheDiary.Next).IsEnabled);
        rig.Taps(InTheDiary.Previous);
        rig.Sees(InTheDiary.Chapter.Saying("3"));
        rig.SeesNo(InTheDiary.Claim);
        rig.AssertAgreesWithServer();
    }

    [Fact]
    public void AChapterWhoseSequelMustWaitIsNotPaidTwice()
    {
        using var rig = new Rig().Start();
        rig.Taps(InTheDiary.Opener);
        // All three quests go through the helper, so the tap after it claims the chapter's reward.
        ClaimTheRest(rig, quests: 3);

        rig.Taps(InTheDiary.Claim);

        // The chapter shown is still 3, so the missing button is what keeps its reward from being
        // claimed again.
        rig.SeesNo(InTheDiary.Claim);
        rig.Sees(InTheDiary.Chapter.Saying("3"));
    }

    [Fact]
    public void ALongStoryShowsItsNewestEntryAndCutsNoneAtTheTop()
    {
        using var rig = new Rig().Start();
        rig.Taps(InTheDiary.Opener);
        ClaimTheRest(rig, quests: 3);
        rig.Step(2);

        // Page and entries are both measured on the screen, with Y growing upwards, so their edges
        // can be compared directly. The first entry is the oldest and the last the newest.
        var story = rig.ViewOf<DiaryView>(ScreenType.Diary).DiaryEntryScrollPanel;
        var page = story.GetComponentInParent<ScrollArea>()!.Viewport!.ScreenRect;
        var entries = story.GetComponentsInChildren<DiaryChapterEntryView>()
            .ConvertAll(it => ((RectTransform)it.Transform).ScreenRect);
        // A story that fits would pass the two checks below without any scrolling, so it has to
        // reach beyond the top first.
        Assert.True(entries[0].Max.Y > page.Max.Y, "The story fits on the page.");
        Assert.True(entries[^1].Min.Y >= page.Min.Y);
        // An entry is cut when its lower edge is below the page's top and its upper edge above it.
        // With the top at 100, an entry from 90 to 110 is cut, while one from 100 to 120 is wholly
        // hidden and allowed.
        Assert.DoesNotContain(entries, entry => entry.Min.Y < page.Max.Y && entry.Max.Y > page.Max.Y);
    }

    [Fact]
    public void AnUnfinishedQuestLeadsToTheSearchWhichCountsAsTheQuestDoes()
    {
        using var rig = new Rig().Start();
        rig.Taps(InTheDiary.Opener);
        rig.Taps(Widget("Diary", "normal_btn", "locked"));
        rig.Sees(Widget("Tooltip").Saying("First the task"));
        rig.Taps(Widget("Diary", "search_btn"));
        rig.Settle();

        var sought = rig.ViewOf<ItemSearchView>(ScreenType.ItemSearch).LookingForItem;
        Assert.Equal(("7", "12"), (sought.AmountText.Value, sought.RequiredText.Value));

        // The search stays open and the object fetched before is read again, so its count has to
        // follow the quest from 7 to 12.
        rig.Cheat("qlcmc");
        Assert.Equal("12", sought.AmountText.Value);
    }

    [Fact]
    public void TheQuestToFeedAPetLeadsWhoeverHasNoneToThePenOfTheFirst()
    {
        // The account is changed before Start, so the game loads with this quest as the current
        // one.
        using var rig = new Rig().ChangesAccount(state =>
            (state["questline"]!["type"], state["questline"]!["current_quest"], state["questline"]!["current_quest_progress"])
                = ("questline_jungle", 1, 0)).Start();
        rig.Models.Get<JourneyModel>().VisitedStages.RemoveAll(stage => stage.StageDefinition == IslandMapService.PetStageId);
        rig.Taps(InTheDiary.Opener);
        rig.SeesNo(Widget("Diary", "search_btn"));

        // The pets are what decides here: with them the search button was missing, and without
        // them it has to appear. Closing and opening the diary makes it look at the stable anew.
        rig.Models.Get<PetStableModel>().Pets.Clear();
        rig.Taps(Widget("Diary", "close_btn"));
        rig.Taps(InTheDiary.Opener);
        rig.Taps(Widget("Diary", "search_btn"));

        rig.Sees(Widget("ItemSearch", "explore").Saying("The Stray"));
    }

    [Fact]
    public void AClaimIsOfferedAgainOnceItIsRefusedAndNoSooner()
    {
        using var rig = new Rig().Start();
        rig.Cheat("qlcmc");
        rig.Taps(InTheDiary.Opener);
        // The refusal is good for one request, so the second claim below reaches the server.
        rig.Line.Refuse("/quest/claimQuestlineQuest", "questline/claim/goal_not_reached");
        rig.Line.IsHeld = true;

        rig.Taps(InTheDiary.Claim);
        // Tapping the tab while the claim is held must not bring the button back to life.
        rig.Taps(Widget("Diary", "diary_tab"));
        Assert.False(rig.Sees(InTheDiary.Claim).IsEnabled);
        rig.Line.IsHeld = false;
        rig.Settle().TakeErrors();

        Assert.True(rig.Sees(InTheDiary.Claim).IsEnabled);
        rig.Taps(InTheDiary.Claim);
        rig.Sees(Entry("Oru"));
    }

    /// <summary>Until the reward has landed, the button is still there, but grey.</summary>
    [Fact]
    public void OtherNewsDuringAClaimNeitherOfferItTwiceNorAskForTheTask()
    {
        using var rig = new Rig().Start();
        rig.Taps(InTheDiary.Opener);
        ClaimTheRest(rig, quests: 1);
        rig.Cheat("qlcmc");
        rig.Taps(Widget("Diary", "diary_tab"));
        // Kept so that the wait below can tell when the claim has moved the questline on. Single
        // throws unless there is exactly one questline.
        int claimed = rig.Models.Get<QuestsModel>().QuestLines.Values.Single().CurrentQuest;
        rig.Line.Edit("/quest/claimQuestlineQuest", answer =>
            answer.message_quest_completed = new() { definition = Proto.QuestType.PROGRESS_PET_FEED });
        rig.Line.IsHeld = true;
        rig.Taps(InTheDiary.Claim);

        // Publishes the unchanged quests while the claim is still held, which is the news that
        // must not offer the claim again.
        rig.Broker.Pub(rig.Models.Get<QuestsModel>());
        rig.Line.IsHeld = false;
        rig.PlayUntil(() => rig.Models.Get<QuestsModel>().QuestLines.Values.Single().CurrentQuest > claimed);

        Assert.DoesNotContain(rig.ButtonsInReach(), button => button.Name == "normal_btn");

        // Sooner, the next click would count as the second half of the first.
        rig.Step(30);
        // Single also checks that exactly one row offers a claim; none or two would throw.
        rig.Clicks(rig.World.Scenes.FindComponents<DiaryQuestEntryView>()
            .Single(row => row.ClaimRewardButton.GameObject.ActiveInHierarchy).ClaimRewardButton);
        Assert.False(rig.Get<UiService>().IsVisible(ScreenType.Tooltip));
    }

    private static Element Entry(string words) => Widget("Diary", "words").Saying(words);

    /// <summary>
    /// Finishes and claims the given number of quests in turn, waiting for the loot of one to land
    /// before it starts on the next. The diary must be open.
    /// </summary>
    private static void ClaimTheRest(Rig rig, int quests)
    {
        var landed = rig.Record<LootItemsReachedTargetEvent>();
        for (int claimed = 0; claimed < quests; claimed++)
        {
            rig.Cheat("qlcmc");
            rig.Taps(Widget("Diary", "diary_tab"));
            // Events from the round before would end the wait at once, so the record is emptied
            // just before the claim.
            landed.Clear();
            rig.Taps(InTheDiary.Claim);
            rig.PlayUntil(() => landed.Count > 0);
        }
    }
}
