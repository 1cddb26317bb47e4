/*
 * Plays a whole stage on the server and records it as a list of events for the client. Play visits
 * places, then hazards, then enemies, and ends at the first stop that the character does not
 * survive. Encounters books loot, wear and rewards, while this class adds time, hunger, damage and
 * injuries. Health, buffs and the stage change as it goes, so the order of steps matters, and an
 * instance serves one run: its clock, pet damage and events are not reset.
 */
using static ORV.Proto.FarmingEvent.Trigger;
using PerkType = ORV.Models.BalancingModel.PerkType;

namespace ORV.Server;

/// <summary>Plays a mastered stage for the player, and writes down what happened for the farming screen.</summary>
internal sealed class FarmingRun(Player player, Encounters encounters)
{
    private const int InjuryDieSides = 20;

    // Whoever has mastered a stage dodges and picks the right moves, and does better than to trade blows.
    private const float ShareOfBlowsTaken = 0.15f;
    /// <summary>
    /// Taken from the blows left after the share above, not from the full damage of the battle.
    /// </summary>
    private const float PetsShareOfBlows = 1 / 3f;

    /// <summary>
    /// Walking to a place, hazard or battle, and dealing with it. Who sets out well fed sees every stage through.
    /// </summary>
    private const int SecondsPerStop = 12;

    /// <summary>
    /// The level last told to the player. TellOfPet catches up from here, so levels gained before
    /// the run are not announced.
    /// </summary>
    private int _petLevel = player.Stable.Equipped?.level ?? 0;
    /// <summary>
    /// Adds up over all fights of the run, so many small blows can knock the pet out as surely as
    /// one large one.
    /// </summary>
    private int _petDamage;
    /// <summary>
    /// Time as the run counts it, moved on by Visit alone; no real time passes.
    /// </summary>
    private int _seconds;

    /// <summary>
    /// In the order in which things happened. Injure also searches it to see which injuries have
    /// been told.
    /// </summary>
    public List<FarmingEvent> Events { get; } = [];

    private PlayerState State => player.State;

    /// <summary>
    /// Evaluated anew at each use, so HasStarved sees the buffs as they are at that stop.
    /// </summary>
    private IEnumerable<string> Meals =>
        State.Buffs.Select(buff => buff.definition!).Where(buff => player.Balancing.GetBuff(buff).IsFoodBuff);

    /// <summary>Without a meal, hunger first fills up and then drains what health is left.</summary>
    private bool HasStarved => !Meals.Any() && _seconds
        > HungerRules.GetSecondsToStarvation(player.Balancing, player.Character.Attributes)
        + player.Balancing.SufferRate * State.Health / player.Character.Attributes.MaxHitpoints;

    /// <returns>Whether the character has survived. What was gathered before a death is kept.</returns>
    public bool Play()
    {
        Events.AddRange(Meals.Select(meal => new FarmingEvent { trigger = FOOD_BUFF, buffDefinition = meal, value = -1 }));
        var stage = encounters.Stage;
        // Stops at the first false, so whoever dies among the places meets no hazard and no enemy.
        if (!Visit(stage.pois, Gather) || !Visit(stage.hazards, Cross) || !Visit(stage.enemies, Fight))
            return false;

        // Reached only by survivors. Its perk can fire after the last stop, which is why TellOfPet
        // is called once more below.
        int points = encounters.DiscoverKnowledge();
        Events.Add(new() { trigger = KNOWLEDGE_COLLECTED, knowledgeType = encounters.Definition.knowledge, value = points });
        TellOfPet();
        return true;
    }

    /// <summary>
    /// Time is added before the stop is dealt with, so the third stop of a run is reached at 36
    /// seconds. An empty list costs no time and counts as survived.
    /// </summary>
    private bool Visit<T>(List<T> stops, Func<T, bool> survives)
    {
        foreach (var stop in stops)
        {
            _seconds += SecondsPerStop;
            // Kept in a variable because the stop itself may lower health, on which HasStarved
            // depends. Asked again afterwards, it could report a death in battle as starvation.
            bool hasStarved = HasStarved;
            bool isAlive = !hasStarved && survives(stop);
            // Comes before the check, so that perks and levels of a fatal stop are still told,
            // ahead of the death.
            TellOfPet();
            if (isAlive)
                continue;

            Events.Add(new() { trigger = hasStarved ? STARVED : DIED });
            return false;
        }

        return true;
    }

    private bool Gather(Poi poi)
    {
        var definition = player.Balancing.GetPoi(poi.definition);
        // A missing skill passes over the place but does not end the run. Gathering takes no
        // health, so this method returns true on every path.
        if (!encounters.HasSkillFor(definition))
        {
            Events.Add(new() { trigger = SKILL_MISSING, skillDefinition = definition.RequiredSkill });
            return true;
        }

        // Ends because each use removes one entry of loot. The tools are looked for again every
        // time, since the last use may have broken or consumed one.
        while (poi.loot.Count > 0)
        {
            if (encounters.FindMissingItem(definition) is { } missing)
            {
                Events.Add(new() { trigger = TOOL_MISSING, itemDefinition = missing });
                break;
            }

            var spoils = encounters.Use(poi);
            // One use can bring several items but gains experience once, so only the first event
            // carries it as a badge.
            Events.AddRange(spoils.Loot.items.Select((item, index) => new FarmingEvent
            {
                trigger = ITEM_COLLECTED,
                itemDefinition = item.definition!,
                value = item.count,
                badge = index == 0 ? spoils.Experience : 0,
            }));
            TellOfWear(spoils.Worn, TOOL_USED, points: 1);
            // The first test keeps places without an injury from rolling for one.
            if (definition.InjuryBuff.Length > 0 && !Resists(definition.InjuryChance))
                Injure(definition.InjuryBuff);
        }

        return true;
    }

    private bool Cross(Hazard hazard)
    {
        var definition = player.Balancing.GetHazard(hazard.definition);
        // The perk is tried only when the character's own resistance has failed, so it is not
        // triggered needlessly.
        if (Resists(definition.InjuryChance) || player.Stable.TriggerPerk(PerkType.AvoidHazard) is not null)
        {
            Events.Add(new() { trigger = HAZARD_RESISTED, hazardDefinition = definition.Type });
            return true;
        }

        Events.Add(new() { trigger = HAZARD_DAMAGE, hazardDefinition = definition.Type, value = -definition.Damage });
        Injure(definition.InjuryBuff);
        // Damage is taken even if the injury was told before, as Injure skips only the buff.
        return Survives(definition.Damage);
    }

    private bool Fight(EnemyGroup group)
    {
        // The definitions are copied out first, because the kills below empty the group and the
        // injury at the end still needs them.
        var enemies = group.enemies.ConvertAll(enemy => player.Balancing.GetEnemy(enemy.definition));
        int damage = GetDamageTaken(enemies);
        var pet = player.Stable.EquippedModel is { Alive: true } alive ? alive : null;
        // The fraction is cut off and the player bears the rest: of 100 points the pet takes 33
        // and the player 67. Without a living pet the player takes all.
        int petDamage = pet is null ? 0 : (int)(damage * PetsShareOfBlows);
        // Kept at hand because the event is listed before the loot, while its badge grows with
        // each kill further down.
        var fight = TellOfFight(ENEMY_GROUP, enemies, damage - petDamage);
        if (pet is not null && petDamage > 0)
            HurtPet(pet, enemies, petDamage);
        // Falling here comes before any kill is booked, so a lost fight brings neither loot nor
        // experience.
        if (!Survives(damage - petDamage))
            return false;

        // Kill removes each enemy from this very list, so the walk needs a copy; without it
        // enemies would be passed over.
        foreach (var spoils in group.enemies.ToList().ConvertAll(encounters.Kill))
        {
            fight.badge += spoils.Experience;
            Events.AddRange(spoils.Loot.items.Select(item =>
                new FarmingEvent { trigger = ITEM_LOOTED, item = item, value = item.count }));
            TellOfWear(spoils.Worn, EQUIPMENT_DAMAGED, Encounters.WearOfFight);
        }

        // The first enemy whose injury is not resisted decides, so a fight causes one injury at
        // most. If all are resisted, null is passed and Injure does nothing.
        Injure(enemies.Find(enemy => !Resists(enemy.InjuryChance))?.InjuryBuff);
        return true;
    }

    private void HurtPet(PetModel pet, List<BalancingModel.EnemyDefinition> enemies, int damage)
    {
        TellOfFight(ENEMY_GROUP_PET, enemies, damage);
        _petDamage += damage;
        // Measured against the pet's full hitpoints. With 100 of them and three fights of 40 each,
        // it falls in the third, at 120; exactly 100 would be enough.
        if (_petDamage < pet.AttributeCurrent.MaxHitpoints)
            return;

        player.Stable.KnockOut(player.Stable.Equipped!);
        Events.Add(new() { trigger = DIED_PET });
    }

    /// <summary>The enemies fall one after the other. They take turns in striking, as in a battle.</summary>
    private int GetDamageTaken(List<BalancingModel.EnemyDefinition> enemies)
    {
        var self = player.Character.Attributes;
        // A pet that is absent or knocked out attacks with 0.
        int petAttack = player.Stable.EquippedModel is { Alive: true } pet ? pet.AttributeCurrent.Attack : 0;
        float damage = 0;
        foreach (var enemy in enemies)
        {
            // Each strike is rolled once per enemy and then holds for all rounds against it.
            float dealtPerRound = Strike(self.Attack, enemy.Defence) + Strike(petAttack, enemy.Defence);
            // A round begun counts in full: 100 hitpoints at 30 a round take 4 rounds.
            float rounds = MathF.Ceiling(enemy.HitPoints / dealtPerRound);
            // Scales the enemy's blows by how much faster it is. With 4 rounds, speeds of 10
            // against 5 and strikes of 6, this adds 48, of which 7 remain after the share below.
            // An own speed under 1 counts as 1, to avoid dividing by zero.
            damage += rounds * enemy.AttackSpeed / Math.Max(1, self.AttackSpeed) * Strike(enemy.Attack, self.Defense);
        }

        return (int)(damage * ShareOfBlowsTaken);
    }

    private int Strike(int attack, int defence) => CombatRules.GetDamage(
        attack, defence, float.Lerp(CombatRules.LowestSpread, CombatRules.HighestSpread, player.Random.NextSingle()));

    private bool Resists(int chance) =>
        CombatRules.ResistsInjury(chance, player.Character.Attributes.Toughness, player.Random.Next(1, InjuryDieSides));

    /// <summary>
    /// Changes the state as well as answering: the damage is taken from health, and exactly 0 left
    /// is death. Call it once per blow.
    /// </summary>
    private bool Survives(int damage) => (State.Health -= damage) > 0;

    private void Injure(string? injury)
    {
        // The events serve as memory, so an injury is given and told once per run, however often
        // it strikes. Null or empty means that there is none to give.
        if (string.IsNullOrEmpty(injury) || Events.Exists(told => told.buffDefinition == injury))
            return;

        player.Character.AddBuff(player.Balancing.GetBuff(injury));
        Events.Add(new() { trigger = INJURY, buffDefinition = injury });
    }

    private FarmingEvent TellOfFight(FarmingEvent.Trigger trigger, List<BalancingModel.EnemyDefinition> enemies, int damage)
    {
        var fight = new FarmingEvent { trigger = trigger, value = -damage };
        Events.Add(fight.With(wire => wire.enemyDefinitions, enemies.Select(enemy => enemy.Type)));
        return fight;
    }

    /// <summary>The perks that have fired and the levels that it has gained since the last stop.</summary>
    private void TellOfPet()
    {
        // Taking the perks out of the queue keeps them from being told again at the next stop.
        while (player.Stable.Fired.TryDequeue(out var perk))
            Events.Add(new() { trigger = PERK, perkType = perk.Type });
        // One event for each level, so a rise from 3 to 5 gives two. Without an equipped pet the
        // comparison with null is false and the loop does not start.
        for (; _petLevel < player.Stable.Equipped?.level; _petLevel++)
            Events.Add(new() { trigger = LEVELUP_PET, value = 1 });
    }

    private void TellOfWear(InventoryItemModel? worn, FarmingEvent.Trigger trigger, int points)
    {
        // Null means that nothing was worn down, as when a perk spared the item, so there is no
        // event.
        if (worn is null)
            return;

        Events.Add(new()
        {
            trigger = worn.IsBroken() ? ITEM_BROKEN : trigger,
            item = worn.ToWire(),
            itemDefinition = worn.ItemDefinition.Type,
            value = -points,
        });
    }
}
