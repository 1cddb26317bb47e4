/*
 * Plays whole battles inside a stage and checks what they leave behind: kills, level, wear,
 * subscriptions, the clock's speed and the state shared with the server. Further tests look at
 * single parts of a battle, such as choosing targets, queued orders, called fighters, texts,
 * banners and the order of messages. Most start with EnterAmbush, or with EnterAmbushWith when
 * they need the button of a certain action, while others walk into the enemies of a crowded stage.
 * Many pause the game or write to the models to hold a situation still, then step a few frames and
 * read the result. Each side has three places, a limit on which several tests rest.
 */
using ORV.Combat;
using ORV.Game.NPC;
using ORV.Objectives.Events;
using ORV.SceneStates;

namespace ORV.Tests.Battle;

/// <summary>Battles in a real stage, from the real start, by clicks.</summary>
public sealed class StageBattleTests : BattleTest
{
    /// <summary>
    /// A stage with enemies of its own, for tests that need a crowd or a group without calling an
    /// ambush.
    /// </summary>
    private const int CrowdedStage = 12;
    private const string Kill = "/encounter/killEnemy";

    /// <summary>
    /// Searches the scenes at each access, so the count shrinks as enemies vanish. Keep the number,
    /// as inStage does, when it is needed later.
    /// </summary>
    private List<EnemyNpcBehaviour> Enemies => Rig.World.Scenes.FindComponents<EnemyNpcBehaviour>();

    [Fact]
    public void TwoBattlesInOneStageWithMoreEnemiesThanPlacesLeaveBothSidesAgreed()
    {
        // Has to come before the stage is entered, because the hazards are taken out of the
        // server's answer from which it is built.
        Rig.Line.Edit("/map/stage", answer => answer.message_stage!.hazards.Clear());
        Rig.Start().EntersStage(CrowdedStage);
        int wear = Character.Equipment.Sum(item => item.Durability);
        int level = Character.Level;
        // Leaves her nine points short of the next level, so that the battles bring exactly one.
        // If 500 are required and she has 200, 291 are added.
        Rig.Cheat("experience_add",
            ("amount", Rig.Get<CharacterService>().GetNextLevelRequiredExp(Character) - Character.CurrentExperience - 9));
        int inStage = Enemies.Count;
        var spot = Rig.Castaway().Transform.Position;

        // The first round is fought against everyone in the stage. The second finds nobody left
        // and calls a single crab.
        foreach (int count in new[] { inStage, 1 })
        {
            Character.Health = Character.AttributeCurrent.MaxHitpoints;
            if (Enemies.Count == 0)
                Rig.IsAmbushedBy("enemy_crab");
            // Moves everybody within reach of her, so that they all join the same battle.
            Enemies.ForEach(enemy => enemy.Transform.Position = spot + Vector3.UnitX);
            Rig.EntersBattle();
            Assert.Equal(count, Rig.Combat().AliveEnemies.Count);
            int friends = Rig.Combat().PetParticipant is null ? 1 : 2;
            // Enemies beyond the third are alive but wait without a place, and so without a status
            // display. Five enemies against her and a pet give 3 + 2 = 5 displays, although
            // AliveEnemies holds five by itself.
            Assert.Equal(Math.Min(count, 3) + friends, Rig.World.Scenes.FindComponents<CombatParticipantStatusView>().Count);

            Rig.WinsBattle();
            // The arena is elsewhere, so she must be put back on the very spot from which she was
            // taken.
            Assert.Equal(spot, Rig.Castaway().Transform.Position);
        }

        // The crab of the second round came by ambush and is not reported as a kill, so the
        // requests match the enemies that belonged to the stage.
        Assert.Equal((0, inStage), (Enemies.Count, Rig.Line.Paths.Count(path => path == Kill)));
        Assert.Equal(level + 1, Character.Level);
        // The number of strikes varies from run to run, so the wear is checked as a range: 3 to 15
        // points lost over both battles.
        Assert.InRange(Character.Equipment.Sum(item => item.Durability), wear - 15, wear - 3);
        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void ThoseWhoBelongTogetherFightTogetherHoweverFarTheyStroll()
    {
        Rig.Line.Edit("/map/stage", answer => answer.message_stage!.hazards.Clear());
        Rig.Start().EntersStage(CrowdedStage);
        var spot = Rig.Castaway().Transform.Position;
        var pack = Enemies.GroupBy(enemy => enemy.EncounterDefinition!.Group).MaxBy(group => group.Count())!.ToList();
        // Most enemies wait at a distance of 6, the first of the largest group stands next to her,
        // and the second strolls at 20. The group must arrive complete, the far one included,
        // while strangers at 6 stay out although they are nearer.
        Enemies.ForEach(enemy => enemy.Transform.Position = spot + (Vector3.UnitX * 6));
        pack[0].Transform.Position = spot + Vector3.UnitX;
        pack[1].Transform.Position = spot + (Vector3.UnitX * 20);

        Rig.EntersBattle();

        // Both lists are sorted, because only who takes part matters and not the order in which
        // they line up.
        Assert.Equal(
            pack.Select(enemy => enemy.EncounterDefinition!.Id).Order(),
            Rig.Combat().AliveEnemies.Select(enemy => enemy.MonsterModel.Id).Order());
    }

    [Fact]
    public void WhoeverIsCaughtUpWithAtTheExitGetsAway()
    {
        Rig.Start().EntersStage(CrowdedStage);
        var spot = Rig.Castaway().Transform.Position;
        // Leaving begins first and the enemies reach her only afterwards. From then on the start
        // screen may not show in any frame until the result has come.
        Rig.Get<StageService>().ExitStage();
        Enemies.ForEach(enemy => enemy.Transform.Position = spot + Vector3.UnitX);

        Rig.PlayUntil(() =>
        {
            Assert.False(Rig.Get<UiService>().IsVisible(ScreenType.BattleStart));
            return Rig.Get<StateMachine>().CurrentState is StageResultState;
        });
    }

    [Fact]
    public void AStageAndItsBattleLeaveNoSubscriberBehind()
    {
        Rig.KeepsThePeace().Start();

        // The first visit wakes the services and screens that then stay.
        var afterFirst = Visit();

        // Equal counts mean that the second visit gave back whatever it had subscribed. One
        // forgotten subscription would make the number grow with each stage.
        Assert.Equal(afterFirst, Visit());

        (int Messages, int Updates) Visit()
        {
            // A visit covers the whole course from entering to giving up. Settle lets everything
            // be taken down before the subscriptions are counted.
            Rig.EntersStage(Stage).IsAmbushedBy("enemy_crab").WinsBattle();
            Rig.Player.GivesUpStage();
            Rig.Settle();
            return (Rig.Broker.GetSubscriptionCount(), Rig.Get<UpdateManager>().SubscriptionCount);
        }
    }

    [Fact]
    public void QuittingInTheMiddleOfABlowAtDoubleSpeedLeavesTimeRunningAndTheNextStagePlayable()
    {
        EnterAmbush("enemy_wolf", "enemy_wolf");
        Rig.Clicks(Hud.SpeedButton);
        // Double speed acts on the clock of the whole game, not just on the battle, so quitting
        // has to set it back.
        Assert.Equal(2, Rig.World.Clock.TimeScale);
        // Waits for a blow in progress, so that quitting cuts it off halfway.
        Rig.PlayUntil(() => Rig.Combat().CurrentAction is not null);

        Rig.Clicks(Hud.PauseButton);
        Rig.Taps(InABattle.Quit);
        Rig.Taps(InAStage.GiveUpForGood);
        Rig.Sees(OnTheMap.Water);

        Assert.Equal((1, false), (Rig.World.Clock.TimeScale, TimeManager.IsPaused));
        // The battle was left undecided, so no kill may have been reported.
        Assert.DoesNotContain(Kill, Rig.Line.Paths);
        Rig.EntersStage(Stage).IsAmbushedBy("enemy_crab").EntersBattle();
        // The chosen speed does not carry over: the next battle starts at 1, in the model as well
        // as on the clock.
        Assert.Equal((1, 1), (Rig.Combat().Speed, Rig.World.Clock.TimeScale));
        Rig.WinsBattle();
        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void ATesterWhoFinishesTheStageInABattleCanPlayTheNext()
    {
        EnterAmbush("enemy_crab");

        // The stage is finished while the battle still runs, so the battle has to be cleared away
        // without having been won or lost.
        Rig.Get<CheatService>().AddCheatModuleToCharacter()!.CompleteTheStageInstant();
        Rig.Taps(InAStage.BackToMap);

        Rig.EntersStage(CrowdedStage);
        Assert.NotNull(Rig.Castaway());
    }

    [Fact]
    public void WhatIsSoldOnTheWayOutOfABattleStaysSold()
    {
        EnterAmbush("enemy_boar");
        // Enough clubs to bring up the warning about the inventory on the way out, from which they
        // are then sold.
        Rig.Cheat("item_add", ("itemDefinition", "item_HANDS_Club"), ("amount", 20));

        Rig.Clicks(Hud.PauseButton);
        Rig.Taps(InABattle.Quit);
        Rig.Taps(InAStage.GiveUpForGood);
        Rig.Taps(Element.Widget("InventoryWarningPopup", "trade_all_btn"));
        Rig.Sees(OnTheMap.Water);
        // A further request follows the sale, so that the comparison also covers what the next
        // exchange with the server brings.
        Rig.Send(RequestMapping.characterBuyRefillWater());

        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void ATapPicksTheTargetAndARefusedPickCostsNoCharge()
    {
        var slash = EnterAmbushWith("Slash", "enemy_boar", "enemy_boar");
        var second = Rig.Combat().AliveEnemies[1];
        var player = Rig.Combat().PlayerParticipant!;
        // In the pause no initiative is gained and no order is carried out. Clicks still count, so
        // the orders pile up in Pending, where they can be examined.
        Rig.Get<TimeManager>().PauseGame();

        Rig.Clicks(Rig.PlaceOf(second));
        // The first click comes with only 35 initiative, the others with 100. The button must be
        // active exactly when she has more than the action costs.
        foreach (int initiative in new[] { 35, 100, 100, 100, 100, 100 })
        {
            player.Initiative = initiative;
            Rig.Step(2);
            Assert.Equal(initiative > slash.ViewModel.Definition.Initiative, slash.ViewModel.IsActive);
            Rig.Clicks(slash);
        }

        // Fewer orders wait than clicks were made, and each is aimed at the boar that was tapped,
        // not at the first in line.
        Assert.Equal([second, second, second, second], Rig.Combat().Pending.Select(action => action.Target));
        Assert.Equal(3, slash.ChargeIndicatorContainer.GetComponentsInChildren<Image>().Count(pip => pip.Color == Color.White));
    }

    [Fact]
    public void TheDeathOfAnotherLeavesThePlayersTargetAlone()
    {
        EnterAmbush("enemy_sentinel", "enemy_sentinel", "enemy_sentinel");
        // The list is a copy, so that the indices keep their meaning once the first enemy has
        // fallen.
        var (combat, enemies) = (Rig.Combat(), Rig.Combat().AliveEnemies.ToList());
        Rig.Clicks(Rig.PlaceOf(enemies[2]));
        enemies[0].Health = 1;

        var player = combat.PlayerParticipant!;
        // The target is named here directly, so she strikes an enemy other than the one selected
        // by the tap.
        Rig.HasAct(player, player.PossibleActions[0].Type, enemies[0]);
        Rig.PlayUntil(() => enemies[0].ParticipantBehaviour.IsDead);

        Assert.Same(enemies[2], combat.SelectedTarget);
    }

    [Fact]
    public void WhatIsOrderedWhileAllWhoStandAreFallingStrikesWhoeverComesNext()
    {
        var sweep = EnterAmbushWith("Sweep", "enemy_crab", "enemy_crab", "enemy_crab", "enemy_crab");
        // With one health and no dodge, a sweep fells everyone it reaches. Three crabs have a
        // place, and the fourth waits.
        Rig.Combat().AliveEnemies.ForEach(enemy => (enemy.Health, enemy.Model.AttributeCurrent.Dodge) = (1, 0));

        // The second sweep is ordered as soon as nothing is pending, when the first three may
        // still be falling. It must strike the crab that comes next, or the battle would not end
        // within the limit.
        for (int turn = 0; turn < 2; turn++)
        {
            Rig.Combat().PlayerParticipant!.Initiative = 100;
            Rig.Step(2);
            Rig.Clicks(sweep);
            Rig.PlayUntil(() => Rig.Combat().Pending.Count == 0);
        }

        Rig.PlayUntil(() => Rig.Combat().BattleEnded, maxFrames: 60 * 20);
    }

    [Fact]
    public void ABlowShakesTheCameraAndPutsItBack()
    {
        EnterAmbush("enemy_sentinel");
        Rig.Get<TimeManager>().PauseGame();
        // In the pause nobody acts, and sixty frames let the camera settle, so that rest is a true
        // resting place to compare with.
        Rig.Step(60);
        var stand = Rig.World.Rendering.MainCamera!.Transform.Parent!;
        var rest = stand.Position;

        Rig.Broker.Pub(new CombatManagerCameraShake());
        Rig.Step(2);
        Assert.NotEqual(rest, stand.Position);
        Rig.Step(20);

        // The place must match exactly: a small remainder would add up from one shake to the next.
        Assert.Equal(rest, stand.Position);
    }

    [Fact]
    public void AShownCureTakesOnlyWhatItHasCured()
    {
        EnterAmbush("enemy_sentinel");
        var player = Rig.Combat().PlayerParticipant!;
        Rig.Get<TimeManager>().PauseGame();
        foreach (string type in new[] { "buff_combat_Fury", "buff_combat_Poison" })
            player.ParticipantBehaviour.PlayReceiveBuff(Rig.Get<BalancingService>().GetBuffDefinition(type)!, new());

        // The cure is done here, for debuffs alone. PlayClearBuffs then only shows it, and must
        // not take Fury along.
        Rig.Get<BuffService>().RemoveTemporaryBuffs(Character, BalancingModel.BuffCategory.Debuff);
        player.ParticipantBehaviour.PlayClearBuffs();

        Assert.Equal(["buff_combat_Fury"], Character.CombatBuffs.Keys);
    }

    [Theory]
    [InlineData("buff_combat_Poison", true)]
    [InlineData("buff_combat_Mending", false)]
    public void OnlyWhatHarmsAFighterMakesItCryOut(string type, bool cries)
    {
        EnterAmbush("enemy_sentinel");
        Rig.Get<TimeManager>().PauseGame();
        // The long wait is there for the sounds of the opening to fade, so that a source still
        // playing afterwards belongs to the buff.
        Rig.Step(180);

        var buff = Rig.Get<BalancingService>().GetBuffDefinition(type)!;
        // Without a delay the effects start at once, within the two frames that follow.
        Rig.Combat().PlayerParticipant!.ParticipantBehaviour.PlayReceiveBuff(buff, new() { HitEffectsDelay = 0 });
        Rig.Step(2);

        var sources = Rig.Get<AudioService>().GetComponentsInChildren<AudioSource>();
        Assert.Equal(cries, sources.Exists(source => source is { Name: "sfxSource", IsPlaying: true }));
    }

    [Fact]
    public void TheSignOfAGuardGoesWithTheGuard()
    {
        var brace = EnterAmbushWith("Brace", "enemy_crab");
        var (player, widgets) = (Rig.Combat().PlayerParticipant!, Rig.World.Scenes.FindComponents<CombatParticipantStatusView>());
        // Counts the signs over all fighters, anew at each call, on widgets that were looked up
        // once.
        int Signs() => widgets.Sum(widget => widget.StatusContainer.ChildCount);
        player.Initiative = 100;
        Rig.Step(2);

        Rig.Clicks(brace);
        // The sign has to appear first, as otherwise the zero at the end would hold without a
        // guard ever having been shown.
        Rig.PlayUntil(() => Signs() > 0);
        Rig.PlayUntil(() => !player.Stance.Has(CombatStance.Invincible));
        Rig.Step(2);

        Assert.Equal(0, Signs());
    }

    /// <summary>After a ring that was missed, the damage stood on "Too late!", and neither could be read.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(25)]
    [InlineData(40)]
    public void TextsOverAFighterDoNotCoverEachOther(int framesBetween)
    {
        EnterAmbush("enemy_crab");
        var widget = Rig.World.Scenes.FindComponents<CombatParticipantStatusView>()[0];
        // Texts from the opening must be gone, so that the counts of 1 and 3 below mean just the
        // texts added here.
        Rig.PlayUntil(() => widget.TextContainer.Transform.ChildCount == 0);

        widget.AppendInfoText("Too late!", TextBlock.ColorType.Neutral, icon: null);
        Rig.PlayUntil(() => widget.TextContainer.Transform.ChildCount == 1);
        Rig.Step(framesBetween);
        widget.AppendInfoText("-60", TextBlock.ColorType.Initiative, icon: null);
        widget.AppendInfoText("10", TextBlock.ColorType.Negative, icon: null);
        // All three have to be visible together. If the first had gone before the others came,
        // there would be nothing to compare.
        Rig.PlayUntil(() => widget.TextContainer.Transform.ChildCount == 3);

        var texts = widget.TextContainer.GetComponentsInChildren<ActionResultDisplayText>();
        float[] lines = [.. texts.Select(text => text.Transform.LocalPosition.Y).Order()];
        // Each height is paired with the next one up. Heights of 0, 50 and 104 leave gaps of 50
        // and 54 and pass, while a gap of exactly 48 does not.
        Assert.All(lines.Zip(lines[1..]), pair => Assert.True(pair.Second - pair.First > 48, string.Join(", ", lines)));
    }

    /// <summary>Seen from the camera, the head of a tall one is beside that of a small one farther back.</summary>
    [Fact]
    public void TextsOverNeighboursDoNotCoverEachOther()
    {
        EnterAmbush("enemy_sentinel", "enemy_crab", "enemy_crab");
        var widgets = Rig.World.Scenes.FindComponents<CombatParticipantStatusView>().ToList();
        Rig.PlayUntil(() => widgets.TrueForAll(widget => widget.TextContainer.Transform.ChildCount == 0));

        widgets.ForEach(widget => widget.AppendInfoText("Out of breath", TextBlock.ColorType.Neutral, icon: null));
        Rig.PlayUntil(() => widgets.TrueForAll(widget => widget.TextContainer.Transform.ChildCount == 1));

        List<RectTransform> texts = [.. widgets.Select(widget => (RectTransform)widget.TextContainer.Transform.Children[0])];
        // Two texts cover each other only when they are close in both directions: less than a
        // text's width apart sideways and less than 48 in height. Side by side or one above the
        // other is allowed.
        Assert.All(texts, text => Assert.DoesNotContain(texts, other => text != other
            && MathF.Abs(text.Position.X - other.Position.X) < text.Width
            && MathF.Abs(text.Position.Y - other.Position.Y) < 48));
    }

    [Fact]
    public void WhatTwoPiecesOfGearTeachHasOneButton()
    {
        EnterAmbushWith("Default", "enemy_crab");

        // An action taught twice would give two slots with the same definition, and the distinct
        // count would fall below the number of slots.
        Assert.Equal(Rig.ActionSlots().Count, Rig.ActionSlots().DistinctBy(slot => slot.ViewModel.Definition).Count());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void ACalledEnemyFightsWhetherOrNotItHadToWait(int present)
    {
        EnterAmbush([.. Enumerable.Repeat("enemy_crab", present)]);
        var kills = Rig.Record<EnemyKilledEvent>();

        // With one crab the lizard finds a free place and enters at once. With three every place
        // is taken, and it has to wait until somebody falls.
        Rig.Broker.Pub(new CombatManagerSpawn("enemy_frilledLizard", CombatFaction.Enemies));
        Rig.WinsBattle();

        Assert.Equal(present + 1, Rig.Combat().FallenEnemies.Count);
        // Only the lizard's kill may be marked as called. The crabs were there from the start.
        Assert.Equal("enemy_frilledLizard", Assert.Single(kills, kill => kill.WasCalled).Enemy.Type);
    }

    [Fact]
    public void WhoeverIsCalledToAFullPartyTakesThePlaceOfTheFirstWhoFalls()
    {
        EnterAmbush("enemy_sentinel");
        // She and the pet hold two of the party's three places. The crab takes the last, so the
        // lizard has to wait.
        Rig.Broker.Pub(new CombatManagerSpawn("enemy_crab", CombatFaction.Party));
        Rig.Broker.Pub(new CombatManagerSpawn("enemy_frilledLizard", CombatFaction.Party));
        Rig.PlayUntil(() => Rig.Combat().ParticipantsEntering == 0);
        var pet = Rig.Combat().PetParticipant!;
        // Noted before the pet falls, because this is the very stand that the lizard must take
        // over.
        var stand = pet.ParticipantBehaviour.BattleLocation;
        Assert.Equal("enemy_crab", Assert.Single(Allies()).Type);

        pet.Health = 0;
        Rig.PlayUntil(() => Allies().Count() == 2 && Rig.Combat().ParticipantsEntering == 0);

        Assert.Equal(("enemy_frilledLizard", stand), (Allies().Last().Type, Allies().Last().ParticipantBehaviour.BattleLocation));

        // Evaluated anew at each use, so the wait above notices newcomers. She and the pet are not
        // among them, only monsters that fight for the party.
        IEnumerable<MonsterCombatParticipant> Allies() =>
            Rig.Combat().Participants.OfType<MonsterCombatParticipant>().Where(fighter => fighter.Faction == CombatFaction.Party);
    }

    [Fact]
    public void WhoeverCallsOthersInIsNotSaidToHaveBlocked()
    {
        EnterAmbush("enemy_crab");

        new CombatEffectSpawn(Rig.Combat().AliveEnemies[0], "enemy_frilledLizard", CombatFaction.Enemies, Rig.Broker).Animate(new());
        // Checked frame by frame, because a text might show only briefly and be gone again by the
        // end.
        for (int frame = 0; frame < 60; frame++)
        {
            Rig.Step();
            Assert.DoesNotContain(Rig.World.Scenes.FindComponents<Text>(), text => text.Value == "Blocked");
        }
    }

    [Fact]
    public void TheStartScreenPagesThroughACrowd()
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage).IsAmbushedBy("enemy_crab", "enemy_crab", "enemy_crab", "enemy_boar");
        var page = Element.Widget("BattleStart", "page");
        // The first number is that of the last enemy shown. A page holds three, so four enemies
        // give 3 / 4 and then 4 / 4, with the boar alone in the first place.
        Assert.Equal("3 / 4", Rig.Sees(page).Text);

        Rig.Taps(Element.Widget("BattleStart", "next_btn"));

        Assert.Equal("4 / 4", Rig.Sees(page).Text);
        Rig.Sees(Element.Widget("BattleStart", "one", "name").Saying("Wild Boar"));
        Rig.SeesNo(Element.Widget("BattleStart", "next_btn"));

        Rig.Taps(Element.Widget("BattleStart", "previous_btn"));

        Assert.Equal("3 / 4", Rig.Sees(page).Text);
    }

    [Fact]
    public void APerkThatFiresDuringAnothersBannerGetsNone()
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage);
        var banner = Rig.Get<UiService>().GetLoadedBaseView<SpriteLayerView>(ScreenType.SpriteLayer)!.PerkFeedback;

        Rig.Broker.Pub(new PerkTriggeredEvent(BalancingModel.PerkType.InverseDamage));
        // The second perk fires 120 frames later, while the banner of the first is still up.
        Rig.Step(120);
        Rig.Broker.Pub(new PerkTriggeredEvent(BalancingModel.PerkType.AvoidHazard));

        // The old name at full strength shows that the second perk neither replaced the banner nor
        // made it fade in again. The limit on the wait below keeps it from being prolonged much.
        Assert.Equal(("Turnabout", 1), (banner.PerkName.Value, banner.CanvasGroup.Alpha));
        Rig.PlayUntil(() => !banner.GameObject.ActiveSelf, maxFrames: 150);
    }

    [Fact]
    public void WhoeverFollowsABattleFromOutsideHearsEachStepOfIt()
    {
        EnterAmbush("enemy_sentinel");
        List<string> heard = [];
        Follow<UpdateDeadParticipants>();
        Follow<UpdateAi>();
        Follow<CheckForBattleEnd>();
        Follow<EndCurrentAction>();
        Follow<CombatActionCompleted>();

        // The wait looks at the list between frames, so the CheckForBattleEnd that is expected
        // after the completion has to come in the same frame.
        Rig.PlayUntil(() => heard.Contains(nameof(CombatActionCompleted)));
        Assert.Equal(
            "UpdateDeadParticipants UpdateAi CheckForBattleEnd EndCurrentAction CombatActionCompleted CheckForBattleEnd",
            string.Join(' ', heard));

        heard.Clear();
        Rig.Get<TimeManager>().PauseGame();
        Rig.Get<TimeManager>().UnpauseGame();
        // No frame runs in between, so ending the pause must itself publish the check, and just
        // once.
        Assert.Equal([nameof(CheckForBattleEnd)], heard);

        void Follow<T>() => Rig.Broker.Sub<T>(_ => heard.Add(typeof(T).Name));
    }

    [Fact]
    public void ABattleThatIsDecidedInAPauseEndsWithItAndIsHeldByItsLastScreen()
    {
        EnterAmbush("enemy_crab");
        Rig.Get<TimeManager>().PauseGame();
        // Nobody notices this while the game is paused. The end of the pause has to find the
        // battle decided, without a further frame.
        Rig.Combat().AliveEnemies[0].Health = 0;

        Rig.Get<TimeManager>().UnpauseGame();

        Assert.True(Rig.Combat().BattleEnded);
        // The battle's manager is paused again, because the last screen now holds it.
        Assert.True(Rig.World.Scenes.FindComponents<CombatManager>()[0].IsPaused);
    }

    [Fact]
    public void AnActionThatNeverReportsItsEndIsEndedForIt()
    {
        EnterAmbush("enemy_crab");
        // Without its animator the crab cannot report that its action is over, and the battle
        // would hang on it.
        Rig.Combat().AliveEnemies[0].ParticipantBehaviour.RequireComponent<Animator>().IsEnabled = false;

        Rig.PlayUntil(() => Rig.Combat().CurrentAction is not null);
        // The game has to step in by itself within 13 * 60 = 780 frames.
        Rig.PlayUntil(() => Rig.Combat().CurrentAction is null, maxFrames: 13 * 60);

        // The forced end must leave exactly one error, and it has to name the action that got
        // stuck.
        Assert.Contains("has not finished Slam", Assert.Single(Rig.TakeErrors()));
    }
}
