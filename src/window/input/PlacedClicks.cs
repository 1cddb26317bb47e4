using System.Collections.Concurrent;

namespace SceneEngine.Window;

/// <summary>Holds what the system has told of each click, and where it was, against what pictures have seen of it.</summary>
/// <param name="toWindow">From the places that are told to those in the window.</param>
internal sealed class PlacedClicks(Func<Vector2, Vector2> toWindow)
{
    /// <summary>On a busy machine, a press may be told so many pictures after Raylib has shown it.</summary>
    private const int LatestTelling = 60;

    private readonly ConcurrentQueue<(bool IsPress, Vector2 Place)> _events = [];
    private readonly List<Vector2> _lost = [];
    private Vector2? _unseenPress;
    private Vector2? _release;
    private bool _wasDown;

    /// <summary>For how many more pictures a press that is told may be one that Raylib has shown.</summary>
    private int _picturesToTell;

    /// <summary>Any thread may tell.</summary>
    public void Hear(bool isPress, Vector2 place) => _events.Enqueue((isPress, place));

    /// <inheritdoc cref="ILostClicks.TakeLost"/>
    public IReadOnlyList<Vector2> TakeLost(bool isSeenDown)
    {
        _lost.Clear();
        bool isPressNew = false;
        if (isSeenDown && !_wasDown)
        {
            // What is still there belongs to a click before.
            _release = null;
            _picturesToTell = _unseenPress is null ? LatestTelling : 0;
        }

        while (_events.TryDequeue(out var happening))
        {
            if (happening.IsPress)
            {
                _unseenPress = _picturesToTell > 0 ? null : happening.Place;
                isPressNew = true;
                _picturesToTell = 0;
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
        _picturesToTell--;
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
