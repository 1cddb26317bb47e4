using ORV.Infrastructure.MVFramework;
using ORV.Localization;

namespace ORV.UI;

/// <summary>
/// The code behind a screen, popup or HUD; it lives as long as its scene is loaded and may be shown many times.
/// </summary>
public abstract class BaseView : Listener
{
    protected ICoroutineProvider CoroutineProvider { get; private set; } = null!;

    protected ModelCache ModelCache { get; private set; } = null!;

    protected LocalizationService LocalizationService { get; private set; } = null!;

    protected UiService UiService { get; private set; } = null!;

    [Inject]
    public void BaseAfterInject(
        ICoroutineProvider coroutineProvider,
        ModelCache modelCache,
        LocalizationService localizationService,
        UiService uiService)
    {
        CoroutineProvider = coroutineProvider;
        ModelCache = modelCache;
        LocalizationService = localizationService;
        UiService = uiService;
    }

    public virtual void SetViewData(object? viewData) { }

    /// <summary>Once, before anything else: reads what takes longer than a frame, while the game goes on.</summary>
    public virtual IEnumerator<Wait> OnScreenLoad()
    {
        yield break;
    }

    /// <summary>Once, after its scene has been loaded and injected.</summary>
    public virtual void OnScreenPrepare() { }

    /// <summary>Each time it is opened or uncovered, while its root is still switched off.</summary>
    public virtual void OnScreenShow() { }

    /// <summary>Right after, with the root switched on: the moment for animators and routines.</summary>
    public virtual void OnScreenActive() { }

    /// <summary>The first popup has opened over this screen. Reaches a view on the root only.</summary>
    public virtual void OnScreenMoveToBackground() { }

    /// <summary>The last popup over this screen has closed. Reaches a view on the root only.</summary>
    public virtual void OnScreenMoveToForeground() { }

    /// <summary>Each time it is closed or covered, after its root has been switched off.</summary>
    public virtual void OnScreenHide() { }

    public virtual void OnScreenDestroy() { }

    public void HideScreen()
    {
        try
        {
            OnScreenHide();
        }
        finally
        {
            StopListening();
        }
    }

    /// <summary>Starts bindings to a model, which last until the view is hidden.</summary>
    protected SubscriptionBindingContainer<TModel> Subscribe<TModel>(string localizationParent = "")
    {
        var container = new SubscriptionBindingContainer<TModel>(
            MessageBroker, ModelCache, I10n(localizationParent), ModelCache.Get<TModel>(), this);
        Listen(container);
        return container;
    }

    protected string Translate(string key) => LocalizationService.GetTranslation(key);

    protected ViewLocalizationHelper I10n(string parent) => new(parent, LocalizationService);
}
