namespace ORV.Game;

/// <summary>Opens the pause popup when the player puts the game away in the middle of a stage.</summary>
public sealed class AppStateController : Component
{
    private static readonly ScreenType[] ScreensThatPreventPauseScreen =
        [ScreenType.PaymentShop, ScreenType.PremiumBundlePopup, ScreenType.Connect];

    private UiService? _uiService;
    private StageService _stageService = null!;

    [Inject]
    public void AfterInject(UiService uiService, StageService stageService)
    {
        _uiService = uiService;
        _stageService = stageService;
    }

    /// <summary>Going away or coming back makes no difference: by the return the popup has paused the clock.</summary>
    protected override void ApplicationPaused(bool paused)
    {
        if (_uiService is null || IsPauseScreenBlocked(_uiService))
            return;
        if (_stageService.GetCurrentStage() is null || TimeManager.IsPaused)
            return;

        // The popup stops the engine's time itself: set here, a popup that never opens would leave it stopped.
        _uiService.Show(ScreenType.Pause, new PausePopupView.PausePopupData(IsInCombat: false));
    }

    private static bool IsPauseScreenBlocked(UiService uiService) =>
        ScreensThatPreventPauseScreen.Contains(uiService.GetActivePopupType())
        || ScreensThatPreventPauseScreen.Contains(uiService.GetActiveScreenType());
}
