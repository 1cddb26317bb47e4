namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>Carries rain, leaves or ash along with the camera, so that a small cloud of them fills every picture.</summary>
public class WeatherToCamera : Component
{
    public Camera? mainCam;
    public Vector3 offset;

    protected override void LateUpdate()
    {
        mainCam = mainCam.OrNull() ?? World.Rendering.MainCamera;
        if (mainCam.Exists())
            Transform.Position = mainCam.Transform.Position + offset;
    }
}
