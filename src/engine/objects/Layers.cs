using System.Diagnostics.CodeAnalysis;

namespace SceneEngine;

/// <summary>The names of the 32 layers that cameras and rays choose objects by.</summary>
public static class Layers
{
    public const int Default = 0;

    private static readonly string[] Names =
    [
        "Default", "UI", "Water", "Terrain", "Vegetation", "Units", "Player", "Coop", "CustomInteractionPoint", "Markers",
        "Portrait",
    ];

    /// <summary>The number of a layer, or -1 if none has that name.</summary>
    public static int IndexOf(string name) => Array.IndexOf(Names, name);

    /// <summary>The name of a layer, or an empty text if it has none.</summary>
    public static string NameOf(int layer) => Names.ElementAtOrDefault(layer) ?? "";
}

/// <summary>A set of layers. As text: their names with blanks between them, or "Everything".</summary>
public readonly record struct LayerMask(int Bits) : IParsable<LayerMask>
{
    public static LayerMask Everything => new(~0);

    public static LayerMask Of(params ReadOnlySpan<string> names) => Parse(string.Join(' ', names));

    public static LayerMask Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var mask) ? mask : throw new FormatException($"'{s}' names a layer that does not exist.");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out LayerMask result)
    {
        int[] layers = [.. (s ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Layers.IndexOf)];
        result = s == nameof(Everything) ? Everything : new LayerMask(layers.Aggregate(0, (bits, layer) => bits | 1 << layer));
        return s == nameof(Everything) || !layers.Contains(-1);
    }

    public bool Contains(int layer) => (Bits & 1 << layer) != 0;
}
