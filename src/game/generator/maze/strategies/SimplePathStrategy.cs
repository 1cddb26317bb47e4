/*
 * Lays a single way and shuffles the values of its inner tiles.
 */
using ORV.StageGenerator.Modules.Vegetation;

namespace ORV.StageGenerator.Modules.Maze;

/// <summary>One way from start to end, whose tiles are ranked at random.</summary>
public sealed class SimplePathStrategy : MazeGenerationStrategy
{
    protected override bool AvoidsFlatEnd => true;

    protected override void StartGeneration(MazePatchCollection mazePatchCollection)
    {
        PlaceStartAndEnd();
        var corridor = PlaceMainPath();

        // Six tiles give 2 to 5, one for each inner tile; fewer than three give none.
        List<int> values = [.. Enumerable.Range(2, Math.Max(0, corridor.Count - 2))];
        VegetationArea.Shuffle(values);
        foreach (var (index, value) in values.Index())
            corridor[index + 1].Value = value;
        // On a short way the end tile takes the next value too: 4 after 2 and 3.
        if (corridor.Count is >= 1 and <= 4)
            corridor[^1].Value = corridor.Count;
        MarkAllTilesAsCorridor();
    }
}
