namespace UIAutomation.Engine3d;

/// <summary>Takes several metrics at one moment.</summary>
public sealed class ReportsHelper
{
    private PerformanceMetricsProvider? _provider;

    /// <summary>It keeps the provider that it was first given, for as long as that lives.</summary>
    public static ReportsHelper Instance(PerformanceMetricsProvider provider)
    {
        var helper = World.Current.Lasting<ReportsHelper>();
        helper._provider = helper._provider.OrNull() ?? provider;
        return helper;
    }

    /// <summary>In the order of the names.</summary>
    /// <exception cref="FormatException">A name is given twice.</exception>
    public IReadOnlyDictionary<string, string> GetPerformanceMetrics(string[] metrics)
    {
        if (metrics.Distinct().Count() < metrics.Length)
            throw new FormatException($"[{string.Join(',', metrics)}] names a metric twice.");

        _provider!.RefreshAll();
        var values = new OrderedDictionary<string, string>();
        foreach (string name in metrics)
            values.Add(name, _provider.GetMetricValue(name));

        // The count would keep every object of this moment in memory.
        _provider.RefreshAll();
        return values;
    }
}
