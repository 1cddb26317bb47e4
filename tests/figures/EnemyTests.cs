/*
 * Sets one or two enemies near the player and checks their state, their distance and what they
 * report. Meet places an enemy 2.9 m away, hands it the Referee as its CombatPreparationService
 * and runs a few frames so that it can notice her. The Referee counts battle requests without
 * starting a battle, so a chase goes on after a request and the tests can watch what follows.
 */
using ORV.Game.NPC;
using static ORV.Game.NPC.EnemyNpcBehaviour;

namespace ORV.Tests.Figures;

/// <summary>How enemies notice, chase and lose the player, and when they ask for a battle.</summary>
public sealed class EnemyTests : IDisposable
{
    private static readonly Vector3 Far = new(0, 0, 40);

    private readonly Referee _referee = new();
    private readonly Clearing _clearing = new();

    public void Dispose() => _clearing.Dispose();

    [Fact]
    public void ABoarStaresThenChargesAndAsksForTheBattleTwiceASecond()
    {
        var boar = Meet("boar");
        Assert.Equal(NpcBehaviourState.PlayerSpotted, boar.State);
        Assert.Equal([boar], _referee.Listed);
        _clearing.Pass(1);
        Assert.True(boar.RequireComponent<AlertCue>().Sign.ActiveSelf);
        Assert.Equal(0, _referee.Requests);

        // The first request ends the wait; by then the boar must have closed in from 2.9 m to
        // between 1.8 and 2.
        _clearing.Rig.PlayUntil(() => _referee.Requests > 0);
        Assert.InRange(DistanceOf(boar), 1.8f, 2);
        // One request is already counted. At half-second intervals the second is due after 0.5 s
        // and the third not before 1 s, so 0.9 s must end with two.
        _clearing.Pass(0.9f);

        Assert.Equal(2, _referee.Requests);
    }

    [Fact]
    public void ALizardRunsAway()
    {
        var lizard = Meet("frilledLizard");

        _clearing.Rig.PlayUntil(() => DistanceOf(lizard) > 3.5f);

        Assert.Equal((NpcBehaviourState.Engaged, 0), (lizard.State, _referee.Requests));
    }

    [Theory]
    [InlineData("boar", false, NpcBehaviourState.Idle, 0)]
    [InlineData("boar", true, NpcBehaviourState.Idle, 0)]
    [InlineData("crab", true, NpcBehaviourState.Retreat, 0)]
    [InlineData("wolf_unique", true, NpcBehaviourState.Engaged, 1)]
    [InlineData("snake", true, NpcBehaviourState.Engaged, 0)]
    public void WhatAnEnemyDoesWhenThePlayerGetsAway(string kind, bool isEngaged, NpcBehaviourState then, int listed)
    {
        var enemy = Meet(kind);
        // The two boar rows differ here: in one the player leaves 0.3 s after the meeting, in the
        // other 0.3 s after the boar has engaged.
        if (isEngaged)
            _clearing.Rig.PlayUntil(() => enemy.State == NpcBehaviourState.Engaged);
        _clearing.Pass(0.3f);

        _clearing.StandAt(Far);

        Assert.Equal((then, listed), (enemy.State, _referee.Listed.Count));
    }

    [Fact]
    public void ACrabThatHasLostThePlayerWalksHomeAndStrollsAgain()
    {
        var crab = Meet("crab");
        var home = crab.Transform.Position;
        _clearing.Rig.PlayUntil(() => _referee.Requests > 0);

        _clearing.StandAt(Far);
        _clearing.Rig.PlayUntil(() => crab.State == NpcBehaviourState.Idle);

        Assert.InRange(Vector2.Distance(home.XZ, crab.Transform.Position.XZ), 0, 0.2f);
    }

    [Fact]
    public void ACrabThatABattleHaltsOnItsWayHomeStrollsAgain()
    {
        var crab = Meet("crab");
        _clearing.Rig.PlayUntil(() => _referee.Requests > 0);
        _clearing.StandAt(Far);
        // Makes sure that the crab is on its way when the event arrives; had it been idle already,
        // the last assertion would prove nothing.
        Assert.Equal(NpcBehaviourState.Retreat, crab.State);

        _clearing.Rig.Broker.Pub(new LevelStateContentActive());
        _clearing.Pass(1);

        Assert.Equal(NpcBehaviourState.Idle, crab.State);
    }

    /// <summary>Guards of an exit stand side by side; members of a pack may set out for one spot from out of sight.</summary>
    [Theory]
    [InlineData(2, 0.8f)]
    [InlineData(5, 3)]
    public void TwoSnakesThatStrollNeverCrossEachOther(float metresBetween, float radius)
    {
        List<EnemyNpcBehaviour> snakes = [.. new[] { 0, metresBetween }.Select(metres =>
            _clearing.Put("enemies/snake", new Vector3(metres, 0, 0)).GetComponentInChildren<EnemyNpcBehaviour>()!)];
        // The radius stays zero until the player is 40 m off, and gets its tested value after
        // that.
        snakes.ForEach(snake => snake.IdleRadius = 0);
        _clearing.StandAt(Far);
        snakes.ForEach(snake => snake.IdleRadius = radius);
        var (least, walked, before) = (float.MaxValue, 0f, snakes[0].Transform.Position);
        // 600 looks of 0.2 s make 120 s of strolling; distances are sampled at each look, not at
        // each frame.
        for (int look = 0; look < 600; look++)
        {
            _clearing.Pass(0.2f);
            walked += Vector3.Distance(before, snakes[0].Transform.Position);
            before = snakes[0].Transform.Position;
            least = MathF.Min(least, Vector3.Distance(snakes[0].Transform.Position, snakes[1].Transform.Position));
        }

        Assert.InRange(least, 1.6f, metresBetween + 0.1f);
        // Snakes that keep apart by standing still must fail, too: with a radius of 0.8 the first
        // has to cover 4.8 to 40 m, with a radius of 3 it is 18 to 150 m.
        Assert.InRange(walked, 6 * radius, 50 * radius);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void NoBattleBeginsForTheDeadOrWithTheUnready(bool isPlayerAlive, bool isReady)
    {
        _referee.PlayerLives = isPlayerAlive;
        var boar = Meet("boar");
        boar.CombatReady = isReady;

        // The wait is part of the proof: the boar comes nearer than the 1.8 to 2 m at which a
        // ready boar asks for its battle, and still no request may be counted.
        _clearing.Rig.PlayUntil(() => DistanceOf(boar) < 1.5f);

        Assert.Equal(0, _referee.Requests);
    }

    /// <summary>A snake never takes its eyes off whom it has seen once.</summary>
    [Fact]
    public void WhoIsFarAwayDoesNotWaitForTheNextBattleWhenOneOfItsGroupIsRefused()
    {
        var snake = Meet("snake");
        // Moved after Meet, so it has already noticed the player when it finds itself 40 m further
        // off.
        snake.Transform.Position += Far;
        var boar = Meet("boar");
        var definition = _clearing.Rig.Get<BalancingService>().GetEnemyDefinition("enemy_boar");
        boar.EncounterDefinition = snake.EncounterDefinition = new(1, new(definition), definition, [], new(), isLeader: false);

        _clearing.Rig.PlayUntil(() => _referee.Requests > 0);

        Assert.Equal([boar], _referee.Listed);
    }

    /// <summary>On a side where its home lies on free ground.</summary>
    private EnemyNpcBehaviour Meet(string kind)
    {
        // First throws when all four sides are blocked, so a test fails here and not later with an
        // enemy stuck in an obstacle.
        var home = new[] { Vector3.Right, Vector3.Left, Vector3.Forward, Vector3.Back }.Select(side => side * 2.9f)
            .First(home => !_clearing.Rig.Get<PathfindingService>().IsCollision((_clearing.Start + home).XZ));
        var enemy = _clearing.Put("enemies/" + kind, home).GetComponentInChildren<EnemyNpcBehaviour>()!;
        enemy.AfterInject(_referee);
        _clearing.Rig.Step(3);
        return enemy;
    }

    private float DistanceOf(EnemyNpcBehaviour enemy) => Vector3.Distance(enemy.Transform.Position, _clearing.Player.Position);

    /// <summary>Takes note of what enemies report, and starts nothing.</summary>
    private sealed class Referee : CombatPreparationService
    {
        /// <summary>
        /// A set, so an enemy that reports itself again is still listed once.
        /// </summary>
        public HashSet<EnemyNpcBehaviour> Listed { get; } = [];

        public int Requests { get; private set; }

        public bool PlayerLives { get; set; } = true;

        public override void AddParticipant(EnemyNpcBehaviour enemy) => Listed.Add(enemy);

        public override void RemoveParticipant(EnemyNpcBehaviour enemy) => Listed.Remove(enemy);

        public override bool IsPlayerAlive() => PlayerLives;

        public override void PrepareAndShowBattleStartView() => Requests++;
    }
}
