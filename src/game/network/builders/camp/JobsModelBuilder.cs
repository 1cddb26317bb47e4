using ORV.Rules;
using ORV.Tools;

namespace ORV.Builder;

/// <summary>Merges the server's jobs into the running ones, one of each definition, and restarts their timers.</summary>
public sealed class JobsModelBuilder : BaseModelBuilder<JobsModel>
{
    private JobService _jobService = null!;

    [Inject]
    public void AfterInject(JobService jobService) => _jobService = jobService;

    protected override void RegisterConverters() => RegisterConverter<Proto.Jobs>(CreateOrUpdateJobsModel);

    private JobsModel CreateOrUpdateJobsModel(Proto.Jobs wire)
    {
        var model = GetOrInit<JobsModel>();
        foreach (var job in wire.jobs.ConvertAll(CreateJobModel))
        {
            int index = model.Jobs.FindIndex(running => running.Definition == job.Definition);
            if (index < 0)
                model.Jobs.Add(job);
            else
                model.Jobs[index] = job;
        }

        _jobService.InitializeTimedTasks();
        return model;
    }

    private JobModel CreateJobModel(Proto.Job wire) => new()
    {
        Definition = Balancing.GetJob(wire.definition).Type,
        // By way of a date, which refuses a time that no timer could be set to.
        StartTime = new DateTimeOffset(TimeUtils.FromUnixTimeOrDefault(wire.start)).ToUnixTimeSeconds(),
        SuccessChance = wire.success_chance,
        AssignedFriendIds = [.. wire.worker_ids],
    };
}
