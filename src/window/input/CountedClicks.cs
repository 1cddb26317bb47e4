using System.Runtime.InteropServices;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>Finds lost clicks where the system says how often the button went down: on Windows and macOS.</summary>
/// <param name="takePresses">The presses since it was last asked.</param>
internal sealed partial class CountedClicks(Func<int> takePresses) : ILostClicks
{
    /// <summary>For so many pictures the cursor must have been on the window before a press can be meant for it.</summary>
    private const int PicturesUntilOurs = 4;

    private const int WindowsLeftButton = 1;
    private const int WindowsRightButton = 2;
    private const int WindowsButtonsSwapped = 23;
    private const int MacWholeSession = 0;
    private const int MacLeftMouseDown = 1;

    private readonly List<Vector2> _lost = [];
    private int _unseen;
    private Vector2 _place;
    private bool _wasDown;

    public static CountedClicks? Listen() =>
        OperatingSystem.IsWindows() ? Primed(TakeWindowsPress) : OperatingSystem.IsMacOS() ? Primed(CountMacPresses()) : null;

    /// <summary>The system may be a picture ahead of Raylib, so a press counts as lost only at the next call.</summary>
    public IReadOnlyList<Vector2> TakeLost(bool isSeenDown)
    {
        int fresh = takePresses();
        int lost = _unseen;
        if (isSeenDown && !_wasDown)
            (lost, fresh) = fresh > 0 ? (lost, fresh - 1) : (Math.Max(0, lost - 1), 0);

        _lost.Clear();
        for (; lost > 0; lost--)
            _lost.Add(_place);
        (_unseen, _wasDown, _place) = (fresh, isSeenDown, Desktop.Cursor);
        return _lost;
    }

    public void Dispose()
    {
    }

    /// <summary>
    /// Forgets the click that started the game, and presses on the window's own frame, though the window may have grown under
    /// the cursor since.
    /// </summary>
    private static CountedClicks Primed(Func<int> takePresses)
    {
        takePresses();
        int picturesInside = 0;
        return new CountedClicks(() =>
        {
            int presses = takePresses();
            picturesInside = Raylib.IsCursorOnScreen() ? picturesInside + 1 : 0;
            return picturesInside > PicturesUntilOurs ? presses : 0;
        });
    }

    private static int TakeWindowsPress() =>
        GetAsyncKeyState(GetSystemMetrics(WindowsButtonsSwapped) == 0 ? WindowsLeftButton : WindowsRightButton) & 1;

    private static Func<int> CountMacPresses()
    {
        uint counted = 0;
        return () =>
        {
            uint before = counted;
            counted = CGEventSourceCounterForEventType(MacWholeSession, MacLeftMouseDown);
            return (int)(counted - before);
        };
    }

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32")]
    private static partial int GetSystemMetrics(int index);

    [LibraryImport("/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics")]
    private static partial uint CGEventSourceCounterForEventType(int state, int type);
}
