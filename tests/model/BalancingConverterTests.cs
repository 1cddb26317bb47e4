/*
 * Checks how the profile sent by the server becomes the balancing model. A small data set is
 * converted as it is, or damaged in one spot first. The tests fall into three groups: references
 * and derived values of a sound profile, faults that must stop the conversion, and flaws that are
 * logged or filled in. The tests change the profile in place, so SmallDataSet.Profile has to
 * return a fresh one on each call.
 */
using ORV.Builder;
using ORV.Combat;
using static ORV.Models.BalancingModel;

namespace ORV.Tests.Model;

public class BalancingConverterTests
{
    /// <summary>
    /// The key is part of the expected message and the value is the damage that must cause it. The
    /// entry for May adds a login table a second time: a repeated month is an error, unlike a
    /// repeated building, which replaces the earlier one.
    /// </summary>
    private static readonly Dictionary<string, Action<Proto.BalancingProfile>> Faults = new()
    {
        ["The Item was not found in the balancing data: iron"] = profile => profile.recipes[0].ingredients[0].item = "iron",
        ["The CombatAction was not found in the balancing data: bite"] = profile => profile.enemies[0].death_action = "bite",
        ["No PerkDefinition found in balancing for: LUCK"] = profile => profile.pets[0].chances[0].perk_type = "LUCK",
        ["A HazardDefinition has no type"] = profile => profile.hazards[0].type = null,
        ["category"] = profile => profile.stances[0].category = Proto.StanceDefinition.Category.COUNTER,
        ["CombatTarget has no mapping: 0"] = profile => profile.combat_actions[0].target = 0,
        ["value invalid for month"] = profile => profile.daily_logins[0].type = 0,
        ["May"] = profile => profile.daily_logins.Add(profile.daily_logins[0]),
        ["noon"] = profile => profile.freeDailyWaterTimes = "08:00,noon",
        ["has no upgrade cost"] = profile => profile.pet_rank_upgrade_cost = "10",
    };

    /// <summary>
    /// Only the texts are handed to xUnit, which can show each as a case of its own; the test looks
    /// up the action by its text.
    /// </summary>
    public static TheoryData<string> FaultTexts => [.. Faults.Keys];

    [Fact]
    public void DefinitionsPointAtTheObjectsOfTheTables()
    {
        var model = SmallDataSet.Model();

        // Same compares references, so an equal copy would fail. Whoever changes a definition in
        // the table thereby changes it for everything that points to it.
        Assert.Same(model.Items["wood"], model.Recipes["axe_recipe"].Ingredients[0].ItemDefinition);
        Assert.Same(model.Items["wood"], model.Buildings["building_t2_rain_barrel"].Levels[2].Materials[0].ItemDefinition);
        Assert.Same(model.Items["wood"], model.Freemiums["ITEM_REPAIR"].ItemDefinition);
        Assert.Same(model.Currencies["shells"], model.Items["purse"].CurrencyRewards[0].Currency);
        Assert.Same(model.CombatActions["smash"], model.Items["axe"].CombatActions[0].ChargeCombatAction);
        Assert.Same(model.CombatActions["wind_up"], model.Enemies["crab"].CombatStateActions[CombatStateActionType.Entry]);
    }

    [Fact]
    public void DerivedValuesAreWorkedOut()
    {
        var model = SmallDataSet.Model();
        var dog = model.PetDefinitions["dog"];

        // The profile holds these times as one text with commas, which the conversion splits.
        Assert.Equal(["08:00", "12:30", "20:00"], model.FreeDailyWaterTimestamps);
        Assert.Equal([5, 3], model.DailyLoginRewards["May"].DailyRewards.Select(reward => reward.Count));
        Assert.Equal([5, 50], model.Quests["ACHIEVEMENT_KILL_ENEMIES"].Levels.Select(level => level.goal));
        Assert.Equal((30, ItemRarity.Legendary), (dog.ShardUnlockAmount, dog.Rarity));
        // Rank 1 is present although it has no action, so a lookup by rank finds an empty list and
        // not a missing key.
        Assert.Equal([(1, 0), (2, 1)], dog.CombatActions.Select(rank => (rank.Key, rank.Value.Count)));
        Assert.Equal(PerkType.ExtraShells, dog.GetPerkChances(2).Single().Definition.Perk);
        // The comparison also fixes the order of the loot, not only its content.
        Assert.Equal(
            ["pearl", "purse", "wood"],
            model.MysteryChestFamilies["wooden"].Chests.Single().PossibleLoot.Select(item => item.ItemDefinition.Type));
    }

    [Fact]
    public void ARepeatedKeyReplacesInPlaceAndShiftsNobodysMaterials()
    {
        var profile = SmallDataSet.Profile();
        // Put in front of the profile's own bench, this one comes first and is then replaced. The
        // key keeps its place at the front, but the maximum level is 0 from the later entry and
        // not 9. The rain barrel must still find its wood at index 0, though the profile now has
        // one building more than the result.
        profile.buildings.Insert(0, new() { type = "bench", max_level = 9, levels = { new() { level = 1 } } });

        var buildings = BalancingConverter.Convert(profile).Buildings;

        Assert.Equal(["bench", "building_t2_rain_barrel"], buildings.Keys);
        Assert.Equal(0, buildings["bench"].MaxLevel);
        Assert.Equal(0, buildings["building_t2_rain_barrel"].Levels[2].FindMaterialIndex("wood"));
    }

    [Theory]
    [MemberData(nameof(FaultTexts))]
    public void AFaultInTheProfileIsNamed(string text)
    {
        var profile = SmallDataSet.Profile();
        Faults[text](profile);

        // ThrowsAny accepts any type of exception, so the text in the message is what tells the
        // faults apart.
        Assert.Contains(text, Assert.ThrowsAny<Exception>(() => BalancingConverter.Convert(profile)).Message);
    }

    [Fact]
    public void SmallFlawsAreLoggedAndWorkedAround()
    {
        // Opened before the conversion, so that the errors logged on the way are caught.
        using var log = new LogLines();
        var profile = SmallDataSet.Profile();
        profile.combat_actions[1].charge_target = "nothing";
        profile.perks.Add(new() { type = "extra_repair", arithmetic = Proto.PerkDefinition.Arithmetic.NONE });
        profile.traders[0].slot_unlock_costs = "1, 2,x,3";
        profile.freeDailyWaterTimes = "";
        profile.role_definitions.Clear();

        var model = BalancingConverter.Convert(profile);

        // Five things were changed above but three errors are expected, so not every gap counts as
        // an error.
        Assert.Equal(3, log.Errors.Count);
        Assert.Null(model.CombatActions["wind_up"].ChargeCombatAction);
        // The unknown perk keeps its entry under its key and only its type becomes None, so a
        // lookup by that key still works.
        Assert.Equal(PerkType.None, model.Perks["extra_repair"].Perk);
        // The unreadable x is left out and the others keep their order; the blank before the 2
        // does no harm.
        Assert.Equal([1, 2, 3], model.Traders["shell_trader"].SlotCosts);
        Assert.Empty(model.FreeDailyWaterTimestamps);
        // Without any roles in the profile, the model still offers one with the default action.
        Assert.Equal(["Default"], model.RoleDefinitions["RoleDummy"].CombatActions);
    }

    [Fact]
    public void EveryWireConstantHasACounterpartOfItsOwn()
    {
        // Fails if two wire constants end at the same counterpart, and also if one has no mapping,
        // since the conversion then throws. A constant added to one of these enums is covered
        // without a change here.
        AssertDistinct<Proto.ItemDefinition.Category>(value => value.ToModel());
        AssertDistinct<Proto.BuildingDefinition.Category>(value => value.ToModel());
        AssertDistinct<Proto.EnemyDefinition.GroupAiRole>(value => value.ToModel());
        AssertDistinct<Proto.Target>(value => value.ToModel());
        AssertDistinct<Proto.CombatEffect.Type>(value => value.ToModel());
        AssertDistinct<Proto.PerkDefinition.Arithmetic>(value => value.ToModel());
        AssertDistinct<Proto.Message.Type>(value => value.ToModel());
        AssertDistinct<Proto.FarmingEvent.Trigger>(value => value.ToModel());
        AssertDistinct<Proto.Objective.Type>(value => StageModelBuilder.GetObjectiveType(value));
        // Distinct results could still be swapped among themselves, so two pairs are checked by
        // value.
        Assert.Equal(CombatTarget.Self, Proto.Target.SELF.ToModel());
        Assert.Equal(CombatStance.ExhaustedXL, Proto.StanceDefinition.Category.EXHAUSTED_XL.ToModel());

        static void AssertDistinct<TWire>(Func<TWire, Enum> map)
            where TWire : struct, Enum => Assert.Distinct(Enum.GetValues<TWire>().Select(map));
    }
}
