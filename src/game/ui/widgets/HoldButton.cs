namespace ORV.Views;

/// <summary>A button that repeats its action while it is held, as on an amount picker.</summary>
public class HoldButton : Button
{
    public float TimeUntilHold = 0.5f;

    /// <summary>Seconds between two repeats; it may be changed during a hold.</summary>
    public float FireHoldFrequency = 0.2f;
    public bool FireOnClickWhenHoldRelease;
    public bool TriggerOnHoldWhenHoldStart = true;

    private bool _isDown;
    private bool _isHolding;
    private float _timeSinceDown;
    private float _timeSinceTrigger;

    public HoldButton() => Repeats = true;

    public Signal OnHoldStart { get; } = new();

    public Signal OnHold { get; } = new();

    public Signal OnHoldRelease { get; } = new();

    /// <summary>Seconds since the press became a hold.</summary>
    public float HoldTime { get; private set; }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        _isDown = IsUsable;
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);

        // A press that a scroll area has taken over ends here as well, and is no click.
        bool isClick = _isDown && IsUsable && !pointer.IsDragging && (!_isHolding || FireOnClickWhenHoldRelease);
        Release();
        if (isClick)
            OnClick.Invoke();
    }

    /// <summary>The release has decided already.</summary>
    public override void OnPointerClick(PointerEvent pointer)
    {
    }

    public override void OnPointerExit(PointerEvent pointer)
    {
        base.OnPointerExit(pointer);
        Release();
    }

    protected override void Update()
    {
        if (_isDown && IsUsable)
            Hold(World.Clock.DeltaTime);
        else if (_isDown)
            Release();
    }

    protected override void Disabled()
    {
        base.Disabled();
        Release();
    }

    private void Hold(float seconds)
    {
        _timeSinceDown += seconds;
        if (_isHolding)
            HoldTime += seconds;
        else if (_timeSinceDown >= TimeUntilHold)
            StartHold();

        if (_isHolding && (_timeSinceTrigger += seconds) >= FireHoldFrequency)
        {
            _timeSinceTrigger = 0;
            OnHold.Invoke();
        }
    }

    private void StartHold()
    {
        _isHolding = true;
        OnHoldStart.Invoke();
        if (TriggerOnHoldWhenHoldStart)
            OnHold.Invoke();
    }

    private void Release()
    {
        if (_isHolding)
            OnHoldRelease.Invoke();
        _isDown = _isHolding = false;
        HoldTime = _timeSinceDown = _timeSinceTrigger = 0;
    }
}
