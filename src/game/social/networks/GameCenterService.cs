/*
 * Signs in to the platform at the start of the game and links its account to the player's. If
 * nobody is signed in, Authenticate goes through ApiAuth, which calls it again after a successful
 * sign-in; that second pass either links the account or finishes. The ways out meet in
 * FinishLogin, and a timer of five seconds leads there too when no answer comes. Achievements
 * loaded along the way are kept, so that later progress can be compared with them.
 */
using static ORV.Services.QuillCoreSocialService;

namespace ORV.Services;

/// <summary>
/// Signs in to the platform's game services, links that account to the player's, and reports achievements there.
/// </summary>
public class GameCenterService
{
    private const float SecondsOfPatience = 5;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly CredentialsService _credentialsService = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;
    [Inject] private readonly QuillCoreSocialService _platform = null!;

    /// <summary>
    /// Null until the platform has delivered them; PublishAchievementProgress reports nothing
    /// before that.
    /// </summary>
    private Achievement[]? _achievements;
    private Action<bool>? _callback;
    private Routine? _fallback;

    public virtual void PublishAchievementProgress(QuestModel quest)
    {
        // A quest past its last level has no goal left to measure against.
        if (!_platform.IsAuthenticated() || _achievements is null || quest.CurrentLevel >= quest.Definition.Levels.Count)
            return;

        var level = quest.Definition.Levels[quest.CurrentLevel];
        // The type followed by the level's number: a type Fish at level 3 gives "Fish3".
        string id = $"{quest.Definition.Type}{level.level}";
        float progress = (float)quest.Progress / level.goal;
        // Reports just what is higher than the cached value. An id the platform does not list
        // yields null, and a comparison with null is false, so it is passed over.
        if (progress > Array.Find(_achievements, achievement => achievement.id == id)?.percentCompleted)
            _platform.ReportAchievementProgress(id, progress);
    }

    /// <summary>The callback runs once and always with true: the game starts with or without the platform.</summary>
    public virtual void Authenticate(Action<bool>? callback)
    {
        _callback = callback;
        _messageBroker.Sub<SocialLoginSuccesful>(UpdateSocialDataFromCurrent);
        if (!_platform.IsAuthenticated())
        {
            ApiAuth();
        }
        else if (!CanLinkAccount())
        {
            FinishLogin();
        }
        else
        {
            // A link that the server refuses reports nothing, and the start must not wait for it.
            StartFallback();
            _messageBroker.Sub<InvalidCredentialsError>(OnInvalidCredsTryAddingSocialConnection);
            _messageBroker.Sub<SocialLoginComplete>(OnSocialLoginComplete);
            _messageBroker.Pub(new SocialLoginMessage(_platform.GetSocialId(), SocialNetwork.GAME_CENTER));
            _platform.LoadAchievements(OnAchievementsLoadedCacheThem);
        }
    }

    /// <summary>
    /// Linking needs a real platform id. It is skipped when there is a preferred account and this
    /// id is already known; a known id without a preferred account is still linked.
    /// </summary>
    public bool CanLinkAccount() =>
        _platform.GetSocialId() is not DefaultSocialId and var id
        && !(_credentialsService.HasPreferredAccount() && _credentialsService.HasSocialAccount(id));

    public void ApiAuth()
    {
        StartFallback();
        // The timer may have run out before this answer. The callback has then been called and
        // cleared, and a late sign-in still goes on to link the account, with nobody left to tell.
        _platform.Authenticate(isSignedIn =>
        {
            if (isSignedIn)
                Authenticate(_callback);
            else
                FinishLogin();
        });
    }

    public void FinishLogin()
    {
        // Stops the timer, so that it cannot end a later login that has its own callback.
        _fallback?.Stop();
        _fallback = null;
        _messageBroker.Unsubscribe<SocialLoginSuccesful>(UpdateSocialDataFromCurrent);
        var callback = _callback;
        // Cleared before the call, so that whichever ending comes first is the one that reports,
        // and later ones find nothing to call.
        _callback = null;
        callback?.Invoke(true);
    }

    public void UpdateSocialDataFromCurrent(SocialLoginSuccesful signal) =>
        _credentialsService.UpdateSocialData(_platform.GetSocialId(), _platform.GetSocialName() ?? "");

    public void OnInvalidCredsTryAddingSocialConnection(InvalidCredentialsError error)
    {
        _messageBroker.Unsubscribe<InvalidCredentialsError>(OnInvalidCredsTryAddingSocialConnection);
        // Must come before the link is built, which reads the platform id back from the
        // credentials. The signal's content is not used, so a default one will do.
        UpdateSocialDataFromCurrent(default);
        var link = new Proto.SocialConnect
        {
            identifier = _modelCache.Get<PlayerCredentialsModel>().SocialApiId,
            network = Proto.SocialNetwork.GAME_CENTER,
        };
        // No handler is given for a refusal; the timer then brings the login to its end.
        _networkManager.SendMessage(RequestMapping.settingsSocialConnect(link), OnLinked, null);

        void OnLinked()
        {
            _messageBroker.Pub(RequestMapping.characterLoad());
            _messageBroker.Pub(new SocialConnectSuccess());
            FinishLogin();
        }
    }

    public void OnAchievementsLoadedCacheThem(Achievement[] achievements) => _achievements = achievements;

    private void OnSocialLoginComplete(SocialLoginComplete signal)
    {
        // The account was found, so a later rejection must not set off a link.
        _messageBroker.Unsubscribe<InvalidCredentialsError>(OnInvalidCredsTryAddingSocialConnection);
        FinishLogin();
    }

    private void StartFallback()
    {
        // Keeps a timer that is already running: signing in and linking together get five seconds,
        // not five each.
        _fallback ??= _coroutineProvider.StartCoroutine(GiveUp());

        IEnumerator<Wait> GiveUp()
        {
            yield return Wait.Seconds(SecondsOfPatience);
            FinishLogin();
        }
    }
}
