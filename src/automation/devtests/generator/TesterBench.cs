using ORV.StageGenerator.Modules.CollisionTiles;

namespace ORVTest.Game.MapGeneration;

/// <summary>Sets the terrain tools of a developer scene going: converts the sketch, and shows a tile's markers on it.</summary>
public sealed class TesterBench : Component
{
    public EngineHeightmapConverter Converter = null!;
    public CollisionTileCollection Tiles = null!;
    public int TileIndex;

    protected override void Started()
    {
        Converter.Convert();
        var map = new CollisionTileMap(1, 1);
        map.SetTile(0, 0, Tiles.Prepared().GetTilePrefab(TileIndex));
        TileLayerTester.CreateTileLayerTester(GameObject, Converter.TargetHeightMap.GetHeightMap(), map, 1, 0, 0);
    }
}
