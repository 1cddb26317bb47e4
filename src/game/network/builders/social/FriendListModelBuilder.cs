/*
 * Rebuilds the friend list from one server message: friends, requests and ranking are converted
 * through the same BuildFriend and then replace the model's lists together. Because the three
 * lists are finished before the model is touched, an exception in any entry leaves the old lists
 * and the old update time in place.
 */
using ORV.Helpers;
using ORV.Rules;
using ORV.Tools;
using static ORV.Models.FriendListModel;

namespace ORV.Builder;

/// <summary>Keeps friends, requests and the ranking as the server has them.</summary>
public sealed class FriendListModelBuilder : BaseModelBuilder<FriendListModel>
{
    /// <summary>
    /// Stands in for the last use when the server sends none, so LastJobUse is a real date far in
    /// the past and not null.
    /// </summary>
    private static readonly DateTime NeverUsed = new(2000, 1, 1);

    private TimeManager _timeManager = null!;

    [Inject]
    public void AfterInject(TimeManager timeManager) => _timeManager = timeManager;

    protected override void RegisterConverters() => RegisterConverter<Proto.FriendList>(CreateOrUpdateFriendList);

    private FriendListModel CreateOrUpdateFriendList(Proto.FriendList wire)
    {
        // Friends are sorted by the comparison that Friend itself defines and requests by id,
        // while the ranking keeps the order of the server.
        var friends = wire.friends.Select(BuildFriend).Order().ToList();
        var requests = wire.requests.Select(BuildRequest).OrderBy(request => request.Id).ToList();
        var ranking = wire.topRanking.ConvertAll(BuildFriend);

        var model = GetOrInit<FriendListModel>();
        model.LastUpdate = TimeUtils.GetDateTimeNow();
        model.Friends.ReplaceWith(friends);
        model.Requests.ReplaceWith(requests);
        model.Ranking.ReplaceWith(ranking);
        return model;
    }

    /// <summary>
    /// A side that the server leaves out goes through BuildFriend as an empty message, so neither
    /// From nor To is null.
    /// </summary>
    private FriendRequest BuildRequest(Proto.FriendRequest wire) =>
        new() { Id = wire.id, From = BuildFriend(wire.from_friend ?? new()), To = BuildFriend(wire.to_friend ?? new()) };

    private Friend BuildFriend(Proto.Friend wire)
    {
        var now = _timeManager.GetCurrentServerTime();
        // The role is looked up first because the combat action comes from it: a friend shows the
        // first action of the role.
        var role = Balancing.GetRole(wire.role_definition);
        return new Friend
        {
            TavrinId = wire.id,
            TavrinName = wire.name ?? "",
            Level = wire.level,
            RankingPoints = wire.ranking_points,
            LastLogin = TimeUtils.FromUnixTimeOrDefault(wire.last_login),
            LastJobUse = wire.last_used is null ? NeverUsed : TimeUtils.FromUnixTimeOrDefault(wire.last_used),
            Role = role,
            CombatAction = Balancing.GetCombatAction(role.CombatActions.FirstOrDefault()),
            Equipment = Records.ConvertItems(wire.equipment),
            SocialInfo = BuildSocialInfo(wire.social_info),
            Pet = wire.pet is null ? null : Records.CreatePetModel(wire.pet, now, playerPet: false),
            Modifier = Balancing.GetLevel(wire.level).AttributeBase,
        };
    }

    /// <summary>
    /// Details are taken over only if a network is named and is not NONE; otherwise the result is
    /// an empty SocialInfo and not null.
    /// </summary>
    private static SocialInfo BuildSocialInfo(Proto.SocialInfo? wire) =>
        wire is not null && ProtoEnumConversionHelper.FromProto(wire.social_network) is not SocialNetwork.NONE and var network
            ? new SocialInfo { Network = network, SocialId = wire.social_network_id, SocialName = wire.social_network_name }
            : new SocialInfo();
}
