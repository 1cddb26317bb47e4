namespace ORV.Extensions;

/// <summary>Searches below a transform.</summary>
public static class TransformExtensions
{
    /// <summary>A direct child of that name if there is one, else the first that the children find in the same way.</summary>
    public static Transform? FindDeepChild(this Transform parent, string name)
    {
        if (parent.Find(name) is { } direct)
            return direct;
        foreach (var child in parent.Children)
        {
            if (child.FindDeepChild(name) is { } deeper)
                return deeper;
        }
        return null;
    }
}
