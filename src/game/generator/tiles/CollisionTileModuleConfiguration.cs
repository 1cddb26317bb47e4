namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>Which tiles a maze is laid with.</summary>
public sealed class CollisionTileModuleConfiguration : Asset, ICheckedSetting
{
    public CollisionTileCollection CollisionTileCollection = null!;

    /// <summary>Rings of solid tiles around the maze.</summary>
    public int AddBorderTiles;

    public void Check(SettingCheck check)
    {
        check.AtLeast(AddBorderTiles, 0);
        check.Part(CollisionTileCollection, TileRules.Check);
    }
}
