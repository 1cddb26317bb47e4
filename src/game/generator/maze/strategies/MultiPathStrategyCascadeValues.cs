/*
 * Lays ways one after another, each searched around the corridors of those before, and numbers
 * their tiles; the length of the longest then goes to the inherited dead ends.
 */
namespace ORV.StageGenerator.Modules.Maze;

/// <summary>Several ways from start to end whose tiles are worth more with every step.</summary>
public sealed class MultiPathStrategyCascadeValues : MultiPathStrategy
{
    protected override bool AvoidsFlatEnd => true;

    protected override void StartGeneration(MazePatchCollection mazePatchCollection)
    {
        PlaceStartAndEnd();
        int longest = 0;
        for (int path = 0; path < PathAmount; path++)
        {
            var corridor = PlaceMainPath();
            // Both end tiles are left out: a corridor of 5 tiles gets 2, 3 and 4.
            for (int step = 1; step < corridor.Count - 1; step++)
                corridor[step].Value = step + 1;
            longest = Math.Max(longest, corridor.Count - 2);
        }

        MarkAllTilesAsCorridor();
        var candidates = Maze.GetTiles().FindAll(tile => tile != StartTile && tile != EndTile);
        CreateDeadEnds(candidates, spared: 1, count => Draw(0, count), longest);
    }
}
