/*
 * Checks over HTTP what holds whatever a request is about: the stamps in an answer, the refusal of
 * unusable bodies and a single booking per request id. Sweeps over server.Paths send to each
 * listed endpoint in turn. For repeated requests, the tests send the same request id again, at
 * once, after other requests or after a restart, and then read the balance, name or backpack.
 * Others interfere with the data folder and look at what survives a restart.
 */
using System.Net;

namespace ORV.Server.Tests;

/// <summary>What holds for every endpoint: stamps, bad input, and booking exactly once.</summary>
public class ProtocolTests
{
    /// <summary>
    /// Writes bodies that are posted raw, and turns answers into bytes so that they can be
    /// compared.
    /// </summary>
    private static readonly ProtoSerializer Codec = new();

    [Theory]
    [InlineData(SampleAccount.Fresh)]
    [InlineData(SampleAccount.Veteran)]
    public async Task EveryEndpointAnswersABodyWithoutFieldsWithAllStamps(SampleAccount account)
    {
        await using var server = await TestServer.Start(settings => settings with { NewAccount = account });

        foreach (string path in server.Paths)
        {
            var answer = await server.Send(path);
            // Exact equality is possible because the server's clock moves only when a test calls
            // Pass.
            Assert.Equal(server.Now, answer.server_time);
            // Two numbers joined by a hyphen, the first without a leading zero: "12-0" fits, "0-5"
            // does not.
            Assert.Matches(@"^[1-9]\d*-\d+$", answer.balancing_profile);
            Assert.True(Assert.Single(answer.island_version) >= 1);
        }
    }

    [Fact]
    public async Task NoValueInABodyBringsTheServerDownOrDamagesTheAccount()
    {
        await using var server = await TestServer.Start();
        // With a stage entered, endpoints that need a running one get further than their first
        // check.
        await server.Enter(3);
        object[] bodies =
        [
            new Identifier { id = int.MinValue },
            new Identifier { id = int.MaxValue },
            new Identifier { id = 3 },
            new EntityIdentifier { type = "../\0" },
            new Knowledge { animal = int.MaxValue, plant = int.MaxValue, ancient = 2 },
        ];

        // Every body goes to every path, whether it fits or not. All requests hit the same
        // account, so their effects add up.
        foreach (var (path, body) in server.Paths.SelectMany(path => bodies, (path, body) => (path, body)))
        {
            using var response = await server.Post(path, new ByteArrayContent(Codec.Serialize(body)));
            Assert.True(response.StatusCode is HttpStatusCode.OK or HttpStatusCode.BadRequest, $"{path}: {response.StatusCode}");
        }

        // The restart makes the server load what it saved, so damage on disk would show up here.
        await server.Restart();
        // The account begins with 250; requests may have spent some, but must not create more or
        // push it below zero.
        Assert.InRange((await server.Character()).premium, 0, 250);
    }

    [Theory]
    [InlineData("/map/stage", 100, HttpStatusCode.BadRequest)]
    [InlineData("/play", 100, HttpStatusCode.BadRequest)]
    [InlineData("/startup", 70_000, HttpStatusCode.BadRequest)]
    [InlineData("/no/such/thing", 0, HttpStatusCode.NotFound)]
    public async Task GarbageIsTurnedAway(string path, int length, HttpStatusCode status)
    {
        await using var server = await TestServer.Start();

        // A run of 0xFF bytes is neither a protobuf field nor JSON, since each byte announces
        // another that continues the number.
        using var response = await server.Post(path, new ByteArrayContent([.. Enumerable.Repeat<byte>(0xFF, length)]));

        Assert.Equal(status, response.StatusCode);
    }

    [Fact]
    public async Task ARequestThatComesAgainGetsTheFirstAnswerAndIsBookedOnceEvenAfterARestart()
    {
        await using var server = await TestServer.Start();
        var chest = new EntityIdentifier { type = "chest_captain" };
        // Each call sends the same request id, which makes it a copy and not another purchase.
        Task<GodMessage> Buy() => server.Ask("/paymentProduct/buyMysteryChest", chest, "purchase");

        // Three copies at once test that overlapping requests are booked once; the later ones
        // follow a restart and a new login.
        var answers = (await Task.WhenAll(Buy(), Buy(), Buy())).ToList();
        await server.Restart();
        server.Pass(TimeSpan.FromMinutes(1));
        answers.Add(await Buy());
        await server.LogIn();
        answers.Add(await Buy());

        Assert.Single(answers.Select(answer => Convert.ToHexString(Codec.Serialize(answer.message_loot_result!))).Distinct());
        // A repeated answer keeps the first loot but carries the current time.
        Assert.Equal(server.Now, answers[^1].server_time);
        // The chest costs 25, so one booking leaves 225; booking all five copies would leave 125.
        Assert.Equal(250 - 25, (await server.Character()).premium);
    }

    [Fact]
    public async Task ACopyThatWasHeldUpForManyRequestsBooksNothing()
    {
        await using var server = await TestServer.Start();
        await server.Ask("/inventory/buySlot", requestId: "slot");
        // A refused request is remembered too: its late copy below is refused even though it now
        // carries a usable name.
        Assert.NotEmpty((await server.Send("/settings/rename", new EntityIdentifier { type = "" }, "name")).error);
        for (int i = 0; i < 100; i++)
            await server.Ask("/settings/rename", $"Robin {i}");

        await server.Ask("/inventory/buySlot", requestId: "slot");
        Assert.NotEmpty((await server.Send("/settings/rename", new EntityIdentifier { type = "Late" }, "name")).error);

        Assert.Equal(1, (await server.Backpack()).slots_bought);
        Assert.Equal("Robin 99", (await server.Character()).name);
    }

    [Fact]
    public async Task ALateCopyOfAStartLeavesThePlayerInTheStageThatHasBegunSince()
    {
        await using var server = await TestServer.Start();
        await server.Ask("/startup", requestId: "first");
        await server.Ask("/startup", requestId: "second");
        var stage = await server.Enter(3);

        // The copies arrive in reverse order, so an id older than the latest start has to be
        // recognized as well.
        await server.Ask("/startup", requestId: "second");
        await server.Ask("/startup", requestId: "first");

        // The proof is that the stage can be completed, which needs the run begun by Enter to be
        // still under way.
        await server.Ask("/map/complete", new StageComplete { id = stage.id });
    }

    [Fact]
    public async Task ASecondServerOnTheSameFolderDoesNotStart()
    {
        await using var server = await TestServer.Start();

        var problem = await Assert.ThrowsAnyAsync<IOException>(
            () => GameServer.StartAsync(new ServerSettings { DataFolder = server.Folder }));

        Assert.Contains(server.Folder, problem.Message);
    }

    [Fact]
    public async Task TheIslandsVersionSurvivesARestartAndRisesWithEveryChange()
    {
        await using var server = await TestServer.Start();
        int first = (await server.Ask("/map/island")).island_version[0];
        // An hour passes so that the version cannot be equal merely because the clock stood still.
        server.Pass(TimeSpan.FromHours(1));
        await server.Restart();

        Assert.Equal(first, (await server.Ask("/map/island")).island_version[0]);
        // Both calls use the same time, and the second goes from fingerprint 2 to 1: the version
        // must rise on any difference, not follow the clock or the fingerprint's size.
        int changed = IslandVersion.Get(server.Folder, fingerprint: 2, server.Now);
        int changedAgain = IslandVersion.Get(server.Folder, fingerprint: 1, server.Now);
        Assert.True(first < changed && changed < changedAgain);
    }

    [Fact]
    public async Task ABookingThatCannotBeSavedIsNeitherAcknowledgedNorKept()
    {
        await using var server = await TestServer.Start();
        // A directory with the name of the file to be written makes the save fail until it is
        // deleted.
        var obstacle = Directory.CreateDirectory(server.AccountFile + ".spare.new");

        using var failed = await server.Post("/inventory/buySlot", requestId: "slot");
        obstacle.Delete();
        // The same id must be booked now; had the failed attempt been remembered as done, the slot
        // would be missing after the restart.
        await server.Ask("/inventory/buySlot", requestId: "slot");

        Assert.Equal(HttpStatusCode.InternalServerError, failed.StatusCode);
        await server.Restart();
        Assert.Equal(1, (await server.Backpack()).slots_bought);
    }

    [Fact]
    public async Task AHalfWrittenFileIsIgnoredAndADamagedAccountIsLeftAlone()
    {
        await using var server = await TestServer.Start();
        await server.Ask("/settings/rename", "Robin");
        string damaged = Path.Combine(server.Folder, "accounts", "2.json");
        // An unfinished file beside the intact one must not replace it when the server loads the
        // account.
        await File.WriteAllTextAsync(server.AccountFile + ".new", """{ "id": 1, "user_""");
        await File.WriteAllTextAsync(damaged, "{ torn");

        await server.Restart();

        Assert.Equal("Robin", (await server.Character()).name);
        // Number 2 counts as taken although its file is unreadable, so the next account gets 3 and
        // the damaged file is not overwritten.
        Assert.Equal(3, (await server.Register()).AccountId);
        Assert.Equal("{ torn", await File.ReadAllTextAsync(damaged));
    }
}
