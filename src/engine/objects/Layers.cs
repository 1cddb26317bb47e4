using System.Diagnostics.CodeAnalysis;

namespace SceneEngine;

/// <summary>Names the game's layers, from 1 up. Like the game's classes, it is found as soon as the assembly is loaded.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class LayerNamesAttribute(params string[] names) : Attribute
{
    public string[] Names { get; } = [nameof(Layers.Default), .. names];
}

/// <summary>The 32 layers that cameras and rays choose objects by. The game names all but the first.</summary>
public static class Layers
{
    public const int Default = 0;

    private static string[]? _named;

    private static string[] Names =>
        (_named ??= TypeCatalogue.FindMark<LayerNamesAttribute>()?.Names) ?? [nameof(Default)];

    /// <summary>The number of a layer, or -1 if none has that name.</summary>
    public static int IndexOf(string name) => Array.IndexOf(Names, name);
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
