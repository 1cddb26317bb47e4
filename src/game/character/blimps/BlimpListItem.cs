namespace ORV.Views;

/// <summary>Carries a notice slowly upwards from a point of the screen.</summary>
public sealed class BlimpListItem : Component
{
    private static readonly Vector3 Rise = new(0, 200, 0);
    private static readonly Tween Move = new(5, Ease.Out) { UseRealTime = true };

    public void StartAnim(Vector3 start)
    {
        StopAllRoutines();
        Transform.Position = start;
        var from = Transform.LocalPosition;
        StartRoutine(Move.Play(from, from + Rise, position => Transform.LocalPosition = position));
    }
}
