/*
 * Tests heavy blows from warning to aftermath: the mark on a button that advises an answer, the
 * guard or bash that answers, and the advice on the end screens. Tests wait until a blow is about
 * to land, act by a click or through Rig.HasAct, and step two frames before reading the mark so
 * that it can catch up. HeavyBlowsAnswered links them: below AnswersUntilLearnt the mark and the
 * advice after a victory appear, and at that count they stay away until a blow gets through or she
 * falls. TakeHeavyBlow lets one land and measures its cost.
 */
using ORV.Combat;

namespace ORV.Tests.Battle;

/// <summary>What a player may answer, and is told.</summary>
public sealed class HeavyBlowTests : BattleTest
{
    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void WhoAnswersAHeavyBlowWhenTheArrowSaysSoIsNotHurt(float initiativeByThen)
    {
        var brace = EnterAmbushWith("Brace", "enemy_boar");
        var (player, boar) = (Rig.Combat().PlayerParticipant!, Rig.Combat().AliveEnemies[0]);
        Rig.Combat().PetParticipant!.Health = 0;

        Rig.PlayUntil(() => brace.AnswerMark.ActiveSelf);
        Assert.True(HeavyBlow.IsHeavy(boar.NextAction));
        // Set only once the mark has appeared. With 100 she can brace at once, while with 0 she
        // must first gather initiative, and the mark has to come early enough for that too.
        player.Initiative = initiativeByThen;
        Rig.PlayUntil(() => player.Initiative > brace.ViewModel.Definition.Initiative && brace.ViewModel.IsActive);
        int health = player.Health;
        Rig.Clicks(brace);
        Rig.PlayUntil(() => player.Stance.Has(CombatStance.Invincible));
        Rig.Step(2);
        Assert.False(brace.AnswerMark.ActiveSelf);
        // Two waits are needed: first for the boar's action to begin, then for it to end. With the
        // second alone, the gap before the blow, when no action runs, would already pass.
        Rig.PlayUntil(() => Rig.Combat().CurrentAction?.Action.Actor == boar);
        Rig.PlayUntil(() => Rig.Combat().CurrentAction is null);

        Assert.Equal(health, player.Health);
    }

    [Fact]
    public void TheArrowAdvisesAgainstASecondHeavyBlowWhileTheGuardAgainstTheFirstRunsOut()
    {
        var brace = EnterAmbushWith("Brace", "enemy_crab_boss");
        var (player, crab) = (Rig.Combat().PlayerParticipant!, Rig.Combat().AliveEnemies[0]);
        // Waits until the crab has more than nine tenths of the initiative its action costs, over
        // 54 for a cost of 60. A brace given this late still stands when the next heavy blow
        // approaches.
        Rig.PlayUntil(() => crab.NextAction is { } slam && crab.Initiative > 0.9f * slam.Initiative);
        Rig.Clicks(brace);
        Rig.PlayUntil(() => Rig.Combat().CurrentAction?.Action.Actor == crab);
        Rig.PlayUntil(() => Rig.Combat().CurrentAction is null);

        Rig.PlayUntil(() => HeavyBlow.FindAboutToLand(Rig.Combat()) == crab);
        Rig.Step(2);

        // She is still invincible, yet the mark shows: it has to go by whether the guard will last
        // until the blow, not by whether there is one.
        Assert.Equal((true, true), (player.Stance.Has(CombatStance.Invincible), brace.AnswerMark.ActiveSelf));
    }

    [Fact]
    public void TheArrowGoesOnceABraceWaitsBehindHerOwnStrike()
    {
        var brace = EnterAmbushWith("Brace", "enemy_boar");
        var (player, boar) = (Rig.Combat().PlayerParticipant!, Rig.Combat().AliveEnemies[0]);
        // So much health keeps her Snap from ending the battle, and the maximum is raised along
        // with it.
        boar.Health = boar.Model.AttributeCurrent.MaxHitpoints = 10_000;
        Rig.PlayUntil(() => brace.AnswerMark.ActiveSelf);
        Rig.HasAct(player, "Snap", boar);
        Rig.PlayUntil(() => Rig.Combat().CurrentAction?.Action.Actor == player);
        // Full initiative lets the brace be ordered while her own strike is still running, so that
        // it has to wait. Until the order is given, the mark must stay.
        player.Initiative = 100;
        Rig.Step(2);
        Assert.True(brace.AnswerMark.ActiveSelf);

        Rig.Clicks(brace);
        Rig.Step(2);

        // The brace is still pending here, so it is the order that takes the mark away and not the
        // guard.
        Assert.Equal((true, false), (Rig.Get<CombatService>().HasPendingActions(), brace.AnswerMark.ActiveSelf));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void AGuardHoldsUntilTheBlowAtEitherSpeedThoughSheStrikesTwiceMeanwhile(int speed)
    {
        EnterAmbush("enemy_boar");
        var (player, boar) = (Rig.Combat().PlayerParticipant!, Rig.Combat().AliveEnemies[0]);
        boar.Health = boar.Model.AttributeCurrent.MaxHitpoints = 10_000;
        if (speed == 2)
            Rig.Taps(InABattle.Speed);
        Rig.PlayUntil(() => HeavyBlow.FindAboutToLand(Rig.Combat()) == boar);

        // The guard comes first and both strikes follow it, so it has to last through them until
        // the boar acts.
        Rig.HasAct(player, "Brace", player);
        Rig.HasAct(player, "Snap", boar);
        Rig.HasAct(player, "Snap", boar);
        // The stance is read as the boar's action begins, because that is when the guard is
        // needed.
        Rig.PlayUntil(() => Rig.Combat().CurrentAction?.Action.Actor == boar);

        Assert.Equal((speed, true), (Rig.Combat().Speed, player.Stance.Has(CombatStance.Invincible)));
    }

    [Fact]
    public void TheArrowAdvisesABashOnlyAgainstWhomItWouldStrike()
    {
        var bash = EnterAmbushWith("Bash", "enemy_boar", "enemy_boar");
        var combat = Rig.Combat();
        Rig.PlayUntil(() => HeavyBlow.FindAboutToLand(combat) is not null);
        var threat = HeavyBlow.FindAboutToLand(combat);

        // One of the two boars is about to strike. The mark has to follow the selected target,
        // showing for that boar and vanishing for the other.
        foreach (var boar in combat.AliveEnemies)
        {
            combat.SelectedTarget = boar;
            Rig.Step(2);
            Assert.Equal(boar == threat, bash.AnswerMark.ActiveSelf);
        }
    }

    [Theory]
    [InlineData(CombatStance.Invincible, true)]
    [InlineData(CombatStance.Invisible, true)]
    [InlineData(CombatStance.Taunt, false)]
    public void TheArrowAdvisesNoBashThatWouldBeLost(int stance, bool isHersWhoWindsUp)
    {
        var bash = EnterAmbushWith("Bash", "enemy_boar", "enemy_boar");
        var combat = Rig.Combat();
        Rig.PlayUntil(() => HeavyBlow.FindAboutToLand(combat) is not null);
        var threat = HeavyBlow.FindAboutToLand(combat)!;
        combat.SelectedTarget = threat;
        Rig.Step(2);
        // The mark is confirmed first, so that its absence below can be put down to the stance.
        Assert.True(bash.AnswerMark.ActiveSelf);

        // This reads as (boar == threat) == isHersWhoWindsUp. With true it finds the threatening
        // boar, which becomes invincible or invisible to the bash. With false it finds the other
        // one, whose taunt would draw the bash to itself.
        Table.Put(combat.AliveEnemies.Find(boar => boar == threat == isHersWhoWindsUp)!, stance);
        Rig.Step(2);

        Assert.False(bash.AnswerMark.ActiveSelf);
    }

    [Fact]
    public void WhatWasAnsweredStillCountsAtTheNextStart()
    {
        var brace = EnterAmbushWith("Brace", "enemy_boar");
        Rig.PlayUntil(() => brace is { AnswerMark.ActiveSelf: true, ViewModel.IsActive: true });
        Rig.Clicks(brace);

        // The game is killed right after the click, so the answer must have been stored at that
        // moment and not at the end of the battle.
        Assert.Equal(1, Rig.Kill().LogIn().Models.Get<SettingsConfigurationModel>().HeavyBlowsAnswered);
    }

    [Theory]
    [InlineData(0, 4, true)]
    [InlineData(0, 6, false)]
    [InlineData(HeavyBlow.AnswersUntilLearnt, 4, false)]
    public void WhoHasYetToAnswerHeavyBlowsIsToldThatTheyWereDear(int answeredSoFar, int partOfHealth, bool isTold)
    {
        EnterAmbush("enemy_boar");
        Rig.Models.Get<SettingsConfigurationModel>().HeavyBlowsAnswered = answeredSoFar;
        int lost = TakeHeavyBlow();
        // The maximum is derived from the loss, so the share does not depend on the damage: a blow
        // of 30 with 4 gives 120, a quarter, which is dear. With 6 it is a sixth, which is not.
        Character.AttributeCurrent.MaxHitpoints = lost * partOfHealth;

        Rig.Combat().AliveEnemies[0].Health = 1;
        Assert.True(Rig.Fights());

        var card = Rig.Get<UiService>().GetLoadedBaseView<BattleEndView>(ScreenType.BattleEnd)!;
        Assert.Equal(isTold, card.Advice.GameObject.ActiveSelf);
    }

    [Fact]
    public void WhoHasLearntThemSeesTheArrowAgainOnceOneGetsThrough()
    {
        var brace = EnterAmbushWith("Brace", "enemy_boar");
        Rig.Models.Get<SettingsConfigurationModel>().HeavyBlowsAnswered = HeavyBlow.AnswersUntilLearnt;
        Rig.PlayUntil(() => HeavyBlow.FindAboutToLand(Rig.Combat()) is not null);
        Rig.Step(2);
        // A heavy blow is about to land here, so the mark is missing because she has learnt the
        // answer and not for lack of a threat.
        Assert.False(brace.AnswerMark.ActiveSelf);

        TakeHeavyBlow();

        // The wait itself is the check: the blow that got through must bring the mark back.
        Rig.PlayUntil(() => brace.AnswerMark.ActiveSelf);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(HeavyBlow.AnswersUntilLearnt)]
    public void WhoeverFallsReadsItHoweverLittleItWas(int answeredSoFar)
    {
        EnterAmbush("enemy_boar");
        Rig.Models.Get<SettingsConfigurationModel>().HeavyBlowsAnswered = answeredSoFar;
        // A sixth of her health is a loss that goes unmentioned after a victory. After a fall it
        // has to be mentioned, even to someone who has learnt the answer.
        Character.AttributeCurrent.MaxHitpoints = TakeHeavyBlow() * 6;

        Rig.Combat().PlayerParticipant!.Health = 0;
        WaitsForDefeat();

        Assert.True(Rig.ViewOf<GameOverView>(ScreenType.GameOver).Advice.GameObject.ActiveSelf);
    }

    [Fact]
    public void EmptyHandsHaveAPunchToShowAndAreNotToldToBrace()
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage);
        // Without gear she has no brace, but the start screen must still show one action.
        Character.Equipment.Clear();
        Rig.IsAmbushedBy("enemy_boar").Sees(Element.Widget("BattleStart", "alone", "CombatActionComponentSlot(Clone)"));
        Rig.EntersBattle();
        Assert.True(TakeHeavyBlow() > 0);

        Rig.Combat().PlayerParticipant!.Health = 0;
        WaitsForDefeat();

        // The blow did cost health, yet the advice stays away, as she has nothing to brace with.
        Assert.False(Rig.ViewOf<GameOverView>(ScreenType.GameOver).Advice.GameObject.ActiveSelf);
    }

    /// <returns>The health that it has cost.</returns>
    private int TakeHeavyBlow()
    {
        // Needs a battle with a pet taking part. The pet goes down first, so that the heavy blow
        // finds the player.
        Rig.Combat().PetParticipant!.Health = 0;
        int before = Character.Health;
        Rig.PlayUntil(() =>
        {
            // Ends in the frame in which a heavy action is the current one. Until then the health
            // is noted anew in every frame, so lighter hits do not count: with 80 noted last and
            // 55 left now, the result is 25.
            if (HeavyBlow.IsHeavy(Rig.Combat().CurrentAction?.Action.Definition))
                return true;

            // The pet's fall reckons her attributes anew.
            (before, Character.AttributeCurrent.Dodge) = (Character.Health, -1);
            return false;
        });
        return before - Character.Health;
    }
}
