/*
 * Keeps a fixed set of API values and tells whether a given one belongs to it.
 */
using System.Collections.Frozen;
using static ORV.Networking.RequestMapping;

namespace ORV.Networking;

/// <summary>The requests whose answer the player has to wait for, behind the spinner.</summary>
internal static class BackendRequests
{
    /// <summary>
    /// Built once and unchangeable afterwards, so it can be read without a lock. Each call is
    /// listed by itself and no group is implied: PetFeed and PetFeedFree both need their own entry.
    /// </summary>
    private static readonly FrozenSet<Api> All =
    [
        Api.Play, Api.CampUpgrade, Api.CheatExecute, Api.CheatList, Api.CraftingCraft, Api.CraftingRerollFree,
        Api.CraftingReroll, Api.ErrandtraderList, Api.ErrandtraderRefresh, Api.ErrandtraderBuy, Api.FeatureFlagsList,
        Api.InventoryBuySlot, Api.InventoryBuyRepair, Api.InventoryRepairFree, Api.JobCollect, Api.JobStart, Api.JobList,
        Api.JobBuyFinish, Api.MapStart, Api.MapCancel, Api.MapComplete, Api.MapStage, Api.MapFarm, Api.PaymentProductList,
        Api.PaymentProductBuyMysteryChest, Api.PaymentProductBuyOffer, Api.PaymentProductMarkAsSeen, Api.PetList,
        Api.PetKill, Api.PetUpgrade, Api.PetFeedFree, Api.PetEquip, Api.PetFeed, Api.PetSummon, Api.PetUnequip,
        Api.PetRevive, Api.SettingsCredentials, Api.SettingsSocialConnect, Api.SettingsSupport, Api.SubscriptionClaim,
        Api.CharacterLoad, Api.CharacterClaimDailyLogin, Api.CharacterBuyRefillWater, Api.CharacterClaimFreeDailyWater,
        Api.TraderList, Api.TraderUnlock, Api.TraderRefresh, Api.TraderBuy, Api.StoreConfirm, Api.StoreSettle,
    ];

    /// <summary>
    /// Looks up the exact value and changes nothing. A call that is missing from the set gives
    /// false, so a newly introduced one counts as not awaited until it is listed.
    /// </summary>
    public static bool Contains(Api api) => All.Contains(api);
}
