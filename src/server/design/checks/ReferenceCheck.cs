/*
 * Looks up the names that definitions use for one another and reports those that the matching list
 * does not hold. InItems, InCombat, InCamp, InRewards and OnIsland turn the data into mentions,
 * each with its owner, the list to search and the names. FindProblems joins them and compares the
 * names with the lists from KeyCheck.ListKeys. An empty string is skipped as naming nothing, while
 * null is looked up like any other key and so normally reported; some helpers rely on this
 * difference.
 */
namespace ORV.Server;

/// <summary>Whatever a definition names exists; one unknown key would lose the client the whole payload.</summary>
internal sealed class ReferenceCheck : IDesignCheck
{
    /// <param name="Kind">The name of the list in which the keys must occur; an empty key names nothing.</param>
    private sealed record Mention(string? Owner, string Kind, params IEnumerable<string?> Keys);

    public IEnumerable<string> FindProblems(DesignFiles files)
    {
        // Built once for all mentions, as it walks the profile by reflection. The Kind of a
        // mention must be a key of this dictionary, or the lookup below throws instead of
        // reporting a problem.
        var known = KeyCheck.ListKeys(files);
        // If stage 5 is connected to 4 and 99, its mention holds the keys "4" and "99"; without a
        // stage 99 the result is "Stage 5 names '99', which is not among the stages." The query is
        // lazy and runs when the caller enumerates it.
        return
            from mention in InItems(files.Profile).Concat(InCombat(files.Profile)).Concat(InCamp(files.Profile))
                .Concat(InRewards(files.Profile)).Concat(OnIsland(files))
            from key in mention.Keys
            where key != "" && !known[mention.Kind].Contains(key)
            select $"{mention.Owner} names '{key}', which is not among the {mention.Kind}.";
    }

    /// <summary>
    /// The params sequence in Mention takes one name or a whole list, so buff and unlock_recipes
    /// are passed alike. For a purse only the currencies matter, not the amounts.
    /// </summary>
    private static IEnumerable<Mention> InItems(BalancingProfile profile) =>
    [
        new("The tuning", "currencies", profile.sell_currency),
        .. profile.items.SelectMany<ItemDefinition, Mention>(item =>
        [
            new(item.type, "buffs", item.buff),
            new(item.type, "recipes", item.unlock_recipes),
            new(item.type, "buildings", item.unlock_buildings),
            new(item.type, "combat_actions", item.combat_actions),
            new(item.type, "currencies", item.purse_reward.Select(currency => currency.type)),
        ]),
        .. profile.item_qualities.Select(quality => new Mention(quality.type, "combat_actions", quality.combat_actions)),
        .. profile.freemiums.Select(allowance => new Mention(allowance.type, "items", allowance.item_definition)),
        .. profile.traders.Select(trader => new Mention(trader.type, "currencies", trader.buy_currency)),
    ];

    /// <summary>
    /// An enemy's own type is looked up among the loot tables, so a new enemy needs a table of that
    /// name. An action's effects hold their target as plain text, and the effect's type decides
    /// which list it belongs to; a further type that names a definition needs its own line here to
    /// be checked.
    /// </summary>
    private static IEnumerable<Mention> InCombat(BalancingProfile profile) =>
    [
        .. profile.enemies.SelectMany<EnemyDefinition, Mention>(enemy =>
        [
            new(enemy.type, "buffs", enemy.injury_buff),
            new(enemy.type, "combat_actions", enemy.combat_actions),
            new(enemy.type, "combat_actions", enemy.entry_action, enemy.death_action),
            new(enemy.type, "combat_actions", enemy.full_party_action, enemy.empty_party_action),
            new(enemy.type, "loot_tables", enemy.type),
        ]),
        .. profile.combat_actions.SelectMany<CombatActionDefinition, Mention>(action =>
        [
            new(action.type, "combat_actions", action.charge_target),
            new(action.type, "buffs", GetValues(action, CombatEffect.Type.BUFF)),
            new(action.type, "stances", GetValues(action, CombatEffect.Type.STANCE)),
            new(action.type, "enemies", GetValues(action, CombatEffect.Type.SPAWN)),
        ]),
        .. profile.pets.SelectMany<PetDefinition, Mention>(pet =>
        [
            new(pet.type, "currencies", pet.shard_currency),
            new(pet.type, "combat_actions", pet.combat_actions.Select(action => action.stringValue)),
            new(pet.type, "perks", pet.chances.Select(chance => chance.perk_type)),
        ]),
        .. profile.buffs.Select(buff => new Mention(buff.type, "buffs", buff.follow_up)),
        .. profile.buffs.Select(buff => new Mention(buff.type, "items", buff.remove_item)),
        .. profile.hazards.Select(hazard => new Mention(hazard.type, "buffs", hazard.injury_buff)),
        .. profile.role_definitions.Select(role => new Mention(role.type, "combat_actions", role.combat_actions)),
    ];

    /// <summary>
    /// A job, like an enemy, needs a loot table under its own type. The crafting station passes
    /// through Required, because a recipe must have one, whereas an empty building_definition of a
    /// job is let through.
    /// </summary>
    private static IEnumerable<Mention> InCamp(BalancingProfile profile) =>
    [
        .. profile.recipes.Select(recipe => Items(recipe.type, [.. recipe.ingredients, .. recipe.result])),
        .. profile.recipes.Select(recipe => new Mention(recipe.type, "buildings", Required(recipe.crafting_station))),
        .. profile.buildings.Select(building => Items(building.type, building.levels.SelectMany(level => level.ingredients))),
        .. profile.skills.Select(skill => new Mention(skill.type, "recipes", skill.unlock_recipes)),
        .. profile.skills.Select(skill => new Mention(skill.type, "buildings", skill.unlock_buildings)),
        .. profile.jobs.Select(job => new Mention(job.type, "buildings", job.building_definition)),
        .. profile.jobs.Select(job => new Mention(job.type, "loot_tables", job.type)),
    ];

    /// <summary>
    /// A chest without a showcase yields [null] and is reported; with an empty showcase it yields
    /// no keys and passes. Each chest also needs a loot table under its own type, as do the two
    /// traders named in GameDesign.
    /// </summary>
    private static IEnumerable<Mention> InRewards(BalancingProfile profile) =>
    [
        new("The traders", "loot_tables", GameDesign.ShellTrader, GameDesign.ErrandTrader),
        .. profile.quests.Select(quest => Items($"{quest.type}", quest.levels.SelectMany(level => level.reward))),
        .. profile.questlines.Select(line => Items(line.type, [.. line.reward, .. line.quests.SelectMany(step => step.reward)])),
        .. profile.questlines.Select(line => new Mention(line.type, "questlines", line.prequel, line.sequel)),
        .. profile.daily_logins.Select(month => new Mention($"{month.type}", "items", month.rewards.Select(day => day.item))),
        .. profile.mystery_chests.SelectMany<MysteryChestDefinition, Mention>(chest =>
        [
            new(chest.type, "loot_tables", chest.type),
            new(chest.type, "items", chest.showcase_guaranteed_loot?.items.Select(item => item.definition) ?? [null]),
            new(chest.type, "items", chest.showcase_possible_loot?.items.Select(item => item.definition) ?? [null]),
        ]),
    ];

    /// <summary>
    /// Ids are written as strings because ListKeys keeps them so. Each stage asks for contents
    /// under its own id, and regions and points of interest ask for loot tables under their own
    /// type, so adding one means adding its counterpart. Contents without a treasure give "", which
    /// names nothing.
    /// </summary>
    private static IEnumerable<Mention> OnIsland(DesignFiles files) =>
    [
        .. files.Stages.SelectMany<StageDefinition, Mention>(stage =>
        [
            new($"Stage {stage.id}", "regions", stage.region),
            new($"Stage {stage.id}", "stages", stage.connections.Select(id => $"{id}")),
            new($"Stage {stage.id}", "stage_contents", $"{stage.id}"),
            new($"Stage {stage.id}", "currencies", stage.currency),
            new($"Stage {stage.id}", "feature_flags", stage.feature_flag),
        ]),
        .. files.StageContents.SelectMany<StageContent, Mention>(content =>
        [
            new($"Stage {content.Id}", "pois", content.Pois.Keys.Concat(content.UniquePois)),
            new($"Stage {content.Id}", "hazards", content.Hazards.Keys),
            new($"Stage {content.Id}", "enemies", content.Enemies),
            new($"Stage {content.Id}", "loot_tables", content.Treasure ?? ""),
        ]),
        .. files.Profile.pois.SelectMany<PoiDefinition, Mention>(poi =>
        [
            new(poi.type, "items", poi.required_item),
            new(poi.type, "skills", poi.required_skill),
            new(poi.type, "buffs", poi.injury_buff),
            new(poi.type, "loot_tables", poi.type),
        ]),
        .. files.Profile.regions.Select(region => new Mention(region.type, "loot_tables", region.type)),
        .. files.LootTables.Select(table => new Mention(table.Source, "items", table.Drops.Select(drop => drop.Item))),
        .. files.FirstFinds.Select(find => Items(find.Source, find.Items)),
        .. files.FirstFinds.Select(find => new Mention(find.Source, "item_qualities", find.Suffix)),
        .. files.Castaways.Select(castaway => new Mention(castaway.name, "role_definitions", castaway.role_definition)),
        .. files.Castaways.Select(castaway =>
            new Mention(castaway.name, "items", castaway.equipment.Select(item => item.definition))),
    ];

    /// <summary>
    /// Serves costs and rewards alike, as both are entries with an item; their counts are not
    /// looked at.
    /// </summary>
    private static Mention Items(string? owner, IEnumerable<Ingredient> entries) =>
        new(owner, "items", entries.Select(entry => entry.item));

    /// <summary>
    /// Turns an empty key, which FindProblems would skip, into null, which it looks up and reports.
    /// </summary>
    private static string? Required(string key) => key.Length > 0 ? key : null;

    /// <summary>
    /// Keeps the effects of one type only, since a value that names a buff would be looked for in
    /// vain among the stances or enemies.
    /// </summary>
    private static IEnumerable<string> GetValues(CombatActionDefinition action, CombatEffect.Type type) =>
        action.effects.Where(effect => effect.type == type).Select(effect => effect.value);
}
