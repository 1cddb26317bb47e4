/*
 * Translates wire enumerations into client ones by comparing member names without regard to
 * underscores and case. Find reads a table that Namesakes builds once for each pair of
 * enumerations, and the ToModel overloads use it directly or through FindOrLog, except the one for
 * buffs. Each overload settles what a value without a namesake does: throw, log and fall back, or
 * fall back silently. Perks arrive as texts, so ToPerkType has a table of its own with exact
 * names.
 */
using System.Collections.Frozen;
using System.Text.Json;
using static ORV.Models.BalancingModel;

namespace ORV.Builder;

/// <summary>Maps the enumerations of the wire to the client's. The two sides are numbered differently, so names decide.</summary>
public static class WireEnums
{
    /// <summary>
    /// The keys are the wire's spelling: ExtraRepair is stored as "EXTRA_REPAIR". None is the
    /// exception and keeps its own spelling, so "None" is found and "NONE" is not.
    /// </summary>
    private static readonly FrozenDictionary<string, PerkType> PerkTypes = Enum.GetValues<PerkType>()
        .ToFrozenDictionary(perk => perk == PerkType.None ? nameof(PerkType.None) : ToWireName(perk.ToString()));

    /// <summary>
    /// An unknown category falls back to Crafting without a log entry.
    /// </summary>
    public static BuildingDefinition.BuildingCategory ToModel(this Proto.BuildingDefinition.Category category) =>
        Find(category, out BuildingDefinition.BuildingCategory mapped) ? mapped : BuildingDefinition.BuildingCategory.Crafting;

    /// <summary>
    /// Compares one value instead of using names: whatever is not BUFF counts as a debuff, a member
    /// added later included.
    /// </summary>
    public static BuffCategory ToModel(this Proto.StatusChangeCategory category) =>
        category == Proto.StatusChangeCategory.BUFF ? BuffCategory.Buff : BuffCategory.Debuff;

    /// <summary>
    /// An unknown category is logged and becomes Material, so the item still loads.
    /// </summary>
    public static ItemDefinition.ItemCategory ToModel(this Proto.ItemDefinition.Category category) =>
        FindOrLog(category, ItemDefinition.ItemCategory.Material, "Item Category");

    public static ItemQualityDefinition.ItemQualityCategory ToModel(this Proto.ItemQualityDefinition.Category category) =>
        Find(category, out ItemQualityDefinition.ItemQualityCategory mapped)
            ? mapped
            : throw new ArgumentOutOfRangeException(nameof(category), category, null);

    public static EnemyDefinition.CombatRoleType ToModel(this Proto.EnemyDefinition.GroupAiRole role) =>
        Find(role, out EnemyDefinition.CombatRoleType mapped) ? mapped : EnemyDefinition.CombatRoleType.Default;

    /// <summary>
    /// Throws InvalidDataException, as the effect types do, while item qualities, stances and
    /// farming triggers throw ArgumentOutOfRangeException. Code that catches a failed mapping has
    /// to expect both.
    /// </summary>
    public static CombatTarget ToModel(this Proto.Target target) =>
        Find(target, out CombatTarget mapped) ? mapped : throw new InvalidDataException($"CombatTarget has no mapping: {target}");

    public static CombatEffectType ToModel(this Proto.CombatEffect.Type type) =>
        Find(type, out CombatEffectType mapped)
            ? mapped
            : throw new InvalidDataException($"CombatEffectType has no mapping: {type}");

    /// <summary>Battles know no counter and no immobile stance, so a data set with one is refused.</summary>
    public static int ToModel(this Proto.StanceDefinition.Category category) =>
        Find(category, out StanceNumber mapped)
            ? (int)mapped
            : throw new ArgumentOutOfRangeException(nameof(category), category, null);

    public static PerkDefinition.ArithmeticType ToModel(this Proto.PerkDefinition.Arithmetic arithmetic) =>
        FindOrLog(arithmetic, PerkDefinition.ArithmeticType.None, "Perk Arithmetic");

    public static InboxModel.InboxMessage.MessageType ToModel(this Proto.Message.Type type) =>
        FindOrLog(type, InboxModel.InboxMessage.MessageType.System, "Inbox Message Type");

    public static FarmingEventModel.FarmingTrigger ToModel(this Proto.FarmingEvent.Trigger trigger) =>
        Find(trigger, out FarmingEventModel.FarmingTrigger mapped)
            ? mapped
            : throw new ArgumentOutOfRangeException(nameof(trigger), trigger, null);

    /// <summary>Perks travel as texts such as "EXTRA_REPAIR", which must match letter for letter.</summary>
    public static PerkType ToPerkType(string? name)
    {
        // The lookup takes "" in place of null, because a dictionary refuses a null key. The
        // second test looks at the name itself, so a null is logged while an empty text stays
        // quiet.
        if (!PerkTypes.TryGetValue(name ?? "", out var perk) && name != "")
            Trace.TraceError($"Unimplemented Perk Type: {name}");
        // After a miss, TryGetValue has left the member numbered 0 in perk, and that is returned.
        return perk;
    }

    private static string ToWireName(string name) => JsonNamingPolicy.SnakeCaseUpper.ConvertName(name);

    /// <summary>
    /// On false, mapped holds the member numbered 0, which may be a real value, so callers must go
    /// by the result.
    /// </summary>
    public static bool Find<TWire, TModel>(TWire value, out TModel mapped)
        where TWire : struct, Enum
        where TModel : struct, Enum =>
        Namesakes<TWire, TModel>.Table.TryGetValue(value, out mapped);

    private static TModel FindOrLog<TWire, TModel>(TWire value, TModel fallback, string kind)
        where TWire : struct, Enum
        where TModel : struct, Enum
    {
        if (Find(value, out TModel mapped))
            return mapped;

        Trace.TraceError($"Unimplemented {kind}: {value}");
        return fallback;
    }

    /// <summary>Pairs PET_FOOD with PetFood, once for each two enumerations.</summary>
    private static class Namesakes<TWire, TModel>
        where TWire : struct, Enum
        where TModel : struct, Enum
    {
        /// <summary>
        /// Each pair of type arguments has its own copy of this field. The runtime runs the static
        /// constructor once before first use, and afterwards the table is only read, so threads can
        /// share it without a lock.
        /// </summary>
        public static readonly Dictionary<TWire, TModel> Table = [];

        static Namesakes()
        {
            foreach (var value in Enum.GetValues<TWire>())
            {
                // PET_FOOD is tried as "PETFOOD", which matches PetFood once case is ignored. A
                // member without a namesake gets no entry, nor does a received number that the
                // wire enumeration does not name; for both, Find returns false.
                if (Enum.TryParse(value.ToString().Replace("_", ""), ignoreCase: true, out TModel namesake))
                    Table[value] = namesake;
            }
        }
    }
}
