/*
 * Translates between the colours of tile pictures and layer types through one table, which both
 * directions search from the top, so the first match counts.
 */
using static ORV.StageGenerator.Modules.GameDesign.GameDesignModule;

namespace ORV.StageGenerator.Modules.GameDesign;

/// <summary>The colours in which tile pictures mark their places.</summary>
public static class TileLayerTypeExtension
{
    private static readonly TileLayerSetting[] Layers =
    [
        new(TileLayerType.Enemy, HexColor("#FF0000")),
        new(TileLayerType.Hazard, HexColor("#FFFF00")),
        new(TileLayerType.PoiValuable, HexColor("#0000FF")),
        new(TileLayerType.PoiGeneral, HexColor("#00FFFF")),
        new(TileLayerType.Special1, HexColor("#FF00FF")),
        new(TileLayerType.Special2, HexColor("#00FF00")),
        new(TileLayerType.Special3, HexColor("#008000")),
        new(TileLayerType.Special4, HexColor("#800000")),
        new(TileLayerType.Special5, HexColor("#000080")),
        new(TileLayerType.Special6, HexColor("#FF8000")),
    ];

    /// <summary>
    /// Has to stay below the table: static initialisers run in the order in which they are written,
    /// and above it Layers would still be null.
    /// </summary>
    public static IReadOnlyList<Color> LayerColors { get; } = [.. Layers.Select(layer => layer.Color)];

    /// <summary>0 for a colour that marks nothing.</summary>
    public static TileLayerType LayerByColor(Color pixelColor) =>
        Array.Find(Layers, layer => layer.Color.IsNear(pixelColor)).Type;

    /// <summary>Black unless it is one single layer.</summary>
    public static Color ColorByLayer(TileLayerType key) =>
        Layers.FirstOrDefault(layer => layer.Type == key, new TileLayerSetting(key, Color.Black)).Color;

    /// <summary>
    /// True as soon as the two share a bit, so of a flag that combines several layers one is
    /// enough; a flag of 0 gives false.
    /// </summary>
    public static bool HasOneFlag(this TileLayerType mask, TileLayerType flag) => (mask & flag) != 0;

    public static Color HexColor(string hex) => Color.Parse(hex);
}
