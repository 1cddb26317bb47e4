using MemoryPack;
using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>A chapter of the diary: quests that are played one after the other.</summary>
[MemoryPackable]
public sealed partial class QuestlineDefinitionModel : EntityDefinitionModel
{
    public string Sequel { get; set; } = "";
    public List<RecipeDefinition.Material> Reward { get; set; } = [];
    public List<QuestlineQuestModel> Quests { get; set; } = [];
    public string Prequel { get; set; } = "";
    public string Name { get; set; } = "";
    public int MinLevel { get; set; }
    public DateTime AvailableFrom { get; set; }
    public DateTime AvailableTo { get; set; }
    public bool IsActive { get; set; }
    public bool IsRepeatable { get; set; }
}

/// <summary>One quest of a quest line.</summary>
[MemoryPackable]
public sealed partial class QuestlineQuestModel : EntityDefinitionModel
{
    public string LocaId { get; set; } = "";
    public Proto.QuestType QuestType { get; set; }

    [MemoryPackAllowSerialize]
    public Proto.QuestCondition? Condition { get; set; }

    /// <summary>Progress counts only after the quest has been triggered.</summary>
    public bool WaitForTrigger { get; set; }
    public int Goal { get; set; }
    public int Order { get; set; }
    public List<RecipeDefinition.Material> Reward { get; set; } = [];
}
