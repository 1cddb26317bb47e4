/*
 * Plays one piece of news at a time for NotificationManager, with which it is registered while
 * enabled. ShowNotification fills in the texts and triggers the animation; when the hide state
 * ends, AnimationStateEndedCallback puts the star away and calls NotificationComplete, which lets
 * the manager go on to the next.
 */
using ORV.Combat;
using ORV.Helpers;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Notifications;

/// <summary>The banner for one kind of news about objectives.</summary>
public sealed class ObjectiveNotification : Component
{
    private const string TriggerShow = "show";
    private const string StateHide = "ObjectiveHide";

    /// <summary>
    /// The manager files the banner under this value, so it must not change while registered, or
    /// unregistering would miss the entry.
    /// </summary>
    public ObjectiveStatus Status;

    /// <summary>Holds the two numbers.</summary>
    public GameObject StatusContainer = null!;
    public Image StatusImage = null!;
    public Text NotificationText = null!;
    public Text ProgressCurrent = null!;
    public Text ProgressMax = null!;
    [Animates(TriggerShow)] public Animator NotificationAnimator = null!;
    [Animates(TriggerShow)] public Animator StarAnimator = null!;
    public Image AnimatedStar = null!;

    [Inject] private readonly NotificationManager? _notificationManager = null;
    [Inject] private readonly AudioService _audioService = null!;

    /// <summary>That of the news last shown.</summary>
    [Transient]
    public int ObjectiveIndex { get; private set; }

    public Action<ObjectiveNotification>? NotificationComplete { get; set; }

    [Inject]
    public void AfterInject()
    {
        RequireComponent<AnimationClipCallbackHelper>().AnimationStateEndedCallback = AnimationStateEndedCallback;
        // A banner enabled before injection had no manager to register with, so that is made up
        // for here.
        if (IsActiveAndEnabled)
            RegisterWithService();
    }

    public void ShowNotification(NotificationData data)
    {
        ObjectiveIndex = data.ObjectiveIndex;
        NotificationText.Value = data.Message;
        if (Status == ObjectiveStatus.Available)
        {
            // News of a start carries a maximum of 0 and hides the numbers; progress of 2 out of 5
            // shows them.
            StatusContainer.SetActive(data.MaxProgress > 0);
            ProgressCurrent.Value = data.CurrentProgress.ToString();
            ProgressMax.Value = data.MaxProgress.ToString();
        }
        else
        {
            AnimateStar();
        }

        NotificationAnimator.SetTrigger(TriggerShow);
    }

    public void AnimateStar()
    {
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.MinimapUnlockObjectives);
        AnimatedStar.Sprite = StatusImage.Sprite;
        StarAnimator.GameObject.SetActive(true);
        StarAnimator.SetTrigger(TriggerShow);
    }

    public void AnimationStateEndedCallback(int stateId)
    {
        if (stateId != Animator.IdOf(StateHide))
            return;

        // First, since the next news may come on this very banner.
        StarAnimator.OrNull()?.GameObject.SetActive(false);
        NotificationComplete?.Invoke(this);
    }

    public void RegisterWithService() => _notificationManager?.RegisterNotification(this);

    public void UnregisterWithService() => _notificationManager?.UnregisterNotification(this);

    protected override void Enabled() => RegisterWithService();

    protected override void Disabled()
    {
        // Switching off counts as the end of the animation. It must come before unregistering,
        // which clears NotificationComplete, or the manager would not publish that the banner has
        // finished.
        AnimationStateEndedCallback(Animator.IdOf(StateHide));
        UnregisterWithService();
    }
}
