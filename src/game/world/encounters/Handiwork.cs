using ORV.Combat;
using ORV.Extensions;
using ORV.Game.Pathfinding;

namespace ORV.Controller;

/// <summary>
/// Has the player do what a press has booked: they step up to the place, turn to it, take the tool and set to work. What the
/// place gives is seen to leave it when the hands have it, or at once when the player walks on.
/// </summary>
public sealed class Handiwork : Component
{
    private const float TurnSpeed = 18;

    /// <summary>Whoever stands this near to the right spot need not move.</summary>
    private const float Slack = 0.12f;

    /// <summary>The legs must rest before the hands begin, or the animator would walk on instead.</summary>
    private const float RestingSpeed = 0.25f;

    /// <summary>Until then the animator may still show what came before.</summary>
    private const float LeadIn = 0.12f;

    /// <summary>Should the animation never come, as with somebody who has been knocked down meanwhile.</summary>
    private const float LongestWork = 2.5f;

    /// <summary>In the order of the presses.</summary>
    private readonly List<(PlaceResponse Place, Gesture Gesture)> _tasks = [];

    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;

    private CharacterCustomizationController _body = null!;
    private PathfindingAgent _legs = null!;
    private Phase _phase;
    private PlaceResponse? _place;
    private Gesture _gesture = null!;
    private Vector2 _spot;
    private float _worked;

    private enum Phase { Resting, SteppingUp, Working, Finishing }

    /// <summary>Something has been booked that nobody has seen yet.</summary>
    public bool IsBusy => _tasks.Count > 0;

    /// <summary>Where the hands are at work.</summary>
    public Transform? Place => _place.OrNull()?.Transform;

    private Animator? Master => _body.BodyPartAnimators is [var first, ..] ? first.OrNull() : null;

    private bool HasWalkedOn => _legs.HasTarget() && (_phase != Phase.SteppingUp || _legs.Destination != _spot);

    private bool IsInGesture => Master?.GetCurrentState()?.Name == _gesture.Animation;

    /// <summary>One pull brings in all that has been booked at the place by then.</summary>
    public void Use(PlaceResponse place, Gesture gesture, Action book)
    {
        if (!place.IsAwaited)
            _tasks.Add((place, gesture));
        place.Await();
        _lootFeedbackService.ShowGainsFrom(place, book);
    }

    /// <summary>All that has been booked is seen at once.</summary>
    public void LeaveOff()
    {
        var places = _tasks.ConvertAll(task => task.Place);
        _tasks.Clear();
        places.ForEach(place => place.OrNull()?.Respond());
        Rest();
    }

    protected override void Started()
    {
        _body = RequireComponent<CharacterCustomizationController>();
        _legs = RequireComponent<PathfindingAgent>();
    }

    /// <summary>Nobody steps up to anything while a screen is open, but what the hands have begun they finish.</summary>
    protected override void Update()
    {
        if (_phase == Phase.Resting && !IsBusy)
            return;

        if (_phase != Phase.Resting && HasWalkedOn)
            LeaveOff();
        else if (_phase == Phase.Working)
            Work();
        else if (_phase == Phase.Finishing && !IsBusy)
            Finish();
        else if (TimeManager.IsPaused)
            return;
        else if (_phase == Phase.SteppingUp)
            Arrive();
        else
            StepUp();
    }

    protected override void Disabled() => LeaveOff();

    private void StepUp()
    {
        _phase = Phase.SteppingUp;
        (_place, _gesture) = _tasks[0];
        _spot = _place.FindSpot(_gesture.Reach, Transform.Position.XZ);
        _legs.StopMovement();
        if (Vector2.Distance(_spot, Transform.Position.XZ) >= Slack)
            _legs.StepTo(_spot);
    }

    private void Arrive()
    {
        if (_legs.HasTarget())
            return;

        TurnToPlace();
        if (Master?.GetFloat(CharacterAnimationStates.SpeedFloat) > RestingSpeed)
            return;

        (_phase, _worked) = (Phase.Working, 0);
        _body.TakeTool(_gesture.Tool);
        _body.SetTrigger(Animator.IdOf(_gesture.Animation));
    }

    private void Work()
    {
        TurnToPlace();
        _worked += World.Clock.DeltaTime;
        if (!HasTakenEffect() && _worked < LongestWork)
            return;

        _phase = Phase.Finishing;
        _tasks.RemoveAt(0);
        _place.OrNull()?.Respond();
    }

    /// <summary>The clip knows when its blow lands.</summary>
    private bool HasTakenEffect() => _worked > LeadIn && IsInGesture
        && Master is { } master && !master.IsInTransition()
        && master.GetCurrentState()?.Clip is { } clip && master.GetNormalizedTime() >= master.Clips?[clip].Hit;

    private void Finish()
    {
        if (!IsInGesture && !_gesture.Lingers)
            Rest();
    }

    private void Rest()
    {
        if (_phase is Phase.Working or Phase.Finishing)
            _body.PutToolAway();
        _phase = Phase.Resting;
    }

    private void TurnToPlace()
    {
        if (Place is { } place)
            Transform.TurnTowards(place.Position, World.Clock.DeltaTime * TurnSpeed);
    }
}
