/*
 * Copies the server's push setting into the cached settings, which are then published but not
 * saved here.
 */
namespace ORV.Builder;

/// <summary>Takes over the one setting that the server keeps.</summary>
public sealed class SettingsModelBuilder : BaseModelBuilder<SettingsConfigurationModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.Settings>(CreateOrUpdateSettingsModel);

    private SettingsConfigurationModel CreateOrUpdateSettingsModel(Proto.Settings wire)
    {
        var settings = GetOrInit<SettingsConfigurationModel>();
        // The two sides count in opposite directions, hence the negation.
        settings.PushDisabled = !wire.push_enabled;
        return settings;
    }
}
