using ORV.StageGenerator;
using ORV.StageGenerator.Modules.Water;

namespace ORV.StoryStage;

/// <summary>A marker in a hand-made stage that gives way to a placed thing when the stage loads.</summary>
public class StoryStagePoiPosition : Component
{
    /// <summary>The key of a place's link. Without one, the template is used.</summary>
    public string PoiResourceLinkName = "";

    public PointOfInterest? PointOfInterest;
    public bool RemovePoiHeightAdjuster;

    /// <summary>The key by which scripts find the thing; may be empty.</summary>
    public string FlowReferenceKey = "";

    [Inject] protected readonly InstantiationService InstantiationService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly FlowService _flowService = null!;

    public virtual void PreparePoi()
    {
        var template = PoiResourceLinkName.Length == 0
            ? PointOfInterest
            : _resourceLinkingService.Get<PoiResourceLink>(PoiResourceLinkName, showWarningOnFallback: false)?.SpawnedPrefab;
        if (!template.Exists())
            return;

        var instance = PutInOwnPlace(template);
        instance.Name = template.Name;
        if (RemovePoiHeightAdjuster)
            instance.GetComponent<WaterPoiHeightAdjuster>()?.DestroyNow();
        if (FlowReferenceKey.Length > 0)
            _flowService.Register(FlowReferenceKey, instance);
        InstantiationService.DestroyInstance(GameObject);
    }

    protected GameObject PutInOwnPlace(PointOfInterest template)
    {
        var instance = InstantiationService.InstantiatePrefab(template.GameObject, Transform.Position, Transform.Rotation);
        instance.Transform.SetParent(Transform.Parent);
        return instance;
    }
}
