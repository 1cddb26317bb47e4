using Com.Quillmoor.Core.AssetProviderService;
using ORV.Combat;
using ORV.Controller;
using ORV.Game.Pathfinding;
using ORV.Infrastructure.State;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Lighting;

namespace ORV.StoryStage;

/// <summary>Sits on the root of each stage and arena scene, and builds, activates and unloads it for the game states.</summary>
public abstract class AbstractStageLoader : Component
{
    private const int AmbientPixelsPerUnit = 2;

    public CombatStageResourceLink? CombatStage;

    [Inject] protected readonly InstantiationService InstantiationService = null!;
    [Inject] protected readonly ORVMessageBroker MessageBroker = null!;
    [Inject] protected readonly ResourceLinkingService ResourceLinkingService = null!;
    [Inject] protected readonly StageService StageService = null!;
    [Inject] protected readonly MinimapService MinimapService = null!;
    [Inject] protected readonly PathfindingService PathfindingService = null!;
    [Inject] private readonly AssetProviderService _assetProviderService = null!;
    [Inject] private readonly CombatGameState _combatGameState = null!;
    [Inject] private readonly AmbientMapBaker _ambientMapBaker = null!;

    private Texture? _ambientLightTexture;

    /// <summary>None indoors.</summary>
    protected virtual HeightMap? SurveyedGround => null;

    protected StageModel CurrentStage =>
        StageService.GetCurrentStage() ?? throw new InvalidOperationException($"{this} has no stage to load.");

    public abstract IEnumerator<Wait> LoadMap();

    /// <summary>
    /// Photographs the light while the loading screen shows, which <see cref="Activate"/> would else do at once. No other scene
    /// may be there.
    /// </summary>
    public virtual IEnumerator<Wait> BakeLight()
    {
        yield break;
    }

    /// <summary>The light comes before the bounds: publishing those makes the lights look at their shadow settings.</summary>
    public virtual void Activate(bool applyCollision)
    {
        if (applyCollision)
            ApplyCollision();
        ApplyLighting();
        ApplyMinimapCamera();
        ApplyCombatStage();
        if (applyCollision)
            MinimapService.Prepare(Survey());
    }

    public abstract void Deactivate();

    /// <summary>In metres from the origin; y is the height.</summary>
    public abstract Vector3 GetStageBounds();

    /// <summary>Builds the grid on which paths are found.</summary>
    public abstract void ApplyCollision();

    /// <summary>What the minimap is drawn from, once that grid is there.</summary>
    public virtual SceneSurvey Survey() => PathfindingService.Survey(SurveyedGround);

    public abstract bool IsLoaded();

    public virtual void Unload()
    {
        MinimapService.Clear(GameObject.Scene!);
        if (!_ambientLightTexture.Exists())
            return;
        GlobalShaderHelper.ResetAmbientLightTexture();
        InstantiationService.DestroyInstance(_ambientLightTexture);
        _ambientLightTexture = null;
    }

    /// <summary>The picture of the ground at that place; none indoors.</summary>
    public Texture? GetGroundPicture(Vector3 place) => SurveyedGround is { } ground
        ? ground.GetSplatmapData()?.GetPictureAt(place.X / ground.Size.X, place.Z / ground.Size.Z)
        : null;

    public abstract void SpawnCoopCharacter();

    public void ApplyLighting() => GetComponentInChildren<LightSettingsPublisher>()?.ApplyLightSettings();

    public void ApplyMinimapCamera()
    {
        StageService.SetActiveStageBounds(GetStageBounds());
        MinimapService.TurnTo(GameObject.Scene!);
    }

    public void ApplyCombatStage()
    {
        _combatGameState.CombatScene = CombatStage.OrNull()?.SceneName;
        _combatGameState.LightSettings =
            CombatStage.OrNull() is { UseStageLighting: false } ? null : GetComponentInChildren<LightSettingsPublisher>();
    }

    public Texture GenerateAmbientLightingAndShadowMap(int pixelsPerUnit) =>
        _ambientMapBaker.Bake(GameObject, GetStageBounds(), pixelsPerUnit);

    /// <summary>The copy is switched off until it is placed.</summary>
    public PointOfInterest InstantiateAndPrepare(PointOfInterest? template, string? optionalName = null)
    {
        if (!template.Exists())
            throw new InvalidOperationException($"{this} was to place something whose link has no template.");
        var copy = InstantiationService.InstantiatePrefab(template.GameObject, activate: false);
        copy.Name = optionalName ?? copy.Name;
        return copy.RequireComponent<PointOfInterest>();
    }

    public void SpawnCoopCharacterAtPosition(Transform parent, Vector3 position)
    {
        var link = Link<PlayerCharacterResourceLink>(ResourceLinkingService.CoopCharacterKey);
        var partner = InstantiateAndPrepare(link.SpawnedPrefab);
        var figure = partner.GetComponent<UnitSpawner>()?.UnitInstance;
        figure?.GetComponentInChildren<CharacterCustomizationController>()?.SetBool(
            CharacterAnimationStates.SleepingState, false);
        partner.SetCoopPartnerModel(CurrentStage.CoopPartnerModel);
        partner.Transform.SetParent(parent);
        partner.Transform.Position = position;
        partner.GameObject.SetActive(true);
    }

    protected void SpawnCoopCharacterBeside(GameObject? player, Transform parent) => SpawnCoopCharacterAtPosition(
        parent, (player ?? throw new InvalidOperationException($"{this} has no player.")).Transform.Position + Vector3.UnitX);

    /// <summary>Stamps the colliders below an object into the new grid, and shows that to its overlay, if it has one.</summary>
    protected void ApplyColliders(Transform root, ICustomTerrain? overlayGround = null)
    {
        PathfindingService.ApplyAllColliders(root.GetComponentsInChildren<PathfindingCollider>());
        if (root.GetComponent<PathfindingGridOverlay>() is not { } overlay)
            return;
        PathfindingService.GetDebugGridInformation(overlay);
        overlay.SetHeightMap(overlayGround);
    }

    /// <summary>A key without a link gets the default of its kind, without a word.</summary>
    protected T Link<T>(string key) where T : Asset => ResourceLinkingService.Get<T>(key, showWarningOnFallback: false)
        ?? throw new InvalidOperationException($"There is no {typeof(T).Name} '{key}', and no default.");

    protected void Report(string text, float progress) =>
        MessageBroker.Pub(new SystemService.LoadingProgressMessage(text, progress));

    /// <summary>Hands the stage's ambient picture to the shaders. It is made the first time, and kept until unloading.</summary>
    protected void ShowAmbientLight(Func<Texture> make)
    {
        _ambientLightTexture = _ambientLightTexture.OrNull() ?? make();
        GlobalShaderHelper.SetAmbientLightTexture(_ambientLightTexture);
        GlobalShaderHelper.SetMapSize(GetStageBounds().X);
    }

    protected void ShowBakedLight(SceneHeightMap terrain) => ShowAmbientLight(() =>
    {
        var texture = GenerateAmbientLightingAndShadowMap(AmbientPixelsPerUnit);
        terrain.BakeAmbientMapIntoTerrain(texture);
        return texture;
    });

    protected IEnumerator<Wait> BakeLight(SceneHeightMap terrain)
    {
        ApplyLighting();
        yield return Wait.For(_ambientMapBaker.Bake(
            GameObject, GetStageBounds(), AmbientPixelsPerUnit, baked => _ambientLightTexture = baked));
        terrain.BakeAmbientMapIntoTerrain(_ambientLightTexture!);
        yield return Wait.Breath;
    }

    protected IEnumerator<Wait> ReleaseWhatBuildingUsed()
    {
        yield return Wait.For(ResourceLinkingService.Clear());
        yield return Wait.For(_assetProviderService.UnloadUnusedAssetsAsync());
    }
}
