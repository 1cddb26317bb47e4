using ORV.Controller;
using ORV.Proxy;

namespace ORV.Views;

/// <summary>Shows a moving person or pet, lit from the front and drawn at twice the size, which smooths its edges.</summary>
/// <remarks>The widget frames the figure; what the figure holds and wears may reach out of it.</remarks>
public sealed class LivePortrait : RawImage
{
    private const float Oversampling = 2;
    private const float LongestSide = 3072;

    /// <summary>Far from anything that the game's cameras see.</summary>
    private static readonly Vector3 Backstage = new(0, -1000, -1000);

    /// <summary>Plays the player where there is no figure, as on the island map.</summary>
    public GameObject? StandIn;

    /// <summary>Is switched on when there is somebody to see: what celebrates a person needs one, and so does a shadow.</summary>
    public GameObject? Glory;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly GameObjectLookupService _gameObjectLookupService = null!;

    private GameObject? _ownFigure;

    /// <summary>A person who is still being put together; once seen, they change their clothes in the open.</summary>
    private CharacterCustomizationController? _undressed;

    /// <summary>The camera on the figure that is shown.</summary>
    public ProfileCameraProxy? Proxy { get => field.OrNull(); private set; }

    /// <summary>The picture to draw into, for the size that the widget has on the screen now.</summary>
    public Texture Target
    {
        get
        {
            var scale = World.ScreenSize / Canvas.ReferenceSize;
            var size = Vector2.Round(Widen(RectTransform.Rect).Size * MathF.Min(scale.X, scale.Y)) * Oversampling;
            size = Vector2.Max(size, Vector2.One);
            size = Vector2.Round(size * MathF.Min(1, LongestSide / MathF.Max(size.X, size.Y)));
            if (!Texture.Exists())
                Texture = new Texture((int)size.X, (int)size.Y) { Name = Name };
            else if (Texture.Size != size)
                Texture.Resize((int)size.X, (int)size.Y);
            return Texture;
        }
    }

    public void ShowPlayer(bool playVictoryAnimation = false)
    {
        var player = _gameObjectLookupService.GetPlayer();
        if (player?.GetComponentInChildren<CharacterCustomizationController>() is { IsActiveAndEnabled: true })
            Show(player, playVictoryAnimation);
        else
            ShowCopyOf(StandIn, playVictoryAnimation);
    }

    /// <summary>Shows a figure that stands in the world; none leaves the picture empty.</summary>
    public void Show(GameObject? figure, bool playVictoryAnimation = false)
    {
        Clear();
        if (!figure.Exists())
            return;

        Proxy = ProfileCameraProxy.Of(figure);
        Proxy.Init(Target, figure, playVictoryAnimation);
        _undressed = figure.GetComponentInChildren<CharacterCustomizationController>();
    }

    /// <summary>Shows a figure that is made for this picture and goes with it.</summary>
    public void ShowCopyOf(GameObject? template, bool playVictoryAnimation = false)
    {
        var figure = template.Exists() ? _instantiationService.InstantiatePrefab(template, Backstage) : null;
        Show(figure, playVictoryAnimation);
        _ownFigure = figure;
    }

    /// <summary>Switches the camera off and puts the figure at ease, unless another picture has taken it over.</summary>
    public void Clear()
    {
        if (Proxy is { } proxy && ReferenceEquals(proxy.ProfileCamera.Target, Texture))
        {
            proxy.ExitCombatStance();
            proxy.DisableCamera();
        }

        _ownFigure.OrNull()?.Destroy();
        Texture.OrNull()?.Destroy();
        Glory.OrNull()?.SetActive(false);
        (Proxy, _ownFigure, _undressed, Texture) = (null, null, null, null);
    }

    private static Rect Widen(Rect frame)
    {
        var size = frame.Size * ProfileCameraProxy.Overhang;
        return new Rect(frame.Center - size / 2, size);
    }

    /// <summary>On whole pixels of the screen, each of which takes the mean of four; elsewhere it takes one of them.</summary>
    protected override void Paint(WidgetPainter painter)
    {
        if (!Texture.Exists() || _undressed.Exists())
            return;

        var (widget, onScreen) = (Widen(RectTransform.Rect), Widen(RectTransform.ScreenRect));
        var unitsPerPixel = widget.Size / onScreen.Size;
        var corner = widget.Min + (Vector2.Round(onScreen.Min) - onScreen.Min) * unitsPerPixel;
        painter.DrawRect(Texture, new Rect(corner, Vector2.Round(onScreen.Size) * unitsPerPixel), UvRect, Color);
    }

    /// <summary>Takes the camera back when a popup that had borrowed it is done with it.</summary>
    protected override void LateUpdate()
    {
        if (_undressed is { IsComplete: true })
            _undressed = null;
        if (Proxy.Exists() && !_undressed.Exists())
            Glory.OrNull()?.SetActive(true);
        if (Proxy is { ProfileCamera.IsEnabled: false } proxy)
            proxy.Init(Target, proxy.Transform.Parent!.GameObject, playVictoryAnimation: false);
    }

    protected override void Destroyed()
    {
        Clear();
        base.Destroyed();
    }
}
