/*
 * Turns the string keys and level numbers that other data carries into the definitions of a
 * balancing data set. Lookups by type mostly go through one shared helper, while currencies,
 * perks, skills and levels query their tables directly because they treat a miss or a null
 * differently. No state is kept here, so a result depends only on the data set and the key. Only
 * the level lookup clones; the others hand out what the table holds, so a change to such an object
 * would show up in later lookups.
 */
using ORV.Helper;
using static ORV.Models.BalancingModel;

namespace ORV.Rules;

/// <summary>Finds definitions in a data set; an unknown key is an error that names the kind and the key.</summary>
public static class BalancingLookups
{
    /// <summary>
    /// Makes the lookups callable on the model itself, as LevelRules does with
    /// balancing.GetLevel(level + 1).
    /// </summary>
    extension(BalancingModel balancing)
    {
        // The last argument only words the error: an unknown key "x" gives "The Item was not found
        // in the balancing data: x".
        public ItemDefinition GetItem(string? type) => Find(balancing.Items, type, "Item");

        public ItemQualityDefinition GetItemQuality(string? type) => Find(balancing.ItemQualities, type, "ItemQuality");

        public PoiDefinition GetPoi(string? type) => Find(balancing.Pois, type, "poi");

        public PetDefinitionModel GetPet(string? type) => Find(balancing.PetDefinitions, type, "pet");

        public EnemyDefinition GetEnemy(string? type) => Find(balancing.Enemies, type, "Enemy");

        public HazardDefinition GetHazard(string? type) => Find(balancing.Hazards, type, "Hazard");

        public RoleDefinition GetRole(string? type) => Find(balancing.RoleDefinitions, type, "RoleDefinition");

        public CombatActionDefinition GetCombatAction(string? type) => Find(balancing.CombatActions, type, "CombatAction");

        public BuffDefinition GetBuff(string? type) => Find(balancing.Buffs, type, "Buff");

        public TraderDefinition GetTrader(string? type) => Find(balancing.Traders, type, "trader");

        // Reads a different table from GetTrader, and its longer kind tells the two apart in an
        // error.
        public FriendErrandDefinition GetFriendErrand(string? type) =>
            Find(balancing.FriendErrands, type, "friend errands trader");

        public BuildingDefinition GetBuilding(string? type) => Find(balancing.Buildings, type, "Building");

        public StanceDefinition GetStance(string? type) => Find(balancing.Stances, type, "Stance");

        public RegionDefinitionModel GetRegion(string? type) => Find(balancing.Regions, type, "Region");

        public RecipeDefinition GetRecipe(string? type) => Find(balancing.Recipes, type, "Recipe");

        public JobDefinitionModel GetJob(string? type) => Find(balancing.JobDefinitions, type, "JobDefinition");

        public QuestDefinition GetQuest(string? type) => Find(balancing.Quests, type, "Quest");

        public QuestlineDefinitionModel GetQuestline(string? type) => Find(balancing.QuestLineDefinitions, type, "Questline");

        public DailyLoginDefinition GetDailyLogin(string? month) =>
            Find(balancing.DailyLoginRewards, month, "DailyLoginDefinition");

        // Null is looked up as an empty key, and an entry whose value is null counts as missing
        // too.
        public CurrencyDefinition GetCurrency(string? type) =>
            balancing.Currencies.GetValueOrDefault(type ?? "")
            ?? throw new KeyNotFoundException($"No CurrencyDefinition found in balancing for: {type}");

        public PerkDefinition GetPerk(string? type) =>
            balancing.Perks.GetValueOrDefault(type ?? "")
            ?? throw new KeyNotFoundException($"No PerkDefinition found in balancing for: {type}");

        /// <summary>A skill that the data set no longer has is left out.</summary>
        public IEnumerable<SkillDefinition> GetSkills(IEnumerable<string> ids) =>
            ids.Select(balancing.Skills.GetValueOrDefault).OfType<SkillDefinition>();

        /// <summary>A copy that the caller may change; levels beyond the last get the last.</summary>
        public LevelDefinition GetLevel(int level) =>
            balancing.Levels.GetValueOrDefault(Math.Min(level, balancing.MaxLevel))?.Clone()
            ?? throw new KeyNotFoundException($"The Level was not found in the balancing data: {level}");
    }

    /// <summary>
    /// The null test must come first, since a dictionary throws ArgumentNullException for a null
    /// key; this way null and unknown keys both end in KeyNotFoundException.
    /// </summary>
    private static T Find<T>(SerializableDictionary<string, T> table, string? type, string kind) =>
        type is not null && table.TryGetValue(type, out var definition)
            ? definition
            : throw new KeyNotFoundException($"The {kind} was not found in the balancing data: {type}");
}
