/*
 * Sends a real server what a well-behaved client would not: foreign Host and Origin headers,
 * clocks that jump, old or reused request ids, and names that are too long. Most tests start a
 * TestServer, do something under a wrong clock or header, and then read the account back through
 * ordinary requests. Time moves only through Pass, so the expected values can be worked out to the
 * second. Two tests need no server and try the command line and the folder lock directly.
 */
using System.Net;
using ORV.Rules;
using ORV.Services;

namespace ORV.Server.Tests;

/// <summary>Web pages, wrong clocks, and requests that our own client would not send.</summary>
public class WrongInputTests
{
    [Theory]
    [InlineData("example.invalid", null, false)]
    [InlineData("127.0.0.1.example.invalid", null, false)]
    [InlineData("127.0.0.1", "http://example.invalid", false)]
    [InlineData("localhost", "null", false)]
    [InlineData("localhost:8470", null, true)]
    [InlineData("[::1]", null, true)]
    public async Task AWebPageMakesNoAccount(string host, string? origin, bool isServed)
    {
        await using var server = await TestServer.Start();
        using var browser = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        // The connection still goes to the test server; only the header changes, as it does when a
        // browser follows a foreign name that leads to this machine.
        browser.DefaultRequestHeaders.Host = host;
        if (origin is not null)
            browser.DefaultRequestHeaders.Add("Origin", origin);

        using var response = await browser.PostAsync(server.Guest.Url + "/directPlay", null);

        Assert.Equal(isServed ? HttpStatusCode.OK : HttpStatusCode.MisdirectedRequest, response.StatusCode);
        // The guest made by Start is the first account in the fresh folder, so a second one would
        // be saved as 2.json.
        Assert.Equal(isServed, File.Exists(Path.Combine(server.Folder, "accounts", "2.json")));
    }

    [Fact]
    public void CheatsMustBeAskedFor() => Assert.Equal(
        (false, true), (ServeCommand.Parse([], "").CheatsAllowed, ServeCommand.Parse(["--cheats"], "").CheatsAllowed));

    [Fact]
    public async Task AClockThatWasAYearAheadFreezesNothing()
    {
        await using var server = await TestServer.Start();
        await server.LogIn(hoursAhead: 7);
        // The claim and the refresh are booked a year ahead, and then the clock goes back. Were
        // those times kept, water, trader and daily login would all wait for a year.
        server.Pass(TimeSpan.FromDays(365));
        await server.Ask("/character/claimDailyLogin");
        await server.Ask("/trader/refreshFree");
        server.Pass(TimeSpan.FromDays(-365));

        Assert.Equal(server.Now, (await server.Character()).water!.last_update!.timestamp);
        var trader = (await server.Ask("/trader/list", "shell_trader")).message_trader!;
        // The trader's wait is cut to one hour from the present time.
        Assert.Equal(server.Now + TimeSpan.SecondsPerHour, trader.next_refresh_time);
        server.Pass(TimeSpan.FromDays(1));
        Assert.Empty((await server.Character()).freemiums);
        await server.Ask("/character/claimDailyLogin");
    }

    /// <summary>So it is on many a computer with two systems, which disagree about the time zone of its clock.</summary>
    [Fact]
    public async Task AClockThatWasHoursAheadHoldsNothingUp()
    {
        await using var server = await TestServer.Start();
        // Pet, job and friend request all get times that lie five hours ahead once the clock is
        // set back.
        server.Pass(TimeSpan.FromHours(5));
        await server.Enter(17);
        await server.Enter(17);
        await server.Ask("/pet/kill", "pet_piglet");
        await server.Ask("/job/start", new JobIdentifier { type = "job_bananas" }.With(job => job.workers, [9002]));
        await server.Ask("/friend/request", 9001);
        server.Pass(TimeSpan.FromHours(-5));
        // The first request after the clock went back. It gives the level of water from which the
        // next 31 minutes are measured.
        int water = (await server.Character()).water!.value;

        server.Pass(TimeSpan.FromMinutes(31));

        var character = await server.Character();
        Assert.Equal(water + 6, character.water!.value);
        // The lower bound of 1 shows that the kill was booked at all, the upper one that the pet
        // is alive again.
        Assert.InRange(character.pet!.dead_until, 1, server.Now);
        await server.Ask("/job/collect", "job_bananas");
        var friends = (await server.Ask("/friend/list")).message_friend_list!.friends;
        Assert.Contains(friends, friend => friend.id == 9001);
        Assert.All(friends, friend => Assert.InRange(friend.last_used?.timestamp ?? 0, 0, server.Now - 1));
    }

    /// <summary>
    /// The rename books the account at 10:00 and the kill comes at 13:00, so a claimed time counts
    /// between -180 and 0 minutes. A claim of -600 is raised to -180, which is 10:00, and one of
    /// +60 is lowered to 0.
    /// </summary>
    [Theory]
    [InlineData(-60, -60)]
    [InlineData(-600, -180)]
    [InlineData(60, 0)]
    [InlineData(null, 0)]
    public async Task AnActionCountsForItsHourIfThatLiesBetweenTheLastBookingAndNow(int? claimedMinutes, int bookedMinutes)
    {
        await using var server = await TestServer.Start();
        await server.Ask("/settings/rename", "Robin");
        server.Pass(TimeSpan.FromHours(3));
        // The claimed time travels inside the request id. With null, Post makes a plain GUID, and
        // the action counts for the present.
        string? id = claimedMinutes is { } minutes ? RequestIds.Create(server.Now + minutes * 60) : null;

        await server.Ask("/pet/kill", new EntityIdentifier { type = "pet_piglet" }, id);

        var pet = (await server.Ask("/pet/list")).message_pet_stable!.pets.Single(pet => pet.type == "pet_piglet");
        Assert.Equal(server.Now + bookedMinutes * 60 + PetRules.GetReviveSeconds(pet.level), pet.dead_until);
    }

    [Fact]
    public async Task AnHourThatHasBeenCountedAlreadyBringsNoMoreWater()
    {
        await using var server = await TestServer.Start();
        await server.Enter(17);
        await server.Enter(17);
        long before = server.Now;
        server.Pass(TimeSpan.FromMinutes(31));
        // This request books the water up to 10:31. The rename then claims to be from 10:00, and
        // the 31 minutes between must not be paid out twice.
        int water = (await server.Character()).water!.value;

        await server.Ask("/settings/rename", new EntityIdentifier { type = "Robin" }, RequestIds.Create(before));

        Assert.Equal(water, (await server.Character()).water!.value);
    }

    /// <summary>
    /// Half past five is 19,800 seconds, and one second to either side must give zone 6. Behind the
    /// server it is the same: -12,599 seconds is just short of three and a half hours and still
    /// gives -4.
    /// </summary>
    [Theory]
    [InlineData(19_799, 6)]
    [InlineData(19_801, 6)]
    [InlineData(-12_599, -4)]
    [InlineData(-12_601, -4)]
    public async Task AZoneOfHalfAnHourDoesNotHangOnASecond(int secondsAhead, int zone)
    {
        await using var server = await TestServer.Start();
        var (id, name, password, _) = server.Guest;
        var wallClock = new Time { timestamp = server.Now + secondsAhead };

        await server.Ask(
            "/auth", new Credentials { player_id = id, username = name, password = password, client_timestamp = wallClock });

        Assert.Equal(zone, (await server.Character()).timezone);
    }

    [Fact]
    public async Task ARequestIdOnAnotherPathIsAnotherRequest()
    {
        await using var server = await TestServer.Start();
        await server.Ask("/inventory/buySlot", requestId: "same");

        // If the id alone were compared, this would pass for a repeat of the purchase and the name
        // would stay as it was.
        await server.Ask("/settings/rename", new EntityIdentifier { type = "Robin" }, "same");

        Assert.Equal("Robin", (await server.Character()).name);
    }

    [Fact]
    public async Task NeitherTutorialsNorLookingAtStagesBlowTheAccountUp()
    {
        await using var server = await TestServer.Start();
        await server.AssertRefused(ErrorCodes.InvalidName, "/character/triggerTutorial", new string('x', 101));
        var stages = (await server.Ask("/map/island")).message_island!.stages;
        long before = new FileInfo(server.AccountFile).Length;

        // Send and not Ask, because a stage that is refused is no failure here.
        foreach (var stage in stages)
            await server.Send("/map/stage", new Identifier { id = stage.id });

        // The average growth in whole bytes for each stage. The lower bound of 1 proves that
        // looking is saved at all, without which the upper bound would say nothing.
        Assert.InRange((new FileInfo(server.AccountFile).Length - before) / stages.Count, 1, 1000);
    }

    [Fact]
    public void AFolderThatTakesNoWritesIsNotCalledTaken()
    {
        var folder = Directory.CreateTempSubdirectory("server-test");
        // A folder stands where the lock file belongs, so it cannot be opened although nobody
        // holds it. The error must then be ReadOnly and not that another server is running.
        folder.CreateSubdirectory("lock");

        var problem = Assert.Throws<SaveFailure>(() => new FolderLock(folder.FullName));

        Assert.Equal($"CannotSave/{SaveFault.ReadOnly}", problem.Code);
        folder.Delete(recursive: true);
    }
}
