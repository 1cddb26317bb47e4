using System.Runtime.CompilerServices;

namespace SceneEngine.Window;

/// <summary>
/// Joins the pictures of a shader's layers into one, each above the last, so that the shader can choose among them in a loop.
/// They are shipped pictures, which do not change.
/// </summary>
internal sealed class LayerStacks
{
    /// <summary>Rows of the opposite edge, below and above each layer, for the filter to reach into.</summary>
    private const int Margins = 2;

    private readonly ConditionalWeakTable<Texture, List<(Texture[] Layers, Texture Stack)>> _byFirst = [];

    public Texture Get(ReadOnlySpan<Texture> layers)
    {
        var known = _byFirst.GetOrCreateValue(layers[0]);
        foreach (var (parts, stack) in known)
        {
            if (IsSame(layers, parts))
                return stack;
        }

        var added = Join(layers.ToArray());
        known.Add((layers.ToArray(), added));
        return added;
    }

    private static bool IsSame(ReadOnlySpan<Texture> layers, Texture[] parts)
    {
        for (int i = 0; i < parts.Length; i++)
        {
            if (layers[i] != parts[i])
                return false;
        }
        return layers.Length == parts.Length;
    }

    private static Texture Join(Texture[] layers)
    {
        var (width, height) = (layers.Max(layer => layer.Width), layers.Max(layer => layer.Height));
        return new Texture(width, layers.Length * (height + Margins), Copy) { Name = "Layers" };

        Color32[] Copy()
        {
            Array.ForEach(layers, layer => layer.DecodeAhead());
            var pixels = GC.AllocateUninitializedArray<Color32>(layers.Length * (height + Margins) * width);
            var rest = pixels.AsSpan();
            foreach (var layer in layers)
            {
                for (int y = -1; y <= height; y++, rest = rest[width..])
                    CopyRow(layer, (y + height) % height * layer.Height / height, rest[..width]);
                layer.ForgetDecodedPixels();
            }
            return pixels;
        }
    }

    private static void CopyRow(Texture layer, int y, Span<Color32> row)
    {
        var from = layer.Pixels.Slice(y * layer.Width, layer.Width);
        if (from.Length == row.Length)
        {
            from.CopyTo(row);
            return;
        }
        for (int x = 0; x < row.Length; x++)
            row[x] = from[x * from.Length / row.Length];
    }
}
