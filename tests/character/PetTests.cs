/*
 * Plays the life of a pet from its shards to feeding, ranks, death and return, mostly by taps on
 * the views and partly by direct calls to the pet service. A test brings the account into the
 * state it needs by cheats or loot, opens the view, acts, and compares the models, often with the
 * server as well. Several tests move the clock or hold the line back, where the order of jump,
 * rest and settle is the very thing under test. The models are looked up anew at each access, so a
 * check after a settle sees their present state.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Characters;

/// <summary>A pet's life, played by taps.</summary>
public sealed class PetTests : CharacterTest
{
    /// <summary>
    /// Looked up at each use, so it stays right after a load has replaced the pet objects. The
    /// sample account owns this pet.
    /// </summary>
    private PetModel Piglet => Pets.GetPet("pet_piglet")!;

    [Theory]
    [InlineData(0, 0)]
    [InlineData(100, 100)]
    public void APetThatStaysInTheCampForAWhileCostsNoHealth(int woundsBefore, int woundsAfter)
    {
        Rig.LogIn();
        int most = Me.AttributeCurrent.MaxHitpoints;
        // Once unhurt and once 100 below the maximum. In both cases the distance to the maximum
        // must be the same after the pet has come back.
        Me.Health = most - woundsBefore;

        Pets.UnequipPet(Piglet, notifyBackend: true);
        // Makes sure that the pet matters for the maximum, as otherwise the test would pass
        // without proving anything.
        Assert.NotEqual(most, Me.AttributeCurrent.MaxHitpoints);
        Pets.EquipPet(Piglet, notifyBackend: true);

        Assert.Equal((most, most - woundsAfter), (Me.AttributeCurrent.MaxHitpoints, Me.Health));
    }

    [Fact]
    public void TheShardThatCompletesAPetAnnouncesItAndItIsSummonedAndTakenAlong()
    {
        Rig.Start();
        // The pattern takes an item whose sole reward is a single turtle shard, so the number of
        // items looted equals the number of shards gained.
        var shard = Balancing.Items.Values.First(item => item.CurrencyRewards is [{ Currency.Type: "shards_turtle", Amount: 1 }]);
        Loot(2);
        // Ten are needed and the account begins with 7: after two more there are 9, and the third
        // completes the pet.
        Assert.False(Pets.IsPetUnlockPending());
        Loot(1);
        Rig.Sees(Widget("UnlockPet", "shards").Saying("10 / 10"));
        Rig.Taps(Widget("UnlockPet", "confirm_btn"));
        // Makes 13, yet the summoning still shows 10 / 10, so what is above the price must not
        // appear there.
        Rig.Cheat("currency_add", ("type", "shards_turtle"), ("amount", 3));

        Rig.Open<PetsOverviewView>(ScreenType.PetOverview);
        Rig.Taps(Widget("PetOverview", "pet_turtle"));
        Rig.Taps(Widget("PetOverview", "summon_btn"));
        Rig.Sees(Widget("SummonPet", "body", "shards").Saying("10 / 10"));
        // The shards are counted down on the screen, and confirming has to wait until none is left
        // to count.
        Rig.PlayUntil(() => Rig.ViewOf<SummonPetPopupView>(ScreenType.SummonPet).ProgressValue.Value == "0 / 10");
        Rig.Taps(Widget("SummonPet", "confirm_btn"));
        Rig.Taps(Widget("PetOverview", "equip_btn"));

        Rig.SeesNo(Widget("PetOverview"));
        Rig.Sees(Widget("SpriteLayer", "ModifierBlimp").Saying("Defence"));
        Assert.Equal("pet_turtle", Me.EquippedPet!.Type);
        Rig.AssertAgreesWithServer();

        // Feedback is asked for here, since the announcement of the pet is to come up with the
        // loot.
        void Loot(int count) => Rig.Get<InventoryService>().GrantLoot(
            [new() { ItemDefinition = shard, Count = count }], Backpack, InventoryService.LootFeedbackType.ShowLootFeedback);
    }

    [Fact]
    public void WhatIsTakenOffAfterALookAtThePetsIsToldToo()
    {
        Rig.Start();
        Rig.Open<InventoryView>(ScreenType.Inventory);
        Rig.Taps(Widget("Inventory", "pet_place"));
        // The pets are closed with nothing changed. That visit must not swallow the notice about
        // the weapon taken off next.
        Rig.Taps(Widget("PetOverview", "close_btn"));
        Rig.Taps(Widget("Inventory", "slot_hands"));
        Rig.Taps(Widget("ItemDetailPopup", "main_btn"));

        Rig.Sees(Widget("SpriteLayer", "ModifierBlimp").Saying("Attack"));
    }

    [Fact]
    public void APetThatHasBeenCalledIsNotAnnouncedAnyMore()
    {
        Rig.Start();
        var shard = Balancing.Items.Values.First(item => item.CurrencyRewards is [{ Currency.Type: "shards_turtle", Amount: 1 }]);
        // Without feedback no window announces the pet, so the unlock stays pending until the pet
        // is summoned.
        Rig.Get<InventoryService>().GrantLoot(
            [new() { ItemDefinition = shard, Count = 3 }], Backpack, InventoryService.LootFeedbackType.DontShowLootFeedback);
        Assert.True(Pets.IsPetUnlockPending());

        Pets.SummonPet(Balancing.PetDefinitions["pet_turtle"]);

        Assert.False(Pets.IsPetUnlockPending());
        Assert.False(Pets.TryOpenPetUnlockScreen());
    }

    [Fact]
    public void FeedingCountsUpLevelByLevelUntilThePetHasCaughtUp()
    {
        Rig.Start().Cheat("item_add", ("itemDefinition", "item_PET_FOOD_Feast"), ("amount", 20));
        var levelUps = Rig.Record<PetFeedLevelUp>();
        Rig.Open<PetsOverviewView>(ScreenType.PetOverview);
        Rig.Taps(Widget("PetOverview", "feed_btn"));
        var feast = Widget("PetFeed", "feed_btn").Number(1);

        // The pet may not outgrow its owner, so her level ends the feeding. The 20 feasts are
        // there so that food does not run out first.
        while (Piglet.Level < Me.Level)
            Rig.Taps(feast);

        Rig.Sees(Widget("PetFeed", "pet_exp").Saying("Maximum"));
        // One event for each level gained. The pet starts three levels below her, and a jump over
        // several levels told only once would give fewer.
        Assert.Equal(3, levelUps.Count);
        Assert.All(Rig.ViewOf<PetFeedPopupView>(ScreenType.PetFeed).Foods, food => Assert.False(food.Button.Interactable));
        Rig.SeesNo(Widget("PetFeed", "video_btn"));
        // The button stays open to taps while locked, because the tap is what brings up the
        // reason.
        Rig.Taps(Widget("PetFeed", "feed_btn", "locked"));
        Rig.Sees(Widget("Tooltip").Saying("caught up"));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void EachClickOfAQuickSeriesFeeds()
    {
        Rig.Start().Open<PetsOverviewView>(ScreenType.PetOverview);
        Rig.Taps(Widget("PetOverview", "feed_btn"));
        var nibbles = InBackpack("item_PET_FOOD_Nibbles");
        int before = nibbles.Count;
        Rig.Rest(TimeSpan.FromSeconds(1));

        for (int click = 0; click < 3; click++)
        {
            // Pressed directly on the button, without the search and waiting of a tap, so that the
            // clicks follow closely.
            Rig.Clicks(Rig.ViewOf<PetFeedPopupView>(ScreenType.PetFeed).Foods[0].Button);
            // Ten frames of 0.02 seconds lie between two clicks.
            Rig.Rest(TimeSpan.FromSeconds(0.2), frameSeconds: 0.02f);
        }

        Assert.Equal(before - 3, nibbles.Count);
    }

    [Fact]
    public void AtThePenAVideoFeedsThePetForFree()
    {
        Rig.Start().EntersCamp().Player.WalksTo("building_t1_cage");
        Rig.Taps(Widget("BuildingHud", "pets_btn"));
        Rig.Taps(Widget("PetOverview", "feed_btn"));
        int experience = Piglet.Experience;

        Rig.Taps(Widget("PetFeed", "video_btn"));
        // The reward comes only after the video, so frames are played until the experience has
        // moved.
        Rig.PlayUntil(() => Piglet.Experience > experience);

        // Exactly one free feeding may be sent, neither none nor a second for the same video.
        Assert.Single(Rig.Settle().Line.Paths, "/pet/feedFree");
        Rig.AssertAgreesWithServer();
    }

    /// <summary>The next record from the server used to tell of a wound that nobody had struck.</summary>
    [Fact]
    public void WhoeverIsWellStaysWellWhenHerPetWakesAndGrows()
    {
        Rig.LogIn();
        Pets.KillPet(Piglet);
        // Exactly what is missing to the next level, so she rises while the pet is dead and its
        // bonus is gone. Revival and rank then raise the maximum twice more.
        Rig.Cheat("experience_add", ("amount", Characters.GetNextLevelRequiredExp(Me) - Me.CurrentExperience));
        Pets.RevivePet(Piglet, informBackend: true);
        Rig.Cheat("pet_rank_up", ("type", Piglet.Type));

        // Takes the server's health in place of the client's, as it is the server's record that
        // could hold a wound.
        Reload();

        Assert.Equal(Me.AttributeCurrent.MaxHitpoints, Me.Health);
    }

    [Fact]
    public void ARankNeedsShardsAndALargeEnoughPen()
    {
        Rig.Start().Open<PetsOverviewView>(ScreenType.PetOverview);
        // The missing shards are told first. The pen only becomes the obstacle once there are
        // enough of them.
        Rig.Taps(Widget("PetOverview", "upgrade_btn", "locked"));
        Rig.Sees(Widget("Tooltip").Saying("more of this pet's charms"));
        Rig.Get<UiService>().Hide(ScreenType.Tooltip);
        Rig.Cheat("currency_add", ("type", "shards_piglet"), ("amount", 40));
        Rig.Sees(Widget("PetOverview", "needs_pen"));
        Rig.Cheat("building_upgrade", ("type", "building_t1_cage"));
        int health = Me.AttributeCurrent.MaxHitpoints;

        Rig.Taps(Widget("PetOverview", "upgrade_btn"));
        // The account had 6 before the 40 were added, and the display shows all 46 against the
        // price of 40.
        Rig.Sees(Widget("PetRankUp", "paid").Saying("46 / 40"));
        Rig.Taps(Widget("PetRankUp", "confirm_btn"));

        // The new rank must reach her own maximum at once, by 8 points, and not merely the pet's
        // record.
        Assert.Equal((3, health + 8), (Piglet.Rank, Me.AttributeCurrent.MaxHitpoints));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhatAPetLacksIsToldWhereItCanBeNeitherCalledNorFed()
    {
        Rig.Start().Open<PetsOverviewView>(ScreenType.PetOverview);
        Rig.Taps(Widget("PetOverview", "feed_btn"));
        // She has no food of the kind that is shown, and the locked button has to say so.
        Rig.Taps(Widget("PetFeed", "feed_btn", "locked"));
        Rig.Sees(Widget("Tooltip").Saying("none of these"));
        Rig.Get<UiService>().Hide(ScreenType.Tooltip);
        Rig.Taps(Widget("PetFeed", "close_btn"));

        Rig.Taps(Widget("PetOverview", "pet_turtle"));
        Rig.Taps(Widget("PetOverview", "summon_btn", "locked"));

        Rig.Sees(Widget("Tooltip").Saying("more of this pet's charms"));
    }

    [Fact]
    public void NobodyIsSentToLookForCharmsThatAPetHasNoMoreUseFor()
    {
        Rig.Start().Open<PetsOverviewView>(ScreenType.PetOverview);
        Rig.Sees(Widget("PetOverview", "search_btn"));

        // The view stays open meanwhile, so it must follow the rank by itself and withdraw the
        // search button.
        while (!Pets.IsPetMaxRank(Piglet))
            Rig.Cheat("pet_rank_up", ("type", Piglet.Type));

        Rig.Sees(Widget("PetOverview", "shards").Saying("Maximum"));
        Rig.SeesNo(Widget("PetOverview", "search_btn"));
    }

    [Fact]
    public void NoPetTakesAnothersPlaceWhileTheListIsOpen()
    {
        Rig.Start().Open<PetsOverviewView>(ScreenType.PetOverview);
        string[] before = List();

        // Enough to summon the turtle, and the piglet dies as well: two changes that would each be
        // a reason to sort the list anew.
        Rig.Cheat("currency_add", ("type", "shards_turtle"), ("amount", 30));
        Pets.KillPet(Piglet);
        Rig.Settle();
        Assert.Equal(before, List());

        Rig.Taps(Widget("PetOverview", "close_btn"));
        // Sorting is put off until the list is opened again, and then the turtle stands first.
        Rig.Open<PetsOverviewView>(ScreenType.PetOverview);
        Assert.Equal("pet_turtle", List()[0]);

        string[] List() =>
        [
            .. Rig.ViewOf<PetsOverviewView>(ScreenType.PetOverview).GetComponentsInChildren<PetListItem>()
                .Select(item => item.GameObject.Name),
        ];
    }

    [Theory]
    [InlineData(true, 5)]
    [InlineData(false, 0)]
    public void AFallenPetReturnsWithItsBonusForGemsOrWithTime(bool pays, int cost)
    {
        Rig.Start();
        var (attributes, gems) = (Me.AttributeCurrent, Me.Premium);
        Pets.KillPet(Piglet);
        // Shows that the bonus is lost, and also that the attributes kept above are not changed
        // along with the model.
        Assert.True(Me.AttributeCurrent.MaxHitpoints < attributes.MaxHitpoints);
        Rig.Open<PetsOverviewView>(ScreenType.PetOverview);
        Rig.Sees(Widget("PetOverview", "timer"));
        // The server must know of the death before the clock leaps, or its own waiting time would
        // begin too late.
        Rig.Settle();

        // Paying costs 5 gems and works at once. Otherwise the clock leaps over the whole waiting
        // time and nothing is charged.
        if (pays)
            Rig.Taps(Widget("PetOverview", "revive_btn"));
        else
            Rig.Jump(TimeSpan.FromSeconds(Pets.GetTotalReviveDuration(Piglet.Level)));

        Rig.Sees(Widget("PetOverview", "equip_btn"));
        AssertSame(attributes, Me.AttributeCurrent);
        Assert.Equal(gems - cost, Me.Premium);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void NeitherPetNorWaterWaitsForAClockThatHasBeenSetBack()
    {
        Rig.Start().Jump(TimeSpan.FromHours(5));
        Rig.Rest(TimeSpan.FromSeconds(2));
        // The death is recorded while the clock is five hours ahead. Measured against that moment,
        // the pet would have to wait five hours more once the clock is back.
        Pets.KillPet(Piglet);
        Rig.Settle().Jump(TimeSpan.FromHours(-5));
        Rig.Rest(TimeSpan.FromSeconds(2));

        // Only the plain waiting time is granted, so the five hours must have been made up for by
        // now.
        Rig.Settle().Jump(TimeSpan.FromSeconds(Pets.GetTotalReviveDuration(Piglet.Level)));

        Rig.PlayUntil(() => Piglet.Alive, maxFrames: 120);
        // A refill time still counted from the clock that was ahead would lie far above one
        // interval.
        Assert.InRange(Rig.Get<CurrencyService>().GetRemainingWaterRefillTime(), 0, Balancing.WaterRechargeInterval);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void AClockThatIsSetBackInAStageHealsNobodyAndIsMadeUpForOutside()
    {
        Rig.KeepsThePeace().Start().EntersStage(3);
        int wounded = Me.Health /= 2;
        Rig.Settle().Jump(TimeSpan.FromHours(-5));

        Rig.Rest(TimeSpan.FromSeconds(2));

        // Correcting the clock must not bring the server's health into a running stage.
        Assert.Equal(wounded, Rig.Settle().Models.Get<CharacterModel>().Health);
        Rig.Player.GivesUpStage();
        // Gives the correction that was put off in the stage the time to happen outside it.
        Rig.Rest(TimeSpan.FromSeconds(2));
        Rig.Settle();
        Assert.InRange(Rig.Get<CurrencyService>().GetRemainingWaterRefillTime(), 0, Balancing.WaterRechargeInterval);
    }

    [Fact]
    public void APetKeepsItsShareOfARewardThatIsStillOnItsWay()
    {
        const Proto.QuestType Reward = Proto.QuestType.DAILY_DRINK;
        // Written into the account before the login, so that the quest is ready to be claimed from
        // the start.
        Rig.ChangesAccount(state =>
            state["quests"]!.AsArray().First(quest => $"{quest!["definition"]}" == $"{Reward}")!["progress"] = 20).LogIn();
        Rig.Line.IsHeld = true;
        Rig.Broker.Pub(RequestMapping.questClaim(new() { id = Reward }));
        // A few frames let the claim set out, while the held line keeps its answer back.
        Rig.Step(5);

        // The pet leaves between the claim and its answer. Client and server must still agree on
        // whether it shares the experience.
        Pets.UnequipPet(Piglet, notifyBackend: true);
        Rig.Line.IsHeld = false;

        Rig.AssertAgreesWithServer();
    }

    /// <summary>As when the machine's clock is ahead of the server's, and its first answer corrects that.</summary>
    [Fact]
    public void AClockThatIsPutRightBeforeTheLoginHasNothingFetchedTwice()
    {
        // Held before the first scene loads, so that the clock is put back while the login is
        // still under way.
        Rig.Line.IsHeld = true;
        Rig.World.Scenes.Load(SystemService.SceneAppStart);
        Rig.Rest(TimeSpan.FromSeconds(2));
        Rig.Jump(TimeSpan.FromMinutes(-10));
        Rig.Rest(TimeSpan.FromSeconds(2));

        Rig.Line.IsHeld = false;
        // A current state exists only once the start is through, so the paths are complete enough
        // to be judged.
        Rig.PlayUntil(() => Rig.Get<StateMachine>().CurrentState is not null);

        // The login has brought the character already. A separate load would mean that the
        // corrected clock had caused a second fetch.
        Assert.DoesNotContain("/character/load", Rig.Line.Paths);
    }

    /// <summary>The server revives it to the second, the client's own look at the clock may come later.</summary>
    [Fact]
    public void APetWhoseTimeHasComeSharesTheNextExperience()
    {
        Rig.Start();
        Pets.KillPet(Piglet);
        Rig.Settle().Jump(TimeSpan.FromSeconds(Pets.GetTotalReviveDuration(Piglet.Level)));
        int experience = Piglet.Experience;

        // Called straight after the leap with no rest between, so the client has had no frame in
        // which to revive the pet by its timer.
        Characters.GainExp(10);

        Assert.Equal(experience + 10, Piglet.Experience);
    }

    [Fact]
    public void InAStageThePetCannotBeLeftBehind()
    {
        Rig.KeepsThePeace().Start().EntersStage(9);
        Rig.Taps(Widget("Hud", "pet_btn"));

        // In a stage the button is locked, and a tap on it must explain that and leave the pet
        // equipped.
        Rig.Taps(Widget("PetOverview", "equip_btn", "locked"));

        Rig.Sees(Widget("Tooltip").Saying("Not out here"));
        Assert.NotNull(Me.EquippedPet);
    }

    [Fact]
    public void ANewPetThatIsCalledInAStageHealsNoOther()
    {
        Rig.KeepsThePeace().Start().EntersStage(3).Cheat("currency_add", ("type", "shards_turtle"), ("amount", 30));
        // Settled first, so that no answer still under way overwrites the halved health.
        int wounded = Rig.Settle().Models.Get<CharacterModel>().EquippedPet!.Health /= 2;

        Pets.SummonPet(Balancing.PetDefinitions["pet_turtle"]);

        Assert.True(Rig.Settle().Get<PetService>().IsPetSummoned("pet_turtle"));
        // Read by both ways to the pet, from the character and from the pet service, as a summons
        // could refresh either.
        Assert.Equal((wounded, wounded), (Me.EquippedPet!.Health, Piglet.Health));
    }
}
