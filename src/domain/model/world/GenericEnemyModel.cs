/*
 * Builds an enemy's starting state from its balancing definition: full health, level 1 and a base
 * set of attributes, from which the current ones are worked out.
 */
using ORV.Models.Embedded;

namespace ORV.Models;

/// <summary>The health, attributes and buffs of one enemy.</summary>
public sealed class GenericEnemyModel : BuffableEntity
{
    public GenericEnemyModel(BalancingModel.EnemyDefinition definition)
    {
        Health = definition.HitPoints;
        Level = 1;
        AttributeBase = new Modifier
        {
            Attack = definition.Attack,
            AttackSpeed = definition.AttackSpeed,
            Crit = definition.CritChance,
            Dodge = definition.DodgeChance,
            Defense = definition.Defence,
            MaxHitpoints = definition.HitPoints,
            WalkingSpeed = definition.WalkingSpeed,
        };
        // Has to come after the base is set, since it applies the modifier to it.
        AttributeCurrent = AttributeBase.Apply(AttributeModifier);
    }
}
