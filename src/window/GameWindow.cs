using System.Diagnostics;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>
/// Opens a window on a world: runs its frames by the wall clock, shows and plays it, and passes on what the player does.
/// </summary>
public sealed class GameWindow : IDisposable, IPhotographer
{
    private const int FramesBetweenReleases = 30;

    /// <summary>From one picture of a loading screen to the next, if they are drawn in software.</summary>
    internal static readonly TimeSpan CoverPause = TimeSpan.FromMilliseconds(200);

    private readonly World _world;
    private readonly WindowSettings _settings;
    private readonly TextureCache _textures = new();
    private readonly ScenePainter _scene;
    private readonly WidgetRenderer _widgets;
    private readonly DesktopInput _input;
    private readonly Speaker _speaker;
    private readonly MouseCursor _cursor;
    private readonly ShownWidgets _lastCover = new();
    private readonly LoadPacer _pacer = new();
    private long _pictureBegan;
    private long _lastCoverDrawn;
    private bool _hasPainted;
    private int _lastRelease;
    private bool _hadFocus;

    /// <exception cref="PlatformNotSupportedException">There is no display.</exception>
    public GameWindow(World world, WindowSettings? settings = null)
    {
        _world = world;
        _settings = settings ?? new WindowSettings();
        if (!Raylib.IsWindowReady())
            Open(_settings);
        if (_settings.Icon is { } icon && !OperatingSystem.IsMacOS())
            SetIcon(world.Resources.Require<Texture>(icon));
        _scene = new ScenePainter(world.Rendering, _textures, _settings.Edges == EdgeSmoothing.Filter);
        _widgets = new WidgetRenderer(_textures);
        _input = new DesktopInput(world);
        _cursor = new MouseCursor(world, _settings.Cursors);
        _speaker = new Speaker(world);
        FollowWindow();
        world.Presenting += PaintAfterLastStep;
        world.Application.TextCopied += Raylib.SetClipboardText;
        world.Rendering.Photographer = this;
        world.Rendering.GraphicsMemory = GraphicsMemory.Find();
    }

    /// <summary>The pictures, meshes and shaders that it keeps on the graphics card.</summary>
    public int ResourceCount => _textures.Count + _scene.ResourceCount;

    /// <summary>Opens it before there is a world to show: the driver takes as long as the world does to be made.</summary>
    /// <exception cref="PlatformNotSupportedException">There is no display.</exception>
    public static void Open(WindowSettings settings)
    {
        Desktop.RequireDisplay();
        NativeLog.Listen();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HighDpiWindow);
        if (settings.LimitsFrameRate)
            Raylib.SetConfigFlags(ConfigFlags.VSyncHint);
        if (settings.Edges == EdgeSmoothing.Samples)
            Raylib.SetConfigFlags(ConfigFlags.Msaa4xHint);
        NativeLog.ExitIfNoWindowComes(() => Raylib.InitWindow(settings.Width, settings.Height, settings.Title));
        if (OperatingSystem.IsWindows() && IsTooLarge())
            Raylib.MaximizeWindow();
        Raylib.SetWindowMinSize(Math.Min(640, settings.Width), Math.Min(360, settings.Height));
        Raylib.SetExitKey(KeyboardKey.Null);

        // The mouse is read in the system's own units, and turned into pixels in one place.
        Raylib.SetMouseScale(1, 1);

        Color32 first = settings.FirstColor;
        Raylib.BeginDrawing();
        Raylib.ClearBackground(new Raylib_cs.Color(first.R, first.G, first.B));
        SoftwareDriver.StartPainting();
        Raylib.EndDrawing();
    }

    /// <summary>Runs even steps by the wall clock, a picture after those that are due, until the game quits.</summary>
    public void Run()
    {
        var pacer = new StepPacer();
        long lastLook = Stopwatch.GetTimestamp(), lastPicture = lastLook;
        while (!_world.Application.IsQuitting)
        {
            long now = Stopwatch.GetTimestamp();
            int steps = pacer.TakeSteps(Stopwatch.GetElapsedTime(lastLook, now).TotalSeconds);
            lastLook = now;
            if (steps == 0)
            {
                Raylib.WaitTime(pacer.Idle);
                continue;
            }

            steps = Math.Min(steps * _world.Application.Pace, StepPacer.MostStepsAPicture);
            _world.Clock.PictureSeconds = (float)Stopwatch.GetElapsedTime(lastPicture, now).TotalSeconds;
            lastPicture = now;
            RunPicture(steps, StepPacer.StepSeconds);
            KeepToTargetRate(now);
        }

        FinishUnseen();
    }

    /// <summary>One step of that length and its picture, at once.</summary>
    public void RunFrame(float seconds) => RunPicture(steps: 1, seconds);

    /// <summary>A picture of all that the window shows.</summary>
    public Texture CaptureScreen()
    {
        Paint(showsCursor: false);
        return ReadScreen();
    }

    public void SavePicture(string pngPath) => File.WriteAllBytes(pngPath, CaptureScreen().EncodePng());

    public void Dispose()
    {
        _world.Presenting -= PaintAfterLastStep;
        _world.Application.TextCopied -= Raylib.SetClipboardText;
        _world.Rendering.Photographer = null;
        _speaker.Dispose();
        _input.Dispose();
        _widgets.Dispose();
        _scene.Dispose();
        _textures.Dispose();
        SoftwareDriver.ReleaseFences();
        Desktop.HoldGamepadLibrary();
        Raylib.CloseWindow();
    }

    private bool IsCovered => _world.Rendering.IsCovered || _world.Rendering.HoldsPicture;

    private bool IsStill => _world.Application.IsPaused || _world.Rendering.HoldsPicture;

    void IPhotographer.Photograph(Camera camera, Texture target) => _scene.Photograph(camera, target);

    void IPhotographer.PrepareLayers(ReadOnlySpan<Texture> layers) => _textures.PrepareStack(layers);

    string? IPhotographer.Compile(Shader shader)
    {
        List<string> complaints = [];
        void Note(LogEntry entry) => complaints.Add(entry.Message);

        Log.Written += Note;
        new GpuProgram(shader, defines: "").Dispose();
        Log.Written -= Note;
        return complaints.Find(complaint => complaint.Contains("error:")) ?? complaints.FirstOrDefault();
    }

    internal static unsafe Texture ReadScreen()
    {
        var image = Desktop.HasGraphicsCard ? Raylib.LoadImageFromScreen() : FrameBuffer.ReadWindowResolved();
        var picture = new Texture(image.Width, image.Height) { Name = "Screen" };
        var rows = new ReadOnlySpan<Color32>(image.Data, image.Width * image.Height);
        for (int y = 0; y < image.Height; y++)
            rows.Slice(y * image.Width, image.Width).CopyTo(picture.Pixels[((image.Height - 1 - y) * image.Width)..]);
        Raylib.UnloadImage(image);
        return picture;
    }

    /// <summary>Windows enlarges the window by the display's scale, past the screen on many laptops.</summary>
    private static bool IsTooLarge()
    {
        const float BarsHeight = 80;
        int monitor = Raylib.GetCurrentMonitor();
        return Raylib.GetRenderWidth() > Raylib.GetMonitorWidth(monitor)
            || Raylib.GetRenderHeight() + BarsHeight * Desktop.Scale > Raylib.GetMonitorHeight(monitor);
    }

    private static unsafe void SetIcon(Texture icon)
    {
        var rows = new Color32[icon.Width * icon.Height];
        for (int y = 0; y < icon.Height; y++)
            icon.Pixels.Slice(y * icon.Width, icon.Width).CopyTo(rows.AsSpan((icon.Height - 1 - y) * icon.Width));
        fixed (Color32* data = rows)
        {
            Raylib.SetWindowIcon(new Raylib_cs.Image
            {
                Data = data,
                Width = icon.Width,
                Height = icon.Height,
                Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            });
        }
    }

    private void FinishUnseen()
    {
        _world.Presenting -= PaintAfterLastStep;
        while (_world.Application.LastWork?.Invoke() == true)
        {
            Raylib.SetWindowState(ConfigFlags.HiddenWindow);
            Raylib.SetMasterVolume(0);
            Raylib.PollInputEvents();
            _world.Step(StepPacer.StepSeconds);
            Raylib.WaitTime(StepPacer.StepSeconds);
        }
    }

    private void RunPicture(int steps, float seconds)
    {
        _pictureBegan = Stopwatch.GetTimestamp();
        _hasPainted = false;
        _world.Meter?.BeginPicture();
        FollowWindow();
        _input.Poll();
        _pacer.BeginPicture(steps);
        while (_pacer.HasStepsLeft)
            _world.Step(seconds);
        while (_pacer.IsHurrying)
        {
            if (_pacer.WaitsForOthers)
                Thread.Sleep(1);
            long began = Stopwatch.GetTimestamp();
            _world.Step(_world.Rendering.HoldsPicture ? StepPacer.StepSeconds : 0);
            _pacer.NoteHurriedStep(Stopwatch.GetElapsedTime(began));
        }

        _speaker.Update();
        _cursor.Update();
        if (_world.Clock.Frame - _lastRelease >= FramesBetweenReleases)
            ReleaseUnused();
        FollowCover();

        if (_hasPainted)
            Raylib.EndDrawing();
        else
            Raylib.PollInputEvents();

        // A graphics card draws beside the game, and what is waited for here is the display.
        if (!Desktop.HasGraphicsCard)
            _world.Meter?.Lap("drawing", FramePart.Drawing);
        _world.Meter?.EndPicture();
        if (Raylib.WindowShouldClose())
            Close();
    }

    /// <summary>The task bar also closes a window that is minimised, and what the game then asks has to be seen.</summary>
    private void Close()
    {
        _world.Application.CloseWindow();
        if (!_world.Application.IsQuitting && Raylib.IsWindowMinimized())
            Raylib.RestoreWindow();
    }

    private void FollowWindow()
    {
        if (Raylib.GetRenderWidth() > 0 && Raylib.GetRenderHeight() > 0)
            _world.ScreenSize = new Vector2(Raylib.GetRenderWidth() - _world.SideRoom, Raylib.GetRenderHeight());
        _world.Application.SetPaused(Raylib.IsWindowMinimized());

        // On a bare virtual screen nobody ever hands out the focus; what never had it has not lost it.
        _hadFocus |= Raylib.IsWindowFocused();
        _world.Application.SetFocus(!_hadFocus || Raylib.IsWindowFocused());
    }

    private void PaintAfterLastStep()
    {
        // The end of the game does not wait for steps to be made up for.
        var spent = _world.Application.IsQuitting ? LoadPacer.Budget : Stopwatch.GetElapsedTime(_pictureBegan);
        if (!_pacer.IsPictureDue(spent, IsCovered))
            return;

        if (!_settings.PaintsEachFrame || IsStill || IsShownAlready())
            return;
        Paint(showsCursor: true);
        _hasPainted = true;
    }

    /// <summary>
    /// Whether a loading screen has not changed since the last picture, or only just been drawn. In software, the load waits for
    /// each picture.
    /// </summary>
    private bool IsShownAlready()
    {
        if (!_world.Rendering.IsCovered || Desktop.HasGraphicsCard)
        {
            _lastCover.Forget();
            _lastCoverDrawn = 0;
            return false;
        }
        if (Stopwatch.GetElapsedTime(_lastCoverDrawn) < CoverPause || _lastCover.IsLike(_world.Widgets.Draw()))
            return true;
        _lastCoverDrawn = Stopwatch.GetTimestamp();
        return false;
    }

    private void Paint(bool showsCursor)
    {
        Raylib.BeginDrawing();
        _scene.PaintAll();
        var widgets = _world.Widgets.Draw();
        if (showsCursor)
            _cursor.Paint(widgets);
        _widgets.Draw(widgets, _world.WindowSize);
        foreach (var batch in widgets.Batches)
            _world.Meter?.CountDrawCall(batch.Count / 3);
        Rlgl.DrawRenderBatchActive();
        SoftwareDriver.StartPainting();
    }

    private void ReleaseUnused()
    {
        _lastRelease = _world.Clock.Frame;
        _speaker.ReleaseUnused();
        _scene.ReleaseUnused();
        _textures.ReleaseUnused();
    }

    /// <summary>
    /// Once a load is over and what it shows has been drawn, still below its loading screen. Before, it would only have to ask
    /// for the same memory again, which took a quarter of its time.
    /// </summary>
    private void FollowCover()
    {
        if (!_pacer.EndPicture(IsCovered, _hasPainted))
            return;

        ReleaseUnused();
        Desktop.ReturnFreeMemory();
    }

    /// <summary>A target below the rate of the steps spares pictures, never steps.</summary>
    private void KeepToTargetRate(long began)
    {
        int rate = _world.Application.TargetFrameRate;
        if (!_settings.LimitsFrameRate || rate <= 0 || rate * StepPacer.StepSeconds >= 1)
            return;

        double left = 1.0 / rate - Stopwatch.GetElapsedTime(began).TotalSeconds;
        if (left > 0)
            Raylib.WaitTime(left);
    }
}
