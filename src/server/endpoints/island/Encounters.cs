/*
 * Books the events of a stage against the player: using places, beating enemies and finding
 * knowledge. The endpoints call it for reports from the client, and FarmingRun for a stage that it
 * plays itself, so both follow the same rules. Each event takes its loot, enemy or knowledge out
 * of the shared stage, which keeps it from being booked twice, and then passes rewards on to the
 * player. Use and Kill both end in Collect, which returns the Spoils that callers report.
 */
using PerkType = ORV.Models.BalancingModel.PerkType;

namespace ORV.Server;

/// <summary>What an encounter has brought, and the tool or piece of equipment that it has worn down.</summary>
internal sealed record Spoils(Loot Loot, int Experience, InventoryItemModel? Worn);

/// <summary>Books what happens in the stage that the player is in, whether it is played or farmed.</summary>
internal sealed class Encounters(Player player)
{
    /// <summary>The points that each enemy beaten takes from one of the things worn. Using a tool takes a single one.</summary>
    public const int WearOfFight = 3;

    /// <summary>
    /// Read once when the object is made, so an instance belongs to one run and should not be kept
    /// for the next.
    /// </summary>
    public Stage Stage { get; } = player.Travels.LiveRun.Stage;

    public StageDefinition Definition => player.Design.Stages[Stage.id];

    public bool HasSkillFor(BalancingModel.PoiDefinition poi) =>
        poi.RequiredSkill.Length == 0 || player.State.Skills.Contains(poi.RequiredSkill);

    /// <summary>
    /// Gives the first required type of which the player has no usable item, or null if nothing is
    /// missing. FarmingRun asks this beforehand, to tell of the missing tool instead of meeting a
    /// refusal.
    /// </summary>
    public string? FindMissingItem(BalancingModel.PoiDefinition poi) =>
        poi.RequiredItems.FirstOrDefault(type => player.Belongings.FindUsable(type) is null);

    public Spoils Use(Poi poi)
    {
        var definition = player.Balancing.GetPoi(poi.definition);
        // All checks come before the first change, so a refused use costs neither tool nor loot.
        Refusal.Unless(poi.loot.Count > 0, ErrorCodes.PoiEmpty);
        Refusal.Unless(HasSkillFor(definition), ErrorCodes.PoiNeedsSkill);
        Refusal.Unless(FindMissingItem(definition) is null, ErrorCodes.PoiNeedsItem);

        InventoryItemModel? worn = null;
        foreach (string type in definition.RequiredItems)
        {
            // The place decides for all its required items whether they are used up or only worn
            // by a point.
            if (definition.ConsumeItem)
                InventoryRules.Remove(player.State.Backpack, type, 1);
            else
                worn = Wear(player.Belongings.FindUsable(type)!, points: 1);
        }

        player.State.FirstFinds.AddOnce(definition.Type);
        // One use takes one entry from the front, and load falls along with it. A place with three
        // entries can be used three times.
        var loot = poi.loot[0];
        poi.loot.RemoveAt(0);
        poi.load--;
        if (player.Design.StageContents[Stage.id].UniquePois.Contains(definition.Type))
            player.State.UsedUniquePois.Add(definition.Type);
        return Collect(loot, definition.RankingPoints, definition.Experience, worn);
    }

    public Spoils Kill(Enemy enemy)
    {
        var definition = player.Balancing.GetEnemy(enemy.definition);
        player.State.FirstFinds.AddOnce(definition.Type);
        // The enemy is taken out of its group, so a second report with the same id finds nothing.
        // Callers that walk through a group must do so on a copy.
        Stage.enemies.ForEach(group => group.enemies.Remove(enemy));
        player.Quests.Count(QuestType.ACHIEVEMENT_KILL_ENEMIES, 1, definition.Type, Definition.region);

        // An answer can tell of one changed item only.
        var intact = player.State.Equipment.FindAll(item => item.Durability > 0);
        // Broken things are left out of the draw; with nothing intact there is no wear to report.
        var worn = intact.Count > 0 ? Wear(player.Random.Pick(intact), WearOfFight) : null;
        return Collect(enemy.loot ?? new Loot(), definition.RankingPoints, definition.Experience, worn);
    }

    /// <returns>The points gained.</returns>
    public int DiscoverKnowledge()
    {
        Refusal.Unless(Stage.knowledge > 0, ErrorCodes.PoiEmpty);
        // The perk works on the stage's points before they are cleared. Clearing them makes a
        // second call end in the refusal above.
        int points = player.Stable.ApplyPerk(PerkType.ExtraKnowledge, Stage.knowledge);
        Stage.knowledge = 0;

        player.State.Knowledge.Add(Definition.knowledge, points);
        player.Character.GainRankingPoints(player.Balancing.GetRegion(Definition.region).RankingPoints);
        player.Quests.Count(QuestType.DAILY_GATHER_KNOWLEDGE, points);
        return points;
    }

    /// <summary>
    /// Returns the item only if it has changed, and null if it was broken already or a perk spared
    /// it. A broken item is ruled out first, so no perk is triggered for it. Durability stops at 0:
    /// 2 points less 3 gives 0.
    /// </summary>
    private InventoryItemModel? Wear(InventoryItemModel item, int points)
    {
        if (item.Durability < 1 || player.Stable.TriggerPerk(PerkType.IgnoreDurabilityLoss) is not null)
            return null;

        item.Durability = Math.Max(0, item.Durability - points);
        return item;
    }

    private Spoils Collect(Loot loot, int rankingPoints, int experience, InventoryItemModel? worn)
    {
        player.Belongings.Grant(loot.items);
        player.Character.GainRankingPoints(rankingPoints);
        // The experience reported is what GainExperience returns, not the base value from the
        // definition.
        return new Spoils(loot, player.Character.GainExperience(experience), worn);
    }
}
