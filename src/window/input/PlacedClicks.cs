using System.Collections.Concurrent;

namespace SceneEngine.Window;

/// <summary>Holds what the system has told of each click, and where it was, against what pictures have seen of it.</summary>
/// <param name="toWindow">From the places that are told to those in the window.</param>
internal sealed class PlacedClicks(Func<Vector2, Vector2> toWindow)
{
    private readonly ConcurrentQueue<(bool IsPress, Vector2 Place)> _events = [];
    private readonly List<Vector2> _lost = [];
    private Vector2? _unseenPress;
    private Vector2? _release;
    private bool _wasDown;

    /// <summary>Raylib has shown a press that, on a busy machine, has yet to be told.</summary>
    private bool _isLate;

    /// <summary>Any thread may tell.</summary>
    public void Hear(bool isPress, Vector2 place) => _events.Enqueue((isPress, place));

    /// <inheritdoc cref="ILostClicks.TakeLost"/>
    public IReadOnlyList<Vector2> TakeLost(bool isSeenDown)
    {
        _lost.Clear();
        bool isPressNew = false;
        bool isLate = isSeenDown && !_wasDown && _unseenPress is null;

        // What is still there belongs to a click before.
        if (isSeenDown && !_wasDown)
            _release = null;
        while (_events.TryDequeue(out var happening))
        {
            if (happening.IsPress)
            {
                _unseenPress = _isLate ? null : happening.Place;
                isPressNew = true;
                isLate = _isLate = false;
                continue;
            }

            if (_unseenPress is { } place && !isSeenDown)
                _lost.Add(toWindow(place));
            _unseenPress = null;
            _release = toWindow(happening.Place);
        }

        // Raylib is at most one frame behind. A button that stays down for longer without its knowing is another window's.
        if (!isPressNew || isSeenDown)
            _unseenPress = null;
        _isLate = isLate || (_isLate && isSeenDown);
        _wasDown = isSeenDown;
        return _lost;
    }

    /// <inheritdoc cref="ILostClicks.TakeRelease"/>
    public Vector2? TakeRelease()
    {
        var place = _release;
        _release = null;
        return place;
    }
}
