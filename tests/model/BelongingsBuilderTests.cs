/*
 * Checks how payloads about a player's goods end up in the models: loot, items, buildings, jobs,
 * traders, offers, friends and inbox. The base class starts a game with the small data set, the
 * constructor adds the character, and a test then publishes payloads with Send and reads the
 * models or services they fed. Several tests send twice, because what matters is how a second
 * payload meets the state the first one left.
 */
using ORV.Rules;
using static ORV.Tests.Model.SmallDataSet;

namespace ORV.Tests.Model;

public sealed class BelongingsBuilderTests : BuilderTests
{
    public BelongingsBuilderTests() => Send(Character());

    [Fact]
    public void LootIsStackedOrUsedAtOnce()
    {
        // The wood adds up to 4 + 3 = 7 and is split into a full stack of 5 and a new one of 2.
        // Keys and purse leave no stack; they show up only in the key count and the shells.
        Send(new Proto.Inventory { size = 6, items = { Item("wood", count: 4) } });

        Send(new Proto.Loot { items = { Item("wood", id: 2, count: 3), Item("keys", count: 2), Item("purse") } });

        Assert.Equal([(5, false), (2, true)], Get<InventoryModel>().Items.Select(stack => (stack.Count, stack.IsNew)));
        Assert.Equal((10, 30), (Player.MysteryKeys, Resolve<CurrencyService>().GetCurrencyValue("shells")));
    }

    [Fact]
    public void BlueprintPartsBeyondTheRecipeAreSoldOnce()
    {
        // The queue holds one roll, so the perk can double a single sale. With 1 part collected
        // and 2 needed, 4 more leave 3 over: sold together they bring 3 * 4 * 2 = 24, sold one by
        // one only 8 + 4 + 4 = 16.
        Send(With(Character(), record => record.perks.Add(new()
        {
            definition = "EXTRA_SHELLS",
            chance = 1,
            trigger_queue = { 1 },
        })));
        var unlocked = Record<RecipeUnlockedMessage>();

        Send(new Proto.Loot { items = { Item("plan", count: 4) } });

        Assert.Single(unlocked);
        Assert.Equal(3 * 4 * 2, Resolve<CurrencyService>().GetCurrencyValue("shells"));
    }

    [Fact]
    public void WhatAChestHoldsWithoutALevelHasThePlayers()
    {
        // The axe carries no level, so its prefix is worked out from the player's attack of 20
        // without equipment: 5 + 5 = 10.
        var axe = With(Item("axe", durability: 100), item => item.prefix = "sharp");

        Send(new Proto.LootResult { loot = new() { items = { axe } } });

        // Its own attack, and a quarter of what a player at level 2 has without it.
        Assert.Equal(5 + 20 / 4, AttributeRules.GetItemModifier(Get<LootResultModel>().Items[0]).Attack);
    }

    [Fact]
    public void AChangedStackMergesIntoOthersWithRoom()
    {
        // Stack 1 grows to 5 and hands 4 to stack 2, which is then full at 5, so 1 stays behind.
        // The larger stack is listed first.
        Send(new Proto.Inventory { items = { Item("wood", id: 1, count: 3), Item("wood", id: 2, count: 1) } });

        Send(new Proto.ItemChange { item = Item("wood", id: 1, count: 5) });

        Assert.Equal([(2, 5), (1, 1)], Get<InventoryModel>().Items.Select(stack => (stack.Id, stack.Count)));
    }

    [Fact]
    public void ABuildingCountsOnceTowardsTheWaterLimitAlsoAfterANewDataSet()
    {
        var camp = new Proto.Camp { buildings = { new() { definition = "building_t2_rain_barrel", level = 2 } } };
        Send(camp);
        Assert.Equal(5 + 4, Resolve<CurrencyService>().GetWaterLimit());

        // The new data set changes what the same barrel gives from 4 to 6. Were the old share not
        // dropped, the limit would come to 5 + 4 + 6 = 15 instead of 11.
        Send(With(Profile(), profile => profile.buildings[0].levels[0].function = 6));
        Send(camp);
        Assert.Equal(5 + 6, Resolve<CurrencyService>().GetWaterLimit());
    }

    [Fact]
    public void ARepeatedJobReplacesItsEntryAndEndsOnce()
    {
        var jobs = new Proto.Jobs { jobs = { new() { definition = "hauling", start = At(Now) } } };
        var completed = Record<JobCompleteMessage>();
        Send(jobs);
        Send(jobs);
        // This payload names only the second job, yet the first must stay in the list. After 100
        // seconds hauling has ended and fishing has not, and the ended job is still listed.
        Send(new Proto.Jobs { jobs = { new() { definition = "fishing", start = At(Now) } } });

        Skip(seconds: 100);

        Assert.Equal(["hauling", "fishing"], Get<JobsModel>().Jobs.Select(job => job.Definition));
        Assert.Equal("hauling", Assert.Single(completed).JobData.Type);
    }

    [Fact]
    public void ATraderKeepsItsObjectAndGetsNewSlots()
    {
        Send(new Proto.Trader { type = "shell_trader", trader_slots = { new() { slot_id = 1 } } });
        // Taken before the second payload and read after it, so the test fails if the trader is
        // replaced by a new object instead of being refilled.
        var trader = Get<TradersModel>().Traders["shell_trader"];

        Send(new Proto.Trader
        {
            type = "shell_trader",
            trader_slots = { new() { slot_id = 2, offer = new() { item = Item("pearl") } } },
        });

        Assert.Equal("pearl", Assert.Single(trader.TraderSlots).Offer?.Item.ItemDefinition.Type);
    }

    [Fact]
    public void AnOfferIsOfItsFirstKind()
    {
        // Offer 1 has two kinds and counts as a bundle only. Offer 2 has the same cost but also a
        // product with an end date; it comes out with cost 0 and not permanent. Offer 3 has no
        // kind and turns up in none of the lists checked.
        Send(new Proto.PaymentProductList
        {
            offers =
            {
                new() { id = 1, premium_cost = 9, bundle = new(), subscription = new() },
                new() { id = 2, premium_cost = 9, buildingOffer = new(), product = new() { end_date = At(Now) } },
                new() { id = 3 },
            },
        });

        var shop = Get<PaymentProductListModel>();
        Assert.Empty(shop.Subscriptions);
        Assert.Equal([(1, 9, true)], shop.Bundles.Select(offer => (offer.OfferId, offer.PremiumCost, offer.IsPermanent())));
        Assert.Equal(
            [(2, 0, false)],
            shop.BuildingOffers.Select(offer => (offer.OfferId, offer.PremiumCost, offer.IsPermanent())));
    }

    [Fact]
    public void FriendsAndRequestsAreSortedButTheRankingIsNot()
    {
        // Friends are expected by falling points and requests by rising id, while the ranking
        // stays 1, 2 as sent. The friend from the other network loses the social id, although one
        // was sent.
        Send(new Proto.FriendList
        {
            friends = { Friend(50, "MYSPACE"), Friend(200, "GAME_CENTER") },
            requests = { Request(9), Request(3) },
            topRanking = { Friend(1), Friend(2) },
        });

        var model = Get<FriendListModel>();
        Assert.Equal(
            [(200, "id"), (50, null)],
            model.Friends.Select(friend => (friend.RankingPoints, friend.SocialInfo.SocialId)));
        Assert.Equal([3, 9], model.Requests.Select(request => request.Id));
        Assert.Equal([1, 2], model.Ranking.Select(friend => friend.RankingPoints));

        static Proto.FriendRequest Request(int id) => new() { id = id, from_friend = Friend(0), to_friend = Friend(0) };

        static Proto.Friend Friend(int points, string network = "") => new()
        {
            level = 1,
            role_definition = "fighter",
            ranking_points = points,
            social_info = new() { social_network = network, social_network_id = "id" },
        };
    }

    [Fact]
    public void TheInboxGrowsPageByPageWithoutDoubles()
    {
        Send(new Proto.Inbox { messages = { new() { id = 1 }, new() { id = 2 } } });
        // Message 2 comes again, now marked as read. The copy already held wins, so it stays
        // unread and only message 3 is added.
        Send(new Proto.Inbox { page = 1, messages = { new() { id = 2, is_read = true }, new() { id = 3 } } });

        Assert.Equal(
            [(1, false), (2, false), (3, false)],
            Get<InboxModel>().Messages.Select(message => (message.Id, message.IsRead)));
    }
}
