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

    /// <summary>Those of the points of interest that yield once in a player's life, and are empty ever after.</summary>
    public List<string> UniquePois { get; } = [];

    /// <summary>The strongest enemy of a group is its leader.</summary>
    public List<List<string>> EnemyGroups { get; } = [];

    /// <summary>The roles in the order in which they act in each group; without it, chance decides.</summary>
    public string GroupPattern { get; init; } = "";

    /// <summary>The loot table of its treasure, if that is not the region's.</summary>
    public string? Treasure { get; init; }

    /// <summary>Whether a castaway lies here who joins the player once found. A co-op challenge always has one.</summary>
    public bool HasPartner { get; init; }

    public List<Objective> Objectives { get; } = [];

    /// <summary>How many objectives the stage's script adds while it is played. The client alone knows what they ask.</summary>
    public int ScriptedObjectives { get; init; }

    public int MostStars => Objectives.Count + ScriptedObjectives;

    public IEnumerable<string> Enemies => EnemyGroups.SelectMany(enemies => enemies);
}

/// <summary>What a point of interest, an enemy, a region's chest, a job, a mystery chest or a trader yields.</summary>
/// <param name="Source">The type of that definition, or what a stage calls its treasure.</param>
internal sealed record LootTable(string Source, int Draws, List<Drop> Drops);

/// <summary>What a player gets at the first time in place of luck, or besides an enemy's loot.</summary>
/// <param name="Source">
/// A stage's chest (<c>stage_3</c>), a mystery chest, a point of interest, an enemy, or <see cref="Crafting"/>.
/// </param>
/// <param name="Items">The first that the player does not own, or else the last. Not for crafting, where she chooses.</param>
/// <param name="Suffix">The quality of what is crafted.</param>
internal sealed record FirstFind(string Source, List<Ingredient> Items, string Suffix = "")
{
    /// <summary>The first piece of equipment that the player makes.</summary>
    public const string Crafting = "crafting";

    public static string InStage(int id) => $"stage_{id}";
}

/// <summary>One outcome of a draw from a loot table, as likely as its share of the table's weights.</summary>
/// <param name="IsPlain">Equipment comes without qualities, and so with the rarity of its definition.</param>
internal sealed record Drop(string Item, int Min, int Max, int Weight, bool IsPlain = false);
