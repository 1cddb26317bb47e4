namespace SceneEngine;

/// <summary>
/// One line of text that the player types; a tap begins the edit, Enter or a tap elsewhere ends it, and Tab leads to the next.
/// Escape takes it back.
/// </summary>
public class InputField : Selectable
{
    private const char Mask = '•';
    private const float BlinkSeconds = 1;

    private int _caret;
    private bool _isAllSelected;
    private float _blinkTime;
    private string _valueBefore = "";
    private int _tabbedInFrame = -1;

    [System.Diagnostics.CodeAnalysis.AllowNull]
    public string Value
    {
        get;
        set
        {
            string before = field;
            field = value ?? "";
            _caret = Math.Min(_caret, field.Length);
            Show();
            if (field != before)
                OnValueChanged.Invoke(field);
        }
    } = "";

    /// <summary>The most characters that can be typed; 0 for any number.</summary>
    public int CharacterLimit { get; set; }

    /// <summary>Shows dots in place of the characters.</summary>
    public bool IsMasked { get; set; }

    /// <summary>Left-aligned in a clipping parent, in which the field slides it to keep the caret in view.</summary>
    public Text? Label { get; set; }

    /// <summary>Shown while the value is empty.</summary>
    public Graphic? Placeholder { get; set; }

    /// <summary>A child of the label, anchored at its left edge.</summary>
    public Graphic? Caret { get; set; }

    /// <summary>Beside the caret; it lies on the text while all of it is selected.</summary>
    public Graphic? Selection { get; set; }

    /// <summary>Where Tab leads.</summary>
    public InputField? Next { get; set; }

    public Signal<string> OnValueChanged { get; } = new();

    public Signal<string> OnEndEdit { get; } = new();

    public bool IsFocused { get; private set; }

    public void Focus() => World.Events.Select(GameObject);

    /// <summary>Begins an edit that the first key starts afresh, unless it only moves the caret.</summary>
    public void FocusAll()
    {
        Focus();
        _isAllSelected = Value.Length > 0;
        Show();
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (IsFocused && Label.Exists())
        {
            float x = Label.RectTransform.ScreenToLocal(pointer.Position).X - Label.RectTransform.Rect.X;
            MoveCaret(Enumerable.Range(0, Value.Length + 1).MinBy(index => MathF.Abs(Label.DistanceTo(index) - x)));
        }
    }

    public override void OnSelect()
    {
        IsFocused = true;
        _valueBefore = Value;
        MoveCaret(Value.Length);
    }

    public override void OnDeselect()
    {
        if (IsFocused)
        {
            IsFocused = false;
            MoveCaret(0);
            OnEndEdit.Invoke(Value);
        }
    }

    protected override void Enabled()
    {
        base.Enabled();
        Show();
    }

    protected override void Disabled()
    {
        IsFocused = false;
        base.Disabled();
    }

    protected override void Update()
    {
        if (_tabbedInFrame != World.Clock.Frame)
            ApplyStrokes(first: 0);

        if (IsFocused)
        {
            _blinkTime = (_blinkTime + World.Clock.RealDeltaTime) % BlinkSeconds;
            Caret?.IsEnabled = _blinkTime < BlinkSeconds / 2;
        }
    }

    /// <summary>One frame may hold the end of a name, the Tab and the beginning of what follows.</summary>
    private void ApplyStrokes(int first)
    {
        var strokes = World.Input.Keystrokes;
        for (int i = first; i < strokes.Count && IsFocused && Interactable; i++)
        {
            if (strokes[i].Key == Key.Tab && Next.Exists())
            {
                Next._tabbedInFrame = World.Clock.Frame;
                Next.FocusAll();
                Next.ApplyStrokes(i + 1);
                return;
            }

            Apply(strokes[i]);
        }
    }

    private void Apply(Keystroke stroke)
    {
        if (_isAllSelected && stroke.Key is (Key.None or Key.Backspace or Key.Delete))
            Edit("", 0);

        bool hasRoom = CharacterLimit == 0 || Value.Length < CharacterLimit;
        switch (stroke.Key)
        {
            case Key.None when hasRoom && !char.IsControl(stroke.Character) && !char.IsSurrogate(stroke.Character):
                Edit(Value.Insert(_caret, stroke.Character.ToString()), _caret + 1);
                break;
            case Key.Backspace when _caret > 0:
                Edit(Value.Remove(_caret - 1, 1), _caret - 1);
                break;
            case Key.Delete when _caret < Value.Length:
                Edit(Value.Remove(_caret, 1), _caret);
                break;
            case Key.Left or Key.Right:
                MoveCaret(_caret + (stroke.Key == Key.Left ? -1 : 1));
                break;
            case Key.Home or Key.End:
                MoveCaret(stroke.Key == Key.Home ? 0 : Value.Length);
                break;
            case Key.Escape:
                Value = _valueBefore;
                World.Events.Select(null);
                break;
            case Key.Enter:
                World.Events.Select(null);
                break;
        }
    }

    private void Edit(string value, int caret)
    {
        (_caret, _blinkTime, _isAllSelected) = (caret, 0, false);
        Value = value;
    }

    private void MoveCaret(int index) => Edit(Value, Math.Clamp(index, 0, Value.Length));

    private void Show()
    {
        Placeholder?.IsEnabled = Value.Length == 0;
        Caret?.IsEnabled = IsFocused;
        if (!Label.Exists())
            return;

        Label.IsRich = false;
        Label.Value = IsMasked ? new string(Mask, Value.Length) : Value;
        float caret = Label.DistanceTo(_caret);
        Caret?.RectTransform.Offset = new Vector2(caret, 0);
        if (Selection.Exists())
        {
            Selection.IsEnabled = _isAllSelected;
            Selection.RectTransform.Width = Label.DistanceTo(Value.Length);
        }

        var label = Label.RectTransform;
        float hidden = MathF.Max(0, Label.DistanceTo(Value.Length) - label.Width);
        float slide = MathF.Min(MathF.Max(-label.Offset.X, caret - label.Width), MathF.Min(caret, hidden));
        label.Offset = label.Offset with { X = -slide };
    }
}
