namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>Holds the record with which designers describe what grows.</summary>
public static class VegetationGenerator
{
    /// <summary>A template, and the ground on which it grows.</summary>
    [Inline]
    public sealed class GeneratorPrefab
    {
        public GameObject? GameObject;
        public TerrainType TerrainTypes;

        /// <summary>Metres above the water.</summary>
        public float MinHeight = -99;

        public float MaxHeight = 99;

        [Transient] public float SquaredWorldSize;
        [Transient] public int CellWidth;
        [Transient] public int CellHeight;
    }
}
