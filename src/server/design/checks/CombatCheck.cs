/*
 * Runs a series of independent queries over actions, stances, roles, items, enemies, pets and
 * stages, and gathers their messages into one list. FindUselessCries weighs a party buff against
 * its cost, while GetRoles and GetPatternActions split comma-separated patterns so that their
 * names can be compared with those defined. HasCompany limits the last query to enemies for which
 * a group pattern can matter.
 */
namespace ORV.Server;

/// <summary>Everybody in a battle has something to do, can afford to do it, and gets something out of it.</summary>
internal sealed class CombatCheck : IDesignCheck
{
    /// <summary>
    /// An action that costs exactly this much is reported too, so 99 is the highest cost that
    /// passes.
    /// </summary>
    private const int FullInitiative = 100;
    /// <summary>
    /// Groups of one to three enemies pass; an empty group and one of four are both reported.
    /// </summary>
    private const int LargestParty = 3;

    /// <summary>What a party could gain while one of them acts.</summary>
    private const float InitiativeLostByActing = 20;

    /// <summary>The share of a battle in which initiative fills at full pace.</summary>
    private const float ShareOfWaiting = 0.7f;

    public IEnumerable<string> FindProblems(DesignFiles files)
    {
        var profile = files.Profile;
        // Counts the comma-separated prices, so "5,10,20" covers three ranks. Without the text the
        // count is 0, and each pet that has a rank is reported.
        int rankPrices = profile.pet_rank_upgrade_cost?.Split(',').Length ?? 0;
        // The first query measures a cry in initiative. Damage grows with the square of attack, so
        // harder counts twice: with attack up by a tenth, a pace of 20 and a duration of 10, the
        // gain is (1.21 - 1) * 20 * 10 * 0.7 = 29.4. An action costing 10 has to bring 10 + 20 =
        // 30, and is reported. The last query spares stages without a group pattern, where no role
        // needs a turn, and enemies that stay alone.
        return
        [
            .. FindUselessCries(profile),
            .. from action in profile.combat_actions
               where action.initiative >= FullInitiative
               select $"{action.type} costs more initiative than anybody can have.",
            .. from stance in profile.stances
               where stance.category is StanceDefinition.Category.COUNTER or StanceDefinition.Category.IMMOBILE
               select $"{stance.type} is of a category that the client does not know.",
            .. from role in profile.role_definitions
               where role.combat_actions.Count == 0
               select $"{role.type} has no combat action.",
            .. from item in profile.items
               where item.category == ItemDefinition.Category.HANDS && item.combat_actions.Count == 0
               select $"{item.type} has no combat action.",
            .. from enemy in profile.enemies
               where enemy.combat_actions.Count == 0 || GetPatternActions(enemy).Except(enemy.combat_actions).Any()
               select $"{enemy.type} lacks the combat actions for its patterns.",
            .. from pet in profile.pets
               let ranks = pet.rank_attribute_factors.Count
               where pet.player_attributes.Count != ranks || pet.player_base_attributes.Count != ranks || rankPrices < ranks
               select $"{pet.type} lacks attributes or a price for one of its ranks.",
            .. from content in files.StageContents
               where content.EnemyGroups.Exists(enemies => enemies.Count is 0 or > LargestParty)
               select $"Stage {content.Id} has a group that is empty or too large for the arena.",
            .. from content in files.StageContents
               from role in GetRoles(content).Except(Enum.GetNames<EnemyDefinition.GroupAiRole>())
               select $"The group pattern of stage {content.Id} names '{role}', which is no role.",
            .. from content in files.StageContents
               from type in content.Enemies.Distinct()
               join enemy in profile.enemies on type equals enemy.type
               where content.GroupPattern.Length > 0 && !GetRoles(content).Contains($"{enemy.combat_role}")
               where HasCompany(enemy, content)
               select $"The group pattern of stage {content.Id} gives {type} no turn.",
        ];
    }

    /// <summary>
    /// What makes a party stronger has to bring more than the blows that it could have struck instead, up to the last level,
    /// where it weighs least.
    /// </summary>
    private static IEnumerable<string> FindUselessCries(BalancingProfile profile) =>
        from action in profile.combat_actions
        where action.target == Target.PARTY
        from effect in action.effects
        join buff in profile.buffs on effect.value equals buff.type
        let boost = buff.modifier
        where boost is { attack: > 0 }
        let last = profile.levels[^1]
        let pace = last.attributes!.attack_speed
        let harder = 1 + boost.attack / PlayerStrength.At(last.level).Attack
        let faster = 1 + boost.attack_speed / (float)pace
        let gain = (harder * harder * faster - 1) * pace * buff.duration * ShareOfWaiting
        where gain < action.initiative + InitiativeLostByActing
        select $"{action.type} brings less than it costs.";

    /// <summary>From the start, or perhaps by what it does when it is alone: some call others.</summary>
    private static bool HasCompany(EnemyDefinition enemy, StageContent content) =>
        !string.IsNullOrEmpty(enemy.empty_party_action)
        || content.EnemyGroups.Exists(enemies => enemies.Count > 1 && enemies.Contains(enemy.type!));

    /// <summary>
    /// An empty pattern gives no roles, so it names none wrongly. Names are not trimmed and must
    /// match the enum's spelling exactly: a space after a comma becomes part of the next name,
    /// which is then reported.
    /// </summary>
    private static string[] GetRoles(StageContent content) =>
        content.GroupPattern.Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Joins the three patterns into one list. A missing pattern leaves only an empty part, which
    /// is dropped, so an enemy without patterns passes as long as it has an action.
    /// </summary>
    private static string[] GetPatternActions(EnemyDefinition enemy) =>
        $"{enemy.combat_pattern},{enemy.combat_group_pattern},{enemy.rage_pattern}"
            .Split(',', StringSplitOptions.RemoveEmptyEntries);
}
