namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>Shows a designer the rings of four neighbours into whose middle no tile of a collection fits.</summary>
public sealed class MissingConnectionTileFinder : Component
{
    private const int Last = CollisionTile.TileWidth - 1;
    private const int PreviewPitch = 50;
    private const int CombinationPitch = 160;

    public Canvas canvas = null!;
    public CollisionTileCollection collection = null!;
    public Image tilePreviewPrefab = null!;

    /// <summary>One less than this is shown.</summary>
    public int maxVisibleCombinations = 10;

    /// <summary>The search ends when it has found this many gaps.</summary>
    public int maxCheckedCombinations = 1000;

    /// <summary>How many gaps the last search has found.</summary>
    [Transient]
    public int MissingCombinations { get; private set; }

    public void RefreshTest()
    {
        StopAllRoutines();
        CollisionTilePreview.DestroyChildren(canvas.Transform);
        collection.Prepared();
        StartRoutine(SearchMissingTiles());
    }

    /// <summary>Takes a frame for each southern neighbour.</summary>
    public IEnumerator<Wait> SearchMissingTiles()
    {
        MissingCombinations = 0;
        var (norths, easts, wests) = (NeighboursOn(Side.North), NeighboursOn(Side.East), NeighboursOn(Side.West));
        foreach (var south in NeighboursOn(Side.South))
        {
            foreach (var (north, east, west) in FindGaps(norths, easts, south, wests))
            {
                if (++MissingCombinations < maxVisibleCombinations)
                    ShowCombination((MissingCombinations - 1) * CombinationPitch, north, east, south, west);
                if (MissingCombinations >= maxCheckedCombinations)
                    yield break;
            }
            yield return Wait.NextFrame;
        }
    }

    protected override void Started() => RefreshTest();

    /// <summary>Neighbours that disagree where their corners touch can never stand together, and are no gap.</summary>
    private IEnumerable<(CollisionTile North, CollisionTile East, CollisionTile West)> FindGaps(
        List<CollisionTile> norths, List<CollisionTile> easts, CollisionTile south, List<CollisionTile> wests) =>
        from west in wests
        where west.IsCollision(Last, 0) == south.IsCollision(0, Last)
        from east in easts
        where east.IsCollision(0, 0) == south.IsCollision(Last, Last)
        from north in norths
        where north.IsCollision(0, 0) == west.IsCollision(Last, Last) && north.IsCollision(Last, 0) == east.IsCollision(0, Last)
        where !collection.HasMatchingTilePrefabs(west, north, east, south)
        select (north, east, west);

    /// <summary>For each value that a cell can meet on that side, the last tile or room entrance that shows it.</summary>
    private List<CollisionTile> NeighboursOn(Side side)
    {
        var facing = side.Opposite();
        var entrances = collection.GetAllTilePatches().SelectMany(patch => patch.Exits).Where(exit => exit.Side == facing);
        return
        [
            .. collection.GetAllTiles().Concat(entrances.Select(exit => exit.Tile))
                .GroupBy(tile => tile.ValueOf(facing), (_, tiles) => tiles.Last()),
        ];
    }

    private void ShowCombination(
        int x, CollisionTile northTile, CollisionTile eastTile, CollisionTile southTile, CollisionTile westTile)
    {
        CreateTilePreview(x + PreviewPitch, 2 * PreviewPitch, northTile);
        CreateTilePreview(x + 2 * PreviewPitch, PreviewPitch, eastTile);
        CreateTilePreview(x + PreviewPitch, 0, southTile);
        CreateTilePreview(x, PreviewPitch, westTile);
    }

    private void CreateTilePreview(int x, int y, CollisionTile collisionTile)
    {
        var preview = tilePreviewPrefab.Instantiate(canvas.Transform);
        preview.ShowTile(collisionTile);
        preview.RequireComponent<RectTransform>().Offset = new Vector2(x, y);
    }
}
