/*
 * Moves its own object and lets CameraFollow follow that: it glides from the follower's place to
 * the spot where it first stood, stays, and glides back. Started switches the player's input off,
 * and Disabled gives input and camera back, whether time ran out or something else ended it.
 */
using ORV.Controller;
using ORV.Game.Pathfinding;

namespace ORV.Flow;

/// <summary>When first switched on, draws the stage's camera to its own place and back. The player waits as long.</summary>
public sealed class Glance : Component
{
    private const float SecondsThere = 0.35f;
    private const float SecondsBack = 0.8f;

    /// <summary>With both ways.</summary>
    public float Seconds = 3;

    [Inject] private readonly GameObjectLookupService _lookupService = null!;

    private CharacterInputController? _input;
    private CameraFollow? _follower;
    private Vector3 _subject;
    private float _age;

    protected override void Started()
    {
        _subject = Transform.Position;
        if (_lookupService.GetPlayer() is not { } player || player.GetComponentInChildren<CameraFollow>() is not { } follower)
            return;

        (_follower, _input) = (follower, player.GetComponent<CharacterInputController>());
        _follower.SetObjectToFollow(GameObject);
        _input?.IsEnabled = false;
        player.GetComponent<PathfindingAgent>()?.StopMovement();
        // Brings this object to the follower's place at once, as the camera already follows it.
        Update();
    }

    protected override void Update()
    {
        if (!_follower.Exists())
            return;

        _age += World.Clock.DeltaTime;
        // With Seconds at 3, share climbs to 1 at 0.35 s, holds until 2.2 s, is 0.5 at 2.6 s and 0
        // at 3 s.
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
        _input.OrNull()?.IsEnabled = true;
        (_follower, _input) = (null, null);
    }
}
