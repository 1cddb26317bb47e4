/*
 * Checks which news the camp tells, when it falls silent, and what survives a restart or a change
 * of account. Entries reach the feed through the service's Add methods, by hand, or from messages
 * about changes in the game. The Told helper then asks the service, which filters them by camp and
 * by whether they still apply. An entry can therefore sit in the feed without being told.
 */
using static ORV.Models.NewsFeedUpdateModel;
using static ORV.Models.NewsFeedUpdateModel.NewsFeedUpdateType;

namespace ORV.Tests;

public sealed class NewsTests : CampTest
{
    private NewsFeedService News => Rig.Get<NewsFeedService>();

    private NewsFeedModel Feed => Model<NewsFeedModel>();

    [Fact]
    public void WhatCostsGemsIsToldOnceEvenAcrossARestart()
    {
        Rig.Start().Rest(TimeSpan.FromSeconds(2));
        Assert.Contains("building_t1_premiumshelter", Told(1, BuildingUpgradeAvailable));
        // Seeing the popup in the camp is what counts as having been told; the checks after the
        // restart build on it.
        Rig.EntersStage(InTheCamp.StageId).Sees(InTheCamp.CloseNews);

        Rig.Quit().Start().Rest(TimeSpan.FromSeconds(2));
        Assert.DoesNotContain("building_t1_premiumshelter", Told(1, BuildingUpgradeAvailable));
        // Contrast to the shelter: what is built with materials is told again after a restart, and
        // only the offer for gems is not.
        Assert.Contains("building_t1_expeditioncamp", Told(1, BuildingUpgradeAvailable));
    }

    [Fact]
    public void AnotherAccountGetsNoneOfItNorALevelUpToCelebrate()
    {
        Rig.LogIn();
        News.AddUnlockedBuilding("building_t1_field");
        Rig.Quit().LogIn();
        Assert.Single(Feed.UnlockedBuildings);

        // A value that the new account must not inherit; loading its character has to reset it to
        // that character's own level.
        Model<LevelUpModel>().CurrentLevelShown = 3;
        Rig.Get<AuthService>().Register();
        Assert.True(Rig.Send(RequestMapping.characterLoad()));
        Assert.Empty(Feed.UnlockedBuildings);
        Assert.Equal(Character.Level, Model<LevelUpModel>().CurrentLevelShown);
    }

    [Fact]
    public void AnUpgradeKeepsItsEntryForAsLongAsItIsAffordable()
    {
        Rig.LogIn().Rest(TimeSpan.FromSeconds(2));
        var tent = Feed.AvailableUpgrades.Single(entry => entry.DefinitionType == "building_t1_expeditioncamp");
        // Spends every gem, so upgrades priced in gems must drop out while the tent, paid with
        // materials, keeps the entry it had.
        Rig.Get<CurrencyService>().PayWithPremium(Character.Premium);
        Rig.Rest(TimeSpan.FromSeconds(2));

        Assert.Contains(tent, Feed.AvailableUpgrades);
        Assert.DoesNotContain(Feed.AvailableUpgrades, entry => entry.DefinitionType.Contains("premium"));

        // What changes nothing here writes no file.
        string file = Rig.Get<ConfigurationService>().GetPathForType<NewsFeedModel>() + ".json";
        Assert.True(File.Exists(file));
        // With the file gone, any write would bring it back, so its absence after the message
        // proves that nothing was saved.
        File.Delete(file);
        Rig.Get<ORVMessageBroker>().Pub(Model<InventoryModel>());
        Rig.Rest(TimeSpan.FromSeconds(2));
        Assert.False(File.Exists(file));
    }

    [Fact]
    public void NewsIsToldInTheCampWhereItCanBeSeenToAndWhatTheDataHasLostIsDropped()
    {
        Rig.LogIn();
        News.AddUnlockedBuilding("building_t1_expeditioncamp");
        // Added twice on purpose: the feed has to keep one entry only.
        News.AddUnlockedBuilding("building_t1_expeditioncamp");
        // The balancing data knows no such building, nor the piano recipe below, so neither may be
        // told.
        News.AddUnlockedBuilding("building_t1_lighthouse");
        Feed.UnlockedRecipes.Add(new("recipe_Workbench_Piano", default, RecipeUnlocked));
        Feed.UnlockedRecipes.Add(new("recipe_Workbench_Rope", default, RecipeUnlocked));

        // Both kinds of news belong to the first camp, so the second has nothing to tell.
        Assert.False(News.HasFilteredUpdates(2, [BuildingUnlocked, RecipeUnlocked]));
        // The answer does not follow the order in which the types are asked for.
        Assert.Equal(["building_t1_expeditioncamp", "recipe_Workbench_Rope"], Told(1, RecipeUnlocked, BuildingUnlocked));
        Assert.Single(Feed.UnlockedBuildings);
    }

    [Fact]
    public void ASiteIsNewsUntilItIsBuiltOnAlsoForWhoeverThenClosesTheGame()
    {
        Rig.LogIn();
        News.AddUnlockedBuilding("building_t1_expeditioncamp");
        Assert.Single(Told(1, BuildingUnlocked));

        Camp.UpgradeBuildingWithResources(Building("expeditioncamp"));
        // Quits straight after building, so the news must already have been removed from what is
        // saved.
        Rig.Settle().Quit().LogIn();

        Assert.Empty(Told(1, BuildingUnlocked));
    }

    [Fact]
    public void ALevelUpTellsOfItsSkillsButALoginDoesNot()
    {
        Rig.LogIn();
        Assert.Empty(Feed.UnlockedSkills);

        // The nearest level above the present one that brings any skills; levels without skills
        // are passed over.
        var next = Balancing.Skills.Values.Where(skill => skill.LevelRequirement > Character.Level)
            .GroupBy(skill => skill.LevelRequirement).MinBy(skills => skills.Key)!;
        Character.Level = next.Key;
        // Setting the level alone tells nobody; the message is what makes the news service
        // compare.
        Rig.Get<ORVMessageBroker>().Pub(Character);
        Assert.Equal(next.Select(skill => skill.SkillId), Told(1, SkillUnlocked));
    }

    [Fact]
    public void CharmsThatWinAPetAreNews()
    {
        Rig.LogIn();
        var charms = new InventoryItemModel { ItemDefinition = Balancing.Items["item_CONSUMABLE_ShardWolfPup"], Count = 60 };
        Rig.Get<InventoryService>().GrantLoot(
            [charms], Model<InventoryModel>(), InventoryService.LootFeedbackType.DontShowLootFeedback);
        // Asks for both kinds, so the charms must give one entry and not also count as an upgrade.
        Assert.Equal(["pet_wolfPup"], Told(1, PetUnlockable, PetUpgradable));

        // One that has been called from elsewhere since is none any more.
        News.AddUnlockablePet(Model<PetStableModel>().Pets[0].Definition);
        Assert.Equal(["pet_wolfPup"], Told(1, PetUnlockable, PetUpgradable));
    }

    [Fact]
    public void APetTellsOfItsNextRankOnlyWhileItIsAwake()
    {
        Rig.LogIn();
        var monkey = Rig.Get<PetService>().GetPet("pet_monkey")!;
        Rig.Cheat("currency_add", ("type", "shards_monkey"), ("amount", 40));
        News.AddUpgradablePet(monkey.Definition);
        Assert.Equal(["pet_monkey"], Told(1, PetUpgradable));

        // The entry is only silenced while the pet is down. It is told again after the revival,
        // though the test added it just once.
        Rig.Get<PetService>().KillPet(monkey);
        Assert.Empty(Told(1, PetUpgradable));

        Rig.Jump(TimeSpan.FromHours(1));
        Rig.Get<PetService>().RevivePetsThatAreDue();
        Assert.Equal(["pet_monkey"], Told(1, PetUpgradable));
    }

    /// <summary>
    /// Keeps the order in which the service returns the entries, so list comparisons in the tests
    /// check that order too.
    /// </summary>
    private List<string> Told(int campTier, params NewsFeedUpdateType[] types) =>
        News.GetFilteredUpdates(campTier, types).ConvertAll(entry => entry.DefinitionType);
}
