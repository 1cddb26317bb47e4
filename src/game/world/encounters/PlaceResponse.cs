using ORV.ActionButton;
using ORV.Common;
using ORV.Controller;

namespace ORV.Views;

/// <summary>What is seen and heard when a place is used: it shows what is left of it and shakes, and chips fly.</summary>
public sealed class PlaceResponse : Component
{
    private const float Seconds = 0.5f;
    private const float Squash = 0.12f;
    private const float Bounces = 2;

    /// <summary>What the player does here; without one the place answers the press at once.</summary>
    public Gesture? Gesture;

    /// <summary>Takes of one sound.</summary>
    public List<AudioClip> Sounds = [];
    public ParticleEffect? Chips;

    /// <summary>From where the camera sees what hands do, if not from where one arrives.</summary>
    public Transform? Side;

    /// <summary>Metres from the middle of the thing to where hands meet it.</summary>
    public float Radius = 0.3f;

    /// <summary>Degrees that something tall leans to and fro.</summary>
    public float Sway;

    [Inject] private readonly AudioService _audioService = null!;

    private readonly List<Action> _gains = [];
    private Transform? _shaken;
    private Vector3 _restingScale;
    private Quaternion _restingRotation;
    private Routine? _motion;

    /// <summary>It has been used, but the player's hands are still on the way.</summary>
    [Transient]
    public bool IsAwaited { get; private set; }

    /// <summary>Hands are on the way to it, or it still shakes from them.</summary>
    public bool IsInUse => IsAwaited || _motion is { IsDone: false };

    public void Await() => IsAwaited = true;

    /// <summary>At once, unless the place still holds on to what it gives.</summary>
    public void WhenLetGo(Action show)
    {
        if (IsAwaited)
            _gains.Add(show);
        else
            show();
    }

    /// <summary>
    /// Where whoever uses it stands: at its side, else before its front, or at the mirror image of that, whichever is nearer.
    /// What has neither is used from where one comes.
    /// </summary>
    public Vector2 FindSpot(float reach, Vector2 from)
    {
        var middle = Transform.Position.XZ;
        var arrival = GetComponentInChildren<CustomInteractionPoint>()?.InteractionPoint;
        var front = (Side.OrNull() ?? arrival.OrNull() ?? Transform).Position;
        var inside = Transform.InverseTransformPoint(front);
        var mirrored = Transform.TransformPoint(inside with { X = -inside.X });
        var side = Vector2.Distance(mirrored.XZ, from) < Vector2.Distance(front.XZ, from) ? mirrored.XZ : front.XZ;
        var way = (side == middle ? from : side) - middle;
        return way == Vector2.Zero ? from : middle + Vector2.Normalize(way) * (Radius + reach);
    }

    public void Respond()
    {
        IsAwaited = false;
        var look = GetComponent<IWornPlace>()?.ShowUsesLeft();
        foreach (var gain in _gains.ToList())
            gain();
        _gains.Clear();
        if (!GameObject.ActiveInHierarchy)
            return;

        _audioService.PlayTakeOf(Sounds);
        Chips?.Play();
        if (look?.Transform != _shaken)
        {
            (_shaken, _restingScale, _restingRotation) =
                (look?.Transform, look?.Transform.LocalScale ?? default, look?.Transform.LocalRotation ?? default);
        }

        _motion?.Stop();
        _motion = StartRoutine(new Tween(Seconds).Play(Shake));
    }

    private void Shake(float progress)
    {
        float swing = (1 - progress) * MathF.Sin(progress * Bounces * MathF.Tau);
        float squash = Sway == 0 ? Squash * swing : 0;
        _shaken.OrNull()?.LocalScale = _restingScale * new Vector3(1 + squash, 1 - squash, 1 + squash);
        _shaken.OrNull()?.LocalRotation = Quaternion.Euler(0, 0, Sway * swing) * _restingRotation;
    }
}
