using ORV.Models;
using ORV.Networking;

namespace ORV.Server;

/// <summary>A request to one of the game's endpoints by a player who has logged in.</summary>
/// <param name="Id">The same for every re-send of the request; none when the client gave none.</param>
internal sealed record GameRequest(Route Route, byte[] Body, string? Session, string? Id, string ServerUrl)
{
    public string? ReceiptKey => Id is null ? null : KeyOf(Route.Path, Id);

    /// <summary>By which an account remembers a request: an id that comes again on another path is another one.</summary>
    public static string KeyOf(string path, string? id) => $"{path} {id}";
}

/// <summary>The server behind its web front: takes requests one at a time and books each completely or not at all.</summary>
internal sealed class Backend
{
    private const int KnownRefusals = 300;

    private readonly Lock _gate = new();

    // A late copy of what was refused must not be booked because it would be possible by now.
    private readonly Queue<(int Account, string Request, string Code)> _refusals = [];
    private readonly ServerSettings _settings;
    private readonly GameDesign _design;
    private readonly AccountStore _accounts;
    private readonly Logins _logins;
    private readonly Random _random;
    private readonly int _islandVersion;

    public Backend(ServerSettings settings)
    {
        _settings = settings;
        _design = GameDesign.Sample;
        _random = settings.RandomSeed is { } seed ? new Random(seed) : new Random();
        _accounts = new AccountStore(Path.Combine(settings.DataFolder, "accounts"), _design, settings.FlushesToDisk);
        _islandVersion = IslandVersion.Get(settings.DataFolder, _design.IslandFingerprint, Now);
        _logins = new Logins(_accounts);
        Routes = Routes.CreateAll(_accounts);
    }

    public Routes Routes { get; }

    private long Now => _settings.Clock.GetUtcNow().ToUnixTimeSeconds();

    public bool MayRegister(string? word) => _settings.ClientWord is null || _settings.ClientWord == word;

    /// <inheritdoc cref="Networking.IHomeServer.FindPlayer"/>
    public Resident? FindPlayer(string userName)
    {
        lock (_gate)
        {
            return (_accounts.FindByName(userName) ?? _accounts.FindLatest()) is not { } account ? null
                : new Resident(account.Id, account.State.Name.Length > 0 ? account.State.Name : account.UserName);
        }
    }

    /// <inheritdoc cref="Networking.IHomeServer.Readmit"/>
    public PlayerData Readmit(Resident player)
    {
        lock (_gate)
            return _logins.Readmit(player.PlayerId);
    }

    /// <summary>Whoever has played last is again as after registering; the login stays.</summary>
    public void BeginAnew()
    {
        lock (_gate)
        {
            if (_accounts.FindLatest() is not { } account)
                return;

            Open(account, serverUrl: "").Begin(_settings.NewAccount, locale: null);
            _accounts.Save(account);
        }
    }

    public PlayResponse Register(string? requestId, string? locale, string serverUrl)
    {
        lock (_gate)
        {
            return _logins.Register(
                requestId, locale, serverUrl, account => Open(account, serverUrl).Begin(_settings.NewAccount, locale));
        }
    }

    /// <exception cref="Refusal">There is no such account, or the password is wrong.</exception>
    public PlayResponse Play(PlayRequest request, string serverUrl)
    {
        Account account;
        lock (_gate)
            account = _logins.Find(request);

        // A chosen password is slow to check on purpose, so that never happens while others wait at the gate.
        Refusal.Unless(account.GetPasswords().Any(password => password.Matches(request.Password)), ErrorCodes.WrongPassword);
        return new PlayResponse(account.Id, account.UserName, request.Password!, serverUrl);
    }

    /// <returns>The answer, and a new session unless the answer is a refusal.</returns>
    public (GodMessage Answer, string? Session) Authenticate(Credentials credentials)
    {
        Secret[] passwords;
        lock (_gate)
            passwords = _logins.Find(credentials)?.GetPasswords() ?? [];

        string? session = null;
        if (Array.Find(passwords, password => password.Matches(credentials.password)) is { } proven)
        {
            lock (_gate)
                session = _logins.StartSession(credentials, proven, Now);
        }

        return (Stamp(new GodMessage { error = session is null ? ErrorCodes.InvalidCredentials : "" }), session);
    }

    /// <returns>None when the session is not valid.</returns>
    public GodMessage? Answer(GameRequest request)
    {
        // Slow work is for those who have logged in.
        if (request.Route.IsSlowToPrepare)
        {
            lock (_gate)
            {
                if (_logins.FindBySession(request.Session) is null)
                    return null;
            }
        }

        var handle = request.Route.Prepare(request.Body);
        lock (_gate)
        {
            if (_logins.FindBySession(request.Session) is not { } account)
                return null;

            return Stamp(account.FindAnswer(request.ReceiptKey) ?? Book(request, account, handle));
        }
    }

    private GodMessage Book(GameRequest request, Account account, Func<Player, GodMessage> handle)
    {
        bool isRepeat = request.ReceiptKey is { } key && account.PastRequests.Contains(key);
        if (isRepeat && request.Route.IsBookedOnce)
            return new GodMessage();

        string? refusedBefore = _refusals
            .FirstOrDefault(known => (known.Account, known.Request) == (account.Id, request.ReceiptKey)).Code;
        try
        {
            if (refusedBefore is not null)
                throw new Refusal(refusedBefore);

            var player = OpenUpToDate(account, request, isRepeat);
            var answer = handle(player);
            player.AddNews(answer);

            if (request.Route.IsBookedOnce)
                account.LastBookingAt = player.Now;

            // The answer goes into the same file as the booking, so that a crash can never keep one without the other.
            if (!isRepeat && request.ReceiptKey is { } id)
                Remember(request.Route, id, account, answer);
            _accounts.Save(account);
            return answer;
        }
        catch (Refusal refusal)
        {
            if (request is { Route.IsBookedOnce: true, ReceiptKey: { } refused } && refusedBefore is null)
                Remember(account.Id, refused, refusal.Code);
            var answer = DescribeUnchanged(account.Id, request);
            answer.error = refusal.Code;
            return answer;
        }
    }

    private static void Remember(Route route, string request, Account account, GodMessage answer)
    {
        if (route.IsBookedOnce)
            account.KeepAnswer(request, answer);
        if (route.IsBookedOnce || route.MindsRepeats)
            account.Remember(request);
    }

    private void Remember(int account, string request, string refusal)
    {
        _refusals.Enqueue((account, request, refusal));
        if (_refusals.Count > KnownRefusals)
            _refusals.Dequeue();
    }

    /// <summary>What goes with a refusal. The handler may have got half-way, so this starts from the saved account.</summary>
    private GodMessage DescribeUnchanged(int accountId, GameRequest request)
    {
        if (request.Route.OnRefusal is not { } describe)
            return new GodMessage();

        // Describing a character deals perk rolls, which both sides must keep.
        var account = _accounts.Load(accountId)!;
        var answer = describe(OpenUpToDate(account, request));
        _accounts.Save(account);
        return answer;
    }

    private Player OpenUpToDate(Account account, GameRequest request, bool isRepeat = false)
    {
        var context = GetContext(request.ServerUrl) with
        {
            Now = GetHour(account, request),
            RequestId = request.Id,
            IsRepeat = isRepeat,
        };
        var player = new Player(account, context);
        player.CatchUp();
        return player;
    }

    /// <summary>When the player did it. A client may name any hour, but what is booked already lies behind it.</summary>
    private long GetHour(Account account, GameRequest request)
    {
        long earliest = Math.Max(account.LastBookingAt, account.State.WaterCountedUntil);
        return RequestIds.FindTime(request.Id) is { } hour ? Math.Min(Now, Math.Max(hour, earliest)) : Now;
    }

    private Player Open(Account account, string serverUrl) => new(account, GetContext(serverUrl));

    private RequestContext GetContext(string serverUrl) => new(_design, _settings, _random, Now, serverUrl);

    private GodMessage Stamp(GodMessage answer)
    {
        answer.server_time = Now;
        answer.balancing_profile = $"{_design.Profile.id}-{_design.Profile.version}";
        answer.island_version.Add(_islandVersion);
        return answer;
    }
}
