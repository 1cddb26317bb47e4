namespace ORV.StoryStage;

/// <summary>
/// Keeps passing remarks rare: a while lies between two, and none comes twice until the game is started again. Only who asks
/// gets an answer at any time, though never the same of two things that are alike.
/// </summary>
public sealed class RemarkMemory
{
    private const double SecondsBetween = 60;

    /// <summary>Of things whose like she has talked about before, in turn.</summary>
    private static readonly string[] SecondThoughts =
    [
        "SpeechPlayerCharacter.SetPieceAgain1",
        "SpeechPlayerCharacter.SetPieceAgain2",
        "SpeechPlayerCharacter.SetPieceAgain3",
        "SpeechPlayerCharacter.SetPieceAgain4",
    ];

    private readonly HashSet<string> _made = [];
    private int _secondThoughts;
    private double _quietUntil;

    /// <summary>Gives the key of what to say now about a thing with this remark, or none for silence.</summary>
    public string? Choose(string remark, double now, bool isAskedFor)
    {
        if (!isAskedFor && (now < _quietUntil || _made.Contains(remark)))
            return null;

        _quietUntil = now + SecondsBetween;
        return _made.Add(remark) ? remark : SecondThoughts[_secondThoughts++ % SecondThoughts.Length];
    }
}
