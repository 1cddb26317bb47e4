/*
 * Tests how the player's two companions, the pet and the coop partner, fare in a battle and after
 * it: falling, waking up, injuries, poison and staying out of the fight. A test enters a stage,
 * starts an ambush, forces a situation by writing to the models, and lets frames run until the
 * game has reacted. The checks compare what belongs to the battle, such as PetParticipant, with
 * what outlasts it, such as the equipped pet and the stable. A partner has to be brought before
 * the ambush, and participants can be read only once the battle has been entered.
 */
using ORV.Pooling;

namespace ORV.Tests.Battle;

/// <summary>Pets and partners in battles, and what becomes of them there.</summary>
public sealed class CompanyTests : BattleTest
{
    [Fact]
    public void APetThatWakesUpAfterTheVictoryFightsInTheNextBattle()
    {
        EnterAmbush("enemy_crab");
        // This empties the participant in the battle. The wait that follows is for the equipped
        // pet itself to count as dead, so that the revival below starts from a death that has been
        // carried over.
        Rig.Combat().PetParticipant!.Health = 0;
        Rig.PlayUntil(() => Character.EquippedPet is { Alive: false });
        Rig.Combat().AliveEnemies[0].Health = 1;
        Assert.True(Rig.Fights());

        // The default timestamp makes the revival due at once. The pet must wake before
        // LeavesVictory, as the case in question is a revival between the victory and the next
        // battle.
        Character.EquippedPet!.ReviveTimestamp = default;
        Rig.PlayUntil(() => Character.EquippedPet is { Alive: true });
        Rig.LeavesVictory();
        Rig.IsAmbushedBy("enemy_crab").EntersBattle();

        Assert.NotNull(Rig.Combat().PetParticipant);
    }

    [Fact]
    public void ThePartnerActsAsChosenOnTheStartScreenAndWhenFallingLeavesADeadButtonInItsPlace()
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage);
        Rig.Line.Replace("/encounter/coopDied", _ => Line.Envelope(new() { server_time = Rig.Now.ToUnixTimeSeconds() }));
        Samples.Ambush.BringPartner(Rig.Container, "FirstAid", "Thrust");
        var partner = Rig.Models.Get<StageModel>().CoopPartnerModel!;
        // The copy makes the actions FirstAid, Thrust, FirstAid, yet the start screen may offer
        // only two slots. Numbers count from zero, so Number(2) must be missing and Number(1) is
        // Thrust.
        partner.CombatActions.Add(partner.CombatActions[0].Copy());
        Rig.Settle().IsAmbushedBy("enemy_sentinel");

        Rig.SeesNo(Element.Widget("BattleStart", "partner", "CombatActionComponentSlot(Clone)").Number(2));
        Rig.Taps(Element.Widget("BattleStart", "partner", "CombatActionComponentSlot(Clone)").Number(1));
        Rig.EntersBattle();
        var slot = Assert.Single(Rig.ActionSlots(), slot => slot.ViewModel.IsCoopAction);
        Rig.PlayUntil(() => slot.ViewModel.IsActive && Rig.Combat().Pending.Count == 0);
        Rig.Step(2);
        // Recording begins just before the click, so an earlier action of the partner cannot pass
        // for the one ordered here.
        var started = Rig.Record<CombatActionStarted>();
        Rig.Clicks(slot);
        Rig.PlayUntil(() => started.Exists(start => start.Action.Actor == Rig.Combat().CoopParticipant));
        // The place is noted before the fall: afterwards the slot must still be enabled there,
        // with only its button gone dead.
        var place = slot.Transform.Position;
        Rig.Combat().CoopParticipant!.Health = 0;
        Rig.PlayUntil(() => !slot.Button.Interactable);
        Rig.Step(2);
        Assert.Equal((true, place), (slot.IsActiveAndEnabled, slot.Transform.Position));

        Assert.Contains(started, start => start.Action.Definition.Type == "Thrust");
        Assert.Single(Rig.Settle().Line.Paths, "/encounter/coopDied");
    }

    [Fact]
    public void APetThatFallsIsDeadForTheServerToo()
    {
        EnterAmbush("enemy_crab");

        Rig.Combat().PetParticipant!.Health = 0;
        Rig.Step(3);
        // Unlike the partner's button, those of a fallen pet disappear altogether.
        Assert.DoesNotContain(Rig.ActionSlots(), slot => slot.ViewModel.IsPetAction);
        Rig.WinsBattle();

        Assert.DoesNotContain(Rig.Models.Get<PetStableModel>().Pets, pet => pet.Type == "pet_piglet" && pet.Alive);
        AssertAgreesOnBuffsToo();
    }

    [Fact]
    public void APetLeavesItsInjuriesInTheArena()
    {
        EnterAmbush("enemy_crab");
        var pet = Rig.Combat().PetParticipant!.Model;
        float pace = pet.AttributeCurrent.WalkingSpeed;

        Rig.Get<BuffService>().ObtainBuff(pet, Rig.Get<BalancingService>().GetBuffDefinition("buff_injury_Sprain"));
        // The slower pace proves that the sprain took hold. Without this, the empty StageBuffs at
        // the end would prove nothing.
        Assert.True(pet.AttributeCurrent.WalkingSpeed < pace);
        Rig.WinsBattle();

        Assert.Empty(pet.StageBuffs);
        Assert.Equal(pace, pet.AttributeCurrent.WalkingSpeed, tolerance: 0.001f);
    }

    /// <summary>Nobody falls outside the arena: the partner would only stand there, and miss the next battle.</summary>
    [Fact]
    public void APartnersPoisonEndsWithTheBattle()
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage);
        Samples.Ambush.BringPartner(Rig.Container, "FirstAid");
        var partner = Rig.Models.Get<StageModel>().CoopPartnerModel!;
        Rig.Settle().IsAmbushedBy("enemy_crab").EntersBattle();

        Rig.Combat().AliveEnemies[0].Health = 0;
        // The last enemy has no health left when the poison is given, so the partner carries it
        // into the end of the battle.
        Rig.Get<BuffService>().ObtainBuff(partner, Rig.Get<BalancingService>().GetBuffDefinition("buff_combat_Poison"));
        Rig.WinsBattle();

        Assert.Empty(partner.CombatBuffs);
    }

    /// <summary>In the battle in which it fell, or in the next.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void APetThatComesToDuringABattleIsAtHerSideAfterwards(int battles)
    {
        EnterAmbush("enemy_crab");
        Rig.Combat().PetParticipant!.Health = 0;
        Rig.Step(3);
        // With 2 the pet stays down through a victory and wakes in a battle that began without it.
        // With 1 it wakes in the battle in which it fell.
        if (battles == 2)
        {
            Rig.WinsBattle();
            Rig.IsAmbushedBy("enemy_crab").EntersBattle();
        }

        Rig.Jump(TimeSpan.FromHours(1));
        Rig.PlayUntil(() => Character.EquippedPet!.Alive);
        Rig.WinsBattle();

        var pet = Rig.Get<GameObjectLookupService>().GetPet();
        Assert.True(pet is { ActiveInHierarchy: true });
        Assert.InRange(Vector3.Distance(pet.Transform.Position, Rig.Castaway().Transform.Position), 0, 5);
    }

    [Fact]
    public void APetWithoutActionsWatchesAndFollowsAgainAfterwards()
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage);
        // Emptied before the ambush, so that the battle finds a pet with nothing to do: it gets no
        // participant, but its object stays active.
        Character.EquippedPet!.Definition.CombatActions.Clear();
        var pet = Rig.Get<GameObjectLookupService>().GetPet()!;
        var bonuses = Rig.Record<BlimpMessage>();

        Rig.IsAmbushedBy("enemy_crab").EntersBattle();
        Assert.Equal((null, true, 1), (Rig.Combat().PetParticipant, pet.ActiveInHierarchy, bonuses.Count));
        Rig.WinsBattle();

        Assert.True(pet.RequireComponent<Controller.PetMovementController>().IsActiveAndEnabled);
    }
}
