namespace ORV.Server;

/// <summary>Pulls back the stamps that a clock has left which was once far ahead, so that nothing waits for that date.</summary>
internal static class WrongClock
{
    /// <summary>What comes once a day may have been fetched so much ahead of its time, and does not come again.</summary>
    private const long Leeway = TimeSpan.SecondsPerDay;

    public static void Undo(Player player)
    {
        UndoWaits(player);
        var state = player.State;
        state.DailyLoginClaimedAt = PullBack(state.DailyLoginClaimedAt, player.Now);
        state.FreeWaterClaimedAt = PullBack(state.FreeWaterClaimedAt, player.Now);
        state.NextVisitAt = PullBack(state.NextVisitAt, player.Now);
        foreach (var subscription in state.Subscriptions)
            subscription.last_claimed!.timestamp = PullBack(subscription.last_claimed.timestamp, player.Now);
        foreach (var (offer, boughtAt) in state.OffersBoughtAt.ToList())
            state.OffersBoughtAt[offer] = PullBack(boughtAt, player.Now);

        // New wares are never more than a day away. Only the errands go by the player's clock.
        if (state.Trader?.next_refresh_time > player.Now + 2 * Leeway)
            state.Trader.next_refresh_time = player.Now;
        if (state.Errands?.next_refresh > player.LocalNow + 2 * Leeway)
            state.Errands.next_refresh = player.LocalNow;

        var today = DateOnly.FromDateTime(player.LocalTime);
        if (state.Today.Date > today.AddDays(1))
            state.Today.Date = today;
    }

    /// <summary>Most last minutes, which a clock that was ahead by hours would already make far too long.</summary>
    private static void UndoWaits(Player player)
    {
        var state = player.State;
        long latestAnswer = player.Now + Companions.SlowestAnswerSeconds;
        state.WaterCountedUntil = Math.Min(state.WaterCountedUntil, player.Now);
        foreach (var job in state.Jobs)
            job.start!.timestamp = Math.Min(job.start.timestamp, player.Now);
        foreach (var (friend, lastUsed) in state.Friends.ToList())
            state.Friends[friend] = Math.Min(lastUsed, player.Now);
        foreach (var (index, request) in state.SentRequests.Index().ToList())
            state.SentRequests[index] = request with { AnswerAt = Math.Min(request.AnswerAt, latestAnswer) };
        foreach (var pet in state.Pets)
            pet.dead_until = Math.Min(pet.dead_until, player.Now + PetRules.GetReviveSeconds(pet.level));
    }

    private static long PullBack(long stamp, long now) => stamp > now + Leeway ? now : stamp;
}
