namespace ORV.StageGenerator.Modules.Maze;

/// <summary>Several ways from start to end that go around each other, with the best place in the middle of each.</summary>
public class MultiPathStrategy : DeadEndStrategy
{
    public int PathAmount = 1;

    public override void Check(SettingCheck check)
    {
        base.Check(check);
        check.Within(PathAmount, 1, LongestReach);
    }

    protected override void StartGeneration(MazePatchCollection mazePatchCollection)
    {
        PlaceStartAndEnd();
        for (int path = 0; path < PathAmount; path++)
        {
            if (PlaceMainPath() is { Count: > 2 } corridor)
                corridor[corridor.Count / 2].Value = 3;
        }

        MarkAllTilesAsCorridor();
        CreateDeadEnds(value: 2);
    }
}
