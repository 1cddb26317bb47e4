/*
 * Checks AStar against a slow search that is simple enough to verify by reading, and pins down its
 * edge cases on tiny grids. ScanForWay uses the tested object only for its grid questions and
 * keeps its own open list, scores and ways. Over turns rows of text into a grid, with '#' for a
 * blocked cell. Cells are numbered row by row, so that on a grid three wide cell 5 is x = 2, y =
 * 1.
 */
using ORV.Game.Pathfinding;

namespace ORV.Tests.Generator;

public sealed class AStarTests
{
    /// <summary>Runs past the 255th search, where the numbers of the searches come round.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void ItFindsTheVeryWayThatScanningAListFinds(bool diagonal, bool costly)
    {
        var random = new RandomStream(11);
        bool[,] blocked = Plans.Grid(19, 14, (_, _) => random.Range(0, 10) < 3);
        float[,] costs = Plans.Grid(19, 14, (_, _) => costly && random.Range(0, 4) == 0 ? random.Range(-3f, 6f) : 0);
        var search = new AStar { AllowDiagonal = diagonal };
        search.SetCollisionMap(blocked);
        // Only free cells serve as start and end, because a blocked start would be moved and the
        // plain search does not do that.
        List<int> free = [.. Enumerable.Range(0, blocked.Length).Where(index => !blocked[index % 19, index / 19])];
        free.ForEach(index => search.SetMovementCosts(index % 19, index / 19, costs[index % 19, index / 19]));

        for (int round = 0; round < 300; round++)
        {
            var (start, end) = (free[random.Range(0, free.Count)], free[random.Range(0, free.Count)]);
            var (path, closed) = ScanForWay(search, costs, start, end);

            Assert.Equal(path, search.FindPath(start % 19, start / 19, end % 19, end / 19));
            // The plain search closes cells in order of visit, while GetClosedList has to give
            // them by rising index.
            Assert.Equal(closed.Order(), search.GetClosedList());
        }
    }

    /// <summary>
    /// A start is moved by up to nine cells: from x = -9 the way begins at cell 3, from x = -10
    /// there is none. The cast to int? keeps an empty path apart from one that begins at cell 0.
    /// </summary>
    [Theory]
    [InlineData("#.. ... ...", 0, 0, 1)]
    [InlineData("##. ##. ...", 0, 0, 2)]
    [InlineData("... ... ...", -9, 1, 3)]
    [InlineData("... ... ...", -10, 1, null)]
    [InlineData("... ... ...", 3, 3, null)]
    public void AStartThatCannotBeStoodOnMovesToTheNearestFreeCell(string rows, int x, int y, int? first) =>
        Assert.Equal(first, Over(rows).FindPath(x, y, 2, 2).Cast<int?>().FirstOrDefault());

    [Fact]
    public void WithoutAGridOrAWayThePathIsEmpty()
    {
        // The list starts with an entry to show that a failed search empties it.
        List<int> path = [1];

        Assert.False(new AStar().FindPath(0, 0, 1, 1, path));
        Assert.Empty(path);
        Assert.Empty(Over(".#. .#. .#.").FindPath(0, 0, 2, 2));
    }

    [Fact]
    public void SmoothingCutsCornersExceptAcrossWallsAndCostlyCells()
    {
        // The straight line from cell 0 to cell 8 crosses the middle cell (1, 1), so whatever is
        // set there decides whether the corner at cell 2 stays.
        var search = Over("... ... ...");
        Assert.Equal([0, 8], Smoothed());

        search.SetMovementCosts(1, 1, 0.5f);
        Assert.Equal([0, 2, 8], Smoothed());

        // A new collision map has to drop the movement costs too, or the corner would remain.
        search.SetCollisionMap(new bool[3, 3]);
        Assert.Equal([0, 8], Smoothed());

        search.SetCollision(1, 1, true);
        Assert.Equal([0, 2, 8], Smoothed());

        List<int> Smoothed()
        {
            List<int> path = [0, 1, 2, 5, 8];
            search.SmoothPath(path);
            return path;
        }
    }

    private static AStar Over(string rows)
    {
        string[] lines = rows.Split(' ');
        var search = new AStar();
        search.SetCollisionMap(Plans.Grid(lines[0].Length, lines.Length, (x, y) => lines[y][x] == '#'));
        return search;
    }

    /// <summary>The search at its plainest: the first of the best in an unsorted list goes next.</summary>
    private static (List<int> Path, List<int> Closed) ScanForWay(AStar grid, float[,] costs, int start, int end)
    {
        // With start and end equal nothing is opened, so both the path and the closed list are
        // empty.
        List<int> open = start == end ? [] : [start], closed = [];
        Dictionary<int, (float Walked, int From)> best = new() { [start] = (0, -1) };
        while (open.Count > 0)
        {
            // MinBy takes the earliest of equal scores and Remove keeps the order of the rest,
            // which settles which of several equally good ways is found.
            int current = open.MinBy(Score);
            open.Remove(current);
            if (current == end)
                return (WayTo(end), closed);

            closed.Add(current);
            // Counts through the 3 x 3 block, so 5 gives the step (1, 0). The step (0, 0) at 4
            // changes nothing, as it is longer than the way already known.
            for (int around = 0; around < 9; around++)
                Reach(current, around % 3 - 1, around / 3 - 1);
        }
        return ([], closed);

        // A cell's cost counts only in its own score and is not carried into Walked, so it changes
        // the order of the visits but not the length of a way.
        float Score(int cell) =>
            new Vector2(grid.GetX(cell) - grid.GetX(end), grid.GetY(cell) - grid.GetY(end)).Length()
            + best[cell].Walked + costs[grid.GetX(cell), grid.GetY(cell)];

        List<int> WayTo(int cell) => cell < 0 ? [] : [.. WayTo(best[cell].From), cell];

        void Reach(int from, int dx, int dy)
        {
            var (x, y) = (grid.GetX(from) + dx, grid.GetY(from) + dy);
            if (grid.IsBlocked(x, y) || dx * dy != 0 && !grid.AllowDiagonal)
                return;
            int cell = grid.GetIndex(x, y);
            float walked = best[from].Walked + (dx * dy != 0 ? MathF.Sqrt(2) : 1);
            // A cell is opened only when first reached. A shorter way found later replaces its
            // length and predecessor, but does not open a closed cell again.
            if (best.TryAdd(cell, (walked, from)))
                open.Add(cell);
            else if (walked < best[cell].Walked)
                best[cell] = (walked, from);
        }
    }
}
