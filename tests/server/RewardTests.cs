/*
 * Checks what a player receives and pays: first-time loot, trophies, water, calendar and quest
 * rewards, trade, errands and cheats. Each test starts its own server, so nothing carries over
 * between them. The usual course is to note a balance, send requests, and compare the later
 * balance with a sum written out term by term. Days and restocks come from moving the server's
 * clock with Pass, and refusals are told apart by their error codes. Many expected numbers rest on
 * the starting accounts, such as 250 premium and 24 water in the sample account.
 */
namespace ORV.Server.Tests;

/// <summary>What comes with time, quests, trade, friends and cheats.</summary>
public class RewardTests
{
    [Fact]
    public async Task AFirstTimeBringsWhatIsSetByHandAndLaterOnesWhatLuckGives()
    {
        await using var server = await TestServer.Start(settings => settings with { NewAccount = SampleAccount.Fresh });
        // Stocks the materials for the ten clubs crafted below, so that no craft fails for want of
        // them.
        await server.Give("item_MATERIAL_Branch", 30);
        await server.Give("item_MATERIAL_Liana", 10);

        var opened = await server.Ask("/paymentProduct/buyMysteryChest", "chest_driftwood");
        List<string> suffixes = [];
        while (suffixes.Count < 10)
            suffixes.Add((await server.Ask("/crafting/craft", "recipe_Workbench_Club")).message_loot!.items.Single().suffix);
        List<string?> inStage = [];
        // Stages 2 and 30 open the way to stage 3, which is then played twice to set its first
        // visit against a later one.
        foreach (int stage in new[] { 2, 30, 3, 3 })
        {
            inStage.Add((await server.Enter(stage)).loot[0].items[0].definition);
            await server.Ask("/encounter/lootReward");
            await server.Ask("/map/complete", new StageComplete { id = stage });
        }

        Assert.Equal("item_TORSO_LeatherVest", opened.message_loot_result!.loot!.items.Single().definition);
        Assert.Equal("quality_ancients", suffixes[0]);
        Assert.Contains("", suffixes);
        // Index 2 is the first visit to stage 3 and index 3 the second. The spear is set for the
        // first alone, so finding it again would mean that the first time was not used up.
        Assert.Equal("item_HANDS_StoneSpear", inStage[2]);
        Assert.NotEqual("item_HANDS_StoneSpear", inStage[3]);
    }

    [Fact]
    public async Task AFirstTreasureIsOneThatThePlayerHasNotMadeAlready()
    {
        await using var server = await TestServer.Start();
        List<string?> treasures = [];
        foreach (string made in new[] { "item_MATERIAL_Rope", "item_BACK_Backpack" })
        {
            await server.Give(made);
            // Reads the first box without asking for its loot, so the backpack that changes the
            // second treasure comes from Give and not from the first visit.
            treasures.Add((await server.Enter(13)).loot[0].items[0].definition);
            await server.Ask("/map/complete", new StageComplete { id = 13 });
        }

        Assert.Equal(["item_BACK_Backpack", "item_HANDS_BambooBow"], treasures);
    }

    [Fact]
    public async Task NoTreasureOfTheShoreHoldsClothesThatSheHasAlready()
    {
        await using var server = await TestServer.Start(settings => settings with { NewAccount = SampleAccount.Fresh });
        await server.Give("item_HEAD_Bandana");
        List<string?> clothes = ["item_HEAD_Bandana"];

        foreach (int id in new[] { 2, 30, 3, 3, 4, 163, 5, 6, 8 })
        {
            var found = (await server.Enter(id)).loot.SelectMany(loot => loot.items).Select(item => item.definition);
            // Notes the equippable things of all the boxes, though lootReward is asked for only
            // once a visit. Clothes that were merely shown must therefore not turn up again
            // either.
            clothes.AddRange(found.Where(type => GameDesign.Sample.Balancing.Items[type!].IsEquippable));
            await server.Ask("/encounter/lootReward");
            await server.Ask("/map/complete", new StageComplete { id = id });
        }

        // Distinct keeps the order and drops repeats, so the two lists are equal only without a
        // repeat. A bandana in any box would fail here, since the list starts with the one she was
        // given.
        Assert.Equal(clothes.Distinct(), clothes);
    }

    [Fact]
    public async Task ABossLeavesHisTrophyOnceToWhoeverHasBeatenHim()
    {
        await using var server = await TestServer.Start();
        List<bool> trophies = [];
        foreach (bool isBeaten in new[] { false, true, true })
        {
            // The loot is read on entering, before the fight, so each entry in trophies tells what
            // earlier visits led to and not what this one does.
            var boss = (await server.Enter(14)).enemies.SelectMany(group => group.enemies)
                .Single(enemy => enemy.definition == "enemy_boar_boss");
            trophies.Add(boss.loot!.items.Exists(item => item.definition == "item_HANDS_Machete"));
            Assert.Contains(boss.loot.items, item => item.definition == "item_MATERIAL_Tusk");
            if (isBeaten)
                await server.Ask("/encounter/killEnemy", boss.id);
            await server.Ask("/map/complete", new StageComplete { id = 14 });
        }

        // The first visit leaves the boss alive, so the machete is still there on the second. He
        // is beaten then, and on the third visit it is gone, while the tusk is found on all three.
        Assert.Equal([true, true, false], trophies);
    }

    [Fact]
    public async Task WaterComesBackUpToTheLimitAndBoughtWaterGetsDearerUntilMidnight()
    {
        await using var server = await TestServer.Start();

        server.Pass(TimeSpan.FromMinutes(11));
        // Eleven minutes bring 2 water on top of the 24 at the start. The three hours that follow
        // fill it to the limit of 30.
        Assert.Equal(26, (await server.Character()).water!.value);
        server.Pass(TimeSpan.FromHours(3));
        await server.Ask("/character/buyRefillWater");
        var bought = (await server.Ask("/character/buyRefillWater")).message_tavrin!;
        server.Pass(TimeSpan.FromDays(1));

        // The answer to the second purchase was kept before the day passed, so it still shows both
        // refills on top of the full 30, which makes 90. Bought water may go beyond the limit. The
        // prices were 8 and then 12 premium.
        Assert.Equal((30 + 2 * 30, 250 - 8 - 12), (bought.water!.value, bought.premium));
        Assert.Equal(0, (await server.Character()).water_bought);
    }

    [Fact]
    public async Task FreeWaterIsGivenOnceOnEachOfThePlayersOwnDays()
    {
        const string Claim = "/character/claimFreeDailyWater";
        await using var server = await TestServer.Start();
        long now = (await server.Ask(Claim)).server_time;

        var claimed = await server.Character();
        // No time passes between claim and reading, so the water is exactly 24 + 45 and the stored
        // time equals the server time of the claim.
        Assert.Equal((24 + 45, now), (claimed.water!.value, claimed.free_daily_water_claimed!.timestamp));
        server.Pass(TimeSpan.FromHours(13));
        await server.AssertRefused("tavrin/daily_water/not_claimed", Claim);
        // Only the player's clock changes here, not the server's. The new day has to begin within
        // these two hours: a clock at 22:30, for instance, would now read 0:30. A test server that
        // started at quite another hour would break this.
        await server.LogIn(hoursAhead: 2);
        await server.Ask(Claim);
    }

    [Fact]
    public async Task TheLoginCalendarPaysOnceADayAndStartsAnewEachMonth()
    {
        await using var server = await TestServer.Start();
        List<string?> rewards = [];

        for (int day = 0; day < 3; day++)
        {
            // Heads the round on purpose. In the first round the account has already claimed for
            // its day, and in the later ones the round before has done so.
            await server.AssertRefused("tavrin/dailylogin/already_claimed", "/character/claimDailyLogin");
            server.Pass(TimeSpan.FromDays(1));
            rewards.Add((await server.Ask("/character/claimDailyLogin")).message_loot!.items[0].definition);
        }

        // These rewards hang on the date at which the test server's clock starts, so another
        // starting date would call for another list.
        Assert.Equal(["item_FOOD_Banana", "item_CONSUMABLE_Shells", "item_FOOD_Banana"], rewards);
    }

    [Fact]
    public async Task ADailyQuestIsAnnouncedClaimedOnceAndBackTomorrow()
    {
        await using var server = await TestServer.Start();
        var eating = new QuestIdentifier { id = QuestType.DAILY_EAT };
        int bananas = (await server.Stack("item_FOOD_Banana")).id;
        int shells = await server.Shells();

        await server.Ask("/inventory/use", bananas);
        await server.Ask("/inventory/use", bananas);
        // Two bananas fall short of the goal of three. The third use carries the announcement in
        // its own answer, without a separate request for the quests.
        await server.AssertRefused("quest/claim/goal_not_reached", "/quest/claim", eating);
        Assert.Equal(eating.id, (await server.Ask("/inventory/use", bananas)).message_quest_completed!.definition);
        await server.Ask("/quest/claim", eating);

        Assert.Equal(shells + 50, await server.Shells());
        await server.AssertRefused("quest/claim/max_already_claimed", "/quest/claim", eating);
        server.Pass(TimeSpan.FromDays(1));
        var quests = (await server.Ask("/dailyReward/trigger")).message_quests!.quests;
        // Passes whether the quest is missing from the list or back at level 0. The next check
        // shows that the new day leaves the progress of an achievement alone.
        Assert.DoesNotContain(quests, quest => quest.definition == eating.id && quest.level > 0);
        Assert.Contains(quests, quest => quest is { definition: QuestType.ACHIEVEMENT_KILL_ENEMIES, progress: 104 });
    }

    [Fact]
    public async Task AQuestlineCountsOnlyWhatItAsksForStopsAtTheGoalAndLeadsToItsSequel()
    {
        const string Ruins = "questline_ruins";
        await using var server = await TestServer.Start();
        // Single makes a further demand: exactly one questline may be listed at a time, so the
        // finished one has to be gone when its sequel appears.
        async Task<Questline> Line() => (await server.Ask("/quest/list")).message_quests!.questlines.Single();

        await server.Give("item_MATERIAL_Stone", 20);
        await server.AssertRefused("questline/claim/goal_not_reached", "/quest/claimQuestlineQuest", Ruins);
        await server.Give("item_MATERIAL_IronOre", 20);
        // The stones before added nothing, or the claim would not have been refused. Of the 20
        // iron ores only 12 are counted, because progress stops at the goal.
        Assert.Equal(12, (await Line()).current_quest_progress);
        var first = await server.Ask("/quest/claimQuestlineQuest", Ruins);
        Assert.Equal((1, 1), (first.message_questline_update!.questline!.current_quest, first.message_loot!.items[0].count));

        // Starts at 1 because the first of the three steps was claimed above with real items. The
        // whole line can be claimed once these are done.
        for (int step = 1; step < 3; step++)
        {
            await server.Cheat("qlcmc");
            await server.Ask("/quest/claimQuestlineQuest", Ruins);
        }

        await server.Ask("/quest/claimQuestline", Ruins);
        await server.AssertRefused("questline/claim/already_claimed", "/quest/claimQuestline", Ruins);
        await server.Cheat("level_up", ("amount", "4"));
        Assert.Equal("questline_peak", (await Line()).type);
    }

    [Fact]
    public async Task TheTraderSellsEachOfferOnceAndKeepsUnlockedSlotsWhenTheWaresChange()
    {
        await using var server = await TestServer.Start();
        var trader = (await server.Ask("/trader/list", "shell_trader")).message_trader!;
        var slot = trader.trader_slots.First(slot => slot is { is_unlocked: true, offer.is_premium_offer: false });
        var ware = slot.offer!.item!;
        // The full price is four times the sell value of the whole stack. With a value of 10, a
        // count of 2 and a discount of 25 percent, that is 80 and then 60 shells.
        double price = GameDesign.Sample.Balancing.Items[ware.definition!].BaseSellValue * ware.count * 4;
        int shells = await server.Shells();

        Assert.Equal(ware.id, (await server.Ask("/trader/buy", slot.slot_id)).message_loot!.items.Single().id);
        // The shells were noted before the purchase, so the difference is what was paid. The
        // tolerance leaves room for rounding to whole shells.
        Assert.Equal(price * (100 - slot.offer.discount_percentage) / 100, shells - await server.Shells(), tolerance: 0.5);
        await server.AssertRefused("trader/buy/offer_sold_out", "/trader/buy", slot.slot_id);
        await server.AssertRefused("trader/buy/slot_id_locked", "/trader/buy", 5);
        await server.Ask("/trader/unlock", 5);

        Assert.Equal(server.Now + 2 * TimeSpan.SecondsPerHour, trader.next_refresh_time);
        server.Pass(TimeSpan.FromHours(2));
        // Slot 5 was unlocked and unsold, but its offer ran out with the two hours. The trader has
        // to be listed again before anything can be bought.
        await server.AssertRefused("trader/buy/offer_expired", "/trader/buy", 5);
        var renewed = (await server.Ask("/trader/list", "shell_trader")).message_trader!.trader_slots;
        var onSale = renewed.Where(open => open.is_unlocked && !open.offer!.is_sold_out);
        // The slot bought from earlier is on sale again, and slot 5 is still open after the
        // change. Unlocking it cost the 10 premium that the next check takes off.
        Assert.Equal([0, 1, 2, 5], onSale.Select(open => open.slot_id));
        Assert.Equal(250 - 10, (await server.Character()).premium);
    }

    [Fact]
    public async Task TheTraderOffersNothingThatThePlayerHasNoMoreUseFor()
    {
        await using var server = await TestServer.Start();
        await server.Cheat("blueprint_add", ("recipe", "recipe_Workbench_Backpack"));
        await server.Cheat("currency_add", ("type", "shards_piglet"), ("amount", "150"));
        // The premium has to last for forty refreshes, so that the loop does not end in a refusal.
        await server.Cheat("premium_add", ("amount", "1000"));

        HashSet<string> offered = [];
        for (int restock = 0; restock < 40; restock++)
        {
            var trader = (await server.Ask("/trader/refresh", "shell_trader")).message_trader!;
            offered.UnionWith(trader.trader_slots.Select(slot => slot.offer!.item!.definition!));
        }

        // Shows that forty restocks do bring charms of some pet. Without this, the absence of the
        // piglet's would prove little.
        Assert.Contains("item_CONSUMABLE_ShardTurtle", offered);
        Assert.DoesNotContain("item_CONSUMABLE_ShardPiglet", offered);
        Assert.DoesNotContain("item_CONSUMABLE_BlueprintBackpack", offered);
    }

    [Theory]
    [InlineData("149", true)]
    [InlineData("150", false)]
    public async Task NobodyIsOfferedCharmsBeyondTheLast(string collected, bool isOffered)
    {
        await using var server = await TestServer.Start();
        await server.Cheat("currency_add", ("type", "shards_otter"), ("amount", collected));

        HashSet<string> offered = [];
        for (int day = 0; day < 14; day++)
        {
            server.Pass(TimeSpan.FromDays(1));
            await server.LogIn();
            var shop = (await server.Ask("/paymentProduct/list")).message_payment_product_list!;
            // Gathers the offers of fourteen days, since a single day need not show a given pet.
            // An offer without a bundle has no type and gets a filler instead of null.
            offered.UnionWith(shop.offers.Select(offer => offer.bundle?.type ?? ""));
        }

        Assert.Contains("toucan", offered);
        Assert.Equal(isOffered, offered.Contains("otter"));
    }

    [Fact]
    public async Task AnErrandTakesItsItemsAndMoreFriendsOpenMoreErrands()
    {
        await using var server = await TestServer.Start();
        var errand = (await server.Ask("/errandtrader/list")).message_errand_trader!.errand_slots[3].offer!;
        Item[] demands = [errand.first_demand!, errand.second_demand!];
        int stock = await server.Stock(demands[0].definition!);
        int shells = await server.Shells();
        foreach (var demand in demands)
            await server.Give(demand.definition!, demand.count);
        // Both demands are already in the backpack, so only the lock on the slot can be the reason
        // for this refusal.
        await server.AssertRefused("trader/buy/slot_id_locked", "/errandtrader/buy", 3);

        await server.Ask("/friend/requestAccept", (await server.Ask("/friend/list")).message_friend_list!.requests.Single().id);
        await Befriend(9001);
        await server.Ask("/errandtrader/buy", 3);

        // The stock was read before the demanded items were given, so an equal number means that
        // the errand took just what had been added. The refused attempt took nothing, or this
        // purchase could not have been paid.
        Assert.Equal(stock, await server.Stock(demands[0].definition!));
        Assert.Equal(shells + errand.currency_rewards[0].amount, await server.Shells());
        await server.AssertRefused("trader/buy/offer_sold_out", "/errandtrader/buy", 3);
        await Befriend(9006);
        await Befriend(9007);
        await server.AssertRefused("friend/add/maximum_reached", "/friend/request", 9008);

        async Task Befriend(int castaway)
        {
            await server.Ask("/friend/request", castaway);
            // A request is not a friendship yet. Three minutes pass before the friend list is
            // asked for again, and only then do the tests rely on the new friend.
            server.Pass(TimeSpan.FromMinutes(3));
            await server.Ask("/friend/list");
        }
    }

    [Fact]
    public async Task EveryListedCheatWorksWithItsDefaults()
    {
        await using var server = await TestServer.Start();
        var cheats = (await server.Ask("/cheat/list")).message_cheats!.cheats;
        Assert.Contains(cheats, cheat => cheat is { type: "level_up", alias: ["lvlup", "lu"] });

        foreach (var cheat in cheats)
        {
            // The cheats run one after another on the same account, so each has to change
            // something even after those listed before it. Sending the listed cheat back unchanged
            // is what tests its defaults.
            string before = await ReadState(server);
            await server.Ask("/cheat/execute", cheat);
            Assert.True(before != await ReadState(server), $"{cheat.type} changed nothing.");
        }

        static async Task<string> ReadState(TestServer server) =>
            (await File.ReadAllTextAsync(server.AccountFile)).Split("\"state\"")[1];
    }

    [Theory]
    [InlineData(true, "water-add", "-5", "cheat/execute/error_occured/invalid_amount")]
    [InlineData(true, "fly", "1", "cheat/execute/not_found")]
    [InlineData(false, "water_add", "1", "cheat/execute/not_found")]
    public async Task ACheatThatIsWrongOrSwitchedOffIsRefused(bool allowed, string name, string amount, string code)
    {
        await using var server = await TestServer.Start(settings => settings with { CheatsAllowed = allowed });

        var cheat = new Cheat { type = name, parameters = { new() { key = "amount", value = amount } } };
        await server.AssertRefused(code, "/cheat/execute", cheat);
    }
}
