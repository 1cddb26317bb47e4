/*
 * Builds one visit's stage in Make, which joins the design's content for the stage with the
 * region's balancing and rolls seed, knowledge and loot. The helpers turn content entries into
 * points of interest, hazards, enemy groups and treasure boxes. Points of interest, hazards and
 * enemies take their ids from the one counter _nextId, so an id is not used twice within a stage.
 * A second Make on the same instance would go on counting from there.
 */
namespace ORV.Server;

/// <summary>Sets a stage up for one visit: a new seed, and all its loot drawn in advance.</summary>
internal sealed class StageMaker(Player player, StageDefinition definition)
{
    /// <summary>The enemies that the client makes up count from 0, and must not be taken for ours.</summary>
    public const int FirstId = 1000;

    private const int Chests = 3;

    private readonly StageContent _content = player.Design.StageContents[definition.id];
    private int _nextId = FirstId;

    public Stage Make()
    {
        // Knowledge is the region's base plus 1 by chance: a base of 4 and a chance of 0.25 give 5
        // on one visit in four. A co-op-only stage gets no partner here, because Start enlists the
        // one the player chose.
        var region = player.Balancing.GetRegion(definition.region);
        return new Stage
        {
            id = definition.id,
            seed = player.Random.Next(),
            knowledge = region.KnowledgePoint + (player.Random.NextDouble() < region.AdditionalKnowledgeChance ? 1 : 0),
            partner = _content.HasPartner && !definition.coop_only ? player.Companions.PickStranded() : null,
        }
        .With(stage => stage.objectives, _content.Objectives)
        .With(stage => stage.pois, Spell(_content.Pois).Select(MakePoi))
        .With(stage => stage.hazards, Spell(_content.Hazards).Select(type => new Hazard { id = _nextId++, definition = type }))
        .With(stage => stage.enemies, _content.EnemyGroups.Select(MakeGroup))
        .With(stage => stage.loot, FillTreasure(region.Type).Select(items => items.ToLoot()));
    }

    /// <summary>The box that is free comes first.</summary>
    private List<List<Item>> FillTreasure(string region)
    {
        if (definition.type == StageDefinition.Type.CAMP)
            return [];

        // A treasure source named by the stage itself goes before the region's.
        string source = _content.Treasure ?? region;
        // An outstanding first find fills one box, and the other two are drawn to differ from it.
        // Without one, all three are drawn.
        return player.ItemMaker.MakeFirstFind(FirstFind.InStage(definition.id)) is [var first, ..] find
            ? [find, .. player.ItemMaker.RollDifferent(source, Chests - 1, present: first.definition)]
            : player.ItemMaker.RollDifferent(source, Chests);
    }

    /// <summary>
    /// Writes counts out as single entries: a count of 2 for "a" and 1 for "b" gives a, a, b.
    /// </summary>
    private static IEnumerable<string> Spell(Dictionary<string, int> counts) =>
        counts.SelectMany(entry => Enumerable.Repeat(entry.Key, entry.Value));

    private Poi MakePoi(string type)
    {
        // A unique one that is used up still appears in the stage, but with a load of 0 and no
        // loot.
        int uses = player.State.UsedUniquePois.Contains(type) ? 0 : player.Balancing.GetPoi(type).Load;
        var finds = Enumerable.Range(0, uses).Select(_ => player.ItemMaker.Roll(type)).ToList();
        // The first find replaces a roll, so the number of finds still equals the load. With no
        // uses the list is empty and finds[0] would throw, hence the check on uses first.
        if (uses > 0 && player.ItemMaker.MakeFirstFind(type) is [_, ..] find)
            finds[0] = find;
        return new Poi { id = _nextId++, definition = type, load = uses }
            .With(poi => poi.loot, finds.Select(items => items.ToLoot()));
    }

    private EnemyGroup MakeGroup(List<string> types)
    {
        // The highest level stands for the whole group, and that enemy's type leads it. A group
        // needs at least one type, or there is no strongest to read.
        var strongest = types.Select(type => player.Balancing.GetEnemy(type)).MaxBy(enemy => enemy.Level)!;
        var enemies = types.Select(type => new Enemy { id = _nextId++, definition = type, loot = MakeSpoils(type).ToLoot() });
        return new EnemyGroup { level = strongest.Level, leader = strongest.Type, combat_pattern = _content.GroupPattern }
            .With(group => group.enemies, enemies);
    }

    /// <summary>
    /// Unlike at a point of interest, a first find comes on top of the normal roll.
    /// </summary>
    private List<Item> MakeSpoils(string enemy) => [.. player.ItemMaker.MakeFirstFind(enemy), .. player.ItemMaker.Roll(enemy)];
}
