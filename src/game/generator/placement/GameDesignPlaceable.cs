using static ORV.StageGenerator.Modules.GameDesign.GameDesignModule;

namespace ORV.StageGenerator.Modules.GameDesign;

/// <summary>Where on a tile an object may be put, and how much room it takes.</summary>
[Inline]
public sealed class GameDesignPlaceable
{
    /// <summary>The markers on which it may stand.</summary>
    public TileLayerType TerrainType;

    /// <summary>The markers that are tried when none of the first kind will do.</summary>
    public TileLayerType FallbackTerrainType = TileLayerType.PoiValuable;

    public WaterPositioning WaterType;

    /// <summary>The higher, the earlier it is placed.</summary>
    public float Value;

    /// <summary>Pixels to each side that must be free and keep the rule for water.</summary>
    public int TerrainMaterialSpace;

    /// <summary>Pixels around it on which nothing else is put.</summary>
    public int PixelBlockRadius = 1;

    /// <summary>Pixels that it should have to the nearest wall. If no marker has so many, the most open ones will do.</summary>
    public int Clearing;

    /// <summary>
    /// Pixels of dry way that should go on behind it, as the camera sees it. Whatever asks for that may stand off the markers.
    /// </summary>
    public int Vista;

    public bool CenterInTile;

    /// <summary>The rules that hold when no tile has a place by these.</summary>
    public GameDesignPlaceable? Otherwise;

    /// <summary>Water is wherever the ground lies at or below 0.</summary>
    public enum WaterPositioning
    {
        Any,
        NoWater,
        OnlyWater,
    }
}
