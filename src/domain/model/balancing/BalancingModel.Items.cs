using System.Xml.Serialization;
using MemoryPack;
using ORV.Models.Embedded;

namespace ORV.Models;

public partial class BalancingModel
{
    /// <summary>How rare an item or a pet is.</summary>
    public enum ItemRarity { Common, Uncommon, Rare, Epic, Legendary }

    /// <summary>What an item is, what it grants when worn and what it does when used.</summary>
    [MemoryPackable(GenerateType.CircularReference, SerializeLayout.Sequential)]
    public sealed partial class ItemDefinition : EntityDefinitionModel
    {
        public enum ItemCategory { Material, Consumable, Head, Torso, Legs, Feet, Back, Hands, Repair, Food, PetFood }

        public enum ItemSubCategory
        {
            Tool, Material, Blueprint, FoodOrConsumable, Equipment, QuestItem, HealItem, RepairItem, PetFood,
        }

        public string SubType { get; set; } = "";
        public string Buff { get; set; } = "";
        public List<string> UnlockRecipes { get; set; } = [];
        public List<string> UnlockBuildings { get; set; } = [];
        public int MaxStackSize { get; set; } = 1;
        public ItemCategory Category { get; set; }

        /// <summary>Counts from 1; see <see cref="InventoryItemModel.GetRarity"/>.</summary>
        public int Rarity { get; set; }
        public Modifier Modifier { get; set; } = new();

        /// <summary>0 for an item that does not wear; of a repair kit, what it restores.</summary>
        public int MaxDurability { get; set; }
        public int Experience { get; set; }
        public int Premium { get; set; }
        public int MysteryKeys { get; set; }
        public int Water { get; set; }
        public Knowledge Knowledge { get; set; } = new();
        public bool Unique { get; set; }
        public List<CombatActionDefinition> CombatActions { get; set; } = [];
        public int Heal { get; set; }
        public bool AutoConsume { get; set; }
        public bool IsPremium { get; set; }
        public List<CurrencyReward> CurrencyRewards { get; set; } = [];
        public int BaseSellValue { get; set; }
        public int Level { get; set; }
        public int Tier { get; set; }

        /// <summary>Only such items take space in an inventory.</summary>
        public bool IsTrashable { get; set; }

        /// <summary><see cref="CurrencyRewards"/> as they came over the wire.</summary>
        [XmlIgnore, MemoryPackAllowSerialize]
        public List<Proto.Currency> PurseReward { get; set; } = [];

        [MemoryPackIgnore]
        public bool IsStackable => MaxStackSize > 1;

        [MemoryPackIgnore]
        public bool IsEquippable => Category is >= ItemCategory.Head and <= ItemCategory.Hands;

        [MemoryPackIgnore]
        public bool IsHealingNonFood => Category == ItemCategory.Consumable && Heal > 0;

        /// <summary>Of the plain item, without qualities.</summary>
        public ItemRarity GetRarity() => (ItemRarity)Math.Clamp(Rarity - 1, (int)ItemRarity.Common, (int)ItemRarity.Legendary);

        public bool HasDurability() => Category != ItemCategory.Repair;

        /// <summary>The number to show for so many of them: a bag of shells counts as what is in it.</summary>
        public int CountContents(int count) => CurrencyRewards is [var only] ? count * only.Amount : count;

        public ItemSubCategory GetItemSubCategory() => Category switch
        {
            _ when AutoConsume && UnlockRecipes.Count > 0 => ItemSubCategory.Blueprint,
            ItemCategory.Material when MaxDurability > 0 => ItemSubCategory.Tool,
            ItemCategory.Material => IsTrashable ? ItemSubCategory.Material : ItemSubCategory.QuestItem,
            ItemCategory.Consumable or ItemCategory.Food =>
                Heal < 1 ? ItemSubCategory.FoodOrConsumable : ItemSubCategory.HealItem,
            ItemCategory.Repair => ItemSubCategory.RepairItem,
            ItemCategory.PetFood => ItemSubCategory.PetFood,
            _ when IsEquippable => ItemSubCategory.Equipment,
            _ => throw new InvalidOperationException($"Unable to resolve ItemSubCategory for item {this}"),
        };

        public override string ToString() => $"{Type} (MaxStackSize: {MaxStackSize})";

        /// <summary>An amount of a currency that is given away.</summary>
        [MemoryPackable]
        public sealed partial class CurrencyReward
        {
            public required CurrencyDefinition Currency { get; set; }
            public int Amount { get; set; }
        }
    }

    /// <summary>A prefix or suffix that makes one item better or worse than its kind.</summary>
    [MemoryPackable(GenerateType.CircularReference, SerializeLayout.Sequential)]
    public sealed partial class ItemQualityDefinition : EntityDefinitionModel
    {
        public enum ItemQualityCategory { Prefix, Suffix }

        public ItemQualityCategory Category { get; set; }
        public float DurabilityFactor { get; set; }
        public int Rarity { get; set; }
        public List<CombatActionDefinition> CombatActions { get; set; } = [];
        public QualityModifier QualityModifier { get; set; } = new();
    }

    /// <summary>Where an item can be found.</summary>
    [MemoryPackable]
    public sealed partial class ItemSearchDefinition : EntityDefinitionModel
    {
        /// <summary>The key of the item that is searched for.</summary>
        public string Definition { get; set; } = "";
        public List<ItemSearchSourceDefinition> ItemSearchEntrydefinitions { get; set; } = [];
    }

    /// <summary>One source of an item, and how likely it yields it.</summary>
    [MemoryPackable]
    public sealed partial class ItemSearchSourceDefinition : EntityDefinitionModel
    {
        /// <summary>The key of the source.</summary>
        public string Definition { get; set; } = "";
        public int Probability { get; set; }
    }
}
