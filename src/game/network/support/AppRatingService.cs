/*
 * Turns quest messages into a popup that asks for a rating. The messages set pending marks,
 * CheckCondition weighs these against the feature flag, the connection and the running pauses, and
 * TryOpenAppRating shows the popup later, when its caller finds the moment right. Each answer
 * writes the end of a pause into the rating model, which is saved and published, and which the
 * next check reads.
 */
using ORV.Tools;

namespace ORV.Services;

/// <summary>
/// Asks a player who has just achieved something to rate the game, and stays away for a while after each answer.
/// </summary>
public class AppRatingService : IInitializable
{
    /// <summary>
    /// These are added to Now and so share its unit; a reminder waits a tenth as long as a closed
    /// popup.
    /// </summary>
    private const int RatePositiveTimerDuration = 259_200;
    private const int RemindMeLaterTimerDuration = 25_920;
    private const int NoThanksTimerDuration = 518_400;
    private const int ContactSupportTimerDuration = 259_200;
    private const int CloseTimerDuration = 259_200;
    private const int ChapterOfFirstPrompt = 1;

    [Inject] private readonly AppStore _store = null!;
    [Inject] private readonly ExternalLinks _links = null!;
    [Inject] private readonly SupportService _support = null!;
    [Inject] private readonly QuestsService _quests = null!;
    [Inject] private readonly QuestlineService _questlines = null!;
    [Inject] private readonly FeatureFlagService _featureFlags = null!;
    [Inject] private readonly IConnectionStatusService _connection = null!;
    [Inject] private readonly ConfigurationService _configuration = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _broker = null!;
    [Inject] private readonly UiService _ui = null!;

    private bool _appRatingPopupPending;
    private bool _isQuestlineCheckPending;
    private bool _isDailyQuestCheckPending;

    /// <summary>The answers after which the question stays away for a while.</summary>
    public enum TimerType { RateNow, RemindMeLater, NoThanks, ContactSupport, Close }

    private AppRatingModel Model => _modelCache.Get<AppRatingModel>();

    private static long Now => TimeUtils.GetUnixTimeStampNow();

    public void Initialize()
    {
        // Or-ing keeps the mark when a claim of another kind follows before the QuestsModel that
        // triggers the check.
        _broker.Sub<WillClaimQuestMessage>(claim => _isDailyQuestCheckPending |= claim.QuestDefinition.Daily);
        _broker.Sub<QuestsModel>(_ => CheckCondition());
        _broker.Sub<Proto.QuestlineUpdate>(_ =>
        {
            _isQuestlineCheckPending = true;
            CheckCondition();
        });
    }

    /// <summary>Call it at a quiet moment: it shows the popup if one is due.</summary>
    public void TryOpenAppRating()
    {
        if (!Consume(ref _appRatingPopupPending))
            return;

        // Showing the popup counts, not answering it: from here on the questline no longer leads
        // to it, only finished daily quests do.
        if (!Model.IsFirstPromptDone)
            Change(model => model.IsFirstPromptDone = true);
        _ui.Show(ScreenType.RatingPopUp);
    }

    public void RateNow()
    {
        if (_store.RatingLink is { } link)
            _links.Open(link);
        else
            LoggingService.LogError("AppRatingService could not generate rating url.");

        Model.IsRatingDone = true;
        StartTimer(TimerType.RateNow);
    }

    public void RemindMeLater() => StartTimer(TimerType.RemindMeLater);

    public void NoThanks() => StartTimer(TimerType.NoThanks);

    public void ContactSupport()
    {
        _support.RequestSupportSession();
        StartTimer(TimerType.ContactSupport);
    }

    public void Close() => StartTimer(TimerType.Close);

    /// <summary>
    /// Stores when the pause ends, not when it began: NoThanks at 1,000,000 writes 1,518,400. An
    /// unknown type throws before anything is saved.
    /// </summary>
    private void StartTimer(TimerType type) => Change(model => _ = type switch
    {
        TimerType.RateNow => model.RateNowTimeStamp = Now + RatePositiveTimerDuration,
        TimerType.RemindMeLater => model.RemindMeLaterTimeStamp = Now + RemindMeLaterTimerDuration,
        TimerType.NoThanks => model.NoThanksTimeStamp = Now + NoThanksTimerDuration,
        TimerType.ContactSupport => model.ContactSupportTimeStamp = Now + ContactSupportTimerDuration,
        TimerType.Close => model.CloseTimeStamp = Now + CloseTimerDuration,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "Attempting to reset unsupported timertype in AppRating"),
    });

    private void CheckCondition()
    {
        // The general conditions come first, so that a failed one leaves the pending marks for a
        // later check. If the questline earns the popup, the daily mark stays unspent too.
        if (IsRatingPossible() && (HasEarnedFirstPrompt() || HasFinishedDailyQuests()))
            _appRatingPopupPending = true;
    }

    /// <summary>
    /// The mark is spent even if the chapter is still open, so the next try needs another
    /// QuestlineUpdate.
    /// </summary>
    private bool HasEarnedFirstPrompt() =>
        !Model.IsFirstPromptDone
        && Consume(ref _isQuestlineCheckPending)
        && _questlines.IsQuestlineIndexCompleted(ChapterOfFirstPrompt);

    /// <summary>
    /// Without a daily claim beforehand, a QuestsModel that merely shows finished quests asks for
    /// nothing.
    /// </summary>
    private bool HasFinishedDailyQuests() => Consume(ref _isDailyQuestCheckPending) && _quests.AreAllDailyQuestsCompleted();

    private bool IsRatingPossible()
    {
        var model = Model;
        long[] timers =
        [
            model.RateNowTimeStamp, model.RemindMeLaterTimeStamp, model.NoThanksTimeStamp, model.ContactSupportTimeStamp,
            model.CloseTimeStamp,
        ];
        // The latest of the five ends decides, so one running pause is enough to block. At 100,
        // ends of 0, 90 and 100 let the popup through, and 101 does not.
        return _featureFlags.IsEnabled(FeatureFlagService.FeatureFlagId.app_rating)
            && _connection.HasInternetConnection()
            && (!model.IsRatingDone || _store.AsksAgainAfterRating)
            && timers.Max() <= Now;
    }

    private void Change(Action<AppRatingModel> change)
    {
        change(Model);
        _configuration.SaveJson(Model);
        _broker.Pub(Model);
    }

    private static bool Consume(ref bool flag)
    {
        bool wasSet = flag;
        flag = false;
        return wasSet;
    }
}
