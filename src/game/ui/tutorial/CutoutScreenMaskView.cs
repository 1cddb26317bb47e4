namespace ORV.Views;

/// <summary>The hole in the tutorial's mask, which closes in on a widget and follows it; its children are the dark.</summary>
[Order(TutorialPointerView.AfterTheButtons + 1)]
public sealed class CutoutScreenMaskView : WidgetComponent
{
    private const float RestingScale = 1.01f;
    private const float FramesASecond = 60;

    public float StartScale = 10;

    /// <summary>The share of the remaining way that it covers in a sixtieth of a second.</summary>
    public float ScaleSpeed = 0.05f;

    /// <summary>Room on each side of the target, in canvas units.</summary>
    public Vector2 MaskOffset = new(50, 50);

    /// <summary>The same around a popup, whose cross stands out over its corner.</summary>
    public Vector2 PopupOffset = new(32, 44);

    private RectTransform? _followTarget;
    private float _scale = 1;

    public bool IsAnimating => GameObject.ActiveSelf && _scale != 1;

    public void ShowCutoutAnimation(RectTransform target)
    {
        _followTarget = target;
        _scale = StartScale;
        GameObject.SetActive(true);
        UpdateBounds();
    }

    public void Hide() => GameObject.SetActive(false);

    protected override void LateUpdate()
    {
        _scale = Maths.Lerp(1, _scale, MathF.Pow(1 - ScaleSpeed, World.Clock.RealDeltaTime * FramesASecond));
        if (_scale < RestingScale)
            _scale = 1;
        UpdateBounds();
    }

    private void UpdateBounds()
    {
        if (!_followTarget.Exists())
            return;

        // The frame stays within the window, also around a button at its edge.
        var offset = _followTarget.GetComponent<OpenMotion>().Exists() ? PopupOffset : MaskOffset;
        var (framed, margin) = (_followTarget.ScreenRect, offset * Transform.WorldScale.X);
        var (low, high) = (Vector2.Max(framed.Min - margin, default), Vector2.Min(framed.Max + margin, World.ScreenSize));
        RectTransform.Size = (high - low) / Transform.WorldScale.X * _scale;
        RectTransform.Position = new Vector3((low + high) / 2, 0);
    }
}
