using ORV.ActionButton;
using ORV.Game.Pathfinding;
using ORV.Msgs.ActionButtons;

namespace ORV.Controller;

/// <summary>
/// What a click on a distant thing has sent the player to do: they walk up to it, and its button presses itself as soon as a
/// finger could.
/// </summary>
public sealed class Errand : Component
{
    /// <summary>Spots around the thing to try where the first way has ended too far off.</summary>
    private const int Sides = 16;

    /// <summary>The share of its button's range in which those spots lie.</summary>
    private const float Nearness = 0.7f;

    [Inject] private readonly ActionButtonManager _buttons = null!;
    [Inject] private readonly PathfindingService _ground = null!;

    private PathfindingAgent _legs = null!;
    private UiDataActionbutton? _goal;
    private bool _hasComeNearer;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker) =>
        messageBroker.Sub<ButtonPressed<UiDataActionbutton>>(_ => _goal = null);

    /// <summary>Every click replaces the last errand. One on the ground is none.</summary>
    /// <returns>The place to which the thing belongs, if it can be used.</returns>
    public GameObject? Begin(Transform? thing)
    {
        _goal = _buttons.GetRegisteredButtons().FirstOrDefault(button => button.Behaviour.Location.OrNull() is { } place
            && thing.OrNull()?.IsChildOf(place.Transform) == true
            && button.Behaviour is { IsFinal: false } behaviour
            && behaviour.HasUsagesLeft());
        _hasComeNearer = false;
        return _goal?.Behaviour.Location;
    }

    /// <summary>The player has come for this, and stands before it.</summary>
    public bool IsDoneAt(UiDataActionbutton button) => _goal == button && HasArrived();

    protected override void Started() => _legs = RequireComponent<PathfindingAgent>();

    protected override void Update()
    {
        // Whoever is held up on the way, by a trap or a scene, forgets it too.
        if (_goal is { Show: false } && HasArrived() && (_legs.WasStopped || !ComeNearer(_goal.Behaviour)))
            _goal = null;
    }

    /// <summary>Whoever is attacked, or goes through a door, forgets it.</summary>
    protected override void Disabled() => _goal = null;

    private bool HasArrived() => !TimeManager.IsPaused && !_legs.HasTarget();

    /// <summary>Once, by the side that is nearest.</summary>
    private bool ComeNearer(ActionButtonBehaviour goal)
    {
        if (_hasComeNearer || goal.Location.OrNull()?.Transform.Position.XZ is not { } middle)
            return false;

        _hasComeNearer = true;
        var (here, reach) = (Transform.Position.XZ, goal.InteractionRadius * Nearness);
        var spots = Enumerable.Range(0, Sides)
            .Select(side => middle + Vector2.Transform(new(0, reach), Matrix3x2.CreateRotation(side * MathF.Tau / Sides)))
            .Where(spot => !_ground.IsCollision(spot))
            .OrderBy(spot => Vector2.DistanceSquared(spot, here));
        foreach (var spot in spots)
        {
            if (_ground.CanReach(here, spot, within: goal.InteractionRadius - reach))
            {
                _legs.GotoPosition(spot.X, spot.Y);
                return true;
            }
        }

        return false;
    }
}
