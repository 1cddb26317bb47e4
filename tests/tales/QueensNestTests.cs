/*
 * Plays stage 26, from the rotor outside through the bunker to the exit behind the airlock. The
 * order is fixed: the rotor frees the way to the building, the generator switch makes the way in
 * appear, and the security button starts a scene that takes her controls for a while.
 * SwitchesSecurityOff runs through these steps for the tests that begin at the airlock. IsAmbushed
 * puts a battle in between, to show that opened ways stay open.
 */
using ORV.Game.Pathfinding;

namespace ORV.Tests.Tales;

public sealed class QueensNestTests : IDisposable
{
    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void TheNestIsPlayedToThreeStars()
    {
        var she = Wanderer.In(_rig, 26);

        // The plane alone does not free the way to the building; only the rotor does.
        she.Uses("Spitfire");
        Assert.False(she.CanReach("Building"));
        she.Uses("Rotor");
        she.WalksTo("Building");
        she.Uses("Building");
        // Reaching the building is not enough: the way in is missing until the generator runs.
        Assert.Null(GameObject.Find("WayIn"));
        she.Uses("GeneratorSwitch");
        she.Uses("WayIn");

        // The crusher's volume lies where she began, outside.
        she.Waits(2);
        // The plane must still be whole after two seconds inside, as only the security button may
        // destroy it.
        Assert.NotNull(GameObject.Find("SpitFire_Crashed_8_NL"));
        Assert.Equal(0, GameObject.Find("Belt")!.Transform.Children[0].Position.Y, tolerance: 0.01);
        she.Uses("SecurityButton");
        Assert.False(she.HasControls);
        Assert.Null(GameObject.Find("SpitFire_Crashed_8_NL"));
        _rig.PlayUntil(() => she.HasControls);
        Assert.Equal("InBits", Wanderer.StateOf("Wing"));
        // Compared on the floor plan only; her height is checked separately.
        Assert.True(Vector2.Distance(PlaceOf("Scientist"), PlaceOf("ScientistPosition1")) < 0.5f);
        Assert.Equal(0.8, GameObject.Find("Scientist")!.Transform.Position.Y, tolerance: 0.01);
        Assert.False(she.CanReach(InAStage.Exit));
        she.Uses("AirlockButton");
        she.Uses(InAStage.Exit);

        const string Own = "PlayerCharacter.Airplane", Hers = "MadScientist.Airplane";
        she.HasHeard("Speech", Own + "001_Plane", Own + "002_Building", Hers + "001_PressButton", Hers + "002_Security");
        _rig.EndsChapter(5000);
    }

    [Fact]
    public void NeitherBattlesNorGoingOutAgainShutWhatWasOpened()
    {
        // Her way leads over quicksand, which only the server's data makes work.
        _rig.Line.Edit("/map/stage", answer => answer.message_stage?.enemies.Clear(), times: int.MaxValue);
        var she = Wanderer.In(_rig, 26);
        she.Uses("Rotor");
        she.WalksTo("Building");
        she.Waits(1);
        she.Uses("GeneratorSwitch");
        IsAmbushed(she);
        // Read after the battle, so these are the states that survived it, not those she left
        // behind.
        Assert.Equal(["Aside", "Dipped", "Open"], StatesOf("helicopter_blade", "PlaneSeesaw", "graveyard_door"));

        she.Uses("WayIn");
        // Until security is off, neither the airlock's button nor the place beyond can be reached.
        Assert.False(she.CanReach("AirlockButton"));
        Assert.False(she.CanReach("ScientistPosition2"));
        she.Uses("SecurityButton");
        // This battle comes straight after the button, before she is known to have her controls
        // back; the scene must still end and return them.
        IsAmbushed(she);
        _rig.PlayUntil(() => she.HasControls);
        // Going out and in again must not undo the security button, for the airlock's button is
        // used next without pressing it again.
        she.Uses("WayBack");
        she.Uses("WayIn");
        she.Uses("AirlockButton");
        IsAmbushed(she);

        Assert.Equal(["Closing", "Opening"], StatesOf("BunkerAirlockDoorIn", "BunkerAirlockDoorOut"));
        she.Uses(InAStage.Exit);
        _rig.EndsChapter(5000);
    }

    /// <summary>By then she has all three stars, and only the Queen lies between her and the exit.</summary>
    [Fact]
    public void TheMapLeadsNobodyPastTheQueen()
    {
        var she = SwitchesSecurityOff();
        she.Waits(5);
        she.Uses("AirlockButton");
        she.Waits(1);
        _rig.Taps(InAStage.MapButton);
        _rig.Sees(InAStage.GiveUp.Saying("Leave stage"));
        // The popup has to be closed before the fight. It is opened anew afterwards, because its
        // button should then read differently.
        _rig.Taps(Element.Widget("MiniMapPopup", "close_btn"));

        she.Defeats("Fighter");
        _rig.Taps(InAStage.MapButton);
        _rig.Sees(InAStage.GiveUp.Saying("Finish stage"));
    }

    [Fact]
    public void TheGreatStonesAreShownAndCanBeTakenOnceTheQueenIsBeaten()
    {
        var she = SwitchesSecurityOff();
        she.Uses("AirlockButton");
        Assert.Null(GameObject.Find("TakeStones"));

        she.Defeats("Fighter");
        // The stones count as shown when they are less than one pixel from the middle of the
        // screen's width, within 200 frames.
        _rig.PlayUntil(() => MathF.Abs(OnScreen("GreatStones").X - _rig.World.ScreenSize.X / 2) < 1, maxFrames: 200);
        she.Uses("TakeStones");
        she.Waits(2);

        Assert.Null(GameObject.Find("GreatStones"));
        Assert.Contains("Four sunstones", she.Heard[^1]);
    }

    /// <summary>Her way back was free when she clicked, and the inner door opens only once.</summary>
    [Fact]
    public void WhoPressesTheAirlocksButtonAndTurnsBackIsNotShutOut()
    {
        var she = SwitchesSecurityOff();
        she.Waits(2);
        // Walks up to the button and clicks at the point which that walk returns.
        _rig.Clicks(_rig.Player.WalksTo("AirlockButton")!.Value);
        var before = GameObject.Find("Security")!.Transform.Position;

        // The order goes straight to her pathfinding, without a click, so she turns back right
        // after pressing the button.
        _rig.Castaway().RequireComponent<PathfindingAgent>().GotoPosition(before.X, before.Z);
        she.Waits(3);

        Assert.True(she.CanReach(InAStage.Exit));
    }

    private static IEnumerable<string> StatesOf(params string[] props) => props.Select(Wanderer.StateOf);

    private Vector2 OnScreen(string name) =>
        _rig.World.Rendering.MainCamera!.WorldToScreenPoint(GameObject.Find(name)!.Transform.Position).XY;

    private static Vector2 PlaceOf(string name) => GameObject.Find(name)!.Transform.Position.XZ;

    /// <summary>
    /// Returns only when the scene has given the controls back, so callers can act at once.
    /// </summary>
    private Wanderer SwitchesSecurityOff()
    {
        var she = Wanderer.In(_rig, 26);
        she.Uses("Rotor");
        she.WalksTo("Building");
        she.Uses("GeneratorSwitch");
        she.Uses("WayIn");
        she.Uses("SecurityButton");
        _rig.PlayUntil(() => she.HasControls);
        return she;
    }

    /// <summary>
    /// The two seconds after the victory give the props time to settle before a test reads their
    /// states or walks on.
    /// </summary>
    private void IsAmbushed(Wanderer she)
    {
        _rig.IsAmbushedBy("enemy_crab").WinsBattle();
        she.Waits(2);
    }
}
