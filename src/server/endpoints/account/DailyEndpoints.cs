/*
 * Grants what a player can get again as days pass, and sells extra water. The login reward and the
 * free water compare the time of the last claim with the player's local time, then store the new
 * time, which blocks the next claim until it is due.
 */
namespace ORV.Server;

/// <summary>What goes by the player's day: the login calendar, free water and bought water.</summary>
internal static class DailyEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Serve("/dailyReward/trigger", QuestEndpoints.List);
        routes.Book("/character/claimDailyLogin", ClaimLoginReward);
        routes.Book("/character/claimFreeDailyWater", ClaimFreeWater);
        routes.Book("/character/buyRefillWater", BuyWater);
    }

    private static GodMessage ClaimLoginReward(Player player)
    {
        var state = player.State;
        var today = player.LocalTime.Date;
        var month = player.Design.Profile.daily_logins.Find(month => (int)month.type == today.Month);
        // The progress is an index from 0, so a progress of 4 gives the fifth reward. Past the end
        // of the month's list there is null, which is refused below.
        var reward = month?.rewards.ElementAtOrDefault(state.DailyLoginProgress);
        // Compares with local midnight, not with a span of 24 hours: after a claim at 23:50 the
        // next is due at 00:00.
        bool isDue = player.ToLocalTime(state.DailyLoginClaimedAt) < today;
        Refusal.Unless(isDue && reward is not null, ErrorCodes.DailyLoginClaimed);

        state.DailyLoginProgress++;
        state.DailyLoginClaimedAt = player.Now;
        return new GodMessage { message_loot = player.Belongings.Grant(player.ItemMaker.Make(reward.item!, reward.count)) };
    }

    private static void ClaimFreeWater(Player player)
    {
        var lastClaim = player.ToLocalTime(player.State.FreeWaterClaimedAt);
        var next = WaterRules.FindNextFreeWater(player.Balancing, player.LocalTime, lastClaim);
        Refusal.Unless(next.Opens <= player.LocalTime, ErrorCodes.NoFreeWater);

        player.State.FreeWaterClaimedAt = player.Now;
        player.State.Water += player.Balancing.FreeDailyWaterAmount;
    }

    private static GodMessage BuyWater(Player player)
    {
        // The price depends on the refills bought before this one: the first passes 0, the second
        // 1.
        player.Purse.PayPremium(PriceRules.GetWaterRefillCost(player.Balancing, player.State.Today.WaterRefills++));
        player.State.Water += player.Balancing.PremiumWaterRefill;
        return CharacterEndpoints.Load(player);
    }
}
