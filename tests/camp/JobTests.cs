/*
 * Follows jobs in the camp's field from sending friends out, through waiting or paying gems, to
 * collecting the harvest. OpenHerbs and StartHerbs bring the game to an open or running herbs job,
 * and the tests go on from that open card. Time is moved with Jump, which skips ahead, or Rest.
 * Two clocks matter throughout: the end of the job, and the day's rest that its friends take
 * afterwards.
 */
using static ORV.Tests.Element;

namespace ORV.Tests;

public sealed class JobTests : CampTest
{
    private const string Herbs = "job_herbs";
    private const int FirstGate = 164;

    /// <summary>
    /// Both elements are made before any rig exists and shared by all tests; they only say where to
    /// look.
    /// </summary>
    private static readonly Element HerbsCard = Widget("JobsOverview", Herbs);
    private static readonly Element FinishNow = Widget("JobDetailPopup", "finish_btn");

    private JobService Jobs => Rig.Get<JobService>();

    [Fact]
    public void AJobEndsWhileTheGameIsClosedAndIsCollectedTheNextDay()
    {
        StartHerbs();
        int herbs = Stock("MATERIAL_Herb");
        // Two of the three friends are at work.
        Assert.Single(Jobs.GetAllAvailableFriends());

        // 25 hours with the game closed outlast both the job and the day's rest of its friends, so
        // all three are free again at the end.
        Rig.Quit().Jump(TimeSpan.FromHours(25));
        Rig.Start();
        Rig.Taps(InTheQuestLog.Close);
        Rig.EntersStage(InTheCamp.StageId);
        Rig.Sees(Widget("NewsFeedPopup", "title").Saying("Done: Grow Mistleaf"));
        Rig.Taps(InTheCamp.CloseNews);
        Assert.NotNull(GameObject.Find("building_t1_field")!.Transform.Find("marks/mark(Clone)"));

        GoTo("field");
        Rig.Taps(InTheCamp.Open);
        // Tapping the card of a finished job collects it.
        Rig.Taps(HerbsCard);
        Rig.Settle();
        Assert.True(Stock("MATERIAL_Herb") > herbs);
        Assert.Empty(Model<NewsFeedModel>().CompletedJobs);
        Assert.Equal(3, Jobs.GetAllAvailableFriends().Count);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void FriendsWhoHavePlayedSinceTheirJobAreFreeForTheNext()
    {
        StartHerbs();
        // Long enough for the job to end but far short of a day's rest, so all three friends being
        // offered again is due to their having played since.
        Rig.Jump(TimeSpan.FromHours(2));
        Rig.SeesNo(FinishNow);
        Rig.Taps(HerbsCard);
        Rig.Taps(Widget("JobsOverview", "close_btn"));
        Rig.Taps(InTheCamp.Open);
        Rig.Sees(Widget("JobsOverview", "friends").Saying(">3 /"));
        Rig.Taps(HerbsCard);
        // Number counts from zero, so this is the third friend.
        Rig.Sees(Widget("JobDetailPopup", "choice", "friend(Clone)").Number(2));
    }

    /// <summary>The gates used to say that they would rest for a day.</summary>
    [Fact]
    public void FriendsAtWorkAreExpectedBackAtItsEnd()
    {
        StartHerbs();
        // Sends the last free friend out through the service. With nobody left, the gate has to
        // name a time of return.
        Jobs.StartJob(Balancing.JobDefinitions["job_bananas"], [Jobs.GetAllAvailableFriends().Single().TavrinId]);
        Rig.Taps(Widget("JobDetailPopup", "close_btn"));
        Rig.Taps(Widget("JobsOverview", "close_btn"));
        Rig.Player.LeavesCamp();

        Rig.Player.PicksStage(FirstGate);

        Rig.Sees(Widget("CoopChallengeInfoPopup", "time").Saying("free in 9m"));
    }

    [Fact]
    public void GemsFinishAJobOnceAndFreeItsFriendsForGood()
    {
        StartHerbs();
        int completions = 0;
        Rig.Get<ORVMessageBroker>().Sub<JobCompleteMessage>(_ => completions++);
        Rig.Jump(TimeSpan.FromMinutes(5));
        int gems = Character.Premium;
        Rig.Taps(FinishNow);
        Rig.SeesNo(FinishNow);
        // 41 gems with five minutes of the job gone.
        Assert.Equal(gems - (1 + 2 * 20), Character.Premium);
        // Paying ends the job but does not yet free its two friends; that comes with collecting
        // it.
        Assert.Single(Jobs.GetAllAvailableFriends());

        // Gives the job time to complete a second time by the clock, which the count of
        // completions would reveal.
        Rig.Jump(TimeSpan.FromHours(1));
        Rig.Rest(TimeSpan.FromSeconds(2));
        Rig.Taps(HerbsCard);
        Rig.Settle();
        Assert.Equal((1, 3), (completions, Jobs.GetAllAvailableFriends().Count));

        Rig.AssertAgreesWithServer();
        // A fresh login proves that the friends' release did not live in the running client alone.
        Rig.Quit().LogIn();
        Assert.Equal(3, Jobs.GetAllAvailableFriends().Count);
    }

    /// <summary>The card stays open over the others, and who has sent some friends out clicks on for the next job.</summary>
    [Fact]
    public void NoPriceLiesOverTheButtonsOfTheNextJobs()
    {
        StartHerbs();
        int gems = Character.Premium;
        foreach (var next in Rig.World.Scenes.FindComponents<JobSlot>())
        {
            Rig.Rest(TimeSpan.FromSeconds(2));
            // Clicks the spot on the screen whatever lies on top of it, so a finish button of the
            // open card in that place would take gems.
            Rig.Clicks(next.ButtonImage);
        }

        Assert.Equal(gems, Character.Premium);
    }

    [Fact]
    public void ARefusedFinishCostsNothingAndThePopupClosesWhenTheTimeIsUp()
    {
        StartHerbs();
        int gems = Character.Premium;
        Rig.Line.Refuse("/job/buyFinish", "job/finish/not_started");
        Rig.Taps(FinishNow);
        Rig.Settle();
        Rig.TakeErrors();
        Assert.Equal((gems, false), (Character.Premium, Jobs.HasCompletedJobs()));

        Rig.Jump(TimeSpan.FromHours(2));
        Rig.SeesNo(FinishNow);
    }

    [Fact]
    public void AJobWhoseAnswersAreAllLostIsPaidAndHarvestedOnce()
    {
        // Set up before StartHerbs, since the first of the three answers to be lost is the one to
        // starting the job.
        foreach (string step in new[] { "start", "buyFinish", "collect" })
            Rig.Line.LoseAnswer($"/job/{step}");
        StartHerbs();
        var (herbs, gems) = (Stock("MATERIAL_Herb"), Character.Premium - Jobs.GetFinishJobCosts(Jobs.FindJob(Herbs)!));
        Rig.Taps(FinishNow);
        Rig.SeesNo(FinishNow);
        Rig.Taps(HerbsCard);
        // The job leaves the list only when it has been collected, despite the lost answer.
        Rig.PlayUntil(() => Jobs.GetJobs().Count == 0);
        Rig.TakeErrors();

        // The price falls as the job runs on, so by the time of the tap it may be one gem lower
        // than calculated.
        Assert.InRange(Character.Premium, gems, gems + 1);
        Assert.True(Stock("MATERIAL_Herb") > herbs);
        Rig.AssertAgreesWithServer();
    }

    /// <summary>
    /// A job 1 hour ago with the last login 30 hours ago leaves 24 - 1 = 23 hours to wait. After 25
    /// hours the rest is over, and a login 1 hour ago ends the rest of a job 2 hours ago.
    /// </summary>
    [Theory]
    [InlineData(25, 30, 0)]
    [InlineData(1, 30, 23)]
    [InlineData(2, 1, 0)]
    public void AFriendRestsForADayOrUntilTheyPlay(int hoursSinceJob, int hoursSinceLogin, int hoursToWait)
    {
        Rig.LogIn();
        var now = Rig.Get<TimeManager>().GetCurrentServerTime();
        var friend = Model<FriendListModel>().Friends[0];
        (friend.LastJobUse, friend.LastLogin) = (now.AddHours(-hoursSinceJob), now.AddHours(-hoursSinceLogin));

        Assert.Equal(now.AddHours(hoursToWait), Jobs.GetNextAvailableTime(friend));
        Assert.Equal(hoursToWait == 0, Jobs.GetAllAvailableFriends().Contains(friend));
    }

    [Fact]
    public void FriendsStayChosenUnderAnotherPopupButNotOnceTheCardIsClosed()
    {
        OpenHerbs();
        Rig.Taps(Widget("JobDetailPopup", "choice", "friend(Clone)").Number(1));
        var chosen = Widget("JobDetailPopup", "amount");
        Rig.Sees(chosen.Saying("friends: 1"));
        // One friend is too few for this job, so the locked start button explains itself with a
        // tooltip.
        Rig.Taps(Widget("JobDetailPopup", "start_btn", "locked"));
        Rig.Sees(Widget("Tooltip").Saying("enough friends"));

        // Puts another popup over the card; closing that one must bring the card back with its
        // choice intact.
        Rig.Get<UiService>().ShowClientErrorMessage("Oh", "No");
        Rig.Taps(OnTheMap.CloseError);
        Rig.Sees(chosen.Saying("friends: 1"));

        Rig.Taps(Widget("JobDetailPopup", "close_btn"));
        Rig.Taps(HerbsCard);
        Rig.Sees(chosen.Saying("friends: 0"));
    }

    private void OpenHerbs()
    {
        Rig.Start().EntersCamp();
        GoTo("field");
        Rig.Taps(InTheCamp.Open);
        Rig.Taps(HerbsCard);
    }

    /// <summary>It takes two; the third friend who is clicked stays at home.</summary>
    private void StartHerbs()
    {
        OpenHerbs();
        for (int friend = 0; friend < 3; friend++)
            Rig.Taps(Widget("JobDetailPopup", "choice", "friend(Clone)").Number(friend));
        Rig.Taps(Widget("JobDetailPopup", "start_btn"));
        // The finish button shows that the job is running. Callers rely on the card still being
        // open here.
        Rig.Sees(FinishNow);
    }
}
