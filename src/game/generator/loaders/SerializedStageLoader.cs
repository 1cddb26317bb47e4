/*
 * Restores an outdoor stage from its stored terrain file, dresses it with props and plants, and
 * makes it walkable from the player's spawn. LoadMap runs LoadHeightMapFromBinary through Build,
 * and that sets the height map, calls Dress and only then creates the visible ground. Activate,
 * ApplyCollision and GetStageBounds read the height map from the terrain component, so they have
 * to wait for loading. Dress may also move PlayerSpawn, from which the path grid and the partner's
 * place are taken.
 */
using ORV.Fx;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Splatmap;
using static ORV.StageGenerator.Modules.HeightMap.HeightMap;

namespace ORV.StoryStage;

/// <summary>Loads a hand-made outdoor stage, whose ground is stored with its scene.</summary>
public class SerializedStageLoader : StoryStageLoader
{
    /// <summary>
    /// Needed for one load only: it is dropped together with Atlas once the ground is built, and
    /// loading again without a new one throws.
    /// </summary>
    public BinaryAsset? BinaryFile;
    public TerrainTextureAtlas? Atlas;

    /// <summary>All ground that can be reached from here can be walked.</summary>
    public Vector3 PlayerSpawn;

    /// <summary>If it is set, its place becomes <see cref="PlayerSpawn"/>.</summary>
    public Transform? SpawnMarker;

    /// <summary>Metres from one cell to the next.</summary>
    public float MaximumWalkHeightDifference = 1;

    public float MaximumWalkableWaterDepth = 0.5f;
    public int VerticesPerCollisionPixel = 3;

    protected override HeightMap SurveyedGround => Terrain.GetHeightMap();

    /// <summary>
    /// Searches the children at each use, which is why longer methods keep the result in a local.
    /// </summary>
    private SceneHeightMap Terrain =>
        GetComponentInChildren<SceneHeightMap>() ?? throw new InvalidOperationException($"{this} has no terrain.");

    /// <summary>
    /// Call it before LoadMap. It leaves SpawnMarker alone, and a marker that is set replaces the
    /// playerSpawn given here during loading.
    /// </summary>
    public void Setup(
        BinaryAsset binaryFile, TerrainTextureAtlas atlas, Vector3 playerSpawn, float maximumWalkHeightDifference,
        float maximumWalkableWaterDepth, int verticesPerCollisionPixel, CombatStageResourceLink? combatStage)
    {
        (BinaryFile, Atlas, PlayerSpawn, CombatStage) = (binaryFile, atlas, playerSpawn, combatStage);
        MaximumWalkHeightDifference = maximumWalkHeightDifference;
        MaximumWalkableWaterDepth = maximumWalkableWaterDepth;
        VerticesPerCollisionPixel = verticesPerCollisionPixel;
    }

    public override IEnumerator<Wait> LoadMap()
    {
        yield return Wait.For(Build(LoadHeightMapFromBinary()));
        yield return Wait.NextFrame;
        // Comes after the build, when this loader no longer refers to the file and the atlas.
        yield return Wait.For(ReleaseWhatBuildingUsed());
    }

    /// <exception cref="InvalidDataException">
    /// The stored terrain is missing or damaged: nobody could stand in the stage.
    /// </exception>
    public IEnumerator<Wait> LoadHeightMapFromBinary()
    {
        Report("Explore stage entry", 0.1f);
        if (!BinaryFile.Exists())
            throw new InvalidDataException($"Scene binary could not be found for scene {GameObject.Scene?.Name}");

        Atlas ??= new();
        World.Rendering.PrepareLayers(Atlas.Layers);
        var terrain = Terrain;
        // Read before the calculation starts, so that it works on plain values and does not go
        // back to this loader's fields.
        var (file, atlas, bounds) = (BinaryFile.Bytes, Atlas, terrain.StageBounds);
        yield return Wait.ForCalculation(() =>
            terrain.SetHeightMap(SerializableHeightMapData.CreateFromData(TerrainFile.Read(file), bounds, atlas)));
        // Needs the height map set above, and has to end before the visible ground is made, since
        // the plants still change its shading.
        yield return Wait.For(Dress(terrain));
        terrain.CreateVisualRepresentation();
        GetComponentsInChildren<GroundDecal>().ForEach(decal => decal.Drape());
        terrain.AdjustWaterPlane();
        (BinaryFile, Atlas) = (null, null);
        yield return Wait.Breath;
    }

    public override IEnumerator<Wait> BakeLight() => BakeLight(Terrain);

    public override void Activate(bool applyCollision)
    {
        Report("Entering stage", 0.2f);
        base.Activate(applyCollision);
        // Bakes only if BakeLight has not already left a picture.
        ShowBakedLight(Terrain);
    }

    public override void ApplyCollision()
    {
        var terrain = Terrain;
        // The lower limit is counted from the terrain's own base. With the terrain at y = -3 and a
        // depth of 0.5 it is 3 - 0.5 = 2.5, which is a world height of -0.5.
        PathfindingService.Init(
            terrain.GetHeightMap(), PlayerSpawn, VerticesPerCollisionPixel, MaximumWalkHeightDifference,
            minimumHeight: -terrain.Transform.Position.Y - MaximumWalkableWaterDepth);
        // A terrain without a parent is itself no root for the colliders; the whole stage is
        // searched instead.
        ApplyColliders(terrain.Transform.Parent ?? Transform, terrain.GetHeightMap());
    }

    public override Vector3 GetStageBounds() => Terrain.GetHeightMap().Size;

    /// <summary>
    /// One metre along x from the spawn, so no player has to be there yet.
    /// </summary>
    public override void SpawnCoopCharacter() => SpawnCoopCharacterAtPosition(PoiParent, PlayerSpawn + Vector3.UnitX);

    /// <summary>Plants come last, since they keep clear of all the rest, and they shade the ground before it is built.</summary>
    private IEnumerator<Wait> Dress(SceneHeightMap terrain)
    {
        var ground = terrain.GetHeightMap();
        // Groups and rows that are switched off are placed too, so they stand right if they are
        // switched on later.
        GetComponentsInChildren<SetDown>(includeInactive: true).ForEach(group => group.On(ground));
        GetComponentsInChildren<PropRow>(includeInactive: true).ForEach(row => row.Lay(ground));
        yield return Wait.Breath;
        if (GetComponentInChildren<StageScatter>() is { } scatter)
            yield return Wait.For(scatter.Plant(ground, GameObject));
        // Read last, so that a marker moved along with its group counts at its final place.
        // Without a marker the stored spawn stays.
        PlayerSpawn = SpawnMarker.OrNull()?.Position ?? PlayerSpawn;
    }
}
