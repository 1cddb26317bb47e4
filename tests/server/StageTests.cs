/*
 * Plays stages through the server's request paths: /map/stage shows one, /map/start enters it,
 * /map/farm plays it in one go, /encounter requests book single deeds, and complete, cancel or die
 * leaves it. Each test starts its own server and compares the account before and after, with costs
 * written out as sums. Order matters, since showing a stage settles what the next entry finds,
 * entering takes water, and leaving sells surplus items and shortens meals. The sample account has
 * many stages open, while the fresh one must work its way on from stage 2.
 */
using ORV.Rules;

namespace ORV.Server.Tests;

/// <summary>Entering, playing, leaving and farming stages.</summary>
public class StageTests
{
    [Fact]
    public async Task ARefusedStartBringsTheWaterBack()
    {
        await using var server = await TestServer.Start();

        foreach (string path in (string[])["/map/start", "/map/farm"])
        {
            var answer = await server.AssertRefused("island/stage/not_existing", path, new StageStart { id = 20 });
            // The refusal itself carries the character, with the 24 water of the start untouched,
            // so the true amount is known without a further request.
            Assert.Equal(24, answer.message_tavrin!.water!.value);
        }
    }

    [Theory]
    [InlineData(20)] // no path leads there yet
    [InlineData(34)] // too few stars
    public async Task ALockedStageCannotBeEntered(int id)
    {
        await using var server = await TestServer.Start();
        // A locked stage may still be looked at. Only the start is refused, which shows that the
        // lock is checked on entering.
        await server.Ask("/map/stage", id);

        await server.AssertRefused("island/stage/not_existing", "/map/start", new StageStart { id = id });
    }

    [Fact]
    public async Task EveryStageHasWhatTheClientNeedsToBuildIt()
    {
        await using var server = await TestServer.Start();
        // Starts with the ids already in the backpack, so that the last check also catches loot
        // whose id clashes with something the player holds.
        List<int> itemIds = [.. (await server.Backpack()).items.Select(item => item.id)];

        foreach (var definition in GameDesign.Sample.Stages.Values.Where(stage => stage.type != StageDefinition.Type.CAMP))
        {
            var stage = (await server.Ask("/map/stage", definition.id)).message_stage!;
            var enemies = stage.enemies.SelectMany(group => group.enemies).ToList();
            var loot = stage.loot.Concat(stage.pois.SelectMany(poi => poi.loot)).ToList();
            loot.AddRange(enemies.Select(enemy => enemy.loot!));

            // A stage for two players only has no partner of its own, whatever its contents say.
            bool hasPartner = !definition.coop_only && GameDesign.Sample.StageContents[definition.id].HasPartner;
            Assert.Equal((definition.id, hasPartner, 3), (stage.id, stage.partner is not null, stage.loot.Count));
            Assert.All(stage.pois, poi => Assert.Equal(poi.load, poi.loot.Count));
            Assert.All(loot, portion => Assert.NotEmpty(portion.items));
            // Enemies and points of interest share one range of ids within a stage, so they are
            // checked together and not as two lists.
            Assert.Distinct([.. enemies.Select(enemy => enemy.id), .. stage.pois.Select(poi => poi.id)]);
            itemIds.AddRange(loot.SelectMany(portion => portion.items).Select(item => item.id));
        }

        // Runs after the loop because item ids have to differ across all the stages shown, not
        // just within one.
        Assert.Distinct(itemIds);
    }

    /// <summary>Charms and parts of a blueprint are for later.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public async Task ATreasuresBoxesDifferAndOneHoldsWhatIsOfUseNow(int seed)
    {
        await using var server = await TestServer.Start(settings => settings with { RandomSeed = seed });
        // Gives the three parts of the steel knife's blueprint, after which no box may offer it
        // any more.
        await server.Cheat("blueprint_add", ("recipe", "recipe_Workbench_SteelKnife"), ("amount", "3"));

        foreach (var stage in GameDesign.Sample.Stages.Values.Where(stage => stage.type != StageDefinition.Type.CAMP))
        {
            var boxes = (await server.Ask("/map/stage", stage.id)).message_stage!.loot.ConvertAll(box => box.items[0]);

            Assert.Distinct(boxes.Select(item => item.definition));
            Assert.DoesNotContain(boxes, item => item.definition == "item_CONSUMABLE_BlueprintSteelKnife");
            // A box is of use now if it holds neither charms nor too few parts of a blueprint. One
            // such box in the stage is enough, and the others may be for later.
            Assert.Contains(boxes, item => !item.definition!.Contains("Shard") && !IsPartOfBlueprint(item));
        }

        // Compares the count in the box with the parts a recipe needs: one part of three is a
        // part, three of three are a whole blueprint. An item that unlocks no recipe gives false.
        static bool IsPartOfBlueprint(Item item) => GameDesign.Sample.Balancing.GetItem(item.definition!).UnlockRecipes
            .Exists(recipe => item.count < GameDesign.Sample.Balancing.Recipes[recipe].RequiredParts);
    }

    [Fact]
    public async Task AStageStaysAsShownUntilItIsEnteredAndCostsWaterUntilThereIsNone()
    {
        await using var server = await TestServer.Start();
        // Looked at but not entered, so this seed has to be the one that the first entry finds.
        int shown = (await server.Ask("/map/stage", 18)).message_stage!.seed;
        List<int> seeds = [];

        for (int visit = 0; visit < 4; visit++)
        {
            seeds.Add((await server.Enter(18)).seed);
            // The cancel does not name the start it belongs to, so the water stays spent. The next
            // entry finds a new seed.
            await server.Ask("/map/cancel");
        }

        Assert.Equal(shown, seeds[0]);
        Assert.Distinct(seeds);
        await server.Ask("/map/stage", 18);
        var refusal = await server.AssertRefused("tavrin/drink/not_enough_water", "/map/start", new StageStart { id = 18 });
        // Four visits at 5 water leave 4, which is too little for a fifth. The refusal reports
        // those 4, so the failed start has taken nothing.
        Assert.Equal(24 - 4 * 5, refusal.message_tavrin!.water!.value);
    }

    [Fact]
    public async Task EncountersAreBookedOnceAndNotGrantedASecondTime()
    {
        await using var server = await TestServer.Start();
        var stage = await server.Enter(18);
        var vein = stage.pois.Single(poi => poi.definition == "poi_ironVein");
        var enemy = stage.enemies[0].enemies[0];
        // The loot is settled when the stage is entered. It is read here so that the stock after
        // mining can be compared with what was announced.
        var found = vein.loot[0].items[0];
        int stock = await server.Stock(found.definition!);

        var mined = await server.Ask("/encounter/usePoi", vein.id);
        Assert.Equal(stock + found.count, await server.Stock(found.definition!));
        var killed = await server.Ask("/encounter/killEnemy", enemy.id);
        await server.Ask("/encounter/discoverKnowledge");

        // The answers do not repeat loot or character, although the stock and the experience have
        // changed. Only the wear on the tool is reported.
        Assert.All([mined, killed], answer => Assert.True(answer is { message_loot: null, message_tavrin: null }));
        Assert.True(mined.message_item_change!.item is { definition: "item_MATERIAL_Pickaxe", durability: 16 });
        var character = await server.Character();
        var data = GameDesign.Sample.Balancing;
        // Experience comes from the vein and the enemy alone. Knowledge is added apart from it, on
        // top of the 2 that the account starts with.
        int gained = data.GetPoi(vein.definition).Experience + data.GetEnemy(enemy.definition).Experience;
        Assert.Equal((9840 + gained, 2 + stage.knowledge), (character.experience, character.knowledge!.ancient));
        await server.AssertRefused("stage/enemy/empty", "/encounter/killEnemy", enemy.id);
        await server.AssertRefused("stage/poi/empty", "/encounter/discoverKnowledge");
    }

    [Fact]
    public async Task EachEnemyWearsAThingDownUntilItIsBroken()
    {
        const int Bandana = 2;
        await using var server = await TestServer.Start();
        // Takes off everything but the bandana, so that the wear of each fight can fall on nothing
        // else.
        foreach (var other in (await server.Character()).equipment.Where(item => item.id != Bandana))
            await server.Ask("/inventory/unequip", other.id);

        List<int?> left = [];
        for (int visit = 0; visit < 2; visit++)
        {
            foreach (var enemy in (await server.Enter(18)).enemies.SelectMany(group => group.enemies))
                left.Add((await server.Ask("/encounter/killEnemy", enemy.id)).message_item_change?.item?.durability);
            await server.Ask("/map/cancel");
        }

        // Each kill takes 3, but the last blow finds only 1 left and stops at 0 instead of -2.
        // After that nothing is worn. Two visits are needed to meet at least nine enemies.
        Assert.Equal([19, 16, 13, 10, 7, 4, 1, 0, null], left.Take(9));
    }

    [Fact]
    public async Task APointOfInterestAsksForItsSkillAndItsKey()
    {
        await using var server = await TestServer.Start();
        int deepPool = (await server.Enter(11)).pois.Single(poi => poi.definition == "poi_bigfishingspot").id;
        await server.AssertRefused("poi/use/no_skill", "/encounter/usePoi", deepPool);

        // Enters the next stage without closing the one before, which the server allows.
        int chest = (await server.Enter(18)).pois.Single(poi => poi.definition == "poi_lockedChest").id;
        await server.AssertRefused("poi/use/no_item", "/encounter/usePoi", chest);
        // The key is given in the middle of the visit, and the same chest then opens. The refusal
        // has not used it up.
        await server.Give("item_MATERIAL_RustyKey");
        await server.Ask("/encounter/usePoi", chest);

        // The earlier refusal shows that there was no key before, so 0 means that the one given
        // was spent on the chest.
        Assert.Equal(0, await server.Stock("item_MATERIAL_RustyKey"));
        await server.AssertRefused("stage/poi/empty", "/encounter/usePoi", chest);
    }

    [Fact]
    public async Task TheFirstLockedChestHoldsMoreThanLaterOnes()
    {
        await using var server = await TestServer.Start();
        async Task<Poi> FindChest() => (await server.Enter(18)).pois.Single(poi => poi.definition == "poi_lockedChest");
        await server.Give("item_MATERIAL_RustyKey");

        var first = await FindChest();
        await server.Ask("/encounter/usePoi", first.id);

        Assert.Equal("item_BACK_Backpack", first.loot[0].items[0].definition);
        // FindChest enters the stage anew. The contents can be read without opening the chest, so
        // one key is enough for the whole test.
        Assert.NotEqual("item_BACK_Backpack", (await FindChest()).loot[0].items[0].definition);
    }

    [Fact]
    public async Task TheStrayGivesTheCharmsForTheFirstPetOnce()
    {
        await using var server = await TestServer.Start(settings => settings with { NewAccount = SampleAccount.Fresh });
        // These stages have to be completed in this order before the fresh account can enter stage
        // 163.
        foreach (int id in (int[])[2, 30, 3, 4])
        {
            await server.Enter(id);
            await server.Ask("/map/complete", new StageComplete { id = id });
        }

        async Task<Poi> FindStray() => (await server.Enter(163)).pois.Single(poi => poi.definition == "poi_firstPet");

        await server.Ask("/encounter/usePoi", (await FindStray()).id);
        // Succeeds only if the charms from the stray are enough for a whole pet, as the fresh
        // account is given no others here.
        var stable = (await server.Ask("/pet/summon", "pet_piglet")).message_pet_stable!;

        Assert.Equal("pet_piglet", Assert.Single(stable.pets).type);
        // The stray is still to be found on the second visit, or Single would fail, but it has
        // nothing more to give.
        Assert.Empty((await FindStray()).loot);
    }

    [Fact]
    public async Task OnlyTheFirstChestIsFreeAndEachRevivalCostsMore()
    {
        await using var server = await TestServer.Start();
        await server.Enter(3);

        foreach (string path in Enumerable.Repeat("/encounter/lootReward", 3).Concat(["/map/revive", "/map/revive"]))
            await server.Ask(path);

        var character = await server.Character();
        // Entering costs 3 water. The rest are two rising pairs of prices, 2 and 4 in premium, 3
        // and 6 in water, and the first chest adds nothing to either.
        Assert.Equal((250 - 2 - 4, 24 - 3 - 3 - 6), (character.premium, character.water!.value));
        // A stage has three boxes and three were opened, so a fourth request finds none left.
        await server.AssertRefused("stage/loot/empty", "/encounter/lootReward");
    }

    [Fact]
    public async Task CompletingKeepsTheBestStarsAndOpensTheWay()
    {
        await using var server = await TestServer.Start(settings => settings with { NewAccount = SampleAccount.Fresh });
        async Task<GodMessage> Play(int id, int stars)
        {
            await server.Enter(id);
            return await server.Ask("/map/complete", new StageComplete { id = id, objectives_completed = stars });
        }

        await Play(2, 0);
        // Asks for far more stars than there are. The list below shows that 3 is the most that is
        // kept.
        await Play(30, 99);
        await Play(3, 3);
        await Play(3, 1);
        await Play(4, 0);
        var last = await Play(163, 2);

        var character = await server.Character();
        // Each entry holds stage, stars and playthroughs. Stage 3 was played with 3 stars and then
        // with 1, and keeps the 3 while its count goes up to 2.
        Assert.Equal(
            [(2, 0, 1), (30, 3, 1), (3, 3, 2), (4, 0, 1), (163, 2, 1)], character.journey!.visitedStages.Select(Describe));
        Assert.Equal((163, 6 + 6 + 3 + 3 + 4), (character.journey.position, character.journey.journeyPoints));
        // Six exits give experience, one for region_0 and five for region_1. The second play of
        // stage 3 pays like the first.
        Assert.Equal(
            (1702, ForLeaving("region_0") + 5 * ForLeaving("region_1")), (character.story_progress, character.experience));
        // Of the six plays only five cost 3 water each, and each level gained adds 10. The level
        // is read from the answer, so the sum follows the experience in the sample data.
        Assert.Equal(25 - 5 * 3 + 10 * (character.level - 1), character.water!.value);
        Assert.Equal("pets", Assert.Single(last.message_indicators!.unlocked_features).feature_id);
        Assert.Null(last.message_tavrin);
        await server.AssertRefused("stage/complete/not_started", "/map/complete", new StageComplete { id = 163 });

        static (int, int, int) Describe(VisitedStage visit) => (visit.definition, visit.stars, visit.playthroughs);
    }

    [Fact]
    public async Task LeavingSellsWhatDoesNotFitAndUsesUpMeals()
    {
        await using var server = await TestServer.Start();
        // Twenty clubs overfill the backpack before the stage is entered, so the exits have
        // something to sell.
        await server.Give("item_HANDS_Club", 20);
        int shells = await server.Shells();

        await server.Enter(3);
        await server.Ask("/map/die");
        // The meal had two stages left. Dying uses up one and the cancel below the other, so both
        // ways out count.
        Assert.Equal(1, Assert.Single((await server.Character()).buffs).duration);
        await server.Enter(3);
        await server.Ask("/map/cancel");

        var backpack = await server.Backpack();
        // Equal, and not merely below the size: just the surplus is sold and the backpack stays
        // full.
        Assert.Equal(backpack.size, backpack.items.Count);
        Assert.True(await server.Shells() > shells);
        Assert.Empty((await server.Character()).buffs);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task ARunThatIsNeverClosedLeavesTooFullABackpackToTheNextExit(bool byRestart)
    {
        await using var server = await TestServer.Start();
        await server.Enter(3);
        // Given after entering, so that the surplus arises during a run that is then left open.
        await server.Give("item_HANDS_Club", 20);
        int carried = (await server.Backpack()).items.Count;

        if (byRestart)
            await server.Ask("/startup");
        else
            await server.Enter(4);

        // Neither a new startup nor entering another stage counts as an exit, so nothing has been
        // sold yet. The cancel below is the first real one.
        Assert.Equal(carried, (await server.Backpack()).items.Count);
        await server.Enter(3);
        await server.Ask("/map/cancel");
        var backpack = await server.Backpack();
        Assert.Equal(backpack.size, backpack.items.Count);
    }

    [Theory]
    [InlineData("start", null, 0, 24)]
    [InlineData("start", null, 24, 30)]
    [InlineData("start", "/encounter/discoverKnowledge", 0, 24 - 4)]
    [InlineData("another", null, 0, 24 - 4)]
    public async Task AStageCostsNoWaterIfItsStartIsTakenBackBeforeAnythingIsDone(string id, string? deed, int hours, int water)
    {
        await using var server = await TestServer.Start();
        // The id is made beforehand because the cancel has to repeat it. Naming the start in this
        // way is what brings the water back.
        string start = RequestIds.Create(server.Now);
        await server.Ask("/map/stage", 9);
        await server.Ask("/map/start", new StageStart { id = 9 }, start);
        if (deed is not null)
            await server.Ask(deed);
        server.Pass(TimeSpan.FromHours(hours));

        // The row with another id sends null here, so the cancel ends the visit like any other and
        // the 4 water stay spent.
        await server.Ask("/map/cancel", requestId: id == "start" ? start : null);

        await server.AssertRefused(ErrorCodes.StageNotStarted, "/map/complete", new StageComplete { id = 9 });
        Assert.Equal(water, (await server.Ask("/startup")).message_tavrin!.water!.value);
        // The cancel has closed the visit whichever way it went, so a second one finds no stage to
        // leave.
        await server.AssertRefused(ErrorCodes.NotInStage, "/map/cancel");
    }

    [Theory]
    [InlineData("/encounter/coopDied", true)]
    [InlineData("/encounter/lootReward", false)]
    [InlineData("/encounter/loseChallenge", false)]
    [InlineData("/map/complete", false)]
    [InlineData("/map/cancel", false)]
    [InlineData("/map/die", false)]
    public async Task AChallengeThatIsNeverClosedIsPaidBackOnceUnlessItWasOverOrItsHoardOpen(string lastRequest, bool isPaidBack)
    {
        const int gate = 164, friend = 9004;
        await using var server = await TestServer.Start();
        int coins = await Coins();
        await server.Ask("/map/stage", gate);
        await server.Ask("/map/start", new StageStart { id = gate, coop_partner_id = friend });
        int left = await Coins();
        await server.Ask(lastRequest, lastRequest == "/map/complete" ? new StageComplete { id = gate } : null);

        // The run is left without an exit, and the restart means that the refund can only rest on
        // what was saved.
        await server.Restart();
        await server.LogIn();
        int? refund = (await server.Ask("/startup", requestId: "first")).message_refunded_stage?.id;
        // The same request id gets the same answer again, so a client that missed the first one
        // still learns of the refund. The coins are paid only once.
        int? repeated = (await server.Ask("/startup", requestId: "first")).message_refunded_stage?.id;
        int after = await Coins();
        int? next = (await server.Ask("/startup")).message_refunded_stage?.id;

        Assert.Equal(isPaidBack ? gate : null, refund);
        Assert.Equal(refund, repeated);
        Assert.Null(next);
        // Compares two pairs at once: the coins after the refund with those expected, and the same
        // number with a reading after the further startup, which must not add any.
        Assert.Equal([isPaidBack ? coins : left, after], [after, await Coins()]);

        // Single demands that the account lists this currency exactly once, so a missing entry
        // fails the test instead of counting as 0.
        async Task<int> Coins() => (await server.Character()).currencies.Single(held => held.type == GameDesign.CoopCoins).amount;
    }

    [Fact]
    public async Task TheOpeningStageComesFirstAndIsCompletedOnce()
    {
        await using var server = await TestServer.Start(settings => settings with { NewAccount = SampleAccount.Fresh });
        await AssertLocked(30);

        await server.Enter(2);
        // The opening stage may be entered again as long as it is not completed. Completing it
        // locks it and opens stage 30.
        await server.Enter(2);
        await server.Ask("/map/complete", new StageComplete { id = 2 });

        await AssertLocked(2);
        await server.Enter(30);

        async Task AssertLocked(int id)
        {
            await server.Ask("/map/stage", id);
            await server.AssertRefused("island/stage/not_existing", "/map/start", new StageStart { id = id });
        }
    }

    [Fact]
    public async Task AMealIsNotToBeHadForTheAsking()
    {
        await using var server = await TestServer.Start();
        // Takes the name of a meal that the account really has, so the refusal cannot come from an
        // unknown name.
        string meal = Assert.Single((await server.Character()).buffs).definition!;

        await server.AssertRefused("equipment/get/id_not_found/buff", "/buff/receive", new EntityIdentifier { type = meal });
    }

    [Fact]
    public async Task FarmingBooksWhatItsEventsTellAndKeepsTheStars()
    {
        await using var server = await TestServer.Start();
        await server.Ask("/map/stage", 5);
        await server.AssertRefused("island/stage/not_existing", "/map/farm", new StageStart { id = 5, health = 200 });
        await server.Ask("/map/stage", 9);
        int bamboo = await server.Stock("item_MATERIAL_Bamboo");
        // Wear is summed over the whole equipment, because the events may spread it over several
        // things.
        int wear = (await server.Character()).equipment.Sum(item => item.durability);

        var answer = await server.Ask("/map/farm", new StageStart { id = 9, health = 200 });
        // Completes the farmed stage without any objectives, so the check for 3 stars also shows
        // that farming does not lower them.
        await server.Ask("/map/complete", new StageComplete { id = 9 });

        var events = answer.message_farming_complete!.events;
        var wounds = events.Where(step =>
            step.trigger is FarmingEvent.Trigger.ENEMY_GROUP or FarmingEvent.Trigger.HAZARD_DAMAGE);
        int cut = events.Where(step => step.itemDefinition == "item_MATERIAL_Bamboo").Sum(step => step.value);
        Assert.InRange(cut, 8, 16);
        Assert.Equal(bamboo + cut, await server.Stock("item_MATERIAL_Bamboo"));
        // Wounds are stored as negative values and so are added to the health that was sent: 200
        // with wounds of -30 and -20 leaves 150.
        Assert.Equal(200 + wounds.Sum(step => step.value), answer.message_tavrin!.hit_points_current);
        var character = await server.Character();
        // The badge of an event is the experience it brings. Together with what the exit gives, it
        // has to account for the whole gain.
        Assert.Equal(9840 + ForLeaving("region_2") + events.Sum(step => step.badge), character.experience);
        Assert.Equal(3, character.journey!.visitedStages.Single(visit => visit.definition == 9).stars);
        int worn = events.Where(step => step.trigger == FarmingEvent.Trigger.EQUIPMENT_DAMAGED).Sum(step => step.value);
        Assert.InRange(worn, -99, -1);
        // Uses the negative sum of the events again, so wear that was booked but not told, or told
        // but not booked, would show here.
        Assert.Equal(wear + worn, character.equipment.Sum(item => item.durability));
    }

    [Fact]
    public async Task FarmingWithTooLittleHealthEndsInDeathAndWithoutTheStagesReward()
    {
        await using var server = await TestServer.Start();
        await server.Ask("/map/stage", 16);

        var answer = await server.Ask("/map/farm", new StageStart { id = 16, health = 5 });

        Assert.Equal(FarmingEvent.Trigger.DIED, answer.message_farming_complete!.events[^1].trigger);
        // The health after a death is above the 5 that the run began with, so it is not simply
        // what the wounds left over.
        Assert.True(answer.message_tavrin!.hit_points_current > 5);
        Assert.Equal(186, answer.message_tavrin.journey!.journeyPoints);
        await server.AssertRefused("stage/discover/not_started", "/encounter/lootReward");
        await server.AssertRefused("stage/discover/not_started", "/encounter/discoverKnowledge");
        // Completing is still accepted after a death, although loot and knowledge are refused as
        // if no stage had been started.
        await server.Ask("/map/complete", new StageComplete { id = 16 });
    }

    /// <summary>The experience that the exit gives.</summary>
    private static int ForLeaving(string region) => GameDesign.Sample.Balancing.GetRegion(region).Experience;
}
