using System.Runtime.InteropServices;

namespace SceneEngine;

/// <summary>One corner of a triangle on the screen.</summary>
/// <param name="Position">Screen pixels, y up.</param>
/// <param name="Uv">Place in the picture, v up.</param>
/// <param name="Color">Multiplies the picture.</param>
/// <param name="Edge">Where a letter ends, as a value of the distance field; else 0, or <see cref="CameraPicture"/>.</param>
/// <param name="Greyscale">From 0, in colour, to 1, all grey.</param>
/// <param name="CornerRadius">Of the rounded box that the picture is cut to; 0 for none.</param>
/// <param name="Box">The corner's place as seen from the middle of that box, then the box's half size.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct WidgetVertex(
    Vector2 Position, Vector2 Uv, Color Color, float Edge, float Greyscale, float CornerRadius, Vector4 Box)
{
    /// <summary>The picture's colours are multiplied with their opacity already.</summary>
    internal const float CameraPicture = -1;
}

/// <summary>A run of vertices that share a picture (none for plain colour) and the part of the screen they may cover.</summary>
public readonly record struct DrawBatch(Texture? Texture, Rect Clip, int Start, int Count);

/// <summary>All that the widgets show in one frame, as triangles from back to front.</summary>
public sealed class DrawList
{
    private readonly List<WidgetVertex> _vertices = [];
    private readonly List<DrawBatch> _batches = [];

    public ReadOnlySpan<WidgetVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    public ReadOnlySpan<DrawBatch> Batches => CollectionsMarshal.AsSpan(_batches);

    /// <summary>Counts how often the list has been filled.</summary>
    internal int Edition { get; private set; }

    internal void Clear()
    {
        Edition++;
        _vertices.Clear();
        _batches.Clear();
    }

    internal void Add(Texture? texture, Rect clip, params ReadOnlySpan<WidgetVertex> triangles)
    {
        if (_batches is [.., var last] && last.Texture == texture && last.Clip == clip)
        {
            _batches[^1] = last with { Count = last.Count + triangles.Length };
        }
        else
        {
            _batches.Add(new DrawBatch(texture, clip, _vertices.Count, triangles.Length));
        }

        _vertices.AddRange(triangles);
    }
}
