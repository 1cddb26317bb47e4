/*
 * Finds the groups of cells that can be reached from each other through open sides, and changes
 * tiles on the map until the groups touch. AnalyzeTileGroups has to come first, as it fills the
 * shared list of groups that the connecting methods search, extend and shrink. Each group first
 * tries a neighbour it already touches, then digs a corridor to the nearest other group. Both ways
 * change the map through FindConnectionAlternative and keep the list in step through Join.
 */
using Cell = (int X, int Y);

namespace ORV.StageGenerator.Modules.CollisionTiles;

// The repair, for maps that were not laid from a maze. No step of the generator runs it.
public sealed partial class CollisionTileMapTools(CollisionTileMap map, CollisionTileCollection collection)
{
    private readonly List<List<Cell>> _tileGroups = [];

    /// <summary>Opens ways between the groups of tiles that are cut off from each other, as far as the tiles allow.</summary>
    public void AnalyzeAndFix()
    {
        if (AnalyzeTileGroups() > 1)
            ConnectTileGroups();
    }

    /// <summary>Counts the groups of tiles that hang together.</summary>
    public int AnalyzeTileGroups()
    {
        _tileGroups.Clear();
        foreach (var cell in ArrayMaskTool.Positions(map.XTiles, map.YTiles))
        {
            if (TileAt(cell).HasOpenSide && FindTileGroupOfTile(cell) is null)
                FindConnectedTiles(cell);
        }
        return _tileGroups.Count;
    }

    private void FindConnectedTiles(Cell start)
    {
        List<Cell> group = [];
        // The group is listed before it is filled, so that the search below finds cells already
        // taken and the loop ends.
        _tileGroups.Add(group);
        var queued = new Stack<Cell>([start]);
        while (queued.TryPop(out var cell))
        {
            if (!map.IsTileInBounds(cell.X, cell.Y) || FindTileGroupOfTile(cell) is not null)
                continue;
            group.Add(cell);
            foreach (var side in Sides.FromNorth.Where(TileAt(cell).IsOpen))
                queued.Push(side.Of(cell));
        }
    }

    private void ConnectTileGroups()
    {
        // Runs over a copy because Join removes groups. A group may be gone before its turn: if
        // the last one digs through a second into a third, the second is merged away as well.
        foreach (var group in Enumerable.Reverse(_tileGroups).ToList())
        {
            if (_tileGroups.Contains(group) && !TryToConnectToDirectNeighbourGroup(group))
                TryToConectToClosestOtherTileGroup(group);
        }
    }

    private bool TryToConnectToDirectNeighbourGroup(List<Cell> group)
    {
        if (FindTileWithConnectedTileOfOtherGroup(group) is not var (own, other) || !FindConnectionAlternative(own, other))
            return false;
        Join(group, other);
        return true;
    }

    /// <summary>
    /// The cast to a nullable pair makes "none found" null instead of the cell pair (0, 0), (0, 0).
    /// Cells outside the map read as solid and so drop out.
    /// </summary>
    private (Cell Own, Cell Other)? FindTileWithConnectedTileOfOtherGroup(List<Cell> group) => (
        from own in @group
        from side in Sides.FromNorth
        let other = side.Of(own)
        where !TileAt(own).IsOpen(side) && TileAt(other).HasOpenSide && !@group.Contains(other)
        select ((Cell, Cell)?)(own, other)).FirstOrDefault();

    /// <summary>Digs along the longer axis first.</summary>
    private void TryToConectToClosestOtherTileGroup(List<Cell> group)
    {
        // With no other group, MinBy would throw on an empty sequence.
        if (_tileGroups.Count < 2)
            return;

        var (start, end) = Enumerable.Reverse(_tileGroups).Where(other => other != group)
            .SelectMany(other => group.SelectMany(_ => other, (own, theirs) => (Own: own, Theirs: theirs)))
            .MinBy(pair => Square(pair.Own.X - pair.Theirs.X) + Square(pair.Own.Y - pair.Theirs.Y));
        // From (2, 1) to (3, 6) the bend is (2, 6): five cells north, then one east. On a straight
        // line the bend is the end itself, and the second corridor has no steps.
        var bend = Math.Abs(end.X - start.X) < Math.Abs(end.Y - start.Y) ? (start.X, end.Y) : (end.X, start.Y);
        BuildCorridor(BuildCorridor(group, start, bend), bend, end);

        static int Square(int value) => value * value;
    }

    /// <summary>Digs a straight line; returns the group that the digging one has become part of.</summary>
    private List<Cell> BuildCorridor(List<Cell> group, Cell from, Cell to)
    {
        while (from != to)
        {
            var next = Sides.Between(from, to).Of(from);
            // A step for which no pair of tiles fits is passed over, and the digging goes on from
            // the next cell.
            if (FindConnectionAlternative(from, next))
                group = Join(group, next);
            from = next;
        }
        return group;
    }

    /// <summary>
    /// The digging group is merged into the one it enters and leaves the list, so callers must go
    /// on with the returned group.
    /// </summary>
    private List<Cell> Join(List<Cell> group, Cell entered)
    {
        var other = FindTileGroupOfTile(entered);
        if (other is null)
        {
            group.Add(entered);
        }
        else if (other != group)
        {
            other.AddRange(group);
            _tileGroups.Remove(group);
        }
        return other ?? group;
    }

    /// <summary>Replaces two neighbours by tiles that open towards each other and still fit all around.</summary>
    private bool FindConnectionAlternative(Cell first, Cell second)
    {
        var side = Sides.Between(first, second);
        // With null on the changed side, the candidate has to match only its other three
        // neighbours. Candidates are tried in the collection's order; only the partner is drawn at
        // random.
        foreach (var candidate in Fitting(first, side, facing: null).Where(tile => tile.IsOpen(side)))
        {
            if (CollisionTileCollection.DrawFrom(Fitting(second, side.Opposite(), candidate)) is not { } partner)
                continue;
            // Nothing is written until both tiles are found, so a failure leaves the map as it
            // was. The partner's facing value equals the candidate's, which is not 255, so it is
            // open too.
            map.SetTile(first.X, first.Y, candidate);
            map.SetTile(second.X, second.Y, partner);
            return true;
        }
        return false;
    }

    private List<CollisionTile> Fitting(Cell cell, Side changed, CollisionTile? facing)
    {
        return collection.GetMatchingTilePrefabs(On(Side.West), On(Side.North), On(Side.East), On(Side.South));

        CollisionTile? On(Side side) => side == changed ? facing : TileAt(side.Of(cell));
    }

    private List<Cell>? FindTileGroupOfTile(Cell cell) => _tileGroups.Find(group => group.Contains(cell));

    private CollisionTile TileAt(Cell cell) => map.GetTile(cell.X, cell.Y);
}
