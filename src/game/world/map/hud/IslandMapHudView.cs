/*
 * Drives the map's HUD by setting everything up in OnScreenShow and then only reacting. Badges are
 * fed in two ways: changes of IndicatorsModel set those of the social bar, while a tick each
 * second recounts free chests and trader offers for the shop bar. The Facebook login runs through
 * ShowFacebookConnectPopup, OnFirstLink and ShowFriendsAfterJoining, which share _isJoining. The
 * two folding bars keep their own state, and the handlers here add the rules for when they may
 * fold and what they cover.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>
/// The HUD over the island map: adds a bar of buttons for other people and one for the shops, with their badges.
/// </summary>
public sealed class IslandMapHudView : BaseHudView
{
    public Button SocialButton = null!;
    public FoldingBar SocialBar = null!;
    public Button JobsButton = null!;
    public Button InboxButton = null!;
    public Button FriendsButton = null!;
    /// <summary>
    /// Shown only while the Facebook service is enabled; SetupFacebook decides it on show and again
    /// whenever the Facebook data changes.
    /// </summary>
    public GameObject FacebookContainer = null!;
    public Button FacebookConnectButton = null!;
    public HudNotification SocialHudNotification = null!;
    public HudNotification JobsHudNotification = null!;
    public HudNotification MessagesHudNotification = null!;
    public HudNotification FriendHudNotification = null!;

    public Button TogglePaymentShopButton = null!;
    public FoldingBar ShopBar = null!;
    public Button TraderButton = null!;
    /// <summary>
    /// Takes the taps while the trader is locked and answers with a tooltip; UpdateTraderButton
    /// shows it exactly when TraderButton is not interactable.
    /// </summary>
    public Button TraderLockOverlay = null!;
    public Button MysteryChestButton = null!;
    public Button DiamondShopButton = null!;
    public HudNotification ShopHudNotification = null!;
    public HudNotification TraderHudNotification = null!;
    public HudNotification MysteryChestButtonNotification = null!;
    public SpecialOffersHudComponent SpecialOffersHud = null!;

    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly FacebookService _facebookService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly MysteryChestService _mysteryChestService = null!;
    [Inject] private readonly TraderService _traderService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    /// <summary>
    /// True from a tap on the connect button until ShowFriendsAfterJoining has run. It tells a
    /// login begun here from one that is merely announced here.
    /// </summary>
    private bool _isJoining;

    public override void OnScreenShow()
    {
        base.OnScreenShow();
        ExpBar.ShowView();
        SpecialOffersHud.ShowView();
        BindButtons();
        Subscribe<IndicatorsModel>().BindModelChangeAction(OnIndicatorsChanged).Finish();
        Subscribe<FeatureFlagModel>().BindModelChangeAction(_ => UpdateTraderButton()).Finish();
        Listen<CharacterModel>(_ => UpdateTraderButton());
        Listen<FacebookDataChanged>(_ => SetupFacebook());
        Listen<FbConnectSuccess>(OnFirstLink);
        Listen<CollapseMenuEvent>(_ => CloseShopAndSocialBar());
        SetupFacebook();
        // A trader that is disabled or locked gets no refresh time, just as
        // UpdateShopHudNotifications does not ask such a trader whether it has refreshed.
        if (_traderService.IsShellTraderEnabledAndUnlocked())
            _traderService.InitializeTraderRefreshTime(TraderService.TraderTypeShells);
        // Nothing here announces a new free chest or a trader refresh, so both are polled.
        // SetBadge keeps the polling from making the badges flash every second.
        Listen(TriggerType.OncePerSecondRealTime, _ => UpdateShopHudNotifications());
    }

    /// <summary>
    /// Hides by hand the two components that OnScreenShow shows by hand; one that is added there
    /// needs its counterpart here.
    /// </summary>
    public override void OnScreenHide()
    {
        base.OnScreenHide();
        ExpBar.HideView();
        SpecialOffersHud.HideView();
    }

    /// <summary>
    /// The badge on the shop button is the sum of the two inside the bar: two free chests and a
    /// refreshed trader give 3 outside, 2 on the chest and 1 on the trader.
    /// </summary>
    protected override void UpdateShopHudNotifications()
    {
        int freeChests = _mysteryChestService.GetAvailableFreeChestCount();
        // A refresh counts as one offer, however much the trader sells, and a locked trader counts
        // as none.
        int newOffers = _traderService.IsShellTraderEnabledAndUnlocked() && _traderService.DidShellTraderRefresh() ? 1 : 0;
        SetBadge(ShopHudNotification, freeChests + newOffers);
        SetBadge(MysteryChestButtonNotification, freeChests);
        SetBadge(TraderHudNotification, newOffers);
    }

    /// <summary>A badge flashes when it is set, so it hears only of a change.</summary>
    private static void SetBadge(HudNotification badge, int amount)
    {
        if (badge.GetAmount() != amount)
            badge.SetAmount(amount);
    }

    private void BindButtons() => Subscribe<UiService>()
        .BindButton(SocialButton, ToggleSocialMenu)
        .BindButton(JobsButton, ui => ui.Show(ScreenType.JobsOverview))
        .BindButton(InboxButton, ui => ui.Show(ScreenType.Inbox))
        .BindButton(FriendsButton, ui => ui.Show(ScreenType.Friendslist))
        .BindButton(FacebookConnectButton, ShowFacebookConnectPopup)
        .BindButton(TogglePaymentShopButton, ToggleShopBar)
        .BindButton(TraderButton, OpenTraderPopup)
        .BindButton(TraderLockOverlay, ShowTraderLockedTooltip)
        .BindButton(MysteryChestButton, ui => ui.Show(ScreenType.MysteryChestShop))
        .BindButton(DiamondShopButton, ui => ui.Show(ScreenType.PaymentShop, PaymentShopView.ShopTab.SpecialOffer))
        .Finish();

    private void OnIndicatorsChanged(IndicatorsModel indicators)
    {
        SetBadge(MessagesHudNotification, indicators.NewMessageCount);
        SetBadge(JobsHudNotification, indicators.FinishedJobsCount);
        SetBadge(FriendHudNotification, indicators.NewFriendRequestCount);
        int total = indicators.NewMessageCount + indicators.FinishedJobsCount + indicators.NewFriendRequestCount;
        // The closed bar hides its single badges, so its button carries their sum: two messages
        // and one finished job give 3. The sound is skipped at zero, so clearing the last entry
        // stays silent.
        SocialHudNotification.SetAmount(total);
        if (total > 0)
            _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.MessageIncome);
    }

    /// <summary>The bar unfolds over the button of the friends network.</summary>
    private void ToggleSocialMenu()
    {
        SocialBar.Toggle();
        // Reads the state after Toggle has flipped it: a bar that was folded is now expanded, so
        // the connect button beneath it stops taking clicks.
        FacebookConnectButton.Interactable = !SocialBar.IsExpanded;
    }

    /// <summary>
    /// Fold leaves a folded bar alone, so this may run at any time. Afterwards the social bar
    /// covers nothing, and the connect button can be enabled without a check.
    /// </summary>
    private void CloseShopAndSocialBar()
    {
        ShopBar.Fold();
        SocialBar.Fold();
        FacebookConnectButton.Interactable = true;
    }

    /// <summary>The trader's lesson allows only a click inside the bar, so the click that it asks for must not fold it.</summary>
    private void ToggleShopBar()
    {
        // Only folding is held back: with the tutorial mask up, a folded bar still opens, but an
        // open one stays open.
        if (!ShopBar.IsExpanded || !UiService.IsVisible(ScreenType.TutorialScreenMask))
            ShopBar.Toggle();
    }

    private void SetupFacebook() => FacebookContainer.SetActive(_facebookService.IsEnabled());

    /// <summary>A second login would never answer, so whoever is connected goes straight to the friends.</summary>
    private void ShowFacebookConnectPopup()
    {
        // Set before the branch, because both ways end in ShowFriendsAfterJoining, which does
        // nothing visible unless the flag is up.
        _isJoining = true;
        if (_facebookService.IsLoggedIntoFacebook())
            ShowFriendsAfterJoining(true);
        else
            _facebookService.LoginToFacebook(ShowFriendsAfterJoining);
    }

    /// <summary>It is announced to all, also when it was made on another screen, which then shows the gift.</summary>
    private void OnFirstLink(FbConnectSuccess signal)
    {
        // Must come before ShowFriendsAfterJoining, which clears the flag that is tested here.
        if (_isJoining)
            _lootFeedbackService.SpawnConnectionGift(FriendListView.SocialConnectDiamondAmount);
        ShowFriendsAfterJoining(true);
    }

    /// <summary>
    /// Reached from the login's answer as well as from the announced link. Whichever comes second
    /// finds the flag cleared and does not open the list again. A failed login clears it too, so a
    /// later link from another screen is not mistaken for this one.
    /// </summary>
    private void ShowFriendsAfterJoining(bool hasJoined)
    {
        if (_isJoining && hasJoined)
            UiService.Show(ScreenType.Friendslist);
        _isJoining = false;
    }

    private void UpdateTraderButton()
    {
        TraderButton.Interactable = _traderService.IsShellTraderEnabledAndUnlocked();
        TraderLockOverlay.GameObject.SetActive(!TraderButton.Interactable);
    }

    private void OpenTraderPopup()
    {
        UiService.Show(ScreenType.Trader);
        _traderService.UpdateNextTraderRefreshTime(TraderService.TraderTypeShells);
        // Recounts at once, after the refresh time has been updated, instead of leaving the badges
        // as they are until the next tick.
        UpdateShopHudNotifications();
    }

    private void ShowTraderLockedTooltip() => _tooltipHelper.ShowSimpleTextTooltip(
        TraderLockOverlay.Transform.Position, Translate("Trader.NotUnlockedHeadline"), Translate("Trader.NotUnlockedText"));
}
