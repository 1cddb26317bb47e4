namespace UIAutomation.Engine3d.Inputs;

/// <summary>The agent's fingers alone, in the shape of an input device; the engine's input shows them among real ones.</summary>
public sealed class FakeInput
{
    public Vector3 mousePosition => Table.MousePosition;

    public bool mousePresent => Table.MousePresent;

    public int touchCount => Table.TouchCount;

    public FakeTouch[] touches => Array.ConvertAll(Table.Touches, touch => new FakeTouch(touch));

    public bool touchPressureSupported => Table.TouchPressureSupported;

    public bool touchSupported => true;

    private static CustomInputManager Table => CustomInputManager.Instance;

    public FakeTouch GetTouch(int index) => new(Table.GetTouch(index));
}

/// <summary>One of the agent's fingers, to be read only.</summary>
public readonly struct FakeTouch(CustomTouch customTouch)
{
    public Vector2 position => customTouch.Position;

    public Vector2 deltaPosition => customTouch.DeltaPosition;

    public TouchPhase phase => customTouch.Phase;

    public int fingerId => customTouch.FingerId;

    public float pressure => 1;

    public float maximumPossiblePressure => 1;

    public int tapCount => 1;
}
