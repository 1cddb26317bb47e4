/*
 * Tests the search that tells a player where a missing item, charm, key or point of lore may be
 * found. The service first picks and orders the sources of a definition; the other tests open the
 * search from a card, an event or directly, and follow an entry into a stage, a purchase or a
 * request. Two of them cover bad timing: a double click and an answer that comes too late.
 */
using ORV.ActionButton;
using ORV.Views.ItemSearch;
using static ORV.Models.BalancingModel;
using static ORV.Tests.Element;

namespace ORV.Tests.Items;

public sealed class ItemSearchTests : ItemTest
{
    private static readonly ItemSearchItemData Rope = new(ItemSearchItemData.ItemSearchType.Item, "item_MATERIAL_Rope", 8);

    [Fact]
    public void OnlySourcesOfUseAreListedOnceEachAndTheLikeliestFirst()
    {
        var definition = new ItemSearchDefinition
        {
            ItemSearchEntrydefinitions =
            [
                Source("stage", "3", 0), Source("crafting", "rope", 1), Source("stage", "3", 2), Source("stage", "1", 3),
                Source("stage", "2", 3), Source("stage", "38", 3), Source("chest", "withdrawn", 3), Source("rumour", "x", 3),
            ],
        };

        var sources = Rig.Get<ItemSearchService>().GetSources(definition);

        Assert.Equal([("3", 2), ("rope", 1)], sources.Select(source => (source.Definition, source.Probability)));

        static ItemSearchSourceDefinition Source(string type, string key, int probability) =>
            new() { Type = type, Definition = key, Probability = probability };
    }

    [Fact]
    public void AMissingIngredientLeadsIntoAStageWhereItIsFound()
    {
        Rig.Kill().Start().KeepsThePeace();
        Backpack.Items.Clear();
        Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(Rig.Get<CraftingService>().GetRecipe("recipe_Workbench_Rope")!));

        Taps("ItemDetailPopup", "RequiredMaterialSlot(Clone)");
        // The list of stages has to stay short, with no fifth entry.
        Rig.SeesNo(Widget("ItemSearch", "SearchEntryStage(Clone)").Number(5));
        Taps("ItemSearch", "SearchEntryStage(Clone)", "go_btn");
        Rig.Taps(OnTheMap.StartStage);
        Rig.WaitsForStage();

        Assert.False(Ui.IsAnyScreenOrPopupOpen());
        // Within a stage no search may be started, as it would lead to another one.
        Assert.False(Rig.Get<ItemSearchService>().IsItemSearchPossible());
    }

    [Fact]
    public void UntilTheFirstPetIsFreeTheSearchForItsCharmsLeadsToItsPen()
    {
        var charms = new ItemSearchItemData(ItemSearchItemData.ItemSearchType.Currency, "shards_piglet", 10);
        // In the starting state the pet's stage has been visited, so there is no pen to tell of.
        Assert.Null(Rig.Get<ItemSearchStageProvider>().TellOfPen(charms.ItemSearchDefinition));

        // Removing the visit makes the first pet count as not yet freed, and the same search now
        // points to its pen.
        Rig.Models.Get<JourneyModel>().VisitedStages.RemoveAll(stage => stage.StageDefinition == IslandMapService.PetStageId);
        Show(ScreenType.ItemSearch, charms);

        Rig.Sees(Widget("ItemSearch", "explore").Saying("The Stray"));
    }

    [Fact]
    public void WhoLacksAKeyIsToldWhereOneMayBeFound()
    {
        // Publishes the event directly, in place of walking to a locked spot without the key.
        Rig.Broker.Pub(new PoiEventNotUsable(
            PoiUnusableReason.QuestItemMissing, new() { RequiredItems = ["item_MATERIAL_RustyKey"] }));

        Rig.Sees(Widget("Tooltip").Saying("Perhaps found in: "));
    }

    [Fact]
    public void APointOfLoreIsBoughtAtOnceAndADoubleClickBuysNoSecondOne()
    {
        Rig.Cheat("premium_add", ("amount", 100));
        Show(ScreenType.ItemSearch, new ItemSearchItemData(ItemSearchItemData.ItemSearchType.Knowledge, "PLANT", 8));
        var (gems, lore) = (Me.Premium, Me.Knowledge.Plant);

        // Takes the button's position once, so that both clicks hit the same point even if the
        // first one changes the window.
        var price = Rig.Sees(Widget("ItemSearch", "SearchEntryBuyKnowledge(Clone)", "go_btn"));
        Rig.Clicks(price.Centre);
        Rig.Clicks(price.Centre);

        // One price and one point of lore for two clicks.
        Assert.Equal((gems - Rig.Get<BalancingService>().GetPremiumKnowledgePrice(), lore + 1), (Me.Premium, Me.Knowledge.Plant));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void AStageThatCouldNotBeFetchedIsNotProposedWhenItComesLater()
    {
        Rig.Get<NetworkErrorHandler>().AddHandler("map", _ => true);
        // The server turns the stage down, so the search is over before any stage has arrived.
        Rig.Line.Refuse("/map/stage", "map/refused");
        Show(ScreenType.ItemSearch, Rope);
        Taps("ItemSearch", "SearchEntryStage(Clone)", "go_btn");
        Rig.Settle().TakeErrors();

        // Asks again for the very stage that was refused, using the identifier from the last
        // request. Its answer plays the late arrival.
        Rig.Send(RequestMapping.mapStage(Rig.Line.Requests.Last(sent => sent.Path == "/map/stage").Read<Proto.Identifier>()));

        // The stage has come now, but nobody is waiting for it any more, so its popup must not
        // open.
        Assert.False(Rig.Settle().Shows(ScreenType.StageInfoPopup));
    }
}
