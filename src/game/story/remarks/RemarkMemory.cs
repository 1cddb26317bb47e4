namespace ORV.StoryStage;

/// <summary>
/// Keeps passing remarks rare: a while lies between two, and none comes twice in an evening, even if the game is started again.
/// Only who asks gets an answer at any time, though never the same of two things that are alike.
/// </summary>
public sealed class RemarkMemory
{
    private const double SecondsBetween = 60;

    /// <summary>Whoever has been away for so long begins another evening.</summary>
    private const long SecondsToForget = 6 * 3600;

    /// <summary>Of things whose like she has talked about before, in turn.</summary>
    private static readonly string[] SecondThoughts =
    [
        "SpeechPlayerCharacter.SetPieceAgain1",
        "SpeechPlayerCharacter.SetPieceAgain2",
        "SpeechPlayerCharacter.SetPieceAgain3",
        "SpeechPlayerCharacter.SetPieceAgain4",
    ];

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;

    private bool _isUnsaved;
    private int _secondThoughts;
    private double _quietUntil;

    /// <summary>She speaks amid a walk, which must not wait for the disk.</summary>
    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker)
    {
        messageBroker.Sub<StageStartedEvent>(_ => Save());
        messageBroker.Sub<StageCompletedEvent>(_ => Save());
    }

    /// <summary>Gives the key of what to say now about a thing with this remark, or none for silence.</summary>
    public string? Choose(string remark, double now, bool isAskedFor)
    {
        var evening = Recall();
        bool isNew = !evening.Made.Contains(remark);
        if (!isAskedFor && (now < _quietUntil || !isNew))
            return null;

        _isUnsaved = true;
        _quietUntil = now + SecondsBetween;
        evening.LastAt = _timeManager.GetCurrentServerTimeLong();
        if (!isNew)
            return SecondThoughts[_secondThoughts++ % SecondThoughts.Length];
        evening.Made.Add(remark);
        return remark;
    }

    /// <summary>Before anything was said, the saved ones may not even have been read.</summary>
    public void Save()
    {
        if (_isUnsaved)
            _configurationService.SaveJson(_modelCache.Get<RemarksModel>());
        _isUnsaved = false;
    }

    private RemarksModel Recall()
    {
        var evening = _modelCache.Get<RemarksModel>();
        int player = _modelCache.Get<PlayerCredentialsModel>().PlayerId;
        if (evening.PlayerId != player || _timeManager.GetCurrentServerTimeLong() - evening.LastAt > SecondsToForget)
            evening.Made.Clear();
        evening.PlayerId = player;
        return evening;
    }
}
