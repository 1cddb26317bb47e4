using ORV.Controller;
using ORV.Game.NPC;
using ORV.Hazards.Base;
using ORV.StoryStage;

namespace ORV.Flow;

/// <summary>
/// What a stage shows between the click on its last button and its result: no controls, HUD or weapon, and cameras of its own.
/// </summary>
public abstract class Finale : FlowScript
{
    public const string Clicked = "FinaleClick";

    /// <summary>The haze ends beyond all that a shot out to sea shows.</summary>
    protected const float ClearAir = 2000;

    private const float SecondsToOpen = 0.5f;

    /// <summary>The exit, whose button sends <see cref="Clicked"/>.</summary>
    public GameObject Exit = null!;

    /// <summary>The first shot.</summary>
    public GameObject Shot = null!;

    /// <summary>What only these cameras shall see.</summary>
    public GameObject? Backdrop;

    /// <summary>Where the castaway stands at first, and which way.</summary>
    public GameObject Mark = null!;

    private GameObject? _shot;

    protected GameObject? Player => Game.GetReference("PlayerCharacter");

    protected override void Wire() => WhenStarted(AwaitClick);

    /// <summary>Ends with <see cref="LeaveUnder"/>.</summary>
    protected abstract FlowRun Play();

    /// <summary>For an objective that is met by whoever has come so far.</summary>
    protected virtual void MeetObjectives()
    {
    }

    /// <summary>By now the stage is won, so there is no way on but the result.</summary>
    protected internal override void AfterDeadEnd()
    {
        base.AfterDeadEnd();
        if (Game.StageService.GetCurrentStage() is null)
            Game.StageService.ShowResult();
    }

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

    /// <summary>Stays until the words have been read; a click ends it sooner.</summary>
    protected FlowOutput Speak([Names(NameKind.TextKey)] string words, GameObject? over) => Bubble(
        words, over, inputDelay: 1, PassingRemark.GetSecondsToRead(Game.LocalizationService.GetTranslation(words)));

    /// <summary>Too full a backpack is settled first, and without a connection nobody goes: the exit stays.</summary>
    private async FlowRun AwaitClick()
    {
        while (true)
        {
            await Message(Clicked);
            MeetObjectives();
            Game.StageService.ExitStage(lastScene: () => Start(Run));
        }
    }

    private async FlowRun Run()
    {
        Begin();
        await Play();
        Game.StageService.ShowResult();
    }

    private void Begin()
    {
        EndBubble();
        StopPlayer();
        ControlsOff();
        Withhold(Exit, Game.GetReference("Hud"), Game.GetReference("Banners"), Game.GameObjectLookupService.GetPet());

        // Far off, but in line with these cameras, hazards would roar into every word, and an enemy at her heels would attack.
        Withhold(World.Scenes.FindComponents<BaseHazardBehaviour>().Select(hazard => hazard.GameObject));
        Withhold(World.Scenes.FindComponents<EnemyNpcBehaviour>().Select(enemy => enemy.GameObject));

        // Nor does a new level cheer into its last picture, or forgotten loot glitter there.
        Switch<AudioVisualFeedbackController>(Player, on: false);
        World.Scenes.FindComponents<POIDetection>().ForEach(place => place.IsEnabled = false);
        TurnOnAlone(Backdrop);
        CutTo(Shot);
        Player.Acting<CharacterCustomizationController>()?.TakeTool(null);
        Put(Player, Mark);
        _ = Fade(Color.Black, 1, 0, SecondsToOpen);
    }
}
