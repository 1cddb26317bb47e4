/*
 * Plays battles in the running game and checks how they end: music, stars, the victory card,
 * tooltips, auras and last acts. A test usually enters an ambush, sets health by hand so that the
 * decisive blow comes at once, and lets the rig fight or step on until something shows. It then
 * reads the combat model, the views or the objects in the scene. Frames must pass before anything
 * animated can be checked, so the steps between act and assertion matter.
 */
using ORV.Models.Embedded;

namespace ORV.Tests.Battle;

/// <summary>How battles are won, and what is shown and said then.</summary>
public sealed class VictoryTests : BattleTest
{
    [Theory]
    [InlineData("enemy_crab_boss")]
    [InlineData("enemy_gatekeeper")]
    public void ABossBringsMusicOfItsOwnAndTheStagesGoesOnAtTheVictory(string boss)
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage);
        var music = Rig.Get<AudioService>().GetComponentsInChildren<AudioSource>()
            .Single(source => source.Name == "musicSource");
        // Read before the ambush, because the boss replaces the clip. Afterwards the same clip at
        // a later position proves that the piece was resumed and not restarted.
        var (piece, position) = (music.Clip, music.Position);

        Rig.IsAmbushedBy(boss).EntersBattle();
        Assert.Equal("boss", music.Clip!.Name);
        // Raises the maximum to make room for the 10,000 health set next. The player then outlasts
        // the boss, who has 1.
        Rig.Get<AttributeService>().ApplyModifier(Character, new Modifier { MaxHitpoints = 10_000 }, publishUpdate: true);
        (Character.Health, Rig.Combat().AliveEnemies[0].Health) = (10_000, 1);
        Assert.True(Rig.Fights());

        Assert.Equal(piece, music.Clip);
        Assert.True(music.Position > position, "It began anew.");
    }

    [Fact]
    public void ABosssStarLandsOnTheCardOfHisDefeat()
    {
        EnterAmbush("enemy_wolf_unique");
        Rig.Combat().AliveEnemies[0].Health = 1;

        Assert.True(Rig.Fights());
        // Two seconds at 60 steps each, time for the star to reach the card.
        Rig.Step(120);

        Rig.Sees(Element.Widget("BattleEnd", "stars", "label").Saying("Defeat Greymane"));
        Rig.LeavesVictory();
    }

    [Fact]
    public void EachStarLandsOnceWhenASkillIsLearnedOverTheCard()
    {
        EnterAmbush("enemy_wolf_unique");
        Rig.Combat().AliveEnemies[0].Health = 1;
        Assert.True(Rig.Fights());
        Rig.Step(120);

        var skill = Rig.Get<BalancingService>().GetSkillDefinition("skill_t1_woodwork");
        // Covers the finished card with another screen and uncovers it again. The second wait
        // gives a star the chance to land twice, which would lengthen the list compared below.
        Rig.Get<UiService>().Show(ScreenType.SkillUnlock, skill);
        Rig.Settle().Get<UiService>().Hide(ScreenType.SkillUnlock);
        Rig.Settle().Step(120);

        var card = Rig.Get<UiService>().GetLoadedBaseView<BattleEndView>(ScreenType.BattleEnd)!;
        Assert.Equal(
            ["Defeat Greymane", "Defeat all enemies"], card.Stars.GetComponentsInChildren<Text>().Select(text => text.Value));
    }

    [Fact]
    public void AStarLandsOnNoLaterCardThoughTheNextEnemyComesBeforeItsBanner()
    {
        EnterAmbush("enemy_wolf_unique");
        Rig.Combat().AliveEnemies[0].Health = 1;
        // No steps are taken between the victory and the next ambush, so the star of the first
        // battle is still on its way when the second begins.
        Rig.WinsBattle().IsAmbushedBy("enemy_crab").EntersBattle();
        Rig.Combat().AliveEnemies[0].Health = 1;

        Assert.True(Rig.Fights());
        Rig.Step(120);

        var card = Rig.Get<UiService>().GetLoadedBaseView<BattleEndView>(ScreenType.BattleEnd)!;
        Assert.Equal(0, card.Stars.Transform.ChildCount);
    }

    [Fact]
    public void TheCardOfAVictoryShowsWoundsThatArmourAloneWouldHide()
    {
        EnterAmbush("enemy_crab");
        int bare = Character.AttributeCurrent.MaxHitpoints;
        // Doubles the maximum and leaves health at the bare value: with 100 bare, the card has to
        // show about 100/200. Measured against the bare maximum, the bar would look full.
        Rig.Get<AttributeService>().ApplyModifier(Character, new Modifier { MaxHitpoints = bare }, publishUpdate: true);
        (Character.Health, Rig.Combat().AliveEnemies[0].Health) = (bare, 1);

        Assert.True(Rig.Fights());

        var card = Rig.Get<UiService>().GetLoadedBaseView<BattleEndView>(ScreenType.BattleEnd)!;
        // The tolerance leaves room for a wound taken before the crab falls; the text is compared
        // with the health that is really left.
        Assert.Equal(0.5f, card.HpBar.Value, tolerance: 0.1f);
        Assert.Equal($"{Character.Health}/{2 * bare}", card.HpText.Value);
    }

    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(4, false)]
    public void WhatABattleHasCutShortIsSaidAgainAfterIt(float secondsToRead, bool isRepeated)
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage);
        Rig.Get<UiService>().Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Description = "And freshly oiled.",
            Target = Rig.Castaway().Transform,
            CloseDelay = 5,
        });
        // 30 or 240 steps. Both end before the 5 seconds of CloseDelay, so in either case it is
        // the battle that cuts the tooltip short.
        Rig.Step((int)(secondsToRead * 60));

        Rig.IsAmbushedBy("enemy_crab").WinsBattle();

        Assert.Equal(isRepeated, Rig.Get<UiService>().IsVisible(ScreenType.Tooltip));
    }

    [Fact]
    public void PoisonThatKillsBetweenTwoBlowsEndsTheBattle()
    {
        EnterAmbush("enemy_crab");
        var crab = Rig.Combat().AliveEnemies[0];
        crab.Health = 1;
        var poison = Rig.Get<BalancingService>().GetBuffDefinition("buff_combat_Poison")!;

        // Obtaining the buff gives it to the crab, and playing it on the figure brings up the
        // aura. With 1 health left, the poison can kill without a blow.
        Rig.Get<BuffService>().ObtainBuff(crab, poison);
        crab.ParticipantBehaviour.PlayReceiveBuff(poison, new());
        Rig.PlayUntil(() => GameObject.Find("AuraPoison(Clone)") is not null);
        Rig.Step(30);

        Assert.Equal((true, 1), (Rig.Combat().Victory, Rig.Combat().FallenEnemies.Count));
        Assert.Null(GameObject.Find("AuraPoison(Clone)"));
    }

    [Fact]
    public void WhoeverFallsNeitherBurnsWithRageNorThreatensAnyMore()
    {
        EnterAmbush("enemy_boar_boss", "enemy_crab");
        var boar = Rig.Combat().AliveEnemies[0];
        // Multiplies before dividing, as 9 / 10 alone is 0 in whole numbers. From 100 health the
        // loop sets 90, 89, 88 and so on, each a new loss, until there are as many as RageCount.
        int afterATenth = boar.Health * 9 / 10;
        for (int wounds = 0; wounds < boar.MonsterModel.Definition.RageCount; wounds++)
            boar.Health = afterATenth - wounds;
        boar.ParticipantBehaviour.UpdateHp();
        Rig.PlayUntil(() => GameObject.Find("AuraFlames(Clone)") is not null);
        Rig.PlayUntil(() => Rig.World.Scenes.FindComponents<Text>().Exists(text => text.Value == "Enraged"));
        boar.SetNextAction();
        Rig.Step();
        var widget = GameObject.Find($"{boar.ParticipantBehaviour.Name}_CombatStatusHud")!;
        var threat = widget.GetComponentInChildren<ThreatSign>()!.Sign;
        // Makes sure the sign was up at all, or the check after the death would prove nothing.
        // That one reads ActiveSelf, so the sign itself has to be switched off, not just an object
        // above it.
        Assert.True(threat.ActiveInHierarchy);

        boar.Health = 0;
        Rig.PlayUntil(() => boar.ParticipantBehaviour.IsDead);
        Rig.Step(5);

        Assert.Null(GameObject.Find("AuraFlames(Clone)"));
        Assert.False(threat.ActiveSelf);
    }

    [Fact]
    public void TheLastEnemysLastActIsPlayedAndItStillCountsAsFallen()
    {
        EnterAmbush("enemy_robot");
        Rig.Combat().AliveEnemies[0].Health = 1;
        // Recording has to start before the fight; the last action started is then the robot's
        // last act.
        var started = Rig.Record<CombatActionStarted>();

        Rig.WinsBattle();

        Assert.Equal("Overload", started[^1].Action.Definition.Type);
        Assert.Single(Rig.Models.Get<StageModel>().DefeatedEnemies);
    }

    [Fact]
    public void WhoeverIsLeftAfterALastActGoesOnByItself()
    {
        EnterAmbush("enemy_robot", "enemy_crab");
        var (robot, crab) = (Rig.Combat().AliveEnemies[0], Rig.Combat().AliveEnemies[1]);
        (robot.Health, robot.Model.AttributeCurrent.Dodge) = (1, -1);
        Rig.HasAct(Rig.Combat().PlayerParticipant!, "Default", robot);
        // Stops in the middle of the last act, then gives the turn to the dying robot and takes it
        // from the crab. Unless the turn is passed on when the act ends, nobody alive would have
        // it.
        Rig.PlayUntil(() => Rig.Combat().CurrentAction?.Action.StateType == BalancingModel.CombatStateActionType.Death);
        (crab.IsNext, crab.NextAction) = (false, null);
        (robot.IsNext, robot.NextAction) = (true, robot.PossibleActions[0]);

        Rig.PlayUntil(() => Rig.Combat().CurrentAction is null);

        Assert.True(crab.IsNext);
    }

    [Fact]
    public void ABattleIsWonWhenSomebodyOutsideAsksForAllEnemiesToFall()
    {
        EnterAmbush([.. Enumerable.Repeat("enemy_crab", 4)]);

        // No blow is struck here: the event alone has to bring down all four and end the battle as
        // a victory.
        Rig.Broker.Pub(new KillEnemiesInCombat());
        Rig.PlayUntil(() => Rig.Combat().BattleEnded);

        Assert.Equal((true, 4), (Rig.Combat().Victory, Rig.Combat().FallenEnemies.Count));
    }

    /// <summary>The start card lends what an action omits, and the first to show it would have spoken for all.</summary>
    [Fact]
    public void AnimalsThatShareAnAttackHaveTheirOwnVoices()
    {
        EnterAmbush("enemy_boar", "enemy_wolf");

        // This is the link both animals share under the attack's name. Clips written into it for
        // the boar would be heard from the wolf as well, so it must still be empty after both have
        // appeared.
        Assert.Empty(Rig.Get<ResourceLinkingService>().Get<CombatActionResourceLink>("Bite")!.CombatAttackClips!);
    }
}
