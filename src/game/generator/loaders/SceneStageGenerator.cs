/*
 * Generates an outdoor stage from a setting that the container picks by seed, biome and region,
 * and later brings its sound, light and path grid to life. LoadMap copies the setting and passes
 * it to GenerateStage, which fills the height map and the roots and keeps the values that later
 * steps need. Activate and ApplyCollision rely on those, so generation has to come first.
 * Deactivate ends the sound and leaves the grid, while ClearStage removes what was built.
 */
using ORV.Mapping;
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.SetPieces;

namespace ORV.StageGenerator;

/// <summary>Loads a generated outdoor stage, with a setting that its seed picks from those of its region.</summary>
public class SceneStageGenerator : AbstractSceneStageGenerator
{
    public SceneStageGeneratorSettingContainer SettingContainer = null!;
    public SceneHeightMap HeightMap = null!;

    [Inject] private readonly AudioService _audioService = null!;

    /// <summary>
    /// Set by GenerateStage and zero until then; ApplyCollision derives the size of a grid cell
    /// from it.
    /// </summary>
    private int _segmentsPerCollisionField;
    private AudioClip? _ambientSound;

    protected override Modules.HeightMap.HeightMap SurveyedGround => HeightMap.GetHeightMap();

    /// <summary>The copy has its own list of what is to be placed, and shares all else.</summary>
    public static StageGeneratorSetting CopyGenerationSetting(StageGeneratorSetting setting)
    {
        var copy = setting.Clone();
        copy.GameDesignModuleConfiguration = setting.GameDesignModuleConfiguration.Clone();
        return copy;
    }

    public override IEnumerator<Wait> LoadMap()
    {
        Report("Approaching stage", 0.1f);

        // The scene has just arrived; the next frame is the first to draw the HUD.
        yield return Wait.NextFrame;
        yield return Wait.NextFrame;
        var stage = CurrentStage;
        var biome = (StageService.GetCurrentStageDefinition() ?? stage.Definition).Biome;
        // The container seeds the shared random generator with the stage's seed, so the same seed
        // and the same list give the same setting. With three names, a draw of 0.5 picks index 1.
        var setting = SettingContainer.GetRandomSetting(stage.Seed, biome, stage.Definition.Region);
        var picked = CopyGenerationSetting(setting);
        World.Rendering.PrepareLayers(picked.SplatmapModuleConfiguration.Atlas.Layers);
        // The choice is made, so the names are dropped; another LoadMap on this container would
        // get the default setting. Sights has to stay, because FindWonder, FindLines and
        // FindTableaux look things up in it.
        SettingContainer.RegionSettings.Clear();
        SettingContainer.FallbackSetting = null;

        Report("Peeking potential enemies", 0.1f);
        // Handed to the generator by way of PrepareAll instead of being waited for here, so the
        // generator decides when the copy is filled.
        var content = PrepareContent(picked.GameDesignModuleConfiguration, stage);
        yield return Wait.For(GenerateStage(stage.Seed, picked, StageGeneratorService, PrepareAll()));
        yield return Wait.NextFrame;
        yield return Wait.For(ReleaseWhatBuildingUsed());

        IEnumerator<Wait> PrepareAll()
        {
            yield return Wait.For(content);
            Report("Explore stage entry", 0.1f);
        }
    }

    /// <param name="prepareContent">Fills the setting with what is to be placed, unless it is filled already.</param>
    public IEnumerator<Wait> GenerateStage(
        int seed, StageGeneratorSetting setting, IStageGeneratorService stageGenerator, IEnumerator<Wait>? prepareContent = null)
    {
        _segmentsPerCollisionField = setting.HeightMapModuleConfiguration.SegmentsPerCollisionField;
        yield return Wait.For(
            stageGenerator.GenerateStage(StartFrom(seed), setting, HeightMap, PoiRoot, VegetationRoot, prepareContent));
        // Has to be set before Activate, where ApplyCombatStage passes it on to the combat state.
        CombatStage = setting.CombatStage;
        // Without a clip in the setting, the Soundscape keeps the music it has.
        if (setting.MusicAudioClip.Exists())
            GetComponent<Soundscape>()?.Music = setting.MusicAudioClip;
        _ambientSound = setting.AmbientAudioClip;
        PlayAmbientSound();
    }

    public override IEnumerator<Wait> BakeLight() => BakeLight(HeightMap);

    public override void Activate(bool applyCollision)
    {
        Report("Entering stage", 0.2f);
        base.Activate(applyCollision);
        // Reuses the picture if BakeLight has made one, and bakes it now if not. It follows the
        // base call because that applies the light settings which the picture is to show.
        ShowBakedLight(HeightMap);

        // An arena brings a sound of its own, and ends it.
        PlayAmbientSound();
    }

    public override void ApplyCollision()
    {
        var (map, tiles) = (HeightMap.GetHeightMap(), HeightMap.CollisionTileMap!);
        // The tiles may cover less than the height map, so the grid is centred and then moved back
        // by one cell. At scale 1 with 2 segments per field, 520 samples of which 512 are covered
        // leave 4 on each side, and less the cell of 2 the offset is 2.
        var covered = new Vector2(tiles.XTiles, tiles.YTiles) * CollisionTile.TileWidth * _segmentsPerCollisionField;
        float pixelToWorld = map.scaleXZ * _segmentsPerCollisionField;
        var offset = ((new Vector2(map.heightMapResolution) - covered) / 2 - new Vector2(pixelToWorld)) * map.scaleXZ;
        PathfindingService.Init(map, CollisionTileMapTools.GenerateCollisionMask(tiles), offset, pixelToWorld);
        ApplyColliders(HeightMap.Transform.Parent!, map);
        GameDesignModule.SettleEnemies(PathfindingService);
    }

    /// <summary>
    /// Looks for the wonder among the placed objects, so it counts only once the stage is
    /// generated.
    /// </summary>
    public override SceneSurvey Survey() => PoiRoot.GetComponentInChildren<Wonder>() is { } wonder
        ? base.Survey() with { Landmark = (wonder.Transform.Position.XZ, wonder.Radius) }
        : base.Survey();

    public override Vector3 GetStageBounds() => HeightMap.GetHeightMap().Size;

    public override void Deactivate()
    {
        _audioService.StopAmbient();
        PathfindingService.OnStageExit();
    }

    public override void ClearStage()
    {
        HeightMap.Clear();
        ClearChilds(PoiRoot);
        ClearChilds(VegetationRoot);
    }

    protected override Wonder? FindWonder(int stageId) => SettingContainer.FindWonder(stageId);

    protected override List<LaidLine> FindLines(int stageId) => SettingContainer.FindLines(stageId);

    /// <summary>
    /// Takes all that are listed for the stage, whatever its seed; a stage that is not listed gets
    /// an empty list.
    /// </summary>
    protected override List<Tableau> FindTableaux(StageModel stage) =>
        SettingContainer.FindTableaux(stage.Definition.StageId);

    private void PlayAmbientSound()
    {
        if (_ambientSound.Exists())
            _audioService.PlayAmbient(_ambientSound);
    }
}
