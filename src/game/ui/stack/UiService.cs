using Com.Quillmoor.Core.AssetProviderService;
using ORV.SceneStates;

namespace ORV.UI;

/// <summary>The one door through which the game opens and closes screens, popups, overlays and the parts of the HUD.</summary>
/// <remarks>The first <see cref="Show"/> of a screen takes a frame, to load its scene; later ones open it at once.</remarks>
public class UiService : IModel, IInitializable
{
    private readonly UiManager _uiManager = new();
    private readonly ScreenStack _stack;
    private readonly List<ScreenDataEntry> _activeHud = [];
    private ORVMessageBroker _messageBroker = null!;

    public UiService() => _stack = new ScreenStack(_uiManager);

    /// <summary>
    /// Hides what switches up to the island map, in place of the loading picture: a scene that ends in the dark stays dark.
    /// </summary>
    public Color? Curtain { get; set; }

    [Inject]
    public void AfterInject(
        ICoroutineProvider coroutineProvider,
        InstantiationService instantiationService,
        AssetProviderService assetProviderService,
        StateMachine stateMachine,
        ModelCache modelCache,
        GameObjectLookupService gameObjectLookupService,
        TimeManager timeManager,
        ORVMessageBroker messageBroker,
        AudioService audioService)
    {
        _messageBroker = messageBroker;
        _uiManager.AfterInject(coroutineProvider, instantiationService, assetProviderService);
        _stack.AfterInject(gameObjectLookupService, timeManager, audioService);
        stateMachine.OnGameStateSwitchEvent += () => SetLoadingScreenVisible(true);
        stateMachine.OnGameStateVisibleEvent += _ => SetLoadingScreenVisible(false);
        stateMachine.OnGameStateVisibleEvent += state => Curtain = state is StageResultState ? Curtain : null;
        modelCache.SetAs(this);
    }

    public virtual void Initialize()
    {
        _uiManager.Initialize();
        _uiManager.SetLayerElementHandler(UiLayer.HudLayer, new()
        {
            OnScreenOpen = StoreActiveHud,
            OnScreenHide = RemoveActiveHud,
        });
        _uiManager.SetLayerElementHandler(UiLayer.ScreenLayer, new()
        {
            OnScreenActive = _stack.OpenScreen,
            OnScreenHide = _stack.CloseScreen,
            OnScreenReopen = _stack.DropPopupsOf,
            OnScreenUnload = _stack.Remove,
        });
        _uiManager.SetLayerElementHandler(UiLayer.PopupLayer, new()
        {
            OnScreenActive = _stack.OpenPopup,
            OnScreenHide = _stack.ClosePopup,
            OnScreenUnload = _stack.Remove,
        });
    }

    /// <summary>Opens it, anew if it is open.</summary>
    public virtual void Show(ScreenType screenType, object? viewData = null) => _uiManager.Show(screenType, viewData);

    /// <summary>Loads it ahead of its first opening.</summary>
    public virtual void LoadScreen(ScreenType screenType, object? viewData = null) =>
        _uiManager.Load(screenType, viewData, openAfterLoad: false);

    /// <summary>Does nothing to one that is covered. <see cref="UiElementClosedEvent"/> follows in any case.</summary>
    public virtual void Hide(ScreenType screenType) =>
        _uiManager.Hide(screenType, done: () => _messageBroker.Pub(new UiElementClosedEvent(screenType)));

    public virtual void HideAll(ScreenType except)
    {
        _stack.ReduceTo(except);
        _uiManager.HideAll(except);
    }

    public virtual void Unload(ScreenType screenType) => _uiManager.Unload(screenType);

    /// <summary>All but the loading screen.</summary>
    public virtual void UnloadAll()
    {
        _stack.ReduceTo(ScreenType.Loading);
        _uiManager.UnloadAll(ScreenType.Loading);
        _stack.Settle();
    }

    public virtual bool IsVisible(ScreenType screenType) => _uiManager.IsVisible(screenType);

    public virtual bool IsLoaded(ScreenType screenType) => _uiManager.IsLoaded(screenType);

    public virtual bool IsLoading(ScreenType screenType) => _uiManager.IsLoading(screenType);

    public virtual bool HasLoadingElements() => _uiManager.HasLoadingElements();

    /// <summary>None, and an error in the log, unless it is loaded.</summary>
    public virtual UiLayout? GetLoadedUiLayout(ScreenType screenType) => _uiManager.GetLoadedLayout(screenType);

    /// <summary>Looks on the root of its scene only.</summary>
    public T? GetLoadedBaseView<T>(ScreenType screenType)
        where T : Component => GetLoadedUiLayout(screenType)?.GetComponent<T>();

    /// <summary>Fills the list with the open parts of the HUD, in the order in which they were opened.</summary>
    public List<ScreenDataEntry> GetActiveHud(List<ScreenDataEntry>? entries = null)
    {
        entries ??= [];
        entries.Clear();
        entries.AddRange(_activeHud);
        return entries;
    }

    public virtual bool IsAnyScreenOrPopupOpen() => !_stack.IsEmpty;

    public ScreenStackEntry GetActiveScreenStack() => _stack.ActiveEntry;

    public ScreenType GetActiveScreenType() => _stack.ActiveScreen;

    public ScreenType GetActivePopupType() => _stack.ActivePopup;

    public void HideAllPopups()
    {
        var popup = GetActivePopupType();
        GetActiveScreenStack().PopupStack.Clear();
        if (popup != ScreenType.None)
            Hide(popup);
    }

    public void HideAllScreensAndPopups()
    {
        HideAllPopups();
        var screen = GetActiveScreenType();

        // A closing popup may have opened another.
        _stack.ReduceTo(GetActivePopupType());
        if (screen != ScreenType.None)
            Hide(screen);
    }

    public virtual void SetSpinnerVisible(bool visible) => SetVisible(ScreenType.Spinner, visible);

    public void SetLoadingScreenVisible(bool visible) => SetVisible(ScreenType.Loading, visible);

    /// <summary>Both texts are translated already.</summary>
    public virtual void ShowClientErrorMessage(string headline, string message) =>
        Show(ScreenType.Error, new ErrorPopupData(HideCloseButton: false)
        {
            LocalizedHeadline = headline,
            LocalizedErrorMessage = message,
        });

    private void SetVisible(ScreenType screenType, bool visible)
    {
        if (!visible)
            _uiManager.Hide(screenType);
        else
            _uiManager.Show(screenType, viewData: null);
    }

    private void StoreActiveHud(ScreenType type, object? viewData) => _activeHud.Add(new ScreenDataEntry(type, viewData));

    private void RemoveActiveHud(ScreenType type) => _activeHud.RemoveAll(entry => entry.ScreenType == type);

    /// <summary>A screen and the popups that were opened over it.</summary>
    public sealed class ScreenStackEntry(ScreenDataEntry screen)
    {
        public ScreenDataEntry Screen => screen;

        /// <summary>The last one lies on top.</summary>
        public List<ScreenDataEntry> PopupStack { get; } = [];

        public ScreenDataEntry? TopPopup => PopupStack is [.., var top] ? top : null;

        /// <summary>No popup lies directly on itself: closing it would uncover it in the same breath.</summary>
        internal void Push(ScreenDataEntry popup)
        {
            if (TopPopup?.ScreenType == popup.ScreenType)
                PopupStack[^1] = popup;
            else
                PopupStack.Add(popup);
        }
    }

    /// <summary>An open screen and the data that it was opened with.</summary>
    public sealed record ScreenDataEntry(ScreenType ScreenType, object? ViewData);
}
