using ORV.Builder;

namespace ORV.Server;

/// <summary>The world in which one request is answered.</summary>
/// <param name="Now">In Unix seconds. For what was done without a line, it is the hour at which the player did it.</param>
internal sealed record RequestContext(GameDesign Design, ServerSettings Settings, Random Random, long Now, string ServerUrl)
{
    public string? RequestId { get; init; }

    /// <summary>Known only for routes that mind.</summary>
    public bool IsRepeat { get; init; }
}

/// <summary>One player for the length of one request: the saved state, and by topic the rules that change it.</summary>
internal sealed class Player(Account account, RequestContext context)
{
    private bool _indicatorsChanged;

    public Account Account => account;
    public PlayerState State => account.State;
    public RequestContext Context => context;
    public GameDesign Design => context.Design;
    public BalancingModel Balancing => Design.Balancing;
    public RecordConverter Models => new(Balancing);
    public Random Random => context.Random;
    public long Now => context.Now;

    /// <summary>What the clock on the player's wall shows.</summary>
    public DateTime LocalTime => ToLocalTime(Now);

    public long LocalNow => Now + State.Timezone * TimeSpan.SecondsPerHour;

    public Character Character => field ??= new Character(this);
    public Purse Purse => field ??= new Purse(this);
    public Belongings Belongings => field ??= new Belongings(this);
    public ItemMaker ItemMaker => field ??= new ItemMaker(this);
    public Campsite Camp => field ??= new Campsite(this);
    public Stable Stable => field ??= new Stable(this);
    public QuestLog Quests => field ??= new QuestLog(this);
    public Shopping Shopping => field ??= new Shopping(this);
    public Companions Companions => field ??= new Companions(this);
    public Neighbours Neighbours => field ??= new Neighbours(this);
    public Travels Travels => field ??= new Travels(this);

    public int NewId() => ++State.LastId;

    public DateTime ToLocalTime(long time) => DateTime.UnixEpoch.AddSeconds(time).AddHours(State.Timezone);

    /// <summary>Makes this a new player. A sample names its skills only; what they unlock follows from the data.</summary>
    /// <param name="locale">The language in which a newcomer without a name is called a castaway.</param>
    public void Begin(SampleAccount sample, string? locale)
    {
        account.State = Design.CreateState(sample);
        if (State.Name.Length == 0)
            State.Name = GetNameOfNewcomer(locale);
        State.WaterCountedUntil = Now;
        if (State.DailyLoginProgress > 0)
            State.DailyLoginClaimedAt = Now;
        foreach (string skill in State.Skills)
            Character.Unlock(Balancing.Skills[skill].UnlockRecipes, Balancing.Skills[skill].UnlockBuildings);
        Character.RestoreHealth();
    }

    /// <summary>Books what time has done since the last request.</summary>
    public void CatchUp()
    {
        WrongClock.Undo(this);
        State.ShownStages.DropUnlessMadeFrom(Design.Profile.id);
        State.Inbox.RemoveAll(letter => letter.expiration_date?.timestamp is > 0 and var end && end <= Now);
        Purse.RefillWater();
        Quests.StartQuestlineIfDue();

        var today = DateOnly.FromDateTime(LocalTime);
        if (today <= State.Today.Date)
            return;

        var lastClaim = ToLocalTime(State.DailyLoginClaimedAt);
        if ((today.Year, today.Month) != (lastClaim.Year, lastClaim.Month))
            State.DailyLoginProgress = 0;
        State.Today = new DailyState { Date = today };
        Quests.ResetDailies();
    }

    /// <summary>
    /// A client that starts begins its next day at the next midnight, also if a wrong clock or another time zone has begun that
    /// day already.
    /// </summary>
    public void ForgetTomorrow()
    {
        var today = DateOnly.FromDateTime(LocalTime);
        if (State.Today.Date > today)
            State.Today.Date = today;
    }

    public void UnlockFeature(string? feature)
    {
        if (string.IsNullOrEmpty(feature) || State.Features.Contains(feature))
            return;

        State.Features.Add(feature);
        Quests.CountSettledDailies();
        AnnounceIndicators();
    }

    /// <summary>Has the answer tell the client of its counters, features and perks.</summary>
    public void AnnounceIndicators() => _indicatorsChanged = true;

    /// <summary>Lays a letter on top of the others in the inbox.</summary>
    public void Post(Message letter)
    {
        (letter.id, letter.created) = (NewId(), Now.ToTime());
        State.Inbox.Insert(0, letter);
        AnnounceIndicators();
    }

    /// <summary>Adds what the client cannot work out by itself from the request that it has sent.</summary>
    public void AddNews(GodMessage answer)
    {
        Quests.AddNews(answer);
        if (!_indicatorsChanged)
            return;

        answer.message_indicators = new Indicators
        {
            new_ingame_messages = State.Inbox.Count(message => !message.is_read),
            friend_requests = State.FriendRequests.Count,
            perks = new Perks().With(wire => wire.perks, Stable.DealPerks()),
        }.With(wire => wire.unlocked_features, GetFeatures());
    }

    public IEnumerable<UnlockedFeature> GetFeatures() =>
        State.Features.Select(feature => new UnlockedFeature { feature_id = feature, status = 1 });

    private static string GetNameOfNewcomer(string? locale) => locale switch
    {
        "de_DE" => "Schiffbrüchige",
        "nl_NL" => "Schipbreukeling",
        _ => "Castaway",
    };
}
