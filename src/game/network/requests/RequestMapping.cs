/*
 * Holds the table of server endpoints and answers questions about them. Each member of Api carries
 * an attribute with its path, the type of its body if it has one, and the flags Waits, Asks and
 * IsLogin. On first use, reflection reads these attributes once into a frozen dictionary, and a
 * second one with the paths alone is derived from it. The path lookup and the flag checks then
 * read those dictionaries, except the master server check, which compares members directly.
 * Nothing changes after that, so a new endpoint needs only a complete row here and a matching
 * factory.
 */
using System.Collections.Frozen;
using System.Reflection;

namespace ORV.Networking;

/// <summary>
/// Everything that the client can ask of a server. An endpoint is one row here, from which its factory is made:
/// <see cref="Api.CampStore"/> is asked by <c>campStore(…)</c>.
/// </summary>
public static partial class RequestMapping
{
    /// <summary>The endpoints. <see cref="DirectPlay"/> and <see cref="Play"/> are the master server's.</summary>
    public enum Api
    {
        /// <summary>
        /// These first three rows are the ones with IsLogin. Auth is a login endpoint but not a
        /// master server one, so IsLoginEndpoint and IsMasterEndpoint disagree on it.
        /// </summary>
        [Endpoint("/auth", IsLogin = true)] Auth,
        [Endpoint("/directPlay", IsLogin = true)] DirectPlay,
        /// <summary>
        /// The only login row that is also marked Waits.
        /// </summary>
        [Endpoint("/play", Waits = true, IsLogin = true)] Play,
        /// <summary>
        /// Member names matter beyond this enum. UnsentActions writes them to the disk and parses
        /// them at the next start; after a rename, an action saved under the old name is skipped
        /// there and dropped at the next save. The numeric values are not stored by it, so the
        /// order of the rows is free in that respect.
        /// </summary>
        [Endpoint("/balancing/load", Asks = true)] BalancingLoad,
        /// <summary>
        /// A row without flags counts as neither awaited nor a question. The two flags are
        /// independent: this row has none, CampUpgrade only Waits, CampList only Asks and CheatList
        /// both.
        /// </summary>
        [Endpoint("/buff/receive", typeof(Proto.EntityIdentifier))] BuffReceive,
        [Endpoint("/buff/buyRemove", typeof(Proto.EntityIdentifier))] BuffBuyRemove,
        [Endpoint("/camp/list", Asks = true)] CampList,
        [Endpoint("/camp/store", typeof(Proto.Identifier))] CampStore,
        [Endpoint("/camp/withdraw", typeof(Proto.Identifier))] CampWithdraw,
        [Endpoint("/camp/upgrade", typeof(Proto.EntityIdentifier), Waits = true)] CampUpgrade,
        [Endpoint("/cheat/execute", typeof(Proto.Cheat), Waits = true)] CheatExecute,
        [Endpoint("/cheat/list", Waits = true, Asks = true)] CheatList,
        [Endpoint("/crafting/craft", typeof(Proto.EntityIdentifier), Waits = true)] CraftingCraft,
        [Endpoint("/crafting/rerollFree", typeof(Proto.EntityIdentifier), Waits = true)] CraftingRerollFree,
        [Endpoint("/crafting/reroll", typeof(Proto.EntityIdentifier), Waits = true)] CraftingReroll,
        [Endpoint("/dailyReward/trigger", Asks = true)] DailyRewardTrigger,
        [Endpoint("/encounter/killEnemy", typeof(Proto.Identifier))] EncounterKillEnemy,
        [Endpoint("/encounter/lootReward")] EncounterLootReward,
        [Endpoint("/encounter/usePoi", typeof(Proto.Identifier))] EncounterUsePoi,
        [Endpoint("/encounter/coopDiscovered")] EncounterCoopDiscovered,
        [Endpoint("/encounter/coopDied")] EncounterCoopDied,
        [Endpoint("/encounter/discoverKnowledge")] EncounterDiscoverKnowledge,
        [Endpoint("/errandtrader/list", typeof(Proto.EntityIdentifier), Waits = true, Asks = true)] ErrandtraderList,
        [Endpoint("/errandtrader/refresh", typeof(Proto.EntityIdentifier), Waits = true)] ErrandtraderRefresh,
        /// <summary>
        /// The free variant is not awaited, while ErrandtraderRefresh is. This is no general rule,
        /// since CraftingRerollFree and InventoryRepairFree do wait, so set the flag for each row
        /// by itself.
        /// </summary>
        [Endpoint("/errandtrader/refreshFree", typeof(Proto.EntityIdentifier))] ErrandtraderRefreshFree,
        [Endpoint("/errandtrader/buy", typeof(Proto.Identifier), Waits = true)] ErrandtraderBuy,
        [Endpoint("/featureFlags/list", Waits = true, Asks = true)] FeatureFlagsList,
        [Endpoint("/friend/requestRevoke", typeof(Proto.Identifier))] FriendRequestRevoke,
        [Endpoint("/friend/list", Asks = true)] FriendList,
        [Endpoint("/friend/request", typeof(Proto.Identifier))] FriendRequest,
        [Endpoint("/friend/requestAccept", typeof(Proto.Identifier))] FriendRequestAccept,
        [Endpoint("/friend/requestDecline", typeof(Proto.Identifier))] FriendRequestDecline,
        [Endpoint("/friend/remove", typeof(Proto.Identifier))] FriendRemove,
        [Endpoint("/friend/requestSocial", typeof(Proto.SocialConnect))] FriendRequestSocial,
        /// <summary>
        /// The type states which message belongs to the endpoint, and the factory's parameter has
        /// to agree with it: inboxList takes a Proto.Identifier.
        /// </summary>
        [Endpoint("/inbox/list", typeof(Proto.Identifier), Asks = true)] InboxList,
        [Endpoint("/inbox/markAsRead", typeof(Proto.IdentifierList))] InboxMarkAsRead,
        [Endpoint("/inbox/claimAndDelete", typeof(Proto.Identifier))] InboxClaimAndDelete,
        [Endpoint("/inventory/list", Asks = true)] InventoryList,
        [Endpoint("/inventory/use", typeof(Proto.Identifier))] InventoryUse,
        [Endpoint("/inventory/dispose", typeof(Proto.Identifier))] InventoryDispose,
        [Endpoint("/inventory/buyMoveTrashToCampFree")] InventoryBuyMoveTrashToCampFree,
        [Endpoint("/inventory/repair", typeof(Proto.PairIdentifier))] InventoryRepair,
        [Endpoint("/inventory/buySlot", Waits = true)] InventoryBuySlot,
        [Endpoint("/inventory/unequip", typeof(Proto.Identifier))] InventoryUnequip,
        [Endpoint("/inventory/buyMoveTrashToCamp")] InventoryBuyMoveTrashToCamp,
        [Endpoint("/inventory/buyRepair", typeof(Proto.Identifier), Waits = true)] InventoryBuyRepair,
        [Endpoint("/inventory/repairFree", typeof(Proto.Identifier), Waits = true)] InventoryRepairFree,
        [Endpoint("/job/collect", typeof(Proto.EntityIdentifier), Waits = true)] JobCollect,
        [Endpoint("/job/start", typeof(Proto.JobIdentifier), Waits = true)] JobStart,
        [Endpoint("/job/list", Waits = true, Asks = true)] JobList,
        [Endpoint("/job/buyFinish", typeof(Proto.EntityIdentifier), Waits = true)] JobBuyFinish,
        /// <summary>
        /// UnsentActions singles this member out: a queued start does not hold up the end of the
        /// game and is saved as MapCancel. A further endpoint that needs the same treatment has to
        /// be added there as well, since no flag in the row expresses it.
        /// </summary>
        [Endpoint("/map/start", typeof(Proto.StageStart), Waits = true)] MapStart,
        [Endpoint("/map/cancel", Waits = true)] MapCancel,
        [Endpoint("/map/complete", typeof(Proto.StageComplete), Waits = true)] MapComplete,
        [Endpoint("/map/die")] MapDie,
        /// <summary>
        /// Has a body and still counts as a question, so a body type does not make a row an action.
        /// </summary>
        [Endpoint("/map/stage", typeof(Proto.Identifier), Waits = true, Asks = true)] MapStage,
        [Endpoint("/map/island", Asks = true)] MapIsland,
        [Endpoint("/map/revive")] MapRevive,
        [Endpoint("/map/farm", typeof(Proto.StageStart), Waits = true)] MapFarm,
        [Endpoint("/paymentProduct/list", Waits = true, Asks = true)] PaymentProductList,
        [Endpoint("/paymentProduct/buyMysteryChest", typeof(Proto.EntityIdentifier), Waits = true)] PaymentProductBuyMysteryChest,
        [Endpoint("/paymentProduct/buyOffer", typeof(Proto.EntityIdentifier), Waits = true)] PaymentProductBuyOffer,
        [Endpoint("/paymentProduct/markAsSeen", typeof(Proto.Identifier), Waits = true)] PaymentProductMarkAsSeen,
        [Endpoint("/pet/list", Waits = true, Asks = true)] PetList,
        [Endpoint("/pet/rename", typeof(Proto.PetRename))] PetRename,
        [Endpoint("/pet/kill", typeof(Proto.EntityIdentifier), Waits = true)] PetKill,
        [Endpoint("/pet/upgrade", typeof(Proto.EntityIdentifier), Waits = true)] PetUpgrade,
        [Endpoint("/pet/feedFree", typeof(Proto.PetFood), Waits = true)] PetFeedFree,
        [Endpoint("/pet/equip", typeof(Proto.EntityIdentifier), Waits = true)] PetEquip,
        [Endpoint("/pet/feed", typeof(Proto.PetFood), Waits = true)] PetFeed,
        [Endpoint("/pet/summon", typeof(Proto.EntityIdentifier), Waits = true)] PetSummon,
        [Endpoint("/pet/unequip", typeof(Proto.EntityIdentifier), Waits = true)] PetUnequip,
        [Endpoint("/pet/revive", typeof(Proto.EntityIdentifier), Waits = true)] PetRevive,
        [Endpoint("/quest/list", Asks = true)] QuestList,
        [Endpoint("/quest/claimQuestline", typeof(Proto.EntityIdentifier))] QuestClaimQuestline,
        [Endpoint("/quest/claim", typeof(Proto.QuestIdentifier))] QuestClaim,
        [Endpoint("/quest/claimQuestlineQuest", typeof(Proto.EntityIdentifier))] QuestClaimQuestlineQuest,
        [Endpoint("/search/load", Asks = true)] SearchLoad,
        [Endpoint("/settings/load", Asks = true)] SettingsLoad,
        [Endpoint("/settings/rename", typeof(Proto.EntityIdentifier))] SettingsRename,
        [Endpoint("/settings/credentials", typeof(Proto.Credentials), Waits = true)] SettingsCredentials,
        [Endpoint("/settings/socialConnect", typeof(Proto.SocialConnect), Waits = true)] SettingsSocialConnect,
        /// <summary>
        /// The path repeats its group name, and so does the member. The path is taken from the
        /// string alone and never built from the member name.
        /// </summary>
        [Endpoint("/settings/settings", typeof(Proto.Settings))] SettingsSettings,
        [Endpoint("/settings/support", Waits = true, Asks = true)] SettingsSupport,
        [Endpoint("/startup", Asks = true)] Startup,
        [Endpoint("/subscription/list", Asks = true)] SubscriptionList,
        [Endpoint("/subscription/claim", typeof(Proto.Identifier), Waits = true)] SubscriptionClaim,
        [Endpoint("/character/load", Waits = true, Asks = true)] CharacterLoad,
        [Endpoint("/character/learn", typeof(Proto.EntityIdentifier))] CharacterLearn,
        [Endpoint("/character/buyKnowledge", typeof(Proto.Knowledge))] CharacterBuyKnowledge,
        [Endpoint("/character/claimDailyLogin", Waits = true)] CharacterClaimDailyLogin,
        [Endpoint("/character/triggerTutorial", typeof(Proto.EntityIdentifier))] CharacterTriggerTutorial,
        [Endpoint("/character/buyRefillWater", Waits = true)] CharacterBuyRefillWater,
        [Endpoint("/character/claimFreeDailyWater", Waits = true)] CharacterClaimFreeDailyWater,
        [Endpoint("/tracking/lifecycle", Asks = true)] TrackingLifecycle,
        [Endpoint("/tracking/loadingStart", Asks = true)] TrackingLoadingStart,
        /// <summary>
        /// The only tracking row with a body.
        /// </summary>
        [Endpoint("/tracking/tutorialStep", typeof(Proto.EntityIdentifier), Asks = true)] TrackingTutorialStep,
        [Endpoint("/tracking/readyToPlay", Asks = true)] TrackingReadyToPlay,
        [Endpoint("/tracking/loadingFinish", Asks = true)] TrackingLoadingFinish,
        [Endpoint("/tracking/shopOpen", Asks = true)] TrackingShopOpen,
        [Endpoint("/tracking/shopClose", Asks = true)] TrackingShopClose,
        [Endpoint("/trader/list", typeof(Proto.EntityIdentifier), Waits = true, Asks = true)] TraderList,
        [Endpoint("/trader/unlock", typeof(Proto.Identifier), Waits = true)] TraderUnlock,
        [Endpoint("/trader/refresh", typeof(Proto.EntityIdentifier), Waits = true)] TraderRefresh,
        [Endpoint("/trader/refreshFree", typeof(Proto.EntityIdentifier))] TraderRefreshFree,
        [Endpoint("/trader/buy", typeof(Proto.Identifier), Waits = true)] TraderBuy,
        [Endpoint("/store/confirm", typeof(Proto.EntityIdentifier), Waits = true)] StoreConfirm,
        [Endpoint("/store/settle", typeof(Proto.EntityIdentifier), Waits = true)] StoreSettle,
        [Endpoint("/store/cancel")] StoreCancel,
        /// <summary>
        /// Stands apart from the other encounter rows, which makes no difference to the lookups, as
        /// they go by member and not by position.
        /// </summary>
        [Endpoint("/encounter/loseChallenge")] EncounterLoseChallenge,
    }

    /// <summary>
    /// Turns each value into its member name, finds the enum's field of that name and reads the
    /// attribute from it. Every member therefore needs an Endpoint attribute: without one a null
    /// would be stored here and building apiList would fail on it, which makes the first use of
    /// these tables throw for all endpoints, not just for that one.
    /// </summary>
    private static readonly FrozenDictionary<Api, EndpointAttribute> Endpoints = Enum.GetValues<Api>()
        .ToFrozenDictionary(api => api, api => typeof(Api).GetField(api.ToString())!.GetCustomAttribute<EndpointAttribute>()!);

    /// <summary>
    /// Built from Endpoints, which has to be declared above it, because static initializers run in
    /// the order of the text. With the two swapped, Endpoints would still be null here.
    /// </summary>
    public static IReadOnlyDictionary<Api, string> apiList { get; } =
        Endpoints.ToFrozenDictionary(endpoint => endpoint.Key, endpoint => endpoint.Value.Path);

    /// <summary>
    /// Gives the path without a host: Api.CampStore becomes "/camp/store". A number cast to Api
    /// that matches no member throws a KeyNotFoundException.
    /// </summary>
    public static string resolve(Api api) => apiList[api];

    /// <summary>
    /// Compares with two members instead of reading a flag, so a further endpoint of the master
    /// server has to be added to this pattern by hand. A value that is no member gives false here,
    /// where the checks that read the table throw.
    /// </summary>
    public static bool IsMasterEndpoint(this Api api) => api is Api.DirectPlay or Api.Play;

    /// <inheritdoc cref="EndpointAttribute.Asks"/>
    public static bool IsQuestion(this Api api) => Endpoints[api].Asks;

    /// <inheritdoc cref="EndpointAttribute.Waits"/>
    public static bool IsAwaited(this Api api) => Endpoints[api].Waits;

    /// <summary>
    /// True for Auth, DirectPlay and Play, which is one more than IsMasterEndpoint accepts. It
    /// follows the row's flag, so a new login endpoint needs no change here.
    /// </summary>
    public static bool IsLoginEndpoint(this Api api) => Endpoints[api].IsLogin;
}
