/*
 * Paints each picture from the cameras that are switched on. PaintAll sorts them, drops those
 * whose work would not be seen, and sends the rest through TryPaint, which switches off a camera
 * that throws. Paint fills a render list, draws the sun's shadow map if a shader reads it, and
 * then draws the list into the camera's target or the window. When edges are filtered, the
 * filter's picture takes the window's place until Show, so code here must bind through BindWindow.
 */
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>Draws what the cameras of a world see: first the shadow map of each, then its picture.</summary>
internal sealed class ScenePainter : IDisposable
{
    private const string CasterShaderPath = "shaders/shadow_caster";
    private const int ShadowMapSize = 1024;

    private readonly Rendering _rendering;
    private readonly TextureCache _textures;
    private readonly BatchPainter _batches;
    private readonly RenderList _view;
    /// <summary>
    /// A list of its own, because casters are drawn while the camera's view still waits in the
    /// other one.
    /// </summary>
    private readonly RenderList _casters;
    private readonly List<Camera> _cameras = [];
    private readonly bool _filtersEdges;
    private readonly Texture _shadowMap = new(ShadowMapSize, ShadowMapSize) { Name = "Shadow map" };

    /// <summary>Made for the first scene: the start does without.</summary>
    private EdgeFilter? _edges;

    /// <summary>Whether the current picture of the window passes through the filter.</summary>
    private bool _isFiltered;

    public ScenePainter(Rendering rendering, TextureCache textures, bool filtersEdges)
    {
        _rendering = rendering;
        _textures = textures;
        _batches = new BatchPainter(rendering, textures);
        _view = new RenderList(rendering);
        _casters = new RenderList(rendering);
        _filtersEdges = filtersEdges;
    }

    public void PaintAll()
    {
        SortCameras();
        DropCamerasPaintedOver();
        if (_rendering.IsCovered)
            _cameras.RemoveAll(static camera => !camera.Target.Exists());

        // Flat pictures bring edges of their own, and lettering that must stay crisp; the start screen has no scene at all.
        _isFiltered = _filtersEdges && _rendering.Renderers.Count > 0
            && _cameras.Exists(camera => !camera.Target.Exists() && !camera.IsOrthographic);
        if (_isFiltered)
            (_edges ??= new EdgeFilter()).Bind();
        bool isWindowCleared = false;
        foreach (var camera in _cameras)
        {
            bool paintsWindow = !camera.Target.Exists();
            // The first camera in the window may clear nothing itself, and would otherwise draw
            // over the last picture's remains.
            if (paintsWindow && !isWindowCleared && camera.Clear == CameraClear.Nothing)
                Clear(Color.Black);
            // TryPaint has to stand first: behind paintsWindow it would be skipped for cameras
            // with a target. A camera that fails does not count as having cleared the window.
            isWindowCleared |= TryPaint(camera) && paintsWindow;
        }
        if (!isWindowCleared)
            Clear(Color.Black);
        if (_isFiltered)
            _edges!.Show();
        // A later Photograph must bind the real window again, not the filter's picture.
        _isFiltered = false;
    }

    /// <summary>
    /// Unlike PaintAll, this passes exceptions on to the caller and leaves out the calls to
    /// Moments.
    /// </summary>
    public void Photograph(Camera camera, Texture target)
    {
        Paint(camera);
        _textures.ReadBack(target);
    }

    public int ResourceCount => _batches.ResourceCount;

    public void ReleaseUnused() => _batches.ReleaseUnused();

    public void Dispose()
    {
        _batches.Dispose();
        _edges?.Dispose();
    }

    /// <summary>By depth; cameras of equal depth stay in the order in which they were switched on.</summary>
    private void SortCameras()
    {
        _cameras.Clear();
        for (int i = 0; i < _rendering.Cameras.Count; i++)
        {
            var camera = _rendering.Cameras[i];
            int place = _cameras.Count;
            // Only a greater depth is passed, which keeps equals in order: depths 1, 0, 1 become
            // 0, first 1, second 1.
            while (place > 0 && _cameras[place - 1].Depth > camera.Depth)
                place--;
            _cameras.Insert(place, camera);
        }
    }

    /// <summary>Nothing remains of what was drawn into the window before the last camera that clears it.</summary>
    private void DropCamerasPaintedOver()
    {
        bool isCovered = false;
        // Going backwards lets RemoveAt leave the indices still to come untouched. If A and B
        // clear and C does not, C and B stay and A goes. Cameras with a target are neither removed
        // nor counted.
        for (int i = _cameras.Count - 1; i >= 0; i--)
        {
            if (_cameras[i].Target.Exists())
                continue;
            if (isCovered)
                _cameras.RemoveAt(i);
            else
                isCovered = _cameras[i].Clear != CameraClear.Nothing;
        }
    }

    private bool TryPaint(Camera camera)
    {
        try
        {
            _rendering.Moments.BeginPicture(camera);
            Paint(camera);
            _rendering.Moments.EndPicture(camera);
            return true;
        }
        catch (Exception exception)
        {
            // The exception may have left a shadow map or a target bound, and the next camera's
            // clearing would land there.
            BindWindow();
            camera.DisableAfter(exception);
            return false;
        }
    }

    private void Paint(Camera camera)
    {
        var sun = FindSun();
        // Must come first: ReadsShadows looks through these batches, and PaintShadows needs their
        // bounds.
        _view.FillWithViewOf(camera);
        var frame = new FrameUniforms(camera, sun);
        uint shadowMap = 0;
        if (_batches.ReadsShadows(_view))
        {
            // Also where nothing casts any: without the map, a driver that draws in software would compile each shader anew.
            var map = _textures.GetFrameBuffer(_shadowMap);
            shadowMap = _textures.Get(_shadowMap).Id;
            if (sun.Exists() && sun.CastsShadows)
                PaintShadows(camera, sun, map, ref frame);
        }

        // Binding waits until here because PaintShadows binds the shadow map.
        if (camera.Target.Exists())
        {
            _textures.GetFrameBuffer(camera.Target).Bind();
        }
        else
        {
            BindWindow();
            Rlgl.Viewport(0, 0, (int)camera.PixelSize.X, (int)camera.PixelSize.Y);
        }
        if (camera.Clear == CameraClear.Nothing)
            ClearDepth();
        else
            Clear(Weighted(camera.BackgroundColor));

        _batches.Paint(_view, frame, shadowMap);
        _view.Clear();
        BindWindow();
    }

    private void BindWindow()
    {
        if (_isFiltered)
            _edges!.Bind();
        else
            FrameBuffer.BindWindow();
    }

    private void PaintShadows(Camera camera, Light sun, FrameBuffer map, ref FrameUniforms frame)
    {
        var shader = _rendering.GetPlainMaterial(CasterShaderPath).Shader;
        // Leaving here keeps the shadow strength in the frame at 0.
        if (!shader.Exists() || _view.Bounds is not { } shown
            || ShadowView.Fit(camera, shown, sun.Transform.Forward, ShadowMapSize) is not { } view)
        {
            return;
        }

        frame.SetShadows(view, sun.ShadowStrength);
        // A copy, so that the sun's projection does not replace the camera's, which the caller
        // still needs.
        var fromSun = frame;
        fromSun.SetProjection(view.Projection);
        _casters.FillWithShadowCasters(camera, view, shader);
        map.Bind();
        Clear(Color.Clear);
        // The map is being drawn into, so it is not handed over for reading.
        _batches.Paint(_casters, fromSun, shadowMap: 0);
        _casters.Clear();
    }

    private Light? FindSun()
    {
        Light? strongest = null;
        foreach (var light in _rendering.Lights)
        {
            // The comparison starts from 0, so a sun without intensity is not chosen, and among
            // equals the first wins.
            if (light.Kind == LightKind.Sun && light.Intensity > (strongest?.Intensity ?? 0))
                strongest = light;
        }
        return strongest;
    }

    /// <summary>In a camera's picture, colours are multiplied with their opacity.</summary>
    private static Color Weighted(Color color) => new(color.R * color.A, color.G * color.A, color.B * color.A, color.A);

    private static void Clear(Color32 color)
    {
        Rlgl.ClearColor(color.R, color.G, color.B, color.A);
        Rlgl.ClearScreenBuffers();
    }

    private static void ClearDepth()
    {
        // ClearScreenBuffers wipes colour and depth together, so colour is locked meanwhile.
        // Unless it is unlocked again, later drawing would leave no colour.
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }
}
