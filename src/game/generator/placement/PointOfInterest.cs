/*
 * Holds the models of an encounter from the time its object is made until it has been placed.
 * PlacementRun reads Positioning to find a spot and some of the models to decide on special
 * treatment, then calls ApplyAllDefinitions at the end of the frame. Models must be set before
 * that call, as the setters only store them.
 */
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StoryStage;

namespace ORV.StageGenerator;

/// <summary>
/// The root of everything that is placed for an encounter: where it may stand, and the model that it stands for.
/// </summary>
public class PointOfInterest : Component
{
    public GameDesignPlaceable Positioning = new();

    private KnowledgePointModel? _knowledgePointModel;
    private PointOfInterestModel? _poiModel;
    private MonsterModel? _monsterModel;
    private HazardModel? _hazardModel;
    private CoopPartnerModel? _coopPartnerModel;
    private StageLootModel? _stageLootModel;
    private HazardResourceLink? _hazardResourceLink;

    public void SetPoiModel(PointOfInterestModel? model) => _poiModel = model;

    public PointOfInterestModel? GetPoiModel() => _poiModel;

    public void SetEnemyModel(MonsterModel? model) => _monsterModel = model;

    public MonsterModel? GetEnemyModel() => _monsterModel;

    public void SetHazardModel(HazardModel? model) => _hazardModel = model;

    public HazardModel? GetHazardModel() => _hazardModel;

    public void SetHazardResourceLink(HazardResourceLink? link) => _hazardResourceLink = link;

    /// <summary>
    /// Not handed to receivers. Its Category names the child of a hazard pattern that PlacementRun
    /// prefers over the whole pattern.
    /// </summary>
    public HazardResourceLink? GetHazardResourceLink() => _hazardResourceLink;

    public void SetCoopPartnerModel(CoopPartnerModel? model) => _coopPartnerModel = model;

    /// <summary>
    /// A value other than null is how PlacementRun recognises the partner that it moves near the
    /// start.
    /// </summary>
    public CoopPartnerModel? GetCoopPartnerModel() => _coopPartnerModel;

    public void SetStageLootModel(StageLootModel? model) => _stageLootModel = model;

    public StageLootModel? GetStageLootModel() => _stageLootModel;

    public void SetKnowledgePointModel(KnowledgePointModel? model) => _knowledgePointModel = model;

    public KnowledgePointModel? GetKnowledgePointModel() => _knowledgePointModel;

    /// <summary>Hands each model that it has to the receivers in and below its object.</summary>
    public void ApplyAllDefinitions()
    {
        // A new kind of model needs its own line here, or its receivers get nothing.
        PoiDefinitionPublisher.ApplyDefinitionsRecursive(GameObject, _poiModel);
        PoiDefinitionPublisher.ApplyDefinitionsRecursive(GameObject, _monsterModel);
        PoiDefinitionPublisher.ApplyDefinitionsRecursive(GameObject, _hazardModel);
        PoiDefinitionPublisher.ApplyDefinitionsRecursive(GameObject, _knowledgePointModel);
        PoiDefinitionPublisher.ApplyDefinitionsRecursive(GameObject, _coopPartnerModel);
        PoiDefinitionPublisher.ApplyDefinitionsRecursive(GameObject, _stageLootModel);
    }
}
