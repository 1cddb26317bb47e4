/*
 * Lists and runs named shortcuts that change a player's state, as long as the settings allow
 * cheats. Each Shortcut is a row of data with a delegate. Execute finds the row by name or alias,
 * fills its parameters from the request or the defaults, runs the delegate and sends back the
 * parts of the state that a shortcut may have changed. A new cheat needs a row in Listed or
 * Unlisted and, if it is longer, a method below.
 */
using System.Globalization;

namespace ORV.Server;

/// <summary>Short cuts by which developers and tests reach any state.</summary>
internal static class CheatEndpoints
{
    /// <summary>
    /// The upper limit of an amount that is simply added to a number.
    /// </summary>
    private const int MaxAmount = 100_000;
    /// <summary>
    /// A lower limit for cheats that build a sequence with one element per piece, so the amount
    /// decides how much work and memory they take.
    /// </summary>
    private const int MaxPieces = 1000;

    /// <summary>
    /// Pet and One must stay above the two tables, because static fields are initialized in the
    /// order of the text. Below them, the rows would copy pairs of nulls.
    /// </summary>
    private static readonly (string, string) Pet = ("type", "pet_piglet");
    private static readonly (string, string) One = ("amount", "1");

    /// <summary>
    /// A row's delegate may read only the keys that its Defaults name, because Execute puts no
    /// others into the dictionary; reading another key throws. A row that calls GetAmount therefore
    /// needs an "amount" parameter. The values stay text until the delegate parses them or looks
    /// them up.
    /// </summary>
    private static readonly Shortcut[] Listed =
    [
        new("questline_current_make_claimable", ["qlcmc"], "Reaches the goal of the questline's current step.", [],
            (player, _) => player.Quests.SetStepProgress(int.MaxValue)),
        new("pet_rank_up", ["petrankup", "prup"], "Raises a pet's rank.", [Pet],
            (player, values) => player.Stable.RaiseRank(player.Stable.Get(values["type"]))),
        new("item_add", ["itadd", "ita"], "Adds items.", [("itemDefinition", "item_FOOD_Banana"), One], AddItems),
        new("level_up", ["lvlup", "lu"], "Raises the character's level.", [One], RaiseLevel),
        new("premium_add", ["premadd", "pa"], "Adds gems.", [("amount", "100")],
            (player, values) => player.State.Premium += GetAmount(values)),
        new("building_upgrade", ["buildup", "bu"], "Raises a building by one level.", [("type", "building_t1_shelter")],
            (player, values) => player.Camp.Raise(player.Balancing.Buildings.Require(values["type"]))),
        new("experience_add", ["xpadd", "xpa"], "Adds experience.", [("amount", "100")],
            (player, values) => player.Character.GainExactExperience(GetAmount(values))),
        new("friend_request_add", ["friendreqadd", "fra"], "Has a castaway ask to be friends.", [], AddFriendRequest),
        new("dailyquests_finish", ["dqfinish", "dqf"], "Reaches the goals of all daily quests.", [], FinishDailies),
        new("mysterykeys_add", ["mkadd", "mka"], "Adds mystery keys.", [("amount", "10")],
            (player, values) => player.State.MysteryKeys += GetAmount(values)),
        new("questline_progress", ["qlpro", "qlp"], "Sets the progress of the questline's current step.", [One],
            (player, values) => player.Quests.SetStepProgress(GetAmount(values))),
        new("dailyquests_reset", ["dqreset", "dqr"], "Starts the daily quests anew.", [],
            (player, _) => player.Quests.ResetDailies()),
        new("currency_add", ["cura", "ca"], "Adds a currency.", [("type", "shells"), ("amount", "1000")],
            (player, values) => player.Purse.Add(player.Balancing.Currencies.Require(values["type"]).Type, GetAmount(values))),
        new("pet_level_up", ["petup", "pup"], "Raises a pet's level, at most to the character's.", [Pet], RaisePetLevel),
        new("water_add", ["wata"], "Adds water.", [("amount", "30")],
            (player, values) => player.State.Water += GetAmount(values)),
    ];

    /// <summary>Sent by the item search's cheat card only.</summary>
    private static readonly Shortcut[] Unlisted =
    [
        new("blueprint_add", [], "", [("recipe", ""), One], AddBlueprints),
        new("knowledge_add", [], "", [("type", ""), One], AddKnowledge),
    ];

    /// <param name="Defaults">Its parameters in order, each with the value that it has unless one is given.</param>
    private sealed record Shortcut(
        string Name,
        string[] Aliases,
        string Description,
        (string Key, string Value)[] Defaults,
        Action<Player, Dictionary<string, string>> Run);

    public static void Map(Routes routes)
    {
        routes.Serve("/cheat/list", List);
        // Booked, so that a re-sent level_up does not raise the level a second time.
        routes.Book<Cheat>("/cheat/execute", Execute);
    }

    /// <summary>
    /// While cheats are not allowed the list is empty, but the request itself still succeeds.
    /// </summary>
    private static GodMessage List(Player player) => new()
    {
        message_cheats = new CheatList()
            .With(list => list.cheats, player.Context.Settings.CheatsAllowed ? Listed.Select(ToWire) : []),
    };

    private static Cheat ToWire(Shortcut cheat) => new Cheat { type = cheat.Name, description = cheat.Description }
        .With(wire => wire.alias, cheat.Aliases)
        .With(wire => wire.parameters, cheat.Defaults.Select(given => new CheatParam { key = given.Key, value = given.Value }));

    private static GodMessage Execute(Player player, Cheat request)
    {
        Refusal.Unless(player.Context.Settings.CheatsAllowed, ErrorCodes.CheatNotFound);

        // The cheat card writes the names with hyphens.
        string name = request.type?.Replace('-', '_') ?? "";
        // Unlisted shortcuts can be run just like listed ones. A request without a type is refused
        // here, as no name or alias in the tables is empty.
        var cheat = Listed.Concat(Unlisted)
            .Require(cheat => cheat.Name == name || cheat.Aliases.Contains(name), ErrorCodes.CheatNotFound);
        // Parameters that the shortcut doesn't name are ignored, and missing ones take their
        // default. For item_add with only amount "5", the result is itemDefinition
        // "item_FOOD_Banana" and amount "5".
        var values = cheat.Defaults.ToDictionary(
            parameter => parameter.Key,
            parameter => request.parameters.Find(given => given.key == parameter.Key)?.value ?? parameter.Value);
        // Only refusals are caught, to put the cheat's own code in front. The new exception is a
        // Refusal again, so the request still ends without being booked. Other exceptions pass
        // through unchanged.
        try
        {
            cheat.Run(player, values);
        }
        catch (Refusal refusal)
        {
            throw new Refusal($"{ErrorCodes.CheatFailed}/{refusal.Code}");
        }

        player.AnnounceIndicators();
        // Every cheat gets the same full answer, so a shortcut need not say what it has changed.
        // One that touches a part of the state not sent here needs that part added.
        return new GodMessage
        {
            message_pet_stable = player.Stable.ToWire(),
            message_tavrin = player.Character.ToWire(),
            message_inventory = player.Belongings.Backpack.ToWire(),
            message_camp = player.Camp.ToWire(),
            message_quests = player.Quests.ToWire(),
            message_friend_list = player.Companions.ToWire(),
        };
    }

    /// <summary>
    /// NumberStyles.None takes digits only, so "-5", "+5", " 5" and "1,000" are refused, as are 0,
    /// numbers above the limit and numbers too large for an int. With the default limit, 100000
    /// passes and 100001 does not.
    /// </summary>
    private static int GetAmount(Dictionary<string, string> values, int most = MaxAmount) =>
        int.TryParse(values["amount"], NumberStyles.None, CultureInfo.InvariantCulture, out int amount)
            && amount > 0 && amount <= most
            ? amount
            : throw new Refusal("invalid_amount");

    private static void AddItems(Player player, Dictionary<string, string> values)
    {
        var item = player.Balancing.Items.Require(values["itemDefinition"]);
        // Splits the pieces into stacks that the item allows: 25 pieces at a stack size of 10 are
        // granted as 10, 10 and 5. The stack size must be at least 1, or Chunk throws.
        foreach (int[] stack in Enumerable.Range(0, GetAmount(values, MaxPieces)).Chunk(item.MaxStackSize))
            player.Belongings.Grant(player.ItemMaker.Make(item.Type, stack.Length));
    }

    private static void AddBlueprints(Player player, Dictionary<string, string> values)
    {
        string recipe = player.Balancing.Recipes.Require(values["recipe"]).Type;
        // Unlock takes a list of recipes, so an amount of 3 is passed as the same recipe three
        // times, with no buildings.
        player.Character.Unlock([.. Enumerable.Repeat(recipe, GetAmount(values, MaxPieces))], []);
    }

    private static void AddKnowledge(Player player, Dictionary<string, string> values)
    {
        // TryParse also accepts numbers as text, even ones that belong to no kind, so IsDefined
        // has to check the result.
        bool isKind = Enum.TryParse(values["type"], out KnowledgeType kind) && Enum.IsDefined(kind);
        Refusal.Unless(isKind, ErrorCodes.DefinitionNotFound);
        player.State.Knowledge.Add(kind, GetAmount(values));
    }

    private static void RaiseLevel(Player player, Dictionary<string, string> values)
    {
        var target = player.Balancing.GetLevel(player.State.Level + GetAmount(values));
        // Levels follow from experience, so the cheat grants the difference to the target's total:
        // with 120 points and a target that requires 300, it gives 180.
        player.Character.GainExactExperience(target.RequiredExperience - player.State.Experience);
    }

    private static void RaisePetLevel(Player player, Dictionary<string, string> values)
    {
        var pet = player.Stable.Get(values["type"]);
        // Grants just what is missing to the pet's next level: 80 points if it has 420 and needs
        // 500.
        player.Stable.GainExperience(pet, LevelRules.GetNextLevelRequiredExp(player.Balancing, pet.level) - pet.experience);
    }

    private static void AddFriendRequest(Player player, Dictionary<string, string> values)
    {
        var strangers = player.Companions.GetStrangers();
        Refusal.Unless(strangers.Count > 0, ErrorCodes.FriendNotAvailable);
        player.Neighbours.AskToBeFriends(strangers[0]);
    }

    private static void FinishDailies(Player player, Dictionary<string, string> values)
    {
        foreach (var quest in player.Quests.Dailies)
            quest.progress = player.Quests.GetCurrentLevel(quest)?.goal ?? quest.progress;
    }
}
