/*
 * Checks support links, the rating prompt and a tracking step against a started session. Two
 * services are replaced through the container: one records the pages that would be opened, the
 * other reports the first two chapters as done. The rating test works by publishing the messages
 * that a questline update or a claimed quest would cause, then asking the rating service to open
 * its prompt.
 */
namespace ORV.Tests.Network;

/// <summary>Support, the rating prompt and tracking.</summary>
public sealed class PlayerServicesTests : IDisposable
{
    private readonly Session _session = new Session(container =>
    {
        container.Bind<ExternalLinks>().To<RecordingBrowser>();
        container.Bind<QuestlineService>().To<TwoChaptersDone>();
    }).Start();

    private TestGame Game => _session.Game;

    private AppRatingService Rating => Game.Get<AppRatingService>();

    /// <summary>
    /// The cast relies on the binding above.
    /// </summary>
    private List<Uri> OpenedPages => ((RecordingBrowser)Game.Get<ExternalLinks>()).Pages;

    public void Dispose() => _session.Dispose();

    [Fact]
    public void SupportOpensThePageThatTheServerNames()
    {
        Game.Get<SupportService>().RequestSupportSession();
        _session.Settle();

        // The expected page lies under the relay's address, so it comes from the server's answer
        // and not from a constant in the client.
        Assert.Equal([new Uri($"{_session.Relay.Url}/support")], OpenedPages);
        Assert.Empty(_session.Ui.Errors);
    }

    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("/bin/sh")]
    [InlineData("javascript:alert(1)")]
    [InlineData(null)]
    public void SupportOpensNothingButWebPages(string? link)
    {
        // A null link leaves out the whole support message, which covers an answer without any
        // page.
        var envelope =
            new Proto.GodMessage { server_time = 1, message_support_session = link is null ? null : new() { link = link } };
        _session.Relay.Replace("/settings/support", Relay.Envelope(envelope));

        Game.Get<SupportService>().RequestSupportSession();
        _session.Settle();

        Assert.Empty(OpenedPages);
        Assert.Equal(["Support"], _session.Ui.Errors);
        Game.TakeErrors();
    }

    [Fact]
    public void TheRatingPromptComesAfterTheSecondChapterAndThenOnlyAfterAllDailyQuests()
    {
        UpdateQuestline();
        Assert.False(IsPrompted(), "The server's flag is off.");

        // Chapters were already done before, so the flag alone makes the difference between the
        // two updates.
        Game.Models.Set(new FeatureFlagModel(0, [new("app_rating", true)]));
        UpdateQuestline();
        Assert.True(IsPrompted());
        UpdateQuestline();
        Assert.False(IsPrompted());

        ClaimDailyQuests(all: false);
        Assert.False(IsPrompted());
        ClaimDailyQuests(all: true);
        Assert.True(IsPrompted());

        Rating.RemindMeLater();
        ClaimDailyQuests(all: true);
        Assert.False(IsPrompted());
        // Moves the stored time stamp back instead of waiting; after that the reminder no longer
        // holds the prompt off.
        Game.Models.Get<AppRatingModel>().RemindMeLaterTimeStamp -= 25_920;
        ClaimDailyQuests(all: true);
        Assert.True(IsPrompted());
    }

    [Fact]
    public void ReadyToPlayIsTrackedOnceWhenThePlayerWakesUp()
    {
        var requests = Game.Record<NetworkRequest>();
        // Publishes a step and returns the total of ready-to-play requests so far, not just those
        // of this step. Hence 0, 1, 1: the second waking adds none.
        int Tracked(string step)
        {
            Game.Broker.Pub(RequestMapping.trackingTutorialStep(new() { type = step }));
            return requests.Count(request => request.destination == RequestMapping.Api.TrackingReadyToPlay);
        }

        Assert.Equal([0, 1, 1], [Tracked("Intro"), Tracked("Player woke up"), Tracked("Player woke up")]);
        _session.Settle();
    }

    private bool IsPrompted()
    {
        Rating.TryOpenAppRating();
        // Remove tells whether the popup was open and closes it in one go, so the next call starts
        // clean.
        return _session.Ui.Visible.Remove(ScreenType.RatingPopUp);
    }

    private void UpdateQuestline() => Game.Broker.Pub(
        new Proto.QuestlineUpdate { questline = new() { type = Game.Models.Get<QuestsModel>().QuestLines.Keys.First() } });

    /// <summary>
    /// The announcement comes before the levels change, and the model is published after, so
    /// listeners see the finished state. A quest counts as done when its level equals the number of
    /// levels. With all set to false only the first is finished, so the test needs at least two
    /// active daily quests to tell the cases apart.
    /// </summary>
    private void ClaimDailyQuests(bool all)
    {
        var dailies = Game.Get<QuestsService>().FindActiveDailyQuests();
        Game.Broker.Pub(new WillClaimQuestMessage(dailies[0].Definition));
        dailies[..(all ? dailies.Count : 1)].ForEach(quest => quest.CurrentLevel = quest.Definition.Levels.Count);
        Game.Broker.Pub(Game.Models.Get<QuestsModel>());
    }

    private sealed class TwoChaptersDone(
        ModelCache modelCache, ResourceLinkingService links, ORVMessageBroker broker, INetworkClient client)
        : QuestlineService(modelCache, links, broker, client)
    {
        /// <summary>
        /// Indices 0 and 1 are complete, 2 and above are not.
        /// </summary>
        public override bool IsQuestlineIndexCompleted(int chapterIndex) => chapterIndex < 2;
    }
}
