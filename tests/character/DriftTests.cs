/*
 * Plays a long random series of happenings against the services and checks after each that the
 * attributes kept step by step equal a sum made from scratch. A seed fixes the dice, With and Pick
 * choose what a happening acts on, and a happening with nothing to act on does nothing. Fights
 * check the sum after each enemy too, and loading the character compares the running modifier with
 * the server's. The dice are shared by all choices, so one more or one fewer throw changes the
 * rest of the story for a given seed.
 */
using ORV.Rules;

namespace ORV.Tests.Characters;

/// <summary>Whatever befalls the player, the attributes are the sum of their sources, and the server's.</summary>
public sealed class DriftTests : CharacterTest
{
    /// <summary>
    /// The stage must be known to the server, as the fights both load and start it by this number.
    /// </summary>
    private const int StageId = 9;
    /// <summary>
    /// The least number of steps. The series goes on beyond it until an item has broken.
    /// </summary>
    private const int Steps = 300;

    private Random _dice = new(0);

    /// <summary>DRIFT_SEEDS asks for more of them.</summary>
    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.TryParse(Environment.GetEnvironmentVariable("DRIFT_SEEDS"), out int count) ? count : 3)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void AttributesNeverDrift(int seed)
    {
        // Replaces the dice of the field, so that a failing seed can be played again with the same
        // throws.
        _dice = new Random(seed);
        Rig.LogIn();
        Supply();
        // Those that stand here twice are twice as likely: waiting has 2 chances in 20, eating has
        // 1.
        Action[] happenings =
        [
            Equip, Equip, Unequip, Eat, GetInjured, GetPoisoned, Cure, SwapPet, FeedPet, LosePet, RevivePet, RankUpPet,
            LearnSkill, Wait, Wait, FightAndLeave, FightAndDie, HearOfTheStable, HearOfTheCharacter, HearOfTheCharacter,
        ];

        List<string> story = [];
        bool hasBroken = false;
        // Noted by subscription, because an item may break in the midst of a fight, between two
        // looks at the equipment.
        Rig.Broker.Sub<InventoryItemModel>(item => hasBroken |= item.IsBroken());
        for (int step = 0; step < Steps || !hasBroken; step++)
        {
            var happening = Pick(happenings)!;
            story.Add(happening.Method.Name);
            happening();
            // Windows that a happening opened are closed, so that they do not stand in the way of
            // the next one.
            Rig.Settle().Get<UiService>().HideAll(except: ScreenType.None);
            // The last six names go into the message and tell what led up to a difference.
            AssertSumOfSources(string.Join(' ', story.TakeLast(6)));
        }

        HearOfTheCharacter();
        // Guards the test itself: a series with few level-ups would prove little about the base
        // attributes of the levels.
        Assert.True(Me.Level > 12, "The series is too tame.");
        Rig.AssertAgreesWithServer();
    }

    private void Supply()
    {
        Rig.Cheat("premium_add", ("amount", 5000));
        // Stops 100 short of the next level. With 1000 required and 300 gained it adds 600, so
        // that the fights bring the level-up.
        Rig.Cheat("experience_add", ("amount", Characters.GetNextLevelRequiredExp(Me) - Me.CurrentExperience - 100));
        Rig.Cheat("water_add", ("amount", 500));
        Rig.Cheat("currency_add", ("type", "shards_piglet"), ("amount", 200));
        Rig.Cheat("currency_add", ("type", "shards_monkey"), ("amount", 200));
        Rig.Cheat("building_upgrade", ("type", "building_t1_cage"));
        foreach (string item in (string[])["item_PET_FOOD_Feast", "item_FOOD_Cake", "item_FOOD_JungleStew"])
            Rig.Cheat("item_add", ("itemDefinition", item), ("amount", 5));
    }

    private void AssertSumOfSources(string when)
    {
        var buffs = Buffs.GetBuffs(Me).Select(buff => buff.BuffDef).ToList();
        // Made from equipment, buffs, the equipped pet and skills alone, without the running
        // modifier, which is what makes it an independent check.
        var sum = AttributeRules.Sum(Me.Equipment, buffs, Me.EquippedPet, Balancing.GetSkills(Me.SkillIds));
        AssertSame(Balancing.GetLevel(Me.Level).AttributeBase.Apply(sum), Me.AttributeCurrent, when);
        // A buff that GetBuffs left out would be missing from the sum, so its count is held
        // against both collections.
        Assert.Equal(Me.StageBuffs.Count + Me.CombatBuffs.Count, buffs.Count);
    }

    private void Equip() => With(
        Backpack.Items.Where(item => item.ItemDefinition.IsEquippable), item => Characters.EquipItem(item, Backpack, false));

    private void Unequip() => With(Me.Equipment, item => Characters.UnequipItem(item, Backpack, false));

    private void Eat() => With(
        Backpack.Items.Where(item => item.ItemDefinition.Category == BalancingModel.ItemDefinition.ItemCategory.Food),
        item => Characters.UseItem(item, Backpack));

    /// <summary>
    /// The persistent ones that harm are the injuries. The other buffs that do not persist are
    /// dealt out by GetPoisoned, whether they harm or help.
    /// </summary>
    private void GetInjured() =>
        With(Balancing.Buffs.Values.Where(buff => buff.Persistent && buff.IsDebuff()), buff => Buffs.ObtainBuff(Me, buff));

    private void GetPoisoned() =>
        With(Balancing.Buffs.Values.Where(buff => !buff.Persistent), buff => Buffs.ObtainBuff(Me, buff));

    private void Cure() => With(Me.StageBuffs.Values.Where(buff => buff.BuffDef.IsDebuff()), buff =>
    {
        if (_dice.Next(2) == 0)
            Buffs.RemoveBuffWithItem(Me, buff, Backpack);
        else
            Buffs.RemoveBuffWithPremium(buff);
    });

    private void SwapPet() => With(Pets.GetAllPets(), pet =>
    {
        if (Pets.IsPetEquipped(pet))
            Pets.UnequipPet(pet, notifyBackend: true);
        else
            Pets.EquipPet(pet, notifyBackend: true);
    });

    /// <summary>
    /// The pet is drawn from all she has, so a fallen one or one left in the camp may be offered
    /// food too.
    /// </summary>
    private void FeedPet() => With(
        Backpack.Items.Where(item => item.ItemDefinition.Category == BalancingModel.ItemDefinition.ItemCategory.PetFood),
        food => Pets.FeedPet(Pick(Pets.GetAllPets())!, food, Backpack));

    private void LosePet() => With(Pets.GetAllPets().Where(pet => pet.Alive && Pets.IsPetEquipped(pet)), Pets.KillPet);

    private void RevivePet() => With(Pets.GetAllPets().Where(pet => !pet.Alive), pet => Pets.RevivePet(pet, informBackend: true));

    private void RankUpPet() => With(Pets.GetAllPets().Where(Pets.CanPetRankUp), pet => Pets.UpgradePet(pet.Type));

    private void LearnSkill()
    {
        var skills = Rig.Get<SkillService>();
        With(Balancing.Skills.Keys.Where(id => skills.CanLearnSkill(id) && !skills.HasLearnedSkill(id)), skills.LearnSkill);
    }

    private void Wait()
    {
        // Leaps by 0 to 399 seconds, then lets two seconds pass in frames so that timers can
        // notice.
        Rig.Jump(TimeSpan.FromSeconds(_dice.Next(400)));
        Rig.Rest(TimeSpan.FromSeconds(2));
    }

    private void FightAndLeave()
    {
        Fight();
        Buffs.ProcessBuffsAfterStage();
        Rig.Send(RequestMapping.mapCancel());
    }

    private void FightAndDie()
    {
        Fight();
        // Exactly her remaining health, which brings it to 0 before Die is called.
        Characters.ReceiveDamage(Me.Health);
        Characters.Die();
        Buffs.ProcessBuffsAfterStage();
    }

    /// <summary>A stage as the services see it: buffs age, and each enemy gives experience and wears the equipment.</summary>
    private void Fight()
    {
        // Has to come first, since the stage model read next gives the region and with it the
        // price in water.
        Rig.Send(RequestMapping.mapStage(new() { id = StageId }));
        var stage = Rig.Models.Get<StageModel>();
        Rig.Get<CurrencyService>().PayWithWater(Balancing.GetRegion(stage.Definition.Region).WaterCosts);
        Assert.True(Rig.Send(RequestMapping.mapStart(new() { id = StageId })));
        // Removal comes before the countdown. A buff with one stage left drops to 0 here and still
        // counts in this fight. In the reverse order it would be gone before the first enemy.
        Buffs.RemoveExpiredStageBuffs();
        Buffs.DecreaseStageBuffCounters();
        foreach (var monster in stage.EnemyGroups.SelectMany(group => group.Enemies))
        {
            Rig.Get<PoiService>().KillEnemy(monster, new CombatModel());
            Rig.Settle();
            AssertSumOfSources("in a fight");
        }

        Rig.Get<TraderService>().SellAllExceedingInventoryItems();
    }

    private void HearOfTheStable() => Rig.Send(RequestMapping.petList());

    private void HearOfTheCharacter()
    {
        // Taken before the load. Me is looked up again in the second call, which therefore sums
        // what the server has sent.
        var before = WithoutTimedBuffs();
        Reload();
        AssertSame(WithoutTimedBuffs(), before, "the server's word");

        // Those may run out while the answer is on its way.
        Models.Embedded.Modifier WithoutTimedBuffs() =>
            Me.CombatBuffs.Values.Aggregate(Me.AttributeModifier, (sum, buff) => sum.Diff(buff.BuffDef.Modifier));
    }

    private void With<T>(IEnumerable<T> choices, Action<T> act)
        where T : class
    {
        // The choices are copied into a list before acting, because the action may change the
        // collection they come from, as taking off equipment does.
        if (Pick([.. choices]) is { } chosen)
            act(chosen);
    }

    /// <summary>
    /// Null stands for an empty list. Next(0) yields 0, which would be an index outside it.
    /// </summary>
    private T? Pick<T>(IReadOnlyList<T> choices)
        where T : class => choices.Count == 0 ? null : choices[_dice.Next(choices.Count)];
}
