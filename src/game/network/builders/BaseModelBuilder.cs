/*
 * Carries a server payload to a published model. Initialize calls RegisterConverters, where a
 * subclass pairs payload types with its converters through RegisterConverter; the broker then runs
 * Convert for a payload, which publishes the returned model or reports the failure.
 * BaseAfterInject has to run before that, because the services are null until then. Builders share
 * their models through the ModelCache, which GetOrInit reads.
 */
namespace ORV.Builder;

/// <summary>Turns the server's payloads into one client model, and publishes it after each.</summary>
/// <remarks>
/// Every converter first reads the whole payload and only then touches a model, so that one that is refused changes nothing.
/// </remarks>
public abstract class BaseModelBuilder<TModel> : IInitializable
{
    protected ModelCache ModelCache { get; private set; } = null!;
    protected ORVMessageBroker MessageBroker { get; private set; } = null!;
    protected BalancingService BalancingService { get; private set; } = null!;
    protected ConfigurationService ConfigurationService { get; private set; } = null!;
    protected LocalizationService LocalizationService { get; private set; } = null!;
    protected FeatureFlagService FeatureFlagService { get; private set; } = null!;

    protected BalancingModel Balancing => GetOrInit<BalancingModel>();
    /// <summary>
    /// Made anew at each use, so that it works with the balancing model that the cache holds at
    /// that moment.
    /// </summary>
    protected RecordConverter Records => new(Balancing);

    [Inject]
    public void BaseAfterInject(
        ModelCache modelCache,
        ORVMessageBroker messageBroker,
        BalancingService balancingService,
        ConfigurationService configurationService,
        LocalizationService localizationService,
        FeatureFlagService featureFlagService)
    {
        ModelCache = modelCache;
        MessageBroker = messageBroker;
        BalancingService = balancingService;
        ConfigurationService = configurationService;
        LocalizationService = localizationService;
        FeatureFlagService = featureFlagService;
    }

    public virtual void Initialize() => RegisterConverters();

    protected abstract void RegisterConverters();

    protected T GetOrInit<T>()
        where T : new() => ModelCache.Get<T>();

    /// <summary>
    /// Several builders may subscribe to the same payload type, and nothing here sets an order
    /// among them.
    /// </summary>
    protected void RegisterConverter<TPayload>(Func<TPayload, TModel> converter) =>
        MessageBroker.Sub<TPayload>(payload => Convert(payload, converter));

    private void Convert<TPayload>(TPayload payload, Func<TPayload, TModel> converter)
    {
        try
        {
            // An exception that comes out of Pub ends in the catch below too, not just one from
            // the converter.
            MessageBroker.Pub(converter(payload));
        }
        catch (Exception exception)
        {
            string name = typeof(TPayload).Name;
            LoggingService.LogError($"Error in {name} converter {exception}");
            MessageBroker.Pub(new NetworkErrorMessage("Invalid Data received", $"{name}: {exception.Message}"));
            // Carries the payload's type, so that a listener can tell which request was refused
            // without reading the error text.
            MessageBroker.Pub(new PayloadRefused(typeof(TPayload)));
        }
    }
}
