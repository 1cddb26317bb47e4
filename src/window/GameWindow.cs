using System.Diagnostics;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>
/// Opens a window on a world: runs its frames by the wall clock, shows and plays it, and passes on what the player does.
/// </summary>
public sealed class GameWindow : IDisposable, IPhotographer
{
    private const int UsualFrameRate = 60;
    private const int FramesBetweenReleases = 30;

    private readonly World _world;
    private readonly WindowSettings _settings;
    private readonly TextureCache _textures = new();
    private readonly ScenePainter _scene;
    private readonly WidgetRenderer _widgets;
    private readonly DesktopInput _input;
    private readonly Speaker _speaker;
    private long? _lastFrame;
    private bool _hadFocus;

    /// <exception cref="PlatformNotSupportedException">There is no display.</exception>
    public GameWindow(World world, WindowSettings? settings = null)
    {
        _world = world;
        _settings = settings ?? new WindowSettings();
        Open(_settings);
        _scene = new ScenePainter(world.Rendering, _textures);
        _widgets = new WidgetRenderer(_textures);
        _input = new DesktopInput(world);
        _speaker = new Speaker(world);
        FollowWindow();
        world.Presenting += PaintIfSeen;
        world.Rendering.Photographer = this;
    }

    /// <summary>The pictures, meshes and shaders that it keeps on the graphics card.</summary>
    public int ResourceCount => _textures.Count + _scene.ResourceCount;

    /// <summary>Runs frames until the player closes the window or the game quits.</summary>
    public void Run()
    {
        while (!_world.Application.IsQuitting)
            RunFrame();
    }

    /// <summary>One frame; it lasts as long as the wall clock says, unless <paramref name="seconds"/> says otherwise.</summary>
    public void RunFrame(float? seconds = null)
    {
        long now = Stopwatch.GetTimestamp();
        float passed = (float)Stopwatch.GetElapsedTime(_lastFrame ?? now, now).TotalSeconds;
        _lastFrame = now;

        FollowWindow();
        _input.Poll();
        _world.Step(seconds ?? passed);
        _speaker.Update();
        if (_world.Clock.Frame % FramesBetweenReleases == 0)
            ReleaseUnused();

        if (_world.Application.IsPaused)
            Raylib.PollInputEvents();
        else
            Raylib.EndDrawing();
        if (Raylib.WindowShouldClose())
            _world.Application.Quit();
        WaitOutFrame(now);
    }

    /// <summary>A picture of all that the window shows.</summary>
    public Texture CaptureScreen()
    {
        Paint();
        return ReadScreen();
    }

    public void SavePicture(string pngPath) => File.WriteAllBytes(pngPath, CaptureScreen().EncodePng());

    public void Dispose()
    {
        _world.Presenting -= PaintIfSeen;
        _world.Rendering.Photographer = null;
        _speaker.Dispose();
        _input.Dispose();
        _widgets.Dispose();
        _scene.Dispose();
        _textures.Dispose();
        Raylib.CloseWindow();
    }

    void IPhotographer.Photograph(Camera camera, Texture target) => _scene.Photograph(camera, target);

    internal static unsafe Texture ReadScreen()
    {
        var image = Raylib.LoadImageFromScreen();
        var picture = new Texture(image.Width, image.Height) { Name = "Screen" };
        var rows = new ReadOnlySpan<Color32>(image.Data, image.Width * image.Height);
        for (int y = 0; y < image.Height; y++)
            rows.Slice(y * image.Width, image.Width).CopyTo(picture.Pixels[((image.Height - 1 - y) * image.Width)..]);
        Raylib.UnloadImage(image);
        return picture;
    }

    private static void Open(WindowSettings settings)
    {
        if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")))
            throw new PlatformNotSupportedException("There is no display to open the window on.");

        NativeLog.Listen();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow);
        if (settings.SmoothsEdges)
            Raylib.SetConfigFlags(ConfigFlags.Msaa4xHint);
        NativeLog.ExitIfNoWindowComes(() => Raylib.InitWindow(settings.Width, settings.Height, settings.Title));
        Raylib.SetWindowMinSize(Math.Min(640, settings.Width), Math.Min(360, settings.Height));
        Raylib.SetExitKey(KeyboardKey.Null);
    }

    private void FollowWindow()
    {
        if (Raylib.GetScreenWidth() > 0 && Raylib.GetScreenHeight() > 0)
            _world.ScreenSize = new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        _world.Application.SetPaused(Raylib.IsWindowMinimized());

        // On a bare virtual screen nobody ever hands out the focus; what never had it has not lost it.
        _hadFocus |= Raylib.IsWindowFocused();
        _world.Application.SetFocus(!_hadFocus || Raylib.IsWindowFocused());
    }

    private void PaintIfSeen()
    {
        if (_settings.PaintsEachFrame && !_world.Application.IsPaused)
            Paint();
    }

    private void Paint()
    {
        Raylib.BeginDrawing();
        _scene.PaintAll();
        _widgets.Draw(_world.Widgets.Draw(), _world.ScreenSize);
        Rlgl.DrawRenderBatchActive();
    }

    private void ReleaseUnused()
    {
        _speaker.ReleaseUnused();
        _scene.ReleaseUnused();
        _textures.ReleaseUnused();
    }

    private void WaitOutFrame(long began)
    {
        int rate = _world.Application.TargetFrameRate > 0 ? _world.Application.TargetFrameRate : UsualFrameRate;
        double left = 1.0 / rate - Stopwatch.GetElapsedTime(began).TotalSeconds;
        if (_settings.LimitsFrameRate && left > 0)
            Raylib.WaitTime(left);
    }
}
