/*
 * Checks a saved account against the game design while it is still a JSON tree, before
 * AccountStore turns it into an Account. TakeOut parses the content, strips nulls and runs the
 * sifting passes, which edit one shared state object in place. Sift moves each entry that its test
 * refuses into _strays, and AccountStore adds those to the account's SetAside. Levels, the journey
 * position and offers are corrected or dropped without leaving a stray.
 */
using System.Text.Json.Nodes;

namespace ORV.Server;

/// <summary>Something that a player had and that the game's data no longer knows, as the account file held it.</summary>
internal sealed record Stray(string Place, JsonNode Entry);

/// <summary>Takes out of an account file what names an unknown definition, so that the rest of it still opens.</summary>
internal sealed class StrayEntries(GameDesign design, JsonObject state)
{
    /// <summary>The members by which wire records name a definition of whatever kind.</summary>
    private static readonly string[] References = ["definition", "leader", "role_definition", "prefix", "suffix"];

    private readonly List<Stray> _strays = [];

    /// <exception cref="InvalidDataException">The content is no account.</exception>
    public static (JsonObject Account, List<Stray> Strays) TakeOut(byte[] content, GameDesign design)
    {
        // Malformed JSON throws a JsonException here instead; AccountStore counts both as bad
        // content.
        if (JsonNode.Parse(content) is not JsonObject account || account["state"] is not JsonObject state)
            throw new InvalidDataException("It holds no player.");

        // Must come first: a null member then counts as absent, so a property such as Name keeps
        // its default instead of receiving null.
        DropNulls(account);
        var entries = new StrayEntries(design, state);
        entries.SiftCharacter();
        entries.SiftItems();
        entries.SiftCamp();
        entries.SiftJourney();
        entries.SiftOffers();
        return (account, entries._strays);
    }

    private void SiftCharacter()
    {
        FitLevel(state);
        Sift(state["skills"], skill => Has("skills", skill));
        Sift(state["recipes"], recipe => Has("recipes", recipe["definition"]));
        Sift(state["buffs"], buff => Has("buffs", buff["definition"]));
        Sift(state["currencies"], currency => Has("currencies", currency["type"]));
        // Without itself, Sift would judge the members of this one record as if they were entries.
        Sift(state["run"]?["coins"], coins => Has("currencies", coins["type"]), itself: true);
        SiftKeys(state["today"]?["free_uses"], "freemiums");
    }

    private void SiftItems()
    {
        JsonNode?[] lists =
        [
            state["equipment"], state["backpack"]?["items"], state["storage"]?["items"],
            .. Entries(state["inbox"]).Select(message => message["loot"]?["items"]),
        ];
        foreach (var items in lists)
        {
            // Unknown items go first; the loop below lists the entries anew and so touches only
            // those that stay.
            Sift(items, item => Has("items", item["definition"]));
            foreach (var item in Entries(items))
            {
                FitLevel(item);
                Sift(item["prefix"], IsQuality, itself: true);
                Sift(item["suffix"], IsQuality, itself: true);
            }
        }

        // An empty name passes, and an item that loses an unknown prefix or suffix stays in its
        // list.
        bool IsQuality(JsonNode name) => $"{name}" == "" || Has("item_qualities", name);
    }

    private void SiftCamp()
    {
        SiftKeys(state["buildings"], "buildings");
        // One unknown worker sets the whole job aside; a job without workers needs only a known
        // definition.
        Sift(state["jobs"], job => Has("jobs", job["definition"]) && Entries(job["worker_ids"]).All(id => Has("castaways", id)));
        Sift(state["pets"], pet => Has("pets", pet["type"]));
        Sift(state["equipped_pet"], type => Has("pets", type), itself: true);
        SiftKeys(state["perk_rolls"], "perks");
        SiftKeys(state["friends"], "castaways");
        // Here the castaway is the value and the key is a request id, whereas friends has the
        // castaway as its key.
        Sift(state["friend_requests"], id => Has("castaways", id));
        Sift(state["sent_requests"], request => Has("castaways", request?["castaway"]));
    }

    private void SiftJourney()
    {
        var journey = state["journey"];
        Sift(journey?["visited"], id => Has("stages", id));
        Sift(journey?["visitedStages"], visit => Has("stages", visit["definition"]));
        if (journey?["position"] is { } position && $"{position}" != "0" && !Has("stages", position))
            journey["position"] = GameDesign.CampStageId;

        // A record leaves out the first value of an enumeration.
        Sift(state["quests"], quest => Has("quests", quest["definition"] ?? $"{default(QuestType)}"));
        Sift(state["questline"], line => Has("questlines", line["type"]), itself: true);
    }

    /// <summary>What is only on offer is not the player's yet, and is simply drawn again.</summary>
    private void SiftOffers()
    {
        if (state["run"] is { } run && (NamesUnknown(run) || !Has("stages", run["stage"]?["id"])))
            state.Remove("run");

        // NamesUnknown does not look at currency types, so the rewards are checked separately.
        var rewards = Entries(state["errands"]?["errand_slots"]).SelectMany(slot => Entries(slot["offer"]?["currency_rewards"]));
        if (NamesUnknown(state["errands"]) || !rewards.All(reward => Has("currencies", reward["type"])))
            state.Remove("errands");

        // The slots that were paid for stay.
        if (state["trader"] is { } trader && (NamesUnknown(trader) || !Has("traders", trader["type"])))
            trader["next_refresh_time"] = 0;
    }

    private void FitLevel(JsonNode owner)
    {
        int highest = design.Profile.levels.Max(level => level.level);
        // With a highest level of 50, a saved 60 becomes 50; a missing level compares as false and
        // stays missing.
        if ((int?)owner["level"] > highest)
            owner["level"] = highest;
    }

    /// <summary>
    /// Compares as text, so the number 7 and the string "7" are the same key, and a missing one is
    /// looked up as "".
    /// </summary>
    private bool Has(string kind, JsonNode? key) => design.Keys[kind].Contains($"{key}");

    /// <summary>
    /// Searches at any depth. A reference does not say its kind, so it is known if any kind has it;
    /// an absent or empty one is not unknown.
    /// </summary>
    private bool NamesUnknown(JsonNode? node) =>
        Entries(node).Any(NamesUnknown)
        || (node is JsonObject owner && owner["pet"] is JsonObject pet && !Has("pets", pet["type"]))
        || (node is JsonObject record
            && References.Any(name => $"{record[name]}" != "" && !design.Keys.Keys.Any(kind => Has(kind, record[name]))));

    private void SiftKeys(JsonNode? table, string kind) => Sift(table, entry => Has(kind, entry.GetPropertyName()));

    /// <param name="itself">Whether the node is the one entry to judge, and no list or table of them.</param>
    private void Sift(JsonNode? node, Func<JsonNode, bool> isKnown, bool itself = false)
    {
        foreach (var entry in (itself && node is not null ? [node] : Entries(node)).Where(entry => !isKnown(entry)))
        {
            // The path has to be read before the removal detaches the entry. Earlier removals
            // shift it: unknown skills at 0 and 1 are both recorded at index 0.
            _strays.Add(new Stray(entry.GetPath(), entry.DeepClone()));
            if (entry.Parent is JsonArray list)
                list.Remove(entry);
            else
                entry.Parent!.AsObject().Remove(entry.GetPropertyName());
        }
    }

    /// <summary>
    /// Returns a copy, which lets Sift remove entries while it loops; a plain value or null has
    /// none.
    /// </summary>
    private static List<JsonNode> Entries(JsonNode? node) => node switch
    {
        JsonArray list => [.. list.OfType<JsonNode>()],
        JsonObject table => [.. table.Select(member => member.Value).OfType<JsonNode>()],
        _ => [],
    };

    private static void DropNulls(JsonNode node)
    {
        (node as JsonArray)?.RemoveAll(entry => entry is null);
        if (node is JsonObject record)
            record.Where(member => member.Value is null).ToList().ForEach(member => record.Remove(member.Key));
        Entries(node).ForEach(DropNulls);
    }
}
