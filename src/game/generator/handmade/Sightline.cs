namespace ORV.StoryStage;

/// <summary>Only low plants grow here, so that a camera can look across. Its scale is the size of the area.</summary>
public sealed class Sightline : Component
{
    /// <summary>Of the tallest plant or rock.</summary>
    public float Height = 0.8f;

    internal bool IsBlockedBy(Bounds plant)
    {
        var (distance, reach) = (Vector3.Abs(plant.Center - Transform.Position), Transform.WorldScale / 2 + plant.Size / 2);
        return plant.Size.Y > Height && distance.X < reach.X && distance.Z < reach.Z;
    }
}
