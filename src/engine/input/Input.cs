namespace SceneEngine;

/// <summary>The touches and keys of this frame, and the one seam where the window and injected fingers feed the next.</summary>
public sealed class Input
{
    public const int MouseFinger = 0;

    private readonly List<Touch> _touches = [];
    private readonly List<Touch> _reports = [];
    private readonly List<int> _fingersThatWait = [];
    private readonly List<Keystroke> _keystrokes = [];
    private readonly List<Keystroke> _nextKeystrokes = [];
    private readonly WheelPinch _pinch = new();
    private float _nextWheel;
    private Vector2? _nextCursor;

    /// <summary>In the order in which the fingers came down. Index it: enumerating the interface allocates.</summary>
    public IReadOnlyList<Touch> Touches => _touches;

    public int TouchCount => _touches.Count;

    /// <summary>In the order of typing; a held key repeats.</summary>
    public IReadOnlyList<Keystroke> Keystrokes => _keystrokes;

    /// <summary>Where the mouse is, pressed or not; none while it is outside the window.</summary>
    public Vector2? Cursor { get; private set; }

    /// <summary>The steering key that is held down, if there is one.</summary>
    public Key HeldKey { get; set; }

    /// <summary>Notches that the wheel was turned away from the player in this frame.</summary>
    public float Wheel { get; private set; }

    /// <summary>Where the cursor was when the wheel last turned.</summary>
    public Vector2 WheelPosition { get; private set; }

    /// <summary>True while the touches are the two fingers that stand for the wheel, which no widget gets to feel.</summary>
    public bool IsWheelPinch { get; private set; }

    public Touch GetTouch(int index) => _touches[index];

    public bool WasPressed(Key key) => _keystrokes.Contains(new Keystroke(key));

    public void Hover(Vector2? cursor) => _nextCursor = cursor;

    /// <summary>Puts a finger down. However fast the calls come, its press and its end show in separate frames.</summary>
    public void Press(int finger, Vector2 position) => _reports.Add(new Touch(finger, TouchPhase.Began, position));

    public void Move(int finger, Vector2 position) => _reports.Add(new Touch(finger, TouchPhase.Moved, position));

    public void Release(int finger, Vector2 position) => _reports.Add(new Touch(finger, TouchPhase.Ended, position));

    /// <summary>Takes a finger away without a click.</summary>
    public void Cancel(int finger, Vector2 position) => _reports.Add(new Touch(finger, TouchPhase.Canceled, position));

    /// <summary>Presses in the next frame and releases in the one after.</summary>
    public void Tap(Vector2 position, int finger = MouseFinger)
    {
        Press(finger, position);
        Release(finger, position);
    }

    /// <summary>Scrolls what lies under the cursor; where nothing scrolls, two fingers pinch around it.</summary>
    public void TurnWheel(float notches, Vector2 position)
    {
        _nextWheel += notches;
        WheelPosition = position;
    }

    public void PressKey(Key key) => _nextKeystrokes.Add(new Keystroke(key));

    public void Type(ReadOnlySpan<char> text)
    {
        foreach (char character in text)
            _nextKeystrokes.Add(new Keystroke(Key.None, character));
    }

    internal void PinchByWheel()
    {
        if (_touches.Count == 0 || IsWheelPinch)
            _pinch.Add(Wheel, WheelPosition);
    }

    internal void TakeSnapshot()
    {
        _keystrokes.Clear();
        _keystrokes.AddRange(_nextKeystrokes);
        _nextKeystrokes.Clear();
        (Wheel, _nextWheel) = (_nextWheel, 0);
        Cursor = _nextCursor;

        AgeTouches();
        IsWheelPinch = _pinch.Advance(_touches, giveWay: _reports.Count > 0);
        if (!IsWheelPinch)
            ApplyReports();
    }

    private void AgeTouches()
    {
        _touches.RemoveAll(static touch => touch.IsLifted);
        for (int i = 0; i < _touches.Count; i++)
            _touches[i] = _touches[i] with { Phase = TouchPhase.Stationary, Delta = Vector2.Zero };
    }

    private void ApplyReports()
    {
        _fingersThatWait.Clear();
        int kept = 0;
        for (int i = 0; i < _reports.Count; i++)
        {
            var report = _reports[i];
            if (_fingersThatWait.Contains(report.FingerId))
            {
                _reports[kept++] = report;
                continue;
            }

            Apply(report);
            if (report.Phase != TouchPhase.Moved)
                _fingersThatWait.Add(report.FingerId);
        }

        _reports.RemoveRange(kept, _reports.Count - kept);
    }

    private void Apply(Touch report)
    {
        int index = _touches.Count - 1;
        while (index >= 0 && _touches[index].FingerId != report.FingerId)
            index--;

        if (index < 0)
        {
            if (report.Phase == TouchPhase.Began)
                _touches.Add(report);
        }
        else if (report.Phase == TouchPhase.Began)
        {
            _touches[index] = report;
        }
        else if (report.IsLifted || report.Position != _touches[index].Position)
        {
            _touches[index] = report with { Delta = _touches[index].Delta + report.Position - _touches[index].Position };
        }
    }
}
