using MemoryPack;

namespace ORV.Models;

public partial class BalancingModel
{
    /// <summary>What the stages of one part of the island cost and yield.</summary>
    [MemoryPackable]
    public sealed partial class RegionDefinitionModel : EntityDefinitionModel
    {
        public int WaterCosts { get; set; }
        public int KnowledgePoint { get; set; }
        public float AdditionalKnowledgeChance { get; set; }
        public int Experience { get; set; }
        public int FarmableFromStoryProgress { get; set; }
        public int RankingPoints { get; set; }
    }

    /// <summary>A kind of thing in a stage that the player can use.</summary>
    [MemoryPackable]
    public sealed partial class PoiDefinition : EntityDefinitionModel
    {
        /// <summary>How often it can be used.</summary>
        public int Load { get; set; }
        public string[] RequiredItems { get; set; } = [];
        public bool ConsumeItem { get; set; }
        public string RequiredSkill { get; set; } = "";
        public int InjuryChance { get; set; }
        public string InjuryBuff { get; set; } = "";
        public int Experience { get; set; }
        public int RankingPoints { get; set; }
    }

    /// <summary>A kind of trap.</summary>
    [MemoryPackable]
    public sealed partial class HazardDefinition : EntityDefinitionModel
    {
        public int Load { get; set; }
        public int CoolDown { get; set; }
        public bool InitialTrigger { get; set; }
        public string InjuryBuff { get; set; } = "";
        public int InjuryChance { get; set; }
        public int Damage { get; set; }
    }

    /// <summary>A step of the journey that is paid with journey points.</summary>
    [MemoryPackable]
    public sealed partial class JourneyMilestoneDefinitionModel : EntityDefinitionModel
    {
        public int JourneyPointCost { get; set; }
        public int StoryRequirement { get; set; }
    }
}
