/*
 * Covers the parts of the HUD that show what the player works towards: the quest button with its
 * badge and hint in the camp, the stars in another stage, and the rows for coop objectives. Tests
 * change the quest or objective models, publish them or an event through the broker, let time pass
 * and read the widgets. Hiding and showing the HUD again checks what is remembered between
 * openings. DescribeStars puts the stars into one line of words for comparison.
 */
using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Tests.Screens;

/// <summary>The quest button with its hint, the stars, and the rows of objectives.</summary>
public sealed class GoalTests : HudTest
{
    /// <summary>The HUD asks for the day's quests when it opens, and the answer replaces what a test has set.</summary>
    public GoalTests() => Game.Step(4);

    private QuestHudView Button => Part<QuestHudView>();

    private QuestsModel Quests => Game.Models.Get<QuestsModel>();

    [Fact]
    public void TheBadgeCountsWhatCanBeCollected()
    {
        var badge = Button.HudNotificationOnQuestsButton;
        Balancing.FreeDailyWaterInterval = 0;
        Quests.ShowQuestlineNotification = false;
        foreach (var quest in Quests.Quests.Values)
            (quest.CurrentLevel, quest.Progress) = (0, 0);
        Game.Step();
        Game.Broker.Pub(Quests);
        Assert.False(IsShown(badge.AmountText));

        // Progress of int.MaxValue reaches whatever goal a quest has. One achievement, one other
        // quest and the questline make 3.
        Quests.Quests.Values.First(quest => quest.Definition.IsAchievement).Progress = int.MaxValue;
        Quests.Quests.Values.First(quest => !quest.Definition.IsAchievement).Progress = int.MaxValue;
        Quests.ShowQuestlineNotification = true;
        Game.Broker.Pub(Quests);
        Assert.Equal((true, "3"), (IsShown(badge.AmountText), badge.AmountText.Value));

        Balancing.FreeDailyWaterTimestamps = ["00:00"];
        // One slot that starts at midnight and lasts 86400 seconds covers the whole day, so the
        // free water is due whatever the clock says, and makes 4.
        Balancing.FreeDailyWaterInterval = (int)TimeSpan.FromDays(1).TotalSeconds;
        Character.LastFreeDailyWaterClaim = 0;
        Game.Broker.Pub(Balancing);
        Pass(1.1f);
        Assert.Equal(4, badge.GetAmount());
    }

    [Theory]
    [InlineData(0, "new")]
    [InlineData(3, "progress")]
    [InlineData(12, "done")]
    public void TheHintComesOnceWithTheStateOfTheQuest(int progress, string state)
    {
        Quests.QuestLines["questline_ruins"].CurrentQuestProgress = progress;
        Pass(1.8f);
        Assert.False(Button.HintContainer.ActiveSelf);

        Pass(0.6f);
        GameObject[] states = [Button.HintNewContainer, Button.HintProgressContainer, Button.HintDoneContainer];
        // Single also fails if two states are on. The goal is 12, so a progress of 3 gives a
        // slider of 0.25.
        Assert.Equal(state, states.Single(part => part.ActiveInHierarchy).Name);
        Assert.Equal(("Mine iron ore.", progress / 12f), (Button.HintText.Value, Button.HintProgressSlider.Value));

        Pass(6);
        Assert.False(Button.HintContainer.ActiveSelf);
        HideAndShowAgain();
        Pass(3);
        Assert.False(Button.HintContainer.ActiveSelf);
    }

    /// <summary>After each chapter of the story a picture greets the player on the map.</summary>
    [Theory]
    [InlineData(ScreenType.Teaser)]
    [InlineData(ScreenType.WaterPopup)]
    public void TheHintWaitsUntilNothingLiesOverIt(ScreenType cover)
    {
        Ui.Show(cover);
        Pass(10);
        Assert.False(Button.HintContainer.ActiveSelf);

        Ui.Hide(cover);
        Pass(2.2f);
        Assert.True(Button.HintContainer.ActiveSelf);
    }

    [Fact]
    public void ALongHintIsCut()
    {
        var line = Quests.QuestLines["questline_ruins"];
        line.Definition.Quests[line.CurrentQuest].LocaId = "beatWarden";
        Game.StepUntil(() => Button.HintContainer.ActiveSelf);
        Assert.Equal("Beat the Last Warden...", Button.HintText.Value);
    }

    [Fact]
    public void APressEndsTheHint()
    {
        Game.StepUntil(() => Button.HintContainer.ActiveSelf);
        Game.Click(Button);
        Assert.False(Button.HintContainer.ActiveSelf);
    }

    [Theory]
    [InlineData(IslandMapService.CampStageId, true)]
    [InlineData(19, false)]
    public void TheCampHasTheQuestButtonAndOtherStagesHaveStars(int stage, bool isCamp)
    {
        // The HUD is unloaded first, so that it is built anew for the stage rather than kept from
        // the last one.
        Ui.Unload(ScreenType.Hud);
        EnterStage(stage);
        Ui.Show(ScreenType.Hud);
        Game.StepUntil(() => Ui.IsVisible(ScreenType.Hud));
        Game.Step(2);

        Assert.Equal(isCamp, Game.World.Scenes.FindComponents<QuestHudView>().Count == 1);
        Assert.Equal(!isCamp, Game.World.Scenes.FindComponents<AchievedObjectivesComponent>().Count == 1);
    }

    [Fact]
    public void AStarWaitsForItsBannerPlaysOnceAndKeepsItsLook()
    {
        var objectives = EnterStage(19).Objectives;
        (objectives[0].Status, objectives[1].Status) = (ObjectiveStatus.Successful, ObjectiveStatus.Failed);
        // The first objective is won, but its banner is still pending, so its star stays blank
        // while the failed one shows its look.
        PendingBanners.Add(0);
        HideAndShowAgain();
        Pass(1.2f);
        Assert.Equal("- lost -", DescribeStars());

        PendingBanners.Clear();
        Game.Broker.Pub(new ObjectiveCompleteAnimationFinished(0, ObjectiveStatus.Successful));
        // Neither this event nor the next may change a star: this one reports no outcome, and the
        // index of the next lies past the three stars.
        Game.Broker.Pub(new ObjectiveCompleteAnimationFinished(2, ObjectiveStatus.Available));
        Game.Broker.Pub(new ObjectiveCompleteAnimationFinished(3, ObjectiveStatus.Successful));
        Pass(1.2f);
        Assert.Equal("won lost -", DescribeStars());

        HideAndShowAgain();
        Game.Step(2);
        Assert.Equal("won lost -", DescribeStars());
    }

    [Fact]
    public void AStarThatABattleInterruptedPlaysAgain()
    {
        EnterStage(19).Objectives[0].Status = ObjectiveStatus.Successful;
        Game.Broker.Pub(new ObjectiveCompleteAnimationFinished(0, ObjectiveStatus.Successful));
        // Four frames leave the animation unfinished, and the HUD goes away in the middle of it.
        Game.Step(4);

        HideAndShowAgain();
        Pass(1.2f);

        Assert.Equal("won - -", DescribeStars());
    }

    [Fact]
    public void ACoopRowShowsEitherTheThreatOrTheOutcome()
    {
        var row = Game.World.Resources.Require<GameObject>("templates/hud/coop_objective_row").Instantiate()
            .RequireComponent<CoopUiObjective>();
        GameObject[] marks = [row.ThreatEasy, row.ThreatNormal, row.ThreatHard, row.Checkmark.GameObject, row.Cross.GameObject];

        // The cases lie on both sides of the limits: -3 is easy, -2 and 2 are normal, 3 is hard.
        foreach (var (difference, mark) in new[] { (-3, "easy"), (-2, "normal"), (2, "normal"), (3, "hard") })
        {
            row.SetStats("Boar", null, difference);
            Assert.Equal(mark, marks.Single(shown => shown.ActiveSelf).Name);
        }

        // The row still shows the hard threat here, so Single also proves that the outcome removes
        // it.
        row.SetStats("Boar", success: false);
        Assert.Equal("cross", marks.Single(shown => shown.ActiveSelf).Name);
    }

    /// <summary>
    /// A look counts only when fully opaque. A star in the middle of its animation has none and
    /// reads as a dash, and two opaque looks would make SingleOrDefault throw.
    /// </summary>
    private string DescribeStars() => string.Join(' ', Hud.AchievedObjectives.Stars.Select(star =>
        star.Transform.Children.ToArray().SingleOrDefault(look => look.RequireComponent<Image>().Color.A == 1)?.Name ?? "-"));
}
