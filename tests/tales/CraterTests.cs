/*
 * Plays stage 33, the crater: fights, the scene at "Approach" in which the last warden rises, the
 * way past the altar and the beacon that ends the story. A Wanderer walks and fights like a
 * player, while other tests put her or an enemy straight at the critical spot to hit a moment that
 * play would rarely meet. Several look at what follows the stage: the result, the teaser at the
 * next start and the fire on the map. PlayUntil runs the game until a condition holds, and the
 * asserts after it tell which outcome came.
 */
using ORV.Game.NPC;

namespace ORV.Tests.Tales;

public sealed class CraterTests
{
    [Fact]
    public void TheCraterIsPlayedToThreeStarsAndAtItsEndAllThreeSpeak()
    {
        using var rig = new Rig();
        var she = Wanderer.In(rig, 33);

        she.Defeats("Fighter");
        she.Defeats("Fighter");
        // The callback runs while the scene is on, the time when its camera can be compared with
        // the boss.
        she.WatchesSceneAt("Approach", meanwhile: () =>
        {
            rig.PlayUntil(() => GameObject.Find("enemy_sentinel_boss") is not null);
            var (eyes, boss) = (rig.World.Rendering.MainCamera!.Transform, GameObject.Find("enemy_sentinel_boss")!);
            var gaze = boss.GetComponentInChildren<EnemyNpcBehaviour>()!.Transform.Forward;
            // The product of two directions is -1 when they point at each other; below -0.9 the
            // boss faces the camera within about 26 degrees.
            Assert.True(Vector3.Dot(gaze, eyes.Forward) < -0.9f, "He shows his side.");
        });

        // Who strolls apart from the pack is a battle more.
        while (GameObject.Find("Fighter") is not null)
            she.Defeats("Fighter");
        // The seated figure must be there once no fighter is left.
        Assert.NotNull(GameObject.Find("Seated"));

        // The nearest altar is the same one wherever the last battle has left her.
        she.WalksTo("Seated");
        she.Uses("poi_altar");
        she.Uses("poi_altar");
        // The map button is there at the altar, gone at the exit and back again at the altar, so
        // it is hidden by nearness and not for good.
        Assert.NotNull(GameObject.Find("map_btn"));
        she.WalksTo(InAStage.Exit);
        Assert.Null(GameObject.Find("map_btn"));
        she.WalksTo("poi_altar");
        Assert.NotNull(GameObject.Find("map_btn"));
        she.Uses(InAStage.Exit);

        // The ending takes the controls as soon as the exit is used, before the result shows.
        Assert.False(she.HasControls);
        _ = rig.Sees(InAStage.Result);
        she.HasHeard(
            "Speech", "PlayerCharacter.MiniStoryStage_001", "PlayerCharacter.MiniStoryStage_002",
            "PlayerCharacter.Crater002_SatDown", "PlayerCharacter.Crater004_Fire", "PlayerCharacter.Crater003_Reef",
            "PlayerCharacter.MiniStoryStage_003", "MadScientist.Crater001_NotTouching",
            "MadScientist.Beacon001_MyLever", "PlayerCharacter.Beacon002_Signed", "Didarura.Beacon003_AllHere");

        // Wounds and meals have no say in the story's end, however long one looks.
        rig.Step(50, 0.1f);
        rig.SeesNo(Element.Widget("Result", "recovery"));
        rig.EndsChapter(6000);

        // The picture has closed, and the fire on the map is lit before the player's eyes.
        Assert.Null(GameObject.Find("Beacon"));
        rig.PlayUntil(() => GameObject.Find("Beacon") is not null);
    }

    [Fact]
    public void WhoeverWatchesHerStepGetsPastTheVentsUnharmed()
    {
        const float HerWidth = 0.6f;
        using var rig = new Rig().StandsBefore(33).EntersStage(33);

        // Sorted by x, so that zipping the list with itself shifted by one pairs neighbours: four
        // vents give three pairs.
        var vents = rig.World.Scenes.FindComponents<GeyserBehaviour>().OrderBy(vent => vent.Transform.Position.X).ToList();

        Assert.Equal(4, vents.Count);
        Assert.All(vents.Zip(vents.Skip(1)), pair =>
        {
            float struck = pair.First.RequireComponent<SphereCollider>().Radius + pair.Second.RequireComponent<SphereCollider>().Radius;
            float apart = Vector3.Distance(pair.First.Transform.Position, pair.Second.Transform.Position);
            // Between two struck circles there must be more than 1.2 free, twice her width.
            Assert.True(apart > struck + 2 * HerWidth, $"{apart} m, of which {struck} are struck");
        });
    }

    /// <summary>Many quit once they have seen their stars.</summary>
    [Fact]
    public void WhoeverQuitsAtTheResultIsToldTheEndAtTheNextStartAndOnlyThen()
    {
        using var rig = new Rig();
        rig.StandsBefore(33).EntersStage(33);
        // The stage is left through the service, and the game is quit while the result still
        // stands.
        rig.Get<StageService>().ExitStage();
        rig.Sees(InAStage.Result);

        rig.Quit().Start().Taps(Element.Widget("Teaser", "close_btn"));
        rig.Sees(OnTheMap.Water);
        // The second start must show the map without the teaser, which was closed at the first.
        rig.Quit().Start().Sees(OnTheMap.Water);

        Assert.False(rig.Shows(ScreenType.Teaser));
    }

    [Fact]
    public void TheNextDaysGiftWaitsUntilTheFireOnTheMapHasBeenSeen()
    {
        using var rig = new Rig();
        rig.StandsBefore(33).EntersStage(33);
        // The day turns while she is in the stage, so the gift is already due when the result
        // closes.
        rig.Jump(TimeSpan.FromDays(1));
        rig.Get<StageService>().ExitStage();
        rig.EndsChapter(6000, stars: 0);

        rig.PlayUntil(() => GameObject.Find("Beacon") is not null);
        // For 2.5 s after the fire appears the gift must hold back; the last line makes sure that
        // it does come.
        rig.Rest(TimeSpan.FromSeconds(2.5), frameSeconds: 0.02f);
        Assert.False(rig.Shows(ScreenType.Questlog));
        rig.PlayUntil(() => rig.Shows(ScreenType.Questlog));
    }

    [Fact]
    public void WhileTheWardenRisesWhoeverPursuesHerStandsStillInSight()
    {
        using var rig = new Rig();
        var she = Wanderer.In(rig, 33);
        // Gathered before the boss exists, so he is not among those who must stand still.
        var pack = rig.World.Scenes.FindComponents<EnemyNpcBehaviour>();
        // Assert.All passes on an empty list, hence this check.
        Assert.NotEmpty(pack);
        rig.Castaway().Transform.Position = GameObject.Find("Approach")!.Transform.Position;
        // One unit away is where a pursuer would be about to strike.
        pack[0].Transform.Position = rig.Castaway().Transform.Position + Vector3.Right;

        rig.PlayUntil(() => GameObject.Find("enemy_sentinel_boss") is not null);
        var places = pack.ConvertAll(enemy => enemy.Transform.Position);
        she.Waits(2);

        Assert.False(she.HasControls);
        Assert.All(pack, enemy => Assert.True(enemy.GameObject.ActiveInHierarchy));
        Assert.Equal(places, pack.ConvertAll(enemy => enemy.Transform.Position));

        // Standing still must be a pause: a battle has to follow the scene.
        rig.PlayUntil(() => rig.Get<UiService>().IsVisible(ScreenType.BattleStart));
    }

    /// <summary>Where the way past him is narrowest, and he has strolled off as far as he does.</summary>
    [Fact]
    public void NobodyGetsPastTheLastWardenByTheCliffsEdge()
    {
        using var rig = new Rig();
        var she = Wanderer.In(rig, 33);
        rig.Castaway().Transform.Position = GameObject.Find("Approach")!.Transform.Position;
        she.Waits(0.2f);
        // The scene has to be over first, since the warden's place is moved by hand afterwards.
        rig.PlayUntil(() => she.HasControls);
        var warden = GameObject.Find("enemy_sentinel_boss")!.GetComponentInChildren<EnemyNpcBehaviour>()!;
        var home = warden.Transform.Position;

        warden.Transform.Position = home + warden.IdleRadius * Vector3.Forward;
        // Radius 0 keeps him from strolling back towards his home while she passes.
        warden.SettleHere(radius: 0);
        rig.Castaway().Transform.Position = home + new Vector3(1, 0, -2);
        she.Waits(0.3f);

        Assert.True(rig.Shows(ScreenType.BattleStart));
    }

    /// <summary>Her remark at the beacon is cut short then, and hunger would soon make her speak.</summary>
    [Fact]
    public void WhoeverLightsTheBeaconAtOnceHearsNothingButTheEnding()
    {
        using var rig = new Rig();
        var she = Wanderer.In(rig, 33, edit: state => state["buffs"] = null);
        rig.Get<BuffService>().SetHunger(79.5f);
        // Set down at the last remark before the beacon, so that using the exit interrupts it.
        rig.Castaway().Transform.Position = GameObject.Find("TriggerDialog2")!.Transform.Position;

        she.Uses(InAStage.Exit);

        Assert.False(she.HasControls);
        _ = rig.Sees(InAStage.Result);
        she.HasHeard(
            "Speech", "PlayerCharacter.MiniStoryStage_003",
            "MadScientist.Beacon001_MyLever", "PlayerCharacter.Beacon002_Signed", "Didarura.Beacon003_AllHere");
    }

    /// <summary>Also on the edge of where the HUD makes way for it.</summary>
    [Fact]
    public void WhoeverRestsBesideTheBeaconPilesNothingUp()
    {
        using var rig = new Rig();
        var she = Wanderer.In(rig.KeepsThePeace(), 33);
        // Counts the sphere colliders of the whole scene, so any leftover shows, whoever laid it.
        int CountTriggers() => rig.World.Scenes.FindComponents<SphereCollider>().Count;

        rig.Castaway().Transform.Position = GameObject.Find(InAStage.Exit)!.Transform.Position + 2.95f * Vector3.Left;
        she.Waits(1);
        // The first second lets the scene settle; what is there then must not grow in the next
        // one.
        int before = CountTriggers();
        she.Waits(1);

        Assert.Equal(before, CountTriggers());
    }

    [Fact]
    public void AnEnemyAtHerHeelsHasNoPartInTheEnding()
    {
        using var rig = new Rig();
        var she = Wanderer.In(rig, 33);
        rig.Castaway().Transform.Position = GameObject.Find("TriggerDialog2")!.Transform.Position;
        var pursuer = rig.World.Scenes.FindComponents<EnemyNpcBehaviour>()[0].Transform;

        she.Uses(InAStage.Exit);
        Assert.False(she.HasControls);
        // The enemy is moved after the controls are gone, thus when the ending has already begun.
        pursuer.Position = rig.Castaway().Transform.Position + Vector3.Right;

        // Stops at whichever screen comes first, so that a battle fails the next line instead of
        // the wait running on.
        rig.PlayUntil(() => rig.Shows(ScreenType.StoryResult) || rig.Shows(ScreenType.BattleStart));
        Assert.True(rig.Shows(ScreenType.StoryResult));
    }

    [Fact]
    public void AnEnemyAtHerHeelsWaitsUntilTheLastWardenHasRisen()
    {
        using var rig = new Rig();
        var she = Wanderer.In(rig, 33);
        var pursuer = rig.World.Scenes.FindComponents<EnemyNpcBehaviour>()[0].Transform;
        var place = rig.Castaway().Transform.Position = GameObject.Find("Approach")!.Transform.Position;
        she.Waits(0.2f);
        Assert.False(she.HasControls);

        // The enemy stands on her very spot, and still she must get the controls back before the
        // battle begins.
        pursuer.Position = place;
        rig.PlayUntil(() => she.HasControls || rig.Shows(ScreenType.BattleStart));

        Assert.True(she.HasControls);
        rig.PlayUntil(() => rig.Shows(ScreenType.BattleStart));
    }
}
