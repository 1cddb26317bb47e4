namespace ORV.Common.Views.IslandMap;

/// <summary>Scales a thing on the map against the zoom, so that a pixel of its sprites is always one unit of a canvas.</summary>
public class KeepsScreenSize : Component
{
    private const float SpritePixelsPerUnit = 100;

    protected override void Started() => LateUpdate();

    protected override void LateUpdate()
    {
        var camera = World.Rendering.MainCamera;
        if (!camera.Exists())
            return;

        var room = World.ScreenSize / Canvas.ReferenceSize;
        float canvasUnit = MathF.Min(room.X, room.Y) * 2 * camera.OrthographicSize / World.ScreenSize.Y;
        var scale = new Vector3(canvasUnit * SpritePixelsPerUnit / (Transform.Parent?.WorldScale.X ?? 1));
        if (Transform.LocalScale != scale)
            Transform.LocalScale = scale;
    }
}
