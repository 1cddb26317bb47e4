namespace UIAutomation.Engine3d;

/// <summary>
/// The agent's extensions: the classes in <see cref="GameSettings.CustomFeaturesNamespace"/> that implement one of the
/// contracts. Where only one may serve and there are several, none does.
/// </summary>
public sealed class CustomFeaturesHelper
{
    private readonly List<IInteractiveObjectsCollector> _collectors = GetProvidersList<IInteractiveObjectsCollector>();
    private readonly List<ICustomPropertiesListGame> _gameProperties = GetProvidersList<ICustomPropertiesListGame>();
    private readonly List<ICustomPropertiesListUI> _uiProperties = GetProvidersList<ICustomPropertiesListUI>();
    private readonly IProfiler? _profiler = GetProvider<IProfiler>();
    private readonly IGameCustomSettings? _customSettingsController = GetProvider<IGameCustomSettings>();
    private readonly ICustomDataProvider? _customDataProvider = GetProvider<ICustomDataProvider>();

    /// <summary>Filled once, when it is first asked for.</summary>
    public static CustomFeaturesHelper Instance => World.Current.Lasting<CustomFeaturesHelper>();

    /// <summary>A new one of each extension that keeps the contract.</summary>
    public static List<T> GetProvidersList<T>() => TypeCatalogue.CreateAll<T>(type =>
        type.Namespace?.StartsWith(GameSettings.CustomFeaturesNamespace, StringComparison.Ordinal) ?? false);

    public static T? GetProvider<T>() where T : class => GetProvidersList<T>() is [var only] ? only : null;

    public IReadOnlyList<IInteractiveObjectsCollector> GetInteractiveObjectCollectorsPool() => _collectors;

    public IReadOnlyList<ICustomPropertiesListGame> GetPropertiesListGamePool() => _gameProperties;

    public IReadOnlyList<ICustomPropertiesListUI> GetPropertiesListUiPool() => _uiProperties;

    public IProfiler? GetProfiler() => _profiler;

    public IGameCustomSettings? GetGameCustomSettingsController() => _customSettingsController;

    public ICustomDataProvider? GetCustomDataProvider() => _customDataProvider;
}
