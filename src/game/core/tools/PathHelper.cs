namespace ORV.Helpers;

/// <summary>Joins the segments of file paths.</summary>
public static class PathHelper
{
    /// <summary>Only joins: a segment that starts with a separator does not replace those before it.</summary>
    public static string Combine(params string[] segments) => string.Join(Path.DirectorySeparatorChar, segments);

    /// <summary>Joins, makes the path absolute and resolves "." and "..".</summary>
    public static string CombineAndCollaps(params string[] segments) => Path.GetFullPath(Combine(segments));
}
