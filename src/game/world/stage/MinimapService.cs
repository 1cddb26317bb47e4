namespace ORV.Services;

/// <summary>Draws the map of the stage's present scene, and remembers of each what has been seen and what is gone.</summary>
public class MinimapService
{
    private const int PixelsPerUnit = 4;

    /// <summary>About as many as the popup shows it with, however small the scene is.</summary>
    private const float PixelsAcrossDrawing = 1000;

    /// <summary>The photograph only lends the map its colours.</summary>
    private const int PhotographedPixelsPerUnit = 1;
    private const float CameraHeight = 20;

    private static readonly LayerMask Land = LayerMask.Of("Terrain", "Water");

    private readonly Dictionary<Scene, SceneRecord> _records = [];
    private InstantiationService _instantiationService = null!;
    private ModelCache _modelCache = null!;
    private ICoroutineProvider _coroutineProvider = null!;
    private Scene? _scene;
    private Action? _generationCompletedCallback;

    /// <summary>Of the scene that the player is in.</summary>
    public SceneRecord Current => RecordOf(_scene ??= World.Current.Scenes.Active);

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

    public void TurnTo(Scene scene) => _scene = scene;

    /// <summary>
    /// Draws the present scene's map ahead, beside the frames of the loading screen. Where nobody watches, it waits until it is
    /// asked for.
    /// </summary>
    public void Prepare(SceneSurvey survey)
    {
        Current.Survey = survey;
        if (!Current.Map.Exists() && World.Current.Rendering.HasWindow)
            GenerateMinimap(completed: null);
    }

    /// <summary>Of several who ask before it is done, the last one is called back.</summary>
    public virtual void GenerateMinimap(Action? completed)
    {
        _generationCompletedCallback = completed;
        if (!Current.IsBeingDrawn)
            Current.Generation = _coroutineProvider.StartCoroutine(UpdateMiniMap(Current));
    }

    public bool IsMinimapGenerated() => Current.Map.Exists();

    public Texture GetMinimapTexture()
    {
        if (!Current.Map.Exists())
            throw new InvalidOperationException("Minimap not generated");
        if (Current.IsBeingDrawn)
            throw new InvalidOperationException("Generation of minimap is not finished.");
        return Current.Map;
    }

    /// <summary>What <see cref="GetMinimapTexture"/> was made from, for whoever shows it large.</summary>
    public Texture GetDrawing()
    {
        _ = GetMinimapTexture();
        return Current.Drawing!;
    }

    public List<GameObject> GetRemovedIcons() => Current.Gone;

    /// <summary>Whoever falls in an arena leaves the map of the scene that they were met in.</summary>
    public void MarkerRemoval(RemoveMarkerEvent removal)
    {
        var gone = removal.PoiParent.Scene is { } scene ? RecordOf(scene).Gone : Current.Gone;
        if (!gone.Contains(removal.PoiParent))
            gone.Add(removal.PoiParent);
    }

    /// <summary>Forgets all that was known of a scene.</summary>
    /// <param name="scene">Unless it is named, the one that the player is in.</param>
    public void Clear(Scene? scene = null)
    {
        scene ??= _scene ?? World.Current.Scenes.Active;
        if (scene == _scene)
            _scene = null;
        if (!_records.Remove(scene, out var record))
            return;

        // A map that is still being drawn would come too late.
        record.Generation?.Stop();
        _instantiationService.DestroyInstance(record.Map);
        _instantiationService.DestroyInstance(record.Drawing);
        _instantiationService.DestroyInstance(record.Fog);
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

    private IEnumerator<Wait> UpdateMiniMap(SceneRecord scene)
    {
        yield return Wait.EndOfFrame;
        var stageSize = _modelCache.Get<ActiveStageModel>().StageSize;
        var survey = scene.Survey ?? SceneSurvey.Level(stageSize.XZ);
        var camera = CreateScreenshotCamera(stageSize);
        camera.CullingMask = Land;
        var photograph = TakeTerrainScreenShot(camera, stageSize, PhotographedPixelsPerUnit);
        _instantiationService.DestroyInstance(camera.GameObject);
        (Texture Map, Texture Drawing) made = default;
        yield return Wait.ForCalculation(() => made = Draw(survey, photograph));
        photograph.Destroy();
        _instantiationService.DestroyInstance(scene.Map);
        _instantiationService.DestroyInstance(scene.Drawing);
        (scene.Map, scene.Drawing, scene.Generation) = (made.Map, made.Drawing, null);
        if (scene != Current)
            yield break;

        var completed = _generationCompletedCallback;
        _generationCompletedCallback = null;
        completed?.Invoke();
    }

    private static (Texture Map, Texture Drawing) Draw(SceneSurvey survey, Texture photograph)
    {
        int enlargement = Math.Max(1, Maths.CeilToInt(PixelsAcrossDrawing / (survey.Size.X * PixelsPerUnit)));
        var drawing = MapDrawing.Draw(survey, photograph, PixelsPerUnit * enlargement);
        return (MapDrawing.AverageDown(drawing, enlargement), drawing);
    }

    private SceneRecord RecordOf(Scene scene)
    {
        if (!_records.TryGetValue(scene, out var record))
            _records[scene] = record = new SceneRecord();
        return record;
    }

    /// <summary>An enemy has died or a place is used up: the minimap drops its marker.</summary>
    public sealed record RemoveMarkerEvent(GameObject PoiParent);
}
