/*
 * Checks that a camera turns world points into pixels and back again, picks the main camera by its
 * tag, and renders without a window. Each projection case sends one pair of points through three
 * conversions, which must agree with each other as well as with the given numbers.
 */
namespace SceneEngine.Tests;

public sealed class CameraTests : EngineTest
{
    /// <summary>The camera hangs 10 above the origin and looks down, north at the top, on a screen of 1920 × 1080.</summary>
    [Theory]
    [InlineData(false, 0, 0, 0, 960, 540)]
    [InlineData(false, 10, 0, 0, 1500, 540)]
    [InlineData(false, 0, 5, 5, 960, 1080)]
    [InlineData(true, -5, 0, -5, 420, 0)]
    [InlineData(true, -5, 8, -5, 420, 0)]
    public void ProjectsBothWays(bool isOrthographic, float x, float y, float z, float pixelX, float pixelY)
    {
        var camera = new GameObject().AddComponent(new Camera { IsOrthographic = isOrthographic, FieldOfView = 90 });
        camera.Transform.Position = new Vector3(0, 10, 0);
        camera.Transform.EulerAngles = new Vector3(90, 0, 0);
        // The third screen coordinate is the depth below the camera, 10 - y. At 90 degrees the
        // half height of the view equals the depth, so x = 10 at depth 10 lies 540 pixels right of
        // 960, at 1500. Without perspective 5 units make 540 pixels at either depth.
        var (point, onScreen) = (new Vector3(x, y, z), new Vector3(pixelX, pixelY, 10 - y));

        var ray = camera.ScreenPointToRay(onScreen.XY);

        Near.Equal(onScreen, camera.WorldToScreenPoint(point), 0.01f);
        Near.Equal(point, camera.ScreenToWorldPoint(onScreen));
        Near.Equal(point, ray.GetPoint(Vector3.Distance(ray.Origin, point)));
    }

    [Fact]
    public void TheMainCameraIsTheTaggedOneThatIsOn()
    {
        var stage = new GameObject { Tag = Camera.MainTag }.AddComponent<Camera>();
        var cutScene = new GameObject { Tag = Camera.MainTag }.AddComponent<Camera>();
        new GameObject("Portrait").AddComponent<Camera>();
        // With two tagged cameras on, the one created later wins; the untagged one, though newest,
        // does not count.
        Assert.Same(cutScene, World.Rendering.MainCamera);

        cutScene.IsEnabled = false;
        Assert.Same(stage, World.Rendering.MainCamera);

        stage.GameObject.SetActive(false);
        Assert.Null(World.Rendering.MainCamera);
    }

    [Fact]
    public void WithoutAWindowItsPictureIsWhite()
    {
        var camera = new GameObject().AddComponent(new Camera { Target = new Texture(4, 2), IsEnabled = false });

        camera.Render();

        Assert.Equal(Color.White, camera.Target!.GetPixel(3, 1));
        Assert.Equal(2, camera.Aspect);
    }
}
