using ORV.Controller;

namespace ORV.StoryStage;

/// <summary>
/// How a stage looks from one of its volumes on. The stage's script puts it in force; the album of the stages does too.
/// </summary>
public sealed class Outlook : Component
{
    /// <summary>Metres behind the player at which the mist begins.</summary>
    private const float Clearance = 0.6f;

    public Color Mist = Color.White;

    /// <summary>Metres from the camera at which nothing else is to be seen.</summary>
    public float MistEnd = 17;

    /// <summary>Degrees by which the camera looks down; 0 leaves it as it is.</summary>
    public float Pitch;

    public float FarClip = 30;

    /// <summary>Whatever the zoom, neither the player nor what they stand at is veiled.</summary>
    /// <param name="drift">Metres by which the mist has drawn back.</param>
    public static void HangMist(Fog fog, Vector3 camera, Vector3 player, Color mist, float end, float drift)
    {
        float start = Vector3.Distance(camera, player) + Clearance + drift;
        (fog.IsEnabled, fog.Mode, fog.Color) = (true, FogMode.Linear, mist);
        (fog.Start, fog.End) = (start, MathF.Max(end, start + 1));
    }

    public void TurnGaze(CameraFollow camera, float degreesASecond)
    {
        if (Pitch > 0)
            (camera.YTarget, camera.ZoomSpeedYDivider) = (Pitch, camera.ZoomSpeed / degreesASecond);
    }
}
