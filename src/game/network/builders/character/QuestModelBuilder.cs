/*
 * Turns quest and quest line payloads into one QuestsModel. A full list replaces both tables,
 * while the two smaller payloads change a single entry in the cached model. Quest lines pass
 * through CreateQuestlineModel, which checks the quest number that HasRewardToPickup later uses as
 * an index.
 */
using ORV.Rules;

namespace ORV.Builder;

/// <summary>Keeps the player's quests and quest lines, and decides when they ask for attention.</summary>
public sealed class QuestModelBuilder : BaseModelBuilder<QuestsModel>
{
    protected override void RegisterConverters()
    {
        RegisterConverter<Proto.Quests>(CreateOrUpdateQuestsModel);
        RegisterConverter<Proto.QuestCompleted>(UpdateCompletedQuest);
        RegisterConverter<Proto.QuestlineUpdate>(UpdateQuestline);
    }

    private QuestsModel CreateOrUpdateQuestsModel(Proto.Quests wire)
    {
        var quests = wire.quests.ToTable(quest => quest.definition, CreateQuestModel);
        // TryAdd leaves the server's quests alone and adds a fresh one for each definition that
        // was not listed, so every quest of the data set has an entry.
        foreach (var definition in Balancing.Quests.Values)
            quests.TryAdd(definition.QuestType, new QuestModel { Definition = definition });
        var lines = wire.questlines.ToTable(line => line.type, CreateQuestlineModel);

        var model = GetOrInit<QuestsModel>();
        model.Quests = quests;
        model.QuestLines = lines;
        model.ShowQuestlineNotification = wire.questlines.Exists(line => HasRewardToPickup(lines[line.type!], line));
        return model;
    }

    private QuestsModel UpdateCompletedQuest(Proto.QuestCompleted wire)
    {
        var model = GetOrInit<QuestsModel>();
        // CurrentLevel is an index into Levels: with 3 levels, 2 is the last that has a goal, and
        // at 3 there is nothing left to fill. Only the progress is raised to the goal; the level
        // stays.
        if (model.Quests.TryGetValue(wire.definition, out var quest) && quest.CurrentLevel < quest.Definition.Levels.Count)
            quest.Progress = quest.Definition.Levels[quest.CurrentLevel].goal;
        return model;
    }

    private QuestsModel UpdateQuestline(Proto.QuestlineUpdate update)
    {
        var wire = update.questline ?? new Proto.Questline();
        var line = CreateQuestlineModel(wire);

        var model = GetOrInit<QuestsModel>();
        // A line takes the place of its prequel, which leaves the table. If the line had no entry
        // yet, the prequel is the old state to compare with.
        model.QuestLines.Remove(line.Definition.Prequel, out var prequel);
        var old = model.QuestLines.GetValueOrDefault(line.Type) ?? prequel;
        model.QuestLines[line.Type] = line;

        // Without an old line the first comparison is null against a number, which is true, so the
        // second one is not reached with a null.
        bool hasAdvanced = old?.CurrentQuest != line.CurrentQuest || old.CurrentQuestProgress != line.CurrentQuestProgress;
        model.ShowQuestlineNotification = HasRewardToPickup(line, wire);
        // The hint is only switched on here and stays on through later updates, whereas the
        // notification is set anew each time.
        model.ShowQuestlineHint |= model.ShowQuestlineNotification || hasAdvanced;
        return model;
    }

    private QuestModel CreateQuestModel(Proto.Quest wire) =>
        new()
        {
            Definition = Balancing.GetQuest(wire.definition.ToString()),
            CurrentLevel = wire.level,
            Progress = wire.progress,
        };

    private QuestlineModel CreateQuestlineModel(Proto.Questline wire)
    {
        var definition = Balancing.GetQuestline(wire.type);
        // A number equal to the count is allowed and means that the line is finished: with 3
        // quests, 0 to 3 pass, and -1 and 4 are refused.
        if (wire.current_quest < 0 || wire.current_quest > definition.Quests.Count)
            throw new InvalidDataException($"The quest line {wire.type} has no quest {wire.current_quest}.");

        return new QuestlineModel
        {
            Type = definition.Type,
            Definition = definition,
            CurrentQuest = wire.current_quest,
            CurrentQuestProgress = wire.current_quest_progress,
            IsRewardClaimed = wire.is_reward_claimed,
        };
    }

    /// <summary>
    /// On a finished line, either the line's own reward or that of its last quest is enough. Before
    /// that, the current quest has to stand at its goal with its reward unclaimed. The payload is
    /// needed next to the model, which does not keep the claim of the current quest.
    /// </summary>
    private static bool HasRewardToPickup(QuestlineModel line, Proto.Questline wire) =>
        line.CurrentQuest == line.Definition.Quests.Count
            ? !wire.is_reward_claimed || !wire.is_current_quest_reward_claimed
            : line.CurrentQuestProgress == line.Definition.Quests[line.CurrentQuest].Goal
                && !wire.is_current_quest_reward_claimed;
}
