/*
 * Checks the rules for initiative, the queue of pending actions and the enemies' choice of turns,
 * without playing out a whole battle. Each test gets a fresh table, since xUnit creates a new
 * instance of the class per test and disposes it afterwards. The tests tick, queue or publish an
 * event, then read the shared combat model. The last two drive the group AI instead, and take each
 * turn away again so that the next can be chosen.
 */
using ORV.Combat;
using static ORV.Models.BalancingModel;
using static ORV.Tests.Battle.Table;

namespace ORV.Tests.Battle;

/// <summary>Who may act, and when.</summary>
public sealed class TurnTests : IDisposable
{
    private readonly Table _table = new();
    private readonly CombatActionDefinition _blow = Move(CombatTarget.Enemy);

    private CombatParticipant Player => _table.Player;

    private CombatModel Model => _table.Model;

    public void Dispose() => _table.Dispose();

    [Fact]
    public void ThePartyFillsAndPaysAsOne()
    {
        var (pet, enemy) = (_table.Pet(), _table.Enemy());

        // With an attack speed of 20 this gives 20 × 1.5 = 30, exactly the cost of the blow, which
        // isn't enough. The next tick adds 20 × 2 × 0.5 = 20, and 50 − 30 leaves 20 for both,
        // though only the pet acts.
        _table.Rules.TickPlayerParty(Player, 1.5f, 1);
        Assert.False(_table.Rules.QueueCombatAction(pet, enemy, _blow, null, default), "Initiative that only equals the cost.");
        _table.Rules.TickPlayerParty(Player, 2, 0.5f);
        Assert.True(_table.Rules.QueueCombatAction(pet, enemy, _blow, null, default));

        Assert.Equal((20, 20), (Player.Initiative, pet.Initiative));
    }

    [Fact]
    public void AFullQueueRefusesAPickButNotAnEntrance()
    {
        var enemy = _table.Enemy(kind => kind.CombatStateActions[CombatStateActionType.Entry] = _blow);

        // Four picks fit and the fifth is refused.
        Assert.Equal(
            [true, true, true, true, false], Enumerable.Range(0, 5).Select(_ => _table.Queue(Player, _blow, enemy)).ToList());
        // Sent twice, yet the count rises only from four to five: an entrance gets past the limit,
        // but happens once.
        _table.Rig.Broker.Pub(new CombatParticipantFinishedEntering(enemy.ParticipantBehaviour));
        _table.Rig.Broker.Pub(new CombatParticipantFinishedEntering(enemy.ParticipantBehaviour));

        // The 100 belongs to the refused fifth pick, which was filled up and paid nothing; an
        // accepted one would leave 70.
        Assert.Equal((5, true, 100), (Model.Pending.Count, Model.EnemyPendingAction, Player.Initiative));
    }

    [Fact]
    public void OneStunnedEnemyStopsThePoolButNotItsHandOver()
    {
        var (stunned, next) = (_table.Enemy(), _table.Enemy());
        // Fills the common pool while nobody is stunned yet. The second tick adds nothing to it,
        // but still hands it to the enemy whose turn it is: 45 less the 30 of the blow leaves 15.
        _table.Rules.TickEnemyParty(3, 1);
        Put(stunned, CombatStance.Stunned);
        (next.NextAction, next.IsNext) = (next.PossibleActions[0], true);

        _table.Rules.TickEnemyParty(3, 1);

        Assert.Equal((0, 15, false), (Model.EnemyPartyInitiative, next.Initiative, next.IsNext));
        Assert.Same(Player, Assert.Single(Model.Pending).Target);
    }

    [Fact]
    public void AnEnemyWhoseInitiativeMeetsTheCostExactlyKeepsItsTurn()
    {
        var enemy = _table.Enemy();
        (enemy.NextAction, enemy.IsNext) = (enemy.PossibleActions[0], true);

        // Steps of one, not a single long tick, let the initiative stop at exactly 30 on its way.
        // Were the turn lost there, nothing would be pending at the end.
        for (int second = 0; second < 4; second++)
            _table.Rules.TickEnemyParty(1, 1);

        Assert.Same(enemy, Assert.Single(Model.Pending).Actor);
    }

    [Fact]
    public void TheUseAfterTheLastChargeIsTheReleaseAndTheNextBeginsAnew()
    {
        var enemy = _table.Enemy();
        var slash = _table.Rig.Get<BalancingService>().GetCombatActionDefinition("Slash");
        // Seat linked only the actions the player had at the start, and the release is a different
        // action with a type of its own.
        Player.ResourceLinks["Cleave"] = new CombatActionResourceLink();

        // One use more than there are charges: with three charges, uses one to three queue Slash
        // and the fourth queues Cleave.
        for (int use = 0; use <= slash.Charges; use++)
            _table.Queue(Player, slash, enemy);

        Assert.Equal(["Slash", "Slash", "Slash", "Cleave"], Model.Pending.Select(action => action.Definition.Type));
        Assert.Equal((CombatStateActionType.Charged, slash), (Model.Pending[^1].StateType, Model.Pending[^1].ChargeSource));

        // While the release still waits, its button shows the plain action again.
        _table.Rules.GetNextAction();
        // The queue held four actions, its limit for picks, so one had to be played before this
        // fifth use could be accepted. The count of charges is back at 1.
        _table.Queue(Player, slash, enemy);
        Assert.Equal((slash, 1), (Model.Pending[^1].Definition, Player.ChargedActions[slash]));
    }

    [Fact]
    public void TheFallenLeaveTheQueueAndPassTheirBlowsOn()
    {
        // A blow does 21, so 5 health falls to the first one. The weak enemy is seated first and
        // is therefore the selected target until then.
        var (weak, other) = (_table.Enemy(kind => kind.HitPoints = 5), _table.Enemy());
        _table.Queue(Player, _blow, weak);
        _table.Queue(weak, _blow, Player);
        _table.Queue(Player, _blow, weak);

        var result = _table.Rules.GetNextAction()!;

        Assert.IsType<CombatEffectDeath>(result.Effects[^1]);
        // Of the two actions left, the dead enemy's own is dropped and the player's second blow is
        // turned on the survivor.
        Assert.Equal(
            (other, other, false), (Model.SelectedTarget, Assert.Single(Model.Pending).Target, Model.EnemyPendingAction));
        Assert.Equal([weak], Model.FallenEnemies);
    }

    /// <summary>A blow at everybody reaches those, too, for whom the arena has no room yet.</summary>
    [Fact]
    public void WhoeverFallsWhileWaitingForAPlaceHasNoLastAct()
    {
        var waiting = _table.Enemy(kind => (kind.HitPoints, kind.CombatStateActions[CombatStateActionType.Death]) = (5, _blow));
        // Undoes what Seat has set up. The death action stays in the definition, so only the
        // missing place can keep it from being queued.
        waiting.IsCurrentlyParticipating = false;
        waiting.ResourceLinks.Clear();

        _table.Play(Player, Move(CombatTarget.Everybody), waiting);

        Assert.DoesNotContain(waiting, Model.Participants);
        Assert.Empty(Model.Pending);
    }

    [Fact]
    public void AnEnemyWithALastActRisesForItBeforeAllOthers()
    {
        var enemy = _table.Enemy(kind => (kind.HitPoints, kind.CombatStateActions[CombatStateActionType.Death]) = (5, _blow));
        _table.Queue(Player, _blow, enemy);
        _table.Queue(Player, _blow, enemy);

        _table.Rules.GetNextAction();

        // The deadly blow leaves 1 health instead of none, and the last act goes in front of the
        // player's second blow. Until it is played, the enemy doesn't count as fallen.
        Assert.Equal(
            (1, CombatStateActionType.Death, Player), (enemy.Health, Model.Pending[0].StateType, Model.Pending[0].Target));
        Assert.Empty(Model.FallenEnemies);
    }

    [Theory]
    [InlineData(1, "Solo")]
    [InlineData(2, "")]
    [InlineData(3, "Fiesta Fiesta Fiesta")]
    public void TheSizeOfASideCallsForItsActionsOnce(int enemies, string expected)
    {
        for (int i = 0; i < enemies; i++)
        {
            _table.Enemy(kind => kind.CombatStateActions =
                new() { [CombatStateActionType.Solo] = _blow, [CombatStateActionType.Fiesta] = _blow });
        }

        // The same event is published twice to show that the second adds nothing. One enemy gives
        // one Solo, two give nothing, and three give a Fiesta each.
        var completed = new CombatActionCompleted(new CombatAction { Actor = Player, Definition = _blow });
        _table.Rig.Broker.Pub(completed);
        _table.Rig.Broker.Pub(completed);

        Assert.Equal(expected, string.Join(' ', Model.Pending.Select(action => action.StateType)));
    }

    [Fact]
    public void TheWorstExhaustionCapsInitiativeUntilItLapses()
    {
        Put(Player, CombatStance.ExhaustedS);
        Put(Player, CombatStance.ExhaustedL);
        Player.Initiative = 150;
        // Both stances last 10 seconds, so 2.5 of them are a quarter. The 8 that follow make 10.5
        // and outlast both.
        _table.Rig.Rest(TimeSpan.FromSeconds(2.5));
        Assert.Equal(40, Player.Initiative);
        Assert.Equal(0.25, Player.Stance.NormalizedTime(CombatStance.ExhaustedL), 0.001);

        _table.Rig.Rest(TimeSpan.FromSeconds(8));

        Assert.Equal(100, Player.MaxInitiative);
    }

    [Fact]
    public void TheGroupFollowsItsRolesAndPassesOverANameThatIsNone()
    {
        var tank = _table.Enemy(kind => kind.CombatRole = EnemyDefinition.CombatRoleType.Tank);
        var leader = _table.Enemy();
        // Leader comes first. Cook is no role and logs an error, Buff is a role nobody here has
        // and is passed over silently, and tank matches in spite of its small letter. The third
        // turn starts the pattern again.
        using var ai = Ai(new EnemyGroupModel { CombatPattern = "Leader,Cook,Buff,tank", Leader = leader.MonsterModel });

        Assert.Equal([leader, tank, leader], Enumerable.Range(0, 3).Select(_ => TakeTurn(ai).Enemy).ToList());
        Assert.Contains("'Cook'", Assert.Single(_table.Rig.TakeErrors()));
    }

    [Fact]
    public void AnEnemyChangesItsPatternWhenItIsAloneAndWhenItRages()
    {
        var enemy = _table.Enemy(kind =>
        {
            kind.CombatActions = [.. "abcd".Select(name => new CombatActionDefinition { Type = $"{name}" })];
            (kind.CombatGroupPattern, kind.CombatPattern, kind.RagePattern, kind.RageCount) = ("a,b", "c,b", "d", 2);
        });
        var friend = _table.Enemy();
        using var ai = Ai(null);
        string Turns(int count) => string.Concat(Enumerable.Range(0, count).Select(_ => TakeTurn(ai).Action));

        // The friend's only action is called Move, so these letters also show that all three turns
        // went to the first enemy.
        Assert.Equal("aba", Turns(3));
        friend.Health = 0;
        Assert.Equal("cbc", Turns(3));
        (enemy.Health, enemy.Health) = (90, 80);
        // The tuple assigns from left to right, so health drops twice, as often as RageCount asks.
        // Once health has risen to 85, the lone pattern starts over at c, where going on would
        // have given b.
        Assert.Equal("dd", Turns(2));
        enemy.Health = 85;
        Assert.Equal("c", Turns(1));
    }

    private EncounterGroupAi Ai(EnemyGroupModel? group) => new(_table.Rig.Broker, _table.Rig.Models, _table.Dice, group);

    /// <summary>
    /// Clears the turn after reading it, so that the next update has to choose again. Single throws
    /// unless exactly one enemy is next.
    /// </summary>
    private (MonsterCombatParticipant Enemy, string Action) TakeTurn(EncounterGroupAi ai)
    {
        ai.UpdateAi();
        var enemy = Model.AliveEnemies.Single(enemy => enemy.IsNext);
        string action = enemy.NextAction!.Type;
        (enemy.NextAction, enemy.IsNext) = (null, false);
        return (enemy, action);
    }
}
