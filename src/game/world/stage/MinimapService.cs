namespace ORV.Services;

/// <summary>Photographs the stage from straight above, and remembers which of its things have left the minimap.</summary>
public class MinimapService
{
    private const int PixelsPerUnit = 4;
    private const int Oversampling = 3;
    private const float CameraHeight = 20;

    private readonly List<GameObject> _removedIcons = [];
    private InstantiationService _instantiationService = null!;
    private ModelCache _modelCache = null!;
    private ICoroutineProvider _coroutineProvider = null!;
    private Texture? _minimapTexture;
    private bool _minimapGenerationComplete;
    private Action? _generationCompletedCallback;
    private Routine? _generation;

    [Inject]
    public void AfterInject(
        InstantiationService instantiationService,
        ModelCache modelCache,
        ICoroutineProvider coroutineProvider,
        ORVMessageBroker messageBroker)
    {
        _instantiationService = instantiationService;
        _modelCache = modelCache;
        _coroutineProvider = coroutineProvider;
        messageBroker.Sub<RemoveMarkerEvent>(MarkerRemoval);
    }

    /// <summary>At the end of the frame. Of several who ask meanwhile, the last one is called back.</summary>
    public virtual void GenerateMinimap(Action? completed)
    {
        _generationCompletedCallback = completed;
        _minimapGenerationComplete = false;
        _generation = _coroutineProvider.StartCoroutine(UpdateMiniMap());
    }

    public bool IsMinimapGenerated() => _minimapTexture.Exists();

    public Texture GetMinimapTexture()
    {
        if (!_minimapTexture.Exists())
            throw new InvalidOperationException("Minimap not generated");
        if (!_minimapGenerationComplete)
            throw new InvalidOperationException("Generation of minimap is not finished.");
        return _minimapTexture;
    }

    public List<GameObject> GetRemovedIcons() => _removedIcons;

    public void MarkerRemoval(RemoveMarkerEvent removal) => _removedIcons.Add(removal.PoiParent);

    public void Clear()
    {
        // A map that is still being drawn is of the stage before.
        _generation?.Stop();
        _removedIcons.Clear();
        _instantiationService.DestroyInstance(_minimapTexture);
        _minimapTexture = null;
    }

    public Quaternion GetCameraRotation() => Quaternion.Euler(90, 0, 0);

    /// <summary>It is switched off, so it draws only when asked; the caller destroys its object.</summary>
    public Camera CreateScreenshotCamera(Vector3 stageSize)
    {
        var camera = new GameObject("ScreenshotCamera").AddComponent(new Camera
        {
            IsEnabled = false,
            IsOrthographic = true,
            OrthographicSize = MathF.Max(stageSize.X, stageSize.Z) / 2,
            FarClip = 2 * CameraHeight,
            Clear = CameraClear.Color,
            BackgroundColor = Color.Black,
        });
        camera.Transform.Position = (stageSize / 2) with { Y = CameraHeight };
        camera.Transform.Rotation = GetCameraRotation();
        return camera;
    }

    public Texture TakeTerrainScreenShot(
        Camera camera, Vector3 stageSize, float pixelsPerUnit, Shader? replacementShader = null, string replacementTag = "")
    {
        var size = Vector2.Max(stageSize.XZ * pixelsPerUnit, Vector2.One);
        var picture = camera.Target = new Texture((int)size.X, (int)size.Y);
        camera.ReplacementShader = replacementShader;
        camera.ReplacementTag = replacementTag;
        camera.Render();
        camera.Target = null;
        return picture;
    }

    private IEnumerator<Wait> UpdateMiniMap()
    {
        yield return Wait.EndOfFrame;
        var stageSize = _modelCache.Get<ActiveStageModel>().StageSize;
        var camera = CreateScreenshotCamera(stageSize);
        camera.CullingMask = new LayerMask(~LayerMask.Of("Vegetation").Bits);
        var photograph = TakeTerrainScreenShot(camera, stageSize, PixelsPerUnit * Oversampling);
        _instantiationService.DestroyInstance(camera.GameObject);
        Texture map = null!;
        yield return Wait.ForCalculation(() => map = MapDrawing.AverageDown(photograph, Oversampling));
        photograph.Destroy();
        _minimapTexture = map;
        _minimapGenerationComplete = true;

        var completed = _generationCompletedCallback;
        _generationCompletedCallback = null;
        completed?.Invoke();
    }

    /// <summary>An enemy has died or a place is used up: the minimap drops its marker.</summary>
    public sealed record RemoveMarkerEvent(GameObject PoiParent);
}
