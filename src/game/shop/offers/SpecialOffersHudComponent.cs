/*
 * Shows at most two promoted offers as buttons on the island map. ShowView subscribes to changes
 * of the product list, starts the offer watch and builds the row; HideView undoes all three. The
 * row is built anew when the model changes or a button reports that its offer has expired, so no
 * button is ever updated in place.
 */
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>The buttons on the island map for the offers that end first.</summary>
public sealed class SpecialOffersHudComponent : Listener
{
    public const int MaxNumberOfOffersToDisplay = 2;

    public GameObject ButtonTemplate = null!;
    public GameObject Headline = null!;
    public GameObject OffersContainer = null!;
    public CanvasGroup Group = null!;

    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly PaymentOfferService _paymentOfferService = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly OfferWatch _offerWatch = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;

    /// <summary>After one of the story's great scenes nobody sells anything until the next stage.</summary>
    private bool FollowsScene =>
        _links.GetStageResourceLink(_modelCache.Get<JourneyModel>().CurrentStageId) is { StoryHeadline: not "" };

    public void ShowView()
    {
        // A stage without a link does not match the pattern in FollowsScene, so the buttons show
        // then. This is the one place that reads it, so a new stage counts from the next ShowView.
        GameObject.SetActive(!FollowsScene);
        Listen<PaymentProductListModel>(OnPaymentProductListModelChanged);
        _offerWatch.Begin(this);
        CreateButtonsForLatestOffers();
    }

    public void HideView()
    {
        StopListening();
        _offerWatch.End(this);
        _instantiationService.DestroyAllChildren(OffersContainer);
    }

    /// <summary>The card of a stage lies in the same corner, and would cover only a part of them.</summary>
    protected override void LateUpdate()
    {
        // The object stays active and just its group turns invisible and untouchable, so this
        // check can bring the buttons back once both popups are gone.
        bool isCovered =
            _uiService.IsVisible(ScreenType.StageInfoPopup) || _uiService.IsVisible(ScreenType.CoopChallengeInfoPopup);
        (Group.Alpha, Group.TakesRays) = (isCovered ? 0 : 1, !isCovered);
    }

    private void OnPaymentProductListModelChanged(PaymentProductListModel model) => CreateButtonsForLatestOffers();

    private void CreateButtonsForLatestOffers()
    {
        _instantiationService.DestroyAllChildren(OffersContainer);
        // Take comes before the checks in InstantiatePromotedOffer, so a rejected offer is not
        // replaced. With offers A, B and C and A's feature flag off, only B gets a button.
        foreach (var offer in _paymentOfferService.FindPromotedSpecialOffers().Take(MaxNumberOfOffersToDisplay))
            InstantiatePromotedOffer(offer);
        Headline.SetActive(OffersContainer.Transform.Children.Length > 0);
    }

    private void InstantiatePromotedOffer(BasePaymentOffer offer)
    {
        var link = _links.Get<SpecialOfferResourceLink>(offer.Type)!;
        // An invalid screen is logged and gives no button. After that, a flag of none means that
        // the offer depends on no feature.
        if (!link.Screen.HasValidSelection())
        {
            LoggingService.LogError(
                $"Invalid screen selected for specialoffer {offer.Type} ({link.Screen.Selection} is invalid!)");
        }
        else if (link.FeatureFlag == FeatureFlagService.FeatureFlagId.none || _featureFlagService.IsEnabled(link.FeatureFlag))
        {
            _instantiationService.InstantiatePrefabAsChild(ButtonTemplate, OffersContainer)
                .RequireComponent<SpecialOfferButton>()
                .Initialize(link.OfferButtonSprite, link.Screen, offer, OnOfferExpired);
        }
    }

    /// <summary>
    /// Rebuilding the whole row, instead of removing one button, lets the next promoted offer move
    /// up.
    /// </summary>
    private void OnOfferExpired(SpecialOfferButton button) => CreateButtonsForLatestOffers();
}
