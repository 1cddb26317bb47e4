/*
 * Lets a player claim quests, single steps of the current questline and the questline as a whole.
 * Each claim first checks that the goal is reached, then moves the progress on and grants the
 * reward through Reward, whose answer carries the loot. Claims are booked, so a re-sent one gets
 * the first answer and no second reward.
 */
namespace ORV.Server;

/// <summary>Quests and questlines, and their rewards.</summary>
internal static class QuestEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Serve("/quest/list", List);
        routes.Book<QuestIdentifier>("/quest/claim", Claim);
        routes.Book<EntityIdentifier>("/quest/claimQuestlineQuest", ClaimStep);
        routes.Book<EntityIdentifier>("/quest/claimQuestline", ClaimQuestline);
    }

    public static GodMessage List(Player player) => new() { message_quests = player.Quests.ToWire() };

    private static GodMessage Claim(Player player, QuestIdentifier request)
    {
        var quest = player.State.Quests.Require(quest => quest.definition == request.id, ErrorCodes.QuestGoalNotReached);
        // No current level means that every level has been claimed.
        var level = player.Quests.GetCurrentLevel(quest) ?? throw new Refusal(ErrorCodes.QuestFinished);
        Refusal.Unless(quest.progress >= level.goal, ErrorCodes.QuestGoalNotReached);

        // The level was read before this step, so the reward below is that of the level just
        // finished, not of the next.
        quest.level++;
        player.Quests.CountSettledDailies();

        var answer = Reward(player, level.reward);
        // Written after the reward is granted, so the list shows any progress that the reward
        // itself brought.
        answer.message_quests = player.Quests.ToWire();
        return answer;
    }

    private static GodMessage ClaimStep(Player player, EntityIdentifier request)
    {
        var line = GetQuestline(player, request);
        var step = player.Quests.CurrentStep ?? throw new Refusal(ErrorCodes.QuestlineStepClaimed);
        Refusal.Unless(line.current_quest_progress >= step.goal, ErrorCodes.QuestlineGoalNotReached);

        // The step is held in a variable because CurrentStep moves on here, while the reward is
        // still that of the finished step.
        player.Quests.FinishStep();
        return Reward(player, step.reward);
    }

    private static GodMessage ClaimQuestline(Player player, EntityIdentifier request)
    {
        Refusal.Unless(!GetQuestline(player, request).is_reward_claimed, ErrorCodes.QuestlineClaimed);
        // A questline can be claimed only when no step is left open.
        Refusal.Unless(player.Quests.CurrentStep is null, ErrorCodes.QuestlineGoalNotReached);

        // Reads the reward while the questline is still the current one, so this must come before
        // FinishQuestline.
        var answer = Reward(player, player.Quests.Questline!.reward);
        player.Quests.FinishQuestline();
        return answer;
    }

    /// <summary>
    /// A request that names another questline than the player's current one is refused, as is any
    /// request while there is none.
    /// </summary>
    private static Questline GetQuestline(Player player, EntityIdentifier request) =>
        player.State.Questline is { } line && line.type == request.type ? line : throw new Refusal(ErrorCodes.QuestlineNotFound);

    private static GodMessage Reward(Player player, List<Ingredient> reward) =>
        new() { message_loot = player.Belongings.Grant(player.ItemMaker.Make(reward)) };
}
