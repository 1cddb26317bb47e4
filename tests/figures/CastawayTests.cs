/*
 * Changes the equipment, pet and animation state of a player in a small clearing and checks what
 * her figure shows. Equipment is changed in the character's model first and then announced through
 * the broker, which the figure listens to. Body parts are rebuilt over some frames, so tests let
 * time pass before looking at them, while a weapon is swapped at once. Animation requests go
 * through the controller, which passes them to the animators of the body parts.
 */
using ORV.Combat;
using ORV.Controller;
using ORV.Objectives.Events;

namespace ORV.Tests.Figures;

/// <summary>The player's figure follows the equipment, the pet and every request for an animation.</summary>
public sealed class CastawayTests : IDisposable
{
    private readonly Clearing _clearing = new();
    private readonly CharacterCustomizationController _figure;

    public CastawayTests() => _figure = _clearing.Player.RequireComponent<CharacterCustomizationController>();

    /// <summary>
    /// Body parts are skinned, so the first renderer that is not must be the weapon. It is searched
    /// anew on each read and is null when nothing is held.
    /// </summary>
    private MeshRenderer? Weapon => _figure.GetComponentsInChildren<ModelRenderer>().Find(held => held is not SkinnedRenderer);

    public void Dispose() => _clearing.Dispose();

    [Fact]
    public void OnlyWhatHasChangedIsRebuiltAndTwoChangesInAFrameBothShow()
    {
        // A copy of the list, because the rebuild puts new animators in place of some of these.
        var before = _figure.BodyPartAnimators.ToList();

        Wear("item_HEAD_Bandana", instead: "item_HEAD_WolfHood");
        Wear("item_FEET_Sandals", instead: null);
        int builds = 0;
        _figure.SetModelBuildCompleteCallback(_ => builds++);
        // Nothing may be built yet: both changes are still waiting, and the single build counted
        // below has to cover the two of them.
        Assert.Equal(0, builds);
        _clearing.Pass(0.5f);

        Assert.Equal(1, builds);
        // Only the second and fifth parts, hair and boots, are replaced. The others must be the
        // same objects as before.
        Assert.Equal([true, false, true, true, false], before.Select(part => part.Exists()));
        var shown = _figure.GetComponentsInChildren<SkinnedRenderer>().ConvertAll(part => part.Model!.Name);
        Assert.Equal(5, shown.Count);
        Assert.Contains(shown, name => name.EndsWith("hair_WolfHood"));
        // With the sandals off, the feet fall back to the character's own boots part rather than
        // staying empty.
        Assert.Contains(shown, name => name.EndsWith($"boots_{_clearing.Character.BodyParts[BodyPartType.Boots]}"));
    }

    [Fact]
    public void RequestsDuringARebuildWaitAndOnlyTheLastTriggerFires()
    {
        Wear("item_HEAD_Bandana", instead: "item_HEAD_StrawHat");

        // These requests come while the new head is still being built. Of the triggers the later
        // one wins, so Win replaces Die, and each flag ends at its last value.
        _figure.SetTrigger(CharacterAnimationStates.Die);
        _figure.SetBool(CharacterAnimationStates.SleepingState, true);
        _figure.SetBool(CharacterAnimationStates.SleepingState, false);
        _figure.SetBool(CharacterAnimationStates.Starving, true);
        _figure.SetTrigger(CharacterAnimationStates.Win);
        _clearing.Pass(0.25f);

        Assert.All(_figure.BodyPartAnimators, part =>
        {
            Assert.Equal("Combat_Win", part!.GetCurrentState()!.Name);
            Assert.True(part.GetBool(CharacterAnimationStates.Starving));
            Assert.False(part.GetBool(CharacterAnimationStates.SleepingState));
        });
    }

    [Fact]
    public void TheBowChangesHandsForABattleAndGoesWhenItIsTakenOff()
    {
        Assert.Equal("FloatingBone_2_LHand", Weapon!.Transform.Parent!.Name);
        // No time passes between these calls and the checks, so the weapon has to change hands
        // immediately.
        _figure.EnterCombatStance();
        Assert.Equal("FloatingBone_1_RHand", Weapon.Transform.Parent!.Name);
        _figure.ExitCombatStance();
        Assert.Equal("FloatingBone_2_LHand", Weapon.Transform.Parent!.Name);

        Wear("item_HANDS_BambooBow", instead: null);

        Assert.Null(Weapon);
    }

    [Fact]
    public void AWeaponThatIsPutOnAtWorkIsSeenOnlyWhenTheToolHasGone()
    {
        // Work without a visible tool still counts as work and keeps the hands free.
        _figure.TakeTool(null);
        Wear("item_HANDS_BambooBow", instead: "item_HANDS_Club");
        // Long enough for a late weapon to turn up, so that its absence means it is being held
        // back.
        _clearing.Pass(0.5f);
        Assert.Null(Weapon);

        _figure.PutToolAway();
        Assert.NotNull(Weapon);
    }

    [Fact]
    public void ARareWeaponGleamsAndACommonOneDoesNot()
    {
        // The gleam moves this value over time, so the test waits up to 900 frames to catch it
        // strictly between 0.2 and 0.8. On the club it must stay at 0.
        _clearing.Rig.PlayUntil(() => Weapon!.OwnMaterial.GetFloat("_DissolveAmount") is > 0.2f and < 0.8f, maxFrames: 900);

        Wear("item_HANDS_BambooBow", instead: "item_HANDS_Club");
        _clearing.Pass(2);

        Assert.Equal(0, Weapon!.OwnMaterial.GetFloat("_DissolveAmount"));
    }

    [Fact]
    public void ASleeperSleepsOnAfterABattleAndReportsOnlyWhenUpAgain()
    {
        _figure.SetSleepingState(true);
        // Switching the figure off and on is what a battle does to it here, and sleep has to
        // survive that.
        _figure.GameObject.SetActive(false);
        _figure.GameObject.SetActive(true);
        _clearing.Rig.Step(2);
        Assert.Equal("Sleep", _figure.BodyPartAnimators[0]!.GetCurrentState()!.Name);

        List<int> ended = [];
        // The callback receives the id of the state that has ended. Waking takes between one and
        // two seconds, so the list is still empty after the first.
        _figure.SetBool(CharacterAnimationStates.SleepingState, false, ended.Add);
        _clearing.Pass(1);
        Assert.Empty(ended);
        _clearing.Pass(1);
        Assert.Equal([CharacterAnimationStates.WakeUp], ended);
    }

    /// <summary>A click on her portrait has her parry or dodge, where she stands in the stage.</summary>
    [Theory]
    [InlineData("Combat_Block")]
    [InlineData("Combat_Dodge")]
    public void WhoeverIsSentOffFromAPoseRunsAtOnce(string pose)
    {
        _figure.SetTrigger(Animator.IdOf(pose));
        _clearing.Pass(0.1f);
        Assert.Equal(pose, _figure.BodyPartAnimators[0]!.GetCurrentState()?.Name);

        _figure.SetFloat(CharacterAnimationStates.SpeedFloat, 4);
        // The run has to start within 0.15 seconds, cutting the pose short instead of waiting for
        // it to end.
        _clearing.Pass(0.15f);

        Assert.Equal("Move", _figure.BodyPartAnimators[0]!.GetCurrentState()?.Name);
    }

    [Fact]
    public void ThePetIsKeptUntilItRanksUpOrDiesAndNeverChangedInABattle()
    {
        var (pet, first) = (_clearing.Character.EquippedPet!, _figure.GetPet());
        // Publishing the stable without a change must keep the very same pet object.
        PublishStable();
        Assert.Same(first, _figure.GetPet());

        pet.Rank++;
        PublishStable();
        Assert.False(first.Exists());
        // The lookup service must follow to the new pet, or others would go on using the destroyed
        // one.
        Assert.Same(_figure.GetPet()!.GameObject, _clearing.Rig.Get<GameObjectLookupService>().GetPet());

        // Revival lies an hour ahead, so the pet stays dead for the rest of the test.
        pet.ReviveTimestamp = _clearing.Rig.Now.UtcDateTime.AddHours(1);
        (pet.Alive, _clearing.Rig.Models.Get<CombatModel>().InProgress) = (false, true);
        PublishStable();
        Assert.NotNull(_figure.GetPet());
        // Ending the battle removes nothing by itself; the dead pet goes with the next
        // publication.
        _clearing.Rig.Models.Get<CombatModel>().InProgress = false;
        PublishStable();
        Assert.Null(_figure.GetPet());
    }

    [Fact]
    public void AFigureThatIsDestroyedInTheMiddleOfABuildLeavesNothingBehind()
    {
        // Counted before the twin exists, so that equality at the end proves that it has
        // unsubscribed.
        int listeners = _clearing.Rig.Broker.GetSubscriptionCount(typeof(ItemEquipEvent));
        var twin = _clearing.Put("player", Vector3.Right);
        Wear("item_HEAD_Bandana", instead: "item_HEAD_ChitinHelm");
        // Player and twin both react to this, so a heal effect belonging to the twin must vanish
        // with it and leave just the player's.
        _clearing.Rig.Broker.Pub(new HealFeedbackEvent());

        twin.DestroyNow();
        _clearing.Pass(0.6f);

        Assert.Equal(listeners, _clearing.Rig.Broker.GetSubscriptionCount(typeof(ItemEquipEvent)));
        Assert.Single(_clearing.Rig.World.Scenes.FindComponents<Transform>(), thing => thing.Name == "Heal(Clone)");
    }

    private void PublishStable()
    {
        _clearing.Rig.Broker.Pub(_clearing.Rig.Models.Get<PetStableModel>());
        _clearing.Rig.Step(3);
    }

    /// <summary>
    /// Swaps or takes off one worn item. The model is changed before the event goes out, so
    /// listeners find the new state. Single throws unless exactly one item of that type is worn. A
    /// swap publishes the equip event alone, without an unequip event for the old item.
    /// </summary>
    private void Wear(string worn, string? instead)
    {
        var old = _clearing.Character.Equipment.Single(item => item.ItemDefinition.Type == worn);
        _clearing.Character.Equipment.Remove(old);
        if (instead is null)
        {
            _clearing.Rig.Broker.Pub(new ItemUnequipEvent(old));
            return;
        }

        var fresh = new InventoryItemModel { ItemDefinition = _clearing.Rig.Get<BalancingService>().GetItemDefinition(instead) };
        _clearing.Character.Equipment.Add(fresh);
        _clearing.Rig.Broker.Pub(new ItemEquipEvent(fresh));
    }
}
