/*
 * Holds one marker prefab for each kind of stage and hands out the one that is asked for.
 */
namespace ORV.ResourceLinking;

/// <summary>The markers of the island map.</summary>
public class StageMarkersResourceLink : Asset
{
    public string Type = "";
    public GameObject? CampStageMarker;
    public GameObject? StoryStageMarker;
    public GameObject? NormalStageMarker;
    public GameObject? PetTutorialStageMarker;
    public GameObject? CoopStageMarker;
    public GameObject? DevelopmentStageMarker;

    /// <summary>The kinds of marker.</summary>
    public enum StageMarkerType
    {
        Camp,
        Story,
        Normal,
        PetTutorial,
        Coop,
        Development,
    }

    /// <summary>
    /// Normal has no arm of its own but shares the fallback, so a kind added to the enum without an
    /// arm gets the normal marker. A prefab that is not assigned comes back as null, not as the
    /// normal one.
    /// </summary>
    public GameObject? GetStageMarkerPrefab(StageMarkerType stageType) => stageType switch
    {
        StageMarkerType.Camp => CampStageMarker,
        StageMarkerType.Story => StoryStageMarker,
        StageMarkerType.PetTutorial => PetTutorialStageMarker,
        StageMarkerType.Coop => CoopStageMarker,
        StageMarkerType.Development => DevelopmentStageMarker,
        _ => NormalStageMarker,
    };
}
