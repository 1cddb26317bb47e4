namespace SceneEngine;

/// <summary>The keys that steer rather than write; letters arrive as typed characters.</summary>
public enum Key
{
    None,
    Escape,
    Enter,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    F1,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
}

/// <summary>A key that went down or, with <see cref="Key.None"/>, a typed character.</summary>
public readonly record struct Keystroke(Key Key, char Character = '\0');
