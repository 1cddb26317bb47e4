namespace SceneEngine;

/// <summary>Plays turns of the mouse wheel as two fingers that spread or close around the cursor.</summary>
internal sealed class WheelPinch
{
    private const float StartGap = 240;
    private const float GapFactorPerNotch = 1.15f;
    private const float NotchesPerFrame = 0.2f;
    private const float BacklogSharePerFrame = 0.3f;

    private float _notches;
    private Vector2 _cursor;
    private Vector2 _centre;
    private float _gap;
    private bool _isDown;

    public void Add(float notches, Vector2 cursor)
    {
        _notches += notches;
        _cursor = cursor;
    }

    /// <summary>Writes this frame's two fingers into <paramref name="touches"/>; false when no pinch is going on.</summary>
    public bool Advance(List<Touch> touches, bool giveWay)
    {
        if (giveWay)
            _notches = 0;

        if (!_isDown && _notches == 0)
            return false;

        (var phase, float spread) = NextMove();
        _gap += spread;
        touches.Clear();
        touches.Add(new Touch(0, phase, _centre - new Vector2(_gap / 2, 0), new Vector2(-spread / 2, 0)));
        touches.Add(new Touch(1, phase, _centre + new Vector2(_gap / 2, 0), new Vector2(spread / 2, 0)));
        return true;
    }

    private (TouchPhase Phase, float Spread) NextMove()
    {
        if (!_isDown)
        {
            (_isDown, _centre, _gap) = (true, _cursor, StartGap);
            return (TouchPhase.Began, 0);
        }

        // Like real fingers, these run out of room and start again.
        if (_notches == 0 || _gap is < StartGap / 2 or > StartGap * 2)
        {
            _isDown = false;
            return (TouchPhase.Ended, 0);
        }

        float most = MathF.Max(NotchesPerFrame, MathF.Abs(_notches) * BacklogSharePerFrame);
        float step = Math.Clamp(_notches, -most, most);
        _notches -= step;
        return (TouchPhase.Moved, _gap * (MathF.Pow(GapFactorPerNotch, step) - 1));
    }
}
