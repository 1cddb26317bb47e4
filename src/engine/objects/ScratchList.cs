/*
 * Keeps used lists on a stack: Rent pops one or makes a new one, and Dispose empties it and pushes
 * it back.
 */
using System.Runtime.InteropServices;

namespace SceneEngine;

/// <summary>A list borrowed for one <c>using</c> block, so that walking a snapshot leaves no garbage.</summary>
public readonly struct ScratchList<T> : IDisposable
{
    /// <summary>
    /// One stack per thread, hence no lock; null until the first Dispose there.
    /// </summary>
    [ThreadStatic]
    private static Stack<List<T>>? _idle;

    private ScratchList(List<T> items) => Items = items;

    public List<T> Items { get; }

    public static ScratchList<T> Rent() => new(_idle?.Count > 0 ? _idle.Pop() : []);

    public static ScratchList<T> Rent(List<T> content) => Rent(CollectionsMarshal.AsSpan(content));

    public static ScratchList<T> Rent(ReadOnlySpan<T> content)
    {
        var scratch = Rent();
        scratch.Items.AddRange(content);
        return scratch;
    }

    public void Dispose()
    {
        // Emptied before the push, so that the next Rent starts without old items.
        Items.Clear();
        (_idle ??= []).Push(Items);
    }
}
