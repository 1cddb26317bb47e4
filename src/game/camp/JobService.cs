/*
 * Derives each job's end from its start time plus its definition's duration, and turns that into
 * messages and one notification. AfterInject has to run first; InitializeTimedTasks then rebuilds
 * the timers from the cached JobsModel and publishes at once for jobs already over. When a timer
 * fires, OnJobComplete publishes the completion and then the model. Both paths end by rescheduling
 * the notification, so that it follows the next job to finish.
 */
using ORV.Managers;
using ORV.Messaging;
using ORV.Models;
using ORV.Notification;
using ORV.Rules;
using ORV.Tools;

namespace ORV.Services;

/// <summary>Watches the camp's running jobs and announces each when it is done.</summary>
public class JobService
{
    /// <summary>
    /// Holds what was handed to the timed task service, so that a restart can take exactly those
    /// tasks out again. A timer that has fired stays listed until then.
    /// </summary>
    private readonly List<TimedTaskService.TimedTask> _timers = [];

    private ORVMessageBroker _messageBroker = null!;
    private ModelCache _modelCache = null!;
    private NotificationScheduler _notificationScheduler = null!;
    private TimedTaskService _timedTaskService = null!;
    private TimeManager _timeManager = null!;

    [Inject]
    public void AfterInject(
        ORVMessageBroker messageBroker,
        ModelCache modelCache,
        NotificationScheduler notificationScheduler,
        TimedTaskService timedTaskService,
        TimeManager timeManager)
    {
        _messageBroker = messageBroker;
        _modelCache = modelCache;
        _notificationScheduler = notificationScheduler;
        _timedTaskService = timedTaskService;
        _timeManager = timeManager;
    }

    public virtual List<JobModel> GetJobs() => _modelCache.Get<JobsModel>().Jobs;

    /// <summary>
    /// Zero seconds left counts as done, the same boundary at which InitializeTimedTasks announces
    /// a job instead of starting a timer.
    /// </summary>
    public virtual List<JobModel> GetCompletedJobs() => GetJobs().FindAll(job => GetSecondsLeft(job) <= 0);

    public virtual bool HasCompletedJobs() => GetCompletedJobs().Count > 0;

    /// <summary>Starts all timers over. A job whose time is up already is announced at once.</summary>
    public void InitializeTimedTasks()
    {
        // Without this removal a second call would leave the old timers running, and a job could
        // be announced twice.
        _timers.ForEach(_timedTaskService.RemoveTask);
        _timers.Clear();
        foreach (var job in GetJobs())
        {
            var definition = GetDefinition(job);
            var end = TimeUtils.FromUnixTime(job.StartTime + definition.Duration);
            if (GetSecondsLeft(job) > 0)
                StartTimer(TimeUtils.FromUnixTime(job.StartTime), new JobCompleteMessage(definition, end));
            else
                _messageBroker.Pub(new JobCompleteMessage(definition, end));
        }

        RescheduleJobFinishedNotification();
    }

    private void StartTimer(DateTime start, JobCompleteMessage completion)
    {
        var timer = new TimedTaskService.TimedTask
        {
            StartTime = start,
            EndTime = completion.EndTime,
            Callback = _ => OnJobComplete(completion),
        };
        _timers.Add(timer);
        _timedTaskService.AddTask(timer);
    }

    private void OnJobComplete(JobCompleteMessage completion)
    {
        _messageBroker.Pub(completion);
        _messageBroker.Pub(_modelCache.Get<JobsModel>());
        RescheduleJobFinishedNotification();
    }

    private void RescheduleJobFinishedNotification()
    {
        // Finished jobs are dropped before Min, or their zero or negative rest would win: with -5,
        // 40 and 90 seconds left the result is 40. When no job is running, the default of 0 leads
        // to the cancel below.
        long soonest = GetJobs().Select(GetSecondsLeft).Where(seconds => seconds > 0).DefaultIfEmpty().Min();
        if (soonest > 0)
            _notificationScheduler.Reschedule(GameNotifications.JobFinished((int)soonest));
        else
            _notificationScheduler.Cancel(GameNotifications.JobFinishedId);
    }

    private JobDefinitionModel GetDefinition(JobModel job) => _modelCache.Get<BalancingModel>().GetJob(job.Definition);

    /// <summary>By the server's clock, which the start times and the timers go by.</summary>
    private long GetSecondsLeft(JobModel job) =>
        job.StartTime + GetDefinition(job).Duration - _timeManager.GetCurrentServerTimeLong();
}
