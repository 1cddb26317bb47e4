using ORV.Game.Pathfinding;

namespace ORV.StoryStage;

/// <summary>A door that scripts open and close. It blocks the way as it starts to close, and frees it once it is open.</summary>
public class AnimatedDoor : Component
{
    /// <summary>A dynamic one, on an object of its own.</summary>
    public PathfindingCollider Collider = null!;

    public Animator Animator = null!;
    public string AnimatorClosedFlag = "DoorClosed";

    /// <summary>Later it tells whether the door was last opened, so that it opens again when it is switched on.</summary>
    public bool InitiallyOpen;

    public float OpeningDoorColliderUpdateDelay = 1;
    public float ClosingDoorColliderUpdateDelay;

    /// <summary>Heard when somebody moves it, not when it is open again after a battle.</summary>
    public AudioClip? Sound;

    [Inject] private readonly AudioService _audioService = null!;

    private Routine? _pending;

    public void OpenDoor() => Move(isOpen: true, OpeningDoorColliderUpdateDelay);

    public void CloseDoor() => Move(isOpen: false, ClosingDoorColliderUpdateDelay);

    public void SetClosed(bool closed, float colliderUpdateDelay)
    {
        if (!Animator.IsInitialised)
        {
            LoggingService.LogError("Trying to access animator that is not initialized");
            return;
        }
        Animator.SetBool(AnimatorClosedFlag, closed);

        // A door that is shut while it still swings open must not let go of the way a moment later.
        _pending?.Stop();
        _pending = StartRoutine(UpdateColliderAfterDelay(closed, colliderUpdateDelay));
    }

    public IEnumerator<Wait> UpdateColliderAfterDelay(bool isEnabled, float delay)
    {
        yield return Wait.Seconds(delay);
        Collider.GameObject.SetActive(isEnabled);
    }

    /// <summary>A battle ends the routine, and the door must not stay ajar for whoever comes back.</summary>
    protected override void Enabled()
    {
        if (InitiallyOpen)
            SetClosed(false, OpeningDoorColliderUpdateDelay);
        else if (_pending is not null)
            Collider.GameObject.SetActive(true);
    }

    private void Move(bool isOpen, float colliderUpdateDelay)
    {
        SetClosed(!isOpen, colliderUpdateDelay);
        if (isOpen != InitiallyOpen)
            _audioService.PlaySfx(Sound);
        InitiallyOpen = isOpen;
    }
}
