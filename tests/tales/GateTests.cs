/*
 * Plays the challenge stages in which every won battle opens a gate. One test defeats the keepers
 * in turn and leaves with three stars, one watches the state of the gates battle by battle, and
 * one follows the partner to a hidden chest. The tests share the field _rig, but xUnit builds a
 * new instance for each test case, so no state passes from one to the next.
 */
using ORV.Game.NPC;

namespace ORV.Tests.Tales;

public sealed class GateTests : IDisposable
{
    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// The second number feeds the count of enemies left after each keeper. For stage 164 it is 3,
    /// which gives 4 after the boar, 1 after the wolf and 0 after the boss.
    /// </summary>
    [Theory]
    [InlineData(164, 3, "enemy_boar", "enemy_wolf", "enemy_boar_boss")]
    [InlineData(21, 2, "enemy_wolf", "enemy_sentinel", "enemy_wolf_unique")]
    [InlineData(27, 3, "enemy_scorpion", "enemy_sandViper", "enemy_scorpion_boss")]
    [InlineData(32, 2, "enemy_cinderLizard", "enemy_ashWolf", "enemy_gatekeeper")]
    public void AGateIsPlayedCourtByCourtToThreeStars(int stageId, int secondCourt, params string[] keepers)
    {
        // A straggler's battle would open a gate too many.
        int[] enemiesLeft = [secondCourt + 1, 1, 0];
        var she = Wanderer.InChallenge(_rig, stageId);
        // Listening must start before the first battle, or the list compared at the end would lack
        // its beginning.
        var objectives = _rig.HearsOfObjectives();

        foreach (var (court, keeper) in keepers.Index())
        {
            // Courts count from 0 and triggers from 1: the first keeper bars the way to
            // TriggerObjective1.
            string beyond = $"TriggerObjective{court + 1}";
            Assert.False(she.CanReach(beyond));
            she.Defeats(keeper);
            Assert.True(she.CanReach(beyond));
            Assert.Equal(enemiesLeft[court], _rig.Castaway().Transform.Root.GetComponentsInChildren<EnemyNpcBehaviour>().Count);
        }
        she.WalksTo(InAStage.Exit);

        Assert.Equal(["1", "1*", "2", "2*", "3", "3*"], objectives);
        Assert.Null(GameObject.Find("Slab"));
        she.Uses(InAStage.Exit);
        _rig.Taps(AmongFriends.LeaveChallenge);
        _rig.Sees(OnTheMap.Water);
        _rig.AssertAgreesWithServer();
    }

    [Fact]
    public void EachWonBattleOpensOneGateWhichThenStaysDownAndShowsGreen()
    {
        var she = Wanderer.InChallenge(_rig.KeepsThePeace(), 27);
        int[] gates = [1, 2, 3];

        // The fourth battle is one more than there are gates and must change nothing. After the
        // second, gates 1 and 2 are sunk, gate 3 is shut and only its red object is left.
        for (int battles = 1; battles <= 4; battles++)
        {
            _rig.IsAmbushedBy("enemy_crab").WinsBattle();
            she.Waits(2);

            Assert.Equal(
                gates.Select(gate => gate <= battles ? "Sunk" : "Shut"), gates.Select(gate => Wanderer.StateOf($"Gate{gate}")));
            Assert.Equal(gates.Select(gate => gate > battles), gates.Select(gate => GameObject.Find($"Red_Gate{gate}").Exists()));
        }

        Assert.Equal([true, false, true], gates.Select(gate => GameObject.Find($"Green_Gate{gate}").Exists()));
    }

    /// <summary>One who was knocked out on the way says so there, and does not call from afar.</summary>
    [Theory]
    [InlineData(100, "Look what I found!")]
    [InlineData(0, "Go on! I'll guard the ground.")]
    public void ThePartnerFindsAChestThatRisesAndOpens(int health, string words)
    {
        var she = Wanderer.InChallenge(_rig.KeepsThePeace(), 164);
        // Three battles open all three gates, so that the way to the partner's place is free.
        for (int gate = 0; gate < 3; gate++)
            _rig.IsAmbushedBy("enemy_crab").WinsBattle();
        // Set after the battles and before the walk, since the partner's health decides which
        // words are expected.
        _rig.Models.Get<StageModel>().CoopPartnerModel!.Health = health;
        var (chest, ground) = (GameObject.Find("stageloot_story")!.Transform, GameObject.Find("CoopPoi")!.Transform.Position);
        // The chest starts more than one unit below the ground; two seconds after her arrival it
        // must stand level with it.
        Assert.True(chest.Position.Y < ground.Y - 1);

        she.WalksTo("CoopPoi");
        she.Waits(2);

        Assert.Equal([words], she.Heard);
        Assert.Equal(0, Vector3.Distance(ground, chest.Position), tolerance: 0.001);
        Assert.NotNull(GameObject.Find("TapParticles2"));
        she.Uses("stageloot_story");
        _rig.Sees(Element.Widget("LootMinigame"));
    }
}
