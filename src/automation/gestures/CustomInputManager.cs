using System.Diagnostics.CodeAnalysis;

namespace UIAutomation.Engine3d;

/// <summary>The mouse buttons that a finger can stand for.</summary>
public enum FakeMouseButton
{
    Left,
    Right,
    Middle,
    None,
}

/// <summary>The table of the agent's fingers.</summary>
public sealed class CustomInputManager
{
    public static CustomInputManager Instance => World.Current.Lasting<CustomInputManager>();

    /// <summary>Empty between gestures.</summary>
    [AllowNull]
    public CustomTouch[] Touches { get; set => field = value ?? []; } = [];

    /// <summary>The object at which the last gesture was aimed, if at any.</summary>
    public GameObject? TouchTarget { get; set; }

    public FakeMouseButton InputButton { get; set; }

    public Vector3 MousePosition { get; set; }

    public int TouchCount => Touches.Length;

    public bool TouchPressureSupported => false;

    public bool MousePresent => World.Current.Input.Cursor is not null;

    public CustomTouch GetTouch(int index) => Touches[index];

    public Vector2 GetPosition(int deviceId) => Touches[deviceId].Position;

    public void Reset() => Touches = [];
}
