namespace ORV.Combat;

/// <summary>
/// Throws a struck fighter's figure back by a hand's breadth. Its holder, from which all ways are measured, stays.
/// </summary>
internal sealed class Recoil(Transform figure)
{
    private const float Distance = 0.16f;
    private const float Seconds = 0.25f;

    private Vector3 _offset;

    public void Begin() => Move(figure.Forward * -Distance);

    /// <summary>Runs in engine time, so that the figure stays thrown back while the blow's hit stop lasts.</summary>
    public void Step(float seconds)
    {
        if (_offset != Vector3.Zero)
            Move(Maths.MoveTowards(_offset, Vector3.Zero, Distance / Seconds * seconds));
    }

    /// <summary>For a figure that has been put in its place anew.</summary>
    public void Forget() => _offset = Vector3.Zero;

    private void Move(Vector3 offset)
    {
        figure.Position += offset - _offset;
        _offset = offset;
    }
}
