/*
 * Turns Raylib's polled mouse and keyboard state into calls on the world's input, once per Poll.
 * The left button is compared with its state at the previous poll, which yields a press, move,
 * cancel or release of one finger. Clicks too short for that comparison come from an ILostClicks,
 * where the system offers one, and become taps. Typed characters and key presses are drained from
 * Raylib's queues, while held and repeating keys are read from their state.
 */
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>Passes mouse and keyboard on to the world: the left button is a finger.</summary>
internal sealed class DesktopInput(World world) : IDisposable
{
    /// <summary>
    /// Paired by name: a Key whose name KeyboardKey lacks makes Enum.Parse throw when this type is
    /// initialised.
    /// </summary>
    private static readonly (KeyboardKey Native, Key Key)[] Keys =
    [
        .. Enum.GetValues<Key>().Where(key => key != Key.None).Select(key => (Enum.Parse<KeyboardKey>(key.ToString()), key)),
        (KeyboardKey.KpEnter, Key.Enter),
    ];

    private readonly Input _input = world.Input;
    private readonly ILostClicks? _clicks = (ILostClicks?)X11Clicks.Listen() ?? CountedClicks.Listen();
    private bool _isDown;
    private bool _hadFocus;

    public void Poll()
    {
        PollMouse();
        PollKeys();
    }

    public void Dispose() => _clicks?.Dispose();

    private void PollMouse()
    {
        var cursor = Desktop.Cursor;
        // _isDown is still the last poll's state here, so a drag that leaves the window keeps
        // hovering.
        _input.Hover(Raylib.IsCursorOnScreen() || _isDown ? cursor : null);
        bool wasDown = _isDown, losesFocus = _hadFocus && !world.Application.HasFocus;
        _hadFocus = world.Application.HasFocus;
        _isDown = Raylib.IsMouseButtonDown(MouseButton.Left);
        // Runs on every poll, pressed or not, because CountedClicks compares isSeenDown with the
        // call before.
        MakeUpForLostClicks(isSeenDown: _isDown);
        if (_isDown && !wasDown)
        {
            _input.Press(Input.MouseFinger, cursor);
        }
        else if (_isDown)
        {
            _input.Move(Input.MouseFinger, cursor);
        }
        else if (wasDown && losesFocus)
        {
            // The player still holds the button: whoever changes to another window has not clicked.
            _input.Cancel(Input.MouseFinger, cursor);
        }
        else if (wasDown)
        {
            _input.Release(Input.MouseFinger, _clicks?.TakeRelease() ?? cursor);
        }

        if (Raylib.GetMouseWheelMove() is not 0 and var notches)
            _input.TurnWheel(notches, cursor);
    }

    private void MakeUpForLostClicks(bool isSeenDown)
    {
        foreach (var place in _clicks?.TakeLost(isSeenDown) ?? [])
        {
            // Lost clicks are counted across the whole desktop, so those outside the window are
            // dropped.
            if (Raylib.IsCursorOnScreen() && new Rect(Vector2.Zero, world.WindowSize).Contains(place))
                _input.Tap(place);
        }
    }

    private void PollKeys()
    {
        for (int code; (code = Raylib.GetCharPressed()) != 0;)
            _input.Type(char.ConvertFromUtf32(code));

        // The queue, unlike the keys' state, also knows of a key that went down and up within one frame.
        for (KeyboardKey pressed; (pressed = (KeyboardKey)Raylib.GetKeyPressed()) != KeyboardKey.Null;)
            Press(pressed);

        _input.HeldKey = Key.None;
        // With several keys down, the last one in Keys ends up as HeldKey.
        foreach ((var native, var key) in Keys)
        {
            if (Raylib.IsKeyDown(native))
                _input.HeldKey = key;

            if (Raylib.IsKeyPressedRepeat(native) && key is not (Key.Escape or Key.Enter))
                _input.PressKey(key);
        }
    }

    private void Press(KeyboardKey pressed)
    {
        if (pressed == KeyboardKey.V && Desktop.IsShortcutKeyDown)
            _input.Type(Raylib.GetClipboardText_());

        foreach ((var native, var key) in Keys)
        {
            if (native == pressed)
                _input.PressKey(key);
        }
    }
}
