namespace ORV.Server;

/// <summary>One endpoint: how it turns a player and an encoded body into an answer.</summary>
/// <param name="IsBookedOnce">Whether a re-sent request gets the first answer again instead of being run again.</param>
internal sealed record Route(bool IsBookedOnce, Func<Player, byte[], GodMessage> Handle)
{
    /// <summary>What a refusal carries besides its code.</summary>
    public Func<Player, GodMessage>? OnRefusal { get; set; }
}

/// <summary>The endpoints for players who have logged in. A handler without a result sends stamps only.</summary>
internal sealed class Routes
{
    private static readonly ProtoSerializer Codec = new();

    private readonly Dictionary<string, Route> _routes = [];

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
        FriendEndpoints.Map(routes);
        InboxEndpoints.Map(routes);
        CheatEndpoints.Map(routes);
        return routes;
    }

    public Route? Find(string? path) => _routes.GetValueOrDefault(path ?? "");

    /// <summary>A request that does no harm when it is run twice.</summary>
    public Route Serve(string path, Func<Player, GodMessage> handler) =>
        Add(path, new Route(false, (player, _) => handler(player)));

    /// <inheritdoc cref="Serve"/>
    public Route Serve<TBody>(string path, Func<Player, TBody, GodMessage> handler) where TBody : Extensible =>
        Add(path, new Route(false, (player, body) => handler(player, Codec.Deserialize<TBody>(body))));

    public Route Book(string path, Func<Player, GodMessage> handler) =>
        Add(path, new Route(true, (player, _) => handler(player)));

    public Route Book<TBody>(string path, Func<Player, TBody, GodMessage> handler) where TBody : Extensible =>
        Add(path, new Route(true, (player, body) => handler(player, Codec.Deserialize<TBody>(body))));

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

    private Route Add(string path, Route route)
    {
        _routes.Add(path, route);
        return route;
    }
}
