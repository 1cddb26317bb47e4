namespace ORV.Pooling.ArrayExtensions;

/// <summary>Walks arrays of any number of dimensions.</summary>
public static class ArrayExtensions
{
    /// <summary>Calls the action with every position, the first dimension changing fastest.</summary>
    public static void ForEach(this Array array, Action<Array, int[]> action)
    {
        if (array.LongLength == 0)
            return;
        var walk = new ArrayTraverse(array);
        do
            action(array, walk.Position);
        while (walk.Step());
    }
}
