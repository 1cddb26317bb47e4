namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>Carries rain, leaves or ash along with the camera, so that a small cloud of them fills every picture.</summary>
public class WeatherToCamera : Component
{
    /// <summary>Metres from the ground at which a stage's camera looks up to it.</summary>
    private const float CameraHeight = 6.6f;

    public Camera? mainCam;
    public Vector3 offset;

    /// <summary>Leaves the camera, and fills the air over a place as it does over the player in a stage.</summary>
    public void HangOver(Vector3 place)
    {
        IsEnabled = false;
        Transform.Position = place + Vector3.UnitY * (CameraHeight + offset.Y);
    }

    protected override void LateUpdate()
    {
        mainCam = mainCam.OrNull() ?? World.Rendering.MainCamera;
        if (mainCam.Exists())
            Transform.Position = mainCam.Transform.Position + offset;
    }
}
