/*
 * Plays out defeats inside and outside a battle, and the two ways on from there: reviving and
 * ending the journey. Most tests take away health, let WaitsForDefeat run until the defeat has
 * come up, tap Revive or EndJourney, and then check models, pause state and the requests noted by
 * Rig.Line. A revival leads back into the same battle, which still has to be won or left, while
 * ending the journey leads to the map. In a stage for two, a fall in battle skips that choice and
 * goes straight to the stage result.
 */
using System.Text.Json.Nodes;
using ORV.Combat;

namespace ORV.Tests.Battle;

/// <summary>Whoever falls may get up again or go, and the server agrees.</summary>
public sealed class DefeatTests : BattleTest
{
    [Fact]
    public void ALostBattleGoesOnAfterARevivalAndIsWon()
    {
        EnterAmbush("enemy_boar");
        Character.Health = 1;
        // Carries the doom timer past its start, so that the 0 and 1 expected after the revival
        // show a reset and not a timer that had never begun.
        Rig.Get<CombatService>().TickDoomTimer(CombatService.DoomTimerStart + 5);
        int water = Character.Water;

        WaitsForDefeat();
        Rig.Taps(InAStage.Revive);
        // Thirty frames after the tap her health is already full while time still stands: the
        // revival counts at once, and only the fight waits for the countdown.
        Rig.Step(30);
        Assert.True(TimeManager.IsPaused, "The countdown holds the battle.");
        Assert.Equal(Character.AttributeCurrent.MaxHitpoints, Character.Health);
        Assert.Equal((0, 1), (Rig.Combat().DoomTimer, Rig.Combat().DoomTimerDamageModifier));
        Rig.WinsBattle();

        Assert.True(Character.Water < water);
        Assert.Single(Rig.Line.Paths, "/map/revive");
        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void WhoeverHasToBuyWaterFirstLiesThereUntilTheRevivalIsPaid()
    {
        EnterAmbush("enemy_boar");
        Character.Health = 1;
        Rig.Get<CombatService>().TickDoomTimer(CombatService.DoomTimerStart + 5);
        WaitsForDefeat();
        // All her water goes after the fall, so the first tap on Revive cannot be paid for and
        // leads to the refill.
        Rig.Get<CurrencyService>().PayWithWater(Character.Water);

        Rig.Taps(InAStage.Revive);
        Rig.Taps(OnTheMap.Refill);
        Rig.Settle();
        // Buying water must not revive her by itself. It takes the second tap, and the server
        // hears of one revival, not two.
        Assert.False(Character.IsAlive);
        Rig.Taps(InAStage.Revive);
        Rig.WinsBattle();

        Assert.Single(Rig.Line.Paths, "/map/revive");
    }

    [Fact]
    public void GettingUpHealsThePlayerAndNotEvenABoss()
    {
        EnterAmbush("enemy_sentinel_boss");
        var boss = Rig.Combat().AliveEnemies.Single();
        // The assignment yields the new value, so both sides hold the tenth that is left: 1000
        // would become 100. Healing the boss by any amount would then show.
        int wounded = boss.Health /= 10;
        Character.Health = 0;

        WaitsForDefeat();
        Rig.Taps(InAStage.Revive);

        Assert.Equal((Character.AttributeCurrent.MaxHitpoints, wounded), (Character.Health, boss.Health));
    }

    [Fact]
    public void ARevivalInBattleEndsTheSlownessOfHunger()
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage).Get<BuffService>().DeactivateHunger();
        var legs = Rig.Castaway().RequireComponent<Game.Pathfinding.PathfindingAgent>();
        Character.Hunger.Current = 90;
        // Publishing the hunger lets the pathfinding agent take notice. The wait for a value below
        // 1 makes sure that she really is slowed before the battle.
        Rig.Broker.Pub(Character.Hunger);
        Rig.PlayUntil(() => legs.HungerSpeedModificator < 1);
        Rig.IsAmbushedBy("enemy_crab").EntersBattle();
        Character.Health = 0;

        WaitsForDefeat();
        Rig.Taps(InAStage.Revive);
        Rig.WinsBattle();

        Assert.Equal((true, 1), (Character.Hunger.Current < 80, legs.HungerSpeedModificator));
    }

    /// <summary>The way back to the map used to lie on her actions, most of all below a word on heavy blows.</summary>
    [Fact]
    public void WhoeverGoesOnStrikingAsSheFallsGivesNothingUp()
    {
        EnterAmbush("enemy_boar");
        Rig.Combat().PetParticipant!.Health = 0;
        // The centres are noted while the battle runs, because the defeat screen covers the
        // buttons by the time they are clicked.
        var actions = Rig.ActionSlots().ConvertAll(slot => ((RectTransform)slot.Transform).ScreenRect.Center);
        Rig.PlayUntil(() => HeavyBlow.SumDamage(Rig.Combat()) > 0);
        Character.Health = 0;
        WaitsForDefeat();
        // 120 frames are more than the 85 for which EndingTests expects a defeat screen to
        // withstand clicks. What keeps the journey going here is therefore where the buttons lie,
        // not a delay.
        Rig.Step(120);

        actions.ForEach(Rig.Clicks);

        Rig.Sees(InAStage.EndJourney);
    }

    [Fact]
    public void EndingTheJourneyLeadsToTheMap()
    {
        EnterAmbush("enemy_ashWolf", "enemy_sentinel_boss");

        WaitsForDefeat();
        Rig.Taps(InAStage.EndJourney);
        Rig.Sees(OnTheMap.Water);

        Assert.Single(Rig.Line.Paths, "/map/die");
        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void WhoFallsTogetherWithTheLastEnemyAndIsRevivedKeepsTheOneVictory()
    {
        EnterAmbush("enemy_crab");
        // Both fall in the same frame. The victory must wait for the revival and then count once,
        // with one defeated enemy.
        Rig.Combat().AliveEnemies[0].Health = Rig.Combat().PlayerParticipant!.Health = 0;

        WaitsForDefeat();
        Rig.Taps(InAStage.Revive);
        Rig.LeavesVictory();

        Assert.Equal((true, false), (Character.IsAlive, TimeManager.IsPaused));
        Assert.Single(Rig.Models.Get<StageModel>().DefeatedEnemies);
        Assert.False(Rig.Castaway().RequireComponent<ParticipantBehaviour>().IsDead);
        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void ThePlayerDiesOfABlowOnlyWhenItHasLanded()
    {
        EnterAmbush("enemy_crab");
        (Character.Health, Character.AttributeCurrent.Dodge) = (1, -1);
        // With the pet out of the fight, one health left and a dodge below zero, the next blow at
        // the player is meant to kill.
        Rig.Combat().PetParticipant!.IsCurrentlyParticipating = false;
        Rig.PlayUntil(() => !Character.IsAlive);

        // Health is already gone here, but the blow is still being played. Publishing the
        // character again must not set off the death early.
        Rig.Broker.Pub(Character);
        Assert.False(Character.DeathTriggered);
        WaitsForDefeat();

        Assert.True(Rig.Combat().PlayerParticipant!.ParticipantBehaviour.IsDead);
        Assert.Equal(1, Rig.Models.Get<StageModel>().Deaths);
    }

    [Fact]
    public void ADefeatInAStageForTwoLeadsStraightToItsResult()
    {
        EnterAmbush("enemy_crab");
        Rig.Models.Get<StageModel>().Definition.CoopOnly = true;

        Rig.Combat().PlayerParticipant!.Health = 0;
        // The transition has to be over as well, since only then does a missing GameOver screen
        // mean that it was left out and not that it is yet to come.
        Rig.PlayUntil(() => Rig.Get<StateMachine>() is { CurrentState: SceneStates.StageResultState, IsInTransition: false });

        Assert.Equal((true, false), (Rig.Combat().BattleEnded, Rig.Get<UiService>().IsLoaded(ScreenType.GameOver)));
    }

    [Fact]
    public void WhoFallsTogetherWithTheLastEnemyOfAChallengeForTwoSeesNothingButItsResult()
    {
        EnterAmbush("enemy_crab");
        var stage = Rig.Models.Get<StageModel>();
        (stage.Definition.CoopOnly, stage.Definition.ReviveEnabled) = (true, false);

        Rig.Combat().AliveEnemies[0].Health = Rig.Combat().PlayerParticipant!.Health = 0;
        Rig.PlayUntil(() => Rig.Get<StateMachine>() is { CurrentState: SceneStates.StageResultState, IsInTransition: false });

        // The fall is counted although neither the victory nor the defeat is shown.
        Assert.Equal(1, stage.Deaths);
        Assert.False(Rig.Shows(ScreenType.GameOver) || Rig.Shows(ScreenType.BattleEnd));
    }

    [Fact]
    public void WhoFallsOutsideABattleInAStageForTwoCanOnlyEndTheJourney()
    {
        // Put into the account before the start, so that game and server both know the burn. It
        // may run out along the way, and the two must still agree at the end.
        var burnThatIsAlmostOver = new JsonObject { ["definition"] = "buff_injury_Burn", ["duration"] = 1 };
        Rig.ChangesAccount(state => state["buffs"] = new JsonArray(burnThatIsAlmostOver));
        Rig.KeepsThePeace().Start().EntersStage(Stage);
        var stage = Rig.Models.Get<StageModel>().Definition;
        (stage.CoopOnly, stage.ReviveEnabled) = (true, false);

        // Damage equal to her whole health kills her without any battle, so the choice does come
        // up here, but without Revive.
        Rig.Get<CharacterService>().ReceiveDamage(Character.Health);
        Rig.SeesNo(InAStage.Revive);
        Rig.Taps(InAStage.EndJourney);
        Rig.Sees(OnTheMap.Water);

        Assert.True(Character.IsAlive);
        Assert.Equal(Character.AttributeCurrent.MaxHitpoints, Character.Health);
        Rig.AssertAgreesWithServer();
    }
}
