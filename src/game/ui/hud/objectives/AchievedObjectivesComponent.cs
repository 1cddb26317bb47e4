using ORV.Combat;
using ORV.Objectives.Notifications;
using static ORV.Objectives.StageObjective;

namespace ORV.Views;

/// <summary>The row of a stage's stars; each is won or lost before the player's eyes once, after its banner has gone.</summary>
public sealed class AchievedObjectivesComponent : Component
{
    private const string StarGained = "StarLeftFlyIn";
    private const string StarFailed = "PlayFailed";

    /// <summary>By the index of the objective.</summary>
    [Animates(StarGained, StarFailed)] public List<Animator> Stars = [];

    [Inject] private readonly ObjectiveService _objectiveService = null!;
    [Inject] private readonly NotificationManager _notificationManager = null!;

    private readonly HashSet<int> _displayedObjectiveMarkers = [];

    /// <summary>A stage without objectives, like the camp, has no row.</summary>
    public void UpdateDisplay()
    {
        var objectives = _objectiveService.GetAllObjectives();
        GameObject.SetActive(objectives.Count > 0);
        foreach (var objective in objectives)
            Animate(objective.Index, objective.Status);
    }

    public void Animate(int objectiveIndex, ObjectiveStatus status)
    {
        // Scripts add objectives during play, and more of them than there are stars.
        if (Stars.ElementAtOrDefault(objectiveIndex) is not { } star)
            return;

        GameObject.SetActive(true);
        if (status is ObjectiveStatus.Successful or ObjectiveStatus.Failed && ShouldShowObjectiveMarker(objectiveIndex))
            star.SetTrigger(status == ObjectiveStatus.Successful ? StarGained : StarFailed);
    }

    public bool ShouldShowObjectiveMarker(int objectiveIndex) =>
        !_displayedObjectiveMarkers.Contains(objectiveIndex) && !_notificationManager.HasPending(objectiveIndex);

    /// <summary>A cut-scene hides the HUD, and a star that was won meanwhile could not fly in.</summary>
    protected override void Enabled()
    {
        foreach (var objective in _objectiveService?.GetAllObjectives() ?? [])
            Animate(objective.Index, objective.Status);
    }

    protected override void Created()
    {
        foreach (var (index, star) in Stars.Index())
        {
            var reports = star.RequireComponent<AnimationClipCallbackHelper>();
            reports.AnimationStateEndedCallback = _ => _displayedObjectiveMarkers.Add(index);
        }
    }
}
