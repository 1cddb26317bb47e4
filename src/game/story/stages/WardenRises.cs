using ORV.Game.Pathfinding;
using static ORV.Flow.Flow_ListenToGameStateChange;

namespace ORV.Flow;

/// <summary>
/// The Last Warden kneels like the others until somebody comes up the rim; then he rises, alone with his name. Beaten, he sits
/// down.
/// </summary>
public sealed class WardenRises : FlowScript
{
    private const float SecondsAtRest = 1.3f;
    private const float SecondsOfDust = 0.35f;
    private const float SecondsOfAwe = 3;
    private const float SecondsToRead = 2.6f;
    private const float SecondsOfSilence = 1;

    /// <summary>In metres, between him and whoever has beaten him.</summary>
    private const float Respect = 2.4f;

    /// <summary>The top of the ramp.</summary>
    public GameObject Approach = null!;
    public GameObject Shot = null!;

    /// <summary>The kneeling figure.</summary>
    public GameObject AtRest = null!;

    /// <summary>His figure after the battle.</summary>
    public GameObject Seated = null!;

    /// <summary>The dust and his call.</summary>
    public GameObject Rising = null!;
    public TextRenderer Title = null!;

    /// <summary>The volume of what the castaway has to say to him.</summary>
    public GameObject Words = null!;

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
        var pursuers = HaltEnemies();
        TurnOn(Shot);
        SwitchCamera(StageCamera, Shot);
        await Delay(SecondsAtRest);
        TurnOn(Rising);
        await Delay(SecondsOfDust);

        Title.Value = Game.LocalizationService.GetTranslation("Enemy.enemy_sentinel_boss");
        TurnOff(AtRest);
        GiveBack(_warden);

        // Nobody is near enough for him to see, so he would stroll off wherever he happens to look.
        var fighter = Child(_warden, "Fighter");
        Switch<PathfindingAgent>(fighter, on: false);
        Face(fighter, Shot);
        await Delay(SecondsOfAwe);

        TurnOff(Rising);
        SwitchCamera(Shot, StageCamera);
        TurnOff(Shot);

        // A step further on, his battle would cut it short.
        Place(Words, PositionOf(Game.GetReference("PlayerCharacter")));
        await Delay(SecondsToRead);

        Switch<PathfindingAgent>(fighter, on: true);
        GiveBack(Game.GetReference("Hud"), Game.GetReference("Banners"));
        LetGo(pursuers);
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
        Place(Seated, FindSeat(player!));
        TurnOn(Seated);
        _ = LookAt(player, Seated, SecondsOfSilence);
        await Delay(SecondsOfSilence);
        await Bubble("SpeechPlayerCharacter.Crater002_SatDown", player, inputDelay: 2, autoClose: 3.5f);
    }

    /// <summary>Beside the player, where neither words nor banners cover him; without room there, where he sat before.</summary>
    private Vector3 FindSeat(GameObject player)
    {
        var (here, aside) = (PositionOf(player), StageCamera!.Transform.Right * Respect);
        var feet = player.RequireComponent<PathfindingAgent>();
        return new[] { here - aside, here + aside }.Where(seat => !feet.IsCollision(seat.X, seat.Z))
            .Append(PositionOf(Seated)).First();
    }
}

/// <summary>Carries <see cref="WardenRises"/>.</summary>
public sealed class WardenRises_Component : FlowHost<WardenRises>;
