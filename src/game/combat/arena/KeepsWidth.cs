namespace ORV.Combat;

/// <summary>Opens its camera up in a window narrower than the screens' own shape, so that no fighter is cut off.</summary>
public sealed class KeepsWidth : Component
{
    private Camera _camera = null!;
    private float _halfHeight;

    protected override void Created()
    {
        _camera = RequireComponent<Camera>();
        _halfHeight = MathF.Tan(float.DegreesToRadians(_camera.FieldOfView) / 2);
    }

    protected override void Update()
    {
        float narrowing = MathF.Max(1, Canvas.ReferenceSize.X / Canvas.ReferenceSize.Y / _camera.Aspect);
        _camera.FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(_halfHeight * narrowing));
    }
}
