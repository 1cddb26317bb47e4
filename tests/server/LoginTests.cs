/*
 * Sends registrations, logins and forged or missing sessions over HTTP to a TestServer that each
 * test starts for itself. The server comes with a registered guest, whose credentials the tests
 * read from server.Guest, and Register adds further accounts. Post hands back the raw response for
 * checks of status and body, while Ask and AssertRefused cover requests that should succeed or
 * fail with a named error. Restart makes the server begin again on the same folder, with other
 * settings if given.
 */
using System.Net;
using System.Net.Http.Json;

namespace ORV.Server.Tests;

/// <summary>Registration, passwords and sessions.</summary>
public class LoginTests
{
    [Fact]
    public async Task AGuestLogsInAgainUnderTheKeysThatTheClientReads()
    {
        await using var server = await TestServer.Start();
        var (id, name, password, url) = server.Guest;

        using var response = await server.Post("/play", JsonContent.Create(new { name, password, meta = new { }, network = 0 }));

        // The port differs from run to run, so the address is checked by pattern first and then
        // inserted into the expected body.
        Assert.Matches(@"^http://127\.0\.0\.1:\d+$", url);
        // Compared as text rather than parsed, because the exact names of the keys matter. The
        // account's id shows that no second account was made.
        Assert.Equal(
            $$"""{"accountId":{{id}},"name":"{{name}}","password":"{{password}}","url":"{{url}}"}""",
            await response.Content.ReadAsStringAsync());
    }

    /// <summary>
    /// A null name stands for the guest's, which is known only once the server runs. With a known
    /// name, a wrong or missing password is CredentialsInvalid; under network 1 the same name is
    /// not found at all.
    /// </summary>
    [Theory]
    [InlineData("nobody", "secret", 0, "AccountNotFound")]
    [InlineData(null, "wrong", 0, "CredentialsInvalid")]
    [InlineData(null, null, 0, "CredentialsInvalid")]
    [InlineData(null, null, 1, "AccountNotFound")]
    public async Task TheMasterServerRejectsWhoeverBringsNoProof(string? name, string? password, int network, string code)
    {
        await using var server = await TestServer.Start();

        name ??= server.Guest.Name;
        using var response = await server.Post("/play", JsonContent.Create(new { name, password, network }));

        // A refused login is answered with status 500, and the reason is in the body's Error
        // field.
        Assert.Equal(HttpStatusCode.InternalServerError, response.StatusCode);
        Assert.Equal($$"""{"Error":"{{code}}"}""", await response.Content.ReadAsStringAsync());
    }

    [Fact]
    public async Task AServerWithAWordRegistersOnlyWhoKnowsIt()
    {
        await using var server = await TestServer.Start();
        // The word is set by a restart, after Start has already registered its guest without one.
        await server.Restart(settings => settings with { ClientWord = "palm" });

        using var stranger = await server.Post("/directPlay", JsonContent.Create(new { }));
        using var guesser = await server.Post("/directPlay", JsonContent.Create(new { }), word: "pine");
        using var client = await server.Post("/directPlay", JsonContent.Create(new { }), word: "palm");

        Assert.Equal(
            [HttpStatusCode.Forbidden, HttpStatusCode.Forbidden, HttpStatusCode.OK],
            [stranger.StatusCode, guesser.StatusCode, client.StatusCode]);
    }

    [Fact]
    public async Task ASessionIsAskedForBeforeAnyWorkIsDone()
    {
        await using var server = await TestServer.Start();
        await server.LogOut();

        // The byte 0xFF is no valid message. Getting Forbidden instead of BadRequest shows that
        // the session is checked before the body is read.
        using var answer = await server.Post("/settings/credentials", new ByteArrayContent([0xFF]));

        Assert.Equal(HttpStatusCode.Forbidden, answer.StatusCode);
    }

    [Fact]
    public async Task ADamagedAccountFileDoesNotStandInTheWayOfAFirstLink()
    {
        await using var server = await TestServer.Start();
        // The file is damaged while the server runs, and the restart then makes it meet the file
        // when it opens the folder.
        File.WriteAllText(Path.Combine(server.Folder, "accounts", "7.json"), "cut");
        await server.Restart();

        var login = new { name = "nobody", password = "token", network = (int)Networking.SocialNetwork.FACEBOOK };
        using var response = await server.Post("/play", JsonContent.Create(login));

        // An account that cannot be read must not turn the answer for an unknown player into some
        // other error.
        Assert.Equal("""{"Error":"AccountNotFound"}""", await response.Content.ReadAsStringAsync());
    }

    [Fact]
    public async Task OnePlayersPasswordDoesNotOpenAnothersAccount()
    {
        await using var server = await TestServer.Start();
        var other = await server.Register();

        var victim = server.Guest;
        // The id and name belong to the guest and the password to the other player, so each part
        // is genuine but they do not belong together.
        var theft = new Credentials { player_id = victim.AccountId, username = victim.Name, password = other.Password };

        await server.AssertRefused("player/login/invalid_credentials", "/auth", theft);
    }

    [Theory]
    [InlineData("")]
    [InlineData("session=1.guessed")]
    [InlineData("session=../1")]
    public async Task WithoutASessionNothingIsAnswered(string cookie)
    {
        await using var server = await TestServer.Start();
        // A client of its own without a cookie container sends just the cookie of the test case,
        // not the session that the server's helper may hold. TryAddWithoutValidation lets
        // malformed values through as written.
        using var stranger = new HttpClient(new SocketsHttpHandler { UseCookies = false, UseProxy = false });
        stranger.DefaultRequestHeaders.TryAddWithoutValidation("Cookie", cookie);

        using var response = await stranger.PostAsync(server.Guest.Url + "/startup", null);

        Assert.Equal(HttpStatusCode.Forbidden, response.StatusCode);
    }

    [Fact]
    public async Task AChosenLoginReplacesTheGuestsAndNoPasswordReachesTheDisk()
    {
        await using var server = await TestServer.Start();
        var other = await server.Register();
        Assert.DoesNotContain(server.Guest.Password, await File.ReadAllTextAsync(server.AccountFile));
        // The other player's name is taken, so this change must be refused before the valid one is
        // tried.
        var taken = new Credentials { username = other.Name, password = "coconut crab" };
        await server.AssertRefused("player/login/invalid_credentials", "/settings/credentials", taken);

        // The request gets an id so that the end of the test can look for it in the account file.
        await server.Ask("/settings/credentials", new Credentials { username = "marlow", password = "coconut crab" }, "change");

        using var chosen = await server.Post("/play", JsonContent.Create(new { name = "marlow", password = "coconut crab" }));
        // The new name with the old password: the change has to replace the password, not add a
        // second one.
        using var old = await server.Post(
            "/play", JsonContent.Create(new { name = "marlow", password = server.Guest.Password }));
        Assert.True(chosen.IsSuccessStatusCode);
        Assert.False(old.IsSuccessStatusCode);
        string file = await File.ReadAllTextAsync(server.AccountFile);
        Assert.DoesNotContain("coconut crab", file);
        // With its quotation marks the search finds only a JSON string that is exactly the
        // request's id.
        Assert.DoesNotContain("\"change\"", file);
    }

    [Fact]
    public async Task ARepeatedRegistrationMakesOneAccountButCannotTakeOverOneInUse()
    {
        await using var server = await TestServer.Start();
        // The first answer counts as lost; the restart shows that the registration is still
        // recognized by the same id afterwards.
        var lost = await server.Register("once");
        await server.Restart();

        var again = await server.Register("once");
        // Logging in puts the account to use. From then on the same id no longer leads to it, and
        // the last registration gets a new account.
        await server.Ask(
            "/auth", new Credentials { player_id = again.AccountId, username = again.Name, password = again.Password });

        Assert.Equal(lost.AccountId, again.AccountId);
        Assert.NotEqual(again.AccountId, (await server.Register("once")).AccountId);
    }
}
