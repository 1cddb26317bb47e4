/*
 * Lays five ways between the start, the end, a centre and two drawn corners, then adds dead ends
 * to them. One way joins the centre to the end, and the other four lead from the start to the end,
 * two over each corner.
 */
namespace ORV.StageGenerator.Modules.Maze;

/// <summary>A ring through two corners, around a centre that is entered from the end.</summary>
public sealed class CenterSecretStrategy : DeadEndStrategy
{
    public int MinTopLeftCornerOffsetX;
    public int MinTopLeftCornerOffsetY;
    public int MaxTopLeftCornerOffsetX;
    public int MaxTopLeftCornerOffsetY;
    public int MinBottomRightCornerOffsetX;
    public int MinBottomRightCornerOffsetY;
    public int MaxBottomRightCornerOffsetX;
    public int MaxBottomRightCornerOffsetY;
    public float DeadEndValue = 2;

    public override void Check(SettingCheck check)
    {
        base.Check(check);
        check.Range(MinTopLeftCornerOffsetX, MaxTopLeftCornerOffsetX, LongestReach);
        check.Range(MinTopLeftCornerOffsetY, MaxTopLeftCornerOffsetY, LongestReach);
        check.Range(MinBottomRightCornerOffsetX, MaxBottomRightCornerOffsetX, LongestReach);
        check.Range(MinBottomRightCornerOffsetY, MaxBottomRightCornerOffsetY, LongestReach);
    }

    protected override void StartGeneration(MazePatchCollection mazePatchCollection)
    {
        var end = PlaceStartAndEnd();
        // Halves are rounded towards zero: an end at (7, 4) gives (3, 2).
        var centre = GetOrCreateTile((end.X / 2, end.Y / 2));
        // Above the default of the dead ends, so the centre ranks first unless their value is set
        // to 3 or more.
        centre.Value = 3;
        // With the end at (7, 4), draws of 1 and 2 put this corner at (1, 6) and the other at (8,
        // 2).
        var topLeft = GetOrCreateTile((
            Draw(MinTopLeftCornerOffsetX, MaxTopLeftCornerOffsetX),
            end.Y + Draw(MinTopLeftCornerOffsetY, MaxTopLeftCornerOffsetY)));
        var bottomRight = GetOrCreateTile((
            end.X + Draw(MinBottomRightCornerOffsetX, MaxBottomRightCornerOffsetX),
            Draw(MinBottomRightCornerOffsetY, MaxBottomRightCornerOffsetY)));

        PlacePath(FindPath(centre, EndTile));
        PlacePath(FindPath(StartTile, topLeft));
        PlacePath(FindPath(topLeft, EndTile));
        PlacePath(FindPath(StartTile, bottomRight));
        PlacePath(FindPath(bottomRight, EndTile));
        // Later ways go around corridors, so marking waits until all five lie; marked sooner, they
        // would hinder one another.
        MarkAllTilesAsCorridor();
        CreateDeadEnds(DeadEndValue);
    }
}
