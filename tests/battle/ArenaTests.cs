/*
 * Checks the battle arenas by what a player would see: nothing hides a fighter, the camera frames
 * those alive, rings and weather are in place, and blows move and mark the right figures. Most
 * tests start a Rig, enter the stage, stage an ambush with EntersBattle, and then step frames or
 * play until the action is over. Positions are read from the figures, where Holder is the place a
 * fighter occupies and Transform is the body shown there. The first test needs no battle and walks
 * through the arena scenes one by one.
 */
using ORV.Combat;
using ORV.Samples;
using ORV.StageGenerator.Modules.Lighting;
using ORV.StoryStage;

namespace ORV.Tests.Battle;

/// <summary>What the arenas owe to those who fight in them, and to those who watch.</summary>
public sealed class ArenaTests
{
    private const int Stage = 19;

    /// <summary>How far a fighter's own body reaches towards the camera.</summary>
    private const float Body = 1;

    [Fact]
    public void EachArenaIsThereAndNothingInItStandsBeforeAFighter()
    {
        using var game = new TestGame().LoadConfiguration();
        List<string> faults = [];
        foreach (var link in game.World.Resources.LoadAll<CombatStageResourceLink>("ResourceLinks/CombatStageResourceLink"))
        {
            var load = game.World.Scenes.Load(link.SceneName);
            // Injection hangs on the end of the load, so the scene's components have their
            // services before LoadMap is called on the arena.
            load.WhenDone(() => game.Container.InjectScene(load.Result!));
            game.StepUntil(() => load.IsDone);
            var arena = game.World.Scenes.FindComponents<ArenaLoader>().Single();
            game.Run(arena.LoadMap());

            // WhatHidesFighters is a lazy query and AddRange runs it here, which has to happen
            // before the scene is unloaded. Many sight lines can meet the same thing, hence
            // Distinct. Faults are gathered over the arenas, so that one failure names them all.
            faults.AddRange(WhatHidesFighters(arena).Distinct().Select(thing => $"{link.Type}: {thing}"));
            game.World.Scenes.Unload(load.Result!);
            // The next round asks for the single ArenaLoader in the loaded scenes, so this one has
            // to be gone by then.
            game.Step();
        }

        Assert.Empty(faults);
    }

    [Fact]
    public void TheCameraComesAThirdNearerForTwoAndKeepsThemWhole()
    {
        using var rig = new Rig().KeepsThePeace().Start().EntersStage(Stage);
        rig.IsAmbushedBy("enemy_boar_boss", "enemy_crab", "enemy_spider").EntersBattle();
        var (combat, camera) = (rig.Combat(), rig.World.Rendering.MainCamera!);
        // The two distances can be compared only while nobody runs up to strike, so the game is
        // paused before the first is taken.
        rig.Get<TimeManager>().PauseGame();
        rig.Step(120);
        float usual = DistanceTo(combat.PlayerParticipant!);
        AssertAllAreSeen();

        // C# works out the targets of a chained assignment from left to right before it assigns
        // anything, so both indexes refer to the full list. Killed one after the other, the second
        // enemy's death could shift the third. The player and the boss remain.
        combat.PetParticipant!.Health = combat.AliveEnemies[1].Health = combat.AliveEnemies[2].Health = 0;
        rig.Step(420);

        Assert.Equal(2 / 3f, DistanceTo(combat.PlayerParticipant!) / usual, tolerance: 0.05f);
        AssertAllAreSeen();

        float DistanceTo(CombatParticipant fighter) =>
            Vector3.Distance(camera.Transform.Position, fighter.ParticipantBehaviour.Transform.Position);

        void AssertAllAreSeen()
        {
            var alive = combat.Participants.FindAll(fighter => fighter.IsAlive);
            foreach (var figure in alive.Select(fighter => fighter.ParticipantBehaviour))
            {
                var head = figure.Transform.Position + figure.StatusViewYOffset * Vector3.UnitY;
                // Feet and head both have to fit. Positions are shares of the screen, counted from
                // the bottom: more than 0.2 keeps the feet above the lower edge, less than 0.84
                // keeps the head clear of the top.
                foreach (var point in new[] { figure.Transform.Position, head })
                {
                    var onScreen = camera.WorldToScreenPoint(point).XY / rig.World.ScreenSize;
                    Assert.True(onScreen is { X: > 0.06f and < 0.94f, Y: > 0.2f and < 0.84f }, $"{figure} is at {onScreen}.");
                }
            }
        }
    }

    /// <summary>
    /// Her in her own place, too: when the ring was clicked and the shot was framed, she had already left it. The health over
    /// the highest head stays below the queue.
    /// </summary>
    [Theory]
    [InlineData("enemy_boar_boss", 0)]
    [InlineData("enemy_boar_boss", 1)]
    [InlineData("enemy_snapVine_boss", 0)]
    [InlineData("enemy_snapVine_boss", 1)]
    public void TheCloseShotOfACriticalHitKeepsBothInThePicture(string enemy, int shot)
    {
        using var rig = new Rig().KeepsThePeace().Start().EntersStage(Stage);
        rig.IsAmbushedBy(enemy).EntersBattle();
        var (player, target) = (rig.Combat().PlayerParticipant!, rig.Combat().AliveEnemies[0]);
        var camera = rig.World.Rendering.MainCamera!;
        (player.Model.AttributeCurrent.Crit, target.Model.AttributeCurrent.Dodge) = (100, 0);
        // Crit at 100 and Dodge at 0 take chance out of the thrust: the ring for the critical hit
        // has to appear, or the wait below would not end.
        rig.HasAct(player, "Thrust", target);
        rig.PlayUntil(() => rig.QuicktimeButton().Exists());
        rig.Step(100);
        rig.Clicks(rig.QuicktimeButton()!);
        // The blend picks the shot and is set before the trigger, so that both shots are looked at
        // whatever the battle itself would have chosen.
        camera.RequireComponent<Animator>().SetFloat(CharacterAnimationStates.CameraAttackAnimationBlend, shot);
        camera.RequireComponent<Animator>().SetTrigger(CharacterAnimationStates.CameraPartyAttackAnimation);

        // Both start at the far end of their range, so the first frame replaces them. From then on
        // they keep the worst moment of the whole action: the player furthest left and the beast's
        // head highest. Left as they are, both would fail the ranges below.
        var (left, top) = (1f, 0f);
        rig.PlayUntil(() =>
        {
            var beast = target.ParticipantBehaviour;
            var head = beast.Transform.Position + beast.StatusViewYOffset * Vector3.UnitY;
            left = Math.Min(left, camera.WorldToViewportPoint(player.ParticipantBehaviour.Transform.Position).X);
            top = Math.Max(top, camera.WorldToViewportPoint(head).Y);
            return rig.Combat().CurrentAction is null;
        });

        Assert.InRange(left, 0.1f, 0.4f);
        Assert.InRange(top, 0.5f, 0.81f);
    }

    /// <summary>Wherever it appears on the two who stand outermost; the words are longest in German.</summary>
    [Fact]
    public void WhatARingSaysStaysInTheWindow()
    {
        using var rig = new Rig(new RigSettings { Language = "German" }).KeepsThePeace().Start().EntersStage(Stage);
        // The partner has to be there before the ambush, because CoopParticipant is one of the two
        // fighters examined.
        Ambush.BringPartner(rig.Container, "Thrust");
        rig.IsAmbushedBy("enemy_wolf", "enemy_wolf", "enemy_wolf").EntersBattle();
        rig.Get<TimeManager>().PauseGame();
        // The window is made small before the steps, so that the camera and the layout settle at
        // this size.
        rig.World.ScreenSize = new Vector2(640, 360);
        rig.Step(120);
        foreach (var fighter in new[] { rig.Combat().AliveEnemies[2], rig.Combat().CoopParticipant! })
        {
            // A ring may appear in different spots, so one look proves little; twelve are shown
            // for each fighter. Each is reset at the end of its round, so that QuicktimeButton
            // finds the new one.
            for (int ring = 0; ring < 12; ring++)
            {
                // The two sides get different rings with different words: the party dodges, the
                // enemies are struck critically.
                if (fighter.ParticipantBehaviour.IsPlayerParty)
                    fighter.ParticipantBehaviour.ShowDodgeQuicktime();
                else
                    fighter.ParticipantBehaviour.ShowCritQuicktime();

                rig.Step(2);
                var words = rig.QuicktimeButton()!.Words.ScreenRect;
                Assert.True(words.Min.X > 0 && words.Max.X < rig.World.ScreenSize.X, $"From {words.Min.X} to {words.Max.X}.");
                fighter.ParticipantBehaviour.ResetQuicktimeButtons();
            }
        }
    }

    [Fact]
    public void TheStagesWeatherSurroundsTheFighters()
    {
        using var rig = new Rig().KeepsThePeace().Start().EntersStage(Stage);
        // Read while the stage is the only source of light settings, before the battle brings in
        // its arena.
        var mood = rig.World.Scenes.FindComponents<LightSettingsPublisher>().Single().Configuration!;
        rig.IsAmbushedBy("enemy_wolf").EntersBattle();

        var weather = rig.World.Scenes.FindComponents<WeatherToCamera>().Single();
        // The weather on show is a copy of the prefab, so the two are compared by their source and
        // not as objects.
        Assert.Equal(mood.WeatherPrefab!.Source, weather.GameObject.Source);
        Assert.InRange(Vector3.Distance(weather.Transform.Position, rig.Castaway().Transform.Position), 0, 7);
    }

    [Fact]
    public void AStruckEnemyIsThrownBackWhileItsPlaceStays()
    {
        using var rig = new Rig().KeepsThePeace().Start().EntersStage(Stage);
        rig.IsAmbushedBy("enemy_sentinel").EntersBattle();
        var enemy = rig.Combat().AliveEnemies[0].ParticipantBehaviour;
        // Two positions are kept because they must behave differently: Holder may not move at all,
        // while the body leaves its stand and comes back.
        var (place, stand) = (enemy.Holder.Position, enemy.Transform.Position);
        rig.Get<TimeManager>().PauseGame();

        enemy.PlayReceiveDamage(1, new(), critical: false);
        rig.StepUntil(() => enemy.Transform.Position != stand);
        // The dot product is positive when the body has moved against the way it faces. A body
        // pushed back by 0.15 gives 0.15; one thrown forwards gives a negative number and fails.
        Assert.InRange(Vector3.Dot(stand - enemy.Transform.Position, enemy.Transform.Forward), 0.1f, 0.2f);
        rig.Step(60);

        Assert.Equal(place, enemy.Holder.Position);
        Assert.Equal(0, Vector3.Distance(stand, enemy.Transform.Position), tolerance: 0.001f);
    }

    /// <summary>There and back, and past the length of a beast too: its tail lies where the next one is struck from.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverRunsUpGoesAroundThoseInBetween(bool isPlayer)
    {
        using var rig = new Rig().KeepsThePeace().Start().EntersStage(Stage);
        rig.IsAmbushedBy("enemy_wolf", "enemy_wolf", "enemy_wolf").EntersBattle();
        var (player, first, last) = (rig.Combat().PlayerParticipant!, rig.Combat().AliveEnemies[0], rig.Combat().AliveEnemies[2]);
        // The last enemy is one end of the run in both cases, so the first one stands in between
        // whichever side attacks.
        var (actor, target) = isPlayer ? (player, (CombatParticipant)last) : (last, player);
        rig.HasAct(actor, isPlayer ? "Thrust" : "Bite", target);
        float nearest = float.MaxValue;
        rig.PlayUntil(() =>
        {
            var place = actor.ParticipantBehaviour.Holder.Position;
            var body = first.ParticipantBehaviour.Transform;
            // Three points along the beast's axis stand for its length of about 1.8 metres.
            // Measuring to the middle alone would let a runner pass through head or tail
            // unnoticed.
            foreach (float metres in new[] { -0.9f, 0, 0.9f })
                nearest = Math.Min(nearest, Vector3.Distance(place, body.Position + body.Forward * metres));
            // CurrentAction is also null before the action begins, so the log must have an entry
            // as well. The way back is then included in the measurement.
            return rig.Combat().Log.Count > 0 && rig.Combat().CurrentAction is null;
        });

        Assert.True(nearest > 0.55f, $"They were {nearest} metres apart.");
    }

    [Theory]
    [InlineData("Bite", new[] { true })]
    [InlineData("Volley", new bool[0])]
    [InlineData("BattleCry", new bool[0])]
    public void OnlyWhomABlowReachesIsSeenToBeStruck(string move, bool[] isPlayer)
    {
        using var rig = new Rig().KeepsThePeace().Start().EntersStage(Stage);
        rig.IsAmbushedBy("enemy_wolf", "enemy_wolf").EntersBattle();
        var wolf = rig.Combat().AliveEnemies[0];
        (wolf.MonsterModel.Definition.InjuryBuff, wolf.MonsterModel.Definition.InjuryChance) = ("buff_injury_Cut", 99);
        CombatParticipant[] fighters = [rig.Combat().PlayerParticipant!, wolf];
        // Volley is the player's move; the other two belong to the wolf.
        var (actor, target) = move == "Volley" ? (fighters[0], fighters[1]) : (fighters[1], fighters[0]);

        rig.HasAct(actor, move, target);
        HashSet<bool> struck = [];
        rig.PlayUntil(() =>
        {
            if (GameObject.Find("Critical(Clone)") is { } burst)
            {
                // The burst does not tell whom it belongs to, so it is credited to the nearest
                // figure. The set holds True for the player and False for anybody else: { True }
                // means the player alone was struck, and an empty set means nobody was.
                struck.Add(rig.Combat().Participants.ConvertAll(fighter => fighter.ParticipantBehaviour)
                    .MinBy(fighter => Vector3.Distance(fighter.Transform.Position, burst.Transform.Position))!.IsPlayer);
            }

            return rig.Combat() is { Log.Count: > 0, CurrentAction: null };
        });

        Assert.Equal(isPlayer, struck);
    }

    [Fact]
    public void NothingOfTheBattleHangsOnTheWinner()
    {
        using var rig = new Rig().KeepsThePeace().Start().EntersStage(Stage);
        rig.IsAmbushedBy("enemy_crab").EntersBattle();
        var figure = rig.Combat().PlayerParticipant!.ParticipantBehaviour;
        figure.PlayReceiveBuff(rig.Get<BalancingService>().GetBuffDefinition("buff_combat_Guard")!, new());
        // The shields have to be seen first, or their absence after the battle would prove
        // nothing.
        Assert.True(HasShields());

        rig.Combat().AliveEnemies[0].Health = 0;
        rig.PlayUntil(() => rig.Get<UiService>().IsVisible(ScreenType.BattleEnd));

        Assert.False(HasShields());

        bool HasShields() =>
            figure.GetComponentsInChildren<ParticleEffect>().Exists(effect => effect.Name.StartsWith("AuraGuard"));
    }

    /// <summary>
    /// Looks along straight lines from the camera to each fighting place and returns the name of
    /// each thing that a point on the way falls into. A name comes back once per point, so the
    /// caller removes the doubles.
    /// </summary>
    private static IEnumerable<string> WhatHidesFighters(ArenaLoader arena)
    {
        // The boxes are brought from each thing's own space through the world into the arena's,
        // where the places and the camera are compared with them. The box is tested and not the
        // mesh, so a hollow thing counts as solid.
        var things = arena.Scenery.GetComponentsInChildren<ModelRenderer>().ConvertAll(thing => (
            thing.Model!.Name,
            Box: thing.ShownMesh.Bounds.Transformed(thing.Transform.LocalToWorld * arena.Transform.WorldToLocal)));
        var manager = arena.GetComponentInChildren<CombatManager>(includeInactive: true)!;
        var places = manager.EnemyCombatPositionPoints
            .Concat([manager.PlayerCombatPositionPoint, manager.CoopCombatPositionPoint, manager.PetCombatPositionPoint]);
        // Local positions are used as positions in the arena, which is right only while the
        // parents of the camera and the places add no offset of their own.
        var usual = manager.CombatCamera.Transform.LocalPosition;
        // Two eyes are tried, the usual one and one at 0.7 of its distance from the origin, close
        // to where the camera goes for two fighters. Each looks at a low and a high point of the
        // fighter. Points lie 0.2 apart and stop a Body short of the target: at a distance of 10.1
        // there are 45, the last at 8.8. An eye within 0.8 of its target would give a negative
        // count, and Range would throw.
        return
            from place in places
            from eye in new[] { usual, usual * 0.7f }
            from height in new[] { 0.2f, 1.2f }
            let target = place.Transform.LocalPosition + height * Vector3.UnitY
            let way = new Ray(eye, target - eye)
            from step in Enumerable.Range(0, (int)((Vector3.Distance(eye, target) - Body) / 0.2f))
            from thing in things
            where thing.Box.Contains(way.GetPoint(step * 0.2f))
            select thing.Name;
    }
}
