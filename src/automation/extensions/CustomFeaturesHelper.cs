namespace UIAutomation.Engine3d;

/// <summary>
/// The agent's extensions: the classes in <see cref="GameSettings.CustomFeaturesNamespace"/> that implement one of the
/// contracts. Where only one may serve and there are several, none does.
/// </summary>
public sealed class CustomFeaturesHelper
{
    private CustomFeaturesHelper()
    {
    }

    public static CustomFeaturesHelper Instance => field ??= new CustomFeaturesHelper();

    public IReadOnlyList<IInteractiveObjectsCollector> Collectors { get; } = GetProvidersList<IInteractiveObjectsCollector>();

    public IReadOnlyList<ICustomPropertiesListGame> GameProperties { get; } = GetProvidersList<ICustomPropertiesListGame>();

    public IReadOnlyList<ICustomPropertiesListUI> UiProperties { get; } = GetProvidersList<ICustomPropertiesListUI>();

    public IProfiler? Profiler { get; } = GetProvider<IProfiler>();

    public IGameCustomSettings? CustomSettingsController { get; } = GetProvider<IGameCustomSettings>();

    public ICustomDataProvider? CustomDataProvider { get; } = GetProvider<ICustomDataProvider>();

    private static List<T> GetProvidersList<T>() => TypeCatalogue.CreateAll<T>(type =>
        type.Namespace?.StartsWith(GameSettings.CustomFeaturesNamespace, StringComparison.Ordinal) ?? false);

    private static T? GetProvider<T>() where T : class => GetProvidersList<T>() is [var only] ? only : null;
}
