/*
 * Sends friends to work and hands out what they bring. Start checks building and workers and adds
 * a job to the player's state, where it stays until Collect removes it, even when its time is up.
 * No timer runs: whether a job is done is worked out from its start and the definition's duration
 * whenever a request asks. BuyFinish uses this by moving the start back.
 */
namespace ORV.Server;

/// <summary>The work that friends do in the camp.</summary>
internal static class JobEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Serve("/job/list", player => new() { message_jobs = GetJobs(player) });
        routes.Book<JobIdentifier>("/job/start", Start);
        routes.Book<EntityIdentifier>("/job/buyFinish", BuyFinish);
        routes.Book<EntityIdentifier>("/job/collect", Collect);
    }

    public static Jobs GetJobs(Player player) => new Jobs().With(wire => wire.jobs, player.State.Jobs);

    private static void Start(Player player, JobIdentifier request)
    {
        var state = player.State;
        var definition = player.Balancing.JobDefinitions.Require(request.type);
        // A friend named twice counts once, so [7, 7] is one worker and is refused where two are
        // needed.
        var workers = request.workers.Distinct().ToList();
        Refusal.Unless(!state.Jobs.Exists(job => job.definition == definition.Type), ErrorCodes.JobRunning);
        int built = player.Camp.GetLevel(definition.BuildingDefinition);
        Refusal.Unless(built >= definition.BuildingLevel, ErrorCodes.JobNeedsBuilding);
        Refusal.Unless(workers.Count == definition.WorkerCount, ErrorCodes.JobNeedsWorkers);
        Refusal.Unless(workers.TrueForAll(state.Friends.ContainsKey), ErrorCodes.FriendNotAvailable);
        // Jobs that are done but not collected are still in the list, so their workers stay busy
        // until then.
        Refusal.Unless(!state.Jobs.Exists(job => job.worker_ids.Exists(workers.Contains)), ErrorCodes.WorkerBusy);

        // The chance is fixed here from the levels at the start. Friends who gain levels later do
        // not change a running job.
        int levels = workers.Sum(player.Companions.GetLevel);
        state.Jobs.Add(new Job
        {
            definition = definition.Type,
            start = player.Now.ToTime(),
            success_chance = CampRules.GetJobSuccessChance(definition, levels),
        }.With(job => job.worker_ids, workers));
        // Notes when each friend was last put to work; BuyFinish sets this back to 0.
        workers.ForEach(worker => state.Friends[worker] = player.Now);
        player.Quests.Count(QuestType.DAILY_JOB_STARTED);
        player.Quests.Count(QuestType.PROGRESS_START_JOB, 1, definition.Type);
    }

    private static void BuyFinish(Player player, EntityIdentifier request)
    {
        var (job, definition) = Find(player, request);
        long elapsed = player.Now - job.start!.timestamp;
        Refusal.Unless(elapsed < definition.Duration, ErrorCodes.JobFinished);
        // Priced by the time already elapsed, so it must be reckoned before the start is moved.
        player.Purse.PayPremium(PriceRules.GetJobFinishCost(definition, elapsed, job.worker_ids.Count));
        // Moving the start back by the full duration makes the job pass Collect's check at once.
        // With a duration of 3600 and 600 elapsed, Collect sees at least 4200.
        job.start.timestamp -= definition.Duration;

        // They have been spared the work, and so need no rest.
        foreach (int worker in job.worker_ids.Where(player.State.Friends.ContainsKey))
            player.State.Friends[worker] = 0;
    }

    /// <summary>A job that fails still brings half, so that nobody has waited for nothing.</summary>
    private static GodMessage Collect(Player player, EntityIdentifier request)
    {
        var (job, definition) = Find(player, request);
        Refusal.Unless(player.Now - job.start!.timestamp >= definition.Duration, ErrorCodes.JobNotFinished);
        player.State.Jobs.Remove(job);

        // The roll is at least 0 and below 1, so a chance of 1 cannot fail and a chance of 0
        // cannot succeed.
        bool succeeded = player.Random.NextDouble() < job.success_chance;
        // Triggered once for the whole harvest, so either every stack gains by it or none.
        var perk = player.Stable.TriggerPerk(BalancingModel.PerkType.ExtraJobLoot);
        var harvest = player.ItemMaker.Roll(definition.Type);
        foreach (var stack in harvest)
        {
            // Half is rounded up, so 5 becomes 3 and a single item stays 1. The perk is applied to
            // the halved count, and a fraction it leaves is cut off.
            int count = succeeded ? stack.count : (stack.count + 1) / 2;
            stack.count = (int)(perk?.Apply(count) ?? count);
        }

        return new GodMessage { message_loot = player.Belongings.Grant(harvest) };
    }

    private static (Job, Models.JobDefinitionModel) Find(Player player, EntityIdentifier request) =>
        (player.State.Jobs.Require(job => job.definition == request.type, ErrorCodes.JobNotStarted),
            player.Balancing.GetJob(request.type));
}
