/*
 * Names the codes with which endpoint handlers end a request. A handler passes one to
 * Refusal.Unless, or to a Refusal that it throws itself, and the client gets the string as it is
 * written here. Codes with slashes work like paths, so a longer code can stand below a shorter
 * one, as the last group does and as the cheat endpoint does at run time. Some codes serve several
 * causes, so look at the places that throw a code before changing its meaning.
 */
using ORV.Networking;
using ORV.Services;

namespace ORV.Server;

/// <summary>The reasons for a refusal, in the words to which the client reacts.</summary>
internal static class ErrorCodes
{
    /// <summary>
    /// Taken from the constants of AccountRejected and SaveFaults instead of being spelled again,
    /// so a change there reaches the client through these names too.
    /// </summary>
    public const string AccountNotFound = AccountRejected.NotFound;
    public const string AccountUnreadable = AccountRejected.Unreadable;
    public const string CannotSave = SaveFaults.Code;
    public const string WrongPassword = AccountRejected.WrongPassword;
    public const string InvalidCredentials = "player/login/invalid_credentials";
    public const string Unavailable = "TemporaryUnavailable";

    public const string CannotAfford = "premium/buy/cant_afford";
    /// <summary>
    /// The answer to an order of knowledge that holds no points at all or a negative amount of some
    /// kind.
    /// </summary>
    public const string InvalidCosts = "premium/buy/invalid_costs";
    public const string NotForSale = "premium/buy/no_cost_available";
    public const string NotEnoughWater = "tavrin/drink/not_enough_water";
    /// <summary>
    /// Covers two cases: the last claim falls on the player's current day, or the calendar has no
    /// reward at the player's progress.
    /// </summary>
    public const string DailyLoginClaimed = "tavrin/dailylogin/already_claimed";
    public const string NoFreeWater = "tavrin/daily_water/not_claimed";

    public const string SkillKnown = "tavrin/learn/already_known";
    /// <summary>
    /// Learning a skill gives this for a level that is too low and for story progress that is too
    /// low, so the client can't tell the two apart.
    /// </summary>
    public const string SkillLevelTooLow = "tavrin/learn/insufficient_level";
    /// <summary>
    /// Sent when paying for the skill would leave any kind of knowledge below zero.
    /// </summary>
    public const string SkillNeedsKnowledge = "tavrin/learn/insufficient_biome_knowledge";

    public const string DefinitionNotFound = "inventory/get/definition_not_found";
    public const string NotOverloaded = "inventory/move_trash/not_overloaded";
    /// <summary>
    /// The spelling is part of the value: "too_few" would be a different code to the client. The
    /// same holds for CheatFailed.
    /// </summary>
    public const string TooFewItems = "inventory/remove/to_few";
    public const string ItemNotFound = "item/not_found";
    public const string ItemNotUsable = "item/use/cant_be_used";
    public const string ItemNotTrashable = "item/dispose/not_trashable";
    public const string ItemNotDamaged = "item/repair/not_broken";
    public const string NotARepairKit = "item/repair/not_a_repair_item";
    public const string NoRoom = "item/add/stack_overflow";
    public const string NotEquipped = "equipped/unequip/item_not_found";

    public const string RecipeLocked = "tavrin/craft/recipe_not_unlocked";
    public const string NoCraftingStation = "camp/craft/no_crafting_station";
    public const string CraftingNeedsMaterials = "tavrin/craft/insufficient_resources";
    public const string BuildingLocked = "building/upgrade/not_unlocked";
    public const string BuildingAtMaxLevel = "building/upgrade/already_max";
    public const string BuildingNeedsMaterials = "building/upgrade/insufficient_resources";

    public const string JobRunning = "job/start/already_started";
    public const string JobNeedsBuilding = "job/start/insufficient_building_level";
    public const string JobNeedsWorkers = "job/start/not_enough_workers";
    public const string WorkerBusy = "job/start/worker_is_busy";
    public const string JobNotFinished = "job/collect/not_finished";
    public const string JobNotStarted = "job/finish/not_started";

    public const string StageNotFound = "island/stage/not_existing";
    public const string NotInStage = "stage/discover/not_started";
    public const string StageNotStarted = "stage/complete/not_started";
    public const string CannotCancelCamp = "stage/cancel/cant_cancel_camp";
    public const string NoSuchEnemy = "stage/enemy/empty";
    public const string PoiEmpty = "stage/poi/empty";
    public const string ChestEmpty = "stage/loot/empty";
    public const string PoiNeedsItem = "poi/use/no_item";
    public const string PoiNeedsSkill = "poi/use/no_skill";

    public const string QuestFinished = "quest/claim/max_already_claimed";
    /// <summary>
    /// Claiming a quest that the player doesn't have gives this code as well, not one of its own.
    /// </summary>
    public const string QuestGoalNotReached = "quest/claim/goal_not_reached";
    public const string QuestlineNotFound = "questline/not_found";
    public const string QuestlineClaimed = "questline/claim/already_claimed";
    public const string QuestlineStepClaimed = "questline/claim/quest/already_claimed";
    /// <summary>
    /// Used for a single step whose goal is not reached, and for the whole questline while a step
    /// is still open.
    /// </summary>
    public const string QuestlineGoalNotReached = "questline/claim/goal_not_reached";

    public const string SlotNotFound = "trader/buy/slot_id_not_found";
    public const string SlotLocked = "trader/buy/slot_id_locked";
    public const string SlotUnlocked = "trader/unlock/slot_id_already_unlocked";
    public const string OfferExpired = "trader/buy/offer_expired";
    public const string OfferSoldOut = "trader/buy/offer_sold_out";

    public const string FriendNotAvailable = "friend/assign/not_available";
    public const string AlreadyConnected = "social/connect/already_connected";
    public const string TooManyFriends = "friend/add/maximum_reached";
    public const string MessageGone = "message/claim/already_claimed";

    /// <summary>
    /// Stands for an unknown cheat and also for any cheat while the settings don't allow them.
    /// </summary>
    public const string CheatNotFound = "cheat/execute/not_found";
    /// <summary>
    /// Goes out with the inner refusal's code behind it, such as
    /// "cheat/execute/error_occured/invalid_amount".
    /// </summary>
    public const string CheatFailed = "cheat/execute/error_occured";

    // The client has no codes for these. It treats a code with further segments like the one above it,
    // so each stands below the code whose reaction reloads what has gone out of step.
    public const string NoFreeUseLeft = "item/not_found/no_free_use_left";
    /// <summary>
    /// Extends the value of JobNotStarted by one segment, so the two must keep the same beginning.
    /// </summary>
    public const string JobFinished = "job/finish/not_started/already_finished";
    /// <summary>
    /// Given for a food buff that is asked for directly, for a cure of something that is no debuff,
    /// and for a cure of a debuff that the player doesn't have.
    /// </summary>
    public const string BuffNotFound = "equipment/get/id_not_found/buff";
    /// <summary>
    /// Given for a tutorial name that is too long, and for a new name once the list of finished
    /// tutorials is full.
    /// </summary>
    public const string InvalidName = "equipment/get/id_not_found/invalid_name";
    public const string PetNotOwned = "premium/buy/wallet_error/pet_not_owned";
    public const string PetOwned = "premium/buy/wallet_error/pet_owned";
    public const string PetAtMaxRank = "premium/buy/wallet_error/pet_at_max_rank";
}
