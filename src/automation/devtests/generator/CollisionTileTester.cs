/*
 * Lays out previews of collision tiles on a canvas to show which ones fit beside a chosen tile.
 * RefreshTest clears the canvas, puts the chosen tile in the top row, asks the collection for the
 * matches on the side given by direction, and lists them below. It runs once at the start and can
 * be called again after the public fields have changed.
 */
using ORV.Services;
using ORV.StageGenerator.Modules.CollisionTiles;

namespace ORVTest;

/// <summary>Shows a tile, and below it all those that may lie on one side of it.</summary>
public sealed class CollisionTileTester : Component
{
    private const float Margin = 25;
    private const float Pitch = 52;

    public Canvas canvas = null!;
    public CollisionTileCollection collection = null!;
    public Image tilePreviewPrefab = null!;

    /// <summary>One outside the collection lists all tiles.</summary>
    public int testTileIndex = -1;
    public Direction direction;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    /// <summary>The side of the test tile on which the listed ones fit.</summary>
    public enum Direction
    {
        West,
        North,
        East,
        South,
    }

    public void RefreshTest()
    {
        _instantiationService.DestroyAllChildren(canvas.GameObject);
        // An index out of range, such as the default -1, gives null here; row 0 then stays empty
        // and the search below gets no tile to match.
        var tile = collection.Prepared().GetAllTiles().ElementAtOrDefault(testTileIndex);
        if (tile is not null)
            Preview(tile, row: 0);

        // The sides are mirrored, since the question is asked from the neighbour's place. With
        // direction East the neighbour lies east of the test tile, so the test tile is its left
        // one, and the other three arguments are null.
        var neighbours = collection.GetMatchingTilePrefabs(
            leftTile: On(Direction.East), topTile: On(Direction.South),
            rightTile: On(Direction.West), bottomTile: On(Direction.North));
        for (int i = 0; i < neighbours.Count; i++)
            Preview(neighbours[i], row: i + 1);

        CollisionTile? On(Direction side) => side == direction ? tile : null;
    }

    protected override void Started() => RefreshTest();

    private void Preview(CollisionTile tile, int row)
    {
        var preview = _instantiationService.InstantiateObject(tilePreviewPrefab);
        preview.Transform.SetParent(canvas.Transform, keepWorldPlacement: false);
        // Rows go downwards from the margin: row 0 sits at -25, row 1 at -77, row 2 at -129.
        preview.RectTransform.Offset = new Vector2(Margin, -Margin - Pitch * row);
        preview.Sprite = new Sprite(tile.texture!);
        preview.Transform.LocalEulerAngles = new Vector3(0, 0, tile.rotationDegree);
        preview.Transform.LocalScale = new Vector3(tile.flipped ? -1 : 1, 1, 1);
    }
}
