/*
 * Strings one unshifted row of rooms.
 */
namespace ORV.StageGenerator.Modules.Maze;

/// <summary>Rooms in a row from start to end.</summary>
public sealed class SequentialRoomsStrategy : RoomsStrategy
{
    protected override void StartGeneration(MazePatchCollection mazePatchCollection)
    {
        var end = PlaceStartAndEnd();
        Maze.WrapContent();
        var entrances = PlaceRooms(mazePatchCollection.GetPatches(), end, shift: (0, 0));
        // The end is open already if a room's door faces it or a way runs through it.
        if (!EndTile.HasOpenSide)
            ConnectEnd(entrances);
    }
}
