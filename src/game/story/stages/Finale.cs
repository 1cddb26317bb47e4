using ORV.Controller;

namespace ORV.Flow;

/// <summary>
/// What a stage shows between the click on its last button and its result: no controls, HUD or weapon, and a camera of its own.
/// </summary>
public abstract class Finale : FlowScript
{
    public const string Clicked = "FinaleClick";

    /// <summary>By then the loading screen hides the stage, or the player has been kept here.</summary>
    private const float SecondsToLeave = 2;
    private const float SecondsToOpen = 0.6f;
    private const float SecondsToTurn = 0.5f;

    /// <summary>The exit, whose button sends <see cref="Clicked"/>.</summary>
    public GameObject Exit = null!;
    public GameObject Shot = null!;

    /// <summary>What only that camera shall see.</summary>
    public GameObject? Backdrop;

    /// <summary>Where the castaway stands meanwhile, and which way.</summary>
    public GameObject Mark = null!;

    protected GameObject? Player => Game.GetReference("PlayerCharacter");

    protected override void Wire() => WhenStarted(Run);

    /// <summary>Ends with <see cref="LeaveUnder"/>.</summary>
    protected abstract FlowRun Play();

    protected FlowOutput TurnPlayerTo(GameObject target)
    {
        var from = Player!.Transform.Rotation;
        var to = Quaternion.LookRotation((PositionOf(target) - PositionOf(Player)) with { Y = 0 });
        return new FlowTimer().Blend(
            this, SecondsToTurn, share => Player.OrNull()?.Transform.Rotation = Maths.Slerp(from, to, share));
    }

    /// <summary>The colour stays until the result shows.</summary>
    protected FlowOutput LeaveUnder(Color color, float fromOpacity, float seconds)
    {
        Game.UiService.Curtain = color;
        return Fade(color, fromOpacity, toOpacity: 1, seconds);
    }

    /// <summary>A player with too full a backpack may choose to stay, and a lost connection lets nobody go: they see it once.</summary>
    private async FlowRun Run()
    {
        for (bool isOver = false; ; isOver = true)
        {
            await Message(Clicked);
            Withhold(Exit);
            if (!isOver)
            {
                Begin();
                await Play();
            }

            Flow_ExitStage.In();
            await Delay(SecondsToLeave);
            GiveAllBack();
        }
    }

    private void Begin()
    {
        EndBubble();
        StopPlayer();
        ControlsOff();
        Withhold(Game.GetReference("Hud"), Game.GetReference("Banners"));
        TurnOn(Shot, Backdrop);
        SwitchCamera(StageCamera, Shot);
        Player.Acting<CharacterCustomizationController>()?.TakeTool(null);
        Player!.Transform.Rotation = Mark.Transform.Rotation;
        Place(Player, PositionOf(Mark));
        _ = Fade(Color.Black, 1, 0, SecondsToOpen);
    }

    private void GiveAllBack()
    {
        SwitchCamera(Shot, StageCamera);
        TurnOff(Shot, Backdrop);
        _ = Fade(Color.Black, 0, 0, seconds: 0);
        Player.Acting<CharacterCustomizationController>()?.PutToolAway();
        GiveBack(Game.GetReference("Hud"), Game.GetReference("Banners"), Exit);
        Game.UiService.Curtain = null;
        ControlsOn();
    }
}
