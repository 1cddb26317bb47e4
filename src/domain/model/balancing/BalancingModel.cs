using MemoryPack;
using ORV.Helper;

namespace ORV.Models;

/// <summary>The game-design data set: tuning values, and tables of definitions that point at each other.</summary>
[MemoryPackable]
public partial class BalancingModel : IModel
{
    /// <summary>0 until a data set has arrived.</summary>
    public int Id { get; set; }
    public int Version { get; set; }
    public string? ClientVersion { get; set; }
    public string? Server { get; set; }

    public int MaxLevel { get; set; }
    public float StarvationRate { get; set; }
    public float SufferRate { get; set; }
    public int FowViewDistance { get; set; }
    public int FowRandomSeed { get; set; }
    public float RangePerPerception { get; set; }
    public int JobFinishInterval { get; set; }

    /// <summary>The premium price of the n-th water refill.</summary>
    public List<int> CostWater { get; set; } = [];
    public int PremiumWaterRefill { get; set; }
    public int CostSaveLootToInbox { get; set; }
    public int CostRepairBase { get; set; }
    public int CostJobFinishInterval { get; set; }
    public int CostJobFinishFriend { get; set; }
    public int CostCraftingReroll { get; set; }

    /// <summary>The premium price of the n-th additional loot in a stage.</summary>
    public List<int> CostAdditionalLoot { get; set; } = [];
    public int CostInventorySlotBase { get; set; }

    /// <summary>Seconds for one unit of water.</summary>
    public int WaterRechargeInterval { get; set; }
    public int WaterBaseLimit { get; set; }
    public int WaterLevelUpReward { get; set; }

    /// <summary>By the number of objectives completed.</summary>
    public List<float> JourneyPointMultiplier { get; set; } = [];
    public int FacebookConnectPremium { get; set; }
    public int BaseFriendLimit { get; set; }

    /// <summary>Times of day such as "08:00", earliest first.</summary>
    public List<string> FreeDailyWaterTimestamps { get; set; } = [];
    public int FreeDailyWaterAmount { get; set; }
    public int FreeDailyWaterInterval { get; set; }
    public float SellRarityMultiplier { get; set; }
    public float SellRarityOffset { get; set; }
    public string GeneralSellCurrency { get; set; } = "";

    /// <summary>The shards that each pet rank costs, from rank 1.</summary>
    public List<int> PetUpgradeCosts { get; set; } = [];
    public int CostPremiumKnowledge { get; set; }

    [MemoryPackIgnore]
    public int StoryPointsAfterTutorialComplete => 1000;

    public SerializableDictionary<string, SkillDefinition> Skills { get; set; } = [];

    /// <summary>By the name of the quest type, such as "DAILY_LOGIN".</summary>
    public SerializableDictionary<string, QuestDefinition> Quests { get; set; } = [];
    public SerializableDictionary<string, TraderDefinition> Traders { get; set; } = [];
    public SerializableDictionary<string, FriendErrandDefinition> FriendErrands { get; set; } = [];
    public SerializableDictionary<int, LevelDefinition> Levels { get; set; } = [];
    public SerializableDictionary<string, RegionDefinitionModel> Regions { get; set; } = [];
    public SerializableDictionary<string, ItemDefinition> Items { get; set; } = [];
    public SerializableDictionary<string, ItemQualityDefinition> ItemQualities { get; set; } = [];
    public SerializableDictionary<string, BuffDefinition> Buffs { get; set; } = [];
    public SerializableDictionary<string, PoiDefinition> Pois { get; set; } = [];
    public SerializableDictionary<string, EnemyDefinition> Enemies { get; set; } = [];
    public SerializableDictionary<string, HazardDefinition> Hazards { get; set; } = [];
    public SerializableDictionary<string, BuildingDefinition> Buildings { get; set; } = [];
    public SerializableDictionary<string, RecipeDefinition> Recipes { get; set; } = [];
    public SerializableDictionary<string, JourneyMilestoneDefinitionModel> JourneyMilestones { get; set; } = [];
    public SerializableDictionary<string, RoleDefinition> RoleDefinitions { get; set; } = [];
    public SerializableDictionary<string, JobDefinitionModel> JobDefinitions { get; set; } = [];
    public SerializableDictionary<string, QuestlineDefinitionModel> QuestLineDefinitions { get; set; } = [];
    public SerializableDictionary<string, StanceDefinition> Stances { get; set; } = [];
    public SerializableDictionary<string, CombatActionDefinition> CombatActions { get; set; } = [];

    /// <summary>By the English name of the month.</summary>
    public SerializableDictionary<string, DailyLoginDefinition> DailyLoginRewards { get; set; } = [];
    public SerializableDictionary<string, MysteryChestFamilyDefinition> MysteryChestFamilies { get; set; } = [];
    public SerializableDictionary<string, CurrencyDefinition> Currencies { get; set; } = [];
    public SerializableDictionary<string, FreemiumDefinition> Freemiums { get; set; } = [];

    /// <summary>By the item that is searched for. Comes with a payload of its own and outlives a new data set.</summary>
    public SerializableDictionary<string, ItemSearchDefinition> ItemSearchs { get; set; } = [];
    public SerializableDictionary<string, PerkDefinition> Perks { get; set; } = [];
    public SerializableDictionary<string, PetDefinitionModel> PetDefinitions { get; set; } = [];

    /// <summary>Marks a piece of game-design data.</summary>
    public interface IEntity;

    /// <summary>A definition that is known by its key; two with the same key count as the same.</summary>
    public abstract class EntityDefinitionModel : IEntity, IEquatable<EntityDefinitionModel>
    {
        public string Type { get; set; } = "";

        public virtual bool Equals(EntityDefinitionModel? other) => other is not null && Type == other.Type;

        public override bool Equals(object? obj) => obj?.GetType() == GetType() && Equals((EntityDefinitionModel)obj);

        // Tables keyed by a definition must still find their entries after a new data set has replaced the objects.
        public override int GetHashCode() => Type.GetHashCode();
    }
}
