/*
 * Runs one row of rooms per lane through the same maze, each lane shifted across the line from
 * start to end, so later lanes have to fit around earlier ones.
 */
namespace ORV.StageGenerator.Modules.Maze;

/// <summary>Several rows of rooms side by side, which part at the start and meet at the end.</summary>
public sealed class ParallelRoomsStrategy : RoomsStrategy
{
    private const float LaneDistance = 3;

    public int ParallelPathes;

    public override void Check(SettingCheck check)
    {
        base.Check(check);
        check.Within(ParallelPathes, 1, LongestReach);
    }

    protected override void StartGeneration(MazePatchCollection mazePatchCollection)
    {
        var end = PlaceStartAndEnd();
        Maze.WrapContent();
        float length = MathF.Sqrt(end.X * end.X + end.Y * end.Y);
        var step = length == 0 ? Vector2.Zero : new Vector2(end.Y / length, -end.X / length) * LaneDistance;
        // Centres the lanes on that line: three of them lie -3, 0 and 3 cells beside it.
        var first = -step * 0.5f * (ParallelPathes - 1);
        for (int lane = 0; lane < ParallelPathes; lane++)
        {
            var shift = step * lane + first;
            ConnectEnd(PlaceRooms(mazePatchCollection.GetPatches(), end, ((int)shift.X, (int)shift.Y)));
        }
    }
}
