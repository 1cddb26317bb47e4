/*
 * Pairs each server endpoint it covers with the message that endpoint takes, so that callers
 * cannot send a body of the wrong type. A call picks a member of Api, wraps it with the given
 * message in a new NetworkRequest and returns it; nothing is sent or encoded here. The parameter
 * types repeat those in the endpoint table of the other half of this class, so a change to a row's
 * body type has to be made in both places. The methods keep no state and can be called in any
 * order.
 */
namespace ORV.Networking;

public static partial class RequestMapping
{
    /// <summary>
    /// Without an argument the request keeps the constructor's default body, null. The same holds
    /// for each factory here that has no parameter.
    /// </summary>
    public static NetworkRequest balancingLoad() => new(Api.BalancingLoad);

    public static NetworkRequest buffReceive(Proto.EntityIdentifier body) => new(Api.BuffReceive, body);
    public static NetworkRequest buffBuyRemove(Proto.EntityIdentifier body) => new(Api.BuffBuyRemove, body);

    public static NetworkRequest campList() => new(Api.CampList);
    /// <summary>
    /// The parameter type is what ties body and endpoint together. NetworkRequest stores the body
    /// as a plain object, so once this method has returned, the compiler can no longer tell an
    /// Identifier from an EntityIdentifier.
    /// </summary>
    public static NetworkRequest campStore(Proto.Identifier body) => new(Api.CampStore, body);
    public static NetworkRequest campWithdraw(Proto.Identifier body) => new(Api.CampWithdraw, body);
    public static NetworkRequest campUpgrade(Proto.EntityIdentifier body) => new(Api.CampUpgrade, body);

    public static NetworkRequest cheatExecute(Proto.Cheat body) => new(Api.CheatExecute, body);
    public static NetworkRequest cheatList() => new(Api.CheatList);

    public static NetworkRequest craftingCraft(Proto.EntityIdentifier body) => new(Api.CraftingCraft, body);
    /// <summary>
    /// Takes the same body as craftingReroll and differs from it in the endpoint alone. Swapping
    /// the two still compiles, so the caller has to choose the right one.
    /// </summary>
    public static NetworkRequest craftingRerollFree(Proto.EntityIdentifier body) => new(Api.CraftingRerollFree, body);
    public static NetworkRequest craftingReroll(Proto.EntityIdentifier body) => new(Api.CraftingReroll, body);

    /// <summary>
    /// Named like an action, yet its row is marked Asks, so IsQuestion answers true for it.
    /// </summary>
    public static NetworkRequest dailyRewardTrigger() => new(Api.DailyRewardTrigger);

    /// <summary>
    /// Among the encounter requests only this one and encounterUsePoi name a target; the others
    /// send no body at all.
    /// </summary>
    public static NetworkRequest encounterKillEnemy(Proto.Identifier body) => new(Api.EncounterKillEnemy, body);
    public static NetworkRequest encounterLootReward() => new(Api.EncounterLootReward);
    public static NetworkRequest encounterUsePoi(Proto.Identifier body) => new(Api.EncounterUsePoi, body);
    public static NetworkRequest encounterCoopDiscovered() => new(Api.EncounterCoopDiscovered);
    public static NetworkRequest encounterCoopDied() => new(Api.EncounterCoopDied);
    public static NetworkRequest encounterDiscoverKnowledge() => new(Api.EncounterDiscoverKnowledge);
    public static NetworkRequest encounterLoseChallenge() => new(Api.EncounterLoseChallenge);

    public static NetworkRequest errandtraderList(Proto.EntityIdentifier body) => new(Api.ErrandtraderList, body);
    public static NetworkRequest errandtraderRefresh(Proto.EntityIdentifier body) => new(Api.ErrandtraderRefresh, body);
    public static NetworkRequest errandtraderRefreshFree(Proto.EntityIdentifier body) => new(Api.ErrandtraderRefreshFree, body);
    /// <summary>
    /// Buying takes an Identifier, while listing and refreshing take an EntityIdentifier, so one
    /// message cannot be reused for both steps.
    /// </summary>
    public static NetworkRequest errandtraderBuy(Proto.Identifier body) => new(Api.ErrandtraderBuy, body);

    public static NetworkRequest featureFlagsList() => new(Api.FeatureFlagsList);

    public static NetworkRequest friendRequestRevoke(Proto.Identifier body) => new(Api.FriendRequestRevoke, body);
    public static NetworkRequest friendList() => new(Api.FriendList);
    /// <summary>
    /// Revoking, accepting, declining and removing take the same Identifier type as this, so the
    /// compiler does not notice if one is called in place of another. Only friendRequestSocial has
    /// a message of its own.
    /// </summary>
    public static NetworkRequest friendRequest(Proto.Identifier body) => new(Api.FriendRequest, body);
    public static NetworkRequest friendRequestAccept(Proto.Identifier body) => new(Api.FriendRequestAccept, body);
    public static NetworkRequest friendRequestDecline(Proto.Identifier body) => new(Api.FriendRequestDecline, body);
    public static NetworkRequest friendRemove(Proto.Identifier body) => new(Api.FriendRemove, body);
    public static NetworkRequest friendRequestSocial(Proto.SocialConnect body) => new(Api.FriendRequestSocial, body);

    /// <summary>
    /// Unlike the other list requests for the player's things, such as inventoryList or petList,
    /// this one needs an Identifier.
    /// </summary>
    public static NetworkRequest inboxList(Proto.Identifier body) => new(Api.InboxList, body);
    /// <summary>
    /// Takes an IdentifierList, so one request can cover several entries, whereas
    /// inboxClaimAndDelete takes a single Identifier per call.
    /// </summary>
    public static NetworkRequest inboxMarkAsRead(Proto.IdentifierList body) => new(Api.InboxMarkAsRead, body);
    public static NetworkRequest inboxClaimAndDelete(Proto.Identifier body) => new(Api.InboxClaimAndDelete, body);

    public static NetworkRequest inventoryList() => new(Api.InventoryList);
    public static NetworkRequest inventoryUse(Proto.Identifier body) => new(Api.InventoryUse, body);
    public static NetworkRequest inventoryDispose(Proto.Identifier body) => new(Api.InventoryDispose, body);
    public static NetworkRequest inventoryBuyMoveTrashToCampFree() => new(Api.InventoryBuyMoveTrashToCampFree);
    /// <summary>
    /// Needs a PairIdentifier, where inventoryBuyRepair and inventoryRepairFree make do with one
    /// Identifier.
    /// </summary>
    public static NetworkRequest inventoryRepair(Proto.PairIdentifier body) => new(Api.InventoryRepair, body);
    public static NetworkRequest inventoryBuySlot() => new(Api.InventoryBuySlot);
    public static NetworkRequest inventoryUnequip(Proto.Identifier body) => new(Api.InventoryUnequip, body);
    public static NetworkRequest inventoryBuyMoveTrashToCamp() => new(Api.InventoryBuyMoveTrashToCamp);
    public static NetworkRequest inventoryBuyRepair(Proto.Identifier body) => new(Api.InventoryBuyRepair, body);
    public static NetworkRequest inventoryRepairFree(Proto.Identifier body) => new(Api.InventoryRepairFree, body);

    public static NetworkRequest jobCollect(Proto.EntityIdentifier body) => new(Api.JobCollect, body);
    /// <summary>
    /// Starting a job takes a JobIdentifier; collecting and finishing it take an EntityIdentifier
    /// instead.
    /// </summary>
    public static NetworkRequest jobStart(Proto.JobIdentifier body) => new(Api.JobStart, body);
    public static NetworkRequest jobList() => new(Api.JobList);
    public static NetworkRequest jobBuyFinish(Proto.EntityIdentifier body) => new(Api.JobBuyFinish, body);

    /// <summary>
    /// If this is still unsent when the game ends, UnsentActions does not save it as a start. It
    /// stores MapCancel with no body under the same request id, and that is what goes out at the
    /// next start.
    /// </summary>
    public static NetworkRequest mapStart(Proto.StageStart body) => new(Api.MapStart, body);
    public static NetworkRequest mapCancel() => new(Api.MapCancel);
    public static NetworkRequest mapComplete(Proto.StageComplete body) => new(Api.MapComplete, body);
    public static NetworkRequest mapDie() => new(Api.MapDie);
    public static NetworkRequest mapStage(Proto.Identifier body) => new(Api.MapStage, body);
    public static NetworkRequest mapIsland() => new(Api.MapIsland);
    public static NetworkRequest mapRevive() => new(Api.MapRevive);
    /// <summary>
    /// Shares the StageStart message with mapStart, but UnsentActions swaps only MapStart for a
    /// cancellation. An unsent farm request is saved as itself, body included.
    /// </summary>
    public static NetworkRequest mapFarm(Proto.StageStart body) => new(Api.MapFarm, body);

    public static NetworkRequest paymentProductBuyMysteryChest(Proto.EntityIdentifier body) =>
        new(Api.PaymentProductBuyMysteryChest, body);
    public static NetworkRequest paymentProductBuyOffer(Proto.EntityIdentifier body) => new(Api.PaymentProductBuyOffer, body);
    /// <summary>
    /// Takes an Identifier, unlike the two purchases above, which take an EntityIdentifier.
    /// </summary>
    public static NetworkRequest paymentProductMarkAsSeen(Proto.Identifier body) => new(Api.PaymentProductMarkAsSeen, body);

    public static NetworkRequest petList() => new(Api.PetList);
    public static NetworkRequest petRename(Proto.PetRename body) => new(Api.PetRename, body);
    public static NetworkRequest petKill(Proto.EntityIdentifier body) => new(Api.PetKill, body);
    public static NetworkRequest petUpgrade(Proto.EntityIdentifier body) => new(Api.PetUpgrade, body);
    /// <summary>
    /// Same PetFood message as petFeed; the endpoint alone tells the free feeding from the other.
    /// </summary>
    public static NetworkRequest petFeedFree(Proto.PetFood body) => new(Api.PetFeedFree, body);
    public static NetworkRequest petEquip(Proto.EntityIdentifier body) => new(Api.PetEquip, body);
    public static NetworkRequest petFeed(Proto.PetFood body) => new(Api.PetFeed, body);
    public static NetworkRequest petSummon(Proto.EntityIdentifier body) => new(Api.PetSummon, body);
    public static NetworkRequest petUnequip(Proto.EntityIdentifier body) => new(Api.PetUnequip, body);
    public static NetworkRequest petRevive(Proto.EntityIdentifier body) => new(Api.PetRevive, body);

    public static NetworkRequest questList() => new(Api.QuestList);
    public static NetworkRequest questClaimQuestline(Proto.EntityIdentifier body) => new(Api.QuestClaimQuestline, body);
    /// <summary>
    /// Three claims stand side by side: this one takes a QuestIdentifier, the two for questlines an
    /// EntityIdentifier.
    /// </summary>
    public static NetworkRequest questClaim(Proto.QuestIdentifier body) => new(Api.QuestClaim, body);
    public static NetworkRequest questClaimQuestlineQuest(Proto.EntityIdentifier body) =>
        new(Api.QuestClaimQuestlineQuest, body);

    /// <summary>
    /// The rename travels in a general EntityIdentifier, whereas petRename has a PetRename message
    /// of its own.
    /// </summary>
    public static NetworkRequest settingsRename(Proto.EntityIdentifier body) => new(Api.SettingsRename, body);
    /// <summary>
    /// Carries credentials but is not a login: its row leaves IsLogin unset, so IsLoginEndpoint
    /// answers false.
    /// </summary>
    public static NetworkRequest settingsCredentials(Proto.Credentials body) => new(Api.SettingsCredentials, body);
    public static NetworkRequest settingsSocialConnect(Proto.SocialConnect body) => new(Api.SettingsSocialConnect, body);
    public static NetworkRequest settingsSettings(Proto.Settings body) => new(Api.SettingsSettings, body);
    public static NetworkRequest settingsSupport() => new(Api.SettingsSupport);

    /// <summary>
    /// Also no login endpoint, in spite of its name; its row is marked only as Asks.
    /// </summary>
    public static NetworkRequest startup() => new(Api.Startup);

    public static NetworkRequest subscriptionClaim(Proto.Identifier body) => new(Api.SubscriptionClaim, body);

    public static NetworkRequest characterLoad() => new(Api.CharacterLoad);
    public static NetworkRequest characterLearn(Proto.EntityIdentifier body) => new(Api.CharacterLearn, body);
    public static NetworkRequest characterBuyKnowledge(Proto.Knowledge body) => new(Api.CharacterBuyKnowledge, body);
    public static NetworkRequest characterClaimDailyLogin() => new(Api.CharacterClaimDailyLogin);
    public static NetworkRequest characterTriggerTutorial(Proto.EntityIdentifier body) =>
        new(Api.CharacterTriggerTutorial, body);
    public static NetworkRequest characterBuyRefillWater() => new(Api.CharacterBuyRefillWater);
    public static NetworkRequest characterClaimFreeDailyWater() => new(Api.CharacterClaimFreeDailyWater);

    /// <summary>
    /// The tracking rows are all marked Asks although they report something, so code that branches
    /// on IsQuestion treats them like the loads and lists.
    /// </summary>
    public static NetworkRequest trackingTutorialStep(Proto.EntityIdentifier body) => new(Api.TrackingTutorialStep, body);
    public static NetworkRequest trackingReadyToPlay() => new(Api.TrackingReadyToPlay);
    public static NetworkRequest trackingShopOpen() => new(Api.TrackingShopOpen);
    public static NetworkRequest trackingShopClose() => new(Api.TrackingShopClose);

    public static NetworkRequest traderList(Proto.EntityIdentifier body) => new(Api.TraderList, body);
    /// <summary>
    /// Follows the body types of the errandtrader group, with this Identifier request added.
    /// </summary>
    public static NetworkRequest traderUnlock(Proto.Identifier body) => new(Api.TraderUnlock, body);
    public static NetworkRequest traderRefresh(Proto.EntityIdentifier body) => new(Api.TraderRefresh, body);
    public static NetworkRequest traderRefreshFree(Proto.EntityIdentifier body) => new(Api.TraderRefreshFree, body);
    public static NetworkRequest traderBuy(Proto.Identifier body) => new(Api.TraderBuy, body);

    public static NetworkRequest storeConfirm(Proto.EntityIdentifier body) => new(Api.StoreConfirm, body);
    public static NetworkRequest storeSettle(Proto.EntityIdentifier body) => new(Api.StoreSettle, body);
    /// <summary>
    /// Has no body and no Waits flag, while confirm and settle carry an EntityIdentifier and are
    /// awaited.
    /// </summary>
    public static NetworkRequest storeCancel() => new(Api.StoreCancel);
}
