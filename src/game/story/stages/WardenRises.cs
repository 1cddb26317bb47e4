using ORV.Game.NPC;
using ORV.Game.Pathfinding;
using static ORV.Flow.Flow_ListenToGameStateChange;

namespace ORV.Flow;

/// <summary>
/// The Last Warden kneels like the others until somebody comes up the rim; then he rises, alone with his name. Beaten, he kneels
/// again.
/// </summary>
public sealed class WardenRises : FlowScript
{
    private const float SecondsAtRest = 1.3f;
    private const float SecondsOfAwe = 3.2f;

    /// <summary>In metres, between him and whoever stands before him after the battle.</summary>
    private const float Respect = 1.8f;

    /// <summary>The top of the ramp.</summary>
    public GameObject Approach = null!;
    public GameObject Shot = null!;

    /// <summary>The kneeling figure.</summary>
    public GameObject AtRest = null!;

    /// <summary>The same after the battle.</summary>
    public GameObject Seated = null!;

    /// <summary>The dust, his call and his name.</summary>
    public GameObject Rising = null!;
    public TextRenderer Title = null!;

    private GameObject? _warden;

    protected override void Wire()
    {
        WhenStageLoaded(Kneel);
        WhenPlayerEnters(Approach, Rise);
    }

    private async FlowRun Kneel()
    {
        _warden = await Need("Warden");
        Withhold(_warden);
    }

    private async FlowRun Rise()
    {
        Destroy(Approach);
        StopPlayer();
        ControlsOff();
        Withhold(Game.GetReference("Hud"), Game.GetReference("Banners"));

        // A wolf at the player's heels would open its battle over him.
        var pursuers = World.Scenes.FindComponents<EnemyNpcBehaviour>().ConvertAll(enemy => enemy.GameObject);
        Withhold(pursuers);
        TurnOn(Shot);
        SwitchCamera(StageCamera, Shot);
        await Delay(SecondsAtRest);

        Title.Value = Game.LocalizationService.GetTranslation("Enemy.enemy_sentinel_boss");
        TurnOff(AtRest);
        GiveBack(_warden);

        // Nobody is near enough for him to see, so he would stroll off wherever he happens to look.
        var fighter = Child(_warden, "Fighter");
        Switch<PathfindingAgent>(fighter, on: false);
        Face(fighter, Shot);
        TurnOn(Rising);
        await Delay(SecondsOfAwe);

        Switch<PathfindingAgent>(fighter, on: true);
        TurnOff(Rising);
        SwitchCamera(Shot, StageCamera);
        TurnOff(Shot);
        GiveBack(Game.GetReference("Hud"), Game.GetReference("Banners"));
        GiveBack(pursuers);
        ControlsOn();
        await SitDown(fighter);
    }

    private async FlowRun SitDown(GameObject? fighter)
    {
        while (fighter.Exists())
        {
            await StateVisible(GameStateChangeType.Level);
            await NextFrame();
        }

        var player = Game.GetReference("PlayerCharacter");
        var (seat, visitor) = (PositionOf(Seated), PositionOf(player));
        var between = (seat - visitor) with { Y = 0 };
        if (between.Length() < Respect)
            Place(Seated, (visitor + Vector3.Normalize(between + Vector3.One / 100) * Respect) with { Y = seat.Y });
        TurnOn(Seated);
        await Bubble("SpeechPlayerCharacter.Crater002_SatDown", player, inputDelay: 2, autoClose: 3.5f);
    }
}

/// <summary>Carries <see cref="WardenRises"/>.</summary>
public sealed class WardenRises_Component : FlowHost<WardenRises>;
