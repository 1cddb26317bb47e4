namespace ORV.StageGenerator.Modules.Water;

/// <summary>Moves two layers of a material against each other along one axis, while a curve rocks both along the other.</summary>
public abstract class CounterScroll : Component
{
    public int materialIndex;

    /// <summary>Rounds of the curves in a second.</summary>
    public float speed = 0.2f;

    public float leftScroll;
    public float rightScroll;
    public Curve curve = new();

    private Renderer _renderer = null!;
    private float _distance;
    private float _left;
    private float _right;

    protected CounterScroll(float scroll) => leftScroll = rightScroll = scroll;

    protected Material Material => _renderer.GetOwnMaterial(materialIndex);

    protected override void Started() => _renderer = RequireComponent<Renderer>();

    protected override void LateUpdate()
    {
        float seconds = World.Clock.DeltaTime;
        _distance = (_distance + seconds * speed) % 1;
        _left += seconds * leftScroll;
        _right += seconds * rightScroll;
        if (_renderer.IsEnabled)
            Show(_distance, new Vector2(curve.Evaluate(_distance), _left), new Vector2(curve.Evaluate(_distance), -_right));
    }

    /// <param name="distance">How far the round has come, from 0 to 1.</param>
    protected abstract void Show(float distance, Vector2 firstOffset, Vector2 secondOffset);
}
