namespace ORV.Utils;

/// <summary>A stopwatch for the whole process that gathers how long the ways into stages, camp and map take.</summary>
public static class TimingMonitor
{
    private static readonly Dictionary<int, (Metric Metric, double StartTime)> RunningTimings = [];
    private static readonly Dictionary<Metric, Data> TimingData = [];
    private static int _lastId;

    /// <summary>What is timed.</summary>
    public enum Metric
    {
        None,
        EnterStage,
        EnterCamp,
        EnterIsland,
    }

    /// <summary>Gives the id with which to stop it.</summary>
    public static int StartTiming(Metric metric)
    {
        RunningTimings[++_lastId] = (metric, World.Current.Clock.RealTime);
        return _lastId;
    }

    public static void StopTiming(int id)
    {
        if (RunningTimings.Remove(id, out var timing))
            TimingData[timing.Metric] = GetData(timing.Metric).With((float)(World.Current.Clock.RealTime - timing.StartTime));
    }

    public static void StopAllTimings(Metric metric)
    {
        foreach (var (id, _) in RunningTimings.Where(running => running.Value.Metric == metric).ToList())
            StopTiming(id);
    }

    public static Data GetData(Metric metric) => TimingData.GetValueOrDefault(metric, Data.Empty);

    public static void LogStatistics() =>
        Log.Info("Timing statistics:\n" + string.Concat(
            from entry in TimingData
            select $"Metric: {entry.Key} Avg: {entry.Value.Avg} Max: {entry.Value.Max} Min: {entry.Value.Min}\n"));

    /// <summary>The timings of one metric, in real seconds.</summary>
    public readonly record struct Data(int Count, float Avg, float Max, float Min)
    {
        public static Data Empty => new(0, 0f, float.MinValue, float.MaxValue);

        public Data With(float seconds) =>
            new(Count + 1, Avg + (seconds - Avg) / (Count + 1), Math.Max(Max, seconds), Math.Min(Min, seconds));
    }
}
