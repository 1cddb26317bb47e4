/*
 * Maps each error code to a list of reactions and registers them with the NetworkErrorHandler.
 * Initialize does all the registering; afterwards the class acts only when the handler calls back
 * with a code. On ties one or more codes to the same reactions, which then run in the order
 * written. The reactions are built from a few helpers: Reload has the ModelReloader fetch models
 * again, Announce publishes a signal, and the Show methods display a notice.
 */
using static ORV.Networking.RequestMapping;

namespace ORV.Managers;

/// <summary>
/// The servers' error codes and the recovery from each; mostly it fetches again what the refusal has put out of step.
/// </summary>
public sealed class GameExceptionManager(
    ORVMessageBroker broker,
    NetworkErrorHandler errorHandler,
    NetworkNotices notices,
    LocalizationService texts)
{
    /// <summary>
    /// Read when a reaction runs and not while the codes are registered.
    /// </summary>
    [Inject] private readonly ModelReloader _reloader = null!;
    [Inject] private readonly PaymentErrorHandlingService _paymentErrors = null!;

    /// <summary>
    /// Receives the refused code, so that one reaction can serve many codes; those that do not need
    /// it ignore it.
    /// </summary>
    private delegate void Reaction(string code);

    private Reaction ReloadBalancingAndRelated => Reload(balancingLoad, characterLoad, inventoryList, campList);

    /// <summary>
    /// Until this has run, none of the codes below has a reaction from here.
    /// </summary>
    public void Initialize()
    {
        RegisterAccountCodes();
        RegisterCharacterCodes();
        RegisterItemCodes();
        RegisterStageCodes();
        RegisterSocialCodes();
        RegisterShopCodes();
    }

    /// <summary>Shown only in builds that have debugging enabled.</summary>
    public void ShowSystemErrorMessage(string headline, string message) => notices.ShowWhenDebugging(headline, message);

    private void RegisterAccountCodes()
    {
        // The signal with the precise code goes out before the general one, so its subscribers
        // know the reason first.
        On([AccountRejected.WrongPassword, AccountRejected.NotFound],
            code => broker.Pub(new AccountRejected(code)), Announce<InvalidCredentialsError>);
        On(["player/login/invalid_credentials"], Announce<InvalidCredentialsError>);
        On(["AccountBanned"], ShowCode);
        On(["TemporaryUnavailable", "WorldLoginDisabled", "NoWorldAvailable", "WorldNotFound"], ShowMaintenance);
        On(["version/update_required"], _ => notices.ShowUnlessVisible(ScreenType.UpdateRequired));
        // No reactions, yet a handler is registered: React runs an empty loop and returns true, so
        // these codes pass silently.
        On(["cheat/execute/not_found", "cheat/execute/error_occured"]);
    }

    private void RegisterCharacterCodes()
    {
        // Logs the code, then publishes the signal, then shows the notice.
        On(["building/upgrade/insufficient_resources", "tavrin/craft/insufficient_resources"],
            code => LoggingService.LogError($"Insufficient resources: {code}"), Announce<InsufficientResources>,
            _ => notices.ShowMaterialsMissing());
        On([
            "building/upgrade/not_unlocked", "building/upgrade/already_max", "camp/craft/no_crafting_station",
            "tavrin/craft/recipe_not_unlocked", "tavrin/learn/insufficient_biome_knowledge", "tavrin/learn/insufficient_level",
            "tavrin/learn/already_known", "tavrin/learn/missing_story_progress", "tavrin/drink/not_enough_water",
        ], ReloadBalancingAndRelated);
        // Two separate calls of the reloader: first balancing, character, inventory and camp, then
        // jobs and friends. A single Reload with six requests would hand them over together.
        On([
            "job/start/already_started", "job/start/insufficient_building_level", "job/start/not_enough_workers",
            "job/start/worker_is_busy", "job/collect/not_finished", "job/finish/not_started",
        ], ReloadBalancingAndRelated, Reload(jobList, friendList));
        On([
            "quest/claim/max_already_claimed", "quest/claim/goal_not_reached", "tavrin/dailylogin/already_claimed",
            "tavrin/daily_water/not_claimed",
        ], Reload(questList, characterLoad));
        // Unlike the quest claims above, these fetch only the quests and leave the character as it
        // is.
        On([
            "questline/claim/already_claimed", "questline/claim/goal_not_reached", "questline/claim/quest/already_claimed",
            "questline/definition/not_found", "questline/not_found", "questline/start/min_level_not_met",
        ], Reload(questList));
    }

    private void RegisterItemCodes()
    {
        On([
            "inventory/move_trash/not_overloaded", "inventory/damageLowest/definition_not_found", "inventory/get/id_not_found",
            "inventory/get/definition_not_found", "inventory/remove/to_few", "inventory/remove/not_present",
        ], ReloadBalancingAndRelated);
        // Leaves out balancing and camp, which ReloadBalancingAndRelated would fetch too.
        On([
            "item/dispose/not_trashable", "item/add/stack_overflow", "item/add/not_stackable", "item/use/cant_be_used",
            "item/durability_count_mismatch", "item/remove/to_few", "item/repair/not_broken", "item/repair/not_a_repair_item",
            "item/equip/cant_be_equipped", "equipment/get/id_not_found", "equipped/unequip/item_not_found",
        ], Reload(characterLoad, inventoryList));
        On(["item/not_found"], Reload(petList, campList, characterLoad, inventoryList));
    }

    private void RegisterStageCodes()
    {
        // Nothing that the game shows of that visit has been booked.
        On(["stage/discover/not_started", "stage/complete/not_started"], ShowCode, Reload(mapIsland),
            _ => _reloader.NoteUnbooked());
        // Nothing is fetched again; the code is merely shown, and that only when debugging.
        On(["stage/cancel/cant_cancel_camp", "stage/enemy/empty", "stage/poi/empty", "stage/loot/empty"], ShowCode);
        On(["island/stage/not_existing"], code => LoggingService.LogError($"Stage not existing: {code}"), Reload(mapIsland));
        On(["poi/use/no_item"], ShowCode, Reload(inventoryList));
        On(["poi/use/no_skill"], ShowCode, Reload(characterLoad));
    }

    private void RegisterSocialCodes()
    {
        On(["social/connect/already_connected"], Announce<SocialAlreadyConnected>, _ => notices.ShowAlreadyConnected());

        // What the letter holds has been handed out already.
        On(["message/delete/no_permission", "message/claim/already_claimed"],
            Reload(() => inboxList(new Proto.Identifier()), characterLoad, inventoryList));
        On(["friend/assign/not_available"], ShowCode, Reload(friendList, jobList));
        On(["friend/add/maximum_reached"], ShowCode, Reload(friendList));
    }

    private void RegisterShopCodes()
    {
        On(["premium/buy/wallet_error"], ShowWalletError, Reload(petList, characterLoad, inventoryList, campList, questList));
        // The popup comes first, then the request for a new login, and the reload last. The quests
        // are not fetched here, unlike after a wallet error.
        On(["premium/buy/no_cost_available", "premium/buy/cant_afford", "premium/buy/invalid_costs"],
            _ => _paymentErrors.ShowPaymentFailedPopup(), Announce<Reauthenticate>,
            Reload(petList, characterLoad, inventoryList, campList));
        On([
            "trader/add_slot/max_slot_reached", "trader/buy/offer_expired", "trader/buy/offer_sold_out",
            "trader/buy/slot_id_locked", "trader/buy/slot_id_not_found", "trader/unlock/slot_id_already_unlocked",
        ], Reload(() => traderList(new Proto.EntityIdentifier { type = TraderService.TraderTypeShells }), characterLoad));
    }

    /// <summary>
    /// Registers one shared function under every code. For "friend/add/maximum_reached" it runs
    /// ShowCode and then the reload of the friend list, both with that code.
    /// </summary>
    private void On(string[] codes, params Reaction[] reactions)
    {
        foreach (string code in codes)
            errorHandler.AddHandler(code, React);

        bool React(string code)
        {
            // All reactions run, none can end the loop early by a result; an exception, however,
            // would skip the rest and the return value.
            foreach (var reaction in reactions)
                reaction(code);
            return true;
        }
    }

    /// <summary>
    /// Takes functions and not finished requests, because registration happens once while a refusal
    /// can come repeatedly; nothing is requested until the reaction runs.
    /// </summary>
    private Reaction Reload(params Func<NetworkRequest>[] requests) => _ => _reloader.Reload(requests);

    /// <summary>
    /// Publishes the default value, which suits signals without data. One that carries something,
    /// such as AccountRejected with its code, needs a lambda of its own, or it would go out blank.
    /// </summary>
    private void Announce<TSignal>(string code)
        where TSignal : struct => broker.Pub(default(TSignal));

    private void ShowCode(string code) => ShowSystemErrorMessage("", code);

    /// <summary>
    /// Ignores the code and shows a translated text, looked up when the error arrives and not at
    /// registration.
    /// </summary>
    private void ShowWalletError(string code) => ShowSystemErrorMessage("", texts.GetTranslation("Maintenance.WalletError"));

    private void ShowMaintenance(string code) =>
        ShowSystemErrorMessage(texts.GetTranslation("System.MaintenanceHeadline"),
            texts.GetTranslation("System.MaintenanceMessage"));
}
