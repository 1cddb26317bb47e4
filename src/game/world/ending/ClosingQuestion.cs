namespace ORV.Services;

/// <summary>
/// Asks whoever closes the window in a stage, since that gives the stage up. Whoever closes it once more need not answer.
/// </summary>
public sealed class ClosingQuestion(
    StageService stageService,
    CombatPreparationService combatPreparationService,
    GameObjectLookupService lookupService,
    StateMachine stateMachine,
    UiService uiService,
    LocalizationService localizationService,
    IConnectionStatusService connectionStatusService,
    ICoroutineProvider coroutineProvider) : IInitializable
{
    /// <summary>The question has to stand for so long before another press counts: a double click is one click.</summary>
    private const float SecondsToRead = 1;

    /// <summary>Nobody waits longer for a stage that never opens.</summary>
    private const float MostSeconds = 10;

    private readonly Application _application = World.Current.Application;
    private readonly Clock _clock = World.Current.Clock;
    private Routine? _asking;
    private double _deafUntil;

    public void Initialize() => _application.HoldsWindowOpen = Ask;

    private bool Ask()
    {
        if (!stageService.IsExploring)
            return false;
        if (_asking is { IsDone: false })
            return _clock.ExactRealTime < _deafUntil;

        _deafUntil = _clock.ExactRealTime + MostSeconds;
        _asking = coroutineProvider.StartCoroutine(AskAndWait());
        return true;
    }

    /// <summary>It is over when the player is back in the stage.</summary>
    private IEnumerator<Wait> AskAndWait()
    {
        yield return Wait.Until(() => !stageService.IsExploring || !IsOnTheWay());
        if (!stageService.IsExploring)
        {
            _application.Quit();
            yield break;
        }

        bool hasStayed = false;
        var question = stageService.IsCurrentStageCancelable()
            ? UiDataPopupConfirmation.LeaveStage(localizationService, stageService.GetCurrentStageDefinition(), Leave)
            : UiDataPopupConfirmation.LeaveFirstBeach(localizationService, _application.Quit);
        question.HoldsTime = true;
        question.CancelAction = () => hasStayed = true;
        uiService.Show(ScreenType.Confirmation, question);
        yield return Wait.Until(() => !uiService.IsLoading(ScreenType.Confirmation));
        _deafUntil = _clock.ExactRealTime + SecondsToRead;
        yield return Wait.Until(() => hasStayed || !(uiService.IsAnyScreenOrPopupOpen() || IsOnTheWay()));
    }

    /// <summary>To the stage, to a battle or back, or out again: what opened now would be closed with all else.</summary>
    private bool IsOnTheWay() => stateMachine.IsInTransition
        || uiService.IsLoading(ScreenType.LoadingTransition) || uiService.IsVisible(ScreenType.LoadingTransition);

    private void Leave()
    {
        if (lookupService.GetCombatManager().Exists())
            combatPreparationService.Flee(_application.Quit);
        else if (!connectionStatusService.IsOnlineAndHasServerConnection())
            _application.Quit();
        else
            stageService.CancelStage(_application.Quit);
    }
}
