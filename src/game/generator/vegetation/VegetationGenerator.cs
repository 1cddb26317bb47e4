namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>Holds the record with which designers describe what grows.</summary>
public static class VegetationGenerator
{
    /// <summary>Groves and glades take turns all over a stage.</summary>
    public enum Habitat
    {
        Anywhere,
        Groves,
        Glades,
    }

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

        public Habitat Habitat;

        /// <summary>In metres. It grows only where it hides nobody from the camera; 0 for anywhere.</summary>
        public float Height;

        [Transient] public float SquaredWorldSize;
        [Transient] public int CellWidth;
        [Transient] public int CellHeight;

        /// <summary>Says where in the noise its stands lie.</summary>
        [Transient] public int Number;
    }
}
