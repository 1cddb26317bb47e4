namespace SceneEngine;

/// <summary>Shows the widgets below it over the game; the outermost one covers the screen and scales with it.</summary>
public sealed class Canvas : WidgetComponent
{
    public static readonly Vector2 ReferenceSize = new(1920, 1080);

    private bool _coversScreen;

    /// <summary>Higher orders lie in front. A nested canvas with order 0 keeps its place in the hierarchy.</summary>
    public int Order { get; set; }

    public bool IsRoot => Transform.Parent?.GetComponentInParent<Canvas>() is null;

    /// <summary>Screen pixels for one canvas unit: the reference size always fits; other shapes of screen add room.</summary>
    public float ScaleFactor =>
        MathF.Max(0.01f, MathF.Min(World.ScreenSize.X / ReferenceSize.X, World.ScreenSize.Y / ReferenceSize.Y));

    /// <summary>True if it is sorted among the canvases and not drawn as part of the one around it.</summary>
    internal bool StandsAlone => _coversScreen || Order != 0;

    internal bool IsPartOf(Canvas drawn) => this == drawn || (IsEnabled && !StandsAlone);

    internal void FitToScreen()
    {
        bool isRoot = IsRoot;
        if (isRoot || _coversScreen)
            RectTransform.Cover(isRoot ? World.ScreenSize : null, isRoot ? ScaleFactor : 1);

        _coversScreen = isRoot;
    }

    protected override void Enabled()
    {
        FitToScreen();
        World.Widgets.Add(this);
    }

    protected override void Disabled() => World.Widgets.Remove(this);
}
