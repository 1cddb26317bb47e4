namespace SceneEngine.Window;

/// <summary>
/// Says after which step a picture is due. A load waits for frames, and nobody sees them: below a loading screen, as many as
/// there is time for go into one picture.
/// </summary>
internal sealed class LoadPacer
{
    /// <summary>Steps that are dear, as those of a load, are not made up for: the picture comes first.</summary>
    public static readonly TimeSpan Budget = TimeSpan.FromMilliseconds(25);

    /// <summary>A step below a loading screen that is over sooner has got nothing done.</summary>
    private static readonly TimeSpan IdleStep = TimeSpan.FromMilliseconds(0.5);

    private const int IdleStepsInARow = 3;

    private int _stepsLeft;
    private int _idleSteps;
    private bool _wasCovered;

    /// <summary>Whether the steps that were due are done, and others follow since there is time.</summary>
    public bool IsHurrying { get; private set; }

    public bool HasStepsLeft => _stepsLeft > 0;

    /// <summary>A load often waits for a frame or two. When it waits for more, that is the work of another thread.</summary>
    public bool WaitsForOthers => _idleSteps >= IdleStepsInARow;

    public void BeginPicture(int steps) => (_stepsLeft, _idleSteps) = (steps, 0);

    /// <summary>Called at the end of each step.</summary>
    /// <param name="spent">The time since the picture began.</param>
    public bool IsPictureDue(TimeSpan spent, bool isCovered)
    {
        // What a load has brought is drawn at once, since the loading screen waits for that.
        bool hasTime = spent < Budget;
        if (--_stepsLeft > 0 && hasTime && (isCovered || !_wasCovered))
            return false;

        // The loading screen itself comes first, as the answer to a click.
        IsHurrying = hasTime && isCovered && _wasCovered;
        if (!IsHurrying)
            _stepsLeft = 0;
        return !IsHurrying;
    }

    public void NoteHurriedStep(TimeSpan length) => _idleSteps = length < IdleStep ? _idleSteps + 1 : 0;

    /// <summary>Whether a load is over and what it shows has just been drawn, still below its loading screen.</summary>
    public bool EndPicture(bool isCovered, bool hasPainted)
    {
        bool isLoadOver = _wasCovered && !isCovered && hasPainted;
        _wasCovered = isCovered || _wasCovered && !isLoadOver;
        return isLoadOver;
    }
}
