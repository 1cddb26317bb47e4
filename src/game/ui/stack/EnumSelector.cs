using System.Diagnostics.CodeAnalysis;

namespace ORV.Ui;

/// <summary>A member of an enumeration that a designer has chosen, kept by its name.</summary>
public abstract class EnumSelector<T>
    where T : struct, Enum
{
    private static readonly string[] EnumNames = Enum.GetNames<T>();
    private static readonly T[] EnumValues = Enum.GetValues<T>();

    public string Selection { get; init; } = "";

    public static implicit operator T(EnumSelector<T> selector) => selector.GetSelection();

    /// <summary>-1 if no member has that name.</summary>
    public int GetSelectedIndex() => Array.IndexOf(EnumNames, Selection);

    public bool HasValidSelection() => GetSelectedIndex() >= 0;

    public T GetSelection() =>
        HasValidSelection() ? EnumValues[GetSelectedIndex()] : throw new InvalidOperationException(NoSuchMember(Selection));

    protected static string NoSuchMember(string name) => $"'{name}' is no {typeof(T).Name}.";
}

/// <summary>A screen that a designer has chosen; files write its name.</summary>
public sealed class ScreenTypeSelector : EnumSelector<ScreenType>, IParsable<ScreenTypeSelector>
{
    public static ScreenTypeSelector Parse(string s, IFormatProvider? provider) =>
        TryParse(s, provider, out var selector) ? selector : throw new FormatException(NoSuchMember(s));

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out ScreenTypeSelector result) =>
        (result = new() { Selection = s ?? "" }).HasValidSelection();
}

/// <summary>A layer that a designer has chosen; files write its name.</summary>
public sealed class UiLayerSelector : EnumSelector<UiLayer>, IParsable<UiLayerSelector>
{
    public static UiLayerSelector Parse(string s, IFormatProvider? provider) =>
        TryParse(s, provider, out var selector) ? selector : throw new FormatException(NoSuchMember(s));

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out UiLayerSelector result) =>
        (result = new() { Selection = s ?? "" }).HasValidSelection();
}
