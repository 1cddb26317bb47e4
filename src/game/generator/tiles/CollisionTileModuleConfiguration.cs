namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>Which tiles a maze is laid with.</summary>
public sealed class CollisionTileModuleConfiguration : Asset, ICheckedSetting
{
    public CollisionTileCollection CollisionTileCollection = null!;

    /// <summary>Rings of solid tiles around the maze.</summary>
    public int AddBorderTiles;

    /// <summary>Metres by which the ways may leave the grid of the tiles.</summary>
    public float Bend;

    /// <summary>Metres by which a way may open towards the land on either side.</summary>
    public float Widening;

    public void Check(SettingCheck check)
    {
        check.AtLeast(AddBorderTiles, 0);
        check.AtLeast((int)Bend, 0, nameof(Bend));
        check.AtLeast((int)Widening, 0, nameof(Widening));
        check.Part(CollisionTileCollection, TileRules.Check);
    }
}
