namespace ORV.Server;

/// <summary>What a stage holds at every visit; only its layout and its loot are drawn anew.</summary>
internal sealed class StageContent
{
    public int Id { get; init; }

    /// <summary>The story progress that finishing it gives, before the stars; the stage's resource link says the same.</summary>
    public int? StoryProgress { get; init; }

    /// <summary>How many there are of each type.</summary>
    public Dictionary<string, int> Pois { get; } = [];

    /// <summary>How many there are of each type.</summary>
    public Dictionary<string, int> Hazards { get; } = [];

    public List<List<string>> EnemyGroups { get; } = [];
    public List<Objective> Objectives { get; } = [];

    public IEnumerable<string> Enemies => EnemyGroups.SelectMany(enemies => enemies);
}

/// <summary>What a point of interest, an enemy, a region's chest, a job, a mystery chest or a trader yields.</summary>
/// <param name="Source">The type of that definition.</param>
internal sealed record LootTable(string Source, int Draws, List<Drop> Drops);

/// <summary>One outcome of a draw from a loot table, as likely as its share of the table's weights.</summary>
internal sealed record Drop(string Item, int Min, int Max, int Weight);
