using ORV.Tools;

namespace ORV.Services;

/// <summary>Calls a task back once the server's clock has reached its end; looks once a second, also during a pause.</summary>
public class TimedTaskService
{
    private readonly List<TimedTask> _runningTaskList = [];
    private readonly List<TimedTask> _due = [];
    private TimeManager _timeManager = null!;

    [Inject]
    public void AfterInject(TimeManager timeManager, UpdateManager updateManager)
    {
        _timeManager = timeManager;
        updateManager.Subscribe(CheckTasks, TriggerType.OncePerSecondRealTime);
    }

    /// <summary>The form for owners that may want to remove the task again.</summary>
    public void AddTask(TimedTask task) => _runningTaskList.Add(task);

    public void AddTask(DateTime start, DateTime end, Action<TimedTask> callback, object? data = null) =>
        AddTask(new TimedTask { StartTime = start, EndTime = end, Callback = callback, Data = data });

    public void AddTask(DateTime start, float seconds, Action<TimedTask> callback, object? data = null) =>
        AddTask(start, start.AddSeconds(seconds), callback, data);

    public void AddTask(long unixStart, long unixEnd, Action<TimedTask> callback, object? data = null) =>
        AddTask(TimeUtils.FromUnixTime(unixStart), TimeUtils.FromUnixTime(unixEnd), callback, data);

    public void AddTask(long unixStart, float seconds, Action<TimedTask> callback, object? data = null) =>
        AddTask(TimeUtils.FromUnixTime(unixStart), seconds, callback, data);

    public void RemoveTask(TimedTask task) => _runningTaskList.Remove(task);

    private void CheckTasks(float elapsed)
    {
        var now = _timeManager.GetCurrentServerTime();
        foreach (var task in _runningTaskList)
        {
            if (task.EndTime <= now)
                _due.Add(task);
        }

        foreach (var task in _due)
        {
            // An earlier callback may have removed it.
            if (_runningTaskList.Remove(task))
                Call(task);
        }

        _due.Clear();
    }

    private static void Call(TimedTask task)
    {
        try
        {
            task.Callback(task);
        }
        catch (Exception exception)
        {
            LoggingService.LogError($"The timed task of {task.Data} failed.", exception);
        }
    }

    /// <summary>Something that is due at a moment of the server's clock.</summary>
    public class TimedTask
    {
        public DateTime StartTime { get; set; }

        public DateTime EndTime { get; set; }

        public required Action<TimedTask> Callback { get; set; }

        public object? Data { get; set; }
    }
}
