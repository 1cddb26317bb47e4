namespace ORV.Server;

/// <summary>Pulls back the stamps that a clock has left which was once far ahead, so that nothing waits for that date.</summary>
internal static class WrongClock
{
    /// <summary>A change of time zone can explain this much, and gains the player nothing.</summary>
    private const long Leeway = TimeSpan.SecondsPerDay;

    public static void Undo(Player player)
    {
        var state = player.State;
        state.WaterCountedUntil = PullBack(state.WaterCountedUntil, player.Now);
        state.DailyLoginClaimedAt = PullBack(state.DailyLoginClaimedAt, player.Now);
        state.FreeWaterClaimedAt = PullBack(state.FreeWaterClaimedAt, player.Now);
        foreach (var job in state.Jobs)
            job.start!.timestamp = PullBack(job.start.timestamp, player.Now);
        foreach (var (friend, lastUsed) in state.Friends.ToList())
            state.Friends[friend] = PullBack(lastUsed, player.Now);
        state.NextVisitAt = PullBack(state.NextVisitAt, player.Now);
        foreach (var (index, request) in state.SentRequests.Index().ToList())
            state.SentRequests[index] = request with { AnswerAt = PullBack(request.AnswerAt, player.Now) };
        foreach (var subscription in state.Subscriptions)
            subscription.last_claimed!.timestamp = PullBack(subscription.last_claimed.timestamp, player.Now);
        foreach (var (offer, boughtAt) in state.OffersBoughtAt.ToList())
            state.OffersBoughtAt[offer] = PullBack(boughtAt, player.Now);
        foreach (var pet in state.Pets)
            pet.dead_until = PullBack(pet.dead_until, player.Now + PetRules.GetReviveSeconds(pet.level));

        // New wares are never more than a day away. Only the errands go by the player's clock.
        if (state.Trader?.next_refresh_time > player.Now + 2 * Leeway)
            state.Trader.next_refresh_time = player.Now;
        if (state.Errands?.next_refresh > player.LocalNow + 2 * Leeway)
            state.Errands.next_refresh = player.LocalNow;

        var today = DateOnly.FromDateTime(player.LocalTime);
        if (state.Today.Date > today.AddDays(1))
            state.Today.Date = today;
    }

    private static long PullBack(long stamp, long now) => stamp > now + Leeway ? now : stamp;
}
