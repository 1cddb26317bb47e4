namespace ORV.Extensions;

/// <summary>Searches below a transform, and turns it like a figure.</summary>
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

    /// <summary>Turns by a share of the way, and stays upright.</summary>
    public static void TurnTowards(this Transform figure, Vector3 place, float share)
    {
        var ahead = ((place - figure.Position) with { Y = 0 }).Normalized;
        if (ahead != Vector3.Zero)
            figure.Rotation = Maths.Slerp(figure.Rotation, Quaternion.LookRotation(ahead), share);
    }
}
