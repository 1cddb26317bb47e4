/*
 * When the player enters the trigger and a use is left, the player's movement is stopped, the
 * optional animator is set to talking and a tooltip is shown over the speaker. The speaker is
 * either the player or this object. Leaving the trigger only sets the animator back; the tooltip
 * gets its own delay for closing.
 */
using ORV.Game.NPC;
using ORV.Game.Pathfinding;

namespace ORV.Views;

/// <summary>Stops the player who walks into the trigger on its object, and has somebody say a few words.</summary>
public sealed class TriggerSpeechbubble : Component
{
    private const string IsTalking = "IsTalking";
    private const string RandomIdle = "RandomIdle";
    private const int TalkingIdle = 3;
    private const float OverThePlayer = 2;
    private const float OverTheSpeaker = 0.5f;

    public bool IsPlayerSpeaking;

    /// <summary>Shown as it is, like <see cref="Description"/>; neither is a text key.</summary>
    public string Title = "";
    public string Description = "";
    public float CloseDelay;

    [Animates(IsTalking, RandomIdle)]
    public Animator? Animator;

    /// <summary>How many more times it speaks.</summary>
    public int Load = 1;

    [Inject] private readonly UiService _uiService = null!;

    protected override void TriggerEntered(Collider other)
    {
        // With Load at 1 the first entry speaks and later ones do nothing; at 0 it stays silent
        // from the start. Others who enter use nothing up.
        if (!other.IsPlayer() || Load < 1)
            return;

        Load--;
        other.GetComponent<PathfindingAgent>()?.StopMovement();
        SetTalking(true);

        var speaker = IsPlayerSpeaking ? other.Transform : Transform;
        // The raised point is in world units, 2 above the player or 0.5 above this object, and is
        // turned into a screen position below. Without a main camera that position is the default.
        var anchor = speaker.Position + Vector3.Up * (IsPlayerSpeaking ? OverThePlayer : OverTheSpeaker);
        _uiService.Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Title = Title,
            Description = Description,
            Position = World.Rendering.MainCamera?.WorldToScreenPoint(anchor).XY ?? default,
            CloseDelay = CloseDelay,
            Target = speaker,
        });
    }

    protected override void TriggerExited(Collider other)
    {
        if (other.IsPlayer())
            SetTalking(false);
    }

    private void SetTalking(bool isTalking)
    {
        if (!Animator.Exists())
            return;

        // Both parameters change together: true and 3 while talking, false and 0 afterwards.
        Animator.SetBool(IsTalking, isTalking);
        Animator.SetInteger(RandomIdle, isTalking ? TalkingIdle : 0);
    }
}
