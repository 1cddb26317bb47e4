/*
 * Draws one frame of a red plane seen from 10 units above and counts the pixels that are neither
 * pure red nor pure black. The colours are unlit, so a mixed pixel marks a blended edge. xUnit
 * builds a new instance for each case, so each gets its own world and window, and the window is
 * disposed before the world it draws.
 */
namespace SceneEngine.Window.Tests;

/// <summary>Draws a red tile on black from above, as a machine without a graphics card does.</summary>
public sealed class EdgeFilterTests : IDisposable
{
    private readonly World _world = new(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot() });
    private readonly GameWindow _window;

    public EdgeFilterTests() =>
        _window = new GameWindow(_world, new WindowSettings { Width = 200, Height = 200, Edges = EdgeSmoothing.Filter });

    public void Dispose()
    {
        _window.Dispose();
        _world.Dispose();
    }

    [Theory]
    [InlineData(0, false, 0, 4)]
    [InlineData(20, false, 60, 400)]
    [InlineData(20, true, 0, 0)]
    public void OnlySlantingEdgesInDepthAreBlended(float yaw, bool isFlat, int fewestBlended, int mostBlended)
    {
        var camera = new GameObject().AddComponent(new Camera { BackgroundColor = Color.Black, IsOrthographic = isFlat });
        (camera.Transform.Position, camera.Transform.EulerAngles) = (new Vector3(0, 10, 0), new Vector3(90, 0, 0));
        var material = new Material { Shader = _world.Resources.Require<Shader>("shaders/unlit"), Color = Color.Red };
        var tile = new GameObject().AddComponent(new MeshRenderer { Shape = Primitive.Plane, Material = material });
        (tile.Transform.LocalScale, tile.Transform.EulerAngles) = (new Vector3(4), new Vector3(0, yaw, 0));
        _window.RunFrame(0);

        Color32 red = Color.Red, black = Color.Black;
        var seen = _window.CaptureScreen().Pixels.ToArray();

        // With no tile in sight there would be no mixed pixels either, and the flat case would
        // pass on an empty picture.
        Assert.Contains(red, seen);
        Assert.InRange(seen.Count(pixel => pixel != red && pixel != black), fewestBlended, mostBlended);
    }
}
