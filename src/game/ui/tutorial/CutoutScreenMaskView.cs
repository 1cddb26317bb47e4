namespace ORV.Views;

/// <summary>The hole in the tutorial's mask, which closes in on a widget and follows it; its children are the dark.</summary>
[Order(TutorialPointerView.AfterTheButtons + 1)]
public sealed class CutoutScreenMaskView : WidgetComponent
{
    private const float RestingScale = 1.01f;

    public float StartScale = 10;

    /// <summary>The share of the remaining way that it covers in each frame.</summary>
    public float ScaleSpeed = 0.05f;

    /// <summary>Room on each side of the target, in canvas units.</summary>
    public Vector2 MaskOffset = new(50, 50);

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
        _scale = Maths.Lerp(_scale, 1, ScaleSpeed);
        if (_scale < RestingScale)
            _scale = 1;
        UpdateBounds();
    }

    private void UpdateBounds()
    {
        if (!_followTarget.Exists())
            return;

        var framed = _followTarget.ScreenRect;
        RectTransform.Size = (framed.Size / Transform.WorldScale.X + 2 * MaskOffset) * _scale;
        RectTransform.Position = new Vector3(framed.Center, 0);
    }
}
