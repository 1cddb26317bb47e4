/*
 * Checks what a character record and the payloads around it (credentials, item changes, pets,
 * indicators, quests) make of the models. A test sends a payload, often twice or with one value
 * changed, and compares the models with what the data set should give. Events are collected by
 * Record, called after the preparing payloads so that only the step under test is counted. Unlike
 * its sibling for the services, this class sends no character in its constructor, so a test that
 * needs one sends it itself.
 */
using ORV.Objectives.Events;
using static ORV.Tests.Model.SmallDataSet;

namespace ORV.Tests.Model;

public sealed class CharacterBuilderTests : BuilderTests
{
    [Fact]
    public void OneRecordFillsCharacterRecipesJourneyAndAccountList()
    {
        // Creates the account entry that the character record then fills with name, level and
        // stages explored.
        Send(new Proto.Credentials { player_id = 12, username = "guest", password = "secret" });
        var published = Record<CharacterModel>();

        Send(Character());

        Assert.Same(Player, published[^1]);
        // The attack of 25 is the character's own 20 and 5 from the axe in hand.
        Assert.Equal((25, 200, 150), (Player.AttributeCurrent.Attack, Player.AttributeCurrent.MaxHitpoints, Player.Health));
        Assert.Equal(0.5f, Get<CraftingModel>().Recipes["axe_recipe"].GetProgress());
        Assert.Equal((4, 3), (Get<JourneyModel>().CurrentStageId, Get<JourneyModel>().CalculatePlayerStars()));
        var account = Assert.Single(Get<PlayerAccountListModel>().Accounts);
        Assert.Equal((12, "Robin", 2, 1), (account.Data.PlayerId, account.CharacterName, account.Level, account.StagesExplored));
    }

    [Fact]
    public void ANewPlayerStandsOnTheTutorialStage()
    {
        // A journey with nothing but position 1 leads to stage 2, whereas the usual record leads
        // to stage 4.
        Send(With(Character(), record => record.journey = new() { position = 1 }));
        Assert.Equal(2, Get<JourneyModel>().CurrentStageId);
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 1)]
    [InlineData(3, 2)]
    public void TheShownLevelIsLeftBehindOnlyForLevelUpsStillToShow(int shown, int expected)
    {
        // The record has level 2. A shown level of 0 means none was noted, so it moves to 2; 1
        // stays, because the step to 2 is still to be shown; 3 is ahead of the character and falls
        // back to 2.
        Get<LevelUpModel>().CurrentLevelShown = shown;
        Send(Character());
        Assert.Equal(expected, Get<LevelUpModel>().CurrentLevelShown);
    }

    [Fact]
    public void EachAccountKeepsItsOwnLatestLogin()
    {
        // Four logins of two players must leave two entries, each with its later password. The
        // current credentials follow the last login sent, which is player 1's.
        Send(new Proto.Credentials { player_id = 1, username = "first", password = "one" });
        Send(new Proto.Credentials { player_id = 2, username = "second", password = "two" });
        Send(new Proto.Credentials { player_id = 2, username = "second", password = "changed" });
        Send(new Proto.Credentials { player_id = 1, username = "first", password = "new" });

        Assert.Equal(
            [(1, "new"), (2, "changed")],
            Get<PlayerAccountListModel>().Accounts.Select(a => (a.Data.PlayerId, a.Data.Password)));
        Assert.Equal((1, "new"), (Get<PlayerCredentialsModel>().PlayerId, Get<PlayerCredentialsModel>().Password));
    }

    [Fact]
    public void EquipmentThatBreaksLosesItsModifierUntilItIsMended()
    {
        Send(Character());

        // Id 9 is the axe the character holds, not one in the backpack.
        Send(new Proto.ItemChange { item = Item("axe", id: 9, durability: 0) });
        Assert.Equal((20, 0), (Player.AttributeCurrent.Attack, Player.Equipment[0].Durability));

        // The 500 is cut down to the axe's maximum of 100, and the 5 attack points return.
        Send(new Proto.ItemChange { item = Item("axe", id: 9, durability: 500) });
        Assert.Equal((25, 100), (Player.AttributeCurrent.Attack, Player.Equipment[0].Durability));
    }

    [Fact]
    public void WhateverBreaksInHandOrInTheBackpackIsHeardOnce()
    {
        Send(Character());
        Send(new Proto.Inventory { items = { Item("axe", id: 1, durability: 2) } });
        var broken = Record<ItemBrokeFeedbackEvent>();

        // Item 1 lies in the backpack and item 9 is in hand. Going from 2 or more to 1 is silent,
        // reaching 0 is heard, and a repeated 0 is not heard again. Clearing the list lets the
        // second round count from zero.
        foreach (int id in new[] { 1, 9 })
        {
            Send(new Proto.ItemChange { item = Item("axe", id, durability: 1) });
            Assert.Empty(broken);
            Send(new Proto.ItemChange { item = Item("axe", id, durability: 0) });
            Send(new Proto.ItemChange { item = Item("axe", id, durability: 0) });
            Assert.Single(broken);
            broken.Clear();
        }
    }

    [Fact]
    public void TheEquippedPetIsAlwaysTheOneInTheStable()
    {
        Send(new Proto.PetStable { pets = { Dog() } });
        // The pet in the record differs from the one in the stable by its level. The player must
        // still end up with the stable's object, not with a second one.
        Send(With(Character(), record => record.pet = With(Dog(), pet => pet.level = 2)));
        Assert.Same(Get<PetStableModel>().Pets[0], Player.EquippedPet);
        Assert.Equal(100, Player.EquippedPet!.Health);

        var published = Record<CharacterModel>();
        // Every new stable must hand its pet to the player and publish the character exactly once,
        // whether the pet's state changed or not.
        foreach (long deadUntil in new[] { 0, Now + 60, Now + 90 })
        {
            Send(new Proto.PetStable { pets = { Dog(deadUntil) } });
            Assert.Same(Get<PetStableModel>().Pets[0], Player.EquippedPet);
            Assert.Single(published);
            published.Clear();
        }

        // This record names no pet, so the equipped one is taken off.
        Send(Character());
        Assert.Null(Player.EquippedPet);
    }

    [Fact]
    public void AFeatureIsAnnouncedOnceWhenItIsFirstHeardOf()
    {
        var announced = Record<FeatureFlagUnlockedEvent>();
        var indicators = new Proto.Indicators
        {
            unlocked_features = { new() { feature_id = "pets" }, new() { feature_id = "pets", status = 1 } },
        };

        Send(indicators);
        Send(indicators);

        // The feature stands twice in the payload and the payload is sent twice, which makes four
        // mentions but one event. The status kept is the later one, 1.
        Assert.Equal("pets", Assert.Single(announced).FeatureFlag);
        Assert.Equal(1, Player.UnlockedFeatures["pets"]);
    }

    [Fact]
    public void AFullyEquippedCharacterCanBeSavedAsXml()
    {
        Send(new Proto.PetStable { pets = { Dog() } });
        // Fills the pet, buffs, perks and currencies as well, so that the serializer has to cope
        // with their types and not just with empty places.
        Send(With(Character(), record =>
        {
            record.pet = Dog();
            record.buffs.Add(new() { definition = "fed", duration = 1 });
            record.perks.Add(new() { definition = "EXTRA_SHELLS" });
            record.currencies.Add(new() { type = "shells" });
        }));
        var files = Resolve<ConfigurationService>();

        files.SaveXml(Player);

        Assert.Contains("<CharacterName>Robin</CharacterName>", File.ReadAllText(files.GetPathForType<CharacterModel>()));
    }

    [Fact]
    public void EveryQuestGetsAnEntryAndCompletionFillsItsLevel()
    {
        // Only one quest is sent, yet two entries are expected, so the other comes from the data
        // set. Completion lifts the first from 7 to 50; the login quest was never sent and stays
        // at 0.
        Send(new Proto.Quests
        {
            quests = { new() { definition = Proto.QuestType.ACHIEVEMENT_KILL_ENEMIES, level = 1, progress = 7 } },
        });
        Send(new Proto.QuestCompleted { definition = Proto.QuestType.ACHIEVEMENT_KILL_ENEMIES });
        Send(new Proto.QuestCompleted { definition = Proto.QuestType.DAILY_LOGIN });

        Assert.Equal([50, 0], Get<QuestsModel>().Quests.Values.Select(quest => quest.Progress));
    }

    [Theory]
    [InlineData(0, 1, false, false, false)]
    [InlineData(0, 2, false, false, true)]
    [InlineData(0, 2, true, false, false)]
    [InlineData(1, 0, true, false, true)]
    [InlineData(1, 0, false, true, true)]
    [InlineData(1, 0, true, true, false)]
    public void AQuestLineAsksForAttentionWhileARewardWaits(
        int quest, int progress, bool questClaimed, bool lineClaimed, bool waits)
    {
        // At quest 0 a reward waits once progress reaches 2, and claiming it ends the wait even
        // though the line's own reward is open. At quest 1 the line's reward counts too: one
        // unclaimed reward of the two is enough.
        var line = new Proto.Questline
        {
            type = "ashore",
            current_quest = quest,
            current_quest_progress = progress,
            is_current_quest_reward_claimed = questClaimed,
            is_reward_claimed = lineClaimed,
        };
        Send(new Proto.Quests { questlines = { line } });
        Assert.Equal(waits, Get<QuestsModel>().ShowQuestlineNotification);
    }

    [Fact]
    public void ASequelReplacesItsPrequelAndOnlyAnAdvanceBringsTheHintBack()
    {
        var quests = Get<QuestsModel>();
        Send(new Proto.Quests { questlines = { new() { type = "ashore", current_quest = 1 } } });
        // Cleared by hand, as if the player had seen it, so that a later true can only come from
        // the next payload.
        quests.ShowQuestlineHint = false;

        Send(new Proto.QuestlineUpdate { questline = new() { type = "inland" } });
        Assert.Equal(["inland"], quests.QuestLines.Keys);
        Assert.True(quests.ShowQuestlineHint);

        quests.ShowQuestlineHint = false;
        // The same state again is no advance, so the hint must stay hidden.
        Send(new Proto.QuestlineUpdate { questline = new() { type = "inland" } });
        Assert.False(quests.ShowQuestlineHint);
    }
}
