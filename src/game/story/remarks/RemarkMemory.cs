namespace ORV.StoryStage;

/// <summary>
/// Keeps passing remarks rare: a while lies between two, and none comes twice until the game is started again. Only who asks
/// for one gets it at any time.
/// </summary>
public sealed class RemarkMemory
{
    private const double SecondsBetween = 60;

    private readonly HashSet<string> _made = [];
    private double _quietUntil;

    /// <summary>Tells whether the remark may be made now, and then counts it as made.</summary>
    public bool TryTakeTurn(string remark, double now, bool isAskedFor)
    {
        if (!isAskedFor && (now < _quietUntil || _made.Contains(remark)))
            return false;
        _made.Add(remark);
        _quietUntil = now + SecondsBetween;
        return true;
    }
}
