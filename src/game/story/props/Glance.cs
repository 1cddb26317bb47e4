using ORV.Controller;

namespace ORV.Flow;

/// <summary>When first switched on, draws the stage's camera to its own place and back. The player keeps the controls.</summary>
public sealed class Glance : Component
{
    private const float SecondsThere = 0.35f;
    private const float SecondsBack = 0.8f;

    /// <summary>With both ways.</summary>
    public float Seconds = 3;

    [Inject] private readonly GameObjectLookupService _lookupService = null!;

    private CameraFollow? _follower;
    private Vector3 _subject;
    private float _age;

    protected override void Started()
    {
        _subject = Transform.Position;
        _follower = _lookupService.GetPlayer()?.GetComponentInChildren<CameraFollow>();
        _follower?.SetObjectToFollow(GameObject);
        Update();
    }

    protected override void Update()
    {
        if (!_follower.Exists())
            return;

        _age += World.Clock.DeltaTime;
        float share = Math.Clamp(MathF.Min(_age / SecondsThere, (Seconds - _age) / SecondsBack), 0, 1);
        Transform.Position = Vector3.Lerp(_follower.Transform.Position, _subject, share * share * (3 - 2 * share));
        if (_age >= Seconds)
            IsEnabled = false;
    }

    /// <summary>Also a battle ends it.</summary>
    protected override void Disabled()
    {
        if (_follower.Exists())
            _follower.SetObjectToFollow(_follower.GameObject);
        _follower = null;
    }
}
