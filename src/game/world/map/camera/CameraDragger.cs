namespace ORV.Common.Views.IslandMap;

/// <summary>Pans, zooms and coasts the camera that looks down on the island map, and keeps it over the picture.</summary>
/// <remarks>
/// Below zoom 1 the world shrinks instead of the view growing: each zoom level draws the map smaller, from coarser tiles.
/// </remarks>
public class CameraDragger : Component
{
    private const float Friction = 2;

    public PointerInputController InputController = null!;
    public Camera Camera = null!;

    /// <summary>The map at zoom level 0, in world x and z.</summary>
    public Rect Bounds;
    public float CameraSpeed = 1;

    /// <summary>Larger is closer; at 1 the screen is two map units high.</summary>
    public float CurrentZoom = 1;
    public float MinZoom = 1;
    public float MaxZoom = 2;

    /// <summary>In pixels a frame.</summary>
    public float MaxFlingDistance = 50;
    public float FlingSpeed = 0.125f;

    private bool _freezeMovement;
    private int _zoomLevel;
    private Vector3 _nextMovement;
    private float _nextZoom;
    private Vector3 _flingForce;

    // Set while a wide window holds the camera closer than it was asked to be.
    private (float Wanted, float Held)? _squeeze;

    /// <summary>The size in the world of one map unit.</summary>
    public float MapScale => 1f / (GetZoomLevel() + 1);

    /// <summary>A wide window must not see beyond the map, whatever shape it is dragged to.</summary>
    internal float LowestZoom => MathF.Max(MinZoom, 2 * Camera.Aspect / Bounds.Width);

    private float WorldUnitsPerPixel => 2 * Camera.OrthographicSize / World.ScreenSize.Y;

    public int GetZoomLevel() => Maths.CeilToInt(1 / CurrentZoom) - 1;

    /// <summary>One frame of gestures and coasting; a frozen camera only forgets its speed.</summary>
    public void UpdateCamera(bool freeze)
    {
        _freezeMovement = freeze;
        InputController.EvaluateInput();
        if (freeze)
            StopFlinging();

        ApplyCameraZoom();
        float seconds = World.Clock.DeltaTime;
        MoveTo(Camera.Transform.Position + _nextMovement - _flingForce * seconds * CameraSpeed);
        _flingForce = Maths.Lerp(_flingForce, Vector3.Zero, Friction * seconds);
        _nextMovement = Vector3.Zero;
    }

    /// <summary>Goes a share of the way to a zoom.</summary>
    public void ZoomTo(float zoom, float amount)
    {
        CurrentZoom = Maths.Lerp(CurrentZoom, zoom, amount);
        ApplyCameraZoom();
    }

    /// <summary>Goes a share of the way to having a point of the world in the middle of the screen.</summary>
    public void LookAt(Vector3 point, float amount)
    {
        var position = Camera.Transform.Position;
        MoveTo(Maths.Lerp(position, point with { Y = position.Y }, amount));
    }

    public Vector3 ClampToBounds(Vector3 point)
    {
        var halfView = new Vector2(Camera.Aspect, 1) * Camera.OrthographicSize;
        var (min, max) = (Bounds.Min * MapScale + halfView, Bounds.Max * MapScale - halfView);
        return new Vector3(Maths.Clamp(point.X, min.X, max.X), point.Y, Maths.Clamp(point.Z, min.Y, max.Y));
    }

    public void StopFlinging() => _flingForce = Vector3.Zero;

    protected override void Created()
    {
        ApplyCameraZoom();
        InputController.OnJustPressed += OnPressed;
        InputController.OnPanning += OnPanning;
        InputController.OnPinching += OnPinching;
        InputController.OnFlinging += OnFlinging;
    }

    protected override void Destroyed()
    {
        InputController.OnJustPressed -= OnPressed;
        InputController.OnPanning -= OnPanning;
        InputController.OnPinching -= OnPinching;
        InputController.OnFlinging -= OnFlinging;
    }

    private static Vector3 OnMap(Vector2 onScreen) => new(onScreen.X, 0, onScreen.Y);

    private void OnPressed(Vector2 position) => StopFlinging();

    private void OnPanning(Vector2 lastPosition, Vector2 position, Vector2 delta)
    {
        if (!_freezeMovement)
            _nextMovement = OnMap(-delta) * WorldUnitsPerPixel * CameraSpeed;
    }

    /// <summary>The place between the fingers stays where it is.</summary>
    private void OnPinching(float factor, Vector2 center)
    {
        StopFlinging();
        if (_freezeMovement)
            return;

        _nextZoom = LimitZoom(CurrentZoom * factor);
        _nextMovement = OnMap(center - World.ScreenSize / 2) * WorldUnitsPerPixel * (1 - CurrentZoom / _nextZoom);
    }

    /// <summary>The map goes on as fast as the finger went, at any zoom and in a window of any size.</summary>
    private void OnFlinging(Vector2 force)
    {
        var limited = force.Normalized * MathF.Min(force.Length(), MaxFlingDistance);
        _flingForce = OnMap(limited) * FlingSpeed * Camera.OrthographicSize * Canvas.ReferenceSize.Y / World.ScreenSize.Y;
    }

    private void ApplyCameraZoom()
    {
        float wanted = _nextZoom != 0 ? _nextZoom
            : _squeeze is { } squeeze && squeeze.Held == CurrentZoom ? squeeze.Wanted
            : CurrentZoom;
        CurrentZoom = LimitZoom(wanted);
        _squeeze = CurrentZoom > wanted ? (wanted, CurrentZoom) : null;
        _nextZoom = 0;
        if (_zoomLevel != GetZoomLevel())
        {
            float rescale = MapScale * (_zoomLevel + 1);
            Camera.Transform.Position *= new Vector3(rescale, 1, rescale);
            _nextMovement *= rescale;
            _zoomLevel = GetZoomLevel();
        }

        Camera.OrthographicSize = MapScale / CurrentZoom;
    }

    private float LimitZoom(float zoom) => MathF.Max(LowestZoom, MathF.Min(zoom, MaxZoom));

    private void MoveTo(Vector3 position) => Camera.Transform.Position = ClampToBounds(position);
}
