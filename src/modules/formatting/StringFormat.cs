namespace CoreModules;

/// <summary>
/// Fills "{0}"-style placeholders, writing numbers and dates as the device's language does, whatever the game's is.
/// </summary>
public static class StringFormat
{
    /// <summary>Allocates nothing but the result.</summary>
    public static string Format(string format, params ReadOnlySpan<object?> parameters) =>
        string.Format(DeviceLanguage.Culture, format, parameters);

    /// <summary>The bytes as numbers and as characters, for the log.</summary>
    public static string PrintByteArray(byte[] values)
    {
        string numbers = string.Join(',', values.Select(value => $" {value}"));
        string characters = string.Concat(values.Where(value => value != 0).Select(value => (char)value));
        return $"byte[] {{{numbers} }} Raw Data: '{characters}'";
    }
}
