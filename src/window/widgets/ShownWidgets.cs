using System.Runtime.InteropServices;

namespace SceneEngine.Window;

/// <summary>Remembers a list of widgets, to tell whether the next one would give the same picture.</summary>
internal sealed class ShownWidgets
{
    private readonly List<WidgetVertex> _vertices = [];
    private readonly List<DrawBatch> _batches = [];
    private bool _isFilled;

    /// <summary>If not, it remembers the new list in place of the old one.</summary>
    public bool IsLike(DrawList list)
    {
        if (_isFilled && list.Vertices.SequenceEqual(CollectionsMarshal.AsSpan(_vertices))
            && list.Batches.SequenceEqual(CollectionsMarshal.AsSpan(_batches))
            && !_batches.Exists(static batch => batch.Texture is { IsCameraPicture: true }))
        {
            return true;
        }

        Forget();
        _vertices.AddRange(list.Vertices);
        _batches.AddRange(list.Batches);
        _isFilled = true;
        return false;
    }

    public void Forget()
    {
        _vertices.Clear();
        _batches.Clear();
        _isFilled = false;
    }
}
