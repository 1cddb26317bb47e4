using Com.Quillmoor.Core.AssetProviderService;

namespace ORV.UI;

/// <summary>Loads the scene of a screen, moves its root onto its layer, and leads its view through its life.</summary>
public sealed class UiManager
{
    private const string UiRootTag = "UiRoot";

    private readonly Dictionary<UiLayer, LayerElementHandler> _layerHandlers = [];
    private readonly Dictionary<UiLayer, Transform> _uiLayerTransforms = [];
    private readonly OrderedDictionary<ScreenType, UiLayout> _loadedLayouts = [];
    private readonly OrderedDictionary<ScreenType, LoadingJob> _loadingLayouts = [];
    private readonly Queue<Action> _postponed = [];
    private bool _isStackChanging;
    private ICoroutineProvider _coroutineProvider = null!;
    private InstantiationService _instantiationService = null!;
    private AssetProviderService _assetProviderService = null!;
    private GameObject _uiRoot = null!;

    public void AfterInject(
        ICoroutineProvider coroutineProvider,
        InstantiationService instantiationService,
        AssetProviderService assetProviderService)
    {
        _coroutineProvider = coroutineProvider;
        _instantiationService = instantiationService;
        _assetProviderService = assetProviderService;
    }

    public void Initialize()
    {
        _uiRoot = GameObject.FindWithTag(UiRootTag) ?? throw new InvalidOperationException($"No object is tagged {UiRootTag}.");
        foreach (var layer in Enum.GetValues<UiLayer>())
        {
            var place = _uiRoot.Transform.Find(layer.ToString()) ?? CreateLayer(layer);
            place.SetSiblingIndex((int)layer);
            _uiLayerTransforms[layer] = place;
            _layerHandlers[layer] = new LayerElementHandler();
        }
    }

    public void SetLayerElementHandler(UiLayer layer, LayerElementHandler handler) => _layerHandlers[layer] = handler;

    public GameObject GetUiRoot() => _uiRoot;

    public Transform GetLayer(UiLayer layer) => _uiLayerTransforms[layer];

    public bool IsLoaded(ScreenType type) => _loadedLayouts.ContainsKey(type);

    public bool IsLoading(ScreenType type) => _loadingLayouts.ContainsKey(type);

    public bool HasLoadingElements() => _loadingLayouts.Count > 0;

    public bool IsVisible(ScreenType type) => _loadedLayouts.TryGetValue(type, out var layout) && layout.GameObject.ActiveSelf;

    public UiLayout? GetLoadedLayout(ScreenType type)
    {
        if (!_loadedLayouts.TryGetValue(type, out var layout))
            LoggingService.LogError($"{type} is not loaded!");
        return layout;
    }

    /// <summary>Opens a loaded element at once, anew if it is open; any other one when its scene has arrived.</summary>
    public void Show(ScreenType type, object? viewData) => InTurn(type, () =>
    {
        if (IsVisible(type))
            _layerHandlers[_loadedLayouts[type].UiLayer].OnScreenReopen(type);
        HideNow(type);
        if (_loadedLayouts.TryGetValue(type, out var layout))
            ShowLayoutAndCallLayerHandlers(layout, viewData);
        else if (_loadingLayouts.TryGetValue(type, out var job))
            (job.ViewData, job.OpenAfterLoad) = (viewData, true);
        else
            Load(type, viewData, openAfterLoad: true);
    });

    public void Load(ScreenType type, object? viewData, bool openAfterLoad)
    {
        if (IsLoading(type) || IsLoaded(type))
            return;

        var job = _loadingLayouts[type] = new LoadingJob { ViewData = viewData, OpenAfterLoad = openAfterLoad };
        _coroutineProvider.StartCoroutine(LoadScene(type, job));
    }

    public void Hide(ScreenType type, Action? done = null)
    {
        bool wasVisible = IsVisible(type);
        InTurn(type, () =>
        {
            // One that has been covered before its turn came must not come back.
            if (wasVisible && !IsVisible(type) && _loadedLayouts.TryGetValue(type, out var covered))
                _layerHandlers[covered.UiLayer].OnScreenUnload(type);
            HideNow(type);
            if (done is not null)
                AfterChange(done);
        });
    }

    public void HideAll(ScreenType except) => ForAllLayoutsDo(type => Hide(type), except);

    public void Unload(ScreenType type) => InTurn(type, () =>
    {
        _loadingLayouts.Remove(type);
        HideNow(type);
        if (!_loadedLayouts.TryGetValue(type, out var layout))
            return;

        _layerHandlers[layout.UiLayer].OnScreenUnload(type);
        Tell(layout, view => view.OnScreenDestroy());
        _instantiationService.DestroyInstance(layout.GameObject);
        _loadedLayouts.Remove(type);
    });

    public void UnloadAll(ScreenType except)
    {
        ForAllLayoutsDo(Unload, except);
        _coroutineProvider.StartCoroutine(_assetProviderService.UnloadUnusedAssetsAsync());
    }

    /// <summary>Shows a hidden element without telling its layer.</summary>
    public static void ShowLayout(UiLayout layout, object? viewData)
    {
        if (layout.GameObject.ActiveSelf)
            return;

        Tell(layout, view =>
        {
            view.SetViewData(viewData);
            view.OnScreenShow();
        });
        layout.GameObject.SetActive(true);
        Tell(layout, view => view.OnScreenActive());
    }

    /// <summary>Hides a visible element without telling its layer.</summary>
    public static void HideLayout(UiLayout layout)
    {
        if (!layout.GameObject.ActiveSelf)
            return;

        layout.GameObject.SetActive(false);
        Tell(layout, view => view.HideScreen());
    }

    /// <summary>A view that throws is logged; the stack must not be left half-changed because of it.</summary>
    private static void Tell(UiLayout layout, Action<BaseView> call)
    {
        if (layout.View is { } view)
            Guard.Run(call, view, view);
    }

    private RectTransform CreateLayer(UiLayer layer)
    {
        var place = RectTransform.Create(layer.ToString(), _uiRoot.Transform);
        place.Anchor = Anchor.Stretch;
        return place;
    }

    /// <summary>The job ends however the load does, since game states wait until none is left.</summary>
    private IEnumerator<Wait> LoadScene(ScreenType type, LoadingJob job)
    {
        try
        {
            Scene? scene = null;
            yield return Wait.For(_assetProviderService.LoadSceneAsync(
                type.GetResourceName(), loaded => (scene = loaded).Roots.FirstOrDefault()?.SetActive(false)));

            // To show a screen for the first time takes as long again as to read it.
            yield return Wait.Breath;
            var layout = scene is { IsLoaded: true } ? scene.Roots.FirstOrDefault()?.GetComponent<UiLayout>() : null;
            if (layout.Exists())
            {
                _instantiationService.ResolveComponentDependencies(layout.GameObject);
                if (layout.View is { } view)
                    yield return Wait.UntilOver(_coroutineProvider.StartCoroutine(view.OnScreenLoad()));
                yield return Wait.Breath;
            }
            if (scene is { IsLoaded: true })
                OnScreenSceneLoaded(scene, layout);
        }
        finally
        {
            if (_loadingLayouts.GetValueOrDefault(type) == job)
                _loadingLayouts.Remove(type);
        }
    }

    private void OnScreenSceneLoaded(Scene scene, UiLayout? layout)
    {
        if (scene.Roots.Count > 1)
            LoggingService.LogError($"Loaded scene {scene.Name} has multiple scene roots");

        // The root leaves the scene below, or goes with it.
        _coroutineProvider.StartCoroutine(_assetProviderService.UnloadSceneAsync(scene.Name));
        if (!layout.Exists())
            LoggingService.LogError($"Loaded scene {scene.Name} is missing UILayout!");
        else if (_loadingLayouts.Remove(layout.ScreenType, out var job))
            Adopt(layout, job);
    }

    private void Adopt(UiLayout layout, LoadingJob job)
    {
        var layer = GetLayer(layout.UiLayer);
        int behind = _loadedLayouts.Values.Count(other => other.Transform.Parent == layer && other.Order <= layout.Order);
        _loadedLayouts.Add(layout.ScreenType, layout);
        layout.Transform.SetParent(layer, keepWorldPlacement: false);
        layout.Transform.SetSiblingIndex(behind);
        Tell(layout, view => view.OnScreenPrepare());
        if (job.OpenAfterLoad)
            Show(layout.ScreenType, job.ViewData);
    }

    private void ShowLayoutAndCallLayerHandlers(UiLayout layout, object? viewData)
    {
        var handler = _layerHandlers[layout.UiLayer];
        handler.OnScreenOpen(layout.ScreenType, viewData);
        ShowLayout(layout, viewData);
        handler.OnScreenActive(layout.ScreenType, viewData);
    }

    private void HideNow(ScreenType type)
    {
        if (_loadingLayouts.TryGetValue(type, out var job))
        {
            job.OpenAfterLoad = false;
        }
        else if (IsVisible(type))
        {
            var layout = _loadedLayouts[type];
            _layerHandlers[layout.UiLayer].OnScreenHide(type);
            HideLayout(layout);
        }
    }

    /// <summary>
    /// The stack makes one change at a time: what views ask of it from their hooks follows right after, in order.
    /// </summary>
    /// <remarks>So a popup that a screen opens lies over that screen, just as the first time, when it has to be loaded.</remarks>
    private void InTurn(ScreenType type, Action change)
    {
        if (_loadedLayouts.GetValueOrDefault(type) is not { IsStacked: true })
        {
            change();
            return;
        }

        AfterChange(() =>
        {
            _isStackChanging = true;
            Guard.Run(change, this);
            _isStackChanging = false;
            while (_postponed.TryDequeue(out var next))
                next();
        });
    }

    private void AfterChange(Action action)
    {
        if (_isStackChanging)
            _postponed.Enqueue(action);
        else
            action();
    }

    private void ForAllLayoutsDo(Action<ScreenType> action, ScreenType except)
    {
        foreach (var type in _loadingLayouts.Keys.Concat(_loadedLayouts.Keys).Where(type => type != except).ToList())
            action(type);
    }

    /// <summary>What a layer wants to hear of its elements.</summary>
    public sealed class LayerElementHandler
    {
        /// <summary>Before the view is shown.</summary>
        public Action<ScreenType, object?> OnScreenOpen { get; init; } = static (_, _) => { };

        /// <summary>After the view is shown.</summary>
        public Action<ScreenType, object?> OnScreenActive { get; init; } = static (_, _) => { };

        /// <summary>Before the view is hidden.</summary>
        public Action<ScreenType> OnScreenHide { get; init; } = static _ => { };

        /// <summary>Before a visible view is hidden to be shown anew.</summary>
        public Action<ScreenType> OnScreenReopen { get; init; } = static _ => { };

        /// <summary>It will not be uncovered again; as a rule its view is about to be destroyed.</summary>
        public Action<ScreenType> OnScreenUnload { get; init; } = static _ => { };
    }

    private sealed class LoadingJob
    {
        public object? ViewData { get; set; }

        public bool OpenAfterLoad { get; set; }
    }
}
