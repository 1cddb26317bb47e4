namespace ORV.StageGenerator;

/// <summary>Turns its object to one heading, however whatever carries it has been turned.</summary>
public sealed class KeepsHeading : Component
{
    /// <summary>Degrees from north.</summary>
    public float Heading;

    protected override void Started() => Transform.Rotation = Quaternion.Euler(0, Heading, 0);
}
