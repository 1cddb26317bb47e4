using static ORV.Models.BalancingModel;
using Material = ORV.Models.BalancingModel.RecipeDefinition.Material;

namespace ORV.Rules;

/// <summary>What crafting and building really take when missing parts are crafted on the way.</summary>
/// <remarks>A recipe that needs its own result, or nothing at all, is not used for a missing part.</remarks>
public static class IngredientRules
{
    /// <summary>
    /// By item type: what the stock supplies, then for each missing unit the ingredients of its recipe, and the plain
    /// shortfall of what cannot be crafted. The materials can be had when the stock covers every entry.
    /// </summary>
    public static Dictionary<string, int> GetRequired(
        BalancingModel balancing,
        IEnumerable<Material> materials,
        Func<string, int> getStock,
        Func<RecipeDefinition, bool> isCraftable)
    {
        var order = new Order(balancing, getStock, isCraftable);
        foreach (var material in materials)
            order.Request(material.ItemDefinition.Type, material.Count);
        return order.Reserved;
    }

    /// <summary>The materials that are short even so, in their order. Raw ones are served before those made of them.</summary>
    public static List<ItemDefinition> GetMissing(
        BalancingModel balancing,
        List<Material> materials,
        Func<string, int> getStock,
        Func<RecipeDefinition, bool> isCraftable)
    {
        var order = new Order(balancing, getStock, isCraftable);
        var missing = materials.OrderBy(material => FindRecipe(balancing, material.ItemDefinition.Type) is not null)
            .Where(material => !order.Request(material.ItemDefinition.Type, material.Count))
            .ToHashSet();
        return [.. materials.Where(missing.Contains).Select(material => material.ItemDefinition)];
    }

    /// <summary>How often the materials can be had; step by step, the scarcest is replaced by what it is made of.</summary>
    /// <param name="atLeastOnce">Stops counting as soon as the answer is above 0.</param>
    public static int GetMaximumAmount(
        BalancingModel balancing,
        IEnumerable<Material> materials,
        Func<string, int> getStock,
        Func<RecipeDefinition, bool> isCraftable,
        bool atLeastOnce)
    {
        var order = new Order(balancing, getStock, isCraftable);
        OrderedDictionary<string, int> needs = [];
        foreach (var material in materials.Where(material => material.Count > 0))
            Need(material.ItemDefinition.Type, material.Count);
        if (needs.Count == 0)
            return 0;

        int total = 0;
        while (true)
        {
            var (scarcest, count) = needs.MinBy(Crafts);
            int crafts = Crafts(new(scarcest, count));
            total += crafts;
            if ((atLeastOnce && total > 0) || order.FindUsableRecipe(scarcest) is not { } recipe)
                return total;

            foreach (var need in needs)
                order.Reserve(need.Key, crafts * need.Value);
            int leftOver = order.Remaining(scarcest);
            order.Reserve(scarcest, leftOver);
            needs.Remove(scarcest);
            foreach (var ingredient in recipe.Ingredients)
            {
                order.Reserve(ingredient.ItemDefinition.Type, -leftOver * ingredient.Count);
                Need(ingredient.ItemDefinition.Type, ingredient.Count * count);
            }
        }

        void Need(string type, int count) => needs[type] = needs.GetValueOrDefault(type) + count;

        int Crafts(KeyValuePair<string, int> need) => order.Remaining(need.Key) / need.Value;
    }

    private static RecipeDefinition? FindRecipe(BalancingModel balancing, string itemType) =>
        balancing.Recipes.Values
            .FirstOrDefault(recipe => recipe.Result.Exists(result => result.ItemDefinition.Type == itemType));

    /// <summary>What one calculation has set aside so far.</summary>
    private sealed class Order(BalancingModel balancing, Func<string, int> getStock, Func<RecipeDefinition, bool> isCraftable)
    {
        public Dictionary<string, int> Reserved { get; } = [];

        public int Remaining(string type) => Math.Max(0, getStock(type) - Reserved.GetValueOrDefault(type));

        public void Reserve(string type, int count) => Reserved[type] = Reserved.GetValueOrDefault(type) + count;

        /// <returns>Whether all of it can be had.</returns>
        public bool Request(string type, int count)
        {
            int shortfall = Math.Max(0, count - Remaining(type));
            var recipe = shortfall > 0 ? FindUsableRecipe(type) : null;
            int taken = recipe is null ? count : count - shortfall;
            if (taken > 0)
                Reserve(type, taken);
            if (recipe is null)
                return shortfall == 0;

            bool isCovered = true;
            foreach (var ingredient in recipe.Ingredients)
                isCovered &= Request(ingredient.ItemDefinition.Type, ingredient.Count * shortfall);
            return isCovered;
        }

        public RecipeDefinition? FindUsableRecipe(string type) =>
            FindCraftable(type) is { Ingredients.Count: > 0 } recipe
            && recipe.Ingredients.TrueForAll(ingredient => ingredient.Count > 0)
            && !Needs(recipe, type, [])
                ? recipe
                : null;

        private RecipeDefinition? FindCraftable(string type) =>
            FindRecipe(balancing, type) is { } recipe && isCraftable(recipe) ? recipe : null;

        private bool Needs(RecipeDefinition recipe, string type, HashSet<string> visited) =>
            recipe.Ingredients.Select(ingredient => ingredient.ItemDefinition.Type)
                .Where(visited.Add)
                .Any(part => part == type || (FindCraftable(part) is { } inner && Needs(inner, type, visited)));
    }
}
