/*
 * Eases the object in each late frame towards a point one unit above and Distance behind Subject,
 * by the object's own axes. Once its camera is on, it first copies place, rotation and picture
 * settings from the camera under CameraKey, so that the cut does not jump. Switching camera or
 * component off makes the next shot start that way again.
 */
namespace ORV.Flow;

/// <summary>A cut-scene's camera that glides from the player to its subject, and keeps that in the picture.</summary>
public sealed class TrackingShot : Component
{
    public Transform Subject = null!;
    public float Distance = 9;

    /// <summary>The higher, the sooner it catches up.</summary>
    public float Eagerness = 3;

    [Inject] private readonly FlowService _flowService = null!;

    private Camera _camera = null!;
    private bool _isRolling;

    protected override void Created() => _camera = RequireComponent<Camera>();

    protected override void Disabled() => _isRolling = false;

    protected override void LateUpdate()
    {
        if (!_camera.IsEnabled)
        {
            _isRolling = false;
            return;
        }

        if (!_isRolling && _flowService.GetReference(FlowService.CameraKey)?.GetComponent<Camera>() is { } home)
            TakeOverFrom(home);

        var goal = Subject.Position + Transform.Rotation.Rotate(new Vector3(0, 1, -Distance));
        // Exp gives the part of the gap that remains, whatever the frame rate: with Eagerness at
        // 3, about 5 % after one second.
        Transform.Position = Vector3.Lerp(goal, Transform.Position, MathF.Exp(-Eagerness * World.Clock.DeltaTime));
    }

    private void TakeOverFrom(Camera home)
    {
        _isRolling = true;
        (Transform.Position, Transform.Rotation) = (home.Transform.Position, home.Transform.Rotation);
        (_camera.FieldOfView, _camera.FarClip, _camera.Depth) = (home.FieldOfView, home.FarClip, home.Depth);
        (_camera.Clear, _camera.BackgroundColor, _camera.CullingMask) = (home.Clear, home.BackgroundColor, home.CullingMask);
    }
}
