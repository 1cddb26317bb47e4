using ORV.Notification;
using ORV.Rules;
using ORV.Tools;
using static ORV.Models.FriendListModel;

namespace ORV.Services;

/// <summary>Starts, watches and collects the jobs that friends do in the camp, and knows who is free for one.</summary>
/// <remarks>All goes by the server's clock, whose start times and timers these are.</remarks>
public class JobService
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly FriendListService _friendListService = null!;
    [Inject] private readonly NotificationScheduler _notificationScheduler = null!;
    [Inject] private readonly TimedTaskService _timedTaskService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;

    private readonly Dictionary<string, TimedTaskService.TimedTask> _timers = [];

    private List<Friend> Friends => _modelCache.Get<FriendListModel>().Friends;

    private DateTime Now => _timeManager.GetCurrentServerTime();

    [Inject]
    public void AfterInject()
    {
        // Reminders that are switched off are taken back, and have to be left anew.
        _messageBroker.Sub<SettingsConfigurationModel>(_ => RescheduleJobFinishedNotification());
        _messageBroker.Sub<JobsModel>(_ => CountFinishedJobs());
    }

    public virtual List<Friend> GetAllAvailableFriends() =>
        Friends.FindAll(friend => !IsResting(friend) && !IsParticipatingInJob(friend));

    /// <summary>Whoever is free soonest, if that is within a day.</summary>
    public virtual Friend? GetNextAvailableFriend() =>
        Friends.Where(friend => GetNextAvailableTime(friend) < Now + FriendListService.RestAfterJob).MinBy(GetNextAvailableTime);

    public virtual DateTime GetNextAvailableTime(Friend friend) =>
        IsResting(friend) ? friend.LastJobUse + FriendListService.RestAfterJob
        : FindJobOf(friend) is { } job ? GetEndTime(job)
        : Now;

    public bool IsParticipatingInJob(Friend friend) => FindJobOf(friend) is not null;

    /// <summary>Those that run, and those that wait to be collected.</summary>
    public virtual List<JobModel> GetJobs() => _modelCache.Get<JobsModel>().Jobs;

    public virtual List<JobModel> GetCompletedJobs() => GetJobs().FindAll(IsCompleted);

    public virtual bool HasCompletedJobs() => GetJobs().Exists(IsCompleted);

    /// <summary>From 0 to 1.</summary>
    public virtual float CalculateSuccessChance(JobDefinitionModel definition, List<int> friendIds) =>
        CampRules.GetJobSuccessChance(definition, FindFriends(friendIds).Sum(friend => friend.Level));

    public virtual int GetFinishJobCosts(JobModel job) =>
        PriceRules.GetJobFinishCost(GetDefinition(job), GetSecondsElapsed(job), job.AssignedFriendIds.Count);

    /// <summary>Never more than the job takes.</summary>
    public int GetSecondsElapsed(JobModel job) =>
        (int)Math.Clamp(_timeManager.GetCurrentServerTimeLong() - job.StartTime, 0, GetDefinition(job).Duration);

    public JobModel? FindJob(string type) => GetJobs().Find(job => job.Definition == type);

    /// <summary>One of the building's jobs waits to be collected.</summary>
    public bool IsJobFinished(BalancingModel.BuildingDefinition building) =>
        GetCompletedJobs().Exists(job => GetDefinition(job).BuildingDefinition == building.Type);

    /// <summary>Starts all timers over. A job whose time is up already is announced at once.</summary>
    public void InitializeTimedTasks()
    {
        foreach (var timer in _timers.Values)
            _timedTaskService.RemoveTask(timer);
        _timers.Clear();
        foreach (var job in GetJobs())
        {
            if (IsCompleted(job))
                _messageBroker.Pub(new JobCompleteMessage(GetDefinition(job), GetEndTime(job)));
            else
                StartTimer(job);
        }

        RescheduleJobFinishedNotification();
    }

    public void StartJob(JobDefinitionModel definition, List<int> friendIds)
    {
        List<int> workers = [.. friendIds];
        if (workers.Exists(id => _friendListService.FindById(id) is null))
            return;

        var request = new Proto.JobIdentifier { type = definition.Type };
        request.workers.AddRange(workers);
        _networkManager.SendMessage(RequestMapping.jobStart(request), () => OnJobStarted(definition, workers), null);
    }

    /// <summary>The harvest comes as loot with the answer.</summary>
    public void CollectJob(JobModel job) =>
        _networkManager.SendMessage(RequestMapping.jobCollect(new() { type = job.Definition }), () => OnJobCollected(job), null);

    /// <summary>The caller has paid; if the server refuses, its word brings the gems back.</summary>
    public void PremiumFinishJob(JobDefinitionModel definition, JobModel job) => _networkManager.SendMessage(
        RequestMapping.jobBuyFinish(new() { type = definition.Type }),
        () => OnFinishBought(definition, FindJob(definition.Type) ?? job),
        () => _messageBroker.Pub(RequestMapping.characterLoad()));

    private void OnJobStarted(JobDefinitionModel definition, List<int> workers)
    {
        var job = new JobModel
        {
            Definition = definition.Type,
            AssignedFriendIds = workers,
            StartTime = _timeManager.GetCurrentServerTimeLong(),
            SuccessChance = CalculateSuccessChance(definition, workers),
        };
        foreach (var friend in FindFriends(workers))
            friend.LastJobUse = Now;

        // Whether they are about again before their day of rest is over, only the server knows.
        _modelCache.Get<FriendListModel>().LastUpdate = default;

        GetJobs().RemoveAll(other => other.Definition == job.Definition);
        GetJobs().Add(job);
        PublishJobs();
        RescheduleJobFinishedNotification();
        StartTimer(job);
    }

    private void OnJobCollected(JobModel job)
    {
        _characterService.TryTriggerPerk(BalancingModel.PerkType.ExtraJobLoot);
        GetJobs().RemoveAll(other => other.Definition == job.Definition);
        PublishJobs();
        _newsFeedService.RemoveCompletedJob(job.Definition);
    }

    private void OnFinishBought(JobDefinitionModel definition, JobModel job)
    {
        job.StartTime -= definition.Duration;
        foreach (var friend in FindFriends(job.AssignedFriendIds))
            friend.LastJobUse = DateTime.MinValue;
        OnJobComplete(definition, Now);

        // After a slow answer the job has begun later here than there, and the two prices may be a gem apart.
        _messageBroker.Pub(RequestMapping.characterLoad());
    }

    private void StartTimer(JobModel job)
    {
        var definition = GetDefinition(job);
        StopTimer(definition);
        _timedTaskService.AddTask(_timers[definition.Type] = new TimedTaskService.TimedTask
        {
            StartTime = TimeUtils.FromUnixTime(job.StartTime),
            EndTime = GetEndTime(job),
            Data = definition,
            Callback = timer => OnJobComplete(definition, timer.EndTime),
        });
    }

    private void StopTimer(JobDefinitionModel definition)
    {
        if (_timers.Remove(definition.Type, out var timer))
            _timedTaskService.RemoveTask(timer);
    }

    private void OnJobComplete(JobDefinitionModel definition, DateTime endTime)
    {
        StopTimer(definition);
        _messageBroker.Pub(new JobCompleteMessage(definition, endTime));
        PublishJobs();
        RescheduleJobFinishedNotification();
    }

    private void RescheduleJobFinishedNotification()
    {
        int soonest = GetJobs().Select(GetSecondsLeft).Where(seconds => seconds > 0).DefaultIfEmpty().Min();
        if (soonest > 0)
            _notificationScheduler.Reschedule(GameNotifications.JobFinished(soonest));
        else
            _notificationScheduler.Cancel(GameNotifications.JobFinishedId);
    }

    /// <summary>For the badge on the map. Each publication of the indicators is heard, so only news is published.</summary>
    private void CountFinishedJobs()
    {
        var indicators = _modelCache.Get<IndicatorsModel>();
        int finished = GetCompletedJobs().Count;
        if (indicators.FinishedJobsCount == finished)
            return;

        indicators.FinishedJobsCount = finished;
        _messageBroker.Pub(indicators);
    }

    private void PublishJobs() => _messageBroker.Pub(_modelCache.Get<JobsModel>());

    private bool IsResting(Friend friend) =>
        _friendListService.HasBeenUsedInLast24Hours(friend) && !_friendListService.HasLoggedInSinceLastUsage(friend);

    private JobModel? FindJobOf(Friend friend) => GetJobs().Find(job => job.AssignedFriendIds.Contains(friend.TavrinId));

    private IEnumerable<Friend> FindFriends(List<int> ids) => ids.Select(_friendListService.FindById).OfType<Friend>();

    private JobDefinitionModel GetDefinition(JobModel job) => _modelCache.Get<BalancingModel>().GetJob(job.Definition);

    private DateTime GetEndTime(JobModel job) => TimeUtils.FromUnixTime(job.StartTime + GetDefinition(job).Duration);

    private int GetSecondsLeft(JobModel job) => GetDefinition(job).Duration - GetSecondsElapsed(job);

    private bool IsCompleted(JobModel job) => GetSecondsLeft(job) == 0;
}
