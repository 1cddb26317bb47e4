using ORV.Controller;
using ORV.Tools;
using static ORV.Models.FriendListModel;
using static ORV.Networking.RequestMapping;

namespace ORV.Services;

/// <summary>Answers what there is to know of the player's friends, and sends what the player does about them.</summary>
public class FriendListService
{
    /// <summary>From the moment at which a friend is given a job; a friend who plays again is free at once.</summary>
    public static readonly TimeSpan RestAfterJob = TimeSpan.FromDays(1);

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly FacebookService _facebookService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly INetworkClient _client = null!;

    private readonly Proto.ProtoSerializer _codec = new();

    private FriendListModel Model => _modelCache.Get<FriendListModel>();

    private int PlayerId => _modelCache.Get<PlayerCredentialsModel>().PlayerId;

    public bool HasFriends() => Model.Friends.Count > 0;

    public List<Friend> GetFriends() => Model.Friends;

    public Friend? FindById(int id) => Model.Friends.Find(friend => friend.TavrinId == id);

    public Friend? GetFriend(int id) => FindById(id);

    public int GetFriendLimit() => _modelCache.Get<BalancingModel>().BaseFriendLimit
        + _campService.GetFunctionsSumForBuildingCategory(BalancingModel.BuildingDefinition.BuildingCategory.Shelter);

    public bool IsFull() => Model.Friends.Count >= GetFriendLimit();

    public List<FriendRequest> GetFriendRequestsFromOthers() =>
        Model.Requests.FindAll(request => request.To.TavrinId == PlayerId && !IsSettled(request));

    public List<FriendRequest> GetFriendRequestsSentByPlayer() =>
        Model.Requests.FindAll(request => request.From.TavrinId == PlayerId && !IsSettled(request));

    /// <summary>The ids in the friends network of all who are friends already or have a request open.</summary>
    public List<string> GetFriendFacebookIds() =>
    [
        .. Model.Friends.Concat(Model.Requests.SelectMany(request => (Friend[])[request.From, request.To]))
            .Where(friend => friend.IsConnectedVia(SocialNetwork.FACEBOOK))
            .Select(friend => friend.SocialInfo.SocialId!),
    ];

    public Friend? GetRandomFriend() => HasFriends() ? Model.Friends[RandomStream.Shared.Range(0, Model.Friends.Count)] : null;

    /// <summary>The first among equals.</summary>
    public Friend? GetHighestLevelFriend(List<Friend> friends) => friends.MaxBy(friend => friend.Level);

    public bool HasLoggedInSinceLastUsage(Friend friend) => friend.LastLogin > friend.LastJobUse;

    public bool HasBeenUsedInLast24Hours(Friend friend) =>
        friend.LastJobUse + RestAfterJob > _timeManager.GetCurrentServerTime();

    public bool ShouldRequestFriend(CoopPartnerModel? partner) =>
        partner is { Id: not CoopPartnerService.DarerirCharacterId } && partner.Id != PlayerId && FindById(partner.Id) is null;

    /// <summary>The head that this player's figure has in a stage and in the camp.</summary>
    /// <param name="equipment">What a friend wears is known without it.</param>
    public Sprite? GetPortrait(int playerId, IEnumerable<InventoryItemModel>? equipment = null)
    {
        var faces = _resourceLinkingService.GetPortraitsResourceLink();
        if (playerId == CoopPartnerService.DarerirCharacterId)
            return faces.DarerirPortrait;

        // Only of this one does the device know more than the id.
        if (playerId == PlayerId)
            return faces.GetPortrait(_modelCache.Get<CharacterModel>().Face, _modelCache.Get<CharacterModel>().Equipment);

        var sitter = new CoopPartnerModel { Id = playerId, Equipment = [.. equipment ?? FindById(playerId)?.Equipment ?? []] };
        new PartnerLook(sitter, isCompanion: false).Dress(_resourceLinkingService.GetCoopResourceLink()!);
        return faces.GetPortrait(sitter.Face, sitter.Equipment);
    }

    /// <summary>Leaves the image alone while the friend's own picture has yet to be fetched.</summary>
    public void SetAvatar(Image image, Friend friend)
    {
        string? socialId = string.IsNullOrEmpty(friend.FacebookId) ? friend.SocialInfo.SocialId : friend.FacebookId;
        if (string.IsNullOrEmpty(socialId))
            image.Sprite = GetPortrait(friend.TavrinId, friend.Equipment);
        else
            _facebookService.SetImage(image, socialId);
    }

    /// <summary>For an image that may still show somebody else: until the picture is there, it gets a portrait.</summary>
    public void ShowFace(Image image, Friend friend)
    {
        image.Sprite = GetPortrait(friend.TavrinId, friend.Equipment);
        SetAvatar(image, friend);
    }

    public void RequestFriendlist() => _networkManager.SendMessage(RequestMapping.friendList());

    public void CheckAndRequestFriendlist()
    {
        if (Model.IsOutdated(TimeUtils.GetDateTimeNow()))
            RequestFriendlist();
    }

    public void SendRequest(int playerId) => _messageBroker.Pub(RequestMapping.friendRequest(new() { id = playerId }));

    public void SendRequest(string socialId, string name) => _facebookService.AddFacebookFriendAsGameFriend(socialId, name);

    public void AcceptRequest(FriendRequest request) =>
        _messageBroker.Pub(RequestMapping.friendRequestAccept(new() { id = request.Id }));

    public void DeclineRequest(FriendRequest request) =>
        _messageBroker.Pub(RequestMapping.friendRequestDecline(new() { id = request.Id }));

    public void RevokeRequest(FriendRequest request) =>
        _messageBroker.Pub(RequestMapping.friendRequestRevoke(new() { id = request.Id }));

    public void Remove(Friend friend)
    {
        Model.Friends.RemoveAll(known => known.TavrinId == friend.TavrinId);
        _messageBroker.Pub(Model);
        _messageBroker.Pub(RequestMapping.friendRemove(new() { id = friend.TavrinId }));
    }

    public void AddStageCoopAsFriend()
    {
        if (_modelCache.Get<StageModel>().CoopPartnerModel is { } partner && ShouldRequestFriend(partner))
            SendRequest(partner.Id);
    }

    /// <summary>The player has answered it, but the server has yet to hear of that, and still lists it.</summary>
    private bool IsSettled(FriendRequest request) => _client.FindActions().Exists(action =>
        action.Destination is Api.FriendRequestAccept or Api.FriendRequestDecline or Api.FriendRequestRevoke
        && _codec.Deserialize<Proto.Identifier>(action.Body!).id == request.Id);
}
