namespace ORV.Services;

/// <summary>Tells whether the server has switched a feature on, and whether the player has unlocked one.</summary>
public class FeatureFlagService
{
    private ModelCache _modelCache = null!;
    private ORVMessageBroker _messageBroker = null!;

    /// <summary>The server's flags; the names are the keys of its list.</summary>
    public enum FeatureFlagId
    {
        none = 0,
        fps_shadow_controller = 2,
        facebook = 4,
        pet_starter_bundle = 6,
        video_ads = 7,
        app_rating = 8,
        item_search = 9,
        friend_errands = 10,
        coop_challenges = 11,
        sell_knowledgepoints = 12,
        offers_tab = 13,
        premium_upsell_offers = 14,
        shiny_weapon = 15,
    }

    /// <summary>What a player unlocks by playing; the names are the keys of the character's counters.</summary>
    public enum UnlockedFeatureId
    {
        none,
        trader,
        pets,
        friend_errands,
        dailyquest_job,
    }

    [Inject]
    public void AfterInject(ModelCache modelCache, ORVMessageBroker messageBroker)
    {
        _modelCache = modelCache;
        _messageBroker = messageBroker;
    }

    public virtual bool IsEnabled(string flag) => _modelCache.Get<FeatureFlagModel>().IsEnabled(flag);

    public virtual bool IsEnabled(FeatureFlagId flag) => IsEnabled(flag.ToString());

    /// <summary>No name asks for nothing and is unlocked; a name that is no feature never is.</summary>
    public bool IsUnlocked(string? feature) =>
        string.IsNullOrEmpty(feature)
        || Enum.GetValues<UnlockedFeatureId>()
            .Any(id => feature.Equals(id.ToString(), StringComparison.OrdinalIgnoreCase) && IsUnlocked(id));

    /// <summary>Leaves no garbage, since the map asks every second.</summary>
    public virtual bool IsUnlocked(UnlockedFeatureId feature) =>
        feature == UnlockedFeatureId.none
        || _modelCache.Get<CharacterModel>().UnlockedFeatures.GetValueOrDefault(Enum.GetName(feature)!) > 0;

    public virtual bool IsUnlockedAndEnabled(FeatureFlagId flag, UnlockedFeatureId feature) =>
        IsEnabled(flag) && IsUnlocked(feature);

    public void RequestFeatureFlags() => _messageBroker.Pub(RequestMapping.featureFlagsList());

    public void HandleNewUnlockedFeature(string feature) => _messageBroker.Pub(new FeatureFlagUnlockedEvent(feature));
}
