namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>A smooth course beside a path, which changes lanes to get around whatever stands there.</summary>
internal static class ParallelCourse
{
    /// <summary>Points to each side over which the path's bends are rounded, and then the course's own.</summary>
    private const int Rounding = 5;
    private const int LastRounding = 3;

    /// <summary>Where it can run, the path itself in the middle, and in metres how far these are apart.</summary>
    private const int Lanes = 17;
    private const float LaneWidth = 0.5f;

    /// <summary>What it costs to run through something, and to change lanes, as against a metre from the best one.</summary>
    private const float CostOfObstacle = 12;
    private const float CostOfChange = 0.3f;

    /// <param name="aside">Metres from the path, on the side behind it for the camera, which looks north-east.</param>
    /// <param name="length">Metres from each point to the next.</param>
    public static List<Vector2> Find(List<Vector2> path, float aside, float length, Func<Vector2, bool> hasRoom)
    {
        if (path.Count <= 2 * Rounding)
            return [];
        path = Round(path, Rounding);
        var ahead = path[^1] - path[0];
        float behind = ahead.X > ahead.Y ? LaneWidth : -LaneWidth;
        float[,] costs = new float[path.Count, Lanes];
        int[,] before = new int[path.Count, Lanes];
        foreach (var (lane, step) in ArrayMaskTool.Positions(Lanes, path.Count))
        {
            costs[step, lane] = MathF.Abs((lane - Lanes / 2) * LaneWidth - aside)
                + (hasRoom(PlaceOf(step, lane)) ? 0 : CostOfObstacle);
            if (step == 0)
                continue;
            before[step, lane] = Enumerable.Range(lane - 1, 3).Where(other => other is >= 0 and < Lanes).MinBy(CostAfter);
            costs[step, lane] += CostAfter(before[step, lane]);

            float CostAfter(int other) => costs[step - 1, other] + (other == lane ? 0 : CostOfChange);
        }

        var course = new Vector2[path.Count];
        int best = Enumerable.Range(0, Lanes).MinBy(lane => costs[path.Count - 1, lane]);
        for (int step = path.Count - 1; step >= 0; best = before[step--, best])
            course[step] = PlaceOf(step, best);
        return Divide(Round([.. course], LastRounding), length);

        Vector2 PlaceOf(int step, int lane)
        {
            var along = Vector2.Normalize(path[Math.Min(step + 2, path.Count - 1)] - path[Math.Max(step - 2, 0)]);
            return path[step] + new Vector2(-along.Y, along.X) * behind * (lane - Lanes / 2);
        }
    }

    private static List<Vector2> Round(List<Vector2> points, int most) =>
    [
        .. points.Select((_, i) =>
        {
            int reach = Math.Min(most, Math.Min(i, points.Count - 1 - i));
            return points.Skip(i - reach).Take(2 * reach + 1).Aggregate(Vector2.Add) / (2 * reach + 1);
        }),
    ];

    private static List<Vector2> Divide(List<Vector2> curve, float length)
    {
        List<Vector2> points = [curve[0]];
        foreach (var next in curve)
        {
            while (Vector2.Distance(points[^1], next) is var distance && distance >= length)
                points.Add(Vector2.Lerp(points[^1], next, length / distance));
        }
        return points;
    }
}
