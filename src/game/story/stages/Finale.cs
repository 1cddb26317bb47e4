using ORV.Controller;
using ORV.Game.NPC;
using ORV.Hazards.Base;

namespace ORV.Flow;

/// <summary>
/// What a stage shows between the click on its last button and its result: no controls, HUD or weapon, and cameras of its own.
/// </summary>
public abstract class Finale : FlowScript
{
    public const string Clicked = "FinaleClick";

    /// <summary>The haze ends beyond all that a shot out to sea shows.</summary>
    protected const float ClearAir = 2000;

    /// <summary>By then the loading screen hides the stage, or the player has been kept here.</summary>
    private const float SecondsToLeave = 2;
    private const float SecondsToOpen = 0.5f;

    /// <summary>The exit, whose button sends <see cref="Clicked"/>.</summary>
    public GameObject Exit = null!;

    /// <summary>The first shot.</summary>
    public GameObject Shot = null!;

    /// <summary>What only these cameras shall see.</summary>
    public GameObject? Backdrop;

    /// <summary>Where the castaway stands at first, and which way.</summary>
    public GameObject Mark = null!;

    private List<GameObject> _dangers = [];
    private GameObject? _shot;
    private (Vector3 Position, Quaternion Rotation, float Haze) _before;

    protected GameObject? Player => Game.GetReference("PlayerCharacter");

    protected override void Wire() => WhenStarted(Run);

    /// <summary>Ends with <see cref="LeaveUnder"/>.</summary>
    protected abstract FlowRun Play();

    /// <summary>For a player who has been kept here: puts back whom the script has moved.</summary>
    protected abstract void ClearStage();

    /// <summary>Each shot begins anew: what moves in it starts when it is switched on.</summary>
    protected void CutTo(GameObject shot)
    {
        TurnOn(shot);
        SwitchCamera(_shot ?? StageCamera, shot);
        TurnOff(_shot);
        _shot = shot;
    }

    /// <summary>A mark may hang in the air, where the shot shows no feet.</summary>
    protected static void Put(GameObject? actor, GameObject mark)
    {
        Place(actor, PositionOf(mark));
        actor.OrNull()?.Transform.Rotation = mark.Transform.Rotation;
    }

    /// <summary>The colour stays until the result shows.</summary>
    protected FlowOutput LeaveUnder(Color color, float fromOpacity, float seconds)
    {
        Game.UiService.Curtain = color;
        return Fade(color, fromOpacity, toOpacity: 1, seconds);
    }

    /// <summary>
    /// A player with too full a backpack may choose to stay, and a lost connection lets nobody go: they see it once.
    /// </summary>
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
        Withhold(Game.GetReference("Hud"), Game.GetReference("Banners"), Game.GameObjectLookupService.GetPet());

        // Far off, but in line with these cameras, hazards would roar into every word, and an enemy at her heels would attack.
        _dangers =
        [
            .. World.Scenes.FindComponents<BaseHazardBehaviour>().Select(hazard => hazard.GameObject),
            .. World.Scenes.FindComponents<EnemyNpcBehaviour>().Select(enemy => enemy.GameObject),
        ];
        Withhold(_dangers);

        // Nor does a new level cheer into its last picture.
        Switch<AudioVisualFeedbackController>(Player, on: false);
        TurnOnAlone(Backdrop);
        CutTo(Shot);
        Player.Acting<CharacterCustomizationController>()?.TakeTool(null);
        _before = (Player!.Transform.Position, Player.Transform.Rotation, Fog.End);
        Put(Player, Mark);
        _ = Fade(Color.Black, 1, 0, SecondsToOpen);
    }

    private void GiveAllBack()
    {
        SwitchCamera(_shot, StageCamera);
        TurnOff(_shot, Backdrop);
        _shot = null;
        ClearStage();
        (Player!.Transform.Position, Player.Transform.Rotation, Fog.End) = _before;
        _ = Fade(Color.Black, 0, 0, seconds: 0);
        Player.Acting<CharacterCustomizationController>()?.PutToolAway();
        GiveBack(Game.GetReference("Hud"), Game.GetReference("Banners"), Exit, Game.GameObjectLookupService.GetPet());
        GiveBack(_dangers);
        Switch<AudioVisualFeedbackController>(Player, on: true);
        Game.UiService.Curtain = null;
        ControlsOn();
    }
}
