namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>Ground of one kind that plants are spread over. Only its shuffle, which mazes use too, is built yet.</summary>
public sealed class VegetationArea
{
    /// <summary>Draws one value for each element but the first.</summary>
    public static void Shuffle<T>(IList<T> list)
    {
        for (int count = list.Count; count > 1; count--)
        {
            int other = Math.Min((int)(count * RandomStream.Shared.NextValue()), count - 1);
            (list[other], list[count - 1]) = (list[count - 1], list[other]);
        }
    }
}
