namespace ORV.Views;

/// <summary>Keeps an effect under a target, at a fixed height above the ground plane.</summary>
public sealed class FollowTransform : Component
{
    private Transform? _target;
    private Vector3 _offset = new(0, 0.55f, 0);

    public void Init(Transform target, Vector3 offset, Vector3 scale)
    {
        _target = target;
        _offset = offset;
        Transform.LocalScale = scale;
    }

    protected override void LateUpdate()
    {
        if (_target.Exists())
            Transform.Position = (_target.Position with { Y = 0 }) + _offset;
    }
}
