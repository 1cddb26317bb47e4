/*
 * Drives the character, buff and attribute services on a rig and checks what they leave in the
 * models, and often whether the server agrees. The usual path is to log in or start, to shape the
 * account by cheats or buffs, to act once or twice, and then to compare. The properties of the
 * base class look models and services up anew at each access, so Me after a Reload is the model
 * that then holds the server's answer, while an item or buff kept in a variable is still the old
 * object. The test runner makes a new instance for each test, hence no state passes from one to
 * another.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Characters;

/// <summary>Equipment, death, buffs and free uses, where a player's order of doing things could break them.</summary>
public sealed class CharacterRuleTests : CharacterTest
{
    [Fact]
    public void ASecondWeaponSendsTheFirstToTheBackpack()
    {
        // The list of paths is compared as a whole below, so the requests of the login must be
        // dropped first.
        Rig.LogIn().Line.Forget();

        Characters.EquipItem(InBackpack("item_HANDS_StoneSpear"), Backpack, withSound: true);

        // Both order and number count: the spear may only be used after the bow has been taken
        // off.
        Assert.Equal(["/inventory/unequip", "/inventory/use"], Rig.Settle().Line.Paths);
        // The lookup throws if the bow is not in the backpack, so it also proves that the bow
        // arrived there.
        Assert.False(Characters.IsItemEquipped(InBackpack("item_HANDS_BambooBow")));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void BetterClothesCostNoHealth()
    {
        Rig.LogIn().Cheat("item_add", ("itemDefinition", "item_TORSO_EmberMail"), ("amount", 1));
        int healthBefore = Me.AttributeCurrent.MaxHitpoints;
        // Full health is the precondition: only then would a swap that fills her up to the new
        // maximum show as a change.
        Assert.Equal(healthBefore, Me.Health);

        Characters.EquipItem(InBackpack("item_TORSO_EmberMail"), Backpack, withSound: false);

        Assert.True(Me.AttributeCurrent.MaxHitpoints > healthBefore);
        Assert.Equal(healthBefore, Me.Health);
        // The first comparison covers the client's own sum, this one the figure that the server
        // has kept.
        Reload();
        Assert.Equal(healthBefore, Me.Health);
    }

    /// <summary>The server used to heal her before it took the burn away, up to the maximum that this had left.</summary>
    [Fact]
    public void ABurnThatWasTreatedLeavesNoWound()
    {
        Rig.LogIn().Cheat("item_add", ("itemDefinition", "item_CONSUMABLE_Salve"), ("amount", 1));
        Buffs.ObtainBuff(Me, Balancing.Buffs["buff_injury_Burn"]);

        // The buff is fetched by its key, which fails at once if the burn was not obtained.
        Buffs.RemoveBuffWithItem(Me, Me.StageBuffs["buff_injury_Burn"], Backpack);
        Reload();

        // Healing up to the maximum that the burn had lowered would leave her below the restored
        // one.
        Assert.Equal(Me.AttributeCurrent.MaxHitpoints, Me.Health);
    }

    [Fact]
    public void AnItemFromBeforeAPayloadComesOffOnceOnly()
    {
        Rig.LogIn();
        // Reloading brings new equipment objects, so this one is no longer the object in the list
        // although it stands for the same item.
        var stale = Me.Equipment[0];
        Reload();
        // Worked out before the first call as the present modifier less the item's share. If the
        // second call took the item off again, that share would be missing twice.
        var expected = Me.AttributeModifier.Diff(Rig.Get<AttributeService>().GetItemModifier(stale));

        Characters.UnequipItem(stale, Backpack, withSound: false);
        Characters.UnequipItem(stale, Backpack, withSound: false);

        AssertSame(expected, Me.AttributeModifier);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void AMaterialIsNotWorn()
    {
        Rig.LogIn();

        Characters.EquipItem(InBackpack("item_MATERIAL_Stone"), Backpack, withSound: false);

        // The refusal is logged and not thrown, and exactly one error may come of it.
        Assert.Contains("Can not equip item of category 'Material'", Assert.Single(Rig.TakeErrors()));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void ADeathIsCountedOnceAndRevivalEndsPoisonButNoInjury()
    {
        Rig.KeepsThePeace().Start().EntersStage(9);
        Buffs.ObtainBuff(Me, Balancing.Buffs["buff_combat_Poison"]);
        Buffs.ObtainBuff(Me, Balancing.Buffs["buff_injury_Cut"]);

        // Far more than she has, yet the display must stop at 0. The blow after it hits someone
        // already dead and must not count as a second death.
        Characters.ReceiveDamage(9999);
        Characters.ReceiveDamage(1);
        Rig.Sees(Widget("Hud", "health").Saying($"0/{Me.AttributeCurrent.MaxHitpoints}"));
        Rig.Taps(InAStage.Revive);
        Rig.SeesNo(Widget("GameOver"));

        Assert.Equal(1, Rig.Get<StageService>().GetCurrentStage()!.Deaths);
        Assert.Equal(Me.AttributeCurrent.MaxHitpoints, Me.Health);
        // Poison is kept among the combat buffs and the cut among the stage buffs, and revival
        // empties just the former.
        Assert.Empty(Me.CombatBuffs);
        Assert.Contains("buff_injury_Cut", Me.StageBuffs.Keys);
    }

    [Fact]
    public void APayloadNeitherHealsThroughARunningBuffNorKeepsOneThatTheServerHasDropped()
    {
        Rig.LogIn();
        Buffs.ObtainBuff(Me, Balancing.Buffs["buff_combat_Poison"]);
        List<int> healths = [];
        // Collects the health at each publication, so a wrong value that is soon overwritten is
        // caught as well.
        Rig.Broker.Sub<CharacterModel>(character => healths.Add(character.Health));
        Rig.Line.Edit("/character/load", answer =>
        {
            answer.message_tavrin!.hit_points_current = 50;
            answer.message_tavrin.buffs.Clear();
        });

        Reload();

        Assert.Contains(50, healths);
        // One point above the health in the answer, as a buff that went on healing during the load
        // would make it.
        Assert.DoesNotContain(51, healths);
        Assert.Empty(Me.StageBuffs);
        Assert.False(Me.Hunger.HasFoodBuff);
    }

    [Fact]
    public void WaterThatIsBoughtInAStageHealsNoWounds()
    {
        Rig.KeepsThePeace().Start().EntersStage(3);
        int water = Me.Water;
        // The compound assignment halves the health and yields the new value, so the variable
        // holds what must still be there after the purchase.
        int wounded = Me.Health /= 2;
        int woundedPet = Me.EquippedPet!.Health /= 2;

        Rig.Get<UiService>().Show(ScreenType.WaterPopup);
        Rig.Taps(Widget("WaterPopup", "premium_btn"));

        Rig.Settle();
        Assert.Equal((wounded, woundedPet, water + 30), (Me.Health, Me.EquippedPet.Health, Me.Water));
    }

    [Fact]
    public void AFeverThatEndsTogetherWithAWeaknessRenewsIt()
    {
        Rig.LogIn();
        Buffs.ObtainBuff(Me, Balancing.Buffs["buff_injury_Fever"]);
        Buffs.ObtainBuff(Me, Balancing.Buffs["buff_injury_Weakness"]);
        // Both reach zero together, so a single sweep has to deal with the old weakness and with
        // the one that the fever's end brings.
        foreach (var buff in Me.StageBuffs.Values)
            buff.RemainingStages = 0;

        Buffs.RemoveExpiredStageBuffs();

        // The key must survive: removing the new weakness together with the expired one would
        // leave the list empty.
        Assert.Equal(["buff_injury_Weakness"], Me.StageBuffs.Keys);
    }

    [Fact]
    public void FreeUsesRunOutAndAnUnknownKindHasNone()
    {
        Rig.LogIn();
        // A record with nothing filled in, which the search for a kind has to pass over.
        Me.Freemiums.Add(new CharacterModel.Freemium());

        Characters.IncreaseFreemiumUsedCount("PET_FEED");
        Characters.IncreaseFreemiumUsedCount("UNHEARD_OF");

        Assert.Equal(2, Characters.GetFreemiumUsagesLeft("PET_FEED"));
        Assert.Equal(0, Characters.GetFreemiumUsagesLeft("UNHEARD_OF"));
        // The blank record and one more, so the unknown kind has not been given a record beside
        // that of PET_FEED.
        Assert.Equal(2, Me.Freemiums.Count);
    }

    [Fact]
    public void TheNoticeShowsOnlyWhatIsLeftOfAllChangesAndFadesAway()
    {
        Rig.Start();
        var attributes = Rig.Get<AttributeService>();
        // Changes published from here on are gathered until the end event shows their balance.
        Rig.Broker.Pub(new StartModifierBlimpSessionEvent());
        // Defence goes down by 3 and up by 5, which leaves + 2. Attack goes down and up by 1,
        // which leaves nothing and so no line of its own.
        attributes.RemoveModifier(Me, new Models.Embedded.Modifier { Defense = 3, Attack = 1 }, publishUpdate: true);
        attributes.ApplyModifier(Me, new Models.Embedded.Modifier { Defense = 5, Attack = 1 }, publishUpdate: true);

        Rig.Broker.Pub(new EndModifierBlimpSessionAndShowEvent(new Vector3(Rig.World.ScreenSize / 2, 0)));

        var blimp = Rig.ViewOf<SpriteLayerView>(ScreenType.SpriteLayer).BlimpComponent;
        var line = Assert.Single(blimp.GetComponentsInChildren<ModifierAttributeSlot>());
        Assert.Equal(("Defence", "+ 2"), (line.AttributeName.Value, line.AttributeValue.Value));
        // The line is still fully visible after 30 steps and gone after 130.
        Rig.Step(30);
        Assert.Equal(1, line.RequireComponent<CanvasGroup>().Alpha);
        Rig.Step(100);
        Assert.Equal(0, line.RequireComponent<CanvasGroup>().Alpha);
    }
}
