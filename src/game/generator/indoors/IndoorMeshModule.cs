using ORV.Game.Pathfinding;
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.Indoor;
using ORV.StageGenerator.Modules.SetPieces;

namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>The step that stands in for the height map under a roof: puts a ready-made piece on each tile.</summary>
public sealed class IndoorMeshModule
{
    /// <summary>Metres from the middle of furniture to that of whatever one walks up to.</summary>
    private const float RoomToUse = 2.6f;

    /// <summary>Metres from its middle to its front.</summary>
    private const float Depth = 0.6f;

    public static GameObject? FindPrefab(int x, int y, List<GameObject> templates) =>
        templates.Find(template => template.Name.EndsWith($"_{x}_{y}", StringComparison.Ordinal));

    /// <summary>Draws nothing.</summary>
    public void Generate(
        RandomState randomState, IndoorMap map, CollisionTileMap tiles, IndoorMeshModuleConfiguration configuration)
    {
        map.ScaleXz = configuration.UnitPerPixel;
        float side = configuration.UnitPerPixel * CollisionTile.TileWidth;
        foreach (var (x, y) in ArrayMaskTool.Positions(tiles.XTiles, tiles.YTiles))
        {
            var tile = tiles.GetTile(x, y);
            if (TemplateOf(tile.tileCollectionIndex, configuration) is not { } template)
                continue;

            // A piece looks at how it lies while it is being built.
            var place = new GameObject(template.Name).Transform;
            place.Position = new Vector3(x + 0.5f, 0, y + 0.5f) * side;
            place.SetParent(map.Transform);
            if (tile.flipped)
                place.LocalScale = new Vector3(-1, 1, 1);
            if (tile.rotationDegree > 0)
                place.Rotation = Quaternion.Euler(0, -tile.rotationDegree, 0);
            template.Instantiate(place);
            place.GameObject.SetLayerRecursively(Layers.IndexOf(map.LayerMaskName));
        }
    }

    /// <summary>Takes away what would cut a part of the rooms off, or crowd what has been placed.</summary>
    internal void ClearFurniture(IndoorMap map, Passages passages, GameObject poiRoot)
    {
        List<(Vector3 Place, float Room)> placed =
        [
            .. poiRoot.GetComponentsInChildren<PointOfInterest>().Select(thing => (thing.Transform.Position, RoomToUse)),
            .. poiRoot.GetComponentsInChildren<SetPiece>().Select(piece => (piece.Transform.Position, piece.Radius + Depth)),
        ];
        foreach (var furniture in map.GetComponentsInChildren<PathfindingCollider>())
        {
            if (placed.Exists(thing => Vector3.Distance(thing.Place, furniture.Transform.Position) < thing.Room)
                || !passages.TryToClose(map.PixelsUnder(furniture)))
            {
                furniture.GameObject.DestroyNow();
            }
        }
    }

    private static GameObject? TemplateOf(int index, IndoorMeshModuleConfiguration configuration) => index switch
    {
        0 => null,
        < 0 => configuration.PatchMeshPrefabs.ElementAtOrDefault(-index - 1),
        _ => FindPrefab(
            (index - 1) % configuration.TileSheetWidth, (index - 1) / configuration.TileSheetWidth,
                configuration.TileMeshPrefabs),
    };
}
