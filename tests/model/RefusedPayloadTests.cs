/*
 * Checks that a payload with one bad entry is reported and leaves the models as they were. Cases
 * maps a name to an action that sends such a payload; the theory runs each on a prepared game and
 * compares DescribeModels before and after. The last test shows the limit of this rule: several
 * builders read a character record, and one refusing it does not stop the others.
 */
using ORV.Proto;
using static ORV.Tests.Model.SmallDataSet;

namespace ORV.Tests.Model;

/// <summary>Each payload here is sound up to its last entry, so a builder that wrote while it read would be caught.</summary>
public sealed class RefusedPayloadTests : BuilderTests
{
    /// <summary>
    /// Its type is not in the data set, so any payload that holds it must be refused.
    /// </summary>
    private static readonly Item Unknown = Item("unobtainium", id: 9);

    /// <summary>
    /// The first word of a key has to be the payload's type name, because the test looks for it in
    /// the report and the log. The words in brackets only tell apart cases of the same type.
    /// </summary>
    private static readonly Dictionary<string, Action<RefusedPayloadTests>> Cases = new()
    {
        ["BalancingProfile"] = test => test.Send(With(Profile(), profile =>
        {
            // These two changes are sound by themselves and would show in the comparison if they
            // were written before the chest is refused.
            profile.version++;
            profile.water_base_limit++;
            profile.mystery_chests[0].showcase_possible_loot!.items.Add(Unknown);
        })),
        ["SearchList"] = test => test.Send(new SearchList
        {
            search_entries = { new() { definition = "a" }, new() { definition = "a" } },
        }),
        ["Tavrin (perk)"] = test => test.Send(With(Promoted(), record => record.perks.Add(new() { definition = "LUCK" }))),
        ["Tavrin (recipe)"] = test => test.Send(With(Character(), record =>
        {
            // The part count is a valid change that must not get through. The same recipe is then
            // listed a second time, which is what gets the record refused.
            record.recipes[0].collected_parts = 2;
            record.recipes.Add(record.recipes[0]);
        })),
        ["Tavrin (pet)"] = test => test.Send(With(Promoted(), record => record.pet = Dog(deadUntil: long.MaxValue))),
        ["Indicators"] = test => test.Send(new Indicators
        {
            friend_requests = 3,
            unlocked_features = { new() { feature_id = "pets", status = 1 } },
            perks = new() { perks = { new() { definition = "LUCK" } } },
        }),
        ["PetStable"] = test => test.Send(new PetStable { pets = { Dog(), new() { type = "dragon" } } }),
        ["Inventory"] = test => test.Send(new Inventory { size = 99, items = { Item("pearl"), Unknown } }),
        ["Loot (item)"] = test => test.Send(new Loot { items = { Item("pearl"), Unknown } }),
        ["Loot (use)"] = test => test.Send(new Loot { items = { Item("pearl"), Item("war_paint") } }),
        ["ItemChange"] = test => test.Send(new ItemChange { item = Item("unobtainium", id: 1) }),
        ["Camp"] = test => test.Send(new Camp
        {
            buildings = { new() { definition = "building_t2_rain_barrel", level = 2 } },
            inventory = new() { size = 9, items = { Unknown } },
        }),
        ["Jobs"] = test => test.Send(new Jobs { jobs = { new() { definition = "hauling" }, new() { definition = "idling" } } }),
        ["Trader"] = test => test.Send(new Trader
        {
            type = "shell_trader",
            trader_slots = { new() { offer = new() { item = Unknown } } },
        }),
        ["ErrandTrader"] = test => test.Send(new ErrandTrader
        {
            definition = "social_errand",
            errand_slots = { new() { offer = new() } },
        }),
        ["Stage"] = test => test.Send(new Stage { id = 2, partner = new() { role_definition = "bard" } }),
        ["Quests"] = test => test.Send(new Quests { questlines = { new() { type = "ashore", current_quest = 2 } } }),
        ["QuestlineUpdate"] = test => test.Send(new QuestlineUpdate { questline = new() { type = "inland", current_quest = 2 } }),
        ["FarmingComplete"] = test => test.Send(new FarmingComplete { events = { new(), new() { item = Unknown } } }),
        ["Inbox"] = test => test.Send(new Inbox
        {
            page = 1,
            messages = { new(), new() { id = 2, loot = new() { items = { Unknown } } } },
        }),
        ["FriendList"] = test => test.Send(new FriendList
        {
            friends = { new() { role_definition = "fighter", level = 1 } },
            topRanking = { new() { role_definition = "bard" } },
        }),
        ["PaymentProductList"] = test => test.Send(new PaymentProductList
        {
            products = { new() { code = "gems" } },
            offers = { new() { bundle = new() { items = { Unknown } } } },
        }),
    };

    /// <summary>
    /// The theory is fed with names instead of actions, so a failing case can be told by its name.
    /// </summary>
    public static TheoryData<string> Names => [.. Cases.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void ARefusedPayloadIsReportedAndChangesNothing(string name)
    {
        // Without this buff the war paint is still a known item, but using it fails, which the
        // case "Loot (use)" relies on.
        Send(With(Profile(), profile => profile.buffs.RemoveAll(buff => buff.type == "rage")));
        // Sent beforehand because the other builders still accept a record that one refuses. They
        // then write the values already there, and the comparison holds.
        Send(Character());
        Send(new Inventory { size = 6, items = { Item("wood") } });
        // Makes stage 2 known, so that the "Stage" case fails at its partner and not at its id.
        Send(new Island { stages = { new() { id = 1, region = "shore" }, new() { id = 2, region = "shore" } } });
        Send(new Quests { questlines = { new() { type = "ashore" } } });
        // Starts after the preparation, so the first report belongs to the case.
        var reports = Record<NetworkErrorMessage>();
        string before = DescribeModels();

        Cases[name](this);

        string payload = name.Split(' ')[0];
        Assert.Equal(before, DescribeModels());
        Assert.Equal("Invalid Data received", reports[0].Title);
        Assert.StartsWith($"{payload}: ", reports[0].Message);
        // An error logged by a converter for another payload fails the test here.
        Assert.All(TakeErrors(), line => Assert.Contains($"Error in {payload} converter", line));
    }

    [Fact]
    public void ACharacterThatIsRefusedHoldsUpNeitherRecipesNorJourney()
    {
        Send(With(Character(), record => record.perks.Add(new() { definition = "LUCK" })));

        // No character was sent earlier in this test, so stage 4 and the collected part can only
        // come from the refused record. One logged error means that the character's builder alone
        // complained.
        Assert.Equal((4, 1), (Get<JourneyModel>().CurrentStageId, Get<CraftingModel>().Recipes["axe_recipe"].CollectedParts));
        Assert.Single(TakeErrors());
    }

    /// <summary>
    /// The usual character has level 2, so a level written before the bad entry was reached would
    /// show in the comparison.
    /// </summary>
    private static Tavrin Promoted() => With(Character(), record => record.level = 3);
}
