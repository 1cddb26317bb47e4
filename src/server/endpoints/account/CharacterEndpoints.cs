/*
 * Answers requests that read or change the character. Map runs Load on every request, but books
 * the others, so a re-sent purchase gets its first answer and is not paid twice. The handlers
 * change player.State and player.Character in place, sometimes before their last check, and so
 * depend on a Refusal undoing what the request has done so far.
 */
using ORV.Builder;

namespace ORV.Server;

/// <summary>Skills, knowledge, buffs and tutorials.</summary>
internal static class CharacterEndpoints
{
    // Far above what the game has, and low enough that the character always fits into an answer.
    private const int MaxTutorials = 500;
    /// <summary>
    /// With MaxTutorials this limits the stored names to 500 * 100 = 50,000 characters.
    /// </summary>
    private const int MaxTutorialNameLength = 100;

    public static void Map(Routes routes)
    {
        routes.Serve("/character/load", Load);
        routes.Book<EntityIdentifier>("/character/learn", Learn);
        routes.Book<Knowledge>("/character/buyKnowledge", BuyKnowledge);
        routes.Book<EntityIdentifier>("/character/triggerTutorial", FinishTutorial);
        routes.Book<EntityIdentifier>("/buff/receive", ReceiveBuff);
        routes.Book<EntityIdentifier>("/buff/buyRemove", BuyCure);
    }

    public static GodMessage Load(Player player) => new() { message_tavrin = player.Character.ToWire() };

    private static GodMessage Learn(Player player, EntityIdentifier request)
    {
        var state = player.State;
        var skill = player.Balancing.Skills.Require(request.type);
        Refusal.Unless(!state.Skills.Contains(skill.Type), ErrorCodes.SkillKnown);
        Refusal.Unless(state.Level >= skill.LevelRequirement, ErrorCodes.SkillLevelTooLow);
        // The story requirement is read from the design profile, not from the balancing. Each
        // skill in the balancing must therefore have an entry there too, or this line throws a
        // null reference instead of a refusal.
        int storyNeeded = player.Design.Profile.skills.Find(wire => wire.type == skill.Type)!.story_requirement;
        Refusal.Unless(state.StoryProgress >= storyNeeded, ErrorCodes.SkillLevelTooLow);
        // Subtracts first and looks for a shortfall afterwards: 5 points less a price of 5 leaves
        // 0 and passes, while 3 less 5 leaves -2 and is refused.
        state.Knowledge.Subtract(skill.Knowledge);
        Refusal.Unless(GetAmounts(state.Knowledge).All(left => left >= 0), ErrorCodes.SkillNeedsKnowledge);

        state.Skills.Add(skill.Type);
        player.Character.Unlock(skill.UnlockRecipes, skill.UnlockBuildings);
        player.Quests.Count(QuestType.ACHIEVEMENT_LEARN_SKILLS, 1, skill.Type);

        // The skills screen redraws when the character arrives.
        return state.Run is null ? Load(player) : new GodMessage();
    }

    private static void BuyKnowledge(Player player, Knowledge order)
    {
        var points = WireValues.CreateKnowledge(order);
        // Each amount is checked, not just the sum, as 10 points of one kind and -9 of another
        // would otherwise cost as much as a single point.
        Refusal.Unless(points.HasValue() && GetAmounts(points).All(amount => amount >= 0), ErrorCodes.InvalidCosts);
        player.Purse.PayPremium(GetAmounts(points).Sum() * player.Balancing.CostPremiumKnowledge);
        player.State.Knowledge.Add(points);
    }

    /// <summary>
    /// Goes through the enum, so a new kind of knowledge joins the price and the checks by itself.
    /// </summary>
    private static IEnumerable<long> GetAmounts(Models.Embedded.Knowledge knowledge) =>
        Enum.GetValues<KnowledgeType>().Select(kind => (long)knowledge.GetAmount(kind));

    private static void FinishTutorial(Player player, EntityIdentifier tutorial)
    {
        var done = player.State.DoneTutorials;
        // Comes before the limits, so a tutorial that is already stored succeeds without a change
        // even when the list is full.
        if (string.IsNullOrEmpty(tutorial.type) || done.Contains(tutorial.type))
            return;

        Refusal.Unless(tutorial.type.Length <= MaxTutorialNameLength && done.Count < MaxTutorials, ErrorCodes.InvalidName);
        done.Add(tutorial.type);
    }

    /// <summary>For what befalls the player in a stage. A meal's buff comes only from eating it.</summary>
    private static void ReceiveBuff(Player player, EntityIdentifier request)
    {
        var buff = player.Balancing.Buffs.Require(request.type);
        Refusal.Unless(!buff.IsFoodBuff, ErrorCodes.BuffNotFound);
        player.Character.AddBuff(buff);
    }

    private static void BuyCure(Player player, EntityIdentifier request)
    {
        var injury = player.Balancing.Buffs.Require(request.type);
        // The debuff test must stay on the left: it keeps RemoveBuffs from running for a buff that
        // can't be cured. One payment covers however many matching buffs were removed.
        Refusal.Unless(injury.IsDebuff() && player.Character.RemoveBuffs(injury.Equals) > 0, ErrorCodes.BuffNotFound);
        player.Purse.PayPremium(injury.PremiumCosts);
    }
}
