using ORV.Builder;

namespace ORV.Server;

/// <summary>The castaways as one player sees them: friends, workers and partners.</summary>
internal sealed class Companions(Player player)
{
    public const int SlowestAnswerSeconds = 150;

    private const string OwnRole = "role_fighter";
    private const int QuickestAnswerSeconds = 40;
    private const int HoursOfLongestAbsence = 24;
    private const int MostLevelsAhead = 5;
    private const int LevelsBetweenThem = 4;

    private PlayerState State => player.State;

    private int FriendLimit =>
        player.Balancing.BaseFriendLimit + player.Camp.GetCapacity(BalancingModel.BuildingDefinition.BuildingCategory.Shelter);

    public bool HasRoom => State.Friends.Count < FriendLimit;

    /// <summary>Those with whom the player has nothing to do yet, the nearest in level first.</summary>
    public List<int> GetStrangers() =>
    [
        .. player.Design.Castaways.Values
            .OrderBy(castaway => Math.Abs(castaway.level - State.Level))
            .Select(castaway => castaway.id)
            .Where(IsStranger),
    ];

    public Friend Get(int id) =>
        player.Design.Castaways.GetValueOrDefault(id) ?? throw new Refusal(ErrorCodes.FriendNotAvailable);

    /// <summary>
    /// The castaways play too, and stay a little ahead: only their levels make them strong, and they are to meet a gate's champion.
    /// </summary>
    public int GetLevel(int id) => Math.Min(
        player.Balancing.MaxLevel, Math.Max(Get(id).level, State.Level + MostLevelsAhead - id % LevelsBetweenThem));

    public void Befriend(int id)
    {
        if (State.Friends.ContainsKey(Get(id).id))
            return;

        Refusal.Unless(HasRoom, ErrorCodes.TooManyFriends);
        State.Friends[id] = 0;
        State.SentRequests.RemoveAll(sent => sent.Castaway == id);
        foreach (var (request, _) in State.FriendRequests.Where(request => request.Value == id).ToList())
            DropRequest(request);
        player.Quests.Count(QuestType.PROGRESS_FRIEND_CONFIRMED);
    }

    /// <summary>Whoever has asked first is a friend at once; anybody else takes a while to answer.</summary>
    public void Ask(int id)
    {
        if (State.FriendRequests.ContainsValue(Get(id).id))
        {
            Befriend(id);
        }
        else if (GetStrangers().Contains(id))
        {
            Refusal.Unless(HasRoom, ErrorCodes.TooManyFriends);
            long answerAt = player.Now + player.Random.Next(QuickestAnswerSeconds, SlowestAnswerSeconds);
            State.SentRequests.Add(new SentRequest(player.NewId(), id, answerAt));
        }
    }

    /// <summary>The letter that told of it goes too.</summary>
    public void DropRequest(int requestId)
    {
        if (State.FriendRequests.Remove(requestId, out int castaway))
            State.Inbox.RemoveAll(letter => letter.type == Message.Type.FRIEND_REQUEST && letter.subject == castaway);
    }

    /// <summary>Who lies in a stage: somebody new as long as there is anybody, so that friends can be made.</summary>
    public CoopPartner PickStranded() =>
        ToPartner(GetStrangers() is [var nearest, ..] ? nearest : player.Random.Pick<int>([.. player.Design.Castaways.Keys]));

    public CoopPartner? PickFriend() =>
        State.Friends.Count > 0 ? ToPartner(player.Random.Pick<int>([.. State.Friends.Keys])) : null;

    /// <summary>Takes a friend along who is not at work.</summary>
    public CoopPartner Enlist(int id)
    {
        bool isFree = State.Friends.ContainsKey(id) && !State.Jobs.Exists(job => job.worker_ids.Contains(id));
        Refusal.Unless(isFree, ErrorCodes.FriendNotAvailable);
        State.Friends[id] = player.Now;
        return ToPartner(id);
    }

    public FriendList ToWire()
    {
        var self = new Friend
        {
            id = player.Account.Id,
            name = State.Name,
            level = State.Level,
            ranking_points = State.RankingPoints,
            role_definition = OwnRole,
            last_login = player.Now.ToTime(),
        };
        var everybody = player.Design.Castaways.Keys.Select(Describe).Append(self);
        return new FriendList()
            .With(list => list.friends, State.Friends.Keys.Select(Describe))
            .With(list => list.topRanking, everybody.OrderByDescending(castaway => castaway.ranking_points))
            .With(list => list.requests, State.FriendRequests.Select(request =>
                new FriendRequest { id = request.Key, from_friend = Describe(request.Value), to_friend = self }))
            .With(list => list.requests, State.SentRequests.Select(request =>
                new FriendRequest { id = request.Id, from_friend = self, to_friend = Describe(request.Castaway) }));
    }

    private Friend Describe(int id)
    {
        var castaway = Get(id);
        return new Friend
        {
            id = id,
            name = castaway.name,
            level = GetLevel(id),
            ranking_points = castaway.ranking_points,
            role_definition = castaway.role_definition,
            social_info = player.Account.SocialId is null ? null : castaway.social_info,
            pet = castaway.pet,
            last_login = GetLastLogin(id),
            last_used = State.Friends.GetValueOrDefault(id).ToTime(),
        }.With(friend => friend.equipment, castaway.equipment);
    }

    private bool IsStranger(int id) => !State.Friends.ContainsKey(id)
        && !State.FriendRequests.ContainsValue(id)
        && !State.SentRequests.Exists(sent => sent.Castaway == id);

    /// <summary>
    /// Friends are always about, as only one who has logged in since the last job is free for the next. So is whoever has asked,
    /// or is about to answer.
    /// </summary>
    private Time? GetLastLogin(int id) => IsStranger(id)
        ? (player.Now - (player.Now + id * id * 4001L) % (HoursOfLongestAbsence * TimeSpan.SecondsPerHour)).ToTime()
        : player.Now.ToTime();

    private CoopPartner ToPartner(int id)
    {
        var castaway = Get(id);
        var gear = AttributeRules.Sum(player.Models.ConvertItems(castaway.equipment), []);
        return new CoopPartner
        {
            id = id,
            name = castaway.name,
            level = GetLevel(id),
            role_definition = castaway.role_definition,
            modifier = WireValues.ToWire(player.Balancing.GetLevel(GetLevel(id)).AttributeBase.Apply(gear)),
            pet = castaway.pet,
            last_login = GetLastLogin(id),
        }.With(partner => partner.equipment, castaway.equipment);
    }
}
