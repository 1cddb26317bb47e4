namespace ORV.Tests;

/// <summary>Measures what code allocates.</summary>
public static class Garbage
{
    /// <summary>The least of a few runs: the runtime refills its caches now and then, but our garbage comes every time.</summary>
    public static long Of(Action run) => Enumerable.Range(0, 3).Min(_ =>
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        run();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
