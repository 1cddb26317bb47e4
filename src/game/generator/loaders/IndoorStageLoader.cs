using ORV.StageGenerator;

namespace ORV.StoryStage;

/// <summary>Loads a hand-made stage under a roof: a flat square that can be walked wherever no collider blocks it.</summary>
public class IndoorStageLoader : StoryStageLoader
{
    private const float Height = 40;

    /// <summary>The square's side, in metres.</summary>
    public float MapSideWith = 10;

    public float CollisionPixelWidth = 0.5f;

    [Inject] private readonly GameObjectLookupService _gameObjectLookupService = null!;

    private MeshTerrain Floor => new() { ScaleXz = 1, Size = GetStageBounds() };

    public override IEnumerator<Wait> LoadMap()
    {
        yield return Wait.For(Build(LayRows()));
        yield return Wait.NextFrame;
    }

    public override void Activate(bool applyCollision)
    {
        Report("Entering stage", 0.2f);
        base.Activate(applyCollision);
        ShowAmbientLight(() =>
        {
            var neutral = new Texture(1, 1);
            neutral.SetPixel(0, 0, Color.Gray);
            neutral.Apply();
            return neutral;
        });
    }

    public override void ApplyCollision()
    {
        int cells = Maths.CeilToInt(MapSideWith / CollisionPixelWidth);
        PathfindingService.Init(Floor, ArrayMaskTool.CreateMask(cells, cells, false), Vector2.Zero, CollisionPixelWidth);
        ApplyColliders(Transform);
    }

    public override Vector3 GetStageBounds() => new(MapSideWith, Height, MapSideWith);

    public override void SpawnCoopCharacter() => SpawnCoopCharacterBeside(_gameObjectLookupService.GetPlayer(), PoiParent);

    /// <summary>A ray for the floor would meet the ground of the stage's outdoor scene, which is there already.</summary>
    private IEnumerator<Wait> LayRows()
    {
        GetComponentsInChildren<PropRow>(includeInactive: true).ForEach(row => row.Lay(ground: null));
        yield return Wait.Breath;
    }
}
