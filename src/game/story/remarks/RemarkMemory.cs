namespace ORV.StoryStage;

/// <summary>Keeps passing remarks rare: a while lies between two, and none comes twice until the game is started again.</summary>
public sealed class RemarkMemory
{
    private const double SecondsBetween = 60;

    private readonly HashSet<string> _made = [];
    private double _quietUntil;

    /// <summary>Tells whether the remark may be made now, and then counts it as made.</summary>
    public bool TryTakeTurn(string remark, double now)
    {
        if (now < _quietUntil || !_made.Add(remark))
            return false;
        _quietUntil = now + SecondsBetween;
        return true;
    }
}
