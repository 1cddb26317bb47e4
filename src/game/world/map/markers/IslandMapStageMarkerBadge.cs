/*
 * Ties the camp's badge to the news feed: Init keeps the tier, subscribes to NewsFeedModel and
 * checks once, and each message repeats the check for that tier.
 */
namespace ORV.Views;

/// <summary>The "new" on a marker; the camp's shows while something waits there.</summary>
public class IslandMapStageMarkerBadge : Component
{
    public GameObject BadgeIcon = null!;
    public TextRenderer BadgeText = null!;

    private NewsFeedService _newsFeedService = null!;
    private ORVMessageBroker? _messageBroker;
    private int _campTier;

    [Inject]
    public void AfterInject(NewsFeedService newsFeedService, ORVMessageBroker messageBroker)
    {
        _newsFeedService = newsFeedService;
        _messageBroker = messageBroker;
    }

    public void Init(int campTier)
    {
        // Before injection there is neither a broker to subscribe to nor a news service to ask, so
        // the badge is left as it is.
        if (_messageBroker is null)
            return;

        _campTier = campTier;
        _messageBroker.Sub<NewsFeedModel>(OnNews);
        CheckForUpdates();
    }

    public void CheckForUpdates()
    {
        bool hasNews = _newsFeedService.HasFilteredUpdates(_campTier, NewsFeedService.CampNews);
        BadgeIcon.SetActive(hasNews);
        BadgeText.GameObject.SetActive(hasNews);
    }

    private void OnNews(NewsFeedModel news) => CheckForUpdates();
}
