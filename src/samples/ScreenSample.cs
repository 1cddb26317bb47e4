using ORV.Msgs.GameStateManager;

namespace ORV.Samples;

/// <summary>
/// Opens one screen with sample data, in a game that has logged in and shows nothing else. The class is named after the
/// screen, and each of its public methods, plain or a routine, is one state of it.
/// </summary>
public abstract class ScreenSample(ScreenType screen)
{
    [Inject] private readonly Container _container = null!;

    protected UiService Ui => Get<UiService>();

    protected ModelCache Models => Get<ModelCache>();

    protected ORVMessageBroker Broker => Get<ORVMessageBroker>();

    protected T Get<T>()
        where T : class => _container.Resolve<T>();

    protected string Translate(string key) => Get<LocalizationService>().GetTranslation(key);

    /// <summary>Whatever the game asks from now on gets no answer.</summary>
    protected void CutOffServer() => Get<IHttpTransport>().Dispose();

    protected void Show(object? viewData = null) => Ui.Show(screen, viewData);

    /// <summary>For a routine that goes on when the screen is there.</summary>
    protected Wait Shown(object? viewData = null)
    {
        Show(viewData);
        return Wait.Until(() => Ui.IsVisible(screen));
    }

    /// <summary>Makes that stage of the server the current one, without opening it.</summary>
    protected IEnumerator<Wait> ChooseStage(int id)
    {
        var island = Models.Get<IslandModel>();
        var map = Get<IslandMapService>();
        map.RequestStageDataFromBackend(id);
        yield return Wait.Until(() => island.GetStageModel(id) is not null);
        Broker.Pub(new StageLoadRequest(island.GetStageModel(id)!, map.GetStageDefinition(id)!));
    }

    protected T View<T>()
        where T : Component => Ui.GetLoadedUiLayout(screen)!.GetComponentInChildren<T>(includeInactive: true)!;
}
