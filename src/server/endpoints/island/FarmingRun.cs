using static ORV.Proto.FarmingEvent.Trigger;
using PerkType = ORV.Models.BalancingModel.PerkType;

namespace ORV.Server;

/// <summary>Plays a mastered stage for the player, and writes down what happened for the farming screen.</summary>
internal sealed class FarmingRun(Player player, Encounters encounters)
{
    private const int InjuryDieSides = 20;

    // Whoever has mastered a stage dodges and picks the right moves, and does better than to trade blows.
    private const float ShareOfBlowsTaken = 0.5f;

    public List<FarmingEvent> Events { get; } = [];

    private PlayerState State => player.State;

    /// <returns>Whether the character has survived. What was gathered before a death is kept.</returns>
    public bool Play()
    {
        foreach (var buff in State.Buffs.Where(buff => player.Balancing.GetBuff(buff.definition).IsFoodBuff))
            Events.Add(new() { trigger = FOOD_BUFF, buffDefinition = buff.definition!, value = 1 });

        encounters.Stage.pois.ForEach(Gather);
        if (!encounters.Stage.hazards.TrueForAll(Cross) || !encounters.Stage.enemies.TrueForAll(Fight))
        {
            Events.Add(new() { trigger = DIED });
            return false;
        }

        int points = encounters.DiscoverKnowledge();
        Events.Add(new() { trigger = KNOWLEDGE_COLLECTED, knowledgeType = encounters.Definition.knowledge, value = points });
        return true;
    }

    private void Gather(Poi poi)
    {
        var definition = player.Balancing.GetPoi(poi.definition);
        if (!encounters.HasSkillFor(definition))
        {
            Events.Add(new() { trigger = SKILL_MISSING, skillDefinition = definition.RequiredSkill });
            return;
        }

        while (poi.loot.Count > 0)
        {
            if (encounters.FindMissingItem(definition) is { } missing)
            {
                Events.Add(new() { trigger = TOOL_MISSING, itemDefinition = missing });
                return;
            }

            var spoils = encounters.Use(poi);
            Events.AddRange(spoils.Loot.items.Select((item, index) => new FarmingEvent
            {
                trigger = ITEM_COLLECTED,
                itemDefinition = item.definition!,
                value = item.count,
                badge = index == 0 ? spoils.Experience : 0,
            }));
            TellOfWear(spoils.Worn, TOOL_USED);
        }
    }

    private bool Cross(Hazard hazard)
    {
        var definition = player.Balancing.GetHazard(hazard.definition);
        if (Resists(definition.InjuryChance) || player.Stable.TriggerPerk(PerkType.AvoidHazard) is not null)
        {
            Events.Add(new() { trigger = HAZARD_RESISTED, hazardDefinition = definition.Type });
            return true;
        }

        Events.Add(new() { trigger = HAZARD_DAMAGE, hazardDefinition = definition.Type, value = -definition.Damage });
        Injure(definition.InjuryBuff);
        return Survives(definition.Damage);
    }

    private bool Fight(EnemyGroup group)
    {
        var enemies = group.enemies.ConvertAll(enemy => player.Balancing.GetEnemy(enemy.definition));
        int damage = GetDamageTaken(enemies);
        var fight = new FarmingEvent { trigger = ENEMY_GROUP, value = -damage };
        Events.Add(fight.With(wire => wire.enemyDefinitions, enemies.Select(enemy => enemy.Type)));
        if (!Survives(damage))
            return false;

        foreach (var spoils in group.enemies.ToList().ConvertAll(encounters.Kill))
        {
            fight.badge += spoils.Experience;
            Events.AddRange(spoils.Loot.items.Select(item =>
                new FarmingEvent { trigger = ITEM_LOOTED, item = item, value = item.count }));
            TellOfWear(spoils.Worn, EQUIPMENT_DAMAGED);
        }

        Injure(enemies.Find(enemy => !Resists(enemy.InjuryChance))?.InjuryBuff);
        return true;
    }

    /// <summary>The enemies fall one after the other, and each strikes back for as long as it stands.</summary>
    private int GetDamageTaken(List<BalancingModel.EnemyDefinition> enemies)
    {
        var self = player.Character.Attributes;
        int petAttack = player.Stable.EquippedModel is { Alive: true } pet ? pet.AttributeCurrent.Attack : 0;
        float rounds = 0;
        float damage = 0;
        foreach (var enemy in enemies)
        {
            float dealtPerRound = Strike(self.Attack, enemy.Defence) + Strike(petAttack, enemy.Defence);
            rounds += MathF.Ceiling(enemy.HitPoints / dealtPerRound);
            damage += rounds * enemy.AttackSpeed / Math.Max(1, self.AttackSpeed) * Strike(enemy.Attack, self.Defense);
        }

        return (int)(damage * ShareOfBlowsTaken);
    }

    private int Strike(int attack, int defence) => CombatRules.GetDamage(
        attack, defence, float.Lerp(CombatRules.LowestSpread, CombatRules.HighestSpread, player.Random.NextSingle()));

    private bool Resists(int chance) =>
        CombatRules.ResistsInjury(chance, player.Character.Attributes.Toughness, player.Random.Next(1, InjuryDieSides));

    private bool Survives(int damage)
    {
        bool survives = damage < State.Health;

        // With no health left the client would show its game-over screen on top of the farming screen's own ending.
        State.Health = Math.Max(1, State.Health - damage);
        return survives;
    }

    private void Injure(string? injury)
    {
        if (string.IsNullOrEmpty(injury))
            return;

        player.Character.AddBuff(player.Balancing.GetBuff(injury));
        Events.Add(new() { trigger = INJURY, buffDefinition = injury });
    }

    private void TellOfWear(InventoryItemModel? worn, FarmingEvent.Trigger trigger)
    {
        if (worn is null)
            return;

        Events.Add(new()
        {
            trigger = worn.IsBroken() ? ITEM_BROKEN : trigger,
            item = worn.ToWire(),
            itemDefinition = worn.ItemDefinition.Type,
            value = 1,
        });
    }
}
