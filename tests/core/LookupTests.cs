/*
 * Checks lookups by key in the balancing data, the feature flags, item names and tooltips. The
 * tests run on a loaded configuration, and some replace or change the models first to show that
 * the services read the current ones. Tooltips are read back from a fake UI that records the data
 * of each open screen.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel;

namespace ORV.Tests.Core;

public sealed class LookupTests : IDisposable
{
    private readonly TestGame _game =
        new TestGame(container => container.Bind<UiService>().To<RecordingUi>()).LoadConfiguration();

    /// <summary>
    /// Reads the text of the open tooltip; the indexer throws if none was opened.
    /// </summary>
    private string? TooltipText =>
        ((TooltipView.TooltipViewData?)((RecordingUi)_game.Get<UiService>()).Open[ScreenType.Tooltip])?.Description;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EachKindOfDefinitionHasItsOwnAnswerToAnUnknownKey()
    {
        var balancing = _game.Get<BalancingService>();

        // An unknown item throws, an unknown buff or freemium entry gives null, a search
        // definition is made up from the key, and an unknown skill gives null and logs an error.
        var error = Assert.Throws<KeyNotFoundException>(() => balancing.GetItemDefinition("sword"));
        Assert.Equal("The Item was not found in the balancing data: sword", error.Message);
        Assert.Null(balancing.GetBuffDefinition(""));
        Assert.Null(balancing.GetFreemiumDefinition("gift"));
        Assert.Equal("sword", balancing.GetItemSearchDefinition("sword").Definition);
        Assert.Null(balancing.GetSkillDefinition("juggling"));
        Assert.EndsWith("Key was not found in balancing data: juggling", Assert.Single(_game.TakeErrors()));
    }

    [Fact]
    public void DerivedValuesComeFromTheDataSetThatIsCurrent()
    {
        var balancing = _game.Get<BalancingService>();
        // The data is replaced after the service was fetched, so a service that kept the old set
        // would fail here.
        _game.Models.Set(new BalancingModel
        {
            CostAdditionalLoot = [5, 9],
            Regions = { ["shore"] = new() { WaterCosts = 5 } },
            JourneyMilestones = { ["far"] = new() { JourneyPointCost = 30 }, ["near"] = new() { JourneyPointCost = 10 } },
        });

        // Index 1 gives 9, and index 2 lies past the end of the list and gives 0.
        Assert.Equal((9, 0), (balancing.GetExtraLootInStage(1), balancing.GetExtraLootInStage(2)));
        // Water costs of 5 times 3 deaths make 15.
        Assert.Equal(15, balancing.GetReviveCosts(new(), new StageModel { Deaths = 3, Definition = new() { Region = "shore" } }));
        // Milestones come sorted by cost, although the dearer one was added first.
        Assert.Equal([10, 30], balancing.GetAllMilestoneDefinitions().Select(milestone => milestone.JourneyPointCost));
    }

    /// <summary>
    /// An empty name and "none" count as unlocked, and case is ignored. A counter alone is not
    /// enough: "flying" has 1 and stays locked.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("none", true)]
    [InlineData("PETS", true)]
    [InlineData("trader", false)]
    [InlineData("2", false)]
    [InlineData("flying", false)]
    public void AFeatureIsUnlockedWhenItsCounterIsAboveZero(string feature, bool unlocked)
    {
        _game.Models.Get<CharacterModel>().UnlockedFeatures = new() { ["pets"] = 1, ["trader"] = 0, ["flying"] = 1 };

        Assert.Equal(unlocked, _game.Get<FeatureFlagService>().IsUnlocked(feature));
    }

    /// <summary>
    /// The names have no translation, so the keys themselves show after the "!". "quality_very_old"
    /// adds "_old" to the item's key, "plain" and "quality_premium_1" add nothing, and "of_x" is
    /// looked up as a word of its own. Without such a word the space before it remains.
    /// </summary>
    [Theory]
    [InlineData(null, null, "!Base.Items.Type_club_x ")]
    [InlineData("quality_very_old", "quality_premium_1", "!Base.Items.Type_club_x_old ")]
    [InlineData("plain", "of_x", "!Base.Items.Type_club_x !Base.ItemQualities.of_x")]
    public void AnItemsNameIsLookedUpByItsQualities(string? prefix, string? suffix, string expected)
    {
        var item = new InventoryItemModel
        {
            ItemDefinition = new() { Type = "club_x" },
            PrefixQualityDefinition = prefix is null ? null : new() { Type = prefix },
            SuffixQualityDefinition = suffix is null ? null : new() { Type = suffix },
        };

        Assert.Equal(expected, _game.Get<ItemHelper>().GetFullItemName(item));
    }

    [Fact]
    public void ARarityIsAWordInItsColour()
    {
        // Half of 255 is cut off to 127, hence 7F.
        Assert.Equal("#FF7F00", ItemHelper.ConvertColorToRGBHex(new Color(1, 0.5f, 0, 1)));
        Assert.Matches("^<color=#[0-9A-F]{6}>Epic</color>$", _game.Get<ItemHelper>().GetRarityAsColoredString(ItemRarity.Epic));
    }

    /// <summary>
    /// The charges take one extra line, and the initiative stays last either way.
    /// </summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(2, 4)]
    public void AnActionsTooltipNamesChargesOnlyWhenItHasAny(int charges, int lines)
    {
        _game.Get<TooltipHelper>().ShowCombatActionTooltip(default, new() { Charges = charges, Initiative = 40 });

        Assert.Equal(lines, TooltipText!.Split('\n').Length);
        Assert.EndsWith(": 40", TooltipText);
    }
}
