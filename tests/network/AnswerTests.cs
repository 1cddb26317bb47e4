/*
 * Feeds the client prepared answers through the session's relay and checks outcomes, popups,
 * follow-up requests and logged errors. A test usually replaces the answer to one path, sends a
 * request, lets the session settle and then reads what the relay and the interface have recorded.
 * Hostile and its helpers build the damaged bytes, while Relay.Envelope wraps well-formed messages
 * with chosen contents. Expected errors are taken from the game with TakeErrors. Some tests skip
 * the network and drive the extractor or the error handler directly.
 */
using System.IO.Compression;
using System.Text;

namespace ORV.Tests.Network;

/// <summary>What the game makes of an answer: a good one, a refusal, or one that means harm.</summary>
public sealed class AnswerTests : IDisposable
{
    private const string Path = "/job/list";
    private const string Gzip = "Content-Encoding: gzip\r\n";

    private readonly Session _session = new Session().Start();

    private Relay Relay => _session.Relay;

    private TestGame Game => _session.Game;

    public void Dispose() => _session.Dispose();

    [Theory]
    [InlineData("empty")]
    [InlineData("garbage")]
    [InlineData("web page")]
    [InlineData("wrong type")]
    [InlineData("short message")]
    [InlineData("endless nesting")]
    [InlineData("huge")]
    [InlineData("huge without a length")]
    [InlineData("huge by its header")]
    [InlineData("bomb")]
    [InlineData("broken packing")]
    public void AnUnreadableAnswerIsAnErrorForThePlayerAndPlayGoesOn(string kind)
    {
        // The hostile bytes are built before the allocation count is read, so the 100 MiB that go
        // into the bomb are not charged to the client.
        Relay.Replace(Path, Hostile(kind));
        long allocatedBefore = GC.GetTotalAllocatedBytes();

        // Only the first request gets the bad answer. The gems sent right behind it must still
        // succeed, which shows that the queue has not stalled.
        List<bool>[] outcomes = [_session.Send(RequestMapping.jobList()), _session.AddGems(1)];
        _session.Settle();

        Assert.Equal([[false], [true]], outcomes);
        Assert.Equal(["Lost in the surf"], _session.Ui.Errors);
        Assert.DoesNotContain(ScreenType.Spinner, _session.Ui.Visible);
        // The count covers the whole process and includes memory already freed, so an answer that
        // is unpacked or buffered far beyond the limit shows up even if it is dropped at once.
        Assert.InRange(GC.GetTotalAllocatedBytes() - allocatedBefore, 0, 8 * HttpTransport.MaxAnswerBytes);
        Assert.Contains(Game.TakeErrors(), error => error.Contains("JobList is unreadable"));
    }

    [Theory]
    [InlineData("no HTTP")]
    [InlineData("endless header")]
    [InlineData("silence")]
    public void WhatIsNoAnswerAtAllShowsTheConnectPopupAndIsAskedAgain(string kind)
    {
        // Holds the relay's answer back in the silent case. The wait ends after ten seconds at the
        // latest, so a failing test does not hang.
        using var isOver = new ManualResetEventSlim();
        // One second makes the client give up long before the relay's ten-second wait is over.
        Game.Models.Get<NetworkConfigurationModel>().RequestTimeout = kind == "silence" ? 1 : 15;
        Relay.Answer = request => kind == "silence" && isOver.Wait(10_000) ? [] : Hostile(kind);

        var outcome = _session.Send(RequestMapping.jobList());
        _session.PlayUntil(() => _session.Ui.IsVisible(ScreenType.Connect));
        // The caller has heard nothing yet: a lost connection keeps the request pending instead of
        // failing it.
        Assert.Empty(outcome);
        // The relay is mended before the held answer is released, so that the repeated request
        // reaches the server.
        Relay.Answer = request => request.Forward();
        isOver.Set();
        _session.Settle();

        Assert.Equal([true], outcome);
    }

    [Theory]
    [InlineData(302, new ScreenType[0])]
    [InlineData(400, new ScreenType[0])]
    [InlineData(408, new[] { ScreenType.Connect })]
    [InlineData(500, new[] { ScreenType.Connect, ScreenType.UnhandledError })]
    [InlineData(502, new[] { ScreenType.Connect })]
    public void AnErrorStatusFailsTheRequestAndTakesTheSpinnerAway(int status, ScreenType[] popups)
    {
        // The Location header matters for 302: the relay must see only the first path, so a
        // redirect that was followed would fail the test.
        Relay.Replace(Path, Relay.Response(status, headers: "Location: /camp/list\r\n"));

        var outcome = _session.Send(RequestMapping.jobList());
        // Checked before any frame has run: sending by itself shows the spinner.
        Assert.Equal([ScreenType.Spinner], _session.Ui.Visible);
        _session.Settle();
        Game.Step(3);

        Assert.Equal([false], outcome);
        Assert.Equal([Path], Relay.Paths);
        // Both sides are sorted, as the order in which popups open does not matter here.
        Assert.Equal(popups.Order(), _session.Ui.Visible.Order());
        Assert.NotEmpty(Game.TakeErrors());
    }

    [Fact]
    public void ATimeOutThatNobodyWaitsForIsNoLostConnection()
    {
        Relay.Replace("/quest/list", Relay.Response(408));

        _session.Send(RequestMapping.questList());
        _session.Settle();

        // The same status on /job/list opens the connect popup, but for this request the session
        // stays online.
        Assert.True(_session.IsOnline);
        Assert.NotEmpty(Game.TakeErrors());
    }

    [Theory]
    [InlineData("", "pets character success")]
    [InlineData("cheat/execute/not_found", "failure pets character")]
    public void PayloadsComeBeforeSuccessAndAfterFailure(string error, string order)
    {
        // Records the character that the server really sends, so that character[0] can go into the
        // prepared envelope. The subscriptions below come after this load and do not see it.
        var character = Game.Record<Proto.Tavrin>();
        _session.Send(RequestMapping.characterLoad());
        _session.Settle();
        Relay.Replace(Path, Relay.Envelope(new() { error = error, message_tavrin = character[0], message_pet_stable = new() }));
        List<string> events = [];
        Game.Broker.Sub<Proto.Tavrin>(_ => events.Add("character"));
        Game.Broker.Sub<Proto.PetStable>(_ => events.Add("pets"));

        // With an empty error the payloads are published first, so a success callback finds the
        // models up to date. With an error the callback runs first and the payloads follow.
        Game.Get<NetworkManager>().SendMessage(RequestMapping.jobList(),
            () => events.Add("success"), () => events.Add("failure"));
        _session.Settle();

        Assert.Equal(order, string.Join(' ', events));
        Game.TakeErrors();
    }

    [Fact]
    public void EveryPayloadOfTheEnvelopeIsPublished()
    {
        var broker = new RecordingBroker();
        var envelope = new Proto.GodMessage();
        // The payloads are found by reflection on the name prefix, so a message_ property added
        // later is covered without a change here. One that the extractor leaves out fails the
        // comparison of types.
        var payloads = typeof(Proto.GodMessage).GetProperties().Where(field => field.Name.StartsWith("message_")).ToList();
        payloads.ForEach(field => field.SetValue(envelope, Activator.CreateInstance(field.PropertyType)));

        new Proto.GodMessageExtractor(broker).extract(envelope);

        Assert.Equal(payloads.Select(field => field.PropertyType), broker.Types);
    }

    [Theory]
    [InlineData("", 0L)]
    [InlineData("1-2-3", long.MaxValue)]
    [InlineData("99999999999-x", -5L)]
    public void StampsThatAreMissingOrNonsenseAreIgnored(string profile, long serverTime)
    {
        Relay.Replace(Path, Relay.Envelope(
            new() { balancing_profile = profile, server_time = serverTime, message_jobs = new() }));

        var outcome = _session.Send(RequestMapping.jobList());
        _session.Settle();

        Assert.Equal([true], outcome);
        // A nonsense profile must not trigger a reload of the balancing, so no second path may
        // appear.
        Assert.Equal([Path], Relay.Paths);
        Assert.InRange(Game.Get<TimeManager>().ServerClientTimeDif, -2, 2);
    }

    [Fact]
    public void ANewerIslandThatFailsToArriveIsAskedForAgain()
    {
        var island = Game.Models.Get<IslandModel>();
        // Puts the client one version behind the server while current keeps the old number. With
        // version 5, current is 5 and the model says 4, so the next answer announces a newer
        // island.
        int current = island.Version--;
        Relay.Replace("/map/island", Relay.Response(400));

        _session.Send(RequestMapping.jobList());
        _session.Settle();
        Assert.Equal(current - 1, island.Version);
        _session.Send(RequestMapping.jobList());
        _session.Send(RequestMapping.campList());
        _session.Settle();

        // The failed load leaves the version low, so the next answer triggers another try. Two
        // requests are waiting by then, yet the island is fetched once, after both.
        Assert.Equal([Path, "/map/island", Path, "/camp/list", "/map/island"], Relay.Paths);
        Assert.Equal(current, island.Version);
        Game.TakeErrors();
    }

    [Fact]
    public void TheSpinnerStaysUntilTheRequestThatNeedsItIsAnswered()
    {
        // Starts as null, so the test also fails if the callback never runs.
        bool? isWaiting = null;
        Game.Get<NetworkManager>().SendMessage(
            RequestMapping.inventoryList(), () => isWaiting = _session.Ui.IsVisible(ScreenType.Spinner), null);
        // Queued behind the inventory request, so the spinner must still be there when that one
        // succeeds.
        _session.AddGems(1);
        _session.Settle();

        Assert.True(isWaiting);
        Assert.False(_session.Ui.IsVisible(ScreenType.Spinner));
    }

    [Fact]
    public void ACallbackThatThrowsStopsNothing()
    {
        var mistyped = new PlayerData { Username = "nobody", Password = "a guess" };
        // One callback throws after a failed login and one after a successful request. Both
        // exceptions end up as logged errors, hence the count of two, and the gems behind them are
        // still booked.
        Game.Get<AuthService>().SwitchTo(mistyped, _ => throw new InvalidOperationException("Oops"));
        Game.Get<NetworkManager>().SendMessage(RequestMapping.jobList(), () => throw new InvalidOperationException("Oops"), null);
        var next = _session.AddGems(1);
        _session.Settle();

        Assert.Equal([true], next);
        Assert.Equal(2, Game.TakeErrors().Count(error => error.Contains("Oops")));
    }

    [Fact]
    public void AnIdentifierIsStampedWithTheServersTime()
    {
        // The server's clock is set 50,000 seconds ahead, so a stamp from the local clock would
        // fall far outside the range.
        Game.Get<TimeManager>().UpdateServerTime(DateTimeOffset.UtcNow.ToUnixTimeSeconds() + 50_000);
        long now = Game.Get<TimeManager>().GetCurrentServerTimeLong();

        Game.Broker.Pub(RequestMapping.traderList(new() { type = "shell_trader" }));
        _session.Settle();

        var sent = new Proto.ProtoSerializer().Deserialize<Proto.EntityIdentifier>(Relay.Requests[0].Body);
        Assert.InRange(sent.now!.timestamp, now, now + 2);
    }

    /// <summary>
    /// The code picks the recovery: reload certain data, show a popup, or do nothing. Extra
    /// segments at the end do not hinder a match, as the quest case shows. A different capital
    /// letter or a missing last segment leaves the code unhandled.
    /// </summary>
    [Theory]
    [InlineData("job/start/worker_is_busy", "/balancing/load /character/load /inventory/list /camp/list /job/list /friend/list")]
    [InlineData("quest/claim/goal_not_reached/and/more", "/quest/list /character/load")]
    [InlineData("premium/buy/cant_afford", "/play /auth /pet/list /character/load /inventory/list /camp/list", ScreenType.Error)]
    [InlineData("trader/buy/offer_expired", "/trader/list /character/load")]
    [InlineData("message/claim/already_claimed", "/inbox/list /character/load /inventory/list")]
    [InlineData("tavrin/craft/insufficient_resources", "", ScreenType.Error)]
    [InlineData("stage/poi/empty", "")]
    [InlineData("version/update_required", "", ScreenType.UpdateRequired)]
    [InlineData("Stage/poi/empty", "", ScreenType.UnhandledError)]
    [InlineData("stage/poi", "", ScreenType.UnhandledError)]
    public void ARefusalIsRecoveredFrom(string code, string requests, ScreenType popup = ScreenType.None)
    {
        Relay.Replace(Path, Relay.Envelope(new() { error = code }));

        _session.Send(RequestMapping.jobList());
        _session.Settle();

        // The first path is the refused request itself, so only the recovery is compared.
        Assert.Equal(requests, string.Join(' ', Relay.Paths[1..]));
        // Without a popup this yields the enum's default, which has to equal None; a second popup
        // makes it throw.
        Assert.Equal(popup, _session.Ui.Visible.SingleOrDefault());
        Assert.All(Game.TakeErrors(), error => Assert.EndsWith(code, error));
    }

    [Fact]
    public void TheMostSpecificHandlerIsAskedFirst()
    {
        var tree = Game.Get<NetworkErrorHandler>();
        var unhandled = Game.Record<NotHandledGameException>();
        List<string> asked = [];
        tree.AddHandler(_ => Ask("root", false));
        tree.AddHandler("a", _ => Ask("first", true));
        tree.AddHandler("a", _ => Ask("second", true));
        tree.AddHandler("a/b", _ => Ask("deepest", false));

        // For a/b/c the handler at a/b declines, then the first one at a accepts, so neither
        // "second" nor the root is asked. For b/a only the root is left; it declines, and the
        // exception message is published once.
        Assert.True(tree.Handle("a/b/c"));
        Assert.False(tree.Handle("b/a"));

        Assert.Equal(["deepest", "first", "root"], asked);
        Assert.Single(unhandled);
        Game.TakeErrors();

        bool Ask(string name, bool takesIt)
        {
            asked.Add(name);
            return takesIt;
        }
    }

    /// <summary>
    /// Builds raw answers, some with a proper response head and some without. Padded with the limit
    /// as length exceeds it slightly, because the message adds framing around the text. The endless
    /// header is 1,048,576 letters without a line end. "no HTTP" reaches the default arm, as does
    /// "silence" if its wait runs out.
    /// </summary>
    private static byte[] Hostile(string kind) => kind switch
    {
        "empty" => Relay.Response(200),
        "garbage" => Relay.Response(200, Noise(50_000)),
        "web page" => Relay.Response(200, "<html><body>Please log in to this hotel's network.</body></html>"u8.ToArray()),
        "wrong type" => Relay.Response(200, [0x3D, 1, 2, 3, 4]),
        "short message" => Relay.Response(200, [0x3A, 0xFF, 0xFF, 0xFF, 0xFF, 0x07, 1]),
        "endless nesting" =>
            Relay.Response(200, [.. Enumerable.Repeat<byte[]>([0xA3, 0x06], 200_000).SelectMany(group => group)]),
        "huge" => Relay.Response(200, Padded(HttpTransport.MaxAnswerBytes)),
        "huge without a length" => [.. "HTTP/1.1 200 OK\r\n\r\n"u8, .. Padded(HttpTransport.MaxAnswerBytes)],
        "huge by its header" => [.. "HTTP/1.1 200 OK\r\nContent-Length: 900000000000\r\n\r\nx"u8],
        "bomb" => Relay.Response(200, Pack(Padded(100 << 20)), Gzip),
        "broken packing" => Relay.Response(200, Noise(1000), Gzip),
        "endless header" => Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nX: {new string('x', 1 << 20)}"),
        _ => Noise(5000),
    };

    /// <summary>
    /// The fixed seed yields the same bytes in every run, so a failure can be repeated.
    /// </summary>
    private static byte[] Noise(int length) =>
        new Random(7).GetItems([.. Enumerable.Range(0, 256).Select(value => (byte)value)], length);

    /// <summary>An envelope that is wrong in nothing but its size.</summary>
    private static byte[] Padded(int length) =>
        new Proto.ProtoSerializer().Serialize(new Proto.GodMessage { feature_flag_profile = new string('x', length) });

    private static byte[] Pack(byte[] bytes)
    {
        using var packed = new MemoryStream();
        // The stream has to be disposed before the bytes are read, since GZipStream writes its
        // last block and trailer only then. ToArray still works on the closed MemoryStream.
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal))
            zip.Write(bytes);
        return packed.ToArray();
    }

    /// <summary>
    /// Notes the type argument of each publication and passes nothing on, so no subscriber runs.
    /// </summary>
    private sealed class RecordingBroker : Messaging.ORVMessageBroker
    {
        public List<Type> Types { get; } = [];

        public override void Pub<T>(T message) => Types.Add(typeof(T));
    }
}
