/*
 * Sends requests to a test server as a client would and checks what they do to the player's items,
 * buildings, jobs, pets and gems. Each test starts its own server, so all of them begin with the
 * same belongings and none sees another's changes. Ask expects an answer, AssertRefused expects a
 * given error code, and the helpers for the character, backpack, stacks and stock read the state
 * back. Expected numbers are mostly written as the starting amount plus or minus what the steps
 * cost. Time moves on only through Pass, which spares real waiting.
 */
namespace ORV.Server.Tests;

/// <summary>Items, crafting, the camp, jobs and pets.</summary>
public class BelongingsTests
{
    /// <summary>
    /// Each row names the error code, the request and its body, which is an id, a definition or
    /// nothing. A row runs on a new server, so it relies only on what the player owns at the start.
    /// </summary>
    [Theory]
    [InlineData("item/use/cant_be_used", "/inventory/use", 7)]
    [InlineData("item/not_found", "/inventory/dispose", 999)]
    [InlineData("equipped/unequip/item_not_found", "/inventory/unequip", 7)]
    [InlineData("item/repair/not_broken", "/inventory/buyRepair", 7)]
    [InlineData("inventory/move_trash/not_overloaded", "/inventory/buyMoveTrashToCamp", null)]
    [InlineData("tavrin/craft/recipe_not_unlocked", "/crafting/craft", "recipe_Workbench_Backpack")]
    [InlineData("tavrin/craft/insufficient_resources", "/crafting/craft", "recipe_Campfire_GrilledFish")]
    [InlineData("item/not_found", "/crafting/reroll", "recipe_Workbench_Club")]
    [InlineData("building/upgrade/already_max", "/camp/upgrade", "building_t1_campfire")]
    [InlineData("building/upgrade/insufficient_resources", "/camp/upgrade", "building_t1_watersupply")]
    [InlineData("premium/buy/cant_afford", "/pet/summon", "pet_turtle")]
    [InlineData("tavrin/learn/already_known", "/character/learn", "skill_t1_fishing")]
    [InlineData("tavrin/learn/insufficient_level", "/character/learn", "skill_t3_runes")]
    [InlineData("tavrin/learn/insufficient_biome_knowledge", "/character/learn", "skill_t3_baking")]
    [InlineData("job/finish/not_started", "/job/collect", "job_bananas")]
    [InlineData("stage/discover/not_started", "/encounter/usePoi", 1000)]
    public async Task WhatTheRulesForbidIsRefusedAndChangesNothing(string code, string path, object? body)
    {
        await using var server = await TestServer.Start();

        await server.AssertRefused(code, path, body);
    }

    [Fact]
    public async Task GemsOpenAHoardOnlyForAsLongAsTheyLast()
    {
        const string Open = "/paymentProduct/buyMysteryChest";
        await using var server = await TestServer.Start();

        // The gems at the start pay for this one. The identical request afterwards is refused,
        // which shows that the first was really charged.
        await server.Ask(Open, "chest_captainHoard");
        await server.AssertRefused("premium/buy/cant_afford", Open, "chest_captainHoard");
    }

    [Fact]
    public async Task EquippingSwapsWeaponsAndABagAddsSlots()
    {
        await using var server = await TestServer.Start();
        var spear = await server.Stack("item_HANDS_StoneSpear");
        // Read before anything changes, because taking off the bag is to be measured against it.
        int size = (await server.Backpack()).size;

        await server.Ask("/inventory/use", spear.id);
        var bag = (await server.Character()).equipment.Single(item => item.definition == "item_BACK_LeafBag");
        await server.Ask("/inventory/unequip", bag.id);

        Assert.Equal(6 + 3, (await server.Character()).modifier!.attack);
        // The weapon that was in hand returns to the backpack and must still have its prefix, so
        // it is moved and not created anew.
        Assert.Equal("quality_keen", (await server.Stack("item_HANDS_BambooBow")).prefix);
        // The bag's three slots go with it.
        Assert.Equal(size - 3, (await server.Backpack()).size);
    }

    [Fact]
    public async Task AMealReplacesTheLastOneAndABandageCuresACut()
    {
        await using var server = await TestServer.Start();
        await server.Ask("/buff/receive", "buff_injury_Cut");
        await server.Ask("/buff/receive", "buff_injury_Fever");

        await server.Ask("/inventory/use", (await server.Stack("item_FOOD_GrilledFish")).id);
        await server.Ask("/inventory/use", (await server.Stack("item_CONSUMABLE_Bandage")).id);

        var buffs = (await server.Character()).buffs;
        // The whole list is compared, so no earlier meal may be left in it, and the bandage may
        // take away only the cut while the fever stays.
        Assert.Equal(["buff_injury_Fever", "buff_food_GrilledFish"], buffs.Select(buff => buff.definition));
        Assert.Equal(3, await server.Stock("item_CONSUMABLE_Bandage"));
    }

    [Fact]
    public async Task RepairsCostAKitOrGemsOrOneOfTheDaysFreeUses()
    {
        await using var server = await TestServer.Start();
        var spear = new Identifier { id = (await server.Stack("item_HANDS_StoneSpear")).id };
        var kit = new Identifier { id = (await server.Stack("item_REPAIR_PatchKit")).id };
        // Taken before the repairs, so the list of ids for the free repairs stays the same
        // throughout.
        var worn = (await server.Character()).equipment;

        await server.Ask("/inventory/repair", new PairIdentifier { one = spear, two = kit });
        // The kit restores 15 points, from 9 to 24, and one kit is used up.
        Assert.Equal(9 + 15, (await server.Stack("item_HANDS_StoneSpear")).durability);
        Assert.Equal(1, await server.Stock("item_REPAIR_PatchKit"));
        await server.Ask("/inventory/buyRepair", spear);
        // Gems pay for the rest of the way, one for each missing point: 35 - 24 = 11 of the 250.
        Assert.Equal(250 - (35 - 24), (await server.Character()).premium);

        // Three free repairs use up the day's allowance. The fourth item is refused until a day
        // has passed, and then the same request succeeds.
        foreach (var item in worn.Take(3))
            await server.Ask("/inventory/repairFree", item.id);
        await server.AssertRefused("item/not_found/no_free_use_left", "/inventory/repairFree", worn[3].id);
        server.Pass(TimeSpan.FromDays(1));
        await server.Ask("/inventory/repairFree", worn[3].id);
    }

    [Fact]
    public async Task WhatComesBackFromTheInboxIsNotCollectedASecondTime()
    {
        await using var server = await TestServer.Start();
        await server.Give("item_MATERIAL_Saw", 12);
        await server.Ask("/inventory/buyMoveTrashToCamp");
        // Read after the saws were given and mailed, so claiming the message is the only thing
        // that could still raise the count.
        int before = await Collected();

        await server.Ask("/inbox/claimAndDelete", (await server.Ask("/inbox/list", 0)).message_inbox!.messages[0].id);

        Assert.Equal(before, await Collected());

        async Task<int> Collected() => (await server.Ask("/quest/list")).message_quests!.quests
            .Single(quest => quest.definition == QuestType.ACHIEVEMENT_COLLECT_ITEMS).progress;
    }

    [Fact]
    public async Task OverflowWaitsInTheInbox()
    {
        await using var server = await TestServer.Start();
        await server.Give("item_MATERIAL_Saw", 12);
        // Taken while the backpack is overloaded, so it lists both what will stay and what will be
        // mailed.
        var before = await server.Backpack();

        var mailed = await server.Ask("/inventory/buyMoveTrashToCamp");
        // After the move the backpack holds exactly as many items as it has slots, and the excess
        // travels in a single message.
        Assert.Equal((1, before.size), (mailed.message_indicators!.new_ingame_messages, (await server.Backpack()).items.Count));
        var message = Assert.Single((await server.Ask("/inbox/list", 0)).message_inbox!.messages);
        await server.Ask("/inbox/claimAndDelete", message.id);

        var after = await server.Backpack();
        // The ids are compared regardless of order: the mailed items come back as the same items,
        // not as new ones of the same kind.
        Assert.Equal(before.items.Select(item => item.id).Order(), after.items.Select(item => item.id).Order());
        // The first claim also deleted the message, yet the server still has to recognise it and
        // say that it was claimed already.
        await server.AssertRefused("message/claim/already_claimed", "/inbox/claimAndDelete", message.id);
    }

    [Fact]
    public async Task CraftingMakesMissingPartsOnTheWayAndARerollReplacesTheResult()
    {
        await using var server = await TestServer.Start();

        // There is no leather: two pieces take four hides and two lumps of resin. The silk comes from the storage.
        var crafted = (await server.Ask("/crafting/craft", "recipe_Workbench_LeatherTrousers")).message_loot!.items.Single();
        var rerolled = (await server.Ask("/crafting/reroll", "recipe_Workbench_LeatherTrousers")).message_loot!.items.Single();

        // Checked after the reroll, so these numbers also show that the reroll took none of the
        // three materials again.
        Assert.Equal(5 - 4, await server.Stock("item_MATERIAL_Hide"));
        Assert.Equal(3 - 2, await server.Stock("item_MATERIAL_Resin"));
        Assert.Equal(4 - 1, await server.Stock("item_MATERIAL_SpiderSilk"));
        Assert.NotEqual(crafted.id, rerolled.id);
        // Single would throw if both pairs of trousers were there, so this proves that the reroll
        // removed the first one.
        Assert.Equal(rerolled.id, (await server.Backpack()).items.Single(item => item.definition == crafted.definition).id);
    }

    [Fact]
    public async Task BlueprintsCompleteARecipeAndTheRestIsSold()
    {
        await using var server = await TestServer.Start();
        int shells = await server.Shells();

        // Receiving them is enough; no separate request uses them. One completes the recipe, and
        // the other two are sold for 30 shells each.
        await server.Give("item_CONSUMABLE_BlueprintBackpack", 3);

        var recipes = (await server.Character()).recipes;
        Assert.True(recipes.Single(recipe => recipe.definition == "recipe_Workbench_Backpack").completed);
        Assert.Equal(shells + 2 * 30, await server.Shells());
    }

    [Fact]
    public async Task BuildingsRaiseLimitsAndAFullStorageTakesOnlyWhatFitsOnItsStacks()
    {
        await using var server = await TestServer.Start();
        // Fills the storage's slots, so from here on only stacks that are already in it can take
        // more.
        foreach (var stack in (await server.Backpack()).items.Take(4))
            await server.Ask("/camp/store", stack.id);
        await server.Give("item_MATERIAL_Branch", 50);
        int herbs = (await server.Stack("item_MATERIAL_Herb")).id;

        await server.Ask("/camp/store", (await server.Stack("item_MATERIAL_Branch")).id);
        // There is no stack of herbs in the storage to add to, so the request fails as a whole,
        // unlike the branches, which were accepted in part.
        await server.AssertRefused("item/add/stack_overflow", "/camp/store", herbs);
        // Stack looks in the backpack and Stock counts the storage as well: 14 branches stayed
        // behind, and 64 - 14 = 50 are in the storage.
        Assert.Equal((14, 64), ((await server.Stack("item_MATERIAL_Branch")).count, await server.Stock("item_MATERIAL_Branch")));

        await server.Ask("/camp/upgrade", "building_t1_storage");
        await server.Ask("/camp/upgrade", "building_t1_premiumwatersupply");
        // The same herbs that were refused a moment ago now fit, because the upgrade brought the
        // storage to 24 slots.
        Assert.Equal(24, (await server.Ask("/camp/store", herbs)).message_camp!.inventory!.size);
        var character = await server.Character();
        // The second upgrade is paid for in gems, 250 - 50 = 200, and the planks are used up.
        Assert.Equal((40, 200, 0), (character.water!.max, character.premium, await server.Stock("item_MATERIAL_Plank")));
    }

    [Fact]
    public async Task AJobHoldsItsWorkersUntilItsTimeIsUpOrPaidFor()
    {
        await using var server = await TestServer.Start();
        static JobIdentifier Job(string type, params int[] workers) =>
            new JobIdentifier { type = type }.With(job => job.workers, workers);

        // The same worker named twice counts once and cannot fill two places.
        await server.AssertRefused("job/start/not_enough_workers", "/job/start", Job("job_herbs", 9002, 9002));
        await server.AssertRefused("friend/assign/not_available", "/job/start", Job("job_bananas", 9008));
        await server.Ask("/job/start", Job("job_bananas", 9002));
        // One busy worker is enough to refuse the whole job, even though the other is free. The
        // start after it shows that 9003 was not tied up by the refusal.
        await server.AssertRefused("job/start/worker_is_busy", "/job/start", Job("job_herbs", 9002, 9003));
        await server.Ask("/job/start", Job("job_herbs", 9003, 9004));
        await server.AssertRefused("job/collect/not_finished", "/job/collect", "job_bananas");

        // Long enough for the bananas but not for the herbs, so one job ends by time and the other
        // has to be bought out.
        server.Pass(TimeSpan.FromMinutes(10));
        var bananas = (await server.Ask("/job/collect", "job_bananas")).message_loot!.items.Single();
        await server.Ask("/job/buyFinish", "job_herbs");
        // Paying ends the job at once but does not collect it, so a second purchase finds it
        // finished and is refused.
        await server.AssertRefused(ErrorCodes.JobFinished, "/job/buyFinish", "job_herbs");
        await server.Ask("/job/collect", "job_herbs");

        Assert.Equal(5 + bananas.count, await server.Stock("item_FOOD_Banana"));
        Assert.Equal(250 - 1 - 2 * 20, (await server.Character()).premium);
        // Collecting is what removes a job from the list, and by now both have been collected.
        Assert.Empty((await server.Ask("/job/list")).message_jobs!.jobs);
    }

    [Fact]
    public async Task APetIsSummonedFedRankedUpToThePensLimitAndGivesNothingWhileDead()
    {
        await using var server = await TestServer.Start();
        // Without these the summoning would be refused, as the table of refusals shows; only 7
        // shards are there at the start.
        await server.Cheat("currency_add", ("type", "shards_turtle"), ("amount", "100"));
        int nibbles = (await server.Stack("item_PET_FOOD_Nibbles")).id;

        await server.Ask("/pet/summon", "pet_turtle");
        await server.Ask("/pet/feed", new PetFood { type = "pet_turtle", item_id = nibbles });
        await server.Ask("/pet/feedFree", new PetFood { type = "pet_turtle" });
        await server.Ask("/pet/upgrade", "pet_turtle");
        // One upgrade reaches the limit set by the pen. The refusal takes no shards, or the count
        // further down would be lower.
        await server.AssertRefused("premium/buy/wallet_error/pet_at_max_rank", "/pet/upgrade", "pet_turtle");
        await server.Ask("/pet/equip", "pet_turtle");
        // Kept from before the pet's death, to compare the character's defence with and without
        // it.
        var alive = await server.Character();
        await server.Ask("/pet/kill", "pet_turtle");

        Assert.Equal((10, 2, 5570 + 2 * 100), (alive.pet!.level, alive.pet.rank, alive.pet.experience));
        Assert.Equal(107 - 10 - 20, alive.currencies.Single(currency => currency.type == "shards_turtle").amount);
        // The living pet was worth 3 points of defence, which have to vanish from the character
        // when it dies.
        Assert.Equal(alive.modifier!.defence - 3, (await server.Character()).modifier!.defence);
    }

    [Fact]
    public async Task APerkFiresExactlyWhenTheRollsThatTheClientHoldsSaySo()
    {
        await using var server = await TestServer.Start();
        await server.Cheat("pet_rank_up", ("type", "pet_monkey"));
        await server.Cheat("pet_rank_up", ("type", "pet_monkey"));
        await server.Give("item_MATERIAL_Saw", 30);
        // Read after the saws were given, so the difference at the end comes from disposing of
        // them.
        int shells = await server.Shells();
        var saws = (await server.Backpack()).items.FindAll(item => item.definition == "item_MATERIAL_Saw");

        // Equipping the pet hands the client the rolls in advance, and each disposal then uses up
        // the next one from the front.
        var rolls = (await server.Ask("/pet/equip", "pet_monkey")).message_indicators!.perks!.perks[0].trigger_queue;
        foreach (var saw in saws)
            await server.Ask("/inventory/dispose", saw.id);

        // Makes sure that the queue holds a hit at all, as a perk that never fires would prove
        // little.
        Assert.Contains(1, rolls);
        // A saw brings 40 shells, or 60 where its roll is 1. Rolls beginning 1, 0, 0 would make
        // three saws worth 60 + 40 + 40 = 140.
        Assert.Equal(shells + rolls.Take(saws.Count).Sum(roll => roll == 1 ? 60 : 40), await server.Shells());

        // The end of each visit brings new ones, or the perk would sleep until the next login.
        await server.Enter(3);
        var refilled = (await server.Ask("/map/cancel")).message_indicators!.perks!.perks[0].trigger_queue;
        Assert.Equal(rolls.Count, refilled.Count);
        // The unused rolls move to the front unchanged and new ones are added behind them, so what
        // the client already holds stays valid.
        Assert.Equal(rolls.Skip(saws.Count), refilled.Take(rolls.Count - saws.Count));

        // A higher rank and a new login both replace the queue instead of topping it up, so the
        // client has to take the new one from the answer.
        var raised = (await server.Cheat("pet_rank_up", ("type", "pet_monkey"))).message_indicators!.perks!.perks[0];
        Assert.NotEqual(refilled, raised.trigger_queue);
        var started = (await server.Ask("/startup")).message_indicators!.perks!.perks[0];
        Assert.NotEqual(raised.trigger_queue, started.trigger_queue);
    }
}
