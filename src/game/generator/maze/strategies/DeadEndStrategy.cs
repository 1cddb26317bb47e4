namespace ORV.StageGenerator.Modules.Maze;

/// <summary>A strategy that finishes its ways with side pockets.</summary>
public abstract class DeadEndStrategy : MazeGenerationStrategy
{
    public int DeadEnds = 1;

    /// <summary>The most steps that one may have.</summary>
    public int DeadEndLength = 2;

    public override void Check(SettingCheck check)
    {
        base.Check(check);
        check.AtLeast(DeadEnds, 0);
        check.Within(DeadEndLength, DeadEnds > 0 ? 1 : 0, LongestReach);
    }

    /// <summary>Tries any stored cell, but the last only when no other is left.</summary>
    protected void CreateDeadEnds(float value) => CreateDeadEnds(Maze.GetTiles(), spared: 0, count => Draw(0, count - 1), value);

    /// <summary>Tries candidates, each once, until there are enough dead ends; the far end of each gets the value.</summary>
    protected void CreateDeadEnds(List<MazeTile?> candidates, int spared, Func<int, int> pick, float value)
    {
        for (int made = 0; made < DeadEnds && candidates.Count > spared;)
        {
            int index = pick(candidates.Count);
            if (candidates[index] is { } tile && CreateDeadend(tile, DeadEndLength) is [.., var farEnd])
            {
                MarkAllTilesAsCorridor();
                farEnd.Value = value;
                made++;
            }
            candidates.RemoveAt(index);
        }
    }

    /// <summary>Digs from a tile towards a drawn cell nearby; returns the tiles of the dead end, none if it fails.</summary>
    private List<MazeTile> CreateDeadend(MazeTile tile, int length)
    {
        if (!tile.HasClosedSide || tile.IsRoom)
            return [];

        var (x, y) = CellOf(tile);
        var aim = (X: x + Draw(-length, length + 1), Y: y + Draw(-length, length + 1));
        var present = Maze.GetTile(aim.X, aim.Y);
        if (present is { HasOpenSide: true })
            return [];

        var target = GetOrCreateTile(aim);
        tile.IsCorridor = false;
        var deadEnd = PlacePath([.. FindPath(tile, target).Take(length + 1)]);
        if (present is null && !target.HasOpenSide)
        {
            (x, y) = CellOf(target);
            Maze.SetTile(x, y, null);
        }

        tile.IsCorridor = true;
        return deadEnd;
    }
}
