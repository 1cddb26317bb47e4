/*
 * Lists the camp's unseen news as cards when the popup opens, each leading to its building if that
 * stands in this camp tier. NewsFeedService filters the entries and remembers which are hidden;
 * this view only sorts them and hands them to NewsFeedItem.
 */
using ORV.Msgs.Ui;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Greets the player in the camp with what has become possible; what costs gems is told only once.</summary>
public sealed class NewsFeedPopup : BaseView
{
    public ObjectPool CardContainer = null!;
    public Button CloseButton = null!;

    [Inject] private readonly NewsFeedService _newsFeedService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;

    public override void OnScreenShow()
    {
        Subscribe<UiService>().BindButton(CloseButton, CloseView);
        int campTier = _stageService.GetCurrentStageDefinition() is { } camp ? _stageService.GetCampTier(camp) : 0;
        var news = _newsFeedService.GetFilteredUpdates(campTier, NewsFeedService.CampNews);
        // Groups by kind, the highest enum value first, and puts the newest first within a kind.
        CardContainer.Show<NewsFeedItem, NewsFeedUpdateModel>(
            news.OrderByDescending(entry => (entry.UpdateType, entry.UpdateTime)),
            (card, entry) => card.Init(entry, OfferVisit(_newsFeedService.FindBuilding(entry, campTier))));
        // The building check comes first, as other entries hold types that are not buildings.
        // Hidden entries stay in the feed but are filtered out next time.
        _newsFeedService.HideEntries(news.FindAll(entry =>
            entry.IsBuildingEntry() && _balancingService.GetBuildingDefinition(entry.DefinitionType).IsPremiumBuilding()));
    }

    public void CloseView() => UiService.Hide(ScreenType.NewsFeedPopup);

    private Action? OfferVisit(BuildingDefinition? building) => building is null ? null : () =>
    {
        CloseView();
        MessageBroker.Pub(new VisitBuilding(building.Type));
    };
}
