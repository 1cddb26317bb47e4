/*
 * Learns skills and buys knowledge, then looks for the effects in other places: recipes, camp
 * sites, the news feed, badges and the server's record. OpenSkill leads through the profile to a
 * skill's popup, where Learn is tapped; other tests call SkillService directly to control the
 * moment. Rig.Line stands between game and server and can hold or refuse requests, which shows
 * what the game does before an answer arrives. AssertAgreesWithServer closes the tests in which
 * both sides must end up with the same state.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Characters;

/// <summary>Learning skills and buying knowledge, played by taps.</summary>
public sealed class SkillTests : CharacterTest
{
    /// <summary>
    /// Describes what to look for and is resolved by the rig at each tap, so one static instance
    /// can serve several tests.
    /// </summary>
    private static readonly Element Learn = Widget("SkillsPopup", "normal_btn");

    [Fact]
    public void ASkillIsPaidForCelebratedAndShownAsLearned()
    {
        OpenSkill("Smithing");

        Rig.Taps(Learn);
        Rig.Sees(Widget("SkillUnlock"));
        // Look answers at once with null where Sees would wait. The button must be missing at
        // first and come only after the fourth unlocked item, index 3, has appeared.
        Assert.Null(Rig.Player.Look(Widget("SkillUnlock", "confirm_btn")));
        Rig.Sees(Widget("SkillUnlock", "SkillItemUnlock(Clone)").Number(3));
        Rig.Sees(Widget("SkillUnlock", "confirm_btn"));
        Rig.World.Input.PressKey(Key.Escape);

        Rig.Sees(Widget("Skills", "technology").Saying("1"));
        Assert.True(Rig.Get<CraftingService>().IsUnlocked(Balancing.Recipes["recipe_Workbench_Machete"]));
        // The machete recipe belongs to the news of camp tier 1, although the skill itself stands
        // under the third tab.
        var news = Rig.Get<NewsFeedService>().GetFilteredUpdates(campTier: 1, NewsFeedService.CampNews);
        Assert.Contains("recipe_Workbench_Machete", news.Select(entry => entry.DefinitionType));
        Rig.Taps(Widget("Skills", "tier3"));
        Rig.Sees(Widget("Skills", "SkillCard(Clone)").Saying("Smithing").With("state_unlocked"));
        Rig.AssertAgreesWithServer();
    }

    /// <summary>A site bears no mark, so whoever came home with the skill had to try one plot after the other.</summary>
    [Fact]
    public void TheCampTellsOfASiteThatASkillHasOpened()
    {
        OpenSkill("Deep Fishing", tab: "tier2");

        Rig.Taps(Learn);
        Rig.Taps(Widget("SkillUnlock", "confirm_btn"));

        var news = Rig.Get<NewsFeedService>().GetFilteredUpdates(campTier: 2, NewsFeedService.CampNews);
        Assert.Contains("building_t2_shelter", news.Select(entry => entry.DefinitionType));
    }

    /// <summary>
    /// Baking fails for lack of knowledge and Rune Lore for the level, so both kinds of obstacle
    /// are named to the player.
    /// </summary>
    [Theory]
    [InlineData("Baking", "more lore")]
    [InlineData("Rune Lore", "level 14")]
    public void ASkillOutOfReachSaysWhatIsMissing(string skill, string reason)
    {
        OpenSkill(skill);

        Rig.Taps(Widget("SkillsPopup", "locked"));

        Rig.Sees(Widget("Tooltip").Saying(reason));
        // The game refuses by itself; nothing may be sent to the server.
        Assert.DoesNotContain("/character/learn", Rig.Line.Paths);
    }

    [Fact]
    public void KnowledgeBoughtWhileTheServerStillWorksOnASkillIsKept()
    {
        var skills = Rig.Start().Get<SkillService>();
        // Held before the skill is learned, so the purchase happens while that request is still
        // open. An answer that simply replaced the player's state would lose the knowledge bought
        // in between.
        Rig.Line.IsHeld = true;
        // Picks a skill that can be learned now and is not yet owned; First throws if there is
        // none.
        skills.LearnSkill(Balancing.Skills.Keys.First(id => skills.CanLearnSkill(id) && !skills.HasLearnedSkill(id)));
        Rig.Get<KnowledgepointService>().PurchaseKnowledge(Proto.KnowledgeType.PLANT, 2);
        Rig.Line.IsHeld = false;

        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void ARefusedSkillLeavesNoSitesInTheCamp()
    {
        var camp = Rig.Start().Get<CampService>();
        var site = Balancing.Buildings["building_t2_shelter"];
        // Has to be set before learning, as the request leaves with the call below.
        Rig.Line.Refuse("/character/learn", "tavrin/learn/insufficient_level");

        Rig.Get<SkillService>().LearnSkill("skill_t2_fishing");
        // The game does not wait for the server: the site is open at once, and the refusal that
        // arrives during Settle must close it again.
        Assert.True(camp.IsUnlocked(site));
        Rig.Settle().TakeErrors();

        Assert.False(camp.IsUnlocked(site));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void EverySkillIsUnderOneOfTheTabs()
    {
        var skills = Rig.LogIn().Get<SkillService>();

        // Adds up tabs 1, 2 and 3, for example 5 + 6 + 4 for 15 skills. A skill without a tab
        // makes the sum too small, one under two tabs too large.
        Assert.Equal(Balancing.Skills.Count, Enumerable.Range(1, 3).Sum(tier => skills.GetSkillsByTierId(tier).Count));
    }

    [Fact]
    public void ASkillThatALevelBringsIsMarkedUntilThePlayerHasLookedAtTheSkills()
    {
        OpenProfile();
        var badge = Rig.ViewOf<CharacterProfileView>(ScreenType.Profile).NewSkillBadge;
        Assert.False(badge.ActiveSelf);

        // Without this the celebration would lie over the profile, whose badge and tab are needed
        // next.
        Rig.Get<LevelUpService>().DontShowLevelUps();
        Characters.GainExp(Rig.Get<BalancingService>().GetLevelDefinition(14).RequiredExperience - Me.CurrentExperience);
        Assert.True(badge.ActiveSelf);

        Rig.Taps(Widget("Profile", "tab"));
        Rig.Sees(Widget("Skills", "SkillCard(Clone)").Saying("Weaving"));
        Assert.Empty(Rig.Models.Get<NewsFeedModel>().UnlockedSkills);
    }

    [Fact]
    public void ASkillThatIsLearnedFromTheLevelUpIsNoNewsAnyMore()
    {
        Rig.Start().Cheat("knowledge_add", ("type", Proto.KnowledgeType.ANCIENT), ("amount", 20));
        // Two levels lead from 12 to 14, which Rune Lore requires; the knowledge was added before,
        // so that the skill can be learned straight from the level-up.
        Rig.Cheat("level_up", ("amount", 2));
        Assert.NotEmpty(Rig.Models.Get<NewsFeedModel>().UnlockedSkills);

        Rig.Taps(Widget("LevelUp", "btn_learn"));
        Rig.Taps(Learn);
        Rig.Taps(Widget("SkillUnlock", "confirm_btn"));

        Assert.Contains("skill_t3_runes", Me.SkillIds);
        Rig.SeesNo(Widget("IslandMapHud", "profile_btn", "count"));
    }

    [Fact]
    public void BoughtKnowledgeFliesIntoItsRowWhichCountsUp()
    {
        OpenProfile();
        Rig.Taps(Widget("Profile", "tab"));
        Rig.Taps(Widget("Skills", "more_btn"));
        // Nothing has been picked here yet, so taking one away must change nothing: the price
        // checked at the end covers the two plants only.
        Rig.Taps(Widget("KnowledgeShopScreen", "animal", "less_btn"));
        Rig.Taps(Widget("KnowledgeShopScreen", "plant", "more_btn"));
        Rig.Taps(Widget("KnowledgeShopScreen", "plant", "more_btn"));
        int gems = Me.Premium;

        Rig.Taps(Widget("KnowledgeShopScreen", "buy_btn"));
        Rig.Taps(Widget("Confirmation", "premium_btn"));

        // Right after the purchase the row still shows the old 6. It reaches 6 + 2 = 8 only when
        // the bought knowledge has arrived.
        Assert.Equal(6, Rig.Sees(Widget("KnowledgeShopScreen", "plant", "owned")).Amount);
        Rig.Sees(Widget("KnowledgeShopScreen", "plant", "owned").Saying("8"));
        Rig.Sees(Widget("KnowledgeShopScreen", "plant", "picked").Saying("2"));
        Assert.Equal(gems - 2 * Balancing.CostPremiumKnowledge, Me.Premium);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhatWasAskedForIsBoughtThoughTheGemShopIsVisitedFirst()
    {
        OpenProfile();
        Rig.Taps(Widget("Profile", "tab"));
        Rig.Taps(Widget("Skills", "more_btn"));
        Rig.Taps(Widget("KnowledgeShopScreen", "plant", "more_btn"));
        int plants = Me.Knowledge.Plant;

        Rig.Taps(Widget("KnowledgeShopScreen", "buy_btn"));
        // Leaves for the gem shop from within the confirmation, which must still be there with its
        // one plant when the shop is closed.
        Rig.Taps(Widget("Confirmation", "gems"));
        Rig.Taps(Widget("PaymentShop", "close_btn"));
        Rig.Taps(Widget("Confirmation", "premium_btn"));
        Rig.Settle();

        Assert.Equal(plants + 1, Me.Knowledge.Plant);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhoHasLearnedEverySkillIsSoldNoKnowledge()
    {
        OpenProfile();
        // Set before the tab is opened, so that the skills are built from the full list.
        Me.SkillIds = [.. Balancing.Skills.Keys];

        Rig.Taps(Widget("Profile", "tab"));

        // Seeing a card first proves that the screen is there; otherwise the missing button could
        // just mean that nothing has been built yet.
        Rig.Sees(Widget("Skills", "SkillCard(Clone)"));
        Rig.SeesNo(Widget("Skills", "more_btn"));
    }

    /// <summary>
    /// Finds the card by the name written on it, so the tab has to be the one that holds the skill.
    /// </summary>
    private void OpenSkill(string name, string tab = "tier3")
    {
        OpenProfile();
        Rig.Taps(Widget("Profile", "tab"));
        Rig.Taps(Widget("Skills", tab));
        Rig.Taps(Widget("Skills", "SkillCard(Clone)").Saying(name));
    }
}
