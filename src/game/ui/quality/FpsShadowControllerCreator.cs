namespace ORV.Views;

/// <summary>
/// Starts the frame-rate check of a stage, unless the player has chosen. Where the server has switched it off, shadows are on.
/// </summary>
public sealed class FpsShadowControllerCreator : Component
{
    public GameObject ControllerTemplate = null!;

    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;

    protected override void Started()
    {
        var settings = _modelCache.Get<SettingsConfigurationModel>();
        if (settings.AreShadowsThePlayersChoice)
            return;

        if (_featureFlagService.IsEnabled(FeatureFlagService.FeatureFlagId.fps_shadow_controller))
        {
            _instantiationService.InstantiatePrefabAsChild(ControllerTemplate, GameObject);
            return;
        }

        settings.ShadowsDisabled = false;
        _configurationService.SaveXml(settings);
    }
}
