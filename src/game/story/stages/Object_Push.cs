using ORV.Game.Pathfinding;

namespace ORV.Flow;

/// <summary>Slides a box one metre away from the player whenever its button says so. The host sits on the box.</summary>
/// <remarks>Nothing asks whether there is room: the scene must see to that.</remarks>
public sealed class Object_Push : FlowScript
{
    private const float SlideSeconds = 0.5f;
    private const float Breath = 0.1f;
    private const float LeastOffset = 0.05f;

    private readonly Flow_WaitForReferenceFromService _playerWait = new();
    private readonly Flow_MessageBrokerListener _push = new();
    private readonly FlowTimer _rest = new();
    private readonly FlowTimer _settling = new();
    private readonly Dictionary<Vector3, FlowTimer> _slides = [];

    /// <summary>Known only during the breath after a push.</summary>
    private GameObject? _box;

    /// <summary>The offset's parts are compared with their signs, so only a player square to a side is sure of the way.</summary>
    public static Vector3? DirectionOf(Vector3 fromPlayer) =>
        fromPlayer.X > fromPlayer.Z ? fromPlayer.X > LeastOffset ? Vector3.Right : Vector3.Back
        : fromPlayer.X < fromPlayer.Z ? fromPlayer.Z > LeastOffset ? Vector3.Forward : Vector3.Left
        : null;

    protected override void Wire() => OnGraphEnabled(AnswerPushes);

    private async FlowRun AnswerPushes()
    {
        var player = await Need("PlayerCharacter", node: _playerWait);
        while (true)
        {
            _box = null;
            _box = await Message("MoveBox", node: _push);
            var offset = PositionOf(_box) - PositionOf(player);
            if (DirectionOf(offset) is { } direction)
                Start(() => Slide(_box, direction));
            Log.Info($"x: {offset.X}");
            Log.Info($"z: {offset.Z}");
            Log.Info($"subtracted: {offset}");
            await Delay(Breath, _rest);
        }
    }

    private async FlowRun Slide(GameObject? box, Vector3 direction)
    {
        _slides.TryAdd(direction, new FlowTimer());
        await Move(box, PositionOf(box) + direction, SlideSeconds, _slides[direction]);
        await Delay(Breath, _settling);

        // Switching a collider on stamps it where it stands now.
        foreach (bool on in (bool[])[false, true])
        {
            Switch<PathfindingCollider>(Owner, on);
            if (_box.Exists())
                Switch<PathfindingCollider>(_box, on);
        }
    }
}

/// <summary>Carries <see cref="Object_Push"/>.</summary>
public sealed class Object_Push_Component : FlowHost<Object_Push>;
