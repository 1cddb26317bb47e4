using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.ResourceLinking;

/// <summary>The scenes of a stage, the main one first, and how the island map treats it.</summary>
public class StageResourceLink : Asset
{
    public string Type = "";
    public bool GoToCampOnFinish;
    public bool HideWhenCompleted;
    public bool SkipStartStageScreen;
    public int CampTier;
    public int ExitStage = -1;
    public StageMarkersResourceLink.StageMarkerType StageMarker;
    public int StoryStageProgress = -1;
    public string LockedTooltip = "";

    /// <summary>In which the shore behind the stage's result lies.</summary>
    public Color Daylight = Color.White;

    /// <summary>What the result says of a stage that ends badly: nobody cheers then, whatever the stars say.</summary>
    [TextKey(LocalizationService.KeyPrefix)] public string SadHeadline = "";
    public List<string> Scenes = [];
}
