/*
 * Serves what the client needs at its start: balancing, search lists, feature flags and the large
 * startup answer with the player's whole state. Startup first clears away what the last session
 * left open, then brings neighbours and orders up to date, and only then builds its answer from
 * the player. Tracking calls are merely acknowledged.
 */
namespace ORV.Server;

/// <summary>What a client loads before it shows the island.</summary>
internal static class StartupEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Serve("/balancing/load", player =>
            new() { message_balancing = player.Design.Profile, message_search_list = player.Design.SearchList });
        routes.Serve("/search/load", player => new() { message_search_list = player.Design.SearchList });
        routes.Serve("/featureFlags/list", player => new() { message_feature_flags = player.Design.FeatureFlags });
        routes.ServeOnce("/startup", Startup);
        routes.Acknowledge(
            "/tracking/lifecycle", "/tracking/loadingStart", "/tracking/loadingFinish", "/tracking/readyToPlay",
            "/tracking/tutorialStep", "/tracking/shopOpen", "/tracking/shopClose");
    }

    private static GodMessage Startup(Player player, bool isRepeat)
    {
        // A client that starts is in no stage, but a late copy of the request may find it in the next one.
        if (!isRepeat)
        {
            // Kept in the state and not just in the answer, so that a repeated request, which
            // skips this block, still reports the same refunded stage.
            player.State.RefundedStage = player.Travels.Abandon();
            player.ForgetTomorrow();
            player.Stable.ForgetRolls();
        }

        // These run for a repeat as well, and ahead of the answer, which reads the player as they
        // leave it.
        player.Neighbours.CatchUp();
        player.Shopping.SettleOrder();
        player.AnnounceIndicators();
        return new GodMessage
        {
            message_settings = SettingsEndpoints.GetSettings(player),
            message_pet_stable = player.Stable.ToWire(),
            message_tavrin = player.Character.ToWire(),
            message_inventory = player.Belongings.Backpack.ToWire(),
            message_camp = player.Camp.ToWire(),
            message_quests = player.Quests.ToWire(),
            message_jobs = JobEndpoints.GetJobs(player),
            message_friend_list = player.Companions.ToWire(),
            message_payment_product_list = player.Shopping.ToWire(),
            message_subscriptions = player.Shopping.GetSubscriptions(),
            message_refunded_stage = player.State.RefundedStage,
        };
    }
}
