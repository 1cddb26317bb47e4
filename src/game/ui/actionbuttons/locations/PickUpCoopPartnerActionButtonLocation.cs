/*
 * Offers the button for picking up a partner and keeps it in step with the partner's state.
 * Trigger opens the pick-up screen with the partner of the current stage. When that screen sends
 * its event and the partner has joined, the button's data is published again, and ActionButtonView
 * decides anew whether to show it.
 */
using ORV.Msgs.Ui;

namespace ORV.ActionButton.Implementation;

/// <summary>Where a partner lies unconscious, waiting to be picked up.</summary>
public sealed class PickUpCoopPartnerActionButtonLocation
    : ActionButtonLocation<PickUpCoopPartnerActionButtonLocation.PickUpCoopPartnerActionButtonBehaviour>
{
    /// <summary>Until the trader is unlocked, the partner is the story's companion.</summary>
    public Sprite? DarerirIcon;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly CoopPartnerService _coopPartnerService = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;

    protected override bool IsInjected => _coopPartnerService is not null;

    /// <summary>
    /// Looked up at each access rather than kept, so it follows the stage model that the cache
    /// holds at that moment.
    /// </summary>
    private CoopPartnerModel? Partner => _modelCache.Get<StageModel>().CoopPartnerModel;

    [Inject]
    public void AfterInject()
    {
        MessageBroker?.Sub<UiEvent<CoopPickUpView>>(OnCoopPartnerCollected);
        RegisterWhenReady();
    }

    protected override Sprite? ChooseIcon() =>
        _featureFlagService.IsUnlocked(FeatureFlagService.UnlockedFeatureId.trader) ? Icon : DarerirIcon;

    private void OnCoopPartnerCollected(UiEvent<CoopPickUpView> pickUp)
    {
        // The event alone does not prove that the partner came along, so without a joined partner
        // nothing is published.
        if (Partner is { HasJoinedPlayer: true })
            MessageBroker?.Pub(new UiViewUpdate<UiDataActionbutton>(Data));
    }

    public sealed class PickUpCoopPartnerActionButtonBehaviour : ActionButtonBehaviour
    {
        private PickUpCoopPartnerActionButtonLocation Place => GetLocation<PickUpCoopPartnerActionButtonLocation>();

        /// <summary>
        /// The load is worked out at each call, 1 while the partner can be collected and 0
        /// otherwise. Existence is tested first, because Place needs the location.
        /// </summary>
        public override int GetLoad() => Location.Exists() && Place._coopPartnerService.IsCoopPartnerCollectable() ? 1 : 0;

        public override void Trigger() => Place._uiService.Show(ScreenType.CoopPickUp, Place.Partner);
    }
}
