namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>A square of ground on which one thing may grow.</summary>
public sealed class VegetationCell(int x, int y, TerrainType terrainType, float height)
{
    public int X => x;

    public int Y => y;

    public TerrainType TerrainType => terrainType;

    /// <summary>Of its middle, in metres above the water.</summary>
    public float Height => height;

    public bool InWater => MatchTerrainType(TerrainType.Water);

    public bool Occupied { get; set; }

    /// <summary>It lies in the rim of blocked ground, where plants show the player that the way ends.</summary>
    public bool Blocking { get; set; }

    /// <summary>Metres; what is taller would hide a way or a set piece behind it from the camera.</summary>
    public float Headroom { get; set; } = float.MaxValue;

    /// <summary>A tree here would stand before the trodden path or a set piece.</summary>
    public bool HidesPath { get; set; }

    public VegetationArea? Area { get; set; }

    public bool MatchTerrainType(TerrainType type) => terrainType.HasAllFlags(type);
}
