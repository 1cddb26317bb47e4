namespace ORV.Server;

/// <summary>Counts what a player does towards daily quests, achievements and the current step of the questline.</summary>
internal sealed class QuestLog(Player player)
{
    private readonly List<QuestType> _reached = [];
    private bool _dailiesWereReset;
    private bool _questlineChanged;

    public IEnumerable<Quest> Dailies => Definitions.Where(quest => quest.daily && IsActive(quest)).Select(Get);

    public QuestlineDefinition? Questline => FindQuestline(player.State.Questline?.type);

    /// <summary>None once every step of the questline has been claimed.</summary>
    public QuestlineQuest? CurrentStep => Questline?.quests.ElementAtOrDefault(player.State.Questline!.current_quest);

    private List<QuestDefinition> Definitions => player.Design.Profile.quests;

    public Quests ToWire() => new Quests()
        .With(wire => wire.quests, player.State.Quests)
        .With(wire => wire.questlines, player.State.Questline is { } line ? [line] : []);

    /// <param name="subject">The type of the item, enemy or building, or the id of the stage, that a step may ask for.</param>
    public void Count(QuestType type, int amount = 1, string? subject = null, string? region = null) =>
        Advance(type, progress => (int)Math.Min(int.MaxValue, (long)progress + amount), subject, region);

    /// <summary>For quests that ask for a height, not for a sum.</summary>
    public void Reach(QuestType type, int value) => Advance(type, progress => Math.Max(progress, value), null, null);

    /// <summary>None once every level of the quest has been claimed.</summary>
    public QuestLevelDefinition? GetCurrentLevel(Quest quest) =>
        Definitions.Find(definition => definition.type == quest.definition)?.levels.ElementAtOrDefault(quest.level);

    /// <summary>The client offers the reward only while the progress equals the goal, so it never goes beyond.</summary>
    public void SetStepProgress(int progress)
    {
        Refusal.Unless(CurrentStep is not null, ErrorCodes.QuestlineNotFound);
        var line = player.State.Questline!;
        int capped = Math.Clamp(progress, 0, CurrentStep.goal);
        _questlineChanged |= capped != line.current_quest_progress;
        line.current_quest_progress = capped;
    }

    public void FinishStep()
    {
        var line = player.State.Questline!;
        line.current_quest++;
        line.current_quest_progress = 0;
        line.is_current_quest_reward_claimed = CurrentStep is null;
        BeginStep();
    }

    public void FinishQuestline()
    {
        player.State.Questline!.is_reward_claimed = true;
        _questlineChanged = true;
        StartQuestlineIfDue();
    }

    public void StartQuestlineIfDue()
    {
        var next = player.State.Questline switch
        {
            null => player.Design.Profile.questlines.Find(line => line.prequel.Length == 0),
            { is_reward_claimed: true } =>
                FindQuestline(Questline?.sequel) ?? (Questline is { isRepeatable: true } own ? own : null),
            _ => null,
        };
        if (next is not { isActive: true } || next.minLevel > player.State.Level || !IsInSeason(next))
            return;

        player.State.Questline = new Questline { type = next.type };
        BeginStep();
    }

    public void ResetDailies()
    {
        player.State.Quests.RemoveAll(quest => Definitions.Exists(daily => daily.daily && daily.type == quest.definition));
        _dailiesWereReset = true;
        Count(QuestType.DAILY_LOGIN);
        CountSettledDailies();
    }

    /// <summary>The day's last quest asks for all the others. Locked ones count as done; the client hides that.</summary>
    public void CountSettledDailies()
    {
        int settled = Definitions.Count(quest => quest.daily && quest.type != QuestType.DAILY_COMPLETE_QUESTS
            && (!IsActive(quest) || GetCurrentLevel(Get(quest)) is null));
        Advance(QuestType.DAILY_COMPLETE_QUESTS, _ => settled, null, null);
    }

    public void AddNews(GodMessage answer)
    {
        if (_dailiesWereReset || _reached.Count > 1)
            answer.message_quests = ToWire();
        if (answer.message_quests is not null)
            return;

        if (_reached is [var quest])
            answer.message_quest_completed = new QuestCompleted { definition = quest };
        if (_questlineChanged)
            answer.message_questline_update = new QuestlineUpdate { questline = player.State.Questline };
    }

    private void Advance(QuestType type, Func<int, int> advance, string? subject, string? region)
    {
        if (Definitions.Find(definition => definition.type == type) is { } definition && IsActive(definition))
        {
            var quest = Get(definition);
            int? goal = GetCurrentLevel(quest)?.goal;
            bool wasOpen = quest.progress < goal;
            quest.progress = advance(quest.progress);
            if (wasOpen && quest.progress >= goal)
                _reached.Add(type);
        }

        var headStarts = player.State.HeadStarts;
        foreach (var step in player.Design.Profile.questlines.SelectMany(line => line.quests))
        {
            if (step.type != type || !Meets(step.condition, subject, region))
                continue;

            if (step == CurrentStep)
                SetStepProgress(advance(player.State.Questline!.current_quest_progress));
            else if (!step.waitForTrigger)
                headStarts[step.locaId!] = Math.Min(step.goal, advance(headStarts.GetValueOrDefault(step.locaId!)));
        }
    }

    /// <summary>A step that does not wait for its turn has counted all along: nobody must beat a boss a second time.</summary>
    private void BeginStep()
    {
        _questlineChanged = true;
        if (CurrentStep is { } step && player.State.HeadStarts.Remove(step.locaId!, out int progress))
            SetStepProgress(progress);
    }

    /// <summary>A category and a subtype are those of an item, and may be spelt as on the wire: PET_FOOD.</summary>
    private bool Meets(QuestCondition? condition, string? subject, string? region)
    {
        static bool Is(string wanted, object? value) => wanted.Length == 0
            || wanted.Replace("_", "").Equals($"{value}".Replace("_", ""), StringComparison.OrdinalIgnoreCase);

        var item = player.Balancing.Items.GetValueOrDefault(subject ?? "");
        return condition is null || Is(condition.type, subject) && Is(condition.region, region)
            && Is(condition.category, item?.Category) && Is(condition.subtype, item?.GetItemSubCategory());
    }

    /// <summary>A line that has begun in time may be finished later.</summary>
    private bool IsInSeason(QuestlineDefinition line) =>
        player.Now >= (line.availableFrom?.timestamp ?? 0)
        && (line.availableTo?.timestamp is null or 0 || player.Now < line.availableTo.timestamp);

    private bool IsActive(QuestDefinition quest) =>
        quest.unlocked_by_feature.Length == 0 || player.State.Features.Contains(quest.unlocked_by_feature);

    private Quest Get(QuestDefinition definition) => player.State.Quests.FindOrAdd(
        quest => quest.definition == definition.type, () => new Quest { definition = definition.type });

    private QuestlineDefinition? FindQuestline(string? type) => player.Design.Profile.questlines.Find(line => line.type == type);
}
