namespace ORV.StageGenerator;

/// <summary>Finds the unbroken stretches in a line of cells.</summary>
public static class Runs
{
    public static IEnumerable<(int Start, int Length)> Of(int count, Func<int, bool> belongs)
    {
        for (int start = 0, end; start < count; start = end + 1)
        {
            for (end = start; end < count && belongs(end);)
                end++;
            if (end > start)
                yield return (start, end - start);
        }
    }
}
