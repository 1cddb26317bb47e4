namespace ORV.Services;

/// <summary>
/// A language that the program was told to start in. It wins over the saved one once, and is saved in its place.
/// </summary>
public sealed class LanguageOption
{
    /// <summary>Its English name, as in "German".</summary>
    public string? Wanted { get; set; }

    internal string? Take()
    {
        string? wanted = Wanted;
        Wanted = null;
        return wanted;
    }
}
