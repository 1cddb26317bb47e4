/*
 * Builds a fresh flag model from each profile, caches it and saves it as JSON; nothing of the
 * former model is carried over.
 */
namespace ORV.Builder;

/// <summary>Replaces the feature flags by the server's list.</summary>
public sealed class FeatureFlagModelBuilder : BaseModelBuilder<FeatureFlagModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.FeatureFlagProfile>(RecreateFeatureFlagsModel);

    private FeatureFlagModel RecreateFeatureFlagsModel(Proto.FeatureFlagProfile wire)
    {
        var flags = wire.flags.ConvertAll(flag => new FeatureFlagModel.Flag(flag.name ?? "", flag.enabled));
        var model = new FeatureFlagModel(wire.timestamp?.timestamp ?? 0, flags);
        // Comes before caching and saving, so that both get the default flags too.
        model.EnableDefaultFlags();
        ModelCache.Set(model);
        ConfigurationService.SaveJson(model);
        return model;
    }
}
