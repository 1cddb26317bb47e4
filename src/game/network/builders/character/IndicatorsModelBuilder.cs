/*
 * Updates the badge counts, and merges unlocked features and perks into the cached character.
 * Since it changes two models, it publishes the character itself and leaves the indicators to the
 * base class.
 */
namespace ORV.Builder;

/// <summary>Keeps the numbers on the badges, and the features and perks that come along with them.</summary>
public sealed class IndicatorsModelBuilder : BaseModelBuilder<IndicatorsModel>
{
    private FeatureFlagService _featureFlagService = null!;

    [Inject]
    public void AfterInject(FeatureFlagService featureFlagService) => _featureFlagService = featureFlagService;

    protected override void RegisterConverters() => RegisterConverter<Proto.Indicators>(CreateOrUpdateIndicators);

    private IndicatorsModel CreateOrUpdateIndicators(Proto.Indicators wire)
    {
        // Null means that the message says nothing about perks, and the character keeps its own;
        // an empty list does replace them.
        var perks = wire.perks is null ? null : CharacterRecord.ReadPerks(wire.perks.perks, Records);
        var features = wire.unlocked_features.ConvertAll(feature =>
            (Id: feature.feature_id ?? throw new InvalidDataException("An unlocked feature has no id."), Status: feature.status));

        var indicators = GetOrInit<IndicatorsModel>();
        indicators.NewMessageCount = wire.new_ingame_messages;
        // With 5 requests, 3 of them seen, the badge shows 2. The local list can be ahead of the
        // server's count, and 1 - 2 must not give a negative badge.
        indicators.NewFriendRequestCount = Math.Max(0, wire.friend_requests - CountRequestsSeen());

        var character = GetOrInit<CharacterModel>();
        // Has to be worked out, down to the ToList, before the loop adds these ids to the
        // character; afterwards none would be new.
        var newFeatures = features.Select(feature => feature.Id).Except(character.UnlockedFeatures.Keys).ToList();
        foreach (var (id, status) in features)
            character.UnlockedFeatures[id] = status;
        character.Perks = perks ?? character.Perks;

        // Runs once statuses and perks are set, so that the handler meets an updated character.
        newFeatures.ForEach(_featureFlagService.HandleNewUnlockedFeature);
        MessageBroker.Pub(character);
        return indicators;
    }

    /// <summary>Of those that are still open.</summary>
    private int CountRequestsSeen()
    {
        var seen = GetOrInit<NewsFeedModel>().FriendRequestsSeen;
        return GetOrInit<FriendListModel>().Requests.Count(request => seen.Contains(request.Id));
    }
}
