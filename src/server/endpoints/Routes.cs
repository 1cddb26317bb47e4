namespace ORV.Server;

/// <summary>One endpoint: how it turns a player and an encoded body into an answer.</summary>
/// <param name="IsBookedOnce">Whether a re-sent request gets the first answer again instead of being run again.</param>
/// <param name="Prepare">Gets the body before it is the request's turn, and gives what handles it then.</param>
internal sealed record Route(string Path, bool IsBookedOnce, Func<byte[], Func<Player, GodMessage>> Prepare)
{
    /// <summary>Whether the handler wants to know if it runs for the first time; a booking never runs again.</summary>
    public bool MindsRepeats { get; init; }

    public bool IsSlowToPrepare { get; init; }

    /// <summary>What a refusal carries besides its code.</summary>
    public Func<Player, GodMessage>? OnRefusal { get; set; }
}

/// <summary>The endpoints for players who have logged in. A handler without a result sends stamps only.</summary>
internal sealed class Routes
{
    private static readonly ProtoSerializer Codec = new();

    private readonly Dictionary<string, Route> _routes = [];

    public IEnumerable<string> Paths => _routes.Keys;

    public static Routes CreateAll(AccountStore accounts)
    {
        var routes = new Routes();
        StartupEndpoints.Map(routes);
        SettingsEndpoints.Map(routes, accounts);
        CharacterEndpoints.Map(routes);
        DailyEndpoints.Map(routes);
        MapEndpoints.Map(routes);
        EncounterEndpoints.Map(routes);
        InventoryEndpoints.Map(routes);
        CraftingEndpoints.Map(routes);
        CampEndpoints.Map(routes);
        JobEndpoints.Map(routes);
        PetEndpoints.Map(routes);
        QuestEndpoints.Map(routes);
        TraderEndpoints.Map(routes);
        ErrandEndpoints.Map(routes);
        ShopEndpoints.Map(routes);
        StoreEndpoints.Map(routes);
        FriendEndpoints.Map(routes);
        InboxEndpoints.Map(routes);
        CheatEndpoints.Map(routes);
        return routes;
    }

    public Route? Find(string? path) => _routes.GetValueOrDefault(path ?? "");

    /// <summary>A request that does no harm when it is run twice.</summary>
    public Route Serve(string path, Func<Player, GodMessage> handler) =>
        Add(new Route(path, false, _ => player => handler(player)));

    /// <summary>A request that is answered each time, but does something the first time only.</summary>
    /// <param name="handler">Hears whether the request has come before.</param>
    public Route ServeOnce(string path, Func<Player, bool, GodMessage> handler) => Add(
        new Route(path, false, _ => player => handler(player, player.Context.IsRepeat)) { MindsRepeats = true });

    /// <inheritdoc cref="Serve"/>
    public Route Serve<TBody>(string path, Func<Player, TBody, GodMessage> handler) where TBody : Extensible =>
        Add(new Route(path, false, body => player => handler(player, Codec.Deserialize<TBody>(body))));

    /// <summary>The same, with slow work on the body for which no other player has to wait.</summary>
    public Route ServePrepared<TBody>(string path, Func<TBody, Func<Player, GodMessage>> prepare) where TBody : Extensible =>
        Add(new Route(path, false, body => prepare(Codec.Deserialize<TBody>(body))) { IsSlowToPrepare = true });

    public Route Book(string path, Func<Player, GodMessage> handler) =>
        Add(new Route(path, true, _ => player => handler(player)));

    public Route Book<TBody>(string path, Func<Player, TBody, GodMessage> handler) where TBody : Extensible =>
        Add(new Route(path, true, body => player => handler(player, Codec.Deserialize<TBody>(body))));

    public Route Book(string path, Action<Player> handler) => Book(path, player => AnswerPlainly(() => handler(player)));

    public Route Book<TBody>(string path, Action<Player, TBody> handler) where TBody : Extensible =>
        Book<TBody>(path, (player, body) => AnswerPlainly(() => handler(player, body)));

    /// <summary>Requests of which this server keeps nothing.</summary>
    public void Acknowledge(params string[] paths)
    {
        foreach (string path in paths)
            Serve(path, _ => new GodMessage());
    }

    /// <summary>Requests for something that this server cannot give.</summary>
    public void Refuse(string path, string code) => Serve(path, _ => throw new Refusal(code));

    private static GodMessage AnswerPlainly(Action book)
    {
        book();
        return new GodMessage();
    }

    private Route Add(Route route)
    {
        _routes.Add(route.Path, route);
        return route;
    }
}
