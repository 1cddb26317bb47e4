using ORV.Constants;

[assembly: LayerNames(
    "Water", "Terrain", "Vegetation", LayerConstants.Units, "Player", "Coop", "CustomInteractionPoint", "Markers")]

namespace ORV.Constants;

/// <summary>The names of engine layers that code asks for.</summary>
public static class LayerConstants
{
    public const string Units = "Units";
}
