/*
 * Counts points of five kinds and changes them in place. It serves both as a stock of several
 * kinds and as a record of just one, for which FindFirstKind picks the kind that the methods
 * without a kind argument report. Amounts have no bounds here, so a caller that must not go below
 * zero has to check before subtracting.
 */
using MemoryPack;
using ORV.Proto;

namespace ORV.Models.Embedded;

/// <summary>Knowledge points of the five kinds.</summary>
[MemoryPackable]
public sealed partial class Knowledge
{
    /// <summary>Children of a point of interest whose names begin like this mark where hazards may stand.</summary>
    public const string HazardChildNodePrefix = "HazardNode";

    /// <summary>
    /// The order decides which kind is reported when several are positive: with Plant 5 and Ancient
    /// 2 the answer is ANCIENT and 2. Adding and subtracting whole records also walk this list, so
    /// a new kind must be entered here as well as in both switches.
    /// </summary>
    private static readonly KnowledgeType[] SearchOrder =
        [KnowledgeType.ANIMAL, KnowledgeType.ANCIENT, KnowledgeType.TECHNOLOGY, KnowledgeType.ELEMENTAL, KnowledgeType.PLANT];

    public int Animal { get; set; }
    public int Plant { get; set; }
    public int Ancient { get; set; }
    public int Technology { get; set; }
    public int Elemental { get; set; }

    public int GetAmount(KnowledgeType knowledgeType) => knowledgeType switch
    {
        KnowledgeType.ANIMAL => Animal,
        KnowledgeType.PLANT => Plant,
        KnowledgeType.ANCIENT => Ancient,
        KnowledgeType.TECHNOLOGY => Technology,
        KnowledgeType.ELEMENTAL => Elemental,
        _ => throw new ArgumentOutOfRangeException(nameof(knowledgeType), knowledgeType, null),
    };

    /// <summary>
    /// The assignments inside the arms do the work; the discard is there only because a switch
    /// expression must yield a value.
    /// </summary>
    public void Add(KnowledgeType knowledgeType, int amount) => _ = knowledgeType switch
    {
        KnowledgeType.ANIMAL => Animal += amount,
        KnowledgeType.PLANT => Plant += amount,
        KnowledgeType.ANCIENT => Ancient += amount,
        KnowledgeType.TECHNOLOGY => Technology += amount,
        KnowledgeType.ELEMENTAL => Elemental += amount,
        _ => throw new ArgumentOutOfRangeException(nameof(knowledgeType), knowledgeType, null),
    };

    /// <summary>
    /// Has no floor: 3 minus 5 leaves -2.
    /// </summary>
    public void Subtract(KnowledgeType knowledgeType, int amount) => Add(knowledgeType, -amount);

    public void Add(Knowledge other)
    {
        foreach (var type in SearchOrder)
            Add(type, other.GetAmount(type));
    }

    public void Subtract(Knowledge other)
    {
        foreach (var type in SearchOrder)
            Subtract(type, other.GetAmount(type));
    }

    /// <summary>
    /// Only amounts above zero count, so a record with Animal at -2 and the rest at 0 has no value.
    /// </summary>
    public bool HasValue() => FindFirstKind() is not null;

    /// <summary>The amount of a record that carries one kind only, such as a reward; 0 when it is empty.</summary>
    public int GetAmount() => FindFirstKind() is { } kind ? GetAmount(kind) : 0;

    public string GetResourceName() => FindFirstKind()?.ToString() ?? "";

    /// <summary>
    /// An empty record also gives ANIMAL; HasValue tells the two cases apart.
    /// </summary>
    public KnowledgeType GetKnowledgeType() => FindFirstKind() ?? KnowledgeType.ANIMAL;

    private KnowledgeType? FindFirstKind()
    {
        foreach (var type in SearchOrder)
        {
            if (GetAmount(type) > 0)
                return type;
        }

        return null;
    }
}
