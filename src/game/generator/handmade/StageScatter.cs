/*
 * Grows plants on a finished ground and then darkens the ground where models touch it. Plant first
 * notes the areas that are taken, lets the vegetation module fill the rest, removes what blocks a
 * Sightline and shades last, so that only the remaining plants leave a shade.
 */
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.TerrainMaterial;
using ORV.StageGenerator.Modules.Vegetation;

namespace ORV.StoryStage;

/// <summary>
/// Plants a hand-made stage as a generated one is planted, below its own object and clear of all that is placed.
/// </summary>
public class StageScatter : Component
{
    /// <summary>Metres around models, around markers, and along the terrain's edge.</summary>
    private const float ModelClearance = 0.4f;

    /// <summary>
    /// A marker has no size of its own, so this keeps a square of 2.8 metres clear around it.
    /// </summary>
    private const float MarkerClearance = 1.4f;
    private const float EdgeClearance = 1;

    public VegetationModuleConfiguration Plants = null!;
    public PlanGrid Ways = null!;
    /// <summary>
    /// The sole source of the random state for planting.
    /// </summary>
    public int Seed;

    [Inject] private readonly VegetationModule _vegetationModule = null!;

    public IEnumerator<Wait> Plant(HeightMap ground, GameObject stage)
    {
        var models = stage.GetComponentsInChildren<ModelRenderer>();
        List<Rect> taken =
        [
            .. models.Select(model => Around(model.Bounds, ModelClearance)),
            .. stage.GetComponentsInChildren<StoryStagePoiPosition>()
                .Select(marker => Around(new Bounds(marker.Transform.Position, default), MarkerClearance)),
        ];
        // The negative margin shrinks the area: a ground of 40 by 40 leaves 1 to 39 on both axes.
        var inside = Around(new Bounds(ground.Size / 2, ground.Size), -EdgeClearance);

        // The ground must have been painted already, since its weights serve as the material for
        // planting.
        var paint = ground.GetSplatmapData()!;
        yield return Wait.For(_vegetationModule.Generate(
            new RandomStream(Seed).State, GameObject, ground, new TerrainMaterialData(paint.GetSplattingWeights()), Plants,
            Ways.IsBlocked, isKeptClear: place => !inside.Contains(place) || taken.Exists(area => area.Contains(place))));
        foreach (var view in stage.GetComponentsInChildren<Sightline>())
        {
            // Removed at once, so that the search for models to shade below no longer finds these
            // plants.
            foreach (var plant in GetComponentsInChildren<ModelRenderer>().FindAll(plant => view.IsBlockedBy(plant.Bounds)))
                plant.GameObject.DestroyNow();
        }

        if (paint.GetVertexColors() is { } tints)
            ContactShade.Apply(tints, ground.scaleXZ, [.. models, .. GetComponentsInChildren<ModelRenderer>()]);
    }

    private static Rect Around(Bounds box, float margin) =>
        Rect.FromMinMax(box.Min.XZ - new Vector2(margin), box.Max.XZ + new Vector2(margin));
}
