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

        /// <summary>Grows beside its own kind, and leaves the places between to others.</summary>
        public bool IsGregarious;

        [Transient] public float SquaredWorldSize;
        [Transient] public int CellWidth;
        [Transient] public int CellHeight;

        /// <summary>Says where in the noise its stands lie.</summary>
        [Transient] public int Number;
    }
}
