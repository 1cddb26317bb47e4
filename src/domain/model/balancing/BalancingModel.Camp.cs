using System.Text.RegularExpressions;
using MemoryPack;
using ORV.Helper;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Models;

public partial class BalancingModel
{
    /// <summary>The tabs of the crafting screens.</summary>
    public enum CraftingCategory { None, All, Weapons, Equipment, Materials, Food }

    /// <summary>What is crafted from what, and where.</summary>
    [MemoryPackable]
    public sealed partial class RecipeDefinition : EntityDefinitionModel
    {
        /// <summary>The blueprint parts that unlock the recipe.</summary>
        public int RequiredParts { get; set; } = 1;
        public string CraftingStation { get; set; } = "";
        public List<Material> Result { get; set; } = [];
        public List<Material> Ingredients { get; set; } = [];
        public bool Rerollable { get; set; }

        public int GetIngredientIndex(string itemType) => Material.IndexOf(Ingredients, itemType);

        public CraftingCategory GetCraftingCategory() => Result[0].ItemDefinition.Category switch
        {
            ItemCategory.Material or ItemCategory.Consumable or ItemCategory.Repair => CraftingCategory.Materials,
            >= ItemCategory.Head and <= ItemCategory.Back => CraftingCategory.Equipment,
            ItemCategory.Hands => CraftingCategory.Weapons,
            ItemCategory.Food or ItemCategory.PetFood => CraftingCategory.Food,
            _ => CraftingCategory.None,
        };

        /// <summary>A number of one item; two materials are equal when their items are, whatever the counts.</summary>
        [MemoryPackable]
        public sealed partial class Material : IEquatable<Material>
        {
            public required ItemDefinition ItemDefinition { get; set; }
            public int Count { get; set; }

            public bool Equals(Material? other) => ItemDefinition.Equals(other?.ItemDefinition);

            public override bool Equals(object? obj) => Equals(obj as Material);

            public override int GetHashCode() => ItemDefinition.GetHashCode();

            internal static int IndexOf(List<Material> materials, string itemType) =>
                materials.FindIndex(material => material.ItemDefinition.Type == itemType);
        }
    }

    /// <summary>A building of the camp, with what each of its levels costs and gives.</summary>
    [MemoryPackable]
    public sealed partial class BuildingDefinition : EntityDefinitionModel
    {
        private Match? _tierMarker;

        public enum BuildingCategory { Crafting, Storage, Shelter, Job, Water, Connector, Pet }

        public BuildingCategory Category { get; set; }
        public int MaxLevel { get; set; }
        public SerializableDictionary<int, BuildingLevel> Levels { get; set; } = [];

        /// <summary>What follows the tier in a key such as "building_t2_storage"; null for a key without a tier.</summary>
        [MemoryPackIgnore]
        public string? Building => TierMarker.Success ? TierMarker.Groups[2].Value : null;

        /// <summary>The digit in a key such as "building_t2_storage"; -1 for a key without one.</summary>
        [MemoryPackIgnore]
        public int Tier => TierMarker.Success ? TierMarker.Groups[1].ValueSpan[0] - '0' : -1;

        private Match TierMarker => _tierMarker is { Success: true } ? _tierMarker : _tierMarker = TierPattern().Match(Type);

        public bool IsPremiumBuilding() => Levels.Values.Any(level => level.Premium >= 1);

        [GeneratedRegex(@"_t([0-9])_(\w+)")]
        private static partial Regex TierPattern();

        /// <summary>One level of a building.</summary>
        [MemoryPackable]
        public sealed partial class BuildingLevel
        {
            /// <summary>What the level gives, in the unit of the building's category: slots, water, pet ranks.</summary>
            public int Function { get; set; }
            public int Premium { get; set; }
            public List<RecipeDefinition.Material> Materials { get; set; } = [];

            public int FindMaterialIndex(string itemType) => RecipeDefinition.Material.IndexOf(Materials, itemType);
        }
    }
}
