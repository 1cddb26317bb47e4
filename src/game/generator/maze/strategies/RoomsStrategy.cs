/*
 * Spreads rooms evenly between start and end and joins them by corridors. Each room is fitted near
 * its spot, and the tiles before its doors become entrances, from which the next way sets out.
 * Corridor marks are shared by all steps: they block later searches and make a tile a less
 * preferred end of a way. Start and end must be placed before PlaceRooms, whose result goes to
 * ConnectEnd.
 */
namespace ORV.StageGenerator.Modules.Maze;

/// <summary>A strategy that strings rooms between start and end. Entrances that no way uses remain as side pockets.</summary>
public abstract class RoomsStrategy : MazeGenerationStrategy
{
    private const int SearchRings = 19;

    /// <summary>In squared cells: how much farther a free entrance may be and still be preferred to a used one.</summary>
    private const int CorridorPenalty = 50;

    /// <summary>How many rooms follow each other.</summary>
    public int PatchesSequential;

    public override void Check(SettingCheck check)
    {
        base.Check(check);
        check.Within(PatchesSequential, 0, LongestReach);
    }

    /// <summary>Places a row of rooms, each joined to the one before and worth more; returns the entrances of the last.</summary>
    protected List<MazeTile> PlaceRooms(IReadOnlyList<MazePatch> rooms, (int X, int Y) end, (int X, int Y) shift)
    {
        List<MazeTile> previous = [StartTile];
        for (int number = 1; number <= PatchesSequential; number++)
        {
            // Read again for each room, because wrapping the maze may have moved the start's cell.
            var (x, y) = CellOf(StartTile);
            // With an end 10 cells away and 4 rooms, the rooms aim at 2, 4, 6 and 8; fractions are
            // cut towards zero.
            x += shift.X + (int)(number * ((float)end.X / (PatchesSequential + 1)));
            y += shift.Y + (int)(number * ((float)end.Y / (PatchesSequential + 1)));
            // A room that fits nowhere ends the row, and the entrances of the last one placed are
            // returned.
            if (PlaceAnyRoom(rooms, x, y, tileValue: number + 1) is not { } entrances)
                break;

            if (Connect(previous, entrances) is var (from, to))
            {
                from.IsCorridor = true;
                // The mark steers the next way to another door. A lone entrance goes without it,
                // as the way on has no other door to choose.
                to.IsCorridor |= entrances.Count > 1;
            }
            previous = entrances;
        }
        return previous;
    }

    protected void ConnectEnd(List<MazeTile> entrances)
    {
        // An entrance may have fallen on the end and been marked, which would block the target in
        // the collision map.
        EndTile.IsCorridor = false;
        Connect(entrances, [EndTile]);
    }

    private List<MazeTile>? PlaceAnyRoom(IReadOnlyList<MazePatch> rooms, int x, int y, float tileValue)
    {
        // Draws may repeat a room; an empty list gives null without a draw.
        for (int attempt = 0; attempt < 2 * rooms.Count; attempt++)
        {
            if (TryToFitPatchIntoMap(x, y, rooms[Draw(0, rooms.Count)], tileValue) is { } entrances)
                return entrances;
        }
        return null;
    }

    private List<MazeTile>? TryToFitPatchIntoMap(int x, int y, MazePatch patch, float tileValue)
    {
        foreach (var (dx, dy) in SearchOffsets())
        {
            if (IsPatchFittingIntoMaze(x + dx, y + dy, patch))
                return PlacePatch(x + dx, y + dy, patch, tileValue);
        }
        return null;
    }

    /// <summary>The spot itself, then rings that reach one cell farther south-west, where a room has its corner.</summary>
    private static IEnumerable<(int X, int Y)> SearchOffsets()
    {
        yield return (0, 0);
        for (int ring = 1; ring <= SearchRings; ring++)
        {
            for (int dy = -ring; dy < ring; dy++)
            {
                // The first and last rows are walked cell by cell, the others only at their two
                // edges: ring 2 spans -2 to 1, and its middle rows yield just -2 and 1.
                for (int dx = -ring; dx < ring; dx += dy == -ring || dy == ring - 1 ? 1 : 2 * ring - 1)
                    yield return (dx, dy);
            }
        }
    }

    /// <summary>
    /// Every cell must be empty, and no open side may face a room or corridor. A loose tile before
    /// a door is fine, since PlacePatch reuses it as the entrance.
    /// </summary>
    private bool IsPatchFittingIntoMaze(int positionX, int positionY, MazePatch patch) => patch.Cells.All(cell =>
    {
        var place = (X: positionX + cell.X, Y: positionY + cell.Y);
        return Maze.GetTile(place.X, place.Y) is null
            && !Sides.FromWest.Any(side => cell.Tile.IsOpen(side) && IsTaken(side.Of(place)));
    });

    /// <summary>Returns the tiles in front of its doors.</summary>
    private List<MazeTile> PlacePatch(int positionX, int positionY, MazePatch patch, float tileValue)
    {
        foreach (var (original, x, y) in patch.Cells)
        {
            var tile = CreateTileAtPosition(positionX + x, positionY + y, original);
            (tile.IsRoom, tile.Value) = (true, tileValue);
        }

        List<MazeTile> entrances = [];
        foreach (var (_, cell, side) in patch.Exits)
        {
            entrances.Add(GetOrCreateTile(side.Of((positionX + cell.X, positionY + cell.Y))));
            entrances[^1].Open(side.Opposite());
        }

        Maze.WrapContent();
        return entrances;
    }

    /// <summary>
    /// Leads a way to the targets: from the entrances if it can, else from any loose tile, else from any corridor.
    /// </summary>
    private (MazeTile Start, MazeTile Target)? Connect(List<MazeTile> entrances, List<MazeTile> targets) =>
        TryToConnectEntrances(entrances, targets)
        ?? TryToConnectEntrances(OtherTiles(targets, corridors: false), targets)
        ?? TryToConnectEntrances(OtherTiles(targets, corridors: true), targets);

    private List<MazeTile> OtherTiles(List<MazeTile> targets, bool corridors) =>
    [
        .. Maze.GetTiles().OfType<MazeTile>().Where(tile =>
            !tile.IsRoom && tile.IsCorridor == corridors && tile != StartTile && tile != EndTile && !targets.Contains(tile)),
    ];

    private (MazeTile Start, MazeTile Target)? TryToConnectEntrances(List<MazeTile> startEntrances, List<MazeTile> targets)
    {
        // Copied, because starts that fail are removed while the caller still needs its list.
        List<MazeTile> starts = [.. startEntrances];
        while (starts.Count > 0 && targets.Count > 0)
        {
            var (start, nearest) = GetTilesWithSmallestDistance(starts, targets);
            // One tile that serves both sides joins them already, so no way is laid.
            if (start == nearest)
                return (start, nearest);

            bool wasCorridor = start.IsCorridor;
            // A marked start would be blocked in its own search. The mark is restored if no target
            // can be reached.
            SetCorridor(start, false);
            if (FindShortestPath(start, targets) is var (path, target))
            {
                MarkPathAsCorridor(PlacePath(path), endingOffset: 1);
                return (start, target);
            }

            SetCorridor(start, wasCorridor);
            starts.Remove(start);
        }
        return null;
    }

    /// <summary>
    /// AnalyzeMaze keeps its collision map until the maze's version changes, so a new mark has to
    /// be reported.
    /// </summary>
    private void SetCorridor(MazeTile tile, bool isCorridor)
    {
        tile.IsCorridor = isCorridor;
        Maze.SetModified();
    }

    /// <summary>
    /// Neither list may be empty, or MinBy throws. A free tile 7 cells off scores 49 and beats a
    /// used one beside the target, at 1 + 50.
    /// </summary>
    private (MazeTile, MazeTile) GetTilesWithSmallestDistance(List<MazeTile> group, List<MazeTile> otherGroup) =>
        group.SelectMany(_ => otherGroup, (one, other) => (one, other)).MinBy(pair =>
        {
            var (from, to) = (CellOf(pair.one), CellOf(pair.other));
            return (from.X - to.X) * (from.X - to.X) + (from.Y - to.Y) * (from.Y - to.Y)
                + (pair.one.IsCorridor ? CorridorPenalty : 0) + (pair.other.IsCorridor ? CorridorPenalty : 0);
        });

    /// <summary>
    /// Searches every target, not just the nearest, since a detour may make that one the farther;
    /// each search costs one draw.
    /// </summary>
    private (List<(int X, int Y)> Path, MazeTile Target)? FindShortestPath(MazeTile start, List<MazeTile> targets)
    {
        var ways = targets.ConvertAll(target => (Path: FindPath(start, target), target)).FindAll(way => way.Path.Count > 0);
        return ways.Count == 0 ? null : ways.MinBy(way => way.Path.Count);
    }
}
