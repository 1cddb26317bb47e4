/*
 * Plays stage 20 and checks its scenes, doors, cameras and objectives. Each test puts a Wanderer
 * into a fresh Rig and begins by using SilentDoor. WatchesSceneAt clicks towards a volume until
 * the controls are taken away and returns when they are back, so the asserts after it see what the
 * scene has left behind. Where a test needs a certain moment or spot, it sets the castaway down
 * there directly.
 */
using ORV.Game.NPC;

namespace ORV.Tests.Tales;

public sealed class TempleTests : IDisposable
{
    /// <summary>
    /// After this many frames the scene has the controls, but the main camera still shows. The test
    /// asserts that camera first, so a cut that comes earlier fails there.
    /// </summary>
    private const int FramesBeforeTheCut = 16;

    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void TheTempleIsPlayedToThreeStars()
    {
        var she = Wanderer.In(_rig, 20);

        she.Uses("SilentDoor");
        she.WatchesSceneAt("TriggerScientist1");
        she.Uses("Plaque");
        she.WatchesSceneAt("TriggerScientist2");
        Assert.Null(GameObject.Find("Scientist"));
        she.Uses("Keyboard");
        _rig.PlayUntil(() => she.HasControls);
        she.Uses(InAStage.Exit);

        const string Own = "PlayerCharacter.Bunker", Hers = "MadScientist.TiltonBunker";
        // The whole list is compared in order, so one bubble too many fails as well. The first key
        // reads SpeechPlayerCharacter.Bunker007_AnotherStation.
        she.HasHeard(
            "Speech", Own + "007_AnotherStation", Own + "002_TV", Hers + "001_WHAAH", Own + "004_CrazyAlive", Own + "003_Tilton",
            Own + "006_BestChance", Hers + "002_StillHere", Own + "005_Computer");
        _rig.EndsChapter(4000);
    }

    [Fact]
    public void SheIsThroughEachDoorBeforeItShutsAndOnlyTheComputerOpensTheLast()
    {
        var she = Wanderer.In(_rig, 20);
        she.Uses("SilentDoor");
        // Kept from the start, because Pell searches by name on each call and finds nothing once
        // the second scene is over.
        var pell = Pell.Transform;

        she.WatchesSceneAt("TriggerScientist1");
        // Greater Z is further in, so she has passed the door when the scene gives the controls
        // back.
        Assert.True(pell.Position.Z > GameObject.Find("scientist_closed_door")!.Transform.Position.Z);
        she.WatchesSceneAt("TriggerScientist2");
        Assert.True(pell.Position.Z > GameObject.Find("scientist_closed_door_end")!.Transform.Position.Z);
        Assert.False(she.CanReach(InAStage.Exit));
        she.WalksTo("scientist_closed_door_end");
        // Bubbles are noted once in 200 ms of game time, so the remark needs a moment to reach
        // Heard.
        she.Waits(1);
        Assert.Equal("The door's cable leads to a computer.", she.Heard[^1]);

        // The first star's banner ran out while the HUD was hidden.
        Assert.Equal(1, GameObject.Find("stars/star/won")!.RequireComponent<Image>().Color.A);

        she.Uses("Keyboard");
        // Uses returns after 0.6 seconds, while the scene that the computer starts may still hold
        // the controls.
        _rig.PlayUntil(() => she.HasControls);

        // Out by the short cut, a battle under the sky, and in again.
        she.Uses("WayBack");
        _rig.IsAmbushedBy("enemy_crab").WinsBattle();
        she.Uses("SilentDoor");
        she.Waits(2);
        Assert.True(she.CanReach(InAStage.Exit));
    }

    [Fact]
    public void AnEscapeIsShownEvenIfTheFilmsWordsEndJustBeforeTheCut()
    {
        var she = Wanderer.In(_rig.KeepsThePeace(), 20);
        she.Uses("SilentDoor");
        var me = _rig.Castaway().Transform;
        me.Position = GameObject.Find("TriggerTV")!.Transform.Position;
        she.Waits(2);
        me.Position = GameObject.Find("TriggerScientist1")!.Transform.Position;
        // From here the scene is running, and the frames up to the cut are counted from this
        // moment.
        _rig.PlayUntil(() => !she.HasControls);
        _rig.Step(FramesBeforeTheCut);
        Assert.Equal("Main Camera", _rig.World.Rendering.MainCamera!.Name);

        // Closing the bubble by hand ends the words at exactly this frame; the very next one must
        // already show the other camera.
        _rig.Get<UiService>().GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)!.ClosePopup();
        _rig.Step();

        Assert.Equal("ScientistCamera", _rig.World.Rendering.MainCamera!.Name);
    }

    [Fact]
    public void ABattleInTheMiddleOfACutSceneTakesNothingAway()
    {
        var she = Wanderer.In(_rig, 20);
        she.Uses("SilentDoor");

        // The callback runs after the scene has taken the controls and before the wait for their
        // return, so the battle falls into the middle of it.
        she.WatchesSceneAt("TriggerScientist1", meanwhile: () =>
        {
            she.Waits(3);
            _rig.IsAmbushedBy("enemy_crab").WinsBattle();
            she.Waits(1);
            // Cameras that draw into a texture are left out; of those that draw to the screen just
            // one may remain.
            Assert.Equal("ScientistCamera", Assert.Single(_rig.World.Rendering.Cameras, camera => !camera.Target.Exists()).Name);
            Assert.False(_rig.Shows(ScreenType.Hud));
        });
        Assert.True(_rig.Shows(ScreenType.Hud));
        she.WatchesSceneAt("TriggerScientist2");

        Assert.Equal(["TiltonBunker001_Explore*", "TiltonBunker002_FollowScientist*"], _rig.Objectives());
    }

    /// <summary>A porter keeps watch beside the computer.</summary>
    [Fact]
    public void AnEnemyAtHerHeelsWaitsUntilTheOpenDoorHasBeenShown()
    {
        var she = Wanderer.In(_rig, 20);
        she.Uses("SilentDoor");
        var (me, computer) = (_rig.Castaway().Transform, GameObject.Find("Keyboard")!.Transform);
        me.Position = computer.Position;
        she.Uses("Keyboard");
        Assert.Equal("DoorCam", _rig.World.Rendering.MainCamera!.Name);

        _rig.World.Scenes.FindComponents<EnemyNpcBehaviour>()[0].Transform.Position = me.Position;
        // Ends with whichever comes first, the camera's return or the battle; the assert below
        // tells which it was. The battle must still follow, so the enemy is delayed and not lost.
        _rig.PlayUntil(() => _rig.World.Rendering.MainCamera!.Name != "DoorCam" || _rig.Shows(ScreenType.BattleStart));

        Assert.False(_rig.Shows(ScreenType.BattleStart));
        _rig.PlayUntil(() => _rig.Shows(ScreenType.BattleStart));
    }

    [Fact]
    public void WhoGivesUpInsideFindsEverythingAsItWasOnTheNextVisit()
    {
        var she = Wanderer.In(_rig, 20);
        she.Uses("SilentDoor");
        she.WatchesSceneAt("TriggerScientist1");
        _rig.Player.WalksTo("Plaque");

        _rig.Player.GivesUpStage();
        _rig.EntersStage(20);
        she.Uses("SilentDoor");
        she.WatchesSceneAt("TriggerScientist1");

        // The second objective has no asterisk, as it gets one only with the scene at
        // TriggerScientist2.
        Assert.Equal(["TiltonBunker001_Explore*", "TiltonBunker002_FollowScientist"], _rig.Objectives());
    }

    private static GameObject Pell => GameObject.Find("Scientist")!;
}
