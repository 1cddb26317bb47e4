namespace ORV.Utils;

/// <summary>Keeps its object at the main camera's position, from the frame after it has found the camera.</summary>
public sealed class FollowMainCamera : Component
{
    private Camera? _mainCamera;

    public void SearchMainCamera() => _mainCamera = World.Rendering.MainCamera;

    protected override void Update()
    {
        if (_mainCamera.Exists())
            Transform.Position = _mainCamera.Transform.Position;
        else
            SearchMainCamera();
    }
}
