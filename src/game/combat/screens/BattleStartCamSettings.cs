namespace ORV.Views;

/// <summary>A designer's note of the pose from which a fighter looks best.</summary>
public sealed class BattleStartCamSettings : Component
{
    public Vector3 CameraPosition;
    public Vector3 CameraRotation;
}
