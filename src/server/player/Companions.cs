using ORV.Builder;

namespace ORV.Server;

/// <summary>The castaways as one player sees them: friends, workers and partners.</summary>
internal sealed class Companions(Player player)
{
    private const string OwnRole = "role_fighter";

    private PlayerState State => player.State;

    private int FriendLimit =>
        player.Balancing.BaseFriendLimit + player.Camp.GetCapacity(BalancingModel.BuildingDefinition.BuildingCategory.Shelter);

    public Friend Get(int id) =>
        player.Design.Castaways.GetValueOrDefault(id) ?? throw new Refusal(ErrorCodes.FriendNotAvailable);

    public void Befriend(int id)
    {
        if (State.Friends.ContainsKey(Get(id).id))
            return;

        Refusal.Unless(State.Friends.Count < FriendLimit, ErrorCodes.TooManyFriends);
        State.Friends[id] = 0;
        foreach (var (request, _) in State.FriendRequests.Where(request => request.Value == id).ToList())
            State.FriendRequests.Remove(request);
        player.Quests.Count(QuestType.PROGRESS_FRIEND_CONFIRMED);
    }

    /// <summary>A friend if there is one, else the castaway who is nearest to the player in level.</summary>
    public CoopPartner PickPartner() => ToPartner(State.Friends.Count > 0
        ? player.Random.Pick<int>([.. State.Friends.Keys])
        : player.Design.Castaways.Values.MinBy(castaway => Math.Abs(castaway.level - State.Level))!.id);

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
                new FriendRequest { id = request.Key, from_friend = Describe(request.Value), to_friend = self }));
    }

    // A friend who has logged in since the last job is free for the next one, and castaways are always about.
    private Friend Describe(int id)
    {
        var castaway = Get(id);
        return new Friend
        {
            id = id,
            name = castaway.name,
            level = castaway.level,
            ranking_points = castaway.ranking_points,
            role_definition = castaway.role_definition,
            last_login = player.Now.ToTime(),
            last_used = State.Friends.GetValueOrDefault(id).ToTime(),
        }.With(friend => friend.equipment, castaway.equipment);
    }

    private CoopPartner ToPartner(int id)
    {
        var castaway = Get(id);
        var gear = AttributeRules.Sum(player.Models.ConvertItems(castaway.equipment), []);
        return new CoopPartner
        {
            id = id,
            name = castaway.name,
            level = castaway.level,
            role_definition = castaway.role_definition,
            modifier = WireValues.ToWire(player.Balancing.GetLevel(castaway.level).AttributeBase.Apply(gear)),
            last_login = player.Now.ToTime(),
        }.With(partner => partner.equipment, castaway.equipment);
    }
}
