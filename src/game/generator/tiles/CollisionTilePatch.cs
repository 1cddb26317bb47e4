namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>A room: tiles that were drawn as one picture and are laid together. Cells may be empty.</summary>
public sealed class CollisionTilePatch(CollisionTile?[,] patchTiles)
{
    public CollisionTile?[,] PatchTiles { get; } = patchTiles;

    public IEnumerable<(CollisionTile Tile, (int X, int Y) Cell, Side Side)> Exits =>
        Sides.Exits(PatchTiles, (tile, side) => tile.IsOpen(side));
}
