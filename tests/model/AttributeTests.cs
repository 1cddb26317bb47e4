/*
 * Pins down the arithmetic of modifiers and knowledge, and their translation to and from the wire.
 * Attributes come in two sorts: points such as attack are added, while factors such as walking
 * speed are neutral at 1 and multiply the base. The expected numbers are chosen so that a mix-up
 * of the two gives another result.
 */
using ORV.Builder;
using ORV.Models.Embedded;

namespace ORV.Tests.Model;

public class AttributeTests
{
    [Fact]
    public void FactorsAddAroundOneButMultiplyTheBase()
    {
        // The factors add up as 1 + 0.1 + 0.2 = 1.3, which turns the base of 2 into 2.6. Attack
        // would be 3 - 5 = -2 and stops at 0. Taking the boots away again leaves only the walking
        // speed.
        var boots = new Modifier { WalkingSpeed = 1.1f, Attack = -5 };
        var sum = boots.Add(new Modifier { WalkingSpeed = 1.2f });
        var current = new Modifier { WalkingSpeed = 2, Attack = 3 }.Apply(sum);

        Assert.Equal(1.3f, sum.WalkingSpeed, 4);
        Assert.Equal(2.6f, current.WalkingSpeed, 4);
        Assert.Equal(0, current.Attack);
        Assert.Equal([ModifierType.WalkingSpeed], sum.Diff(boots).GetUsedModifierTypes());
    }

    [Fact]
    public void QualitiesRoundHalvesAwayFromZeroAndBringTheirOwnInventorySize()
    {
        // 7 × 1.5 = 10.5 becomes 11 and 5 × -0.5 = -2.5 becomes -3, where the default rounding of
        // .NET would give 10 and -2. The inventory size ignores the 20 and rounds the 2.5 of the
        // quality to 3.
        var scaled = new Modifier { Attack = 7, Defense = 5, InventorySize = 20 }
            .Apply(new QualityModifier { Attack = 1.5f, Defense = -0.5f, InventorySize = 2.5f });

        Assert.Equal((11, -3, 3), (scaled.Attack, scaled.Defense, scaled.InventorySize));
    }

    [Theory]
    [InlineData(1.002f, true)]
    [InlineData(1.0009f, false)]
    public void AFactorCountsAsUsedBeyondAThousandth(float factor, bool isUsed) =>
        Assert.Equal(isUsed, new Modifier { Perception = factor }.GetUsedModifierTypes().Count == 1);

    [Fact]
    public void EveryAttributeFindsItsPlaceOnBothSidesOfTheWire()
    {
        // Each field has a number of its own, so two swapped attributes are noticed.
        var wire = new Proto.Modifier
        {
            attack = 1,
            attack_speed = 2,
            defence = 3,
            hit_points_max = 4,
            toughness = 5,
            inventory_size = 6,
            crit_chance = 7,
            dodge_chance = 8,
            starvation_rate = 9,
            experience_rate = 10,
            walking_speed = 11,
            perception = 12,
        };

        var modifier = WireValues.CreateModifier(wire);

        // Enum.GetValues goes by numeric value, so the fields above must keep the order of
        // ModifierType. A new type without a field here breaks the comparison too.
        Assert.Equal(Enumerable.Range(1, 12), Enum.GetValues<ModifierType>().Select(type => (int)modifier.Get(type)));
        Assert.Equivalent(wire, WireValues.ToWire(modifier));
    }

    [Fact]
    public void KnowledgeOfOneKindIsFoundWithPlantsLast()
    {
        // Technology wins although there are more plants; plants would count only if nothing else
        // were there.
        var mixed = new Knowledge { Plant = 4, Technology = 2 };
        Assert.Equal((2, "TECHNOLOGY"), (mixed.GetAmount(), mixed.GetResourceName()));

        mixed.Subtract(new Knowledge { Plant = 4, Technology = 2 });
        Assert.Equal((0, "", false), (mixed.GetAmount(), mixed.GetResourceName(), mixed.HasValue()));
    }
}
