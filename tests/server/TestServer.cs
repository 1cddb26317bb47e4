/*
 * Runs a GameServer in a temporary folder and plays one guest against it over real HTTP, so that
 * tests see what a client would see. Start is the way in: it starts the server, registers the
 * guest, logs in and loads the game, after which a test sends requests and moves the clock by
 * hand. Post sends a request, Send adds the codec and a check for status 200, and Ask also demands
 * an empty error; the game helpers are built on Ask. Settings, clock and folder outlive a Restart,
 * so a saved account is met again.
 */
using System.Net;
using System.Net.Http.Json;
using ORV.Rules;

namespace ORV.Server.Tests;

/// <summary>A real server in a folder of its own, with a clock that stands still, and one player who talks to it.</summary>
internal sealed class TestServer : IAsyncDisposable
{
    private static readonly ProtoSerializer Codec = new();

    /// <summary>
    /// Keeps cookies by default and lives through Restart, so any cookie from before goes along to
    /// the restarted server.
    /// </summary>
    private readonly HttpClient _http = new(new SocketsHttpHandler { UseProxy = false });
    private readonly StillClock _clock = new();
    private ServerSettings _settings;
    private GameServer? _server;

    private TestServer(Func<ServerSettings, ServerSettings>? change)
    {
        // Folder is set by its initializer, which runs before this body. The seed is fixed so that
        // chance falls the same way in each run.
        _settings = new ServerSettings { DataFolder = Folder, Clock = _clock, RandomSeed = 7, CheatsAllowed = true };
        _settings = change?.Invoke(_settings) ?? _settings;
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("server-test").FullName;
    /// <summary>
    /// Null until Start has registered the guest, so AccountFile and LogIn cannot be used before
    /// that.
    /// </summary>
    public PlayResponse Guest { get; private set; } = null!;
    public string AccountFile => Path.Combine(Folder, "accounts", $"{Guest.AccountId}.json");
    public IEnumerable<string> Paths => _server!.Paths;
    public long Now => _clock.Now.ToUnixTimeSeconds();

    /// <summary>Starts at ten in the morning, with a guest who has logged in and loaded the game.</summary>
    public static async Task<TestServer> Start(Func<ServerSettings, ServerSettings>? change = null)
    {
        var test = new TestServer(change);
        await test.Restart();
        test.Guest = await test.Register();
        await test.LogIn();
        await test.Ask("/startup");
        return test;
    }

    public async Task Restart(Func<ServerSettings, ServerSettings>? change = null)
    {
        // A change builds on the settings of the last run and stays in force for later restarts.
        _settings = change?.Invoke(_settings) ?? _settings;
        // The old server has to be gone before the new one takes over its folder and port. On the
        // first call there is none, and default is a ValueTask that is already done.
        await (_server?.DisposeAsync() ?? default);
        _server = await GameServer.StartAsync(_settings);
        // Holds on to the port of this start, so that an address handed out earlier, such as
        // Guest.Url, is still right after a restart.
        _settings = _settings with { Port = new Uri(_server.Url).Port };

        // What is wrong with the data is then what each test says, and not that an answer is empty.
        await _server.Ready;
    }

    /// <summary>
    /// This moves GetUtcNow alone; timers made by the TimeProvider still run in real time. A
    /// negative span sets the clock back.
    /// </summary>
    public void Pass(TimeSpan time) => _clock.Now += time;

    public async Task<PlayResponse> Register(string? requestId = null)
    {
        using var response = await Post("/directPlay", JsonContent.Create(new { locale = "en_US" }), requestId);
        return (await response.Content.ReadFromJsonAsync<PlayResponse>())!;
    }

    /// <summary>
    /// The server works out the player's time zone from the distance between this wall clock and
    /// its own: hoursAhead 7 sends Now + 25,200 seconds.
    /// </summary>
    public Task<GodMessage> LogIn(int hoursAhead = 0) => Ask("/auth", new Credentials
    {
        player_id = Guest.AccountId,
        username = Guest.Name,
        password = Guest.Password,
        client_timestamp = new Time { timestamp = Now + hoursAhead * TimeSpan.SecondsPerHour },
    });

    /// <summary>A login from elsewhere ends the session.</summary>
    public async Task LogOut()
    {
        // A client of its own without cookies stands for a second device. What _http holds is left
        // alone, so its next request comes from the session that was ended.
        using var elsewhere = new HttpClient(new SocketsHttpHandler { UseProxy = false, UseCookies = false });
        var login = new Credentials { player_id = Guest.AccountId, username = Guest.Name, password = Guest.Password };
        using var answer = await elsewhere.PostAsync(_server!.Url + "/auth", new ByteArrayContent(Codec.Serialize(login)));
    }

    public Task<HttpResponseMessage> Get(string path) => _http.GetAsync(_server!.Url + path);

    public Task<HttpResponseMessage> Post(string path, HttpContent? content = null, string? requestId = null, string? word = null)
    {
        var request = new HttpRequestMessage(HttpMethod.Post, _server!.Url + path) { Content = content };
        // A fresh id makes the call a request of its own. To play a client that repeats itself,
        // pass the same id again on the same path.
        request.Headers.Add(RequestIds.Header, requestId ?? Guid.NewGuid().ToString("N"));
        if (word is not null)
            request.Headers.Add(Networking.IHomeServer.WordHeader, word);
        return _http.SendAsync(request);
    }

    /// <summary>The answer, be it a refusal.</summary>
    public async Task<GodMessage> Send(string path, object? body = null, string? requestId = null)
    {
        using var response = await Post(path, new ByteArrayContent(body is null ? [] : Codec.Serialize(body)), requestId);
        // A refusal by the game comes with status 200 too, and its code is in the error field.
        Assert.True(response.StatusCode == HttpStatusCode.OK, $"{path} was answered with {response.StatusCode}.");
        return Codec.Deserialize<GodMessage>(await response.Content.ReadAsByteArrayAsync());
    }

    /// <summary>The answer to a request that must succeed.</summary>
    public async Task<GodMessage> Ask(string path, object? body = null, string? requestId = null)
    {
        var answer = await Send(path, body, requestId);
        Assert.True(answer.error == "", $"{path} was refused with {answer.error}.");
        return answer;
    }

    /// <summary>
    /// A bare int or string is wrapped in the message that carries it. These two overloads take no
    /// request id, so a call that has one must wrap the value itself.
    /// </summary>
    public Task<GodMessage> Ask(string path, int id) => Ask(path, new Identifier { id = id });

    public Task<GodMessage> Ask(string path, string type) => Ask(path, new EntityIdentifier { type = type });

    /// <summary>Checks that the request is refused with the code, and that it leaves the account as it was.</summary>
    public async Task<GodMessage> AssertRefused(string code, string path, object? body = null)
    {
        // The whole file is compared as text, so even a changed time stamp would count as a
        // change.
        string before = await File.ReadAllTextAsync(AccountFile);
        // The body arrives as an object, so the overloads of Ask cannot choose the message and
        // this switch does it. Null stays null and is sent as an empty body.
        var answer = await Send(path, body switch
        {
            int id => new Identifier { id = id },
            string type => new EntityIdentifier { type = type },
            _ => body,
        });
        Assert.Equal(code, answer.error);
        Assert.Equal(before, await File.ReadAllTextAsync(AccountFile));
        return answer;
    }

    public Task<GodMessage> Cheat(string name, params (string Key, string Value)[] values) => Ask(
        "/cheat/execute",
        new Cheat { type = name }
            .With(cheat => cheat.parameters, values.Select(p => new CheatParam { key = p.Key, value = p.Value })));

    public Task Give(string item, int amount = 1) => Cheat("item_add", ("itemDefinition", item), ("amount", $"{amount}"));

    public async Task<Tavrin> Character() => (await Ask("/character/load")).message_tavrin!;

    public async Task<Inventory> Backpack() => (await Ask("/inventory/list")).message_inventory!;

    /// <summary>
    /// Throws if the backpack holds none. Where zero is a fair answer, use Stock, which sums and
    /// also looks into the storage.
    /// </summary>
    public async Task<Item> Stack(string item) => (await Backpack()).items.First(stack => stack.definition == item);

    /// <summary>In backpack and storage together.</summary>
    public async Task<int> Stock(string item) => (await Backpack()).items
        .Concat((await Ask("/camp/list")).message_camp!.inventory!.items)
        .Where(stack => stack.definition == item)
        .Sum(stack => stack.count);

    public async Task<int> Shells() => (await Character()).currencies.Find(currency => currency.type == "shells")?.amount ?? 0;

    public async Task<Stage> Enter(int stageId)
    {
        // The stage is fetched before it is started, so the caller gets it as it was before the
        // start.
        var stage = (await Ask("/map/stage", stageId)).message_stage!;
        await Ask("/map/start", new StageStart { id = stageId });
        return stage;
    }

    public async ValueTask DisposeAsync()
    {
        _http.Dispose();
        // The server stops first, so that it is not still using the folder when that is deleted.
        await (_server?.DisposeAsync() ?? default);
        Directory.Delete(Folder, recursive: true);
    }

    private sealed class StillClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2030, 3, 30, 10, 0, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
