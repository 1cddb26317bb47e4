namespace ORV.StageGenerator.Modules.GameDesign;

/// <summary>
/// The step that puts a stage's content on the markers of its tiles. Its rules stand; placing is not built yet.
/// </summary>
public sealed partial class GameDesignModule
{
    /// <summary>What may stand on a marker pixel; <see cref="TileLayerTypeExtension"/> knows the colour of each.</summary>
    [Flags]
    public enum TileLayerType
    {
        Enemy = 1,
        Hazard = 2,
        PoiValuable = 4,
        PoiGeneral = 8,
        Special1 = 16,
        Special2 = 32,
        Special3 = 64,
        Special4 = 128,
        Special5 = 256,
        Special6 = 512,
    }

    /// <summary>Shuffles two arrays of one length in the same way, with one draw for each element but the first.</summary>
    public static void Shuffle<T1, T2>(T1[] array1, T2[] array2)
    {
        for (int last = array1.Length - 1; last > 0; last--)
        {
            int other = RandomStream.Shared.Range(0, last + 1);
            (array1[last], array1[other]) = (array1[other], array1[last]);
            (array2[last], array2[other]) = (array2[other], array2[last]);
        }
    }

    /// <summary>A layer with the colour of its markers.</summary>
    public readonly record struct TileLayerSetting(TileLayerType Type, Color Color);

    /// <summary>The most valuable first.</summary>
    public sealed class PointOfInterestValueComparer : IComparer<PointOfInterest>
    {
        public int Compare(PointOfInterest? x, PointOfInterest? y) => y!.Positioning.Value.CompareTo(x!.Positioning.Value);
    }

    /// <summary>The highest level first.</summary>
    public sealed class EnemyGroupValueComparer : IComparer<EnemyGroup>
    {
        public int Compare(EnemyGroup? x, EnemyGroup? y) => y!.Level.CompareTo(x!.Level);
    }
}
