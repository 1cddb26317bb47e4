using System.Collections;
using System.Runtime.InteropServices;

namespace SceneEngine;

/// <summary>
/// All renderers that are switched on. A picture shows a few of a stage's thousands, so the boxes of those that never move
/// lie side by side: what is out of view is not even looked up.
/// </summary>
internal sealed class RendererList : IEnumerable<Renderer>
{
    private readonly List<Slot> _slots = [];
    private readonly Stack<int> _free = [];

    public int Count => _slots.Count - _free.Count;

    /// <summary>Some are empty, and a box is there once it was looked up.</summary>
    public Span<Slot> Slots => CollectionsMarshal.AsSpan(_slots);

    public void Add(Renderer renderer)
    {
        if (renderer.Slot >= 0)
            return;
        if (!_free.TryPop(out int slot))
        {
            slot = _slots.Count;
            _slots.Add(default);
        }
        renderer.Slot = slot;
        Slots[slot].Renderer = renderer;
    }

    public void Remove(Renderer renderer)
    {
        if (renderer.Slot < 0)
            return;
        Slots[renderer.Slot] = default;
        _free.Push(renderer.Slot);
        renderer.Slot = -1;
    }

    public IEnumerator<Renderer> GetEnumerator() => _slots.Select(slot => slot.Renderer).OfType<Renderer>().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal record struct Slot(Renderer? Renderer, Bounds? RestingBox);
}
