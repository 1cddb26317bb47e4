namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>All cells of one kind of ground, wherever they lie.</summary>
public sealed class VegetationArea(TerrainType terrainType)
{
    public int OccupiedCellAmount;

    public TerrainType TerrainType => terrainType;

    public List<VegetationCell> Cells { get; set; } = [];

    /// <summary>Shuffled when first asked for, and then kept.</summary>
    public List<VegetationCell> RandomOrderCells
    {
        get
        {
            if (field is null)
                Shuffle(field = [.. Cells]);
            return field;
        }
    }

    /// <summary>Draws one value for each element but the first.</summary>
    public static void Shuffle<T>(IList<T> list)
    {
        for (int count = list.Count; count > 1; count--)
        {
            int other = Math.Min((int)(count * RandomStream.Shared.NextValue()), count - 1);
            (list[other], list[count - 1]) = (list[count - 1], list[other]);
        }
    }

    public void AddCell(VegetationCell cell)
    {
        cell.Area = this;
        Cells.Add(cell);
    }
}
