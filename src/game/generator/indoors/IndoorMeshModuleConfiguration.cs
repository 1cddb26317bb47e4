namespace ORV.StageGenerator.Modules.Indoor;

/// <summary>The floors and walls that stand for the pictures of an indoor tile collection.</summary>
public sealed class IndoorMeshModuleConfiguration : Asset, ICheckedSetting
{
    /// <summary>The name of each ends in the column and the row of its picture in the sheet: "_3_1".</summary>
    public List<GameObject> TileMeshPrefabs = [];

    /// <summary>One for each room picture, in their order.</summary>
    public List<GameObject> PatchMeshPrefabs = [];

    public int TileSheetWidth;
    public float UnitPerPixel = 0.5f;

    public void Check(SettingCheck check)
    {
        check.AtLeast(TileSheetWidth, 1);
        check.Positive(UnitPerPixel);
    }
}
