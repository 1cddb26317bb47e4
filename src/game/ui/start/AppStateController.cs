using ORV.SceneStates;

namespace ORV.Game;

/// <summary>Opens the pause popup when the player puts the game away in the middle of a stage.</summary>
public sealed class AppStateController : Component
{
    private static readonly ScreenType[] ScreensThatPreventPauseScreen =
        [ScreenType.PaymentShop, ScreenType.PremiumBundlePopup, ScreenType.Connect];

    private UiService? _uiService;
    private StageService _stageService = null!;
    private StateMachine _stateMachine = null!;

    /// <summary>A stage is finished before its last scene.</summary>
    private bool IsInStage => _stageService.GetCurrentStage() is not null
        || _stateMachine is { CurrentState: LevelState, IsInTransition: false };

    [Inject]
    public void AfterInject(UiService uiService, StageService stageService, StateMachine stateMachine)
    {
        _uiService = uiService;
        _stageService = stageService;
        _stateMachine = stateMachine;
    }

    /// <summary>Going away or coming back makes no difference: by the return the popup has paused the clock.</summary>
    protected override void ApplicationPaused(bool paused)
    {
        if (_uiService is null || IsPauseScreenBlocked(_uiService))
            return;
        if (!IsInStage || TimeManager.IsPaused)
            return;

        // The popup stops the engine's time itself: set here, a popup that never opens would leave it stopped.
        _uiService.Show(ScreenType.Pause, new PausePopupView.PausePopupData(IsInCombat: false));
    }

    private static bool IsPauseScreenBlocked(UiService uiService) =>
        ScreensThatPreventPauseScreen.Contains(uiService.GetActivePopupType())
        || ScreensThatPreventPauseScreen.Contains(uiService.GetActiveScreenType());
}
