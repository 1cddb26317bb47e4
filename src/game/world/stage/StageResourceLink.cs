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

    /// <summary>With what the result takes up one of the story's great scenes; most stages end without one.</summary>
    [TextKey(LocalizationService.KeyPrefix)] public string StoryHeadline = "";
    public Sprite? StoryPicture;
    public bool EndsBadly;
    public List<string> Scenes = [];
}
