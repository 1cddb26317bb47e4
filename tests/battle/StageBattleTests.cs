using ORV.Combat;
using ORV.Game.NPC;
using ORV.Models.Embedded;
using ORV.Objectives.Events;

namespace ORV.Tests.Battle;

/// <summary>Battles in a real stage, from the real start, by clicks.</summary>
public sealed class StageBattleTests : IDisposable
{
    private const int Stage = 19;
    private const int CrowdedStage = 12;
    private const string Kill = "/encounter/killEnemy";

    private readonly Rig _rig = new();

    private CharacterModel Character => _rig.Models.Get<CharacterModel>();

    private List<EnemyNpcBehaviour> Enemies => _rig.World.Scenes.FindComponents<EnemyNpcBehaviour>();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void TwoBattlesInOneStageWithMoreEnemiesThanPlacesLeaveBothSidesAgreed()
    {
        _rig.Line.Edit("/map/stage", answer => answer.message_stage!.hazards.Clear());
        _rig.Start().EntersStage(CrowdedStage);
        int wear = Character.Equipment.Sum(item => item.Durability);
        int level = Character.Level;
        _rig.Cheat("experience_add",
            ("amount", _rig.Get<CharacterService>().GetNextLevelRequiredExp(Character) - Character.CurrentExperience - 9));
        int inStage = Enemies.Count;
        var spot = _rig.Castaway().Transform.Position;

        foreach (int count in new[] { inStage, 1 })
        {
            Character.Health = Character.AttributeCurrent.MaxHitpoints;
            if (Enemies.Count == 0)
                _rig.IsAmbushedBy("enemy_crab");
            Enemies.ForEach(enemy => enemy.Transform.Position = spot + Vector3.UnitX);
            _rig.EntersBattle();
            Assert.Equal(count, _rig.Combat().AliveEnemies.Count);
            Assert.Equal(Math.Min(count, 3) + 2, _rig.World.Scenes.FindComponents<CombatParticipantStatusView>().Count);

            _rig.WinsBattle();
            Assert.Equal(spot, _rig.Castaway().Transform.Position);
        }

        Assert.Equal((0, inStage), (Enemies.Count, _rig.Line.Paths.Count(path => path == Kill)));
        Assert.Equal(level + 1, Character.Level);
        Assert.InRange(Character.Equipment.Sum(item => item.Durability), wear - 5, wear - 1);
        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void ABossBringsMusicOfItsOwnAndTheStagesGoesOnAtTheVictory()
    {
        _rig.KeepsThePeace().Start().EntersStage(Stage);
        var music = _rig.Get<AudioService>().GetComponentsInChildren<AudioSource>()
            .Single(source => source.Name == "musicSource");
        var (piece, position) = (music.Clip, music.Position);

        _rig.IsAmbushedBy("enemy_crab_boss").EntersBattle();
        Assert.Equal("boss", music.Clip!.Name);
        _rig.Combat().AliveEnemies[0].Health = 1;
        Assert.True(_rig.Fights());

        Assert.Equal(piece, music.Clip);
        Assert.True(music.Position > position, "It began anew.");
    }

    [Fact]
    public void ALostBattleGoesOnAfterARevivalAndIsWon()
    {
        EnterAmbush("enemy_boar");
        Character.Health = 1;
        _rig.Get<CombatService>().TickDoomTimer(CombatService.DoomTimerStart + 5);
        int water = Character.Water;

        WaitsForDefeat();
        _rig.Taps(InAStage.Revive);
        _rig.Step(30);
        Assert.True(TimeManager.IsPaused, "The countdown holds the battle.");
        Assert.Equal(Character.AttributeCurrent.MaxHitpoints, Character.Health);
        Assert.Equal((0, 1), (_rig.Combat().DoomTimer, _rig.Combat().DoomTimerDamageModifier));
        _rig.WinsBattle();

        Assert.True(Character.Water < water);
        Assert.Single(_rig.Line.Paths, "/map/revive");
        AssertAgreesOnBuffsToo();
    }

    [Theory]
    [InlineData("enemy_sentinel_boss", 0.35f)]
    [InlineData("enemy_crab", 0.1f)]
    public void OnlyABossCatchesHisBreathWhileThePlayerGetsUp(string type, float share)
    {
        EnterAmbush(type);
        var enemy = _rig.Combat().AliveEnemies.Single();
        float full = enemy.Model.AttributeCurrent.MaxHitpoints;
        enemy.Health = (int)(full * 0.1f);
        Character.Health = 0;

        WaitsForDefeat();
        _rig.Taps(InAStage.Revive);

        Assert.Equal(share, enemy.Health / full, tolerance: 0.02f);
    }

    [Fact]
    public void ARevivalInBattleEndsTheSlownessOfHunger()
    {
        _rig.KeepsThePeace().Start().EntersStage(Stage).Get<BuffService>().DeactivateHunger();
        var legs = _rig.Castaway().RequireComponent<Game.Pathfinding.PathfindingAgent>();
        Character.Hunger.Current = 90;
        _rig.Broker.Pub(Character.Hunger);
        _rig.PlayUntil(() => legs.HungerSpeedModificator < 1);
        _rig.IsAmbushedBy("enemy_crab").EntersBattle();
        Character.Health = 0;

        WaitsForDefeat();
        _rig.Taps(InAStage.Revive);
        _rig.WinsBattle();

        Assert.Equal((true, 1), (Character.Hunger.Current < 80, legs.HungerSpeedModificator));
    }

    [Fact]
    public void AStageAndItsBattleLeaveNoSubscriberBehind()
    {
        _rig.KeepsThePeace().Start();

        // The first visit wakes the services and screens that then stay.
        var afterFirst = Visit();

        Assert.Equal(afterFirst, Visit());

        (int Messages, int Updates) Visit()
        {
            _rig.EntersStage(Stage).IsAmbushedBy("enemy_crab").WinsBattle();
            _rig.Player.GivesUpStage();
            _rig.Settle();
            return (_rig.Broker.GetSubscriptionCount(), _rig.Get<UpdateManager>().SubscriptionCount);
        }
    }

    [Fact]
    public void EndingTheJourneyLeadsToTheMap()
    {
        EnterAmbush("enemy_ashWolf", "enemy_sentinel_boss");

        WaitsForDefeat();
        _rig.Taps(InAStage.EndJourney);
        _rig.Sees(OnTheMap.Water);

        Assert.Single(_rig.Line.Paths, "/map/die");
        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void QuittingInTheMiddleOfABlowAtDoubleSpeedLeavesTimeRunningAndTheNextStagePlayable()
    {
        EnterAmbush("enemy_wolf", "enemy_wolf");
        _rig.Clicks(Hud.SpeedButton);
        Assert.Equal(2, _rig.World.Clock.TimeScale);
        _rig.PlayUntil(() => _rig.Combat().CurrentAction is not null);

        _rig.Clicks(Hud.PauseButton);
        _rig.Taps(InABattle.Quit);
        _rig.Taps(InAStage.GiveUpForGood);
        _rig.Sees(OnTheMap.Water);

        Assert.Equal((1, false), (_rig.World.Clock.TimeScale, TimeManager.IsPaused));
        Assert.DoesNotContain(Kill, _rig.Line.Paths);
        _rig.EntersStage(Stage).IsAmbushedBy("enemy_crab").EntersBattle();
        Assert.Equal(2, _rig.Combat().Speed);
        _rig.WinsBattle();
        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void WhatIsSoldOnTheWayOutOfABattleStaysSold()
    {
        EnterAmbush("enemy_boar");
        _rig.Cheat("item_add", ("itemDefinition", "item_HANDS_Club"), ("amount", 20));

        _rig.Clicks(Hud.PauseButton);
        _rig.Taps(InABattle.Quit);
        _rig.Taps(InAStage.GiveUpForGood);
        _rig.Taps(Element.Widget("InventoryWarningPopup", "trade_all_btn"));
        _rig.Sees(OnTheMap.Water);
        _rig.Send(RequestMapping.characterBuyRefillWater());

        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void ATapPicksTheTargetAndARefusedPickCostsNoCharge()
    {
        var slash = EnterAmbushWith("Slash", "enemy_sentinel", "enemy_sentinel");
        var second = _rig.Combat().AliveEnemies[1];
        var player = _rig.Combat().PlayerParticipant!;
        _rig.Get<TimeManager>().PauseGame();

        _rig.Clicks(_rig.PlaceOf(second));
        foreach (int initiative in new[] { 35, 35, 35, 100 })
        {
            player.Initiative = initiative;
            _rig.Step(2);
            _rig.Clicks(slash);
        }

        Assert.Same(second, Assert.Single(_rig.Combat().Pending).Target);
        Assert.Equal(2, slash.ChargeIndicatorContainer.GetComponentsInChildren<Image>().Count(pip => pip.Color == Color.White));
    }

    [Fact]
    public void TheDeathOfAnotherLeavesThePlayersTargetAlone()
    {
        EnterAmbush("enemy_sentinel", "enemy_sentinel", "enemy_sentinel");
        var (combat, enemies) = (_rig.Combat(), _rig.Combat().AliveEnemies.ToList());
        _rig.Clicks(_rig.PlaceOf(enemies[2]));
        enemies[0].Health = 1;

        var (player, blow) = (combat.PlayerParticipant!, combat.PlayerParticipant!.PossibleActions[0]);
        player.Initiative = 100;
        _rig.Get<CombatService>().QueueCombatAction(
            player, enemies[0], blow, player.ResourceLinks[blow.Type], BalancingModel.CombatStateActionType.Queued);
        _rig.PlayUntil(() => enemies[0].ParticipantBehaviour.IsDead);

        Assert.Same(enemies[2], combat.SelectedTarget);
    }

    [Fact]
    public void ABlowShakesTheCameraAndPutsItBack()
    {
        EnterAmbush("enemy_sentinel");
        _rig.Get<TimeManager>().PauseGame();
        _rig.Step(60);
        var stand = _rig.World.Rendering.MainCamera!.Transform.Parent!;
        var rest = stand.Position;

        _rig.Broker.Pub(new CombatManagerCameraShake());
        _rig.Step(2);
        Assert.NotEqual(rest, stand.Position);
        _rig.Step(20);

        Assert.Equal(rest, stand.Position);
    }

    [Fact]
    public void AShownCureTakesOnlyWhatItHasCured()
    {
        EnterAmbush("enemy_sentinel");
        var player = _rig.Combat().PlayerParticipant!;
        _rig.Get<TimeManager>().PauseGame();
        foreach (string type in new[] { "buff_combat_Fury", "buff_combat_Poison" })
            player.ParticipantBehaviour.PlayReceiveBuff(_rig.Get<BalancingService>().GetBuffDefinition(type)!, new());

        _rig.Get<BuffService>().RemoveTemporaryBuffs(Character, BalancingModel.BuffCategory.Debuff);
        player.ParticipantBehaviour.PlayClearBuffs();

        Assert.Equal(["buff_combat_Fury"], Character.CombatBuffs.Keys);
    }

    [Fact]
    public void EvenTheUnluckiestGetsTheChanceOfACriticalHitInEachBattle()
    {
        EnterAmbush("enemy_sentinel");
        var (player, ring) = (_rig.Combat().PlayerParticipant!, _rig.Record<QuicktimeCritStartEvent>());
        player.Model.AttributeCurrent.Crit = 0;
        _rig.Combat().PetParticipant!.Health = 0;

        _rig.WinsBattle();

        Assert.NotEmpty(ring);
        Assert.True(player.Crit < 100, "The luck has stayed.");
    }

    [Fact]
    public void ABlowThatIsBlockedAnywayBringsNoRingAndDoesNotUseUpTheChanceToDodge()
    {
        EnterAmbush("enemy_crab");
        var (player, rings, blows) = (
            _rig.Combat().PlayerParticipant!, _rig.Record<QuicktimeDodgeStartEvent>(), _rig.Record<CombatActionCompleted>());
        Character.AttributeCurrent.Dodge = 100;
        _rig.Combat().PetParticipant!.IsCurrentlyParticipating = false;
        Table.Put(player, CombatStance.Invincible, seconds: 600);

        _rig.PlayUntil(() => blows.Count == 3, maxFrames: 60 * 60);
        Assert.Empty(rings);
        Character.AttributeCurrent.Dodge = -1;
        player.Stance.Clear(BalancingModel.BuffCategory.All);

        _rig.PlayUntil(() => rings.Count > 0, maxFrames: 60 * 60);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void WhoAnswersAHeavyBlowWhenTheArrowSaysSoIsNotHurt(float initiativeByThen)
    {
        var brace = EnterAmbushWith("Brace", "enemy_boar");
        var (player, boar) = (_rig.Combat().PlayerParticipant!, _rig.Combat().AliveEnemies[0]);
        _rig.Combat().PetParticipant!.Health = 0;

        _rig.PlayUntil(() => brace.AnswerMark.ActiveSelf);
        Assert.True(HeavyBlow.IsHeavy(boar.NextAction));
        player.Initiative = initiativeByThen;
        _rig.PlayUntil(() => player.Initiative > brace.ViewModel.Definition.Initiative && brace.ViewModel.IsActive);
        int health = player.Health;
        _rig.Clicks(brace);
        _rig.PlayUntil(() => _rig.Combat().CurrentAction?.Action.Actor == boar);
        _rig.PlayUntil(() => _rig.Combat().CurrentAction is null);

        Assert.Equal((health, false), (player.Health, brace.AnswerMark.ActiveSelf));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(HeavyBlow.AnswersUntilLearnt, false)]
    public void WhoHasYetToLearnItReadsWhatHeavyBlowsHaveCost(int answeredSoFar, bool isTold)
    {
        EnterAmbush("enemy_boar");
        _rig.Models.Get<SettingsConfigurationModel>().HeavyBlowsAnswered = answeredSoFar;
        _rig.Combat().PetParticipant!.Health = 0;
        Character.AttributeCurrent.Dodge = -1;
        int before = Character.Health;
        _rig.PlayUntil(() =>
        {
            if (HeavyBlow.IsHeavy(_rig.Combat().CurrentAction?.Action.Definition))
                return true;

            before = Character.Health;
            return false;
        });
        int lost = before - Character.Health;

        _rig.Combat().AliveEnemies[0].Health = 1;
        Assert.True(_rig.Fights());

        var card = _rig.Get<UiService>().GetLoadedBaseView<BattleEndView>(ScreenType.BattleEnd)!;
        Assert.Equal(isTold, card.Advice.GameObject.ActiveSelf);
        Assert.Contains($"-{lost}.", card.Advice.Label.Value);
    }

    [Fact]
    public void WhatTwoPiecesOfGearTeachHasOneButton()
    {
        EnterAmbushWith("Default", "enemy_crab");

        Assert.Equal(_rig.ActionSlots().Count, _rig.ActionSlots().DistinctBy(slot => slot.ViewModel.Definition).Count());
    }

    [Fact]
    public void APetThatWakesUpAfterTheVictoryFightsInTheNextBattle()
    {
        EnterAmbush("enemy_crab");
        _rig.Combat().PetParticipant!.Health = 0;
        _rig.PlayUntil(() => Character.EquippedPet is { Alive: false });
        _rig.Combat().AliveEnemies[0].Health = 1;
        Assert.True(_rig.Fights());

        Character.EquippedPet!.ReviveTimestamp = default;
        _rig.PlayUntil(() => Character.EquippedPet is { Alive: true });
        _rig.LeavesVictory();
        _rig.IsAmbushedBy("enemy_crab").EntersBattle();

        Assert.NotNull(_rig.Combat().PetParticipant);
    }

    [Fact]
    public void ABosssStarLandsOnTheCardOfHisDefeat()
    {
        EnterAmbush("enemy_wolf_unique");
        _rig.Combat().AliveEnemies[0].Health = 1;

        Assert.True(_rig.Fights());
        _rig.Step(120);

        _rig.Sees(Element.Widget("BattleEnd", "stars", "label").Saying("Defeat Greymane"));
        _rig.LeavesVictory();
    }

    [Fact]
    public void TheCardOfAVictoryShowsWoundsThatArmourAloneWouldHide()
    {
        EnterAmbush("enemy_crab");
        int bare = Character.AttributeCurrent.MaxHitpoints;
        _rig.Get<AttributeService>().ApplyModifier(Character, new Modifier { MaxHitpoints = bare }, publishUpdate: true);
        (Character.Health, _rig.Combat().AliveEnemies[0].Health) = (bare, 1);

        Assert.True(_rig.Fights());

        var card = _rig.Get<UiService>().GetLoadedBaseView<BattleEndView>(ScreenType.BattleEnd)!;
        Assert.Equal(0.5f, card.HpBar.Value, tolerance: 0.1f);
    }

    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(4, false)]
    public void WhatABattleHasCutShortIsSaidAgainAfterIt(float secondsToRead, bool isRepeated)
    {
        _rig.KeepsThePeace().Start().EntersStage(Stage);
        _rig.Get<UiService>().Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Description = "And freshly oiled.",
            Target = _rig.Castaway().Transform,
            CloseDelay = 5,
        });
        _rig.Step((int)(secondsToRead * 60));

        _rig.IsAmbushedBy("enemy_crab").WinsBattle();

        Assert.Equal(isRepeated, _rig.Get<UiService>().IsVisible(ScreenType.Tooltip));
    }

    [Fact]
    public void PoisonThatKillsBetweenTwoBlowsEndsTheBattle()
    {
        EnterAmbush("enemy_crab");
        var crab = _rig.Combat().AliveEnemies[0];
        crab.Health = 1;
        var poison = _rig.Get<BalancingService>().GetBuffDefinition("buff_combat_Poison")!;

        _rig.Get<BuffService>().ObtainBuff(crab, poison);
        crab.ParticipantBehaviour.PlayReceiveBuff(poison, new());
        _rig.PlayUntil(() => GameObject.Find("AuraPoison(Clone)") is not null);
        _rig.Step(30);

        Assert.Equal((true, 1), (_rig.Combat().Victory, _rig.Combat().FallenEnemies.Count));
        Assert.Null(GameObject.Find("AuraPoison(Clone)"));
    }

    [Fact]
    public void TheFlamesOfRageGoOutWithWhoeverFalls()
    {
        EnterAmbush("enemy_boar_boss", "enemy_crab");
        var boar = _rig.Combat().AliveEnemies[0];
        int half = boar.Health / 2;
        for (int wounds = 0; wounds < boar.MonsterModel.Definition.RageCount; wounds++)
            boar.Health = half - wounds;
        boar.ParticipantBehaviour.UpdateHp();
        _rig.PlayUntil(() => GameObject.Find("AuraFlames(Clone)") is not null);

        boar.Health = 0;
        _rig.PlayUntil(() => boar.ParticipantBehaviour.IsDead);
        _rig.Step(5);

        Assert.Null(GameObject.Find("AuraFlames(Clone)"));
    }

    [Fact]
    public void TheLastEnemysLastActIsPlayedAndItStillCountsAsFallen()
    {
        EnterAmbush("enemy_robot");
        _rig.Combat().AliveEnemies[0].Health = 1;
        var started = _rig.Record<CombatActionStarted>();

        _rig.WinsBattle();

        Assert.Equal("Overload", started[^1].Action.Definition.Type);
        Assert.Single(_rig.Models.Get<StageModel>().DefeatedEnemies);
    }

    [Fact]
    public void WhoFallsTogetherWithTheLastEnemyAndIsRevivedKeepsTheOneVictory()
    {
        EnterAmbush("enemy_crab");
        _rig.Combat().AliveEnemies[0].Health = _rig.Combat().PlayerParticipant!.Health = 0;

        WaitsForDefeat();
        _rig.Taps(InAStage.Revive);
        _rig.LeavesVictory();

        Assert.Equal((true, false), (Character.IsAlive, TimeManager.IsPaused));
        Assert.Single(_rig.Models.Get<StageModel>().DefeatedEnemies);
        Assert.False(_rig.Castaway().RequireComponent<ParticipantBehaviour>().IsDead);
        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void ABattleIsWonWhenSomebodyOutsideAsksForAllEnemiesToFall()
    {
        EnterAmbush([.. Enumerable.Repeat("enemy_crab", 4)]);

        _rig.Broker.Pub(new KillEnemiesInCombat());
        _rig.PlayUntil(() => _rig.Combat().BattleEnded);

        Assert.Equal((true, 4), (_rig.Combat().Victory, _rig.Combat().FallenEnemies.Count));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void ACalledEnemyFightsWhetherOrNotItHadToWait(int present)
    {
        EnterAmbush([.. Enumerable.Repeat("enemy_crab", present)]);
        var kills = _rig.Record<EnemyKilledEvent>();

        _rig.Broker.Pub(new CombatManagerSpawn("enemy_frilledLizard", CombatFaction.Enemies));
        _rig.WinsBattle();

        Assert.Equal(present + 1, _rig.Combat().FallenEnemies.Count);
        Assert.Equal("enemy_frilledLizard", Assert.Single(kills, kill => kill.WasCalled).Enemy.Type);
    }

    [Fact]
    public void ThePartnerActsAsChosenOnTheStartScreenAndWhenFallingLeavesADeadButtonInItsPlace()
    {
        _rig.KeepsThePeace().Start().EntersStage(Stage);
        _rig.Line.Replace("/encounter/coopDied", _ => Line.Envelope(new() { server_time = _rig.Now.ToUnixTimeSeconds() }));
        Samples.Ambush.BringPartner(_rig.Container, "FirstAid", "Thrust");
        _rig.Settle().IsAmbushedBy("enemy_sentinel");

        _rig.Taps(Element.Widget("BattleStart", "partner", "CombatActionComponentSlot(Clone)").Number(1));
        _rig.EntersBattle();
        var slot = Assert.Single(_rig.ActionSlots(), slot => slot.ViewModel.IsCoopAction);
        _rig.PlayUntil(() => slot.ViewModel.IsActive && _rig.Combat().Pending.Count == 0);
        _rig.Step(2);
        var started = _rig.Record<CombatActionStarted>();
        _rig.Clicks(slot);
        _rig.PlayUntil(() => started.Exists(start => start.Action.Actor == _rig.Combat().CoopParticipant));
        var place = slot.Transform.Position;
        _rig.Combat().CoopParticipant!.Health = 0;
        _rig.PlayUntil(() => !slot.Button.Interactable);
        _rig.Step(2);
        Assert.Equal((true, place), (slot.IsActiveAndEnabled, slot.Transform.Position));

        Assert.Contains(started, start => start.Action.Definition.Type == "Thrust");
        Assert.Single(_rig.Settle().Line.Paths, "/encounter/coopDied");
    }

    [Fact]
    public void APetThatFallsIsDeadForTheServerToo()
    {
        EnterAmbush("enemy_crab");

        _rig.Combat().PetParticipant!.Health = 0;
        _rig.Step(3);
        Assert.DoesNotContain(_rig.ActionSlots(), slot => slot.ViewModel.IsPetAction);
        _rig.WinsBattle();

        Assert.DoesNotContain(_rig.Models.Get<PetStableModel>().Pets, pet => pet.Type == "pet_piglet" && pet.Alive);
        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void APetLeavesItsInjuriesInTheArena()
    {
        EnterAmbush("enemy_crab");
        var pet = _rig.Combat().PetParticipant!.Model;
        float pace = pet.AttributeCurrent.WalkingSpeed;

        _rig.Get<BuffService>().ObtainBuff(pet, _rig.Get<BalancingService>().GetBuffDefinition("buff_injury_Sprain"));
        Assert.True(pet.AttributeCurrent.WalkingSpeed < pace);
        _rig.WinsBattle();

        Assert.Empty(pet.StageBuffs);
        Assert.Equal(pace, pet.AttributeCurrent.WalkingSpeed, tolerance: 0.001f);
    }

    /// <summary>In the battle in which it fell, or in the next.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void APetThatComesToDuringABattleIsAtHerSideAfterwards(int battles)
    {
        EnterAmbush("enemy_crab");
        _rig.Combat().PetParticipant!.Health = 0;
        _rig.Step(3);
        if (battles == 2)
        {
            _rig.WinsBattle();
            _rig.IsAmbushedBy("enemy_crab").EntersBattle();
        }

        _rig.Jump(TimeSpan.FromHours(1));
        _rig.PlayUntil(() => Character.EquippedPet!.Alive);
        _rig.WinsBattle();

        var pet = _rig.Get<GameObjectLookupService>().GetPet();
        Assert.True(pet is { ActiveInHierarchy: true });
        Assert.InRange(Vector3.Distance(pet.Transform.Position, _rig.Castaway().Transform.Position), 0, 5);
    }

    [Fact]
    public void APetWithoutActionsWatchesAndFollowsAgainAfterwards()
    {
        _rig.KeepsThePeace().Start().EntersStage(Stage);
        Character.EquippedPet!.Definition.CombatActions.Clear();
        var pet = _rig.Get<GameObjectLookupService>().GetPet()!;
        var bonuses = _rig.Record<BlimpMessage>();

        _rig.IsAmbushedBy("enemy_crab").EntersBattle();
        Assert.Equal((null, true, 1), (_rig.Combat().PetParticipant, pet.ActiveInHierarchy, bonuses.Count));
        _rig.WinsBattle();

        Assert.True(pet.RequireComponent<Controller.PetMovementController>().IsActiveAndEnabled);
    }

    [Fact]
    public void ThePlayerDiesOfABlowOnlyWhenItHasLanded()
    {
        EnterAmbush("enemy_crab");
        (Character.Health, Character.AttributeCurrent.Dodge) = (1, -1);
        _rig.Combat().PetParticipant!.IsCurrentlyParticipating = false;
        _rig.PlayUntil(() => !Character.IsAlive);

        _rig.Broker.Pub(Character);
        Assert.False(Character.DeathTriggered);
        WaitsForDefeat();

        Assert.True(_rig.Combat().PlayerParticipant!.ParticipantBehaviour.IsDead);
        Assert.Equal(1, _rig.Models.Get<StageModel>().Deaths);
    }

    [Fact]
    public void ADefeatInAStageForTwoLeadsStraightToItsResult()
    {
        EnterAmbush("enemy_crab");
        _rig.Models.Get<StageModel>().Definition.CoopOnly = true;

        _rig.Combat().PlayerParticipant!.Health = 0;
        _rig.PlayUntil(() => _rig.Get<StateMachine>() is { CurrentState: SceneStates.StageResultState, IsInTransition: false });

        Assert.Equal((true, false), (_rig.Combat().BattleEnded, _rig.Get<UiService>().IsLoaded(ScreenType.GameOver)));
    }

    [Fact]
    public void WhoFallsOutsideABattleInAStageForTwoCanOnlyEndTheJourney()
    {
        _rig.KeepsThePeace().Start().EntersStage(Stage);
        var stage = _rig.Models.Get<StageModel>().Definition;
        (stage.CoopOnly, stage.ReviveEnabled) = (true, false);

        _rig.Get<CharacterService>().ReceiveDamage(Character.Health);
        _rig.SeesNo(InAStage.Revive);
        _rig.Taps(InAStage.EndJourney);
        _rig.Sees(OnTheMap.Water);

        Assert.True(Character.IsAlive);
        _rig.AssertAgreesWithServer();
    }

    [Fact]
    public void TheStartScreenPagesThroughACrowd()
    {
        _rig.KeepsThePeace().Start().EntersStage(Stage).IsAmbushedBy("enemy_crab", "enemy_crab", "enemy_crab", "enemy_boar");
        var page = Element.Widget("BattleStart", "page");
        Assert.Equal("3 / 4", _rig.Sees(page).Text);

        _rig.Taps(Element.Widget("BattleStart", "next_btn"));

        Assert.Equal("4 / 4", _rig.Sees(page).Text);
        _rig.Sees(Element.Widget("BattleStart", "one", "name").Saying("Wild Boar"));
        _rig.SeesNo(Element.Widget("BattleStart", "next_btn"));
    }

    [Fact]
    public void APerkThatFiresDuringAnothersBannerGetsNone()
    {
        _rig.KeepsThePeace().Start().EntersStage(Stage);
        var banner = _rig.Get<UiService>().GetLoadedBaseView<SpriteLayerView>(ScreenType.SpriteLayer)!.PerkFeedback;

        _rig.Broker.Pub(new PerkTriggeredEvent(BalancingModel.PerkType.InverseDamage));
        _rig.Step(120);
        _rig.Broker.Pub(new PerkTriggeredEvent(BalancingModel.PerkType.AvoidHazard));

        Assert.Equal(("Turnabout", 1), (banner.PerkName.Value, banner.CanvasGroup.Alpha));
        _rig.PlayUntil(() => !banner.GameObject.ActiveSelf, maxFrames: 150);
    }

    [Fact]
    public void AnActionThatNeverReportsItsEndIsEndedForIt()
    {
        EnterAmbush("enemy_crab");
        _rig.Combat().AliveEnemies[0].ParticipantBehaviour.RequireComponent<Animator>().IsEnabled = false;

        _rig.PlayUntil(() => _rig.Combat().CurrentAction is not null);
        _rig.PlayUntil(() => _rig.Combat().CurrentAction is null, maxFrames: 13 * 60);

        Assert.Contains("has not finished Slam", Assert.Single(_rig.TakeErrors()));
    }

    private BattleHudView Hud => _rig.Get<UiService>().GetLoadedBaseView<BattleHudView>(ScreenType.BattleHud)!;

    private void EnterAmbush(params string[] enemies) =>
        _rig.KeepsThePeace().Start().EntersStage(Stage).IsAmbushedBy(enemies).EntersBattle();

    private CombatActionSlot EnterAmbushWith(string action, params string[] enemies)
    {
        _rig.KeepsThePeace().Start().EntersStage(Stage);
        Character.Equipment[0].ItemDefinition.CombatActions.Add(_rig.Get<BalancingService>().GetCombatActionDefinition(action));
        return _rig.IsAmbushedBy(enemies).EntersBattle().ActionSlots().Single(slot => slot.ViewModel.Definition.Type == action);
    }

    private void WaitsForDefeat() =>
        _rig.PlayUntil(() => _rig.Get<UiService>().IsVisible(ScreenType.GameOver), maxFrames: 60 * 240);

    private void AssertAgreesOnBuffsToo()
    {
        string[] Lasting() =>
            [.. Character.StageBuffs.Where(buff => buff.Value.RemainingStages > 0).Select(buff => buff.Key).Order()];

        string[] reported = Lasting();
        _rig.AssertAgreesWithServer();
        Assert.Equal(reported, Lasting());
    }
}
