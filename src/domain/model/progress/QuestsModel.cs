using ORV.Helper;

namespace ORV.Models;

/// <summary>Where the player is with every quest and quest line.</summary>
public sealed class QuestsModel : IModel
{
    public SerializableDictionary<Proto.QuestType, QuestModel> Quests { get; set; } = [];
    public SerializableDictionary<string, QuestlineModel> QuestLines { get; set; } = [];

    /// <summary>A quest line has a reward waiting.</summary>
    public bool ShowQuestlineNotification { get; set; }

    /// <summary>A quest line has started or advanced since the HUD last said so.</summary>
    public bool ShowQuestlineHint { get; set; } = true;
}

/// <summary>The progress of a daily quest or an achievement.</summary>
public sealed class QuestModel : IModel
{
    public required BalancingModel.QuestDefinition Definition { get; set; }

    /// <summary>The levels that are done, and so the index of the one being played.</summary>
    public int CurrentLevel { get; set; }
    public int Progress { get; set; }
    public DateTime LastReset { get; set; }
}

/// <summary>The progress of a quest line.</summary>
public sealed class QuestlineModel : IModel
{
    public string Type { get; set; } = "";
    public required QuestlineDefinitionModel Definition { get; set; }

    /// <summary>An index into the line's quests; their number once all are done.</summary>
    public int CurrentQuest { get; set; }
    public int CurrentQuestProgress { get; set; }

    /// <summary>A line that is paid out stays until its sequel begins, which may ask for a higher level.</summary>
    public bool IsRewardClaimed { get; set; }
}

/// <summary>The order in which the quest log lists quests.</summary>
public enum QuestStatus { ReadyToClaim, InProgress, Finished }
