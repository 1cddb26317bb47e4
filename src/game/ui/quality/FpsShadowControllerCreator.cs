namespace ORV.Views;

/// <summary>Starts the frame-rate check of a stage; where the server has switched that off, shadows are always on.</summary>
public sealed class FpsShadowControllerCreator : Component
{
    public GameObject ControllerTemplate = null!;

    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;

    protected override void Started()
    {
        if (_featureFlagService.IsEnabled(FeatureFlagService.FeatureFlagId.fps_shadow_controller))
        {
            _instantiationService.InstantiatePrefabAsChild(ControllerTemplate, GameObject);
            return;
        }

        var settings = _modelCache.Get<SettingsConfigurationModel>();
        settings.ShadowsDisabled = false;
        _configurationService.SaveXml(settings);
    }
}
