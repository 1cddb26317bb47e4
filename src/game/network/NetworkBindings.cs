/*
 * Registers the services for the server connection, error handling, login, session and outside
 * links with the container. Install only makes the bindings; the classes receive them by
 * injection, so removing a line affects every class that asks for that type.
 */
using ORV.Proto;

namespace ORV.Networking;

/// <summary>The services of the server connection and the session.</summary>
internal static class NetworkBindings
{
    public static void Install(Container container)
    {
        // These three are bound to their interfaces, which is what users name: BaseOffersView, for
        // instance, injects IConnectionStatusService. Another implementation can be put in here
        // without touching them.
        container.Bind<HttpTransport>().As<IHttpTransport>();
        container.Bind<ConnectionStatusService>().As<IConnectionStatusService>();
        container.Bind<NetworkClient>().As<INetworkClient>();
        container.Bind<NetworkManager>();
        container.Bind<GodMessageExtractor>();
        container.Bind<ModelSyncService>();
        container.Bind<UnsentActions>();

        container.Bind<NetworkErrorHandler>();
        container.Bind<GameExceptionManager>();
        container.Bind<ModelReloader>();
        container.Bind<HttpStatusReactions>();
        container.Bind<NetworkNotices>();

        // Bound as an object made here, with its constructor argument given by hand.
        container.BindInstance(new MasterServer(url: null));
        container.Bind<MasterRequestFactory>();
        container.Bind<AuthService>();
        container.Bind<CredentialsService>();
        container.Bind<LoginRescue>();
        container.Bind<PersistenceService>();
        container.Bind<SystemService>();
        container.Bind<AppRestart>();
        container.Bind<PlayerSwitch>();

        container.Bind<NoAttribution>().As<IAttribution>();
        container.Bind<IntegrationService>();
        container.BindInstance(new AppStore());
        container.Bind<ExternalLinks>();
        container.Bind<SupportService>();
        container.Bind<AppRatingService>();
    }
}
